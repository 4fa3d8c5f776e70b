namespace Qingshi.Client.UI;

/// <summary>A number drawn with one picture for each digit.</summary>
public sealed class UICounter : Component
{
    /// <summary>The pictures of 0 to 9.</summary>
    public List<Sprite> Nums { get; set; } = [];

    /// <summary>The places, from left to right.</summary>
    public List<Picture> UIS { get; set; } = [];

    protected override void Created()
    {
        if (Nums.Count >= 10) return;
        Log.Error($"UICounter has {Nums.Count} of 10 digits");
        IsOn = false;
    }

    /// <summary>Places before the number show 0; digits that find no place are left out.</summary>
    public void SetNum(int value)
    {
        if (value < 0)
        {
            Log.Error($"UICount.SetNum, value {value} must be greater than zero");
            return;
        }
        if (Nums.Count < 10) return;
        for (int i = UIS.Count - 1; i >= 0; i--, value /= 10) UIS[i].Sprite = Nums[value % 10];
    }
}
