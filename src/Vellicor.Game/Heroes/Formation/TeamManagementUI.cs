using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Places heroes in one of three formations, or in the team for the islands.</summary>
public sealed partial class TeamManagementUI : Component, iMessageBox, iTabControl
{
    /// <summary>How far the ladder falls back for a new formation: a share of the stage, at least and at most so many.</summary>
    const int StagesBackPercent = 5, MinStagesBack = 5, MaxStagesBack = 200;

    const string Saved = "팀 편성이 적용되었습니다.";

    /// <summary>Steps from one look at the heroes' levels to the next.</summary>
    const int Interval = 30;

    readonly Formation formation = new();
    eTeamType currentTeamType;

    public void Init(eTeamType teamType)
    {
        teamTypes.SetActiveTab((int)(teamType == eTeamType.Max ? currentTeamType : teamType), setActive: true, fireChangedTabEvent: true);
        if (!IsMission && MissionPlace.Get(MissionManager.Instance.GetCurrentMissionID()).Menu == eMainManu.Hero)
            MainMenu.Instance.ShowArrow(eMainManu.Hero);    // done on the page before
    }

    public bool IsShow() => Object.IsActive;

    /// <summary>Nobody is chosen any more.</summary>
    public void UpdateHeroList()
    {
        heroList.UpdateHeroList();
        board.SetWaitingForHero(active: false);
    }

    public void Hide()
    {
        board.SetWaitingForHero(active: false);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
    }

    /// <summary>Normal, or the islands' team.</summary>
    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        currentTeamType = (eTeamType)tabIndex;
        slotButtons.SetActive(currentTeamType == eTeamType.Normal);
        SetPosition(currentTeamType == eTeamType.Island ? Formation.Island : DataManager.Instance.userData.userSaveData.teamFormatinoIndex);
    }

    public void OnClick_Apply()
    {
        SoundManager.PlayButtonClick();
        if (!formation.CanApply())
            Toast.Show("한 명이상 배치를 해야합니다.");
        else if (formation.IsApplied)
        {
            Toast.Show(Saved);
            Finish();
        }
        else if (formation.Index != Formation.Island)
            DoApply();
        else if (DataManager.Instance.userData.IsParticipantIslandNow())
        {
            Toast.Show("현재 자원섬 시즌에 참가중으로 변경할 수 없습니다.\r\n변경하려면 자원섬 시즌 참가를 취소하세요.");
            WorldMapIsland.Instance.CancelParticipant();
        }
        else
            MessageBoxManager.Instance.Show(this, Kind.SimpleConfirm, Locale.Text("자원섬에 배치된 영웅들은 실버 레벨이 초기화 됩니다.\r\n그래도 적용할까요?"));
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == Kind.SimpleConfirm && result == eMessageBoxResult.Confirm)
            DoApply();
    }

    /// <summary>Bought hours of levels go on meanwhile.</summary>
    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(Interval))
            return;
        heroList.UpdateInfo();
        UpdateBoard();
    }

    void DoApply()
    {
        formation.Apply();
        if (formation.Index == Formation.Island)
            Toast.Show(Saved);
        else
        {
            RestartLadder();
            int stage = GameManager.Instance.GetCurrentStage();
            Toast.Show("팀 편성이 적용되었습니다.\r\n{0} 스테이지부터 전투를 계속합니다.", stage.ToNumberFormat());
        }
        Finish();
        HeroInfoUI.Instance.UpdateHeroList();
        DataManager.Instance.ForceSaveData(passCheckPause: false, needToShowResult: false, forceSaveToServer: false);
    }

    /// <summary>Lets a new team begin some stages below the highest one that was cleared.</summary>
    static void RestartLadder()
    {
        DataManager.Instance.userData.userCharacterData.ResetAutoLevelUp();
        GameManager game = GameManager.Instance;
        game.StartPrevMaxStage(GetStagesBack(game.GetCurrentStage()));
        WorldMap.Instance.MoveToMyArmy();
        HeroUI.Instance.ResetSelectHero();
    }

    /// <summary>Leaves the window. The team fights as it is shown here.</summary>
    void Finish()
    {
        if (formation.Index != Formation.Island)
            MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroFormation);
        board.SetWaitingForHero(active: false);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: true);
    }

    internal static int GetStagesBack(int stage) =>
        Math.Clamp((int)MathF.Ceiling(stage * StagesBackPercent / 100f), MinStagesBack, MaxStagesBack);

    /// <summary>Shows a formation. Nothing is kept until it is applied.</summary>
    void SetPosition(int index)
    {
        formation.Load(index);
        for (int i = 0; i < positionFrames.Length; i++)
            positionFrames[i].IsChosen = i == index;
        UpdateHeroList();
        UpdateBoard();
        ShowQuestArrow((board.FirstEmptyPosition is null ? null : heroList.FirstUnplacedHero) ?? applyButton.Object);
    }

    void UpdateBoard()
    {
        board.UpdateInfo();
        heroList.SetSelect(heroList.SelectedHero);
        battlePower.Text = formation.GetBattlePower().ToNumberFormat();
    }

    bool IsGrowing => formation.Index != Formation.Island && HeroUI.HasHeroForEmptyPosition;

    void OnChosen(UserCharacterInfo hero)
    {
        board.SetWaitingForHero(active: true);
        ShowQuestArrow(board.FirstEmptyPosition);
    }

    /// <summary>Puts the chosen hero there, or sends away whoever stands there.</summary>
    void OnClick_Position(int place)
    {
        SoundManager.PlayButtonClick();
        bool isPlacing = board.IsWaitingForHero;
        formation.SetHero(isPlacing ? heroList.SelectedHero : null, place);
        heroList.SetSelect(null);
        board.SetWaitingForHero(active: false);
        UpdateBoard();
        if (isPlacing)
            ShowQuestArrow(applyButton.Object);
    }

    void OnClick_AutoPosition()
    {
        SoundManager.PlayButtonClick();
        formation.SetAutoPosition();
        UpdateBoard();
        if (formation.CanApply())
            ShowQuestArrow(applyButton.Object);
        else
            Toast.Show("모든 영웅이 일반 팀의 진형에 배치중입니다.");    // nobody is left for the islands
    }

    static bool IsMission => MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroFormation;

    /// <summary>The islands' team doesn't count for the mission: the way leads back to the other one.</summary>
    void ShowQuestArrow(SceneObject? target)
    {
        if (IsMission && target is not null)
            SelectArrow.Instance.DoShow(formation.Index == Formation.Island ? teamTypes.GetTab((int)eTeamType.Normal) : target);
    }
}
