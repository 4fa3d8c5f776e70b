using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

// Strengthening, advancing and wearing gear, its gems, tallies, books and horses.
partial class HeroModule
{
    const int StrengthenSound = 100609, AskToStrengthen = 58;

    /// <summary>The pieces for which a request waits that is answered by nothing but the pieces as they are then.</summary>
    long[] _awaited = [];

    /// <summary>The pieces that the last success was about; none for gems of the bag.</summary>
    public IReadOnlyCollection<long> Worked { get; private set; } = [];

    void RegisterGear()
    {
        OnList<Msg.EquipMsgCollect>(MsgId.SCMD_LOAD_EQUIP_DATA, ForgetGear, OnLoadEquipData);
        On<Msg.EquipMsg>(MsgId.SCMD_STRENGTHEN_EQUIP, StrengthenEquip);
        On<Msg.EquipMsg>(MsgId.SCMD_ADVANCED_EQUIP, AdvancedEquip);
        On<Msg.EquipCommon>(MsgId.SCMD_TAKE_EQIUP, OnTakeEquip);
        On<Msg.EquipCommon>(MsgId.SCMD_TAKEOFF_EQUIP, OnTakeOffEqiup);
        On<Msg.EquipMsgCollect>(MsgId.SCMD_EQUIP_DESTORY, OnEquipDestory);

        On<Msg.EquipMsg>(MsgId.SCMD_OPENING_DIAMOND, OpeningDiamond);
        On<Msg.EquipMsg>(MsgId.SCMD_TAKE_DIAMOND, OnTakeDiamond);
        On<Msg.EquipMsg>(MsgId.SCMD_TAKEOFF_DIAMOND, OnTakeOffDiamond);
        On<Msg.EquipMsg>(MsgId.SCMD_COMPOSE_ONE_DIAMOND, OnComposeOneDiamond);
        RegistEvent(MsgId.SCMD_COMPOSETARGET, OnComposeTragetDiamond);
        // Where a request without parameters has the same name, the delegate picks the handler.
        RegistEvent(MsgId.SCMD_COMPOSE_DIAMOND, new OnMsgDelegate(OnComposeAllDiamond));

        RegistEvent(MsgId.SCMD_COMPOSE_TOKEN, OnComposeToken);
        RegistEvent(MsgId.SCMD_STRENGTHEN_TOKEN, OnTokenGrow);
        RegistEvent(MsgId.SCMD_BOOK_STRENGTHEN, OnStrengthenBook);
        RegistEvent(MsgId.SCMD_HORSE_STRENGTHEN, OnStrengthenHorse);
        RegistEvent(MsgId.SCMD_BUY_BOOKITEMTWO, new OnMsgDelegate(OnBuyItemTwo));
        RegistEvent(MsgId.SCMD_BUY_FOODITEMTWO, new OnMsgDelegate(OnBuyFoodTwo));
        RegisterTotems();
    }

    public void StrengthenEquip(long ul, int mode) => SendPiece(MsgId.CCMD_STRENGTHEN_EQUIP, ul, mode);
    public void AdvancdeEquip(long ul, int aim) => SendPiece(MsgId.CCMD_ADVANCED_EQUIP, ul, aim);
    public void OnTakeEquip(int hero, long ul) => SendPiece(MsgId.CCMD_TAKE_EQIUP, ul, hero);
    public void OnTakeOffEqiup(long ul) => SendPiece(MsgId.CCMD_TAKEOFF_EQUIP, ul);
    public void OnComposeToken(int token) => SendPiece(MsgId.CCMD_COMPOSE_TOKEN, token);
    public void OnStrengthenBook(long ul, int mode) => SendPiece(MsgId.CCMD_BOOK_STRENGTHEN, ul, mode);
    public void OnStrengthenHorse(long ul, int mode) => SendPiece(MsgId.CCMD_HORSE_STRENGTHEN, ul, mode);
    public void OnBuyItemTwo() => Send(MsgId.CCMD_BUY_BOOKITEMTWO);
    public void OnBuyFoodTwo() => Send(MsgId.CCMD_BUY_FOODITEMTWO);

    public void OpeningDiamond(long equip) => SendGem(MsgId.CCMD_OPENING_DIAMOND, 0, equip);
    public void OnTakeDiamond(int gem, long equip) => SendGem(MsgId.CCMD_TAKE_DIAMOND, gem, equip);
    public void OnReplaceDiamond(int gem, long equip, int old) => SendGem(MsgId.CCMD_DIAMOND_REPLACE, gem, equip, old);
    public void OnTakeOffDiamond(int gem, long equip) => SendGem(MsgId.CCMD_TAKEOFF_DIAMOND, gem, equip);
    public void OnComposeOneDiamond(int gem, long equip) => SendGem(MsgId.CCMD_COMPOSE_ONE_DIAMOND, gem, equip);
    public void OnComposeTargetDiamond(int gem) => SendGem(MsgId.CCMD_COMPOSETARGET, gem, 0);
    public void OnComposeAllDiamond() => Send(MsgId.CCMD_COMPOSE_DIAMOND);

    /// <summary>Draws new lines for a piece: fine ones with type 1, paid with the item or else with gold.</summary>
    public void RandomWishEquip(long ul, int type, int item) => SendPiece(MsgId.CCMD_RANDOMWISH, ul, type, item, answerIsLoad: true);
    public void LockRandomWish(long ul, int index) => SendPiece(MsgId.CCMD_LOCKWISH, ul, index, answerIsLoad: true);
    public void OnReplaceRandomWish(long ul) => SendPiece(MsgId.CCMD_REPLACERANDOMWISH, ul, answerIsLoad: true);

    /// <summary>Why none of what a hero wears can be strengthened at any price; null if something can.</summary>
    public static string? WhyNotStrengthen(HeroData hero)
    {
        var forged = Forged(hero);
        return forged.Length == 0 ? "沒有穿戴可以強化的裝備。"
            : forged.All(piece => piece.IsHighest) ? Offers.TopLevel
            : forged.All(piece => piece.StrengthenLv >= Role.Instance.Level)
                ? JsonMgr.GetSingleton().Text(ErrorConst.裝備强化等級不得高於主公等級) : null;
    }

    /// <summary>What the next level of the weakest piece costs.</summary>
    public static Price Strengthening(HeroData hero) => new(ItemID.Cash,
        JsonMgr.GetSingleton().GetStrengthenSpendByID(Forged(hero).Min(piece => piece.StrengthenLv))?.spend ?? 0);

    public static bool CanStrengthen(HeroData hero) => WhyNotStrengthen(hero) == null && !Strengthening(hero).IsShort;

    static EquipData[] Forged(HeroData hero) => [.. (hero.GetEquip() ?? []).OfType<EquipData>().Where(piece => piece.Part.IsForged())];

    /// <summary>Strengthens all that a hero wears as far as the copper goes, once the player has seen what that costs.</summary>
    public void StrengthenEquip(int hero)
    {
        if (HeroMgr.Instance.GetHeroData(hero) is not { } wearer) return;
        if (WhyNotStrengthen(wearer) is { } why)
        {
            CanvasView.Instance.AddNotice(why, 0);
            return;
        }
        var forged = Forged(wearer);
        int[] levels = [.. forged.Select(piece => piece.StrengthenLv)];
        if (Shortage.LeadOn(Strengthening(wearer))) return;
        var steps = Crafts.Strengthening(JsonMgr.GetSingleton(), levels, Role.Instance.Level, Holdings.Of(ItemID.Cash)).ToArray();
        TipCtrl.Ask(AskToStrengthen, Strengthen, null, Util.Amount(steps.Sum(step => (long)step.Price)), steps.Length);

        void Strengthen()
        {
            _awaited = [.. forged.Select(piece => piece.Ul)];
            Send(MsgId.CCMD_STRENGTHEN_ONEKEY, hero);
        }
    }

    /// <summary>Feeds a tally or treasure. Each entry counts as often as its number says.</summary>
    public void OnTokenGrow(long token, IEnumerable<ItemData> food)
    {
        var units = food.SelectMany(item => Enumerable.Range(0, Math.Max(1, item.ItemNum))
            .Select(_ => new Item { ItemID = item.ItemId, ItemNum = 1, Ul = item.Ul }));
        Send(MsgId.CCMD_STRENGTHEN_TOKEN, new Msg.TokenGrowList { Id = token, List = { units } }, openWait: true);
    }

    void SendPiece(MsgId id, long ul, int subId = 0, int param2 = 0, bool answerIsLoad = false)
    {
        if (answerIsLoad) _awaited = [ul];
        Send(id, new Msg.EquipCommon { Ul = ul }, subId, param2: param2);
    }

    static void SendGem(MsgId id, int gem, long equip, int old = 0) => Send(id, new Item { ItemID = gem, ItemNum = old, Ul = equip });

    /// <summary>The pieces have come that a request was about. After a refusal they don't, and other gear is no answer.</summary>
    public void OnEquipUp()
    {
        Succeeded(_awaited);
        _awaited = [];
        Tell(EventConst.REFRESHRIGHT);
    }

    void Succeeded(params long[] pieces)
    {
        Worked = pieces;
        Tell(EventConst.UPSTRENGTHENVIEW, true);
    }

    void ForgetGear()
    {
        _awaited = [];
        EquipMgr.Instance.ForgetOwned();
        ItemMgr.Instance.ForgetHeld(gear: true);
    }

    void OnLoadEquipData(Msg.EquipMsgCollect body)
    {
        foreach (var msg in body.Equips) ParseEquip(msg);
        Tell(EventConst.EQUIPUP);
        if (body.Equips.Any(piece => _awaited.Contains(piece.Ul))) OnEquipUp();
    }

    void StrengthenEquip(Msg.EquipMsg body)
    {
        ParseEquip(body);
        PlaySound(StrengthenSound);
        Succeeded(body.Ul);
        Tell(EventConst.REFRESHRIGHT);
    }

    void AdvancedEquip(Msg.EquipMsg body)
    {
        ParseEquip(body);
        Succeeded(body.Ul);
        Tell(EventConst.REFRESHRIGHT);
        Tell(EventConst.HEROINFOCHANGE);
    }

    static void OpeningDiamond(Msg.EquipMsg body)
    {
        ParseEquip(body);
        Tell(EventConst.UPSTRENGTHENVIEW, false);
    }

    void OnTakeDiamond(Msg.EquipMsg body)
    {
        ParseEquip(body);
        Succeeded(body.Ul);
        Tell(EventConst.REFRESHRIGHT);
    }

    static void OnTakeOffDiamond(Msg.EquipMsg body)
    {
        ParseEquip(body);
        Tell(EventConst.UPSTRENGTHENVIEW, false);
        Tell(EventConst.REFRESHRIGHT);
    }

    void OnComposeOneDiamond(Msg.EquipMsg body)
    {
        ParseEquip(body);
        Tell(EventConst.COMPOSEDIAMOND);
        Succeeded(body.Ul);
    }

    static void OnComposeTragetDiamond() => Tell(EventConst.COMPOSEDIAMOND);

    void OnComposeAllDiamond(ServerMsgObj msg) => Succeeded();

    static void OnComposeToken() => Tell(EventConst.ONCOMPOSETOKEN);

    static void OnTokenGrow()
    {
        Tell(EventConst.TOKENGROW);
        Tell(EventConst.REFRESHLEFT);
        Tell(EventConst.REFRESHRIGHT);
    }

    static void OnStrengthenBook(ServerMsgObj msg) => Tell(EventConst.READBOOKEVENT, (int)msg.param1, (int)msg.param2);

    static void OnStrengthenHorse(ServerMsgObj msg) => Tell(EventConst.FEEDHORSEEVENT, (int)msg.param1, (int)msg.param2);

    static void OnBuyItemTwo(ServerMsgObj msg) => Tell(EventConst.READBOOKEVENT, 0, 0);

    static void OnBuyFoodTwo(ServerMsgObj msg) => Tell(EventConst.FEEDHORSEEVENT, 0, 0);

    static void OnTakeEquip(ServerMsgObj msg, Msg.EquipCommon body)
    {
        if (EquipMgr.Instance.GetEquipData(body.Ul) is not { } piece) return;
        if (msg.SubId != 0)
        {
            if (HeroMgr.Instance.GetHeroData((int)msg.SubId) is not { } hero) return;
            Wear(hero, piece, piece.Ul);
            piece.HeroId = hero.HeroId;
        }
        PutInBag(piece, 0);
    }

    static void OnTakeOffEqiup(Msg.EquipCommon body)
    {
        if (EquipMgr.Instance.GetEquipData(body.Ul) is not { } piece) return;
        if (HeroMgr.Instance.GetHeroData(piece.HeroId) is not { } hero) return;
        Wear(hero, piece, 0);
        piece.HeroId = 0;
        PutInBag(piece, 1);
    }

    static void Wear(HeroData hero, EquipData piece, long ul)
    {
        int slot = EquipMgr.PartToIndex(piece.Part);
        if ((uint)slot < (uint)(hero.Equips?.Length ?? 0)) hero.Equips![slot] = ul;
        hero.ClearEquipAttr();
        Tell(EventConst.REFRESHRIGHT);
    }

    static void PutInBag(EquipData piece, int count)
    {
        EquipMgr.Instance.AddEquip(piece);
        ItemMgr.Instance.UpdateItem(new(piece.EquipId, count, piece.Ul));
        Tell(EventConst.REFRESHLEFT);
        Tell(EventConst.HEROINFOCHANGE);
        RefreshPower();
    }

    static void OnEquipDestory(Msg.EquipMsgCollect body)
    {
        foreach (var msg in body.Equips)
        {
            EquipMgr.Instance.RemoveEquip(msg.Ul);
            ItemMgr.Instance.UpdateItem(new(msg.EquipID, 0, msg.Ul));
        }
        Tell(EventConst.DESTROYEQUIP);
    }

    // What nobody wears lies in the bag.
    static void ParseEquip(Msg.EquipMsg msg)
    {
        if (msg.EquipID == 0 || msg.Ul == 0) return;
        var piece = EquipMgr.Instance.GetEquipData(msg.Ul);
        if (piece == null) piece = new EquipData(msg);
        else
        {
            if (piece.StrengthenLv < msg.StrengthenLv) PlaySound(StrengthenSound);
            piece.SetData(msg);
        }
        if (!EquipMgr.Instance.AddEquip(piece)) return;
        if (piece.HeroId != 0) HeroMgr.Instance.GetHeroData(piece.HeroId)?.ClearEquipAttr();
        else ItemMgr.Instance.UpdateItem(new(piece.EquipId, 1, piece.Ul));
    }
}
