using System.Numerics;
using Qingshi.Art.Figures;
using Qingshi.Art.Models;
using Qingshi.Sheets;
using Xunit.Abstractions;

namespace Qingshi.Engine.Tests;

public sealed class FiguresTests(ITestOutputHelper output)
{
    static readonly FigureSpec s_soldier = new() { Name = "soldier", Weapon = Weapon.Sword };

    [Fact]
    public async Task Everybody_of_the_cast_is_built_within_his_budget()
    {
        Assert.True(Cast.All.Count > 130);
        await FigureBodies.Prepare(Cast.All, Detail.Crowd);
        foreach (var spec in Cast.All)
        {
            var mesh = new Figure(spec, Detail.Crowd).Mesh;
            int all = mesh.Triangles + mesh.OutlineTriangles, most = spec.Mounted ? 4600 : 3300;
            Assert.True(all > 700 && all < most, $"{spec.Name} has {mesh.Triangles} + {mesh.OutlineTriangles} triangles");
            Assert.True(mesh.High.Y is > 1.9f and < 5, $"{spec.Name} is {mesh.High.Y} tall");
        }
        var mixedUp = Cast.Heroes.GroupBy(hero => (hero.Head, hero.Weapon)).Where(group => group.Count() > 1);
        Assert.Empty(mixedUp.Select(group => string.Join(' ', group.Select(hero => hero.Name))));
    }

    [Fact]
    public void Who_is_unknown_gets_a_stand_in_and_horses_follow_their_riders_ids()
    {
        var rider = Cast.Heroes.First(hero => hero.Mounted);
        Assert.False(Cast.Find(rider.Id).Mounted);
        Assert.True(Cast.Find(rider.Id + 5) is { Riderless: true, Mounted: true });
        Assert.True(Cast.Find(rider.Name).Mounted);
        var nobody = Cast.Find(987654);
        Assert.Equal("987654", nobody.Name);
        Assert.True(new Figure(nobody, Detail.Crowd).Mesh.Triangles > 500);
    }

    [Fact]
    public void Mistakes_in_a_table_are_named_with_their_place()
    {
        var mistake = Assert.Throws<ContentException>(() => CastFile.Read("x", "name\tbuild\teyes\n甲\t1.1\tround\n乙\t1\tsquare\n"));
        Assert.Contains("line 3: eyes: “square”", mistake.Message);
    }

    [Fact]
    public void A_blow_strikes_once_ends_once_and_gives_way_to_rest()
    {
        var actor = new Actor(s_soldier);
        var heard = new List<string>();
        double second = 0;
        actor.Struck += name => heard.Add($"{name} strikes at {second:0.00}");
        actor.Ended += name => heard.Add($"{name} ends at {second:0.00}");
        actor.Speed = 2;
        actor.Play("Attack");
        for (; second < 1; second += 0.01) actor.Advance(0.01);
        Assert.Equal(2, heard.Count);
        Assert.Equal(actor.StrikeOf("Attack") / 2, At(heard[0]), 0.021);
        Assert.Equal(actor.LengthOf("Attack") / 2, At(heard[1]), 0.021);
        Assert.Equal("Idle", actor.Playing);

        static double At(string line) =>
            double.Parse(line[(line.LastIndexOf(' ') + 1)..], System.Globalization.CultureInfo.InvariantCulture);
    }

    [Fact]
    public void The_fallen_stay_down_the_marching_march_on_and_a_bow_ends_in_rest()
    {
        var actor = new Actor(s_soldier) { Moving = true };
        actor.Play("Hit");
        actor.Advance(1);
        Assert.Equal("Move", actor.Playing);
        actor.Moving = false;
        Assert.Equal("Guard", actor.Playing);
        actor.Play("CanBai");
        actor.Advance(5);
        Assert.Equal("DaiJi", actor.Playing);
        actor.Play("Die");
        actor.Advance(5);
        actor.Advance(5);
        Assert.Equal("Die", actor.Playing);
        Assert.True(actor.Progress >= 1);
        actor.Play("no such movement"); // somebody who only stands there
        actor.Advance(0.1);
    }

    [Fact]
    public void No_movement_tears_a_figure_apart_or_lets_its_feet_sink()
    {
        string[] cast = ["關羽", "諸葛亮", "趙雲", "黃忠", "貂蟬", "魏軍大盾"];
        foreach (var spec in cast.Select(Cast.Find))
        {
            var figure = new Figure(spec, Detail.Crowd);
            foreach (string name in Movements.Names)
            {
                var motion = Movements.Of(spec, name);
                for (double second = 0; second <= motion.Seconds; second += motion.Seconds / 16)
                {
                    figure.Take(motion.At(second));
                    foreach (var joint in figure.Placed.Joints.Span)
                        Assert.True(joint.GetDeterminant() is >= 0 and < 2, $"{spec.Name}, {name}, {second:0.00}");
                    float lowest = Lowest(figure);
                    Assert.True(lowest > -0.16f, $"{spec.Name}, {name}, {second:0.00}: {lowest:0.00} under the ground");
                }
            }
        }
    }

    [Theory]
    [InlineData(Movements.Move, 0.5)]
    [InlineData(Movements.Run, 0.25)]
    public void A_step_lasts_as_long_as_the_ground_passes(string gait, double standing)
    {
        var walk = Movements.Of(s_soldier, gait);
        double slid = 0;
        for (double second = 0.01; second < walk.Seconds * standing; second += 0.01)
            slid = Math.Max(slid, Math.Abs(walk.At(second - 0.01).LeftFoot.Z - walk.At(second).LeftFoot.Z - walk.Speed * 0.01));
        Assert.True(slid < 0.001, $"the standing foot slides {slid:0.0000} units in 10 ms");
        output.WriteLine($"{walk.Speed:0.00} units a second");
    }

    /// <summary>How deep the legs are; weapons and capes of the fallen may lie in the grass.</summary>
    static float Lowest(Figure figure)
    {
        float lowest = 9;
        var joints = figure.Placed.Joints.Span;
        foreach (var vertex in figure.Mesh.Vertices)
            if ((Joint)vertex.Traits.Z is >= Joint.RightLeg and <= Joint.LeftShin)
                lowest = Math.Min(lowest, Vector3.Transform(vertex.Place, joints[vertex.Traits.Z]).Y);
        return lowest;
    }
}
