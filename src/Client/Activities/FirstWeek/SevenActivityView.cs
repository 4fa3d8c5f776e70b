using JsonData;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Activities;

/// <summary>The seven days of login: choose a day, see its gifts and claim them.</summary>
public sealed class SevenActivityView : SevenActivityViewBase, IActivityView
{
    internal static readonly string[] Days = ["one_btn", "tow_btn", "three_btn", "four_btn", "five_btn", "six_btn", "seven_btn"];

    RowPool<LoginDay> _days = null!;
    int AwardID;

    /// <summary>The last day that was reached.</summary>
    static int Sky => Math.Max(0, Role.Instance.Seven.FindLastIndex(state => state != DayState.Unmet));

    static AwardData[] GiftsOf(int index) => JsonMgr.GetSingleton().GetAwardArrayID(index + 1)?.award ?? [];

    public void InitActivity(ActivityTab row) => OnCreate();

    public override void OnCreate()
    {
        _days = new(day);
        Affirm_btn.Clicked = () => SevendaysModule.GetSiongleton().ClaimLoginDay(AwardID);
        if (GiftsOf(Days.Length - 1).AsItems().FirstOrDefault(gift => gift.Type == FuncType.PIECES) is not { } pieces) return;
        hero_obj.Get<HeroFigure>()!.Show(pieces.ItemId);
        intro_txt.Text = $"第七日贈 {pieces.Config.name}";
    }

    public void OnShow() => AwardID = Sky;

    public override void Redraw() => RefreshActivity();

    public void RefreshActivity()
    {
        var states = Role.Instance.Seven;
        _days.Show(Enumerable.Range(0, Days.Length), (button, index) =>
            button.SetInfo(Days[index], index, GiftsOf(index), states.ElementAtOrDefault(index), index == AwardID, () => SkyNum(index)));
        progress_bar.Share = (Sky + .5f) / Days.Length;

        int state = states.ElementAtOrDefault(AwardID);
        day_txt.Text = $"第{AwardID + 1}日的獎勵";
        GoodsBar.Show(GiftsOf(AwardID).AsItems());
        foreach (var icon in GoodsBar.Icons) (icon.ShowsName, icon.IsTaken) = (true, state == DayState.Claimed);
        (Set_obj.Active, Affirm_btn.Node.Active) = (state == DayState.Claimed, state != DayState.Claimed);
        (Affirm_btn.Usable, affirm_txt.Text) = state == DayState.Claimable ? (true, "領取") : (false, $"登入{AwardID + 1}日可領");
    }

    void SkyNum(int index)
    {
        AwardID = index;
        RefreshActivity();
    }
}

public sealed class LoginDay : LoginDayBase
{
    const float ChosenScale = 1.1f;

    public void SetInfo(string name, int index, AwardData[] gifts, int state, bool isChosen, Action clicked)
    {
        Node.Name = name;
        (name_txt.Text, Frame_obj.Active, taken_obj.Active) = ($"第{index + 1}日", isChosen, state == DayState.Claimed);
        if (gifts is [var first, ..]) gift_img.Show(ItemData.ConfigOf(first.item).icon);
        (gift_img.Grey, reached_obj.Active) = (state == DayState.Claimed, state != DayState.Unmet);
        Node.Scale = new(isChosen ? ChosenScale : 1);
        Node.GetBelow<UINotifyView>()!.NotifyName = $"Sevendays_Hebdomad_{name}";
        Node.Get<Button>()!.Clicked = clicked;
    }
}
