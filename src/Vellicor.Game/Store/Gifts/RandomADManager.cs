/*
 * Runs an hourly gift from one stored time, lastRequestDate. Init asks the server for this time at
 * the start, and OnFixedStep keeps the button's countdown up to date from it. A click on a ready
 * gift locks the button and sends the claim. Give mails the gift and restarts the countdown, while
 * OnResult leads to EndClaim, which unlocks the button and opens the window. Both compute the gift
 * from the date in the answer, so mail and window agree.
 */
using static Vellicor.Game.Reward;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>A small gift every hour. The server notes when it was given; that moment alone decides what it is.</summary>
public sealed class RandomADManager : SingletonMono_Destroyable<RandomADManager>, iWWWResult, iMessageBox
{
    /// <summary>
    /// If the server has no date, OnResult sets one 60 - 3600 = -3540 seconds from now, which
    /// leaves 60 seconds to wait.
    /// </summary>
    const int AD_DELAY = Util.HourSeconds, FirstWait = 60;

    /// <summary>Seconds until the server is asked again.</summary>
    const float RetryDelay = 30f;

    /// <summary>
    /// GetGift picks by index, so a change of order or length changes which gift a date stands for.
    /// </summary>
    static readonly AssetInfoClass[] assetList =
    [
        Asset(eAssetType.Jewel, 50), Asset(eAssetType.Gold, 20_000), Asset(eAssetType.HonorPoint, 20), Asset(eAssetType.DungeonTicket, 1),
        Reward.Item(DragonHeart, S), Reward.Item(AncientStone, S), Reward.Item(SpritDead, S), Reward.Item(BlessingJewel, A),
    ];

    GiftButton button = null!;    // bound by Build
    /// <summary>
    /// Empty means that the time isn't known yet, and then no gift can be claimed.
    /// </summary>
    string lastRequestDate = "";

    /// <summary>
    /// Zero or less once the gift is ready: 600 seconds after the last one it is 3000, after 4000
    /// seconds it is -400.
    /// </summary>
    long Left => AD_DELAY - Util.GetDiffSec(Util.Now(), lastRequestDate);

    [Hud(eHudPlace.HourlyGift)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(RandomADManager), World.Current.Root);
        RandomADManager manager = root.AddComponent<RandomADManager>();
        manager.button = GiftButton.Build(root, "clock", manager.OnClick_ShowAD);
        return root;
    }

    [StartUp(StartStep.Game, StartOrder.Videos)]
    static void StartUp() => Instance.Init();

    public void Init() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetADLastRequestDate);

    public bool CanShowAD() => lastRequestDate.Length > 0 && Left <= 0;

    public void UpdateProgress() => button.Show(Left, AD_DELAY, lastRequestDate.Length > 0);

    public void OnClick_ShowAD()
    {
        if (button.IsLocked)
            return;
        SoundManager.PlayButtonClick();
        if (!CanShowAD())
        {
            button.ShowToolTip("매시간 선물", Left, isKnown: lastRequestDate.Length > 0);
            return;
        }
        // Locked before the request, so that further clicks send no second claim. EndClaim unlocks
        // it after success and failure alike.
        button.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.UpdateADLastRequestDate);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        switch (apiType)
        {
            // A failed answer leaves the date as it is and its data unread.
            case eServerAPIType.GetADLastRequestDate when result != eServerResult.OK:
                CallAfter(RetryDelay, Init);
                break;
            case eServerAPIType.GetADLastRequestDate:
                lastRequestDate = ((RandomADInfoClass)data).date;
                StoredTimes.LimitStart(ref lastRequestDate);
                // Whoever never had one gets it soon.
                if (lastRequestDate.Length == 0)
                    lastRequestDate = Util.GetAddTime(FirstWait - AD_DELAY);
                UpdateProgress();
                break;
            case eServerAPIType.UpdateADLastRequestDate:
                // An empty text tells EndClaim that the claim failed.
                EndClaim(result == eServerResult.OK ? ((RandomADInfoClass)data).date : "");
                break;
        }
    }

    public static AssetInfoClass GetGift(string date)
    {
        // The runtime's own hash of a text differs from run to run.
        int seed = 17;
        // The order of the letters counts: "12" gives 17 * 31 + 49 = 576, then 576 * 31 + 50 =
        // 17906. Long texts overflow and wrap round.
        foreach (char letter in date)
            seed = unchecked(seed * 31 + letter);
        // The clone keeps callers from changing the shared list entry.
        return assetList[Util.GetRandom(seed, 0, assetList.Length)].Clone();
    }

    /// <summary>The server has marked the gift as given: it is in the mail box before anyone sees it.</summary>
    internal static bool Give(string? claim, object answer)
    {
        string date = ((RandomADInfoClass)answer).date;
        Instance.lastRequestDate = date;
        Instance.UpdateProgress();
        Util.SendMail("선물", GetGift(date));
        return true;
    }

    void EndClaim(string date)
    {
        button.IsLocked = false;
        if (date.Length == 0)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        // OnResult has no case for AdLog, so its answer changes nothing here.
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.AdLog, new ADLogInfoClass { adType = eStoreItemID.RandomADReward }.ToJson());
        MessageBoxManager.Instance.Show(this, eMessageBoxType.RandomAD, GetGift(date));
    }

    protected override void OnFixedStep()
    {
        if (GameManager.inited && World.EveryFrames(60))
            UpdateProgress();
    }
}
