using static Vellicor.Game.eBuffMenuType;

namespace Vellicor.Game;

/// <summary>A booster that the player buys by the hour: its texts, and the methods of the player's record that store the time.</summary>
/// <param name="SwitchedOnMessage">The message when the booster is switched on.</param>
/// <param name="SwitchedOffMessage">The message when the booster is switched off.</param>
/// <param name="GetTimeText">Returns the text of the remaining time. Its second parameter says whether the text contains only the largest unit.</param>
/// <param name="AddTime">Adds a number of seconds to the remaining time.</param>
sealed record Booster(eBuffMenuType Type, bool Is3xSpeed, string Icon, string Name, string SwitchedOnMessage, string SwitchedOffMessage,
    Func<UserSaveData, bool> HasTimeLeft, Func<UserSaveData, bool, string> GetTimeText, Action<UserSaveData, int> AddTime)
{
    static readonly Booster[] all =
    [
        new(Speed, Is3xSpeed: false, "icon_x2", "게임 속도 2배속", "게임 속도 2배속이 활성화되었습니다.", "게임 속도 2배속이 비활성화되었습니다.",
            save => save.IsDoubleSpeedRunning(), (save, isShort) => save.GetRemainTimeForSpeed(isShort), (save, seconds) => save.AddSpeedTime(seconds)),
        new(Speed, Is3xSpeed: true, "icon_x3", "게임 속도 3배속", "게임 속도 3배속이 활성화되었습니다.", "게임 속도 3배속이 비활성화되었습니다.",
            save => save.IsTripleSpeedRunning(), (save, isShort) => save.GetRemainTimeFor3xSpeed(isShort), (save, seconds) => save.Add3xSpeedTime(seconds)),
        new(AutoLevelUp, Is3xSpeed: false, "level up", "자동 레벨업", "자동 레벨업이 활성화되었습니다.", "자동 레벨업이 비활성화되었습니다.",
            save => save.IsAutoLevelUpRunning(), (save, isShort) => save.GetRemainTimeForAutoLevelUp(isShort), (save, seconds) => save.AddAutoLevelUpTime(seconds)),
        new(AutoExtract, Is3xSpeed: false, "auto sell", "자동 아이템 분해", "자동 아이템 분해가 활성화되었습니다.", "자동 아이템 분해가 비활성화되었습니다.",
            save => save.IsAutoExtractRunning(), (save, isShort) => save.GetRemainTimeForAutoExtract(isShort), (save, seconds) => save.AddAutoExtractTime(seconds)),
        new(StageGold2x, Is3xSpeed: false, "coins double", "스테이지 골드 획득 2배 버프", "스테이지 클리어 골드 획득 2배 버프가 활성화되었습니다.", "스테이지 클리어 골드 획득 2배 버프가 비활성화되었습니다.",
            save => save.IsGoldBuffRunning(), (save, isShort) => save.GetRemainTimeForGoldBuff(isShort), (save, seconds) => save.AddGoldBuffTime(seconds)),
    ];

    /// <param name="is3xSpeed">Whether to return the booster for triple speed. Has no effect for other types than Speed.</param>
    public static Booster Get(eBuffMenuType type, bool is3xSpeed) =>
        Array.Find(all, booster => booster.Type == type && (type != Speed || booster.Is3xSpeed == is3xSpeed))!;
}
