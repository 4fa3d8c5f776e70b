using System.Collections;
using JsonData;
using Qingshi.Client.Players;
using Qingshi.Client.Shops;
using Qingshi.Client.War;
using Qingshi.Tables;

namespace Qingshi.Client.Town;

/// <summary>
/// Runs the town: clicks on its buildings, the officers who turn to the player when he may enter, and the trader who comes
/// and goes.
/// </summary>
sealed class PointerHandler : Component
{
    const float Speed = 200;
    const int TraderSound = 100219;

    CitySigns _signs = null!;
    SkiaSharp.SKSizeI _placedFor;
    int _lockedFor = -1;
    PointerItem[] _items = [];
    PointerItem? tradesman;

    static Dictionary<int, bool> Faces => Role.Instance.RotateDict;

    protected override void Started()
    {
        _signs = Layouts.Make<CitySigns>(CanvasView.CanvasRoot);
        _items = [.. Node.GetAll<PointerItem>()];
        foreach (var item in _items)
        {
            item.OnPointer(_signs, Handler);
            int id = item.Building.Id;
            if (!item.Building.IsOfficers) continue;
            Faces[id] = isOpen(item.Building).Open;
            item.Officer?.Add(new FirstSpin { Item = item });
            if (id == TownPlan.Trader) tradesman = item;
        }
        ShowWar(WarMgr.Instance.Open);
        Frame();
    }

    protected override void Destroyed()
    {
        if (_signs.Exists()) _signs.Node.DestroyNow();
    }

    protected override void Frame()
    {
        if (_placedFor != Display.Pixels && SceneMgr.Instance.Main is { } camera)
        {
            _placedFor = Display.Pixels;
            foreach (var item in _items) item.PlaceSign(camera);
        }
        if (_lockedFor != Role.Instance.Level) ShowLocks();
        WestShop();
    }

    void ShowLocks()
    {
        _lockedFor = Role.Instance.Level;
        foreach (var item in _items) item.Sign?.ShowLock(item != tradesman && !isOpen(item.Building).Open);
    }

    public void ShowWar(bool open)
    {
        if (_items.FirstOrDefault(item => item.Building.Id == TownPlan.War)?.Sign is { } sign) sign.war_img.Node.Active = open;
    }

    void WestShop()
    {
        if (tradesman == null) return;
        bool here = ShopMgr.Instance.openWest;
        if (here == tradesman.Node.Active) return;
        ShowTradesman(here);
        if (!here && ShopMgr.Instance.shoptype == ShopType.westernshop) UIFace.GetSingleton().Close(UIID.ShopItem);
    }

    void ShowTradesman(bool open) => tradesman!.Node.Active = tradesman.Sign!.Node.Active = open;

    /// <summary>Whether a building is open to the player, and otherwise from which level on and for which function.</summary>
    public static (bool Open, int Level, string Name) isOpen(TownBuilding building)
    {
        var tables = JsonMgr.GetSingleton();
        int[] screens = building.IsOfficers ? tables.GetCtionID(building.Ction)?.faceid ?? [] : [building.Id];
        OpenFunc? first = screens.Select(tables.GetFuncByUID).Where(row => row != null).MinBy(row => row!.openlevel);
        return first == null ? (false, 0, "") : (Role.Instance.CheckOpenFunc(first), first.openlevel, first.name);
    }

    void Handler(PointerItem item)
    {
        var building = item.Building;
        if (building.Id == TownPlan.Trader)
        {
            SoundMgr.Instance.PlaySound(TraderSound);
            ShopMgr.Instance.OpenUnitShop(ShopType.westernshop);
            return;
        }
        var (open, level, name) = isOpen(building);
        if (!open) CanvasView.Instance.AddNotice(JsonMgr.GetSingleton().OpensAt(level, name), 0);
        else if (!building.IsOfficers) UIFace.GetSingleton().Open((UIID)building.Id);
        else if (Faces[building.Id]) MainFunctionCtrl.Open(building.Id);
        else ProcessCtrl.Instance.GoCoroutine(nameof(Open), Open(item));
    }

    /// <summary>He stood turned away until now.</summary>
    IEnumerator Open(PointerItem item)
    {
        while (item.Exists() && !Rotate(item)) yield return null;
        if (!item.Exists()) yield break;
        Faces[item.Building.Id] = true;
        MainFunctionCtrl.Open(item.Building.Id);
    }

    /// <summary>One frame's part of the turn; true once he faces the player.</summary>
    static bool Rotate(PointerItem item) => item.Turn(item.TurnTo(TownPlan.Viewer), Speed * Clock.Delta);
}
