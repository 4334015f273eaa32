/*
 * Defines the sound settings as a table of options that Build passes to the inherited generic
 * Build, while OnApplied hands the result to SoundManager.
 */
using static Vellicor.Game.eOptionType;

namespace Vellicor.Game;

public sealed class SettingSound : OptionWindow
{
    /// <summary>
    /// Switches list off at index 0 and on at index 1; volumes have no named choices.
    /// </summary>
    static readonly OptionDefinition[] options =
    [
        new(EffectSoundOnOff, "효과음", ["끄기", "켜기"]),
        new(EffectSoundVolume, "효과음 볼륨", []),
        new(BackgroundSoundOnOff, "배경음", ["끄기", "켜기"]),
        new(BackgroundSoundVolume, "배경음 볼륨", []),
    ];

    [Window(eWindowType.SettingSound)]
    public static SceneObject Build() => Build<SettingSound>("사운드 설정", options);

    /// <summary>Applies the new volumes, and starts the music if it is switched on.</summary>
    protected override void OnApplied()
    {
        // Both volumes are set before PlayBGM, so that music doesn't start at the old volume.
        SoundManager.Instance.SetBGMVolume();
        SoundManager.Instance.SetEffectVolume();
        SoundManager.Instance.PlayBGM();
    }
}
