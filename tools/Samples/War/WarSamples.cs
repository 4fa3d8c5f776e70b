using Qingshi.Client.Players;
using Qingshi.Client.War;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>The war's screens in the middle of a made-up round.</summary>
public static class WarSamples
{
    const string Owners = "4123212432112333311223";
    const int LuoYang = 1, ChangAn = 5, WanCheng = 13;

    static UIFace Face => UIFace.GetSingleton();
    static WarMgr War => WarMgr.Instance;
    static long Now => TimeMgr.GetUtcServerTime();

    /// <summary>Sends teams along the roads, one after the other and round again.</summary>
    public static void March(int teams)
    {
        var roads = JsonMgr.GetSingleton().GetAllWarCity().SelectMany(city => city.city.Select(to => (From: city.ID, To: to))).ToArray();
        War.UpdateWar(new()
        {
            Player = { Enumerable.Range(0, teams).Select(i => Team(1000 + (uint)i, 1 + i % 3, roads[i * 7 % roads.Length], 3 + i % 5)) },
        });
    }

    [Sample("war", UIID.War)]
    public static void Map()
    {
        Open();
        March(24);
        War.UpdateWar(new() { Player = { Team(Role.Instance.RoleId, 2, (ChangAn, LuoYang), 5) } });
        View().Pan.Centre(new(-250, 400));
        PlayerSamples.Say("臥龍先生", 2, "三路並進：左路斷糧道，右路佯攻城門，中軍待號炮三響再上。", ChatType.State);
    }

    [Sample("war-far", UIID.War)]
    public static void Far()
    {
        Open();
        March(40);
        Role.Instance.SetRoleCd(RoleCD.WarRevive, Now + 24);
        View().Pan.ChangeSize(0);
    }

    [Sample("war-robbers", UIID.War)]
    public static void Robbers()
    {
        Open();
        War.Open = false;
        (int Npc, int Type, int X, int Y)[] foes =
            [(1, 100, -430, 500), (3, 200, -400, 260), (5, 300, -1080, 240), (6, 300, 0, 320), (2, 100, -760, -30)];
        RobberMgr.Instance.RobberInit(new()
        {
            Items =
            {
                foes.Select((foe, i) =>
                    new invade_item { Id = foe.Npc, Type = foe.Type, X = foe.X, Y = foe.Y, Pos = (uint)i + 1, Uid = (uint)i / 4 }),
            },
        });
        View().Pan.Centre(new(-500, 250));
    }

    [Sample("war-city", UIID.WarCity)]
    public static void City() => Over(() => WarCityCtrl.Open(LuoYang, attack: 7, defend: 12));

    [Sample("war-award", UIID.WarAward)]
    public static void Award() => Over(() => Face.Open(UIID.WarAward));

    [Sample("war-won", UIID.WarSuccess, UIID.WarFightResult)]
    public static void Won() => Result(true, () => WarSuccessCtrl.Open(ChangAn));

    [Sample("war-lost", UIID.WarFailed, UIID.WarFightResult)]
    public static void Lost() => Result(false, () => Face.Open(UIID.WarFailed));

    [Sample("war-triumph", UIID.WarFightCombol, UIID.WarFightResult)]
    public static void Triumph() => Result(true, () => WarCombolCtrl.Open(isAttack: true));

    [Sample("war-duels", UIID.WarFight)]
    public static void Duels()
    {
        Over(() => WarFightCtrl.Open(WanCheng));
        string[] names = ["常山子龍", "夏侯長風", "馬如龍", "宛城守軍", "諸葛青雲", "司馬無忌"];
        var teams = names.Select(Player).ToArray();
        foreach (var (slot, pair) in teams.Chunk(2).Index())
        {
            var players = new Msg.WarPlayerList { Attack = { pair[0] }, Defense = { pair[1] } };
            ZEventSystem.Dispatch(EventConst.WARCREATEONEFIGHT, players, Round(0));
            ZEventSystem.Dispatch(EventConst.WARUPDATEFIGHT, Round(900));

            Msg.WarRound Round(uint loss) =>
                new() { TeamPos = (uint)slot + 1, Attack = { States(pair[0], loss) }, Defense = { States(pair[1], loss) } };
        }
        War.InitCityQueue(new() { Attack = { teams[2], teams[0], teams[4] }, Defense = { teams[1], teams[3] } });

        static IEnumerable<Msg.WarHeroState> States(Msg.WarPlayer team, uint loss) => team.Formation.Select((seat, i) =>
            new Msg.WarHeroState { Id = (uint)seat.Heroid, MaxHp = 9000, Hp = 9000 - (i < 2 ? loss * (4 - (uint)i) : 0) });
    }

    [Sample("war-queue", UIID.WarFight)]
    public static void Queue()
    {
        Duels();
        ((WarFightView)Face.GetCtrl(UIID.WarFight)!.GetView()!).attack_queue_btn.Click();
    }

    static Msg.WarPlayer Player(string name, int i)
    {
        bool guards = name.EndsWith('軍');
        int[] seats = [53, 42, 44, 22, 24];
        var units = guards ? Enumerable.Range(0, 3).Select(rank => WarRules.Soldier(1, rank))
            : seats.Select((_, n) => 11310 + 50 * i + 10 * n);
        return new()
        {
            Uid = i == 0 ? Role.Instance.RoleId : 1000 + (uint)i, Nickname = name, Camp = 2 - (uint)i % 2, FrameId = 20600,
            FaceId = guards ? 14240 : 10301 + (uint)i % 4, Hp = 45_000, MaxHp = 45_000,
            Formation = { units.Zip(seats, (unit, seat) => new Msg.StubNode { Heroid = unit, Pos = seat }) },
        };
    }

    static Msg.WarTeamState Team(uint uid, int camp, (int From, int To) road, int seconds) =>
        new() { Uid = uid, Camp = (uint)camp, StartCity = (uint)road.From, ArriveCity = (uint)road.To, Time = (ulong)(Now + seconds) };

    static WarView View() => (WarView)Face.GetCtrl(UIID.War)!.GetView()!;

    static void Result(bool success, Action show)
    {
        Over(show);
        WarFightResultCtrl.Open(success, kills: 3, score: 220);
    }

    static void Over(Action show)
    {
        Open();
        show();
    }

    static void Open()
    {
        FormationSamples.SignIn();
        (War.Open, War.ChangesAt, War.CurCity) = (true, Now + 516, ChangAn);
        War.UpdateInfo(1_480, 174_950, 224_300);
        War.UpdateWar(new()
        {
            City = { Owners.Select(owner => (uint)(owner - '0')) }, Fight = { Owners.Select((_, i) => i + 1 is WanCheng or 9 or 14) },
        });
        Face.Open(UIID.War);
    }
}
