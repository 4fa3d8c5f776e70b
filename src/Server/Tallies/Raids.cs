using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Server.Tallies;

/// <summary>Raids for the pieces of tallies, and protection from them. Whom one may attack is up to <see cref="Holders"/>.</summary>
sealed class Raids(JsonMgr tables) : Feature
{
    const int RivalOdds = 9123, PlayerOdds = 9124, Honour = 9125, CopperPerLevel = 9126;
    const int ProtectionPrice = 9128, ProtectionSeconds = 9129, OddsPerRarity = 9135;
    const int BronzeRarity = 3;

    protected internal override void Register(Requests requests)
    {
        var tallies = requests.From(GameFunction.Tallies);
        tallies.On<Msg.RobbedFight>(MsgId.CCMD_ROBBEDBATTLE_REQ, Attack);
        tallies.On<Msg.RobbedFight>(MsgId.CCMD_ROBBEDBATTLEEND, Report);
        tallies.On<Msg.OneKeyRobbed>(MsgId.CCMD_ONEKEYROBBED, RaidUntilFound);
        tallies.On(MsgId.CCMD_ROB_PROTECT, Protect);
    }

    /// <summary>Protected without a time is who has nobody to fear.</summary>
    protected internal override void Complete(Player player, Msg.RoleMsg record)
    {
        if (!IsProtected(player)) record.ProtectTm = 0;
        record.Protected = IsProtected(player) || !Robbers(player).Any();
    }

    /// <summary>Who has become a robber is one more to fear for everybody else.</summary>
    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind != DeedKind.LevelReached || !player.HasOpen(GameFunction.Tallies)) return;
        foreach (var other in player.World.Online.Where(other => other != player)) other.SendRecordOnce();
    }

    /// <summary>Only players rob; the rivals leave everybody his own.</summary>
    static IEnumerable<Player> Robbers(Player victim) =>
        victim.World.Players.Where(other => other != victim && other.HasOpen(GameFunction.Tallies));

    static bool IsProtected(Player player) => player.Role.ProtectTm > player.World.Time;

    int Number(int id) => (int)tables.Number(id);

    void Attack(Call call, Msg.RobbedFight wish)
    {
        var holder = Holders.Offered(call.Player, wish.Piece, wish.RoleId);
        call.Player.Take(ItemID.Vigour, Number(TallyRules.VigourCost));
        call.Player.GrantFight(TicketKind.Robbery, wish.Piece, holder.Id);
        call.Send(MsgId.SCMD_ROBBEDBATTLE_RES, call.Player.Against(holder), param2: wish.RoleId);
    }

    /// <summary>In a report the field of the piece tells whether the fight was won.</summary>
    void Report(Call call, Msg.RobbedFight report)
    {
        var ticket = call.Player.RedeemFight(TicketKind.Robbery);
        Refusal.Unless(ticket.Detail == report.RoleId, "戰報有誤，請重新挑戰。");
        var victim = call.World.Contender((uint)ticket.Detail) as Player;
        if (report.Piece == 1 && victim != null && !Holders.CanLose(victim, (int)ticket.Subject)) Compensate(call.Player, victim);
        var loot = report.Piece == 1 ? Plunder(call.Player, (int)ticket.Subject, victim) : new();
        call.Send(MsgId.SCMD_ROBBEDBATTLEEND, new ItemCollect { Items = { loot.Items } }, loot.Cash, param2: loot.Exp);
    }

    /// <summary>During the fight another has robbed the victim, or protection began: there was nothing left to win.</summary>
    void Compensate(Player player, Player victim)
    {
        player.Give(ItemID.Vigour, Number(TallyRules.VigourCost));
        player.Tell($"{victim.Name}的碎片剛被別人奪走，或受到了保護，奪不到了。精力已經退還。");
    }

    /// <summary>Raids rivals without a fight, until the piece is found or the vigour is spent.</summary>
    void RaidUntilFound(Call call, Msg.OneKeyRobbed wish)
    {
        var (player, raids) = (call.Player, new Msg.sweep_list());
        Holders.RequirePiece(player, wish.Piece);
        do
        {
            player.Take(ItemID.Vigour, Number(TallyRules.VigourCost));
            raids.Objs.Add(Plunder(player, wish.Piece, null));
        } while (raids.Objs[^1].Items.Count == 0 && raids.Objs.Count < Number(TallyRules.MostAtOnce)
            && player.Count(ItemID.Vigour) >= Number(TallyRules.VigourCost));
        call.Send(MsgId.SCMD_BATTLE_SWEEP, raids);
    }

    /// <summary>Pays for a victory. A player who is the victim really loses the piece; a rival never runs out.</summary>
    Msg.PVEFightResponse Plunder(Player player, int piece, Player? victim)
    {
        var loot = new Msg.PVEFightResponse
        {
            Type = CampaignRules.RaidEntry, Cash = Number(CopperPerLevel) * player.Level, Exp = Number(Honour),
        };
        player.Give(ItemID.Cash, loot.Cash);
        player.Give(ItemID.Honor, loot.Exp);
        int odds = victim == null ? OddsAgainstRival(piece) : Holders.CanLose(victim, piece) ? Number(PlayerOdds) : 0;
        if (player.World.Random.Next(100) >= odds) return loot;

        victim?.Take(piece, 1);
        string words = $"{player.Name}奪走了你的一枚{tables.GetItemConfigByID(piece)!.name}。";
        victim?.Tell(words);
        victim?.Mail(MailKind.Notice, "碎片被奪", words + AdviceFor(victim));
        player.Give(piece, 1);
        player.Did(DeedKind.PieceRobbed, piece);
        loot.Items.Add(new Item { ItemID = piece, ItemNum = 1 });
        return loot;
    }

    string AdviceFor(Player victim) =>
        tables.GetItemConfigArray().Any(item => item.type == (int)FuncType.EQUIPPIECE && Holders.CanLose(victim, item.ID))
            ? "開啟保護，可保其餘的碎片無虞。" : "剩下的每種只有一枚，誰也奪不走。";

    /// <summary>In per cent. Rivals never run out, so only the odds make a better tally rare.</summary>
    int OddsAgainstRival(int piece) =>
        (int)(Number(RivalOdds) * Math.Pow(tables.Number(OddsPerRarity), tables.GetItemConfigByID(piece)!.rare - BronzeRarity));

    void Protect(Call call)
    {
        var player = call.Player;
        Refusal.Unless(!IsProtected(player), "碎片已經受到保護了。");
        player.Take(ItemID.Gold, Number(ProtectionPrice));
        player.Role.ProtectTm = call.World.Time + Number(ProtectionSeconds);
        player.SendRecord();
        call.Send(MsgId.SCMD_ROB_PROTECT);
    }
}
