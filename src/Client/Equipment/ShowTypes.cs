namespace Qingshi.Client.Equipment;

/// <summary>What the tip of gear shows: the choice for an empty place, a worn piece, a chosen one, or another player's.</summary>
public enum EquipShowType { ONLYBAG, ONLYSTRENGTHEN, ALLTAKE, ALLTAKEOFF, SHARE }

/// <summary>The tab on which the screen of tallies opens.</summary>
public enum TOKENSHOWTYPE { ETYPE_ROBBED, ETYPE_DETAIL, ETYPE_DEVOURED }

/// <summary>The button that the tip of a totem offers.</summary>
public enum SHOWBUTTON { Ecompose, EtakeOff, Etake, Null }
