using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.SevenStars;

/// <summary>The stars of the Dipper in the order in which they are fought, from the tip of its handle.</summary>
public enum DipperStarName { PoJun, WuQun, LianZhen, WenQu, LuCun, JuMen, TanLang }

/// <summary>The chests of the seven stars.</summary>
public sealed class ChallengeYourselfMgr : Singleton<ChallengeYourselfMgr>
{
    /// <summary>A star has just been won. If it was the seventh, the screen has yet to celebrate it.</summary>
    public bool isOpenChallengeYourself { get; set; }

    public void SetBox(int star, int state)
    {
        var chests = Role.Instance.SevenStarBox;
        if (star >= 0 && star < chests.Count) chests[star] = state;
        if (state == SevenStarRules.Earned) isOpenChallengeYourself = true;
    }
}
