using Qingshi.Client.Heroes;

namespace Qingshi.Client.Equipment;

/// <summary>A totem in full.</summary>
[Screen(UIID.DivinationTip)]
public sealed class DivinationTip : UICtrlBase<DivinationTipView>
{
    TotemData? td;
    SHOWBUTTON e;
    int heroId;

    /// <param name="totem">The player's.</param>
    /// <param name="button">What can be done with it, besides feeding it.</param>
    /// <param name="hero">Who would put it on.</param>
    public static void Open(TotemData totem, SHOWBUTTON button, int hero = 0) =>
        UIFace.GetSingleton().Open(UIID.DivinationTip, totem, button, hero);

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) td = (TotemData?)args[0];
        if (args.Length > 1) e = (SHOWBUTTON)args[1]!;
        if (args.Length > 2) heroId = (int)args[2]!;
    }

    public override void OnInit()
    {
        mView.close_btn.Clicked = Close;
        mView.take_btn.Clicked = () => Leave(totem => HeroModule.GetSiongleton().OnTakeTotem(totem.ul, heroId));
        mView.takeoff_btn.Clicked = () => Leave(totem => HeroModule.GetSiongleton().OnTakeOffTotem(totem.ul));
        mView.compose_btn.Clicked = () => Leave(ComposeDivinationCtr.Open);
    }

    public override void OnOpen()
    {
        if (td != null) mView.Open(td, e);
    }

    public override void OnClose() => mView.Table.Clear();

    static void Close() => UIFace.GetSingleton().Close(UIID.DivinationTip);

    void Leave(Action<TotemData> act)
    {
        Close();
        if (td != null) act(td);
    }
}
