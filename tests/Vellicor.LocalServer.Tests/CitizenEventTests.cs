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

    /// <summary>In the evening, more than a thousand citizens are online, and the feed has 540 events. So hardly anybody is named again and again.</summary>
    [Fact]
    public async Task The_feed_names_many_different_citizens()
    {
        const int hoursUntilEvening = 6, hours = 6, minutesInFeed = 5, maxEventsPerCitizen = 5;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromHours(hoursUntilEvening);
        var citizens = new Dictionary<int, int>();    // by the number of the event
        for (int minutes = 0; minutes < hours * 60; minutes += minutesInFeed)
        {
            game.Clock.Now += TimeSpan.FromMinutes(minutesInFeed);
            foreach (EventInfoClass info in (await game.Get<EventDataClass>(Api.GetEventList)).eventInfoList!)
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
