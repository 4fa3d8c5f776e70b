using System.Net;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Legions;
using Qingshi.Server.Net;
using Qingshi.Tables;

namespace Qingshi.Server.Tests;

/// <summary>The server with a client that knows no more than the messages.</summary>
public sealed class OtherClientTests
{
    /// <summary>It would open a window for each, or put away the letter that is being read.</summary>
    [Fact]
    public async Task Answers_come_only_to_who_has_asked()
    {
        await using var test = await TestServer.Start();
        using var member = await test.Enter("guanyu", level: 30);
        await test.Look(member, me => me.World.Admit(me.World.Legion(me.World.Legions()[0].Id)!, me));
        member.Send(MsgId.CCMD_CORPS_WORSHIP, subId: (int)WorshipKind.Free);
        await member.Receive(MsgId.SCMD_CORPS_MEMBER_INFO);
        for (int i = 0; i < 2; i++) await test.Look(member, me => me.Report("戰報", "還在打", "斥候"));
        member.Send(MsgId.CCMD_KEEP_ALIVE);
        MsgId heard;
        do
        {
            heard = (await member.Next())!.Value.Head.cmd_id;
            Assert.False(heard is MsgId.SCMD_CORPS_WORSHIPSTATE or MsgId.SCMD_CORPS_ROB_DETAIL or MsgId.SCMD_MAIL_DELETE, $"{heard}");
        }
        while (heard != MsgId.CCMD_KEEP_ALIVE);
    }

    [Theory]
    [InlineData("192.168.1.7", "192.168.1.5", "192.168.1.5")]
    [InlineData("::ffff:10.0.0.7", "::ffff:10.0.0.5", "10.0.0.5")]
    [InlineData("203.0.113.9", "198.51.100.5", "198.51.100.5")]
    [InlineData("2001:db8::9", "2001:db8::5", "2001:db8::5")]
    [InlineData("203.0.113.9", "192.168.1.5", null)]
    [InlineData("fe80::9%3", "fe80::5%3", null)]
    public void A_server_names_its_address_where_the_client_can_use_it(string client, string own, string? named) =>
        Assert.Equal(named, Connection.DoorOf(IPAddress.Parse(client), new(IPAddress.Parse(own), 7001))?.Address.ToString());
}
