namespace Vellicor.Game.Tests;

/// <summary>When the player wants to leave a battle, the game asks for a confirmation and names everything that is lost.</summary>
public class GivingUpTests
{
    /// <summary>The longest text in the open window.</summary>
    static string Question =>
        WindowManager.Instance.GetTopWindow()!.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!.Text;

    [Theory]
    [InlineData(eGameType.Dungeon, "돌려받지 못하는 것: 던전 티켓 1개")]
    [InlineData(eGameType.WorldMapDungeon, "돌려받지 못하는 것: 던전 티켓 1개, 포션 2개")]
    [InlineData(eGameType.Raid, "돌려받지 못하는 것: 던전 티켓 2개")]
    [InlineData(eGameType.PvP, "돌려받지 못하는 것: PvP 티켓 1개", "잃는 것: 점수 3점")]
    [InlineData(eGameType.TestMatch)]    // a test match has no reward that could be lost
    [InlineData(eGameType.InfinityDungeon, "돌려받지 못하는 것: 오늘의 도전 기회, 포션 2개")]
    [InlineData(eGameType.BasementDungeon, "돌려받지 못하는 것: 오늘의 도전 기회, 포션 2개")]
    [InlineData(eGameType.ResourcesIslandVSCom, "돌려받지 못하는 것: 자원섬 티켓 1개")]
    [InlineData(eGameType.Training)]
    public void Whoever_wants_to_give_up_reads_what_it_costs(eGameType battle, params string[] costs)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.RarePortionAttackStamina)!;
        GameManager.Instance.Potions = new ActivePotions([potion, potion]);
        LeftInBattleTests.StartBattle(battle);
        game.StepUntil(() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause(), seconds: 5f);
        // The basement dungeon costs nothing until the first opponent appears.
        game.Step(4f);
        game.World.PressBack();
        game.Step(0.1f);
        Assert.Equal(string.Join("\r\n", ["전투를 포기하고 나갈까요?", .. costs]), Question);
    }

    /// <summary>Beside the battle stand the potions that help the party, and above it the floor. A touch on a potion says what it does.</summary>
    [Theory]
    [InlineData(eGameType.InfinityDungeon, "DUNGEON 1", "DUNGEON 2")]
    [InlineData(eGameType.BasementDungeon, "DUNGEON 1/5", "DUNGEON 2/5")]
    public void A_party_that_has_cleared_a_floor_keeps_what_it_has_found(eGameType battle, string firstFloor, string secondFloor)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.RarePortionAttackStamina)!;
        GameManager.Instance.Potions = new ActivePotions([potion]);
        LeftInBattleTests.StartBattle(battle);
        game.StepUntil(() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause(), seconds: 5f);
        game.Step(1f);
        Assert.Equal(firstFloor, UIManager.Instance.StageLabel.Text);
        BattleHints.Instance.Object.GetComponentsInChildren<PotionIcon>().Single().OnClick_Potion();
        Assert.True(ToolTip.Instance.Object.FindChild("tooltip")!.IsActive);
        game.World.PressBack();    // closes the explanation
        game.Step(0.6f);

        game.StepUntil(() => UnitManager.Instance.GetEnemyList().Count > 0, seconds: 5f);
        foreach (Unit enemy in UnitManager.Instance.GetEnemyList().ToList())
            enemy.DieAtOnce();
        game.StepUntil(() => UIManager.Instance.StageLabel.Text != firstFloor, seconds: 20f);
        Assert.Equal(secondFloor, UIManager.Instance.StageLabel.Text);
        game.World.PressBack();
        game.Step(0.1f);
        Assert.Contains("지금까지 얻은 보상은 모두 받습니다.", Question);
    }

    /// <summary>In the basement dungeon, the first opponent appears while the question is open. Then the game must ask again, and name the new costs.</summary>
    [Fact]
    public void Nobody_loses_what_the_question_did_not_name()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        LeftInBattleTests.StartBattle(eGameType.BasementDungeon);
        game.StepUntil(() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause(), seconds: 5f);
        game.World.PressBack();
        game.Step(0.1f);
        Assert.Equal("전투를 포기하고 나갈까요?", Question);
        game.Step(10f);
        WindowManager.Instance.CloseWindow(eWindowResult.Confirm);
        game.Step(0.1f);
        Assert.True(GameManager.Instance.IsBattleModeRunning);
        Assert.Equal("전투를 포기하고 나갈까요?\r\n돌려받지 못하는 것: 오늘의 도전 기회", Question);
        WindowManager.Instance.CloseWindow(eWindowResult.Confirm);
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

        GameManager.Instance.AskToLeave();

        Assert.False(WindowManager.Instance.IsTopWindow(eWindowType.SimpleConfirm));
        Assert.True(ShowsVictory());
    }

    [Fact]
    public void A_question_that_was_opened_before_the_end_takes_no_victory_away()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartFight(game, eGameType.Dungeon);
        GameManager.Instance.AskToLeave();
        KillAll(game, UnitManager.Instance.GetEnemyList());

        WindowManager.Instance.CloseWindow(eWindowResult.Confirm);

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
    [InlineData(eUnitTeam.Ally, false)]
    [InlineData(eUnitTeam.Enemy, true)]
    public void If_nobody_is_left_the_team_that_fell_first_has_lost_also_for_those_who_leave_at_once(eUnitTeam firstToFall, bool isVictory)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartFight(game, eGameType.Dungeon);
        List<Unit>[] teams = [UnitManager.Instance.GetAllyList(), UnitManager.Instance.GetEnemyList()];
        KillAll(game, teams[(int)firstToFall]);
        KillAll(game, teams[1 - (int)firstToFall]);

        GameManager.Instance.AskToLeave();

        Assert.True(BattleResultBanner.Instance.IsShown());
        Assert.Equal(isVictory, ShowsVictory());
    }

    static void StartFight(Headless game, eGameType battle)
    {
        LeftInBattleTests.StartBattle(battle);
        game.StepUntil(() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause(), seconds: 5f);
        game.Step(3f);
    }

    static void KillAll(Headless game, List<Unit> units)
    {
        units.ForEach(unit => unit.SetHP(0));
        game.Step(0.1f);
        Assert.NotEmpty(units);
        Assert.True(GameManager.Instance.IsBattleModeRunning);
    }

    static bool ShowsVictory() => BattleResultBanner.Instance.Object.GetComponentsInChildren<Sprite>().Any(sprite => sprite.SpriteName == "victory");
}
