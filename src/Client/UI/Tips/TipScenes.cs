namespace Qingshi.Client.UI;

static class TipScenes
{
    const int Quit = 37;

    [Scene("question")]
    public static void Question() => UIFace.GetSingleton().Open(UIID.Tip, Quit);
}
