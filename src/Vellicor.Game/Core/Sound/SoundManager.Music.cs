using System.Collections;

namespace Vellicor.Game;

/// <summary>Six tracks follow one another, each to its end.</summary>
public sealed partial class SoundManager
{
    /// <summary>A track is made within this time. Who asks for its length before then waits for it.</summary>
    const float MakingTime = 5f;

    /// <summary>The next track is made while so many seconds of the current one are left.</summary>
    const float TimeAhead = 20f;

    static readonly string[] tracks = ["music_1", "music_2", "music_3", "music_4", "music_5", "music_6"];

    IVoice? bgm;
    Routine? playingMusic;
    int currentPlayBGMIndex;

    public void SetBGMVolume()
    {
        bgmVolume = VolumeOf(eOptionType.BackgroundSoundOnOff, eOptionType.BackgroundSoundVolume);
        if (bgm is not null)
            bgm.Volume = bgmVolume;
    }

    /// <summary>Goes on with the next track, if the player wants music.</summary>
    public void PlayBGM()
    {
        StopBGM();
        if (GameOption.GetOptionValue(eOptionType.BackgroundSoundOnOff).ToBool())
            playingMusic = Run(coPlayMusic());
    }

    public void StopBGM()
    {
        playingMusic?.Stop();
        bgm?.Stop();
    }

    IEnumerator coPlayMusic()
    {
        IVoice? next = TakeTrack();
        while (next is not null)
        {
            IVoice track = bgm = next;
            track.Volume = bgmVolume;
            track.Play();
            yield return Wait.Seconds(MakingTime);
            yield return Wait.Seconds(track.Length - MakingTime - TimeAhead);
            next = TakeTrack();
            yield return Wait.Until(() => !track.IsPlaying);
        }
    }

    IVoice? TakeTrack()
    {
        string name = tracks[currentPlayBGMIndex];
        currentPlayBGMIndex = (currentPlayBGMIndex + 1) % tracks.Length;
        return World.Service<ISounds>().Voice(name);
    }
}
