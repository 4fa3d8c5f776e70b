using System.Numerics;
using Qingshi.Client.Equipment;
using Qingshi.Client.Heroes;
using Qingshi.Tables;

namespace Qingshi.Client.Items;

public sealed class TipsView : TipsViewBase
{
    const int LevelText = 2004, HeldText = 2005;
    const float FromEdge = 16;

    RowPool<TipsReward>? _rewards;

    static JsonMgr Tables => JsonMgr.GetSingleton();

    public void OpenTip(TipsType type, object data, Vector2 pos, Alignment align, Vector2 offset, object?[] extra)
    {
        var panel = type switch
        {
            TipsType.SimpleTip => ShowText((int)data, extra),
            TipsType.ItemTip => ShowItem((int)data, extra is [long and not 0 and var ul] ? EquipMgr.Instance.GetEquipData(ul) : null),
            TipsType.MonsterTip => ShowMonster((int)data, extra is [true, ..]),
            TipsType.HeroTip => ShowHero((int)data),
            TipsType.TreasureTip => ShowRewards((IReadOnlyList<(int, int)>)data),
            _ => null,
        };
        if (panel == null) return;
        panel.Active = true;
        Arrangement.Arrange(Node);
        var room = Node.Box.Size / 2 - new Vector2(FromEdge) - panel.Box.Size / 2;
        var place = TipsMgr.calAlignment(pos, panel.Box.Size, align, offset);
        panel.Box.Position = Vector2.Clamp(place, -Vector2.Abs(room), Vector2.Abs(room));
    }

    public void CloseTip()
    {
        foreach (var panel in Node.Children) panel.Active = false;
    }

    Node? ShowText(int id, object?[] values)
    {
        if (Tables.GetTipsByID(id) is not { } row) return Unknown("openSimpleTip, invalid tips id {0}", id);
        simpletipst_txt.Text = string.Format(row.content, values);
        if (row.sizex > 0) simpletips_rect.Box.Width = row.sizex;
        return simpletips_rect;
    }

    /// <param name="id">The item.</param>
    /// <param name="piece">The player's own piece of it, as he has worked on it.</param>
    Node? ShowItem(int id, EquipData? piece)
    {
        if (Tables.GetItemConfigByID(id) is not { } row) return Unknown("openItemTip, invalid item id {0}", id);
        item.SetInfo(id, 0);
        var rarity = ItemData.RarityOf(row);
        Wash(itemtips_rect, rarity);
        (ItemName_txt.Text, ItemName_txt.Colour) = (row.name, Palette.NameOnLacquer(rarity));
        long held = Holdings.Of(id);
        Write(ItemNum_txt, held > 0 ? Tables.Text(HeldText, held) : "");
        string more = (FuncType)row.type == FuncType.EQUIP ? Attributes(id, piece) : row.propertydes;
        Write(ItemIntroduce_txt, $"{ItemText.Use(row)}\n{more}".Trim());
        ItemPrice_txt.Text = Util.Amount(row.price);
        moneybg_obj.Active = ItemText.HasPrice(row);
        return itemtips_rect;
    }

    static string Attributes(int id, EquipData? piece)
    {
        if (piece != null) return string.Join('\n', GearText.Of(piece).Select(line => "  " + line.Text));
        if (Tables.GetEquipByID(id) is { } gear)
            return string.Join('\n', gear.Attribute.Concat(gear.Innate).Select(term => "  " + GearText.Line(term)));
        Unknown("openItemTip invalid equip id {0}", id);
        return "";
    }

    Node? ShowMonster(int id, bool isBoss) => Tables.GetMonsterByID(id) is { } row
        ? ShowFigure(row.headid, row.name, row.rare, row.level, isBoss, Tables.GetDescByID(row.desc))
        : Unknown("openMonsterTip invalid monster id {0}", id);

    Node? ShowHero(int id)
    {
        if (Tables.GetHeroByID(id) is not { } row) return Unknown("openHeroTip invalid hero id {0}", id);
        var own = HeroMgr.Instance.GetHeroData(id);
        return ShowFigure(row.headid, row.name, own?.Rare ?? 1, own?.Level ?? 1, false, row.desc.Replace('#', '\n'));
    }

    Node ShowFigure(int head, string name, int rare, int level, bool isBoss, string description)
    {
        foreach (var part in new[] { monstertips_rect, monsterlevel_img.Node }) Wash(part, HeroHeadView.RankColour(rare));
        var rank = Tables.GetHeroRareByID(rare);
        monsterhead_img.Show(head);
        monstername_txt.Text = rank == null ? name : Expand.AddColorLabel($"{name}({rank.Name})", rank.Color);
        monsterlevel_txt.Text = Tables.Text(LevelText, level);
        monsterisboss_obj.Active = isBoss;
        Write(monsterintroduce_txt, description);
        return monstertips_rect;
    }

    Node ShowRewards(IReadOnlyList<(int Id, int Count)> items)
    {
        (_rewards ??= new(reward)).Show(items, (row, pair) => row.Show(pair.Id, pair.Count));
        return treasuretips_rect;
    }

    /// <summary>The head of a panel, and a frame, take the colour of what they tell about.</summary>
    static void Wash(Node panel, Rarity rarity) => panel.Get<Surface>()!.Traits = new() { Rarity = rarity };

    static void Write(Label text, string words) => (text.Text, text.Node.Active) = (words, words != "");

    static Node? Unknown(string format, int id)
    {
        Log.Error(string.Format(format, id));
        return null;
    }
}

/// <summary>One thing of a list of rewards.</summary>
public sealed class TipsReward : TipsRewardBase
{
    public void Show(int item, int count)
    {
        icon.SetInfo(item, 0);
        name_txt.Text = JsonMgr.GetSingleton().GetItemConfigByID(item)?.name ?? "";
        count_txt.Text = $"×{Util.Amount(count)}";
    }
}
