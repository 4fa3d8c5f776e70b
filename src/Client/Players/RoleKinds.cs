namespace Qingshi.Client.Players;

/// <summary>Purchases counted by the day.</summary>
public enum RoleTimes { BuyPower = 1, BuyCopper, BuyVigour, MallRefresh }

public enum RoleCD { Arena = 1, WarRevive, WarPath, CrossArena }

/// <summary>The kingdoms. Qun holds what none of them does.</summary>
public enum WarOwner { Wei = 1, Shu, Wu, Qun }

/// <summary>Fights with a line-up of their own.</summary>
public enum StubType { PVE = 1, War, PVPDefend, March, SevenStar, CORPS_ROB, MINE }

/// <summary>Ways to recruit, as the server numbers them.</summary>
public enum LotteryType { None, OrdinaryOne, OrdinaryTen, HighOne, HighTen, OrdinaryHundred = 6 }
