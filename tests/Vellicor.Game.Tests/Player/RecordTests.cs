using System.Reflection;
using System.Text.Json.Serialization;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Tests what the game remembers about a player: assets, tickets, boosters, cleared stages, room, and settings.</summary>
public sealed class RecordTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 4);

    static DataManager Data => DataManager.Instance;

    static UserData Player => Data.userData;

    static UserSaveData Save => Player.userSaveData;

    public void Dispose() => play.Dispose();

    /// <summary>The game stores the double of each amount. An odd number isn't from the game, and is rounded.</summary>
    [Theory]
    //          asset          stored number  added           amount             stored afterwards
    [InlineData(Gold,          0,             150,            150,               300)]
    [InlineData(Gold,          6,             -5,             0,                 0)]
    [InlineData(Gold,          7,             1,              4,                 9)]
    [InlineData(DungeonTicket, 0,             60,             50,                100)]    // There are never more than 50 tickets.
    [InlineData(Jewel,         10,            long.MaxValue,  long.MaxValue / 2, long.MaxValue)]
    [InlineData(Jewel,         10,            long.MinValue,  0,                 0)]
    public void Amounts_are_stored_doubled_and_stay_within_their_bounds(eAssetType asset, long storedNumber, long added, long amount, long storedAfterwards)
    {
        Save.asset[(int)asset] = storedNumber;

        Data.UpdateAsset(asset, added);

        Assert.Equal(amount, CountOwned(asset));
        Assert.Equal(storedAfterwards, Save.asset[(int)asset]);
    }

    /// <summary>
    /// A ticket comes back every half hour, until the player has two. After a long time, the player gets two more than he had, and the time that is left counts
    /// for later tickets.
    /// </summary>
    [Theory]
    //          tickets  seconds later  tickets then  seconds that are left
    [InlineData(0,       1799,          0,            1799)]
    [InlineData(0,       3700,          2,            100)]
    [InlineData(1,       36_000,        3,            32_400)]
    public void Tickets_come_back_with_time(int tickets, int secondsLater, int ticketsThen, int secondsLeft)
    {
        Own(DungeonTicket, tickets);
        Save.dungeonTicketCrateTime = GetTimeIn(-secondsLater);

        Save.UpdateTicket(DungeonTicket);

        Assert.Equal(ticketsThen, CountOwned(DungeonTicket));
        Assert.Equal(GetTimeIn(-secondsLeft), Save.dungeonTicketCrateTime);
    }

    [Theory]
    //          seconds later  is saved
    [InlineData(1799,          false)]
    [InlineData(1800,          true)]
    public void The_game_is_saved_when_a_ticket_has_come_back(int secondsLater, bool isSaved)
    {
        Own(DungeonTicket, 0);
        Save.dungeonTicketCrateTime = GetTimeIn(-secondsLater);
        Data.lastSaveResult = eServerResult.OK;

        Save.UpdateTicket(DungeonTicket);

        bool hasSaveBegun = Data.lastSaveResult != eServerResult.OK;
        Assert.Equal(isSaved, hasSaveBegun);
    }

    /// <summary>A ticket takes half an hour, and this player can have three for matches.</summary>
    [Theory]
    //          tickets  seconds later  progress  time   exact time
    [InlineData(0,       115,           0.0639f,  "28m", "28m 5s")]
    [InlineData(0,       1755,          0.975f,   "45s", "0m 45s")]
    [InlineData(2,       1801,          1f,       "0s",  "0s")]
    [InlineData(3,       115,           1f,       "Max", "Max")]
    public void The_next_ticket_shows_how_long_it_takes(int tickets, int secondsLater, float progress, string time, string exactTime)
    {
        Save.maxPvPTicketCount = 3;
        Own(PvPTicket, tickets);

        Save.pvpTicketCrateTime = GetTimeIn(-secondsLater);

        Assert.Equal(progress, Save.GetProgressToCreateTicket(PvPTicket), tolerance: 0.0001f);
        Assert.Equal(time, Save.GetRemainTimeToCreateTicket(PvPTicket));
        Assert.Equal(exactTime, Save.GetRemainTimeToCreateTicketSec(PvPTicket));
    }

    [Fact]
    public void Room_for_tickets_for_matches_and_for_dungeons_is_bought_separately()
    {
        Save.maxPvPTicketCount = 3;
        Save.maxDungeonTicketCount = 2;

        Assert.Equal(3, Save.GetMaxTicketCount(PvPTicket));
        Assert.Equal(2, Save.GetMaxTicketCount(DungeonTicket));
    }

    /// <summary>The player had all tickets for ten hours. This time doesn't count for the ticket that he uses now.</summary>
    [Fact]
    public void The_time_until_a_ticket_comes_back_begins_when_it_is_used()
    {
        Own(DungeonTicket, 2);
        Save.dungeonTicketCrateTime = GetTimeIn(-36_000);
        Save.UpdateTicket(DungeonTicket);

        Own(DungeonTicket, 1);
        Save.UpdateTicket(DungeonTicket);

        Assert.Equal(1, CountOwned(DungeonTicket));
        Assert.Equal(Util.Now(), Save.dungeonTicketCrateTime);
    }

    /// <summary>
    /// The guild's research allows four tickets instead of two, and two have come back while the game was closed. But at the start, the server sends the research
    /// later than the player's tickets.
    /// </summary>
    [Fact]
    public void Tickets_above_the_usual_maximum_arrive_when_the_guilds_research_is_loaded()
    {
        const int guildNo = 7;
        Own(DungeonTicket, 2);
        Save.guildNo = guildNo;
        Save.dungeonTicketCrateTime = GetTimeIn(-3600);
        Save.UpdateTicket(DungeonTicket);
        Player.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = guildNo });
        Save.UpdateTicket(DungeonTicket);
        long ticketsWithoutResearch = CountOwned(DungeonTicket);

        var roomForTwoMore = new UserGuildResearchMasterInfoClass { index = (int)eMasterResearchType.DungeonTicketMaxHoldIncrease, level = 2 };
        var research = new UserGuildResearchInfoClass { masterResearchList = [roomForTwoMore] };
        Player.userGuildData.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, research);
        Save.UpdateTicket(DungeonTicket);

        Assert.Equal(2, ticketsWithoutResearch);
        Assert.Equal(4, CountOwned(DungeonTicket));
    }

    /// <summary>The last booster ended an hour ago.</summary>
    [Fact]
    public void A_booster_begins_when_it_is_bought_and_a_further_one_prolongs_it()
    {
        Save.finishSpeedTime = GetTimeIn(-3600);

        Save.AddSpeedTime(600);
        long secondsOfFirst = Save.GetRemainSecForSpeed();
        Save.AddSpeedTime(600);

        Assert.Equal(600, secondsOfFirst);
        Assert.Equal(1200, Save.GetRemainSecForSpeed());
    }

    [Theory]
    //          seconds left  is running
    [InlineData(1,            true)]
    [InlineData(0,            false)]
    public void A_booster_runs_until_its_last_second(int secondsLeft, bool isRunning)
    {
        Save.finishSpeedTime = GetTimeIn(secondsLeft);

        Assert.Equal(isRunning, Save.IsDoubleSpeedRunning());
    }

    [Fact]
    public void The_short_text_for_a_boosters_time_has_only_the_largest_unit()
    {
        Save.finishSpeedTime = GetTimeIn(3660);

        string oneHour = Locale.Text("{0}시간", 1), oneMinute = Locale.Text("{0}분", 1);
        Assert.Equal($"{oneHour} {oneMinute}", Save.GetRemainTimeForSpeed(shortInfo: false));
        Assert.Equal(oneHour, Save.GetRemainTimeForSpeed(shortInfo: true));
    }

    /// <summary>While triple speed is active, double speed isn't used up. All numbers are seconds.</summary>
    [Theory]
    //          remaining       bought          remaining then
    //          double  triple  double  triple  double  triple
    [InlineData(600,    0,      0,      300,    900,    300)]
    [InlineData(0,      0,      0,      300,    0,      300)]
    [InlineData(0,      300,    600,    0,      900,    300)]
    [InlineData(900,    300,    600,    0,      1_500,  300)]
    [InlineData(900,    300,    0,      600,    1_500,  900)]
    public void Double_speed_is_prolonged_by_the_time_of_triple_speed(
        int remainingDouble, int remainingTriple, int boughtDouble, int boughtTriple, int doubleThen, int tripleThen)
    {
        Save.finishSpeedTime = GetTimeIn(remainingDouble);
        Save.finish3xSpeedTime = GetTimeIn(remainingTriple);

        if (boughtDouble > 0)
            Save.AddSpeedTime(boughtDouble);
        if (boughtTriple > 0)
            Save.Add3xSpeedTime(boughtTriple);

        Assert.Equal(doubleThen, Save.GetRemainSecForSpeed());
        Assert.Equal(tripleThen, Save.GetRemainSecFor3xSpeed());
    }

    [Theory]
    //          hours left  days shown  is running
    [InlineData(10,         1,          true)]
    [InlineData(60,         2,          true)]
    [InlineData(-1,         0,          false)]
    public void The_remaining_time_of_both_daily_packages_is_shown_in_days(int hoursLeft, int shownDays, bool isRunning)
    {
        Save.dailyJewelPackageFinishTime = GetTimeIn(hoursLeft * 3600);
        Save.liteDailyJewelPackageFinishTime = GetTimeIn(hoursLeft * 3600);

        Assert.Equal(Locale.Text("{0}일", shownDays), Save.GetRemainTimeForDailyJewel());
        Assert.Equal(Locale.Text("{0}일", shownDays), Save.GetRemainTimeForLiteDailyJewel());
        Assert.Equal(isRunning, Save.IsSubscriptionDailyJewel());
        Assert.Equal(isRunning, Save.IsSubscriptionLiteDailyJewel());
    }

    /// <summary>Some saves of the main servers 1 to 10 say that the player will show respect in the future. He would have to wait for that time.</summary>
    [Theory]
    //          main server  respect was shown in seconds  can show respect
    [InlineData(10,          60,                           true)]
    [InlineData(10,          -60,                          false)]
    [InlineData(11,          60,                           false)]
    public void On_old_main_servers_a_time_in_the_future_is_no_obstacle_to_showing_respect(int mainServer, int seconds, bool canRespect)
    {
        OnServer.Choose(mainServer);
        Save.respectTime = GetTimeIn(seconds);

        Save.UpdateRespectTime();

        Assert.Equal(canRespect, Save.CanRespect());
    }

    [Fact]
    public void The_server_sends_the_ratings_of_matches()
    {
        Save.OnResult(eServerAPIType.GetMyPvPInfo, eServerResult.OK, new MyPvPInfoClass { rating = [7], ranking = [3], grade = [] });

        Assert.Equal(7, Save.myPvPInfo.rating[0]);
        Assert.Equal(3, Save.myPvPInfo.ranking[0]);
    }

    [Theory]
    [InlineData("an older server")]
    [InlineData("an older save")]
    public void Ratings_of_newer_kinds_of_matches_are_empty_if_the_ratings_come_from(string source)
    {
        int kindsOfMatches = new MyPvPInfoClass().rating.Length;

        if (source == "an older server")
            Save.OnResult(eServerAPIType.GetMyPvPInfo, eServerResult.OK, new MyPvPInfoClass { rating = [7], ranking = [3], grade = [] });
        else
            Save.LoadSave("""{"myPvPInfo":{"rating":[8],"ranking":[],"grade":[]}}""");

        Assert.Equal(kindsOfMatches, Save.myPvPInfo.rating.Length);
        Assert.Equal(kindsOfMatches, Save.myPvPInfo.ranking.Length);
        Assert.Equal(kindsOfMatches, Save.myPvPInfo.grade.Length);
    }

    /// <summary>
    /// The game's classes inherit their saved fields from the records of the protocol. A field that is declared in the game's class isn't saved.
    /// Items and skills are exceptions: they copy their own fields into the record.
    /// </summary>
    [Fact]
    public void No_class_has_a_field_that_looks_saved_and_is_not()
    {
        Assembly protocol = typeof(Json).Assembly;
        IEnumerable<Type> savedClasses = typeof(UserData).Assembly.GetTypes()
            .Where(type => type.BaseType?.Assembly == protocol && type != typeof(ItemInfo) && type != typeof(SkillData));
        var unsavedFields = new List<string>();
        foreach (Type savedClass in savedClasses)
        {
            foreach (FieldInfo field in savedClass.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            {
                if (!field.IsInitOnly && !field.IsDefined(typeof(JsonIncludeAttribute)))
                    unsavedFields.Add($"{savedClass.Name}.{field.Name} isn't saved: declare it in {savedClass.BaseType!.Name}, or make it a property if it needn't be saved.");
            }
        }
        Assert.Empty(unsavedFields);
    }

    [Fact]
    public void Missing_and_damaged_fields_get_usable_values()
    {
        Save.LoadSave("""{"asset":[10,"-4"],"myPvPInfo":{"rating":[7]},"finishSpeedTime":"soon","nickName":null,"maxPvPTicketCount":"x"}""");

        Assert.Equal(5, CountOwned(Jewel));    // stored doubled
        Assert.Equal(0, CountOwned(Gold));
        Assert.Equal(7, Save.GetRating(ePvPType.Normal));
        Assert.Equal(0, Save.GetRating(ePvPType.ProDaily));
        Assert.Equal("", Save.finishSpeedTime);
        Assert.Equal("", Save.nickName);
        Assert.Equal(2, Save.maxPvPTicketCount);
    }

    [Fact]
    public void A_save_without_assets_and_matches_is_that_of_a_player_who_has_none()
    {
        Save.LoadSave("""{"myPvPInfo":null,"asset":null}""");

        Assert.Equal(0, CountOwned(Jewel));
        Assert.Equal(0, Save.GetWinRate());
    }

    [Theory]
    //          wins  losses  percent
    [InlineData(0,    0,      0)]
    [InlineData(4,    4,      50)]
    [InlineData(2,    1,      67)]
    public void The_win_rate_is_the_percentage_of_victories(int wins, int losses, int percent) => Assert.Equal(percent, Util.GetWinRate(wins, losses));

    [Theory]
    //          stage  points  jewels for twice as many
    [InlineData(20,    50,     5)]
    [InlineData(100,   399,    11)]
    [InlineData(1000,  7944,   79)]
    public void The_points_for_a_rebirth_depend_on_the_cleared_stage(int stage, int points, int priceOfDoubling)
    {
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, stage);

        Assert.Equal(points, Player.GetBaseRebirthPoints());
        Assert.Equal(priceOfDoubling, Player.GetPriceOfDoubleRebirthPoints());
    }

    [Fact]
    public void A_rebirth_resets_only_the_highest_stage_since_the_last_rebirth()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        Player.SetClearedStageLevel(21);
        int highestBeforeRebirth = Player.GetHighestStageSinceRebirth(eStageMode.Forest);

        Player.ResetMaxStageLevel();

        Assert.Equal(21, highestBeforeRebirth);
        Assert.Equal(1, Player.GetHighestStageSinceRebirth(eStageMode.Forest));
        Assert.Equal(500, Player.GetHighestStageEver(eStageMode.Forest));
    }

    /// <summary>The boss stands on stage 500, which the player has cleared before.</summary>
    [Fact]
    public void A_boss_counts_for_the_achievement_when_the_next_stage_is_cleared_and_only_once()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        Player.SetClearedStageLevel(500);
        long bossesAtFirst = CountAchieved(eAchievementID.ClearBossStage);

        Player.SetClearedStageLevel(501);
        Player.SetClearedStageLevel(502);

        Assert.Equal(0, bossesAtFirst);
        Assert.Equal(1, CountAchieved(eAchievementID.ClearBossStage));
    }

    [Fact]
    public void Each_cleared_stage_counts_for_the_achievement()
    {
        Player.SetClearedStageLevel(500);
        long stagesBefore = CountAchieved(eAchievementID.ClearStage);

        Player.SetClearedStageLevel(501);

        Assert.Equal(stagesBefore + 1, CountAchieved(eAchievementID.ClearStage));
    }

    [Theory]
    //          region                 achievement for its bosses
    [InlineData(eStageMode.Forest,     eAchievementID.ClearBossStage)]
    [InlineData(eStageMode.IceKingdom, eAchievementID.IceKingdomClearBossStage)]
    [InlineData(eStageMode.Hellfire,   eAchievementID.HellClearBossStage)]
    public void Each_region_has_stages_and_bosses_of_its_own(eStageMode region, eAchievementID achievement)
    {
        GameManager.Instance.ChangeLadder(region, slidesToNewBackground: false);

        Player.SetClearedStageLevel(501);
        Player.SetClearedStageLevel(70);

        eStageMode[] regions = [eStageMode.Forest, eStageMode.IceKingdom, eStageMode.Hellfire];
        eAchievementID[] achievements = [eAchievementID.ClearBossStage, eAchievementID.IceKingdomClearBossStage, eAchievementID.HellClearBossStage];
        Assert.Equal(70, Player.GetCurrentStageLevel(region));
        Assert.Equal(501, Player.GetHighestStageSinceRebirth(region));
        Assert.Equal(501, Player.GetHighestStageEver(region));
        Assert.All(regions.Except([region]), otherRegion => Assert.Equal(1, Player.GetHighestStageEver(otherRegion)));
        Assert.Equal([achievement], achievements.Where(candidate => CountAchieved(candidate) > 0));
    }

    /// <summary>Each booster is bought for another number of seconds, and then prolonged by 7.</summary>
    [Fact]
    public void Each_booster_prolongs_only_its_own_time()
    {
        Save.AddAutoLevelUpTime(100);
        Save.AddAutoLevelUpTime(7);
        Save.AddAutoExtractTime(200);
        Save.AddAutoExtractTime(7);
        Save.AddGoldBuffTime(300);
        Save.AddGoldBuffTime(7);
        Save.Add3xSpeedTime(400);
        Save.Add3xSpeedTime(7);

        Assert.Equal(107, Save.GetRemainSecForAutoLevelUp());
        Assert.Equal(207, Save.GetRemainSecForAutoExtract());
        Assert.Equal(307, Save.GetRemainSecForGoldBuff());
        Assert.Equal(407, Save.GetRemainSecFor3xSpeed());
        Assert.False(Save.IsDoubleSpeedRunning());
    }

    [Fact]
    public void A_booster_that_was_bought_is_running()
    {
        bool isAnyRunningBefore = Save.IsAutoLevelUpRunning() || Save.IsAutoExtractRunning() || Save.IsGoldBuffRunning() || Save.IsTripleSpeedRunning();

        Save.AddAutoLevelUpTime(100);
        Save.AddAutoExtractTime(100);
        Save.AddGoldBuffTime(100);
        Save.Add3xSpeedTime(100);

        Assert.False(isAnyRunningBefore);
        Assert.True(Save.IsAutoLevelUpRunning());
        Assert.True(Save.IsAutoExtractRunning());
        Assert.True(Save.IsGoldBuffRunning());
        Assert.True(Save.IsTripleSpeedRunning());
    }

    [Fact]
    public void Each_further_row_of_slots_costs_more_up_to_a_highest_price()
    {
        int[] pricesOfBag = BuySevenRows(Player.GetAmountForExpandInventorySlot, Player.IncreaseInventoryRowCount);
        int[] pricesOfStorage = BuySevenRows(Player.GetAmountForExpandStorageSlot, Player.IncreaseStorageRowCount);
        int[] pricesOfMaterialStorage = BuySevenRows(Player.GetAmountForExpandMaterialStorageSlot, Player.IncreaseMaterialStorageRowCount);

        Assert.Equal([100, 200, 400, 600, 800, 1000, 1000], pricesOfBag);
        Assert.Equal([400, 600, 800, 1000, 1000, 1000, 1000], pricesOfStorage);
        Assert.Equal([1000, 2000, 4000, 8000, 20_000, 20_000, 20_000], pricesOfMaterialStorage);
    }

    [Fact]
    public void A_bought_row_has_seven_slots_or_six_boxes_of_materials()
    {
        int slotsOfBag = InventoryManager.Instance.GetAllSlotCount();
        int slotsOfStorage = StorageManager.Instance.GetAllSlotCount();
        int boxes = Player.GetMaterialStorageMaxRowCount();
        int runes = RuneInventoryManager.Instance.GetTotalColCount();

        Player.IncreaseInventoryRowCount();
        Player.IncreaseStorageRowCount();
        Player.IncreaseMaterialStorageRowCount();
        Player.IncreaseRuneInventoryCol();

        Assert.Equal(slotsOfBag + 7, InventoryManager.Instance.GetAllSlotCount());
        Assert.Equal(slotsOfStorage + 7, StorageManager.Instance.GetAllSlotCount());
        Assert.Equal(boxes + 6, Player.GetMaterialStorageMaxRowCount());
        Assert.Equal(runes + 1, RuneInventoryManager.Instance.GetTotalColCount());
    }

    [Theory]
    //          main server  purchases  highest level
    [InlineData(20,          0,         5)]
    [InlineData(20,          10,        33)]
    [InlineData(20,          30,        80)]
    [InlineData(1,           0,         80)]
    public void The_reinforcement_limit_rises_with_each_purchase_except_on_old_servers(int mainServer, int purchases, int highestLevel)
    {
        OnServer.Choose(mainServer);

        Save.limitReinforceLevel = purchases;

        Assert.Equal(highestLevel, Player.GetReinforceLimitLevel());
    }

    [Theory]
    //          stage  quality         percent
    [InlineData(4,     eItemQuality.B, 0f)]
    [InlineData(1024,  eItemQuality.S, 0.01f)]
    public void The_profile_shows_the_chance_of_good_items_in_percent(int stage, eItemQuality quality, float percent)
    {
        Player.SetCurrentStageLevel(eStageMode.Forest, stage);

        Assert.Equal(percent, Player.GetItemDropQualityPercentage(quality), tolerance: 0.0001f);
    }

    [Theory]
    //          times two hours  counted hours
    [InlineData(1,               2)]
    [InlineData(2,               4)]
    [InlineData(3,               4)]
    public void Hours_of_automation_are_counted_up_to_four(int times, int countedHours)
    {
        for (int i = 0; i < times; i++)
        {
            Player.IncreaseAutoLevelUpHour(2);
            Player.IncreaseAutoExtractHour(2);
        }

        Assert.Equal(countedHours, Save.autoLevelUpTotalHour);
        Assert.Equal(countedHours, Save.autoExtractTotalHour);
    }

    /// <summary>The player has two free and two bought tickets of each kind. For a battle he decides, and for a season the free one is used first.</summary>
    [Theory]
    //          ticket for                     wants to use  used
    [InlineData(eIslandTicketType.Battle,      "bought",     "bought for a battle")]
    [InlineData(eIslandTicketType.Battle,      "free",       "free for a battle")]
    [InlineData(eIslandTicketType.Participant, "bought",     "free for a season")]
    [InlineData(eIslandTicketType.Participant, "free",       "free for a season")]
    public void Which_ticket_for_the_islands_is_used_up(eIslandTicketType ticket, string wanted, string used)
    {
        Save.islandTicket = 2;
        Save.islandTicketPurchase = 2;
        Save.islandParticipantTicket = 2;
        Save.islandParticipantTicketPurchase = 2;

        Player.ConsumeIslandTicket(ticket, wanted == "bought");

        Assert.Equal(used == "free for a battle" ? 1 : 2, Save.islandTicket);
        Assert.Equal(used == "bought for a battle" ? 1 : 2, Save.islandTicketPurchase);
        Assert.Equal(used == "free for a season" ? 1 : 2, Save.islandParticipantTicket);
        Assert.Equal(2, Save.islandParticipantTicketPurchase);
    }

    [Theory]
    //          seconds left   progress   text           short text
    [InlineData(6 * 3600,       0.75f,    "6시간",       "6시간")]
    [InlineData(6 * 3600 + 300, 0.7465f,  "6시간 5분",   "6시간")]
    [InlineData(45 * 60,        0.96875f, "45분",        "45분")]
    [InlineData(-1,             1f,       "0초",         "0초")]
    public void A_daily_dungeon_shows_how_long_it_stays_closed(int secondsLeft, float progress, string text, string shortText)
    {
        Save.dailyInfinityDungeonDate = GetTimeIn(secondsLeft);
        Save.dailyMaterialDungeonDate = GetTimeIn(secondsLeft);

        Assert.Equal(progress, Player.GetRemainProgressForResetInfinityDungeon(), tolerance: 0.0001f);
        Assert.Equal(text, Player.GetRemainTimeForResetMaterialDungeon());
        Assert.Equal(shortText, Player.GetShortRemainTimeForResetMaterialDungeon());
    }

    [Theory]
    //          seconds left  is open
    [InlineData(1,            false)]
    [InlineData(-1,           true)]
    public void Daily_dungeons_open_when_their_time_is_over(int secondsLeft, bool isOpen)
    {
        Save.dailyInfinityDungeonDate = GetTimeIn(secondsLeft);
        Save.dailyMaterialDungeonDate = GetTimeIn(secondsLeft);
        Save.dailyBasementDungeonDate = GetTimeIn(secondsLeft);

        Player.CheckResetInfinityDungeon();

        Assert.Equal(isOpen, Player.CanEnterInfinityDungeon());
        Assert.Equal(isOpen, Player.CanEnterMaterialDungeon());
        Assert.Equal(isOpen, Player.CanEnterBasementDungeon());
        Assert.Equal(isOpen, Save.dailyInfinityDungeonDate.Length == 0);
    }

    /// <summary>The newest main servers, from 21 on, give less. The server counts no more than ten days in a row.</summary>
    [Theory]
    //          main server  jewels of the first ten days
    [InlineData(20,          new[] { 30, 50, 70, 90, 120, 150, 180, 210, 250, 300 })]
    [InlineData(21,          new[] { 10, 20, 30, 40, 50, 60, 70, 80, 90, 100 })]
    public void Each_day_of_attendance_brings_more_jewels(int mainServer, int[] jewels)
    {
        OnServer.Choose(mainServer);

        Assert.Equal(jewels, Enumerable.Range(1, 10).Select(Player.GetAttendanceJewels));
    }

    [Fact]
    public void New_accounts_protect_three_materials_from_being_dismantled()
    {
        Data.LoadItemOptions();

        Assert.Equal(3, Data.excludeItemList.Count);
        Assert.True(Util.IsExcludeItem(eItemID.DustOfSoul, eItemQuality.B));
        Assert.False(Util.IsExcludeItem(eItemID.DustOfSoul, eItemQuality.A));
    }

    [Fact]
    public void Each_account_on_a_computer_has_its_own_options_for_dismantling()
    {
        DataManager.SaveDismantledKinds([true, true, true, true, true, true]);
        Data.excludeItemList.Clear();
        Data.SaveExcludeItemList();

        SwitchToAccount(Save.no + 1);
        bool[] kindsOfOtherAccount = DataManager.GetDismantledKinds();
        int protectedByOtherAccount = Data.excludeItemList.Count;
        SwitchToAccount(Save.no - 1);

        Assert.Equal([false, false, true, true, false, false], kindsOfOtherAccount);    // as for a new player
        Assert.Equal(3, protectedByOtherAccount);
        Assert.Equal([true, true, true, true, true, true], DataManager.GetDismantledKinds());
        Assert.Empty(Data.excludeItemList);
    }

    [Fact]
    public void Choices_for_the_bag_are_deleted_once_if_an_older_version_has_written_them()
    {
        string server = Util.GetServerKey();
        string choice = server + "ItemSellOption";
        play.World.Settings.Delete(server + "SaveOption7");    // An older version has no such mark.
        play.World.Settings.SetText(choice, "1,");

        Data.LoadItemOptions();
        bool isOldChoiceKept = play.World.Settings.HasKey(choice);
        play.World.Settings.SetText(choice, "1,");
        Data.LoadItemOptions();

        Assert.False(isOldChoiceKept);
        Assert.True(play.World.Settings.HasKey(choice));
    }

    /// <summary>A new version of the game can store its options in another way. It must still find the account, and deliver what the player has paid for.</summary>
    [Fact]
    public void A_new_version_removes_old_options_and_keeps_accounts_and_purchases()
    {
        Settings settings = play.World.Settings;
        string server = Util.GetServerKey();
        string[] accountKeys = [server, Util.GetSlotKey(), "LastMainServer", "ServerAddress", "StorePage", "SupportAddress", BlockListManager.GetKey()];
        string[] purchaseKeys = [server + "Purchases", server + "CoinReceipts", server + "Claims", Util.GetOwnKey("GuildGiftPost")];
        string[] optionKeys = [server + "ItemSellOption", "SaveVersion7"];
        foreach (string key in (string[])[.. accountKeys, .. purchaseKeys, .. optionKeys, "SaveVersion"])
            settings.SetInt(key, 7);

        DataManager.DeleteSettingsOfOlderFormat();

        Assert.All(accountKeys.Concat(purchaseKeys), key => Assert.True(settings.HasKey(key), key));
        Assert.All(optionKeys, key => Assert.False(settings.HasKey(key), key));
        Assert.Equal(1, settings.GetInt("SaveVersion"));    // lets the version after the next one delete them again
    }

    [Fact]
    public void Options_that_the_player_has_chosen_in_the_new_version_stay()
    {
        string option = Util.GetServerKey() + "ItemSellOption";
        DataManager.DeleteSettingsOfOlderFormat();
        play.World.Settings.SetInt(option, 7);

        DataManager.DeleteSettingsOfOlderFormat();    // at the next start

        Assert.True(play.World.Settings.HasKey(option));
    }

    static long CountAchieved(eAchievementID achievement) => Player.achievementData.GetAccumulateCount(achievement);

    /// <summary>Buys seven rows one after the other.</summary>
    /// <returns>The price of each.</returns>
    static int[] BuySevenRows(Func<int> getPrice, Action buyRow)
    {
        var prices = new int[7];
        for (int i = 0; i < prices.Length; i++)
        {
            prices[i] = getPrice();
            buyRow();
        }
        return prices;
    }

    static void SwitchToAccount(int userNo)
    {
        Save.no = userNo;
        Data.LoadItemOptions();
    }

    /// <summary>The stored form of a time that is some seconds from now. Negative seconds are in the past.</summary>
    static string GetTimeIn(int seconds) => Util.GetAddTime(seconds);
}
