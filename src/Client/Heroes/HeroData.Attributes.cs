using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// What strengthens the hero. Each source is reckoned once and kept until whoever changes it clears it.
partial class HeroData
{
    AttrMap? heroAttr, officerAttr, rareAttr, nextRare, Peacockattr;
    Pro[]? equipAttr, relationAttr, stubAttr, totemAttr;

    /// <summary>All attributes, reckoned anew each time: read it once.</summary>
    public AttrMap AttrDic => ComputeAttr(Star);

    /// <summary>All attributes, as they are with so many stars.</summary>
    public AttrMap ComputeAttr(int star) => ComputeAttr(star, EquipAttr(), TotemAttr());

    /// <summary>His power if he wore this instead.</summary>
    public int PowerWith(IEnumerable<EquipData?> gear, IEnumerable<TotemData?> totems) =>
        HeroAttributes.FightPower(ComputeAttr(Star, AttrOf(gear), AttrOf(totems)), SkillLevel.Values.Sum());

    AttrMap ComputeAttr(int star, Pro[] gear, Pro[] totems) => new HeroStrength
    {
        Growth = StarGrow, Level = Level, Star = star, Inborn = HeroAttr(false), Rank = RareAttr(false), Post = OfficerAttr(),
        Consorts = GetPeacockattr(), Worn = [.. gear, .. RelationAttr(), .. StubAttr()], Totems = totems, Legion = CorpsAttr(),
    }.Sum();

    /// <summary>What he has by himself; with <paramref name="isOnlyShow"/> as a catalogue shows him, fresh from the tavern.</summary>
    public AttrMap HeroAttr(bool isOnlyShow) => isOnlyShow ? GetHeroWholeAttr() : heroAttr ??= HeroAttributes.Inborn(JsonData);

    public AttrMap GetHeroWholeAttr()
    {
        var shown = new AttrMap(HeroAttr(false));
        ReadOnlySpan<Attr> rates = [Attr.DodgeRate, Attr.BlockRate, Attr.FirmRate, Attr.HitRate, Attr.RoutRate, Attr.CritRate];
        foreach (var rate in rates) shown[rate] = 0;
        var growth = HeroAttributes.Growth(JsonData.leadpower, JsonData.power, JsonData.strategy, 1, StarGrow, JsonData.initstar);
        foreach (var (attr, value) in growth) shown[attr] = value;
        return shown;
    }

    public float GetHeroProperty(Attr attr) => HeroAttr(false).Of(attr);

    /// <summary>What his officer's rank gives, or the next one.</summary>
    public AttrMap RareAttr(bool next) => next ? nextRare ??= CalculateAttr(1) : rareAttr ??= CalculateAttr(0);

    public AttrMap CalculateAttr(int moveIndex) =>
        JsonMgr.GetSingleton().GetOfficerProByID(HeroId) is { } row ? HeroAttributes.Rank(row, Rare + moveIndex) : [];

    public AttrMap OfficerAttr() => officerAttr ??= HeroAttributes.Post(JsonMgr.GetSingleton().GetOfficerByID(Officer));

    public Pro[] EquipAttr() => equipAttr ??= AttrOf(GetEquip() ?? []);

    public Pro[] RelationAttr() =>
        relationAttr ??= [.. Relations.SelectMany(ul => EquipMgr.Instance.GetEquipData(ul)?.Attribute ?? [])];

    public Pro[] StubAttr() => stubAttr ??= [.. HeroAttributes.Formation(JsonMgr.GetSingleton(), Role.Instance.GetStubCnt())];

    public Pro[] TotemAttr() => totemAttr ??= AttrOf(GetTotem() ?? []);

    static Pro[] AttrOf(IEnumerable<EquipData?> gear) => [.. gear.SelectMany(piece => piece?.AllAttributes ?? [])];

    static Pro[] AttrOf(IEnumerable<TotemData?> totems) => [.. totems.SelectMany(totem => totem?.GetAttribute(totem.Level) ?? [])];

    public IEnumerable<Pro> CorpsAttr() =>
        HeroMgr.Strengtheners.SelectMany(other => HeroAttributes.Legion(JsonMgr.GetSingleton(), other.Donations));

    public AttrMap GetPeacockattr()
    {
        if (Peacockattr != null) return Peacockattr;
        Peacockattr = [];
        foreach (var other in HeroMgr.Strengtheners) Peacockattr.Plus(other.Consorts);
        return Peacockattr;
    }

    public void ClearHeroAttr() => heroAttr = null;
    public void ClearOfficerAttr() => officerAttr = null;

    /// <summary>Bonds are records among the gear, so they go with it.</summary>
    public void ClearEquipAttr() => equipAttr = relationAttr = null;
    public void ClearRelationAttr() => relationAttr = null;
    public void ClearStubAttr() => stubAttr = null;
    public void ClearTotemAttr() => totemAttr = null;
    public void ClearPeacockattr() => Peacockattr = null;
}
