using System.Text;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Social;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>What only the leader may do: offices, expulsion, and words to all.</summary>
sealed class Leadership(JsonMgr tables) : Feature
{
    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_CORPS_UP_OFFICER, Promote);
        requests.On(MsgId.CCMD_CORPS_DOWN_OFFICER, Demote);
        requests.On(MsgId.CCMD_CORPS_LEADER_TRANSFER, HandOver);
        requests.On(MsgId.CCMD_CORPS_DEL, Expel);
        requests.On<Msg.CorpsNotice>(MsgId.CCMD_CORPS_NOTICE, WriteNotice);
        requests.On<Msg.CorpsNotice>(MsgId.CCMD_CORPS_DECLARATION, WriteDeclaration);
        requests.On<Msg.CorpsNotice>(MsgId.CCMD_CORPS_MAIL, WriteMail);
    }

    void Promote(Call call)
    {
        var (legion, member) = Subordinate(call);
        Refusal.Unless(member.Office != Office.Deputy, LegionRules.OnlyHandOver);
        var office = member.Office - 1;
        Refusal.Unless(call.World.HasSeat(legion, office), $"{tables.Text((int)office)}的名額已滿。");
        call.World.Appoint(legion, member, office);
    }

    static void Demote(Call call)
    {
        var (legion, member) = Subordinate(call);
        Refusal.Unless(member.Office != Office.Soldier, LegionRules.NoOfficeToLose);
        call.World.Appoint(legion, member, member.Office + 1);
    }

    static void HandOver(Call call)
    {
        var (legion, heir) = Subordinate(call);
        call.World.HandOver(legion, heir);
    }

    static void Expel(Call call)
    {
        var (legion, member) = Subordinate(call);
        if (member.IsRival) legion.Unwanted.Add(member.Id);
        call.World.Release(legion, member, isExpelled: true);
    }

    void WriteNotice(Call call, Msg.CorpsNotice wish)
    {
        var legion = call.AsLeader();
        legion.Notice = Read(wish.Tittle, LegionRules.LongestText);
        call.World.TellBase(legion);
    }

    void WriteDeclaration(Call call, Msg.CorpsNotice wish)
    {
        var legion = call.AsLeader();
        legion.Declaration = Read(wish.Tittle, LegionRules.LongestText);
        call.World.TellBase(legion);
    }

    void WriteMail(Call call, Msg.CorpsNotice wish)
    {
        var legion = call.AsLeader();
        var (title, text) = (Read(wish.Tittle, LegionRules.LongestMailTitle), Read(wish.Content, LegionRules.LongestMail));
        Refusal.Unless(title != "" && text != "", ErrorConst.標題與內容都要填寫);
        call.Player.Take(ItemID.Gold, tables.LegionMailPrice());
        foreach (var member in call.World.PlayersOf(legion).Where(member => !member.Blocks(call.Player.Id)))
            member.Mail(MailKind.Letter, title, text, sender: call.Player.Name);
        call.World.Log(legion, LegionLogKind.Office, $"{call.Player.Name}給全團發了一封信。");
        call.Send(MsgId.SCMD_CORPS_MEMBER_INFO, call.World.Describe(legion.Leader), subId: (int)MsgId.CCMD_CORPS_MAIL);
    }

    static (Legion, Member) Subordinate(Call call)
    {
        var legion = call.AsLeader();
        var member = legion.Find((uint)call.SubId) ?? throw new Refusal("這位主公不在你的軍團裡。");
        Refusal.Unless(member != legion.Leader, "不能對自己這麼做。");
        return (legion, member);
    }

    /// <summary>A text as the others may read it: with its lines, but without what must not be said.</summary>
    string Read(string encoded, int longest)
    {
        byte[] bytes = new byte[encoded.Length];
        Refusal.Unless(Convert.TryFromBase64String(encoded, bytes, out int length), "這段文字無法辨認。");
        string text = Encoding.UTF8.GetString(bytes, 0, length);
        Refusal.Unless(text.EnumerateRunes().Count() <= longest, $"最多只能寫{longest}個字。");
        return tables.ExamineShieldWordChange(string.Concat(text.Select(Printed)).Trim());

        static char Printed(char letter) => letter != '\n' && char.IsControl(letter) ? ' ' : letter;
    }
}
