namespace Vellicor.Game.Tests;

/// <summary>The display beside a run through a dungeon with several floors: what the run has brought so far, and the opponent.</summary>
public class FloorRunDisplayTests
{
    /// <summary>The basement dungeon brings boxes and has opponents. The infinity dungeon brings gold, and monsters fight there.</summary>
    [Fact]
    public void Each_run_begins_with_nothing_and_without_an_opponent()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.userSaveData.nickName = "Mina";
        FloorRunDisplay.ShowCounter(Kit.Icons, "chest");
        FloorRunDisplay.ShowOpponent(DataManager.Instance.userData);
        FloorRunDisplay.CountUpTo(3);
        play.Step(1.1f);
        Assert.Equal(("chest", "3 Mina"), GetContent());
        FloorRunDisplay.Hide();
        Assert.Equal((null, ""), GetContent());
        FloorRunDisplay.ShowCounter(Kit.Icons, "gold");
        Assert.Equal(("gold", "0"), GetContent());

        static (string? Icon, string Texts) GetContent()
        {
            SceneObject display = FloorRunDisplay.Instance.Object;
            IEnumerable<Sprite> icons = display.GetComponentsInChildren<Sprite>().Where(sprite => sprite.Object.IsActive);
            return (icons.FirstOrDefault(icon => icon.SpriteName is "chest" or "gold")?.SpriteName, string.Join(' ', display.GetVisibleTexts()));
        }
    }
}
