namespace Qingshi.Client.Tutorial;

static class GuideScenes
{
    const int FourthFight = 34;

    [Scene("tutorial")]
    public static void Finger()
    {
        PlayerScenes.MainCity();
        Layouts.Make<GuideView>(CanvasView.CanvasRoot).Open(GuidePaths.Front()!.GetView()!, new(FourthFight));
    }
}
