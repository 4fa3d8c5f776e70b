using Qingshi.Client.Players;
using Qingshi.Client.Tutorial;

namespace Qingshi.Samples;

public static class GuideSamples
{
    const int FourthFight = 34;

    [Sample("dialogue", UIID.Dialog)]
    public static void Dialogue()
    {
        (Role.Instance.RoleName, Role.Instance.Imageid) = ("餘墨", 10304);
        UISamples.Backdrop();
        UIDialogCtrl.Open(1006);
    }

    [Sample("tutorial", UIID.Main)]
    public static void Finger()
    {
        TownSamples.MainCity();
        Layouts.Make<GuideView>(CanvasView.CanvasRoot).Open(GuidePaths.Front()!.GetView()!, new(FourthFight));
    }
}
