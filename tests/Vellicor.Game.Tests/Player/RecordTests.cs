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
    [InlineData(Gold, 0, 150, 150, 300)]
    [InlineData(Gold, 6, -5, 0, 0)]
    [InlineData(Gold, 7, 1, 4, 9)]
    [InlineData(DungeonTicket, 0, 60, 50, 100)]
    [InlineData(Jewel, 10, long.MaxValue, long.MaxValue / 2, long.MaxValue)]
    [InlineData(Jewel, 10, long.MinValue, 0, 0)]
    public void Amounts_are_stored_doubled_and_stay_within_their_bounds(
        eAssetType asset, long storedNumber, long addedAmount, long expectedAmount, long expectedNumber)
    {
        Save.asset[(int)asset] = storedNumber;
        Data.UpdateAsset(asset, addedAmount);
        Assert.Equal((expectedAmount, expectedNumber), (Data.GetAssetAmount(asset), Save.asset[(int)asset]));
    }

    /// <summary>
    /// A ticket comes back every half hour, until the player has two. After a long time, the player gets two more than he had,
    /// and the time that is left counts for later tickets.
    /// </summary>
    [Theory]
    [InlineData(0, 1799, 0, 1799)]
    [InlineData(0, 3700, 2, 100)]
    [InlineData(1, 36_000, 3, 32_400)]
    public void Tickets_come_back_with_time(int tickets, int elapsedSeconds, int expectedTickets, int remainingSeconds)
    {
        Data.UpdateAsset(DungeonTicket, tickets);
        Save.dungeonTicketCrateTime = GetTimeIn(-elapsedSeconds);
        Data.lastSaveResult = eServerResult.OK;
        Save.UpdateTicket(DungeonTicket);
        Assert.Equal((expectedTickets, GetTimeIn(-remainingSeconds)), ((int)Data.GetAssetAmount(DungeonTicket), Save.dungeonTicketCrateTime));
        bool hasSaveBegun = Data.lastSaveResult != eServerResult.OK;
        Assert.Equal(expectedTickets > tickets, hasSaveBegun);
    }

    /// <summary>A ticket takes half an hour. The player can have three tickets for matches and two for dungeons.</summary>
    [Theory]
    [InlineData(0, 115, 0.0639f, "28m", "28m 5s")]
    [InlineData(0, 1755, 0.975f, "45s", "0m 45s")]
    [InlineData(2, 1801, 1f, "0s", "0s")]
    [InlineData(3, 115, 1f, "Max", "Max")]
    public void The_next_ticket_shows_how_long_it_takes(int tickets, int elapsedSeconds, float progress, string time, string exactTime)
    {
        (Save.maxPvPTicketCount, Save.maxDungeonTicketCount) = (3, 2);
        Assert.Equal((3, 2), (Save.GetMaxTicketCount(PvPTicket), Save.GetMaxTicketCount(DungeonTicket)));
        Data.UpdateAsset(PvPTicket, tickets - Data.GetAssetAmount(PvPTicket));
        Save.pvpTicketCrateTime = GetTimeIn(-elapsedSeconds);
        Assert.Equal(progress, Save.GetProgressToCreateTicket(PvPTicket), tolerance: 0.0001f);
        Assert.Equal((time, exactTime), (Save.GetRemainTimeToCreateTicket(PvPTicket), Save.GetRemainTimeToCreateTicketSec(PvPTicket)));
    }

    /// <summary>The player had all tickets for ten hours. This time doesn't count for the ticket that he uses now.</summary>
    [Fact]
    public void The_time_until_a_ticket_comes_back_begins_when_it_is_used()
    {
        Data.UpdateAsset(DungeonTicket, 2);
        Save.dungeonTicketCrateTime = GetTimeIn(-36_000);
        Save.UpdateTicket(DungeonTicket);
        Data.UpdateAsset(DungeonTicket, -1);
        Save.UpdateTicket(DungeonTicket);
        Assert.Equal((1, GetTimeIn(0)), ((int)Data.GetAssetAmount(DungeonTicket), Save.dungeonTicketCrateTime));
    }

    /// <summary>
    /// The guild's research allows two more tickets, and two have come back while the game was closed. But at the start,
    /// the server sends the research later than the player's tickets.
    /// </summary>
    [Fact]
    public void Tickets_above_the_usual_maximum_arrive_when_the_guilds_research_is_loaded()
    {
        const int guildNo = 7;

        Data.UpdateAsset(DungeonTicket, 2);
        Save.guildNo = guildNo;
        Save.dungeonTicketCrateTime = GetTimeIn(-3600);
        Save.UpdateTicket(DungeonTicket);
        Player.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = guildNo });
        Save.UpdateTicket(DungeonTicket);

        var research = new UserGuildResearchInfoClass
        {
            masterResearchList = [new() { index = (int)eMasterResearchType.DungeonTicketMaxHoldIncrease, level = 2 }],
        };
        Player.userGuildData.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, research);
        Save.UpdateTicket(DungeonTicket);
        Assert.Equal(4, Data.GetAssetAmount(DungeonTicket));
    }

    /// <summary>The last booster ended an hour ago. A new one begins now, and a further one prolongs it.</summary>
    [Fact]
    public void A_booster_begins_when_it_is_bought()
    {
        Save.finishSpeedTime = GetTimeIn(-3600);
        Save.AddSpeedTime(600);
        Assert.Equal(GetTimeIn(600), Save.finishSpeedTime);
        Save.AddSpeedTime(600);
        Assert.Equal(1200, Save.GetRemainSecForSpeed());

        Save.finishSpeedTime = GetTimeIn(0);
        Assert.False(Save.IsDoubleSpeedRunning());
    }

    [Theory]
    [InlineData(1200, "20분", "20분")]
    [InlineData(3660, "1시간 1분", "1시간")]
    public void The_short_text_for_a_boosters_time_has_only_the_largest_unit(int seconds, string expectedText, string expectedShortText)
    {
        Save.finishSpeedTime = GetTimeIn(seconds);
        Assert.Equal((expectedText, expectedShortText), (Save.GetRemainTimeForSpeed(shortInfo: false), Save.GetRemainTimeForSpeed(shortInfo: true)));
    }

    /// <summary>While triple speed is active, double speed isn't used up. All numbers are seconds.</summary>
    [Theory]
    //          remaining       bought          expected
    //          double  triple  double  triple  double  triple
    [InlineData(600,    0,      0,      300,    900,    300)]
    [InlineData(0,      0,      0,      300,    0,      300)]
    [InlineData(0,      300,    600,    0,      900,    300)]
    [InlineData(900,    300,    600,    0,      1_500,  300)]
    [InlineData(900,    300,    0,      600,    1_500,  900)]
    public void Double_speed_is_prolonged_by_the_time_of_triple_speed(
        int remainingDouble, int remainingTriple, int boughtDouble, int boughtTriple, int expectedDouble, int expectedTriple)
    {
        Save.finishSpeedTime = GetTimeIn(remainingDouble);
        Save.finish3xSpeedTime = GetTimeIn(remainingTriple);
        if (boughtDouble > 0)
            Save.AddSpeedTime(boughtDouble);
        if (boughtTriple > 0)
            Save.Add3xSpeedTime(boughtTriple);
        Assert.Equal((expectedDouble, expectedTriple), (Save.GetRemainSecForSpeed(), Save.GetRemainSecFor3xSpeed()));
    }

    [Theory]
    [InlineData(36_000, "1일")]
    [InlineData(216_000, "2일")]
    [InlineData(-1, "0일")]
    public void The_remaining_time_of_the_daily_package_is_shown_in_days(int seconds, string expectedText)
    {
        Save.dailyJewelPackageFinishTime = Save.liteDailyJewelPackageFinishTime = GetTimeIn(seconds);
        Assert.Equal((expectedText, expectedText), (Save.GetRemainTimeForDailyJewel(), Save.GetRemainTimeForLiteDailyJewel()));
        bool isRunning = seconds >= 0;
        Assert.Equal((isRunning, isRunning), (Save.IsSubscriptionDailyJewel(), Save.IsSubscriptionLiteDailyJewel()));
    }

    /// <summary>Some saves of the main servers 1 to 10 say that the player will show respect in the future. He would have to wait for that time.</summary>
    [Theory]
    [InlineData(10, 60, true)]
    [InlineData(10, -60, false)]
    [InlineData(11, 60, false)]
    public void Only_a_time_in_the_future_is_no_obstacle_to_showing_respect(int mainServer, int seconds, bool canRespect)
    {
        OnServer.Choose(mainServer);
        Save.respectTime = GetTimeIn(seconds);
        Save.UpdateRespectTime();
        Assert.Equal(canRespect, Save.CanRespect());
    }

    /// <summary>An older server knows fewer kinds of matches.</summary>
    [Fact]
    public void The_server_sends_the_ratings_of_matches()
    {
        Save.OnResult(eServerAPIType.SaveUserData, eServerResult.OK, "saved");
        Save.OnResult(eServerAPIType.GetMyPvPInfo, eServerResult.OK, new MyPvPInfoClass { rating = [7], ranking = [3], grade = [] });
        int kinds = new MyPvPInfoClass().rating.Length;
        Assert.Equal((7, 3), (Save.myPvPInfo.rating[0], Save.myPvPInfo.ranking[0]));
        Assert.Equal((kinds, kinds, kinds), (Save.myPvPInfo.rating.Length, Save.myPvPInfo.ranking.Length, Save.myPvPInfo.grade.Length));

        Save.LoadSave("""{"myPvPInfo":{"rating":[8],"ranking":[],"grade":[]}}""");
        Assert.Equal((kinds, kinds, kinds), (Save.myPvPInfo.rating.Length, Save.myPvPInfo.ranking.Length, Save.myPvPInfo.grade.Length));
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
        Assert.Equal((5, 0), (Data.GetAssetAmount(Jewel), Data.GetAssetAmount(Gold)));
        Assert.Equal((7, 0), (Save.GetRating(ePvPType.Normal), Save.GetRating(ePvPType.ProDaily)));
        Assert.Equal(("", "", 2), (Save.finishSpeedTime, Save.nickName, Save.maxPvPTicketCount));

        Save.LoadSave("""{"myPvPInfo":null,"asset":null}""");
        Assert.Equal(0, Save.GetWinRate());
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(4, 4, 50)]
    [InlineData(2, 1, 67)]
    public void The_win_rate_is_the_percentage_of_victories(int wins, int losses, int expectedRate) => Assert.Equal(expectedRate, Util.GetWinRate(wins, losses));

    [Theory]
    [InlineData(20, 50, 5)]
    [InlineData(100, 399, 11)]
    [InlineData(1000, 7944, 79)]
    public void The_points_for_a_rebirth_depend_on_the_cleared_stage(int stage, int expectedPoints, int expectedPriceOfDoubling)
    {
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, stage);
        Assert.Equal((expectedPoints, expectedPriceOfDoubling), (Player.GetBaseRebirthPoints(), Player.GetPriceOfDoubleRebirthPoints()));
    }

    /// <summary>The game remembers the highest stage since the last rebirth, and the highest stage of all time.</summary>
    [Fact]
    public void A_rebirth_resets_only_the_highest_stage_since_the_last_rebirth()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        Player.SetClearedStageLevel(21);
        Assert.Equal(21, Player.GetCurrentStageLevel(eStageMode.Forest));
        CheckHighestStages(sinceRebirth: 21, ofAllTime: 500);

        // The boss on stage 500 counts when the next stage is cleared, and only once.
        long previousBosses = Player.achievementData.GetAccumulateCount(eAchievementID.ClearBossStage);
        Player.SetClearedStageLevel(500);
        Assert.Equal(previousBosses, Player.achievementData.GetAccumulateCount(eAchievementID.ClearBossStage));
        long previousStages = Player.achievementData.GetAccumulateCount(eAchievementID.ClearStage);
        Player.SetClearedStageLevel(501);
        Assert.Equal(previousStages + 1, Player.achievementData.GetAccumulateCount(eAchievementID.ClearStage));
        Player.SetClearedStageLevel(502);
        Assert.Equal(previousBosses + 1, Player.achievementData.GetAccumulateCount(eAchievementID.ClearBossStage));

        Player.ResetMaxStageLevel();
        CheckHighestStages(sinceRebirth: 1, ofAllTime: 502);

        static void CheckHighestStages(int sinceRebirth, int ofAllTime) => Assert.Equal(
            (sinceRebirth, ofAllTime),
            (Player.GetHighestStageSinceRebirth(eStageMode.Forest), Player.GetHighestStageEver(eStageMode.Forest)));
    }

    [Theory]
    [InlineData(eStageMode.Forest, eAchievementID.ClearBossStage)]
    [InlineData(eStageMode.IceKingdom, eAchievementID.IceKingdomClearBossStage)]
    [InlineData(eStageMode.Hellfire, eAchievementID.HellClearBossStage)]
    public void Each_ladder_has_stages_and_bosses_of_its_own(eStageMode ladder, eAchievementID bossAchievement)
    {
        GameManager.Instance.ChangeLadder(ladder, slidesToNewBackground: false);
        Player.SetClearedStageLevel(501);
        Player.SetClearedStageLevel(70);
        for (eStageMode otherLadder = eStageMode.Forest; otherLadder <= eStageMode.Hellfire; otherLadder++)
            Assert.Equal(
                otherLadder == ladder ? (70, 501, 501) : (1, 1, 1),
                (Player.GetCurrentStageLevel(otherLadder), Player.GetHighestStageSinceRebirth(otherLadder), Player.GetHighestStageEver(otherLadder)));
        eAchievementID[] bossAchievements = [eAchievementID.ClearBossStage, eAchievementID.IceKingdomClearBossStage, eAchievementID.HellClearBossStage];
        Assert.Equal([bossAchievement], bossAchievements.Where(achievement => Player.achievementData.GetAccumulateCount(achievement) > 0));
    }

    /// <summary>The other boosters have tests of their own. Each begins now and is prolonged by a further purchase.</summary>
    [Fact]
    public void Each_booster_prolongs_only_its_own_time()
    {
        (Action<int> Add, Func<long> GetSeconds, Func<bool> IsRunning)[] boosters =
        [
            (Save.AddAutoLevelUpTime, Save.GetRemainSecForAutoLevelUp, Save.IsAutoLevelUpRunning),
            (Save.AddAutoExtractTime, Save.GetRemainSecForAutoExtract, Save.IsAutoExtractRunning),
            (Save.AddGoldBuffTime, Save.GetRemainSecForGoldBuff, Save.IsGoldBuffRunning),
            (Save.AddSpeedTime, Save.GetRemainSecForSpeed, Save.IsDoubleSpeedRunning),
            (Save.Add3xSpeedTime, Save.GetRemainSecFor3xSpeed, Save.IsTripleSpeedRunning),
        ];
        for (int i = 0; i < boosters.Length; i++)
        {
            Assert.False(boosters[i].IsRunning());
            boosters[i].Add(100 * (i + 1));
            boosters[i].Add(7);
        }
        // Triple speed also prolongs double speed, which isn't used up meanwhile.
        Assert.Equal([107, 207, 307, 407 + 507, 507], boosters.Select(booster => booster.GetSeconds()));
        Assert.All(boosters, booster => Assert.True(booster.IsRunning()));
    }

    [Fact]
    public void Each_further_row_of_slots_costs_more_up_to_a_highest_price()
    {
        const int purchaseCount = 7;

        Assert.Equal([100, 200, 400, 600, 800, 1000, 1000], BuyRows(Player.GetAmountForExpandInventorySlot, Player.IncreaseInventoryRowCount));
        Assert.Equal([400, 600, 800, 1000, 1000, 1000, 1000], BuyRows(Player.GetAmountForExpandStorageSlot, Player.IncreaseStorageRowCount));
        Assert.Equal(
            [1000, 2000, 4000, 8000, 20_000, 20_000, 20_000],
            BuyRows(Player.GetAmountForExpandMaterialStorageSlot, Player.IncreaseMaterialStorageRowCount));

        // The bag begins with 4 rows of 7 slots. The storage for materials begins with 18 boxes, and each purchase adds 6.
        Assert.Equal((4 + purchaseCount) * 7, InventoryManager.Instance.GetAllSlotCount());
        Assert.Equal(18 + purchaseCount * 6, Player.GetMaterialStorageMaxRowCount());

        Assert.Equal((2 + purchaseCount) * 7, StorageManager.Instance.GetAllSlotCount());
        Player.IncreaseRuneInventoryCol();
        Assert.Equal(2 + 1, RuneInventoryManager.Instance.GetTotalColCount());

        // Returns the price of each purchase.
        static int[] BuyRows(Func<int> getPrice, Action buyRow)
        {
            var prices = new int[purchaseCount];
            for (int i = 0; i < purchaseCount; i++)
            {
                prices[i] = getPrice();
                buyRow();
            }
            return prices;
        }
    }

    [Theory]
    [InlineData(20, 0, 5)]
    [InlineData(20, 10, 33)]
    [InlineData(20, 30, 80)]
    [InlineData(1, 0, 80)]
    public void The_reinforcement_limit_rises_with_each_purchase_except_on_old_servers(int mainServer, int purchases, int expectedLimit)
    {
        OnServer.Choose(mainServer);
        Save.limitReinforceLevel = purchases;
        Assert.Equal(expectedLimit, Player.GetReinforceLimitLevel());
    }

    [Theory]
    [InlineData(4, eItemQuality.B, 0f)]
    [InlineData(1024, eItemQuality.S, 0.01f)]
    public void The_profile_shows_the_chance_of_good_items_in_percent(int stage, eItemQuality quality, float expectedPercentage)
    {
        Player.SetCurrentStageLevel(eStageMode.Forest, stage);
        Assert.Equal(expectedPercentage, Player.GetItemDropQualityPercentage(quality), tolerance: 0.0001f);
    }

    [Fact]
    public void Hours_of_automation_are_counted_up_to_four()
    {
        foreach (int expectedHours in (int[])[2, 4, 4])
        {
            Player.IncreaseAutoLevelUpHour(2);
            Player.IncreaseAutoExtractHour(2);
            Assert.Equal((expectedHours, expectedHours), (Save.autoLevelUpTotalHour, Save.autoExtractTotalHour));
        }
    }

    /// <summary>The free ticket for a season is used first. For a battle, the player decides.</summary>
    [Theory]
    [InlineData(eIslandTicketType.Battle, true, "2 1 2 2")]
    [InlineData(eIslandTicketType.Battle, false, "1 2 2 2")]
    [InlineData(eIslandTicketType.Participant, true, "2 2 1 2")]
    [InlineData(eIslandTicketType.Participant, false, "2 2 1 2")]
    public void A_ticket_for_the_islands_is_free_or_bought(eIslandTicketType ticket, bool usesBoughtOne, string expectedTickets)
    {
        (Save.islandTicket, Save.islandTicketPurchase, Save.islandParticipantTicket, Save.islandParticipantTicketPurchase) = (2, 2, 2, 2);
        Player.ConsumeIslandTicket(ticket, usesBoughtOne);
        Assert.Equal(expectedTickets, $"{Save.islandTicket} {Save.islandTicketPurchase} {Save.islandParticipantTicket} {Save.islandParticipantTicketPurchase}");
    }

    [Theory]
    [InlineData(6 * 3600, 0.75f, "6시간", "6시간")]
    [InlineData(6 * 3600 + 300, 0.7465f, "6시간 5분", "6시간")]
    [InlineData(45 * 60, 0.96875f, "45분", "45분")]
    [InlineData(-1, 1f, "0초", "0초")]
    public void A_daily_dungeon_shows_how_long_it_stays_closed(int seconds, float progress, string text, string shortText)
    {
        Save.dailyInfinityDungeonDate = Save.dailyMaterialDungeonDate = Save.dailyBasementDungeonDate = GetTimeIn(seconds);
        Assert.Equal(progress, Player.GetRemainProgressForResetInfinityDungeon(), tolerance: 0.0001f);
        Assert.Equal((text, shortText), (Player.GetRemainTimeForResetMaterialDungeon(), Player.GetShortRemainTimeForResetMaterialDungeon()));
        bool isOpen = seconds < 0;
        Assert.Equal((isOpen, isOpen, isOpen), (Player.CanEnterInfinityDungeon(), Player.CanEnterMaterialDungeon(), Player.CanEnterBasementDungeon()));
        Player.CheckResetInfinityDungeon();
        Assert.Equal(isOpen, Save.dailyInfinityDungeonDate.Length == 0);
    }

    /// <summary>The newest main servers, from 21 on, give less.</summary>
    [Theory]
    [InlineData(20, new[] { 30, 50, 70, 90, 120, 150, 180, 210, 250, 300, 1 })]
    [InlineData(21, new[] { 10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 1 })]
    public void Each_day_of_attendance_brings_jewels(int mainServer, int[] expectedJewels)
    {
        OnServer.Choose(mainServer);
        Assert.Equal(expectedJewels, Enumerable.Range(1, expectedJewels.Length).Select(Player.GetAttendanceJewels));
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

        // This is another account.
        Save.no++;
        Data.LoadItemOptions();
        Assert.Equal([false, false, true, true, false, false], DataManager.GetDismantledKinds());
        Assert.Equal(3, Data.excludeItemList.Count);

        Save.no--;
        Data.LoadItemOptions();
        Assert.Equal((true, 0), (DataManager.GetDismantledKinds()[0], Data.excludeItemList.Count));
    }

    [Fact]
    public void Choices_for_the_bag_are_deleted_once_if_an_older_version_has_written_them()
    {
        string server = Util.GetServerKey();
        string choice = server + "ItemSellOption";
        play.World.Settings.Delete(server + "SaveOption7");
        foreach (bool isKept in (bool[])[false, true])
        {
            play.World.Settings.SetText(choice, "1,");
            Data.LoadItemOptions();
            Assert.Equal(isKept, play.World.Settings.HasKey(choice));
        }
    }

    /// <summary>A new version of the game can store its options in another way, and removes the old ones. It must still find the account, and deliver what the player has paid for.</summary>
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
        Assert.All(accountKeys.Concat(purchaseKeys), key => Assert.True(settings.HasKey(key)));
        Assert.All(optionKeys, key => Assert.False(settings.HasKey(key)));
        Assert.Equal(1, settings.GetInt("SaveVersion"));    // lets the version after the next one delete them again

        settings.SetInt(optionKeys[0], 7);
        DataManager.DeleteSettingsOfOlderFormat();
        Assert.True(settings.HasKey(optionKeys[0]));    // The player has chosen it in the new version.
    }

    /// <summary>The stored form of a time that is some seconds from now. Negative seconds are in the past.</summary>
    static string GetTimeIn(int seconds) => Util.GetAddTime(seconds);
}
