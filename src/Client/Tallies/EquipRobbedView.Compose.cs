using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tallies;

// The tab on which a tally is put together, and the protection of its pieces.
partial class EquipRobbedView
{
    const int RobbingRules = 1024, AskProtect = 28, Unprotected = 2016, ProtectedFor = 2017, OutOfReach = 2018, ComposedSound = 100610;
    const int BronzeTally = 30082, SilverTally = 30087, GoldTally = 30092;
    const float Radius = 264;

    /// <summary>They are listed even without a piece of them.</summary>
    static readonly int[] s_common = [GoldTally, SilverTally, BronzeTally];

    RowPool<TokenRow> _rows = null!;
    RowPool<RobbedItemView> _pieces = null!;
    int itemId;

    /// <summary>What was asked for last: with its pieces it may have left the list before the answer comes.</summary>
    int _composed;

    /// <summary>Somebody may come for pieces, and nobody loses his last of a kind.</summary>
    bool _canLose;
    long? _protectedFor;

    /// <summary>The tallies that the player can work towards, the rarest first.</summary>
    public static int[] Tokens() =>
    [
        .. ItemMgr.Instance.GetItemByType(FuncType.EQUIPPIECE).Select(piece => piece.Config.target).Union(s_common)
            .OrderByDescending(SortToken),
    ];

    static int SortToken(int token) => ItemData.ConfigOf(token).rare;

    public static JsonData.MaterialSpend[] PiecesOf(int token) => JsonMgr.GetSingleton().GetAdvancedSpendByID(token)?.material ?? [];

    public static bool IsHeld(JsonData.MaterialSpend piece) => Holdings.Of(piece.material) >= piece.num;

    public void OnComposeToken()
    {
        if (_composed == 0) return;
        CanvasView.Instance.AddNotice($"合成{ItemData.ConfigOf(_composed).name}成功，可以為武將佩戴了。", 0);
        SoundMgr.Instance.PlaySound(ComposedSound);
        RefreshView();
        if (robbed_obj.Active) epv.sparks.Play();
    }

    protected override void Frame()
    {
        var (role, tables) = (Role.Instance, JsonMgr.GetSingleton());
        long left = Math.Max(0, role.ProtectTm - TimeMgr.GetUtcServerTime());
        if (left == _protectedFor) return;
        (_protectedFor, protect_btn.Hindrance) = (left, left == 0 ? null : "碎片正受保護，誰也奪不走。");
        protect_btn.Node.Active = left > 0 || _canLose;
        describe_txt.Text = left > 0
            ? tables.Text(ProtectedFor) + TimeMgr.Seconds2String(left) : tables.Text(_canLose ? Unprotected : OutOfReach);
    }

    void CreateComposing()
    {
        (_rows, _pieces) = (new(tokenPrefab), new(robbedItem));
        rule_btn.Clicked = () => ArenaRuleCtrl.Open(RobbingRules);
        protect_btn.Clicked = () => TipCtrl.Ask(AskProtect, HoldersModule.GetSiongleton().Protect);
        compose_btn.Clicked = Compose;
    }

    void ShowView()
    {
        int[] listed = Tokens();
        if (!listed.Contains(itemId)) itemId = listed[0];
        _rows.Show(listed, (row, token) => row.Show(token, token == itemId, () => Select(token)));
        var config = ItemData.ConfigOf(itemId);
        epv.Show(itemId);
        (targetname_txt.Text, story_txt.Text) = (config.name, config.propertydes);
        attributes.Show(new EquipData(new Msg.EquipMsg { EquipID = itemId }));
        compose_btn.Offer(null, [.. PiecesOf(itemId)]);
        SetMaterialView();
        // Protected without a time is who has nobody to fear.
        _canLose = (!Role.Instance.Protected || Role.Instance.ProtectTm > 0)
            && ItemMgr.Instance.GetItemByType(FuncType.EQUIPPIECE).Exists(piece => piece.ItemNum > 1);
        _protectedFor = null;
    }

    void SetMaterialView()
    {
        _pieces.Show(PiecesOf(itemId).Index(), (cell, piece) => cell.SetView(piece.Index, piece.Item));
        WorkPiece.Surround(_pieces.Rows, Radius);
    }

    void Select(int token)
    {
        itemId = token;
        ShowView();
    }

    void Compose() => HeroModule.GetSiongleton().OnComposeToken(_composed = itemId);
}

public sealed class TokenRow : TokenRowBase
{
    public void Show(int token, bool isChosen, Action clicked)
    {
        var pieces = EquipRobbedView.PiecesOf(token);
        icon.SetInfo(token, 1);
        (name_txt.Text, count_txt.Text) = (ItemData.ConfigOf(token).name, $"碎片 {pieces.Count(EquipRobbedView.IsHeld)}/{pieces.Length}");
        Node.Get<Surface>()!.State = isChosen ? ControlState.Selected : ControlState.Normal;
        Node.Get<Button>()!.Clicked = icon.itemlevelbg_btn.Clicked = clicked;
    }
}

/// <summary>A piece of a tally. One that the player lacks leads to those who hold it.</summary>
public sealed class RobbedItemView : RobbedItemViewBase
{
    public void SetView(int place, JsonData.MaterialSpend piece)
    {
        long held = Holdings.Of(piece.material);
        Node.Name = $"material{place}";
        icon.SetInfo(piece.material, 0);
        (icon.IsGrey, icon.isShow) = (held == 0, held > 0);
        icon.itemlevelbg_btn.Clicked = held > 0 ? null : () => RobbedListCtrl.Open(piece.material);
        (count_txt.Text, count_txt.Colour) = held > 0 ? ($"持有 {held}", Palette.Silk) : ("前去奪取", Palette.UnaffordableOnLacquer);
    }
}
