namespace Qingshi.Server.Core;

/// <summary>Puts the saved games together again from their damaged file and its copies.</summary>
sealed class Rescue(Copies copies, IReadOnlyDictionary<string, Shape> shapes)
{
    /// <summary>
    /// Takes the newest file that has lost nothing but what can be spared. If there is none, one that has lost little gets what it lacks
    /// from the others.
    /// </summary>
    /// <returns>What the players have to know.</returns>
    public string Run()
    {
        string? damaged = copies.SetAside();
        Remains[] files = [.. copies.All.Prepend(copies.Original).Where(File.Exists).Select(file => new Remains(file, shapes))];
        int most = files.Max(file => file.Parts.Count);
        var whole = files.Where((file, age) => 2 * file.Parts.Count >= most && IsWhole(file, files[age..])).FirstOrDefault();
        var best = whole ?? files.First(file => 2 * file.Parts.Count >= most);
        copies.Replace(Write(whole == null ? [best, .. files] : [best], files));

        string what = most == 0 ? "存檔讀不出來，也沒有可用的備份，只好從頭開始，十分抱歉。"
            : whole == null ? "存檔和備份都有損壞。能救的已經救回，但有些東西可能停在較早的時候，十分抱歉。"
            : whole.File == copies.Original ? "存檔有幾處損壞，已經修好。除了舊的戰報，什麼也沒少。"
            : $"存檔損壞了，已換上 {File.GetLastWriteTime(whole.File):M月d日 HH:mm} 的備份。那以後的進度沒能保住，十分抱歉。";
        return damaged == null ? what : $"{what}\n\n損壞的存檔留在\n{damaged}";
    }

    /// <summary>Whether nothing that counts is damaged in a file, nor missing that an older one has.</summary>
    bool IsWhole(Remains file, Remains[] andOlder) => andOlder.SelectMany(older => older.Parts.Keys).Concat(file.Damaged)
        .All(part => file.Parts.ContainsKey(part) || shapes.GetValueOrDefault(part.Name)?.IsSpare == true);

    /// <summary>Each part and each account comes from the first that has it whole.</summary>
    string Write(Remains[] parts, Remains[] accounts)
    {
        string file = copies.Prepare("server.new");
        using var database = new Database(file);
        var known = accounts.SelectMany(source => source.Accounts.Values);
        foreach (var account in known.DistinctBy(account => account.Id).DistinctBy(account => account.Name)) database.Save(account);
        foreach (var ((owner, name), part) in parts.SelectMany(source => source.Parts).DistinctBy(part => part.Key))
            database.Save(owner, name, part);
        database.Commit();
        return file;
    }
}
