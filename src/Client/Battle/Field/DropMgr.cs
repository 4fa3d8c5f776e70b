using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Client.Battle;

/// <summary>Treasure boxes spring from fallen enemies, lie a moment, and are handed to the screen.</summary>
public sealed class DropMgr(Node root)
{
    const int TreasureBox = 1048, SizeNumber = 1008, LifeNumber = 1010, DropSound = 100219;
    const float FallTime = .45f, FallHeight = 1.8f, BoxSize = .8f, FacesViewer = 180;

    sealed record DropObj(Node TreasureObj, Vector3 From, Vector3 To)
    {
        public float AccTime;
    }

    readonly float TreasureSize = JsonMgr.GetSingleton().Number(SizeNumber), TreasureLife = JsonMgr.GetSingleton().Number(LifeNumber);
    readonly List<DropObj> _dropList = [];

    /// <summary>At most one box for each row of the table of offsets.</summary>
    public void CreateTreasure(Vector2 position, int count)
    {
        if (ResourceMgr.Instance.LoadResource(TreasureBox) is not Node template) return;
        SoundMgr.Instance.PlayOnce(DropSound);
        foreach (var offset in JsonMgr.GetSingleton().GetDropOrderArray().Take(count))
        {
            var box = template.Clone(root);
            box.Turn = new(0, FacesViewer + 20 * offset.x - 15, 0);
            _dropList.Add(new(box, Ways.Ground(position), Ways.Ground(position + new Vector2(offset.x, offset.y) * TreasureSize)));
            Fall(_dropList[^1]);
        }
    }

    public void Update(float delta)
    {
        for (int i = _dropList.Count - 1; i >= 0; i--)
        {
            var drop = _dropList[i];
            drop.AccTime += delta;
            Fall(drop);
            if (drop.AccTime < TreasureLife) continue;
            _dropList.RemoveAt(i);
            drop.TreasureObj.DestroyNow();
            ZEventSystem.Dispatch(EventConst.ONTREASUREFLY, drop.To);
        }
    }

    static void Fall(DropObj drop)
    {
        float part = Math.Min(1, drop.AccTime / FallTime);
        drop.TreasureObj.Position = Vector3.Lerp(drop.From, drop.To, part) + Vector3.UnitY * (FallHeight * 4 * part * (1 - part));
        drop.TreasureObj.Scale = new(BoxSize * float.Lerp(.3f, 1, Ease.Overshoot(part)));
    }
}
