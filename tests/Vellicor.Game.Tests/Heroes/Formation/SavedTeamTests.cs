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
        play.Touch(Captions.FindVisibleButton(HeroUI.Instance.Object, Captions.Save).Object);
        Assert.Equal(expectedStage, Game.GetCurrentStage());
        Assert.False(HeroUI.Instance.IsTeamManagementShown());
        string message = Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text;
        Assert.Equal(expectedStage == StageOfNewTeam, message.Contains($"{StageOfNewTeam}", StringComparison.Ordinal));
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

    static SceneObject FindFirstFilledPosition() =>
        HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>().First(position => !position.IsEmpty()).Object;

    /// <summary>Finds the button that chooses one of the saved teams. Its caption is the team's number.</summary>
    static SceneObject FindTeamButton(string number) =>
        HeroUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && button.Caption?.Text == number).Object;
}
