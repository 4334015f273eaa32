namespace Vellicor.Game.Tests.Battle;

/// <summary>The hand that opens treasure chests for players who have its artifact.</summary>
public sealed class MageHandTests : IDisposable
{
    readonly Field field = new();
    readonly StageTreasureBox chest = StageTreasureBox.Build();

    public MageHandTests() => field.Game.stageTreasureBox = chest;

    public void Dispose() => field.Dispose();

    static bool IsHandShown => MageHand.Instance.Object.Children.Single().IsActive;

    /// <summary>An artifact brings a hand that opens treasure chests for the player, but it misses some.</summary>
    [Theory]
    //          hits the chest
    [InlineData(true)]
    [InlineData(false)]
    public void The_mages_hand_opens_a_chest_if_it_hits_it_and_then_disappears(bool isHit)
    {
        ShowChestAndHand(isHit);

        field.Play.Step(seconds: 0.8f);
        bool isOpened = chest.IsOpened;
        field.Play.Step(seconds: 2f);

        Assert.Equal(isHit, isOpened);
        Assert.False(IsHandShown);
    }

    /// <summary>An artifact brings a hand that opens treasure chests for the player.</summary>
    [Fact]
    public void The_mages_hand_disappears_at_once_when_the_player_opens_the_chest_himself()
    {
        ShowChestAndHand(isHit: true);

        chest.OpenByTouch();

        Assert.True(chest.IsOpened);
        Assert.False(IsHandShown);
    }

    /// <summary>Gives the player the artifact, and waits until its hand has come to a closed chest.</summary>
    void ShowChestAndHand(bool isHit)
    {
        UserArtifactInfo artifact = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()
            .First(artifact => artifact.GetAbility() == eArtifactAbilityType.MagesHand);
        artifact.purchased = true;
        artifact.allocated = true;
        field.Random.QueueValues(isHit ? 0f : 0.999f);
        chest.AppearClosed();
        field.Play.Step(seconds: 1f);
        Assert.True(IsHandShown);
        Assert.False(chest.IsOpened);
    }
}
