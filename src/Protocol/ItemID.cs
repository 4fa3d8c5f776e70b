namespace Qingshi.Protocol;

/// <summary>The items that are counters of the player record. Prices and rewards name them like any other item.</summary>
public enum ItemID
{
    Cash = 2000,
    Gold = 2001,
    LockedGold = 2002,
    Power = 2003,
    Vigour = 2004,
    Medal = 2005,
    Exp = 2006,
    ExpPool = 2007,
    Honor = 2008,
    Contribution = 2009,
    VIPExp = 2011,
    RecruitItem = 2012,
    GoldRecruitItem = 2013,
    WashItem = 2014,
    RefreshItem = 2015,
    PeakArena = 2016,
    ReadTimes = 2017,
    ReadFineTimes = 2018,
}
