using Qingshi.Client;
using Qingshi.Engine;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using Qingshi.Pack;

namespace Qingshi.Bench;

/// <summary>The client at 1280 × 720 without window or server, in a data folder that goes with it.</summary>
sealed class OfflineGame : IDisposable
{
    public OfflineGame()
    {
        ContentPack.Prepare();
        AppFolders.Data = Directory.CreateTempSubdirectory("qingshi").FullName;
        Driver = new(1280, 720);
        Game.Create();
        Game.Preload();
    }

    public ScreenDriver Driver { get; }

    public void Dispose()
    {
        World.Reset();
        Directory.Delete(AppFolders.Data, recursive: true);
    }
}
