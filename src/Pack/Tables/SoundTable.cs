using JsonData;
using Qingshi.Art.Sounds;

namespace Qingshi.Pack.Tables;

/// <summary>Which sound is heard under which id.</summary>
public static class SoundTable
{
    public const string CommonBundle = "common_sound_common_01.uab";

    /// <summary>What is long lies in a bundle of its own, which comes and goes with the scenes.</summary>
    public static string BundleOf(SoundRecipe sound) => sound.IsLong ? sound.Name + ".uab" : CommonBundle;

    /// <summary>What each hero calls, in the kind of voice that the sheet "calls" gives him.</summary>
    internal static IEnumerable<Res> CallRows(SheetSet sheets)
    {
        var voices = sheets.SheetOf("sounds", "calls");
        return from hero in sheets.Heroes
               let voice = voices.FirstOrDefault(line => line["sex"] == hero["sex"] && line.Words("classes").Contains(hero["class"]))
                   ?? throw hero.Error("the sheet calls has no voice for this hero")
               from call in Enumerable.Range(0, Calls.PerVoice)
               select new Res
               {
                   ID = Qingshi.Tables.HeroRules.Call(hero.Id, call), ResourcePath = Calls.Clip(voice["voice"], call),
                   ResourceName = CommonBundle,
               };
    }

    /// <summary>The rows of the sheet "sounds", and the voices of fighters after the sheet "voices".</summary>
    internal static IEnumerable<Res> Rows(SheetSet sheets)
    {
        var sounds = SoundBook.All.ToDictionary(sound => sound.Name);
        foreach (var line in sheets.SheetOf("sounds", "sounds")) yield return Row(line.Id, line["clip"], line);

        var voices = sheets.SheetOf("sounds", "voices");
        foreach (var fighter in sheets.Heroes.Concat(sheets.Monsters))
        {
            int figure = fighter.Id;
            var voice = voices.FirstOrDefault(line => line.Words("weapons").Contains(fighter["weapon"])) ?? voices[^1];
            string attack = voice["attack"];
            yield return Row(figure * 10 + 1, attack == "sword" ? $"sword_{1 + figure / 10 % 3}" : attack, voice);
            yield return Row(figure * 10 + 2, voice["skill"], voice);
            yield return Row(figure * 10 + 3, voice["active"], voice);
            yield return Row(figure * 10 + 5, voice["death"], voice);
        }

        Res Row(int id, string clip, Line line) => sounds.TryGetValue(clip, out var sound)
            ? new() { ID = id, ResourcePath = clip, ResourceName = BundleOf(sound) }
            : throw line.Error($"there is no sound {clip}");
    }
}
