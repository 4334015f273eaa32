/*
 * Puts a recorder, Ears, in place of the sound output and checks which sounds the SoundManager
 * starts, how loud they are and from which side they come. A test requests sounds, usually steps
 * the world, and then reads the recorder. The recorder has a clock of its own that only Listen
 * moves on, so in the other tests a voice that has started goes on until it is stopped. The
 * recorder has to be registered as ISounds before Sounds.Init, because Init already begins the
 * music.
 */
using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Tests which sounds the player hears, and from where. The world has ears in place of loudspeakers.</summary>
public sealed class SoundTests : IDisposable
{
    const float Step = 1f / 30f;

    readonly World world = new() { FixedStepTime = Step };
    readonly Ears ears = new();

    public SoundTests()
    {
        // xUnit creates a new instance of the class for each test case, so the world and the
        // recorder are new here.
        world.SetService<ISounds>(ears);
        GameOption.Init();
    }

    public void Dispose() => world.Dispose();

    static SoundManager Sounds => SoundManager.Instance;

    /// <summary>In a battle, many units hit at once, which would be much too loud.</summary>
    [Fact]
    public void A_sound_that_is_requested_five_times_at_once_is_heard_once()
    {
        StartWithoutMusic();

        for (int hit = 0; hit < 5; hit++)
            Sounds.PlaySound("fist");
        world.Step(Step);

        Assert.Equal(["fist"], ears.HeardNames);
    }

    /// <summary>The end of the first one can still be heard when the next one begins.</summary>
    [Fact]
    public void The_same_sound_can_be_heard_twice_at_the_same_time_but_not_three_times()
    {
        StartWithoutMusic();

        // The recorder's clock stands still here, so no "fist" ends by itself although it lasts
        // only 0.2 seconds. Three starts with two playing voices therefore mean that the third
        // start took over a voice or ended one.
        for (int step = 0; step < 3; step++)
        {
            Sounds.PlaySound("fist");
            world.Step(Step);
        }

        Assert.Equal(3, ears.HeardNames.Count());
        Assert.Equal(2, ears.Voices.Count(voice => voice is { Name: "fist", IsPlaying: true }));
    }

    [Fact]
    public void A_name_without_a_sound_is_silent()
    {
        StartWithoutMusic();

        Sounds.PlaySound(Ears.UnknownSound);
        world.Step(Step);

        Assert.Empty(ears.HeardNames);
    }

    [Fact]
    public void A_sound_that_is_stopped_and_requested_at_once_stays_silent_until_the_next_request()
    {
        StartWithoutMusic();

        // The stop wins although it comes before the request, because both fall into the same
        // step.
        Sounds.StopSound("fist");
        Sounds.PlaySound("fist");
        world.Step(Step);
        // Has to be read before the second request, which makes the sound audible again.
        bool isHeardAfterStop = ears.IsHearing("fist");
        Sounds.PlaySound("fist");
        world.Step(Step);

        Assert.False(isHeardAfterStop);
        Assert.True(ears.IsHearing("fist"));
    }

    [Fact]
    public void The_music_is_as_loud_as_the_player_has_set_it()
    {
        GameOption.SetOptionValue(eOptionType.BackgroundSoundVolume, 0.3f);

        Sounds.Init();

        Assert.Equal(0.3f, ears.GetVolume("music_1"));
    }

    [Fact]
    public void A_sound_is_half_as_loud_when_the_player_has_moved_the_slider_to_the_middle()
    {
        float wholeVolume = MeasureVolume(slider: 1f);
        float halfVolume = MeasureVolume(slider: 0.5f);

        Assert.True(wholeVolume > 0f);
        // Halving a float is exact, so no tolerance is needed.
        Assert.Equal(wholeVolume / 2f, halfVolume);

        float MeasureVolume(float slider)
        {
            GameOption.SetOptionValue(eOptionType.EffectSoundVolume, slider);
            // Clears the record between the two measurements. Otherwise GetVolume, which takes the
            // first entry of a name, could find the sound of the first one.
            StartWithoutMusic();
            Sounds.PlaySound("fist");
            world.Step(Step);
            return ears.GetVolume("fist");
        }
    }

    [Fact]
    public void The_music_for_a_defeat_replaces_the_usual_one()
    {
        Sounds.Init();
        bool wasUsualMusicPlaying = Sounds.IsPlayingBGM("music_1");

        Sounds.PlayBGM("music_defeat");

        Assert.True(wasUsualMusicPlaying);
        // The name is given without the "music_" with which the piece was requested, so
        // IsPlayingBGM has to understand the short form as well as the full one.
        Assert.True(Sounds.IsPlayingBGM("defeat"));
        Assert.False(Sounds.IsPlayingBGM("music_1"));
    }

    [Fact]
    public void A_piece_of_music_can_begin_in_its_middle_and_is_over_earlier_then()
    {
        Sounds.Init();

        // Begun at 30 of 100 seconds, the piece ends at 70 on the recorder's clock. The test looks
        // at about 69 and 71 seconds, and this margin absorbs the rounding of the 0.1 second
        // steps.
        Sounds.PlayBGM("music_defeat", startTime: 30f);
        Listen(seconds: Ears.LengthOfMusic - 31f);
        bool isPlayingShortlyBeforeEnd = ears.IsHearing("music_defeat");
        Listen(seconds: 2f);

        Assert.True(isPlayingShortlyBeforeEnd);
        Assert.False(ears.IsHearing("music_defeat"));
    }

    [Fact]
    public void Six_pieces_of_music_follow_one_another_and_then_begin_anew()
    {
        Sounds.Init();

        // The pieces begin at about 0, 100, ... 600 seconds. Stopping at 650, in the middle of the
        // seventh, keeps small delays between pieces from changing the list.
        Listen(seconds: 6.5f * Ears.LengthOfMusic);

        Assert.Equal(["music_1", "music_2", "music_3", "music_4", "music_5", "music_6", "music_1"], ears.HeardNames);
    }

    [Fact]
    public void A_player_who_has_switched_the_music_off_hears_none()
    {
        GameOption.SetOptionValue(eOptionType.BackgroundSoundOnOff, 0);

        Sounds.Init();
        // Lasts for two pieces, so that a later piece that begins in spite of the option would be
        // noticed too.
        Listen(seconds: 2f * Ears.LengthOfMusic);

        Assert.Empty(ears.HeardNames);
    }

    [Theory]
    [InlineData(eUnitID.Marksman,      "bow")]
    [InlineData(eUnitID.GrandKnight,   "spear")]
    [InlineData(eUnitID.Thunderguard,  "sword-1")]
    [InlineData(eUnitID.Soullesstroll, "fist")]
    public void The_attack_of_a_unit_sounds_like_its_weapon(eUnitID unit, string sound)
    {
        StartWithoutMusic();

        Sounds.PlayAttackSound(unit);
        world.Step(Step);

        Assert.Equal([sound], ears.HeardNames);
    }

    [Fact]
    public void A_hit_is_heard_from_the_side_on_which_it_happens()
    {
        using Headless game = StartBattleWithSounds();

        Sounds.PlaySound("fist", position: new Vector2(-1f, 0f));    // a little to the left
        Sounds.PlaySound("axe", position: new Vector2(99f, 0f));    // far to the right
        Sounds.PlaySound("gold");
        Wait(seconds: 0.1f);

        Assert.True(ears.GetPan("fist") < 0f);
        Assert.True(ears.GetPan("axe") > 0f);
        // A sound without a position is heard in the middle.
        Assert.Equal(0f, ears.GetPan("gold"));
    }

    /// <summary>The panning of a sound that comes from one side alone would be 1.</summary>
    [Fact]
    public void Both_ears_hear_a_hit_however_far_on_one_side_it_happens()
    {
        using Headless game = StartBattleWithSounds();

        Sounds.PlaySound("axe", position: new Vector2(99f, 0f));
        Wait(seconds: 0.1f);

        // The lower bound demands that the side can still be heard, the upper one that the
        // distance of 99 doesn't push the sound entirely into one ear.
        Assert.InRange(ears.GetPan("axe"), 0.1f, 0.5f);
    }

    [Fact]
    public void A_switch_clicks_like_a_button()
    {
        StartWithoutMusic();
        // Without a handler for the change, the click has to come from the switch itself.
        Toggle toggle = Kit.Toggle(world.Root, 0f, 0f, onChanged: null);
        world.Step(Step);

        world.PressOn(toggle.Object);
        world.Pointer.Release();
        world.Step(Step);

        // Proves that the press has reached the switch, so a missing click can't be explained by a
        // missed touch.
        Assert.True(toggle.IsOn);
        Assert.Equal(["Button Click"], ears.HeardNames);
    }

    /// <summary>These windows have links to web pages.</summary>
    [Theory]
    [InlineData(eWindowType.Credit)]
    [InlineData(eWindowType.Youtube)]
    public void A_link_clicks_like_a_button(eWindowType window)
    {
        using var play = new ShellPlay();
        play.World.SetService<ISounds>(ears);
        // Gives all pages an address, so that the link has something to open whichever page it
        // belongs to.
        foreach (eWebPage page in Enum.GetValues<eWebPage>())
            play.World.Settings.SetText(WebPages.GetSettingKey(page), "https://pages.test/");
        // The button that closes the window is left out, as it isn't a link.
        KitButton link = OpenWindow(window).GetComponentsInChildren<KitButton>().First(button => button.BackgroundName != "button close");
        Wait(seconds: 0.5f);
        // Comes after the window has opened, so that sounds from the opening don't count.
        StartWithoutMusic();

        Touch(link);

        Assert.NotNull(((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage);
        Assert.Equal(["Button Click"], ears.HeardNames);
    }

    /// <summary>Starts the sounds, and forgets the music with which they begin.</summary>
    void StartWithoutMusic()
    {
        Sounds.Init();
        // Only the record is emptied. The voice of the music stays in Voices and goes on playing,
        // so whoever counts there has to filter by name.
        ears.Heard.Clear();
    }

    /// <summary>Starts a battle, whose camera decides from where sounds come.</summary>
    Headless StartBattleWithSounds()
    {
        // The game has its own world, so the recorder is registered there too, before the touch
        // that starts the game. The caller has to dispose of the game.
        Headless game = Headless.NewGame(seed: 3);
        game.World.SetService<ISounds>(ears);
        game.TouchToStart();
        return game;
    }

    void Listen(float seconds)
    {
        for (float time = 0f; time < seconds; time += 0.1f)
        {
            // The clock moves before the step, so that the game already finds a voice silent in
            // the step in which it ends.
            ears.Time += 0.1f;
            world.Step(0.1f);
        }
    }

    /// <summary>Remembers all sounds that the game has played.</summary>
    internal sealed class Ears : ISounds
    {
        public const float LengthOfMusic = 100f;
        public const string UnknownSound = "no such sound";

        public float Time { get; set; }
        public List<Voice> Voices { get; } = [];
        /// <summary>
        /// Gets an entry at each start, so a voice that is used again stands here several times,
        /// but only once in Voices. The entries are the voices themselves and show their present
        /// volume and pan, not those at the start.
        /// </summary>
        public List<Voice> Heard { get; } = [];
        public IEnumerable<string> HeardNames => Heard.Select(voice => voice.Name);

        public bool IsHearing(string name) => Voices.Exists(voice => voice.Name == name && voice.IsPlaying);
        /// <summary>
        /// Throws if the sound was never started, which fails the test.
        /// </summary>
        public float GetVolume(string name) => Heard.First(voice => voice.Name == name).Volume;

        /// <summary>From where a sound comes: −1 is the left ear alone, 1 the right one.</summary>
        public float GetPan(string name) => Heard.First(voice => voice.Name == name).Pan;

        public IVoice? CreateVoice(string name)
        {
            // Null tells the game that there is no sound of this name.
            if (name is "" or UnknownSound)
                return null;
            Voices.Add(new Voice(this, name));
            return Voices[^1];
        }
    }

    /// <summary>One of the sources from which a sound can come.</summary>
    internal sealed class Voice(Ears ears, string name) : IVoice
    {
        /// <summary>
        /// Is 0 until the first start, so a new voice counts as silent.
        /// </summary>
        float endTime;

        public string Name => name;
        public float Volume { get; set; }
        public float Pan { get; set; }
        public bool IsPlaying => ears.Time < endTime;
        public float Length => name.StartsWith("music", StringComparison.Ordinal) ? Ears.LengthOfMusic : 0.2f;

        public void Play(float startTime)
        {
            // With a clock at 0, music that starts at 30 ends at 0 + 100 − 30 = 70.
            endTime = ears.Time + Length - startTime;
            ears.Heard.Add(this);
        }

        /// <summary>
        /// The clock begins at 0 and only moves forward, so an end at 0 is always over.
        /// </summary>
        public void Stop() => endTime = 0f;
    }
}
