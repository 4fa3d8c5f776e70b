using Qingshi.Engine.Nodes;

namespace Qingshi.Engine.Rendering;

/// <summary>
/// Without a graphics card a figure takes a fifth of a frame. Where more billboards are seen than a frame has time for, they take
/// turns, and the interface keeps its pace: six of them move at twenty pictures a second each.
/// </summary>
static class BillboardTurns
{
    const int InEachFrame = 2;

    const float MostEnlarged = 550 * 550;

    /// <summary>Frames after which one that wasn't painted counts as hidden.</summary>
    const int Patience = 8;

    /// <summary>The one whose picture is oldest comes first.</summary>
    static readonly List<(Billboard Board, long Frame, bool Enlarged)> s_seen = [];

    static readonly HashSet<Billboard> s_waiting = [];
    static long s_frame = -1;

    /// <summary>
    /// A graphics card takes four samples a pixel. Without one there is time for as many only while a single billboard of moderate
    /// size is seen: its picture is drawn larger, and scaled down, and it has a new one in every second frame.
    /// </summary>
    public static int Enlargement(SKSize pixels) =>
        Studio.Opened is { Software: true } && s_seen.Count < 2 && pixels.Width * pixels.Height < MostEnlarged ? 2 : 1;

    /// <summary>Whether it shows its last picture again in this frame.</summary>
    public static bool Waits(Billboard board)
    {
        if (s_frame != Clock.FrameCount) BeginFrame();
        return s_waiting.Contains(board);
    }

    /// <summary>It has drawn a new picture.</summary>
    public static void Served(Billboard board, bool enlarged)
    {
        if (Studio.Opened is not { Software: true }) return;
        Forget(board);
        s_seen.Add((board, Clock.FrameCount, enlarged));
    }

    public static void Forget(Billboard board)
    {
        s_waiting.Remove(board);
        for (int i = s_seen.Count - 1; i >= 0; i--)
            if (s_seen[i].Board == board) s_seen.RemoveAt(i);
    }

    static void BeginFrame()
    {
        s_frame = Clock.FrameCount;
        s_seen.RemoveAll(static seen => s_frame - seen.Frame > Patience);
        s_waiting.Clear();
        for (int i = 0; i < s_seen.Count; i++)
            if (i >= InEachFrame || s_seen[i].Enlarged && s_frame - s_seen[i].Frame < 2) s_waiting.Add(s_seen[i].Board);
    }
}
