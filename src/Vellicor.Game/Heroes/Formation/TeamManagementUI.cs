namespace Vellicor.Game;

/// <summary>The team editor: places heroes in one of three formations, or in the team for the islands.</summary>
public sealed partial class TeamManagementUI : Component, iWindowListener, iTabControl
{
    /// <summary>
    /// When the player has changed the party's formation, the party continues below the highest cleared stage, because it may be weaker now. The distance is
    /// this percentage of the present stage's number: 50 stages at stage 1,000.
    /// </summary>
    const int StagesBackPercent = 5;

    /// <summary>After a change of its formation, the party continues at least this many stages below the highest cleared one.</summary>
    const int MinStagesBack = 5;

    /// <summary>After a change of its formation, the party continues at most this many stages below the highest cleared one.</summary>
    const int MaxStagesBack = 200;

    /// <summary>The kind of window that warns the player before a new team for the islands is applied.</summary>
    const eWindowType IslandTeamWarning = eWindowType.SimpleConfirm;

    const string SavedMessage = "팀 편성이 적용되었습니다.";

    /// <summary>The screen updates the heroes' values every 30 frames.</summary>
    const int UpdateInterval = 30;

    /// <summary>The formation that the player edits.</summary>
    readonly Formation formation = new();

    eTeamType currentTeamType;

    static bool IsFormationMissionCurrent => MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroFormation;

    /// <summary>Whether the party has an empty position and the player owns a hero for it. Always false while he edits the islands' team.</summary>
    bool CanPartyGrow => formation.Index != Formation.Island && HeroUI.HasHeroForEmptyPosition;

    public void Init(eTeamType teamType)
    {
        const eTeamType lastShownType = eTeamType.Max;
        eTeamType typeToShow = teamType == lastShownType ? currentTeamType : teamType;
        teamTypeTabs.OpenTab((int)typeToShow);
        if (IsMissionOnMainScreenOfHeroTab())
            MainMenu.Instance.ShowArrow(eMainMenu.Hero);    // leads back there
    }

    /// <summary>
    /// Whether the way to the current mission begins on the main screen of the hero tab. This is true for all missions of this tab but the one for a new
    /// formation, which the player does in the team editor.
    /// </summary>
    static bool IsMissionOnMainScreenOfHeroTab()
    {
        if (IsFormationMissionCurrent)
            return false;
        eMissionID mission = MissionManager.Instance.GetCurrentMissionID();
        return MissionPlace.Get(mission).Menu == eMainMenu.Hero;
    }

    public bool IsShown() => Object.IsActive;

    /// <summary>Builds the list of owned heroes anew. No hero is selected afterwards.</summary>
    public void UpdateHeroList()
    {
        heroList.UpdateHeroList();
        board.SetChoosingPosition(isChoosing: false);
    }

    public void Hide()
    {
        board.SetChoosingPosition(isChoosing: false);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
    }

    /// <param name="tabIndex">The <see cref="eTeamType"/> that the player wants to edit.</param>
    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        currentTeamType = (eTeamType)tabIndex;
        formationButtonRow.SetActive(currentTeamType == eTeamType.Normal);
        int partyFormation = DataManager.Instance.userData.userSaveData.teamFormatinoIndex;
        ShowFormation(currentTeamType == eTeamType.Island ? Formation.Island : partyFormation);
    }

    public void OnClick_Apply()
    {
        SoundManager.PlayButtonClick();
        if (!formation.CanApply())
        {
            Toast.Show("한 명 이상 배치를 해야 합니다.");
            return;
        }
        if (formation.IsApplied)
        {
            Toast.Show(SavedMessage);
            FinishEditing();
            return;
        }
        if (formation.Index == Formation.Island)
            RequestToApplyIslandTeam();
        else
            ApplyFormation();
    }

    /// <summary>
    /// Asks whether the islands' team should really be applied, because its heroes lose their levels. During a season, the team can't be changed, and the
    /// player can only leave the season.
    /// </summary>
    void RequestToApplyIslandTeam()
    {
        bool takesPartInSeason = DataManager.Instance.userData.IsParticipantIslandNow();
        if (takesPartInSeason)
            OfferToLeaveSeason();
        else
            AskBeforeHeroesLoseLevels();
    }

    /// <summary>Warns the player. <see cref="OnResult"/> applies the team after a confirmation.</summary>
    void AskBeforeHeroesLoseLevels()
    {
        string warning = Locale.Text("자원섬에 배치된 영웅들은 실버 레벨이 초기화됩니다.\r\n그래도 적용할까요?");
        WindowManager.Instance.Show(this, IslandTeamWarning, warning);
    }

    /// <summary>Tells the player that the islands' team can't be changed during a season, and asks whether to leave the season.</summary>
    static void OfferToLeaveSeason()
    {
        Toast.Show("현재 자원섬 시즌에 참가 중이므로 변경할 수 없습니다.\r\n변경하려면 자원섬 시즌 참가를 취소하세요.");
        WorldMapIsland.Instance.AskToLeaveSeason();
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == IslandTeamWarning && result == eWindowResult.Confirm)
            ApplyFormation();
    }

    /// <summary>Keeps the values up to date, because heroes can level up by themselves while the player edits the team.</summary>
    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(UpdateInterval))
            return;
        heroList.UpdateRows();
        UpdateBoard();
    }

    void ApplyFormation()
    {
        formation.Apply();
        if (formation.Index == Formation.Island)
            Toast.Show(SavedMessage);
        else
        {
            StartNewTeamBelowHighestStage();
            Toast.ShowTranslated($"{Locale.Text(SavedMessage)}\r\n{GetTextAboutStage(GameManager.Instance.GetCurrentStage())}", canBeSkipped: false);
        }
        FinishEditing();
        HeroInfoUI.Instance.UpdateHeroList();
        SaveUnlessPaused();
    }

    static void SaveUnlessPaused() => DataManager.Instance.StartSave(evenDuringPause: false, showsResult: false, forceSaveToServer: false);

    /// <summary>Lets the party continue from a stage below the highest cleared one, because the new team may be weaker than the previous one.</summary>
    static void StartNewTeamBelowHighestStage()
    {
        LetAutoLevelUpBeginWithFirstHero();
        GameManager game = GameManager.Instance;
        game.StartBelowHighestStage(GetStagesBelowHighest(game.GetCurrentStage()));
        WorldMap.Instance.ScrollToOwnMarker();
        HeroUI.Instance.DeselectAllHeroes();
    }

    /// <summary>Says on which stage the fight goes on.</summary>
    static string GetTextAboutStage(int stage) => Locale.Text("{0} 스테이지부터 전투를 계속합니다.", stage.ToNumberFormat());

    static void LetAutoLevelUpBeginWithFirstHero() => DataManager.Instance.userData.heroData.ResetAutoLevelUp();

    /// <summary>Completes the mission for a new formation, and returns to the list of heroes.</summary>
    void FinishEditing()
    {
        if (formation.Index != Formation.Island)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroFormation);
        board.SetChoosingPosition(isChoosing: false);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: true);
    }

    /// <summary>The number of stages between the highest cleared one and the one where the party goes on after a change of its formation.</summary>
    /// <param name="stage">The stage on which the party fights before the change.</param>
    internal static int GetStagesBelowHighest(int stage)
    {
        int stagesBack = (int)MathF.Ceiling(stage * StagesBackPercent / 100f);
        return Math.Clamp(stagesBack, MinStagesBack, MaxStagesBack);
    }

    /// <summary>Shows a formation as it was last applied. Changes of the formation that was shown before are lost.</summary>
    /// <param name="formationIndex">The index of the formation, such as <see cref="Formation.Island"/>.</param>
    void ShowFormation(int formationIndex)
    {
        formation.Load(formationIndex);
        for (int i = 0; i < formationButtons.Length; i++)
            formationButtons[i].IsChosen = i == formationIndex;
        UpdateHeroList();
        UpdateBoard();

        bool hasEmptyPosition = board.FirstEmptyPosition is not null;
        SceneObject? heroToPlace = hasEmptyPosition ? heroList.FirstUnplacedHero : null;
        ShowMissionArrow(heroToPlace ?? saveButton.Object);
    }

    void UpdateBoard()
    {
        board.UpdateHeroes();
        heroList.UpdateSelectionAndPlacement();
        battlePowerLabel.Text = formation.GetBattlePower().ToNumberFormat();
        consequenceLabel.Text = GetConsequence();
    }

    /// <summary>
    /// Says how many heroes would be left out if the player saved the formation, or otherwise on which stage the party would go on. Empty if neither matters.
    /// </summary>
    string GetConsequence()
    {
        if (formation.Index == Formation.Island)
            return "";    // Heroes of the islands' team can't fight anywhere else, so it may be a small one.

        int forgottenHeroes = formation.ForgottenHeroCount;
        if (forgottenHeroes > 0)
            return Locale.Text("더 배치할 수 있는 영웅: {0}명", forgottenHeroes);
        if (formation.IsApplied)
            return "";

        GameManager game = GameManager.Instance;
        int nextStage = game.GetStageBelowHighest(GetStagesBelowHighest(game.GetCurrentStage()));
        return GetTextAboutStage(nextStage);
    }

    /// <summary>Called when the player has touched a hero in the list. Now a position has to be chosen.</summary>
    void OnHeroChosen(Hero hero)
    {
        board.SetChoosingPosition(isChoosing: true);
        ShowMissionArrow(board.FirstEmptyPosition);
    }

    /// <summary>Puts the selected hero at the touched position. If no hero is selected, empties the position.</summary>
    void OnClick_Position(int position)
    {
        SoundManager.PlayButtonClick();
        bool isHeroSelected = board.IsChoosingPosition;
        Hero? heroToPlace = isHeroSelected ? heroList.SelectedHero : null;
        formation.SetHero(heroToPlace, position);
        heroList.SelectHero(null);
        board.SetChoosingPosition(isChoosing: false);
        UpdateBoard();
        if (isHeroSelected)
            ShowMissionArrow(saveButton.Object);
    }

    void OnClick_AutoPosition()
    {
        SoundManager.PlayButtonClick();
        formation.PlaceStrongestHeroes();
        UpdateBoard();
        if (formation.CanApply())
            ShowMissionArrow(saveButton.Object);
        else
            SayThatAllHeroesAreInParty();    // This can only happen to the islands' team.
    }

    /// <summary>Says why nobody could be placed, and where the player gets more heroes without paying, if there are any.</summary>
    static void SayThatAllHeroesAreInParty()
    {
        string message = Locale.Text("모든 영웅이 일반 팀의 진형에 배치 중입니다.");
        if (DataManager.Instance.userData.heroData.GetHeroList().Exists(HeroCatalogue.IsFree))
            message += $"\r\n{Locale.Text("영웅 도감에 무료로 얻을 수 있는 영웅이 있습니다.")}";
        Toast.ShowTranslated(message, canBeSkipped: false);
    }

    /// <summary>
    /// During the mission for a new formation, points an arrow at a control. While the islands' team is shown, the arrow points at the tab of the normal team
    /// instead, because only that one counts for the mission.
    /// </summary>
    void ShowMissionArrow(SceneObject? control)
    {
        if (!IsFormationMissionCurrent || control is null)
            return;
        bool isIslandTeam = formation.Index == Formation.Island;
        SelectArrow.Instance.PointTo(isIslandTeam ? teamTypeTabs.GetTabObject((int)eTeamType.Normal) : control);
    }
}
