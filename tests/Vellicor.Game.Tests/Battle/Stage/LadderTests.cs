namespace Vellicor.Game.Tests.Battle;

/// <summary>The endless ladder.</summary>
public class LadderTests
{
    /// <summary>A victory leads up, a defeat four stages down but not below the first. What was cleared follows.</summary>
    [Theory]
    [InlineData(1, 500, 2, 1)]
    [InlineData(300, 1, 296, 295)]
    [InlineData(3, 0, 1, 1)]
    public void A_battle_moves_the_ladder(int stage, int level, int next, int cleared)
    {
        using var field = new Field(stage: stage);
        Field.Party(level, count: level == 0 ? 0 : 9);
        field.Game.StartStage(createAllUnit: true);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() != stage, seconds: 120f);
        Assert.Equal(next, field.Game.GetCurrentStage());
        Assert.Equal(cleared, DataManager.Instance.userData.GetCurrentStageLevel(eStageMode.Forest));
        field.Play.StepUntil(() => !field.Game.IsFinishedBattle(), seconds: 5f);
    }

    [Theory]
    [InlineData(3, 1)]
    [InlineData(120, 116)]
    public void A_new_start_leads_a_few_stages_back(int cleared, int stage)
    {
        using var field = new Field();
        DataManager.Instance.userData.SetClearedMaxStageLevel(eStageMode.Forest, cleared);
        field.Game.RunStartStage(0.4f);
        Assert.True(field.Game.IsPause());
        field.Play.StepUntil(() => GameManager.allInited && field.Units.GetEnemyList().Count > 0, seconds: 2f);
        Assert.Equal(stage, field.Game.GetCurrentStage());
        Assert.False(field.Game.IsPause());
    }

    /// <summary>The party is made strong enough for each stage. On the 500th a dragon waits alone.</summary>
    [Fact]
    public void A_strong_party_climbs_the_first_500_stages()
    {
        using var field = new Field();
        GameManager game = field.Game;
        Field.Party(level: 100);
        game.StartStage(createAllUnit: true);
        for (int stage = 1; stage < 500; stage = game.GetCurrentStage())
        {
            Field.Party(level: 100 + 20 * stage);
            field.Play.StepUntil(() => game.GetCurrentStage() != stage, seconds: 300f);
            Assert.True(game.GetCurrentStage() > stage, $"The party lost at stage {stage}.");
        }
        field.Play.StepUntil(() => !game.IsFinishedBattle(), seconds: 5f);
        Unit dragon = Assert.Single(field.Units.GetEnemyList());
        Assert.Equal((field.Units.GetStageBoss(500), eUnitLevelType.StageBoss), (dragon.unitID, dragon.unitLevelType));
    }
}
