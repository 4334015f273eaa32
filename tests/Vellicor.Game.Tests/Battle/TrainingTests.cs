/*
 * Plays through the training mode the way a player does: it opens the window, touches positions
 * and a stage field, starts the training and ends it again. xUnit creates an object of the class
 * for each test, so each one begins with a new ShellPlay and disposes of it afterwards. The
 * helpers at the end act on the window that is open at that moment, so a test has to open it
 * first. Results are read from the window itself or, once the battle has begun, from GameManager
 * and UnitManager.
 */
namespace Vellicor.Game.Tests.Battle;

/// <summary>The window in which the player chooses the dummies for a training, and the training itself.</summary>
public sealed class TrainingTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Reads the enemies anew at each use, so the same property serves before and after the end of
    /// a training.
    /// </summary>
    static IEnumerable<eUnitPosition> PositionsOfDummies => UnitManager.Instance.GetEnemyList().Select(dummy => dummy.unitPosition);

    [Fact]
    public void A_training_needs_at_least_one_dummy()
    {
        SceneObject window = OpenWindow(eWindowType.Training);

        TouchPosition(eUnitPosition.E);    // At first, the only dummy stands there in the middle.

        Assert.False(window.FindButton(Captions.StartTraining).IsEnabled);
    }

    [Fact]
    public void A_choice_of_dummies_without_a_training_is_forgotten()
    {
        OpenWindow(eWindowType.Training);
        TouchPosition(eUnitPosition.E);
        CloseWindows();

        // Without a dummy the button would be disabled, as the test above shows. An enabled one
        // proves that the dummy in the middle is back.
        SceneObject window = OpenWindow(eWindowType.Training);

        Assert.True(window.FindButton(Captions.StartTraining).IsEnabled);
    }

    [Fact]
    public void The_dummies_stand_where_the_player_wants_them()
    {
        OpenWindow(eWindowType.Training);
        TouchPosition(eUnitPosition.E);    // takes the dummy in the middle away
        TouchPosition(eUnitPosition.A);
        TouchPosition(eUnitPosition.H);

        Touch(Captions.StartTraining);
        Wait(seconds: 3f);

        Assert.Equal(eGameType.Training, GameManager.Instance.GetCurrentGameType());
        // Assert.Equal also compares the order, so the dummies have to come in the order of their
        // positions. E is missing because it was touched away.
        Assert.Equal([eUnitPosition.A, eUnitPosition.H], PositionsOfDummies);
    }

    [Fact]
    public void The_dummies_are_as_strong_as_the_monsters_of_the_stage_that_the_player_types_in()
    {
        OpenWindow(eWindowType.Training);

        TypeStage("2x50");    // Only digits count.
        Touch(Captions.StartTraining);

        Assert.Equal(250, GameManager.Instance.GetCurrentStage());
    }

    [Fact]
    public void The_window_names_the_ladder_to_which_the_stage_belongs()
    {
        OpenWindow(eWindowType.Training);

        Assert.Contains(Util.GetLadderTitle(eStageMode.Forest), WindowText);
    }

    [Fact]
    public void The_dummies_disappear_when_the_player_ends_the_training()
    {
        OpenWindow(eWindowType.Training);
        Touch(Captions.StartTraining);
        Wait(seconds: 3f);
        // Makes sure that there were dummies at all, since the last check would otherwise pass
        // without them.
        Assert.NotEmpty(PositionsOfDummies);

        GameManager.Instance.GiveUp();

        Assert.Empty(PositionsOfDummies);
    }

    [Fact]
    public void The_window_begins_with_the_choice_of_the_last_training()
    {
        OpenWindow(eWindowType.Training);
        TouchPosition(eUnitPosition.A);
        TypeStage("250");
        Touch(Captions.StartTraining);
        GameManager.Instance.GiveUp();

        SceneObject window = OpenWindow(eWindowType.Training);

        Assert.Equal("250", FindStageInput().Text);
        Assert.Equal(2, window.GetRequiredComponent<Training>().GetDummyCount());    // in the middle, and the new one
    }

    /// <summary>Touches the button of a position, which puts a dummy there or takes it away.</summary>
    static void TouchPosition(eUnitPosition position) => Touch(Window.GetComponentsInChildren<ItemCell>().ElementAt(position - eUnitPosition.A));

    static void TypeStage(string text)
    {
        // The old text has to go first, or the result would depend on the stage that the window
        // proposes.
        InputField input = FindStageInput();
        Touch(input);
        input.Text = "";
        input.Type(text);
    }

    /// <summary>
    /// Single throws if the window has no input field or more than one, so a second field would
    /// need another way to find this one.
    /// </summary>
    static InputField FindStageInput() => Window.GetComponentsInChildren<InputField>().Single();
}
