namespace Qingshi.Client.Equipment;

/// <summary>The listing of all that a piece of gear gives.</summary>
public sealed class GearAttributes : GearAttributesBase
{
    RowPool<GearAttributeLine>? _lines;

    public void Show(EquipData piece) => Show(GearText.Of(piece));

    public void Show(IEnumerable<GearLine> lines) => (_lines ??= new(line)).Show(lines, (row, words) => row.Show(words));
}

public sealed class GearAttributeLine : GearAttributeLineBase
{
    public void Show(GearLine line)
    {
        (attr_txt.Text, kind_txt.Text) = (line.Text, line.Kind);
        attr_txt.Colour = line.Quality == Rarity.None ? Palette.Ink : GearText.OnPaper(line.Quality);
    }
}
