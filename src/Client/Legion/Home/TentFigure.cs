using Qingshi.Art.Figures;

namespace Qingshi.Client.Legion;

public sealed class TentFigure : TentFigureBase
{
    int _shown;

    public void Show(int figure, string words)
    {
        words_txt.Text = words;
        if (figure != _shown) figure_obj.Get<FigureStand>()!.Show(Cast.Find(_shown = figure));
    }
}
