using Qingshi.Engine.Sound;

namespace Qingshi.Client.Core;

/// <summary>Plays music and effects by the ids of the sound table, with a switch for each that the machine remembers.</summary>
public sealed class SoundMgr : Singleton<SoundMgr>, IUpdate
{
    const float MusicVolume = 0.5f, SameMoment = 0.05f;
    const string MusicSwitch = "MuteMusic", SoundSwitch = "MuteSound";

    readonly List<SoundObj> _soundList = [];
    bool _muteMusic, _muteSound;

    public SoundMgr()
    {
        ProcessCtrl.Instance.AddUpdate(this);
        (_muteMusic, _muteSound) = (MuteMusic, MuteSound);
    }

    public bool MuteMusic
    {
        get => _muteMusic = Preferences.GetInt(MusicSwitch) != 0;
        set => Switch(ref _muteMusic, value, MusicSwitch, EventConst.ONMUSICMUTE, music: true);
    }

    public bool MuteSound
    {
        get => _muteSound = Preferences.GetInt(SoundSwitch) != 0;
        set => Switch(ref _muteSound, value, SoundSwitch, EventConst.ONSOUNDMUTE, music: false);
    }

    /// <summary>Silences everything for a while, whatever the player has chosen; what he has chosen stays.</summary>
    public bool Hushed
    {
        get;
        set
        {
            field = value;
            foreach (var sound in _soundList) sound.SetMute(Muted(sound.MusicOrSound));
        }
    }

    bool Muted(bool music) => Hushed || (music ? MuteMusic : MuteSound);

    void Switch(ref bool known, bool value, string preference, string changed, bool music)
    {
        if (known == value) return;
        known = value;
        Preferences.Set(preference, value ? 1 : 0);
        ZEventSystem.Dispatch(changed, value);
        foreach (var sound in _soundList)
            if (sound.MusicOrSound == music) sound.SetMute(Muted(music));
    }

    /// <summary>Repeats until it is stopped.</summary>
    public void PlayMusic(int id) => Play(id, true, true, MusicVolume);

    public void PlaySound(int id, bool loop = false, float volumn = 1) => Play(id, false, loop, volumn);

    /// <summary>For what many do in the same moment: a sound that has only just begun is not laid over itself.</summary>
    public void PlayOnce(int id, float volume = 1)
    {
        foreach (var sound in _soundList)
            if (sound.IsUsing && sound.Id == id && sound.AccTime < SameMoment) return;
        PlaySound(id, false, volume);
    }

    void Play(int id, bool music, bool loop, float volume)
    {
        if (ResourceMgr.Instance.LoadSound(id) is not { } clip) return;
        var sound = _soundList.Find(s => !s.IsUsing);
        if (sound == null) _soundList.Add(sound = new());
        sound.Id = id;
        sound.Audio.Volume = volume;
        sound.Play(clip, music, loop, Muted(music));
    }

    public void Stop(int id)
    {
        foreach (var sound in _soundList)
            if (sound.IsUsing && sound.Id == id) sound.Stop();
    }

    public void Update()
    {
        foreach (var sound in _soundList)
            if (sound.IsUsing) sound.Update(Clock.Delta);
    }

    /// <summary>Forgets the players, which go with their scene.</summary>
    public void Clear() => _soundList.Clear();
}

/// <summary>A player that is used again and again. Its source belongs to the scene in which it was made.</summary>
public sealed class SoundObj
{
    public readonly SoundSource Audio = new Node("sound_obj", NodeTree.Scene).Add<SoundSource>();

    public int Id;
    public bool IsUsing { get; private set; }
    public bool MusicOrSound { get; private set; }
    public bool Loop { get; private set; }
    public bool IsPause { get; private set; }

    /// <summary>Seconds until a sound that doesn't repeat frees its player: twice its own length.</summary>
    public float Length { get; private set; }

    public float AccTime { get; private set; }

    public void Play(SoundClip clip, bool musicOrSound, bool loop, bool muted)
    {
        if (!Audio.Exists()) return;
        (IsUsing, MusicOrSound, Loop, IsPause, AccTime, Length) = (true, musicOrSound, loop, false, 0, 2 * clip.Length);
        (Audio.Clip, Audio.Loop, Audio.Mute) = (clip, loop, muted);
        Audio.Play();
    }

    public void Stop()
    {
        if (!Audio.Exists()) return;
        Audio.Stop();
        IsUsing = false;
    }

    public void Update(float delta)
    {
        if (IsPause || Loop) return;
        AccTime += delta;
        if (Length <= AccTime) Stop();
    }

    public void SetMute(bool muted)
    {
        if (Audio.Exists()) Audio.Mute = muted;
    }

    public void PauseAudio(bool pause)
    {
        if (pause == IsPause) return;
        IsPause = pause;
        if (pause) Audio.Pause();
        else Audio.Resume();
    }
}
