using JsonData;

namespace Qingshi.Pack.Tables;

/// <summary>Pictures, resources and sounds by id: those that the code names, and all that other tables named.</summary>
static class AssetTables
{
    const string CommonSounds = "common_sound_common_01.uab";

    public static void Add(World world, TableSet tables)
    {
        foreach (var line in world.Sheet("pictures")) tables.Picture(line.Id, line["bundle"], line["drawing"]);
        foreach (var line in world.Sheet("resources")) tables.Asset(line.Id, line["bundle"], line["path"]);
        tables.Add("Sprite", tables.Pictures.Select(picture => new Res
        {
            ID = picture.Id, ResourcePath = picture.Name, ResourceName = picture.Bundle
        }));
        tables.Add("Res", tables.Assets.Select(asset => new Res
        {
            ID = asset.Id, ResourcePath = asset.Path, ResourceName = asset.Bundle, Param = asset.Height
        }));
        var sounds = new Sheet(Path.Combine(world.Folder, "..", "sounds"), "sounds").Lines;
        tables.Add("Sound", sounds.Select(line => Sound(line.Id, line["clip"])).Concat(Voices(world)));
    }

    /// <summary>Music is long and lies in a bundle of its own.</summary>
    static Res Sound(int id, string clip) =>
        new() { ID = id, ResourcePath = clip, ResourceName = clip.StartsWith("music_") ? clip + ".uab" : CommonSounds };

    /// <summary>A figure sounds like its weapon: attack, skill, active skill and death.</summary>
    static IEnumerable<Res> Voices(World world)
    {
        var voices = new Sheet(Path.Combine(world.Folder, "..", "sounds"), "voices").Lines;
        foreach (var figure in world.Heroes.Concat(world.Monsters))
        {
            var voice = voices.FirstOrDefault(line => line.Words("weapons").Contains(figure["weapon"])) ?? voices[^1];
            yield return Sound(figure.Id * 10 + 1, voice["attack"]);
            yield return Sound(figure.Id * 10 + 2, voice["skill"]);
            yield return Sound(figure.Id * 10 + 3, voice["active"]);
            yield return Sound(figure.Id * 10 + 5, voice["death"]);
        }
    }
}
