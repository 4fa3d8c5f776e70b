using ToolGood.Words.Pinyin;

namespace Qingshi.Tables;

/// <summary>How a character is read.</summary>
public static class Pinyin
{
    // The dictionary takes a while to load and must not be asked meanwhile.
    static readonly Lazy<bool> Loaded = new(() => WordsHelper.GetPinyin("字", false) != "");

    /// <summary>Loads the dictionary in the background, so that the first name is not kept waiting.</summary>
    public static void Prepare() => Task.Run(() => Loaded.Value);

    /// <summary>The pinyin without its tone; a character without one stands for itself.</summary>
    public static string Of(char character)
    {
        if (character < 128 || !Loaded.Value) return character.ToString();
        return WordsHelper.GetPinyin(character.ToString(), false);
    }
}
