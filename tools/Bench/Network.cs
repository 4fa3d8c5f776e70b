/*
 * Measures the cost of messages in two ways. Dispatch feeds prepared frames to a client in memory
 * and compares that with bare parsing. Crowd starts a real server on a temporary folder, signs in
 * many players over TCP and times each of their sales. A Player goes through Enter, perhaps
 * GoToWar, then Trade, which closes its socket; each step uses Ask, which sends one request and
 * reads until the expected answer.
 */
using System.Buffers;
using System.Collections.Concurrent;
using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Qingshi.Client.Core;
using Qingshi.Pack.Tables;
using Qingshi.Protocol;
using Qingshi.Server;
using Qingshi.Server.Core;
using Qingshi.Tables;

namespace Qingshi.Bench;

static class Network
{
    public static async Task Run()
    {
        Dispatch();
        await Crowd(players: 200, perSecond: 5, seconds: 5);
    }

    /// <summary>What arrives at a sign-in and in the minutes after it, through the client and by the parser alone.</summary>
    static void Dispatch()
    {
        var heroes = new Msg.HeroMsgCollect();
        for (int i = 0; i < 60; i++) heroes.Heros.Add(Hero(11_000 + i));
        var items = new ItemCollect();
        for (int i = 0; i < 150; i++) items.Items.Add(new Item { ItemID = 60_000 + i, ItemNum = i * 7 });
        (MsgId Id, IMessage Body, int Count)[] traffic =
        [
            (MsgId.SCMD_LOAD_HREO_DATA, heroes, 1),
            (MsgId.SCMD_ROLE_ITEMS, items, 1),
            (MsgId.SCMD_HERO_LEVELINGUP, Hero(11_320), 40),
        ];
        // 42 frames in all: the two big collections once each and a single hero forty times.
        byte[][] frames = [.. traffic.SelectMany(part => Enumerable.Repeat(Frame.Build(part.Id, part.Body), part.Count))];
        var stream = frames.SelectMany(frame => frame).ToArray();
        // Bodies and ids are taken out beforehand, so that the second work below spends its time
        // on parsing alone.
        byte[][] bodies = [.. frames.Select(frame => frame[MsgHead.Size..])];
        MsgId[] ids = [.. frames.Select(frame => MsgHead.Read(frame).cmd_id)];

        // The handlers of both modules are empty, so they add nothing to the measured time.
        var client = new Client.Client([new Heroes(), new Items()]);
        var times = Report.Shortest(
            () =>
            {
                // TryCut moves the start of this sequence forward; a new one in each run begins
                // again at the first frame of the same bytes.
                var received = new ReadOnlySequence<byte>(stream);
                while (Frame.TryCut(ref received, out var frame)) client.OnReceiveMsg(new(frame));
                // Update belongs to the timed work, so that whatever the client leaves for it is
                // counted too.
                client.Update();
            },
            () =>
            {
                for (int i = 0; i < bodies.Length; i++)
                {
                    if (ids[i] == MsgId.SCMD_LOAD_HREO_DATA) Msg.HeroMsgCollect.Parser.ParseFrom(bodies[i]);
                    else if (ids[i] == MsgId.SCMD_ROLE_ITEMS) ItemCollect.Parser.ParseFrom(bodies[i]);
                    else Msg.HeroMsg.Parser.ParseFrom(bodies[i]);
                }
            });
        // The order of the works above: first the client, then the parser.
        var (through, alone) = (times[0], times[1]);
        Report.Line("received messages, cut and dispatched", $"{through:F3} ms",
            $"parsing alone {alone:F3} ms, ×{through / alone:F2}, goal ×1.1", through <= alone * 1.1);
    }

    static Msg.HeroMsg Hero(int id) => new()
    {
        Id = id, Level = 60, Exp = 12_345, Officer = 3, Star = 4, Rare = 5, Piece = 70, Camp = 2, Type = 1, Atype = 2, Wtype = 3,
        Equips = { 1_000_001, 1_000_002, 1_000_003, 1_000_004 },
        Totems = { 2_000_001, 2_000_002, 2_000_003 },
        SkillInfo = { Enumerable.Range(1, 6).Select(skill => new Msg.SkillInfo { SkillID = (id * 10) + skill, Lv = 60 }) },
        RelationInfo = { 1, 2, 3, 4 },
        Fighting = 123_456,
        Name = "趙雲",
    };

    sealed class Heroes : ModuleBase
    {
        protected override void Register()
        {
            On<Msg.HeroMsgCollect>(MsgId.SCMD_LOAD_HREO_DATA, (_, _) => { });
            On<Msg.HeroMsg>(MsgId.SCMD_HERO_LEVELINGUP, (_, _) => { });
        }
    }

    sealed class Items : ModuleBase
    {
        protected override void Register() => On<ItemCollect>(MsgId.SCMD_ROLE_ITEMS, (_, _) => { });
    }

    /// <summary>Signed-in players who each sell something at a steady pace: every request is a transaction.</summary>
    /// <param name="atWar">They all stand at the war map meanwhile, in the middle of a round.</param>
    public static async Task Crowd(int players, int perSecond, int seconds, bool atWar = false)
    {
        string folder = Directory.CreateTempSubdirectory("qingshi").FullName;
        var waits = new ConcurrentBag<double>();
        // Players sign up all at once and use GM commands, so the options must allow both. The
        // block ends before the folder is deleted, because the server has to be disposed first.
        await using (var server = await GameServer.Start(new()
        {
            DataFolder = folder, Tables = new JsonMgr(GameTables.Make().Read), Port = 0, GmCommands = true,
            NewAccountsAtOnce = players, SignInTime = TimeSpan.FromMinutes(5), Log = _ => { },
        }))
        {
            // All are signed in before anyone trades, so signing in is not part of the waits.
            var entered = await Task.WhenAll(Enumerable.Range(0, players).Select(n => Player.Enter(server.Game, $"player{n}")));
            if (atWar)
            {
                // Moves the clock to MidRound seconds after the next round begins: with a
                // beginning at 1000 and the time at 400, by 900 seconds. This comes before the
                // players enter the map.
                await server.Look(world =>
                    world.MoveTime(TimeSpan.FromSeconds(world.Round(RoundKind.War).NextBegins + MidRound - world.Time)));
                await Task.WhenAll(entered.Select((player, n) => player.GoToWar(camp: 1 + n % 3)));
            }
            await Task.WhenAll(entered.Select(player => player.Trade(perSecond, seconds, waits)));
        }
        Directory.Delete(folder, true);

        // The goal is held against the last of these, so a single slow answer among the 5000 of
        // the usual run is a miss.
        double[] sorted = [.. waits.Order()];
        Report.Line($"{players} players{(atWar ? " at war" : "")}, {perSecond} requests a second each",
            $"slowest answer {sorted[^1]:F1} ms, median {sorted[sorted.Length / 2]:F1} ms",
            $"{sorted.Length} answers, goal 100 ms", sorted[^1] <= 100);
    }

    const int Cloth = 60401, MidRound = 300, WarLevel = 30;

    sealed class Player(TcpClient socket)
    {
        /// <summary>
        /// One reader for the whole connection: bytes that arrive behind an answer stay in it for
        /// the next Ask.
        /// </summary>
        readonly PipeReader _input = PipeReader.Create(socket.GetStream());

        /// <summary>
        /// Registers, signs in, creates the role and asks for the cloth that Trade sells later.
        /// Each step waits for its answer before the next is sent.
        /// </summary>
        public static async Task<Player> Enter(IPEndPoint game, string name)
        {
            var socket = new TcpClient { NoDelay = true };
            await socket.ConnectAsync(game);
            var player = new Player(socket);
            var account = new Msg.EnterMsg { Name = name, Passwd = "secret" };
            await player.Ask(MsgId.SCMD_REG_SUCCEEDED, Frame.Build(MsgId.CCMD_ROLE_REG, account));
            await player.Ask(MsgId.SCMD_AUTH_SUCCEEDED, Frame.Build(MsgId.CCMD_ROLE_AUTH, account, param2: SignInNumber.SerialStep));
            await player.Ask(MsgId.SCMD_RESP_REG_CHARTER,
                Frame.Build(MsgId.CCMD_ROLE_REG_CHARTER, new Msg.RoleMsg { Nickname = name, HeadID = 10301 }));
            await player.Ask(MsgId.SCMD_GM_UPDATE_ROLE_BASE,
                Frame.Build(MsgId.CCMD_GM_REQUEST, new gmCmd { Param1 = 1, Param2 = Cloth, Param3 = 1000 }, 1002));
            return player;
        }

        public async Task GoToWar(int camp)
        {
            await Ask(MsgId.SCMD_RESP_CHANGE_CAMP, Frame.Build(MsgId.CCMD_CHANGE_CAMP, null, camp));
            await Ask(MsgId.SCMD_WAR_AWARD, Frame.Build(MsgId.CCMD_GM_REQUEST, new gmCmd { Param1 = 1, Param2 = WarLevel }, 1001));
            await Ask(MsgId.SCMD_WAR_OPEN, Frame.Build(MsgId.CCMD_WAR_REQUEST, null, (int)WarRequest.Enter));
        }

        public async Task Trade(int perSecond, int seconds, ConcurrentBag<double> waits)
        {
            // A random start within one interval, 0 to 199 ms at five a second, keeps the players
            // from asking in step.
            await Task.Delay(Random.Shared.Next(1000 / perSecond));
            // Ticks missed during a slow answer merge into one. The next request then follows at
            // once, but a player never has two under way, so the pace drops under load.
            using var pace = new PeriodicTimer(TimeSpan.FromSeconds(1.0 / perSecond));
            for (int i = 0; i < perSecond * seconds; i++)
            {
                long start = TimeProvider.System.GetTimestamp();
                await Ask(MsgId.SCMD_SALE_ITEM, Frame.Build(MsgId.CCMD_SALE_ITEM, null, Cloth, 0, 1));
                waits.Add(TimeProvider.System.GetElapsedTime(start).TotalMilliseconds);
                await pace.WaitForNextTickAsync();
            }
            socket.Dispose();
        }

        /// <summary>
        /// Frames other than the expected answer are dropped, so a player must not ask for two
        /// things at the same time.
        /// </summary>
        async Task Ask(MsgId answer, byte[] request)
        {
            await socket.GetStream().WriteAsync(request);
            while (true)
            {
                var received = (await _input.ReadAsync()).Buffer;
                bool answered = false;
                while (!answered && Frame.TryCut(ref received, out var frame)) answered = frame.Head.cmd_id == answer;
                // The first position is what was consumed, the second what was looked at. Without
                // an answer everything counts as looked at, so the next read waits for more bytes,
                // perhaps the rest of half a frame. With one, the remainder is offered again at
                // once.
                _input.AdvanceTo(received.Start, answered ? received.Start : received.End);
                if (answered) return;
            }
        }
    }
}
