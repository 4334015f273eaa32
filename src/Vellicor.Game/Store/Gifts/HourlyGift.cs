using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>
/// The small gift that the player can get every hour, and its button on the main screen. The server stores the time of the last gift, and the game
/// computes from this time what the gift contained. The two requests are named after advertisements ("AD"), but the gift has none.
/// </summary>
public sealed class HourlyGift : SingletonComponent<HourlyGift>, iWWWResult, iWindowListener
{
    const int FramesBetweenUpdates = 60;

    const int GiftInterval = Util.HourSeconds;

    /// <summary>Seconds before a new player gets the first gift.</summary>
    const int FirstDelay = 60;

    /// <summary>Seconds before a failed request is repeated.</summary>
    const float RetryDelay = 30f;

    /// <summary>The gifts, of which the player gets a random one each time.</summary>
    static readonly AssetInfoClass[] possibleGifts =
    [
        Asset(eAssetType.Jewel, 50), Asset(eAssetType.Gold, 20_000), Asset(eAssetType.HonorPoint, 20), Asset(eAssetType.DungeonTicket, 1),
        Reward.Item(DragonHeart, S), Reward.Item(AncientStone, S), Reward.Item(SpritDead, S), Reward.Item(BlessingJewel, A),
    ];

    // The method Build sets this field when it creates the object.
    GiftButton button = null!;

    /// <summary>When the last gift was given. Empty until the server has sent this time.</summary>
    string lastGiftTime = "";

    bool IsLastGiftKnown => lastGiftTime.Length > 0;

    /// <summary>Seconds until the next gift. Negative if it has been ready for some time.</summary>
    long RemainingSeconds => GiftInterval - Util.GetDiffSec(Util.Now(), lastGiftTime);

    [Hud(eHudPlace.HourlyGift)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(HourlyGift), World.Current.Root);
        HourlyGift manager = root.AddComponent<HourlyGift>();
        manager.button = GiftButton.Build(root, "clock", manager.OnClick_Gift);
        return root;
    }

    [StartUp(StartStep.Game, StartOrder.HourlyGift)]
    static void StartUp() => Instance.Init();

    public void Init() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetADLastRequestDate);

    public bool IsGiftReady() => IsLastGiftKnown && RemainingSeconds <= 0;

    public void UpdateProgress() => button.ShowTimeUntilNextGift(RemainingSeconds, GiftInterval, IsLastGiftKnown);

    public void OnClick_Gift()
    {
        if (button.IsLocked)
            return;
        SoundManager.PlayButtonClick();
        if (!IsGiftReady())
        {
            button.ShowToolTip("매시간 선물", RemainingSeconds, IsLastGiftKnown);
            return;
        }
        button.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.UpdateADLastRequestDate);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            case eServerAPIType.GetADLastRequestDate when result != eServerResult.OK:
                CallAfter(RetryDelay, Init);
                break;
            case eServerAPIType.GetADLastRequestDate:
                SetLastGiftTime(((RandomADInfoClass)data).date);
                break;
            case eServerAPIType.UpdateADLastRequestDate:
                string timeOfGift = result == eServerResult.OK ? ((RandomADInfoClass)data).date : NoGift;
                FinishClaim(timeOfGift);
                break;
        }
    }

    /// <param name="date">When the last gift was given, or an empty text if the player hasn't got any yet.</param>
    void SetLastGiftTime(string date)
    {
        lastGiftTime = date;
        StoredTimes.KeepInPast(ref lastGiftTime);
        bool isNewPlayer = lastGiftTime.Length == 0;
        if (isNewPlayer)
        {
            // A new player hasn't got any gift yet. This pretends that he got one some time ago, so that the first gift is ready after FirstDelay.
            int secondsSinceLastGift = GiftInterval - FirstDelay;
            lastGiftTime = Util.GetAddTime(-secondsSinceLastGift);
        }
        UpdateProgress();
    }

    /// <summary>Computes which gift the player got at a certain time. The same time always results in the same gift.</summary>
    public static AssetInfoClass ComputeGift(string timeOfGift)
    {
        // string.GetHashCode can't be the seed, because its result differs each time the game runs.
        int seed = 17;
        foreach (char letter in timeOfGift)
            seed = unchecked(seed * 31 + letter);
        return possibleGifts[Util.GetRandom(seed, 0, possibleGifts.Length)].Clone();
    }

    /// <summary>Sends the gift by mail. Called when the server has granted a claim, before the gift's window opens.</summary>
    /// <returns>Whether the player's record has changed.</returns>
    internal static bool SendGift(string? unusedData, object answer)
    {
        string timeOfGift = ((RandomADInfoClass)answer).date;
        Instance.lastGiftTime = timeOfGift;
        Instance.UpdateProgress();
        Util.SendMail("선물", ComputeGift(timeOfGift));
        const bool hasChangedPlayer = true;
        return hasChangedPlayer;
    }

    /// <summary>The parameter of <see cref="FinishClaim"/> when the server has given no gift.</summary>
    const string NoGift = "";

    /// <param name="timeOfGift">When the gift was given, or <see cref="NoGift"/>.</param>
    void FinishClaim(string timeOfGift)
    {
        button.IsLocked = false;
        if (timeOfGift == NoGift)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        ReportGiftForStatistics();
        WindowManager.Instance.Show(this, eWindowType.HourlyGift, ComputeGift(timeOfGift));
    }

    void ReportGiftForStatistics()
    {
        var report = new ADLogInfoClass { adType = eStoreItemID.RandomADReward };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.AdLog, report.ToJson());
    }

    protected override void OnFixedStep()
    {
        if (GameManager.HasGameBegun && World.EveryFrames(FramesBetweenUpdates))
            UpdateProgress();
    }
}
