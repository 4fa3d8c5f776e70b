/*
 * Holds the themes as text: a method such as Field writes its tunes in phrases of four bars,
 * strings them together into parts and returns these as one Piece with a name, a tempo and a
 * number of bars. The parts sound side by side and line up because each comes to 32 bars, so a
 * phrase added to one part shifts the rest of that part against the others. Drums lays out the
 * main drum part of all six themes, and a string of 32 roots, one to a bar, feeds the accompanying
 * figures. A change of form therefore touches Drums, the roots and the parts of each theme
 * together.
 */
namespace Qingshi.Art.Sounds;

// The themes of the battlegrounds, in two verses of sixteen bars. The first is a call, its answer, a line that breathes, and the
// call again; in the second others take the tune elsewhere until it comes home.
static partial class Music
{
    /// <summary>
    /// Two verses of four phrases of four bars, 2 * 4 * 4 = 32. The tunes, the roots and the order
    /// in Drums are written out to this length, so a new number alone would change only the parts
    /// repeated by ThemeBars or a fraction of it.
    /// </summary>
    const int ThemeBars = 32;

    /// <summary>Rests for the length of the first verse.</summary>
    const string Verse = "____ ____ ____ ____";

    /// <summary>
    /// Phrases of four bars: three of a groove and a fill. The third of each verse holds back, and the second verse begins softly.
    /// </summary>
    static string Drums(string groove, string fill, string held)
    {
        // Each pattern has to be exactly one bar with its closing bar line, so that full and low
        // come to 3 + 1 = 4 bars.
        string full = Times(3, groove) + fill, low = Times(3, held) + fill;
        // Each verse adds up to 16 bars. The held pattern falls on bars 9 to 11, 17 to 20 and 25
        // to 27; bars 17 to 20 have no fill, so the full groove enters at bar 21 without one.
        return full + full + low + full + Times(4, held) + full + low + full;
    }

    // Zhi mode on D: a march over open country.
    static Piece Field()
    {
        // A bar has eight places: a digit or a dash takes one, and the marks behind a digit take
        // none. So 5-561'-2'- counts as 5, -, 5, 6, 1', -, 2', -. A changed bar must still come to
        // eight.
        string call = "5-561'-2'-|1'-65-3~--|5-561'-3'-|2'~-----00|", answer = "3'-3'2'1'-2'-|1'-61'5~---|6-653-23|5~-----00|";
        string line = "1'~---2'-3'-|5'~---3'-2'-|1'--62'--1'|6~------0|", home = "5-561'-2'-|3'-5'3'2'~---|1'-61'2'-6-|5!---0000|";
        string turn = "3'-2'1'6-1'-|2'-1'65---|6-1'2'3'-5'-|2'~------0|", reply = "5'~---3'-2'-|3'~---1'-6-|1'-2'3'2'-1'-|6~------0|";
        string rise = "1'-1'2'3'-5'-|3'-2'1'2'~---|1'-61'2'-3'-|5'~-----00|";
        // Spaces part the roots, and the commas belong to the notes. Bars 13 to 16 and 29 to 32
        // have the same four, 5,, 1, 2, 5,, because home is played over both.
        const string Roots = "5,, 1, 5,, 2, 1, 5,, 6,, 5,, 1, 5,, 2, 6,, 5,, 1, 2, 5,, " +
            "6,, 5,, 1, 2, 1, 6,, 5,, 6,, 1, 5,, 6,, 5,, 5,, 1, 2, 5,,";
        // With four beats to a bar, a bar lasts 240 / 124 = 1.94 s and the theme about 62 s. An
        // underscore is a bar of rest, which is how the tune passes from part to part: the zither
        // takes bars 17 to 20, the flute 21 to 24. Percussion that ends in 16 has sixteen places
        // to a bar, the other eight.
        return new("music_field", 124, 67, ThemeBars, 1.2, 0.9,
        [
            new(Players.Percussion, Drums("B...b.b.B...b.bb|", "B.b.B.b.BbbbBBB.|", "D.......b...b.b.|"), 0, 0, 0.16, 16),
            new(Players.Percussion, Times(ThemeBars, "..r...r...r..rr.|"), -10, 0.45, 0.2, 16),
            new(Players.Percussion, Times(4, "S.......___c.......___"), -7, -0.4, 0.3),
            new(Bright, call + answer + "____" + home + "____ ____" + rise + home, -1, 0.15, 0.28),
            new(Fiddle, "____" + answer + line + home + "____ ____" + rise + home, -2, -0.15, 0.3, Octave: -1),
            new(Players.Zither, Verse + turn + "____ ____ ____", 0, -0.2, 0.25),
            new(Flute, Verse + "____" + reply + "____ ____", -2, 0.2, 0.4),
            new(Players.Zither, Notation.Figure(Roots, "0.353.53", "0.35358."), -5, 0.3, 0.15),
            new(LowBow, Notation.Figure(Roots, "0-0-3-0-"), -8, -0.1, 0.15),
        ]);
    }

    // Yu mode on A, low and stubborn: rams against a gate.
    static Piece Siege()
    {
        string call = "6!-6-01'65|6!-6-0000|6!-6-01'2'1'|3'~---2'-1'-|", answer = "2'!-2'-03'2'1'|6~---5-3-|5-6-1'-65|6~-----00|";
        string line = "3'~-----5'-|6'~---5'-3'-|2'~--3'1'--2'|3'~------0|", home = "6!-6-01'65|6!-6-01'2'3'|5'-3'-2'-1'2'|6!---0000|";
        string lament = "6~---1'-2'-|3'~---2'-1'-|2'~---1'-6-|5~------0|", reply = "3~---5-6-|1'~---6-5-|6-5-3-2-|3~------0|";
        string storm = "6!-6-1'-2'-|3'!-3'-0000|3'!-2'-1'-6-|5~---6-1'-|";
        const string Roots = "6,, 6,, 6,, 3,, 2, 6,, 5,, 6,, 1, 6,, 2, 3, 6,, 6,, 5,, 6,, " +
            "6,, 3,, 2, 5,, 6,, 1, 2, 3,, 6,, 3,, 1, 5,, 6,, 6,, 5,, 6,,";
        // The third percussion part is a pattern of 16 bars played twice, with strokes in bars 1,
        // 5, 9, 11 and 13, so that its S meets the return of home in bars 13 and 29. Fiddle and
        // horn share the second verse: lament, then reply, then both together.
        return new("music_siege", 108, 60, ThemeBars, 1.6, 1.1,
        [
            new(Players.Percussion, Drums("D...D.....b.B.bb|", "D...D...BbBbBBBB|", "D.......D.....bb|"), 0, 0, 0.22, 16),
            new(Players.Percussion, Times(ThemeBars, "....r..r....r.rr|"), -9, 0.4, 0.25, 16),
            new(Players.Percussion, Times(2, "G.......___C.......___g......._C......._S.......___"), -5, -0.3, 0.35),
            new(Players.Voice(Sung.Horn), call + answer + "____" + home + "____" + reply + storm + home, -2, -0.15, 0.3, Octave: -1),
            new(Fiddle, "____" + answer + line + home + lament + "____" + storm + home, -2, 0.2, 0.35),
            new(Players.Zither, Notation.Figure(Roots, "0.0.5350", "0.0.5.35"), -5, 0.3, 0.15),
            new(LowBow, Notation.Figure(Roots, "0-0---0-"), -6, -0.1, 0.2),
        ]);
    }

    // Shang mode on E: the zither runs like water under a long flute, the drum beats the oars.
    static Piece River()
    {
        // There is no separate home here: call itself returns in bars 13 and 29 and so also ends
        // both verses. The roots of bars 1 to 4 return with it.
        string call = "2'~---3'-5'-|6'~--5'3'-2'-|1'-2'3'2'-6-|2'~------0|", answer = "6~---1'-2'-|3'~--5'3'-2'-|1'-6-5-61'|2'~------0|";
        string line = "6'%---5'-6'-|3'%---2'-3'-|5'3'2'1'6-1'-|2'*---3'*---|";
        string drift = "5'~---3'-2'-|3'~---2'-1'-|6-1'-2'-3'-|5'~------0|";
        string rapids = "6'-5'3'2'-3'-|5'-3'2'1'-6-|2'3'5'3'2'-1'-|6~------0|";
        string wide = "1'~---2'-3'-|5'~--6'5'-3'-|2'-3'5'3'-2'-|1'~---6-1'-|";
        const string Roots = "2, 6,, 5,, 2, 6,, 1, 5,, 2, 6,, 1, 5,, 6,, 2, 6,, 5,, 2, " +
            "1, 6,, 5,, 1, 2, 5,, 2, 6,, 1, 5,, 2, 6,, 2, 6,, 5,, 2,";
        // The fiddle doubles the leading part with Octave: -1 but rests in the first call, so the
        // tune gains weight only from the answer in bar 5.
        return new("music_river", 120, 62, ThemeBars, 1.7, 1.1,
        [
            new(Players.Percussion, Drums("B.....b.B.....T.|", "B..b..B.TtTtBbB.|", "D.....t.t.....t.|"), -1, 0, 0.2, 16),
            new(Players.Percussion, Times(ThemeBars, "...w..w....w..w.|"), -11, -0.45, 0.25, 16),
            new(Players.Percussion, Times(4, "g.......___c.......___"), -8, 0.3, 0.4),
            new(Bright, call + answer + "____" + call + "____ ____" + wide + call, -1, 0.15, 0.38),
            new(Players.Zither, "____ ____" + line + "____ ____" + rapids + "____ ____", 0, -0.2, 0.3),
            new(Fiddle, "____" + answer + "____" + call + "____ ____" + wide + call, -6, -0.1, 0.35, Octave: -1),
            new(Flute, Verse + drift + "____ ____ ____", -1, 0.2, 0.45),
            new(Players.Zither, Notation.Figure(Roots, "03568653", "0356a865"), -4, 0.35, 0.25),
            new(LowBow, Notation.Figure(Roots, "0-------"), -9, -0.2, 0.3),
        ]);
    }

    // Yu mode on E, quick: flute and zither trade blows bar by bar.
    static Piece Duel()
    {
        // The two interlock: thrust plays in bars 1 and 3 and parry in 2 and 4, each resting while
        // the other plays. A bracketed pair shares one place, so 6(61')2'1'6-00 still counts
        // eight.
        string thrust = "6(61')2'1'6-00|_3'(3'2')1'2'3'-00|_", parry = "_3(35)653-00|_2'(2'1')656!-00|";
        string locked = "3'3'5'3'2'2'3'2'|1'1'2'1'6-5-|61'2'3'5'-6'-|3'~-----00|",
            line = "6'~---5'-3'-|5'~---3'-2'-|3'--2'1'-2'-|3'~------0|";
        // The roles are exchanged in the second verse: the zither's riposte has bars 17 and 19,
        // and feint answers in 18 and 20.
        string riposte = "2'(2'3')5'3'2'-00|_1'(1'2')3'2'1'-00|_", feint = "_6(61')2'1'6-00|_5(56)1'653!00|";
        string circle = "1'~---2'-3'-|5'~---6'-5'-|3'-5'-2'-3'-|6~------0|";
        string chase = "6'6'5'3'2'3'5'-|3'3'2'1'61'2'-|5-61'2'-3'-|5'~-----00|";
        const string Home = "6(61')2'1'6-3'-|2'(2'3')5'3'2'-1'-|61'2'3'2'1'51'|6!-000000|";
        const string Roots = "6,, 3,, 1, 6,, 1, 5,, 2, 3,, 6,, 5,, 1, 3,, 6,, 2, 5,, 6,, " +
            "2, 6,, 1, 5,, 1, 5,, 3,, 6,, 6,, 1, 5,, 3,, 6,, 2, 5,, 6,,";
        // Both rivals play locked, Home and chase together, and the fiddle has bars 9 to 12 and 21
        // to 24, where both rest.
        return new("music_duel", 144, 67, ThemeBars, 1.0, 0.8,
        [
            new(Players.Percussion, Drums("B.b.T.b.B.bbT.t.|", "BbBbT.T.BbBbBBB.|", "B.......T...b.b.|"), 0, 0, 0.15, 16),
            new(Players.Percussion, Times(ThemeBars, "w.k.w.kkw.k.w.k.|"), -11, 0.45, 0.2, 16),
            new(Players.Percussion, Times(8, "S.......__....c.S.|"), -7, -0.4, 0.3),
            new(Bright, thrust + locked + "____" + Home + feint + "____" + chase + Home, -1, 0.3, 0.25),
            new(Players.Zither, parry + locked + "____" + Home + riposte + "____" + chase + Home, -1, -0.3, 0.2),
            new(Fiddle, "____ ____" + line + "____ ____" + circle + "____ ____", -1, 0, 0.3, Octave: -1),
            new(LowBow, Notation.Figure(Roots, "00.00.30"), -6, -0.1, 0.15),
        ]);
    }

    // With the fourth and the seventh of the western road, over a trotting hand drum.
    static Piece Frontier()
    {
        string call = "3~--43-2-|3-671'~---|7-6-5/-4-|3~------0|", answer = "6~--71'-7-|6-543~---|2-34/-32-|3~------0|";
        string line = "3'~---2'-1'-|7~--1'7-6-|1'-7-6-54|3~------0|";
        string caravan = "6-7-1'-7-|6-5-4-3-|2-3-4-6-|3~------0|", sands = "1'~--71'-2'-|3'~---2'-1'-|7-1'-7-6-|5~---4-3-|";
        string dusk = "6~---7-1'-|2'~---1'-7-|6-7-5-4-|3~------0|";
        // The last root of each phrase is 3,, so that bars 4, 8, 12 and on to 32 agree with the
        // low bow, which does not read this string.
        const string Roots = "6,, 6,, 5,, 3,, 6,, 6,, 2, 3,, 1, 3,, 6,, 3,, 6,, 6,, 5,, 3,, " +
            "6,, 5,, 2, 3,, 6,, 3,, 5,, 3,, 6,, 2, 5,, 3,, 6,, 6,, 5,, 3,,";
        // The low bow repeats four bars eight times: each = holds the note for one more bar, so 6,
        // lasts three bars and 3, the fourth.
        return new("music_frontier", 116, 65, ThemeBars, 1.5, 1.0,
        [
            new(Players.Percussion, Drums("B..tT.t.B.ttT.t.|", "B..tT.ttTtTtB.B.|", "B.....t.T.....t.|"), 0, 0, 0.18, 16),
            new(Players.Percussion, Times(ThemeBars, "..r..r....r..r.r|"), -11, 0.45, 0.2, 16),
            new(Players.Bells, Times(ThemeBars / 2, "3'---0000|006-3'-00|"), -13, -0.5, 0.4, Octave: 1),
            new(Fiddle, call + answer + "____" + call + "____ ____" + dusk + call, 0, -0.1, 0.35),
            new(Flute, "____ ____" + line + call + "____" + sands + "____" + call, -2, 0.25, 0.45),
            new(Players.Zither, Verse + caravan + "____ ____ ____", 0, 0.1, 0.3),
            new(Players.Zither, Notation.Figure(Roots, "0.353.5.", "0.35535."), -5, 0.3, 0.18),
            new(LowBow, Times(ThemeBars / 4, "6,-------==3,-------|"), -10, -0.3, 0.3, Octave: -1),
        ]);
    }

    // Jue mode on F sharp under bells: old wars, told by night in the films.
    static Piece Night()
    {
        string call = "3'~---2'-1'-|6~--1'2'---|3'~---5'-6'-|3'~------0|", answer = "5'~---3'-2'-|1'~--2'6---|5-6-1'-2'-|3'~------0|";
        string line = "6*---1'*---|2'*---3'*---|5'-3'-2'-1'2'|3'*------0|";
        string embers = "6~---5-3-|5~---3-2-|1-2-3-5-|6~------0|", sparks = "3'*---2'-1'-|6*---5-6-|1'-2'-3'-2'-|1'*------0|";
        string stars = "6'~---5'-3'-|2'~--3'5'---|3'-2'-1'-6-|2'~------0|";
        const string Roots = "6,, 2, 1, 6,, 5,, 6,, 5,, 3,, 6,, 2, 5,, 3,, 6,, 2, 1, 6,, " +
            "6,, 5,, 1, 6,, 6,, 5,, 2, 1, 6,, 5,, 3,, 2, 6,, 2, 1, 6,,";
        // The slowest of the themes, 240 / 104 = 2.31 s to a bar and about 74 s in all. The g
        // stroke comes once in eight bars, 1 + 4 + 3, and so opens every second phrase.
        return new("music_night", 104, 62, ThemeBars, 2.2, 1.3,
        [
            new(Players.Percussion, Drums("D.....b.b...B.b.|", "D.....b.BbbbBbBb|", "D...........b.b.|"), -1, 0, 0.28, 16),
            new(Players.Percussion, Times(ThemeBars, "....w.......w.k.|"), -11, 0.4, 0.35, 16),
            new(Players.Percussion, Times(ThemeBars / 8, "g.......____ ___"), -6, -0.3, 0.45),
            new(Flute, call + answer + "____" + call + "____ ____" + stars + call, -1, 0.1, 0.5),
            new(Players.Zither, "____ ____" + line + "____ ____" + sparks + "____ ____", 0, -0.25, 0.35),
            new(Fiddle, Verse + embers + "____ ____ ____", -2, 0.1, 0.4),
            new(Players.Bells, Notation.Figure(Roots, "a-8-d---"), -11, 0.5, 0.5, Octave: 1),
            new(Players.Zither, Notation.Figure(Roots, "0.50.350"), -5, 0.3, 0.25),
            new(LowBow, Notation.Figure(Roots, "0-------"), -8, -0.2, 0.35),
        ]);
    }
}
