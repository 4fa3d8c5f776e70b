using Qingshi.Art.Figures;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.Rendering;
using SkiaSharp;

namespace Qingshi.Client.Tests.UI;

/// <summary>A figure on its stand in a screen.</summary>
public sealed class FigureTests : IDisposable
{
    readonly GameWorld _game = new();
    readonly FigureStand _stand;
    readonly AnimatorPlayer _player;

    public FigureTests()
    {
        var place = new Node("stand", UISamples.Backdrop());
        place.Box.Fill();
        _stand = place.Add<FigureStand>();
        _stand.Show(Cast.Find(0));
        _player = _stand.Figure!.Node.Get<AnimatorPlayer>()!;
        _game.Driver.Frames(2);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void During_a_change_both_movements_are_known_and_then_the_new_one_alone()
    {
        _player.CrossFadeInFixedTime("Sit", duration: .5f);
        _game.Driver.Wait(.25);
        Assert.Equal((Movements.Idle, "Sit"), (_player.GetCurrentAnimatorStateInfo().Name, _player.GetNextAnimatorStateInfo()?.Name));
        Assert.Equal(.5, _player.GetAnimatorTransitionInfo()!.Value, tolerance: .1);
        _game.Driver.Wait(.3);
        Assert.Equal(("Sit", false), (_player.GetCurrentAnimatorStateInfo().Name, _player.IsInTransition()));
        Assert.Null(_player.GetNextAnimatorStateInfo());
    }

    [Theory]
    [InlineData(.05f, 1)]
    [InlineData(.95f, 0)]
    public void A_movement_begins_where_it_is_told_to_and_a_skipped_blow_never_lands(float share, int blows)
    {
        int struck = 0;
        _player.EAnimator.Actor.Struck += _ => struck++;
        _player.Play("Attack", share);
        var attack = _player.GetCurrentAnimatorStateInfo();
        Assert.Equal(share, attack.Progress, tolerance: .001);
        _game.Driver.Wait(attack.Seconds + 1);
        Assert.Equal((blows, Movements.Idle), (struck, _player.GetCurrentAnimatorStateInfo().Name));
    }

    [Fact]
    public void A_show_is_not_interrupted_and_gives_way_to_a_slow_rest()
    {
        _player.RandomPlay(reset: true);
        _game.Driver.Frames(5);
        var show = _player.GetCurrentAnimatorStateInfo();
        _player.RandomPlay(reset: true);
        Assert.Equal(show, _player.GetCurrentAnimatorStateInfo());
        _game.Driver.Wait(show.Seconds + 1);
        Assert.Equal((Movements.Idle, false), (_player.GetCurrentAnimatorStateInfo().Name, _player.IsPlaying));
        Assert.Equal(.5f, _player.GetFloat("Asp"));
    }

    [Fact]
    public void A_board_keeps_to_its_clear_mode_its_size_of_picture_and_its_far_end()
    {
        var board = _stand.Node.Get<UIBillboard>()!;
        board.BackgroundColor = SKColors.Blue;
        Assert.NotEqual(SKColors.Blue, Seen().Corner);

        board.ClearFlag = ClearMode.Colour;
        var sharp = Seen();
        Assert.Equal(SKColors.Blue, sharp.Corner);
        Assert.NotEqual(SKColors.Blue, sharp.Middle);

        (board.TexWidth, board.TexHeight) = (1, 1);
        var coarse = Seen();
        Assert.Equal(coarse.Corner, coarse.Middle);

        (board.TexWidth, board.TexHeight, board.Cam.Far) = (0, 0, 5);
        Assert.Equal(SKColors.Blue, Seen().Middle);
    }

    (SKColor Corner, SKColor Middle) Seen()
    {
        using var picture = _game.Driver.Render();
        using var pixels = SKBitmap.FromImage(picture);
        return (pixels.GetPixel(20, picture.Height - 20), pixels.GetPixel(picture.Width / 2, picture.Height / 2));
    }
}
