namespace Qingshi.Art.Sounds;

/// <summary>A sound of the game. Make plays it and returns a WAV file, the same bytes every time.</summary>
/// <param name="IsLoop">A piece of music that repeats without a gap.</param>
public sealed record SoundRecipe(string Name, bool IsLoop, Func<byte[]> Make);

/// <summary>All music and effects of the game.</summary>
public static class SoundBook
{
    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        .. Music.All.Select(piece => new SoundRecipe(piece.Name, piece.Bars > 0, () =>
        {
            var (left, right) = piece.Render();
            return Mastering.Finish(piece.Loudness, whole: true, loop: piece.Bars > 0, left, right);
        })),
        .. Effects.All.Select(effect => new SoundRecipe(effect.Key, false, () =>
        {
            bool loop = effect.Key == Effects.Loop;
            var sound = effect.Value.Make();
            return Mastering.Finish(effect.Value.Loudness, whole: false, loop, loop ? sound : Mastering.Trim(sound));
        })),
        .. Calls.All,
    ];
}
