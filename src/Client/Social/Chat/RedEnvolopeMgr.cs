using Qingshi.Protocol;

namespace Qingshi.Client.Social;

/// <summary>The red envelopes that wait for the player, oldest first.</summary>
public sealed class RedEnvolopeMgr : Singleton<RedEnvolopeMgr>
{
    readonly List<RedEnvolope> _redEnvolopeList = [];

    public void OnAddRedEnvolope(RedEnvolope msg) => _redEnvolopeList.Add(msg);

    public void OpenRedEnvolope()
    {
        if (_redEnvolopeList is not [var first, ..]) return;
        Client.GetSiongleton().Send(MsgId.CCMD_RED_ENVELOPE_OPEN, first);
        _redEnvolopeList.RemoveAll(envelope => envelope.Uid == first.Uid);
    }

    /// <summary>Those that have lapsed go; the button shows while one is left, in the city, where it covers nothing.</summary>
    public void Update()
    {
        _redEnvolopeList.RemoveAll(static envelope => envelope.Time <= TimeMgr.GetUtcServerTime());
        CanvasView.Instance.OpenEnvolope(
            _redEnvolopeList.Count > 0 && UIFace.GetSingleton() is { Page.config.ID: (int)UIID.Main, ShowsWindow: false });
    }

    public void Clear()
    {
        _redEnvolopeList.Clear();
        Update();
    }
}
