using System.Numerics;

namespace Qingshi.Client.War;

/// <summary>One team of a duel: its plate, and its fighters in their formation.</summary>
/// <param name="sign">−1 for attackers, who stand on the left; 1 for defenders.</param>
sealed class WarFightSide(WarTeamNodeView plate, int slot, int sign, Node field, Func<WarFightInfo> makeBar)
{
    const float FirstLane = 5.2f, LaneStep = 5.3f, Gap = 1.2f, Facing = 112;
    const float HERO_X_OFFSET = 1.25f, HERO_ROW_OFFSET = .5f, RowDepth = .55f;
    const int FrontColumn = 5, MiddleRow = 3;

    public List<WarFighterObj> Fighters { get; } = [];

    /// <summary>Where the two teams of a slot meet. The first lane lies at the gate.</summary>
    public static Vector3 Lane(int slot) => new(0, 0, FirstLane - LaneStep * (slot - 1));

    /// <summary>Only those of whom the round knows, and who live, take the field.</summary>
    public void CreateFighters(Msg.WarPlayer player, IReadOnlyList<Msg.WarHeroState> states)
    {
        Clear();
        plate.Init(player);
        foreach (var seat in player.Formation)
        {
            if (StateOf(seat.Heroid, states) is not { IsDied: false } state) continue;
            var (column, row) = Math.DivRem(seat.Pos, 10);
            float across = Gap + HERO_X_OFFSET * (FrontColumn - column) + HERO_ROW_OFFSET * (MiddleRow - row);
            var place = Lane(slot) + new Vector3(sign * across, 0, RowDepth * (MiddleRow - row));
            if (WarFighterObj.Stand(seat.Heroid, field, place, -sign * Facing) is not { } fighter) continue;
            fighter.Follow(makeBar(), state, WarLooks.KingdomOf((int)player.Camp));
            Fighters.Add(fighter);
        }
    }

    public void Apply(IReadOnlyList<Msg.WarHeroState> states, string anim)
    {
        foreach (var fighter in Fighters)
            if (StateOf(fighter.HeroId, states) is { } state) fighter.Apply(state, anim);
        plate.SetInfo(states.Sum(state => state.Hp));
        if (states.All(state => state.IsDied)) plate.Node.Active = false;
    }

    public void Clear()
    {
        plate.Node.Active = false;
        foreach (var fighter in Fighters.Where(fighter => fighter.Exists())) fighter.Node.DestroyNow();
        Fighters.Clear();
    }

    static Msg.WarHeroState? StateOf(int hero, IReadOnlyList<Msg.WarHeroState> states) => states.FirstOrDefault(state => state.Id == hero);
}
