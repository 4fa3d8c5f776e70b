using Qingshi.Art.Figures;
using Qingshi.Engine.Rendering;
using Qingshi.Tables;

namespace Qingshi.Client.Login;

/// <summary>The looks of a player, and the pictures of their verses.</summary>
public enum RoleSort
{
    Noum = 0,
    Man2Movie = 2104, ManMovie, Woman2Movie, WomanMovie,
    ManFirst = 10301, ManSecond, WomanFirst, WomanSecond,
    Manverse, Man1verse, Womanverse, Woman1verse,
}

/// <summary>The voices of the looks.</summary>
public enum RoleSound { Noum = 0, 男武 = 100201, 男文, 女武, 女文 }

/// <summary>Shows one look at a time: it displays what it can, then the camera comes near.</summary>
public sealed class SelectPerView : SelectPerViewBase
{
    const float Far = 70, Near = 50, Approach = 120;

    /// <param name="Id">The look.</param>
    /// <param name="Sex">1 a man, 2 a woman.</param>
    /// <param name="Show">What the figure does first, and how it stands then.</param>
    /// <param name="Glows">A light shines on the figure as it appears.</param>
    sealed record Look(RoleSort Id, Toggle Toggle, int Sex, RoleSort Verse, RoleSound Voice, string Show, string Idle, bool Glows = false);

    Look[] _looks = [];
    Dictionary<RoleSort, FigureModel> RoleList = [];
    Look? _shown;
    SceneCamera came = null!;

    /// <summary>The figure stands still and the camera is near: nothing moves any more.</summary>
    bool isPlayer;

    public RoleSort role => _shown?.Id ?? RoleSort.Noum;
    public int isMan => _shown?.Sex ?? 1;
    public RoleSound roleSound => _shown?.Voice ?? RoleSound.男武;

    public void Init()
    {
        _looks =
        [
            new(RoleSort.ManSecond, Man_tog, 1, RoleSort.Manverse, RoleSound.男武, "Skill", "NanWu_Idle", Glows: true),
            new(RoleSort.ManFirst, Man1_tog, 1, RoleSort.Man1verse, RoleSound.男文, "Skill2", "NanZhu_Wen_Idle"),
            new(RoleSort.WomanSecond, Woman_tog, 2, RoleSort.Womanverse, RoleSound.女武, "Skill", "Nv_Wu_Idle", Glows: true),
            new(RoleSort.WomanFirst, Woman1_tog, 2, RoleSort.Woman1verse, RoleSound.女文, "Skill2", "NvZhu_Wen_Idle"),
        ];
        (came, RoleList) = (stage_bb.Cam, LoginStage.Build(_looks.Select(look => look.Id), stage_bb));
        foreach (var look in _looks)
        {
            EventListener.Get(look.Toggle).OnClick = _ =>
            {
                SoundMgr.Instance.Stop((int)roleSound);
                CutRole(look.Id);
                SoundMgr.Instance.PlaySound((int)roleSound);
            };
        }
    }

    /// <summary>A new look brings a new name, unless the player has typed his own.</summary>
    public void CutRole(RoleSort id)
    {
        if (role == id) return;
        _shown = Array.Find(_looks, look => look.Id == id)!;
        _shown.Toggle.SetSilently(true);
        Word_img.Show((int)_shown.Verse);
        Word_img.TakeOwnSize();
        Switch(id);
        RoleList[id].Actor.Play(_shown.Show, 0);
        if (Import_input.IsProposal) GetName();
        isPlayer = false;
    }

    void Switch(RoleSort id)
    {
        LoginStage.Zoom(stage_bb, Far);
        foreach (var (look, figure) in RoleList) figure.Node.Active = look == id;
    }

    /// <summary>Nobody sees the figures any more, so nobody needs to draw them.</summary>
    public void ClearStage() => stage_bb.Node.Active = false;

    public void GetName() => Import_input.Propose(JsonMgr.GetSingleton().RandomName(isMan));

    protected override void Frame()
    {
        if (!isPlayer && _shown != null) RoleState(_shown);
    }

    /// <summary>The glow fades while the figure shows what it can; once it rests, the camera comes near.</summary>
    void RoleState(Look look)
    {
        var figure = RoleList[role];
        bool shows = figure.Actor.Playing == look.Show;
        figure.Flash = look.Glows && shows ? Math.Max(0, .5f - 2 * (float)figure.Actor.Progress) : 0;
        if (shows) return;
        if (figure.Actor.Playing != look.Idle) figure.Actor.Play(look.Idle);
        LoginStage.Zoom(stage_bb, Math.Max(Near, came.FieldOfView - Approach * Clock.Delta));
        isPlayer = came.FieldOfView == Near;
    }
}
