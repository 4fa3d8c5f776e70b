namespace Qingshi.Client.Legions;

/// <summary>The leader before his seat, and the three ways to honour him. It is opened with 0 while the player still may.</summary>
[Screen(UIID.Worship)]
public sealed class WorshipCtrl : UICtrlBase<WorshipView>
{
    int state;

    /// <param name="worships">How often the player has done it today.</param>
    public static void Open(int worships) => UIFace.GetSingleton().Open(UIID.Worship, worships);

    public override void SetParameters(object?[] args) => state = args is [int told, ..] ? told : state;

    public override void OnOpen() => mView.Open(state);
}
