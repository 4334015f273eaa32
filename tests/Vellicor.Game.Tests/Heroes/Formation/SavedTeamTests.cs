namespace Vellicor.Game.Tests;

public sealed class SavedTeamTests : IDisposable
{
    const int Record = 200, Below = 190;

    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static UserData Player => DataManager.Instance.userData;
    static GameManager Game => GameManager.Instance;

    /// <summary>The second formation has the same heroes as the first, which fights. The message names the stage at which another team begins.</summary>
    [Theory]
    [InlineData(Record)]
    [InlineData(Record, "2", "1")]
    [InlineData(Below, "2")]
    [InlineData(Below, "first place")]
    public void Only_another_team_begins_anew_below_its_record(int stage, params string[] touched)
    {
        foreach (UserCharacterInfo hero in Player.userCharacterData.GetAllocatedCharacterList(Formation.AllBattles))
            hero.stagePosition = hero.allPosition;
        Player.SetClearedStageLevel(Record);
        Game.SetCurrentStage(Record);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Normal);
        play.Step(0.1f);
        foreach (string button in touched)
            play.Touch(button == "first place" ? HeroUI.Instance.Object.GetComponentsInChildren<PositionItem>().First(place => !place.IsEmpty()).Object : Button(button));
        play.Touch(Button(Locale.Text("저장")));
        Assert.Equal((stage, false), (Game.GetCurrentStage(), HeroUI.Instance.IsShowTeamManagementUI()));
        string message = Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text;
        Assert.Equal(stage == Below, message.Contains($"{Below}", StringComparison.Ordinal));
    }

    [Fact]
    public void The_islands_team_keeps_its_levels_when_it_is_saved_as_it_is()
    {
        UserCharacterInfo guard = Player.userCharacterData.GetAllCharacterList().First(hero => !hero.IsInParty);
        (guard.purchased, guard.islandPosition) = (true, eUnitPosition.B);
        guard.SetLevel(300);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Island);
        play.Step(0.5f);
        play.Touch(Button(Locale.Text("저장")));
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
        Assert.Equal(300, guard.level);
    }

    static SceneObject Button(string caption) =>
        HeroUI.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && button.Caption?.Text == caption).Object;
}
