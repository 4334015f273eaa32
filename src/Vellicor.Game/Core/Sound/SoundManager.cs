using System.Numerics;

namespace Vellicor.Game;

/// <summary>Plays the game's effects and music by their names.</summary>
public sealed partial class SoundManager : SingletonMono_Destroyable<SoundManager>
{
    /// <summary>How often one effect can sound at the same time; then the oldest is cut off.</summary>
    const int SourcesOfEffect = 2;

    const string ButtonClick = "Button Click";

    /// <summary>What happens at the edge of the field is heard so far from the middle.</summary>
    const float MaxAside = 0.3f;

    /// <summary>The sources of one effect take turns.</summary>
    sealed class Effect(IVoice[] sources, float volumeFactor)
    {
        int next;

        /// <summary>Asked for in this step; once is enough however many asked.</summary>
        public bool IsWanted { get; set; }
        public float Place { get; set; }
        public float Share { get; set; }

        public void Play(float volume)
        {
            IVoice source = sources[next];
            next = (next + 1) % sources.Length;
            source.Volume = volume * volumeFactor * Share;
            source.Pan = Place;
            source.Play();
        }

        public void Stop() => Array.ForEach(sources, source => source.Stop());
    }

    /// <summary>All that was ever asked for; none where no sound has the name.</summary>
    readonly Dictionary<string, Effect?> effects = new(StringComparer.Ordinal);
    readonly List<Effect> wanted = [], unwanted = [];
    float effectVolume, bgmVolume;

    /// <summary>The sound of nearly every button. What explained something else is hidden.</summary>
    public static void PlayButtonClick()
    {
        Instance.PlaySound(ButtonClick);
        DeviceManager.HideHints();
    }

    public void Init()
    {
        SetBGMVolume();
        SetEffectVolume();
        Find(ButtonClick);    // the first click comes when the machine has its hands full
        PlayBGM();
    }

    /// <summary>Takes the player's option; what already sounds keeps its volume.</summary>
    public void SetEffectVolume() => effectVolume = GetVolume(eOptionType.EffectSoundOnOff, eOptionType.EffectSoundVolume);

    /// <summary>The effect starts with the next fixed step. An unknown name is silent.</summary>
    /// <param name="place">In the field, for what is heard from there.</param>
    /// <param name="share">Of the effect's own volume.</param>
    public void PlaySound(string name, Vector2? place = null, float share = 1f)
    {
        if (Find(name) is not { IsWanted: false } effect)
            return;
        (effect.IsWanted, effect.Place, effect.Share) = (true, GetPan(place), share);
        wanted.Add(effect);
    }

    static float GetPan(Vector2? place)
    {
        if (place is not { } field || !GameManager.Instance.hasScreen)
            return 0f;
        float aside = UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.ToScreen(field)).X / Canvas.Width * 2f - 1f;
        return MaxAside * Math.Clamp(aside, -1f, 1f);
    }

    /// <summary>All that sounds of the effect ends with the next fixed step, whatever else asks for it until then.</summary>
    public void StopSound(string name)
    {
        if (Find(name) is { } effect)
            unwanted.Add(effect);
    }

    protected override void OnFixedStep()
    {
        foreach (Effect effect in wanted)
        {
            effect.IsWanted = false;
            effect.Play(effectVolume);
        }
        wanted.Clear();
        foreach (Effect effect in unwanted)
            effect.Stop();
        unwanted.Clear();
    }

    protected override void OnDestroy() => bgm?.Stop();

    Effect? Find(string name)
    {
        if (effects.TryGetValue(name, out Effect? effect))
            return effect;
        IVoice[] sources = [.. Enumerable.Range(0, SourcesOfEffect).Select(_ => World.GetService<ISounds>().CreateVoice(name)).OfType<IVoice>()];
        effect = sources.Length > 0 ? new Effect(sources, name is ButtonClick or "battle_lose" or "battle_win" ? 1f : 0.5f) : null;
        effects.Add(name, effect);
        return effect;
    }

    static float GetVolume(eOptionType onOff, eOptionType volume) =>
        GameOption.GetOptionValue(onOff).ToBool() ? GameOption.GetOptionSliderValue(volume) : 0f;
}
