using Google.Protobuf.Collections;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Formations;

/// <summary>A line-up for each kind of fight, and the places that the player has opened for them.</summary>
public sealed class Formation : Feature, IStrengthens, ILineUps
{
    protected internal override void Register(Requests requests)
    {
        requests.On<Msg.StubMsg>(MsgId.CCMD_SAVE_FORMATION, SaveAll);
        requests.On(MsgId.CCMD_BUY_FORMAT_POS, OpenPlace);
    }

    protected internal override void AfterRecord(Player player) => player.Send(MsgId.SCMD_ROLE_FORMATION, player.LineUps());

    public int OpenPlaces(Player player) => player.LineUps().Poss.Count;

    public IReadOnlyList<Msg.StubNode> LineUp(Player player, LineUpKind kind) =>
        Kinds(player.LineUps()).ElementAtOrDefault((int)kind - 1) ?? [];

    /// <summary>The line-up as it may be kept: own heroes on open places, five at most and none twice. Anything else is refused.</summary>
    public static List<Msg.StubNode> Checked(Player player, IReadOnlyCollection<Msg.StubNode> seats)
    {
        Refusal.Unless(seats.Count <= FormationRules.MostHeroes, ErrorConst.上陣武將已滿);
        Refusal.Unless(seats.DistinctBy(seat => seat.Heroid).Count() == seats.Count, "同一名武將只能站一個陣位。");
        Refusal.Unless(seats.DistinctBy(seat => seat.Pos).Count() == seats.Count, "一個陣位只能站一名武將。");
        Refusal.Unless(seats.All(seat => player.LineUps().Poss.Contains(seat.Pos)), ErrorConst.當前陣位沒有開啟);
        return [.. seats.Select(seat => new Msg.StubNode { Heroid = player.Hero(seat.Heroid).Id, Pos = seat.Pos })];
    }

    /// <summary>Keeps all line-ups of a player and tells him how they stand.</summary>
    public static void Save(Player player, Msg.StubMsg wish)
    {
        Refusal.Unless(wish.Pve.Count > 0, ErrorConst.最小武將上陣數量提示);
        CheckForStars(player, wish.SevenStar);

        var stored = player.LineUps();
        foreach (var (kept, wished) in Kinds(stored).Zip(Kinds(wish)))
        {
            var seats = Checked(player, wished);
            kept.Clear();
            kept.Add(seats);
        }
        var told = stored.Clone();
        told.Poss.Clear();
        player.Send(MsgId.SCMD_ROLE_FORMATION, told);
        player.Did(DeedKind.PowerChanged);
    }

    /// <summary>The seven stars want seasoned heroes.</summary>
    public static void CheckForStars(Player player, IEnumerable<Msg.StubNode> seats)
    {
        int leastLevel = player.World.Tables.SevenStarLevel();
        Refusal.Unless(seats.All(seat => player.Hero(seat.Heroid).Level >= leastLevel), ErrorConst.武將等級不足以參加七星);
    }

    /// <summary>In the order of <see cref="LineUpKind"/>.</summary>
    static RepeatedField<Msg.StubNode>[] Kinds(Msg.StubMsg all) => [all.Pve, all.War, all.Pvpdefend, all.March, all.SevenStar, all.Rc];

    // The screen takes its own board for saved when it hears the answer, so the truth comes after it.
    static void SaveAll(Call call, Msg.StubMsg wish)
    {
        call.Send(MsgId.SCMD_RESP_SAVE_FORMATION);
        Save(call.Player, wish);
    }

    /// <summary>The price goes by the number of open places, whichever one is opened.</summary>
    static void OpenPlace(Call call)
    {
        var open = call.Player.LineUps().Poss;
        Refusal.Unless(FormationRules.Places.Contains(call.SubId), "沒有這個陣位。");
        Refusal.Unless(!open.Contains(call.SubId), "這個陣位已經開啟了。");
        var next = call.World.Tables.GetStubDataById(open.Count + 1) ?? throw new Refusal("陣位已經全部開啟了。");
        call.Player.Take(ItemID.Gold, next.cost);
        open.Add(call.SubId);
        Strength.Refresh(call.Player);
        call.Send(MsgId.SCMD_RESP_BUY_FORMAT_POS, subId: call.SubId);
    }
}

public static class LineUpOwner
{
    /// <summary>The player's line-ups by kind of fight, and in <c>Poss</c> his open places.</summary>
    public static Msg.StubMsg LineUps(this Player player) => player.Part<State>().All;

    [Kept("formations")]
    sealed class State
    {
        public Msg.StubMsg All { get; set; } = new()
        {
            Poss = { FormationRules.FirstPlaces },
            Pve = { new Msg.StubNode { Heroid = HeroRules.FirstHero, Pos = FormationRules.FirstPlaces[0] } },
        };
    }
}
