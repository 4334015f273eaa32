using System.Collections;

namespace Vellicor.Game;

/// <summary>Six tracks follow one another, each to its end.</summary>
public sealed partial class SoundManager
{
    /// <summary>A track is made within this time. Whoever asks for its length before then waits for it.</summary>
    const float SynthesisTime = 5f;

    /// <summary>The next track is made while so many seconds of the current one are left.</summary>
    const float LoadAheadTime = 8f;

    static readonly string[] tracks = ["music_1", "music_2", "music_3", "music_4", "music_5", "music_6"];

    IVoice? bgm;
    string bgmPath = "";
    Routine? playingMusic;
    int currentPlayBGMIndex;

    public void SetBGMVolume()
    {
        bgmVolume = GetVolume(eOptionType.BackgroundSoundOnOff, eOptionType.BackgroundSoundVolume);
        if (bgm is not null)
            bgm.Volume = bgmVolume;
    }

    /// <summary>Goes on with the next track, if the player wants music.</summary>
    public void PlayBGM()
    {
        StopBGM();
        if (GameOption.GetOptionValue(eOptionType.BackgroundSoundOnOff).ToBool())
            playingMusic = StartRoutine(coPlayMusic());
    }

    /// <summary>Plays one track, and none after it.</summary>
    public void PlayBGM(string bgmFile, float startTime = 0f)
    {
        StopBGM();
        if (World.GetService<ISounds>().CreateVoice(bgmFile) is { } track)
            StartTrack(bgmFile, track, startTime);
    }

    /// <param name="bgmName">A part of the track's name will do.</param>
    public bool IsPlayingBGM(string bgmName) => bgm is { IsPlaying: true } && bgmPath.Contains(bgmName, StringComparison.Ordinal);

    /// <summary>Also true in silence; only the music of a defeat doesn't count.</summary>
    public bool IsPlayingBGM() => !IsPlayingBGM("defeat");

    public void StopBGM()
    {
        playingMusic?.Stop();
        bgm?.Stop();
    }

    IEnumerator coPlayMusic()
    {
        (string name, IVoice? next) = LoadNextTrack();
        while (next is { } track)
        {
            StartTrack(name, track, startTime: 0f);
            yield return Wait.Seconds(SynthesisTime);
            yield return Wait.Seconds(track.Length - SynthesisTime - LoadAheadTime);
            (name, next) = LoadNextTrack();
            yield return Wait.Until(() => !track.IsPlaying);
        }
    }

    void StartTrack(string name, IVoice track, float startTime)
    {
        (bgmPath, bgm) = (name, track);
        track.Volume = bgmVolume;
        track.Play(startTime);
    }

    (string Name, IVoice? Track) LoadNextTrack()
    {
        string name = tracks[currentPlayBGMIndex];
        currentPlayBGMIndex = (currentPlayBGMIndex + 1) % tracks.Length;
        return (name, World.GetService<ISounds>().CreateVoice(name));
    }
}
