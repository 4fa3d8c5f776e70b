using Qingshi.Client.Klotski;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Samples;

public static class KlotskiSamples
{
    [Sample("puzzle-levels", UIID.Klotski)]
    public static void Levels()
    {
        PlayerSamples.SignIn();
        KlotskiMgr.Instance._type = KlotskiMgr.Instance.CheckedType = DifficultyType.Difficulty;
        UIFace.GetSingleton().Open(UIID.Klotski);
    }

    [Sample("puzzle-reset", UIID.Klotski)]
    public static void Reset()
    {
        Levels();
        CanvasView.CanvasRoot.GetBelow<KlotskiView>()!.Reset(true);
    }

    [Sample("puzzle", UIID.KlotskiGame)]
    public static void Board()
    {
        PlayerSamples.SignIn();
        KlotskiMgr.Instance._type = DifficultyType.Limit;
        KlotskiMgr.Instance.Begin(new KlotskiLayout(JsonMgr.GetSingleton(), Role.Instance, new(1)).StartGame(DifficultyType.Limit));
        KlotskiBoard.Build(NodeTree.Scene);
        UIFace.GetSingleton().Open(UIID.KlotskiGame);
    }
}
