using Google.Protobuf;
using Qingshi.Client.Players;

namespace Qingshi.Client.Equipment;

/// <summary>Showing a piece of gear to everybody in the chat.</summary>
public static class GearShare
{
    const int Question = 49, AsGear = 3;

    public static void Ask(EquipData? piece)
    {
        if (piece != null) Sharing.Ask(Question, AsGear, piece.ToMsg().ToByteString());
    }
}
