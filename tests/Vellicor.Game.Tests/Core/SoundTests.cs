using System.Numerics;

namespace Vellicor.Game.Tests;

public sealed class SoundTests : IDisposable
{
    const float Step = 1f / 30f;

    readonly World world = new() { FixedStepTime = Step };
    readonly Ears ears = new();

    public SoundTests()
    {
        world.SetService<ISounds>(ears);
        GameOption.Init();
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void An_effect_starts_once_a_step_on_sources_that_take_turns()
    {
        SoundManager.Instance.Init();
        ears.Heard.Clear();
        for (int step = 0; step < 3; step++)
        {
            for (int hit = 0; hit < 5; hit++)
                SoundManager.Instance.PlaySound("fist");
            SoundManager.Instance.PlaySound("no such sound");
            world.Step(Step);
        }
        Assert.Equal([("fist", 0, 0.25f), ("fist", 1, 0.25f), ("fist", 0, 0.25f)], ears.Heard);

        SoundManager.Instance.StopSound("fist");
        SoundManager.Instance.PlaySound("fist");
        world.Step(Step);
        Assert.DoesNotContain(ears.Voices, voice => voice.Name == "fist" && voice.IsPlaying);
        SoundManager.Instance.PlaySound("fist");
        world.Step(Step);
        Assert.Contains(ears.Voices, voice => voice.Name == "fist" && voice.IsPlaying);
    }

    [Fact]
    public void A_named_track_plays_from_any_place_and_alone()
    {
        SoundManager sound = SoundManager.Instance;
        sound.Init();
        Assert.True(sound.IsPlayingBGM("music_1"));
        sound.PlayBGM("music_defeat", startTime: 30f);
        Assert.Equal((true, false, false), (sound.IsPlayingBGM("defeat"), sound.IsPlayingBGM("music_1"), sound.IsPlayingBGM()));
        Live(seconds: Ears.TrackLength - 29f);
        Assert.True(sound.IsPlayingBGM());
        Assert.DoesNotContain(ears.Voices, voice => voice.IsPlaying);
    }

    [Fact]
    public void Music_plays_six_tracks_in_turn_and_only_when_wanted()
    {
        SoundManager.Instance.Init();
        Live(seconds: 6.5f * Ears.TrackLength);
        Assert.Equal(["music_1", "music_2", "music_3", "music_4", "music_5", "music_6", "music_1"], ears.Heard.Select(sound => sound.Name));
        Assert.All(ears.Heard, sound => Assert.Equal(0.8f, sound.Volume));    // where the slider stands at first
        GameOption.SetOptionValue(eOptionType.BackgroundSoundOnOff, 0);
        SoundManager.Instance.PlayBGM();
        Live(seconds: 2f * Ears.TrackLength);
        Assert.Equal(7, ears.Heard.Count);
        Assert.DoesNotContain(ears.Voices, voice => voice.IsPlaying);
    }

    [Theory]
    [InlineData(38, "bow")]
    [InlineData(29, "spear")]
    [InlineData(148, "sword-1")]
    [InlineData(305, "fist")]
    [InlineData(200, null)]
    public void Units_strike_with_their_own_sound(int unit, string? sound)
    {
        SoundManager.Instance.Init();
        ears.Heard.Clear();
        SoundManager.Instance.PlayAttackSound((eUnitID)unit);
        world.Step(Step);
        Assert.Equal(sound, ears.Heard.SingleOrDefault().Name);
    }

    [Fact]
    public void Blows_are_heard_from_where_they_fall()
    {
        using var game = Headless.NewGame(seed: 3);
        game.TouchToStart();
        game.World.SetService<ISounds>(ears);
        SoundManager sound = new SceneObject("sound", game.World.Root).AddComponent<SoundManager>();
        sound.Init();
        sound.PlaySound("fist", new Vector2(-1f, 0f));
        sound.PlaySound("axe", new Vector2(99f, 0f));
        sound.PlaySound("gold");
        game.Step(seconds: 0.1f);
        Assert.InRange(PlaceOf("fist"), -0.2f, -0.02f);
        Assert.Equal((0.3f, 0f), (PlaceOf("axe"), PlaceOf("gold")));

        float PlaceOf(string name) => ears.Voices.First(voice => voice.Name == name).Pan;
    }

    [Fact]
    public void A_switch_clicks_as_buttons_do()
    {
        SoundManager.Instance.Init();
        ears.Heard.Clear();
        Toggle toggle = Kit.Toggle(world.Root, 0f, 0f, onChanged: null);
        world.Step(Step);
        world.PressOn(toggle.Object);
        world.Pointer.Release();
        world.Step(Step);
        Assert.True(toggle.IsOn);
        Assert.Equal("Button Click", ears.Heard.Single().Name);
    }

    /// <summary>Both lead out of the game.</summary>
    [Theory]
    [InlineData(eWindowType.Credit)]
    [InlineData(eWindowType.Youtube)]
    public void Links_click_as_buttons_do(eWindowType window)
    {
        using var play = new ShellPlay();
        play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        foreach (eWebPage page in Enum.GetValues<eWebPage>())
            play.World.Settings.SetText(WebPages.GetSettingKey(page), "https://pages.test/");
        ShellPlay.Windows.Show(play, window);
        play.Step(0.5f);
        ears.Heard.Clear();
        play.Touch(Window.GetComponentsInChildren<KitButton>().First(button => button.BackgroundName != "button close").Object);
        Assert.NotNull(((HeadlessDesktop)play.World.GetService<IBrowser>()).LastOpenedPage);
        Assert.Equal("Button Click", ears.Heard.Single().Name);
    }

    void Live(float seconds)
    {
        for (float time = 0f; time < seconds; time += 0.1f)
        {
            ears.Time += 0.1f;
            world.Step(0.1f);
        }
    }

    internal sealed class Ears : ISounds
    {
        public const float TrackLength = 100f;

        public float Time { get; set; }
        public List<Source> Voices { get; } = [];
        public List<(string Name, int Source, float Volume)> Heard { get; } = [];

        public IVoice? CreateVoice(string name)
        {
            if (name is "" or "no such sound")
                return null;
            Voices.Add(new Source(this, name, Voices.Count(voice => voice.Name == name)));
            return Voices[^1];
        }
    }

    internal sealed class Source(Ears ears, string name, int number) : IVoice
    {
        float end;

        public string Name => name;
        public float Volume { get; set; }
        public float Pan { get; set; }
        public bool IsPlaying => ears.Time < end;
        public float Length => name.StartsWith("music") ? Ears.TrackLength : 0.2f;

        public void Play(float startTime)
        {
            end = ears.Time + Length - startTime;
            ears.Heard.Add((name, number, Volume));
        }

        public void Stop() => end = 0f;
    }
}
