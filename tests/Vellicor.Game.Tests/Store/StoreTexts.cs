namespace Vellicor.Game.Tests;

/// <summary>Captions and messages of the store and the gifts. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
static class StoreTexts
{
    public const string Bought = "{0}를 구입했습니다.";
    public const string DoubleSpeedIsOn = "게임 속도 2배속이 활성화되었습니다.";
    public const string NotEnoughCoins = "게임 코인이 부족합니다. 매일 새로 지급됩니다.";
    public const string NothingToBuy = "구매할 아이템이 없습니다.";
    public const string RewardOfDaysInRow = "연속 출석 {0}회 보상";
    public const string RewardOfFirstDay = "출석 1회 보상";
    public const string RewardReceived = "보상을 받았습니다.";
    public const string Store = "상점";
    public const string TimeLeft = "남은 시간";
    public const string TripleSpeedIsOn = "게임 속도 3배속이 활성화되었습니다.";

    // Units of time
    public const string Days = "{0}일", Hours = "{0}시간", Minutes = "{0}분", Seconds = "{0}초";
}
