using Qingshi.Art.Figures;
using Qingshi.Client.Core;
using Qingshi.Client.Login;
using Qingshi.Client.Tutorial;
using Qingshi.Client.UI;
using Qingshi.Engine.Nodes;
using Qingshi.Engine.UI;

namespace Qingshi.Client.Tests.Login;

/// <summary>Cut-scenes and the talks within them.</summary>
public sealed class StoryTests : IDisposable
{
    readonly GameWorld _game = new();
    readonly Heard _heard = new();

    static UIFace Face => UIFace.GetSingleton();

    [Fact]
    public void A_cut_scene_waits_for_its_talk_and_leaves_the_players_own_switches_alone()
    {
        _heard.To(EventConst.ONCLOSEMOVIE);
        SoundMgr.Instance.MuteSound = true;
        MovieCtrl.Open(new() { MovieId = 2102, PausePos = [0, 2], DialogId = [1, 1007] }, new MovieParam { MovieId = 2100 });
        _game.Driver.Wait(1.5);
        Assert.False(Face.GetCtrl(UIID.Dialog)!.IsOpen());
        Assert.True(SoundMgr.Instance.Hushed);
        Assert.Equal((false, true), (SoundMgr.Instance.MuteMusic, SoundMgr.Instance.MuteSound));
        _game.Driver.Wait(1);
        Assert.True(Face.GetCtrl(UIID.Dialog)!.IsOpen());
        string before = _game.View<MovieView>().words_txt.Text;
        _game.Driver.Wait(10);
        Assert.Equal(before, _game.View<MovieView>().words_txt.Text);

        Face.Close(UIID.Dialog);
        _game.Driver.Wait(4);
        Assert.NotEqual(before, _game.View<MovieView>().words_txt.Text);
        Assert.Empty(_heard.Names);
        _game.Driver.Click(_game.View<MovieView>().close_btn.Node);
        Assert.Equal([EventConst.ONCLOSEMOVIE], _heard.Names);
        Assert.False(SoundMgr.Instance.Hushed);
        Assert.True(SoundMgr.Instance.MuteSound);
        Assert.Equal("", _game.Failures);
    }

    [Theory, InlineData(2100), InlineData(2101), InlineData(2102)]
    public void A_film_has_a_sound_of_its_own_that_runs_pauses_and_ends_with_it(int film)
    {
        MovieCtrl.Open(new MovieParam { MovieId = film });
        _game.Driver.Wait(1);
        var player = _game.View<MovieView>().Node.GetBelow<FilmPlayer>()!;
        Assert.Equal(player.Clip!.Length, player.Sound.Clip!.Length, .02);
        player.Pause();
        _game.Driver.Wait(1);
        player.Play();
        _game.Driver.Wait(1);
        Assert.Equal(player.Time, player.Sound.Time, .1);
        _game.Driver.Click(_game.View<MovieView>().close_btn.Node);
        Assert.False(player.Sound.IsPlaying);
    }

    [Theory, InlineData(RoleSort.ManSecond), InlineData(RoleSort.WomanSecond)]
    public void A_new_players_look_shines_while_it_shows_itself_and_then_stands_in_its_own_colours(RoleSort look)
    {
        LoginSamples.CreateRole();
        _game.View<SelectPerView>().CutRole(look);
        var figure = NodeTree.Lasting.GetAll<FigureModel>().Single(figure => figure.Running && figure.Spec == Cast.Find((int)look));
        _game.Driver.Frames(2);
        Assert.True(figure.Flash > 0);
        _game.Driver.Wait(8);
        Assert.Equal(0, figure.Flash);
    }

    [Fact]
    public void Another_look_brings_another_name_but_not_for_one_that_was_typed()
    {
        LoginSamples.CreateRole();
        var view = _game.View<SelectPerView>();
        string offered = view.Import_input.Text;
        view.CutRole(RoleSort.WomanFirst);
        Assert.NotEqual(offered, view.Import_input.Text);
        view.Import_input.Text = "花木蘭";
        view.CutRole(RoleSort.WomanSecond);
        Assert.Equal("花木蘭", view.Import_input.Text);
    }

    [Fact]
    public void What_is_missing_does_not_stop_the_game()
    {
        _game.Expect("99999");
        _heard.To(EventConst.ONCLOSEMOVIE, EventConst.CLOSEDIALOGUE);
        MovieCtrl.Open(new MovieParam { MovieId = 99999 });
        _game.Driver.Wait(.1);
        UIDialogCtrl.Open(99999);
        _game.Driver.Wait(.1);
        Assert.Equal([EventConst.ONCLOSEMOVIE, EventConst.CLOSEDIALOGUE], _heard.Names);
        Assert.DoesNotContain(UIID.Movie, Face.OpenList);
        Assert.DoesNotContain(UIID.Dialog, Face.OpenList);
    }

    [Fact]
    public void Pictures_follow_each_other_at_their_seconds()
    {
        Sprite[] pictures = [.. Enumerable.Range(0, 3).Select(i => new Sprite(SkiaSharp.SKImage.Create(new(1, 1))) { Name = $"{i}" })];
        MovieCtrl.Open(new MovieParam { MovieId = 2100 });
        var view = _game.View<MovieView>();
        view.MovieTextures.Add(new([new(pictures[0], 1), new(pictures[1], 2), new(pictures[2], 3)]));
        view.PlayMovie([new MovieParam { UseMovieOrTexture = false, BackGroundId = 0 }]);
        for (int i = 0; i < 3; i++)
        {
            _game.Driver.Wait(i == 0 ? .5 : 1);
            Assert.Same(pictures[i], view.MovieImg.Sprite);
        }
        _game.Driver.Wait(1);
        Assert.DoesNotContain(UIID.Movie, Face.OpenList);
    }

    [Fact]
    public void A_line_is_typed_two_characters_at_a_time_and_a_click_completes_it()
    {
        UIDialogCtrl.Open(1006);
        var view = _game.View<UIDialogView>();
        _game.Driver.Frames(2);
        Assert.Equal("火從", view.word_txt.Text);
        Assert.False(view.left_obj.Active);
        _game.Driver.Click(view.click_btn.Node);
        Assert.EndsWith("一樣亮。", view.word_txt.Text);
        _game.Driver.Click(view.click_btn.Node);
        _game.Driver.Wait(.2);
        Assert.StartsWith("村裡", view.word_txt.Text);
        Assert.True(view.left_obj.Active);
    }

    [Fact]
    public void A_notice_leaves_the_names_of_those_who_talk_free()
    {
        UIDialogCtrl.Open(1006);
        CanvasView.Instance.AddNotice("陣容已保存。", 0);
        _game.Driver.Frames(2);
        Node notice = CanvasView.Instance.notice_pop, name = _game.View<UIDialogView>().rightname_txt.Node.Parent!;
        Assert.True(Edge(notice, 0) > Edge(name, 1));
        Face.Close(UIID.Dialog);
        Assert.True(Edge(notice, 0) < Edge(name, 1));

        static float Edge(Node node, float share) => node.WorldPosition.Y + (share - node.Box.Pivot.Y) * node.Box.Height;
    }

    public void Dispose() => _game.Dispose();
}
