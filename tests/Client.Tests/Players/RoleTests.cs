using Qingshi.Client.Core;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Tests.Players;

public sealed class RoleTests : IDisposable
{
    readonly GameWorld _world = new();
    readonly Heard _heard = new();

    static Role Me => Role.Instance;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_first_record_is_silent_and_later_ones_tell_what_changed()
    {
        _heard.To(EventConst.UPDATEDATA, EventConst.ONHEROFIGHTPOWERCHANGE, EventConst.UPITEMNUM, EventConst.OPENDAILY);
        Assert.Equal((1, -1, -1, 20600), (Me.Level, Me.Vip, Me.Gold, Me.HeadCaseId));

        Me.SetData(Record(level: 12), init: true);
        Assert.Equal((12, 300, 0), (Me.Level, Me.Gold, Me.DiviProgress));
        Assert.DoesNotContain(EventConst.OPENDAILY, _heard.Names);
        Assert.Equal(Enum.GetValues<ItemID>().Length, _heard.Names.Count(name => name == EventConst.UPITEMNUM));

        _heard.Names.Clear();
        Me.SetData(Record(level: 13), init: false);
        Assert.Single(_heard.Names, EventConst.OPENDAILY);

        (Me.TotalFightPower, Me.Gold) = (5000, -5);
        Assert.DoesNotContain(EventConst.ONHEROFIGHTPOWERCHANGE, _heard.Names);
        Me.TotalFightPower = 5200;
        Assert.Contains(EventConst.ONHEROFIGHTPOWERCHANGE, _heard.Names);
        Assert.Equal(0, Me.Gold);
    }

    [Fact]
    public void Lists_grow_within_a_sign_in_and_nothing_of_them_reaches_the_next_player()
    {
        var rich = Record(20);
        rich.VipAward.Add([1, 2, 1]);
        rich.SevenStarBox.Add([2, 2]);
        rich.State.Add([2, 2, 1, 0, 0, 0, 0]);
        rich.ShopRef.Add([4, 4]);
        rich.Ffs.Add(new Msg.faceFrame { Id = 20605, Lock = true });
        Me.SetData(rich, init: true);
        var later = Record(20);
        later.VipAward.Add([2, 2]);
        Me.SetData(later, init: false);
        Assert.Equal([2, 2, 1], Me.VipAward);
        Assert.Equal(7, Me.Seven.Count);

        Me.UpdateStubData(StubType.PVE, [(11, 10001)]);
        Me.OpenStub(11);
        Me.SetRoleCd(RoleCD.Arena, TimeMgr.GetUtcServerTime() + 30);
        Assert.Equal(30, Me.GetRoleCdLeft(RoleCD.Arena));

        Me.Clear();
        Me.SetData(Record(1), init: true);
        Assert.Equal((1, 0, -1L), (Me.Level, Me.GetStubCnt(), Me.GetRoleCdLeft(RoleCD.Arena)));
        Assert.All([Me.VipAward, Me.SevenStarBox, Me.Seven, Me.ShopRef], Assert.Empty);
        Assert.Empty(Me.CaseIdArray);
        Assert.Empty(Me.GetStubData(StubType.PVE));
    }

    [Fact]
    public void Formations_count_a_tenth_of_the_deputies()
    {
        _world.Expect("invalid stub pos");
        (int head, int deputy) = (11340, 11300);
        foreach (var (id, power) in ((int, int)[])[(head, 1000), (deputy, 999)])
            HeroMgr.Instance.GetHeroData(id)!.SetHeroData(new() { Id = id, Lock = 1, Level = 1, Fighting = power });
        DeputyHeroMgr.Instance.LieutenantData[StubType.War] = [new() { HeroId = head, DeputyId = deputy }];
        Me.UpdateStubData(StubType.War, [(55, head)]);
        Assert.Equal(1099, Me.GetStubFightPower(StubType.War));

        Me.OpenStub(11);
        Me.OpenStub(12);
        Me.OpenStub(12);
        Me.OpenStub(16);
        Assert.Equal(2, Me.GetStubCnt());
    }

    [Theory]
    [InlineData(LotteryType.HighOne, 0, 0, true)] // gold of both kinds, exactly the price
    [InlineData(LotteryType.HighTen, 0, 0, false)]
    [InlineData(LotteryType.HighTen, 0, 10, true)]
    [InlineData(LotteryType.OrdinaryTen, 9, 0, false)]
    [InlineData(LotteryType.OrdinaryTen, 10, 0, true)]
    [InlineData(LotteryType.None, 100, 100, false)]
    public void Recruits_are_paid_by_tokens_or_money(LotteryType type, uint tokens, uint goldTokens, bool paid)
    {
        int price = (int)Tables.JsonMgr.GetSingleton().Number(1032);
        (Me.Gold, Me.LockedGold, Me.Cash) = (price - 1, 1, 0);
        (Me.RecruitItem, Me.GoldRecruitItem) = (tokens, goldTokens);
        Assert.Equal(paid, Me.GetSpend(type));
    }

    static Msg.RoleMsg Record(int level) => new() { Uid = 1, Nickname = "子建", Level = level, Gold = 300, Viplevel = 1 };
}
