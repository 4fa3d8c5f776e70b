using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Formations;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Legions;

/// <summary>One city that pays every member of the legion that holds it. Another declares an attack, both sign up, duels decide.</summary>
sealed partial class CityContest(JsonMgr tables) : Feature
{
    const int LogLines = 30;

    protected internal override void Register(Requests requests)
    {
        requests.On(MsgId.CCMD_CORPS_RES_BATTLE, Look);
        requests.On(MsgId.CCMD_CORPS_ROB_ATTACK, Attack);
        requests.On<Msg.OnCorpsRobSignUp>(MsgId.CCMD_CORPS_ROB_SIGNUP, SignUp);
        requests.On<Msg.OnCorpsRobSignUp>(MsgId.CCMD_CORPS_RC_STUB, SignUp);
        requests.On(MsgId.CCMD_CORPS_RC_AWARD, Collect);
        requests.On(MsgId.CCMD_CORPS_ROB_DETAIL, ShowSignUps);
        requests.On(MsgId.CCMD_CORPS_ROB_RECORD, ShowRecord);
    }

    public static void Occupy(World world, Legion? legion)
    {
        var city = world.Part<City>();
        (city.Holder, city.HeldSince) = (legion?.Id ?? 0, legion == null ? 0 : world.Time);
        city.Collected.Clear();
    }

    /// <summary>A legion that damage has taken can't fight to the end of its war.</summary>
    internal static void Mend(World world, List<Legion> legions)
    {
        var city = world.Part<City>();
        if (city.Phase != ContestPhase.Peace && !legions.Exists(legion => legion.Id == city.Attacker)) city.MakePeace();
    }

    public static void Show(Player player)
    {
        var (world, holder) = (player.World, player.World.Legion(player.World.Part<City>().Holder));
        var city = world.Part<City>();
        var told = new Msg.CorpsRob
        {
            CorpsId = city.Holder, CorpsName = holder?.Name ?? LegionRules.CityIsFree,
            FlagId = (uint)(holder?.Flag ?? LegionRules.NeutralFlag),
            State = (uint)city.Phase, OccupyTime = (ulong)city.HeldSince, SignupTime = (ulong)city.Declared, AttackId = city.Attacker,
            Logs = { city.Log },
        };
        if (holder?.Find(player.Id) is { } me) told.OnwerList.Add(new Msg.OnwerInfo { Onwer = me.Id, GetTime = city.ShareSince(me) });
        player.Send(MsgId.SCMD_CORPS_RES_BATTLE, told, param1: city.SignedUp.Contains(player.Id) ? 1u : 0);
    }

    /// <summary>A member goes: he won't fight, and takes his share along.</summary>
    public static void Dismiss(World world, Legion legion, Member member)
    {
        if (world.Part<City>().SignedUp.Remove(member.Id)) ShowSignUps(world);
        if (world.Part<City>().Holder == legion.Id && Uncollected(world, member) is { Length: > 0 } share)
            world.Find(member.Id)?.Mail(MailKind.Award, "城池收益", "這是你在城中還沒領取的收益。", share);
    }

    /// <summary>The legion is no more.</summary>
    public static void Forget(World world, Legion legion)
    {
        var city = world.Part<City>();
        if (legion.Id != city.Holder && legion.Id != city.Attacker) return;
        string words = $"「{legion.Name}」解散，撤走了兵馬。";
        if (legion.Id == city.Holder) Occupy(world, null);
        else
        {
            foreach (var player in city.SignedUp.Select(world.Find).OfType<Player>()) Report(player, words);
            city.MakePeace();
        }
        Proclaim(world, words);
    }

    /// <summary>How it ended, to somebody who may look elsewhere.</summary>
    static void Report(Player player, string words, string advice = "", IEnumerable<(int, long)>? gifts = null)
    {
        player.Tell(words);
        player.Report("城池爭奪", words + advice, sender: Senders.Scout, gifts);
    }

    static void Proclaim(World world, string words)
    {
        var log = world.Part<City>().Log;
        log.Insert(0, $"{world.Now:M月d日 HH:mm}　{words}");
        if (log.Count > LogLines) log.RemoveAt(LogLines);
        ShowToAll(world);
    }

    static void ShowToAll(World world)
    {
        foreach (var player in world.Online.Where(player => player.Legion() != null).ToArray()) Show(player);
    }

    static void Look(Call call)
    {
        call.AsMember();
        Show(call.Player);
    }

    static void Attack(Call call)
    {
        var (legion, city) = (call.AsCommander(), call.World.Part<City>());
        Refusal.Unless(city.Holder != legion.Id, "城池已經是你們的了。");
        Refusal.Unless(city.Phase == ContestPhase.Peace, ErrorConst.已有軍團出兵);
        Refusal.Unless(call.World.AttacksLeft(legion) > 0, ErrorConst.軍團出征次數已用完);
        Declare(call.World, legion, call.Player);
    }

    /// <summary>Signing up again only changes the line-up.</summary>
    static void SignUp(Call call, Msg.OnCorpsRobSignUp wish)
    {
        var (legion, city) = (call.AsMember().Legion, call.World.Part<City>());
        Refusal.Unless(city.Phase == ContestPhase.SignUp, "現在不是報名的時候。");
        Refusal.Unless(legion.Id == city.Holder || legion.Id == city.Attacker, "你的軍團沒有參加這一仗。");
        Refusal.Unless(wish.StubInfo?.Rc.Count > 0, ErrorConst.最小武將上陣數量提示);
        call.Send(MsgId.SCMD_RESP_SAVE_FORMATION);
        Formation.Save(call.Player, wish.StubInfo!);
        if (wish.LieutenantInfo != null) Lieutenants.Seat(call.Player, wish.LieutenantInfo);
        call.Send(MsgId.SCMD_CORPS_ROB_SIGNUP, param1: 1);
        if (city.SignedUp.Contains(call.Player.Id)) return;
        city.SignedUp.Add(call.Player.Id);
        ShowSignUps(call.World);
    }

    void Collect(Call call)
    {
        var (world, (legion, me), city) = (call.World, call.AsMember(), call.World.Part<City>());
        Refusal.Unless(city.Holder == legion.Id, "城池不在你的軍團手裡。");
        Refusal.Unless(city.Phase != ContestPhase.Battle, "交戰中，打完再來領取。");
        long gathering = world.Time - city.ShareSince(me);
        Refusal.Unless(gathering >= tables.IncomeSeconds(), "收益還沒有入庫。");
        call.Player.Reward(Share(world, me));
        city.Collected[me.Id] = world.Time - gathering % tables.IncomeSeconds();
        call.Send(MsgId.SCMD_CORPS_RC_AWARD, new Msg.OnwerInfo { Onwer = me.Id, GetTime = city.Collected[me.Id] });
    }

    static (int Item, int Count)[] Share(World world, Member member)
    {
        long gathering = world.Time - world.Part<City>().ShareSince(member);
        return [.. world.Tables.GetCorpsRob().Select(good => (good.item, world.Tables.Income(good, gathering)))];
    }

    static (int, long)[] Uncollected(World world, Member member) =>
        [.. Share(world, member).Where(good => good.Count > 0).Select(good => (good.Item, (long)good.Count))];

    static void ShowSignUps(Call call)
    {
        call.AsMember();
        Refusal.Unless(call.World.Part<City>().Phase != ContestPhase.Peace, "眼下沒有戰事。");
        call.Send(MsgId.SCMD_CORPS_ROB_DETAIL, SignUps(call.World));
    }

    /// <summary>Both sides see who will fight.</summary>
    static void ShowSignUps(World world)
    {
        foreach (var legion in Sides(world)) world.Tell(legion, MsgId.SCMD_CORPS_ROB_NEWS, SignUps(world));
    }

    static IEnumerable<Legion> Sides(World world) =>
        new[] { world.Legion(world.Part<City>().Attacker), world.Legion(world.Part<City>().Holder) }.OfType<Legion>();

    static Msg.SignUpData SignUps(World world)
    {
        var city = world.Part<City>();
        return new() { ObjList = { Side(city.Holder), Side(city.Attacker) } };

        Msg.SignUpCorpsObj Side(int id) => world.Legion(id) is not { } legion
            ? new() { Nickname = LegionRules.NoDefenders, Ensign = LegionRules.NeutralFlag }
            : new() { CorpsId = id, Nickname = legion.Name, Ensign = (uint)legion.Flag, ObjList = { Host(world, legion).Select(Face) } };

        static Msg.SignUpPlayerObj Face(IContender who) =>
            new() { Uid = who.Id, Name = who.Name, Lv = who.Level, Face = (uint)who.HeadId, Frame = (uint)who.FrameId };
    }

    static void ShowRecord(Call call)
    {
        call.AsMember();
        call.Send(MsgId.SCMD_CORPS_ROB_RECORD, call.World.Part<LastBattle>().Record ?? throw new Refusal("這座城還沒有打過仗。"));
    }

    [Kept("legion.city")]
    sealed class City
    {
        public int Holder { get; set; }
        public long HeldSince { get; set; }
        public Dictionary<uint, long> Collected { get; } = [];

        public ContestPhase Phase { get; set; }
        public int Attacker { get; set; }
        public long Declared { get; set; }

        /// <summary>Of both sides, first come first.</summary>
        public List<uint> SignedUp { get; } = [];

        /// <summary>The last round in which the computer's legions considered an attack.</summary>
        public long Round { get; set; }

        /// <summary>The newest first.</summary>
        public List<string> Log { get; } = [];

        public long ShareSince(Member member) => Math.Max(Math.Max(HeldSince, member.Joined), Collected.GetValueOrDefault(member.Id));

        public void MakePeace()
        {
            (Phase, Attacker, Declared) = (ContestPhase.Peace, 0, 0);
            SignedUp.Clear();
        }
    }

    [Kept("legion.battle")]
    sealed class LastBattle
    {
        public Msg.CorpsRobRecord? Record { get; set; }
    }
}
