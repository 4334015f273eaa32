namespace Vellicor.Game.Tests.Battle;

/// <summary>The hand that opens treasure chests for players who have its artifact.</summary>
public class MageHandTests
{
    /// <param name="randomValue">The hand hits the chest if this is below the artifact's probability.</param>
    /// <param name="isOpenedByPlayer">Whether the player opens the chest before the hand taps at it.</param>
    [Theory]
    [InlineData(0f, false, true)]
    [InlineData(0.999f, false, false)]
    [InlineData(0f, true, true)]
    public void The_hand_opens_a_chest_that_is_still_closed(float randomValue, bool isOpenedByPlayer, bool isOpenAfterwards)
    {
        using var field = new Field();
        UserArtifactInfo artifact = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()
            .First(artifact => artifact.GetAbility() == eArtifactAbilityType.MagesHand);
        artifact.purchased = true;
        artifact.allocated = true;
        StageTreasureBox chest = field.Game.stageTreasureBox = StageTreasureBox.Build();
        field.Random.QueueValues(randomValue);
        chest.AppearClosed();
        field.Play.Step(1f);
        SceneObject hand = Assert.Single(MageHand.Instance.Object.Children);
        Assert.True(hand.IsActive);

        if (isOpenedByPlayer)
        {
            field.Random.QueueValues(0.99f);    // the chest is empty
            chest.Open(hidesHand: true);
            Assert.False(hand.IsActive);
        }
        field.Play.Step(0.8f);
        Assert.Equal(isOpenAfterwards, chest.IsOpened);
        field.Play.Step(2f);
        Assert.False(hand.IsActive);
    }
}
