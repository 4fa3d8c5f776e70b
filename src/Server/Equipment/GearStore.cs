using Qingshi.Server.Core;

namespace Qingshi.Server.Equipment;

/// <summary>A player's gear, worn or not, and the bonds of his heroes.</summary>
[Kept("gear")]
public sealed class GearStore
{
    public Dictionary<long, Msg.EquipMsg> Pieces { get; set; } = [];
}

[Kept("totems")]
public sealed class TotemStore
{
    public Dictionary<long, Msg.TotemMsg> Totems { get; set; } = [];

    /// <summary>What the divination yielded besides totems and waits to be sold.</summary>
    public Dictionary<int, int> Scraps { get; set; } = [];
}

public static class GearOwner
{
    public static GearStore Gear(this Player player) => player.Part<GearStore>();

    public static TotemStore Totems(this Player player) => player.Part<TotemStore>();

    /// <summary>The player's own piece; the request is refused without it.</summary>
    public static Msg.EquipMsg Piece(this Player player, long id) =>
        player.Gear().Pieces.GetValueOrDefault(id) is { } piece && player.World.Tables.GetEquipByID(piece.EquipID) is { EquipPrat: > 0 }
            ? piece : throw new Refusal("你沒有這件裝備。");

    public static Msg.TotemMsg Totem(this Player player, long id) =>
        player.Totems().Totems.GetValueOrDefault(id) ?? throw new Refusal("你沒有這個圖騰。");
}
