using System.Numerics;
using Qingshi.Client.Items;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>A city of the war map: who holds it, what it yields, and how many stand on either side.</summary>
[Screen(UIID.WarCity)]
public sealed class WarCityCtrl : UICtrlBase<WarCityView>
{
    int cityid, attack, defend;

    /// <param name="city">Its number in the table of cities.</param>
    /// <param name="attack">Teams that stand before it.</param>
    /// <param name="defend">Teams that stand in it.</param>
    public static void Open(int city, int attack, int defend) => UIFace.GetSingleton().Open(UIID.WarCity, city, attack, defend);

    public override void SetParameters(object?[] args)
    {
        if (args is [int city, int attackers, int defenders, ..]) (cityid, attack, defend) = (city, attackers, defenders);
    }

    public override void OnInit()
    {
        mView.close_btn.Clicked = () => UIFace.GetSingleton().Close(UIID.WarCity);
        mView.attack_btn.Clicked = () => ZEventSystem.Dispatch(EventConst.WARMOVETOCITY, cityid);
        mView.watch_btn.Clicked = () => WarFightCtrl.Open(cityid);
    }

    public override void OnOpen() => mView.OnOpen(cityid, attack, defend);
}

public sealed class WarCityView : WarCityViewBase
{
    const int FirstOwner = 20704, FirstBadge = 21010;
    const float Approach = 70, ScalePerRank = .14f;

    int cityId;

    public void OnOpen(int id, int attack, int defend)
    {
        (cityId, battleinfo_attack_txt.Text, battleinfo_defend_txt.Text) = (id, $"{attack}", $"{defend}");
        this.Tweened(.3, Meet);
    }

    public override void Redraw()
    {
        watch_btn.Usable = WarMgr.Instance.Burns(cityId); // in a quiet city there is nothing to see
        if (JsonMgr.GetSingleton().GetWarCityByID(cityId) is not { } row) return;
        var (sprites, owner) = (ResourceMgr.Instance, (int)WarMgr.Instance.CityInfo[cityId]);
        (owner_img.Sprite, city_icon_img.Sprite) = (sprites.LoadSprite(FirstOwner + owner - 1), sprites.LoadSprite(row.looks[owner - 1]));
        (tittle_img.Sprite, level_img.Sprite) = (sprites.LoadSprite(row.nameid), sprites.LoadSprite(FirstBadge + row.level - 1));
        city_icon_img.Node.Scale = new(1 + ScalePerRank * (row.level - 1));
        (story_txt.Text, attack_txt.Text) = (row.desc, owner == Role.Instance.Camp ? "進駐" : "進攻");
        award.Show(row.award2.Select(thing => new ItemData(thing.item, thing.num)));
    }

    /// <summary>The two sides close in on the mark between them.</summary>
    void Meet(float share)
    {
        battleinfo_attack_obj.Box.Position = new Vector2(-Approach * (1 - share), 0);
        battleinfo_defend_obj.Box.Position = new Vector2(Approach * (1 - share), 0);
        battleinfo_fight_obj.Scale = new(share);
    }
}
