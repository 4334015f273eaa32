using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class ChestTests
{
    [Theory]
    //          stage   draw   amount  asset               brings
    [InlineData(3,      0.155f, 0.5f,   eAssetType.Jewel,   7)]
    [InlineData(1_000,  0.165f, 0f,     eAssetType.Gold,    600)]
    [InlineData(10_000, 0.555f, 0.99f,  eAssetType.Gold,    3_000)]    // never more
    [InlineData(3,      0.565f, 0.5f,   eAssetType.Silver,  4)]        // 4.5, halves to even
    [InlineData(3,      0.855f, 0f,     eAssetType.Silver,  3)]
    [InlineData(3,      0.865f, 0f,     eAssetType.Jewel,   0)]
    public void A_chest_pays_once_when_its_first_icon_arrives(int stage, float draw, float amount, eAssetType asset, long brings)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = Show(stage);
        DataManager data = DataManager.Instance;
        long before = data.GetAssetAmount(asset);
        play.World.Random.QueueValues(draw, amount);
        chest.DoTouch();
        chest.DoTouch();
        Assert.Equal(before, data.GetAssetAmount(asset));
        play.Step(6f);
        Assert.Equal(before + brings, data.GetAssetAmount(asset));
        Assert.False(chest.IsShow());
    }

    [Fact]
    public void What_still_flies_when_the_ladder_is_left_is_paid()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = Show(stage: 1_000);
        long before = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        play.World.Random.QueueValues(0.165f, 0f);
        chest.DoTouch();
        play.Step(0.2f);
        chest.SetHide();
        Assert.Equal(before + 600, DataManager.Instance.GetAssetAmount(eAssetType.Gold));
        play.Step(6f);
        Assert.Equal(before + 600, DataManager.Instance.GetAssetAmount(eAssetType.Gold));
    }

    [Fact]
    public void A_chest_that_nobody_opens_goes_after_seven_seconds()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = Show(stage: 1);
        play.Step(6.9f);
        Assert.True(chest.IsShow());
        play.Step(0.2f);
        Assert.False(chest.IsShow());
    }

    [Theory]
    [InlineData(ePauseReason.Guide, true)]
    [InlineData(ePauseReason.Player, false)]
    public void The_time_for_a_chest_rests_only_while_it_is_covered(ePauseReason reason, bool rests)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = Show(stage: 1);
        play.Step(3f);
        GameManager.Instance.SetPause(reason, pause: true);
        play.Step(10f);
        Assert.Equal(rests, chest.IsShow());
        GameManager.Instance.SetPause(reason, pause: false);
        play.Step(3.9f);
        Assert.Equal(rests, chest.IsShow());
        play.Step(0.2f);
        Assert.False(chest.IsShow());
    }

    static StageTreasureBox Show(int stage)
    {
        GameManager.inited = true;
        DataManager.Instance.userData.userSaveData.currentStageLevel = stage;
        StageTreasureBox chest = StageTreasureBox.Build();
        chest.SetShow();
        return chest;
    }
}
