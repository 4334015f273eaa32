namespace Vellicor.Game.Tests.Battle;

/// <summary>The party's way up and down the stage ladder.</summary>
public class LadderTests
{
    /// <summary>Plays until the party is on another stage, and returns its number.</summary>
    static int PlayToNextStage(Field field)
    {
        int stage = field.Game.GetCurrentStage();
        field.Play.StepUntil(() => field.Game.GetCurrentStage() != stage, seconds: 120f);
        return field.Game.GetCurrentStage();
    }

    [Theory]
    //          stage level of the heroes  next  cleared
    [InlineData(1,    500,                 2,    1)]
    [InlineData(300,  1,                   296,  295)]
    [InlineData(3,    0,                   1,    1)]       // without any heroes
    public void A_victory_leads_one_stage_up_and_a_defeat_four_down(int stage, int heroLevel, int expectedStage, int expectedClearedStage)
    {
        using var field = new Field(stage: stage);
        Field.SetParty(heroLevel, count: heroLevel == 0 ? 0 : 9);
        field.Game.StartStage(createAllUnit: true);
        Assert.Equal(expectedStage, PlayToNextStage(field));
        Assert.Equal(expectedClearedStage, DataManager.Instance.userData.GetCurrentStageLevel(eStageMode.Forest));
        field.Play.StepUntil(() => !field.Game.IsBattleOver(), seconds: 5f);
    }

    /// <summary>Each further defeat in a row leads twice as far down.</summary>
    [Fact]
    public void A_party_that_is_far_too_high_soon_wins_again()
    {
        using var field = new Field(stage: 3000);
        Field.SetParty(level: 1);
        field.Game.StartStage(createAllUnit: true);
        List<int> stages = [3000];
        while (stages.Count < 5 || stages[^1] < stages[^2])
        {
            stages.Add(PlayToNextStage(field));
            Assert.InRange(stages.Count, 0, 12);
        }
        Assert.Equal([3000, 2996, 2988, 2972, 2940], stages[..5]);

        // After the victory, the distances start at four stages again.
        Field.SetParty(level: 0, count: 0);
        field.Game.SetCurrentStage(300);
        field.Game.StartStage(createAllUnit: true);
        Assert.Equal([296, 288], [PlayToNextStage(field), PlayToNextStage(field)]);

        // The same is true after a battle away from the ladder.
        field.Game.RestartStage();
        Assert.Equal(2994, PlayToNextStage(field));
    }

    [Fact]
    public void A_stage_in_which_nobody_dies_is_lost_after_a_while()
    {
        using var field = new Field(stage: 50);
        field.CreateMonster(eUnitTeam.Ally, health: long.MaxValue / 4);
        field.CreateMonster(eUnitTeam.Enemy, health: long.MaxValue / 4);
        field.Play.StepUntil(field.Game.IsBattleOver, seconds: 610f);
        Assert.InRange(field.Game.GetBattleTime(), 900f, 901f);
        field.Play.StepUntil(() => field.Game.GetCurrentStage() == 46, seconds: 3f);
    }

    [Theory]
    [InlineData(3, 1)]
    [InlineData(120, 116)]
    public void The_game_starts_a_few_stages_below_the_last_cleared_one(int clearedStage, int expectedStage)
    {
        using var field = new Field();
        DataManager.Instance.userData.SetHighestStageSinceRebirth(eStageMode.Forest, clearedStage);
        field.Game.StartFirstStage(0.4f);
        Assert.True(field.Game.IsPause());
        field.Play.StepUntil(() => GameManager.HasFirstBattleBegun && field.Units.GetEnemyList().Count > 0, seconds: 2f);
        Assert.Equal(expectedStage, field.Game.GetCurrentStage());
        Assert.False(field.Game.IsPause());
    }

    /// <summary>The heroes' level rises with the stages, so that the party is strong enough for each of them.</summary>
    [Fact]
    public void A_strong_party_climbs_500_stages_and_meets_a_dragon()
    {
        using var field = new Field();
        GameManager game = field.Game;
        Field.SetParty(level: 100);
        game.StartStage(createAllUnit: true);
        for (int stage = 1; stage < 500; stage = game.GetCurrentStage())
        {
            Field.SetParty(level: 100 + 20 * stage);
            field.Play.StepUntil(() => game.GetCurrentStage() != stage, seconds: 300f);
            Assert.True(game.GetCurrentStage() > stage, $"The party lost at stage {stage}.");
        }
        field.Play.StepUntil(() => !game.IsBattleOver(), seconds: 5f);
        Unit dragon = Assert.Single(field.Units.GetEnemyList());
        Assert.Equal((field.Units.GetStageBoss(500), eUnitRank.StageBoss), (dragon.unitID, dragon.rank));
    }
}
