/*
 * Checks what a player finds in a world of simulated citizens and guilds: who they are, how strong
 * they are, when they are online, and which gifts they leave on the map. The tests start a game
 * with its server, move the game's clock instead of waiting, and then read either the server's own
 * citizens and guilds or its answers to the game's requests. Where a world must outlive its game,
 * two games get the same folder one after the other, and the first is disposed before the second
 * starts, because two servers can't use one world at once. The helpers at the end set the clock,
 * take samples over time and turn map answers into counts.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>The citizens of a world, who are simulated players, and their guilds, as the player finds them.</summary>
public class WorldTests
{
    /// <summary>
    /// StartInOldWorld moves the clock on by this many days, and the tests count back by the same
    /// number to find the world's creation or a daily average.
    /// </summary>
    const int DaysSinceCreation = 10;

    /// <summary>Hardly anything about citizens is stored: the server calculates it anew after each start.</summary>
    [Fact]
    public async Task At_the_same_moment_a_world_looks_the_same_whenever_the_server_was_started()
    {
        // Both games use this folder, so the second one opens the world that the first has created
        // and saved.
        using var folder = new TemporaryFolder();
        // Late in the evening, when many citizens are online, and a fixed time, so that both looks
        // happen at exactly the same moment.
        var moment = new DateTimeOffset(2026, 3, 20, 21, 0, 0, TimeSpan.Zero);

        // This look must come first, since its game starts earlier: on 4 March at 21:00, sixteen
        // days before the moment.
        string afterEarlyStart = await LookAtWorld(folder, moment, daysSinceStart: 16);
        // A tenth of a day is 2.4 hours, so this game starts on 20 March at 18:36. Whatever the
        // server had only in memory during the first look is gone by then.
        string afterLateStart = await LookAtWorld(folder, moment, daysSinceStart: 0.1);

        Assert.Equal(afterEarlyStart, afterLateStart);
    }

    /// <summary>The first stages lie close together on the map. Citizens as weak as a beginner would all stand in one place.</summary>
    [Fact]
    public async Task The_people_whom_a_beginner_sees_on_the_map_are_spread_over_its_first_300_stages()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.Load();

        int[] stages = [.. (await game.GetStageMap()).armyUserList!.Select(citizen => citizen.stage)];

        // The upper end must reach at least stage 100, or the citizens would still crowd together
        // at the beginning of the map.
        Assert.InRange(stages.Max(), 100, 300);
        // The lower end must be far from the upper one: if the highest stage is 240, somebody must
        // stand below 120.
        Assert.True(stages.Min() < stages.Max() / 2);
    }

    /// <summary>
    /// The two counts also fix the size of the map at 20 people, since each of them falls on one
    /// side or the other.
    /// </summary>
    [Fact]
    public async Task On_the_map_a_player_sees_12_people_who_have_come_nearly_as_far_and_8_who_are_a_little_ahead()
    {
        const int highestStage = 5000;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage);

        int[] highestStagesOfCitizens = [.. (await game.GetStageMap()).armyUserList!.Select(citizen => citizen.realMaxStage)];

        Assert.Equal(12, highestStagesOfCitizens.Count(stage => stage <= highestStage));
        Assert.Equal(8, highestStagesOfCitizens.Count(stage => stage > highestStage));
        // Nobody may be too far away in either direction: for stage 5000, this allows about 3000
        // to 6500.
        Assert.All(highestStagesOfCitizens, stage => Assert.InRange(stage, 0.6f * highestStage, 1.3f * highestStage));
    }

    /// <summary>With other numbers, players of an old world would find strangers in their guild.</summary>
    [Fact]
    public async Task Simulated_players_and_guilds_have_the_numbers_that_saved_worlds_contain()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        // The numbers run from 20,001,000 to 20,003,999. The order counts too, so citizens can't
        // swap their numbers either.
        Assert.Equal(Enumerable.Range(20_001_000, 3000), game.Citizens.All.Select(citizen => citizen.UserNo));
        // The guilds have the numbers 20,001 to 20,150, again in this order.
        Assert.Equal(Enumerable.Range(20_001, 150), game.CreateContext().Guilds.Select(guild => guild.no));
    }

    [Fact]
    public async Task No_two_simulated_players_have_the_same_name()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        Assert.Distinct(game.Citizens.All.Select(citizen => citizen.Nickname));
    }

    [Fact]
    public async Task Two_of_three_simulated_players_live_in_the_players_country()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        int compatriots = game.Citizens.All.Count(citizen => citizen.Region == "kr");

        // The cast comes before the division, which would otherwise yield 0 for whole numbers. Of
        // 3000 citizens, about 1700 to 2300 may be compatriots.
        Assert.Equal(2f / 3f, (float)compatriots / Citizens.Count, tolerance: 0.1f);
    }

    [Fact]
    public async Task Simulated_players_use_all_52_portraits_that_a_player_can_choose()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        // Sorted and without duplicates, the portraits equal 1 to 52 only if none is missing and
        // none lies outside the choice.
        IEnumerable<int> portraits = game.Citizens.All.Select(citizen => citizen.Portrait).Distinct().Order();

        Assert.Equal(Enumerable.Range(1, 52), portraits);
    }

    /// <summary>Others pay respect to a player in his profile.</summary>
    [Fact]
    public async Task Some_simulated_players_are_respected_by_nobody_and_some_by_about_fifty()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        int[] respects = [.. game.Citizens.All.Select(citizen => citizen.RespectCount)];

        // The minimum must be met exactly, so at least one citizen has no respect at all.
        Assert.Equal(0, respects.Min());
        Assert.InRange(respects.Max(), 40, 60);
    }

    /// <summary>
    /// Compares each citizen with himself at the world's creation, so that one who grows too fast
    /// can't be hidden by an average.
    /// </summary>
    [Fact]
    public async Task The_highest_stages_of_simulated_players_grow_by_2_to_10_percent_in_ten_days()
    {
        await using GameWithServer game = await StartInOldWorld();
        // StartInOldWorld has moved the clock ten days ahead, so going back as far leads to the
        // moment of the first start.
        DateTime creation = game.Clock.Now.DateTime.AddDays(-DaysSinceCreation);

        Assert.All(game.Citizens.All, citizen =>
        {
            float firstStage = citizen.GetHighestStageAt(creation);
            // One stage of leeway on both sides allows for whole stages, as 2 percent of a low one
            // is less than a stage. From stage 10, 9.2 to 12 is allowed, so he may stay where he
            // is; from stage 1000, it is 1019 to 1101.
            Assert.InRange(citizen.HighestStage, firstStage * 1.02f - 1f, firstStage * 1.1f + 1f);
        });
    }

    [Fact]
    public async Task Strong_simulated_players_have_fought_more_matches_than_weak_ones()
    {
        await using GameWithServer game = await StartInOldWorld();

        // The halves below are taken by position, so the test relies on the citizens being ordered
        // from weak to strong.
        float[] matches = [.. game.Citizens.All.Select(citizen => (float)(citizen.MatchCounts.Won + citizen.MatchCounts.Lost))];

        float matchesOfWeaker = matches[..(Citizens.Count / 2)].Average();
        float matchesOfStronger = matches[(Citizens.Count / 2)..].Average();
        Assert.True(matchesOfWeaker > 2f * DaysSinceCreation);    // at least two on each day
        // Together with the line before, this means more than 40 matches on average for the
        // stronger half.
        Assert.True(matchesOfStronger > 2f * matchesOfWeaker);
    }

    [Fact]
    public async Task Simulated_players_win_about_half_of_their_matches()
    {
        await using GameWithServer game = await StartInOldWorld();

        Assert.All(game.Citizens.All, citizen =>
        {
            var (won, lost) = citizen.MatchCounts;
            // 13 won and 7 lost give 0.65, which passes. Somebody without any match fails too,
            // because 0 divided by 0 is not a number and lies in no range.
            Assert.InRange((float)won / (won + lost), 0.35f, 0.7f);
        });
    }

    /// <summary>
    /// Looks at the lowest and the highest point of the next twelve hours, a period in which each
    /// citizen should have at least one rebirth.
    /// </summary>
    [Fact]
    public async Task After_a_rebirth_simulated_players_climb_from_40_percent_of_their_highest_stage_up_to_it()
    {
        await using GameWithServer game = await StartInOldWorld();

        // Below that, whole stages are too coarse for the tolerances: at a highest stage of 10, a
        // single stage is already a tenth.
        foreach (Citizen citizen in game.Citizens.All.Where(citizen => citizen.HighestStage > 100))
        {
            float[] progress = GetProgressOfNextTwelveHours(game, citizen);

            // For a highest stage of 1000, the lowest point must lie between 350 and 450. A look
            // every five minutes can miss the exact moment of the rebirth.
            Assert.Equal(0.4f, progress.Min(), tolerance: 0.05f);
            // The peak may even be a little above 1, because later stages are divided by the
            // highest stage of now, which can still grow.
            Assert.Equal(1f, progress.Max(), tolerance: 0.1f);
        }
    }

    [Fact]
    public async Task Simulated_players_have_one_to_three_rebirths_in_twelve_hours()
    {
        await using GameWithServer game = await StartInOldWorld();

        foreach (Citizen citizen in game.Citizens.All.Where(citizen => citizen.HighestStage > 100))
        {
            float[] progress = GetProgressOfNextTwelveHours(game, citizen);

            Assert.InRange(CountRebirths(progress), 1, 3);
        }
    }

    /// <summary>The profile tells when somebody was online last.</summary>
    [Fact]
    public async Task A_simulated_player_who_is_online_was_seen_just_now_and_all_others_earlier()
    {
        await using GameWithServer game = await StartInOldWorld();
        // Read once for all citizens. The comparisons below are exact, so they need a clock that
        // stands still meanwhile.
        DateTime now = game.Clock.Now.DateTime;

        foreach (Citizen citizen in game.Citizens.All)
        {
            bool isOnline = citizen.IsOnlineAt(now);
            // Checks both directions: whoever is online was seen now, and whoever was seen now is
            // online.
            Assert.Equal(isOnline, citizen.LastSeen == now);
            Assert.True(citizen.LastSeen <= now);
        }
    }

    /// <summary>
    /// Guards the borders of a visit: its first moment must already count as online. Visits later
    /// today are checked as well, since a citizen can be asked about any time.
    /// </summary>
    [Fact]
    public async Task Simulated_players_are_online_from_the_beginning_of_each_visit_on()
    {
        await using GameWithServer game = await StartInOldWorld();
        DateTime today = game.Clock.Now.Date;

        DateTime[][] visitsOfToday = [.. game.Citizens.All.Select(citizen => citizen.GetVisitStarts(today).ToArray())];

        // Makes sure that the sample contains somebody with several visits. Otherwise, the next
        // check would say nothing about second visits.
        Assert.Contains(visitsOfToday, visits => visits.Length > 1);
        // A citizen's index must be his position in the list, as it selects his own visits here.
        Assert.All(game.Citizens.All, citizen => Assert.All(visitsOfToday[citizen.Index], start => Assert.True(citizen.IsOnlineAt(start))));
    }

    /// <summary>At their next visit, citizens thank for a gift, for example.</summary>
    [Fact]
    public async Task The_next_visit_is_now_for_those_who_are_online_and_later_for_all_others()
    {
        await using GameWithServer game = await StartInOldWorld();
        DateTime now = game.Clock.Now.DateTime;

        foreach (Citizen citizen in game.Citizens.All)
        {
            DateTime nextVisit = citizen.GetNextVisit(now);
            // A visit that is going on counts as the next one, so that an online citizen can react
            // at once.
            Assert.Equal(citizen.IsOnlineAt(now), nextVisit == now);
            Assert.True(nextVisit >= now);
        }
    }

    /// <summary>
    /// The hours are looked up on a fixed day, whatever the game's clock shows.
    /// </summary>
    [Fact]
    public async Task Most_simulated_players_are_online_in_the_evening_and_hardly_anybody_at_night()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        float atNight = GetShareOfCitizensOnline(game, hour: 4);
        float atNoon = GetShareOfCitizensOnline(game, hour: 13);
        float inEvening = GetShareOfCitizensOnline(game, hour: 21);

        Assert.InRange(atNight, 0f, 0.05f);
        Assert.True(atNoon > 2f * atNight);
        // If 30 percent are online in the evening, fewer than 20 percent may be at noon.
        Assert.True(inEvening > 1.5f * atNoon);
        Assert.InRange(inEvening, 0.3f, 0.5f);    // Nobody is online for the whole evening.
    }

    [Fact]
    public async Task The_150_guilds_of_simulated_players_have_different_names()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        List<Guild> guilds = game.CreateContext().Guilds;

        Assert.Equal(150, guilds.Count);
        Assert.Distinct(guilds.Select(guild => guild.name));
    }

    [Fact]
    public async Task The_guilds_of_simulated_players_have_8_to_20_members()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        int[] memberCounts = [.. game.CreateContext().Guilds.Select(guild => guild.members.Count)];

        // Both limits must be reached, not just kept: at least one guild has 8 members and at
        // least one is full.
        Assert.Equal(8, memberCounts.Min());
        Assert.Equal(Guild.MaxMembers, memberCounts.Max());
    }

    [Fact]
    public async Task The_guilds_of_simulated_players_use_the_first_and_the_last_of_the_49_emblems()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        int[] emblems = [.. game.CreateContext().Guilds.Select(guild => guild.mark)];

        Assert.Equal(1, emblems.Min());
        Assert.Equal(49, emblems.Max());
    }

    [Fact]
    public async Task In_a_new_world_the_weakest_guild_has_level_1_and_the_strongest_one_about_level_15()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        int[] levels = [.. game.CreateContext().Guilds.Select(guild => Util.GetGuildLevel(guild.experience))];

        // A guild's level isn't read from the guild but calculated from its experience.
        Assert.Equal(1, levels.Min());
        Assert.InRange(levels.Max(), 13, 17);
    }

    /// <summary>The members of these guilds fight and do research, also while nobody plays.</summary>
    [Fact]
    public async Task Each_day_brings_the_same_experience_to_all_guilds_of_simulated_players()
    {
        const int days = 10, experiencePerDay = 120;
        await using GameWithServer game = await GameWithServer.StartAsync();

        // Copies the numbers into an array before the clock moves, so that they stay those of the
        // earlier moment.
        long[] experienceBefore = [.. game.CreateContext().Guilds.Select(guild => guild.experience)];
        game.Clock.Now += TimeSpan.FromDays(days);
        // The guilds are read through a new context, now for the later time.
        long[] experienceAfterwards = [.. game.CreateContext().Guilds.Select(guild => guild.experience)];

        // Pairs the guilds by position, which requires the same order in both readings.
        long[] growth = [.. experienceAfterwards.Zip(experienceBefore, (after, before) => after - before)];
        // Ten days at 120 make exactly 1200 for each guild, whether it is weak or strong.
        Assert.All(growth, growthOfGuild => Assert.Equal(days * experiencePerDay, growthOfGuild));
    }

    /// <summary>Guilds begin the cheapest research first.</summary>
    [Fact]
    public async Task In_the_strongest_guild_each_research_has_at_most_the_level_of_the_one_before()
    {
        await using GameWithServer game = await StartInOldWorld();

        Guild strongest = game.CreateContext().Guilds.MaxBy(guild => guild.experience)!;

        // A list equals its sorted self only if it never rises: 5, 5, 3 passes, but 3, 5 doesn't.
        // Research of the master and of the users is compared separately.
        Assert.Equal(strongest.masterResearch.OrderDescending(), strongest.masterResearch);
        Assert.Equal(strongest.userResearch.OrderDescending(), strongest.userResearch);
        // Without this, levels that are all 0 would pass the checks of the order.
        Assert.All([.. strongest.masterResearch, .. strongest.userResearch], level => Assert.True(level >= 1));
    }

    /// <summary>A citizen on the map leaves gold for the player when he has cleared a tenth of his stages. The map shows 20 citizens.</summary>
    [Theory]
    //          hours away  gifts
    [InlineData(0.6,        0)]
    [InlineData(3,          20)]
    [InlineData(25,         20)]    // Meanwhile, other citizens have come to the map.
    [InlineData(100_000,    20)]
    public async Task Simulated_players_on_the_map_leave_gifts_while_the_player_is_away(double hoursAway, int gifts)
    {
        // Carries the world from the first game to the later one.
        using var folder = new TemporaryFolder();
        // The first look at the map must find no gifts, so those counted later have come while the
        // game was closed.
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path))
            Assert.Equal(0, await CountGiftsOnMap(game));

        // The hours count from the first start, at which the clock had no error.
        await using GameWithServer laterGame = await StartAgain(folder, hoursAway);

        Assert.Equal(gifts, await CountGiftsOnMap(laterGame));
    }

    /// <summary>
    /// Between the two starts, the clock goes back by 100 hours. Times saved by the first game then
    /// lie in the future, and the player mustn't have to wait until they are reached.
    /// </summary>
    [Fact]
    public async Task If_the_clock_was_ahead_at_the_last_start_the_player_still_gets_the_next_gifts_on_the_map()
    {
        using var folder = new TemporaryFolder();
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, clockError: TimeSpan.FromHours(100)))
            await game.GetStageMap();

        await using GameWithServer laterGame = await GameWithServer.StartAsync(folder.Path);
        int giftsAtStart = await CountGiftsOnMap(laterGame);
        // Three hours after the corrected start are enough, although this is still 97 hours before
        // the time that the first game took for its start.
        laterGame.Clock.Now += TimeSpan.FromHours(3);
        int giftsLater = await CountGiftsOnMap(laterGame);

        Assert.Equal(0, giftsAtStart);
        Assert.Equal(20, giftsLater);
    }

    /// <summary>The game reports a gift that the player has taken: since then, the citizen has cleared no stage.</summary>
    [Fact]
    public async Task After_the_player_has_taken_the_gifts_on_the_map_new_ones_come_within_three_hours()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        // Only the citizens' numbers are used later, so it doesn't matter that their counts of
        // cleared stages are outdated by then.
        ArmyUserInfoClass[] citizens = (await game.GetStageMap()).armyUserList!;
        game.Clock.Now += TimeSpan.FromHours(3);
        int firstGifts = await CountGiftsOnMap(game);

        // Zero is what the game sends once a gift is taken; the server must then count from the
        // beginning again.
        await ReportClearedStages(game, citizens, clearedStages: 0);
        int giftsLeft = await CountGiftsOnMap(game);
        game.Clock.Now += TimeSpan.FromHours(3);
        int newGifts = await CountGiftsOnMap(game);

        Assert.Equal(20, firstGifts);
        Assert.Equal(0, giftsLeft);
        Assert.Equal(20, newGifts);
    }

    /// <summary>Each day, other citizens are chosen for the map. The game only gives the player the gifts of those who leave it.</summary>
    [Fact]
    public async Task Whoever_is_chosen_for_the_map_again_keeps_the_gift_that_the_player_hasnt_taken()
    {
        // Far more than a tenth of the highest stage of anybody near stage 500. The exact number
        // also shows whether the server has kept the report or calculated a count of its own.
        const int stagesForGift = 1000;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        ArmyUserInfoClass[] citizensWhoStay = await ChooseCitizensForMapUntilSomeStay(game, stagesForGift);

        Assert.All(citizensWhoStay, citizen => Assert.Equal(stagesForGift, citizen.clearedStageCount));
    }

    /// <summary>Starts the game again, so many hours after its first start.</summary>
    static Task<GameWithServer> StartAgain(TemporaryFolder folder, double hoursLater) =>
        GameWithServer.StartAsync(folder.Path, clockError: TimeSpan.FromHours(hoursLater));

    /// <summary>Starts a game in a world that was created ten days ago.</summary>
    static async Task<GameWithServer> StartInOldWorld()
    {
        // The game is handed over open, so the caller has to dispose it.
        GameWithServer game = await GameWithServer.StartAsync();
        game.Clock.Now += TimeSpan.FromDays(DaysSinceCreation);
        return game;
    }

    /// <summary>Starts the game, waits for a moment, and reads a ranking, the guilds, the chat and the news.</summary>
    static async Task<string> LookAtWorld(TemporaryFolder folder, DateTimeOffset moment, double daysSinceStart)
    {
        // The start is given as an error of the clock, so it is measured from the time that a new
        // manual clock shows.
        TimeSpan start = moment - new ManualClock().Now - TimeSpan.FromDays(daysSinceStart);
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, clockError: start);
        // Jumps over all the time since the start at once; the server gets no requests in between.
        game.Clock.Now = moment;
        string[] answers =
        [
            Json.Write(await game.Get<object>(Api.StageClearRankingList, "{}")),
            Json.Write(await game.Get<object>(Api.RequestGuildList, "{}")),
            Json.Write(await game.Get<object>(Api.RequestChatList, "{}")),
            Json.Write(await game.Get<object>(Api.GetEventList)),
        ];
        // As one text, all answers can be compared in a single step, including the order of
        // entries and every field that is written.
        return string.Join('\n', answers);
    }

    /// <summary>On which stage a citizen stands every five minutes, as a fraction of his highest one.</summary>
    static float[] GetProgressOfNextTwelveHours(GameWithServer game, Citizen citizen)
    {
        // Twelve hours make 144 looks, the first one now and the last one after 11 hours and 55
        // minutes.
        const int minutesBetweenLooks = 5, looks = 12 * 60 / minutesBetweenLooks;
        DateTime now = game.Clock.Now.DateTime;
        // The clock stays where it is; the citizen is asked about future times instead. The
        // highest stage is that of now for all looks.
        return [.. Enumerable.Range(0, looks).Select(look => (float)citizen.GetStageAt(now.AddMinutes(minutesBetweenLooks * look)) / citizen.HighestStage)];
    }

    /// <summary>
    /// Compares each look with the next one and counts the falls, as only a rebirth takes a citizen
    /// back: 0.9, 1, 0.4, 0.5 contains one. Standing still doesn't count.
    /// </summary>
    static int CountRebirths(float[] progress) => progress.Zip(progress.Skip(1)).Count(pair => pair.Second < pair.First);

    static float GetShareOfCitizensOnline(GameWithServer game, int hour)
    {
        // Half past the hour, so that a visit beginning or ending on the hour doesn't decide the
        // result.
        var time = new DateTime(2026, 3, 5, hour, 30, 0);
        return (float)game.Citizens.All.Count(citizen => citizen.IsOnlineAt(time)) / Citizens.Count;
    }

    /// <summary>
    /// The answer contains only cleared stages, so the rule for a gift is applied here. A tenth is
    /// rounded up: a citizen with highest stage 495 needs 50 cleared stages.
    /// </summary>
    static async Task<int> CountGiftsOnMap(GameWithServer game) =>
        (await game.GetStageMap()).armyUserList!.Count(citizen => citizen.clearedStageCount >= MathF.Ceiling(citizen.realMaxStage * 0.1f));

    /// <summary>Reports how many stages each citizen on the map has cleared since his last gift.</summary>
    static Task ReportClearedStages(GameWithServer game, ArmyUserInfoClass[] citizens, int clearedStages) =>
        game.Send(Api.RequestOtherStageUserClearStageUpdate, new RequestArmyUserClearedStageDataClass
        {
            otherUsers = [.. citizens.Select(citizen => new RequestArmyUserClearedStageInfoClass { userNo = citizen.userNo, clearedStage = clearedStages })],
        });

    /// <summary>Lets others be chosen for the map until some of them were there just before. All have cleared so many stages each time.</summary>
    static async Task<ArmyUserInfoClass[]> ChooseCitizensForMapUntilSomeStay(GameWithServer game, int clearedStages)
    {
        // Those who are on the map before the first new choice.
        ArmyUserInfoClass[] previousCitizens = (await game.GetStageMap()).armyUserList!;
        for (int choice = 0; choice < 100; choice++)
        {
            // Must come before the new choice, so that whoever stays already has a gift waiting.
            await ReportClearedStages(game, previousCitizens, clearedStages);
            ArmyUserInfoClass[] citizens = (await game.Get<ArmyUserDataClass>(Api.RequestResetOtherStageUser)).armyUserList!;
            // Compares by number, but takes the entries from the new answer, because the caller
            // wants to see what the server has kept after the choice.
            ArmyUserInfoClass[] citizensWhoStay = [.. citizens.IntersectBy(previousCitizens.Select(citizen => citizen.userNo), citizen => citizen.userNo)];
            if (citizensWhoStay.Length > 0)
                return citizensWhoStay;
            // Each choice is compared with the one directly before it. Somebody who returns after
            // a break doesn't count as staying.
            previousCitizens = citizens;
        }
        // An empty result would let the caller's check of all citizens pass without having checked
        // anybody.
        throw new InvalidOperationException("Nobody was chosen again.");
    }
}
