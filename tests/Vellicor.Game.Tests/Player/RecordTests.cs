/*
 * Checks the player's record by changing it, directly or through the game's methods, and reading
 * it back. Most times are stored as text, so instead of waiting, tests use GetTimeIn to place a
 * beginning or an end in the past or future, and then call the update that reacts to it. Data,
 * Player and Save are shortcuts into the one DataManager, which the field play prepares for a new
 * player before each test. The tests about versions and accounts work on the computer's settings
 * instead: helpers store what an older version would have left, and the game then loads or cleans
 * it.
 */
using System.Reflection;
using System.Text.Json.Serialization;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Tests what the game remembers about a player: assets, tickets, boosters, cleared stages, room, and settings.</summary>
public sealed class RecordTests : IDisposable
{
    /// <summary>
    /// The save and the loaded guild must carry the same number, or the guild wouldn't be the
    /// player's own.
    /// </summary>
    const int GuildNo = 7;

    /// <summary>The number that the game stores beside its settings, so that a later version knows their format.</summary>
    const int CurrentFormat = 1;

    /// <summary>
    /// The test of separate regions takes the regions that must stay untouched from here, so a
    /// region that is missing in this list isn't checked.
    /// </summary>
    static readonly eStageMode[] allRegions = [eStageMode.Forest, eStageMode.IceKingdom, eStageMode.Hellfire];

    /// <summary>
    /// xUnit creates an object of this class for each case, so each case begins with a new player.
    /// The fixed seed makes random results repeatable.
    /// </summary>
    readonly Headless play = Headless.NewPlayer(seed: 4);

    static DataManager Data => DataManager.Instance;

    static UserData Player => Data.userData;

    static UserSaveData Save => Player.userSaveData;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_save_contains_the_double_of_each_amount()
    {
        // A new player has no gold, so 0 + 150 is stored as 300.
        Data.UpdateAsset(Gold, 150);

        Assert.Equal(2 * 150, Save.asset[(int)Gold]);
    }

    /// <summary>The save contains the double of each amount, so an odd number isn't from the game.</summary>
    [Fact]
    public void An_odd_number_in_a_save_counts_as_the_even_number_below_it()
    {
        // Writes into the array itself, because UpdateAsset would store an even number.
        Save.asset[(int)Gold] = 7;

        Assert.Equal(6 / 2, CountOwned(Gold));
    }

    /// <summary>
    /// The sums would be -2, 60, a number too large for a long, and a very negative one. The upper
    /// limit is long.MaxValue / 2, because the save holds the double of each amount and this is the
    /// largest one whose double still fits into a long. The addition itself mustn't overflow on the
    /// way to the limit.
    /// </summary>
    [Theory]
    //          asset          owned  added          owned then
    [InlineData(Gold,          3,     -5,            0)]
    [InlineData(DungeonTicket, 0,     60,            50)]    // There are never more than 50 tickets.
    [InlineData(Jewel,         5,     long.MaxValue, long.MaxValue / 2)]
    [InlineData(Jewel,         5,     long.MinValue, 0)]
    public void An_amount_never_leaves_its_limits(eAssetType asset, long owned, long added, long ownedThen)
    {
        Own(asset, owned);

        Data.UpdateAsset(asset, added);

        Assert.Equal(ownedThen, CountOwned(asset));
    }

    /// <summary>
    /// 29 minutes are less than one half hour and bring nothing. 61 minutes contain two whole half
    /// hours, and one minute is left.
    /// </summary>
    [Theory]
    //          minutes  tickets
    [InlineData(29,      0)]
    [InlineData(61,      2)]
    public void A_ticket_comes_back_every_half_hour(int minutes, int tickets)
    {
        Own(DungeonTicket, 0);
        StartNextTicket(minutesAgo: minutes);

        Save.UpdateTicket(DungeonTicket);

        Assert.Equal(tickets, CountOwned(DungeonTicket));
    }

    [Fact]
    public void After_a_long_time_no_more_than_two_tickets_come_back_at_once()
    {
        Own(DungeonTicket, 1);
        // 600 minutes would be enough for 20 tickets, but a single update adds only two of them.
        StartNextTicket(minutesAgo: 600);

        Save.UpdateTicket(DungeonTicket);

        Assert.Equal(1 + 2, CountOwned(DungeonTicket));
    }

    /// <summary>A ticket takes half an hour, and two come back at once at most.</summary>
    [Theory]
    //          minutes  minutes that are left
    [InlineData(29,      29)]
    [InlineData(62,      2)]
    [InlineData(600,     540)]
    public void Time_that_is_left_when_tickets_come_back_counts_for_the_next_one(int minutes, int minutesLeft)
    {
        Own(DungeonTicket, 0);
        StartNextTicket(minutesAgo: minutes);

        Save.UpdateTicket(DungeonTicket);

        // For each ticket that came back, the beginning moves forward by 30 minutes: 29 - 0 = 29,
        // 62 - 60 = 2, and 600 - 60 = 540. So the limit of two tickets doesn't discard the rest of
        // a long time; it stays for later updates.
        Assert.Equal(GetTimeIn(-60 * minutesLeft), Save.GetStartOfNextTicket(DungeonTicket));
    }

    /// <summary>
    /// Half an hour is 1800 seconds, and the ticket comes back exactly when they are reached, not
    /// one second later.
    /// </summary>
    [Theory]
    //          seconds later  is saved
    [InlineData(1799,          false)]
    [InlineData(1800,          true)]
    public void The_game_is_saved_when_a_ticket_has_come_back(int secondsLater, bool isSaved)
    {
        Own(DungeonTicket, 0);
        // StartNextTicket takes whole minutes, which is too coarse for a limit that is tested to
        // the second.
        Save.dungeonTicketCrateTime = GetTimeIn(-secondsLater);
        // The result of the last save serves as a signal: it is set to OK here, and a save that
        // begins replaces it. Without this line, an earlier result could look like a new save.
        Data.lastSaveResult = eServerResult.OK;

        Save.UpdateTicket(DungeonTicket);

        bool hasSaveBegun = Data.lastSaveResult != eServerResult.OK;
        Assert.Equal(isSaved, hasSaveBegun);
    }

    /// <summary>A ticket takes half an hour, and this player can have three for matches.</summary>
    [Theory]
    //          tickets  minutes later  filled part
    [InlineData(0,       3,             0.1f)]
    [InlineData(0,       27,            0.9f)]
    [InlineData(2,       31,            1f)]
    [InlineData(3,       3,             1f)]    // has all tickets
    public void The_bar_of_the_next_ticket_fills_in_half_an_hour(int tickets, int minutesLater, float filledPart)
    {
        Save.maxPvPTicketCount = 3;
        Own(PvPTicket, tickets);

        Save.pvpTicketCrateTime = GetTimeIn(-60 * minutesLater);

        // The part is the time since the beginning divided by 30 minutes: 3 / 30 = 0.1 and 27 / 30
        // = 0.9. After 31 minutes it stays at 1 instead of exceeding it. With all three tickets
        // the bar is full, whatever the time says.
        Assert.Equal(filledPart, Save.GetProgressToCreateTicket(PvPTicket), tolerance: 0.0001f);
    }

    /// <summary>This player can have three tickets for matches.</summary>
    [Theory]
    //          tickets  seconds left   time   exact time
    [InlineData(0,       28 * 60 + 5,   "28m", "28m 5s")]
    [InlineData(0,       45,            "45s", "0m 45s")]
    [InlineData(2,       -1,            "0s",  "0s")]
    [InlineData(3,       28 * 60 + 5,   "Max", "Max")]
    public void The_next_ticket_shows_how_long_it_takes(int tickets, int secondsLeft, string time, string exactTime)
    {
        const int secondsPerTicket = 30 * 60;
        Save.maxPvPTicketCount = 3;
        Own(PvPTicket, tickets);

        // The record stores when the wait began, not when it ends. With 1685 seconds left of 1800,
        // it began 115 seconds ago; with -1 left, it began 1801 seconds ago and is over.
        Save.pvpTicketCrateTime = GetTimeIn(secondsLeft - secondsPerTicket);

        // The short form shows only the largest unit, whereas the exact one keeps the minutes even
        // if they are 0, as in "0m 45s". A wait that is over shows "0s" and no negative number,
        // and a player with all tickets sees "Max" in both forms.
        Assert.Equal(time, Save.GetRemainTimeToCreateTicket(PvPTicket));
        Assert.Equal(exactTime, Save.GetRemainTimeToCreateTicketSec(PvPTicket));
    }

    [Fact]
    public void Room_for_tickets_for_matches_and_for_dungeons_is_bought_separately()
    {
        // The two numbers differ, so the test fails if one kind of ticket reads the maximum of the
        // other.
        Save.maxPvPTicketCount = 3;
        Save.maxDungeonTicketCount = 2;

        Assert.Equal(3, Save.GetMaxTicketCount(PvPTicket));
        Assert.Equal(2, Save.GetMaxTicketCount(DungeonTicket));
    }

    /// <summary>The player had both tickets for ten hours. This time doesn't count for the ticket that he uses now.</summary>
    [Fact]
    public void The_time_until_a_ticket_comes_back_begins_when_it_is_used()
    {
        Own(DungeonTicket, 2);
        StartNextTicket(minutesAgo: 600);
        // This update sees a player who has all tickets. It must not keep the ten hours for later.
        Save.UpdateTicket(DungeonTicket);

        Data.UpdateAsset(DungeonTicket, -1);
        // If the ten hours still counted, this update would return the used ticket at once, and
        // the player would have two again.
        Save.UpdateTicket(DungeonTicket);

        Assert.Equal(1, CountOwned(DungeonTicket));
        Assert.Equal(Util.Now(), Save.GetStartOfNextTicket(DungeonTicket));
    }

    /// <summary>
    /// Players can have two tickets, and members of this guild four. The player had two when he closed the game an hour ago. At the start of the game, his tickets
    /// are loaded first, then his guild, and at last its research.
    /// </summary>
    [Fact]
    public void Tickets_above_the_usual_maximum_arrive_when_the_guilds_research_is_loaded()
    {
        Own(DungeonTicket, 2);
        StartNextTicket(minutesAgo: 60);
        // From here on, the save names a guild that isn't loaded yet. The hour must not be dropped
        // although both usual places are full, because the guild may offer more room. Without a
        // guild, the time would be given up, as in the test before.
        Save.guildNo = GuildNo;
        Save.UpdateTicket(DungeonTicket);    // The game does this all the time.
        LoadGuild();
        // The guild is known now, but its research isn't, so the hour must survive this update
        // too.
        Save.UpdateTicket(DungeonTicket);
        long ticketsWithoutResearch = CountOwned(DungeonTicket);

        LoadGuildResearch(additionalTickets: 2);
        // There is room for 2 + 2 tickets now, and the 60 minutes are worth two, which makes four.
        Save.UpdateTicket(DungeonTicket);

        Assert.Equal(2, ticketsWithoutResearch);
        Assert.Equal(4, CountOwned(DungeonTicket));
    }

    /// <summary>The last booster ended an hour ago.</summary>
    [Fact]
    public void A_booster_begins_when_it_is_bought_and_a_further_one_prolongs_it()
    {
        Save.finishSpeedTime = GetTimeIn(-3600);

        // The booster counts from now and not from its old end. Otherwise 600 seconds added to an
        // end 3600 seconds ago would still lie in the past. The second purchase finds a running
        // booster and is added to its end: 600 + 600 = 1200.
        Save.AddSpeedTime(600);
        long secondsOfFirst = Save.GetRemainSecForSpeed();
        Save.AddSpeedTime(600);

        Assert.Equal(600, secondsOfFirst);
        Assert.Equal(1200, Save.GetRemainSecForSpeed());
    }

    /// <summary>
    /// A booster whose end is exactly now has already stopped.
    /// </summary>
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
        // 3660 seconds are one hour and one minute, so the long form needs both units and the
        // short one drops the minute.
        Save.finishSpeedTime = GetTimeIn(3660);

        // The expected texts come from the same translation as the game's, so they don't depend on
        // the language.
        string oneHour = Locale.Text("{0}시간", 1), oneMinute = Locale.Text("{0}분", 1);
        Assert.Equal($"{oneHour} {oneMinute}", Save.GetRemainTimeForSpeed(shortInfo: false));
        Assert.Equal(oneHour, Save.GetRemainTimeForSpeed(shortInfo: true));
    }

    /// <summary>Double speed isn't used up during triple speed, so it ends later.</summary>
    [Theory]
    //          minutes with double speed  then
    [InlineData(10,                        10 + 5)]
    [InlineData(0,                         0)]
    public void Triple_speed_prolongs_double_speed_if_it_is_running(int doubleSpeed, int doubleSpeedThen)
    {
        Save.finishSpeedTime = GetTimeIn(60 * doubleSpeed);

        // The end of double speed moves back by the whole length of triple speed, from 10 to 15
        // minutes. Double speed that ends now isn't running, so there is nothing to prolong, and
        // it must stay at 0 instead of becoming 5.
        Save.Add3xSpeedTime(5 * 60);

        Assert.Equal(60 * doubleSpeedThen, Save.GetRemainSecForSpeed());
        Assert.Equal(5 * 60, Save.GetRemainSecFor3xSpeed());
    }

    [Fact]
    public void Further_triple_speed_prolongs_triple_and_double_speed()
    {
        // Of these 15 minutes, the first five pass during triple speed, so ten remain for
        // afterwards. The purchase moves both ends by ten minutes, to 25 and 15, and the ten
        // minutes between them stay.
        Save.finishSpeedTime = GetTimeIn(15 * 60);
        Save.finish3xSpeedTime = GetTimeIn(5 * 60);

        Save.Add3xSpeedTime(10 * 60);

        Assert.Equal((15 + 10) * 60, Save.GetRemainSecForSpeed());
        Assert.Equal((5 + 10) * 60, Save.GetRemainSecFor3xSpeed());
    }

    [Theory]
    //          minutes with double speed  then
    [InlineData(0,                         5 + 10)]     // after triple speed
    [InlineData(15,                        15 + 10)]    // These 15 minutes already end after triple speed.
    public void Double_speed_that_is_bought_during_triple_speed_follows_it(int doubleSpeed, int doubleSpeedThen)
    {
        Save.finishSpeedTime = GetTimeIn(60 * doubleSpeed);
        Save.finish3xSpeedTime = GetTimeIn(5 * 60);

        // The new time is added to whichever end is later. Without double speed that is the end of
        // triple speed, 5 + 10 = 15, and otherwise its own end, 15 + 10 = 25. Triple speed itself
        // must not change.
        Save.AddSpeedTime(10 * 60);

        Assert.Equal(60 * doubleSpeedThen, Save.GetRemainSecForSpeed());
        Assert.Equal(5 * 60, Save.GetRemainSecFor3xSpeed());
    }

    /// <summary>
    /// 60 hours are two and a half days and count as 2, since only whole days are shown. Ten hours
    /// would be 0 by that rule, but show 1 because the package is still running. Only a package
    /// that is over shows 0.
    /// </summary>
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

    /// <summary>Once a day, the player can show respect to another one. Some saves of the main servers 1 to 10 say that he will have done so tomorrow.</summary>
    [Theory]
    //          main server  last time   can show respect
    [InlineData(10,          "tomorrow", true)]
    [InlineData(10,          "just now", false)]
    [InlineData(11,          "tomorrow", false)]
    public void On_old_main_servers_a_time_in_the_future_is_no_obstacle_to_showing_respect(int mainServer, string lastTime, bool canShowRespect)
    {
        // The server has to be chosen before UpdateRespectTime, whose treatment of a future time
        // depends on its number.
        OnServer.Choose(mainServer);
        // An attribute can hold only constants, so the cases name the time in words and it is
        // computed here.
        Save.respectTime = lastTime == "tomorrow" ? Util.GetAddDayTime(1) : Util.Now();

        // On servers up to 10, this removes the obstacle of a time that lies in the future. A time
        // that isn't in the future stays, so respect that was shown just now still counts there.
        Save.UpdateRespectTime();

        Assert.Equal(canShowRespect, Save.CanRespect());
    }

    [Fact]
    public void The_server_sends_the_ratings_of_matches()
    {
        // The answer is handed over directly, without a request before it.
        Save.OnResult(eServerAPIType.GetMyPvPInfo, eServerResult.OK, new MyPvPInfoClass { rating = [7], ranking = [3], grade = [] });

        Assert.Equal(7, Save.myPvPInfo.rating[0]);
        Assert.Equal(3, Save.myPvPInfo.ranking[0]);
    }

    [Theory]
    [InlineData("an older server")]
    [InlineData("an older save")]
    public void Ratings_of_newer_kinds_of_matches_are_empty_if_the_ratings_come_from(string source)
    {
        // A newly created record has one place for each kind of match that this version knows.
        // Taking the number from there keeps the test valid when a kind is added.
        int kindsOfMatches = new MyPvPInfoClass().rating.Length;

        // Answers and saves reach the record in different ways, and both have to extend short
        // arrays. Otherwise, reading a newer kind of match would go beyond the end of the array.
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
        // Json stands for the assembly of the protocol here, and UserData for that of the game.
        Assembly protocol = typeof(Json).Assembly;
        // A class counts as saved if its direct base class comes from the protocol. Deeper
        // descendants aren't examined.
        IEnumerable<Type> savedClasses = typeof(UserData).Assembly.GetTypes()
            .Where(type => type.BaseType?.Assembly == protocol && type != typeof(ItemInfo) && type != typeof(SkillData));
        var unsavedFields = new List<string>();
        foreach (Type savedClass in savedClasses)
        {
            // DeclaredOnly leaves out the inherited fields, which are the saved ones. Properties
            // don't appear, because their backing fields are private.
            foreach (FieldInfo field in savedClass.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            {
                // Readonly fields are accepted, and so are those marked with JsonInclude. What
                // remains is a public field that can be changed, but whose value would be lost at
                // the next start.
                if (!field.IsInitOnly && !field.IsDefined(typeof(JsonIncludeAttribute)))
                    unsavedFields.Add($"{savedClass.Name}.{field.Name} isn't saved: declare it in {savedClass.BaseType!.Name}, or make it a property if it needn't be saved.");
            }
        }
        Assert.Empty(unsavedFields);
    }

    [Fact]
    public void Damaged_fields_of_a_save_get_the_values_of_a_new_player()
    {
        // Each kind of damage is present: a text inside an array of numbers, a text that is no
        // time, a null, and a text instead of a number. Each must affect only its own value. So
        // the first amount, 10, survives as 5 jewels beside the damaged second one.
        Save.LoadSave("""{"asset":[10,"-4"],"finishSpeedTime":"soon","nickName":null,"maxPvPTicketCount":"x"}""");

        Assert.Equal(10 / 2, CountOwned(Jewel));    // isn't damaged, and is stored doubled
        Assert.Equal(0, CountOwned(Gold));
        Assert.Equal("", Save.finishSpeedTime);
        Assert.Equal("", Save.nickName);
        Assert.Equal(2, Save.maxPvPTicketCount);
    }

    [Fact]
    public void Ratings_that_are_missing_in_a_save_are_0()
    {
        // The array has one place, which belongs to the normal matches. Reading the rating of a
        // kind beyond its end must give 0 and not fail.
        Save.LoadSave("""{"myPvPInfo":{"rating":[7]}}""");

        Assert.Equal(7, Save.GetRating(ePvPType.Normal));
        Assert.Equal(0, Save.GetRating(ePvPType.ProDaily));
    }

    [Fact]
    public void A_save_without_assets_and_matches_is_that_of_a_player_who_has_none()
    {
        // A field that is null in the text differs from a missing one, as it could replace the
        // array or the record of a new player by null. Counting assets and computing the win rate
        // must work nevertheless.
        Save.LoadSave("""{"myPvPInfo":null,"asset":null}""");

        Assert.Equal(0, CountOwned(Jewel));
        Assert.Equal(0, Save.GetWinRate());
    }

    /// <summary>
    /// Without any match, the result is 0 instead of a division by zero. Two of three matches are
    /// 66.7 %, which is rounded to 67 and not cut off to 66.
    /// </summary>
    [Theory]
    //          wins  losses  percent
    [InlineData(0,    0,      0)]
    [InlineData(4,    4,      50)]
    [InlineData(2,    1,      67)]
    public void The_win_rate_is_the_percentage_of_victories(int wins, int losses, int percent) => Assert.Equal(percent, Util.GetWinRate(wins, losses));

    /// <summary>
    /// The points grow faster than the stage: from stage 100 to 1000 they rise from 399 to 7944,
    /// about twentyfold. The numbers are without bonuses.
    /// </summary>
    [Theory]
    //          stage  points
    [InlineData(20,    50)]
    [InlineData(100,   399)]
    [InlineData(1000,  7944)]
    public void A_rebirth_brings_more_points_the_higher_the_stage_is_that_the_player_has_cleared(int stage, int points)
    {
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, stage);

        Assert.Equal(points, Player.GetBaseRebirthPoints());
    }

    [Theory]
    //          stage  jewels
    [InlineData(20,    5)]
    [InlineData(100,   11)]
    [InlineData(1000,  79)]
    public void Twice_as_many_points_for_a_rebirth_cost_more_jewels_on_higher_stages(int stage, int jewels)
    {
        // The price depends on the highest stage since the last rebirth, as the points do. At
        // stage 100 it is 11 jewels where the base is 399 points, and at stage 1000 it is 79
        // jewels for a base of 7944.
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, stage);

        Assert.Equal(jewels, Player.GetPriceOfDoubleRebirthPoints());
    }

    [Fact]
    public void A_rebirth_resets_only_the_highest_stage_since_the_last_rebirth()
    {
        // The two records get different numbers, 500 and 21, so it shows which of them the rebirth
        // resets.
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        Player.SetClearedStageLevel(21);
        int highestBeforeRebirth = Player.GetHighestStageSinceRebirth(eStageMode.Forest);

        Player.ResetMaxStageLevel();

        Assert.Equal(21, highestBeforeRebirth);
        // After a reset the player is at stage 1, not 0, because stages are counted from 1.
        Assert.Equal(1, Player.GetHighestStageSinceRebirth(eStageMode.Forest));
        Assert.Equal(500, Player.GetHighestStageEver(eStageMode.Forest));
    }

    /// <summary>The boss stands on stage 500.</summary>
    [Fact]
    public void A_boss_counts_for_the_achievement_when_the_stage_after_him_is_cleared()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        Player.SetClearedStageLevel(500);
        // The count is taken between the two calls, as clearing stage 500 itself must not count
        // the boss yet.
        long bossesAtFirst = CountAchieved(eAchievementID.ClearBossStage);

        Player.SetClearedStageLevel(501);

        Assert.Equal(0, bossesAtFirst);
        Assert.Equal(1, CountAchieved(eAchievementID.ClearBossStage));
    }

    /// <summary>The boss stands on stage 500.</summary>
    [Fact]
    public void Later_stages_dont_count_a_boss_again()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        Player.SetClearedStageLevel(501);
        // Clearing stage 501 has already counted the boss. Only the change after this point
        // matters, so the test compares with this count and not with a fixed number.
        long bossesBefore = CountAchieved(eAchievementID.ClearBossStage);

        Player.SetClearedStageLevel(502);

        Assert.Equal(bossesBefore, CountAchieved(eAchievementID.ClearBossStage));
    }

    [Fact]
    public void Each_cleared_stage_counts_for_the_achievement()
    {
        Player.SetClearedStageLevel(500);
        // The jump of a new player to stage 500 may count in its own way. Reading the count after
        // it leaves that out, so just the step to 501 is measured.
        long stagesBefore = CountAchieved(eAchievementID.ClearStage);

        Player.SetClearedStageLevel(501);

        Assert.Equal(stagesBefore + 1, CountAchieved(eAchievementID.ClearStage));
    }

    [Theory]
    [InlineData(eStageMode.Forest)]
    [InlineData(eStageMode.IceKingdom)]
    [InlineData(eStageMode.Hellfire)]
    public void Stages_count_only_for_the_region_in_which_they_are_cleared(eStageMode region)
    {
        // SetClearedStageLevel has no parameter for the region and uses the one that the game is
        // in. So the region must be changed first.
        GameManager.Instance.ChangeLadder(region, slidesToNewBackground: false);

        Player.SetClearedStageLevel(501);

        Assert.Equal(501, Player.GetHighestStageEver(region));
        Assert.All(allRegions.Except([region]), otherRegion =>
        {
            // 1 is the value of a region in which nothing has been cleared, as for a new player.
            Assert.Equal(1, Player.GetCurrentStageLevel(otherRegion));
            Assert.Equal(1, Player.GetHighestStageSinceRebirth(otherRegion));
            Assert.Equal(1, Player.GetHighestStageEver(otherRegion));
        });
    }

    [Theory]
    [InlineData(eStageMode.Forest)]
    [InlineData(eStageMode.IceKingdom)]
    [InlineData(eStageMode.Hellfire)]
    public void In_each_region_the_highest_stage_is_remembered_when_the_player_falls_back(eStageMode region)
    {
        GameManager.Instance.ChangeLadder(region, slidesToNewBackground: false);
        Player.SetClearedStageLevel(501);

        // Falling back from 501 to 70 lowers only the current stage. Both highest stages, since
        // the rebirth and ever, must ignore a smaller number.
        Player.SetClearedStageLevel(70);

        Assert.Equal(70, Player.GetCurrentStageLevel(region));
        Assert.Equal(501, Player.GetHighestStageSinceRebirth(region));
        Assert.Equal(501, Player.GetHighestStageEver(region));
    }

    /// <summary>A boss stands on stage 500, and counts when stage 501 is cleared.</summary>
    [Theory]
    //          region                 achievement for its bosses
    [InlineData(eStageMode.Forest,     eAchievementID.ClearBossStage)]
    [InlineData(eStageMode.IceKingdom, eAchievementID.IceKingdomClearBossStage)]
    [InlineData(eStageMode.Hellfire,   eAchievementID.HellClearBossStage)]
    public void The_bosses_of_each_region_have_an_achievement_of_their_own(eStageMode region, eAchievementID achievement)
    {
        eAchievementID[] achievements = [eAchievementID.ClearBossStage, eAchievementID.IceKingdomClearBossStage, eAchievementID.HellClearBossStage];
        GameManager.Instance.ChangeLadder(region, slidesToNewBackground: false);

        Player.SetClearedStageLevel(501);

        // The filter keeps those achievements that have counted anything. Comparing the whole list
        // also shows that the other two regions got nothing.
        Assert.Equal([achievement], achievements.Where(candidate => CountAchieved(candidate) > 0));
    }

    /// <summary>Each booster is bought for another number of seconds, and then prolonged by 7.</summary>
    [Fact]
    public void Each_booster_prolongs_only_its_own_time()
    {
        // The lengths differ so that a booster that writes into another one's time is noticed:
        // each sum, such as 100 + 7, can come from only one of them.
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
        // Buying triple speed doesn't start double speed. It would prolong it only if it were
        // already running.
        Assert.False(Save.IsDoubleSpeedRunning());
    }

    [Fact]
    public void A_booster_that_was_bought_is_running()
    {
        // This is read before the purchases, because a booster that was running anyway would prove
        // nothing.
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
        // Each price is read by a method that must belong to the same container as the purchase.
        // With a wrong pair, the price would stay the same for all seven rows.
        int[] pricesOfBag = BuySevenRows(Player.GetAmountForExpandInventorySlot, Player.IncreaseInventoryRowCount);
        int[] pricesOfArtifactSlots = BuySevenRows(Player.GetAmountForExpandArtifactSlot, Player.IncreaseArtifactRowCount);
        int[] pricesOfStorage = BuySevenRows(Player.GetAmountForExpandStorageSlot, Player.IncreaseStorageRowCount);
        int[] pricesOfMaterialStorage = BuySevenRows(Player.GetAmountForExpandMaterialStorageSlot, Player.IncreaseMaterialStorageRowCount);

        Assert.Equal([100, 200, 400, 600, 800, 1000, 1000], pricesOfBag);
        Assert.Equal(pricesOfBag, pricesOfArtifactSlots);
        // The storage begins at the third price of the bag and reaches the same highest price,
        // 1000, two purchases earlier.
        Assert.Equal([400, 600, 800, 1000, 1000, 1000, 1000], pricesOfStorage);
        // The price doubles from 1000 to 8000 and then jumps to 20,000, where it stays.
        Assert.Equal([1000, 2000, 4000, 8000, 20_000, 20_000, 20_000], pricesOfMaterialStorage);
    }

    [Fact]
    public void A_bought_row_has_seven_slots_or_six_boxes_of_materials()
    {
        int slotsOfBag = InventoryManager.Instance.GetAllSlotCount();
        int slotsOfStorage = StorageManager.Instance.GetAllSlotCount();
        // Although the name speaks of rows, this number counts boxes: one bought row raises it by
        // 6.
        int boxes = Player.GetMaterialStorageMaxRowCount();
        // This is a number of columns, so a purchase raises it by just 1.
        int runes = RuneInventoryManager.Instance.GetTotalColCount();

        Player.IncreaseInventoryRowCount();
        Player.IncreaseStorageRowCount();
        Player.IncreaseMaterialStorageRowCount();
        Player.IncreaseRuneInventoryCol();

        // Only the growth is checked, so the test doesn't depend on how much room a new player
        // has.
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

        // The field holds the number of purchases and not a level. Ten of them allow level 33 on
        // server 20, and thirty allow level 80, which server 1 allows without any.
        Save.limitReinforceLevel = purchases;

        Assert.Equal(highestLevel, Player.GetReinforceLimitLevel());
    }

    /// <summary>The chance is 0.001 % for each doubling of the stage, and stage 1024 is the tenth.</summary>
    [Fact]
    public void The_profile_shows_the_chance_of_the_best_items_in_percent()
    {
        // 1024 is 2 to the power of 10, hence ten doublings. The result is already in percent:
        // 0.01 means one item in ten thousand.
        Player.SetCurrentStageLevel(eStageMode.Forest, 1024);

        Assert.Equal(10 * 0.001f, Player.GetItemDropQualityPercentage(eItemQuality.S), tolerance: 0.0001f);
    }

    [Fact]
    public void On_the_first_stages_there_is_no_chance_of_items_of_quality_B()
    {
        Player.SetCurrentStageLevel(eStageMode.Forest, 4);

        // There is no tolerance here: after two doublings, at stage 4, the chance must be exactly
        // 0, neither tiny nor negative.
        Assert.Equal(0f, Player.GetItemDropQualityPercentage(eItemQuality.B));
    }

    [Theory]
    //          times two hours  counted hours
    [InlineData(1,               2)]
    [InlineData(2,               4)]
    [InlineData(3,               4)]
    public void Hours_of_automation_are_counted_up_to_four(int times, int countedHours)
    {
        // The third round would lead to 4 + 2 = 6 hours, but both counters stay at 4.
        for (int i = 0; i < times; i++)
        {
            Player.IncreaseAutoLevelUpHour(2);
            Player.IncreaseAutoExtractHour(2);
        }

        Assert.Equal(countedHours, Save.autoLevelUpTotalHour);
        Assert.Equal(countedHours, Save.autoExtractTotalHour);
    }

    /// <summary>The player has two free and two bought tickets for battles.</summary>
    [Theory]
    //          uses bought ticket  free then  bought then
    [InlineData(true,               2,         1)]
    [InlineData(false,              1,         2)]
    public void For_a_battle_on_the_islands_the_player_chooses_a_free_or_a_bought_ticket(bool usesBoughtTicket, int freeThen, int boughtThen)
    {
        // With two tickets of each kind, either choice is possible, so the result depends on the
        // argument alone.
        Save.islandTicket = 2;
        Save.islandTicketPurchase = 2;

        Player.ConsumeIslandTicket(eIslandTicketType.Battle, usesBoughtTicket);

        Assert.Equal(freeThen, Save.islandTicket);
        Assert.Equal(boughtThen, Save.islandTicketPurchase);
    }

    /// <summary>Only for battles, the player can choose between free and bought tickets.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void For_a_season_on_the_islands_free_tickets_are_used_first(bool usesBoughtBattleTicket)
    {
        Save.islandParticipantTicket = 2;
        Save.islandParticipantTicketPurchase = 2;

        // The last argument must make no difference for this kind of ticket: both cases take a
        // free one, and the bought ones stay at 2.
        Player.ConsumeIslandTicket(eIslandTicketType.Participant, usesBoughtBattleTicket);

        Assert.Equal(1, Save.islandParticipantTicket);
        Assert.Equal(2, Save.islandParticipantTicketPurchase);
    }

    /// <summary>
    /// A unit that is 0 is left out, so six full hours have no minutes behind them. A time that is
    /// over gives 0 seconds and not a negative number. The texts are written out in Korean, so they
    /// hold only while the game returns Korean ones.
    /// </summary>
    [Theory]
    //          minutes left  text           short text
    [InlineData(6 * 60,       "6시간",       "6시간")]
    [InlineData(6 * 60 + 5,   "6시간 5분",   "6시간")]
    [InlineData(45,           "45분",        "45분")]
    [InlineData(-1,           "0초",         "0초")]
    public void A_daily_dungeon_shows_how_long_it_stays_closed(int minutesLeft, string text, string shortText)
    {
        Save.dailyMaterialDungeonDate = GetTimeIn(60 * minutesLeft);

        Assert.Equal(text, Player.GetRemainTimeForResetMaterialDungeon());
        Assert.Equal(shortText, Player.GetShortRemainTimeForResetMaterialDungeon());
    }

    [Theory]
    //          hours left  filled part
    [InlineData(18,         0.25f)]
    [InlineData(6,          0.75f)]
    [InlineData(-1,         1f)]
    public void The_bar_of_a_closed_daily_dungeon_fills_within_a_day(int hoursLeft, float filledPart)
    {
        Save.dailyInfinityDungeonDate = GetTimeIn(hoursLeft * 3600);

        // The part is what has passed of 24 hours: with 18 left it is 6 / 24 = 0.25, and with 6
        // left it is 18 / 24 = 0.75. An hour after the end it would be more than 1, but it is
        // limited to 1.
        Assert.Equal(filledPart, Player.GetRemainProgressForResetInfinityDungeon(), tolerance: 0.0001f);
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

        // The check deletes a time that is over, and leaves one that still runs. It has to come
        // before the last assertion, which expects the stored text to be empty for an open
        // dungeon.
        Player.CheckResetInfinityDungeon();

        Assert.Equal(isOpen, Player.CanEnterInfinityDungeon());
        Assert.Equal(isOpen, Player.CanEnterMaterialDungeon());
        Assert.Equal(isOpen, Player.CanEnterBasementDungeon());
        Assert.Equal(isOpen, Save.dailyInfinityDungeonDate.Length == 0);    // An open dungeon has no time any more.
    }

    /// <summary>The newest main servers, from 21 on, give less. The server counts no more than ten days in a row.</summary>
    [Theory]
    //          main server  jewels of the first ten days
    [InlineData(20,          new[] { 30, 50, 70, 90, 120, 150, 180, 210, 250, 300 })]
    [InlineData(21,          new[] { 10, 20, 30, 40, 50, 60, 70, 80, 90, 100 })]
    public void Each_day_of_attendance_brings_more_jewels(int mainServer, int[] jewels)
    {
        OnServer.Choose(mainServer);

        // Days are counted from 1. On server 21 a day brings ten times its number, for example 40
        // on the fourth, when server 20 gives 90. The two cases stand on either side of the limit
        // between the servers.
        Assert.Equal(jewels, Enumerable.Range(1, 10).Select(Player.GetAttendanceJewels));
    }

    [Fact]
    public void New_accounts_protect_three_materials_from_being_dismantled()
    {
        Data.LoadItemOptions();

        Assert.Equal(3, Data.excludeItemList.Count);
        // The protection applies to an item together with its quality, so the same material of
        // quality A may still be dismantled.
        Assert.True(Util.IsExcludeItem(eItemID.DustOfSoul, eItemQuality.B));
        Assert.False(Util.IsExcludeItem(eItemID.DustOfSoul, eItemQuality.A));
    }

    [Fact]
    public void Each_account_on_a_computer_has_its_own_options_for_dismantling()
    {
        // All kinds and an empty list both differ from what a new player has. So it is visible
        // whether an account got its own options or those of the other one.
        ChooseKindsToDismantle(FilterKinds.All);
        Data.excludeItemList.Clear();
        // The list is only changed in memory until this call. Without it, the first account would
        // have nothing to load when the player returns.
        Data.SaveExcludeItemList();

        SwitchToAccount(Save.no + 1);
        bool[] kindsOfOtherAccount = DataManager.GetDismantledKinds();
        int protectedByOtherAccount = Data.excludeItemList.Count;
        // Save.no is already the number of the other account, so subtracting 1 leads back to the
        // first one.
        SwitchToAccount(Save.no - 1);

        Assert.Equal([false, false, true, true, false, false], kindsOfOtherAccount);    // as for a new player
        Assert.Equal(3, protectedByOtherAccount);
        Assert.Equal([true, true, true, true, true, true], DataManager.GetDismantledKinds());
        // An empty list that was saved must stay empty. It isn't the same as a list that was never
        // saved, for which the three protected materials are filled in.
        Assert.Empty(Data.excludeItemList);
    }

    [Fact]
    public void Choices_for_the_bag_are_deleted_if_an_older_version_has_written_them()
    {
        string choice = StoreChoiceForBagByOlderVersion();

        // The choice is deleted because the mark beside it is missing, which shows that an older
        // version wrote it.
        Data.LoadItemOptions();

        Assert.False(play.World.Settings.HasKey(choice));
    }

    [Fact]
    public void Choices_for_the_bag_stay_if_this_version_has_written_them()
    {
        string choice = StoreChoiceForBagByOlderVersion();
        // This first start deletes the old choice and leaves the mark. The choice that is stored
        // next therefore belongs to this version.
        Data.LoadItemOptions();
        play.World.Settings.SetText(choice, "1,");

        Data.LoadItemOptions();    // at the next start

        Assert.True(play.World.Settings.HasKey(choice));
    }

    [Fact]
    public void A_new_version_of_the_game_still_finds_the_account()
    {
        // These settings lead to the player's account and server, or hold addresses and blocked
        // players. They have to outlive a change of the format, so a new setting of this kind
        // belongs in this list too.
        string[] settings = [Util.GetServerKey(), Util.GetSlotKey(), "LastMainServer", "ServerAddress", "StorePage", "SupportAddress", BlockListManager.GetKey()];
        StoreByOlderVersion(settings);

        DataManager.DeleteSettingsOfOlderFormat();

        // The second argument makes a failure name the setting that is missing.
        Assert.All(settings, setting => Assert.True(play.World.Settings.HasKey(setting), setting));
    }

    [Fact]
    public void A_new_version_of_the_game_still_delivers_what_the_player_has_paid_for()
    {
        string server = Util.GetServerKey();
        // These entries keep track of purchases and gifts that may not have arrived yet. If the
        // clean-up removed them, the player could lose something paid for. Three of them begin
        // with the key of the server, as the options that are removed do, so the beginning of a
        // key alone doesn't decide.
        string[] settings = [server + "Purchases", server + "CoinReceipts", server + "Claims", Util.GetOwnKey("GuildGiftPost")];
        StoreByOlderVersion(settings);

        DataManager.DeleteSettingsOfOlderFormat();

        Assert.All(settings, setting => Assert.True(play.World.Settings.HasKey(setting), setting));
    }

    /// <summary>The new version may store options in another way.</summary>
    [Fact]
    public void A_new_version_of_the_game_removes_old_options()
    {
        // The second key merely begins like "SaveVersion", which holds the number of the format.
        // It must go, while "SaveVersion" itself stays and gets the current number.
        string[] settings = [Util.GetServerKey() + "ItemSellOption", "SaveVersion7"];
        StoreByOlderVersion(settings);

        DataManager.DeleteSettingsOfOlderFormat();

        Assert.All(settings, setting => Assert.False(play.World.Settings.HasKey(setting), setting));
        Assert.Equal(CurrentFormat, play.World.Settings.GetInt("SaveVersion"));    // so that the next start removes nothing
    }

    [Fact]
    public void Options_that_the_player_has_chosen_in_the_new_version_stay()
    {
        string option = Util.GetServerKey() + "ItemSellOption";
        // The first call brings the stored number to the current format. The option is chosen only
        // after that, so the second call finds nothing outdated and must leave it alone.
        DataManager.DeleteSettingsOfOlderFormat();
        play.World.Settings.SetInt(option, 7);

        DataManager.DeleteSettingsOfOlderFormat();    // at the next start

        Assert.True(play.World.Settings.HasKey(option));
    }

    /// <summary>Lets the next ticket for dungeons begin to come back at this time.</summary>
    static void StartNextTicket(int minutesAgo) => Save.dungeonTicketCrateTime = GetTimeIn(-60 * minutesAgo);

    /// <summary>
    /// Gives the answer straight to the player's guild, as if the server had sent it. The research
    /// isn't part of it and follows separately.
    /// </summary>
    static void LoadGuild() =>
        Player.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = GuildNo });

    /// <param name="additionalTickets">How many more tickets for dungeons the members can have.</param>
    static void LoadGuildResearch(int additionalTickets)
    {
        // The research is recognised by its index, and each level is worth one more ticket, so the
        // level is simply the number of additional tickets.
        var roomForTickets = new UserGuildResearchMasterInfoClass { index = (int)eMasterResearchType.DungeonTicketMaxHoldIncrease, level = additionalTickets };
        var research = new UserGuildResearchInfoClass { masterResearchList = [roomForTickets] };
        Player.userGuildData.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, research);
    }

    /// <returns>The key of the setting.</returns>
    string StoreChoiceForBagByOlderVersion()
    {
        string server = Util.GetServerKey();
        // The key begins with that of the server, and the caller gets it back to look for exactly
        // this entry later.
        string choice = server + "ItemSellOption";
        play.World.Settings.Delete(server + "SaveOption7");    // An older version has no such mark.
        play.World.Settings.SetText(choice, "1,");
        return choice;
    }

    /// <summary>Stores settings as a version of the game has done that used another format.</summary>
    void StoreByOlderVersion(string[] settings)
    {
        // 7 is greater than CurrentFormat and counts as older nevertheless: what matters is that
        // the numbers differ, not which one is larger.
        const int olderFormat = 7;
        foreach (string setting in settings)
            play.World.Settings.SetInt(setting, 1);
        // This number makes the clean-up start. With the current one, it would keep all the
        // settings.
        play.World.Settings.SetInt("SaveVersion", olderFormat);
    }

    /// <summary>
    /// Reads the total that the achievement has collected so far. Tests compare it before and after
    /// an action.
    /// </summary>
    static long CountAchieved(eAchievementID achievement) => Player.achievementData.GetAccumulateCount(achievement);

    /// <summary>Buys seven rows one after the other.</summary>
    /// <returns>The price of each.</returns>
    static int[] BuySevenRows(Func<int> getPrice, Action buyRow)
    {
        var prices = new int[7];
        for (int i = 0; i < prices.Length; i++)
        {
            // The price must be read before the purchase, since each bought row can raise the next
            // one.
            prices[i] = getPrice();
            buyRow();
        }
        return prices;
    }

    static void SwitchToAccount(int userNo)
    {
        // The number has to change first, because the options are then loaded for the account that
        // it names. Options that are to be kept must be stored before the switch.
        Save.no = userNo;
        Data.LoadItemOptions();
    }

    /// <summary>The stored form of a time that is some seconds from now. Negative seconds are in the past.</summary>
    static string GetTimeIn(int seconds) => Util.GetAddTime(seconds);
}
