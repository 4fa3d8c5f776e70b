using Qingshi.Client.Core;
using Qingshi.Client.Legions;
using Qingshi.Client.Players;
using Qingshi.Client.Social;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Legions;
using Qingshi.Tables;
using Legion = Qingshi.Server.Legions.Legion;

namespace Qingshi.Client.Tests.UI;

public sealed class ListTests
{
    const int Level = 30;

    /// <summary>While he presses a row, another comes or goes above it.</summary>
    [Fact]
    public void A_click_means_what_was_pressed()
    {
        using var game = PlayWorld.InCity(Level);
        Guest[] others = [.. new[] { "關雲長", "張翼德", "馬孟起", "黃漢升" }.Select(name => game.Join(name, Level))];
        Legion legion = null!;
        game.OnServer(me =>
        {
            var world = me.World;
            legion = world.Enrol(new() { Name = "校刀手", Flag = LegionRules.FlagStartId, Camp = me.Camp });
            world.Admit(legion, me, Office.Leader);
            foreach (var member in others[..2]) world.Admit(legion, world.Find(member.Id)!);
            foreach (var applicant in others[2..]) world.Apply(legion, world.Find(applicant.Id)!);
            me.Mail(MailKind.Letter, "家書", "一切安好");
            me.Report("戰報", "初戰", "斥候");
        });
        foreach (var friend in others[..2]) Write(friend);

        (string List, Action Opens, Func<Node> Row, Action Changes, Func<object> Outcome, object Meant)[] cases =
        [
            ("letters", () => game.Visit(UIID.Mail), () => RowOf<MailView>("家書"),
                () => game.OnServer(me => me.Report("戰報", "大捷", "斥候")), () => game.View<PostBoxView>().Name_txt.Text, "家書"),
            ("conversations", () => game.Click(game.OpenChat().Lately_tog), () => RowOf<MemberView>("關雲長"),
                () => Forget(others[1]), () => ChatSystemMgr.ChatSystem.NowRoleID, others[0].Id),
            ("members", () => OpenLegion("成員"), () => RowOf<CorpsMemberNodeView>("張翼德"),
                () => others[0].Send(MsgId.CCMD_CORPS_EXIT), () => game.View<CheckPlayerInfoView>().nickname_txt.Text, "張翼德"),
            ("applicants", () => OpenLegion("申請"), () => RowOf<CorpsRequestNodeView>("黃漢升")["request_refuse_btn"],
                () => game.OnWorld(world => world.Withdraw(legion, others[2].Id)), () => legion.Applicants.Contains(others[3].Id), false),
        ];
        foreach (var (list, opens, row, changes, outcome, meant) in cases)
        {
            opens();
            game.Wait(.5);
            var (pressed, before) = (row(), ScreenDriver.MiddleOf(row()));
            Input.Post(new PointerPressed(before.X, before.Y));
            game.Wait(.1);
            changes();
            game.Wait(.1);
            Assert.True(ScreenDriver.MiddleOf(pressed) != before, $"The {list} don't move.");
            Input.Post(new PointerReleased(before.X, before.Y));
            game.Wait(.1);
            Assert.Equal((list, meant), (list, outcome()));
            UIFace.GetSingleton().GoHome();
        }

        void Write(Guest guest) => guest.Send(
            MsgId.CCMD_ROLE_CHAT, new chatText { Content = "在嗎" }, (int)ChatType.Chat, param2: (int)game.OnServer(me => me.Id));

        static void Forget(Guest guest) => ChatSystemMgr.ChatSystem.SetFriendDict(
            RoleState.Recently, ChatSystemMgr.ChatSystem.Partner(guest.Id)!, isAdd: false);

        void OpenLegion(string tab)
        {
            game.Visit(UIID.Corps);
            game.Click(tab);
        }
    }

    /// <summary>The next one has moved up to where he has clicked.</summary>
    [Fact]
    public void An_impatient_leader_refuses_one_applicant_and_not_the_next()
    {
        using var game = PlayWorld.InCity(Level);
        Guest[] others = [.. new[] { "關雲長", "張翼德" }.Select(name => game.Join(name, Level))];
        Legion legion = null!;
        game.OnServer(me =>
        {
            legion = me.World.Enrol(new() { Name = "校刀手", Flag = LegionRules.FlagStartId, Camp = me.Camp });
            me.World.Admit(legion, me, Office.Leader);
            foreach (var applicant in others) me.World.Apply(legion, me.World.Find(applicant.Id)!);
        });
        game.Visit(UIID.Corps);
        game.Click("申請");
        var place = ScreenDriver.MiddleOf(RowOf<CorpsRequestNodeView>("關雲長")["request_refuse_btn"]);
        foreach (double pause in new[] { .2, .7, .2 })
        {
            game.Driver.Click(place);
            game.Wait(pause);
        }
        Assert.Equal([others[1].Id], legion.Applicants);
    }

    static Node RowOf<T>(string name) where T : Component => CanvasView.CanvasRoot.GetAll<T>()
        .Single(row => row.Running && row.Node.GetAll<Label>().Exists(label => label.Text == name)).Node;
}
