using Qingshi.Client.Heroes;

namespace Qingshi.Client.Equipment;

/// <summary>A totem in full.</summary>
[Screen(UIID.DivinationTip)]
public sealed class DivinationTip : UICtrlBase<DivinationTipView, (TotemData? td, SHOWBUTTON e, int heroId)>
{
    /// <param name="totem">The player's.</param>
    /// <param name="button">What can be done with it, besides feeding it.</param>
    /// <param name="hero">Who would put it on.</param>
    public static void Open(TotemData totem, SHOWBUTTON button, int hero = 0) =>
        Open(UIID.DivinationTip, (totem, button, hero));

    public override void OnInit()
    {
        mView.close_btn.Clicked = Close;
        mView.take_btn.Clicked = () => Leave(totem => HeroModule.GetSiongleton().OnTakeTotem(totem.ul, Arguments.heroId));
        mView.takeoff_btn.Clicked = () => Leave(totem => HeroModule.GetSiongleton().OnTakeOffTotem(totem.ul));
        mView.compose_btn.Clicked = () => Leave(ComposeDivinationCtr.Open);
    }

    public override void OnOpen()
    {
        if (Arguments.td is { } totem) mView.Open(totem, Arguments.e);
    }

    public override void OnClose() => mView.Table.Clear();

    static void Close() => UIFace.GetSingleton().Close(UIID.DivinationTip);

    void Leave(Action<TotemData> act)
    {
        Close();
        if (Arguments.td is { } totem) act(totem);
    }
}
