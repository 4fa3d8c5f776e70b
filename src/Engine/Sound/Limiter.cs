namespace Qingshi.Engine.Sound;

/// <summary>Keeps the sum of many sounds below the ceiling: it turns all down at a peak and lets them rise again slowly.</summary>
sealed class Limiter
{
    public const float Ceiling = 0.89f; // −1 dB
    const float Recovery = 0.25f; // seconds

    float _level = 1;

    public void Apply(Span<float> mix, int channels, int rate)
    {
        float rise = 1 / (Recovery * rate);
        for (; mix.Length >= channels; mix = mix[channels..])
        {
            float peak = 0;
            foreach (float sample in mix[..channels]) peak = Math.Max(peak, Math.Abs(sample));
            _level = Math.Min(_level + (1 - _level) * rise, peak > Ceiling ? Ceiling / peak : 1);
            foreach (ref float sample in mix[..channels]) sample *= _level;
        }
    }
}
