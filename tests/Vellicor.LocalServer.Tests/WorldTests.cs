namespace Vellicor.LocalServer.Tests;

/// <summary>The citizens of a world as the player finds them.</summary>
public class WorldTests
{
    /// <summary>The second start comes 16 days later than the first one, but both look at the same moment.</summary>
    [Fact]
    public async Task A_world_is_the_same_after_a_restart()
    {
        using var folder = new TemporaryFolder();
        string[] firstAnswers = await GetAnswers(daysUntilStart: 0);
        Assert.Equal(firstAnswers, await GetAnswers(daysUntilStart: 16.375));

        async Task<string[]> GetAnswers(double daysUntilStart)
        {
            await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, TimeSpan.FromDays(daysUntilStart));
            game.Clock.Now = new(2026, 3, 20, 21, 0, 0, TimeSpan.Zero);
            return
            [
                Json.Write(await game.Get<object>(Api.StageClearRankingList, "{}")),
                Json.Write(await game.Get<object>(Api.RequestGuildList, "{}")),
                Json.Write(await game.Get<object>(Api.RequestChatList, "{}")),
                Json.Write(await game.Get<object>(Api.GetEventList)),
            ];
        }
    }

    /// <summary>The first stages lie close together on the map. Citizens as weak as a beginner would all stand in one place.</summary>
    [Fact]
    public async Task A_beginner_meets_citizens_on_the_way_ahead()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.Load();
        int[] stages = [.. (await game.GetStageMap()).armyUserList!.Select(citizen => citizen.stage)];
        Assert.InRange(stages.Max() - stages.Min(), 100, 300);
    }

    /// <summary>Twelve citizens on the map have cleared 60 to 100 percent of the player's stages, and eight up to 130 percent.</summary>
    [Fact]
    public async Task A_player_meets_citizens_of_about_the_same_record()
    {
        const int highestStage = 5000;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage);
        int[] records = [.. (await game.GetStageMap()).armyUserList!.Select(citizen => citizen.realMaxStage)];
        Assert.Equal((12, 8), (records.Count(record => record is >= 3000 and <= highestStage), records.Count(record => record is > highestStage and <= 6500)));
    }

    /// <summary>What profiles and lists tell about the citizens, ten days after the world was created.</summary>
    [Fact]
    public async Task Citizens_differ_within_limits()
    {
        const int days = 10;
        await using GameWithServer game = await GameWithServer.StartAsync();
        DateTime start = game.Clock.Now.DateTime;
        game.Clock.Now += TimeSpan.FromDays(days);
        DateTime now = game.Clock.Now.DateTime;
        Citizen[] citizens = [.. game.Citizens.All];
        Assert.Equal(Enumerable.Range(20_001_000, 3000), citizens.Select(citizen => citizen.UserNo));
        Assert.InRange((float)citizens.Count(citizen => citizen.Region == "kr") / citizens.Length, 0.6f, 0.75f);
        Assert.Equal(citizens.Length, citizens.DistinctBy(citizen => citizen.Nickname).Count());
        Assert.Equal((1, 52), (citizens.Min(citizen => citizen.Portrait), citizens.Max(citizen => citizen.Portrait)));
        Assert.Equal(0, citizens.Min(citizen => citizen.RespectCount));
        Assert.InRange(citizens.Max(citizen => citizen.RespectCount), 40, 60);
        foreach (Citizen citizen in citizens.Where(citizen => citizen.Index % 100 == 99))
        {
            // Records grow by 0.2 to 1 percent a day.
            float firstRecord = citizen.GetHighestStageAt(start);
            Assert.InRange(citizen.HighestStage, firstRecord * 1.02f - 1f, firstRecord * 1.1f + 1f);

            // Strong citizens have played for up to 250 days before. All fight 2 to 11 matches a day.
            var (won, lost) = citizen.MatchCounts;
            float playedDays = days + 250f * MathF.Pow(citizen.Index / 3000f, 2f);
            Assert.InRange(won + lost, 2f * playedDays - 2f, 11f * playedDays);
            Assert.InRange((float)won / (won + lost), 0.4f, 0.67f);

            // After a rebirth, everybody climbs again from 40 percent of the record to the whole, within twelve hours.
            int[] stages = [.. Enumerable.Range(0, 12 * 12).Select(interval => citizen.GetStageAt(now.AddMinutes(5 * interval)))];
            Assert.InRange((float)stages.Min() / citizen.HighestStage, 0.35f, 0.45f);
            Assert.InRange((float)stages.Max() / citizen.HighestStage, 0.9f, 1.01f);
            Assert.InRange(stages.Zip(stages.Skip(1)).Count(pair => pair.Second < pair.First), 1, 3);

            // Whoever is online was seen just now.
            bool isOnline = citizen.IsOnlineAt(now);
            Assert.Equal((isOnline, isOnline), (citizen.LastSeen == now, citizen.GetNextVisit(now) == now));
            Assert.InRange(now, citizen.LastSeen, citizen.GetNextVisit(now));
            Assert.All(citizen.GetVisitStarts(now), start => Assert.True(citizen.IsOnlineAt(start)));
        }
    }

    /// <summary>The guilds of citizens ten days after the world was created, from the weakest to the strongest.</summary>
    [Fact]
    public async Task Guilds_differ_within_limits()
    {
        const int days = 10, experiencePerDay = 120, experienceOfStrongest = 130_000, lastResearches = 2;
        await using GameWithServer game = await GameWithServer.StartAsync();
        game.Clock.Now += TimeSpan.FromDays(days);
        List<Guild> guilds = game.CreateContext().Guilds;
        Assert.Equal(150, guilds.DistinctBy(guild => guild.name).Count());
        Assert.Equal(Enumerable.Range(20_001, 150), guilds.Select(guild => guild.no));
        Assert.Equal((1, 49), (guilds.Min(guild => guild.mark), guilds.Max(guild => guild.mark)));
        Assert.Equal((8, 20), (guilds.Min(guild => guild.members.Count), guilds.Max(guild => guild.members.Count)));
        Assert.Equal(guilds.OrderBy(guild => guild.experience), guilds);
        Assert.InRange(guilds[0].experience, days * experiencePerDay, days * experiencePerDay + 100);
        Assert.Equal(experienceOfStrongest + days * experiencePerDay, guilds[^1].experience);

        // Each research is behind the one before, and the last two only have two levels.
        int[] masterResearch = guilds[^1].masterResearch, memberResearch = guilds[^1].userResearch;
        Assert.Equal(masterResearch.OrderDescending(), masterResearch);
        Assert.Equal(memberResearch.OrderDescending(), memberResearch);
        Assert.InRange(masterResearch[^(lastResearches + 1)], 3, 50);
        Assert.All(masterResearch[^lastResearches..], level => Assert.Equal(2, level));
        Assert.InRange(memberResearch[^1], 1, memberResearch[0] / 2);
    }

    /// <summary>Most citizens sleep at night. Whoever is awake plays every fourth hour, and in the evening every second, but not on all days.</summary>
    [Theory]
    [InlineData(4, 0f, 0.05f)]
    [InlineData(13, 0.12f, 0.25f)]
    [InlineData(21, 0.3f, 0.5f)]
    public async Task The_time_of_day_decides_how_many_citizens_are_online(int hour, float minRatio, float maxRatio)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        var time = new DateTime(2026, 3, 5, hour, 30, 0);
        Assert.InRange((float)game.Citizens.All.Count(citizen => citizen.IsOnlineAt(time)) / Citizens.Count, minRatio, maxRatio);
    }

    /// <summary>
    /// A citizen leaves gold on the map for each tenth of the highest stage that he clears. The player opens the game for the second time after some hours. On
    /// the next day he meets others.
    /// </summary>
    /// <param name="expectedGifts">The number of gifts that the player finds. The 20 citizens on the map leave one each.</param>
    [Theory]
    [InlineData(0.6, 0)]
    [InlineData(3, 20)]
    [InlineData(25, 20)]
    [InlineData(100_000, 20)]
    [InlineData(-100, 0)]    // the clock was ahead at the first time
    public async Task Citizens_leave_gifts_on_the_map_while_the_game_is_closed(double hoursUntilSecondStart, int expectedGifts)
    {
        using var folder = new TemporaryFolder();
        TimeSpan clockError = TimeSpan.FromHours(Math.Max(0.0, -hoursUntilSecondStart));
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, clockError))
            Assert.All((await game.GetStageMap()).armyUserList!, citizen => Assert.Equal(0, citizen.clearedStageCount));

        await using GameWithServer later = await GameWithServer.StartAsync(folder.Path, clockError: TimeSpan.FromHours(Math.Max(0.0, hoursUntilSecondStart)));
        Assert.Equal(expectedGifts, await CountGifts());

        // What the game has reported counts on from there.
        ArmyUserInfoClass[] citizens = (await later.GetStageMap()).armyUserList!;
        await later.Send(Api.RequestOtherStageUserClearStageUpdate, new RequestArmyUserClearedStageDataClass
        {
            otherUsers = [.. citizens.Select(citizen => new RequestArmyUserClearedStageInfoClass { userNo = citizen.userNo, clearedStage = 0 })],
        });
        Assert.Equal(0, await CountGifts());
        later.Clock.Now += TimeSpan.FromHours(3);
        Assert.Equal(20, await CountGifts());

        async Task<int> CountGifts() =>
            (await later.GetStageMap()).armyUserList!.Count(citizen => citizen.clearedStageCount >= MathF.Ceiling(citizen.realMaxStage * 0.1f));
    }

    /// <summary>The game only gives the player the gifts of those who leave the map.</summary>
    [Fact]
    public async Task Citizens_who_are_chosen_for_the_map_again_still_have_their_gifts()
    {
        const int stagesForGift = 1000;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        ArmyUserInfoClass[] previousCitizens = (await game.GetStageMap()).armyUserList!;

        ArmyUserInfoClass[] citizensWhoStay = [];
        for (int day = 0; day < 100 && citizensWhoStay.Length == 0; day++)
        {
            await game.Send(Api.RequestOtherStageUserClearStageUpdate, new RequestArmyUserClearedStageDataClass
            {
                otherUsers = [.. previousCitizens.Select(citizen => new RequestArmyUserClearedStageInfoClass { userNo = citizen.userNo, clearedStage = stagesForGift })],
            });
            ArmyUserInfoClass[] newCitizens = (await game.Get<ArmyUserDataClass>(Api.RequestResetOtherStageUser)).armyUserList!;
            citizensWhoStay = [.. newCitizens.IntersectBy(previousCitizens.Select(citizen => citizen.userNo), citizen => citizen.userNo)];
            previousCitizens = newCitizens;
        }

        Assert.NotEmpty(citizensWhoStay);
        Assert.All(citizensWhoStay, citizen => Assert.Equal(stagesForGift, citizen.clearedStageCount));
    }
}
