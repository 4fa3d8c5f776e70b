using Qingshi.Art.Models;
using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Figures;

/// <summary>A rider's stride as a row of square pictures: a map can show many more of these than of figures.</summary>
public static class Gallop
{
    const int Frames = 8, Size = 192, Facings = 8;
    const double Pitch = 24, PixelsPerUnit = 43, FootLine = 0.8;

    /// <param name="facing">0 is to the right, the others follow counter-clockwise.</param>
    public static SKImage Strip(FigureSpec rider, int facing) => Painting.Of(Frames * Size, Size, canvas =>
    {
        var (actor, view) = (new Actor(rider), Cameras.Figure(Size, Size, PixelsPerUnit, FootLine, Pitch, outline: 1.3));
        double stride = actor.LengthOf(Movements.Move);
        actor.Moving = true;
        actor.Advance(stride);
        for (int i = 0; i < Frames; i++)
        {
            actor.Advance(stride / Frames);
            var figure = new Figure(rider, Detail.Scene).Take(actor.Pose, yaw: 90 + 360.0 * facing / Facings);
            using var drawn = Darkroom.Draw(studio => studio.Portrait(figure, view));
            canvas.Picture(drawn ?? Portraits.Standing(rider, Size, Size), Area.At(i * Size, 0, Size, Size));
        }
    });
}
