using System.Numerics;

namespace Qingshi.Client.UI;

public enum TipsType { SimpleTip = 1, ItemTip, MonsterTip, TreasureTip, HeroTip }

/// <summary>Which point of the panel lies at the asked place: left, centre, right; top, middle, bottom.</summary>
public enum Alignment { LT, CT, RT, LM, M, RM, LB, CB, RB }

/// <summary>What a held icon tells about itself. Places are units of the canvas, from its middle.</summary>
public sealed record TipsParam(TipsType type, Alignment align, int tipsID, Vector2 pos, Vector2 offset = default, params object?[] args);

/// <summary>Shows the panel beside an icon while it is held or the mouse rests on it.</summary>
public static class TipsMgr
{
    /// <summary>Counts the panels, so that whoever closes his own later sees whether another has come.</summary>
    public static int Opened { get; private set; }

    public static void OpenSimpleTip(Vector2 pos, int id, Alignment align, Vector2 offset, params object?[] values) =>
        Open(TipsType.SimpleTip, id, pos, align, offset, values);

    public static void OpenItemTip(Vector2 pos, int item, Alignment align, Vector2 offset) =>
        Open(TipsType.ItemTip, item, pos, align, offset);

    public static void OpenMonsterTip(Vector2 pos, int monster, bool isBoss, Alignment align, Vector2 offset) =>
        Open(TipsType.MonsterTip, monster, pos, align, offset, isBoss);

    public static void OpenHeroTip(Vector2 pos, int hero, Alignment align, Vector2 offset) =>
        Open(TipsType.HeroTip, hero, pos, align, offset);

    public static void OpenTreasureTip(Vector2 pos, IReadOnlyList<(int Id, int Count)> items, Alignment align, Vector2 offset) =>
        Open(TipsType.TreasureTip, items, pos, align, offset);

    public static void OpenTip(TipsParam tip)
    {
        object data = tip.type == TipsType.TreasureTip ? tip.args[0]! : tip.tipsID;
        if (Enum.IsDefined(tip.type)) Open(tip.type, data, tip.pos, tip.align, tip.offset, tip.args);
    }

    public static void CloseTip() => ZEventSystem.Dispatch(EventConst.ONCLOSETIPS);

    static void Open(TipsType type, object data, Vector2 pos, Alignment align, Vector2 offset, params object?[] extra)
    {
        var face = UIFace.GetSingleton();
        Opened++;
        if (!face.OpenList.Contains(UIID.Tips)) face.ForceOpen(UIID.Tips);
        ZEventSystem.Dispatch(EventConst.ONOPENTIPS, type, data, pos, align, offset, extra);
    }

    /// <summary>Where the middle of a panel lies; the offset pushes it away from the asked place.</summary>
    public static Vector2 calAlignment(Vector2 pos, Vector2 size, Alignment align, Vector2 offset)
    {
        if (!Enum.IsDefined(align)) return default;
        int x = (int)align % 3 - 1, y = (int)align / 3 - 1;
        return new(
            pos.X - x * size.X / 2 + (x > 0 ? -offset.X : offset.X),
            pos.Y + y * size.Y / 2 + (y < 0 ? -offset.Y : offset.Y));
    }
}
