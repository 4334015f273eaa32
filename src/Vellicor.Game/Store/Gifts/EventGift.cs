namespace Vellicor.Game;

/// <summary>The gift that the player can get every few hours, and its button on the main screen. The server stores when the last one was given.</summary>
public sealed class EventGift : SingletonComponent<EventGift>, iWWWResult, iWindowListener
{
    const int FramesBetweenUpdates = 60;

    const int GiftInterval = CommonDefinition.EVENT_GIFT_HOUR * Util.HourSeconds;

    /// <summary>Seconds before a failed request is repeated.</summary>
    const float RetryDelay = 30f;

    // The method Build sets this field when it creates the object.
    GiftButton button = null!;

    /// <summary>When the last gift was given and the last monthly package was bought.</summary>
    LastGetGiftDate giftInfo = new();

    /// <summary>The latest gift, which its window shows.</summary>
    EventGiftContents? latestGift;

    /// <summary>Seconds until the next gift. Negative if it has been ready for some time.</summary>
    long RemainingSeconds => GiftInterval - Util.GetDiffSec(Util.Now(), giftInfo.lastGetDate);

    [Hud(eHudPlace.EventGift)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(EventGift), World.Current.Root);
        EventGift gift = root.AddComponent<EventGift>();
        gift.button = GiftButton.Build(root, "gift", gift.OnClick_Gift);
        return root;
    }

    [StartUp(StartStep.Managers, StartOrder.EventGifts)]
    static void StartUp() => Instance.Init();

    public void Init() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestLastGetGiftDate);

    /// <summary>
    /// Whether the server has answered the request of <see cref="Init"/>. Its answer says when the player last got a gift, and when he last bought the monthly
    /// package.
    /// </summary>
    public bool HasGiftInfo => giftInfo.lastGetDate.Length > 0;

    public LastGetGiftDate GetGiftInfo() => giftInfo;

    /// <summary>
    /// Stores the present time as that of the last purchase of the monthly package, because the server only tells this time at the start of the game.
    /// </summary>
    internal void RememberPackagePurchase() => giftInfo.lastPurchaseDate = Util.Now();

    public void UpdateProgress() => button.ShowTimeUntilNextGift(RemainingSeconds, GiftInterval, HasGiftInfo);

    public void OnClick_Gift()
    {
        if (button.IsLocked)
            return;
        SoundManager.PlayButtonClick();
        if (!HasGiftInfo || RemainingSeconds > 0)
        {
            button.ShowToolTip("이벤트 선물", RemainingSeconds, HasGiftInfo);
            return;
        }
        button.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestCheckCanGetGift);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.RequestCheckCanGetGift)
        {
            FinishClaim(isGranted: result == eServerResult.OK);
            return;
        }
        if (apiType != eServerAPIType.RequestLastGetGiftDate)
            return;
        if (result != eServerResult.OK)
        {
            CallAfter(RetryDelay, Init);
            return;
        }
        giftInfo = (LastGetGiftDate)data;
        StoredTimes.KeepInPast(ref giftInfo.lastGetDate);
        StoredTimes.KeepInPast(ref giftInfo.lastPurchaseDate);
        UpdateProgress();
    }

    /// <summary>Creates a random gift and sends it by mail. Called when the server has granted a claim, before the gift's window opens.</summary>
    /// <returns>Whether the player's record has changed.</returns>
    internal static bool SendRandomGift(string? unusedClaim, object unusedAnswer)
    {
        EventGift gift = Instance;
        gift.giftInfo.lastGetDate = Util.Now();
        gift.UpdateProgress();
        gift.latestGift = EventGiftContents.CreateRandomAndActivateOffer();
        Util.SendMail("이벤트 선물", [.. gift.latestGift.Rewards.Select(reward => reward.Clone())]);
        const bool hasChangedPlayer = true;
        return hasChangedPlayer;
    }

    void FinishClaim(bool isGranted)
    {
        button.IsLocked = false;
        if (isGranted)
            WindowManager.Instance.Show(this, eWindowType.GetEventGift, latestGift);
        else
            Toast.Show(eToastMessage.OccurError);
    }

    protected override void OnFixedStep()
    {
        if (GameManager.HasGameBegun && World.EveryFrames(FramesBetweenUpdates))
            UpdateProgress();
    }
}
