using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Equipment;

/// <summary>Makes gear, and refines the random lines that better pieces have from the start.</summary>
sealed class Smith : Feature
{
    const int LowestRarity = 9701, AmountChance = 9702, BestPerRarity = 9703, WorstShare = 9704, PlainSkew = 9705, FineSkew = 9706;
    const int Lines = 4, Colours = 4;
    const int Free = Crafts.FreeLine, Locked = Crafts.LockedLine;

    static readonly Attr[] s_amounts = [Attr.MaxHp, Attr.Atk, Attr.Matk, Attr.Def, Attr.MDef];
    static readonly Attr[] s_chances = [Attr.HitRate, Attr.DodgeRate, Attr.CritRate, Attr.FirmRate, Attr.RoutRate, Attr.BlockRate];

    protected internal override void Register(Requests requests)
    {
        var forge = requests.From(GameFunction.Forge);
        forge.On<Msg.EquipCommon>(MsgId.CCMD_RANDOMWISH, Refine);
        forge.On<Msg.EquipCommon>(MsgId.CCMD_LOCKWISH, Lock);
        forge.On<Msg.EquipCommon>(MsgId.CCMD_REPLACERANDOMWISH, Replace);
    }

    public static Msg.EquipMsg Make(World world, int itemId)
    {
        var piece = new Msg.EquipMsg { Ul = world.NextId(), EquipID = itemId };
        GiveLines(world, piece);
        return piece;
    }

    /// <summary>A piece that is good enough gets its lines, unless it has them.</summary>
    public static void GiveLines(World world, Msg.EquipMsg piece)
    {
        int rarity = RarityOf(world, piece);
        bool isForged = world.Tables.GetEquipByID(piece.EquipID) is { } row && ((EquipPart)row.EquipPrat).IsForged();
        if (!isForged || piece.RandomWish.Count > 0 || rarity < world.Tables.Number(LowestRarity)) return;
        for (int i = 0; i < Lines; i++) piece.RandomWish.Add(Draw(world, rarity, fine: false));
    }

    static int RarityOf(World world, Msg.EquipMsg piece) => world.Tables.GetItemConfigByID(piece.EquipID)?.rare ?? 0;

    /// <summary>Good lines are rare; fine refining turns that round.</summary>
    static Msg.WishInfo Draw(World world, int rarity, bool fine)
    {
        var (random, tables) = (world.Random, world.Tables);
        bool isAmount = random.NextSingle() < tables.Number(AmountChance);
        var attr = random.GetItems(isAmount ? s_amounts : s_chances, 1)[0];
        float luck = MathF.Pow(random.NextSingle(), tables.Number(fine ? FineSkew : PlainSkew));
        float best = tables.Number(BestPerRarity) * rarity;
        float value = MathF.Round(best * float.Lerp(tables.Number(WorstShare), 1, luck), 1);
        return new()
        {
            Attr = (int)attr, IsLock = Free, Color = Math.Min(Colours - 1, (int)(luck * Colours)), IsMax = value >= best,
            Per = isAmount ? value : 0, Num = isAmount ? 0 : value / 100,
        };
    }

    /// <summary>Draws new lines for those that aren't locked. The player chooses afterwards whether he wants them.</summary>
    static void Refine(Call call, Msg.EquipCommon body)
    {
        var (player, piece, tables) = (call.Player, call.Player.Piece(body.Ul), call.World.Tables);
        Refusal.Unless(piece.RandomWish.Count > 0, ErrorConst.開啟洗練功能提示);
        Refusal.Unless(piece.RandomWish.Any(line => line.IsLock != Locked), ErrorConst.最多只能鎖定兩條内容);
        bool fine = call.SubId == 1, stones = call.Param2 == (int)ItemID.WashItem;
        long price = Crafts.RefinePrice(tables, piece.RandomWish.Select(line => line.IsLock), stones, fine);
        player.Take(stones ? ItemID.WashItem : ItemID.Gold, price);

        int rarity = RarityOf(call.World, piece);
        Msg.WishInfo[] seen = [.. piece.RandomWish, .. piece.TempWish];
        piece.TempWish.Clear();
        foreach (var line in piece.RandomWish) piece.TempWish.Add(line.IsLock == Locked ? line.Clone() : DrawOther());
        player.Did(DeedKind.GearRefined, piece.EquipID);
        Armoury.Send(player, piece);

        Msg.WishInfo DrawOther()
        {
            var drawn = Draw(call.World, rarity, fine);
            return seen.Contains(drawn) ? DrawOther() : drawn;
        }
    }

    /// <summary>One line at least stays free.</summary>
    static void Lock(Call call, Msg.EquipCommon body)
    {
        var piece = call.Player.Piece(body.Ul);
        Refusal.Unless((uint)call.SubId < (uint)piece.RandomWish.Count, "沒有這條屬性。");
        var line = piece.RandomWish[call.SubId];
        Refusal.Unless(line.IsLock == Locked || piece.RandomWish.Count(other => other.IsLock != Locked) > 1, ErrorConst.最多只能鎖定兩條内容);
        line.IsLock = line.IsLock == Locked ? Free : Locked;
        Armoury.Send(call.Player, piece);
    }

    /// <summary>A line that was locked after the refining stays, too.</summary>
    static void Replace(Call call, Msg.EquipCommon body)
    {
        var piece = call.Player.Piece(body.Ul);
        Refusal.Unless(piece.TempWish.Count > 0, "請先洗煉。");
        for (int i = 0; i < piece.TempWish.Count; i++)
        {
            if (piece.RandomWish[i].IsLock == Locked) continue;
            piece.RandomWish[i] = piece.TempWish[i];
            piece.RandomWish[i].IsLock = Free;
        }
        piece.TempWish.Clear();
        Strength.Refresh(call.Player);
        Armoury.Send(call.Player, piece);
    }
}
