using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Tasks;

/// <summary>What a command does on the client alone.</summary>
public sealed record GMOrder(string Order = "", int ID = 0, int Num = 0);

/// <summary>A line of the console, read: the request that it stands for, or the notice that says what is wrong with it.</summary>
public sealed record GMLine(GMCommand Command, gmCmd? Request, string? Notice = null, GMOrder? Local = null)
{
    const string OfHero = "2";

    /// <param name="field">What stands in the text field: a button's line may leave an id to it.</param>
    /// <param name="chapter">The chapter to be cleared; null when it is.</param>
    public static GMLine Read(string line, string field, int? chapter)
    {
        string[] words = line.Split(' ');
        if (words.Length < 3 || !Enum.TryParse(words[0], out GMCommand command))
            return Refused("请输入需正确的GM命令：命令 类型 ID 数量,错误信息:" + words[0]);
        return (command, words.Length) switch
        {
            (GMCommand.levelup, _) when words[1] != OfHero => Send(words[1], words[2]) ?? Refused("请输入正确的GM命令：" + line),
            (GMCommand.levelup, _) when field == "" => Refused("请输入正确的物品或武将ID:"),
            (GMCommand.levelup, _) when Number(field) == null => Refused("请输入正确的武将ID:" + field),
            (GMCommand.levelup, _) => Send(OfHero, field, words[2]) ?? Refused("请输入正确的武将等级:" + words[2]),
            (GMCommand.getitem, 4) => Send(words[1..]) ?? Refused("请输入正确的GM命令：" + line),
            (GMCommand.getitem, _) when field == "" => Refused("请输入武将或物品ID"),
            (GMCommand.getitem, _) => Send(words[1], field, words[2]) ?? Refused("请输入正确的物品或武将ID:" + field),
            (GMCommand.clearfb, _) => new(command, chapter is { } id ? new() { Param1 = id } : null),
            (_, > 3) => new(command, new(), Local: new()),
            _ when (Number(words[1]), Number(words[2])) is (<= int.MaxValue and var id, <= int.MaxValue and var count) =>
                new(command, new(), Local: new(words[0], (int)id!, (int)count!)),
            _ => Refused("命令ID格式不正确:" + line),
        };

        GMLine? Send(params string[] parameters)
        {
            var numbers = parameters.Select(Number).ToArray();
            if (numbers.Contains(null)) return null;
            return new(command, new() { Param1 = numbers[0] ?? 0, Param2 = numbers[1] ?? 0, Param3 = numbers.ElementAtOrDefault(2) ?? 0 });
        }
    }

    public static long? Number(string word) => Expand.IsInteger(word) && long.TryParse(word, out long number) ? number : null;

    static GMLine Refused(string notice) => new(GMCommand.zero, null, notice);
}
