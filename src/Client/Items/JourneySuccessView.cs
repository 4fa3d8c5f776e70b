using System.Collections;
using System.Numerics;
using Qingshi.Client.Heroes;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

public sealed class JourneySuccessView : JourneySuccessViewBase
{
    const int Shown = 100616;

    /// <summary>The band grows with its rows; what doesn't fit into the highest one is scrolled to.</summary>
    const int MostInRow = 7, MostRows = 3;
    const float OneRow = 470, NextRow = 200;

    /// <summary>An icon and the gap beside it: a currency's name has its amount behind it.</summary>
    const float NameWidth = 176;

    readonly Wait waitTime = new(.1);
    Routine? _reveal;
    int _count;

    public void Open(List<Item> items, string text)
    {
        _count = items.Count;
        if (_count == 0)
        {
            NodeTree.AtFrameEnd(() =>
            {
                if (_count == 0) Leave();
            });
            return;
        }
        foreach (var icon in icons.Node.Children.Where(icon => icon != Item.Node).ToArray()) icon.DestroyNow();
        int rows = (_count + MostInRow - 1) / MostInRow;
        icons.Columns = rows > MostRows ? MostInRow : (_count + rows - 1) / rows;
        band.Box.Height = OneRow + (Math.Min(rows, MostRows) - 1) * NextRow;
        Scroll_View_sr.Share = new(0, 1);
        EventListener.Get(close_obj).OnClick = _ => Leave();
        Info.Text = text;
        _reveal?.Stop();
        _reveal = Run(Gradation(items));
    }

    public void Close()
    {
        _reveal?.Stop();
        TipsMgr.CloseTip();
        ZEventSystem.Dispatch(EventConst.CLOSEGAINITEMUI);
        ZEventSystem.Dispatch(EventConst.JOURNEYREPLACE);
    }

    static void Leave() => UIFace.GetSingleton().Close(UIID.JourneySuccess);

    IEnumerator Gradation(List<Item> items)
    {
        foreach (var item in items)
        {
            Reveal(item);
            yield return waitTime;
        }
    }

    void Reveal(Item gained)
    {
        var icon = Item.Copy();
        icon.Node.Active = true;
        icon.SetInfo((int)gained.ItemID, (int)gained.ItemNum);
        (icon.ShowsName, icon.isShow, icon.itemname_txt.Style) = (true, true, Styles.Text("over 22 centred"));
        icon.itemlevelbg_btn.Clicked = Leave;
        SoundMgr.Instance.PlaySound(Shown);
        icon.Tweened(.22, share => icon.Node.Scale = new Vector3(.6f + .4f * share), Ease.Overshoot);
        if (JsonMgr.GetSingleton().GetItemConfigByID((int)gained.ItemID) is not { } row)
        {
            Log.Warning($"未找到该物品，物品ID：{gained.ItemID}");
            return;
        }
        switch ((FuncType)row.type)
        {
            case FuncType.HERO: ShowHeroCtrl.Open(row.ID - HeroRules.AsItem); break;
            case FuncType.CURRENCY: (icon.num_txt.Text, icon.itemname_txt.Text) = ("", $"{row.name}×{gained.ItemNum}"); break;
        }
        icon.itemname_obj.Box.Width = NameWidth;
    }
}
