using static Vellicor.Game.Tests.DungeonScenes;

namespace Vellicor.Game.Tests;

/// <summary>Runs through the dungeon without a last floor, which can be entered once a day.</summary>
public sealed class InfinityDungeonTests : IDisposable
{
    /// <summary>How strong a party is that falls on the first floor, on one of the next floors, or much later.</summary>
    const int TooWeak = 100, StrongEnoughForSomeFloors = 3000, VeryStrong = 10_000;

    const long GoldForFirstFloor = 55_500;

    Headless? play;

    static GameManager Game => GameManager.Instance;
    static UserData Player => DataManager.Instance.userData;
    static long MailedGold => MailedRewards.Sum(reward => reward.amount);

    public void Dispose() => play?.Dispose();

    [Fact]
    public void Who_clears_no_floor_of_the_infinity_dungeon_is_defeated_and_gets_no_gold()
    {
        play = Enter(TooWeak);

        WaitForResult(seconds: 600f);

        Assert.Contains(Locale.Text(Messages.Defeat), BattleResult.GetVisibleTexts());
        Assert.Equal(0, MailedGold);
    }

    [Fact]
    public void When_all_heroes_have_fallen_the_infinity_dungeon_pays_gold_for_the_cleared_floors()
    {
        play = Enter(StrongEnoughForSomeFloors);

        WaitForResult(seconds: 600f);

        int clearedFloors = Game.GetCurrentStage() - 1;
        Assert.InRange(clearedFloors, 1, 20);
        Assert.Contains(Locale.Text(Messages.Victory), BattleResult.GetVisibleTexts());
        Assert.Equal(GameManager.GetGoldForClearedFloors(clearedFloors), MailedGold);
        Assert.Empty(UnitManager.Instance.GetUnitList());
    }

    [Theory]
    //          floors  gold for each
    [InlineData(1,      55_500)]     // 55,000, and 500 × floors ^ 1.5
    [InlineData(2,      56_500)]
    [InlineData(30,     137_000)]
    [InlineData(31,     137_000)]    // the highest amount
    public void The_infinity_dungeon_pays_more_gold_for_each_floor_the_further_the_party_comes_up_to_thirty_floors(int clearedFloors, long goldForEach) =>
        Assert.Equal(clearedFloors * goldForEach, GameManager.GetGoldForClearedFloors(clearedFloors));

    [Fact]
    public void A_guild_of_level_14_adds_5_percent_to_the_gold_of_the_infinity_dungeon()
    {
        play = Enter(VeryStrong);
        Player.userGuildData.guildInfo.guildLevel = 14;

        ClearFirstFloor();
        GiveUp();

        Assert.Equal(GoldForFirstFloor * 105 / 100, MailedGold);
    }

    /// <summary>In the basement dungeon, the player also sees the name of the opponent.</summary>
    [Fact]
    public void During_a_run_through_the_infinity_dungeon_the_player_only_sees_how_much_gold_it_has_brought()
    {
        play = Enter(VeryStrong);

        WaitUntil(Game.IsBattleOver, seconds: 60f);
        Wait(seconds: 1.1f);    // until the counter has reached the gold for the first floor

        Assert.Equal([GoldForFirstFloor.ToNumberFormat()], FloorRunDisplay.Instance.Object.GetVisibleTexts());
    }

    /// <summary>In the dungeon of the guild, heroes get weaker when others have fallen, and a badge with a team shows by how much.</summary>
    [Fact]
    public void In_the_infinity_dungeon_no_badge_says_that_fallen_heroes_weaken_the_others()
    {
        play = Enter(TooWeak);

        WaitForResult(seconds: 600f);

        Assert.False(BattleHints.Instance.Object.ShowsSprite("team"));
    }

    /// <summary>With "killed", the game ends after the first floor without a chance to save. With "closed", the player closes its window there.</summary>
    [Theory]
    //          end            isPaid
    [InlineData("heroes fell", true)]
    [InlineData("given up",    true)]
    [InlineData("closed",      true)]
    [InlineData("killed",      false)]
    public void If_a_run_through_the_infinity_dungeon_was_paid_it_is_closed_for_the_day_and_otherwise_open(string end, bool isPaid)
    {
        play = Enter(end == "heroes fell" ? StrongEnoughForSomeFloors : VeryStrong);
        EndRun(end);

        play = play.StartAgainAtOnce();

        Assert.Equal(isPaid ? 1 : 0, RewardMails);
        Assert.Equal(!isPaid, Player.CanEnterInfinityDungeon());
        Assert.Equal(1, CountPotions());    // One of two was used in any case.
    }

    [Fact]
    public void After_a_run_the_map_shows_the_same_part_as_before()
    {
        play = Veteran.Start(stage: 500, strength: TooWeak);
        OpenTab(eMainMenu.WorldMap);
        MapScroll forest = WorldMap.Instance.TabContent.GetComponentsInChildren<MapScroll>().First(scroll => scroll.Object.IsActive);
        forest.MoveToAndStay(forest.MiddleY + 900f);
        float previousPosition = forest.MiddleY;

        Game.StartInfinityDungeon();
        WaitUntil(() => Game.IsBattleModeRunning, seconds: 5f);
        GiveUp();
        WaitForStageLadder();
        Wait(seconds: 3f);

        Assert.Equal(previousPosition, forest.MiddleY);
    }

    [Theory]
    //          end of the run  canEnterAgain
    [InlineData("23:59:59",     false)]
    [InlineData("1.00:00:00",   true)]    // midnight
    public void A_run_through_the_infinity_dungeon_counts_for_the_day_on_which_it_began(string timeSinceLastMidnight, bool canEnterAgain)
    {
        play = Enter(TooWeak);

        TimeManager.serverTime = TimeManager.serverTime.Date + TimeSpan.Parse(timeSinceLastMidnight);
        GiveUp();

        Assert.Equal(canEnterAgain, CanEnterNow());
    }

    [Fact]
    public void If_the_clock_was_a_month_ahead_when_a_run_began_the_infinity_dungeon_is_still_closed_for_no_longer_than_a_day()
    {
        play = Enter(TooWeak);

        SkipTime(days: -30);
        GiveUp();
        bool canEnterAtOnce = CanEnterNow();
        SkipTime(days: 1);

        Assert.False(canEnterAtOnce);
        Assert.True(CanEnterNow());
    }

    /// <summary>Starts a run. The player owns two potions and uses one of them.</summary>
    /// <param name="strength">How strong the party is, see <see cref="Veteran"/>.</param>
    internal static Headless Enter(int strength)
    {
        Headless play = Veteran.Start(stage: 500, strength);
        OwnPotions(2);
        OpenWindow(eWindowType.WorldMapInfinityDungeon);
        Touch(Captions.SelectAutomatically);
        Touch(Captions.StartBattle);
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.InfinityDungeon && !Game.IsPause(), seconds: 5f);
        return play;
    }

    static void ClearFirstFloor()
    {
        WaitUntil(Game.IsBattleOver, seconds: 60f);
        WaitUntil(() => Game.GetCurrentStage() == 2, seconds: 10f);
    }

    void EndRun(string end)
    {
        if (end == "heroes fell")
            WaitForResult(seconds: 600f);
        else
            ClearFirstFloor();
        if (end == "given up")
            GiveUp();
        Wait(seconds: 0.5f);
        if (end == "closed")
            play!.CloseWindow();
    }

    static bool CanEnterNow()
    {
        Player.CheckResetInfinityDungeon();
        return Player.CanEnterInfinityDungeon();
    }
}
