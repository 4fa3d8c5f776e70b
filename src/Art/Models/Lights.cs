/*
 * Both presets are made from Light.Studio by with-expressions, so whatever they do not set, such
 * as the Key of Battle, follows Studio.
 */
namespace Qingshi.Art.Models;

/// <summary>The standard lights of the game.</summary>
public static class Lights
{
    public static readonly Light Battle = Light.Studio with { Mist = new(0.925f, 0.865f, 0.73f, 0.92f), MistRange = new(33, 52) };

    public static readonly Light City = Light.Studio with
    {
        Key = Vector3.Normalize(new(-0.62f, 0.62f, 0.48f)),
        Mist = new(0.955f, 0.915f, 0.81f, 0.78f),
        MistRange = new(58, 118),
    };
}
