using static Vellicor.Game.eOptionType;

namespace Vellicor.Game;

/// <summary>The options of this machine. Since they are read many times in a frame, their values are cached.</summary>
public static class GameOption
{
    const int OptionCount = (int)Max;

    /// <summary>The values of the options, each of which is null until it is read from the settings.</summary>
    sealed class Cache
    {
        public int?[] values = new int?[OptionCount];
        public float?[] sliderValues = new float?[OptionCount];
    }

    static Cache cache => World.Current.GetSharedState<Cache>();

    /// <summary>
    /// The initial values of options, in groups. At its start, the game writes each group into the settings once, together with the group's key. It skips a
    /// group whose key is already there, so a new option needs a group with a new key. Options that aren't listed begin with 0.
    /// </summary>
    static readonly (string Key, (eOptionType Option, float Value)[] Values)[] initialValues =
    [
        ("SavedOption", [(GamePerformance, 1), (EffectSoundOnOff, 1), (EffectSoundVolume, 0.5f), (BackgroundSoundOnOff, 1), (BackgroundSoundVolume, 0.8f)]),
        ("SavedOptionLanguage2", [(GameLanguage, 0)]),
        ("SavedNewOption", [(CombatShowText, 0), (CombatTextSize, 0)]),
        (nameof(HibernationEnable), [(ShowCombatText, 1), (HibernationDelay, 1), (HibernationScreenBright, 0.2f)]),
        ("SavedNewOption4", [(GameGraphics, 2), (GameFPS, 1), (ShowFPS, 0)]),
        // On a desktop, the game goes on while another program has the focus, unless the player chooses otherwise.
        ("SavedDesktopOption", [(SwitchAppOnPause, 0)]),
    ];

    /// <summary>
    /// Clears the cached values, and writes the initial values of options that the settings don't contain yet. Called when the game starts, and again when the
    /// server has started, because only from then on the settings are written to their file.
    /// </summary>
    public static void Init()
    {
        const int written = 1;

        cache.values = new int?[OptionCount];
        cache.sliderValues = new float?[OptionCount];

        Settings settings = World.Current.Settings;
        foreach (var (keyOfGroup, values) in initialValues)
        {
            bool isAlreadyWritten = settings.HasKey(keyOfGroup);
            if (isAlreadyWritten)
                continue;
            settings.SetInt(keyOfGroup, written);
            foreach (var (option, value) in values)
                settings.SetFloat(option.ToString(), value);    // a whole number can be read as either
        }
    }

    public static int GetOptionValue(eOptionType option) =>
        cache.values[(int)option] ??= World.Current.Settings.GetInt(option.ToString());

    public static float GetOptionSliderValue(eOptionType option) =>
        cache.sliderValues[(int)option] ??= World.Current.Settings.GetFloat(option.ToString());

    public static void SetOptionValue(eOptionType option, int value)
    {
        World.Current.Settings.SetInt(option.ToString(), value);
        cache.values[(int)option] = value;
    }

    /// <summary>Stores a value that takes effect at the next start of the game.</summary>
    public static void SetForNextStart(eOptionType option, int value)
    {
        int valueInThisRun = GetOptionValue(option);
        World.Current.Settings.SetInt(option.ToString(), value);
        cache.values[(int)option] = valueInThisRun;
    }

    public static void SetOptionValue(eOptionType option, float value)
    {
        World.Current.Settings.SetFloat(option.ToString(), value);
        cache.sliderValues[(int)option] = value;
    }
}
