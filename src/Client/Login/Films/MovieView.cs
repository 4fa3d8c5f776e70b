using Qingshi.Client.Tutorial;
using Qingshi.Engine.Sound;

namespace Qingshi.Client.Login;

/// <summary>The screen of the cut-scenes: a film or a row of pictures, its words, and music of its own.</summary>
public sealed class MovieView : MovieViewBase
{
    const float MusicVolume = .5f;

    FilmPlayer _film = null!;
    SoundSource _audio = null!;
    List<MovieParam> _mvs = [];
    int movieIdx, _frameIdx;
    float _acculateTime;
    bool play;

    public List<MovieTextureList> MovieTextures { get; set; } = [];

    MovieParam? Now => movieIdx < _mvs.Count ? _mvs[movieIdx] : null;

    public override void OnCreate()
    {
        _film = Movie.Add(new FilmPlayer { Sound = Movie.Add(new SoundSource { Volume = MusicVolume }) });
        (_film.Prepared, _film.Ended) = (onPrepared, onStop);
        _audio = Movie.Add(new SoundSource { Loop = true, Volume = MusicVolume });
    }

    /// <summary>A list with a missing film doesn't begin; the screen closes, so that the game goes on.</summary>
    public void PlayMovie(List<MovieParam> mvs)
    {
        (_mvs, movieIdx) = (mvs, 0);
        if (mvs.Find(mv => mv.UseMovieOrTexture && FilmOf(mv) == null) is { } missing)
        {
            Log.Error($"Play movie failed, no such movie res {missing.MovieId}");
            movieIdx = mvs.Count;
        }
        SoundMgr.Instance.Hushed = true;
        if (SceneMgr.Instance.Main is { } camera) camera.IsOn = false;
        if (Now == null) After(0, OnMovieOver); // the screen is still opening
        else playMovie();
    }

    static Film? FilmOf(MovieParam mv) => ResourceMgr.Instance.LoadVideo(mv.MovieId)?.Get<FilmClip>()?.Film;

    void playMovie()
    {
        var mv = Now!;
        (_acculateTime, _frameIdx, play) = (0, 0, true);
        close_btn.Node.Active = mv.ShowClose;
        _audio.Mute = _film.Sound.Mute = SoundMgr.Instance.MuteMusic;
        if (mv.MusicId == 0) _audio.Clip = null;
        else if (ResourceMgr.Instance.LoadSound(mv.MusicId) is { } music) _audio.Clip ??= music;
        else Log.Error($"Play movie bgm failed, invalid music id {mv.MusicId}");
        MovieImg.Node.Active = !mv.UseMovieOrTexture;
        if (mv.UseMovieOrTexture)
        {
            (_film.Clip, _film.Sound.Clip) = (FilmOf(mv), ResourceMgr.Instance.LoadSound(mv.MovieId));
            _film.Prepare();
            return;
        }
        MovieImg.Sprite = MovieTextures[mv.BackGroundId].Frames[0].Texture;
        onPrepared();
    }

    void onPrepared()
    {
        show_obj.Active = false;
        if (_film.Clip != null) _film.Play();
        if (_audio.Clip == null) _audio.Stop();
        else if (!_audio.IsPlaying) _audio.Play();
    }

    protected override void Frame()
    {
        (words_txt.Text, dark_cr.Alpha, embers.Active) = (_film.Words, 1 - _film.Brightness, _film.Burns);
        if (!play || Now is not { } mv) return;
        double time = mv.UseMovieOrTexture ? _film.Time : _acculateTime;
        for (int i = 0; i < mv.PausePos.Count; i++)
        {
            if (mv.PausePos[i] <= 0 || time < mv.PausePos[i]) continue;
            (mv.PausePos[i], play) = (0, false);
            _film.Pause();
            UIDialogCtrl.Open(mv.DialogId[i]);
            return;
        }
        if (!mv.UseMovieOrTexture) ShowPictures(MovieTextures[mv.BackGroundId].Frames);
    }

    void ShowPictures(List<MovieTexturePair> frames)
    {
        _acculateTime += Clock.Delta;
        if (_acculateTime < frames[_frameIdx].Time) return;
        if (++_frameIdx < frames.Count) MovieImg.Sprite = frames[_frameIdx].Texture;
        else onStop();
    }

    /// <summary>Goes on where a dialogue interrupted it.</summary>
    public void OnDialogOver()
    {
        if (Now == null) return;
        play = true;
        _film.Play();
    }

    void onStop()
    {
        _film.Stop();
        movieIdx++;
        if (Now != null) playMovie();
        else OnMovieOver();
    }

    /// <summary>The list is over, or the player doesn't want to see more of it.</summary>
    public void OnMovieOver()
    {
        if (!play && Now != null) UIFace.GetSingleton().Close(UIID.Dialog); // the one that it waits for
        UIFace.GetSingleton().Close(UIID.Movie);
    }

    /// <summary>Whatever closed the screen: the game's own sounds come back.</summary>
    public void End()
    {
        (movieIdx, play) = (_mvs.Count, false);
        _film.Stop();
        _audio.Stop();
        SoundMgr.Instance.Hushed = false;
        if (SceneMgr.Instance.Main is { } camera) camera.IsOn = true;
    }
}
