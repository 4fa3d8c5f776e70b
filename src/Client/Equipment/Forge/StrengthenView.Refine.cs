using Qingshi.Client.Heroes;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Equipment;

// The tab on which the random lines of a piece are drawn anew.
partial class StrengthenView
{
    const int RefiningRules = 1023, ReplaceSound = 100611, ReplaceQuestion = 72, GiveUpQuestion = 73;

    RowPool<WishLine> _wishes = null!;

    /// <summary>The word for the request that is under way; the answers all look alike.</summary>
    string _refined = "";

    RandomWish[] Wishes => Equip?.wishs ?? [];

    bool HasFreeLine => Wishes.Any(line => line.isLock != Crafts.LockedLine);

    void CreateRefine()
    {
        _wishes = new(wish);
        rule_btn.Clicked = () => ArenaRuleCtrl.Open(RefiningRules);
        replace_btn.Clicked = AskToReplace;
        random_btn.Clicked = () => AskToRefine(fine: false);
        finerandom_btn.Clicked = () => AskToRefine(fine: true);
    }

    void SetRandomView()
    {
        var offered = Equip?.tempWishs ?? [];
        _wishes.Show(Wishes.Index(), (row, line) =>
            row.Show(line.Index, line.Item, line.Index < offered.Length ? offered[line.Index] : null, () => Lock(line.Index)));
        refine_txt.Text = Wishes.Length == 0 ? Tables.Text(ErrorConst.開啟洗練功能提示)
            : offered.Length == 0 ? "勾選的屬性會被鎖住，洗煉時不變。" : "滿意就替換；再洗一次，這些新屬性便會作廢。";
        string? end = Wishes.Length == 0 ? Tables.Text(ErrorConst.開啟洗練功能提示) : null;
        random_btn.Offer(end, ShowPrice(randomspend, fine: false));
        finerandom_btn.Offer(end, ShowPrice(detailspend, fine: true));
        random_btn.Hindrance ??= HasFreeLine ? null : Tables.Text(ErrorConst.最多只能鎖定兩條内容);
        finerandom_btn.Hindrance = random_btn.Hindrance;
        replace_btn.Hindrance = offered.Length > 0 ? null : "洗煉出新的屬性，才能替換。";
    }

    long RefinePrice(bool stones, bool fine) => Crafts.RefinePrice(Tables, Wishes.Select(line => line.isLock), stones, fine);

    bool StonesPay(bool fine) => Role.Instance.WashItem >= RefinePrice(stones: true, fine);

    Price PriceNow(bool fine) => StonesPay(fine)
        ? new(ItemID.WashItem, RefinePrice(stones: true, fine)) : new(ItemID.LockedGold, RefinePrice(stones: false, fine));

    Price ShowPrice(PriceLine line, bool fine)
    {
        var price = PriceNow(fine);
        return line.Show(price.Item, price.Amount) with { IsAsked = GivenUp != "" };
    }

    /// <summary>The orange lines on offer, which refining once more gives up. None when the piece is as fine as the offer.</summary>
    string GivenUp => Equip?.tempWishs is { } offered && Fineness(offered) > Fineness(Wishes) ? Finest(offered, Wishes) : "";

    static int Fineness(IEnumerable<RandomWish> lines) => lines.Sum(line => line.Fineness);

    /// <summary>The finest of the lines that go, where nothing as fine stays in their place; "" when nobody would miss any.</summary>
    string Finest(IEnumerable<RandomWish> going, IEnumerable<RandomWish> staying)
    {
        string[] missed = [.. going.Zip(staying, Wishes)
            .Where(line => line.Third.isLock != Crafts.LockedLine && line.First.Fineness > line.Second.Fineness)
            .Select(line => GearText.Line(line.First.wish))];
        return missed.Length == 0 ? "" : "橙色的" + string.Join('、', missed);
    }

    void AskToRefine(bool fine)
    {
        var price = PriceNow(fine);
        if (GivenUp == "") Refine(fine);
        else TipCtrl.Ask(GiveUpQuestion, () => Refine(fine), null, GivenUp, price.Amount, price.Currency);
    }

    void Refine(bool fine)
    {
        string kind = fine ? "精洗" : "洗练";
        AnalyzeMgr.Instance.OnPlayerPurchase(fine ? "装备精洗" : "装备洗炼", 1, (int)RefinePrice(stones: false, fine));
        AnalyzeMgr.Instance.Record($"{kind}VIP分布", ($"VIP{Role.Instance.Vip}{kind}", 1));
        _refined = "洗煉完成";
        Module.RandomWishEquip(EquipID, fine ? 1 : 0, StonesPay(fine) ? (int)ItemID.WashItem : 0);
    }

    void Lock(int index)
    {
        _refined = "";
        Module.LockRandomWish(EquipID, index);
    }

    void AskToReplace()
    {
        if (Equip is not { } piece) return;
        string finest = Finest(piece.wishs, piece.tempWishs);
        string[] losses = [finest == "" ? "" : $"會失去{finest}", WeakerWearer(piece)];
        string told = string.Join("，\n", losses.Where(loss => loss != ""));
        if (told == "") Replace();
        else TipCtrl.Ask(ReplaceQuestion, Replace, null, told);
    }

    /// <summary>How much weaker the new lines make who wears the piece; "" for a loss that nobody minds.</summary>
    static string WeakerWearer(EquipData piece)
    {
        if (HeroMgr.Instance.GetHeroData(piece.HeroId) is not { } hero) return "";
        var refined = new EquipData(piece.ToMsg()) { wishs = piece.Refined };
        int then = hero.PowerWith((hero.GetEquip() ?? []).Select(worn => worn == piece ? refined : worn), hero.GetTotem() ?? []);
        return OneKey.IsMissed(hero, then)
            ? $"{hero.JsonData.name}的戰力會從 {Util.Amount(hero.FightPower)} 降到 {Util.Amount(then)}" : "";
    }

    void Replace()
    {
        _refined = "替換成功";
        SoundMgr.Instance.PlaySound(ReplaceSound);
        Module.OnReplaceRandomWish(EquipID);
    }
}

/// <summary>A random line with its lock, beside the one that was drawn for it.</summary>
public sealed class WishLine : WishLineBase
{
    public void Show(int index, RandomWish line, RandomWish? offered, Action lockClicked)
    {
        Node.Name = $"{index}";
        Write(oldattr_txt, max_obj, line);
        Write(newattr_txt, newmax_obj, offered);
        bool locked = line.isLock == Crafts.LockedLine;
        lock_tog.Node.Active = line.isLock != 0;
        lock_tog.SetSilently(locked);
        // The server decides: the box changes with its answer.
        lock_tog.Changed = _ =>
        {
            lock_tog.SetSilently(locked);
            lockClicked();
        };
    }

    static void Write(Label text, Node maximum, RandomWish? line)
    {
        (text.Text, text.Colour) = line is { } known
            ? (GearText.Line(known.wish), GearText.OnPaper(GearText.QualityOf(known))) : ("—", Palette.InkFaint);
        maximum.Active = line is { Fineness: RandomWish.Full };
    }
}
