using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// Taking and leaving seats.
partial class DeputyHeroMgr
{
    const int WarState = 2;

    /// <summary>Takes over the seats of a kind of fight, from the server or for it. Nothing is sent before seats are open.</summary>
    public void UpdatelieutenantData(StubType type, List<LieutenantData> data, bool issend)
    {
        if (issend && Role.Instance.Level < OpenUILeve) return;
        LieutenantData[type] = data;
        if (issend) SendLieutenantData(type);
    }

    /// <summary>The seats as the server has them.</summary>
    public void Sync(LieutenantMsg msg)
    {
        foreach (var type in Enum.GetValues<StubType>())
            if (Field(msg, type) is { } seats) UpdatelieutenantData(type, [.. seats], issend: false);
    }

    /// <summary>Puts a hero into a seat of another.</summary>
    /// <param name="that">0 the first seat, 1 the second, else the one in which the lieutenant sits is emptied.</param>
    /// <param name="ischange">The lieutenant gives his seat to <paramref name="_deputyid"/>.</param>
    /// <param name="issend">The caller sends the change himself.</param>
    public void UpdateDeputy(int that, StubType type, int headId, int deputyid, bool ischange, int _deputyid, bool issend)
    {
        var list = GetIieutenantData(type);
        foreach (var seats in list.FindAll(seats => seats.HeroId == headId))
        {
            var (first, hero) = ischange ? (seats.DeputyId == deputyid, _deputyid)
                : that is 0 or 1 ? (that == 0, deputyid)
                : (seats.DeputyId == deputyid, 0);
            if (first) seats.DeputyId = hero;
            else seats.Deputy1Id = hero;
        }
        if (!issend) UpdatelieutenantData(type, list, true);
    }

    public void RelieveAll(StubType type)
    {
        var list = GetIieutenantData(type);
        foreach (var seats in list) seats.DeputyId = seats.Deputy1Id = 0;
        UpdatelieutenantData(type, list, true);
    }

    /// <summary>The line-up has changed: who stays keeps his lieutenants, those of the others are free again.</summary>
    public void RelieveDeputy(StubType type, bool issend, IEnumerable<(int Slot, int Hero)>? keys = null)
    {
        var seats = from head in keys ?? Role.Instance.GetStubData(type)
                    let old = GetDeputyID(type, head.Hero)
                    select new LieutenantData { HeroId = head.Hero, DeputyId = old[0], Deputy1Id = old[1] };
        UpdatelieutenantData(type, [.. seats], issend);
    }

    /// <summary>Fills the empty seats with the strongest free heroes, of the same class where there are any.</summary>
    public void Automatic(StubType type)
    {
        if (!isAddDeputy(type)) return;
        var heads = Role.Instance.GetStubData(type);
        foreach (var (_, id) in heads)
        {
            if (HeroMgr.Instance.GetHeroData(id) is not { } head) continue;
            var seats = GetDeputyID(type, id);
            for (int seat = 0; seat < 2; seat++)
            {
                if (seats[seat] != 0 || head.Level < (seat == 0 ? OpenUILeve : OpenUILeve2)) continue;
                UpdateDeputy(seat, type, id, GetAutomaticDeputyID(type, head.JsonData.type), false, 0, issend: true);
            }
        }
        if (heads.Count > 0) SendLieutenantData(type);
    }

    /// <summary>The owned heroes who neither lead nor serve: those of one class, or all.</summary>
    List<HeroData> GetHerooutOutType(StubType type, int? heroClass) => HeroMgr.Instance.UnLockHero
        .FindAll(hero => isDeputy(type, hero.HeroId) == -1 && (heroClass == null || hero.JsonData.type == heroClass));

    static IEnumerable<HeroData> HeadAttrSort(List<HeroData> heroes, Attr attr) =>
        heroes.OrderByDescending(hero => hero.AttrDic.Of(attr)).ThenBy(hero => hero.HeroId);

    int GetAutomaticDeputyID(StubType type, int heroClass)
    {
        var free = GetHerooutOutType(type, heroClass) is { Count: > 0 } same ? same : GetHerooutOutType(type, null);
        var key = (HeroType)heroClass switch
        {
            HeroType.Warrior or HeroType.Shooter => Attr.Atk,
            HeroType.Assist or HeroType.Adviser => Attr.Matk,
            _ => Attr.MaxHp,
        };
        return HeadAttrSort(free, key).FirstOrDefault()?.HeroId ?? 0;
    }

    /// <summary>Sends the seats of all kinds of fight.</summary>
    public void SendLieutenantData(StubType type)
    {
        var client = Client.GetSiongleton();
        client.Send(MsgId.CCMD_STUB_EXT_CHANGE, Describe(), param1: Role.Instance.RoleId, openWait: true);
        ZEventSystem.Dispatch(EventConst.HEROFIGHTING);
        // The state of the country war shows the line-up's power.
        if (type == StubType.War) client.Send(MsgId.CCMD_WAR_REQUEST, subId: WarState);
    }

    /// <summary>The seats of all kinds of fight, for the server.</summary>
    public LieutenantMsg Describe()
    {
        var msg = new LieutenantMsg();
        foreach (var (kind, seats) in LieutenantData) Field(msg, kind)?.Add(seats);
        return msg;
    }

    static Google.Protobuf.Collections.RepeatedField<LieutenantData>? Field(LieutenantMsg msg, StubType type) => type switch
    {
        StubType.PVE => msg.Pve,
        StubType.War => msg.War,
        StubType.PVPDefend => msg.Pvpdefend,
        StubType.March => msg.March,
        StubType.SevenStar => msg.SevenStar,
        StubType.CORPS_ROB => msg.CorspRob,
        _ => null,
    };
}
