using JsonData;
using Qingshi.Tables;

namespace Qingshi.Pack.Tables;

/// <summary>Sign-in, gifts, events, the quiz, banquets, consorts and the puzzle.</summary>
static class ActivityTables
{
    /// <summary>The first picture of each series.</summary>
    const int MonthTitles = 25700, VipMarks = 25720, DayTitles = 25740, WheelTitle = 25760, EventTabs = 26500, FirstWeekTabs = 26550;

    /// <summary>From a consort's figure to the picture of her name.</summary>
    const int ToTitle = 20000;

    public static void Add(SheetSet sheets, TableSet tables)
    {
        AddCalendar(sheets, tables);
        AddEvents(sheets, tables);
        AddFirstWeek(sheets, tables);
        AddQuiz(sheets, tables);
        AddLeisure(sheets, tables);
        AddPuzzle(sheets, tables);
    }

    static void AddCalendar(SheetSet sheets, TableSet tables)
    {
        // They join everybody, and copper recruits none of them.
        int[] featured = [.. sheets.Heroes.Where(line => line["kingdom"] == "群" && line.Int("grade") >= 3).Select(line => line.Id)];
        var days = sheets.Sheet("sign_in");
        tables.Add("LoginReward", Enumerable.Range(1, 12).SelectMany(month =>
            days.Select(day => SignInGift(tables, day, month, featured[(month - 1) % featured.Length]))));
        tables.Add("HebdomadAward", FieldSheet.Read<Awardinit>(sheets, "welcome"));
        tables.Add("DailyHours", Hours(sheets));
        tables.Add("OnLine", sheets.Sheet("online").Select((line, i) =>
        {
            var gift = FieldSheet.Row<OnLine>(line);
            (gift.id, gift.time) = (i + 1, 60 * line.Int("minutes"));
            return gift;
        }));
    }

    public static IEnumerable<DailyHours> Hours(SheetSet sheets) => sheets.Sheet("hours").Select((line, i) =>
    {
        var hours = FieldSheet.Row<DailyHours>(line);
        hours.ID = i + 1;
        return hours;
    });

    static LoginReward SignInGift(TableSet tables, Line day, int month, int hero)
    {
        var gift = FieldSheet.Row<LoginReward>(day);
        (gift.ID, gift.GeneralAward, gift.ItemId) = (100 * month + day.Int("day"), hero, day.Int("ItemId", otherwise: hero));
        gift.SignMonth = tables.Picture(MonthTitles + month, "dialog", $"title {"正二三四五六七八九十冬臘"[month - 1]}月");
        if (gift.vipLevel > 0) gift.vipIconID = tables.Picture(VipMarks + gift.vipLevel, "icon_common", $"vip {gift.vipLevel}");
        return gift;
    }

    static void AddEvents(SheetSet sheets, TableSet tables)
    {
        tables.Add("ActivityList", sheets.Sheet("activities").Select(line => Tab<Activity>(tables, line, EventTabs)));
        var wheels = sheets.Sheet("wheel").GroupBy(line => line.Int("ticket")).ToDictionary(lines => lines.Key, lines => lines
            .SelectMany(line => line.Items("item")).Select(i => new Drop { item = i.Item, num = i.Count, chance = i.Chance }).ToArray());
        Reward[] Prizes(int ticket) => [.. wheels[ticket].Select(prize => new Reward { item = prize.item, num = prize.num })];
        tables.Add("Wheel", wheels.Select(wheel => new DropGroup { ID = wheel.Key, drops = wheel.Value }));
        const int compass = 10 * (int)ActivityType.CangBaoGe + 1;
        tables.Add("ActivityGoal", FieldSheet.Read<ActivityGoal>(sheets, "activity_goals")
            .Append(new() { ID = 100 * compass, subject = compass, reward = Prizes(ActivityRules.CompassTicket) }));
        // The wheel turns all year; its ticket is its id.
        const int ticket = 71021;
        tables.Add("ActivityDate",
        [
            new CompassLottery
            {
                ID = ticket, title = tables.Picture(WheelTitle, "dialog", "title 八門盤"),
                start_time = "2020.01.01", end_time = "2099.12.31", condition_item = [new RewardPoint { item = ticket, num = 1 }],
                award_item = Prizes(ticket)
            }
        ]);
        tables.Add("LimitHero", FieldSheet.Read<LimitHero>(sheets, "limited_hero"));
    }

    /// <summary>A goal is written "text|text#2002*30 71012*2": what the row says, then its gifts.</summary>
    static void AddFirstWeek(SheetSet sheets, TableSet tables)
    {
        var goals = new List<SevenChargeData>();
        tables.Add("SevenDaysList", sheets.Sheet("first_week").Select(line =>
        {
            var tab = Tab<SevendaysData>(tables, line, FirstWeekTabs);
            int first = goals.Count;
            goals.AddRange(line["goals"].Split(" | ", StringSplitOptions.RemoveEmptyEntries).Select((goal, i) => new SevenChargeData
            {
                id = 100 * tab.ID + i, condition = goal.Split('#')[0].Split('|'),
                award = [.. line.Things(goal.Split('#')[1]).Select(thing => new AwardData { item = thing.Item, num = thing.Count })],
                days = tab.ID != (int)SevenActivityType.lianxuchongzhi ? 0
                    : tables.Picture(DayTitles + i, "dialog", $"title 第{"一二三四五六七"[i]}日")
            }));
            tab.param = [.. goals.Skip(first).Select(goal => goal.id)];
            return tab;
        }).ToArray());
        tables.Add("SevenCharge", goals);
    }

    /// <summary>Each tab has three pictures: its two labels and its banner.</summary>
    static T Tab<T>(TableSet tables, Line line, int firstPicture) where T : ActivityTab, new()
    {
        var tab = FieldSheet.Row<T>(line);
        int id = firstPicture + 3 * tab.ID;
        tab.menuword1 = tables.Picture(id, "newcommon", $"chosen {tab.name}");
        tab.menuword2 = tables.Picture(id + 1, "newcommon", $"tab {tab.name}");
        tab.banner = tables.Picture(id + 2, "dialog", $"festival {tab.colour} {line["emblems"]}");
        tab.ui = tables.Page(line["page"]);
        return tab;
    }

    static void AddQuiz(SheetSet sheets, TableSet tables) => tables.Add("Questions", sheets.Sheet("quiz").Select((line, i) =>
    {
        // The right answer moves from letter to letter.
        int place = i * 7 % 4;
        var answers = new List<string> { line["wrong1"], line["wrong2"], line["wrong3"] };
        answers.Insert(place, line["right"]);
        return new Question
        {
            ID = i + 1, problem = line["problem"], correct = "ABCD"[place].ToString(),
            option1 = answers[0], option2 = answers[1], option3 = answers[2], option4 = answers[3]
        };
    }));

    static void AddLeisure(SheetSet sheets, TableSet tables)
    {
        tables.Add("DinnerConfig", sheets.Sheet("banquets").Select(line =>
        {
            var banquet = FieldSheet.Row<DinnerConfiginit>(line);
            banquet.time = 3600 * line.Int("hours");
            return banquet;
        }));
        tables.Add("Beauty", sheets.Sheet("consorts").Select(line =>
        {
            int figure = line.Int("figure");
            return new CopperPeacockData
            {
                beauty = line.Int("beauty"), name = line["name"], desc = line["desc"], times = line.Int("times"),
                condition = line.Int("condition"), condition_value = line.Int("condition_value"), condition_desc = line["condition_desc"],
                attribute1 = (int)Enum.Parse<Attr>(line["attribute1"]), value1 = line.Int("value1"),
                attribute2 = (int)Enum.Parse<Attr>(line["attribute2"]), value2 = line.Int("value2"),
                least = line.Int("least"), most = line.Int("most"), lines = line["lines"].Split('|', StringSplitOptions.TrimEntries),
                title = tables.Picture(figure + ToTitle, "dialog", $"title {line["name"]}"),
                head = tables.Picture(figure, "head", $"head {figure}"), show = figure, show2 = figure
            };
        }));
    }

    /// <summary>Twelve different heroes for the long pieces of a kingdom, six for the small ones.</summary>
    static void AddPuzzle(SheetSet sheets, TableSet tables)
    {
        var rows = new List<Klotski>();
        for (int camp = 1; camp <= 3; camp++)
        {
            string kingdom = "魏蜀吳"[camp - 1].ToString();
            var heroes = sheets.Heroes.Where(line => line["kingdom"] == kingdom)
                .Concat(sheets.Heroes.Where(line => line["kingdom"] == "群")).Select(line => line.Id).ToArray();
            void Piece(ChessType type, params int[] who) => rows.Add(new Klotski
            {
                id = rows.Count + 1, type = (int)type, camp = camp, heroid = who, res = who
            });
            foreach (int hero in heroes[..6]) Piece(ChessType.Row, hero);
            foreach (int hero in heroes[6..12]) Piece(ChessType.Column, hero);
            Piece(ChessType.Single, heroes[12..18]);
        }
        tables.Add("Klotski", rows);
        tables.Add("KlotskiSort", FieldSheet.Read<KlotskiSort>(sheets, "boards"));
        tables.Add("KlotskiAeward", FieldSheet.Read<KlotskiAeward>(sheets, "puzzle_levels"));
    }
}
