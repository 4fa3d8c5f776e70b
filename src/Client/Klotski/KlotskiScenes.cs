using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

static class KlotskiScenes
{
    [Scene("puzzle-levels")]
    public static void Levels()
    {
        PlayerScenes.SignIn();
        KlotskiMgr.Instance._type = KlotskiMgr.Instance.CheckedType = DifficultyType.Difficulty;
        UIFace.GetSingleton().Open(UIID.Klotski);
    }

    [Scene("puzzle-reset")]
    public static void Reset()
    {
        Levels();
        CanvasView.CanvasRoot.GetBelow<KlotskiView>()!.Reset(true);
    }

    [Scene("puzzle")]
    public static void Board()
    {
        PlayerScenes.SignIn();
        KlotskiMgr.Instance._type = DifficultyType.Limit;
        KlotskiMgr.Instance.Begin(new KlotskiLayout(JsonMgr.GetSingleton(), Role.Instance, new(1)).StartGame(DifficultyType.Limit));
        KlotskiBoard.Build(World.Scene);
        UIFace.GetSingleton().Open(UIID.KlotskiGame);
    }
}
