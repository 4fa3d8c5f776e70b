using Qingshi.Battle.Record;

namespace Qingshi.Client.Battle;

/// <summary>Keeps where the next fight takes place.</summary>
public sealed class MapMgr : Singleton<MapMgr>
{
    Battlefield _field = new([10100, 10101, 10102], []);

    /// <summary>A record keeps the first map, the fog and the music, so that its replay looks the same.</summary>
    public void SetMaps(Battlefield field, RecordData? record)
    {
        _field = field;
        if (record != null) (record.MapId, record.FogParams, record.soundId) = (field.Maps.FirstOrDefault(), field.Fog, field.Music);
    }

    public IEnumerable<int> Resources() => _field.Maps;
}
