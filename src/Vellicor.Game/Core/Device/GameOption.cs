using static Vellicor.Game.eOptionType;

namespace Vellicor.Game;

/// <summary>The player's options on this machine. They are read many times in a frame, so each is looked up once.</summary>
public static class GameOption
{
    sealed class Cache
    {
        public int?[] values = new int?[(int)Max];
        public float?[] sliders = new float?[(int)Max];
    }

    static Cache cache => World.Current.GetSharedState<Cache>();

    /// <summary>Written when the settings lack the key in front, which then becomes 1. Later versions added groups.</summary>
    static readonly (string Key, (eOptionType Option, float Value)[] Values)[] firstValues =
    [
        ("SavedOption", [(GamePerformance, 1), (EffectSoundOnOff, 1), (EffectSoundVolume, 0.5f), (BackgroundSoundOnOff, 1), (BackgroundSoundVolume, 0.8f)]),
        ("SavedOptionLanguage2", [(GameLanguage, 0)]),
        ("SavedNewOption", [(CombatShowText, 0), (CombatTextSize, 0)]),
        (nameof(HibernationEnable), [(ShowCombatText, 1), (HibernationDelay, 1), (HibernationScreenBright, 0.2f)]),
        ("SavedNewOption4", [(GameGraphics, 2), (GameFPS, 1), (ShowFPS, 0)]),
        // A desktop is no phone: the game goes on beside other programs unless the player wants it to wait.
        ("SavedDesktopOption", [(SwitchAppOnPause, 0)]),
    ];

    /// <summary>Once at the start of the game.</summary>
    public static void Init()
    {
        (cache.values, cache.sliders) = (new int?[(int)Max], new float?[(int)Max]);
        Settings settings = World.Current.Settings;
        foreach (var (key, values) in firstValues)
        {
            if (settings.HasKey(key))
                continue;
            settings.SetInt(key, 1);
            foreach (var (option, value) in values)
                settings.SetFloat(option.ToString(), value);    // a whole number can be read as either
        }
    }

    public static int GetOptionValue(eOptionType option) =>
        cache.values[(int)option] ??= World.Current.Settings.GetInt(option.ToString());

    public static float GetOptionSliderValue(eOptionType option) =>
        cache.sliders[(int)option] ??= World.Current.Settings.GetFloat(option.ToString());

    public static void SetOptionValue(eOptionType option, int value)
    {
        World.Current.Settings.SetInt(option.ToString(), value);
        cache.values[(int)option] = value;
    }

    public static void SetForNextStart(eOptionType option, int value)
    {
        GetOptionValue(option);    // known from here on
        World.Current.Settings.SetInt(option.ToString(), value);
    }

    public static void SetOptionValue(eOptionType option, float value)
    {
        World.Current.Settings.SetFloat(option.ToString(), value);
        cache.sliders[(int)option] = value;
    }
}
