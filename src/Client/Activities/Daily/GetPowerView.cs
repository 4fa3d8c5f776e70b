using Qingshi.Art.Figures;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

public sealed class GetPowerView : GetPowerViewBase
{
    const int Cook = 10208, FirstLine = 1101, Lines = 9, Gain = 100616;

    public override void OnCreate()
    {
        dialogue_obj.Get<FigureStand>()!.Show(Cast.Find(Cook));
        EventListener.Get(dialogue_obj).OnClick = _ => Dialogue();
        new RowPool<MealHours>(meal).Show(JsonMgr.GetSingleton().HoursOf(DailyHours.Meal), (row, hours) => row.SetInfo(hours));
        portion_txt.Text = $"每頓可領一次，補充 {JsonMgr.GetSingleton().Number(ActivityRules.MealPower):0} 點體力";
    }

    public override void Redraw() => isGetpower();

    public void isGetpower()
    {
        int state = Role.Instance.isRecover;
        Get_obj.Active = state == MealState.Served;
        meal_img.Grey = !Get_obj.Active;
        var next = JsonMgr.GetSingleton().NextOf(DailyHours.Meal, TimeMgr.GetServerTime());
        state_txt.Text = state switch { MealState.Served => "飯菜正熱", MealState.Eaten => "這一頓吃過了", _ => $"{next}開飯" };
        Get_btn.Hindrance = state switch
        {
            MealState.Served => null,
            MealState.Eaten => $"這一頓吃過了，{next}再來。",
            _ => $"{next}開飯。",
        };
    }

    public void Enjoy()
    {
        SoundMgr.Instance.PlaySound(Gain);
        CanvasView.Instance.AddNotice("酒足飯飽，體力大增！", 0);
        this.Tweened(.4, share => meal_img.Node.Scale = new(1.25f - .25f * share), Ease.Overshoot);
    }

    public void Dialogue() => words_obj.Get<Speech>()!.Say(FirstLine, Lines);
}

public sealed class MealHours : MealHoursBase
{
    public void SetInfo(DailyHours hours) => (name_txt.Text, hours_txt.Text) = (hours.name, $"{hours}");
}
