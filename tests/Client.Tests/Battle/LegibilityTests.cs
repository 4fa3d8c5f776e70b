using System.Numerics;
using Qingshi.Battle;
using Qingshi.Client.Battle;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;
using SkiaSharp;

namespace Qingshi.Client.Tests.Battle;

/// <summary>Whole fights, watched frame by frame: what happens in them can be seen.</summary>
public sealed class LegibilityTests : IDisposable
{
    readonly PlayWorld _game = PlayWorld.InCity();

    public void Dispose() => _game.Dispose();

    static FightLogic Logic => Fights.Instance.Logic;

    void Watch(int seed, Action<MatchUIView, FightField> look)
    {
        (Logic.Random, Logic.PVEAutoFight) = (new(seed), true);
        Assert.True(Fights.Instance.Start(seed % 2 == 0 ? SampleFights.Duel() : SampleFights.Stage()));
        _game.Until(() => Logic.State == FightState.Fight);
        var (view, field) = (_game.View<MatchUIView>(), NodeTree.Scene.GetBelow<FightField>()!);
        _game.Until(() =>
        {
            if (Logic.State == FightState.Fight) look(view, field);
            return Logic.HasFinished;
        }, patience: 200);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void No_text_covers_another_or_an_emblem_and_none_waits_long(int seed)
    {
        var (mostShown, mostEmblems, mostWaiting) = (0, 0, 0);
        FightUnitInfoView[]? infos = null;
        Watch(seed, (view, _) =>
        {
            var lanes = view.Pops.Lanes;
            List<SKRect> taken = [.. lanes.KeptClear];
            foreach (var text in lanes.Texts)
            {
                Assert.DoesNotContain(taken, SKRect.Inflate(text.Covers, -1, -1).IntersectsWith);
                taken.Add(text.Covers);
            }
            infos ??= [.. view.Info_obj.GetAll<FightUnitInfoView>()];
            (mostShown, mostEmblems) = (Math.Max(mostShown, lanes.Texts.Count), Math.Max(mostEmblems, lanes.KeptClear.Count));
            mostWaiting = Math.Max(mostWaiting, infos.Max(info => info.Waiting));
        });
        Assert.True(mostShown >= 10 && mostEmblems >= 4, "The fight is too quiet to show anything.");
        Assert.InRange(mostWaiting, 1, 7);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Who_stands_is_seldom_hidden_by_another(int seed)
    {
        var (standing, hidden) = (0, 0);
        Watch(seed, (_, field) =>
        {
            var bodies = Logic.AllFighters.Select(field.ViewOf).OfType<FightUnitView>().Where(body => body.Rests)
                .Select(body => Outline(field.CamMgrObj, body)).ToArray();
            standing += bodies.Length;
            hidden += bodies.Count(body => bodies.Any(other => other.Top < body.Top && Share(body, other) > .1f));
        });
        Assert.InRange((float)hidden / standing, 0, .03f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Drawn_near_the_fight_stays_in_the_picture(int seed)
    {
        CamMgr.UserLerp = 1;
        var (standing, lost) = (0, 0);
        Watch(seed, (_, field) =>
        {
            var bodies = Logic.AllFighters.Select(field.ViewOf).OfType<FightUnitView>().Where(body => body.IsStanding).ToArray();
            standing += bodies.Length;
            lost += bodies.Count(body => Math.Abs(field.CamMgrObj.ToScreen(body.Chest).X) > Display.Units.X / 2);
        });
        Assert.InRange((float)lost / standing, 0, .01f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Who_runs_to_a_focus_order_seldom_touches_another(int seed)
    {
        const float Body = 1.3f;
        var (running, through) = (0, 0);
        FightUnit? prey = null;
        Watch(seed, (_, field) =>
        {
            var rearmost = Logic.AllFighters.Where(unit => unit is { IsEnemy: true, IsDead: false }).MaxBy(unit => unit.CurPos.X);
            if (prey is not { IsDead: false } && rearmost != null) Logic.Focus(prey = rearmost);
            var bodies = Logic.AllFighters.Select(field.ViewOf).OfType<FightUnitView>().Where(body => body.IsStanding).ToArray();
            foreach (var runner in bodies.Where(body => !body.Rests))
            {
                running++;
                if (bodies.Any(other => other != runner && Vector3.Distance(other.Node.Position, runner.Node.Position) < Body)) through++;
            }
        });
        Assert.InRange((float)through / running, 0, .03f);
    }

    /// <summary>From the feet to the top of the head, and as wide as the shoulders or the horse.</summary>
    static SKRect Outline(CamMgr camera, FightUnitView body)
    {
        var half = Vector3.UnitX * (body.Unit.HorseId > 0 ? 1.1f : .65f);
        Vector2 left = camera.ToScreen(body.Node.Position - half), right = camera.ToScreen(body.Node.Position + half);
        return new(left.X, left.Y, right.X, camera.ToScreen(body.Top).Y);
    }

    static float Share(SKRect body, SKRect cover) =>
        SKRect.Intersect(body, cover) is var both ? both.Width * both.Height / (body.Width * body.Height) : 0;
}
