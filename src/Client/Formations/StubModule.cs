using Google.Protobuf.Collections;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

/// <summary>Messages about line-ups, which the code calls stubs, and about the places that are open for them.</summary>
public sealed class StubModule : ModuleBase<StubModule>
{
    const int LevelBands = 1001;

    /// <summary>Whether the player's legion counts on him at the city: then he changes his line-up there.</summary>
    public Func<bool> IsSignedUp { get; set; } = () => false;

    /// <summary>Until when he may sign up there; 0 while nobody may.</summary>
    public Func<long> SignUpEnds { get; set; } = () => 0;

    protected override void Register()
    {
        RegistEvent(MsgId.SCMD_ROLE_FORMATION, OnStubData);
        RegistEvent(MsgId.SCMD_RESP_SAVE_FORMATION, OnStubSaveOver);
        RegistEvent(MsgId.SCMD_RESP_BUY_FORMAT_POS, OnBuyFormatPos);
    }

    protected override void Connect()
    {
        Dot(NotifyCheckType.Deputy, () => DeputyHeroMgr.Instance.isAdd(DeputyHeroMgr.Instance.StubType));
        Dot(NotifyCheckType.Embattle, () => DeputyHeroMgr.Instance.isAdd(StubType.PVE));
    }

    protected override void AddDots(NotifyMgr tree)
    {
        tree.Add("embattle_btn", NotifyCheckType.Embattle);
        tree.Add("deputy_tog", NotifyCheckType.Deputy);
    }

    protected override void SignedOut() => DeputyHeroMgr.Instance.Clear();

    /// <summary>All stored line-ups, with an edited one in the place of its kind.</summary>
    public static Msg.StubMsg Describe(StubType edited, IEnumerable<(int Slot, int Hero)> lineUp)
    {
        var all = new Msg.StubMsg();
        foreach (var (type, stored) in Role.Instance.GetStubDatas()) Field(all, type)?.Add(Seats(type == edited ? lineUp : stored));
        return all;
    }

    public static IEnumerable<Msg.StubNode> Seats(IEnumerable<(int Slot, int Hero)> lineUp) =>
        lineUp.Select(place => new Msg.StubNode { Pos = place.Slot, Heroid = place.Hero });

    /// <summary>Keeps a line-up. The heroes of the campaign's are marked: the roster shows them first.</summary>
    public static void Store(StubType type, IEnumerable<(int Slot, int Hero)> lineUp)
    {
        Role.Instance.UpdateStubData(type, lineUp);
        if (type != StubType.PVE) return;
        var stored = Role.Instance.GetStubData(type);
        foreach (var hero in HeroMgr.Instance.Heros) hero.isInStub = stored.Exists(place => place.Hero == hero.HeroId);
    }

    static void OnStubData(ServerMsgObj msg)
    {
        var all = Msg.StubMsg.Parser.ParseFrom(msg.body ?? []);
        foreach (var type in Enum.GetValues<StubType>())
            if (Field(all, type) is { } seats) Store(type, seats.Select(seat => (seat.Pos, seat.Heroid)));
        foreach (int place in all.Poss) Role.Instance.OpenStub(place);
    }

    static void OnStubSaveOver()
    {
        Tell(EventConst.ONSTUBSAVEOVER);
        Role.OnActivityUpdate(ActivityType.ZhanLiJiangLi);
    }

    static void OnBuyFormatPos(ServerMsgObj msg)
    {
        var (role, tables) = (Role.Instance, JsonMgr.GetSingleton());
        role.OpenStub((int)msg.SubId);
        int count = role.GetStubCnt();
        if (tables.GetStubDataById(count) is not { } row) return;
        if (role.CheckGoldEnough(row.cost)) AnalyzeMgr.Instance.OnPlayerPurchase($"购买阵位{count}", 1, row.cost);
        AnalyzeMgr.Instance.Record("购买阵位等级分布", ($"阵位{count}", tables.GetRange(LevelBands, role.Level)));
    }

    static RepeatedField<Msg.StubNode>? Field(Msg.StubMsg all, StubType type) => type switch
    {
        StubType.PVE => all.Pve,
        StubType.War => all.War,
        StubType.PVPDefend => all.Pvpdefend,
        StubType.March => all.March,
        StubType.SevenStar => all.SevenStar,
        StubType.CORPS_ROB => all.Rc,
        _ => null,
    };
}
