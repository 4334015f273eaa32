using System.Collections;

namespace Vellicor.Game;

/// <summary>Background music: the tracks are played one after another.</summary>
public sealed partial class SoundManager
{
    /// <summary>Seconds after the start of a track at which its length is read.</summary>
    const float TimeUntilLengthIsKnown = 5f;

    /// <summary>Seconds before the end of a track at which the next one is loaded.</summary>
    const float LoadAheadTime = 8f;

    static readonly string[] tracks = ["music_1", "music_2", "music_3", "music_4", "music_5", "music_6"];

    IVoice? currentTrack;
    /// <summary>The name of the track that was started last.</summary>
    string nameOfTrack = "";

    /// <summary>The routine that plays all tracks in turn.</summary>
    Routine? playingMusic;
    int nextTrackIndex;

    public void SetBGMVolume()
    {
        bgmVolume = GetVolume(eOptionType.BackgroundSoundOnOff, eOptionType.BackgroundSoundVolume);
        if (currentTrack is not null)
            currentTrack.Volume = bgmVolume;
    }

    /// <summary>Plays all tracks in turn, beginning with the next one. Does nothing if the player has switched off the music.</summary>
    public void PlayBGM()
    {
        StopBGM();
        if (GameOption.GetOptionValue(eOptionType.BackgroundSoundOnOff).ToBool())
            playingMusic = StartRoutine(coPlayMusic());
    }

    /// <summary>Plays a single track.</summary>
    /// <param name="startTime">Seconds of the track that are skipped.</param>
    public void PlayBGM(string bgmFile, float startTime = 0f)
    {
        StopBGM();
        IVoice? track = World.GetService<ISounds>().CreateVoice(bgmFile);
        if (track is not null)
            StartTrack(bgmFile, track, startTime);
    }

    public bool IsPlayingBGM(string partOfName) => currentTrack is { IsPlaying: true } && nameOfTrack.Contains(partOfName, StringComparison.Ordinal);

    /// <summary>False while the music of a defeat is playing, otherwise true. It is also true when no music is playing.</summary>
    public bool IsPlayingBGM() => !IsPlayingBGM("defeat");

    /// <summary>Stops the track that is playing. No other track follows.</summary>
    public void StopBGM()
    {
        playingMusic?.Stop();
        currentTrack?.Stop();
    }

    IEnumerator coPlayMusic()
    {
        (string nextName, IVoice? nextTrack) = LoadNextTrack();
        while (nextTrack is not null)
        {
            IVoice track = nextTrack;
            StartTrack(nextName, track, startTime: 0f);
            yield return Wait.Seconds(TimeUntilLengthIsKnown);

            float remainingSeconds = track.Length - TimeUntilLengthIsKnown;
            yield return Wait.Seconds(remainingSeconds - LoadAheadTime);
            (nextName, nextTrack) = LoadNextTrack();
            yield return Wait.Until(() => !track.IsPlaying);
        }
    }

    void StartTrack(string name, IVoice track, float startTime)
    {
        nameOfTrack = name;
        currentTrack = track;
        track.Volume = bgmVolume;
        track.Play(startTime);
    }

    (string Name, IVoice? Track) LoadNextTrack()
    {
        string name = tracks[nextTrackIndex];
        nextTrackIndex = (nextTrackIndex + 1) % tracks.Length;
        return (name, World.GetService<ISounds>().CreateVoice(name));
    }
}
