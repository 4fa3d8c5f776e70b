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

    /// <summary>Seconds for which each end of a long call rests, and the units of height a second in between.</summary>
    const float Rest = 2.5f, Speed = 14;

    bool _isAllowed, _isSpeaking, isDrag;
    double _shownSince, _shownUntil;

    /// <summary>The call that is on its way, as it was typed.</summary>
    string _sent = "";

    /// <summary>Where the panel was opened. It doesn't follow the player to another page.</summary>
    UIViewBase? _spokenOn;

    /// <summary>It needs pictures, so it joins the root canvas only when it is first wanted.</summary>
    public static TrumpetView Instance => CanvasView.CanvasRoot.Find(NodeName)?.Get<TrumpetView>() ?? Make();

    static JsonMgr Tables => JsonMgr.GetSingleton();
    static UIFace Face => UIFace.GetSingleton();
    static long Held => Holdings.Of(ChatRules.Trumpet);

    public void SetTrumpetActive(bool isopen) =>
        (_isAllowed, _isSpeaking, _shownUntil, Name_input.Text, _sent) = (isopen, false, 0, "", "");

    public void SetTrumpetNum(long itemnum) => num_txt.Text = $"持有 {Util.Amount(itemnum)} 支";

    public void OpenSpeak(bool isopen)
    {
        if (isopen && Role.Instance.Level < Tables.TrumpetLevel())
        {
            CanvasView.Instance.AddNotice(Tables.TrumpetTooEarly(), 0);
            return;
        }
        speak_obj.Active = _isSpeaking = isopen;
        _spokenOn = Face.Page;
        if (!isopen) return;
        faces.Close();
        SetTrumpetNum(Held);
        price.Show((int)Protocol.ItemID.Gold, Tables.TrumpetPrice());
        Name_input.Select();
    }

    /// <summary>Shows a call for some seconds, in place of the one before.</summary>
    public void SetText(ChatData content)
    {
        if (content.UserId == Role.Instance.RoleId) _sent = "";
        if (Role.Instance.Level < Tables.TrumpetLevel() || ChatLine.Of(content) is not { } line) return;
        SoundMgr.Instance.PlaySound(Call);
        (message_txt.Text, _shownSince) = (line, Clock.RealNow);
        _shownUntil = _shownSince + Math.Max(Tables.TrumpetSeconds(), 2 * Rest + Math.Max(0, Overlap) / Speed);
    }

    /// <summary>The server hasn't passed a call on: it stands in the panel when its author opens that again.</summary>
    public void GiveBack(string? line)
    {
        if (line == Tables.Filtered(_sent) && Name_input.IsEmpty) (Name_input.Text, _sent) = (_sent, "");
    }

    /// <summary>By how much the call is higher than its band, or lower if that is below 0.</summary>
    float Overlap => message_txt.HeightFor(page_rect.Box.Width) - page_rect.Box.Height;

    protected override void Frame()
    {
        // Over any other screen the button would hide something.
        Trumpet_obj.Active = _isAllowed && Face.BackList is [.., UIID.Main];
        _isSpeaking &= Face.Page == _spokenOn;
        speak_obj.Active = _isSpeaking && !Face.GetCtrl(UIID.SaleItem)!.IsOpen();
        message_obj.Active = Clock.RealNow < _shownUntil;
        if (message_obj.Active) Roll();
    }

    /// <summary>A short call stands in the middle of its band, a long one passes through it.</summary>
    void Roll()
    {
        float overlap = Overlap, passed = (float)(Clock.RealNow - _shownSince - Rest) * Speed;
        message_txt.Node.Box.Position = new(0, overlap < 0 ? overlap / 2 : Math.Clamp(passed, 0, overlap));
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
        message_btn.Clicked = () => ChatSystemCtrl.Open(ChatType.Trumpet);
    }

    void Follow(Pointer pointer)
    {
        float height = pointer.In(Node).Y + Node.Box.Height * Node.Box.Pivot.Y - Trumpet_obj.Box.Height / 2;
        Trumpet_obj.Box.Position = Trumpet_obj.Box.Position with { Y = Math.Clamp(height, Lowest, Highest) };
    }

    static void Buy() => SaleItemCtrl.OpenTrumpets(Tables.TrumpetPrice());

    void Send()
    {
        if (string.IsNullOrWhiteSpace(Name_input.Text)) return;
        if (Held == 0)
        {
            Buy();
            CanvasView.Instance.AddNotice(NoneLeft);
            return;
        }
        (_sent, Name_input.Text) = (Name_input.Text, "");
        ChatModule.Say(ChatType.Trumpet, _sent);
        OpenSpeak(false);
    }
}
