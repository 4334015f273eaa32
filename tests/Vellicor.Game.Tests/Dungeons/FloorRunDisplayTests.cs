namespace Vellicor.Game.Tests;

/// <summary>The display beside a run through a dungeon with several floors: what the run has brought so far, and the opponent.</summary>
public sealed class FloorRunDisplayTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 1);

    static SceneObject Display => FloorRunDisplay.Instance.Object;

    public void Dispose() => play.Dispose();

    [Fact]
    public void During_a_run_the_player_sees_how_many_boxes_he_has_won_and_who_the_opponent_is()
    {
        ShowBoxesAndOpponent(boxes: 3, opponent: "Mina");

        Assert.True(Display.ShowsSprite("chest"));
        Assert.Equal(["3", "Mina"], Display.GetVisibleTexts());
    }

    /// <summary>The basement dungeon brings boxes and has opponents. The infinity dungeon brings gold, and monsters fight there.</summary>
    [Fact]
    public void The_next_run_begins_with_nothing_and_without_the_opponent_of_the_last_one()
    {
        ShowBoxesAndOpponent(boxes: 3, opponent: "Mina");

        FloorRunDisplay.Hide();
        FloorRunDisplay.ShowCounter(Kit.Icons, "gold");

        Assert.True(Display.ShowsSprite("gold"));
        Assert.False(Display.ShowsSprite("chest"));
        Assert.Equal(["0"], Display.GetVisibleTexts());
    }

    [Fact]
    public void After_a_run_nothing_is_left_of_its_display()
    {
        ShowBoxesAndOpponent(boxes: 3, opponent: "Mina");

        FloorRunDisplay.Hide();

        Assert.Empty(Display.GetVisibleTexts());
        Assert.False(Display.ShowsSprite("chest"));
    }

    static void ShowBoxesAndOpponent(int boxes, string opponent)
    {
        DataManager.Instance.userData.userSaveData.nickName = opponent;
        FloorRunDisplay.ShowCounter(Kit.Icons, "chest");
        FloorRunDisplay.ShowOpponent(DataManager.Instance.userData);
        FloorRunDisplay.CountUpTo(boxes);
        Wait(seconds: 1.1f);    // The counter runs for a second.
    }
}
