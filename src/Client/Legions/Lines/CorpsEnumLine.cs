namespace Qingshi.Client.Legions;

public enum CorpsEnumLine { Left = 1, Middle, Right }
