namespace Vellicor.LocalServer.Tests;

/// <summary>What the game's event feed tells about citizens.</summary>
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
        const int hours = 2, minutesBetweenLooks = 5;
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

    /// <summary>Every 40 seconds, the feed tells of another event. The further citizens have come, the more difficult are the dungeons that they win.</summary>
    [Fact]
    public async Task Citizens_only_do_what_they_can()
    {
        const int secondsPerEvent = 40, eventsInFeed = 7, looks = 300;
        await using GameWithServer game = await GameWithServer.StartAsync();
        game.Clock.Now = new(2026, 3, 5, 12, 0, 0, TimeSpan.Zero);
        List<EventInfoClass> events = [];
        for (int look = 0; look < looks; look++)
        {
            game.Clock.Now += TimeSpan.FromSeconds(secondsPerEvent * eventsInFeed);
            events.AddRange(CitizenEvents.GetRecentEvents(game.CreateContext()));
        }
        Assert.Equal(Enumerable.Range(events[0].eventNo, looks * eventsInFeed), events.Select(info => info.eventNo));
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

    /// <summary>In the evening, more than a thousand citizens are online, and the feed has 540 events. So hardly anybody is named again and again.</summary>
    [Fact]
    public async Task The_feed_names_many_different_citizens()
    {
        const int hoursUntilEvening = 6, hours = 6, minutesInFeed = 5, maxEventsPerCitizen = 5;
        const int eventsInFeed = minutesInFeed * 60 / 40;    // one every 40 seconds
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromHours(hoursUntilEvening);
        var citizens = new Dictionary<int, int>();    // by the number of the event
        for (int minutes = 0; minutes < hours * 60; minutes += minutesInFeed)
        {
            game.Clock.Now += TimeSpan.FromMinutes(minutesInFeed);
            EventInfoClass[] events = (await game.Get<EventDataClass>(Api.GetEventList)).eventInfoList!;
            Assert.Equal(eventsInFeed, events.Length);
            foreach (EventInfoClass info in events)
                citizens[info.eventNo] = info.userNo;
        }
        Assert.InRange(citizens.Values.CountBy(userNo => userNo).Max(entry => entry.Value), 1, maxEventsPerCitizen);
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
