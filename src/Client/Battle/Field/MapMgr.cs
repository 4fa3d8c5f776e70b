using System.Numerics;
using Qingshi.Battle;
using Qingshi.Battle.Record;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Battle;

/// <summary>Keeps where the next fight takes place, and lays each round's map under that round's part of the strip.</summary>
public sealed class MapMgr : Singleton<MapMgr>
{
    const float AreaWidth = PathFinder.GRID_SIZE * PathFinder.V_GRID, AreaDepth = PathFinder.GRID_SIZE * PathFinder.H_GRID;
    const int AreasOfRound = 3, FogParts = 4;
    const int Plain = 10100, Wood = 10101, Gate = 10102;

    Battlefield _field = new([Plain, Wood, Gate], []);
    Node? _map;
    int _nextMap;

    /// <summary>A record keeps the first map, the fog and the music, so that its replay looks the same.</summary>
    public void SetMaps(Battlefield field, RecordData? record, int totalRound)
    {
        _field = field;
        _nextMap = field.Maps.Length > 0 ? Choose(1, totalRound) : 0;
        PrepareNextMap();
        if (record == null) return;
        (record.MapId, record.soundId) = (field.Maps.FirstOrDefault(), field.Music);
        record.FogParams = [.. Enumerable.Range(0, FogParts).Select(field.Fog.ElementAtOrDefault)];
    }

    public int[] GetMap() => _field.Maps;

    public int GetSoundId() => _field.Music;

    /// <summary>What has to be loaded before the fight is shown.</summary>
    public IEnumerable<int> Resources() => [.. GetMap(), GetSoundId(), FightUnitView.MOVE_EFFECT];

    /// <summary>Where the two sides meet in a round.</summary>
    public static Vector3 MiddleOf(int round) => new(AreaWidth * (AreasOfRound * round - 1), 0, -AreaDepth / 2);

    public Vector3 GetMapPos() => _map.Exists() ? _map.Position : default;

    public void CreateFightMap(int curRound, int totalRound)
    {
        if (_map.Exists()) _map.DestroyNow();
        if (GetMap().Length == 0)
        {
            Log.Error("Create Fight Map failed， no map res");
            return;
        }
        _map = Template(_nextMap != 0 ? _nextMap : Choose(curRound, totalRound))?.Clone(NodeTree.Scene);
        _map?.Position = MiddleOf(curRound);
        if (_map?.Get<SceneryModel>() is { } model && _field.Fog is [var red, var green, var blue, var density])
            model.Light = model.Scenery?.Light.InFog(new Vector3(red, green, blue) / byte.MaxValue, density);
        _nextMap = curRound < totalRound ? Choose(curRound + 1, totalRound) : 0;
        if (curRound == 1 && GetSoundId() > 0) SoundMgr.Instance.PlayMusic(GetSoundId());
    }

    /// <summary>Has the next round's map made on other processors while the scene loads or this round is fought.</summary>
    public void PrepareNextMap()
    {
        if (_nextMap != 0) Templates.PrepareMap(_nextMap);
    }

    /// <summary>The last map is kept for the last round; the others are drawn.</summary>
    internal int Choose(int round, int totalRound) =>
        round == totalRound ? GetMap()[^1] : GetMap()[Random.Shared.Next(GetMap().Length - 1)];

    static Node? Template(int id) => ResourceMgr.Instance.LoadResource(id) as Node;
}
