namespace Qingshi.Engine.Sound;

/// <summary>A sound that any number of voices can play: 16-bit samples, the channels of one moment side by side.</summary>
/// <param name="moments">Samples of each channel.</param>
public abstract class SoundClip(string name, int channels, int rate, int moments)
{
    public string Name { get; } = name;
    public int Channels { get; } = channels;
    public int Rate { get; } = rate;

    /// <summary>Seconds.</summary>
    public float Length { get; } = (float)moments / rate;

    /// <summary>The samples in order for one voice, part by part; null while the next part is still being made.</summary>
    internal abstract IEnumerator<short[]?> Parts(bool loop);
}
