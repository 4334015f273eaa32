using Microsoft.Xna.Framework.Audio;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>
/// Makes the game's sounds heard: a few at a time, softer in a crowd, each blow a little different, the music quieter under a jingle.
/// Without a sound device all is silent.
/// </summary>
sealed class Mixer : ISounds
{
    const int MostAtOnce = 32;
    /// <summary>
    /// What happens in a fight must be heard above the music. All that starts within one moment shares this volume: nine who strike at once are
    /// no noise.
    /// </summary>
    const float FightVolume = 2f, Moment = 0.3f;
    /// <summary>Two seconds in bytes: enough to sound on while the game is held up.</summary>
    const int PieceLength = 2 * 44100 * 2 * sizeof(short);
    const float CutTime = 0.005f, MusicFadeTime = 0.4f, LastFadeTime = 0.3f;
    /// <summary>An effect that comes later than this no longer fits what is seen.</summary>
    const float LongestWait = 0.15f;
    const float MostPitchChange = 0.0426f, MostSoftening = 0.16f;    // 3 % in octaves, 1.5 dB
    const float RoomUnderJingle = 0.5f, RoomTakenIn = 0.1f, RoomGivenIn = 1f;
    const double TimeBetweenLooks = 2.0, TimeBetweenSearches = 10.0;

    readonly Dictionary<string, uint> takes = [];
    readonly List<MixerChannel> speakers = [];
    readonly List<(Voice Voice, float StartTime, double Since)> waiting = [];
    readonly Queue<double> starts = new();
    readonly byte[] piece = new byte[PieceLength];
    readonly Random chance = new(1);
    Task<bool> device;
    Task renewal = Task.CompletedTask;
    double time, nextLook;
    bool isLost;
    volatile bool isHopeless;
    float musicRoom = 1f;

    public Mixer() => device = Task.Run(OpenDevice);

    public IVoice? CreateVoice(string name)
    {
        if (SoundBook.GetSeconds(name) is not { } length)
            return null;
        uint take = takes.GetValueOrDefault(name);
        takes[name] = take + 1;
        var recording = new SynthesizedSound(name, take);
        // A track takes a second, and the first click comes when the game has its hands full. Other effects can wait until somebody strikes.
        if (SoundBook.GetKind(name) is SoundKind.Music or SoundKind.Signal)
            recording.StartSynthesis();
        return new Voice(this, recording, length);
    }

    public bool IsWaiting(Voice voice)
    {
        foreach (var entry in waiting)
            if (entry.Voice == voice)
                return true;
        return false;
    }

    public void Play(Voice voice, float startTime)
    {
        Stop(voice);
        voice.Recording.StartSynthesis();
        waiting.Add((voice, startTime, time));
        StartReady();
    }

    public void Stop(Voice voice)
    {
        for (int i = waiting.Count - 1; i >= 0; i--)
            if (waiting[i].Voice == voice)
                waiting.RemoveAt(i);
        if (voice.Channel is { } speaker)
            speaker.FadeOut(speaker.Sound!.Kind == SoundKind.Music ? MusicFadeTime : CutTime);
    }

    public void StopAll()
    {
        waiting.Clear();
        foreach (MixerChannel speaker in speakers)
            speaker.FadeOut(CutTime);
    }

    /// <summary>Lets all fade away, and returns when nothing is heard any more.</summary>
    public void FadeOutAndStop()
    {
        const uint frameTime = 10;
        waiting.Clear();
        foreach (MixerChannel speaker in speakers)
            speaker.FadeOut(LastFadeTime);
        while (speakers.Exists(speaker => speaker.Sound is not null))
        {
            Sdl.Delay(frameTime);
            UpdateSpeakers(frameTime / 1000f);
        }
    }

    public void Update(float seconds)
    {
        time += seconds;
        while (starts.Count > 0 && starts.Peek() < time - Moment)
            starts.Dequeue();
        LookAfterDevice();
        StartReady();
        bool hasJingle = false;
        foreach (MixerChannel speaker in speakers)
            hasJingle |= speaker.Sound?.Kind is SoundKind.Jingle or SoundKind.Fanfare;
        float step = (1f - RoomUnderJingle) * seconds;
        musicRoom = hasJingle ? MathF.Max(RoomUnderJingle, musicRoom - step / RoomTakenIn) : MathF.Min(1f, musicRoom + step / RoomGivenIn);
        UpdateSpeakers(seconds);
    }

    void UpdateSpeakers(float seconds)
    {
        foreach (MixerChannel speaker in speakers)
            speaker.Update(seconds, speaker.Sound?.Kind == SoundKind.Music ? musicRoom : 1f);
    }

    void LookAfterDevice()
    {
        if (time < nextLook || !renewal.IsCompleted || !device.IsCompleted || isHopeless)
            return;
        if (!device.GetAwaiter().GetResult())
        {
            if (nextLook == 0.0)
                Log.Info("The game is silent until there is a sound device.");
            nextLook = time + TimeBetweenSearches;
            device = Task.Run(OpenDevice);
            return;
        }
        nextLook = time + TimeBetweenLooks;
        isLost = SoundDevice.IsLost;
        if (SoundDevice.IsOutdated)
            renewal = Task.Run(SoundDevice.SwitchToDefaultDevice);
    }

    void StartReady()
    {
        if (!device.IsCompleted)
            return;
        for (int i = waiting.Count - 1; i >= 0; i--)
        {
            var (voice, startTime, since) = waiting[i];
            if (!voice.Recording.IsReady)
                continue;
            waiting.RemoveAt(i);
            if (device.GetAwaiter().GetResult() && (voice.Recording.Sound.Kind == SoundKind.Music || !isLost && time - since < LongestWait && voice.Volume > 0f))
                Start(voice, startTime);
        }
    }

    void Start(Voice voice, float startTime)
    {
        Sound sound = voice.Recording.Sound;
        float share = 1f, pitch = 0f;
        if (sound.Kind is SoundKind.Blow or SoundKind.Chime)
        {
            starts.Enqueue(time);
            share = FightVolume / MathF.Sqrt(starts.Count);
        }
        if (sound.Kind == SoundKind.Fanfare)
            share = FightVolume;
        if (sound.Kind == SoundKind.Blow)
        {
            share *= 1f - MostSoftening * chance.NextSingle();
            pitch = MostPitchChange * (2f * chance.NextSingle() - 1f);
        }
        MakeRoom(sound)?.Start(voice, time, startTime, share, pitch);
        // A steady game allocates so little that nobody would find out for hours that the track before is forgotten: 20 megabytes.
        if (sound.Kind == SoundKind.Music)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>When too many sound, the oldest of the same family gives way; if there is none, the new one isn't heard.</summary>
    MixerChannel? MakeRoom(Sound sound)
    {
        int heard = 0;
        MixerChannel? free = null, oldest = null;
        foreach (MixerChannel speaker in speakers)
        {
            if (speaker.Sound is null)
                free = speaker.Rate == sound.Rate ? speaker : free;
            heard += speaker.Voice is null ? 0 : 1;
            if (speaker.Voice is not null && speaker.Sound!.Family == sound.Family && !(speaker.StartedAt >= oldest?.StartedAt))
                oldest = speaker;
        }
        if (heard >= MostAtOnce && oldest is null)
            return null;
        if (heard >= MostAtOnce)
            oldest!.FadeOut(CutTime);
        return free ?? AddSpeaker(sound.Rate);
    }

    /// <summary>Null when the device has no more.</summary>
    MixerChannel? AddSpeaker(int rate)
    {
        try
        {
            var added = new MixerChannel(rate, piece);
            speakers.Add(added);
            return added;
        }
        catch (InstancePlayLimitException)
        {
            return null;
        }
    }

    /// <summary>False while there is none: headphones may come later.</summary>
    bool OpenDevice()
    {
        try
        {
            // MonoGame tries only once.
            if (!SoundDevice.HasDevice)
                return false;
            SoundEffect.Initialize();
            SoundDevice.WatchDevices();
            return true;
        }
        catch (Exception failure) when (failure is NoAudioHardwareException or DllNotFoundException)
        {
            isHopeless = true;
            Log.Info($"The game is silent: {failure.Message}");
            return false;
        }
    }
}
