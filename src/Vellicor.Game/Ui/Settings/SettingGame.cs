/*
 * Describes its options as data, from which OptionWindow builds the rows; applying stores every
 * row first and calls OnApplied last.
 */
using static Vellicor.Game.eOptionType;

namespace Vellicor.Game;

/// <summary>The window with the options of the game itself: saving, damage numbers, power saving and pauses.</summary>
public sealed class SettingGame : OptionWindow
{
    /// <summary>
    /// Two options share these choices, but HibernationDelay puts "끄기" in front. So 3 minutes is at
    /// index 2 for AutoSaveDelay and at index 3 for HibernationDelay.
    /// </summary>
    static readonly Choice[] durations = [new("{0}초", 30), new("{0}분", 1), new("{0}분", 3)];

    static readonly OptionDefinition[] options =
    [
        new(AutoSaveDelay,    "자동 저장 간격",     durations),
        new(CombatShowText,   "데미지 표시",       ["끄기", "모두", "내 공격만", "적 공격만"]) { TurnedOnBy = ShowCombatText },
        new(CombatTextSize,   "데미지 텍스트 크기", ["보통", "작게"]),
        new(HibernationDelay, "자동 절전 모드\r\n(배터리 사용 시)", ["끄기", .. durations]) { TurnedOnBy = HibernationEnable },
        new(HibernationScreenBright, "절전 모드\r\n화면 밝기", []),
        new(SeasonBestUserDisplay, "시즌 PvP 1위 유저\r\n표시 방법", []) { SwitchCaption = "경외심 표현 가능할 때만 표시" },
        new(SwitchAppOnPause, "앱 전환 시\r\n일시 정지", []) { SwitchCaption = "일시 정지" },
    ];

    [Window(eWindowType.SettingGame)]
    public static SceneObject Build() => Build<SettingGame>("게임 설정", options);

    /// <summary>
    /// Runs after the rows have stored their values, so DataManager reads the new save interval
    /// here.
    /// </summary>
    protected override void OnApplied() => DataManager.Instance.ReadSecondsBetweenSaves();
}
