namespace Qingshi.Art.Sounds;

/// <summary>A sound of the game. Make plays it and returns a WAV file, the same bytes every time.</summary>
/// <param name="IsLong">Music that repeats without a gap, or the track of a film. It fills whole packets of the codec.</param>
public sealed record SoundRecipe(string Name, bool IsLong, Func<byte[]> Make);

/// <summary>All that is heard in the game.</summary>
public static class SoundBook
{
    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        .. Music.All.Select(piece => new SoundRecipe(piece.Name, piece.Bars > 0, () =>
        {
            var (left, right) = piece.Render();
            return Mastering.Finish(piece.Loudness, whole: true, loop: piece.Bars > 0, left, right);
        })),
        .. FilmTracks.All,
        .. Effects.All.Select(effect => new SoundRecipe(effect.Key, false, () =>
        {
            bool loop = effect.Key == Effects.Loop;
            var sound = effect.Value.Make();
            return Mastering.Finish(effect.Value.Loudness, whole: false, loop, loop ? sound : Mastering.Trim(sound));
        })),
        .. Calls.All,
    ];
}
