using Qingshi.Art.Models;
using Qingshi.Art.Shows;
using Qingshi.Engine.Rendering;

namespace Qingshi.Client.Journey;

/// <summary>The chest that a beaten keeper leaves on the road. It glows until its lid swings open.</summary>
public sealed class JourneyChest : Component
{
    const int OpeningSound = 100621;
    const float OpeningTime = .8f;

    public bool IsGlowing => kong.Active;

    Node kong => Node.Find("kong")!;

    RotationTween rt => Node.GetBelow<RotationTween>()!;

    public static Node Make()
    {
        var (box, lid) = Furnishings.ChestInParts();
        var chest = Templates.With(new ThingModel { Mesh = box });
        var hinge = new Node("lid", chest) { Position = Furnishings.Hinge };
        hinge.Add(new ThingModel { Mesh = lid });
        hinge.Add(new RotationTween
        {
            to = new(Furnishings.LidOpen, 0, 0), duration = OpeningTime, method = ITweener.Method.BounceIn, ignoreTimeScale = true,
            IsOn = false,
        });
        new Node("kong", chest) { Position = new(0, .5f, 0) }.Add(new EffectModel { Show = Show.Find("chest_glow") });
        chest.Add<JourneyChest>();
        return chest;
    }

    /// <summary>While the lid moves, another click counts for nothing.</summary>
    public void Open(ITweener.FinishedEvent opened)
    {
        if (rt.isPlaying) return;
        kong.Active = false;
        SoundMgr.Instance.PlaySound(OpeningSound);
        rt.SetOnFinished([opened]);
        rt.ResetToBeginning();
        rt.PlayForward();
    }
}
