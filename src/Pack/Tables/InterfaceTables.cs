/*
 * Builds the tables that the interface reads: screens, the city's buildings and their buttons,
 * dialogues, emoticons, portrait frames, random names and the client's server list. Add calls the
 * helpers for screens, city and story and makes the smaller tables itself. Sheets whose columns
 * match a table go straight through FieldSheet; the rest are put together by hand, mostly because
 * they must enter pictures. Screen ids link the parts: the city's buttons and the functions refer
 * to lines of the screens sheet. Picture numbers are a fixed base plus an id, so bases must stay
 * far enough apart.
 */
using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Screens, the city's menus, dialogues and everything else that the interface reads by id.</summary>
static class InterfaceTables
{
    /// <summary>
    /// A screen's template has this number plus the screen's id: screen 1016 has 91016.
    /// </summary>
    const int ViewTemplates = 90000;

    /// <summary>The faces of an officer's buttons: these plus the screen that the button opens.</summary>
    const int Errands = 2_600_000, PressedErrands = 2_800_000;
    /// <summary>
    /// The screen whose button shows a fixed picture in its normal state; see AddCity.
    /// </summary>
    const int SevenDays = 1016, SevenDaysButton = 20518;
    /// <summary>
    /// The first three are bases to which a small number is added, while Buildings is taken away
    /// from a building's ID to get that number. Building 10203 has place 3, so its title is 25273
    /// and its poem 25283; place 10 would run from the titles into the poems.
    /// </summary>
    const int Emoticons = 25500, OfficerTitles = 25270, Poems = 25280, Buildings = 10200;

    /// <summary>
    /// How the kinds of screens behave; screens.tsv names the kind of each. Pages and windows share a layer,
    /// so that each lies over the one from which it was opened.
    /// </summary>
    static UIConfig Look(string kind, Line line) => kind switch
    {
        "city" => new() { Back = 1, Layer = CanvasLayer.Screens, ShowMain = 1 },
        "page" => new() { Back = 6, Layer = CanvasLayer.Screens },
        "bare" => new() { Layer = CanvasLayer.Screens, Order = 2, ShowMain = 1 },
        "field" => new() { Layer = CanvasLayer.Screens, Order = 2 },
        "window" => new() { Layer = CanvasLayer.Screens, Order = 1, Mask = 2, MaskAlpha = .6f, ShowMain = 1 },
        "top" => new() { Layer = CanvasLayer.Overlays, Order = 1, Mask = 2, MaskAlpha = .75f, ShowMain = 1 },
        "tally" => new() { Layer = CanvasLayer.Overlays, Order = 1, ShowMain = 1 },
        "box" => new() { Layer = CanvasLayer.Notices, Order = 1, Mask = 1, MaskAlpha = .6f, ShowMain = 1 },
        "aside" => new() { Layer = CanvasLayer.Notices, Order = 1, ShowMain = 1 },
        "cover" => new() { Layer = CanvasLayer.Overlays, Order = 2, Mask = 1, MaskAlpha = .85f, ShowMain = 1 },
        "talk" => new() { Layer = CanvasLayer.Overlays, Order = 2, ShowMain = 1 },
        "bar" => new() { Layer = CanvasLayer.Overlays, Order = 1, ShowMain = 1 },
        _ => throw line.Error($"there is no kind of screen {kind}")
    };

    public static void Add(SheetSet sheets, TableSet tables)
    {
        AddScreens(sheets, tables);
        AddCity(sheets, tables);
        AddStory(sheets, tables);
        tables.Add("ClickToJump", FieldSheet.Read<ClickToJump>(sheets, "buttons"));
        tables.Add("GM", FieldSheet.Read<GameManager>(sheets, "console"));
        tables.Add("Expression", sheets.Sheet("emoticons").Select(line =>
        {
            // The number is kept because it is needed twice, inside the placeholder's tag and as
            // ExpressionID.
            int sprite = tables.Picture(Emoticons + line.Id, "icon_common", $"face {line["face"]}");
            return new Expression { ID = line.Id, Placeholder = $"<quad name={sprite} />", ExpressionID = sprite };
        }));
        tables.Add("Tidings", FieldSheet.Read<Tidings>(sheets, "tidings"));
        // A frame's own id is its picture number, in the same "head" group as the heroes' heads,
        // so the ids in this sheet must keep clear of theirs.
        tables.Add("RoleCase", sheets.Sheet("frames").Select(line => new RoleCase
        {
            ID = line.Id, image_id = tables.Picture(line.Id, "head", $"portraitframe {line["name"]}"), name = line["name"],
            deed = line["deed"], goal = line.Int("goal"), source = line["source"]
        }));
        tables.Add("Random", Names(sheets));
        // The port here and the one in ServerRegion below are written out separately and must be
        // changed together.
        tables.AddText("ClientCfg", """{"ip":"127.0.0.1","port":7001,"test":0}""");
        tables.Add("ServerRegion", [new ServerRegionReward { ID = 1, name = "本機", port = 7001, state = 1 }]);
        // The 1 in region is the ID of the ServerRegion row above.
        tables.Add("ServerDistrict", [new ServerDistrict { ID = 1, name = "一區", region = [1] }]);
    }

    static void AddScreens(SheetSet sheets, TableSet tables)
    {
        // All lines are kept, since one without a view gets no UI row but may still have counters
        // or be the target of a function.
        var lines = sheets.Sheet("screens");
        tables.Add("UI", lines.Where(line => line["view"] != "").Select(line =>
        {
            // Look makes a new object at each call, so it can be filled in here without touching
            // other screens of the same kind.
            var screen = Look(line["kind"], line);
            screen.ID = line.Id;
            screen.Title = line["title"];
            screen.Resid = tables.Asset(ViewTemplates + line.Id, "view", line["view"]);
            screen.Destroy = line.Int("keep");
            return screen;
        }));
        // Screens with an empty counters cell get no row at all, rather than an empty list.
        tables.Add("NavigateShow", lines.Where(line => line["counters"] != "")
            .Select(line => new NavigateShow { ID = line.Id, Itemid = line.Ints("counters") }));
        // forward repeats ui only if the screens sheet has that screen; otherwise it is 0.
        tables.Add("OpenFunc", sheets.Sheet("functions").Select(line => new OpenFunc
        {
            ID = line.Int("ID"), openlevel = line.Int("openlevel"), ui = line.Int("ui"), name = line["name"], desc = line["desc"],
            icon = tables.Icon(line["picture"]), forward = lines.Any(screen => screen.Id == line.Int("ui")) ? line.Int("ui") : 0
        }));
    }

    static void AddCity(SheetSet sheets, TableSet tables)
    {
        // Serves two ends below: checking that a button's screen exists and naming the button's
        // drawing after the screen's title. Two screens with one id would throw here.
        var titles = sheets.Sheet("screens").ToDictionary(line => line.Id, line => line["title"]);
        tables.Add("Ction", sheets.Sheet("buildings").Select(line =>
        {
            // FieldSheet fills the fields that the sheet holds directly; the rest, from Name to
            // the picture lists, is set below.
            var (building, place) = (FieldSheet.Row<Ction>(line), line.Int("ID") - Buildings);
            building.Name = line.Words("Name");
            string[] emblems = line.Words("emblems");
            // Name, faceid and emblems are parallel lists, one entry per button. Zip in Faces
            // would quietly cut them to the shorter one, so the lengths are checked first.
            if (building.Name.Length != building.faceid.Length || emblems.Length != building.faceid.Length)
                throw line.Error("each button needs a Name, a faceid and an emblem");
            // Array.Find returns 0 when it finds nothing, so only a positive result means a screen
            // that the sheet lacks.
            if (Array.Find(building.faceid, screen => !titles.ContainsKey(screen)) is > 0 and var missing)
                throw line.Error($"screens.tsv has no {missing}");
            building.name_id = tables.Picture(OfficerTitles + place, "dialog", $"title {line["officer"]}");
            building.intro_id = tables.Picture(Poems + place, "dialog", $"poem {line["poem"]}");
            // One picture per button, numbered by the screen it opens: screen 1020 has 2,601,020
            // normally and 2,801,020 when pressed. The bases lie 200,000 apart, which leaves that
            // much room for screen ids.
            int[] Faces(int first, string drawing) => [.. building.faceid.Zip(emblems,
                (screen, emblem) => tables.Picture(first + screen, "newcommon", $"{drawing} {titles[screen]} {emblem}"))];
            // Faces enters the usual picture for each screen, then the number for SevenDays is
            // exchanged. Its pressed face below keeps the usual number.
            building.function_a_id = [.. Faces(Errands, "errand")
                .Zip(building.faceid, (sprite, screen) => screen == SevenDays ? SevenDaysButton : sprite)];
            building.function_b_id = Faces(PressedErrands, "errandpressed");
            return building;
        }));
    }

    static void AddStory(SheetSet sheets, TableSet tables)
    {
        // Enters each person's figure and portrait even if no dialogue uses them; the Lead rows
        // below hold the portrait's number without entering it.
        foreach (var person in sheets.Sheet("people"))
        {
            tables.Asset(person.Id, "figure", $"figure_{person.Id}", 2.4f * person.Number("height"));
            tables.Picture(Half(person.Id), "dialog", $"half {person.Id}");
        }
        // A player's head has his own id as its number, the portrait ten times that.
        tables.Add("Lead", sheets.Sheet("people").Where(line => line["part"].StartsWith("player")).Select(line => new Lead
        {
            ID = line.Id, head = line.Id, portrait = Half(line.Id)
        }));
        // Keyed by the id as text, because the speaker cell is compared as text. People, heroes
        // and monsters share these keys, so an id that occurs in two of the sheets throws.
        var names = sheets.Sheet("people").Concat(sheets.Heroes).Concat(sheets.Monsters)
            .ToDictionary(line => line["id"], line => line["name"]);
        // GroupBy keeps the order of the sheet within a dialogue, so the lines are spoken as they
        // stand there. The player's lines carry the name "0" and no head; any other speaker must
        // be a known id, or the build stops.
        tables.Add("Dialog", sheets.Sheet("dialogues").GroupBy(line => line.Int("dialogue")).Select(lines => new Dialog
        {
            ID = lines.Key,
            dialogue = [.. lines.Select(line => line["speaker"] == "player"
                ? new DialogData { name = "0", position = line.Int("side"), content = line["line"] }
                : new DialogData
                {
                    head = tables.Picture(Half(line.Int("speaker")), "dialog", $"half {line["speaker"]}"),
                    name = names.GetValueOrDefault(line["speaker"]) ?? throw line.Error($"nobody has the id {line["speaker"]}"),
                    position = line.Int("side"), content = line["line"]
                })]
        }));
        tables.Add("Story", FieldSheet.Read<Story>(sheets, "beats"));
    }

    /// <summary>The half-length portrait of a figure.</summary>
    public static int Half(int figure) => figure * 10;

    /// <summary>
    /// Gives one row per surname and repeats the given names as needed. With 100 surnames and 40
    /// men, row 41 has the first man again; given names beyond the number of surnames go unused.
    /// All three pools must be in the sheet, and neither list of given names may be empty.
    /// </summary>
    static IEnumerable<Name> Names(SheetSet sheets)
    {
        var pools = sheets.Sheet("names").ToDictionary(line => line["kind"], line => line.Words("names"));
        var (surnames, men, women) = (pools["surnames"], pools["men"], pools["women"]);
        return surnames.Select((surname, i) => new Name
        {
            ID = i + 1, Surname = surname, Man = men[i % men.Length], Woman = women[i % women.Length]
        });
    }
}
