namespace Vellicor.LocalServer;

/// <summary>
/// What citizens have just done, as the game's event feed shows it. There is one event every 40 seconds, always by a citizen who is online and strong
/// enough for it.
/// </summary>
static class CitizenEvents
{
    const int SecondsPerEvent = 40;

    /// <summary>How long the feed shows an event.</summary>
    const int SecondsInFeed = 300;

    /// <summary>How long citizens talk about an event.</summary>
    const int SecondsAsTopic = 600;

    /// <summary>When an event tells how many stages a citizen has cleared, the number is rounded down to a multiple of this value.</summary>
    const int StageStep = 20;

    const int MinRecordForMapDungeon = 200;
    const int DungeonCount = 3;

    const float ReinforceSuccessProbability = 0.6f;

    /// <summary>Events are numbered from this day on.</summary>
    static readonly DateTime firstDay = new(2025, 1, 1);

    /// <summary>The types of events. All are equally frequent.</summary>
    static readonly eEventType[] eventTypes =
        [eEventType.StageClear, eEventType.Rebirth, eEventType.WorldMapDungeon, eEventType.Dungeon, eEventType.Reinforce];

    static readonly eItemID[] reinforcedItems =
    [
        eItemID.Sword, eItemID.Bow, eItemID.Staff, eItemID.AssassinSword, eItemID.PlateArmor,
        eItemID.LeatherArmor, eItemID.ClothArmor, eItemID.ChainHat, eItemID.RingDealer,
    ];

    /// <summary>The events of the last five minutes, which the game's event feed shows.</summary>
    public static EventInfoClass[] GetRecentEvents(RequestContext context) => [.. GetEventsBefore(context, context.Now, SecondsInFeed)];

    /// <summary>The recent events that are special enough to talk about.</summary>
    public static IEnumerable<ChatTopic> GetTopics(RequestContext context, DateTime time) => GetEventsBefore(context, time, SecondsAsTopic)
        .Select(news => ChatTopic.FromEvent(news.eventType, news.eventValue, news.eventResult, news.userNo, news.userNickName))
        .OfType<ChatTopic>();

    static IEnumerable<EventInfoClass> GetEventsBefore(RequestContext context, DateTime time, int seconds)
    {
        int count = seconds / SecondsPerEvent;
        int nextNo = (int)((time - firstDay).TotalSeconds / SecondsPerEvent);
        return Enumerable.Range(nextNo - count, count).Select(eventNo => CreateEvent(context, eventNo));
    }

    static EventInfoClass CreateEvent(RequestContext context, int eventNo)
    {
        DateTime time = firstDay.AddSeconds((double)eventNo * SecondsPerEvent);
        Citizen citizen = DrawCitizen(context, eventNo, time);
        int recordStage = citizen.GetRecordStageAt(time);

        // Each event has four random values: one for its type, the others for its details.
        const int typeVariant = 0, objectVariant = 1, levelVariant = 2, successVariant = 3;
        eEventType type = GetRandom(typeVariant).Pick(eventTypes);
        bool canWinMapDungeon = recordStage >= MinRecordForMapDungeon;
        if (type == eEventType.WorldMapDungeon && !canWinMapDungeon)
            type = eEventType.Dungeon;

        var newEvent = new EventInfoClass { eventNo = eventNo, eventType = type, userNo = citizen.UserNo, userNickName = citizen.Nickname };
        switch (type)
        {
            case eEventType.StageClear: newEvent.eventValue = recordStage - recordStage % StageStep; break;
            case eEventType.Rebirth: newEvent.eventValue = recordStage; break;
            case eEventType.WorldMapDungeon: SetDetailsOfMapDungeon(newEvent, context.Citizens, citizen, recordStage); break;
            case eEventType.Dungeon: SetDetailsOfDungeon(); break;
            case eEventType.Reinforce: SetDetailsOfReinforcement(); break;
        }
        return newEvent;

        void SetDetailsOfDungeon()
        {
            newEvent.eventValue = GetHighestDungeonLevel(recordStage);
            int dungeonIndex = GetRandom(objectVariant).GetInt(DungeonCount);
            newEvent.itemID = (eItemID)dungeonIndex;    // the game reads it as the dungeon's number
        }

        void SetDetailsOfReinforcement()
        {
            const int maxLevelsBelowBest = 2;
            var (bestQuality, bestLevel) = GetBestGear(recordStage);
            int wantedLevel = bestLevel - GetRandom(levelVariant).GetInt(maxLevelsBelowBest + 1);
            int levelBeforeAttempt = Math.Max(0, wantedLevel - 1);
            bool isSuccess = GetRandom(successVariant).Ratio < ReinforceSuccessProbability;
            newEvent.itemID = GetRandom(objectVariant).Pick(reinforcedItems);
            newEvent.itemQuality = bestQuality;
            newEvent.eventValue = levelBeforeAttempt;
            newEvent.eventResult = isSuccess ? eEventResult.ReinforceSuccess : eEventResult.ReinforceFail;
        }

        StableRandom GetRandom(int variant) => citizen.GetRandom(RandomSubject.CitizenEvent, eventNo * 4L + variant);
    }

    /// <summary>The highest dungeon level that a player with this record can win.</summary>
    static int GetHighestDungeonLevel(int recordStage)
    {
        const float squareRootPerLevel = 7.5f;
        return Math.Max(1, (int)(MathF.Sqrt(recordStage) / squareRootPerLevel));
    }

    /// <summary>
    /// Draws the citizen of an event: somebody who is online and far enough for a first rebirth. Beginners do nothing worth telling. If the drawn citizen
    /// doesn't fit, another one is drawn. Taking the next one in the list would prefer those who follow many citizens that don't fit.
    /// </summary>
    static Citizen DrawCitizen(RequestContext context, int eventNo, DateTime time)
    {
        return Enumerable.Range(0, int.MaxValue)
            .Select(GetCandidate)
            .First(citizen => citizen.IsOnlineAt(time) && citizen.GetRecordStageAt(time) >= UserData.CAN_REBIRTH_STAGE);

        Citizen GetCandidate(int draw)
        {
            long variant = ((long)eventNo << 32) + draw;
            var random = new StableRandom(context.Seed, RandomSubject.CitizenEvent, context.MainServer, variant);
            return context.Citizens[random.GetInt(Citizens.Count)];
        }
    }

    /// <summary>Sets the level of a won dungeon of the world map, and the names of three companions of similar strength who have helped.</summary>
    static void SetDetailsOfMapDungeon(EventInfoClass newEvent, Citizens citizens, Citizen citizen, int recordStage)
    {
        newEvent.eventValue = GetMapDungeonLevel(recordStage);

        const int companionCount = 3;
        IEnumerable<string> companionNames = Enumerable.Range(1, companionCount).Select(number => FindCompanion(citizens, citizen, number).Nickname);
        newEvent.addData = string.Join(',', companionNames);
    }

    /// <summary>The dungeon's level rises by 1 each time the record is four times as high.</summary>
    static int GetMapDungeonLevel(int recordStage)
    {
        const float recordDoublingsPerLevel = 2f;
        float recordDoublings = MathF.Log2((float)recordStage / MinRecordForMapDungeon);
        return 1 + (int)(recordDoublings / recordDoublingsPerLevel);
    }

    /// <summary>
    /// Finds another citizen who accompanies the given one and is a little weaker. If there is nobody weaker, one of the strongest citizens does it.
    /// </summary>
    static Citizen FindCompanion(Citizens citizens, Citizen citizen, int companionNumber)
    {
        const int indexDistance = 4;
        int index = citizen.Index - companionNumber * indexDistance;
        bool isBelowWeakest = index < 0;
        return citizens[isBelowWeakest ? index + Citizens.Count : index];
    }

    /// <summary>The best gear of somebody who plays well and has come this far.</summary>
    static (eItemQuality Quality, int ReinforceLevel) GetBestGear(int recordStage) => recordStage switch
    {
        < 50 => (eItemQuality.B, 2),
        < 700 => (eItemQuality.B, 4),
        < 5000 => (eItemQuality.A, 5),
        _ => (eItemQuality.S, GetReinforceLevelOfBestQuality(recordStage)),
    };

    static int GetReinforceLevelOfBestQuality(int recordStage)
    {
        const float levelsPerRecordDoubling = 4f, recordWithFirstLevel = 6000f;
        float recordDoublings = MathF.Log2(recordStage / recordWithFirstLevel);
        return 1 + (int)MathF.Max(0f, levelsPerRecordDoubling * recordDoublings);
    }
}
