namespace Vellicor.Game;

/// <summary>The options of this machine. Their names are their keys in the settings.</summary>
public enum eOptionType
{
    GamePerformance = 0,
    EffectSoundOnOff = 1,
    EffectSoundVolume = 2,
    BackgroundSoundOnOff = 3,
    BackgroundSoundVolume = 4,
    /// <summary>0 for the machine's own language. Otherwise the position of the chosen language in <see cref="Language.All"/>, counted from 1.</summary>
    GameLanguage = 5,
    /// <summary>Notifications. Unlike in other options, 0 means on and 1 means off.</summary>
    PushArlamOnOff = 6,
    ShowCombatText = 7,
    CombatShowText = 8,
    CombatTextSize = 9,
    /// <summary>The time between two automatic saves: 30 seconds, 1 minute or 3 minutes.</summary>
    AutoSaveDelay = 10,
    SeasonBestUserDisplay = 11,
    /// <summary>Whether power saving may start by itself.</summary>
    HibernationEnable = 12,
    /// <summary>The time without a touch after which power saving starts: 0 for 30 seconds, 1 for 1 minute, 2 for 3 minutes.</summary>
    HibernationDelay = 13,
    HibernationScreenBright = 14,
    /// <summary>Whether the game pauses while another window has the focus.</summary>
    SwitchAppOnPause = 15,
    /// <summary>The quality of the drawing: low, normal or high.</summary>
    GameGraphics = 16,
    /// <summary>
    /// The frame rate. 0 means 30 fixed steps and at most 30 drawn frames per second, 1 means 30 steps and any number of drawn frames, and 2 means 60 steps.
    /// </summary>
    GameFPS = 17,
    ShowFPS = 18,
    Max = 19,
}
