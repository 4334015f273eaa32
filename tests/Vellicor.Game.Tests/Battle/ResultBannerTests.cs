namespace Vellicor.Game.Tests.Battle;

/// <summary>The banner with the result of a battle.</summary>
public class ResultBannerTests
{
    [Theory]
    //          result              rewards title             icon
    [InlineData(eBattleResult.Win,  1,      Messages.Victory, "victory")]
    [InlineData(eBattleResult.Win,  12,     Messages.Victory, "victory")]
    [InlineData(eBattleResult.Lose, 0,      Messages.Defeat,  "defeat")]
    public void The_banner_has_room_for_all_rewards_and_says_where_they_are(eBattleResult result, int rewardCount, string title, string icon)
    {
        using var play = new ShellPlay();
        SceneObject banner = ShowBanner(play, result, rewardCount);
        Assert.Equal(1f, banner.LocalScale.X);
        Assert.Contains(banner.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == icon);
        SceneObject[] rewards = [.. banner.GetComponentsInChildren<RewardCell>().Select(cell => cell.Object).Where(cell => cell.IsActive)];
        Assert.Equal(rewardCount, rewards.Length);

        // Everything stands one below the other, and the button is still inside the banner.
        List<SceneObject> parts = [FindLabel(title)!.Object, .. rewards.TakeLast(1), FindButton(banner).Object];
        Label? note = FindLabel(BattleResultBanner.SentByMailNote);
        Assert.Equal(rewardCount > 0, note is not null);
        if (note is not null)
            parts.Insert(index: 2, note.Object);
        float bottom = 0f;
        foreach (Rect part in parts.Select(part => part.GetCanvasBounds()))
        {
            Assert.InRange(part.Y, bottom, part.Bottom);
            bottom = part.Bottom;
        }
        Assert.InRange(bottom, 0f, banner.GetCanvasBounds().Bottom);

        Label? FindLabel(string text) => banner.GetComponentsInChildren<Label>().SingleOrDefault(label => label.Text == text);
    }

    [Theory]
    [InlineData(eBattleResult.Win,  "점수 +5점")]
    [InlineData(eBattleResult.Lose, "점수 -3점")]
    public void The_result_of_a_ranked_battle_names_the_points(eBattleResult result, string points)
    {
        using var play = new ShellPlay();

        BattleResultBanner.Instance.ShowRankedResult(result, rewards: []);

        Assert.Contains(points, BattleResultBanner.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void The_button_counts_the_seconds_until_the_player_touches_the_banner()
    {
        using var play = new ShellPlay();
        SceneObject banner = ShowBanner(play, eBattleResult.Win, rewardCount: 1);
        Label caption = FindButton(banner).Caption!;
        Assert.EndsWith("(5)", caption.Text);
        play.Step(1f);
        Assert.EndsWith("(4)", caption.Text);
        play.Touch(banner.GetComponentsInChildren<Label>().First().Object);
        play.Step(0.1f);
        Assert.DoesNotContain("(", caption.Text);

        // A screen that covers the battle also hides its result.
        HeroEquipmentUI.Instance.ShowOrHide();
        play.Step(0.1f);
        Assert.False(banner.IsActive);
    }

    /// <summary>Shows the banner and waits until it has opened.</summary>
    static SceneObject ShowBanner(ShellPlay play, eBattleResult result, int rewardCount)
    {
        AssetInfoClass[] rewards = [.. Enumerable.Repeat(Reward.Asset(eAssetType.Jewel, 5), rewardCount)];
        BattleResultBanner.Instance.ShowBattleResult(result, rewards, BattleResultBanner.SentByMailNote);
        play.Step(0.7f);
        return BattleResultBanner.Instance.Object.FindChild("banner")!;
    }

    static KitButton FindButton(SceneObject banner) => Assert.Single(banner.GetComponentsInChildren<KitButton>(), button => button.Caption is not null);
}
