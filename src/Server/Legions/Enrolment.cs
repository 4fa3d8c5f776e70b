using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Players;
using Qingshi.Server.Social;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>Finding, founding, joining and leaving a legion.</summary>
sealed class Enrolment(JsonMgr tables) : Feature, ILegions, IRanking
{
    const int MostListed = 100, MostApplicants = 30;
    const string Full = "這個軍團已經滿員了。";

    protected internal override void Register(Requests requests)
    {
        var legions = requests.From(GameFunction.Legion);
        legions.On(MsgId.CCMD_CORPS_LIST, List);
        legions.On<Msg.CorpsCreate>(MsgId.CCMD_CORPS_CREATE, Found);
        legions.On<Msg.EquipCommon>(MsgId.CCMD_CORPS_JOIN, Join);
        legions.On(MsgId.CCMD_HANDLER_EQUEST, Decide);
        legions.On(MsgId.CCMD_CORPS_EXIT, Leave);
    }

    protected internal override void Complete(Player player, Msg.RoleMsg record)
    {
        if (player.Legion() is { } legion) (record.Gid, record.CorpName) = (legion.Id, legion.Name);
    }

    protected internal override void Complete(IContender who, Msg.ArenaObj card)
    {
        if (who.Legion() is { } legion) (card.Gid, card.GidName) = (legion.Id, legion.Name);
    }

    protected internal override void AfterRecord(Player player)
    {
        if (player.Legion() is { } legion)
        {
            player.Brief(legion);
            ShowToFellows(player);
        }
        else if (player.HasOpen(GameFunction.Legion))
            SendApplications(player, player.World.Legions().Where(asked => asked.Applicants.Contains(player.Id)));
    }

    protected internal override void NewDay(Player player, DateOnly last, DateOnly day)
    {
        if (!player.IsOnline || player.Legion() is not { } legion) return;
        player.Send(MsgId.SCMD_CORPS_BASEINFO, player.World.Describe(legion));
        // Their activity is that of the last days.
        foreach (var member in legion.Members) player.Send(MsgId.SCMD_CORPS_MEMBER_INFO, player.World.Describe(member));
    }

    protected internal override void SignedOut(Player player) => ShowToFellows(player);

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind is DeedKind.LevelReached or DeedKind.LookChanged && player.IsOnline) ShowToFellows(player);
    }

    public IEnumerable<IContender> Fellows(Player player) =>
        player.Legion()?.Members.Select(member => player.World.Known(member.Id)) ?? [];

    public IEnumerable<rank_item>? Rows(World world, RankingType type) => type != RankingType.RANK_GID_LV ? null
        : world.Ranking().Select(legion => new rank_item
        {
            Uid = legion.Id, Name = legion.Name, Lv = legion.Level, Country = legion.Camp, HeadId = legion.Flag,
            Power = legion.Activity, Num = legion.Members.Count,
        });

    static void ShowToFellows(Player player)
    {
        if (player.Legion() is not { } legion) return;
        var member = legion.Find(player.Id)!;
        (member.LastSeen, member.DaysAway) = (player.World.Time, 0);
        player.World.TellMember(legion, member);
        if (member == legion.Leader) player.World.TellBase(legion);
    }

    static void SendApplications(Player player, IEnumerable<Legion> asked) =>
        player.Send(MsgId.SCMD_MINEJOIN, new Msg.MineJoinList { JoinList = { asked.Select(legion => (long)legion.Id) } });

    /// <summary>Those that would take the player come first.</summary>
    static void List(Call call)
    {
        var listed = call.World.Ranking().OrderBy(legion => (legion.Camp != call.Player.Camp, legion.LeastLevel > call.Player.Level));
        call.Send(MsgId.SCMD_CORPS_LIST, new Msg.CorpsList { Cn = { listed.Take(MostListed).Select(SeenFromOutside) } });

        Msg.CorpsNode SeenFromOutside(Legion legion)
        {
            var told = call.World.Describe(legion);
            told.NoticeStr = "";
            return told;
        }
    }

    void Found(Call call, Msg.CorpsCreate wish)
    {
        var (player, world) = (call.Player, call.World);
        RefuseMembers(player);
        Refusal.Unless(player.Camp != 0, "請先投效一個國家。");
        string name = Names.Checked(tables, wish.Name, LegionRules.LongestName);
        Refusal.Unless(!world.Legions().Exists(other => Names.Alike(other.Name, name)), "已經有軍團叫這個名字了。");
        Refusal.Unless(wish.Flag is >= LegionRules.FlagStartId and < LegionRules.FlagStartId + LegionRules.FlagCnt, "請選一面軍旗。");
        Refusal.Unless(wish.JoinLv is >= 0 and <= LegionRules.HighestLevelLimit, $"入團等級最高是{LegionRules.HighestLevelLimit}級。");
        player.Take(ItemID.Gold, tables.FoundingPrice());

        var legion = world.Enrol(new()
        {
            Name = name, Flag = wish.Flag, Camp = player.Camp, LeastLevel = wish.JoinLv, IsOpen = wish.IsAuto, IsFounded = true,
        });
        world.Admit(legion, player, Office.Leader);
        RivalLegions.Gather(world, legion);
    }

    static void Join(Call call, Msg.EquipCommon wish)
    {
        var (player, world) = (call.Player, call.World);
        RefuseMembers(player);
        var legion = world.Legion(wish.Ul) ?? throw new Refusal("這個軍團已經解散了。");
        Refusal.Unless(legion.Camp == player.Camp, LegionRules.OnlyOwnKingdom);
        Refusal.Unless(player.Level >= legion.LeastLevel, world.Tables.LevelTooLow(legion.LeastLevel));
        Refusal.Unless(world.HasRoom(legion), Full);
        if (legion.IsOpen)
        {
            world.Admit(legion, player);
            return;
        }
        Refusal.Unless(!legion.Applicants.Contains(player.Id), "已經申請過了，請等軍團長答覆。");
        Refusal.Unless(legion.Applicants.Count < MostApplicants, "申請這個軍團的人太多了，請稍後再試。");
        world.Apply(legion, player);
        SendApplications(player, [legion]);
    }

    static void Decide(Call call)
    {
        var (world, legion, id) = (call.World, call.AsLeader(), call.Param1);
        Refusal.Unless(legion.Applicants.Contains(id), "這份申請已經不在了。");
        var who = world.Known(id);
        if (call.SubId == 0) world.Refuse(legion, who);
        else if (world.HasRoom(legion)) world.Admit(legion, who);
        else throw new Refusal(Full) { Correction = ShowAgain };

        // The leader's screen has dropped the row without waiting.
        void ShowAgain(Player leader) => leader.Send(MsgId.SCMD_REQUESTJOIN, new Msg.RequestJoin { JoinList = { world.Face(id) } });
    }

    /// <summary>The leader takes the legion with him.</summary>
    static void Leave(Call call)
    {
        var (world, (legion, me)) = (call.World, call.AsMember());
        bool leads = me.Office == Office.Leader;
        if (leads) world.Disband(legion);
        else world.Release(legion, me, isExpelled: false);
        call.Player.Tell(leads ? $"你解散了「{legion.Name}」。" : $"你離開了「{legion.Name}」。");
    }

    static void RefuseMembers(Player player) => Refusal.Unless(player.Legion() == null, "你已經在軍團裡了。");
}
