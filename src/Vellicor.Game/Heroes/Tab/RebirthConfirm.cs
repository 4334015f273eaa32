using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>
/// The window that offers a rebirth: the party starts again at the first stage and loses silver, silver levels and quests. In exchange, the player gets
/// rebirth points, which make heroes stronger for good.
/// </summary>
public sealed partial class RebirthConfirm : Component, iShow, iWWWResult
{
    /// <summary>The window updates its numbers every 30 frames.</summary>
    const int UpdateInterval = 30;

    /// <summary>The buttons that choose a stage ladder, in the order of <see cref="eStageMode"/>.</summary>
    readonly KitButton[] ladderButtons = new KitButton[ladderChoices.Length];

    AmountRow rebirthPointsRow = null!;    // assigned by Build
    KitButton rebirthButton = null!;
    PriceButton doubleRebirthButton = null!;

    /// <summary>The stage ladder on which the party fights after the rebirth.</summary>
    eStageMode chosenLadder;

    public void Show()
    {
        UpdatePointsAndPrice();
        ChooseLadder(DataManager.CanOpenNewContent() ? GameManager.Instance.GetCurrentLadder() : eStageMode.Forest);
        CallAfter(Util.MissionArrowDelay, ShowMissionArrow);
    }

    /// <summary>Updates the window's numbers: the party goes on clearing stages while it is open, so a rebirth brings more points.</summary>
    protected override void OnFrame()
    {
        if (World.EveryFrames(UpdateInterval))
            UpdatePointsAndPrice();
    }

    void UpdatePointsAndPrice()
    {
        UserData user = DataManager.Instance.userData;
        rebirthPointsRow.Show(Util.GetAssetAtlas(RebirthPoint), Util.GetAssetSprite(RebirthPoint), user.GetRebirthPoints(factor: 1));
        rebirthButton.IsEnabled = user.CanRebirth();
        doubleRebirthButton.ShowPrice(Jewel, user.GetPriceOfDoubleRebirthPoints(), user.CanRebirth());
    }

    public void OnClick_Rebirth()
    {
        SoundManager.PlayButtonClick();
        StartAnewForPoints(pointFactor: 1);
    }

    public void OnClick_DoubleRebirth()
    {
        SoundManager.PlayButtonClick();
        UserData user = DataManager.Instance.userData;
        long price = user.GetPriceOfDoubleRebirthPoints();
        if (!Payment.RequireAffordable(caller: null, Jewel, price))
            return;
        string doublePoints = user.GetRebirthPoints(factor: 2).ToNumberFormat();
        Payment.AskToBuy(caller: null, Jewel, price, title: "환생", message: "환생하고 2배의 환생 포인트({0})를 받을까요?", ok: "2배 받기",
            giveGoods: () => StartAnewForPoints(pointFactor: 2), valueInMessage: doublePoints);
    }

    /// <summary>Does nothing: the server only records the rebirth, and its answer doesn't matter.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    /// <param name="pointFactor">By how much the rebirth points are multiplied: 1, or 2 if the player has paid jewels.</param>
    void StartAnewForPoints(int pointFactor)
    {
        UserData user = DataManager.Instance.userData;
        int highestStage = user.GetHighestStageSinceRebirth(GameManager.Instance.GetCurrentLadder());
        long points = user.GetRebirthPoints(pointFactor);

        ExchangeProgressForPoints(points);
        StartAtFirstStage();
        bool hasCompletedMission = MissionManager.Instance.CompleteIfCurrent(eMissionID.Rebirth);
        if (hasCompletedMission)
            SelectHeroForArrowOfNextMission();
        ReportToServer(highestStage);
        WindowManager.Instance.CloseAll();
        DataManager.Instance.SaveNow();
        Celebrate(points);
    }

    static void SelectHeroForArrowOfNextMission() => HeroUI.Instance.SelectFirstHero();

    static void ExchangeProgressForPoints(long points)
    {
        DataManager data = DataManager.Instance;
        UserData user = data.userData;
        data.UpdateAsset(Silver, -data.GetAssetAmount(Silver));
        data.UpdateAsset(RebirthPoint, points);
        data.IncreaseAchievementCount(eAchievementID.RebirthPoint, points);
        data.IncreaseAchievementCount(eAchievementID.RebirthCount, 1);
        user.ResetMaxStageLevel();
        user.questData.ResetQuest();
        user.dailyQuestData.IncreaseCount(eDailyQuestID.Reborn, 1);

        List<Hero> heroesOutsideIslandTeam = user.heroData.GetPurchasedHeroList(sort: false, Formation.InUse);
        foreach (Hero hero in heroesOutsideIslandTeam)
            hero.ResetLevel();
    }

    void StartAtFirstStage()
    {
        GameManager.Instance.ChangeLadder(chosenLadder, slidesToNewBackground: true);
        StartLadderAnew();
        WorldMap.Instance.ScrollToOwnMarker();
        QuestUI.Instance.ResetQuest();
        DataManager.Instance.userData.heroData.ResetAutoLevelUp();
        HeroUI.Instance.UpdateRows();
    }

    /// <summary>Starts the battle on the chosen ladder. It begins at the first stage, because the rebirth has reset the highest cleared stage.</summary>
    static void StartLadderAnew() => GameManager.Instance.RestartStage();

    /// <param name="highestStage">The highest stage that was cleared before the rebirth.</param>
    void ReportToServer(int highestStage)
    {
        var request = new RequestSendEventInfo { userID = DataManager.GetUserID(), eventType = eEventType.Rebirth, eventValue = highestStage };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, request.ToJson());
    }

    /// <summary>Shows the party's first hero, and how the player's rebirth points have grown.</summary>
    static void Celebrate(long points)
    {
        DataManager data = DataManager.Instance;
        long pointsNow = data.GetAssetAmount(RebirthPoint);
        var celebration = new Celebration(Locale.Text("환생"))
        {
            Hero = data.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0].unitID,
            ValueName = Util.GetAssetName(RebirthPoint),
            OldValue = pointsNow - points,
            NewValue = pointsNow,
        };
        CelebrationScreen.Show(celebration, () => Toast.ShowTranslated(Phrase.Gained(RebirthPoint, points)));
    }

    void ShowMissionArrow() => MissionManager.Instance.ShowArrowIfCurrent(eMissionID.Rebirth, rebirthButton.Object);
}
