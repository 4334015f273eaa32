using System.Numerics;

namespace Vellicor.Game;

/// <summary>Plays sound effects and music by their names, with the volumes that the player has chosen.</summary>
public sealed partial class SoundManager : SingletonComponent<SoundManager>
{
    /// <summary>How many times the same effect can play at once. One more request ends the oldest of these sounds and starts the effect again.</summary>
    const int VoicesPerEffect = 2;

    const string ButtonClick = "Button Click";

    /// <summary>The stereo panning of effects at the left and right edge of the battlefield. 1 would be heard on one side alone.</summary>
    const float MaxPan = 0.3f;

    /// <summary>A sound effect with several voices, which are played in turn.</summary>
    sealed class Effect(IVoice[] voices, float ownVolume)
    {
        int nextVoice;

        /// <summary>Whether the effect starts with the next fixed step. It starts only once, however often it was requested.</summary>
        public bool IsRequested { get; set; }

        /// <summary>From −1 for left to 1 for right.</summary>
        public float Pan { get; set; }

        /// <summary>Multiplies the effect's own volume, from 0 for silence to 1 for the whole volume.</summary>
        public float RelativeVolume { get; set; }

        public void Play(float volumeOfAllEffects)
        {
            IVoice voice = voices[nextVoice];
            nextVoice = (nextVoice + 1) % voices.Length;
            voice.Volume = volumeOfAllEffects * ownVolume * RelativeVolume;
            voice.Pan = Pan;
            voice.Play();
        }

        public void Stop() => Array.ForEach(voices, voice => voice.Stop());
    }

    /// <summary>All effects that were requested so far, by name. Null for a name without a sound.</summary>
    readonly Dictionary<string, Effect?> effects = new(StringComparer.Ordinal);

    /// <summary>The effects that start or stop with the next fixed step.</summary>
    readonly List<Effect> effectsToStart = [], effectsToStop = [];
    float effectVolume, bgmVolume;

    /// <summary>Plays the sound of a pressed button, and hides tooltips.</summary>
    public static void PlayButtonClick()
    {
        Instance.PlaySound(ButtonClick);
        DeviceManager.HideTooltipAndToast();
    }

    public void Init()
    {
        SetBGMVolume();
        SetEffectVolume();
        GetOrLoadEffect(ButtonClick);    // loaded in advance, so that the first click is heard at once
        PlayBGM();
    }

    /// <summary>Reads the volume of effects from the options. Effects that are already playing keep theirs.</summary>
    public void SetEffectVolume() => effectVolume = GetVolume(eOptionType.EffectSoundOnOff, eOptionType.EffectSoundVolume);

    /// <summary>Starts an effect with the next fixed step. A name without a sound is ignored.</summary>
    /// <param name="position">The position on the battlefield that the sound comes from, or null for the middle.</param>
    /// <param name="relativeVolume">Multiplies the effect's own volume, from 0 for silence to 1 for the whole volume.</param>
    public void PlaySound(string name, Vector2? position = null, float relativeVolume = 1f)
    {
        Effect? effect = GetOrLoadEffect(name);
        if (effect is null || effect.IsRequested)
            return;
        effect.IsRequested = true;
        effect.Pan = GetPan(position);
        effect.RelativeVolume = relativeVolume;
        effectsToStart.Add(effect);
    }

    /// <summary>The stereo panning of a sound at this position of the battlefield.</summary>
    static float GetPan(Vector2? position)
    {
        if (position is null || !GameManager.Instance.hasScreen)
            return 0f;
        Vector2 canvasPosition = UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(position.Value));
        float positionFromLeftToRight = canvasPosition.X / Canvas.Width * 2f - 1f;    // −1 at the left edge, 1 at the right one
        return MaxPan * Math.Clamp(positionFromLeftToRight, -1f, 1f);
    }

    /// <summary>Stops an effect in the next fixed step, even if it is requested again before that step.</summary>
    public void StopSound(string name)
    {
        Effect? effect = GetOrLoadEffect(name);
        if (effect is not null)
            effectsToStop.Add(effect);
    }

    protected override void OnFixedStep()
    {
        foreach (Effect effect in effectsToStart)
        {
            effect.IsRequested = false;
            effect.Play(effectVolume);
        }
        effectsToStart.Clear();

        foreach (Effect effect in effectsToStop)
            effect.Stop();
        effectsToStop.Clear();
    }

    protected override void OnDestroy() => currentTrack?.Stop();

    /// <summary>The effect with this name, which is loaded at the first request. Null when there is no such sound.</summary>
    Effect? GetOrLoadEffect(string name)
    {
        if (effects.TryGetValue(name, out Effect? effect))
            return effect;

        effect = CreateEffect(name);
        effects.Add(name, effect);
        return effect;
    }

    Effect? CreateEffect(string name)
    {
        var voices = new IVoice[VoicesPerEffect];
        for (int i = 0; i < VoicesPerEffect; i++)
        {
            IVoice? voice = World.GetService<ISounds>().CreateVoice(name);
            if (voice is null)
                return null;
            voices[i] = voice;
        }

        bool hasFullVolume = name is ButtonClick or "battle_lose" or "battle_win";
        return new Effect(voices, ownVolume: hasFullVolume ? 1f : 0.5f);
    }

    /// <summary>The volume that the player has chosen, or 0 when the sound is switched off.</summary>
    static float GetVolume(eOptionType onOffOption, eOptionType volumeOption) =>
        GameOption.GetOptionValue(onOffOption).ToBool() ? GameOption.GetOptionSliderValue(volumeOption) : 0f;
}
