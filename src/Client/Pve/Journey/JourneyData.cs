using Qingshi.Engine.Drawing;

namespace Qingshi.Client.Pve;

/// <summary>What is left of a hero after the fights of a journey.</summary>
/// <param name="heroID">The player's hero, or the opponent's.</param>
/// <param name="vigour">Of 1,000.</param>
/// <param name="Hp">Of <paramref name="MaxHp"/>.</param>
/// <param name="MaxHp">His full health.</param>
/// <param name="died">1 while he lives.</param>
public sealed record JourneyResidue(int heroID, int vigour, long Hp, long MaxHp, int died)
{
    public static JourneyResidue Read(Msg.Residue left) => new(left.HeroId, left.Vigour, left.Hp, left.MaxHp, left.IsDied);
}

/// <summary>How the player's journey stands.</summary>
public sealed class JourneyData(Msg.JourneyInfo info)
{
    public List<int> DiedHero { get; } = [.. info.DiedList];
    public List<JourneyResidue> HeroRemain { get; } = [.. info.HeroRemain.Select(JourneyResidue.Read)];
    public List<JourneyResidue> MonsterRemain { get; } = [.. info.MonsterRemain.Select(JourneyResidue.Read)];
}

public static class Residues
{
    const float FullVigour = 1000;

    /// <summary>Shows the health and vigour that the head's hero has left, and tells whether he lives. Who hasn't fought is fresh.</summary>
    public static bool ShowResidue(this HeroHeadView head, List<JourneyResidue>? residues)
    {
        var left = residues?.Find(residue => residue.heroID == head.HeroId);
        head.SetStatus(left == null ? 1 : (float)left.Hp / Math.Max(1, left.MaxHp), (left?.vigour ?? 0) / FullVigour);
        var health = head.hp_img.Node.Get<Surface>()!;
        health.Traits = health.Traits with { Kingdom = Kingdom.Shu };
        return left is not { died: 0 };
    }
}
