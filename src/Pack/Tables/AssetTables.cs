using JsonData;

namespace Qingshi.Pack.Tables;

/// <summary>Pictures, resources and sounds by id: those that the code names, and all that other tables named.</summary>
static class AssetTables
{
    public static void Add(SheetSet sheets, TableSet tables)
    {
        foreach (var line in sheets.Sheet("pictures")) tables.Picture(line.Id, line["bundle"], line["drawing"]);
        foreach (var line in sheets.Sheet("resources")) tables.Asset(line.Id, line["bundle"], line["path"]);
        tables.Add("Sprite", tables.Pictures.Select(picture => new Res
        {
            ID = picture.Id, ResourcePath = picture.Name, ResourceName = picture.Bundle
        }));
        tables.Add("Res", tables.Assets.Select(asset => new Res
        {
            ID = asset.Id, ResourcePath = asset.Path, ResourceName = asset.Bundle, Param = asset.Height
        }));
        tables.Add("Sound", SoundTable.Rows(sheets).Concat(SoundTable.CallRows(sheets)));
    }
}
