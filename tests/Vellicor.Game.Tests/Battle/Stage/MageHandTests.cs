namespace Vellicor.Game.Tests.Battle;

public class MageHandTests
{
    /// <param name="roll">Below the artifact's share the hand hits.</param>
    /// <param name="playerIsFaster">The chest is open before the hand taps.</param>
    [Theory]
    [InlineData(0f, false, true)]
    [InlineData(0.999f, false, false)]
    [InlineData(0f, true, true)]
    public void It_opens_a_chest_that_is_still_closed(float roll, bool playerIsFaster, bool opens)
    {
        using var field = new Field();
        UserArtifactInfo artifact = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()
            .First(artifact => artifact.GetAbility() == eArtifactAbilityType.MagesHand);
        (artifact.purchased, artifact.allocated) = (true, true);
        StageTreasureBox chest = field.Game.stageTreasureBox = StageTreasureBox.Build();
        field.Chance.QueueValues(roll);
        chest.SetShow();
        field.Play.Step(1f);
        SceneObject hand = Assert.Single(MageHand.Instance.Object.Children);
        Assert.True(hand.IsActive);
        if (playerIsFaster)
        {
            field.Chance.QueueValues(0.99f);    // there is nothing inside
            chest.DoOpen(needToHideHand: true);
            Assert.False(hand.IsActive);
        }
        field.Play.Step(0.8f);
        Assert.Equal(opens, chest.IsOpened);
        field.Play.Step(2f);
        Assert.False(hand.IsActive);
    }
}
