using System.Text;

namespace Qingshi.Tables;

/// <summary>
/// The filter for texts that other players see. It knows banned words, and banned pinyin that also catches words written
/// with other characters of the same sound or in Latin letters.
/// </summary>
partial class JsonMgr
{
    List<string> ShieldWordList = [];
    List<string> ShieldSpellList = [];

    /// <summary>What only a name may not hold: titles of office, who signs letters, and short sounds that any sentence may have.</summary>
    List<string> _nameWords = [], _nameSpells = [];
    Pinyin? _pinyin;

    /// <summary>What the last pinyin check found, and the characters it looked at.</summary>
    readonly List<string> _ShieldSpell = [];
    string ShieldSpells = "";

    /// <summary>True for a name that may be used.</summary>
    public bool ExamineShieldWord(string name)
    {
        LoadShieldWords();
        isShieldSpell(name, false);
        string spelled = ConvertToAllSpell(ShieldSpells);
        foreach (string spell in _ShieldSpell.Concat(_nameSpells.Where(spell => Contains(spelled, spell))))
            if (ShieldSpells.Any(c => Contains(spell, GetSpell(c)))) return false;
        return ShieldWordList.Count == 0 || !name.Contains(' ') && !ShieldWordList.Concat(_nameWords).Any(name.Contains);
    }

    /// <summary>The text with "*" in place of each banned character.</summary>
    public string ExamineShieldWordChange(string name)
    {
        LoadShieldWords();
        var text = new StringBuilder(name);
        if (!isShieldSpell(name, true))
            foreach (char c in _ShieldSpell.SelectMany(CharactersSpelling)) text.Replace(c, '*');

        string characters = FilterChar(text.ToString(), false);
        var split = new List<string>();
        foreach (string word in ShieldWordList)
        {
            if (text.ToString().Contains(word))
                foreach (char c in word) text.Replace(c, '*');
            if (characters.Contains(word)) split.Add(word);
        }
        foreach (string word in split.Where(word => word.Length >= 2)) MaskSplitWord(text, word);
        return text.ToString();
    }

    /// <summary>True when the text spells nothing banned.</summary>
    public bool isShieldSpell(string chinese, bool isSwitch)
    {
        _ShieldSpell.Clear();
        ShieldSpells = FilterChar(chinese, true);
        string spelled = ConvertToAllSpell(ShieldSpells);
        foreach (string spell in ShieldSpellList.Where(spell => Contains(spelled, spell)))
        {
            _ShieldSpell.Add(spell);
            Log(spell);
        }
        return _ShieldSpell.Count == 0;
    }

    /// <summary>The Chinese characters of a text, and its Latin letters on demand.</summary>
    public static string FilterChar(string input, bool isSpell) =>
        string.Concat(input.Where(c => c is >= '\u4e00' and <= '\u9fbb' || isSpell && char.IsAsciiLetter(c)));

    public string ConvertToAllSpell(string chinese)
    {
        try
        {
            return string.Concat(chinese.Select(GetSpell)).ToUpperInvariant();
        }
        catch (Exception error)
        {
            Log("拼音转化出错！" + error.Message);
            return "";
        }
    }

    public string GetSpell(char chr) => (_pinyin ??= new(LoadJson(Pinyin.Asset))).Of(chr);

    /// <summary>A name from two rows drawn at random, for sex 1 (male) or 2 (female).</summary>
    public string RandomName(int isMen)
    {
        if (_random.Rows is not { Length: > 0 } names) return "";
        var (surname, given) = (names[Random.Next(names.Length)], names[Random.Next(names.Length)]);
        if (isMen is not (1 or 2)) Log("角色性别不存在:" + isMen);
        return surname.Surname + isMen switch { 1 => given.Man, 2 => given.Woman, _ => "" };
    }

    void LoadShieldWords()
    {
        if (ShieldWordList.Count > 0) return;
        ShieldWordList = Lines("ShieldWord");
        ShieldSpellList = Lines("ShieldSpell");
        (_nameWords, _nameSpells) = ([.. Lines("ShieldNameWord"), .. Senders.Reserved], Lines("ShieldNameSpell"));

        List<string> Lines(string asset) => [.. LoadJson(asset).Split("\r\n", StringSplitOptions.RemoveEmptyEntries)];
    }

    /// <summary>Runs of characters whose pinyin, put together, is the banned one.</summary>
    IEnumerable<char> CharactersSpelling(string spell)
    {
        var (joined, count) = ("", 0);
        for (int i = 0; i < ShieldSpells.Length; i++)
        {
            string pinyin = GetSpell(ShieldSpells[i]).ToLowerInvariant();
            if (pinyin.Length <= 1 || !Contains(spell, pinyin)) continue;
            joined += pinyin;
            if (!joined.Equals(spell, StringComparison.OrdinalIgnoreCase))
            {
                count++;
                continue;
            }
            for (int hit = i - count; hit <= i; hit++) yield return ShieldSpells[hit];
            (joined, count) = ("", 0);
        }
    }

    /// <summary>Masks the first three characters of a word that stands in the text with something between them.</summary>
    static void MaskSplitWord(StringBuilder text, string word)
    {
        string now = text.ToString();
        var (first, second) = (now.IndexOf(word[0]), now.IndexOf(word[1]));
        if (word.Length >= 3 && now.IndexOf(word[2]) is var third and > 0) text[third] = '*';
        if (first >= 0 && second > 0) (text[first], text[second]) = ('*', '*');
    }

    static bool Contains(string text, string part) => text.Contains(part, StringComparison.OrdinalIgnoreCase);
}
