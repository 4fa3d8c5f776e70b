using Qingshi.Battle.Record;

namespace Qingshi.Battle;

/// <summary>A unit that only plays its record.</summary>
public sealed partial class FightUnit
{
    RecordPlayer? player;

    internal void UpdateRecord(float recordTime, float delta)
    {
        if (UnitRecord == null)
            return;
        if (IsDead)
            AgeDeath(delta);
        player ??= new RecordPlayer(this, UnitRecord);
        player.Update(recordTime, delta);
    }

    internal void SettleRecord() => player?.Settle();

    /// <summary>Takes over a recorded bar; no rule of the fight runs on it.</summary>
    internal void ShowBar(float rate, bool isHp)
    {
        if (isHp)
        {
            curHp = (long)MathF.Round(rate * MaxHP);
            Fight.Events.FightUnitHpChange?.Invoke(this, rate);
        }
        else
        {
            vigour = (int)MathF.Round(rate * MaxVigour);
            Fight.Events.FightUnitVigourChange?.Invoke(this, rate);
        }
    }
}
