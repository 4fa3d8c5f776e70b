using System.Collections;
using System.Numerics;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.War;

public sealed class WarCityView : WarCityViewBase
{
    const int FirstOwner = 20704, FirstBadge = 21010;
    const float Approach = 70, ScalePerRank = .14f;

    const double CountEvery = 2;

    int cityId;
    Routine? _counting;

    public void OnOpen(int id, int attack, int defend)
    {
        cityId = id;
        ShowTeams(id, attack, defend);
        this.Tweened(.3, Meet);
    }

    public void ShowTeams(int city, int attack, int defend)
    {
        if (city == cityId) (battleinfo_attack_txt.Text, battleinfo_defend_txt.Text) = ($"{attack}", $"{defend}");
    }

    /// <summary>Teams come and fall while the player looks.</summary>
    public void KeepCounting()
    {
        _counting?.Stop();
        _counting = Run(Count());
    }

    IEnumerator Count()
    {
        while (true)
        {
            yield return new Wait(CountEvery);
            WarModule.Recount(cityId);
        }
    }

    public override void Redraw()
    {
        watch_btn.Hindrance = WarMgr.Instance.Burns(cityId) ? null : "城中沒有戰事，無可觀戰。";
        if (JsonMgr.GetSingleton().GetWarCityByID(cityId) is not { } row) return;
        int owner = (int)WarMgr.Instance.CityInfo[cityId];
        owner_img.Show(FirstOwner + owner - 1);
        city_icon_img.Show(row.looks[owner - 1]);
        tittle_img.Show(row.nameid);
        level_img.Show(FirstBadge + row.level - 1);
        city_icon_img.Node.Scale = new(1 + ScalePerRank * (row.level - 1));
        story_txt.Text = row.desc;
        ShowMarch(WarMgr.Instance.StepTo(cityId));
        award.Show(row.award2.Select(thing => new ItemData(thing.item, thing.num)));
    }

    /// <summary>Into the city, or on the way to one further off into the next.</summary>
    void ShowMarch(int step)
    {
        bool isOwn = WarMgr.Instance.CityInfo.TryGetValue(step, out var owner) && (int)owner == Role.Instance.Camp;
        string name = JsonMgr.GetSingleton().GetWarCityByID(step)?.name ?? "";
        attack_txt.Text = step == cityId ? isOwn ? "進駐" : "進攻" : isOwn ? $"先到{name}" : $"先攻{name}";
        attack_btn.Hindrance = WarMgr.Instance.WhyNoMarch(step);
    }

    /// <summary>The two sides close in on the mark between them.</summary>
    void Meet(float share)
    {
        battleinfo_attack_obj.Box.Position = new Vector2(-Approach * (1 - share), 0);
        battleinfo_defend_obj.Box.Position = new Vector2(Approach * (1 - share), 0);
        battleinfo_fight_obj.Scale = new(share);
    }
}
