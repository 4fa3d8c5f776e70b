using System.Collections;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Activities;

/// <summary>Prizes in a ring. A pointer and a light run round it, slow down and stop on the first prize that was won.</summary>
public sealed class PrizeWheel : PrizeWheelBase
{
    const int Turns = 6, Tick = 100617;
    const float Seconds = 4.5f, Rest = .5f, Ring = .335f;

    RowPool<ActivityCompassNodeView>? _pool;
    ActivityCompassNodeView[] _slots = [];
    List<Item>? _won;
    Action? _stopped;

    /// <summary>Places count slots clockwise from the top, and go on counting round after round.</summary>
    float _from, _to, _elapsed;
    int _lit;

    public bool IsTurning => _won != null;

    /// <summary>The item on which the light stands; 0 while there is no light.</summary>
    public int LitItem => Array.Find(_slots, slot => slot.selected.Node.Active)?.item.itemUIid ?? 0;

    public void Show(IEnumerable<ItemData> prizes)
    {
        (_pool ??= new(slot)).Show(prizes, (place, prize) => place.SetInfo(prize));
        _slots = [.. _pool.Rows];
        foreach (var (i, place) in _slots.Index())
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / _slots.Length);
            place.Node.Box.Position = new System.Numerics.Vector2(sin, cos) * Ring * Node.Box.Width;
        }
    }

    /// <summary>Shows all that was won once it stands still, also when no slot holds the first prize.</summary>
    public void Spin(List<Item> won, Action stopped)
    {
        if (won.Count == 0) return;
        int target = Array.FindIndex(_slots, place => place.item.itemUIid == won[0].ItemID);
        (_won, _stopped, _elapsed) = (won, stopped, 0);
        (_from, _to) = (_lit, Turns * _slots.Length + (target < 0 ? _lit : target));
    }

    protected override void Frame()
    {
        if (_won is not { } won) return;
        _elapsed += Clock.Delta;
        if (_slots.Length > 0) CompassPointer(float.Lerp(_from, _to, Ease.Out(Math.Min(1, _elapsed / Seconds))));
        if (_elapsed < Seconds + Rest) return;
        _won = null;
        if (LitItem != won[0].ItemID) Array.ForEach(_slots, place => place.Light(false));
        _stopped?.Invoke();
        Routines.Start(ShowInCity(won, Role.Instance.RoleId));
    }

    protected override void Disabled()
    {
        if (_won is not { } won) return;
        _won = null;
        Routines.Start(ShowInCity(won, Role.Instance.RoleId));
    }

    /// <summary>Whoever leaves while it turns sees what it has brought as soon as he stands in his city.</summary>
    static IEnumerator ShowInCity(List<Item> won, uint player)
    {
        do yield return null;
        while (Role.Instance.RoleId == player && SceneMgr.Instance is not { SceneName: Scene.Main, IsLoadingScene: false });
        if (Role.Instance.RoleId == player) ItemMgr.Instance.OpenAcquisition(won);
    }

    void CompassPointer(float place)
    {
        pointer_img.Node.Turn = new(0, 0, -360 * place / _slots.Length);
        int nearest = (int)MathF.Round(place) % _slots.Length;
        if (nearest != _lit && _elapsed > Seconds / 2) SoundMgr.Instance.PlaySound(Tick);
        _slots[_lit].Light(false);
        _slots[_lit = nearest].Light(true);
    }
}

public sealed class ActivityCompassNodeView : ActivityCompassNodeViewBase
{
    public void SetInfo(ItemData prize)
    {
        item.SetInfo(prize);
        itemName.Text = prize.Config.name;
    }

    public void Light(bool on)
    {
        selected.Node.Active = on;
        item.SetSelectActive(on);
    }
}
