namespace Qingshi.Tables;

/// <summary>How characters are read.</summary>
public sealed class Pinyin
{
    /// <summary>The text among the tables: in each line a reading without its tone, a blank, and the characters that have it.</summary>
    public const string Asset = "Pinyin";

    readonly Dictionary<char, string> _readings = [];

    public Pinyin(string text)
    {
        foreach (string line in text.Split('\n'))
        {
            if (line.Split(' ') is not [var reading, var characters]) continue;
            foreach (char character in characters) _readings[character] = reading;
        }
    }

    /// <summary>A character without a reading stands for itself.</summary>
    public string Of(char character) => _readings.GetValueOrDefault(character) ?? character.ToString();
}
