using System.Diagnostics;
using Qingshi.Client.Core;
using Qingshi.Client.Items;
using Qingshi.Client.UI;
using Qingshi.Samples;

namespace Qingshi.Bench;

/// <summary>A bag of a thousand entries: opening it, scrolling through it, and news of many items at once.</summary>
static class BagBench
{
    const int Entries = 1000, Changed = 200, ScrollFrames = 240;
    const double MostToOpen = 100, FrameGoal = 60;

    public static void Run()
    {
        using var game = new OfflineGame();
        var (face, store) = (UIFace.GetSingleton(), ItemMgr.Instance);

        Sample.Open("bag");
        BagSamples.Fill(pieces: Entries - store.itemList.Count(entry => entry.Ul == 0));
        var bag = (ItemView)face.GetCtrl(UIID.Bag)!.GetView()!;
        double opening = Report.Shortest(Reopen)[0];
        Report.Line($"opening a bag of {store.itemList.Count:N0}", $"{opening:F0} ms", $"goal {MostToOpen}", opening <= MostToOpen);

        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < ScrollFrames; i++)
        {
            bag.inventory_sr.Share = new(0, 1 - (float)i / ScrollFrames);
            game.Frame();
        }
        double speed = ScrollFrames / Stopwatch.GetElapsedTime(start).TotalSeconds;
        Report.Line("scrolling through it", $"{speed:N0} frames a second", $"goal {FrameGoal}", speed >= FrameGoal);

        int before = bag.Redraws;
        foreach (var entry in store.itemList.Take(Changed)) store.UpdateItem(new(entry.ItemId, entry.ItemNum, entry.Ul));
        News.Touch();
        game.Driver.Frames(3);
        Report.Line($"news of {Changed} items", $"{bag.Redraws - before} redraws", "goal 1", bag.Redraws - before == 1);

        void Reopen()
        {
            face.Close(UIID.Bag);
            face.Open(UIID.Bag);
            game.Frame();
        }
    }
}
