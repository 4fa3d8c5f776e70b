using Qingshi.Pack.Tables;

namespace Qingshi.Tables.Tests;

public class WordTests
{
    static readonly TableSet Content = GameTables.Make();

    static JsonMgr Tables(string words, string spells) => new(name => name switch
    {
        "ShieldWord" => words.Replace(" ", "\r\n"),
        "ShieldSpell" => spells.Replace(" ", "\r\n"),
        "ShieldNameWord" or "ShieldNameSpell" => "",
        Pinyin.Asset => Content.Read(name),
        "ClientCfg" => "{}",
        "Random" => """{"Array":[{"ID":1,"Surname":"趙","Man":"子龍","Woman":"清揚"}]}""",
        _ => """{"Array":[]}"""
    }) { Log = _ => { } };

    [Theory]
    [InlineData("子龍", true)]
    [InlineData("壞蛋王", false)]
    [InlineData("子 龍", false)]       // with a list of words no blanks
    [InlineData("Badword", true)]     // words match by case
    [InlineData("HuanG第", false)]     // a banned sound in Latin letters
    [InlineData("煌地", false)]        // … and in other characters
    [InlineData("花", true)]
    public void Names(string name, bool allowed) =>
        Assert.Equal(allowed, Tables("壞蛋 badword", "huangdi").ExamineShieldWord(name));

    [Fact]
    public void Without_words_a_blank_is_allowed() => Assert.True(Tables("", "huangdi").ExamineShieldWord("子 龍"));

    [Theory]
    [InlineData("你好", "你好")]
    [InlineData("壞蛋，蛋炒飯", "**，*炒飯")]
    [InlineData("大1壞2人", "*1*2*")]
    [InlineData("四1個2字3詞", "*1*2*3詞")]
    [InlineData("煌地來了", "**來了")]
    public void Chat_lines_are_masked(string line, string masked) =>
        Assert.Equal(masked, Tables("壞蛋 大壞人 四個字詞", "huangdi").ExamineShieldWordChange(line));

    [Theory]
    [InlineData("誰要買號角，死守洛陽？", true)]
    [InlineData("你的表字是什麼？你馬比我快，先看公告。", true)]
    [InlineData("先回去，死守洛陽！曹操你馬快，不干你的事，城靠北邊。", true)]
    [InlineData("有人賣帳號", false)]
    public void The_games_own_language_is_no_abuse(string line, bool isFine) =>
        Assert.Equal(isFine, line == new JsonMgr(Content.Read) { Log = _ => { } }.ExamineShieldWordChange(line));

    [Fact]
    public void A_title_of_office_is_no_name() => Assert.False(new JsonMgr(Content.Read) { Log = _ => { } }.ExamineShieldWord("官方客服"));

    [Fact]
    public void Nobody_bears_the_name_by_which_the_game_signs_its_letters()
    {
        var tables = new JsonMgr(Content.Read) { Log = _ => { } };
        var senders = typeof(Senders).GetFields().Where(field => field.IsLiteral).Select(field => (string)field.GetRawConstantValue()!);
        Assert.All(senders.Append("司礼"), sender => Assert.False(tables.ExamineShieldWord(sender)));

        var lords = from sex in new[] { 1, 2 }
                    from surname in tables.GetNameArray()
                    from given in tables.GetRivalNames(sex)!.names
                    select surname.Surname + given;
        string all = string.Join('\n', lords.Concat(tables.GetRivalLegions().Select(legion => legion.name)));
        Assert.DoesNotContain(Senders.Reserved, all.Contains);
    }

    [Fact]
    public void Random_names()
    {
        var tables = Tables("", "");
        Assert.Equal(("趙子龍", "趙清揚", "趙"), (tables.RandomName(1), tables.RandomName(2), tables.RandomName(0)));
    }
}
