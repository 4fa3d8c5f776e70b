using Qingshi.Protocol;

namespace Qingshi.Client.Items;

/// <summary>"Items received".</summary>
[Screen(UIID.JourneySuccess)]
public sealed class JourneySuccessCtrl() : UICtrlBase<JourneySuccessView, (List<Item> itemList, string info)>(([], ""))
{
    /// <summary>Shows what the player gained, with a line of text if there is one.</summary>
    public static void Open(List<Item> gained, string text = "") => Open(UIID.JourneySuccess, (gained, text));

    public override void OnOpen() => mView.Open(Arguments.itemList, Arguments.info);

    public override void OnClose() => mView.Close();
}
