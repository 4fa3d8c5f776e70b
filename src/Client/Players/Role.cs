using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>
/// What the client knows of the signed-in player's account; the server's messages write it. Some values announce their change
/// on the event bus, for what happens at that moment.
/// </summary>
public sealed partial class Role : Singleton<Role>
{
    const int NewLevelSound = 100603, CopperSound = 100614, GoldSound = 100615, VipSound = 100618;

    /// <summary>Joins the record to the interface, which asks it for levels and tells it of shortages and log-outs.</summary>
    public static void Connect()
    {
        UIFace.IsOpened = row => Instance.CheckOpenFunc(row);
        CanvasView.PlayerLevel = () => Instance.Level;
        CanvasView.Instance.Noticed += notice => Shortage.Follow((ErrorConst)notice);
        SceneMgr.Instance.PlayerLeft += () => Instance.Clear();
        PreloadMgr.Instance.Formation = () => Instance.GetStubData(StubType.PVE).Select(place => place.Hero);
        SceneMgr.Instance.PlayerLeft += TownScene.Prepare;
    }

    static bool Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        return true;
    }

    static void Tell(string name, params object?[] args) => ZEventSystem.Dispatch(name, args);

    static void Refresh(ActivityType activity) => Tell(EventConst.ONACTIVITYUPDATE, new List<ActivityType> { activity });

    public void PlaySound(int id) => SoundMgr.Instance.PlaySound(id);

    /// <summary>Currencies by their item id. Copper has a getter of its own, since it can be more; what isn't kept here is 0.</summary>
    public long GetItemNum(ItemID id) => id switch
    {
        ItemID.Gold => Gold,
        ItemID.LockedGold => LockedGold,
        ItemID.Power => Power,
        ItemID.Vigour => Vigour,
        ItemID.Medal => Medal,
        ItemID.Exp => Exp,
        ItemID.ExpPool => ExpPool,
        ItemID.Honor => Honor,
        ItemID.Contribution => Contribution,
        ItemID.WashItem => WashItem,
        ItemID.RecruitItem => RecruitItem,
        ItemID.GoldRecruitItem => GoldRecruitItem,
        ItemID.RefreshItem => RefreshItem,
        ItemID.PeakArena => PeakArena,
        ItemID.ReadTimes => ReadTimes,
        ItemID.ReadFineTimes => ReadFineTimes,
        _ => 0,
    };

    public ulong GetItemCoinNum() => Cash;

    /// <summary>The server reports one changed amount. Everybody who shows it hears so, even when it is kept elsewhere.</summary>
    public void SetItemNum(ItemID id, long value)
    {
        switch (id)
        {
            case ItemID.Cash: Cash = (ulong)value; break;
            case ItemID.Gold: Gold = (int)value; break;
            case ItemID.LockedGold: LockedGold = (int)value; break;
            case ItemID.Power: Power = (int)value; break;
            case ItemID.Vigour: Vigour = (int)value; break;
            case ItemID.Medal: Medal = (int)value; break;
            case ItemID.Exp: Exp = (int)value; break;
            case ItemID.ExpPool: ExpPool = value; break;
            case ItemID.Honor: Honor = (int)value; break;
            case ItemID.Contribution: Contribution = (int)value; break;
            case ItemID.VIPExp: VipExp = (int)value; break;
            case ItemID.RecruitItem: RecruitItem = (uint)value; break;
            case ItemID.GoldRecruitItem: GoldRecruitItem = (uint)value; break;
            case ItemID.WashItem: WashItem = (uint)value; break;
            case ItemID.RefreshItem: RefreshItem = (uint)value; break;
            case ItemID.ReadTimes: ReadTimes = (int)value; break;
            case ItemID.ReadFineTimes: ReadFineTimes = (int)value; break;
        }
        Tell(EventConst.UPITEMNUM, id);
    }
}
