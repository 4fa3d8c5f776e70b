using ToolGood.Words.Pinyin;

namespace Qingshi.Pack.Tables;

/// <summary>
/// The readings of single characters. They are looked up here, once: the dictionary knows phrases too, and would cost
/// the game half a second and 140 MB at each start.
/// </summary>
static class PinyinTable
{
    const char First = '\u3400', Last = '\u9fff';

    static readonly Lazy<string> s_text = new(() => string.Join('\n',
        from code in Enumerable.Range(First, Last - First + 1)
        let character = $"{(char)code}"
        let reading = WordsHelper.GetPinyin(character, false)
        where reading != character
        group character by reading into alike
        select $"{alike.Key} {string.Concat(alike)}"));

    public static string Text => s_text.Value;
}
