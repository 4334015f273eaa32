/*
 * Tests how the mixer starts, blends, limits and ends sounds, on a silent device whose outputs can
 * be inspected. xUnit creates a new instance for each test, so device and mixer are never shared
 * between tests. Play starts a voice and waits for its synthesis without letting time pass, while
 * Advance runs the mixer in frames of 1/60 second. A test that needs a missing or broken device
 * must set that up before it first touches Mixer.
 */
using Vellicor.Art;

namespace Vellicor.Desktop;

public sealed class MixerTests
{
    const int SampleRate = 44100;
    const float FrameTime = 1f / 60f;

    readonly SilentDevice device = new();

    /// <summary>Created at its first use, so that a test can change the device before.</summary>
    Mixer Mixer => field ??= new Mixer(device);

    /// <summary>
    /// Two equal mono samples are enough, because the tests look at the volume, pitch and state of
    /// an output rather than at its length.
    /// </summary>
    static Sound CreateSound(SoundKind kind, string family = "family") => new(kind, family, new short[] { 1000, 1000 }, Channels: 1, SampleRate);

    Voice CreateVoice(SoundKind kind, string family = "family") => CreateVoice(CreateSound(kind, family));

    /// <summary>
    /// The length is 1 whatever the sound holds, even for the sound of ten seconds below.
    /// </summary>
    Voice CreateVoice(Sound sound) => new(Mixer, new SynthesizedSound(() => sound), length: 1f);

    /// <summary>Plays a sound, and waits until it has been synthesized, while no time passes for the mixer.</summary>
    /// <returns>What the device plays, or null if the mixer has refused the sound.</returns>
    SilentDevice.Output? Play(Voice voice, float startTime = 0f)
    {
        // The outputs that already play are remembered first, so that the new one can be told
        // apart afterwards. Two new outputs at once would make SingleOrDefault throw.
        SilentDevice.Output[] otherSounds = [.. device.Outputs.Where(output => output.IsPlaying)];
        voice.Play(startTime);
        WaitUntilSynthesized(voice);
        return device.Outputs.Except(otherSounds).SingleOrDefault(output => output.IsPlaying);
    }

    void WaitUntilSynthesized(Voice voice)
    {
        // The synthesis runs beside this thread, and the mixer takes up its result in an update.
        // An update of zero seconds does that without making the sound late.
        while (Mixer.IsWaiting(voice))
        {
            Thread.Yield();
            Mixer.Update(0f);
        }
    }

    void Advance(float seconds)
    {
        // A frame that has begun counts as a whole one, so slightly more time than asked for may
        // pass. Advance(FrameTime) is exactly one frame.
        for (float elapsed = 0f; elapsed < seconds; elapsed += FrameTime)
        {
            Mixer.Update(FrameTime);
            // A change of the device goes on beside this thread. Without this wait, the result of
            // a test would depend on how fast that is.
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
        // Only the side away from the sound gets softer: at -0.3 the right side gets 1000 * (1 -
        // 0.3) = 700, and the left one keeps 1000.
        Voice voice = CreateVoice(SoundKind.Signal);
        voice.Pan = pan;

        SilentDevice.Output output = Play(voice)!;

        // The mono sound reaches the device as pairs of left and right samples, so the first two
        // samples are one pair.
        Assert.Equal([expectedLeft, expectedRight], output.Samples.Take(2));
    }

    /// <summary>The whole sound of a fight is as loud as one blow, while the answer to a click stays as it is.</summary>
    [Theory]
    //                              alone  as the fourth at the same time
    [InlineData(SoundKind.Music,    0.3f,  0.3f)]
    [InlineData(SoundKind.Signal,   0.3f,  0.3f)]
    [InlineData(SoundKind.Fanfare,  0.6f,  0.6f)]
    [InlineData(SoundKind.Chime,    0.6f,  0.3f)]
    public void Sounds_of_a_fight_that_begin_at_the_same_time_share_their_volume(SoundKind kind, float volumeAlone, float volumeAmongFour)
    {
        Assert.Equal(volumeAlone, PlayAtVolume(kind, 0.3f).Volume, tolerance: 0.0001f);
        // Without this pause the first sound would count as beginning together with the next ones,
        // and a chime would be the fifth instead of the fourth.
        Advance(seconds: 1f);

        // No time passes in Play, so these three chimes and the next sound begin at the same
        // moment. Of the tested kinds only the chime gives way to them, from 0.6 to 0.3.
        for (int i = 0; i < 3; i++)
            Play(CreateVoice(SoundKind.Chime));
        SilentDevice.Output fourth = PlayAtVolume(kind, 0.3f);

        Assert.Equal(volumeAmongFour, fourth.Volume, tolerance: 0.0001f);
    }

    /// <summary>All other sounds must fit the music.</summary>
    [Theory]
    [InlineData(SoundKind.Blow,    true)]
    [InlineData(SoundKind.Chime,   false)]
    [InlineData(SoundKind.Signal,  false)]
    [InlineData(SoundKind.Fanfare, false)]
    [InlineData(SoundKind.Music,   false)]
    public void Only_blows_sound_a_little_different_each_time(SoundKind kind, bool varies)
    {
        SilentDevice.Output output = PlayAtVolume(kind, 0.3f);

        Assert.Equal(varies, output.Pitch != 0f);
    }

    [Fact]
    public void Some_blows_are_a_little_softer_than_others()
    {
        // A blow set to 0.3 plays at up to twice that, 0.6, and at least at 0.84 * 0.6 = 0.504.
        const float fullVolume = 0.6f, slightlySofter = 0.55f, softest = 0.84f * fullVolume;

        List<float> volumes = [];
        for (int blow = 0; blow < 20; blow++)
        {
            volumes.Add(PlayAtVolume(SoundKind.Blow, 0.3f).Volume);
            // The blows are a second apart, so that none is softened by sharing its volume with
            // the one before.
            Advance(seconds: 1f);
        }

        // The loudest of the blows must reach 0.55 and the softest must not exceed it, so equal
        // volumes would pass only at exactly that value.
        Assert.InRange(volumes.Max(), slightlySofter, fullVolume + 0.0001f);
        Assert.InRange(volumes.Min(), softest, slightlySofter);
    }

    [Fact]
    public void Of_four_blows_at_the_same_time_the_last_is_half_as_loud_as_a_single_one()
    {
        const float halfVolume = 0.3f, softest = 0.84f * halfVolume;    // Some blows are a little softer than others.

        for (int i = 0; i < 3; i++)
            PlayAtVolume(SoundKind.Blow, 0.3f);
        SilentDevice.Output fourth = PlayAtVolume(SoundKind.Blow, 0.3f);

        Assert.InRange(fourth.Volume, softest - 0.0001f, halfVolume + 0.0001f);
    }

    /// <summary>
    /// The volume is set before the start, so the output has it from its first moment. The mixer
    /// must accept the sound, as the result is used without a check for null.
    /// </summary>
    SilentDevice.Output PlayAtVolume(SoundKind kind, float volume)
    {
        Voice voice = CreateVoice(kind);
        voice.Volume = volume;
        return Play(voice)!;
    }

    [Theory]
    [InlineData(SoundKind.Jingle)]
    [InlineData(SoundKind.Fanfare)]
    public void The_music_is_softer_during_a_jingle(SoundKind kind)
    {
        SilentDevice.Output music = Play(CreateVoice(SoundKind.Music))!;

        SilentDevice.Output jingle = Play(CreateVoice(kind))!;
        // After a second the music must have arrived at exactly half its volume, while the jingle
        // keeps its own.
        Advance(seconds: 1f);

        Assert.Equal(0.5f, music.Volume);
        Assert.Equal(1f, jingle.Volume);
    }

    [Fact]
    public void After_a_jingle_the_music_slowly_gets_as_loud_as_before()
    {
        SilentDevice.Output music = Play(CreateVoice(SoundKind.Music))!;
        SilentDevice.Output jingle = Play(CreateVoice(SoundKind.Jingle))!;
        Advance(seconds: 1f);

        jingle.PendingBlockCount = 0;    // is over
        Advance(seconds: 0.5f);
        // Half a second brings the music from 0.5 to about 0.75. The next second would lead beyond
        // 1, so the last check also shows that the rise ends there.
        Assert.InRange(music.Volume, 0.7f, 0.8f);
        Advance(seconds: 1f);

        Assert.Equal(1f, music.Volume);
    }

    [Fact]
    public void While_too_many_sounds_play_a_new_one_ends_the_oldest_of_its_family()
    {
        Voice oldestShot = PlayAsManyShotsAsPossible();

        SilentDevice.Output? newShot = Play(CreateVoice(SoundKind.Blow, "shots"));

        Assert.NotNull(newShot);
        Assert.False(oldestShot.IsPlaying);
    }

    [Fact]
    public void While_too_many_sounds_play_one_of_another_family_isnt_heard()
    {
        Voice oldestShot = PlayAsManyShotsAsPossible();

        SilentDevice.Output? sword = Play(CreateVoice(SoundKind.Blow, "swords"));

        Assert.Null(sword);
        Assert.True(oldestShot.IsPlaying);
    }

    /// <returns>The first shot.</returns>
    Voice PlayAsManyShotsAsPossible()
    {
        // This must be the limit of the mixer. With a smaller number there would still be room,
        // and a new sound would neither end the oldest nor be refused.
        const int maxPlayingSounds = 32;
        Voice firstShot = CreateVoice(SoundKind.Blow, "shots");
        Play(firstShot);
        for (int i = 1; i < maxPlayingSounds; i++)
        {
            // Each shot begins a frame after the one before, so it is clear which is the oldest.
            Advance(FrameTime);
            Assert.NotNull(Play(CreateVoice(SoundKind.Blow, "shots")));
        }
        return firstShot;
    }

    /// <summary>An effect that is heard late doesn't belong to what the player sees. Music takes a second, and is played whenever it is ready.</summary>
    [Theory]
    //                           delay  is played
    [InlineData(SoundKind.Blow,  0.1f,  true)]
    [InlineData(SoundKind.Blow,  0.2f,  false)]
    [InlineData(SoundKind.Music, 5f,    true)]
    public void An_effect_that_is_ready_too_late_is_not_played(SoundKind kind, float delay, bool isPlayed)
    {
        // Holds the synthesis back until the test sets it, so the delay is measured in the time of
        // the mixer and not in that of the computer.
        using var isReady = new ManualResetEventSlim();
        var voice = new Voice(Mixer, new SynthesizedSound(() =>
        {
            isReady.Wait();
            return CreateSound(kind);
        }), length: 1f);

        voice.Play();
        Advance(delay);
        isReady.Set();
        // Adds no time to the delay, and ensures that the synthesis is done with the event before
        // it is disposed.
        WaitUntilSynthesized(voice);

        Assert.Equal(isPlayed, voice.IsPlaying);
        Assert.Equal(isPlayed, device.Outputs.Any(output => output.IsPlaying));
    }

    [Fact]
    public void A_change_of_the_volume_is_heard_at_once()
    {
        Voice music = CreateVoice(SoundKind.Music);
        SilentDevice.Output output = Play(music)!;

        music.Volume = 0.4f;
        // One frame must be enough: a new volume is not faded in, unlike the end of a stopped
        // sound.
        Advance(FrameTime);

        Assert.Equal(0.4f, output.Volume);
    }

    [Fact]
    public void A_stopped_sound_fades_out()
    {
        Voice music = CreateVoice(SoundKind.Music);
        SilentDevice.Output output = Play(music)!;

        music.Stop();
        Assert.False(music.IsPlaying);    // although it is still heard for a moment
        Advance(seconds: 0.2f);
        Assert.InRange(output.Volume, 0.3f, 0.7f);
        Advance(seconds: 0.4f);

        Assert.False(output.IsPlaying);
    }

    /// <summary>The device gets a long sound in blocks of two seconds.</summary>
    [Fact]
    public void A_long_sound_is_played_from_the_chosen_position_to_its_end()
    {
        const int samplesPerSecond = 2 * SampleRate;    // for two speakers
        // The numbers wrap around every 65536 samples. As a block of two seconds has 176400, a
        // block that is repeated or left out still shows up as a difference.
        short[] tenSeconds = [.. Enumerable.Range(0, 10 * samplesPerSecond).Select(index => (short)index)];
        Voice voice = CreateVoice(new Sound(SoundKind.Music, "music", tenSeconds, Channels: 2, SampleRate));

        short[] heard = PlayToEnd(voice, startTime: 1f);

        Assert.Equal(tenSeconds.AsSpan(samplesPerSecond), heard.AsSpan());    // all but the first second
    }

    /// <returns>All samples that the device has played.</returns>
    short[] PlayToEnd(Voice voice, float startTime)
    {
        // Nine seconds need five blocks. The limit keeps a voice that never ends from blocking the
        // test forever.
        const int maxBlocks = 10;
        SilentDevice.Output output = Play(voice, startTime)!;
        short[] heard = [];
        for (int block = 0; voice.IsPlaying && block < maxBlocks; block++)
        {
            // The output keeps all samples it has got so far, so each copy replaces the last one
            // instead of being appended.
            heard = [.. output.Samples];
            // Plays the part of the device, which has finished a block. The next update can then
            // deliver another one or end the voice.
            output.PendingBlockCount--;
            Mixer.Update(FrameTime);
        }
        return heard;
    }

    [Fact]
    public void The_game_is_heard_when_a_sound_device_is_connected_later()
    {
        const float searchInterval = 10f;
        // Must come before the first voice, which creates the mixer, so that the mixer starts
        // without a device.
        device.IsConnected = false;
        Assert.Null(Play(CreateVoice(SoundKind.Signal)));

        device.IsConnected = true;
        Advance(searchInterval);

        Assert.NotNull(Play(CreateVoice(SoundKind.Signal)));
    }

    [Fact]
    public void Without_a_sound_library_the_game_is_silent()
    {
        device.Failure = new DllNotFoundException("no sound library");

        Assert.Null(Play(CreateVoice(SoundKind.Signal)));
        // Twice the search interval of the test above passes, so time alone must not bring the
        // sound back or cause an exception.
        Advance(seconds: 20f);
        Assert.Null(Play(CreateVoice(SoundKind.Music)));
    }

    /// <summary>When headphones are pulled out, the music goes on with the next device. Effects would then be heard too late.</summary>
    [Fact]
    public void While_the_sound_device_is_lost_only_music_can_begin()
    {
        LoseDevice();

        Assert.Null(Play(CreateVoice(SoundKind.Signal)));
        Assert.NotNull(Play(CreateVoice(SoundKind.Music)));
    }

    [Fact]
    public void After_a_lost_sound_device_the_game_is_heard_from_the_next_one()
    {
        LoseDevice();

        device.IsConnected = true;
        // Two intervals leave room for a check that comes just after the device is back.
        Advance(2f * DeviceCheckInterval);

        Assert.False(device.IsLost);
        Assert.NotNull(Play(CreateVoice(SoundKind.Signal)));
    }

    const float DeviceCheckInterval = 2f;

    /// <summary>
    /// The first sound proves that the device worked before. It is then both lost and disconnected,
    /// so that the mixer can't simply open it again, and one interval lets the mixer notice.
    /// </summary>
    void LoseDevice()
    {
        Assert.NotNull(Play(CreateVoice(SoundKind.Signal)));
        device.IsConnected = false;
        device.IsLost = true;
        Advance(DeviceCheckInterval);
    }
}
