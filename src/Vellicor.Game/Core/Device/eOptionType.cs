namespace Vellicor.Game;

/// <summary>What the player can set. The names are the keys in the settings store.</summary>
public enum eOptionType
{
    GamePerformance = 0,
    EffectSoundOnOff = 1,
    EffectSoundVolume = 2,
    BackgroundSoundOnOff = 3,
    BackgroundSoundVolume = 4,
    /// <summary>0: the language of the machine; then one each, in an order of its own (see <see cref="DataManager.GetSystemLanguage"/>).</summary>
    GameLanguage = 5,
    /// <summary>0 is on, 1 off.</summary>
    PushArlamOnOff = 6,
    ShowCombatText = 7,
    CombatShowText = 8,
    CombatTextSize = 9,
    /// <summary>30 seconds, 1 minute, 3 minutes.</summary>
    AutoSaveDelay = 10,
    SeasonBestUserDisplay = 11,
    HibernationEnable = 12,
    /// <summary>30 seconds, 1 minute, 3 minutes.</summary>
    HibernationDelay = 13,
    HibernationScreenBright = 14,
    SwitchAppOnPause = 15,
    /// <summary>Low, normal, high.</summary>
    GameGraphics = 16,
    /// <summary>30, 30 or 60 steps a second. The first draws fewer pictures.</summary>
    GameFPS = 17,
    ShowFPS = 18,
    Max = 19,
}
