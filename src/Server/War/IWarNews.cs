namespace Qingshi.Server.War;

/// <summary>How a battle ended for a team.</summary>
enum Outcome { Beaten, Taken, Held, Triumph }

/// <summary>What a <see cref="Front"/> tells while it moves. A war that nobody watches needs none of it.</summary>
interface IWarNews
{
    void Marched(Team team) { }

    /// <summary>A city changed hands, caught fire or found peace.</summary>
    void MapChanged() { }

    /// <summary>Enemies have come to a quiet city, or are left when it changes hands.</summary>
    void Attacked(City city) { }

    /// <summary>Its place, health or score is new.</summary>
    void TeamChanged(Team team) { }

    void QueuesChanged(City city) { }
    void Paired(City city, Bout bout) { }

    /// <param name="isOver">The two leave their place.</param>
    void Exchanged(City city, Bout bout, bool isOver) { }

    void Quieted(City city) { }

    /// <summary>Told before the team leaves the city and its tally begins anew.</summary>
    void BattleEnded(Team team, Outcome outcome) { }
}

sealed class NoNews : IWarNews;
