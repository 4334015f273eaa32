using Vellicor.Art;

namespace Vellicor.Desktop;

public sealed class MixerTests
{
    const int SampleRate = 44100;
    const float FrameTime = 1f / 60f;

    readonly SilentDevice device = new();

    /// <summary>Created at its first use, so that a test can change the device before.</summary>
    Mixer Mixer => field ??= new Mixer(device);

    static Sound CreateSound(SoundKind kind, string family = "family") => new(kind, family, new short[] { 1000, 1000 }, Channels: 1, SampleRate);

    Voice CreateVoice(SoundKind kind, string family = "family") => CreateVoice(CreateSound(kind, family));

    Voice CreateVoice(Sound sound) => new(Mixer, new SynthesizedSound(() => sound), length: 1f);

    /// <summary>Plays a sound, and waits until it has been synthesized, while no time passes for the mixer.</summary>
    /// <returns>What the device plays, or null if the mixer has refused the sound.</returns>
    SilentDevice.Output? Play(Voice voice, float startTime = 0f)
    {
        SilentDevice.Output[] otherSounds = [.. device.Outputs.Where(output => output.IsPlaying)];
        voice.Play(startTime);
        WaitUntilSynthesized(voice);
        return device.Outputs.Except(otherSounds).SingleOrDefault(output => output.IsPlaying);
    }

    void WaitUntilSynthesized(Voice voice)
    {
        while (Mixer.IsWaiting(voice))
        {
            Thread.Yield();
            Mixer.Update(0f);
        }
    }

    void Advance(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += FrameTime)
        {
            Mixer.Update(FrameTime);
            while (Mixer.IsDeviceChanging)
                Thread.Yield();
        }
    }

    [Theory]
    // position         left   right
    [InlineData(0f,     1000,  1000)]
    [InlineData(-0.3f,  1000,   700)]
    [InlineData(1f,        0,  1000)]
    public void A_sound_comes_from_its_side(float pan, short expectedLeft, short expectedRight)
    {
        Voice voice = CreateVoice(SoundKind.Signal);
        voice.Pan = pan;
        Assert.Equal([expectedLeft, expectedRight], Play(voice)!.Samples.Take(2));
    }

    /// <summary>The whole sound of a fight is as loud as one blow, while the answer to a click stays as it is.</summary>
    [Theory]
    //                              alone  as the fourth at the same time
    [InlineData(SoundKind.Music,    0.3f,  0.3f)]
    [InlineData(SoundKind.Signal,   0.3f,  0.3f)]
    [InlineData(SoundKind.Fanfare,  0.6f,  0.6f)]
    [InlineData(SoundKind.Chime,    0.6f,  0.3f)]
    [InlineData(SoundKind.Blow,     0.6f,  0.3f)]
    public void Sounds_of_a_fight_that_begin_at_the_same_time_share_their_volume(SoundKind kind, float volumeAlone, float volumeAmongFour)
    {
        AssertVolume(volumeAlone);
        Advance(seconds: 1f);
        for (int i = 0; i < 3; i++)
            Play(CreateVoice(SoundKind.Chime));
        AssertVolume(volumeAmongFour);

        void AssertVolume(float expectedVolume)
        {
            Voice voice = CreateVoice(kind);
            voice.Volume = 0.3f;
            SilentDevice.Output output = Play(voice)!;

            // Only blows have a different pitch each time. All others must fit the music.
            Assert.Equal(kind == SoundKind.Blow, output.Pitch != 0f);

            // Some blows are a little softer than others.
            float softestVolume = kind == SoundKind.Blow ? 0.84f * expectedVolume : expectedVolume;
            const float rounding = 0.0001f;
            Assert.InRange(output.Volume, softestVolume - rounding, expectedVolume + rounding);
        }
    }

    [Theory]
    [InlineData(SoundKind.Jingle)]
    [InlineData(SoundKind.Fanfare)]
    public void The_music_is_softer_during_a_jingle_and_as_loud_as_before_after_it(SoundKind kind)
    {
        SilentDevice.Output music = Play(CreateVoice(SoundKind.Music))!;
        Advance(seconds: 1f);
        Assert.Equal(1f, music.Volume);

        SilentDevice.Output jingle = Play(CreateVoice(kind))!;
        Advance(seconds: 1f);
        Assert.Equal((0.5f, 1f), (music.Volume, jingle.Volume));

        jingle.PendingBlockCount = 0;
        Advance(seconds: 0.5f);
        Assert.InRange(music.Volume, 0.7f, 0.8f);
        Advance(seconds: 1f);
        Assert.Equal(1f, music.Volume);
    }

    [Fact]
    public void Too_many_sounds_end_the_oldest_one_of_their_family()
    {
        const int maxPlayingSounds = 32;
        Voice music = CreateVoice(SoundKind.Music, "music");
        Voice oldestShot = CreateVoice(SoundKind.Blow, "shots");
        Play(music);
        Play(oldestShot);
        for (int i = 2; i < maxPlayingSounds; i++)
        {
            Advance(FrameTime);
            Assert.NotNull(Play(CreateVoice(SoundKind.Blow, "shots")));
        }

        Assert.Null(Play(CreateVoice(SoundKind.Blow, "swords")));
        Assert.True(oldestShot.IsPlaying);
        Assert.NotNull(Play(CreateVoice(SoundKind.Blow, "shots")));
        Assert.Equal((false, true), (oldestShot.IsPlaying, music.IsPlaying));
    }

    /// <summary>An effect that is heard late doesn't belong to what the player sees. Music takes a second, and is played whenever it is ready.</summary>
    [Theory]
    [InlineData(SoundKind.Blow, 0.1f, true)]
    [InlineData(SoundKind.Blow, 0.2f, false)]
    [InlineData(SoundKind.Music, 5f, true)]
    public void An_effect_that_is_ready_too_late_is_not_played(SoundKind kind, float delay, bool isPlayed)
    {
        using var isReady = new ManualResetEventSlim();
        var voice = new Voice(Mixer, new SynthesizedSound(() =>
        {
            isReady.Wait();
            return CreateSound(kind);
        }), length: 1f);
        voice.Play();
        Advance(delay);
        Assert.True(voice.IsPlaying);
        isReady.Set();
        WaitUntilSynthesized(voice);
        Assert.Equal((isPlayed, isPlayed), (voice.IsPlaying, device.Outputs.Any(output => output.IsPlaying)));
    }

    [Fact]
    public void A_change_of_the_volume_is_heard_at_once_and_a_stopped_sound_fades_out()
    {
        Voice music = CreateVoice(SoundKind.Music);
        SilentDevice.Output output = Play(music)!;
        music.Volume = 0.4f;
        Advance(FrameTime);
        Assert.Equal(0.4f, output.Volume);

        music.Stop();
        Assert.False(music.IsPlaying);
        Advance(seconds: 0.2f);
        Assert.InRange(output.Volume, 0.1f, 0.3f);
        Advance(seconds: 0.4f);
        Assert.False(output.IsPlaying);
    }

    /// <summary>The device gets a long sound in blocks of two seconds.</summary>
    [Fact]
    public void A_long_sound_is_played_from_the_chosen_position_to_its_end()
    {
        const int seconds = 10;
        const int firstSecond = 1;
        const int maxBlocks = seconds;
        short[] samples = [.. Enumerable.Range(0, 2 * seconds * SampleRate).Select(index => (short)index)];
        Voice voice = CreateVoice(new Sound(SoundKind.Music, "music", samples, Channels: 2, SampleRate));
        SilentDevice.Output output = Play(voice, startTime: firstSecond)!;
        var heard = new List<short>();
        for (int block = 0; voice.IsPlaying && block < maxBlocks; block++)
        {
            heard = [.. output.Samples];
            output.PendingBlockCount--;
            Mixer.Update(FrameTime);
        }
        Assert.Equal(samples.AsSpan(2 * firstSecond * SampleRate), heard.ToArray().AsSpan());
    }

    [Fact]
    public void The_game_is_heard_when_a_sound_device_is_connected_later()
    {
        const float searchInterval = 10f;
        device.IsConnected = false;
        Assert.Null(Play(CreateVoice(SoundKind.Signal)));
        Advance(seconds: 5f);
        device.IsConnected = true;
        Advance(searchInterval);
        Assert.NotNull(Play(CreateVoice(SoundKind.Signal)));
    }

    [Fact]
    public void Without_a_sound_library_the_game_is_silent()
    {
        device.Failure = new DllNotFoundException("no sound library");
        Assert.Null(Play(CreateVoice(SoundKind.Signal)));
        Advance(seconds: 20f);
        Assert.Null(Play(CreateVoice(SoundKind.Music)));
    }

    /// <summary>When headphones are pulled out, the music goes on with the next device. Effects would then be heard too late.</summary>
    [Fact]
    public void While_the_sound_device_is_lost_only_music_can_begin()
    {
        const float checkInterval = 2f;
        Assert.NotNull(Play(CreateVoice(SoundKind.Signal)));
        device.IsConnected = false;
        device.IsLost = true;
        Advance(checkInterval);
        Assert.Null(Play(CreateVoice(SoundKind.Signal)));
        Assert.NotNull(Play(CreateVoice(SoundKind.Music)));

        device.IsConnected = true;
        Advance(2f * checkInterval);
        Assert.False(device.IsLost);
        Assert.NotNull(Play(CreateVoice(SoundKind.Signal)));
    }
}
