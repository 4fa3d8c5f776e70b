using JsonData;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Consorts;

/// <summary>One consort.</summary>
public sealed class PeacockData
{
    public PeacockData(PeacockInfo info) => Setdata(info);

    public int ID { get; private set; }

    /// <summary>From 1.</summary>
    public int PeacockRarity { get; private set; }

    /// <summary>How many results were accepted.</summary>
    public int Cultivate { get; private set; }

    public bool isUnlock { get; private set; }

    /// <summary>What she gives to every hero.</summary>
    public AttrMap NowPeacockattr { get; } = [];

    /// <summary>The result that waits to be accepted: the new value of one attribute, or nothing.</summary>
    public AttrMap Peacockattr { get; } = [];

    public bool isLevelMax => Cultivate >= GetJsonData().times;

    /// <summary>Nothing more can come of being with her: every level is reached, or both attributes are.</summary>
    public bool isFull => isLevelMax || NowPeacockattr.All(bonus => bonus.Value >= CapOf(bonus.Key));

    /// <summary>The waiting result can't get any better.</summary>
    public bool isMax => Peacockattr.Any(result => result.Value == CapOf(result.Key));

    public string Grade => $"{Cultivate}級";

    public CopperPeacockData GetJsonData() => JsonMgr.GetSingleton().GetCopperPeacockById(ID)!;

    public int CapOf(Attr attribute) => GetJsonData() is var row && (int)attribute == row.attribute1 ? row.value1 : row.value2;

    public void Setdata(PeacockInfo info)
    {
        (ID, PeacockRarity, Cultivate, isUnlock) = ((int)info.Id, (int)info.Rare + 1, (int)info.RefNum, info.Enable);
        SetAttr(info.Attr1);
        SetAttr(info.Attr2);
        SetPeacockattr(info.Temp);
    }

    void SetAttr(PeacockAttr? bonus)
    {
        if (bonus != null) NowPeacockattr[(Attr)bonus.AttrId] = bonus.Content;
    }

    void SetPeacockattr(PeacockAttr? result)
    {
        Peacockattr.Clear();
        if (result is { AttrId: > 0 }) Peacockattr[(Attr)result.AttrId] = result.Content;
    }
}
