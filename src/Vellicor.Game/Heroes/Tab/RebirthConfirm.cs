using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>Offers to begin the ladder anew: silver, levels and quests go, rebirth points come.</summary>
public sealed partial class RebirthConfirm : Component, iShow, iWWWResult
{
    readonly KitButton[] rebirthStage = new KitButton[stages.Length];
    AmountRow assetAmount = null!;    // bound by Build
    KitButton ok = null!;
    PriceButton okDouble = null!;
    eStageMode selectedStageMode;

    public void Show()
    {
        UpdateInfo();
        SetRebirthStage(DataManager.CanOpenNewContent() ? GameManager.Instance.GetCurrentStageMode() : eStageMode.Forest);
        CallAfter(0.5f, ShowRebirthQuestArrow);
    }

    /// <summary>The party climbs on meanwhile.</summary>
    protected override void OnFrame()
    {
        if (World.EveryFrames(30))
            UpdateInfo();
    }

    void UpdateInfo()
    {
        UserData user = DataManager.Instance.userData;
        assetAmount.Show(Util.GetAssetAtlas(RebirthPoint), Util.GetAssetSprite(RebirthPoint), user.GetRebirthPoints(factor: 1));
        ok.IsEnabled = user.CanRebirth();
        okDouble.ShowPrice(Jewel, user.GetAmountJewelForDoubleRebirthPoint(), user.CanRebirth());
    }

    public static float GetStagmeModeFactor() => UserData.GetRebirthPointBonus();

    public void OnClick_Rebirth()
    {
        SoundManager.PlayButtonClick();
        DoRebirth(1);
    }

    public void OnClick_DoubleRebirth()
    {
        SoundManager.PlayButtonClick();
        long price = DataManager.Instance.userData.GetAmountJewelForDoubleRebirthPoint();
        if (Payment.CheckAffordable(caller: null, Jewel, price))
            Question.Ask($"{Locale.Text("보석을 사용해 환생할까요?")}\r\n{Phrase.Amount(Jewel, price)}", confirmed: () => Payment.TryBuy(caller: null, Jewel, price, () => DoRebirth(2)));
    }

    /// <summary>The server only keeps a record of it.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    void DoRebirth(int factor)
    {
        DataManager data = DataManager.Instance;
        UserData user = data.userData;
        int stage = user.GetClearedMaxStageLevel(GameManager.Instance.GetCurrentStageMode());
        long points = user.GetRebirthPoints(factor);

        data.UpdateAsset(Silver, -data.GetAssetAmount(Silver));
        data.UpdateAsset(RebirthPoint, points);
        data.IncreaseArchivementCount(eArchivementID.RebirthPoint, points);
        data.IncreaseArchivementCount(eArchivementID.RebirthCount, 1);
        user.ResetMaxStageLevel();
        user.questData.ResetQuest();
        user.dailyQuestData.IncreaseCount(eDailyQuestID.Reborn, 1);
        foreach (UserCharacterInfo hero in user.userCharacterData.GetPurchasedCharacterList(sort: false, Formation.InUse))
            hero.ResetLevel();

        GameManager.Instance.SetCurrentStageMode(selectedStageMode, needToChangeBG: true);
        GameManager.Instance.RestartStage();
        WorldMap.Instance.MoveToMyArmy();
        QuestUI.Instance.ResetQuest();
        DataManager.Instance.userData.userCharacterData.ResetAutoLevelUp();
        HeroUI.Instance.UpdateAll();
        if (MissionManager.Instance.CompleteIfCurrent(eMissionID.Rebirth))
            HeroUI.Instance.SetSelectFirstHero();
        var news = new RequestSendEventInfo { userID = DataManager.GetUserID(), eventType = eEventType.Rebirth, eventValue = stage };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, news.ToJson());
        MessageBoxManager.Instance.CloseAll();
        data.SaveNow();
        long total = data.GetAssetAmount(RebirthPoint);
        var moment = new Celebration(Locale.Text("환생"))
        {
            Hero = user.userCharacterData.GetAllocatedCharacterList(Formation.InUse)[0].unitID,
            Name = Util.GetAssetString(RebirthPoint), From = total - points, To = total,
        };
        CelebrationScreen.Show(moment, () => Toast.ShowTranslated(Phrase.Gained(RebirthPoint, points)));
    }

    void ShowRebirthQuestArrow() => MissionManager.Instance.ShowArrowIfCurrent(eMissionID.Rebirth, ok.Object);
}
