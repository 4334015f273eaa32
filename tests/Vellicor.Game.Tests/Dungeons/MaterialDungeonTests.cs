using System.Numerics;
using static Vellicor.Game.Tests.DungeonScenes;

namespace Vellicor.Game.Tests;

/// <summary>Runs through the guild's dungeon, in which a hero of each member fights. It has no last floor, and can be entered once a day.</summary>
public sealed class MaterialDungeonTests : IDisposable
{
    /// <summary>How strong a party is that falls on the first floor, on one of the next floors, or much later.</summary>
    const int TooWeak = 1, StrongEnoughForSomeFloors = 3000, Strong = 1000;

    const string OwnRankInResearch = "현재 나의 길드 내 연구 순위";
    const string AllStats = "모든 능력치";
    const string PotionsAreForOwnHeroes = "버프 물약은 내 영웅에만 적용됩니다.";

    Headless? play;

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;
    static int StoredBoxes => Player.materialStorageData.GetBoxesFromNewest().Count;
    static Camera Camera => UIManager.Instance.GetMainCamera();

    public void Dispose() => play?.Dispose();

    /// <summary>In this dungeon, the heroes of other members are weaker than usual. How much depends on the player's rank in the guild's research.</summary>
    [Fact]
    public void The_window_of_the_guilds_dungeon_says_how_much_weaker_the_heroes_of_other_members_are()
    {
        play = OwnGuild.StartWithMembers();

        OpenWindow(eWindowType.WorldMapMaterialDungeon);

        Assert.Contains($"{OwnRankInResearch}: {Guild.GetOwnResearchRank()}", WindowText);
        Assert.Contains($"{AllStats} -{Guild.GetAllyStatPenalty()}%", WindowText);
    }

    [Fact]
    public void The_window_of_the_guilds_dungeon_says_that_potions_only_help_the_players_own_hero()
    {
        play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();

        OpenWindow(eWindowType.WorldMapMaterialDungeon);

        Assert.Contains(Locale.Text(PotionsAreForOwnHeroes), WindowText);
    }

    [Fact]
    public void If_the_player_closes_the_window_with_the_guild_members_he_can_still_enter_today()
    {
        play = OwnGuild.StartWithMembers();
        OpenWindow(eWindowType.WorldMapMaterialDungeon);

        Touch(Captions.StartBattle);
        eWindowType windowWithMembers = ShownWindow;
        WindowManager.Instance.CloseWindow();

        Assert.Equal(eWindowType.GuildBattleSearch, windowWithMembers);
        Assert.True(Player.CanEnterMaterialDungeon());
    }

    [Fact]
    public void In_the_guilds_dungeon_a_hero_of_each_member_fights_and_the_damage_meter_counts_them_all()
    {
        play = OwnGuild.StartWithMembers();
        int members = Guild.GetGuildMemberList().Length;

        EnterWithMembers();

        Assert.Equal(members, UnitManager.Instance.CountUnitsOnField(eUnitTeam.Ally));
        Assert.Equal(members, DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>().Count());
    }

    [Fact]
    public void In_the_guilds_dungeon_only_the_heroes_of_other_members_are_weakened()
    {
        play = OwnGuild.StartWithMembers();
        float penalty = Guild.GetAllyStatPenaltyRatio();

        EnterWithMembers();

        Unit ownHero = UnitManager.Instance.GetUnitOf(UnitManager.Instance.FindHeroOfThisPlayer()!)!;
        IEnumerable<Unit> heroesOfOthers = UnitManager.Instance.GetAllyList().Where(unit => unit != ownHero);
        Assert.True(penalty > 0f);
        Assert.All(heroesOfOthers, unit => Assert.Equal(penalty, unit.GetPenaltyForGuildmatesHero()));
        Assert.Equal(0f, ownHero.GetPenaltyForGuildmatesHero());
        Assert.All(UnitManager.Instance.GetEnemyList(), monster => Assert.Equal(0f, monster.GetPenaltyForGuildmatesHero()));
    }

    /// <summary>The fewer heroes are alive in this dungeon, the weaker each of them is.</summary>
    [Fact]
    public void In_the_guilds_dungeon_a_badge_shows_how_much_weaker_heroes_are_because_so_few_of_them_are_left()
    {
        const string lossOfLastFive = "-50%";
        play = OwnGuild.StartWithMembers();
        EnterWithMembers();
        Assert.DoesNotContain(lossOfLastFive, BattleHints.Instance.Object.GetVisibleTexts());

        foreach (Unit hero in UnitManager.Instance.GetAllyList().Skip(5).ToList())
            hero.DieAtOnce();
        Wait(seconds: 1.1f);

        Assert.Contains(lossOfLastFive, BattleHints.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void Each_cleared_floor_of_the_guilds_dungeon_gives_a_box_at_once()
    {
        play = OwnGuild.StartWithMembers(Strong);
        EnterWithMembers();

        ClearFloor();
        int boxesAfterFirstFloor = StoredBoxes;
        WaitForFight(eGameType.MaterialDungeon);
        ClearFloor();

        Assert.Equal(1, boxesAfterFirstFloor);
        Assert.Equal(2, StoredBoxes);
    }

    [Fact]
    public void If_the_game_is_killed_in_the_guilds_dungeon_the_player_keeps_his_boxes_and_his_best_run_and_cant_enter_again_today()
    {
        play = OwnGuild.StartWithMembers(Strong);
        Player.userSaveData.mostMaterialFloors = 1;    // his best run so far
        EnterWithMembers();
        ClearFloor();
        WaitForFight(eGameType.MaterialDungeon);
        ClearFloor();
        Wait(seconds: 1f);    // until the server has the save

        play = OwnGuild.Restart(play, hoursLater: 0f);

        Assert.Equal(2, StoredBoxes);
        Assert.Equal(2, Player.userSaveData.mostMaterialFloors);
        Assert.False(Player.CanEnterMaterialDungeon());
    }

    /// <summary>
    /// Before the first run, the player is expected to win twelve boxes. Later, he is expected to win three more than in his best run, but no more than the
    /// storage can contain.
    /// </summary>
    [Theory]
    //          bestRun  freeBoxes  isWarned
    [InlineData(null,    12,        false)]
    [InlineData(null,    11,        true)]
    [InlineData(14,      17,        false)]
    [InlineData(14,      16,        true)]
    [InlineData(17,      18,        false)]    // The storage is empty.
    [InlineData(17,      17,        true)]
    public void Before_the_guilds_dungeon_the_player_is_warned_if_the_storage_has_too_little_room(int? bestRun, int freeBoxes, bool isWarned)
    {
        play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        if (bestRun is not null)
            Player.userSaveData.mostMaterialFloors = bestRun.Value;
        FillStorage(freeBoxes);

        OpenWindow(eWindowType.WorldMapMaterialDungeon).GetRequiredComponent<WorldMapMaterialDungeon>().OnClick_BattleStart();

        Assert.Equal(isWarned, ShownWindow == eWindowType.SimpleConfirm);
    }

    [Fact]
    public void Who_clears_no_floor_of_the_guilds_dungeon_is_defeated_and_gets_no_box()
    {
        play = OwnGuild.StartWithMembers(TooWeak);
        EnterWithMembers();

        WaitForResult(seconds: 1200f);

        Assert.Contains(Locale.Text(Messages.Defeat), BattleResult.GetVisibleTexts());
        Assert.Equal(0, StoredBoxes);
        Assert.Empty(UnitManager.Instance.GetUnitList());    // Nobody stands behind the result.
    }

    /// <summary>The monsters get stronger on each floor.</summary>
    [Fact]
    public void When_all_heroes_have_fallen_in_the_guilds_dungeon_the_player_keeps_a_box_for_each_floor_and_can_enter_again_tomorrow()
    {
        play = OwnGuild.StartWithMembers(StrongEnoughForSomeFloors);
        EnterWithMembers();

        WaitForResult(seconds: 1200f);
        int clearedFloors = GameManager.Instance.GetCurrentStage() - 1;
        string result = BattleResult.Read();
        play = OwnGuild.Restart(play, hoursLater: 24f);

        Assert.InRange(clearedFloors, 1, 100);
        Assert.Contains(Locale.Text(Messages.Victory), result);
        Assert.Equal(clearedFloors, StoredBoxes);
        Assert.True(Player.CanEnterMaterialDungeon());
    }

    [Fact]
    public void In_the_guilds_dungeon_the_player_sees_more_of_the_field_and_afterwards_as_much_as_before()
    {
        play = OwnGuild.StartWithMembers();
        float usualWidth = Camera.OrthographicSize;
        Vector2 usualCentre = Camera.Centre;

        EnterWithMembers();
        float widthInDungeon = Camera.OrthographicSize;
        GiveUp();
        WaitForStageLadder();

        Assert.True(widthInDungeon > usualWidth);
        Assert.Equal(usualWidth, Camera.OrthographicSize);
        Assert.Equal(usualCentre, Camera.Centre);
    }

    /// <summary>The storehouse contains the boxes that a run brings.</summary>
    [Fact]
    public void After_a_run_without_boxes_their_counter_is_gone_and_the_map_doesnt_show_the_storehouse()
    {
        play = OwnGuild.StartWithMembers();
        Player.SetHighestStageEver(eStageMode.Forest, CommonDefinition.CAN_ENTER_ICE_KINGDOM);    // The storehouse stands in the ice kingdom.
        EnterWithMembers();

        GiveUp();
        WaitForStageLadder();

        Assert.False(FloorRunDisplay.Instance.Object.IsActive);
        Assert.False(IsStorehouseInView());
    }

    [Fact]
    public void After_a_run_with_boxes_the_map_shows_the_storehouse_that_contains_them()
    {
        play = OwnGuild.StartWithMembers(Strong);
        Player.SetHighestStageEver(eStageMode.Forest, CommonDefinition.CAN_ENTER_ICE_KINGDOM);    // The storehouse stands in the ice kingdom.
        EnterWithMembers();

        ClearFloor();
        GiveUp();
        WaitForStageLadder();

        Assert.True(IsStorehouseInView());
    }

    /// <summary>Starts a run with all members of the guild, and waits for the first fight.</summary>
    static void EnterWithMembers()
    {
        OpenWindow(eWindowType.WorldMapMaterialDungeon);
        Touch(Captions.StartBattle);
        Wait(seconds: 1f);
        Touch(Captions.StartBattle);    // in the window with the members
        WaitForFight(eGameType.MaterialDungeon);
    }

    static void ClearFloor()
    {
        DefeatAllEnemies();
        WaitUntil(GameManager.Instance.IsBattleOver, seconds: 3f);
    }

    static bool IsStorehouseInView()
    {
        SceneObject storehouse = WorldMap.Instance.TabContent.GetComponentsInChildren<Panel>().First(panel => panel.Object.Name == "storehouse").Object;
        return WorldMap.viewArea.Contains(storehouse.GetCanvasBounds().Centre);
    }

    static void FillStorage(int freeBoxes)
    {
        while (Player.materialStorageData.FreeBoxCount > freeBoxes)
            Player.materialStorageData.TryAddRewardForFloor(floor: 1, amountFactor: 1);
    }
}
