/*
 * Adds drums, weapons and shields to a set, each put together from simple shapes in its own
 * coordinates and then placed by the caller's matrix. Lathed shapes start out upright, so drum and
 * shield are turned a quarter to face along z. Rack builds its frame and then calls PoleArm for
 * each weapon in it.
 */
using Qingshi.Art.Models;
using static Qingshi.Art.Places.Stock;
using static Qingshi.Engine.Drawing.Colours;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Places;

/// <summary>Drums and weapons.</summary>
static class Arms
{
    static readonly SKImage s_drumhead = Motifs.Rosette(Rgb(0x9a2c20));

    extension(Set set)
    {
        /// <summary>A war drum on its stand; its skin looks along z.</summary>
        public void Drum(Matrix4x4 place)
        {
            // Matrices apply from left to right: the barrel is laid down round its own middle,
            // lifted by 2 and only then placed. With its radius of 1.04 it reaches down to 0.96,
            // just into the crossbars, which end at 1.04.
            var barrel = Turn(90) * Move(0, 2, 0) * place;
            set.Add(barrel, Lacquer with { Gloss = 0.3 }, Make.Lathe([(0.86, -0.6), (1, -0.3), (1.04, 0), (1, 0.3), (0.86, 0.6)], 22));
            // Studs every 15 degrees close the circle with 24. The barrel is about 0.91 in radius
            // at that end, so at 0.93 they stand out a little.
            set.Add(barrel, Gold with { Outline = 0.5 }, Many(24, i => Make.Ball(0, 0.5, 0.93, 0.05, 4).Turned(0, 15 * i)));
            set.Add(new(Picture: s_drumhead), Move(0, 2, 0) * place, new(Rgb(0xecd9ac)),
                Make.Lathe([(0.88, 0.56), (0.85, 0.64)], 22).Turned(90).Projected(default, Vector3.UnitX, 1.7));
            foreach (double z in (double[])[-0.4, 0.4])
                set.Add(place, DarkWood, Many(2, i => Make.Rod(Point(2.1 * (i - 0.5), 0, z), Point(1.3 * (i - 0.5), 1.35, z), 0.1)),
                    Block(0, 0.4, z, 2.1, 0.14, 0.12), Block(0, 0.9, z, 1.8, 0.14, 0.12));
        }

        /// <summary>A spear, a glaive or a halberd, by its number.</summary>
        public void PoleArm(Matrix4x4 place, int kind)
        {
            // The shaft goes by kind % 2 and the blade by kind % 3, so the pairs repeat after six:
            // 0 is a spear on lacquer, 3 a spear on dark wood.
            set.Add(place, kind % 2 == 0 ? Lacquer : DarkWood, Pole(0, 0, 0, 2.6, 0.04));
            set.Add(place, Fabric(Crimson), Make.Lathe([(0.12, 2.3), (0.1, 2.5), (0.04, 2.6)], 6));
            var blade = kind % 3 == 1
                ? Make.Blade([(2.6, -0.05, 0.1, 0.025), (3, -0.07, 0.2, 0.025), (3.3, -0.12, 0.1, 0.02), (3.5, -0.22, -0.21, 0.003)])
                : Make.Blade([(2.6, -0.03, 0.03, 0.02), (2.78, -0.1, 0.1, 0.03), (3.3, -0.003, 0.003, 0.003)]);
            // A halberd is the spear's blade with a second, crescent one at its side.
            if (kind % 3 == 2)
                blade.With(Make.Blade([(2.45, 0.3, 0.31, 0.003), (2.62, 0.17, 0.27, 0.02), (2.75, 0, 0.25, 0.02), (2.88, 0.17, 0.27, 0.02),
                    (3.05, 0.3, 0.31, 0.003)]));
            set.Add(place, Steel, blade.Turned(0, 90));
        }

        /// <summary>Its guard at the origin, its point upwards.</summary>
        public void Sword(Matrix4x4 place, Paint? blade = null, float glow = 0)
        {
            set.Add(new(Glow: glow), place, blade ?? Steel,
                Make.Blade([(0, -0.075, 0.075, 0.025), (1.25, -0.065, 0.065, 0.02), (1.45, -0.003, 0.003, 0.003)]).Turned(0, 90));
            // The ring's middle lies at -0.47 and its radius is 0.08, so it meets the foot of the
            // grip at -0.4.
            set.Add(place, Bronze, Block(0, -0.06, 0, 0.21, 0.08, 0.09),
                Make.Hoop(angle => Point(0.08 * Math.Sin(angle), 0.08 * Math.Cos(angle) - 0.47, 0), 0.02, 0.02, flat: Vector3.UnitZ));
            set.Add(place, DarkWood, Pole(0, -0.4, 0, 0.36, 0.04));
        }

        public void Rack(Matrix4x4 place, int arms = 5)
        {
            // Half a unit for each arm and 0.3 to spare: 5 arms give 2.8, with posts at -1.4 and
            // 1.4 and arms from -1 to 1.
            double width = 0.5 * arms + 0.3;
            set.Add(place, DarkWood,
                Many(2, i => Block((i - 0.5) * width, 0, 0, 0.15, 2.1, 0.15).With(Block((i - 0.5) * width, 0, 0, 0.2, 0.16, 0.9))),
                Block(0, 1.75, 0, width + 0.4, 0.13, 0.18), Block(0, 0.3, 0, width, 0.13, 0.24));
            // The index serves as the kind, so neighbours differ. The turn comes before the move,
            // so that each arm leans round its own foot.
            for (int i = 0; i < arms; i++)
                set.PoleArm(Turn(0, 0, set.Any(-2, 2)) * Move(0.5 * i - 0.25 * (arms - 1), set.Any(0.1, 0.3), 0.12) * place, i);
        }

        /// <summary>A round shield with a beast's face, round the origin.</summary>
        public void Shield(Matrix4x4 place, SKColor colour)
        {
            set.Add(place, new(colour) { Pattern = Pattern.BeastMask, Gloss = 0.2 },
                Make.Lathe([(0.55, 0), (0.4, 0.1), (0, 0.15)], 16).Turned(90).Projected(default, Vector3.UnitX, 1.15));
            // The hoop is made lying flat like the lathed dome and takes the same quarter turn,
            // which keeps it on the dome's edge at 0.55.
            set.Add(place, Bronze,
                Make.Hoop(angle => Point(0.55 * Math.Sin(angle), 0, 0.55 * Math.Cos(angle)), 0.05, 0.05, steps: 20).Turned(90));
        }
    }
}
