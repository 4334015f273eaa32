using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>Quests, missions, achievements and the guide.</summary>
static class QuestScenes
{
    static UserData Player => DataManager.Instance.userData;

    [Scene("quests")]
    static void Quests(SceneObject canvas)
    {
        Start(eMissionID.HeroLevelUp);
        OpenQuests();
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
    }

    [Scene("quests of a new player")]
    static void FirstQuest(SceneObject canvas)
    {
        Start(eMissionID.QuestOpen);
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
    }

    [Scene("mission with an arrow")]
    static void Mission(SceneObject canvas) => Start(eMissionID.QuestOpen);

    [Scene("mission with an arrow below buttons")]
    static void MissionBelowButtons(SceneObject canvas)
    {
        Start(eMissionID.ArtifactPurchase);
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        MainMenu.Instance.ShowArrow(eMainManu.Artifact);
    }

    [Scene("mission with an arrow at a price")]
    static void MissionOfPrice(SceneObject canvas) => Start(eMissionID.HeroLevelUp);

    [Scene("mission with an arrow at a face")]
    static void MissionOfHero(SceneObject canvas) => Start(eMissionID.HeroReinforce);

    [Scene("mission done")]
    static void MissionDone(SceneObject canvas)
    {
        Start(eMissionID.SetQuestAuto);
        MissionManager.Instance.CompleteCurrentMission(showToolTip: true);
        MissionManager.Instance.CancelDelayedCalls();
        MissionManager.Instance.UpdateCurrentMission();
    }

    [Scene("window missions")]
    static void Missions(SceneObject canvas)
    {
        Start(eMissionID.SetQuestAuto);
        Player.missionData.missionList[1].completed = true;
        MissionManager.Instance.UpdateCurrentMission();
        MessageBoxManager.Instance.Show(null, Kind.Mission);
    }

    [Scene("guide")]
    static void Guide(SceneObject canvas)
    {
        Start(eMissionID.QuestOpen);
        GuideManager.Instance.Show(eGuideStep.StageClear1);
        GuideManager.Instance.OnClick_Guide();
    }

    [Scene("guide, a mission")]
    static void GuideToMission(SceneObject canvas) => ShowGuide(eGuideStep.Welcome3);

    [Scene("guide, an arrow")]
    static void GuideToArrow(SceneObject canvas) => ShowGuide(eGuideStep.QuestOpen2);

    /// <summary>Lets the guide explain a mission to a new player, with her whole text visible.</summary>
    static void ShowGuide(eGuideStep step)
    {
        Fight.StartOnLadder(stage: 1, heroLevel: 1, seconds: 2f);
        Player.missionData.missionList.ForEach(mission => mission.completed = mission.getReward = false);
        MissionManager.Instance.UpdateCurrentMission();
        GuideManager.Instance.Show(step);
        GuideManager.Instance.OnClick_Guide();
    }

    [Scene("window achievements")]
    static void Archivements(SceneObject canvas) => OpenArchivements();

    [Scene("window achievements, done")]
    static void Done(SceneObject canvas)
    {
        OpenArchivements();
        for (int island = 1; island <= IslandData.MAX_ISLAND_LEVEL; island++)
            CompleteLevel(eArchivementID.IslandOccupation, island);
        for (int step = 1; !Player.IsMaxSystemReinforceLevel(); step++)
        {
            Player.userSaveData.limitReinforceLevel = step;
            CompleteLevel(eArchivementID.IncreaseLimitReinforceLevel, step);
        }
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ScrollPanel>().First().JumpTo(9000f);
    }

    /// <summary>Reaches the next level of an achievement, and collects its reward.</summary>
    static void CompleteLevel(eArchivementID archivement, int level)
    {
        Player.archivementData.IncreaseCount(archivement, level);
        Player.archivementData.normalArchivementList[(int)archivement].DoClaim();
    }

    [Scene("window achievements, stages")]
    static void Stages(SceneObject canvas)
    {
        OpenArchivements();
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
    }

    [Scene("notice daily quest")]
    static void DailyQuest(SceneObject canvas)
    {
        Start(eMissionID.Max);
        Player.dailyQuestData.DoUpdate();
        Player.dailyQuestData.IncreaseCount(Player.dailyQuestData.dailyQuestInfo.GetDailyQuestID(), 99);
        DailyQuestAlramUI.Instance.Show();
    }

    /// <summary>Opens the main screen for a player who has completed all missions before the given one.</summary>
    static void Start(eMissionID currentMission)
    {
        Play.Start();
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
            quest.DoOpen();
            level /= 2;
            quest.level = level;
            quest.isAuto = quest.grade < 3;
            float progress = quest.grade == 4 ? 1f : 0.4f;
            quest.sumTime = quest.GetQuestTime() * progress;
        }
    }

    static void OpenArchivements()
    {
        Start(eMissionID.Max);
        Player.SetClearedRealMaxStageLevel(eStageMode.Forest, 1320);
        Player.dailyQuestData.DoUpdate();
        Player.dailyQuestData.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, 7);
        Player.archivementData.IncreaseCount(eArchivementID.ClearStage, 45);
        Player.archivementData.IncreaseCount(eArchivementID.TeamMember, 2);
        Player.archivementData.IncreaseCount(eArchivementID.RebirthPoint, 67);
        Player.archivementData.stageClearArchivementList[0].claimed = true;
        MessageBoxManager.Instance.Show(null, Kind.Archivement);
    }
}
