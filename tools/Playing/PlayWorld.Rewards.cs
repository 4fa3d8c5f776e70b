using Qingshi.Client.Core;

namespace Qingshi.Playing;

partial class PlayWorld
{
    /// <summary>Clicks the received items away, once they show.</summary>
    public void TakeReward()
    {
        Read("獲得物品");
        Click("點擊任意處繼續");
        Until(() => !IsOpen(UIID.JourneySuccess));
    }
}
