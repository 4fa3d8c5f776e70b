using Qingshi.Client.Tutorial;

namespace Qingshi.Samples;

public static class GuideSamples
{
    const int FourthFight = 34;

    [Sample("tutorial", UIID.Main)]
    public static void Finger()
    {
        PlayerSamples.MainCity();
        Layouts.Make<GuideView>(CanvasView.CanvasRoot).Open(GuidePaths.Front()!.GetView()!, new(FourthFight));
    }
}
