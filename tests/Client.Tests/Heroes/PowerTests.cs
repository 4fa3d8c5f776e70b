using Google.Protobuf;
using Qingshi.Client.Core;
using Qingshi.Client.Equipment;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Pack.Tables;
using Qingshi.Protocol;
using Qingshi.Server;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.Heroes;

/// <summary>Client and server know the same heroes, and reckon them alike.</summary>
public sealed class PowerTests : IDisposable
{
    const int HeroItems = 40_000, Turtle = 40001, Cap = 31131;

    readonly GameWorld _world = new();
    readonly string _folder = Directory.CreateTempSubdirectory("qingshi").FullName;

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Applies what the server sends, as the game does, up to this answer.</summary>
    static async Task Hear(TestClient player, MsgId last)
    {
        while (true)
        {
            var frame = await player.Next($"{last}") ?? throw new PlayException($"The server closed the line before {last}.");
            Assert.NotEqual(MsgId.SCMD_ERROR_RESP, frame.Head.cmd_id);
            ModuleBase? module = frame.Head.cmd_id.Module() switch
            {
                (int)ModuleId.MODULE_HERO => HeroModule.GetSiongleton(),
                (int)ModuleId.MODULE_ITEM => ItemModule.GetSiongleton(),
                (int)ModuleId.MODULE_STUB => StubModule.GetSiongleton(),
                _ => null,
            };
            module?.OnMsg(new(frame));
            if (frame.Head.cmd_id == last) return;
        }
    }

    static async Task Ask(TestClient player, MsgId request, MsgId answer,
        IMessage? body = null, int subId = 0, uint param1 = 0, int param2 = 0)
    {
        player.Send(request, body, subId, param1, param2);
        await Hear(player, answer);
    }

    static void AssertAgreement()
    {
        Assert.All(HeroMgr.Instance.UnLockHero, hero =>
            Assert.Equal(hero.FightPower, hero.PowerWith(hero.GetEquip() ?? [], hero.GetTotem() ?? [])));
        Assert.Equal(HeroMgr.Instance.UnLockHero.Sum(hero => hero.FightPower), Role.Instance.TotalFightPower);
    }

    [Fact]
    public async Task Client_and_server_reckon_the_same_power_whatever_strengthens_a_hero()
    {
        await using var server = await GameServer.Start(new ServerOptions
        {
            DataFolder = _folder, Tables = new JsonMgr(GameTables.Make().Read),
            Port = 0, UpdatePort = 0, GmCommands = true, Log = _ => { },
        });
        int[] brothers = JsonMgr.GetSingleton().GetRelationByID(33001)!.relation;
        var (liubei, zhangfei) = (brothers[0], brothers[2]);
        using (var player = await TestClient.Enter(server.Game, "guanyu"))
        {
            player.GmLevel(60);
            foreach (int hero in brothers) player.Gm(hero + HeroItems, 1);
            (int, long)[] goods =
            [
                ((int)ItemID.ExpPool, 10_000_000), ((int)ItemID.Medal, 1_000_000), ((int)ItemID.Cash, 1_000_000_000),
                (zhangfei, 100), (HeroRules.StarItem, 100), (Cap, 1), (Turtle, 1),
            ];
            foreach (var (item, count) in goods)
                player.Gm(item, count);
            await Ask(player, MsgId.CCMD_HERO_LEVELINGUP, MsgId.SCMD_HERO_LEVELINGUP, subId: zhangfei, param2: 50);
            AssertAgreement();
            await Ask(player, MsgId.CCMD_UP_HERO_RARE, MsgId.SCMD_UP_HERO_RARE, subId: zhangfei);
            await Ask(player, MsgId.CCMD_UP_HERO_RARE, MsgId.SCMD_UP_HERO_RARE, subId: zhangfei);
            int post = HeroMgr.Instance.GetUnLockOfficer(3)[^1];
            await Ask(player, MsgId.CCMD_TAKE_OFFICER, MsgId.SCMD_TAKE_OFFICER, subId: zhangfei, param2: post);
            AssertAgreement();
            await Ask(player, MsgId.CCMD_RELATION_LIVE, MsgId.SCMD_RELATION_LIVE, subId: zhangfei, param2: 33001);
            await Ask(player, MsgId.CCMD_HERO_STARUP, MsgId.SCMD_HERO_STARUP, subId: zhangfei);
            AssertAgreement();
            var (cap, totem) = (EquipMgr.Instance.GetEquipData(EquipPart.Helmet)!.Single(), TotemMgr.Instance.Totems.Single());
            await Ask(player, MsgId.CCMD_TAKE_EQIUP, MsgId.SCMD_TAKE_EQIUP, new Msg.EquipCommon { Ul = cap.Ul }, zhangfei);
            await Ask(player, MsgId.CCMD_TAKE_TOTEM, MsgId.SCMD_TAKE_TOTEM, new Msg.TotemCommon { Ul = totem.ul }, zhangfei);
            AssertAgreement();
        }
        int strong = Role.Instance.TotalFightPower;
        Assert.Equal(0, HeroMgr.Instance.GetHeroData(liubei)!.Officer);

        Role.Instance.Clear();
        using (var player = await TestClient.Connect(server.Game))
        {
            player.SignIn("guanyu", "secret");
            await Hear(player, MsgId.SCMD_ROLE_FORMATION);
        }
        Assert.Equal(strong, Role.Instance.TotalFightPower);
        AssertAgreement();
    }
}
