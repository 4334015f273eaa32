/*
 * Fights battles of several modes with a strong party and checks what leaving them costs and who
 * counts as the winner. StartFight brings a battle to the point where both teams stand in the
 * field; then a test opens the question with the back key or calls the GameManager directly.
 * KillAll stops in the short time between the last death and the result, while ClearFloor waits
 * until the next floor is shown. Potions must be set before the battle starts, and the helpers act
 * on the global managers of the running game.
 */
namespace Vellicor.Game.Tests;

/// <summary>When the player wants to leave a battle, the game asks for a confirmation and names everything that is lost.</summary>
public class GivingUpTests
{
    // What the question can name, in the words of the game.
    const string DungeonTicket = "던전 티켓 1개", TwoDungeonTickets = "던전 티켓 2개", MatchTicket = "PvP 티켓 1개", IslandTicket = "자원섬 티켓 1개",
        TwoPotions = "포션 2개", RunOfToday = "오늘의 도전 기회", FiveJewels = "보석 5", ThreePoints = "점수 3점", RewardsAreKept = "지금까지 얻은 보상은 모두 받습니다.";

    /// <summary>
    /// The order counts. The test filters this array and compares the result as a sequence, so the
    /// costs in its rows must stand in the same order, such as MatchTicket before ThreePoints.
    /// </summary>
    static readonly string[] possibleCosts = [DungeonTicket, TwoDungeonTickets, MatchTicket, IslandTicket, TwoPotions, RunOfToday, FiveJewels, ThreePoints];

    [Theory]
    [InlineData(eGameType.Dungeon,              DungeonTicket)]
    [InlineData(eGameType.WorldMapDungeon,      DungeonTicket, TwoPotions)]
    [InlineData(eGameType.Raid,                 TwoDungeonTickets)]
    [InlineData(eGameType.PvP,                  MatchTicket, ThreePoints)]
    [InlineData(eGameType.InfinityDungeon,      TwoPotions, RunOfToday)]
    [InlineData(eGameType.BasementDungeon,      TwoPotions, RunOfToday)]
    [InlineData(eGameType.ResourcesIslandVSCom, IslandTicket)]
    [InlineData(eGameType.TestMatch,            FiveJewels)]
    [InlineData(eGameType.Training)]    // costs nothing
    public void Whoever_wants_to_leave_a_battle_reads_what_he_would_lose(eGameType battle, params string[] costs)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        // Two potions are active in each row, but only three of the modes name them. The other
        // rows thereby check that the question is silent about potions that leaving doesn't cost.
        UsePotions(2);
        StartFight(game, battle);

        game.World.PressBack();
        Wait(seconds: 0.1f);

        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
        // Compares the whole selection, so a cost that is named without being expected fails too.
        // For Training the selection must be empty, although the question still appears.
        Assert.Equal(costs, possibleCosts.Where(cost => WindowText.Contains(cost, StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData(eGameType.InfinityDungeon)]
    [InlineData(eGameType.BasementDungeon)]
    public void Whoever_wants_to_leave_after_the_first_floor_reads_that_he_keeps_what_he_has_found(eGameType dungeon)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartFight(game, dungeon);
        // Must be read before the floor is cleared. The helper closes the question again, so that
        // the fight can go on.
        string questionOnFirstFloor = ReadQuestionWhetherToLeave(game);

        ClearFloor();

        Assert.DoesNotContain(RewardsAreKept, questionOnFirstFloor);
        Assert.Contains(RewardsAreKept, ReadQuestionWhetherToLeave(game));
    }

    /// <summary>The basement has five floors, the other dungeon has no end.</summary>
    [Theory]
    [InlineData(eGameType.InfinityDungeon, "DUNGEON 1",   "DUNGEON 2")]
    [InlineData(eGameType.BasementDungeon, "DUNGEON 1/5", "DUNGEON 2/5")]
    public void Above_the_battle_stands_the_floor_of_the_dungeon(eGameType dungeon, string firstFloor, string secondFloor)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartFight(game, dungeon);
        string shownFloor = UIManager.Instance.StageLabel.Text;

        ClearFloor();

        Assert.Equal(firstFloor, shownFloor);
        Assert.Equal(secondFloor, UIManager.Instance.StageLabel.Text);
    }

    [Fact]
    public void A_touch_on_a_potion_beside_the_battle_explains_it()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        UsePotions(1);
        StartFight(game, eGameType.InfinityDungeon);

        // Single also checks the number of icons: with one active potion, none or two of them
        // would throw.
        Touch(BattleHints.Instance.Object.GetComponentsInChildren<PotionIcon>().Single());

        Assert.True(ToolTip.Instance.IsShown());
    }

    /// <summary>In the basement, leaving costs nothing until the first opponent appears. Here he appears while the player reads the question.</summary>
    [Fact]
    public void If_leaving_costs_more_than_the_confirmed_question_said_the_game_asks_again()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        // StartFight would let four more seconds pass, in which the first opponent could appear.
        // The first question has to be read before that.
        LeftInBattleTests.StartBattle(eGameType.BasementDungeon);
        WaitUntil(IsFighting, seconds: 5f);
        // The question stays open, so the OK below confirms a text that is out of date by then.
        string firstQuestion = ReadQuestionWhetherToLeave(game, closesIt: false);

        Wait(seconds: 10f);
        Touch(Captions.OK);
        Wait(seconds: 0.1f);
        // The first OK must only renew the question. The battle and the new text are read before
        // the second OK, which really leaves.
        bool isStillInBattle = GameManager.Instance.IsBattleModeRunning;
        string secondQuestion = WindowText;
        Touch(Captions.OK);

        Assert.DoesNotContain(RunOfToday, firstQuestion);
        Assert.True(isStillInBattle);
        Assert.Contains(RunOfToday, secondQuestion);
        Assert.False(GameManager.Instance.IsBattleModeRunning);
    }

    /// <summary>When the last enemy has fallen, his body can be seen for a moment before the result appears.</summary>
    [Theory]
    [InlineData(eGameType.Dungeon)]
    [InlineData(eGameType.WorldMapDungeon)]
    [InlineData(eGameType.Raid)]
    [InlineData(eGameType.PvP)]
    public void Whoever_wants_to_leave_after_the_last_enemy_has_fallen_has_won(eGameType battle)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartFight(game, battle);
        KillAll(game, UnitManager.Instance.GetEnemyList());

        // Called directly, because the back key and its wait would let time pass in which the
        // result could appear by itself.
        GameManager.Instance.AskToLeave();

        Assert.NotEqual(eWindowType.SimpleConfirm, ShownWindow);    // asks nothing
        Assert.True(ShowsVictory());
    }

    [Fact]
    public void Whoever_confirms_that_he_leaves_when_the_last_enemy_has_already_fallen_has_won()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartFight(game, eGameType.Dungeon);
        // Here the question is opened while the enemies still live. What counts is the state when
        // OK is touched, not the one when the question was asked.
        GameManager.Instance.AskToLeave();
        KillAll(game, UnitManager.Instance.GetEnemyList());

        Touch(Captions.OK);

        Assert.True(ShowsVictory());
    }

    [Fact]
    public void Whoever_closes_the_game_after_the_last_enemy_of_a_floor_has_fallen_is_paid_for_the_floor()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartFight(game, eGameType.InfinityDungeon);
        KillAll(game, UnitManager.Instance.GetEnemyList());

        GameManager.Instance.QuitMode();

        Assert.True(ShowsVictory());
    }

    /// <summary>A last arrow can still fly while the one who has shot it fades away.</summary>
    [Theory]
    [InlineData("heroes",  false)]
    [InlineData("enemies", true)]
    public void If_both_teams_have_fallen_the_one_that_fell_first_has_lost(string firstToFall, bool isVictory)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartFight(game, eGameType.Dungeon);
        List<Unit> heroes = UnitManager.Instance.GetAllyList(), enemies = UnitManager.Instance.GetEnemyList();
        KillAll(game, firstToFall == "heroes" ? heroes : enemies);
        KillAll(game, firstToFall == "heroes" ? enemies : heroes);

        GameManager.Instance.AskToLeave();

        // A result must appear in both cases; the sprite on the banner then tells the two outcomes
        // apart.
        Assert.True(BattleResultBanner.Instance.IsShown());
        Assert.Equal(isVictory, ShowsVictory());
    }

    static bool IsFighting() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause();

    static void UsePotions(int count)
    {
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.RarePortionAttackStamina)!;
        GameManager.Instance.Potions = new ActivePotions([.. Enumerable.Repeat(potion, count)]);
    }

    /// <summary>
    /// The four extra seconds let opponents arrive, since KillAll fails on an empty list. In the
    /// basement, leaving costs the run of the day by then.
    /// </summary>
    static void StartFight(Headless game, eGameType battle)
    {
        LeftInBattleTests.StartBattle(battle);
        game.StepUntil(IsFighting, seconds: 5f);
        game.Step(4f);
    }

    static string ReadQuestionWhetherToLeave(Headless game, bool closesIt = true)
    {
        game.World.PressBack();
        Wait(seconds: 0.1f);
        // Makes sure that the text below is the question and not that of some other window.
        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
        string question = WindowText;
        if (closesIt)
            CloseWindows();
        Wait(seconds: 0.6f);
        return question;
    }

    /// <summary>Lets all enemies die, and waits for the next floor.</summary>
    static void ClearFloor()
    {
        string floor = UIManager.Instance.StageLabel.Text;
        // A floor can still be empty when it begins. Without this wait the loop might kill nobody,
        // and the label would not change in time.
        WaitUntil(() => UnitManager.Instance.GetEnemyList().Count > 0, seconds: 5f);
        // Loops over a copy, because a foreach over a List throws if a death removes the unit from
        // it meanwhile.
        foreach (Unit enemy in UnitManager.Instance.GetEnemyList().ToList())
            enemy.DieAtOnce();
        WaitUntil(() => UIManager.Instance.StageLabel.Text != floor, seconds: 20f);
    }

    /// <summary>Kills units. Their bodies can still be seen, and the battle isn't over yet.</summary>
    static void KillAll(Headless game, List<Unit> units)
    {
        units.ForEach(unit => unit.SetHP(0));
        game.Step(0.1f);
        // ForEach does nothing on an empty list, so this line fails a test that would otherwise go
        // on without having killed anyone.
        Assert.NotEmpty(units);
        // Guards the moment that the callers need: if the result had already come, they would test
        // the ordinary end of a battle.
        Assert.True(GameManager.Instance.IsBattleModeRunning);
    }

    static bool ShowsVictory() => BattleResultBanner.Instance.Object.ShowsSprite("victory");
}
