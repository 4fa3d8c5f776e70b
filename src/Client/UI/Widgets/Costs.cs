namespace Qingshi.Client.UI;

public static class Costs
{
    /// <summary>Writes a cost on paper: in ink, and red only when the player can't pay it.</summary>
    public static void ShowCost(this Label label, string cost, bool canPay) =>
        (label.Text, label.Colour) = (cost, canPay ? Palette.Ink : Palette.Unaffordable);
}
