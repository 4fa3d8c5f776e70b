using JsonData;
using Qingshi.Protocol;
using Qingshi.Server.Core;
using Qingshi.Server.Heroes;
using Qingshi.Tables;

namespace Qingshi.Server.Consorts;

/// <summary>
/// The consorts. Each raises two attributes of all heroes. A cultivation proposes a higher value for one of them; only an
/// accepted one counts as a level, so whoever wants the caps asks again after a poor result.
/// </summary>
sealed class Terrace : Feature, IStrengthens
{
    const int HighestRarity = 5;

    [Kept("consorts")]
    internal sealed class State
    {
        public Dictionary<int, Favour> Favours { get; set; } = [];
        public int Unlocked { get; set; }
    }

    internal sealed record Favour(int Level = 0, int First = 0, int Second = 0, PeacockAttr? Proposed = null);

    protected internal override void Register(Requests requests)
    {
        var open = requests.From(GameFunction.Consorts);
        open.On(MsgId.CCMD_COPPERPEACOCK_CULTIVATE, Cultivate);
        open.On(MsgId.CCMD_COPPERPEACOCK_RESET, Reset);
    }

    protected internal override void AfterRecord(Player player) => SendAll(player);

    protected internal override void OnDeed(Player player, Deed deed)
    {
        if (deed.Kind == DeedKind.LevelReached && player.Part<State>().Unlocked != CountUnlocked(player)) SendAll(player);
    }

    public IEnumerable<KeyValuePair<Attr, float>> Consorts(Player player) => Rows(player).Where(row => IsUnlocked(player, row))
        .Select(row => Info(player, row)).SelectMany(info => new[] { info.Attr1, info.Attr2 })
        .Select(bonus => KeyValuePair.Create((Attr)bonus.AttrId, (float)bonus.Content));

    static void Cultivate(Call call)
    {
        var (player, row) = (call.Player, RowOf(call));
        var favour = FavourOf(player, row);
        Refusal.Unless(favour.Level < row.times && (favour.First < row.value1 || favour.Second < row.value2), ConsortRules.Fulfilled);
        if (call.SubId == ConsortRules.Accept) Change(player, row, Accepted(favour, row));
        else
        {
            PeacockAttr[] others = [.. Results(favour, row).Where(result => !result.Equals(favour.Proposed))];
            Refusal.Unless(others.Length > 0, ConsortRules.NothingElse);
            player.Take(ItemID.Gold, (long)call.World.Tables.Number(ConsortRules.CultivatePrice));
            player.Part<State>().Favours[row.beauty] = favour with { Proposed = call.World.Random.GetItems(others, 1)[0] };
        }
        call.Send(MsgId.SCMD_COPPERPEACOCK_CULTIVATE, Info(player, row));
    }

    /// <summary>
    /// What a cultivation may propose, each as likely. At a hundred per cent each time, her last level would bring both caps.
    /// </summary>
    static IEnumerable<PeacockAttr> Results(Favour favour, CopperPeacockData row) =>
        from bonus in new (int Id, int Now, int Cap)[]
        {
            (row.attribute1, favour.First, row.value1), (row.attribute2, favour.Second, row.value2),
        }
        where bonus.Now < bonus.Cap
        from percent in Enumerable.Range(row.least, row.most - row.least + 1)
        let gain = Math.Max(1, 2 * bonus.Cap * percent / 100 / row.times)
        select new PeacockAttr { AttrId = bonus.Id, Content = Math.Min(bonus.Now + gain, bonus.Cap) };

    static Favour Accepted(Favour favour, CopperPeacockData row)
    {
        var result = favour.Proposed ?? throw new Refusal(ConsortRules.NothingProposed);
        return result.AttrId == row.attribute1
            ? new(favour.Level + 1, result.Content, favour.Second)
            : new(favour.Level + 1, favour.First, result.Content);
    }

    static void Reset(Call call)
    {
        var (player, row) = (call.Player, RowOf(call));
        Refusal.Unless(FavourOf(player, row).Level > 0, "還沒有可以重置的加成。");
        player.Take(ItemID.Gold, (long)call.World.Tables.Number(ConsortRules.ResetPrice));
        Change(player, row, new());
        call.Send(MsgId.SCMD_COPPERPEACOCK_DATA, Info(player, row), ConsortRules.OneConsort);
    }

    static void Change(Player player, CopperPeacockData row, Favour favour)
    {
        player.Part<State>().Favours[row.beauty] = favour;
        Strength.Refresh(player);
    }

    static void SendAll(Player player)
    {
        player.Part<State>().Unlocked = CountUnlocked(player);
        player.Send(MsgId.SCMD_COPPERPEACOCK_DATA, new CopperPeacoc { Peacocks = { Rows(player).Select(row => Info(player, row)) } });
    }

    static PeacockInfo Info(Player player, CopperPeacockData row)
    {
        var favour = FavourOf(player, row);
        return new()
        {
            Id = (uint)row.beauty, Enable = IsUnlocked(player, row),
            RefNum = (uint)favour.Level, Rare = (uint)(HighestRarity * favour.Level / row.times),
            Attr1 = new() { AttrId = row.attribute1, Content = favour.First },
            Attr2 = new() { AttrId = row.attribute2, Content = favour.Second },
            Temp = favour.Proposed,
        };
    }

    static CopperPeacockData RowOf(Call call) =>
        call.World.Tables.GetCopperPeacockById(call.Param2) is { } row && IsUnlocked(call.Player, row)
            ? row : throw new Refusal("這位佳人還沒有來到銅雀臺。");

    static CopperPeacockData[] Rows(Player player) => player.World.Tables.GetCopperPeacockDataArray();

    static Favour FavourOf(Player player, CopperPeacockData row) => player.Part<State>().Favours.GetValueOrDefault(row.beauty) ?? new();

    static bool IsUnlocked(Player player, CopperPeacockData row) => player.Level >= row.condition_value;

    static int CountUnlocked(Player player) => Rows(player).Count(row => IsUnlocked(player, row));
}
