using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>The painted land with its cities, and what stands over it: counters, the own team's panel, buttons and the chat.</summary>
public sealed partial class WarView : WarViewBase
{
    const int Land = 26199;

    readonly List<WarCityMark> _allCities = [];
    ChatRows _chat = null!;
    bool _seeksSelf;
    RowPool<RobberView>? RobberViews;

    public MapPan Pan { get; private set; } = null!;

    static WarMgr War => WarMgr.Instance;
    static Role Me => Role.Instance;
    static JsonMgr Tables => JsonMgr.GetSingleton();

    public WarCityMark City(int id) => _allCities[id - 1];

    public override void OnCreate()
    {
        Pan = map_rect.Add<MapPan>();
        land_obj.Add(new LargePicture(ResourceMgr.Instance.LoadSprite(Land)) { Colour = Palette.PaperShade });
        foreach (var row in Tables.GetAllWarCity())
        {
            _allCities.Add(city.Copy());
            _allCities[^1].Init(row);
        }
        chat_btn.Clicked = chat_Txt_btn.Clicked = OpenChat;
        _chat = new(quiet_txt, (message_obj, icon_img, message_txt), (message1_obj, icon1_img, message1_txt));
    }

    public void OnOpen()
    {
        _seeksSelf = true;
        MoveToSelf();
    }

    /// <summary>The server has said where the own team is. Who comes back from a fight stays where he was.</summary>
    public void OnEnter()
    {
        if (_seeksSelf) MoveToSelf();
        _seeksSelf = false;
    }

    public override void Redraw()
    {
        OnUpdateCity();
        OnUpdateCityFight();
        UpdatePlayerInfo();
        InitRobber();
        bool isTimed = time_left_txt.Node.Active = War.ChangesAt < WarMgr.Someday;
        phase_txt.Text = isTimed ? War.Open ? "距休戰" : "距開戰" : War.Open ? "交戰中" : "休戰中";
        if (isTimed) Countdown.Start(time_left_txt, War.ChangesAt);
        PlaceHead();
        _chat.Show(ChatType.State);
        NumBg_obj.ShowCount(ChatSystemMgr.Instance.ChatUnread());
    }

    /// <summary>Orders a march, unless the map alone shows that it can't be.</summary>
    public static void MoveTo(int cityId)
    {
        if (War.WhyNoMarch(cityId) is { } why) CanvasView.Instance.AddNotice(why, 0);
        else WarModule.Ask(WarRequest.March, cityId);
    }

    public void MoveToSelf()
    {
        PlaceHead();
        Pan.Centre(city_head_rect.Box.Position);
    }

    void PlaceHead()
    {
        if (!Marching.Contains(Me.RoleId)) setHeadPos(War.CurCity);
    }

    void OnUpdateCity()
    {
        foreach (var (id, owner) in War.CityInfo) City(id).ShowOwner(owner);
        foreach (var (i, count) in new[] { wei_left_txt, shu_left_txt, wu_left_txt }.Index()) count.Text = $"{War.GetCityCapture(i + 1)}";
    }

    void OnUpdateCityFight()
    {
        foreach (var (mark, burns) in _allCities.Zip(War.CityState)) mark.fighteffectobj.Active = burns;
    }

    void UpdatePlayerInfo()
    {
        city_head_img.Show(Me.HeadId);
        team_head.Show(Me.HeadId, Me.HeadCaseId);
        team_name_txt.Text = Me.RoleName;
        team_hp_img.Node.Get<Surface>()!.Traits = new() { Kingdom = WarLooks.KingdomOf(Me.Camp) };
        score_txt.Text = Util.Amount(War.Score);
        team_hp_img.Share = War.TeamMaxHp == 0 ? 1 : (float)War.TeamHp / War.TeamMaxHp;
        (team_hp_txt.Text, team_hp_txt.Node.Active) = ($"{War.TeamHp}/{War.TeamMaxHp}", War.TeamMaxHp != 0);
    }

    /// <summary>While robbers are about, the map is theirs and the own head is gone.</summary>
    void InitRobber()
    {
        var robbers = RobberMgr.Instance.RobberDic;
        city_head_rect.Active = robbers.Count == 0;
        (RobberViews ??= new(robberView)).Show(robbers.Where(robber => !robber.Finish), (view, robber) => view.Show(robber),
            robber => (robber.Type, robber.Pos));
    }

    protected override void Frame()
    {
        // The watch view covers all of it.
        map_rect.Active = UIFace.GetSingleton().GetCtrl(UIID.WarFight)?.isOpen != true;
        fx_guozhanjijie.Active = Pan.Scale >= 1;
        city_head_rect.Scale = new(1 / MathF.Sqrt(Pan.Scale)); // its buttons stay in reach from afar
        StepTeams();
    }

    static void OpenChat() => ChatSystemCtrl.Open(ChatType.State);
}
