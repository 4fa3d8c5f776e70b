using System.Numerics;
using Qingshi.Tables;

namespace Qingshi.Client.Campaign;

/// <summary>A marker has moved to this place of its map.</summary>
public delegate void OnMoveUpdate(Vector2 place);

/// <summary>A marker's march is over, whatever ended it.</summary>
public delegate void OnSelfMoveOver();

/// <summary>
/// Moves a marker along a path of the tables, at an even pace. The marker's place counts from the middle of its parent, as the
/// path's points do. Its owner calls <see cref="Update"/> once a frame while it is in use.
/// </summary>
public sealed class TeamViewData
{
    readonly WarArmyView? _view;
    Vector2[] Path = [];
    float[] _distances = [];
    float _walked;
    OnMoveUpdate? OnUpdate;
    OnSelfMoveOver? OnOver;

    public TeamViewData(Node marker) => (TeamRect, _view, marker.Active) = (marker, marker.Get<WarArmyView>(), false);

    public Node TeamRect { get; }

    /// <summary>Whose marker it is; for the owner's use.</summary>
    public uint Uid { get; set; }

    public int PathId { get; private set; }

    public bool isUsing { get; private set; }

    /// <summary>The last point of the path that it has passed.</summary>
    public int PathIdx { get; private set; }

    public float Speed { get; private set; }

    /// <summary>Begins at the share <paramref name="pro"/> of a path whose whole length takes <paramref name="time"/> seconds.</summary>
    public void Start(int camp, int pathId, float time, float pro, OnMoveUpdate? onupdate, OnSelfMoveOver? onover)
    {
        var tables = JsonMgr.GetSingleton();
        if (tables.GetWarPath(pathId) is not { Length: > 1 } path || tables.GetWarPathDis(pathId) is not { } distances)
        {
            Log.Error($"TeamViewData, start failed, PathId {pathId}");
            return;
        }
        (Path, _distances, PathIdx, _walked) = (path, distances, 0, Math.Clamp(pro, 0, 1) * distances[^1]);
        (PathId, Speed, OnUpdate, OnOver) = (pathId, distances[^1] / (time > 0 ? time : 1), onupdate, onover);
        TeamRect.Active = isUsing = true;
        _view?.StartArmy(camp, path[1] - path[0]);
        Place();
    }

    /// <summary>It stops in the frame after it has arrived.</summary>
    public void Update()
    {
        if (!isUsing) return;
        if (_walked >= _distances[^1])
        {
            Stop();
            return;
        }
        _walked = Math.Min(_distances[^1], _walked + Speed * Clock.Delta);
        Place();
        OnUpdate?.Invoke(TeamRect.Box.Position);
    }

    /// <summary>Hides the marker. The callback for the end is called whatever the cause.</summary>
    public void Stop()
    {
        if (!isUsing) return;
        if (TeamRect.Exists()) TeamRect.Active = false;
        var over = OnOver;
        (isUsing, OnUpdate, OnOver) = (false, null, null);
        over?.Invoke();
    }

    void Place()
    {
        while (PathIdx < Path.Length - 2 && _walked >= _distances[PathIdx + 1]) PathIdx++;
        var (from, to, length) = (Path[PathIdx], Path[PathIdx + 1], _distances[PathIdx + 1] - _distances[PathIdx]);
        TeamRect.Box.Position = length > 0 ? Vector2.Lerp(from, to, (_walked - _distances[PathIdx]) / length) : to;
        if (length > 0) _view?.UpdateDir(to - from);
    }
}
