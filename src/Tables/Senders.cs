namespace Qingshi.Tables;

/// <summary>Who signs the game's own letters.</summary>
public static class Senders
{
    public const string Ceremonies = "司禮", Post = "驛丞", Scout = "斥候", Drill = "教頭", Care = "管理員";

    /// <summary>No name of a player or a legion may hold one of them, in either way of writing.</summary>
    public static readonly string[] Reserved = [Ceremonies, "司礼", Post, "驿丞", Scout, Drill, "教头", Care, "管理员"];
}
