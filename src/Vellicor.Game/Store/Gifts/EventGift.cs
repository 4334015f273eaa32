namespace Vellicor.Game;

/// <summary>A gift every three hours. The server says when the last one was given, and also when the package of the month was bought.</summary>
public sealed class EventGift : SingletonMono_Destroyable<EventGift>, iWWWResult, iMessageBox
{
    const int Wait = CommonDefinition.EVENT_GIFT_HOUR * Util.HourSeconds;

    /// <summary>Seconds until the server is asked again.</summary>
    const float RetryDelay = 30f;

    GiftButton button = null!;    // bound by Build
    LastGetGiftDate giftInfo = new();
    EventGiftDraw? given;

    /// <summary>Seconds until the next gift.</summary>
    long Left => Wait - Util.GetDiffSec(Util.Now(), giftInfo.lastGetDate);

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

    /// <summary>The server has told when the last ones were given and bought.</summary>
    public bool HasGiftInfo => giftInfo.lastGetDate.Length > 0;

    public LastGetGiftDate GetGiftInfo() => giftInfo;

    public void UpdateProgress() => button.Show(Left, Wait, HasGiftInfo);

    public void OnClick_Gift()
    {
        if (button.IsLocked)
            return;
        SoundManager.PlayButtonClick();
        if (!HasGiftInfo || Left > 0)
        {
            button.ShowToolTip("이벤트 선물", Left, HasGiftInfo);
            return;
        }
        button.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestCheckCanGetGift);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.RequestCheckCanGetGift)
            EndClaim(isGranted: result == eServerResult.OK);
        else if (apiType == eServerAPIType.RequestLastGetGiftDate && result == eServerResult.OK)
        {
            giftInfo = (LastGetGiftDate)data;
            StoredTimes.LimitStart(ref giftInfo.lastGetDate);
            StoredTimes.LimitStart(ref giftInfo.lastPurchaseDate);
            UpdateProgress();
        }
        else if (apiType == eServerAPIType.RequestLastGetGiftDate)
            CallAfter(RetryDelay, Init);
    }

    /// <summary>The server has marked the gift as given: it is in the mail box before anyone sees it.</summary>
    internal static bool Give(string? claim, object answer)
    {
        EventGift button = Instance;
        button.giftInfo.lastGetDate = Util.Now();
        button.UpdateProgress();
        button.given = EventGiftDraw.Make();
        Util.SendMail("이벤트 선물", [.. button.given.Rewards.Select(reward => reward.Clone())]);
        return true;
    }

    void EndClaim(bool isGranted)
    {
        button.IsLocked = false;
        if (isGranted)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.GetEventGift, given);
        else
            Toast.Show(eToastMessage.OccurError);
    }

    protected override void OnFixedStep()
    {
        if (GameManager.inited && World.EveryFrames(60))
            UpdateProgress();
    }
}
