using Qingshi.Client.Players;

namespace Qingshi.Client.War;

static class WarLooks
{
    /// <summary>Whose colours the owner of a city or a team wears.</summary>
    public static Kingdom KingdomOf(int camp) =>
        (WarOwner)camp switch { WarOwner.Wei => Kingdom.Wei, WarOwner.Shu => Kingdom.Shu, WarOwner.Wu => Kingdom.Wu, _ => Kingdom.Qun };
}
