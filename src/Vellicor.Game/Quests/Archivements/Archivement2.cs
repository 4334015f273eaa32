/*
 * Builds and refreshes a window with the day's quest above two tabs of rows. Build creates the
 * panels once; Show empties and refills them from the player's ArchivementData each time. While
 * the window is open, OnFixedStep updates the existing rows at intervals without sorting them
 * again. The two row lists must match the contents of the panels, since the updates go through
 * them.
 */
using static Vellicor.Game.eArchivementID;

namespace Vellicor.Game;

/// <summary>The day's quest, and below it the long-term goals and the rewards for stages.</summary>
public sealed class Archivement2 : Component, iShow, iTabControl
{
    /// <summary>
    /// The long-term goals have tab index 0. Interval is the number of frames between two updates
    /// of the rows.
    /// </summary>
    const int StageTab = 1, Interval = 60;
    const float ListHeight = 620f;

    /// <summary>As they are listed. Some come with the player's progress or on certain main servers.</summary>
    static readonly (eArchivementID ID, Func<bool>? IsShown)[] shownArchivements =
    [
        (ClearStage,                  null),
        (TeamMember,                  null),
        (ReinforceCQuality,           null),
        (ReinforceBQuality,           null),
        (ReinforceAQuality,           null),
        (ReinforceSQuality,           null),
        (ArtifactList,                null),
        (eArchivementID.RebirthPoint, null),
        (NormalPvPWin,                null),
        (ClearDungeon,                null),
        (ClearBossStage,              null),
        (IceKingdomClearBossStage,    () => DataManager.CanOpenNewContent() && HasCleared(CommonDefinition.CAN_ENTER_ICE_KINGDOM)),
        (HellClearBossStage,          () => DataManager.CanOpenNewContent() && HasCleared(CommonDefinition.CAN_ENTER_HELLFIRE)),
        (IslandOccupation,            () => HasCleared(50)),
        (IncreaseLimitReinforceLevel, () => DataManager.GetServerGroup() is 3 or 4),
    ];

    /// <summary>
    /// Indexed by tab, so StageTab + 1 gives room for both.
    /// </summary>
    readonly ListPanel[] lists = new ListPanel[StageTab + 1];
    readonly List<ArchivementItem> archivementList = [];
    readonly List<StageArchivementItem> stageClearArchivementList = [];
    DailyQuestUI dailyQuestUI = null!;    // bound by Build
    TabControl tabControl = null!;

    static ArchivementData Archivements => DataManager.Instance.userData.archivementData;

    /// <summary>Others may count, too, but pay nothing here.</summary>
    internal static IEnumerable<ArchivementInfo> Shown =>
        shownArchivements.Where(row => row.IsShown?.Invoke() ?? true).Select(row => Archivements.normalArchivementList[(int)row.ID]);

    [Window(eMessageBoxType.Archivement2)]
    public static SceneObject Build() => Kit.Window<Archivement2>("업적", (window, body) =>
    {
        window.dailyQuestUI = DailyQuestUI.Build(body.Object, body.TakeHeight(DailyQuestUI.Height));
        window.tabControl = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "일반", "스테이지 클리어");
        // Both lists get the same box and would overlap if OnChangedTab didn't leave just one of
        // them active.
        Rect box = body.TakeHeight(ListHeight);
        for (int i = 0; i < window.lists.Length; i++)
            window.lists[i] = Kit.List(body.Object, box, new(box.Width, ListRow.Pitch));
        window.tabControl.Init(window, 0);
        // Looks through the stages at each call, so the tab can be marked even while the other one
        // is open.
        window.tabControl.MarkWhile(StageTab, () => Archivements.stageClearArchivementList.Exists(stage => stage.IsNews));
    }, WindowSize.Tall);

    /// <summary>What can be taken comes first, so that nobody has to look for it.</summary>
    public void Show()
    {
        dailyQuestUI.Show();
        // Emptied together with the panels. Otherwise OnFixedStep would go on updating rows from
        // the last time the window was shown.
        archivementList.Clear();
        stageClearArchivementList.Clear();
        foreach (ListPanel list in lists)
            list.Clear();
        // True sorts before false when descending, and the sort is stable, so goals with equal
        // state keep the order of shownArchivements. The order is set here only: a goal that
        // becomes claimable later stays in its place until the next Show.
        foreach (ArchivementInfo archivement in Shown.OrderByDescending(archivement => archivement.CanReward()))
            archivementList.Add(ArchivementItem.Build(lists[0].Content, archivement));
        foreach (StageClearArchivementInfo stage in Archivements.stageClearArchivementList.OrderByDescending(stage => stage.IsWaiting))
            stageClearArchivementList.Add(StageArchivementItem.Build(lists[StageTab].Content, this, stage));
        // Only after all rows are added, so that the layout covers all of them.
        foreach (ListPanel list in lists)
            list.Reposition();
        // Asks for the event as well, because OnChangedTab is what hides the other list.
        tabControl.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);
        UpdateStageClearArchivementItem();
    }

    /// <summary>The battle goes on behind the window.</summary>
    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(Interval))
            return;
        foreach (ArchivementItem item in archivementList)
            item.UpdateInfo();
        UpdateStageClearArchivementItem();
    }

    /// <summary>
    /// Public because a stage row gets this window in Build and can have all stage rows refreshed
    /// after a claim.
    /// </summary>
    public void UpdateStageClearArchivementItem()
    {
        foreach (StageArchivementItem item in stageClearArchivementList)
            item.UpdateInfo();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < lists.Length; i++)
            lists[i].Object.SetActive(i == tabIndex);
    }

    /// <summary>
    /// Includes the stage itself: for IslandOccupation, 50 is enough and 49 is not.
    /// </summary>
    static bool HasCleared(int stage) => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) >= stage;
}
