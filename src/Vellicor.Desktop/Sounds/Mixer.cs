using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>
/// Plays the sounds of the game. It limits how many are heard at once, makes each blow sound a little different, and lowers the music during a
/// jingle. Without a sound device the game is silent.
/// </summary>
sealed partial class Mixer : ISounds
{
    const int MaxPlayingSounds = 32;

    /// <summary>
    /// Volume of the sounds of a fight, compared with the music. All that begin at the same time share it, so that nine blows at once aren't too
    /// loud.
    /// </summary>
    const float FightGain = 2f;

    const float FanfareGain = FightGain;

    /// <summary>Seconds within which sounds of a fight count as simultaneous.</summary>
    const float SimultaneousTime = 0.3f;

    /// <summary>Seconds in which an effect fades out when it is stopped.</summary>
    const float EffectFadeTime = 0.005f;

    /// <summary>Seconds in which the music fades out when it is stopped.</summary>
    const float MusicFadeTime = 0.4f;

    /// <summary>Seconds in which all sounds fade out when the program ends.</summary>
    const float ProgramEndFadeTime = 0.3f;

    /// <summary>
    /// If the sound of an effect isn't ready after this time, in seconds, the effect isn't played. It would be heard too late for what the player
    /// sees.
    /// </summary>
    const float MaxEffectDelay = 0.15f;

    /// <summary>The most by which the pitch of a blow changes, in octaves. It is a change of 3 %.</summary>
    const float MaxPitchChange = 0.0426f;

    /// <summary>The most by which a blow is softened, as a part of its volume. It is a change of 1.5 dB.</summary>
    const float MaxSoftening = 0.16f;

    /// <summary>Factor for the volume of the music while a jingle plays.</summary>
    const float MusicGainDuringJingle = 0.5f;

    /// <summary>Seconds in which the music becomes quieter when a jingle begins.</summary>
    const float MusicLoweringTime = 0.1f;

    /// <summary>Seconds in which the music returns to its usual volume after a jingle.</summary>
    const float MusicRaisingTime = 1f;

    /// <summary>
    /// Length in bytes of the blocks that channels pass on to the device: two seconds of stereo sound with 44,100 samples a second. This is enough to bridge
    /// even a very long frame.
    /// </summary>
    const int BlockLength = 2 * 44100 * 2 * sizeof(short);

    /// <summary>Number of variants that have been created of each sound.</summary>
    readonly Dictionary<string, uint> variantCounts = [];

    readonly List<MixerChannel> channels = [];
    readonly byte[] blockBuffer = new byte[BlockLength];
    readonly Random random = new(1);

    /// <summary>
    /// Ends a second after the program has started. Music is only synthesized after that, because it keeps a processor busy for a second. Otherwise the window
    /// and the title screen would appear later.
    /// </summary>
    readonly Task firstSecondOfProgram = Task.Delay(TimeSpan.FromSeconds(1));

    /// <summary>Voices that are to play as soon as their sound has been synthesized.</summary>
    readonly List<WaitingVoice> waitingVoices = [];

    /// <summary>When the latest sounds of a fight began, in seconds of the mixer's time.</summary>
    readonly Queue<double> latestFightSounds = new();

    /// <summary>The mixer's time: the length of all frames since the start, in seconds.</summary>
    double mixerTime;

    /// <summary>Factor for the volume of the music. It is 1 normally and lower during jingles.</summary>
    float musicGain = 1f;

    /// <param name="OffsetInSound">Seconds from the beginning of the sound at which playing starts.</param>
    /// <param name="RequestedAt">When the voice was told to play, in seconds of the mixer's time.</param>
    readonly record struct WaitingVoice(Voice Voice, float OffsetInSound, double RequestedAt);

    public IVoice? CreateVoice(string name)
    {
        if (SoundBook.GetSeconds(name) is not { } length)
            return null;

        uint variant = variantCounts.GetValueOrDefault(name);
        variantCounts[name] = variant + 1;
        var sound = new SynthesizedSound(() => SoundBook.TryRender(name, variant)!);

        // Music and signals, such as a click, are synthesized as early as possible: music takes a second, and signals must be heard at once when
        // they are played. Other effects are synthesized when they are first played.
        SoundKind? kind = SoundBook.GetKind(name);
        if (kind == SoundKind.Music)
            sound.StartSynthesisAfter(firstSecondOfProgram);
        else if (kind == SoundKind.Signal)
            sound.StartSynthesis();
        return new Voice(this, sound, length);
    }

    /// <summary>Whether a voice will play as soon as its sound has been synthesized.</summary>
    public bool IsWaiting(Voice voice)
    {
        foreach (WaitingVoice waiting in waitingVoices)
            if (waiting.Voice == voice)
                return true;
        return false;
    }

    public void Play(Voice voice, float offsetInSound)
    {
        Stop(voice);
        voice.SynthesizedSound.StartSynthesis();
        waitingVoices.Add(new WaitingVoice(voice, offsetInSound, RequestedAt: mixerTime));
        StartReadyVoices();
    }

    public void Stop(Voice voice)
    {
        for (int i = waitingVoices.Count - 1; i >= 0; i--)
            if (waitingVoices[i].Voice == voice)
                waitingVoices.RemoveAt(i);

        if (voice.Channel is { } channel)
        {
            bool isMusic = channel.Sound!.Kind == SoundKind.Music;
            channel.FadeOut(isMusic ? MusicFadeTime : EffectFadeTime);
        }
    }

    public void StopAll()
    {
        waitingVoices.Clear();
        foreach (MixerChannel channel in channels)
            channel.FadeOut(EffectFadeTime);
    }

    /// <summary>Lets all sounds fade out when the program ends, and returns when nothing is heard any more.</summary>
    public void FadeOutAndStop()
    {
        const uint frameMilliseconds = 10;
        waitingVoices.Clear();
        foreach (MixerChannel channel in channels)
            channel.FadeOut(ProgramEndFadeTime);
        while (channels.Exists(channel => channel.Sound is not null))
        {
            Sdl.Delay(frameMilliseconds);
            UpdateChannels(frameMilliseconds / 1000f);
        }
    }

    /// <summary>Called in each frame. Starts sounds that are ready, fades music and sounds in or out, and changes the sound device if necessary.</summary>
    public void Update(float frameTime)
    {
        mixerTime += frameTime;
        RemoveOldFightSounds();
        ConnectDeviceIfNeeded();
        StartReadyVoices();
        UpdateMusicGain(frameTime);
        UpdateChannels(frameTime);
    }

    void RemoveOldFightSounds()
    {
        while (latestFightSounds.Count > 0 && latestFightSounds.Peek() < mixerTime - SimultaneousTime)
            latestFightSounds.Dequeue();
    }

    void UpdateMusicGain(float frameTime)
    {
        bool isJinglePlaying = false;
        foreach (MixerChannel channel in channels)
            isJinglePlaying |= channel.Sound?.Kind is SoundKind.Jingle or SoundKind.Fanfare;

        const float fullChange = 1f - MusicGainDuringJingle;
        if (isJinglePlaying)
            musicGain = MathF.Max(MusicGainDuringJingle, musicGain - fullChange * frameTime / MusicLoweringTime);
        else
            musicGain = MathF.Min(1f, musicGain + fullChange * frameTime / MusicRaisingTime);
    }

    void UpdateChannels(float frameTime)
    {
        foreach (MixerChannel channel in channels)
        {
            bool isMusic = channel.Sound?.Kind == SoundKind.Music;
            channel.Update(frameTime, isMusic ? musicGain : 1f);
        }
    }

    void StartReadyVoices()
    {
        if (!deviceOpening.IsCompleted)
            return;
        for (int i = waitingVoices.Count - 1; i >= 0; i--)
        {
            WaitingVoice waiting = waitingVoices[i];
            if (!waiting.Voice.SynthesizedSound.IsReady)
                continue;
            waitingVoices.RemoveAt(i);
            if (HasDevice && CanStillBePlayed(waiting))
                Start(waiting.Voice, waiting.OffsetInSound);
        }
    }

    /// <summary>Whether a sound is still wanted. Music always is, but an effect must be audible and not too late.</summary>
    bool CanStillBePlayed(WaitingVoice waiting)
    {
        if (waiting.Voice.SynthesizedSound.Sound.Kind == SoundKind.Music)
            return true;
        bool isAudible = !isDeviceLost && waiting.Voice.Volume > 0f;
        return isAudible && mixerTime - waiting.RequestedAt < MaxEffectDelay;
    }

    void Start(Voice voice, float offsetInSound)
    {
        Sound sound = voice.SynthesizedSound.Sound;
        float pitchChange = 0f;
        float gain = sound.Kind switch
        {
            SoundKind.Blow or SoundKind.Chime => AddFightSoundAndGetGain(),
            SoundKind.Fanfare => FanfareGain,
            _ => 1f,
        };
        if (sound.Kind == SoundKind.Blow)
        {
            gain *= 1f - MaxSoftening * random.NextSingle();
            float randomDirection = 2f * random.NextSingle() - 1f;    // from -1 to 1
            pitchChange = MaxPitchChange * randomDirection;
        }
        FindChannel(sound)?.Start(voice, mixerTime, offsetInSound, gain, pitchChange);

        if (sound.Kind == SoundKind.Music)
            FreePreviousMusic();
    }

    /// <summary>The volume of a fight sound that begins now. The more of them begin at the same time, the quieter is each.</summary>
    float AddFightSoundAndGetGain()
    {
        latestFightSounds.Enqueue(mixerTime);
        return FightGain / MathF.Sqrt(latestFightSounds.Count);
    }

    /// <summary>
    /// Frees the 20 megabytes of the previous piece of music. By itself the runtime might keep them for hours, because a running game hardly allocates
    /// any memory.
    /// </summary>
    static void FreePreviousMusic() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    /// <summary>
    /// Finds a channel for a new sound. If too many sounds are playing, the oldest one of the same family is ended, for example of all shots or all
    /// fanfares. If none of them belongs to this family, returns null, and the new sound isn't played.
    /// </summary>
    MixerChannel? FindChannel(Sound sound)
    {
        int playingCount = 0;
        MixerChannel? freeChannel = null;
        MixerChannel? oldestOfFamily = null;
        foreach (MixerChannel channel in channels)
        {
            bool isFree = channel.Sound is null;
            if (isFree && channel.SampleRate == sound.Rate)
                freeChannel = channel;
            bool isPlaying = channel.Voice is not null;
            if (!isPlaying)
                continue;

            playingCount++;
            bool isSameFamily = channel.Sound!.Family == sound.Family;
            bool isOldest = oldestOfFamily is null || channel.StartedAt < oldestOfFamily.StartedAt;
            if (isSameFamily && isOldest)
                oldestOfFamily = channel;
        }

        bool mustEndAnother = playingCount >= MaxPlayingSounds;
        if (mustEndAnother)
        {
            if (oldestOfFamily is null)
                return null;
            oldestOfFamily.FadeOut(EffectFadeTime);
        }
        return freeChannel ?? AddChannel(sound.Rate);
    }

    /// <summary>Adds a channel, or returns null if the device can't play any more sounds at once.</summary>
    MixerChannel? AddChannel(int sampleRate)
    {
        ISoundOutput? output = device.TryCreateOutput(sampleRate);
        if (output is null)
            return null;
        var channel = new MixerChannel(output, sampleRate, blockBuffer);
        channels.Add(channel);
        return channel;
    }
}
