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

    /// <summary>One defeat after another leads back ever further, until there is a victory.</summary>
    [Fact]
    public void A_party_that_is_far_too_high_soon_wins_again()
    {
        using var field = new Field(stage: 3000);
        Field.Party(level: 1);
        field.Game.StartStage(createAllUnit: true);
        List<int> stages = [3000];
        while (stages.Count < 5 || stages[^1] < stages[^2])
        {
            stages.Add(Next());
            Assert.InRange(stages.Count, 0, 12);
        }
        Assert.Equal([3000, 2996, 2988, 2972, 2940], stages[..5]);
        Field.Party(level: 0, count: 0);
        field.Game.SetCurrentStage(300);
        field.Game.StartStage(createAllUnit: true);
        Assert.Equal([296, 288], [Next(), Next()]);    // after a victory it begins anew
        field.Game.RestartStage();
        Assert.Equal(2994, Next());    // and after a battle elsewhere

        int Next()
        {
            int stage = field.Game.GetCurrentStage();
            field.Play.StepUntil(() => field.Game.GetCurrentStage() != stage, seconds: 120f);
            return field.Game.GetCurrentStage();
        }
    }

    [Fact]
    public void A_stage_in_which_nobody_falls_is_lost_in_the_end()
    {
        using var field = new Field(stage: 50);
        field.Monster(eUnitTeam.Ally, health: long.MaxValue / 4);
        field.Monster(eUnitTeam.Enemy, health: long.MaxValue / 4);
        field.Play.StepUntil(field.Game.IsFinishedBattle, seconds: 610f);
        Assert.InRange(field.Game.GameSumTimeForBattle(), 900f, 901f);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() == 46, seconds: 3f);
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
