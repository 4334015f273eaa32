namespace Vellicor.LocalServer.Tests;

/// <summary>What citizens, the simulated players, do, and what the player's news line tells about it.</summary>
public class CitizenEventTests
{
    /// <summary>Something that a citizen has done.</summary>
    /// <param name="HighestStage">The highest stage that the citizen had cleared by then.</param>
    sealed record Deed(EventInfoClass Event, int HighestStage, bool WasOnline)
    {
        public int ClearedStage => Event.eventValue;

        public int DungeonLevel => Event.eventValue;

        /// <summary>The number of the dungeon that was won. It takes the place of an item.</summary>
        public int Dungeon => (int)Event.itemID;

        /// <summary>The names of those who have helped to win a dungeon on the map.</summary>
        public string[] Companions => Event.addData!.Split(',');
    }

    /// <summary>An item that somebody in the news has tried to enhance, and the best gear in his profile.</summary>
    /// <param name="SuccessPercent">How likely a success was.</param>
    sealed record Enhancement(eItemQuality Quality, int Level, float SuccessPercent, eItemQuality BestQuality, int BestLevel);

    /// <summary>All that citizens do on a day. The tests share it.</summary>
    static readonly Lazy<Task<List<Deed>>> deedsOfDay = new(ReadDeedsOfDay);

    /// <summary>All news of a day about enhanced items. The tests share them, because it takes long to look up all profiles.</summary>
    static readonly Lazy<Task<List<Enhancement>>> enhancementsInNews = new(ReadEnhancementsInNews);

    /// <summary>The chat talks about what has just happened. The server calculates it anew each time.</summary>
    [Fact]
    public async Task Something_happens_every_40_seconds_and_nothing_happens_twice()
    {
        List<Deed> deeds = await deedsOfDay.Value;

        Assert.Equal(TimeSpan.FromDays(1) / TimeSpan.FromSeconds(40), deeds.Count);
        Assert.Distinct(deeds.Select(deed => deed.Event.eventNo));
    }

    [Fact]
    public async Task Only_simulated_players_who_are_online_do_something()
    {
        List<Deed> deeds = await deedsOfDay.Value;

        Assert.All(deeds, deed => Assert.True(deed.WasOnline));
    }

    [Fact]
    public async Task News_of_a_cleared_stage_round_it_down_to_a_multiple_of_20()
    {
        List<Deed> clearedStages = await GetDeeds(eEventType.StageClear);

        Assert.All(clearedStages, deed => Assert.Equal(deed.HighestStage - deed.HighestStage % 20, deed.ClearedStage));
    }

    /// <summary>The player can't have a rebirth earlier either.</summary>
    [Fact]
    public async Task Simulated_players_only_have_rebirths_if_they_have_cleared_20_stages()
    {
        List<Deed> rebirths = await GetDeeds(eEventType.Rebirth);

        Assert.All(rebirths, deed => Assert.True(deed.HighestStage >= UserData.CAN_REBIRTH_STAGE));
    }

    [Theory]
    [InlineData(eEventType.Dungeon)]
    [InlineData(eEventType.WorldMapDungeon)]
    public async Task The_further_simulated_players_have_come_the_higher_are_the_dungeon_levels_that_they_win(eEventType dungeon)
    {
        List<Deed> victories = await GetDeeds(dungeon);

        int[] levels = [.. victories.OrderBy(deed => deed.HighestStage).Select(deed => deed.DungeonLevel)];

        Assert.Equal(1, levels[0]);
        Assert.Equal(levels.Order(), levels);
        Assert.True(levels[^1] > 1);
    }

    [Fact]
    public async Task Simulated_players_win_all_three_dungeons()
    {
        List<Deed> victories = await GetDeeds(eEventType.Dungeon);

        IEnumerable<int> wonDungeons = victories.Select(deed => deed.Dungeon).Distinct();

        Assert.Equal(3, wonDungeons.Count());
    }

    [Fact]
    public async Task Dungeons_on_the_map_are_only_won_by_simulated_players_who_have_cleared_200_stages()
    {
        List<Deed> victories = await GetDeeds(eEventType.WorldMapDungeon);

        Assert.All(victories, deed => Assert.True(deed.HighestStage >= 200));
    }

    [Fact]
    public async Task Simulated_players_win_dungeons_on_the_map_together_with_three_others()
    {
        List<Deed> victories = await GetDeeds(eEventType.WorldMapDungeon);

        Assert.All(victories, deed =>
        {
            Assert.Equal(3, deed.Companions.Distinct().Count());
            Assert.DoesNotContain(deed.Event.userNickName, deed.Companions);
        });
    }

    [Fact]
    public async Task The_further_simulated_players_have_come_the_better_are_the_items_that_they_enhance()
    {
        List<Deed> enhancements = await GetDeeds(eEventType.Reinforce);

        eItemQuality[] qualities = [.. enhancements.OrderBy(deed => deed.HighestStage).Select(deed => deed.Event.itemQuality)];

        Assert.Equal(qualities.Order(), qualities);
        Assert.True(qualities[0] < qualities[^1]);
    }

    [Fact]
    public async Task About_six_of_ten_simulated_players_succeed_when_they_enhance_an_item()
    {
        List<Deed> enhancements = await GetDeeds(eEventType.Reinforce);

        int successes = enhancements.Count(deed => deed.Event.eventResult == eEventResult.ReinforceSuccess);

        Assert.Equal(0.6f, (float)successes / enhancements.Count, tolerance: 0.07f);
    }

    /// <summary>The player can look up everybody who is in the news.</summary>
    [Fact]
    public async Task Whoever_is_in_the_news_for_a_stage_has_also_cleared_it_in_his_profile()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.WaitForHour(18);

        List<EventInfoClass> news = await ReadNews(game, hours: 4);

        foreach (EventInfoClass entry in news.Where(entry => entry.eventType == eEventType.StageClear))
        {
            UserData profile = await game.GetProfile(entry.userNo);
            Assert.True(profile.userSaveData.realMaxStageLevel >= entry.eventValue);
        }
    }

    [Fact]
    public async Task The_news_tell_about_items_that_fit_the_gear_in_the_simulated_players_profile()
    {
        List<Enhancement> enhancements = await enhancementsInNews.Value;

        const int qualitiesAboveOwnGear = 1, levelsAboveOwnGear = 4;
        Assert.All(enhancements, enhancement => Assert.True(enhancement.Quality <= enhancement.BestQuality + qualitiesAboveOwnGear));
        Assert.All(
            enhancements.Where(enhancement => enhancement.Quality == enhancement.BestQuality),
            enhancement => Assert.True(enhancement.Level <= enhancement.BestLevel + levelsAboveOwnGear));
    }

    [Fact]
    public async Task The_news_dont_tell_about_enhancements_that_are_certain_to_succeed_or_to_fail()
    {
        List<Enhancement> enhancements = await enhancementsInNews.Value;

        Assert.All(enhancements, enhancement => Assert.InRange(enhancement.SuccessPercent, 1f, 99f));
    }

    [Fact]
    public async Task The_news_tell_about_all_kinds_of_deeds()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.WaitForHour(18);

        List<EventInfoClass> news = await ReadNews(game, hours: 6);

        eEventType[] allKinds = [eEventType.Reinforce, eEventType.StageClear, eEventType.Rebirth, eEventType.Dungeon, eEventType.WorldMapDungeon];
        Assert.Equal(allKinds.ToHashSet(), news.Select(entry => entry.eventType).ToHashSet());
    }

    /// <summary>News about people who are far weaker or stronger tell the player nothing. Before stage 20, citizens do nothing worth telling.</summary>
    [Theory]
    //          player   people in the news
    [InlineData(1,       20,     40)]
    [InlineData(500,     250,    1000)]
    [InlineData(100_000, 50_000, 200_000)]
    public async Task The_news_tell_about_people_who_have_cleared_half_to_twice_as_many_stages_as_the_player(int playerStage, int minStage, int maxStage)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(playerStage);
        game.Clock.WaitForHour(18);

        List<EventInfoClass> news = await ReadNews(game, hours: 2);

        const float growthSinceNews = 1.01f;
        Assert.All(news, entry => Assert.InRange(game.Citizens.Find(entry.userNo)!.Value.HighestStage, minStage, maxStage * growthSinceNews));
    }

    [Fact]
    public async Task The_player_gets_news_every_four_minutes()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.WaitForHour(18);

        List<EventInfoClass> news = await ReadNews(game, hours: 2);

        Assert.Equal(2 * 60 / 4, news.Count);
    }

    /// <summary>Hardly anybody has come as far as this player.</summary>
    [Fact]
    public async Task Even_for_one_of_the_strongest_players_the_news_dont_always_tell_about_the_same_people()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 100_000);
        game.Clock.WaitForHour(18);

        List<EventInfoClass> news = await ReadNews(game, hours: 2);

        int newsAboutSamePerson = news.CountBy(entry => entry.userNo).Max(entry => entry.Value);
        Assert.InRange(newsAboutSamePerson, 1, 4);
    }

    /// <summary>What citizens have done on this day, in the order of time.</summary>
    static async Task<List<Deed>> ReadDeedsOfDay()
    {
        // The server knows what has happened in the last ten minutes.
        const int minutesBetweenLooks = 10, looks = 24 * 60 / minutesBetweenLooks;
        await using GameWithServer game = await GameWithServer.StartAsync();
        List<Deed> deeds = [];
        for (int look = 0; look < looks; look++)
        {
            game.Clock.Now += TimeSpan.FromMinutes(minutesBetweenLooks);
            deeds.AddRange(CitizenEvents.GetEventsBefore(game.CreateContext(), game.Clock.Now.DateTime).Select(CreateDeed));
        }
        return deeds;

        Deed CreateDeed(EventInfoClass info)
        {
            DateTime time = new DateTime(2025, 1, 1).AddSeconds(40 * info.eventNo);    // Events are numbered from this day on.
            Citizen citizen = game.Citizens.Find(info.userNo)!.Value;
            return new Deed(info, citizen.GetHighestStageAt(time), citizen.IsOnlineAt(time));
        }
    }

    static async Task<List<Deed>> GetDeeds(eEventType type)
    {
        List<Deed> deeds = [.. (await deedsOfDay.Value).Where(deed => deed.Event.eventType == type)];
        Assert.NotEmpty(deeds);
        return deeds;
    }

    static async Task<List<Enhancement>> ReadEnhancementsInNews()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        List<Enhancement> enhancements = [];
        foreach (EventInfoClass entry in (await ReadNews(game, hours: 16)).Where(entry => entry.eventType == eEventType.Reinforce))
        {
            UserData citizen = await game.GetProfile(entry.userNo);
            game.EnterWorld();
            ItemInfo item = ItemData.Instance.GetItem(entry.itemID, entry.itemQuality)!;
            item.reinforceLevel = entry.eventValue;
            ItemInfo[] gear = [.. citizen.heroData.GetAllocatedHeroList(Formation.InUse).SelectMany(hero => hero.GetWornItems()).OfType<ItemInfo>()];
            float successPercent = item.GetSuccessPercentForReinforce(withoutFailureBonus: true);
            enhancements.Add(new Enhancement(
                item.itemQuality, item.reinforceLevel, successPercent, gear.Max(worn => worn.itemQuality), gear.Max(worn => worn.reinforceLevel)));
        }
        Assert.NotEmpty(enhancements);
        return enhancements;
    }

    /// <summary>Looks for news before they are replaced after four minutes, and returns each of them once.</summary>
    static async Task<List<EventInfoClass>> ReadNews(GameWithServer game, int hours)
    {
        const int minutesBetweenLooks = 3;
        var news = new Dictionary<int, EventInfoClass>();    // by the number of the event
        for (int minute = 0; minute < 60 * hours; minute += minutesBetweenLooks)
        {
            foreach (EventInfoClass entry in (await game.Get<EventDataClass>(Api.GetEventList)).eventInfoList!)
                news[entry.eventNo] = entry;
            game.Clock.Now += TimeSpan.FromMinutes(minutesBetweenLooks);
        }
        return [.. news.Values];
    }
}
