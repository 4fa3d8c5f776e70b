using System.Numerics;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Journey;

/// <summary>Lies over one of the opponent's heroes: his name and the health that he has left. A click tells more.</summary>
public sealed class JourneyGuard : JourneyGuardBase
{
    public void Show(List<HeroData> lineUp, int index, JourneyResidue? left)
    {
        Node.Active = true;
        health_img.Node.Get<Surface>()!.Traits = new() { Kingdom = Kingdom.Wu };
        (name_txt.Text, health_img.Share) = (lineUp[index].JsonData.name, left?.Health ?? 1);
        figure_btn.Clicked = () => JourneyMathcInfoCtrl.Open(lineUp, index);
    }
}

/// <summary>One of the player's heroes on the journey. A click leads to their line-up.</summary>
public sealed class JourneyFellow : JourneyFellowBase
{
    const float HeadSize = .72f;

    public void Show(HeroData hero)
    {
        head.Node.Scale = new(HeadSize);
        head.SetHeroInfo(hero);
        head.SetDie(!head.ShowResidue(Role.Instance.Journey?.HeroRemain));
        head.Button.Clicked = () => StubCtrl.Open(StubType.March);
    }
}

/// <summary>A strip of the painted scroll, rolled to where the player stands.</summary>
public sealed class JourneyRoute : JourneyRouteBase
{
    /// <summary>The strip beside the scroll that the stages' places are given on.</summary>
    public const float Smaller = .4f;

    RowPool<JourneyStop>? _stops;
    float _here;

    public void Show(JourneyData journey)
    {
        _here = Smaller * journey.JsonData.position[0];
        (_stops ??= new(stop)).Show(JsonMgr.GetSingleton().GetJourneyArray(), (mark, stage) => mark.Show(stage, journey.Level));
    }

    /// <summary>However wide the window is, no end of the scroll shows.</summary>
    protected override void Frame()
    {
        float reach = Math.Max(0, (scroll_obj.Box.Size.X - Node.Box.Size.X) / 2), x = Math.Clamp(-_here, -reach, reach);
        if (scroll_obj.Box.Position.X != x) scroll_obj.Box.Position = scroll_obj.Box.Position with { X = x };
    }
}

public sealed class JourneyStop : JourneyStopBase
{
    public void Show(JsonData.Journey stage, int progress)
    {
        int fight = 2 * stage.ID - 1;
        Node.Box.Position = JourneyRoute.Smaller * new Vector2(stage.position[0], stage.position[1]);
        (ahead_img.Node.Active, open_img.Node.Active, won_img.Node.Active) = (progress < fight, progress == fight, progress > fight);
        name_txt.Text = stage.name;
        name_txt.Style = Styles.Text(JourneyRules.StageOf(progress) == stage.ID ? "over lacquer chosen 26 centred" : "over 22 centred");
    }
}
