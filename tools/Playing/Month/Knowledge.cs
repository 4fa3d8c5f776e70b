using Qingshi.Protocol;

namespace Qingshi.Playing.Month;

/// <summary>What the server has told since the player signed in. Beside the tables, he knows nothing else.</summary>
sealed class Knowledge(Func<long> time)
{
    const int PeakCoin = 71010;

    readonly Dictionary<int, long> _goods = [];
    readonly Dictionary<MsgId, (Frame Frame, long Time)> _latest = [];
    readonly HashSet<string> _seen = [];

    public Msg.RoleMsg Role { get; private set; } = new();
    public Msg.StubMsg LineUps { get; private set; } = new();
    public chapter_list Campaign { get; private set; } = new();

    /// <summary>Also those of whom he has only pieces.</summary>
    public Dictionary<int, Msg.HeroMsg> Heroes { get; } = [];

    /// <summary>Also the records of bonds, which are filed with the gear.</summary>
    public Dictionary<long, Msg.EquipMsg> Gear { get; } = [];

    public Dictionary<long, Msg.TotemMsg> Totems { get; } = [];
    public Dictionary<int, mail_data> Mails { get; } = [];
    public IEnumerable<Msg.HeroMsg> Owned => Heroes.Values.Where(hero => hero.Lock == 1);
    public IEnumerable<int> Goods => _goods.Keys;

    /// <summary>Counts the news that change how the heroes fight.</summary>
    public int Changes { get; private set; }

    /// <summary>Gold includes the bound gold, gear what is worn, and a hero's id stands for his pieces.</summary>
    public long Count(int item) => item switch
    {
        (int)ItemID.Gold or (int)ItemID.LockedGold => Stock((int)ItemID.Gold) + Stock((int)ItemID.LockedGold),
        (int)ItemID.PeakArena => Stock(PeakCoin),
        _ => Heroes.GetValueOrDefault(item)?.Piece ?? Stock(item) + Gear.Values.Count(piece => piece.EquipID == item),
    };

    public long Count(ItemID item) => Count((int)item);

    /// <summary>The last message of a kind that tells a whole state each time; an empty one before the first.</summary>
    public Frame Latest(MsgId id) => _latest.GetValueOrDefault(id).Frame;

    public long SecondsSince(MsgId id) => time() - _latest[id].Time;

    /// <summary>True once in a sitting, for what is told at sign-in only.</summary>
    public bool FirstSinceSignIn(string matter) => _seen.Add(matter);

    public void Hear(Frame frame)
    {
        var head = frame.Head;
        _latest[head.cmd_id] = (frame, time());
        switch (head.cmd_id)
        {
            case MsgId.SCMD_AUTH_SUCCEEDED or MsgId.SCMD_RESP_REG_CHARTER or MsgId.SCMD_ROLE_UPDATE:
                Role = frame.Read<Msg.RoleMsg>();
                foreach (var item in Enum.GetValues<ItemID>().Where(item => Purse.Holds((int)item)))
                    _goods[(int)item] = Purse.Get(Role, item);
                break;
            case MsgId.SCMD_ROLE_MONEY_CHANGE when head.sub_id == (uint)ItemID.Cash:
                _goods[(int)ItemID.Cash] = frame.Read<Msg.EquipCommon>().Ul;
                break;
            case MsgId.SCMD_ROLE_MONEY_CHANGE or MsgId.SCMD_ITEM_CHANGE when head.sub_id != 0:
                _goods[(int)head.sub_id] = head.param2;
                break;
            case MsgId.SCMD_ROLE_ITEMS or MsgId.SCMD_ITEM_CHANGE:
                foreach (var item in frame.Read<ItemCollect>().Items) _goods[item.ItemID] = item.ItemNum;
                break;
            case MsgId.SCMD_ROLE_FORMATION:
                var (places, told) = (LineUps.Poss, frame.Read<Msg.StubMsg>());
                if (told.Poss.Count == 0) told.Poss.Add(places);
                (LineUps, Changes) = (told, Changes + 1);
                break;
            case MsgId.SCMD_RESP_BUY_FORMAT_POS: LineUps.Poss.Add((int)head.sub_id); break;
            case MsgId.SCMD_STUB_EXT_CHANGE: Changes++; break;
            case MsgId.ECMD_BATTLE_ECTYPE: Campaign = frame.Read<chapter_list>(); break;
            case MsgId.SCMD_MAIL_SYNC:
                foreach (var mail in frame.Read<mail_list>().Items) Mails[mail.MailId] = mail;
                break;
            case MsgId.SCMD_MAIL_DELETE or MsgId.SCMD_MAIL_REPLACED: Mails.Remove((int)head.sub_id); break;
            default:
                HearOfHeroes(frame);
                HearOfGear(frame);
                break;
        }
    }

    long Stock(int item) => _goods.GetValueOrDefault(item);

    void HearOfHeroes(Frame frame)
    {
        switch (frame.Head.cmd_id)
        {
            case MsgId.SCMD_LOAD_HREO_DATA: Know(frame.Read<Msg.HeroMsgCollect>().Heros); break;
            case MsgId.SCMD_TAKE_OFFICER: Know(frame.Read<Msg.HeroOfficerCollect>().Heros); break;
            case MsgId.SCMD_UNLOCK_HERO or MsgId.SCMD_HERO_LEVELINGUP or MsgId.SCMD_HERO_STARUP or MsgId.SCMD_UP_HERO_RARE
                or MsgId.SCMD_RELATION_LIVE:
                Know([frame.Read<Msg.HeroMsg>()]);
                break;
            case MsgId.SCMD_UP_SKILL:
                var raised = frame.Read<Msg.SkillInfo>();
                Heroes[(int)frame.Head.sub_id].SkillInfo.Single(skill => skill.SkillID == raised.SkillID).Lv = raised.Lv;
                break;
            case MsgId.SCMD_HEROFIGHTING:
                foreach (var (id, power) in frame.Read<Msg.HeroFighting>().FightingMap) Heroes.GetValueOrDefault(id)?.Fighting = power;
                Changes++;
                break;
        }
    }

    void HearOfGear(Frame frame)
    {
        switch (frame.Head.cmd_id)
        {
            case MsgId.SCMD_LOAD_EQUIP_DATA: Know(frame.Read<Msg.EquipMsgCollect>().Equips); break;
            case MsgId.SCMD_STRENGTHEN_EQUIP or MsgId.SCMD_ADVANCED_EQUIP or MsgId.SCMD_OPENING_DIAMOND or MsgId.SCMD_TAKE_DIAMOND
                or MsgId.SCMD_COMPOSE_ONE_DIAMOND:
                Know([frame.Read<Msg.EquipMsg>()]);
                break;
            case MsgId.SCMD_EQUIP_DESTORY:
                foreach (var piece in frame.Read<Msg.EquipMsgCollect>().Equips) Gear.Remove(piece.Ul);
                break;
            case MsgId.SCMD_TAKE_EQIUP: Gear[frame.Read<Msg.EquipCommon>().Ul].HeroID = (int)frame.Head.sub_id; break;
            case MsgId.SCMD_TAKEOFF_EQUIP: Gear[frame.Read<Msg.EquipCommon>().Ul].HeroID = 0; break;
            case MsgId.SCMD_LOAD_TOTEM_DATA or MsgId.SCMD_BUY_TOTEM or MsgId.SCMD_COMPOSE_TOTEM:
                Know(frame.Read<Msg.TotemMsgCollect>().Totems);
                break;
            case MsgId.SCMD_TAKE_TOTEM or MsgId.SCMD_TAKEOFF_TOTEM: Know([frame.Read<Msg.TotemMsg>()]); break;
        }
    }

    void Know(IEnumerable<Msg.HeroMsg> heroes)
    {
        foreach (var hero in heroes) Heroes[hero.Id] = hero;
    }

    void Know(IEnumerable<Msg.EquipMsg> pieces)
    {
        foreach (var piece in pieces) Gear[piece.Ul] = piece;
    }

    void Know(IEnumerable<Msg.TotemMsg> totems)
    {
        foreach (var totem in totems) Totems[totem.Ul] = totem;
    }
}
