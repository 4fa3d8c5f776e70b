using Qingshi.Client.Formations;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Samples;

/// <summary>The screens of the legion with a made-up one.</summary>
public static class LegionSamples
{
    const int OwnId = 3001, Hour = 3600, FirstBoss = 50501;

    static readonly string[] s_names = ["司馬長風", "諸葛小喬", "夏侯無忌", "黃月英", "上官飛燕", "馬伯常", "關山月", "魏文長", "白衣渡江的呂子明"];

    static long Now => TimeMgr.GetUtcServerTime();
    static JsonMgr Tables => JsonMgr.GetSingleton();
    static UIFace Face => UIFace.GetSingleton();

    static Msg.CorpsMember Fellow(int i) => new()
    {
        ID = (uint)(500 + i), PlayerName = s_names[i], PlayerLv = 80 - 3 * i, HeadID = 10301 + i % 4, BorderID = 20600, Vision = 10301,
        Job = Math.Min((int)Office.Deputy + i / 2, (int)Office.Soldier), Contribute = 9400 - 830 * i, Activity = { 620 - 60 * i },
        JoinTime = Now - (40 - 4 * i) * 24 * Hour, OutLine = i < 2 ? 0 : Now - i * i * i * 400,
    };

    static Msg.CorpsLog Line(int hoursAgo, LegionLogKind kind, string words) =>
        new() { LogType = (int)kind, DayNum = (uint)(9 - hoursAgo / 24), Time = (ulong)(Now - hoursAgo * Hour), Str = words };

    public static void Enter(bool leads = true)
    {
        FormationSamples.SignIn();
        var (me, members) = (Fellow(1), Enumerable.Range(0, 7).Select(Fellow).ToList());
        (me.ID, me.PlayerName) = (Role.Instance.RoleId, "常山子龍");
        (leads ? me : members[0]).Job = (int)Office.Leader;
        CorpsModule.OnCorpsInfo(new()
        {
            Info =
            {
                new Msg.CorpsNode
                {
                    Id = OwnId, Nickname = "臥龍崗", Leader = leads ? me.PlayerName : s_names[0], Lv = 4, Exp = 21_400, EnsignId = 20051,
                    RankId = 3, Coin = 48_200, Gold = 1_260, RobTimer = 2, ManifestoStr = "不問出身，只問肯不肯同進退。",
                    NoticeStr = string.Concat(Enumerable.Repeat("今晚攻城，亥時前務必到齊。", 9)),
                },
            },
            Member = { me, members }, RequestMember = { Fellow(7), Fellow(8) },
            CorpsLog =
            {
                Line(30, LegionLogKind.Roll, "關山月加入了軍團。"), Line(27, LegionLogKind.Growth, "軍團升到了4級。"),
                Line(3, LegionLogKind.CopperGiven, "黃月英捐出銅錢，磨刀坊的進度增加3%。"), Line(2, LegionLogKind.Boss, "馬伯常擊敗了黑山飛燕！"),
                Line(1, LegionLogKind.GoldGiven, "諸葛小喬捐出金錠，大糧倉的進度增加12%。"),
            },
        });
        foreach (var kind in Tables.GetDonateArray().SkipLast(1)) Corps.SetAttr(kind.attribute, kind.max * (5 - kind.ID) / 5);
    }

    static void Open(UIID screen) => Over(() => Face.Open(screen));

    static void Over(Action open)
    {
        Enter();
        Face.Open(UIID.Corps);
        open();
    }

    static void OpenTab(UIID screen, int tab) => Face.GetCtrl(screen)!.GetView()!.Node.Get<UITabs>()!.OpenTab(tab);

    static void Home(int tab)
    {
        Open(UIID.CorpsMain);
        OpenTab(UIID.CorpsMain, tab);
    }

    [Sample("legion-list", UIID.CorpsJoin)]
    public static void List()
    {
        PlayerSamples.SignIn();
        Role.Instance.Corps = 0;
        Face.Open(UIID.Corps);
        Corps.RequestList.Add(5);
        ZEventSystem.Dispatch(EventConst.REFRESHCORPSLIST, s_names.Select((leader, i) => new CorpsData(new()
        {
            Id = i + 1, Nickname = leader[..2] + "義從", Leader = leader, Lv = 6 - i / 2, EnsignId = LegionRules.FlagStartId + i,
            PeopleNum = 21 - i, Camp = i < 5 ? 2 : 1 + i % 2 * 2, ExamineType = i % 2, LvLimit = i % 3 * 20,
            ManifestoStr = "鋤頭放下就是兵。新來的先吃飯，再說話。",
        })).ToList());
    }

    [Sample("legion-found", UIID.CorpsJoin)]
    public static void Found()
    {
        List();
        OpenTab(UIID.CorpsJoin, 1);
    }

    [Sample("legion-flags", UIID.FlagSelect)]
    public static void Flags()
    {
        Found();
        Face.Open(UIID.FlagSelect);
    }

    [Sample("legion-home", UIID.Corps, UIID.CorpsMain)] public static void Card() => Home(0);
    [Sample("legion-members", UIID.CorpsMain)] public static void Members() => Home(1);
    [Sample("legion-requests", UIID.CorpsMain)] public static void Requests() => Home(2);
    [Sample("legion-log", UIID.CorpsMain)] public static void Log() => Home(3);
    [Sample("legion-notice", UIID.CorpsNotice)] public static void Notice() => Open(UIID.CorpsNotice);
    [Sample("legion-declaration", UIID.CorpsDeclaration)] public static void Declaration() => Open(UIID.CorpsDeclaration);
    [Sample("legion-mail", UIID.CorpsMail)] public static void Mail() => Open(UIID.CorpsMail);
    [Sample("legion-halls", UIID.CorpsDonate)] public static void Halls() => Open(UIID.CorpsDonate);
    [Sample("legion-lines", UIID.CorpsBattleMain)] public static void Lines() => Open(UIID.CorpsBattleMain);
    [Sample("legion-bracket", UIID.CorpsBattleState)] public static void Bracket() => Open(UIID.CorpsBattleState);
    [Sample("legion-enemy", UIID.CorpsBattleInfo)] public static void Enemy() => Over(() => CorpsBattleInfoCtrl.Open(isEnemy: true));
    [Sample("legion-own", UIID.CorpsBattleInfo)] public static void OwnSide() => Over(() => CorpsBattleInfoCtrl.Open(isEnemy: false));

    [Sample("legion-donate", UIID.CoprsDonateType)]
    public static void Donate() => Over(() => CorpsDonateTypeCtrl.Open(Tables.GetDonateByID(3)!));

    [Sample("legion-line", UIID.CorpsBattleLineInfo)]
    public static void OneLine() => Over(() => CorpsBattleLineInfoCtrl.Open(isEnemy: false, CorpsEnumLine.Middle));

    [Sample("legion-worship", UIID.Worship)]
    public static void Worship()
    {
        Enter(leads: false);
        Face.Open(UIID.Worship);
    }

    [Sample("legion-tribute", UIID.GetWorship)]
    public static void Tribute()
    {
        Enter();
        Corps.Worship = new() { Worship = 12, Amount = 300 };
        Face.Open(UIID.GetWorship);
    }

    [Sample("legion-bosses", UIID.GroupBattle)]
    public static void Bosses()
    {
        Enter();
        Corps.finishLevel = FirstBoss + 2;
        foreach (var (i, stage) in Tables.BossStages().Index())
        {
            Corps.AddCorpsCopyInfo(new(new()
            {
                LevelId = stage, IsOpen = i > 0, State = i == 2 ? 1u : 0,
                MonsterHp = { Tables.BossMonsters(stage).Select(monster => (uint)(monster.maxhp * Math.Min(i, 3) / 3)) },
                HurtList = { Enumerable.Range(0, 5).Select(n => Hit(n, Tables.BossHealth(stage) / (4 + 3 * n))) },
            }));
        }
        Face.Open(UIID.GroupBattle);

        static Msg.corpsChapterHurt Hit(int fellow, long damage) => new() { Uid = Fellow(fellow).ID, Hurt = (uint)damage };
    }

    [Sample("legion-boss", UIID.GroupCustoms)]
    public static void Boss()
    {
        Bosses();
        GroupCustomsCtrl.Open(FirstBoss + 1);
    }

    static void City(ContestPhase phase)
    {
        Enter();
        Corps.corpsRobData = new(new()
        {
            CorpsId = OwnId, CorpsName = "臥龍崗", FlagId = 20051, State = (uint)phase, AttackId = 7,
            OccupyTime = (ulong)(Now - 5 * Hour),
            SignupTime = (ulong)(Now - (phase == ContestPhase.Battle ? Tables.SignUpSeconds() : 0) - 8),
            Logs = { "5月4日 20:10　「北地鐵騎」向守城的「臥龍崗」宣戰。", "5月4日 15:03　「臥龍崗」攻下了城池。" },
        });
        Face.Open(UIID.CorpsRob);
    }

    [Sample("legion-city", UIID.CorpsRob)] public static void SignUp() => City(ContestPhase.SignUp);
    [Sample("legion-siege", UIID.CorpsRob)] public static void Siege() => City(ContestPhase.Battle);

    [Sample("legion-line-up", UIID.Stub)]
    public static void LineUp()
    {
        SignUp();
        StubCtrl.Open(StubType.CORPS_ROB);
    }

    [Sample("legion-city-log", UIID.CorpsRobLogs)]
    public static void CityLog()
    {
        SignUp();
        Face.Open(UIID.CorpsRobLogs);
    }

    [Sample("legion-sign-ups", UIID.CorpsRobDetail)]
    public static void SignUps()
    {
        SignUp();
        Corps.corpsRobSignup.AddRange([Side("臥龍崗", 20051, ..4), Side("北地鐵騎", 20055, 4..)]);
        Face.Open(UIID.CorpsRobDetail);

        static CorpsRobSignup Side(string legion, uint flag, Range who) => new(new()
        {
            Nickname = legion, Ensign = flag,
            ObjList = { s_names[who].Select(name => new Msg.SignUpPlayerObj { Name = name, Face = 10301 + flag % 3, Frame = 20600 }) },
        });
    }

    [Sample("legion-record", UIID.CoprsRobRecord)]
    public static void Record() => Over(() => CorpsRobRecordCtrl.Open(new()
    {
        Id1 = 7, Nickname1 = "北地鐵騎", Ensign1 = 20055, VictoryCount1 = 2,
        Id2 = OwnId, Nickname2 = "臥龍崗", Ensign2 = 20051, VictoryCount2 = 3, VictoryId = OwnId,
        PbInfo =
        {
            Enumerable.Range(0, 5).Select(i => new Msg.Record
            {
                Name1 = s_names[4 + i], Face1 = 10303, Frame1 = 20600, Name2 = s_names[i / 2], Face2 = 10302, Frame2 = 20604,
                Victory1 = i % 2 == 1, Roundlist = { new Msg.WarRound() },
            }),
        },
    }));
}
