using Qingshi.Client.Competition;
using Qingshi.Client.Heroes;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Protocol;

namespace Qingshi.Samples;

public static class CompetitionSamples
{
    const int FirstLook = 10301, Looks = 4, Frame = 20604, Minute = 60, Hour = 3600;

    static readonly string[] s_names = ["燕人", "江東小霸王", "青龍偃月", "對酒當歌", "逍遙津", "常山趙子龍在此", "錦帆遊俠"];

    static long Now => TimeMgr.GetUtcServerTime();

    static uint Look(int index) => (uint)(FirstLook + (index + 1) % Looks);

    static IEnumerable<(Msg.ArenaObj, uint, uint, string)> Enemies(params uint[] ranks) => ranks.Select((rank, i) => (
        new Msg.ArenaObj { Uid = 100 + rank, Nickname = s_names[i], Lv = 78 - (uint)i, ImageId = Look(i), Power = 438_420 - rank * 1_130 },
        rank, (uint)i + 2, "冀州"));

    static void Open(UIID screen) => UIFace.GetSingleton().Open(screen);

    [Sample("arena", UIID.Arena)]
    public static void Arena()
    {
        FormationSamples.SignIn();
        Role.Instance.OpenPeakArena = true;
        ArenaModule.GetSiongleton().Classic.Show(128, 0, Enemies(110, 115, 121, 124, 131));
        Open(UIID.Arena);
        CanvasView.Instance.ClearWaiting();
    }

    [Sample("arena-cross", UIID.PeakArena)]
    public static void Cross()
    {
        FormationSamples.SignIn();
        ArenaModule.GetSiongleton().Cross.Show(64, Now + 9 * Minute, Enemies(1, 2, 3, 58, 61, 62, 66));
        Open(UIID.PeakArena);
        CanvasView.Instance.ClearWaiting();
    }

    [Sample("arena-cross-ranking", UIID.PeakArenaRank)]
    public static void Ranking()
    {
        Cross();
        Open(UIID.PeakArenaRank);
        CanvasView.Instance.ClearWaiting();
        RankingsMgr.Instance.crossList.AddRange(s_names.Select((name, i) => new caRankItem
        {
            RankId = (uint)i + 1, Name = name, Lv = 100, Country = 1 + (uint)i % 3, FaceId = Look(i), FrameId = Frame,
            Power = 912_300 - (uint)i * 8_140, Gname = i % 2 == 0 ? "荊州" : "冀州",
        }));
    }

    [Sample("arena-log", UIID.Record)]
    public static void Log()
    {
        Arena();
        RecordCtrl.Open(s_names.Select((name, i) => new ArenaRecord(new()
        {
            Name = name, Win = i % 3 != 1, Rank = 12 * (i % 4), Time = Now - i * i * Hour,
            FaceId = Look(i), FrameId = Frame, Power = 238_420,
        }, HasFilm: i != 1)));
    }

    [Sample("mines", UIID.Mine)]
    public static void Mines()
    {
        FormationSamples.SignIn();
        uint me = Role.Instance.RoleId;
        (uint Point, long Dug)[] held = [(10002, 40 * Minute), (10006, 9 * Hour), (10008, 90 * Hour)];
        VeinMgr.Instance.SetMineralData(new()
        {
            Obj = { held.Select(at => new mineralVeinObj { MineralId = at.Point, Uid = me, TimeReceive = (ulong)(Now - at.Dug) }) },
        });
        Open(UIID.Mine);
    }

    [Sample("mines-point", UIID.JourneyMonsterStub)]
    public static void Point()
    {
        Mines();
        ((VeinView)UIFace.GetSingleton().GetCtrl(UIID.Mine)!.GetView()!).point3.Node.Get<Button>()!.Click();
    }

    [Sample("mines-log", UIID.CorpsRobLogs)]
    public static void EmptyLog()
    {
        Mines();
        CorpsRobLogCtrl.Open(ofMines: true);
    }

    [Sample("rank-change", UIID.ArenaChange)]
    public static void BetterRank()
    {
        UISamples.Backdrop();
        ArenaChangeCtrl.Open(before: 100, after: 50);
    }
}
