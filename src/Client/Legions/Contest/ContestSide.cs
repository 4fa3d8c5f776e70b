using Qingshi.Tables;

namespace Qingshi.Client.Legions;

/// <summary>One of the two legions, above its fighters.</summary>
public sealed class ContestSide : ContestSideBase
{
    const int Won = 20070, Lost = 20071;

    public static void Seal(Picture mark, bool hasWon)
    {
        mark.Show(hasWon ? Won : Lost);
        mark.Grey = !hasWon;
    }

    public void Show(int flag, string legion, string count, bool? hasWon = null)
    {
        flag_img.Show(flag == 0 ? LegionRules.NeutralFlag : flag);
        (corpsname_txt.Text, num_txt.Text, state_img.Node.Active) = (legion, count, hasWon != null);
        if (hasWon is { } won) Seal(state_img, won);
    }
}
