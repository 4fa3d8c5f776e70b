using Qingshi.Art.Figures;

namespace Qingshi.Client.Legions;

/// <summary>He takes his place once his panel is shown.</summary>
public sealed class TentFigure : TentFigureBase
{
    int _wanted, _shown;

    public void Show(int figure, string words) => (_wanted, words_txt.Text) = (figure, words);

    protected override void Frame()
    {
        if (_wanted != _shown) figure_obj.Get<FigureStand>()!.Show(Cast.Find(_shown = _wanted));
    }
}
