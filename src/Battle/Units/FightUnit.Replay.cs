using Qingshi.Battle.Record;

namespace Qingshi.Battle;

/// <summary>A unit that only plays its record.</summary>
public sealed partial class FightUnit
{
    RecordPlayer? _player;
    float _shownVigour;

    internal void UpdateRecord(float recordTime, float delta)
    {
        if (UnitRecord == null) return;
        if (IsDead) AgeDeath(delta);
        _player ??= new RecordPlayer(this, UnitRecord);
        _player.Update(recordTime, delta);
    }

    internal void SettleRecord() => _player?.Settle();

    /// <summary>Takes over a recorded bar; no rule of the fight runs on it.</summary>
    internal void ShowBar(float rate, bool isHp)
    {
        if (isHp)
        {
            _curHp = (long)MathF.Round(rate * MaxHP);
            Fight.Events.FightUnitHpChange?.Invoke(this, rate);
        }
        else
        {
            _shownVigour = rate;
            Fight.Events.FightUnitVigourChange?.Invoke(this, rate);
        }
    }
}
