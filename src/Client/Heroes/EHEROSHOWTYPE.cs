namespace Qingshi.Client.Heroes;

/// <summary>The page on which a hero's details open. One who isn't recruited is only shown.</summary>
public enum EHEROSHOWTYPE { Card, Officer, Divination, Skill, Relation, Detail, OnlyShow }
