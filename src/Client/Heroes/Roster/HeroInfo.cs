using Qingshi.Client.Equipment;
using Qingshi.Client.Items;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>A hero of the list. A click opens him, wins him for his pieces, or tells where pieces are found.</summary>
public sealed class HeroInfo : HeroInfoBase
{
    RowPool<WornIcon>? _gear;
    HeroData heroData = null!;

    public int HeroID => heroData.HeroId;

    public bool IsOwned => heroData.UnLock;

    bool CanJoin => heroData.Piece >= heroData.UnLockPiece;

    public void SetView(HeroData hero)
    {
        (heroData, Node.Name) = (hero, $"{hero.HeroId}");
        head.SetHeroInfo(hero.HeroId, hero.Rare, hero.Star, hero.UnLock ? hero.Level : 0, !hero.UnLock && !CanJoin);
        head.Button.Clicked = Node.Get<Button>()!.Clicked = Open;
        HeroName_txt.Text = hero.JsonData.name;
        onStub_obj.Active = hero.isInStub;
        wash_obj.Get<Surface>()!.Traits = new() { Rarity = hero.UnLock ? HeroCard.RarityOf(hero.JsonData) : Rarity.White };
        grade_img.Show(hero.JsonData.niubility);
        Worker_img.Show(hero.JsonData.type);
        NotifyMgr.Instance.CreateNotify($"Hero_btn_HeroInfo{hero.HeroId}", head.notify_trf, default);
        (Unlock_obj.Active, lock_obj.Active) = (hero.UnLock, !hero.UnLock);
        if (hero.UnLock) ShowOwned(hero);
        else ShowPieces(hero);
    }

    void ShowOwned(HeroData hero)
    {
        power_txt.Text = Util.Amount(hero.FightPower);
        var tables = JsonMgr.GetSingleton();
        rank_txt.Text = $"{tables.GetHeroRareByID(hero.Rare)?.Name}　{tables.GetOfficerByID(hero.Officer)?.Post}";
        Exp_img.Share = hero.LevelShare;
        (_gear ??= new(worn)).Show((hero.GetEquip() ?? []).Index(),
            (icon, slot) => icon.Show(hero, (EquipPart)(slot.Index + 1), slot.Item));
    }

    void ShowPieces(HeroData hero)
    {
        (LockNum_txt.Text, lock_img.Share) = ($"{hero.Piece}/{hero.UnLockPiece}", (float)hero.Piece / hero.UnLockPiece);
        motto_txt.Text = hero.JsonData.desc.Split('#')[^1];
        (Compose_cr.Node.Active, source_txt.Node.Active) = (CanJoin, !CanJoin);
    }

    void Open()
    {
        if (heroData.UnLock) HeroDetail.Open(HeroID);
        else if (CanJoin) HeroModule.GetSiongleton().OnUnLockHero(HeroID);
        else ItemWays.Show(HeroID, heroData.UnLockPiece);
    }
}

/// <summary>A place for gear, as small as the list has it.</summary>
public sealed class WornIcon : WornIconBase
{
    /// <summary>How faintly an empty place shows what belongs there.</summary>
    const float Ghost = .28f;

    public void Show(HeroData hero, EquipPart part, EquipData? piece)
    {
        bool closed = hero.Level < EquipPartView.UnlockLevel(part);
        var slot = Node.Get<Surface>()!;
        slot.State = piece != null ? ControlState.Normal : closed ? ControlState.Empty | ControlState.Locked : ControlState.Empty;
        plus_obj.Active = piece == null && !closed && EquipMgr.Instance.TestCanDress(part, hero) > 0;
        (icon_img.Node.Active, icon_img.Alpha) = (piece != null || !closed && !plus_obj.Active, piece == null ? Ghost : 1);
        var item = piece?.ItemData ?? ItemData.ConfigOf(EquipPartView.Plainest(part, hero));
        slot.Traits = new() { Rarity = piece == null ? Rarity.None : ItemData.RarityOf(item) };
        icon_img.Show(item.icon);
    }
}
