/*
 * Makes the peaceful motions from the figure's rest pose. AtEase and Sit give a pose to
 * Gaits.Breathing and so loop, while Bow is a row of key poses that ends where it began.
 */
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>Movements of peace: standing on show, bowing, sitting.</summary>
static class Ceremony
{
    /// <summary>Standing at ease and breathing.</summary>
    public static Motion AtEase(FigureSpec spec) => Gaits.Breathing(Stances.Rest(spec));

    /// <summary>Joins the hands before the chest, bows and rises again.</summary>
    public static Motion Bow(FigureSpec spec)
    {
        var rest = Stances.Rest(spec);
        var joined = rest with
        {
            RightHand = Point(-0.27, 1.08, 0.38),
            LeftHand = Point(-0.25, 1.11, 0.42),
            RightWeapon = Point(-16, 0, 0),
            Hold = 0,
        };
        // A pole stays upright in its place and only the left hand goes to the chest. This must
        // come before the bow is derived, which copies both hands from here.
        if (Stances.GripOf(spec.Weapon) is Grip.Pole) joined = joined with { RightHand = rest.RightHand, RightWeapon = rest.RightWeapon };
        var bowed = joined with
        {
            Shift = Point(0, 0, -0.05),
            Hips = Point(8, 0, 0),
            Chest = joined.Chest + Point(30, 0, 0),
            Head = joined.Head + Point(16, 0, 0),
            Cape = -12,
            Plume = 14,
        };
        // Nothing is struck, hence 0. The bow is held from 0.85 to 1.35.
        return Motion.Of(0, new(0, rest), new(0.35, joined), new(0.85, bowed), new(1.35, bowed), new(1.85, joined), new(2.2, rest));
    }

    /// <summary>Sits on a low stool, hands on the knees.</summary>
    public static Motion Sit(FigureSpec spec)
    {
        var rest = Stances.Rest(spec);
        // The body drops by 0.27 while the soles stay at ground height, so the legs fold. A hand
        // that holds a pole or is full keeps its place.
        return Gaits.Breathing(rest with
        {
            Shift = Point(0, -0.27, -0.10),
            RightFoot = Point(0.06, 0, 0.24),
            LeftFoot = Point(0.06, 0, 0.24),
            RightHand = Stances.GripOf(spec.Weapon) is Grip.Pole ? rest.RightHand : Point(0.02, 0.86, 0.28),
            LeftHand = spec.LeftHandFull ? rest.LeftHand : Point(0.02, 0.86, 0.28),
        });
    }
}
