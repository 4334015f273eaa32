namespace Vellicor.Game.Tests;

/// <summary>What happens to the stage and to the heroes when the player saves a team in the team editor.</summary>
public sealed class SavedTeamTests : IDisposable
{
    const int HighestStage = 200;

    /// <summary>The stage at which a new team starts.</summary>
    const int StageOfNewTeam = 190;

    /// <summary>Stands for a touch on the first filled position, which removes the hero there.</summary>
    const string FirstHero = "first hero";

    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static GameManager Game => GameManager.Instance;

    public void Dispose() => play.Dispose();

    /// <summary>The second formation has the same heroes as the first one, which is in use.</summary>
    [Theory]
    [InlineData(HighestStage)]
    [InlineData(HighestStage, "2", "1")]
    [InlineData(StageOfNewTeam, "2")]
    [InlineData(StageOfNewTeam, FirstHero)]
    public void Only_a_changed_team_starts_some_stages_lower_and_a_message_names_its_stage(int expectedStage, params string[] touches)
    {
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Formation.AllBattles))
            hero.stagePosition = hero.allPosition;
        Player.SetClearedStageLevel(HighestStage);
        Game.SetCurrentStage(HighestStage);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Normal);
        play.Step(0.1f);

        foreach (string touch in touches)
            play.Touch(touch == FirstHero ? FindFirstFilledPosition() : FindTeamButton(number: touch));
        bool isNewTeam = expectedStage == StageOfNewTeam;
        bool isHeroMissing = touches.Contains(FirstHero);    // Then the line above the button says that instead.
        Assert.Equal(isNewTeam && !isHeroMissing, IsStageAnnounced(StageOfNewTeam));
        Player.loadingState = eLoadingDataResult.Done;
        play.Server.Requests.Clear();
        play.Touch(Captions.FindVisibleButton(HeroUI.Instance.Object, Captions.Save).Object);
        Assert.Equal(expectedStage, Game.GetCurrentStage());
        Assert.False(HeroUI.Instance.IsTeamManagementShown());
        Assert.Equal(isNewTeam ? 1 : 0, play.Server.CountRequests(eServerAPIType.JustCheckConnect));    // Each save begins with this request.
        string message = ShownMessage;
        Assert.StartsWith(Locale.Text("팀 편성이 적용되었습니다."), message);
        Assert.Equal(isNewTeam, message.Contains($"{StageOfNewTeam}", StringComparison.Ordinal));
        play.Step(0.1f);
        List<Hero> party = Player.heroData.GetAllocatedHeroList(Formation.InUse);
        Assert.Equal(party, HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().Select(row => row.hero));
        Assert.Equal(party.ToHashSet(), DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>().Select(row => row.GetHero()!).ToHashSet());
        Assert.Equal((party[0], true), (HeroUI.Instance.GetSelectedHero(), HeroUI.Instance.GetSelectedRow()!.Object.IsActive));
        Assert.All(HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>(), portrait => Assert.Equal(
            portrait.hero.IsInParty,
            portrait.Object.GetComponentsInChildren<Sprite>().Any(icon => icon.Object.ActiveSelf && icon.SpriteName == "flag")));
    }

    [Fact]
    public void A_hero_who_has_been_deleted_disappears_from_the_list()
    {
        Hero hero = BuyHero();
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Normal);
        int rowCount = CountVisibleRows();
        hero.purchased = false;
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Normal);
        Assert.Equal(rowCount - 1, CountVisibleRows());

        static int CountVisibleRows() => HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementRow>().Count(row => row.Object.IsActive);
    }

    /// <summary>On the battlefield, the front is on the right. The positions are counted from top to bottom, and the first three are in front.</summary>
    [Fact]
    public void The_board_has_the_front_on_the_right()
    {
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Normal);
        Rect[] positions = [.. HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>().Select(position => position.Object.GetCanvasBounds())];
        float[] columns = [.. positions.Select(position => position.X).Distinct().OrderDescending()];
        float[] rows = [.. positions.Select(position => position.Y).Distinct().Order()];
        Assert.Equal((3, 3), (columns.Length, rows.Length));
        Assert.Equal(Enumerable.Range(0, 9), positions.Select(position => 3 * Array.IndexOf(columns, position.X) + Array.IndexOf(rows, position.Y)));
    }

    [Fact]
    public void A_chosen_hero_and_all_positions_are_highlighted_until_the_player_chooses_a_position_or_another_team()
    {
        Hero hero = BuyHero();
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Normal);
        play.Step(0.1f);
        SceneObject row = FindRow(hero);
        Assert.Equal((false, false, false), GetHighlights());
        play.Touch(row);
        play.Step(0.3f);
        Assert.Equal((true, true, false), GetHighlights());
        PositionCell lastPosition = HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>().Last();
        play.Touch(lastPosition.Object);
        Assert.Equal((false, false, true), GetHighlights());
        Assert.False(lastPosition.IsEmpty());

        play.Touch(row);
        play.Step(0.3f);
        play.Touch(FindTeamButton(number: "1"));
        Assert.Equal((false, false, false), GetHighlights());
        play.Touch(Captions.FindVisibleButton(HeroUI.Instance.Object, Captions.PlaceAutomatically).Object);
        Assert.Equal((false, false, true), GetHighlights());

        (bool IsHeroChosen, bool DoPositionsFlash, bool IsHeroPlaced) GetHighlights() =>
        (
            HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementRow>().Any(other => other.Object.GetRequiredComponent<KitButton>().IsChosen),
            HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>().All(position => HasVisibleIcon(position.Object, "cell chosen")),
            HasVisibleIcon(row, "check")
        );

        static bool HasVisibleIcon(SceneObject parent, string name) =>
            parent.GetComponentsInChildren<Sprite>().Any(sprite => sprite.Object.IsActive && sprite.SpriteName == name && sprite.Color.A > 0);
    }

    [Fact]
    public void Heroes_of_the_islands_team_keep_their_levels_when_the_team_is_saved_unchanged()
    {
        Hero islandHero = Player.heroData.GetAllHeroList().First(hero => !hero.IsInParty);
        islandHero.purchased = true;
        islandHero.islandPosition = eUnitPosition.B;
        islandHero.SetLevel(300);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Island);
        play.Step(0.5f);
        play.Touch(Captions.FindVisibleButton(HeroUI.Instance.Object, Captions.Save).Object);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal(300, islandHero.level);
    }

    /// <param name="expectedLevel">The hero's level afterwards. The islands' heroes begin with level 1.</param>
    [Theory]
    [InlineData(Captions.Cancel, eUnitPosition.None, 70)]
    [InlineData(Captions.OK, eUnitPosition.C, 1)]
    public void A_new_team_for_the_islands_is_saved_after_a_warning_about_lost_levels(string answer, eUnitPosition expectedPosition, int expectedLevel)
    {
        Hero hero = PlaceHeroOnIslands();
        play.Touch(Captions.FindVisibleButton(HeroUI.Instance.Object, Captions.Save).Object);
        Assert.Equal(eUnitPosition.None, hero.islandPosition);
        Assert.False(IsStageAnnounced(stage: 1));    // The party goes on as before.
        Captions.FindButton(ShellPlay.Windows.GetTopWindow()!, answer).Button.Click();
        Assert.Equal((expectedPosition, expectedLevel), (hero.islandPosition, hero.level));
        Assert.Equal(answer == Captions.OK, ShownMessage == Locale.Text("팀 편성이 적용되었습니다."));
        Assert.Equal(expectedPosition == eUnitPosition.None, HeroUI.Instance.IsTeamManagementShown());
    }

    [Theory]
    [InlineData(eTeamType.Normal, true)]
    [InlineData(eTeamType.Island, false)]
    public void Only_the_normal_team_counts_for_the_mission(eTeamType team, bool isCompleted)
    {
        Hero hero = BuyHero();
        BuyHero();    // Without another hero for the party, the mission would be skipped.
        MissionProgress.StartMission(eMissionID.HeroFormation);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)team);
        play.Step(0.1f);
        play.Touch(FindRow(hero));
        play.Touch(HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>().Last().Object);
        play.Touch(Captions.FindVisibleButton(HeroUI.Instance.Object, Captions.Save).Object);
        if (team == eTeamType.Island)
            Captions.FindButton(ShellPlay.Windows.GetTopWindow()!, Captions.OK).Button.Click();
        Assert.False(HeroUI.Instance.IsTeamManagementShown());
        Assert.Equal(isCompleted, Player.missionData.GetCurrentMission()!.completed);
    }

    [Fact]
    public void During_a_season_the_team_for_the_islands_stays_and_the_player_may_leave_the_season()
    {
        Hero hero = PlaceHeroOnIslands();
        Player.userSaveData.participateIsland = true;
        play.Touch(Captions.FindVisibleButton(HeroUI.Instance.Object, Captions.Save).Object);
        Assert.Equal(eWindowType.NeedIslandParticipantTicket, ShownWindow);
        Assert.StartsWith(Locale.Text("현재 자원섬 시즌에 참가 중이므로 변경할 수 없습니다.\r\n변경하려면 자원섬 시즌 참가를 취소하세요."), ShownMessage);
        Assert.Equal(eUnitPosition.None, hero.islandPosition);
    }

    [Fact]
    public void A_team_without_heroes_is_not_saved()
    {
        List<Hero> party = Player.heroData.GetAllocatedHeroList(Formation.InUse);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Normal);
        play.Step(0.1f);
        foreach (Hero _ in party)
            play.Touch(FindFirstFilledPosition());
        Assert.DoesNotContain(HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>(),
            position => position.Object.GetComponentsInChildren<HeroIcon>().Any(portrait => portrait.Object.IsActive));
        play.Touch(Captions.FindVisibleButton(HeroUI.Instance.Object, Captions.Save).Object);
        Assert.Equal(Locale.Text("한 명 이상 배치를 해야 합니다."), ShownMessage);
        Assert.Equal(party, Player.heroData.GetAllocatedHeroList(Formation.InUse));

        play.Touch(Captions.FindIconButton(HeroUI.Instance.Object, "close").Object);
        Assert.True(HeroUI.Instance.IsListShown());
        Assert.Equal(party, Player.heroData.GetAllocatedHeroList(Formation.InUse));
    }

    [Theory]
    [InlineData(eTeamType.Normal, "자원섬에 배치 중입니다.")]
    [InlineData(eTeamType.Island, "일반에 배치 중입니다.")]
    public void A_hero_of_the_other_team_cannot_be_chosen(eTeamType editedTeam, string reason)
    {
        Hero islandHero = BuyHero();
        islandHero.islandPosition = eUnitPosition.A;
        Hero unavailableHero = editedTeam == eTeamType.Normal ? islandHero : Player.heroData.GetAllocatedHeroList(Formation.InUse)[0];
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)editedTeam);
        play.Step(0.1f);
        Assert.Equal(editedTeam == eTeamType.Normal, HeroUI.Instance.Object.GetComponentsInChildren<KitButton>()
            .Any(button => button.Object.IsActive && button.Caption?.Text == "2"));    // chooses one of three teams, which only exist for other battles
        play.Touch(FindRow(unavailableHero));
        Assert.Equal(Locale.Text(reason), ShownMessage);
        Assert.Null(HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementHeroList>().Single().SelectedHero);
    }

    /// <summary>Whether the team editor says that the party goes on at this stage after the team has been saved.</summary>
    static bool IsStageAnnounced(int stage) => HeroUI.Instance.Object.GetComponentsInChildren<Label>()
        .Any(label => label.Object.IsActive && label.Text == Locale.Text("{0} 스테이지부터 전투를 계속합니다.", stage.ToNumberFormat()));

    /// <summary>Gives the player a hero with level 70, and puts him at the third position of the islands' team, which isn't saved yet.</summary>
    Hero PlaceHeroOnIslands()
    {
        Hero hero = BuyHero();
        hero.SetLevel(70);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Island);
        play.Step(0.1f);
        play.Touch(FindRow(hero));
        play.Touch(HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>().ElementAt(2).Object);
        return hero;
    }

    static Hero BuyHero()
    {
        Hero hero = Player.heroData.GetHeroList().Find(hero => !hero.purchased)!;
        hero.purchased = true;
        return hero;
    }

    static SceneObject FindRow(Hero hero) => HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementRow>().First(row => row.Hero == hero).Object;

    static SceneObject FindFirstFilledPosition() =>
        HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>().First(position => !position.IsEmpty()).Object;

    /// <summary>Finds the button that chooses one of the saved teams. Its caption is the team's number.</summary>
    static SceneObject FindTeamButton(string number) =>
        HeroUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && button.Caption?.Text == number).Object;
}
