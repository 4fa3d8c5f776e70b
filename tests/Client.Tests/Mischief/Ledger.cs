using Qingshi.Server.Core;

namespace Qingshi.Client.Tests.Mischief;

/// <summary>Hears on the server's side of whatever a player pays.</summary>
sealed class Ledger : Feature
{
    static long s_payments;

    public static long Payments => Interlocked.Read(ref s_payments);

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind == DeedKind.ItemSpent && player.IsOnline) Interlocked.Increment(ref s_payments);
    }
}
