namespace Vellicor.Game.Tests.Battle;

/// <summary>The banner with the result of a battle.</summary>
public class ResultBannerTests
{
    [Theory]
    //          result              rewards title
    [InlineData(eBattleResult.Win,  1,      "승리")]
    [InlineData(eBattleResult.Win,  12,     "승리")]
    [InlineData(eBattleResult.Lose, 0,      "패배")]
    public void The_banner_has_room_for_all_rewards_and_says_where_they_are(eBattleResult result, int rewardCount, string title)
    {
        using var play = new ShellPlay();
        BattleResultBanner banner = BattleResultBanner.Instance;
        banner.ShowBattleResult(result, [.. Enumerable.Repeat(Reward.Asset(eAssetType.Jewel, 5), rewardCount)], BattleResultBanner.SentByMailNote);
        play.Step(0.7f);    // until the banner has opened
        SceneObject frame = banner.Object.FindChild("banner")!;
        Label[] labels = [.. frame.GetComponentsInChildren<Label>().Where(label => label.Text.Length > 0)];
        Label titleLabel = labels.Single(label => label.Text == title);
        Label? note = labels.SingleOrDefault(label => label.Text == BattleResultBanner.SentByMailNote);
        KitButton button = Assert.Single(frame.GetComponentsInChildren<KitButton>(), button => button.Caption is not null);
        Assert.Equal(rewardCount > 0, note is not null);
        Assert.Contains(frame.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == (result == eBattleResult.Win ? "victory" : "defeat"));

        // Everything stands one below the other, and the last row is still inside the frame.
        IEnumerable<SceneObject> cells = frame.GetComponentsInChildren<RewardCell>().Select(cell => cell.Object).Where(cell => cell.IsActive);
        Assert.Equal(rewardCount, cells.Count());
        SceneObject[] parts = [titleLabel.Object, .. cells.TakeLast(1), .. note is null ? [] : new[] { note.Object }, button.Object];
        for (int i = 1; i < parts.Length; i++)
            Assert.InRange(parts[i].GetCanvasBounds().Y, parts[i - 1].GetCanvasBounds().Bottom, frame.GetCanvasBounds().Bottom);
        Assert.InRange(button.Object.GetCanvasBounds().Bottom, 0f, frame.GetCanvasBounds().Bottom);

        // The button counts the seconds until the banner closes by itself. A touch stops that.
        Assert.EndsWith("(5)", button.Caption!.Text);
        play.Step(1f);
        Assert.EndsWith("(4)", button.Caption.Text);
        play.Touch(titleLabel.Object.GetCanvasBounds().Centre);
        play.Step(0.1f);
        Assert.DoesNotContain("(", button.Caption.Text);

        HeroEquipmentUI.Instance.ShowOrHide();
        play.Step(0.1f);
        Assert.False(frame.IsActive);
    }
}
