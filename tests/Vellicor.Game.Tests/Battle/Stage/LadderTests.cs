/*
 * Plays whole battles and checks to which stage the party comes next. Win and Lose force the
 * result through the strength of the party, then use StartAndFinishStage and PlayToNextStage to
 * run the game until the stage number has changed and the next battle is under way. A first defeat
 * costs four stages, each further one twice as many as the one before, and a victory or a restart
 * of the stage sets this back to four.
 */
namespace Vellicor.Game.Tests.Battle;

/// <summary>The party's way up and down the stage ladder.</summary>
public class LadderTests
{
    [Fact]
    public void A_victory_leads_to_the_next_stage()
    {
        using var field = new Field(stage: 1);

        Win(field);

        Assert.Equal(2, field.Game.GetCurrentStage());
    }

    /// <summary>
    /// 300 - 4 is 296, while 3 - 4 would be -1 and is held at stage 1.
    /// </summary>
    [Theory]
    //          lost stage  next stage
    [InlineData(300,        296)]
    [InlineData(3,          1)]      // there is none below
    public void A_defeat_leads_four_stages_down(int lostStage, int nextStage)
    {
        using var field = new Field(stage: lostStage);

        Lose(field);

        Assert.Equal(nextStage, field.Game.GetCurrentStage());
    }

    /// <summary>At its next start, the game begins near the highest cleared stage, which must not be too hard.</summary>
    [Fact]
    public void After_a_defeat_only_the_stages_below_the_present_one_count_as_cleared()
    {
        using var field = new Field(stage: 300);

        Lose(field);

        int highestClearedStage = DataManager.Instance.userData.GetCurrentStageLevel(eStageMode.Forest);
        // The defeat at 300 leads to 296, so 295 is the highest stage that still counts as
        // cleared.
        Assert.Equal(field.Game.GetCurrentStage() - 1, highestClearedStage);
    }

    [Fact]
    public void Each_further_defeat_leads_twice_as_far_down_until_the_party_wins_again()
    {
        using var field = new Field(stage: 3000);
        Field.SetParty(level: 1);
        field.Game.StartStage(createAllUnit: true);

        List<int> stages = PlayUntilFirstVictory(field);

        // The losses are 4, 8, 16 and 32, which gives the stages 3000, 2996, 2988, 2972 and 2940.
        Assert.Equal([3000, 3000 - 4, 2996 - 8, 2988 - 16, 2972 - 32], stages[..5]);
        // The list ends with the first climb, so the last entry but one is the stage that was won.
        int wonStage = stages[^2];
        Assert.Equal(wonStage + 1, stages[^1]);
    }

    [Fact]
    public void After_a_victory_the_next_defeat_leads_only_four_stages_down()
    {
        using var field = new Field(stage: 100);
        Lose(field);
        Lose(field);
        // Two defeats lead from 100 to 96 and 88, and the victory to 89. If the defeats were still
        // remembered, the next one would cost 16 stages instead of 4.
        Win(field);
        int stage = field.Game.GetCurrentStage();

        Lose(field);

        Assert.Equal(stage - 4, field.Game.GetCurrentStage());
    }

    [Fact]
    public void After_a_battle_away_from_the_ladder_the_next_defeat_leads_only_four_stages_down()
    {
        using var field = new Field(stage: 100);
        Lose(field);
        Lose(field);
        field.Game.RestartStage();    // The party returns from its other battle.
        // Read after the restart, so the test doesn't depend on where the restart puts the party.
        int stage = field.Game.GetCurrentStage();

        Lose(field);

        Assert.Equal(stage - 4, field.Game.GetCurrentStage());
    }

    [Fact]
    public void A_stage_in_which_nobody_dies_is_lost_after_15_minutes()
    {
        using var field = new Field(stage: 50);
        field.CreateMonster(eUnitTeam.Ally, health: long.MaxValue / 4);
        field.CreateMonster(eUnitTeam.Enemy, health: long.MaxValue / 4);

        // 15 minutes are 900 seconds of battle, or 600 real seconds at this speed, which leaves
        // ten to spare.
        field.Play.StepUntil(field.Game.IsBattleOver, seconds: 610f);    // Battles run at one and a half times real time.
        // Taken before the game moves on to the next stage.
        float minutes = field.Game.GetBattleTime() / 60f;
        field.Play.StepUntil(() => field.Game.GetCurrentStage() != 50, seconds: 3f);

        Assert.Equal(15f, minutes, tolerance: 0.02f);
        Assert.Equal(50 - 4, field.Game.GetCurrentStage());
    }

    [Theory]
    //          cleared stage  first stage
    [InlineData(120,           116)]
    [InlineData(3,             1)]
    public void The_game_starts_four_stages_below_the_last_cleared_one(int clearedStage, int firstStage)
    {
        using var field = new Field();
        DataManager.Instance.userData.SetHighestStageSinceRebirth(eStageMode.Forest, clearedStage);

        field.Game.StartFirstStage(delay: 0.4f);
        field.Play.StepUntil(() => field.Units.GetEnemyList().Count > 0, seconds: 2f);

        Assert.Equal(firstStage, field.Game.GetCurrentStage());
    }

    [Fact]
    public void Until_the_first_battle_begins_the_game_is_paused()
    {
        using var field = new Field();

        field.Game.StartFirstStage(delay: 0.4f);
        bool isPausedAtFirst = field.Game.IsPause();
        field.Play.StepUntil(() => GameManager.HasFirstBattleBegun, seconds: 2f);

        Assert.True(isPausedAtFirst);
        Assert.False(field.Game.IsPause());
    }

    [Fact]
    public void A_party_that_gets_stronger_climbs_500_stages_and_meets_a_dragon()
    {
        using var field = new Field();
        GameManager game = field.Game;
        Field.SetParty(level: 100);
        game.StartStage(createAllUnit: true);

        for (int stage = 1; stage < 500; stage = game.GetCurrentStage())
        {
            Field.SetParty(level: 100 + 20 * stage);
            PlayToNextStage(field);
            // A defeat lowers the stage, so without this check the loop could go up and down for a
            // very long time.
            Assert.True(game.GetCurrentStage() > stage, $"The party lost at stage {stage}.");
        }
        // The loop ends as soon as the number is 500. The dragon can only be looked for once that
        // battle has begun.
        field.Play.StepUntil(() => !game.IsBattleOver(), seconds: 5f);

        Unit dragon = Assert.Single(field.Units.GetEnemyList());
        Assert.Equal(field.Units.GetStageBoss(500), dragon.unitID);
        Assert.Equal(eUnitRank.StageBoss, dragon.rank);
    }

    /// <summary>Plays the present stage with a party that is much too strong for it, until the next battle begins.</summary>
    static void Win(Field field)
    {
        int stage = field.Game.GetCurrentStage();
        Field.SetParty(level: 500 + 20 * stage);
        StartAndFinishStage(field);
        Assert.True(field.Game.GetCurrentStage() > stage);
    }

    /// <summary>Plays the present stage without any heroes, until the next battle begins.</summary>
    static void Lose(Field field)
    {
        // Needs a stage above 1, because a defeat on the lowest stage leads no further down and
        // the last assertion would fail.
        int stage = field.Game.GetCurrentStage();
        Field.SetParty(level: 0, count: 0);
        StartAndFinishStage(field);
        Assert.True(field.Game.GetCurrentStage() < stage);
    }

    static void StartAndFinishStage(Field field)
    {
        field.Game.StartStage(createAllUnit: true);
        PlayToNextStage(field);
        // The stage number changes before the next battle begins, and callers expect to find that
        // battle running.
        field.Play.StepUntil(() => !field.Game.IsBattleOver(), seconds: 5f);
    }

    /// <summary>Plays until the party has climbed for the first time. Returns all stages to which it has come.</summary>
    static List<int> PlayUntilFirstVictory(Field field)
    {
        const int maxBattles = 12;

        List<int> stages = [field.Game.GetCurrentStage()];
        // The first battle is played in any case, since a single entry has nothing to be compared
        // with. After that, the loop goes on while the last step led down. The limit counts the
        // starting stage too, so there are at most 11 battles.
        while (stages.Count < maxBattles && (stages is [_] || stages[^1] < stages[^2]))
            stages.Add(PlayToNextStage(field));
        return stages;
    }

    /// <summary>Plays until the party is on another stage, and returns its number.</summary>
    static int PlayToNextStage(Field field)
    {
        int stage = field.Game.GetCurrentStage();
        field.Play.StepUntil(() => field.Game.GetCurrentStage() != stage, seconds: 300f);
        return field.Game.GetCurrentStage();
    }
}
