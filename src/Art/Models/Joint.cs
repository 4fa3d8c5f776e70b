namespace Qingshi.Art.Models;

/// <summary>The movable parts of a figure. Riders have the joints of their horse as well.</summary>
enum Joint : byte
{
    Root, Hips, Chest, Head,
    RightArm, RightForearm, RightHand, LeftArm, LeftForearm, LeftHand,
    RightLeg, RightShin, LeftLeg, LeftShin,
    Skirt, Cape, CapeEnd, Plume,
    /// <summary>The middle of a bowstring, with the arrow on it.</summary>
    Nock,
    HorseBody, HorseNeck, HorseHead, HorseTail,
    RightForeleg, RightForeshin, LeftForeleg, LeftForeshin, RightHindleg, RightHindshin, LeftHindleg, LeftHindshin,
}
