using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests.Items;

public sealed class HoldingsTests : IDisposable
{
    const int Blade = 31411, Ruby = 50103, Someone = 40101;

    readonly GameWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_worn_weapon_counts_and_other_players_weapons_do_not()
    {
        foreach (var (ul, wearer) in new[] { (1, 0), (2, Someone) })
            EquipMgr.Instance.AddEquip(new(new Msg.EquipMsg { Ul = ul, EquipID = Blade, HeroID = wearer }));
        ItemMgr.Instance.UpdateItem(new(Blade, 1, 1));
        ItemMgr.Instance.UpdateItem(new(Ruby, 3));
        Assert.Equal((2, 3), (Holdings.Of(Blade), Holdings.Of(Ruby)));
    }

    [Theory]
    [InlineData(ItemID.Gold, false, 100)]
    [InlineData(ItemID.LockedGold, false, 100)]
    [InlineData(ItemID.Gold, true, 70)]
    [InlineData(ItemID.Medal, true, 5)]
    public void Gold_pays_together_with_bound_gold_unless_one_purse_must_do(ItemID currency, bool fromOnePurse, long most)
    {
        (Role.Instance.Gold, Role.Instance.LockedGold, Role.Instance.Medal) = (30, 70, 5);
        Assert.Equal(most, Holdings.ToPay(currency, fromOnePurse));
    }
}
