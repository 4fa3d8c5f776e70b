/*
 * Lays out rows of cards, heads and busts on a sheet of 1920 by 1080 units, which the canvas
 * scales to the real size. The portraits are requested in pixels of the finished picture but
 * placed in sheet units, so they stay sharp when the sheet is enlarged.
 */
using Qingshi.Art;
using Qingshi.Art.Figures;
using Qingshi.Engine.Drawing;
using SkiaSharp;

namespace Qingshi.Look.Pictures;

/// <summary>Cards, heads and busts as screens use them.</summary>
static class CardSheet
{
    public static void Draw(SKCanvas canvas, int width, int height)
    {
        canvas.Scale(width / 1920f, height / 1080f);
        canvas.Fill(SKRect.Create(1920, 1080), Palette.Lacquer);
        (string Name, Rarity Rarity, int Stars)[] cards =
            [("關羽", Rarity.Red, 5), ("諸葛亮", Rarity.Orange, 4), ("趙雲", Rarity.Orange, 4), ("曹操", Rarity.Violet, 3), ("孫尚香", Rarity.Blue, 3)];
        // The height is whole-number arithmetic: 440 units become 880 pixels in a picture 2160
        // high, and 293 in one 720 high.
        for (int i = 0; i < cards.Length; i++)
            Show(Portraits.Card(Cast.Find(cards[i].Name), cards[i].Rarity, cards[i].Stars, 440 * height / 1080), 40 + 374 * i, 40, 440);
        string[] heads = ["劉備", "關羽", "張飛", "諸葛亮", "趙雲", "曹操", "夏侯惇", "孫權", "周瑜", "呂布", "孫尚香", "貂蟬", "張角", "祝融"];
        for (int i = 0; i < heads.Length; i++) Show(Portraits.Head(Cast.Find(heads[i]), 112 * height / 1080), 40 + 132 * i, 520, 112);
        string[] busts = ["劉備", "呂布", "貂蟬", "少年文士", "少年武士", "少女文士", "少女武士", "西域商人", "功曹"];
        for (int i = 0; i < busts.Length; i++)
            Show(Portraits.Bust(Cast.Find(busts[i]), 204 * height / 1080, 380 * height / 1080), 40 + 204 * i, 670, 380);

        // The width follows from the picture's own proportions, so the rounding of its pixel size
        // cannot stretch it noticeably.
        void Show(SKImage picture, float x, float y, float tall) =>
            canvas.Picture(picture, SKRect.Create(x, y, tall * picture.Width / picture.Height, tall));
    }
}
