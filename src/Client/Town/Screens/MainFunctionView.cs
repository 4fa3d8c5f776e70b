using JsonData;
using Qingshi.Art.Figures;
using Qingshi.Client.Activities;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

public sealed class MainFunctionView : MainFunctionViewBase
{
    const int SevenDaysFace = 20518, TradersRow = 10201;

    /// <summary>Where each officer receives.</summary>
    static readonly Dictionary<int, string> s_places = new()
    {
        [TradersRow] = "market", [(int)MainNotify.Blessing] = "altar", [(int)MainNotify.RecruitList] = "tavern",
        [(int)MainNotify.Challenge] = "arena", [(int)MainNotify.WarSituation] = "tent", [(int)MainNotify.Quartermaster] = "smithy",
    };

    RowPool<buttView> ButtList = null!;
    Ction _row = null!;
    string _dots = "";
    int Sound;

    public override void OnCreate() => ButtList = new(Butt);

    public void Init(Ction row, string dots)
    {
        (_row, _dots, Sound) = (row, dots, row.Sound);
        SoundMgr.Instance.PlaySound(Sound);
        Node.Get<Surface>()!.Style = Styles.Get("backdrop " + s_places.GetValueOrDefault(row.ID, "palace"));
        Name_img.Show(row.name_id);
        Name_img.TakeOwnSize();
        Intro_img.Show(row.intro_id);

        // Civil officers stand at the left, soldiers at the right.
        int side = row.type == 0 ? 1 : -1;
        Function_rect.Box.Position = Function_rect.Box.Position with { X = side * MathF.Abs(Function_rect.Box.Position.X) };
        Officer_rect.Box.Position = Officer_rect.Box.Position with { X = -side * MathF.Abs(Officer_rect.Box.Position.X) };

        var officer = RawImage_rect.Get<FigureStand>()!;
        officer.Show(Cast.Find(row.ID));
        officer.Figure!.Actor.Play("CanBai", 0);
        ZEventSystem.Dispatch(EventConst.ONADDITION, true);
    }

    public override void Redraw() => ButtList.Show(Entries(_row), (button, entry) => button.Fill(_row, entry, _dots));

    public void Leave()
    {
        RawImage_rect.Get<FigureStand>()!.Figure?.Actor.Play("DaiJi");
        SoundMgr.Instance.Stop(Sound);
        ZEventSystem.Dispatch(EventConst.ONADDITION, false);
    }

    /// <summary>The places of a row's functions. The first week leaves once it has nothing more to give.</summary>
    public static IEnumerable<int> Entries(Ction row) => Enumerable.Range(0, row.faceid.Length)
        .Where(entry => row.function_a_id[entry] != SevenDaysFace || !SevendaysMgr.IsOver);
}

/// <summary>One function of an officer's house. One that isn't open yet says from which level on it is.</summary>
public sealed class buttView : buttViewBase
{
    public UIID FaceID { get; private set; }

    public void Fill(Ction row, int entry, string dots)
    {
        (FaceID, Node.Name) = ((UIID)row.faceid[entry], $"{row.faceid[entry]}");
        var (button, background) = (Node.Get<Button>()!, Node.Get<Picture>()!);
        background.Show(row.function_a_id[entry]);
        (button.PressedSprite, button.Clicked) = (ResourceMgr.Instance.LoadSprite(row.function_b_id[entry]), OpenFunction);
        dot.Node.Get<UINotifyView>()!.NotifyName = $"{dots}_{row.Name[entry]}";

        var gate = JsonMgr.GetSingleton().GetFuncByUID((int)FaceID);
        background.Grey = lock_obj.Active = gate != null && !Role.Instance.CheckOpenFunc(gate);
        opens_txt.Text = $"{gate?.openlevel}級";
    }

    void OpenFunction()
    {
        if (FaceID == UIID.Main) UIFace.GetSingleton().GoHome();
        else UIFace.GetSingleton().Open(FaceID);
    }
}
