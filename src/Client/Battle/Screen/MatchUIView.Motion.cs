using System.Numerics;

namespace Qingshi.Client.Battle;

// The fade between two waves, and the treasures on their way to the counter.
partial class MatchUIView
{
    const float FIGHTMASKSPEED = 1, TreasureEffectSpeed = 1200;
    const int TreasureSound = 100616;

    readonly List<Node> _treasureEffect = [];
    float _fightMaskLerp;

    public enum FightMaskState { None, Forward, Inverse }

    public FightMaskState MaskState { get; private set; }

    public void PlayFightMask(bool forward) =>
        (MaskState, _fightMaskLerp) = forward ? (FightMaskState.Forward, 0) : (FightMaskState.Inverse, 1);

    void FadeMask()
    {
        if (MaskState == FightMaskState.None) return;
        _fightMaskLerp += Clock.Delta * (MaskState == FightMaskState.Forward ? FIGHTMASKSPEED : -FIGHTMASKSPEED);
        // Squared, the field is seen for most of the time.
        FightMask_img.Node.Get<Fade>()!.Alpha = _fightMaskLerp * _fightMaskLerp;
        FightMask_img.Node.Active = _fightMaskLerp > 0;
        if (_fightMaskLerp is >= 0 and <= 1) return;
        MaskState = FightMaskState.None;
        ZEventSystem.Dispatch(EventConst.ONFIGHTMASKOVER);
    }

    public void CreateTreasureEffect(Vector3 worldPos)
    {
        var box = treasure.Clone(Treasure_rect);
        box.Active = true;
        box.Box.Position = _field.CamMgrObj.ToScreen(worldPos);
        _treasureEffect.Add(box);
    }

    void FlyTreasures()
    {
        for (int i = _treasureEffect.Count - 1; i >= 0; i--)
        {
            var (box, counter) = (_treasureEffect[i], treasureicon_rect.WorldPosition);
            var place = Ways.Towards(box.WorldPosition, counter, Clock.Delta * TreasureEffectSpeed);
            box.WorldPosition = place;
            if (place != counter) continue;
            _treasureEffect.RemoveAt(i);
            box.DestroyNow();
            ZEventSystem.Dispatch(EventConst.ONTREASUREFLYOVER);
        }
    }

    public void ShowTreasures(int count)
    {
        treasure_txt.Text = $"{count}";
        SoundMgr.Instance.PlayOnce(TreasureSound);
        this.Tweened(.25, share => treasureicon_rect.Scale = new(1.4f - .4f * share));
    }
}
