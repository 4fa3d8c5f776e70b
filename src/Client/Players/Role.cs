using Qingshi.Tables;

namespace Qingshi.Client.Players;

/// <summary>
/// What the client knows of the signed-in player's account; the server's messages write it. Some values announce their change
/// on the event bus, for what happens at that moment.
/// </summary>
public sealed partial class Role : Singleton<Role>
{
    const int CopperSound = 100614, GoldSound = 100615, VipSound = 100618;

    /// <summary>Joins the record to the interface, which asks it for levels and tells it of shortages and log-outs.</summary>
    public static void Connect()
    {
        UIFace.IsOpened = row => Instance.CheckOpenFunc(row);
        CanvasView.PlayerLevel = () => Instance.Level;
        CanvasView.Instance.Noticed += notice => Instance.HintSkip(notice);
        SceneMgr.Instance.PlayerLeft += () => Instance.Clear();
        PreloadMgr.Instance.Formation = () => Instance.GetStubData(StubType.PVE).Select(place => place.Hero);
    }

    static bool Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        return true;
    }

    static void Tell(string name, params object?[] args) => ZEventSystem.Dispatch(name, args);

    /// <summary>Tells that what these activities count has changed.</summary>
    public static void OnActivityUpdate(params IEnumerable<ActivityType> types) => Tell(EventConst.ONACTIVITYUPDATE, types.ToList());

    public void PlaySound(int id) => SoundMgr.Instance.PlaySound(id);
}
