/*
 * Lets the player feed materials to a tally or treasure and see beforehand what they bring. Bind
 * comes first and wires the buttons; ShowDevoured then names the piece and empties the offering.
 * Picking, taking back and filling change only that offering, and SetPreView redraws all from it
 * and from the piece as it is now. Devour sends the offering to the server, and OnGrowSuccess
 * starts over with the same piece.
 */
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Tallies;

/// <summary>The panels on which a tally or treasure grows by swallowing bronze and its like.</summary>
public sealed class TokenGrowth : TokenGrowthBase
{
    const int Rules = 1007, AskPrecious = 29, GrownSound = 100610;

    readonly Offering _offering = new();
    RowPool<ItemUIView>? _slots;
    UIID _screen;

    /// <summary>The number of the piece that grows.</summary>
    public long equipUl { get; private set; }

    /// <summary>
    /// Looked up afresh at each use, so it follows changes to the piece. It is null when the number
    /// is unknown or belongs to another kind of equipment, and callers must allow for that.
    /// </summary>
    public EquipData? ed =>
        EquipMgr.Instance.GetEquipData(equipUl) is { Part: EquipPart.Hufu or EquipPart.Treasure } piece ? piece : null;

    /// <summary>Once, by the screen that holds it.</summary>
    /// <param name="screen">Its count picker closes with it.</param>
    /// <param name="change">Lets the player choose another piece, where he may.</param>
    public void Bind(UIID screen, Action? change)
    {
        _screen = screen;
        change_btn.Node.Active = change != null;
        // One action serves the change button, the add button and the icon. With null, none of
        // them leads anywhere.
        change_btn.Clicked = add_btn.Clicked = token.icon.itemlevelbg_btn.Clicked = change;
        tip_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        auto_btn.Clicked = AutoFill;
        devoured_btn.Clicked = Devour;
    }

    /// <summary>Begins anew, with empty slots.</summary>
    public void ShowDevoured(long ul)
    {
        equipUl = ul;
        _offering.Clear();
        SetPreView();
    }

    public void OnGrowSuccess()
    {
        // The same number goes in again: the piece stays, while the materials just spent leave the
        // slots.
        ShowDevoured(equipUl);
        SoundMgr.Instance.PlaySound(GrownSound);
        if (Node.Live) token.sparks.Play("熔鑄成功");
    }

    /// <summary>What the materials bring, and the way to them.</summary>
    public void SetPreView()
    {
        // Goes before the shelf and slots are drawn, because both read the offering that this call
        // adjusts.
        if (ed is { } known) _offering.KeepWhatIsLeft(known);
        if (ed is { } shown) candidates.Show(Offering.Candidates(shown).Select(Candidate), "沒有可以熔鑄的材料。\n競技商店與過關商店不時有售。");
        else candidates.Show([], "先選一件要培養的。");
        (_slots ??= new(dItem)).Show(Enumerable.Range(0, Offering.Slots).Select(_offering.Taken.ElementAtOrDefault), ShowSlot);
        add_btn.Node.Active = ed == null && change_btn.Node.Active;
        auto_btn.Hindrance = ed is { IsHighest: true } ? Offers.TopLevel : null;
        // The top level is named before the limit of the player's level: a +30 piece is held back
        // while the player is at level 30. Without a piece the comparison with null is false, so
        // the button stays open and Chosen tells the player to pick one.
        devoured_btn.Hindrance = auto_btn.Hindrance
            ?? (ed?.StrengthenLv >= Role.Instance.Level ? JsonMgr.GetSingleton().Text(ErrorConst.等級限制吞噬) : null);
        hint_txt.Text = ed == null ? "虎符與寶物都能在這裡培養。" : ed.IsHighest ? "" : "在左邊點選材料。\n已放入的，點一下便能取回。";
        if (ed is not { } piece)
        {
            token.Clear("選擇虎符或寶物");
            growth.Clear();
            gains.Show([]);
            offered_txt.Text = "";
            return;
        }
        var (tables, reached) = (JsonMgr.GetSingleton(), Reached(piece));
        offered_txt.Text = piece.IsHighest ? "已經鑄到頂，不必再放材料。" : _offering.Taken.Count == 0 ? "還沒有放入材料。"
            : $"共 {Util.Amount(_offering.Gained)} 經驗，{Outcome(piece)}。";
        token.Show(piece);
        // A piece at the top has no next level, so null goes in place of a need.
        growth.Show(piece.Exp, piece.IsHighest ? null : Gear.TallyNeed(tables, piece.EquipId, piece.StrengthenLv), _offering.Gained);
        gains.Show([.. Gain.Of(piece, reached), .. Gain.Of(piece.Innate, piece.Innate)]);
    }

    /// <summary>
    /// Adds the offered experience to what the piece already has and lets the crafting rules turn
    /// the sum into a level, with the player's level as the cap.
    /// </summary>
    int Reached(EquipData piece) => Crafts.TallyGrown(
        JsonMgr.GetSingleton(), piece.EquipId, piece.StrengthenLv, piece.Exp + _offering.Gained, Role.Instance.Level).Level;

    /// <summary>
    /// For a piece at +5, a reached level of 7 promises +7; a reached level of 5 says that it falls
    /// short of +6.
    /// </summary>
    string Outcome(EquipData piece) =>
        Reached(piece) is var reached && reached > piece.StrengthenLv ? $"會升到 +{reached}" : $"還升不到 +{reached + 1}";

    ShelfEntry Candidate(ItemData food) => new(food.ItemId, _offering.Has(food), () => Pick(food))
    {
        Ul = food.Ul, Piece = EquipMgr.Instance.GetEquipData(food.Ul), Count = food.ItemNum,
    };

    void ShowSlot(ItemUIView slot, ItemData? food)
    {
        if (food == null) slot.Clear();
        else slot.SetInfo(food);
        // An empty slot gets null, or a reused slot would still take back the material that it
        // showed before.
        slot.itemlevelbg_btn.Clicked = food == null ? null : () => TakeBack(food);
    }

    void Pick(ItemData food)
    {
        if (food.ItemNum > 1) UseItemCtrl.Ask(_screen, food.ItemId, count => AddItem(food, count));
        else AddItem(food, 1);
    }

    void AddItem(ItemData food, int num)
    {
        _offering.Put(food, num);
        SetPreView();
    }

    void TakeBack(ItemData food)
    {
        _offering.Remove(food);
        SetPreView();
    }

    void AutoFill()
    {
        if (Chosen() is not { } piece) return;
        int cap = Role.Instance.Level;
        // Experience still lacking up to the player's level. With a need of 1000 and 200 already
        // in the piece, 800 are missing; if the offering brings 300, there is room for more. The
        // result may be zero or less, and then the first branch answers.
        long missing = Gear.TallyNeed(JsonMgr.GetSingleton(), piece.EquipId, piece.StrengthenLv, cap) - piece.Exp;
        if (missing <= _offering.Gained) CanvasView.Instance.AddNotice($"已經夠升到 +{Reached(piece)}，不必再放。", 0);
        else if (_offering.IsFull) CanvasView.Instance.AddNotice("材料欄已滿，先熔鑄這一批。", 0);
        else if (!_offering.Fill(piece, missing)) CanvasView.Instance.AddNotice("沒有可以自動放入的材料；珍貴或培養過的，請自己點選。", 0);
        SetPreView();
    }

    void Devour()
    {
        if (Chosen() is not { } piece) return;
        // An empty offering is turned away first; one that IsMissed marks needs the player's
        // consent, and the rest goes at once.
        if (_offering.Taken.Count == 0) CanvasView.Instance.AddNotice(TallyRules.NothingToSwallow, 0);
        else if (_offering.IsMissed) TipCtrl.Ask(AskPrecious, Send, null, string.Join('、', _offering.Names), piece.Name, Outcome(piece));
        else Send();
    }

    EquipData? Chosen()
    {
        if (ed == null) CanvasView.Instance.AddNotice("請先選一件要培養的虎符或寶物。", 0);
        return ed;
    }

    /// <summary>
    /// Leaves the offering as it is; OnGrowSuccess empties it.
    /// </summary>
    void Send() => HeroModule.GetSiongleton().OnTokenGrow(equipUl, _offering.Taken);
}
