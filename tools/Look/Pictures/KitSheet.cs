/*
 * Draws a sample sheet of the interface kit onto a Skia canvas, with fixed sample data in place of
 * a running game. The public Draw renders the city picture once, then SheetPainter.Sheet scales
 * the canvas and calls back with a painter and a screen 1080 units high. The private Draw puts its
 * groups at fixed places, and the group methods lay out from a corner or area with running x and
 * y, so changing one step moves what follows it. Three small screens go through Inset, which clips
 * them; two of these share the city image. Order matters, because later drawing covers earlier
 * drawing.
 */
using Qingshi.Art;
using Qingshi.Art.Backdrops;
using Qingshi.Art.Figures;
using Qingshi.Engine;
using Qingshi.Engine.Drawing;
using SkiaSharp;
using static Qingshi.Engine.ControlState;
using static Qingshi.Engine.Drawing.Colours;

namespace Qingshi.Look.Pictures;

/// <summary>The whole kit in its states: buttons, list, fields and knobs, windows, slots, bars, what appears for a moment.</summary>
static class KitSheet
{
    /// <summary>
    /// Buttons takes both its captions and its columns from this array, so the two stay aligned. A
    /// fifth state would start at 32 + 4 * 176 = 736 and run into the question window at 752.
    /// </summary>
    static readonly (ControlState State, string Name)[] States = [(Normal, "常態"), (Hover, "懸停"), (Pressed, "按下"), (Disabled, "停用")];

    public static void Draw(SKCanvas canvas, int width, int height)
    {
        // The city gets as many pixels as it will cover: Part lays it out as 1536 by 864 units and
        // a unit is height / 1080 pixels. A height of 1440 gives 2048 by 1152. The image is
        // disposed only after Sheet has returned, and Sheet runs its callback before that.
        using var city = City(height * 64 / 45, height * 4 / 5);
        SheetPainter.Sheet(canvas, width, height, (painter, screen) => Draw(painter, screen, city));
    }

    /// <summary>
    /// The places are fixed units and reach 1432 + 456 = 1888 to the right, so the sheet needs an
    /// output of about 16:9. At 1440 by 1080 pixels the screen is only 1440 units wide and nearly
    /// the whole right column falls outside.
    /// </summary>
    static void Draw(SheetPainter painter, SKRect screen, SKImage city)
    {
        var canvas = painter.Canvas;
        canvas.Fill(screen, Tint.Down(screen, Rgb(0x454744), Rgb(0x2c2d2b)));
        canvas.Texture(screen, Textures.Fibre, 0.35f);
        Buttons(painter, 32, 26);
        HeroList(painter, Area.At(32, 474, 688, 388));
        FieldsAndKnobs(painter, 32, 882);
        Question(painter, Area.At(752, 26, 640, 370));
        SlotStates(painter, 754, 418);
        // The text is written by hand and has to agree with Share: 7,210 of 10,000 is about 0.72.
        painter.Put("bar health", Area.At(752, 696, 300, 30), traits: new() { Share = 0.72f, Before = 0.8f, Kingdom = Kingdom.Wu },
            text: "7,210 / 10,000");
        painter.Put("bar experience", Area.At(1076, 701, 312, 20), traits: new() { Share = 0.45f });
        ItemTip(painter, Area.At(1432, 26, 456, 328));
        painter.Put("notice", Area.Around(1660, 396, 456, 56), text: "強化成功，攻擊 +120");
        Inset(canvas, Area.At(1432, 440, 456, 256), window => Loading(painter, window));
        Inset(canvas, Area.At(752, 752, 852, 300), window => Received(painter, window, city));
        Inset(canvas, Area.At(1632, 752, 256, 300), window => Waiting(painter, window, city));
    }

    static void Buttons(SheetPainter painter, float left, float top)
    {
        // A button is 160 wide, which leaves a gap of 16; the captions are centred on half of 160.
        const float pitch = 176;
        for (int i = 0; i < States.Length; i++) painter.Write(States[i].Name, left + i * pitch + 80, top, "note lacquer centred");
        float y = top + 20;
        foreach (var (kind, text) in new[] { ("primary", "升級"), ("dark", "陣型"), ("paper", "取消"), ("jade", "領取") })
        {
            for (int i = 0; i < States.Length; i++)
                painter.Put($"button {kind}", Area.At(left + i * pitch, y, 160, 56), States[i].State, text: text);
            y += 68;
        }

        // Four rows of 68 have brought y to top + 292. With top at 26 the two tall buttons run
        // from 322 to 398 and end above the tabs of the hero list, which begin at 418.
        var march = Area.At(left, y + 4, 236, 76);
        // Put would centre an icon on the area, under the text, so the button is put empty and its
        // icon and text follow with their own offsets. They are drawn outside Put's Save and
        // Restore, so a state that nudges the button would not move them.
        painter.Put("button primary", march);
        painter.Icon("軍旗", march.Left + 77, march.MidY, 46);
        painter.Canvas.Write("出征", march.Left + 108, march.MidY, Styles.Get("button primary").Letters(76, Normal), SKTextAlign.Left);

        var recruit = Area.At(left + 252, y + 4, 236, 76);
        painter.Put("button dark", recruit);
        painter.Canvas.WriteCentred("招賢十次", recruit.MidX, recruit.MidY - 13, Styles.Get("button dark").Letters(68, Normal));
        painter.Write("元寶 2,680", recruit.MidX, recruit.MidY + 17, "note lacquer centred");
        painter.Put("button dark", Area.At(left + 512, y + 14, 170, 56), Selected, text: "自動");
    }

    /// <summary>
    /// The tabs stand above the given area, from 56 units over its top edge, so the caller must
    /// leave that room. Inside, five rows of 74 after a margin of 10 use 380 of the 388 units.
    /// </summary>
    static void HeroList(SheetPainter painter, SKRect sheet)
    {
        painter.Put("sheet", sheet);
        float x = sheet.Left + 10;
        foreach (var (text, state) in new[] { ("屬性", Selected), ("技能", Normal), ("裝備", Hover), ("官職", Pressed), ("羈絆", Disabled) })
        {
            painter.Put("tab", Area.At(x, sheet.Top - 56, 128, 56), state, text: text);
            x += 136;
        }
        // The second tab spans 146 to 274 from the sheet's left edge, so a dot centred on 266 sits
        // on its upper right corner. It comes after the tabs in order to lie on top of them.
        painter.Put("dot", Area.Square(sheet.Left + 266, sheet.Top - 42, 22));

        float y = sheet.Top + 10;
        foreach (var (name, kingdom, rarity, note, power, state) in new[]
        {
            ("趙雲", Kingdom.Shu, Rarity.Red, "76 級　選中", "121,300", Selected), ("諸葛亮", Kingdom.Shu, Rarity.Red, "75 級　懸停", "117,820", Hover),
            ("張飛", Kingdom.Shu, Rarity.Orange, "74 級　按下", "109,450", Pressed),
            ("劉備", Kingdom.Shu, Rarity.Orange, "74 級　常態", "104,200", Normal),
            ("孫尚香", Kingdom.Wu, Rarity.Violet, "64 級　停用", "88,900", Disabled),
        })
        {
            // The row ends 36 before the sheet's right edge, which keeps it clear of the scroll
            // bar that begins 20 before that edge.
            var row = Area.At(sheet.Left + 10, y, sheet.Width - 46, 73);
            // The row's texts are written apart from its style, so the style's disabled look does
            // not reach them and they are faded by hand.
            float opacity = state == Disabled ? 0.42f : 1;
            painter.Put("row", row, state);
            // The portrait follows the row only into Disabled; a hovered, pressed or selected row
            // keeps a normal portrait.
            Head(painter, Area.At(row.Left + 18, row.Top + 10, 53, 53), name, new() { Kingdom = kingdom, Rarity = rarity },
                state == Disabled ? Disabled : Normal);
            Write(name, row.Left + 87, row.MidY - 15, "value");
            Write(note, row.Left + 87, row.MidY + 17, "note");
            Write(power, row.Right - 24, row.MidY, "value 24 amount right");
            y += 74;

            // Being local, this reads the opacity of the current row and applies it to the colour
            // of the named text style.
            void Write(string text, float at, float middle, string style)
            {
                var letters = Styles.Text(style);
                painter.Canvas.Write(text, at, middle, letters.In(letters.Colour.At(opacity)));
            }
        }
        painter.Put("scroll", Area.At(sheet.Right - 20, sheet.Top + 16, 8, sheet.Height - 32), traits: new() { Visible = 0.4f });
    }

    /// <summary>
    /// Draws the slot's ground, then the portrait, then the slot's cover, so that the cover lies
    /// over the face.
    /// </summary>
    static void Head(SheetPainter painter, SKRect area, string hero, Traits traits, ControlState state)
    {
        var slot = Styles.Get("slot hero");
        slot.Draw(painter.Canvas, area, state, traits);
        // The portrait is asked for in output pixels, not units: an area 53 wide at a density of 2
        // needs 106 pixels. Without the density it would be blurred on large sheets.
        var portrait = Portraits.Head(Cast.Find(hero), (int)(area.Width * Styles.Density));
        // A null filter leaves the colours as they are; only a disabled head turns grey.
        using var paint = new SKPaint { ColorFilter = state == Disabled ? Engine.Drawing.Painting.Grey : null };
        painter.Canvas.DrawImage(portrait, area.Inset(area.Width * 0.03f),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
        slot.DrawOver(painter.Canvas, area, state, traits);
    }

    static void FieldsAndKnobs(SheetPainter painter, float left, float top)
    {
        painter.Put("field", Area.At(left, top, 330, 56), Focused, text: "臥龍");
        // The caret is a thing of its own at a fixed offset, so it has to be moved by hand when
        // the field's sample text changes.
        painter.Put("caret", Area.At(left + 70, top + 12, 2.5f, 32));
        painter.Put("field", Area.At(left + 350, top, 338, 56), Empty, text: "輸入主公名號");

        float y = top + 90;
        foreach (var (x, width, share, state) in new[] { (20, 190, 0.62f, Normal), (252, 130, 0.4f, Hover),
            (424, 100, 0.5f, Pressed), (566, 100, 0.5f, Disabled) })
        {
            painter.Put("slider", Area.At(left + x, y - 19, width, 38), state, new() { Share = share });
        }
        y += 58;
        // States are flags and can be combined: the third switch is on and disabled at once.
        foreach (var (x, state) in new[] { (0, Selected), (100, Normal), (200, Selected | Disabled) })
            painter.Put("switch", Area.At(left + x, y - 20, 84, 40), state);
        // Area.Square takes a centre where Area.At takes a corner. That is why the switches
        // subtract half their height from y and the checks and dots do not, though they share one
        // middle line.
        painter.Put("check lacquer", Area.Square(left + 334, y, 36), Selected);
        painter.Put("check lacquer", Area.Square(left + 382, y, 36));
        painter.Put("check", Area.Square(left + 430, y, 36), Selected);
        // The counts cover zero, one digit and three digits.
        foreach (var (x, count) in new[] { (488, 0), (534, 5), (594, 120) })
            painter.Put("dot", Area.Square(left + x, y, 22), traits: new() { Count = count });
    }

    static void Question(SheetPainter painter, SKRect area)
    {
        painter.Put("window small", area);
        painter.Put("caption", Area.At(area.Left, area.Top + 16, area.Width, 56), text: "提示");
        painter.Put("button close", Area.Square(area.Right - 46, area.Top + 44, 56));
        float y = area.Top + 154, x = area.MidX - 224;
        // The sentence is built from pieces, and what Write returns moves x on to the next piece.
        // The start at 224 left of the middle is fixed, so longer words push the line off centre.
        x += 8 + painter.Write("花費", x, y, "body 28");
        painter.Icon("元寶", x + 21, y, 42);
        // The icon takes 42 units from x, the number begins at x + 48, and the 62 is that 48 plus
        // a gap of 14 after the number.
        x += 62 + painter.Write("200", x + 48, y, "value 28 link");
        painter.Write("重置競技場挑戰次數？", x, y, "body 28");
        painter.Write("今日還可重置 2 次", area.MidX, y + 46, "label centred");
        painter.Put("button paper", Area.At(area.MidX - 236, area.Bottom - 116, 220, 68), text: "取消");
        painter.Put("button primary", Area.At(area.MidX + 16, area.Bottom - 116, 220, 68), text: "確定");
    }

    static void SlotStates(SheetPainter painter, float left, float top)
    {
        int place = 0;
        foreach (var (caption, icon, rarity, count, state) in new[]
        {
            ("白", "草料", Rarity.White, "99", Normal), ("綠", "葫蘆", Rarity.Green, "12", Normal), ("藍", "卷軸·甲", Rarity.Blue, "5", Normal),
            ("紫", "玉佩", Rarity.Violet, "", Normal), ("橙", "頭盔", Rarity.Orange, "", Normal), ("紅", "虎符", Rarity.Red, "", Normal),
            ("懸停", "長劍", Rarity.Violet, "", Hover), ("按下", "長劍", Rarity.Violet, "", Pressed), ("選中", "長劍", Rarity.Violet, "", Selected),
            ("鎖定", "長劍", Rarity.Violet, "", Locked), ("空格", "頭盔", Rarity.None, "", Empty), ("紅點", "長劍", Rarity.Violet, "", Normal),
        })
        {
            // The operators run from left to right: place 7 gives 7 % 6 * 108 = 108 across and 7 /
            // 6 * 136 = 136 down, the second slot of the second row.
            var slot = Area.At(left + place % 6 * 108, top + place / 6 * 136, 96, 96);
            // The shade goes under the slot, so it must be filled before the slot is drawn.
            if (state == Empty) painter.Canvas.Fill(slot, Palette.PaperShade, 8);
            painter.Slot(slot, icon, rarity, count, state);
            // The caption itself selects the slot that carries the dot, so renaming it here means
            // renaming it in the table too.
            if (caption == "紅點") painter.Put("dot", Area.Square(slot.Right - 5, slot.Top + 5, 22));
            painter.Write(caption, slot.MidX, slot.Bottom + 18, "note lacquer centred");
            place++;
        }
    }

    static void ItemTip(SheetPainter painter, SKRect area)
    {
        painter.Put("tooltip", area, traits: new() { Rarity = Rarity.Orange });
        painter.Slot(Area.At(area.Left + 16, area.Top + 14, 76, 76), "長劍", Rarity.Orange);
        painter.Canvas.Write("臥雲承影劍", area.Left + 108, area.Top + 36, TextStyles.Section.In(Palette.NameOnLacquer(Rarity.Orange)));
        painter.Write("武器　強化 +12", area.Left + 108, area.Top + 72, "note lacquer");
        float y = area.Top + 130;
        foreach (var (name, gain) in new[] { ("武力", "+186"), ("攻擊", "+1,240"), ("暴擊", "+4.5%") })
        {
            painter.Write(name, area.Left + 20, y, "label lacquer");
            painter.Write(gain, area.Right - 20, y, "name lacquer right");
            y += 36;
        }
        // Three gains have brought y to area.Top + 238, and the last line stands at 298 of 328.
        // One more gain would push that line to 334, below the tooltip.
        painter.Put("rule lacquer", Area.At(area.Left + 20, y - 4, area.Width - 40, 1));
        painter.Write("黎明時才看得見影子。", area.Left + 20, y + 26, "note lacquer faint");
        painter.Write("趙雲　裝備中", area.Left + 20, y + 60, "note lacquer gain");
    }

    static void Loading(SheetPainter painter, SKRect window)
    {
        painter.Put("backdrop morning", window);
        using (var title = Calligraphy.Write("青史餘墨", 232, Rgb(0x1a1412), tracking: 18))
        {
            // The title is drawn for a screen 1920 wide and shrunk to the window: 456 / 1920 =
            // 0.2375 brings letters of 232 down to about 55.
            float scale = window.Width / 1920;
            painter.Canvas.Picture(title, Area.Around(window.MidX, window.Top + 84, title.Width * scale, title.Height * scale));
        }
        painter.Put("shade loading", new SKRect(window.Left, window.Top + 130, window.Right, window.Bottom));

        var bar = Area.At(window.Left + 28, window.Bottom - 86, window.Width - 56, 18);
        // This repeats the bar's Share, as the written 64% below does; the three have to change
        // together.
        float end = bar.Left + bar.Width * 0.64f;
        painter.Put("bar loading", bar, traits: new() { Share = 0.64f });
        // The mirroring turns on the line x = end, so the icon centred there stays in place and
        // only faces the other way. The restore keeps the texts that follow from being mirrored.
        using (new SKAutoCanvasRestore(painter.Canvas))
        {
            painter.Canvas.Scale(-1, 1, end, 0); // the horse runs with the bar
            painter.Icon("戰馬", end, bar.Top - 14, 40);
        }
        painter.Write("展開輿圖…", bar.Left, bar.Bottom + 20, "note lacquer main");
        painter.Write("64%", bar.Right, bar.Bottom + 20, "name link lacquer right");
        painter.Write("錦囊：盾步兵宜置前排", window.MidX, bar.Bottom + 48, "note lacquer centred");
    }

    static void Received(SheetPainter painter, SKRect window, SKImage city)
    {
        // Part takes its place in a city of 1920 by 1080 and multiplies by 0.8, so 690 becomes
        // 552. The window is 300 high and reaches 852 of the picture's 864, so going much further
        // down would uncover the ground.
        Part(painter, window, city, 420, 690);
        painter.Put("veil", window);
        // The band sticks out 40 units on both sides, and the clip of Inset cuts its ends off. Its
        // middle is still that of the window.
        var band = new SKRect(window.Left - 40, window.Top + 44, window.Right + 40, window.Top + 250);
        painter.Put("band", band);
        painter.Put("banner", Area.Around(band.MidX, band.Top, 380, 68), text: "獲得物品");
        // Five slots with a step of 132 are centred by starting two steps, 264, to the left.
        // Another number of items needs another start.
        float x = band.MidX - 264;
        foreach (var (name, icon, rarity, count) in new[]
        {
            ("元寶", "元寶", Rarity.Orange, "200"), ("名將手札", "兵書·將", Rarity.Violet, "12"), ("虎首", "虎符·首", Rarity.Red, ""),
            ("澈紅玉", "紅玉", Rarity.Orange, "3"), ("豆餅", "草料·豆", Rarity.Blue, "40"),
        })
        {
            painter.Slot(Area.Square(x, band.MidY + 2, 96), icon, rarity, count);
            painter.Canvas.WriteCentred(name, x, band.MidY + 70, TextStyles.LacquerNote.In(Palette.NameOnLacquer(rarity)));
            x += 132;
        }
        painter.Write("點擊任意處繼續", band.MidX, band.Bottom + 24, "note lacquer centred");
    }

    static void Waiting(SheetPainter painter, SKRect window, SKImage city)
    {
        Part(painter, window, city, 520, 330);
        painter.Put("veil light", window);
        var plate = Area.Around(window.MidX, window.MidY, 240, 142);
        painter.Put("plate", plate);
        painter.Put("waiting", Area.Square(plate.MidX, plate.Top + 54, 66));
        painter.Write("傳令中…", plate.MidX, plate.Top + 116, "body lacquer 23 centred");
    }

    static SKImage City(int width, int height) => Painting.Of(width, height, canvas => CityPicture.Draw(canvas, width, height));

    /// <summary>A part of the city that begins at the given place.</summary>
    static void Part(SheetPainter painter, SKRect window, SKImage city, float left, float top) =>
        painter.Canvas.Picture(city, Area.At(window.Left - left * 0.8f, window.Top - top * 0.8f, 1536, 864));

    /// <summary>A smaller window onto another screen.</summary>
    static void Inset(SKCanvas canvas, SKRect window, Action<SKRect> draw)
    {
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipRect(window);
            draw(window);
        }
        // The frame comes after the clip is lifted, so the clip cannot cut into its line.
        canvas.Frame(window, Palette.GoldShade, 2);
    }
}
