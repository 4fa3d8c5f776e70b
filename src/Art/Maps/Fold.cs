using Qingshi.Engine.Drawing;

namespace Qingshi.Art.Maps;

/// <summary>
/// One fold of a mountain: an ink line, under it mineral colour that thins to ochre, and a foot that melts into whatever
/// lies behind. The bright crest of each fold stands against the ochre of the one behind it; that is the whole manner.
/// </summary>
sealed class Fold
{
    readonly Rock _rock;
    readonly SKPoint _apex;
    readonly float _foot, _height, _seed;
    readonly int _left;
    readonly float[] _crest;

    public Fold(Rock rock, SKPoint apex, float height, float toLeft, float toRight, Random chance)
    {
        (_rock, _apex, _foot, _height, _seed) = (rock, apex, apex.Y + height, height, chance.Between(0, 16));
        _left = (int)(apex.X - toLeft);
        _crest =
            [.. Enumerable.Range(_left, (int)(toLeft + toRight) + 2).Select(x => CrestAt((x - apex.X) / (x < apex.X ? toLeft : toRight)))];
    }

    /// <summary>A point of the crest, from 0 at its left end to 1 at its right.</summary>
    public SKPoint Along(float share)
    {
        int column = (int)(Math.Clamp(share, 0, 1) * (_crest.Length - 1));
        return new(_left + column, _crest[column]);
    }

    /// <param name="blue">How much of the summit's colour it takes, from 0 to 1.</param>
    /// <param name="line">The width of the ink line.</param>
    public void Paint(SKCanvas canvas, float blue, float line, float opacity = 1)
    {
        int top = (int)_crest.Min() - 1, width = _crest.Length, height = (int)_foot - top + 1;
        var pixels = new uint[width * height];
        Vector3 slope = _rock.Slope.Vector(), foot = _rock.Foot.Vector(), summit = Vector3.Lerp(slope, _rock.Summit.Vector(), blue);
        float grain = MathF.Sqrt(_height) * 0.55f / line;
        for (int column = 0; column < width; column++)
        {
            float x = _left + column, crest = _crest[column];
            for (int row = (int)crest - top; row < height; row++)
            {
                float y = top + row, down = (y - _apex.Y) / _height, depth = (y - crest) / _height;
                float blot = Mottle.At(x / 34 / line + _seed, y / 40 / line);
                // Rain has combed the rock along lines that fan out from the summit.
                float fan = (x - _apex.X) / width * 2 / (down + 0.3f) + 0.16f * blot;
                float comb = Mottle.At(fan * grain * 0.7f + _seed, down * 1.1f + _seed);
                float thin = 0.75f * depth + 0.5f * down + 0.5f * comb * MathF.Min(1, 0.3f + 4 * depth) + 0.16f * blot;

                var colour = Vector3.Lerp(summit, slope, Noise.Step(0.08f, 0.44f, thin));
                colour = Vector3.Lerp(colour, foot, Noise.Step(0.38f, 0.84f, thin));
                float shade = Noise.Step(-0.06f, 0.1f, fan + 0.5f * comb) * (1 - down);
                float light = 1.07f - 0.22f * shade + 0.16f * comb + 0.05f * (Noise.Speck(column, row, 5) - 0.5f);
                float cover = Math.Clamp(y + 1 - crest, 0, 1) * Noise.Step(1, 0.68f, down + 0.3f * blot * (1 - down));
                pixels[row * width + column] = Pixels.Pack(new(colour * light, cover * opacity));
            }
        }
        using var wash = Pixels.ToImage(pixels, width, height);
        canvas.DrawImage(wash, _left, top, SKSamplingOptions.Default);
        if (opacity == 1) Outline(canvas, line);
    }

    /// <summary>Strokes like loosened hemp fibres, from the crest down the flanks.</summary>
    public void Wrinkle(SKCanvas canvas, float line, Random chance)
    {
        for (int i = 0; i < _height / 8 / line * (0.3f + _rock.Rough); i++)
        {
            var start = Along(chance.Between(0.2f, 0.8f)) + new SKPoint(0, chance.Between(0.02f, 0.2f) * _height);
            float length = MathF.Min(chance.Between(0.15f, 0.42f) * _height, (_foot - start.Y) * 0.7f),
                lean = (start.X - _apex.X) / (start.Y - _apex.Y + 0.5f * _height) * 0.55f;
            if (length < 6) continue;
            SKPoint[] stroke = [start, start + new SKPoint(lean * length * 0.3f + chance.Spread(0.06f) * length, length * 0.5f),
                start + new SKPoint(lean * length, length)];
            canvas.Stroke(Curve.Through(stroke, 5), Ink.At(chance.Between(0.18f, 0.46f) * _rock.Inked), line * chance.Between(0.7f, 1.2f));
        }
    }

    SKColor Ink => FineBrush.Ink.Mix(_rock.Summit, 0.16f);

    void Outline(SKCanvas canvas, float line)
    {
        SKPoint[] edge = [.. Enumerable.Range(0, _crest.Length / 2).Select(i => new SKPoint(_left + 2 * i + 0.5f, _crest[2 * i]))];
        using var stroke = edge.Ribbon(t => line * (1.35f + 2.6f * Mottle.At(t * edge.Length / 12 + _seed, _seed)));
        canvas.Fill(stroke, Tint.Down(new SKRect(0, _apex.Y, 0, _foot),
            [Ink.At(0.8f * _rock.Inked), Ink.At(0.58f * _rock.Inked), Ink.At(0)], [0, 0.62f, 0.97f]));
    }

    /// <param name="side">From -1 at the left end over 0 at the summit to 1.</param>
    float CrestAt(float side)
    {
        float far = MathF.Min(1, MathF.Abs(side)), free = MathF.Min(1, 5 * far) * (1 - far);
        // Hurrying and lingering along the slope makes cliffs and shoulders of it.
        float stepped =
            Math.Clamp(far + _rock.Rough * 0.62f * free * (2 * Noise.Smooth(side * 4.2f + _seed * 7, _seed, 9) - 1) * 0.5f, 0, 1);
        float rise = MathF.Pow(1 - MathF.Pow(stepped, _rock.Blunt), 1.9f);
        return _foot - _height * (rise + _rock.Rough * 0.13f * (1 - far) * Mottle.At(side * 5 + _seed, _seed * 3));
    }
}
