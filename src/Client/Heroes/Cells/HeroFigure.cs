using Qingshi.Art.Figures;
using Qingshi.Tables;

namespace Qingshi.Client.Heroes;

/// <summary>A hero in person, on his horse if he has one. He answers a click with a movement and a call.</summary>
public sealed class HeroFigure : HeroFigureBase
{
    const int Calls = 3;
    const float Facing = 180;

    int heroSound;

    /// <summary>The hero who stands there, 0 for nobody.</summary>
    public int showID { get; private set; }

    /// <inheritdoc cref="FigureStand.Headroom"/>
    public float Headroom { get => Stand.Headroom; set => Stand.Headroom = value; }

    FigureStand Stand => Node.Get<FigureStand>()!;

    protected override void Created() => EventListener.Get(this).OnClick = _ => Call(Random.Shared.Next(Calls));

    /// <summary>Who stands there already stays as he is. Without his horse a hero comes on foot.</summary>
    public void Show(int heroId)
    {
        if (heroId == showID) return;
        Clear();
        var tables = JsonMgr.GetSingleton();
        if (tables.GetHeroByID(heroId) is not { } row || Load(row.resid) is not { } figure) return;
        var horse = row.horseid == 0 ? null : Load(row.horseid);
        if (row.horseid != 0 && horse == null) Log.Error($"加载马匹资源失败 -- {row.horseid}");
        Stand.Show(figure, horse);
        showID = heroId;
        var node = Stand.Figure!.Node;
        if (tables.GetHeroShowByID(heroId) is { } pose)
        {
            node.Turn = new(0, Facing - pose.RotY, 0);
            Stand.Aim(pose.RotX, pose.Fov);
        }
        node.Get<AnimatorPlayer>()!.RandomPlay(true);
    }

    /// <summary>One of his calls, in place of the one before.</summary>
    public void Call(int call)
    {
        SoundMgr.Instance.Stop(heroSound);
        if (showID != 0) SoundMgr.Instance.PlaySound(heroSound = HeroRules.Call(showID, call));
    }

    public void Clear()
    {
        SoundMgr.Instance.Stop(heroSound);
        Stand.Clear();
        showID = 0;
    }

    static FigureSpec? Load(int resource) => (ResourceMgr.Instance.LoadResource(resource) as Node)?.Get<FigureModel>()?.Spec;
}
