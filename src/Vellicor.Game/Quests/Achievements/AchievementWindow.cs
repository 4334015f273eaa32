using static Vellicor.Game.eAchievementID;

namespace Vellicor.Game;

/// <summary>The window of achievements. It shows the day's quest, and below it two lists: long-term goals, and rewards for stages.</summary>
public sealed class AchievementWindow : Component, iShow, iTabControl
{
    /// <summary>The index of the tab with the long-term goals.</summary>
    const int NormalTab = 0;
    const int StageTab = 1;
    const int TabCount = 2;

    /// <summary>The stage of the Forest after which the achievement for islands is shown.</summary>
    const int MinStageForIslands = 50;

    const int FramesBetweenUpdates = 60;
    const float ListHeight = 620f;

    /// <summary>The achievements in the order of the list. Some are only shown after a certain stage or on certain main servers.</summary>
    static readonly (eAchievementID ID, Func<bool>? IsShown)[] shownAchievements =
    [
        (ClearStage,                  null),
        (TeamMember,                  null),
        (ReinforceCQuality,           null),
        (ReinforceBQuality,           null),
        (ReinforceAQuality,           null),
        (ReinforceSQuality,           null),
        (ArtifactList,                null),
        (eAchievementID.RebirthPoint, null),
        (NormalPvPWin,                null),
        (ClearDungeon,                null),
        (ClearBossStage,              null),
        (IceKingdomClearBossStage,    () => DataManager.CanOpenNewContent() && HasCleared(CommonDefinition.CAN_ENTER_ICE_KINGDOM)),
        (HellClearBossStage,          () => DataManager.CanOpenNewContent() && HasCleared(CommonDefinition.CAN_ENTER_HELLFIRE)),
        (IslandOccupation,            () => HasCleared(MinStageForIslands)),
        (IncreaseLimitReinforceLevel, () => UserData.IsReinforceLimitShownEverywhere),
    ];

    readonly ListPanel[] lists = new ListPanel[TabCount];
    readonly List<AchievementRow> achievementRows = [];
    readonly List<StageAchievementRow> stageRows = [];
    DailyQuestUI dailyQuestUI = null!;    // assigned by Build
    TabControl tabControl = null!;

    static AchievementData Achievements => DataManager.Instance.userData.achievementData;

    internal static IEnumerable<AchievementInfo> VisibleAchievements =>
        shownAchievements.Where(entry => entry.IsShown?.Invoke() ?? true).Select(entry => Achievements.normalAchievementList[(int)entry.ID]);

    [Window(eWindowType.AchievementWindow)]
    public static SceneObject Build() => Kit.Window<AchievementWindow>("업적", (window, body) =>
    {
        window.dailyQuestUI = DailyQuestUI.Build(body.Object, body.ReserveBox(DailyQuestUI.Height));
        window.tabControl = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "일반@탭", "스테이지 클리어");
        Rect box = body.ReserveBox(ListHeight);
        for (int i = 0; i < window.lists.Length; i++)
            window.lists[i] = Kit.List(body.Object, box, new(box.Width, ListRow.Pitch));
        window.tabControl.Init(window, NormalTab);
        window.tabControl.MarkWhile(StageTab, () => Achievements.stageClearAchievementList.Exists(stage => stage.HasMark));
    }, WindowSize.Tall);

    /// <summary>Fills both lists. Achievements with a waiting reward come first.</summary>
    public void Show()
    {
        dailyQuestUI.Show();
        FillNormalList();
        FillStageList();
        tabControl.OpenTab(NormalTab);
        UpdateStageRows();
    }

    void FillNormalList()
    {
        ListPanel list = lists[NormalTab];
        list.Clear();
        achievementRows.Clear();
        foreach (AchievementInfo achievement in VisibleAchievements.OrderByDescending(achievement => achievement.CanClaim()))
            achievementRows.Add(AchievementRow.Build(list.Content, achievement));
        list.Reposition();
    }

    void FillStageList()
    {
        ListPanel list = lists[StageTab];
        list.Clear();
        stageRows.Clear();
        foreach (StageClearAchievementInfo stage in Achievements.stageClearAchievementList.OrderByDescending(stage => stage.CanClaim))
            stageRows.Add(StageAchievementRow.Build(list.Content, this, stage));
        list.Reposition();
    }

    /// <summary>Updates the lists, since the battle goes on while the window is open.</summary>
    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(FramesBetweenUpdates))
            return;
        foreach (AchievementRow row in achievementRows)
            row.UpdateRow();
        UpdateStageRows();
    }

    public void UpdateStageRows()
    {
        foreach (StageAchievementRow row in stageRows)
            row.UpdateRow();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < lists.Length; i++)
            lists[i].Object.SetActive(i == tabIndex);
    }

    static bool HasCleared(int stage) => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest) >= stage;
}
