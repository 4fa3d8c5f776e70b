using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>
/// A piece of gear in full, and what a hero can do with it. Open it with the mode, the number of the piece (for an empty place
/// its part), the hero and, for a piece that somebody shared, the piece itself.
/// </summary>
[Screen(UIID.EquipTip)]
public sealed class EquipTipCtrl : UICtrlBase<EquipTipView>
{
    const int TakeFromAnother = 8;

    EquipShowType type;
    long ul;
    int heroID;
    EquipData? _equip;

    static UIFace Face => UIFace.GetSingleton();

    HeroData? Hero => HeroMgr.GetSingleton().GetHeroData(heroID);

    /// <summary>Whenever a button can be clicked, a piece is shown.</summary>
    EquipData Piece => mView.Piece!;

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) type = (EquipShowType)args[0]!;
        if (args.Length > 1) ul = Convert.ToInt64(args[1]);
        if (args.Length > 2) heroID = (int)args[2]!;
        _equip = args.ElementAtOrDefault(3) as EquipData;
    }

    public override void OnInit()
    {
        mView.close_btn.Clicked = mView.closebag_btn.Clicked = Close;
        mView.share_btn.Clicked = () => GearShare.Ask(Piece);
        mView.take_btn.Clicked = Wear;
        mView.takeoff_btn.Clicked = TakeOff;
        mView.strengthen_btn.Clicked = () => Leave(UIID.Strengthen, Piece.Ul);
        mView.tokengrow_btn.Clicked = () => Leave(UIID.EquipRobbed, Piece.Ul, TOKENSHOWTYPE.ETYPE_DEVOURED);
        mView.read_btn.Clicked = () => Leave(UIID.StrengthenReadAndFeed, true, Piece.Ul);
        mView.feed_btn.Clicked = () => Leave(UIID.StrengthenReadAndFeed, false, Piece.Ul);
    }

    public override void OnOpen()
    {
        var mode = _equip == null ? type : EquipShowType.SHARE;
        var hero = mode == EquipShowType.SHARE ? null : Hero;
        if (mode == EquipShowType.ONLYBAG && hero != null) mView.OpenEmptyPlace(hero, (EquipPart)ul);
        else if ((_equip ?? EquipMgr.GetSingleton().GetEquipData(ul)) is { IsKnown: true } piece)
            mView.Open(hero == null ? EquipShowType.SHARE : mode, piece, hero);
        else
        {
            mView.Hide();
            NodeTree.AtFrameEnd(Close);
        }
    }

    public override void OnRepeat() => OnOpen();

    static void Close() => Face.Close(UIID.EquipTip);

    static void Leave(UIID screen, params object?[] args)
    {
        Close();
        Face.Open(screen, args);
    }

    void TakeOff()
    {
        EquipMgr.GetSingleton().TakeOffEquip(Piece);
        Close();
    }

    void Wear()
    {
        var (piece, hero) = (Piece, Hero!);
        if (piece.HeroId == 0 || !IsGrownEnough(hero, piece)) TakeEuiqp(piece, hero);
        else
        {
            string? wearer = JsonMgr.GetSingleton().GetHeroByID(piece.HeroId)?.name;
            TipCtrl.Ask(TakeFromAnother, () => TakeEuiqp(piece, hero), null, wearer, hero.JsonData.name);
        }
    }

    static bool IsGrownEnough(HeroData hero, EquipData piece) => hero.Level >= piece.JsonData.Condation;

    // Nobody takes anything off for a piece that the server will refuse.
    static void TakeEuiqp(EquipData piece, HeroData hero)
    {
        var gear = EquipMgr.GetSingleton();
        if (IsGrownEnough(hero, piece))
        {
            if (piece.HeroId != 0) gear.TakeOffEquip(piece);
            if (gear.GetHeroEquip(hero)[EquipMgr.PartToIndex(piece.Part)] is { } worn) gear.TakeOffEquip(worn);
        }
        gear.TakeEquip(piece, hero);
        Close();
    }
}
