namespace Vellicor.Game.Tests.Battle;

public class TrainingTests
{
    /// <summary>At first, only the middle position has a dummy.</summary>
    [Fact]
    public void The_player_chooses_how_strong_the_training_dummies_are_and_where_they_stand()
    {
        using var play = new ShellPlay();
        Training window = ShowWindow();
        Assert.Contains(window.Object.GetComponentsInChildren<Label>(), label => label.Text.StartsWith("훈련 ("));    // and the name of the ladder
        ItemCell[] positions = window.Object.GetComponentsInChildren<ItemCell>().ToArray();
        KitButton startButton = window.Object.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.StartTraining));
        play.Touch(positions[4].Object);
        Assert.False(startButton.IsEnabled);
        CloseWindows();
        ShowWindow();
        Assert.True(startButton.IsEnabled);    // The last choice has come back.
        play.Touch(positions[4].Object);

        play.Touch(positions[0].Object);
        play.Touch(positions[8].Object);
        InputField stage = GetStageInput(window);
        play.Touch(stage.Object);
        stage.Text = "";
        stage.Type("2x50");
        play.Touch(startButton.Object);
        Assert.Null(ShellPlay.Windows.GetTopWindow());
        GameManager game = GameManager.Instance;
        Assert.Equal((eGameType.Training, 250), (game.GetCurrentGameType(), game.GetCurrentStage()));
        play.Step(3f);
        Assert.Equal([eUnitPosition.A, eUnitPosition.I], UnitManager.Instance.GetEnemyList().Select(dummy => dummy.unitPosition));
        game.GiveUp();
        Assert.Empty(UnitManager.Instance.GetEnemyList());

        window = ShowWindow();
        Assert.Equal(("250", 2), (GetStageInput(window).Text, window.GetDummyCount()));

        static Training ShowWindow()
        {
            OpenWindow(eWindowType.Training);
            return Window.GetRequiredComponent<Training>();
        }

        static InputField GetStageInput(Training window) => window.Object.GetComponentsInChildren<InputField>().Single();
    }
}
