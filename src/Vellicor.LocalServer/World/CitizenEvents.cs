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

    /// <summary>
    /// The game shows what other players have just done. When somebody has cleared stages, their number is rounded down to a multiple of this one.
    /// </summary>
    const int StageStep = 20;

    const int MinRecordForMapDungeon = 200;
    const int DungeonCount = 3;

    const float ReinforceSuccessProbability = 0.6f;

    /// <summary>Events are numbered from this day on.</summary>
    static readonly DateTime firstDay = new(2025, 1, 1);

    static readonly eItemID[] reinforcedItems =
    [
        eItemID.Sword, eItemID.Bow, eItemID.Staff, eItemID.AssassinSword, eItemID.PlateArmor,
        eItemID.LeatherArmor, eItemID.ClothArmor, eItemID.ChainHat, eItemID.RingDealer,
    ];

    /// <summary>The events of the last five minutes, which the game's event feed shows.</summary>
    public static EventInfoClass[] GetRecentEvents(RequestContext context) => [.. GetEventsBefore(context, context.Now, SecondsInFeed)];

    /// <summary>The recent events that are special enough to talk about.</summary>
    public static IEnumerable<ChatTopic> GetTopics(RequestContext context, DateTime time) => GetEventsBefore(context, time, SecondsAsTopic)
        .Select(info => ChatTopic.FromEvent(info.eventType, info.eventValue, info.eventResult, info.userNo, info.userNickName))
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
        var info = new EventInfoClass { eventNo = eventNo, userNo = citizen.UserNo, userNickName = citizen.Nickname };
        // Each event has four random values: one for the kind of event, the others for its details.
        const int kindVariant = 0, objectVariant = 1, levelVariant = 2, successVariant = 3;
        bool canWinMapDungeon = recordStage >= MinRecordForMapDungeon;
        int kind = GetRandom(kindVariant).GetInt(5);
        switch (kind)
        {
            case 0:
                info.eventType = eEventType.StageClear;
                info.eventValue = recordStage - recordStage % StageStep;
                break;
            case 1:
                info.eventType = eEventType.Rebirth;
                info.eventValue = recordStage;
                break;
            case 2 when canWinMapDungeon:
                SetMapDungeon(info, context.Citizens, citizen, recordStage);
                break;
            case 2 or 3:
                SetDungeon();
                break;
            default:
                SetReinforcedItem();
                break;
        }
        return info;

        void SetDungeon()
        {
            info.eventType = eEventType.Dungeon;
            info.eventValue = GetHighestDungeonLevel(recordStage);
            int dungeonIndex = GetRandom(objectVariant).GetInt(DungeonCount);
            info.itemID = (eItemID)dungeonIndex;    // the game reads it as the dungeon's number
        }

        void SetReinforcedItem()
        {
            const int maxLevelsBelowBest = 2;
            var (bestQuality, bestLevel) = GetBestGear(recordStage);
            int wantedLevel = bestLevel - GetRandom(levelVariant).GetInt(maxLevelsBelowBest + 1);
            int levelBeforeAttempt = Math.Max(0, wantedLevel - 1);
            bool isSuccess = GetRandom(successVariant).Ratio < ReinforceSuccessProbability;
            info.eventType = eEventType.Reinforce;
            info.itemID = GetRandom(objectVariant).Pick(reinforcedItems);
            info.itemQuality = bestQuality;
            info.eventValue = levelBeforeAttempt;
            info.eventResult = isSuccess ? eEventResult.ReinforceSuccess : eEventResult.ReinforceFail;
        }

        StableRandom GetRandom(int variant) => citizen.GetRandom(RandomSubject.Deed, eventNo * 4L + variant);
    }

    /// <summary>The highest dungeon level that a player with this record can win.</summary>
    static int GetHighestDungeonLevel(int recordStage) => Math.Max(1, (int)(MathF.Sqrt(recordStage) / 7.5f));

    /// <summary>
    /// Draws the citizen of an event: somebody who is online and far enough for a first rebirth. Beginners do nothing worth telling. If the drawn citizen
    /// doesn't fit, another one is drawn. To take the next one in the list instead would always choose the same people, those behind many who don't fit.
    /// </summary>
    static Citizen DrawCitizen(RequestContext context, int eventNo, DateTime time)
    {
        return Enumerable.Range(0, int.MaxValue)
            .Select(GetCandidate)
            .First(citizen => citizen.IsOnlineAt(time) && citizen.GetRecordStageAt(time) >= UserData.CAN_REBIRTH_STAGE);

        Citizen GetCandidate(int draw)
        {
            long variant = ((long)eventNo << 32) + draw;
            var random = new StableRandom(context.Seed, RandomSubject.Deed, context.MainServer, variant);
            return context.Citizens[random.GetInt(Citizens.Count)];
        }
    }

    /// <summary>Makes the event a won dungeon of the world map. Three companions of similar strength have helped.</summary>
    static void SetMapDungeon(EventInfoClass info, Citizens citizens, Citizen citizen, int recordStage)
    {
        info.eventType = eEventType.WorldMapDungeon;
        info.eventValue = GetMapDungeonLevel(recordStage);

        const int companionCount = 3;
        IEnumerable<string> companionNames = Enumerable.Range(1, companionCount).Select(number => FindCompanion(citizens, citizen, number).Nickname);
        info.addData = string.Join(',', companionNames);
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
        _ => (eItemQuality.S, 1 + (int)MathF.Max(0f, 4f * MathF.Log2(recordStage / 6000f))),
    };
}
