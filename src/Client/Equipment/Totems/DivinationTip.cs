using Qingshi.Client.Heroes;
using Qingshi.Client.Items;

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

public sealed class DivinationTipView : DivinationTipViewBase
{
    TotemData? _totem;

    public TurnTable Table => item_trf.Get<TurnTable>()!;

    public void Open(TotemData data, SHOWBUTTON btnCtrl)
    {
        _totem = data;
        (take_btn.Node.Active, takeoff_btn.Node.Active) = (btnCtrl == SHOWBUTTON.Etake, btnCtrl == SHOWBUTTON.EtakeOff);
        Table.Show(data.ItemID, turn: 150, height: 1.9f);
    }

    public override void Redraw()
    {
        if (_totem == null) return;
        var data = TotemMgr.GetSingleton().GetTotemByID(_totem.ul) ?? _totem;
        ItemText.Head(data.ItemData, head_obj, name_txt, kind_txt);
        level_txt.Text = $"Lv.{data.Level}";
        growth.Show(data.Exp, data.LevelUpExp(0));
        attr_txt.Text = data.GetAttribute(0) is [_, ..] terms ? GearText.Lines(terms, "  +") : "沒有屬性";
        des_txt.Text = $"{data.ItemData.usedes}\n{data.ItemData.propertydes}";
    }
}
