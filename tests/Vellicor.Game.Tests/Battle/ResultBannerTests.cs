/*
 * Shows the banner with chosen results and rewards, without fighting a battle, and checks its
 * texts, its layout and the way it closes. Most tests go through ShowBanner, which returns only
 * when the banner has its full size, and then look up its parts by their visible text. The banner
 * is a singleton of the running play, so it is looked up again at each access.
 */
namespace Vellicor.Game.Tests.Battle;

/// <summary>The banner with the result of a battle.</summary>
public sealed class ResultBannerTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    static SceneObject Banner => BattleResultBanner.Instance.Object.FindChild("banner")!;

    /// <summary>
    /// The button is recognised by its caption. Single fails if there is none or if a second button
    /// gets one.
    /// </summary>
    static KitButton CloseButton => Assert.Single(Banner.GetComponentsInChildren<KitButton>(), button => button.Caption is not null);

    [Theory]
    //          result              title             picture
    [InlineData(eBattleResult.Win,  Messages.Victory, "victory")]
    [InlineData(eBattleResult.Lose, Messages.Defeat,  "defeat")]
    public void The_banner_says_whether_the_player_has_won(eBattleResult result, string title, string picture)
    {
        ShowBanner(result, rewards: 0);

        Assert.Contains(title, Banner.GetVisibleTexts());
        Assert.True(Banner.ShowsSprite(picture));
    }

    /// <summary>
    /// One reward is the least that fills the row of cells; twelve must make the banner grow
    /// instead of pushing the button out.
    /// </summary>
    [Theory]
    //          rewards
    [InlineData(1)]
    [InlineData(12)]
    public void The_banner_has_room_for_all_rewards(int rewards)
    {
        ShowBanner(eBattleResult.Win, rewards);

        RewardCell[] cells = [.. Banner.GetComponentsInChildren<RewardCell>().Where(cell => cell.Object.IsActive)];
        Assert.Equal(rewards, cells.Length);
        // The last cell stands for the lowest row of rewards, below which the note and the button
        // have to follow.
        AssertStandOneBelowTheOther(FindLabel(Messages.Victory)!, cells[^1], FindLabel(BattleResultBanner.SentByMailNote)!, CloseButton);
        Assert.InRange(CloseButton.Object.GetCanvasBounds().Bottom, 0f, Banner.GetCanvasBounds().Bottom);
    }

    [Fact]
    public void Without_rewards_the_button_stands_below_the_title_and_inside_the_banner()
    {
        ShowBanner(eBattleResult.Lose, rewards: 0);

        AssertStandOneBelowTheOther(FindLabel(Messages.Defeat)!, CloseButton);
        Assert.InRange(CloseButton.Object.GetCanvasBounds().Bottom, 0f, Banner.GetCanvasBounds().Bottom);
    }

    [Theory]
    //          rewards  says where they are
    [InlineData(1,       true)]
    [InlineData(0,       false)]
    public void The_banner_says_where_the_rewards_are_if_there_are_any(int rewards, bool saysWhere)
    {
        ShowBanner(eBattleResult.Win, rewards);

        Assert.Equal(saysWhere, FindLabel(BattleResultBanner.SentByMailNote) is not null);
    }

    [Theory]
    //          result              change of his points
    [InlineData(eBattleResult.Win,  "+5")]
    [InlineData(eBattleResult.Lose, "-3")]
    public void After_a_ranked_battle_the_banner_says_how_many_points_the_player_has_won_or_lost(eBattleResult result, string change)
    {
        // Called directly, without the wait in ShowBanner, because only the text matters here and
        // not the size.
        BattleResultBanner.Instance.ShowRankedResult(result, rewards: []);

        Assert.Contains(change, Banner.Read());
    }

    [Fact]
    public void The_button_counts_the_seconds_until_the_banner_closes_by_itself()
    {
        ShowBanner(eBattleResult.Win, rewards: 1);

        string captionAtFirst = CloseButton.Caption!.Text;
        Wait(seconds: 1f);

        // The 0.7 seconds in ShowBanner have passed by now and the caption still says 5. One
        // second later it must say 4.
        Assert.EndsWith("(5)", captionAtFirst);
        Assert.EndsWith("(4)", CloseButton.Caption.Text);
    }

    [Fact]
    public void A_touch_on_the_banner_stops_the_countdown()
    {
        ShowBanner(eBattleResult.Win, rewards: 1);

        Touch(FindLabel(Messages.Victory)!);
        Wait(seconds: 0.1f);

        // A stopped countdown leaves no bracket in the caption, not just a number that stands
        // still.
        Assert.DoesNotContain("(", CloseButton.Caption!.Text);
    }

    [Fact]
    public void A_page_that_covers_the_battle_also_hides_its_result()
    {
        ShowBanner(eBattleResult.Win, rewards: 1);

        OpenGear();

        Assert.False(Banner.IsActive);
    }

    /// <summary>Shows the result of a battle whose rewards are sent by mail, and waits until the banner has opened.</summary>
    static void ShowBanner(eBattleResult result, int rewards)
    {
        AssetInfoClass[] jewels = [.. Enumerable.Repeat(Reward.Asset(eAssetType.Jewel, 5), rewards)];
        BattleResultBanner.Instance.ShowBattleResult(result, jewels, BattleResultBanner.SentByMailNote);
        Wait(seconds: 0.7f);
        // The banner grows while it opens. Bounds measured at a smaller scale would be wrong, so
        // this makes sure that the wait was long enough.
        Assert.Equal(1f, Banner.LocalScale.X);
    }

    /// <summary>
    /// Returns null if no active label has this text, which one test uses to show that the note is
    /// missing. Two such labels make it throw.
    /// </summary>
    static Label? FindLabel(string text) => Banner.GetComponentsInChildren<Label>().SingleOrDefault(label => label.Object.IsActive && label.Text == text);

    static void AssertStandOneBelowTheOther(params Component[] parts)
    {
        Rect[] boxes = [.. parts.Select(part => part.Object.GetCanvasBounds())];
        // Y grows downwards. Each part must begin at or below the bottom of the one before it, so
        // parts may touch but not overlap.
        for (int i = 1; i < boxes.Length; i++)
            Assert.True(boxes[i].Y >= boxes[i - 1].Bottom, $"{parts[i].Object.Name} overlaps {parts[i - 1].Object.Name}.");
    }
}
