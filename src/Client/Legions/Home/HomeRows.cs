using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Tables;
using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsMemberNodeView : CorpsMemberNodeViewBase
{
    public void SetInfo(Member member)
    {
        long now = TimeMgr.GetUtcServerTime();
        bool isMe = member.ID == Role.Instance.RoleId;
        face.Show(member.HeadID, member.BorderID);
        (member_name_txt.Text, member_level_txt.Text) = (member.PlayerName, $"{member.PlayerLv}");
        (member_job_txt.Text, member_accvigour_txt.Text) = (JsonMgr.GetSingleton().Text(member.Job), Util.Amount(member.Activity));
        member_donate_txt.Text = Util.Amount(member.Contribute);
        addday_txt.Text = $"入團{TimeSpan.FromSeconds(Math.Max(0, now - member.JoinTime)).Days}天";
        member_lastol_txt.Text = member.OutLine == 0 ? "<color=#00FF00>線上</color>"
            : now - member.OutLine < 60 ? "剛剛" : $"{Absence(now - member.OutLine)}前";
        foreach (var text in new[] { member_name_txt, member_job_txt, member_accvigour_txt, member_donate_txt })
            text.Colour = isMe ? ColorMgr.SkyBlue : ColorMgr.YellowWish;
        Node.Get<Button>()!.Clicked = isMe ? null : () => CheckPlayerInfoCtrl.Open(member.ID, CheckPlayerInfoType.Corps);
    }

    public static string Absence(long seconds)
    {
        var away = TimeSpan.FromSeconds(Math.Max(0, seconds));
        string hours = away.TotalHours switch
        {
            < 1 => "",
            <= TimeSpan.HoursPerDay => $"{(int)away.TotalHours} 小時",
            _ => $"{away.Days}天{away.Hours}小時",
        };
        return $"{hours}{away.Minutes}分";
    }
}

public sealed class CorpsRequestNodeView : CorpsRequestNodeViewBase
{
    const int Refuse = 0, Accept = 1;

    public void SetInfo(Member applicant, bool isAdmin)
    {
        face.Show(applicant.HeadID, applicant.BorderID);
        (request_name_txt.Text, request_level_txt.Text) = (applicant.PlayerName, $"{applicant.PlayerLv}級");
        (request_wait.Node.Active, request_refuse_btn.Node.Active, request_allow_btn.Node.Active) = (!isAdmin, isAdmin, isAdmin);
        request_refuse_btn.Clicked = () => Module.OnHandleRequest(applicant.ID, Refuse);
        request_allow_btn.Clicked = () => Module.OnHandleRequest(applicant.ID, Accept);
    }
}

/// <summary>A line of a log, or the date above the lines of a day.</summary>
public sealed class CorpsLogNodeView : CorpsLogNodeViewBase
{
    public void SetInfo(bool dateOrLog, string content)
    {
        (date_txt.Node.Active, log_txt.Node.Active) = (dateOrLog, !dateOrLog);
        (dateOrLog ? date_txt : log_txt).Text = content;
    }
}
