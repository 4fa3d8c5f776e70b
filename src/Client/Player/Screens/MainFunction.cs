using JsonData;
using Qingshi.Engine.Figures;
using Qingshi.Tables;

namespace Qingshi.Client.Player;

/// <summary>An officer and what his house offers: open it with the number of the building.</summary>
[Screen(UIID.MainFunction)]
public sealed class MainFunctionCtrl : UICtrlBase<MainFunctionView>
{
    TownBuilding _building = TownPlan.Buildings[0];

    public override void SetParameters(object?[] args)
    {
        if (args.Length > 0) _building = TownPlan.Buildings.First(building => building.Id == (int)args[0]!);
    }

    public override void OnOpen()
    {
        if (JsonMgr.GetSingleton().GetCtionID(_building.Ction) is { } row) mView.Init(row, _building.Dot);
    }

    public override void OnClose() => mView.Leave();
}

public sealed class MainFunctionView : MainFunctionViewBase
{
    const int SevenDaysFace = 20518, Claimed = 2;

    RowPool<Button> _functions = null!;
    int _sound;

    public override void OnCreate() => _functions = new(Butt.Get<Button>()!);

    public void Init(Ction row, string dots)
    {
        _sound = row.Sound;
        SoundMgr.Instance.PlaySound(_sound);
        Name_img.Sprite = ResourceMgr.Instance.LoadSprite(row.name_id);
        Name_img.TakeOwnSize();
        Intro_img.Sprite = ResourceMgr.Instance.LoadSprite(row.intro_id);

        // Civil officers stand at the left, soldiers at the right.
        int side = row.type == 0 ? 1 : -1;
        Function_rect.Box.Position = Function_rect.Box.Position with { X = side * MathF.Abs(Function_rect.Box.Position.X) };
        Officer_rect.Box.Position = Officer_rect.Box.Position with { X = -side * MathF.Abs(Officer_rect.Box.Position.X) };

        _functions.Show(Entries(row, Role.Instance.Seven), (button, entry) => Fill(button, row, entry, dots));
        var officer = RawImage_rect.Get<FigureStand>()!;
        officer.Show(Cast.Find(row.ID));
        officer.Figure!.Actor.Play("CanBai", 0);
    }

    public void Leave()
    {
        RawImage_rect.Get<FigureStand>()!.Figure?.Actor.Play("DaiJi");
        SoundMgr.Instance.Stop(_sound);
    }

    /// <summary>The places of a row's functions. The gifts of the first seven days leave once the last was taken.</summary>
    public static IEnumerable<int> Entries(Ction row, IReadOnlyList<int> seven) => Enumerable.Range(0, row.faceid.Length)
        .Where(entry => row.function_a_id[entry] != SevenDaysFace || seven.Count == 0 || seven[^1] != Claimed);

    static void Fill(Button button, Ction row, int entry, string dots)
    {
        var screen = (UIID)row.faceid[entry];
        button.Node.Name = $"{row.faceid[entry]}";
        button.Node.Get<Picture>()!.Sprite = ResourceMgr.Instance.LoadSprite(row.function_a_id[entry]);
        button.PressedSprite = ResourceMgr.Instance.LoadSprite(row.function_b_id[entry]);
        button.Node["dot"].Get<UINotifyView>()!.NotifyName = $"{dots}_{row.Name[entry]}";
        button.Clicked = () =>
        {
            if (screen == UIID.Main) UIFace.GetSingleton().GoHome();
            else UIFace.GetSingleton().Open(screen);
        };
    }
}
