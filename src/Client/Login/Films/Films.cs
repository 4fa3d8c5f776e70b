using Qingshi.Art.Models;

namespace Qingshi.Client.Login;

/// <summary>The films of the story by the names of their resources.</summary>
static class Films
{
    const int Player = 0, OldSoldier = 10208, YellowTurban = 14010, Militia = 14090, Horse = 32701;
    const int Followers = 21, Horses = 9;

    public static readonly IReadOnlyDictionary<string, Film> All = new Dictionary<string, Film>
    {
        ["opening"] = new(Battleground.All["autumn"].Build,
            new(5.5, At(-2.5f, 2.6f, -20, -1, 2), At(2, 2.6f, -19, 1, 2), Army(),
                "中平元年，天下的刀比米便宜。"),
            new(7, At(.6f, 1.7f, -13, .2f, 1.6f), At(0, 1.5f, -9, 0, 1.3f),
                [new(OldSoldier, -1, 0, 155, "Guard"), new(Player, .9f, .4f, 195)],
                "史官蘸飽了墨，寫的是帝王將相。", "筆尖餘下的那一滴，寫你。")),

        ["home"] = new(StorySites.Ruins,
            new(7, At(-2, 3.4f, -21, -1, 2.2f), At(1.5f, 3, -18, .5f, 2), [new(Player, -.4f, -4, 0, "Move", .6f)],
                "你趕回涿縣那天，村子已經燒了一夜。", "雞犬不聞，只有風在數屋樑。") { Burns = true },
            new(7, At(2, 1.9f, -13, .3f, 1.5f), At(.8f, 1.7f, -10.5f, .2f, 1.3f),
                [new(OldSoldier, 1.3f, .4f, 240, "Guard"), new(Player, -.7f, 0, 95)],
                "村口還站著一個老兵，", "替沒有人的村子守門。") { Burns = true },
            new(8, At(0, 1.6f, -9.5f, 0, 1.3f), At(0, 3, -20, 0, 2), [new(OldSoldier, .9f, 0, 195), new(Player, -.8f, 0, 165)],
                "那一夜，你帶走了一個老兵，", "和一面還沒有字的旗。") { Burns = true }),

        ["oath"] = new(StorySites.Vigil,
            new(5, At(-2, 5.4f, -22, -.5f, 1.7f), At(1, 5, -21, 0, 1.7f), Company("Idle"),
                "松樹下，二十三個人，九匹馬。"),
            new(5, At(0, 2.6f, -15, .2f, 1.5f), At(0, 2.4f, -13.5f, .2f, 1.2f),
                [new(Player, -.2f, -1, 150, "CanBai"), new(OldSoldier, 3, -1, 215)],
                "沒有香案，就對著半鍋粥立誓。"),
            new(4, At(1, 3, -15, 1, 2.4f), At(0, 5, -22, 0, 2), Company("Win"),
                "天還沒亮，旗先動了。")),
    };

    static Look At(float x, float y, float z, float targetX, float targetY) => new(new(x, y, z), new(targetX, targetY, 0));

    static Extra[] Army() =>
        [.. Enumerable.Range(0, 15)
            .Select(i => new Extra(YellowTurban, -9 + i % 5 * 2.6f + i / 5 * .7f, i / 5 * 2.2f - 2, 90, "Move", .5f))];

    /// <summary>Twenty-three people in the middle, their nine horses at the sides.</summary>
    static Extra[] Company(string acts) =>
    [
        new(Player, 0, -1.5f, 180, acts), new(OldSoldier, -1.8f, -.8f, 165, acts),
        .. Enumerable.Range(0, Followers).Select(i =>
            new Extra(Militia + i % 3 * 10, -4.2f + i % 7 * 1.3f + i / 7 * .4f, 1.2f + i / 7 * 1.9f, 180, acts)),
        .. Enumerable.Range(0, Horses).Select(i =>
            new Extra(Horse + i % 2, (i % 2 == 0 ? -1 : 1) * (6 + i / 2 * .55f), -3 + i / 2 * 2.2f, i % 2 == 0 ? 115 : 245)),
    ];
}
