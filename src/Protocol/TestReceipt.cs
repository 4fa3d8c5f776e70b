namespace Qingshi.Protocol;

/// <summary>What a test payment hands in for a receipt. No money has moved.</summary>
public sealed record TestReceipt(Guid Order, uint Player, string Product)
{
    const string Mark = "test";

    public static TestReceipt? Read(string text) =>
        text.Split(' ') is [Mark, var order, var player, var product] && Guid.TryParse(order, out var number)
            && uint.TryParse(player, out uint id)
            ? new(number, id, product)
            : null;

    public override string ToString() => $"{Mark} {Order} {Player} {Product}";
}
