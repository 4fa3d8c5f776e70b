using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

public sealed class GotoView : GotoViewBase
{
    const int NoSource = 2206;

    RowPool<GotoDepView> _rows = null!;
    Action _drawWays = null!;
    int itemId, targetNum;

    /// <summary>Pieces of a hero are counted towards his next star.</summary>
    HeroData? Hero => JsonMgr.GetSingleton().IsPieces(itemId) ? HeroMgr.Instance.GetHeroData(itemId) : null;

    /// <summary>How many it takes in all; 0 or less without a goal.</summary>
    long Needed => Hero is { } hero ? hero.StarGrow.matnum.ElementAtOrDefault(hero.UnLock ? hero.Star : hero.Star - 1) : targetNum;

    public override void OnCreate()
    {
        _rows = new(LevelObj);
        (close_btn.Clicked, kard_btn.Clicked) = (Close, ShowHero);
    }

    /// <summary>Lists the ways to an item, and each stage that drops it.</summary>
    /// <param name="id">The item.</param>
    /// <param name="target">How many are wanted in all, or <see cref="ItemWays.More"/>.</param>
    public void Open(int id, int target) => Begin(id, target, DrawItemWays);

    /// <summary>Lists the ways to a currency, also those by which it comes of itself.</summary>
    public void OpenGold(int id) => Begin(id, target: 0, DrawCurrencyWays);

    public override void Redraw() => RefrashTiems();

    public static void Close() => UIFace.GetSingleton().Close(UIID.Goto);

    void ShowHero()
    {
        HeroDetail.Open(itemId, EHEROSHOWTYPE.OnlyShow);
        Close();
    }

    void Begin(int id, int target, Action drawWays)
    {
        (itemId, targetNum, _drawWays) = (id, target, drawWays);
        RefrashTiems();
        show_sr.Share = new(0, 1);
    }

    public void RefrashTiems()
    {
        DrawHead(Holdings.Of(itemId));
        _drawWays();
        none_txt.Node.Active = !_rows.Rows.Any();
        none_txt.Text = Hero is { MayJoin: false } ? $"{HeroData.Foreign}。" : JsonMgr.GetSingleton().Text(NoSource);
    }

    void DrawCurrencyWays() => _rows.Show(ItemWays.Of(itemId), (row, way) => row.GoldSetView(way));

    void DrawItemWays()
    {
        int missing = Needed > 0 ? (int)Math.Max(0, Needed - Holdings.Of(itemId)) : 1;
        var entries = ItemWays.Of(itemId).SelectMany(RowsOf)
            .OrderByDescending(entry => entry.Stage?.isOpen ?? entry.Way.IsOpen)
            .ThenBy(entry => entry.Stage is { isOpen: false }); // some items drop in forty
        _rows.Show(entries, (row, entry) =>
        {
            if (entry.Stage == null) row.SetView(entry.Way);
            else row.SetView(entry.Stage, itemId, missing);
        }, entry => (entry.Way, entry.Stage?.ID));
    }

    IEnumerable<(Way Way, CustomsData? Stage)> RowsOf(Way way)
    {
        if (way.IsStages) return BattleMgr.Instance.GetCustomsData(itemId).Select(stage => (way, (CustomsData?)stage));
        return way.Leads || (FuncType)ItemData.ConfigOf(itemId).type == FuncType.CURRENCY ? [(way, null)] : [];
    }

    void DrawHead(long held)
    {
        var (row, needed) = (ItemData.ConfigOf(itemId), Needed);
        picture.SetInfo(itemId, 0);
        (HeroName_txt.Text, tip_txt.Text) = (row.name, row.usedes == "" ? row.propertydes : row.usedes);
        Piece_txt.Text = needed > 0 ? $"{Util.Amount(held)}/{Util.Amount(needed)}" : $"擁有 {Util.Amount(held)}";
        Piece_txt.Style = Styles.Text(held < needed ? "name unaffordable" : "name amount");
        kard_btn.Node.Active = Hero is { UnLock: false };
    }
}

/// <summary>One stage that drops the item, or another way to it.</summary>
public sealed class GotoDepView : GotoDepViewBase
{
    const int OpenPicture = 1;

    /// <summary>The window waits beneath the page, for a player who comes back for more.</summary>
    public void SetView(Way way) => Show(way, way.Follow);

    /// <summary>The window closes once the player is on his way.</summary>
    public void GoldSetView(Way way) => Show(way, () =>
    {
        if (way.IsOpen) GotoView.Close();
        way.Follow();
    });

    public void SetView(CustomsData stage, int item, int missing)
    {
        var (row, campaign) = (JsonMgr.GetSingleton().GetCopyLevelByID(stage.ID)!, BattleMgr.Instance);
        Show(row.pass[OpenPicture], stage.Name, stage.Barrier, isStage: true, () => campaign.OpenLevel(stage.ID));
        (address_txt.Text, page_txt.Text) = (stage.Name, $"第{BattleMgr.SetBattle(stage.ID)}章");
        pagetype_txt.Text = stage.type == ChapterType.Normal ? "普通" : "精英";
        numCh_txt.Text = stage.isOpen ? $"{stage.times}/{row.times}" : "";
        numCh_txt.Style = Styles.Text(stage.times > 0 ? "value right" : "value unaffordable right");
        onekey_btn.Node.Active = stage.isOpen && missing > 0 && Role.Instance.HasOpen(GameFunction.Sweeps);
        campaign.OfferSweep(onekey_btn, campaign.GetSection(stage.ID)!, SweepType.ForItem);
        onekey_btn.Clicked = () => campaign.OpenSweep(stage.ID, SweepType.ForItem, item, missing);
    }

    void Show(Way way, Action go)
    {
        Show(way.Icon, way.Label, way.Barrier, isStage: false, go);
        (jump_txt.Text, go_obj.Active) = (way.Label, way.IsOpen);
    }

    void Show(int picture, string name, string barrier, bool isStage, Action go)
    {
        level_img.Show(picture);
        level_img.Grey = barrier != "";
        (copy_obj.Active, jump_obj.Active, go_obj.Active, locked_txt.Text) = (isStage, !isStage, barrier == "", barrier);
        (Node.Get<Button>()!.Clicked, Node.Get<Button>()!.Hindrance) = (go, barrier == "" ? null : $"{name}：{barrier}。");
    }
}
