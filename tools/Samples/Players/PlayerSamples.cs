using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Tables;

namespace Qingshi.Samples;

/// <summary>A made-up player for the samples.</summary>
public static class PlayerSamples
{
    /// <summary>A well-travelled player, as the server would describe him.</summary>
    public static Msg.RoleMsg Somebody => new()
    {
        Uid = 100_007, Nickname = "常山子龍", Sex = 1, Camp = 2, Level = 76, Exp = 4_120, Viplevel = 6, VipExp = 5_210,
        Coin = 93_265_000, Gold = 18_640, BindGold = 320, SaveExp = 820_000, Power = 86, Vigour = 52, PowerNum = 1, ConsumePower = 34,
        PowerCountdown = TimeMgr.GetUtcServerTime() - 100, VigourCountdown = TimeMgr.GetUtcServerTime() - 400,
        HeadID = 10302, FirstHeadID = 10302, FrameId = 20604, Imageid = 10302, Gid = 3001, CorpName = "臥龍崗", MaxArenaRank = 128,
        Ffs = { JsonMgr.GetSingleton().GetRoleCaseArray().Select(row => Frame(row.ID)) },
        State = { 2, 2, 2, 1, 0, 0, 0 },
    };

    static Msg.faceFrame Frame(int id) => new() { Id = (uint)id, Lock = id is <= 20604 or 20607 };

    public static void SignIn()
    {
        News.Touch(); // as if a message had told it
        Client.Client.GetSiongleton().SetServer(new() { Serial = 1, Name = "赤壁東風" });
        Role.Instance.SetData(Somebody, init: true);
        UIFace.GetSingleton().Close(UIID.TeamUpgrade); // the sample before may have had a lower level
        foreach (var (id, star) in new[] { (11310, 5), (11311, 4), (11312, 5), (11320, 3), (11330, 4), (11340, 1), (11350, 0), (11360, 2) })
        {
            if (HeroMgr.Instance.GetHeroData(id) is not { } hero) continue;
            hero.SetHeroData(new Msg.HeroMsg { Id = id, Lock = 1, Level = 70, Star = star, Fighting = 30_000 + 9_000 * star });
            hero.UnLock = true;
            HeroMgr.Instance.AddHeroData(hero);
        }
    }

    public static void Say(string name, int camp, string text, ChatType channel = ChatType.World) =>
        ChatSystemMgr.Instance.isAddChat(channel, new ChatData
        {
            Nickname = name, Camp = camp, Texts = [new() { Content = text, Test = TimeMgr.GetUtcServerTime() }],
        });
}
