using Qingshi.Client.Items;

namespace Qingshi.Client.Equipment;

/// <summary>What a craft works on, in the middle of its screen.</summary>
public sealed class WorkPiece : WorkPieceBase
{
    public void Show(EquipData piece)
    {
        Show(piece.EquipId, piece.StrengthenLv > 0 ? $" +{piece.StrengthenLv}" : "");
        icon.SetInfo(piece);
    }

    /// <param name="item">What it is.</param>
    /// <param name="level">Stands behind its name.</param>
    public void Show(int item, string level = "")
    {
        var row = ItemData.ConfigOf(item);
        icon.SetInfo(item, 1);
        (name_txt.Text, name_txt.Colour) = (row.name + level, Palette.NameOnLacquer(ItemData.RarityOf(row)));
    }

    /// <summary>Nothing lies there, for this reason.</summary>
    public void Clear(string why)
    {
        icon.Clear();
        (name_txt.Text, name_txt.Colour) = (why, Palette.SilkSoft);
    }

    /// <summary>Lays things in a circle around it: the first at the top, the others against the clock.</summary>
    public static void Surround(IEnumerable<Component> things, float radius)
    {
        Component[] ring = [.. things];
        for (int i = 0; i < ring.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(-MathF.Tau * i / ring.Length);
            ring[i].Node.Box.Position = new(sin * radius, cos * radius);
        }
    }
}

/// <summary>The flash and the sparks of a success.</summary>
public sealed class Sparks : SparksBase
{
    public const float Seconds = 1;
    const float Rise = 150, FadesFrom = .65f;

    Routine? _motion;

    /// <param name="word">What rises out of them.</param>
    public void Play(string word = "")
    {
        Stop();
        (word_txt.Text, burst_obj.Active) = (word, true);
        _motion = this.Tweened(Seconds, Show, Ease.Linear, Stop);
    }

    public void Stop()
    {
        _motion?.Stop();
        burst_obj.Active = false;
    }

    protected override void Disabled() => Stop();

    void Show(float share)
    {
        flash_obj.Scale = new(.4f + Ease.Out(share));
        word_txt.Node.Box.Position = new(0, Rise * Ease.Out(share));
        burst_obj.Get<Fade>()!.Alpha = Math.Min(1, (1 - share) / (1 - FadesFrom));
    }
}

/// <summary>Words that pop up and go again by themselves.</summary>
public sealed class Bubble : BubbleBase
{
    const float PopTime = .18f, Shortest = .8f, SecondsPerLetter = .09f;

    Routine? _stay;

    /// <summary>The more words there are, the longer they stay.</summary>
    public void Show(string words)
    {
        _stay?.Stop();
        (words_txt.Text, plate_obj.Active) = (words, true);
        this.Tweened(PopTime, share => plate_obj.Scale = new(share), Ease.Overshoot);
        _stay = After(Shortest + SecondsPerLetter * words_txt.Text.Count(letter => !char.IsAscii(letter)), Hide);
    }

    protected override void Disabled() => Hide();

    void Hide() => plate_obj.Active = false;
}
