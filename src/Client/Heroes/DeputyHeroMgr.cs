using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>
/// The lieutenants: two seats beside each hero of a line-up, for each kind of fight. The server gets all seats after every
/// change.
/// </summary>
public sealed partial class DeputyHeroMgr : Singleton<DeputyHeroMgr>
{
    public Dictionary<StubType, List<LieutenantData>> LieutenantData { get; private set; } = [];

    /// <summary>The kind of fight whose line-up was last shown.</summary>
    public StubType StubType { get; set; } = StubType.PVE;

    /// <summary>The hero's level at which his first and his second seat open.</summary>
    public int OpenUILeve => JsonMgr.GetSingleton().GetOpenFunc((int)GameFunction.Lieutenants)!.openlevel;
    public int OpenUILeve2 => JsonMgr.GetSingleton().GetOpenFunc((int)GameFunction.SecondLieutenant)!.openlevel;

    public List<LieutenantData> GetIieutenantData(StubType type) => LieutenantData.GetValueOrDefault(type, []);

    /// <summary>Who sits in the two seats of a hero, 0 for nobody.</summary>
    public int[] GetDeputyID(StubType type, int heroID) =>
        Seats(type, heroID) is { } found ? [found.DeputyId, found.Deputy1Id] : [0, 0];

    public LieutenantData? Seats(StubType type, int head)
    {
        if (!LieutenantData.TryGetValue(type, out var all)) return null;
        foreach (var seats in all)
            if (seats.HeroId == head) return seats;
        return null;
    }

    /// <summary>1 for a hero of the line-up, 0 for a lieutenant, -1 for neither.</summary>
    public int isDeputy(StubType type, int heroID) => GetHeroID(type, heroID) switch { -1 => 1, 0 => -1, _ => 0 };

    /// <summary>Whom the lieutenant follows; -1 when he is of the line-up himself, 0 when he has no seat.</summary>
    public int GetHeroID(StubType type, int heroID)
    {
        foreach (var seats in GetIieutenantData(type))
        {
            if (seats.HeroId == heroID) return -1;
            if (seats.DeputyId == heroID || seats.Deputy1Id == heroID) return seats.HeroId;
        }
        return 0;
    }

    /// <summary>Whether any owned hero is free.</summary>
    public bool isAddDeputy(StubType type)
    {
        int taken = 0;
        foreach (var (_, head) in Role.Instance.GetStubData(type))
            taken += 1 + (Seats(type, head) is { } seats ? Math.Min(1, seats.DeputyId) + Math.Min(1, seats.Deputy1Id) : 0);
        return taken < HeroMgr.Instance.Owned.Count;
    }

    /// <summary>Whether a hero of the line-up has an open seat that is empty and that somebody could take.</summary>
    public bool isAdd(StubType type)
    {
        if (!isAddDeputy(type)) return false;
        foreach (var (_, id) in Role.Instance.GetStubData(type))
        {
            if (HeroMgr.Instance.GetHeroData(id) is not { } head) continue;
            var seats = Seats(type, id);
            if (head.Level >= OpenUILeve && seats is not { DeputyId: > 0 }) return true;
            if (head.Level >= OpenUILeve2 && seats is not { Deputy1Id: > 0 }) return true;
        }
        return false;
    }

    /// <summary>What a hero receives from his lieutenants, null without any. Those against the computer count in every fight.</summary>
    public AttrMap? SetAttrDic(int roleID)
    {
        if (!Role.Instance.GetStubData(StubType.PVE).Exists(head => head.Hero == roleID)) return null;
        var deputies = GetDeputyID(StubType.PVE, roleID).Select(HeroMgr.Instance.GetHeroData).OfType<HeroData>().ToArray();
        return deputies.Length == 0 ? null : Deputies.Share(JsonMgr.GetSingleton(), deputies.Select(deputy => deputy.AttrDic));
    }

    public void Clear() => LieutenantData = [];
}
