/*
 * Holds the Korean wording as compile-time constants, so a text can also stand in attribute
 * arguments such as test data. Texts with {0} are format patterns that take one value, while the
 * others are complete as they stand. The units at the end follow the same pattern: Hours filled
 * with 3 gives "3시간".
 */
namespace Vellicor.Game.Tests;

/// <summary>Captions and messages of the store and the gifts. Like all of the game's texts, they are written in Korean and translated for the player.</summary>
static class StoreTexts
{
    public const string Bought = "{0}를 구입했습니다.";
    public const string CoinsAreNoMoney = "실제 돈은 들지 않습니다.";
    public const string DailyPackage = "{0}일간 매일 보석 패키지";
    /// <summary>
    /// Tells the buyer that the goods come by mail each day, the first of them right after the
    /// purchase.
    /// </summary>
    public const string DailyPackageComesByMail = "해당 아이템은 매일 메일로 지급되며, 첫 지급은 구매 후 바로 이루어집니다.";
    public const string DailyPackageB = "{0}일간 매일 보석 패키지 B";
    public const string DontCloseGame = "* 게임을 절대 종료하지 마시고, 처리가 완료될 때까지 기다려주시기 바랍니다.(최대 10초~3분 소요)";
    public const string DoubleSpeedIsOn = "게임 속도 2배속이 활성화되었습니다.";
    public const string Free = "무료";
    public const string GoodsOfEarlierPayments = "구매 상품이 지급되었습니다.";
    public const string LimitedTimes = "{0}회 한정";
    /// <summary>
    /// Speaks of the purchase at hand, to which the 2+1 benefit applies.
    /// </summary>
    public const string NextPackIsDoubled = "이번 구매 시 2+1 혜택이 적용됩니다.";
    public const string NotEnoughCoins = "게임 코인이 부족합니다. 매일 새로 지급됩니다.";
    public const string NothingToBuy = "구매할 아이템이 없습니다.";
    public const string OddsOfGroup = "{0}% 확률";
    public const string OddsOfQuality = "{0} 등급 획득 확률";
    /// <summary>
    /// The 1st is fixed in the text and {0} is the second day of the month: 16 gives "매월 1일과 16일에
    /// 초기화".
    /// </summary>
    public const string PurchasesAreReset = "매월 1일과 {0}일에 초기화";
    public const string RewardOfDaysInRow = "연속 출석 {0}회 보상";
    public const string RewardOfFirstDay = "출석 1회 보상";
    public const string RewardReceived = "보상을 받았습니다.";
    public const string Store = "상점";
    public const string TimeRunsWithoutGame = "게임을 실행하지 않아도 시간이 소모됩니다.";
    public const string TimeUntilNewOffers = "새로 고침 남은 시간";
    public const string TimeUntilNextPurchase = "재구매 남은 시간";
    public const string TimeLeft = "남은 시간";
    public const string ThreePacksForTwo = "2+1 이벤트";
    public const string TripleSpeedIsOn = "게임 속도 3배속이 활성화되었습니다.";

    // Units of time
    public const string Days = "{0}일", Hours = "{0}시간", Minutes = "{0}분", Seconds = "{0}초";
}
