using Qingshi.Tables;

namespace Qingshi.Client.Formations;

/// <summary>What a point yields, for one who thinks of garrisoning it.</summary>
public sealed class MineProspect : MineProspectBase
{
    public void Show(int point)
    {
        var tables = JsonMgr.GetSingleton();
        if (tables.GetMineDataByID(point) is not { } row) return;
        gem_img.Show(row.resource);
        name_txt.Text = row.name;
        yield_txt.Text = $"每 {TimeSpan.FromSeconds(row.per).TotalHours:0.#} 小時採得 {row.production} 顆";
        capacity_txt.Text = $"離線照常開採，最多存放 {tables.MineCapacity() * row.production} 顆";
    }
}
