using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

/// <summary>
/// A piece of gear in full, and what a hero can do with it. The number is that of the piece, for an empty place that of its part. A piece
/// that somebody shared comes along itself.
/// </summary>
[Screen(UIID.EquipTip)]
public sealed class EquipTipCtrl() : UICtrlBase<EquipTipView, (EquipShowType type, long ul, int heroID, EquipData? Shared)>(default)
{
    const int TakeFromAnother = 8;

    HeroData? Hero => HeroMgr.Instance.GetHeroData(Arguments.heroID);

    /// <summary>Whenever a button can be clicked, a piece is shown.</summary>
    EquipData Piece => mView.Piece!;

    public static void Open(EquipData piece, HeroData hero) =>
        Open(UIID.EquipTip, (EquipShowType.ONLYSTRENGTHEN, piece.Ul, hero.HeroId, null));

    /// <summary>What the hero could wear there.</summary>
    public static void Open(EquipPart part, HeroData hero) =>
        Open(UIID.EquipTip, (EquipShowType.ONLYBAG, (long)part, hero.HeroId, null));

    /// <summary>Somebody's piece, only to look at.</summary>
    public static void Open(EquipData piece) => Open(UIID.EquipTip, (EquipShowType.SHARE, piece.Ul, 0, piece));

    public override void OnInit()
    {
        mView.close_btn.Clicked = mView.closebag_btn.Clicked = Close;
        mView.share_btn.Clicked = () => GearShare.Ask(Piece);
        mView.take_btn.Clicked = Wear;
        mView.takeoff_btn.Clicked = TakeOff;
        mView.strengthen_btn.Clicked = () => Leave(ul => StrengthenCtrl.Open(ul));
        mView.tokengrow_btn.Clicked = () => Leave(ul => UIFace.GetSingleton().Open(UIID.EquipRobbed, ul, TOKENSHOWTYPE.ETYPE_DEVOURED));
        mView.read_btn.Clicked = () => Leave(ul => StrengthenReadAndFeedCtrl.Open(Nurture.Reading, ul));
        mView.feed_btn.Clicked = () => Leave(ul => StrengthenReadAndFeedCtrl.Open(Nurture.Feeding, ul));
    }

    public override void OnOpen()
    {
        var (type, ul, _, shared) = Arguments;
        var mode = shared == null ? type : EquipShowType.SHARE;
        var hero = mode == EquipShowType.SHARE ? null : Hero;
        if (mode == EquipShowType.ONLYBAG && hero != null) mView.OpenEmptyPlace(hero, (EquipPart)ul);
        else if ((shared ?? EquipMgr.Instance.GetEquipData(ul)) is { IsKnown: true } piece)
            mView.Open(hero == null ? EquipShowType.SHARE : mode, piece, hero);
        else
        {
            mView.Hide();
            NodeTree.AtFrameEnd(Close);
        }
    }

    static void Close() => UIFace.GetSingleton().Close(UIID.EquipTip);

    void Leave(Action<long> show)
    {
        long piece = Piece.Ul;
        Close();
        show(piece);
    }

    void TakeOff()
    {
        EquipMgr.Instance.TakeOffEquip(Piece);
        Close();
    }

    void Wear()
    {
        var (piece, hero) = (Piece, Hero!);
        if (piece.HeroId == 0 || !EquipTipView.IsGrownEnough(hero, piece)) Take();
        else
        {
            string? wearer = JsonMgr.GetSingleton().GetHeroByID(piece.HeroId)?.name;
            TipCtrl.Ask(TakeFromAnother, Take, null, wearer, hero.JsonData.name);
        }

        void Take()
        {
            EquipTipView.TakeEuiqp(piece, hero);
            Close();
        }
    }
}
