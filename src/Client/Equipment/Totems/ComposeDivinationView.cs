using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

public sealed class ComposeDivinationView : ComposeDivinationViewBase
{
    const int AskPrecious = 23, AskExcess = 30, AskOneKey = 32, Rules = 1029;
    const float Radius = 296;

    RowPool<TotemSlot> playParents = null!;
    TotemMeal? _meal;
    Routine? _effect;

    /// <summary>While the effect plays, the slots show totems that are gone: nothing may be clicked.</summary>
    bool IsBusy => _effect is { IsDone: false };

    public override void OnCreate()
    {
        playParents = new(slot);
        tip_btn.Clicked = () => ArenaRuleCtrl.Open(Rules);
        auto_btn.Clicked = () => Act(FillUp);
        onekey_btn.Clicked = () => Act(OneKey);
        sure_btn.Clicked = () => Act(Compose);
    }

    public void Open(TotemData? td)
    {
        Close();
        _meal = td == null ? null : new(td);
        SetView();
    }

    public void Close() => _effect?.Stop();

    public override void Redraw()
    {
        if (IsBusy || _meal == null) return;
        _meal.Refresh();
        SetView();
    }

    public void ComposeTotem()
    {
        if (_meal is not { } meal) return;
        target.sparks.Play($"Lv.{meal.Target.Level}");
        foreach (var fed in playParents.Rows.Where(place => place.item.ul != 0)) fed.sparks.Play();
        _effect = After(Sparks.Seconds / 2, () => Open(meal.Target));
    }

    void Act(Action<TotemMeal> act)
    {
        if (IsBusy || _meal == null) return;
        act(_meal);
        SetView();
    }

    static bool Refuse(bool refused, ErrorConst why)
    {
        if (refused) CanvasView.Instance.AddNotice(why);
        return refused;
    }

    void SetView()
    {
        if (_meal is not { } meal) return;
        var totem = meal.Target;
        target.Show(totem.ItemID, $" Lv.{totem.Level}");
        target.icon.itemlevelbg_btn.Clicked = () => DivinationItemView.OpenTip(totem);
        story_txt.Text = totem.ItemData.propertydes;
        ExpValue(meal);
        InitItem(meal);
    }

    /// <summary>What the meal would bring.</summary>
    void ExpValue(TotemMeal meal)
    {
        var (totem, plusLevel) = (meal.Target, meal.Outcome.Level);
        auto_btn.Hindrance = onekey_btn.Hindrance = sure_btn.Hindrance = totem.IsHighest ? Offers.TopLevel : null;
        meal_txt.Text = totem.IsHighest ? "已到最高等級，不必再餵。"
            : meal.Chosen.Any() ? $"{meal.Chosen.Count()} 枚圖騰，共 {Util.Amount(meal.playExp)} 經驗。" : "在左邊點選要餵的圖騰。";
        growth.Show(totem.Exp, totem.IsHighest ? null : totem.LevelUpExp(0), meal.playExp);
        gains.Show([Gain.Level(totem.Level, plusLevel, "{0}級"),
            .. Gain.Of(totem.GetAttribute(totem.Level), totem.GetAttribute(plusLevel))]);
    }

    /// <summary>What could be fed, and what lies in the slots.</summary>
    void InitItem(TotemMeal meal)
    {
        candidates.Show(meal.Candidates.Select(food => new ShelfEntry(food.ItemID, meal.Slots.Contains(food), () => Toggle(food))
        {
            Ul = food.ul, Level = $"Lv.{food.Level}",
        }), "沒有閒置的圖騰。\n去神樹下占卜吧。");
        playParents.Show(meal.Slots, (place, food) =>
        {
            place.item.SetView(food, isMonster: true);
            if (food != null) place.item.Button.Clicked = () => Toggle(food);
        });
        WorkPiece.Surround(playParents.Rows, Radius);
    }

    void Toggle(TotemData food) => Act(meal => Refuse(!meal.Toggle(food), ErrorConst.已達到最大數量));

    static void FillUp(TotemMeal meal)
    {
        if (meal.IsEnough) CanvasView.Instance.AddNotice("已經夠升到頂，不必再放。", 0);
        else Refuse(!meal.FillUp(), ErrorConst.已達到最大數量);
    }

    static void OneKey(TotemMeal meal)
    {
        meal.Clear();
        var plain = meal.Plain;
        if (Refuse(plain.Length == 0, ErrorConst.氣運一鍵强化提示不足)) return;
        int level = meal.Target.Level, reached = meal.After(plain).Level;
        TipCtrl.Ask(AskOneKey, () => meal.Serve(plain), null, $"{plain.Length}", meal.Target.Name,
            reached > level ? $"會升到 {reached} 級" : $"還升不到 {level + 1} 級", plain.MaxBy(food => (food.Level, food.Rare))!.Name);
    }

    static void Compose(TotemMeal meal)
    {
        if (Refuse(!meal.Chosen.Any(), ErrorConst.沒有可吞噬的氣運)) return;
        if (meal.IsTooMuch) TipCtrl.Ask(AskExcess, () => ComposeSure(meal));
        else ComposeSure(meal);
    }

    static void ComposeSure(TotemMeal meal)
    {
        if (meal.Precious.ToArray() is [_, ..] precious)
            TipCtrl.Ask(AskPrecious, () => meal.Serve(meal.Chosen), null, string.Join('、', precious.Select(totem => totem.Name)));
        else meal.Serve(meal.Chosen);
    }
}

public sealed class TotemSlot : TotemSlotBase;
