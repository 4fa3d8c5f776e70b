using Qingshi.Client.Equipment;
using Qingshi.Client.Tasks;
using Qingshi.Client.UI;
using Qingshi.Tables;

namespace Qingshi.Client.Tests.UI;

public sealed class ScreenArgumentsTests : IDisposable
{
    readonly GameWorld _game = new();

    public void Dispose() => _game.Dispose();

    static T Read<T>(T usual, params object?[] given) => new ScreenArguments(typeof(TaskCtrl), given).As(usual);

    [Fact]
    public void A_row_or_script_gives_the_parts_one_by_one_and_any_whole_number_serves()
    {
        Assert.Equal(7, Read(0, 7L));
        Assert.Equal(7u, Read(0u, 7.0));
        Assert.Equal(TaskType.Daily, Read(TaskType.Main, 4));
        Assert.Equal(TaskType.Main, Read(TaskType.Main));
        Assert.Equal(1.5f, Read(0f, 1.5));
        Assert.Equal((5L, ForgeTab.Gems), Read((0L, ForgeTab.Strengthen), 5, 4L));
        Assert.Equal((5L, ForgeTab.Strengthen), Read((0L, ForgeTab.Strengthen), 5));
        Assert.Equal((5L, ForgeTab.Gems), Read((0L, ForgeTab.Strengthen), (5L, ForgeTab.Gems)));
        Assert.Equal("", _game.Failures);
    }

    [Fact]
    public void What_does_not_fit_is_logged_and_counts_as_left_out()
    {
        _game.Expect("TaskCtrl can't be opened with");
        Assert.Equal(TaskType.Main, Read(TaskType.Main, 99));
        Assert.Equal(1, Read(1, 2.5));
        Assert.Equal(1, Read(1, long.MaxValue));
        Assert.Equal(1, Read(1, true));
        Assert.Equal(1, Read(1, [null]));
        Assert.Equal((3, "text"), Read((1, "text"), 3, 4));
        Assert.Equal(6, _game.Errors.All.Length);
    }

    [Fact]
    public void Without_arguments_a_screen_shows_what_its_class_names_or_else_what_it_had_last()
    {
        Assert.Equal([TaskType.Main, TaskType.Daily, TaskType.Main], Shown(new Beginning()));
        Assert.Equal([TaskType.None, TaskType.Daily, TaskType.Daily], Shown(new Remembering()));

        static TaskType[] Shown(Probe screen) => [.. new object?[][] { [], [4], [] }.Select(screen.Open)];
    }

    abstract class Probe : UICtrlBase<TaskView, TaskType>
    {
        protected Probe() { }
        protected Probe(TaskType usual) : base(usual) { }

        public TaskType Open(object?[] given)
        {
            SetParameters(given);
            return Arguments;
        }
    }

    sealed class Beginning() : Probe(TaskType.Main);

    sealed class Remembering : Probe;
}
