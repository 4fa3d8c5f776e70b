/*
 * Holds the game's music as data: strings of numbered notation, joined from named phrases into
 * parts that sound together. Piece.Play has Notation.Read turn each string into notes and a Player
 * turn those into sound; Layer.Mix then balances the parts. A bar line only checks that it falls
 * on a bar boundary, and Piece does not compare a part's bars with Bars. So add them up by hand:
 * in a loop a short part falls silent and a long one wraps round into the beginning.
 */
namespace Qingshi.Art.Sounds;

/// <summary>The pieces. Phrases are four bars; each ends on a long note or a rest.</summary>
static partial class Music
{
    /// <summary>
    /// Static fields are set in the order of the text, so these must stay above All, whose methods
    /// put them into parts. Below it they would still be null there.
    /// </summary>
    static readonly Player Flute = Players.Voice(Sung.Flute), Bright = Players.Voice(Sung.BrightFlute),
        Fiddle = Players.Voice(Sung.Fiddle), LowBow = Players.Voice(Sung.LowBow);

    static string Times(int count, string text) => string.Concat(Enumerable.Repeat(text, count));

    /// <summary>
    /// Builds each score once but makes no sound. Notation.Figure runs here already; the finished
    /// strings are read only in Piece.Play, so a bar of wrong length throws there.
    /// </summary>
    public static readonly Piece[] All =
        [City(), Login(), Battle(), War(), Recruit(), Victory(), Defeat(), Field(), Siege(), River(), Duel(), Frontier(), Night()];

    // Gong mode on D, calm: opening, continuation, turn, dialogue, return.
    static Piece City()
    {
        // Marks take no time: the first bar is 3 + 1 + 2 + 2 units. Octave signs must come before
        // ^ or %, which reckon their extra notes from the pitch so far.
        string open = "5~--61'/-6-|5-323~---|2--35-65|3-2^12~---|";
        string go = "5~--61'-2'/-|1'-656~---|3--52-3/-|2-16,1?+---|";
        string turn = "6~----1'2'1'|6-535~---|3'/---2'-1'6|1'-2'1'6~---|";
        // In its first two bars talk rests from the fifth unit on, just where answer enters. Both
        // start at bar 13 and must move together.
        string talk = "653/-0000|532/-0000|12356-5-|3--52~---|", answer = "00003'2'1'~-|00002'1'6~-|_00005-6-|";
        string home = "5~--61'/-6^-|5-323~---|2--35-32|1?+-----00|", below = "5?---1'?---|5?---3?~---|2?---5?---|1?~------0|";
        // In a figure 0 is a note, the root itself, and . is the rest. Root 6,, is step -6 on the
        // five-tone scale, so its 8 lands on step 2, a plain 3.
        return new("music_city", 66, 62, 20, 1.7, 1.1,
        [
            new(Players.Zither, open + go + "____" + talk + home, 0, -0.15, 0.22),
            new(Flute, "____ ____" + turn + answer + below, -4, 0.25, 0.4),
            new(Players.Zither, Notation.Figure("1, 6,, 2, 5,, 1, 6,, 2, 1, 6,, 1, 6,, 2, 1, 5,, 6,, 5,, 1, 6,, 5,, 1,",
                "0.358.5.", "0.35.8.5", "0.358.5.", "0-3-5---"), -6, 0.35, 0.3),
            new(LowBow,
                "1-------= 5,-------= 1-------= 5,-------= 6,-------== 2------- 1------- 5,------- 6,------- 5,------- 1-------= " +
                "5,------- 1------0", -15, -0.4, 0.4, Octave: -1),
            new(Players.Bells, "1'-------__00005'-6'-| ___00001'-5'-| 6'-------__00006'-3'-| ____ ___00005'1''0-|",
                -14, 0.5, 0.5, Octave: 1),
            new(Players.Percussion, Times(5, "d.......__....d.d.|"), -9, 0, 0.3),
        ], Sway: 0.03);
    }

    // Yu mode on A, slow and wide.
    static Piece Login()
    {
        string call = "6~----535|6~-----00|3~----212|3~-----00|", rise = "6--1'2'/---|3'~--2'1'-6-|5--63/-2-|6,~-----00|";
        string peak = "1'--2'3'~---|5'--3'2'--1'|6~----1'2'1'|6~------0|";
        // Key is the pitch of 1, not of the mode's final: 60 + 9 for the 6 gives 69, A. Sway
        // shifts notes by a sine over four bars, which is 0 after every second bar; so 14 bars
        // still meet the loop's beginning, and an odd number would not.
        return new("music_login", 56, 60, 14, 2.8, 1.5,
        [
            new(Flute, "_" + call + rise + peak + "_", -2, 0.1, 0.5),
            new(Players.Zither, Notation.Figure("6,, 6,, 6,, 3,, 3,, 6,, 2, 5,, 6,, 1, 5,, 2, 6,, 6,,", "0--3--5-", "0---8---"),
                -2, -0.3, 0.35),
            new(Players.Zither, "00006'%---_00003'/-5'-| _00002'-3'~-___00006-1'/-| ___00003'-5'-|6'%~-------|", -2, 0.4, 0.45),
            new(Fiddle, "____ _3-------|5---3---|2---1---|6,------0|5-------|6---5---|3-------|3------0|_", -9, -0.2, 0.5, Octave: -1),
            new(LowBow, "6,-------== 3,-------= 6,------- 2,------- 5,------- 6,------- 1------- 5,------- 2,------- 6,------------000|",
                -11, 0, 0.4, Octave: -1),
            new(Players.Percussion, Times(3, "D......._d.....d._") + "D.......|....d.d.|", -3, 0, 0.45),
            new(Players.Percussion, "g......._ ____ ___g.......____", -5, 0.2, 0.5),
            new(Players.Bells, Times(2, "____00006'-3''-|") + "___00003''-6''-|", -13, 0.5, 0.6),
        ], Sway: 0.05);
    }

    // Yu mode on D: call and answer over drums, a long line, a break for drums, the call again.
    static Piece Battle()
    {
        // reply spans the eight bars of call and push and fills their holes: call stops after
        // three units of its second bar, reply enters on the fifth.
        string call = "661'62'-1'6|563!00000|661'63'-2'1'|2'-6!00000|", reply = "_00003566|_00001'653|___00003*-5!-|";
        string push = "3'3'2'1'6-1'2'|3'-5'-3'~---|2'2'1'656-1'|6~!---0000|",
            last = "3'3'2'1'6-1'2'|3'-5'-6'~---|5'3'2'1'2'-1'-|6!-000000|";
        string line = "6~-------|1'---2'---|3'~-------|5'---3'---|2'~-------|1'---6---|5-61'2'-1'-|6~------0|";
        // low is written for 8 units a bar, the others for 16. Read at 8, groove would pass its
        // bar check as two bars and last twice as long.
        string low = "66016053|", groove = "B..b..B.b.bb..B.|", fill = "B.bbB.bbBbBbBBBB|", gongs = "S...............__........S...S...|";
        string eight = Times(3, groove) + "B..b..B.b.bbTtTt|" + Times(3, groove) + fill, stop = "B.B.B...B.B.B...|BbBbBbBbBBB.....|";
        // Bars 19 and 20 are the break: stop, the small gong and the zither's tremolo sound while
        // the other five parts rest. Bars added before it must go into all eight parts.
        return new("music_battle", 132, 65, 28, 1.1, 0.8,
        [
            new(Players.Percussion, groove + fill + eight + Times(7, "D.......B...b.b.|") + fill + stop + eight, 0, 0, 0.16, 16),
            new(Players.Percussion, Times(10, "..r...r...r.r.rr|") + Times(8, "....r.......r...|") + "__" + Times(8, "..r...r...r.r.rr|"),
                -9, 0.45, 0.2, 16),
            new(Players.Percussion, "S..............._" + gongs + gongs + Times(2, "c...............___")
                + "S.......S.......|S.........S.....|" + gongs + gongs, -6, -0.4, 0.3, 16),
            new(Bright, "__" + call + push + "____ ____ __" + call + last, -1, 0.15, 0.28),
            new(Players.Zither, "__" + reply + "____ ____" + "6*-6!-5*-5!-|3*---0000|" + reply, -2, -0.35, 0.25),
            new(Fiddle, "____ ____ __" + line + "____ __" + last, -1, -0.1, 0.3, Octave: -1),
            new(Players.Zither, Times(10, low) + "____ ____ __" + Times(8, low), -5, 0.1, 0.12, Octave: -2),
            new(LowBow, Times(10, low) + Times(2, "6---6---|1---1---|5,---5,---|6---3---|") + "__" + Times(8, low),
                -6, -0.1, 0.15, Octave: -2),
        ]);
    }

    // Jue mode on E (no fifth above the final): heavy and unresolved.
    static Piece War()
    {
        string theme = "3~-----56|5-3-2-3-|1~-----23|2-1-6,~---|3~-----56|1'--65-6-|5-6-3-2-|3~------0|";
        string high = "6~---5-3-|5~---3-2-|3~------0|00002-3/-|6~---1'-2'-|3'~---2'-1'-|6-5-3-5-|3~------0|";
        // Without Sway, Breathe returns the notes unchanged, so the phrases get no swell in force
        // either.
        return new("music_war", 92, 60, 20, 1.9, 1.2,
        [
            new(Players.Percussion, Times(4, Times(3, "D.....d.B...b.bb|") + "D.....d.BbbbBbBb|")
                + "D.......D.......|D.....D.D.......|D...D...B.B.B.B.|BbbbBbbbBbBbBBBB|", 0, 0, 0.25, 16),
            new(Players.Percussion, Times(16, "....r.......r.r.|") + "____", -9, 0.4, 0.25, 16),
            new(Players.Percussion, "G.......___C.......___g.......___C.......___G......._g......._", -4, -0.25, 0.35),
            new(LowBow, theme + theme + "3-------=2-------3------0|", -1, -0.15, 0.25, Octave: -1),
            new(Fiddle, "____ ____" + high + "____", -2, 0.2, 0.4),
            new(Players.Zither, Times(4, "3003003*-|3003005*-|") + Times(4, "3003003*-|2002003*-|")
                + "3!-------|0000005!-|2!-------|3*-----00|", -6, 0.3, 0.2, Octave: -1),
            new(Flute, "___00006~--0|___00003'/~--0|____ ____ 3'~-------|2'~-------|1'~-------|6~------0|", -6, 0.4, 0.6),
        ]);
    }

    // Gong mode on G, for a feast.
    static Piece Recruit()
    {
        // Parentheses halve the unit: the first bar is 1 + 2 × 0.5 + 1 + 1 + 2 + 1 + 1 = 8. One
        // left open would halve all that follows.
        string tune = "5(56)532-35|6(61')653~---|5(56)1'65-32|3(35)212---|5(56)532-35|6(61')2'1'6~---|53(23)53-2-|1(12)321---|";
        string high =
            "1'-1'(2'1')6-6-|5(61')653~---|1'-1'(2'3')2'-1'-|65(61')2'1'~---|" +
            "3'-3'(2'1')2'-2'(1'6)|1'(1'2')656~---|561'(2'1')6-5-|32(35)21---|";
        string close = "T.T.c.T.C.C.S...|", eight = Times(2, Times(3, "T.T.c.T.TtT.c.s.|") + close);
        // A % run starts in the bar before: six steps of 0.052 s put its first note 0.312 s ahead.
        // Before 5' it climbs 3 5 6 1' 2' 3', each louder than the last.
        return new("music_recruit", 120, 67, 28, 1.2, 0.9,
        [
            new(Bright, tune + high + "____" + tune, -4, 0.15, 0.28),
            new(Players.Zither, tune + "____ ____ 5'%---3'%---|2'%---1'%---|5(56)1'(2'1')6-5-|3(35)212---|" + tune, -1, -0.25, 0.22),
            new(Players.Zither,
                Notation.Figure("1, 6,, 1, 5,, 1, 6,, 5,, 1, 6,, 1, 1, 5,, 1, 6,, 2, 1, 1, 5,, 6,, 5,, 1, 6,, 1, 5,, 1, 6,, 5,, 1,",
                    "05350535", "05380835"), -7, 0.35, 0.2),
            new(Players.Percussion, eight + Times(7, "t...t.t.T...t.t.|") + close
                + "T...T...C.......|T...T...C.......|TtTtT.T.C.T.C.T.|" + close + eight, -3, 0, 0.2, 16),
            new(Players.Percussion, Times(28, "..w...w...w.k.w.|"), -8, -0.45, 0.2, 16),
            new(Players.Percussion, Times(7, "d.......d.......|" + Times(2, "d.......d...d...|") + "d.......d.......|"), -6, 0, 0.15, 16),
            new(Fiddle, "____ ____" + high + "____ ____ ____", -10, -0.1, 0.3, Octave: -1),
            new(Players.Bells, Times(7, "1'---5'---___"), -14, 0.5, 0.4, Octave: 1),
        ]);
    }

    /// <summary>
    /// With Bars at 0 nothing wraps. Play gives each part 6 s after its last note and Render takes
    /// 4.5 s off the longest, then fades the last 1.2 s. Two bars at 160 take 3 s, so this lasts
    /// about 4.5 s.
    /// </summary>
    static Piece Victory() => new("sting_victory", 160, 62, 0, 1.8, 1.1,
    [
        new(Bright, "(5?6?1'?2'?)3'?-5'-6'-|1''!~-------|", -2, 0.15, 0.4),
        new(Players.Zither, "(5?6?1'?2'?)3'-5'-6'-|1''!%+-------|", 0, -0.25, 0.35),
        new(Fiddle, "(5?6?1'?2'?)3'?-5'-6'-|1''!~-------|", -6, -0.05, 0.35, Octave: -1),
        new(LowBow, "5?-------|1!-------|", -5, 0.1, 0.3, Octave: -1),
        new(Players.Percussion, "b?.b?.b?.b?bbBbBbBBB|D!.......B.B.D...|", 2, 0, 0.3, 16),
        new(Players.Percussion, "_G!.......|", -1, 0.2, 0.4),
        new(Players.Percussion, "_S!.......|", -5, -0.3, 0.4),
        new(Players.Bells, "_1'(03')5'1''0000|", -10, 0.5, 0.5, Octave: 1),
    ]);

    /// <summary>
    /// Rests at the end add no length, since Play measures from the end of the last note. The @
    /// lets the mark \ stand as itself; in a plain string \- is no valid escape.
    /// </summary>
    static Piece Defeat() => new("sting_defeat", 112, 60, 0, 2.4, 1.3,
    [
        new(Flute, @"3'-2'1'6-5-|3~\----000|", -2, 0.15, 0.5),
        new(Fiddle, @"3'-2'1'6-5-|3~\----000|", -5, -0.15, 0.45, Octave: -1),
        new(LowBow, "6,-------|6,----000|", -5, 0, 0.35, Octave: -1),
        new(Players.Percussion, "D.......|D..d....|", -4, 0, 0.4),
        new(Players.Percussion, "_g.......|", -6, 0.1, 0.5),
    ]);
}
