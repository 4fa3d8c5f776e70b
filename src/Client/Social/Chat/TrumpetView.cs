using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>The paid call to everybody: its button in the city, the panel to write it, and the band that shows one in any scene.</summary>
public sealed class TrumpetView : TrumpetViewBase
{
    const string NodeName = "Trumpet";
    const int Call = 100638, NoneLeft = 2345;

    /// <summary>How far above the lower edge the button may be dragged.</summary>
    const float Lowest = 170, Highest = 1000;

    bool _isAllowed, _isSpeaking, isDrag;
    double _shownUntil;

    /// <summary>It needs pictures, so it joins the root canvas only when it is first wanted.</summary>
    public static TrumpetView Instance => CanvasView.CanvasRoot.Find(NodeName)?.Get<TrumpetView>() ?? Make();

    static JsonMgr Rules => JsonMgr.GetSingleton();
    static UIFace Screens => UIFace.GetSingleton();
    static int Held => ItemMgr.Instance.GetItemNum(ChatRules.Trumpet);

    public void SetTrumpetActive(bool isopen) => (_isAllowed, _isSpeaking, _shownUntil, Name_input.Text) = (isopen, false, 0, "");

    public void SetTrumpetNum(int itemnum) => num_txt.Text = $"持有 {Util.Amount(itemnum)} 支";

    public void OpenSpeak(bool isopen)
    {
        if (isopen && Role.Instance.Level < Rules.TrumpetLevel())
        {
            CanvasView.Instance.AddNotice($"主公 {Rules.TrumpetLevel()} 級才能使用號角。", 0);
            return;
        }
        speak_obj.Active = _isSpeaking = isopen;
        if (!isopen) return;
        faces.Close();
        SetTrumpetNum(Held);
        price.Show((int)Protocol.ItemID.Gold, Rules.TrumpetPrice());
        Name_input.Select();
    }

    /// <summary>Shows a call for some seconds, in place of the one before.</summary>
    public void SetText(ChatData content)
    {
        if (Role.Instance.Level < Rules.TrumpetLevel() || ChatLine.Of(content) is not { } line) return;
        SoundMgr.Instance.PlaySound(Call);
        (message_txt.Text, _shownUntil) = (line, Clock.RealNow + Rules.TrumpetSeconds());
    }

    protected override void Frame()
    {
        // Over any other screen the button would hide something.
        Trumpet_obj.Active = _isAllowed && Screens.BackList is [.., UIID.Main];
        speak_obj.Active = _isSpeaking && !Screens.GetCtrl(UIID.SaleItem)!.IsOpen();
        message_obj.Active = Clock.RealNow < _shownUntil;
    }

    static TrumpetView Make()
    {
        var view = Layouts.Make<TrumpetView>(CanvasView.CanvasRoot);
        view.Node.Name = NodeName;
        view.Bind();
        CanvasView.Instance.SignsHidden += () => view.SetTrumpetActive(false);
        return view;
    }

    void Bind()
    {
        var handle = EventListener.Get(Trumpet_obj);
        handle.OnClick = _ =>
        {
            if (!isDrag) OpenSpeak(true);
        };
        handle.BegineDragEvent = _ => isDrag = true;
        handle.DragEvent = Follow;
        handle.EndDragEvent = _ => NodeTree.AtFrameEnd(() => isDrag = false);
        NameShut.Clicked = shade.Clicked = () => OpenSpeak(false);
        face.Clicked = () => faces.Open(Name_input);
        buy.Clicked = Buy;
        send.Clicked = Send;
        Name_input.Submitted = _ => Send();
        message_btn.Clicked = () => ChatSystemCtrl.OpenAt(ChatType.Trumpet);
    }

    void Follow(Pointer pointer)
    {
        float height = pointer.In(Node).Y + Node.Box.Height * Node.Box.Pivot.Y - Trumpet_obj.Box.Height / 2;
        Trumpet_obj.Box.Position = Trumpet_obj.Box.Position with { Y = Math.Clamp(height, Lowest, Highest) };
    }

    static void Buy() => SaleItemCtrl.BuyTrumpets(Rules.TrumpetPrice());

    void Send()
    {
        if (Name_input.Text == "") return;
        if (Held == 0)
        {
            Buy();
            CanvasView.Instance.AddNotice(NoneLeft);
            return;
        }
        ChatModule.Say(ChatType.Trumpet, Name_input.Text);
        Name_input.Text = "";
        OpenSpeak(false);
    }
}
