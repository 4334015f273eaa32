namespace Vellicor.LocalServer.Tests;

/// <summary>What citizens do, and what the player's news line tells about it.</summary>
public class CitizenEventTests
{
    /// <summary>How many reinforce levels the item of an event may be above the gear in the profile.</summary>
    const int MaxLevelDifference = 4;

    /// <summary>Before this stage, there is no rebirth, and nothing to tell.</summary>
    const int FirstStageWithEvents = 20;

    /// <summary>A player who looks up the citizen of an event finds a record and gear that fit it.</summary>
    [Fact]
    public async Task Events_agree_with_the_profiles_of_their_citizens()
    {
        const int hours = 16, minutesBetweenLooks = 4;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        var types = new HashSet<eEventType>();
        var results = new HashSet<eEventResult>();
        for (int minutes = 0; minutes < hours * 60; minutes += minutesBetweenLooks)
        {
            game.Clock.Now += TimeSpan.FromMinutes(minutesBetweenLooks);
            foreach (EventInfoClass info in (await game.Get<EventDataClass>(Api.GetEventList)).eventInfoList!)
            {
                UserData citizen = await game.GetProfile(info.userNo);
                types.Add(info.eventType);
                if (info.eventType is eEventType.StageClear or eEventType.Rebirth)
                    CheckStage(info.eventValue, citizen.userSaveData.realMaxStageLevel);
                if (info.eventType == eEventType.Reinforce)
                {
                    results.Add(info.eventResult);
                    CheckItem(info, citizen);
                }
            }
        }
        Assert.Equal([eEventType.Reinforce, eEventType.StageClear, eEventType.Rebirth, eEventType.Dungeon, eEventType.WorldMapDungeon], types.Order());
        Assert.Equal([eEventResult.ReinforceSuccess, eEventResult.ReinforceFail], results.Order());
    }

    /// <summary>Every 40 seconds, something happens. The further citizens have come, the more difficult are the dungeons that they win.</summary>
    [Fact]
    public async Task Citizens_only_do_what_they_can()
    {
        const int secondsPerEvent = 40, eventsPerLook = 15, looks = 140;
        await using GameWithServer game = await GameWithServer.StartAsync();
        game.Clock.Now = new(2026, 3, 5, 12, 0, 0, TimeSpan.Zero);
        List<EventInfoClass> events = [];
        for (int look = 0; look < looks; look++)
        {
            game.Clock.Now += TimeSpan.FromSeconds(secondsPerEvent * eventsPerLook);
            events.AddRange(CitizenEvents.GetEventsBefore(game.CreateContext(), game.Clock.Now.DateTime));
        }
        Assert.Equal(Enumerable.Range(events[0].eventNo, looks * eventsPerLook), events.Select(info => info.eventNo));
        Assert.InRange(game.Clock.Now.DateTime - GetTime(events[^1]), TimeSpan.Zero, TimeSpan.FromSeconds(2 * secondsPerEvent));
        Assert.All(events, info => Assert.True(game.Citizens.Find(info.userNo)!.Value.IsOnlineAt(GetTime(info))));

        ILookup<eEventType, (int Record, EventInfoClass Info)> eventsByRecord = events
            .Select(info => (Record: game.Citizens.Find(info.userNo)!.Value.HighestStage, Info: info)).OrderBy(entry => entry.Record).ToLookup(entry => entry.Info.eventType);
        Assert.All(eventsByRecord[eEventType.StageClear], entry =>
        {
            int growthSince = 1 + entry.Record / 100;
            Assert.Equal(0, entry.Info.eventValue % 20);
            Assert.InRange(entry.Info.eventValue, entry.Record - 20 - growthSince, entry.Record);
        });
        Assert.InRange(eventsByRecord[eEventType.Rebirth].First().Record, 20, 30);
        CheckLevelsRise(eEventType.Dungeon, lowest: 1, highest: 59);
        Assert.Equal([0, 1, 2], eventsByRecord[eEventType.Dungeon].Select(entry => (int)entry.Info.itemID).Distinct().Order());

        // The dungeons of the map are for players who have cleared 200 stages. They win them with three companions.
        CheckLevelsRise(eEventType.WorldMapDungeon, lowest: 1, highest: 5);
        Assert.InRange(eventsByRecord[eEventType.WorldMapDungeon].First().Record, 200, 220);
        Assert.All(eventsByRecord[eEventType.WorldMapDungeon], entry =>
            Assert.Equal(3, entry.Info.addData!.Split(',').Except([entry.Info.userNickName]).Distinct().Count()));

        EventInfoClass[] reinforcements = [.. eventsByRecord[eEventType.Reinforce].Select(entry => entry.Info)];
        Assert.Equal(reinforcements.OrderBy(info => info.itemQuality), reinforcements);
        Assert.InRange(reinforcements.Max(info => info.eventValue), 18, 20);
        Assert.Equal(0, reinforcements.Min(info => info.eventValue));
        Assert.InRange((float)reinforcements.Count(info => info.eventResult == eEventResult.ReinforceSuccess) / reinforcements.Length, 0.53f, 0.67f);

        // Events are numbered from the first day of 2025 on.
        static DateTime GetTime(EventInfoClass info) => new DateTime(2025, 1, 1).AddSeconds(secondsPerEvent * info.eventNo);

        void CheckLevelsRise(eEventType type, int lowest, int highest)
        {
            int[] levels = [.. eventsByRecord[type].Select(entry => entry.Info.eventValue)];
            Assert.Equal(levels.Order(), levels);
            Assert.Equal((lowest, highest), (levels[0], levels[^1]));
        }
    }

    /// <summary>News about people who are far weaker or stronger tell the player nothing. Before stage 20, citizens do nothing worth telling.</summary>
    [Theory]
    [InlineData(1, 20, 40)]
    [InlineData(500, 250, 1000)]
    [InlineData(100_000, 50_000, 200_000)]
    public async Task Every_four_minutes_the_player_gets_news_about_somebody_who_has_come_about_as_far(int playerStage, int minStage, int maxStage)
    {
        const int newsInTwoHours = 2 * 60 / 4, maxNewsPerCitizen = 4;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(playerStage);
        WaitForEvening(game);

        List<EventInfoClass> news = await ReadNewsForTwoHours(game);

        Assert.Equal(newsInTwoHours, news.Count);
        Assert.All(news, entry => Assert.InRange(game.Citizens.Find(entry.userNo)!.Value.HighestStage, minStage, maxStage * 1.01f));
        Assert.InRange(news.CountBy(entry => entry.userNo).Max(entry => entry.Value), 1, maxNewsPerCitizen);
    }

    static void WaitForEvening(GameWithServer game) => game.Clock.Now = game.Clock.Now.Date.AddDays(1).AddHours(18);

    /// <summary>Looks for news as often as the game does, and returns each of them once.</summary>
    static async Task<List<EventInfoClass>> ReadNewsForTwoHours(GameWithServer game)
    {
        const int secondsBetweenLooks = 30, looks = 2 * 3600 / secondsBetweenLooks;
        var news = new Dictionary<int, EventInfoClass>();    // by the number of the event
        for (int look = 0; look < looks; look++)
        {
            foreach (EventInfoClass entry in (await game.Get<EventDataClass>(Api.GetEventList)).eventInfoList!)
                news[entry.eventNo] = entry;
            game.Clock.Now += TimeSpan.FromSeconds(secondsBetweenLooks);
        }
        return [.. news.Values];
    }

    /// <summary>The event names the record, rounded down to 20 stages. Very high records have grown a little since.</summary>
    static void CheckStage(int stage, int highestStage) =>
        Assert.InRange(stage, Math.Max(FirstStageWithEvents, highestStage - 20 - highestStage / 5000), highestStage);

    static void CheckItem(EventInfoClass info, UserData citizen)
    {
        ItemInfo item = ItemData.Instance.GetItem(info.itemID, info.itemQuality)!;
        item.reinforceLevel = info.eventValue;
        // An attempt that can't fail is nothing to tell.
        Assert.InRange(item.GetSuccessPercentForReinforce(withoutFailureBonus: true), 1, 99);

        ItemInfo[] equippedItems =
        [
            .. citizen.heroData.GetAllocatedHeroList(Formation.InUse).SelectMany(hero => hero.GetWornItems()).OfType<ItemInfo>(),
        ];
        eItemQuality bestQuality = equippedItems.Max(equippedItem => equippedItem.itemQuality);
        Assert.InRange((int)info.itemQuality, 0, (int)bestQuality + 1);
        if (info.itemQuality == bestQuality)
            Assert.InRange(info.eventValue, 0, equippedItems.Max(equippedItem => equippedItem.reinforceLevel) + MaxLevelDifference);
    }
}
