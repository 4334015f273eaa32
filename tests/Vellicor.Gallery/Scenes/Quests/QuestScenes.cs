namespace Vellicor.Gallery;

/// <summary>Quests, missions, achievements and the guide.</summary>
static class QuestScenes
{
    /// <summary>More dungeons than any step of the daily quest asks for.</summary>
    const int MoreThanRequired = 99;

    static UserData Player => DataManager.Instance.userData;

    [Scene("quests")]
    static void Quests(SceneObject canvas)
    {
        Start(eMissionID.HeroLevelUp);
        OpenQuests();
        MainMenu.Instance.ShowMenu(eMainMenu.Quest, reload: false);
    }

    /// <summary>The end of the list, to which new quests are added.</summary>
    [Scene("quests, newest")]
    static void NewestQuest(SceneObject canvas)
    {
        Quests(canvas);
        Player.questData.questList[^1].Open();
        QuestUI.Instance.UpdateAll();
        ScrollPanel list = QuestUI.Instance.Object.GetComponentsInChildren<ScrollPanel>().Last();
        list.JumpTo(list.MaxOffset);
    }

    [Scene("quests of a new player")]
    static void QuestsOfNewPlayer(SceneObject canvas)
    {
        Start(eMissionID.QuestOpen);
        MainMenu.Instance.ShowMenu(eMainMenu.Quest, reload: false);
    }

    /// <summary>The arrow points at the tab that the player must open.</summary>
    [Scene("mission with an arrow")]
    static void MissionAtTab(SceneObject canvas) => Start(eMissionID.QuestOpen);

    /// <summary>The bag's buttons end right above the tabs. The arrow must not cover them.</summary>
    [Scene("mission with an arrow below buttons")]
    static void MissionAtTabBelowButtons(SceneObject canvas)
    {
        Start(eMissionID.ArtifactPurchase);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        MainMenu.Instance.ShowArrow(eMainMenu.Artifact);
    }

    [Scene("mission with an arrow at a price")]
    static void MissionAtPrice(SceneObject canvas) => Start(eMissionID.HeroLevelUp);

    [Scene("mission with an arrow at a face")]
    static void MissionAtPortrait(SceneObject canvas) => Start(eMissionID.HeroReinforce);

    /// <summary>The window has a line of text right above the button. The arrow must not cover it.</summary>
    [Scene("mission with an arrow in a window")]
    static void MissionInWindow(SceneObject canvas)
    {
        Start(eMissionID.HeroReinforce);
        Hero hero = Player.heroData.GetHeroList()[0];
        foreach (var (material, count) in hero.GetPromotionMaterials())
            InventoryManager.Instance.AddItem(material, count);
        SetCurrentMission(eMissionID.HeroPromote);
        WindowManager.Instance.Show(null, eWindowType.HeroPromotion, hero);
    }

    [Scene("mission done")]
    static void CompletedMission(SceneObject canvas)
    {
        Start(eMissionID.SetQuestAuto);
        MissionManager.Instance.CompleteCurrentMission(showsToast: true);

        // The guide would appear a moment later and cover the scene.
        MissionManager.Instance.CancelDelayedCalls();
        MissionManager.Instance.UpdateCurrentMission();
    }

    /// <summary>The message after the reward of the last mission.</summary>
    [Scene("missions all done")]
    static void LastReward(SceneObject canvas)
    {
        Start(eMissionID.Max);
        Player.missionData.missionList.Find(mission => mission.missionID == eMissionID.BeginnerPvP)!.getReward = false;
        MissionManager.Instance.UpdateCurrentMission();
        WindowManager.Instance.Show(null, eWindowType.Mission);
        TopWindow.Object.GetComponentsInChildren<MissionRow>().First().OnClick_GetReward();
        CelebrationScreen.Instance.EndCelebration();
    }

    /// <summary>The reward of the second mission can be collected.</summary>
    [Scene("window missions")]
    static void MissionList(SceneObject canvas)
    {
        const eMissionID completedMission = eMissionID.SetQuestAuto;
        Start(completedMission);
        Player.missionData.missionList[(int)completedMission].completed = true;
        MissionManager.Instance.UpdateCurrentMission();
        WindowManager.Instance.Show(null, eWindowType.Mission);
    }

    [Scene("guide")]
    static void Guide(SceneObject canvas)
    {
        Start(eMissionID.QuestOpen);
        ShowGuide(eGuideStep.StageClear1);
    }

    /// <summary>The guide explains the card of the mission, which is highlighted.</summary>
    [Scene("guide, a mission")]
    static void GuideWithMission(SceneObject canvas) => ShowGuideToNewPlayer(eGuideStep.Welcome3);

    /// <summary>The guide explains the arrow at the quest tab, which is highlighted.</summary>
    [Scene("guide, an arrow")]
    static void GuideWithArrow(SceneObject canvas) => ShowGuideToNewPlayer(eGuideStep.QuestOpen2);

    /// <summary>Lets the guide explain the first mission to a new player.</summary>
    static void ShowGuideToNewPlayer(eGuideStep step)
    {
        Fight.StartOnLadder(stage: 1, heroLevel: 1, seconds: 2f);
        SetCurrentMission(eMissionID.QuestOpen);
        ShowGuide(step);
    }

    static void ShowGuide(eGuideStep step)
    {
        GuideManager.Instance.Show(step);

        // A touch shows the whole text, which would appear letter by letter.
        GuideManager.Instance.OnClick_Guide();
    }

    [Scene("window achievements")]
    static void Achievements(SceneObject canvas) => OpenAchievements();

    /// <summary>The end of the list, with two achievements of which the player has completed all levels. Above it, a reward of the daily quest waits.</summary>
    [Scene("window achievements, done")]
    static void CompletedAchievements(SceneObject canvas)
    {
        OpenAchievements();
        Player.dailyQuestData.IncreaseCount(eDailyQuestID.ClearDungeon, MoreThanRequired);
        for (int island = 1; island <= IslandData.MAX_ISLAND_LEVEL; island++)
            CompleteLevel(eAchievementID.IslandOccupation, island);
        for (int step = 1; !Player.IsMaxSystemReinforceLevel(); step++)
        {
            Player.userSaveData.limitReinforceLevel = step;
            CompleteLevel(eAchievementID.IncreaseLimitReinforceLevel, step);
        }

        const float end = 9000f;
        TopWindow.Object.GetComponentsInChildren<ScrollPanel>().First().JumpTo(end);
    }

    /// <summary>Reaches the next level of an achievement, and collects its reward.</summary>
    static void CompleteLevel(eAchievementID achievement, int level)
    {
        Player.achievementData.IncreaseCount(achievement, level);
        Player.achievementData.normalAchievementList[(int)achievement].Claim();
    }

    [Scene("window achievements, stages")]
    static void AchievementsForStages(SceneObject canvas)
    {
        const int stageTab = 1;
        OpenAchievements();
        TopWindow.ShowTab(stageTab);
    }

    /// <summary>The card of the daily quest. The player has done the task, and can collect the reward.</summary>
    [Scene("notice daily quest")]
    static void CompletedDailyQuest(SceneObject canvas)
    {
        Start(eMissionID.Max);
        StartQuestOfWednesday();
        Player.dailyQuestData.IncreaseCount(eDailyQuestID.ClearDungeon, MoreThanRequired);
        DailyQuestNotice.Instance.Show();
    }

    /// <summary>Opens the main screen for a player with a certain mission.</summary>
    /// <param name="currentMission">The mission, or <see cref="eMissionID.Max"/> for a player who has completed all of them.</param>
    static void Start(eMissionID currentMission)
    {
        ExampleGame.Start();
        SetCurrentMission(currentMission);
    }

    /// <summary>Completes all missions before the given one.</summary>
    static void SetCurrentMission(eMissionID currentMission)
    {
        foreach (MissionInfo mission in Player.missionData.missionList)
        {
            bool isDone = mission.missionID < currentMission;
            mission.completed = isDone;
            mission.getReward = isDone;
        }
        MissionManager.Instance.UpdateCurrentMission();
    }

    /// <summary>Opens six quests, of which the first two are automatic and the fourth waits for a touch. Each has half the level of the one before.</summary>
    static void OpenQuests()
    {
        int level = 640;
        foreach (QuestInfo quest in Player.questData.questList.Take(6))
        {
            quest.Open();
            level /= 2;
            quest.level = level;
            quest.isAuto = quest.grade < 3;
            float progress = quest.grade == 4 ? 1f : 0.4f;
            quest.sumTime = quest.GetQuestTime() * progress;
        }
    }

    /// <summary>Starts the daily quest that has the longest text.</summary>
    static void StartQuestOfWednesday()
    {
        while (TimeManager.serverTime.DayOfWeek != DayOfWeek.Wednesday)
            TimeManager.serverTime = TimeManager.serverTime.AddDays(1);
        Player.dailyQuestData.UpdateNow();
    }

    /// <summary>Opens the window with the achievements, for a player who has begun some of them.</summary>
    static void OpenAchievements()
    {
        Start(eMissionID.Max);
        Player.SetHighestStageEver(eStageMode.Forest, 1320);
        StartQuestOfWednesday();
        Player.dailyQuestData.IncreaseCount(eDailyQuestID.ClearDungeon, 1);
        Player.achievementData.IncreaseCount(eAchievementID.ClearStage, 45);
        Player.achievementData.IncreaseCount(eAchievementID.TeamMember, 2);
        Player.achievementData.IncreaseCount(eAchievementID.RebirthPoint, 67);
        Player.achievementData.stageClearAchievementList[0].claimed = true;
        WindowManager.Instance.Show(null, eWindowType.Achievement);
    }
}
