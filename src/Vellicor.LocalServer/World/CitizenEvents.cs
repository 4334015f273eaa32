namespace Vellicor.LocalServer;

/// <summary>
/// What simulated players have just done. There is one event every 40 seconds, always by a simulated player who is online and strong enough for it. The chat
/// talks about these events. The player's news line has events of its own, which are rarer, and only about people who have come about as far as the player.
/// </summary>
static class CitizenEvents
{
    const int SecondsPerEvent = 40;

    /// <summary>The player gets news as often as six events happen: every four minutes.</summary>
    const int EventsPerNews = 6;

    /// <summary>The lowest and the highest stage that somebody in the news may have cleared, as ratios of the player's own highest stage.</summary>
    const float MinStageRatioInNews = 0.5f, MaxStageRatioInNews = 2f;

    /// <summary>How long simulated players talk about an event.</summary>
    const int SecondsAsTopic = 600;

    /// <summary>When an event tells which stage a simulated player has cleared, its number is rounded down to a multiple of this value.</summary>
    const int StageStep = 20;

    const int MinStageForMapDungeon = 200;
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

    /// <summary>The newest event for the player's news line. Empty if nobody who has come about as far as the player was online.</summary>
    public static EventInfoClass[] GetNews(RequestContext context)
    {
        int lastEventNo = GetEventNoAt(context.Now);
        int newsNo = lastEventNo - lastEventNo % EventsPerNews;
        Citizen[] peers = GetPeersOnline(context, GetTime(newsNo));
        if (peers.Length == 0)
            return [];

        var random = new StableRandom(context.Seed, RandomSubject.CitizenEvent, context.MainServer, newsNo);
        return [CreateEvent(random.Pick(peers), newsNo)];
    }

    /// <summary>The simulated players who were online at a time, and who had come about as far as the player has by now.</summary>
    static Citizen[] GetPeersOnline(RequestContext context, DateTime time)
    {
        int playerStage = Math.Max(context.Player.realMaxStageLevel, UserData.CAN_REBIRTH_STAGE);
        float minStage = MathF.Max(playerStage * MinStageRatioInNews, UserData.CAN_REBIRTH_STAGE);
        float maxStage = playerStage * MaxStageRatioInNews;
        return [.. context.Citizens.All.Where(citizen => IsPeer(citizen.GetHighestStageAt(time)) && citizen.IsOnlineAt(time))];

        bool IsPeer(int stage) => stage >= minStage && stage <= maxStage;
    }

    /// <summary>The recent events that are special enough to talk about.</summary>
    public static IEnumerable<ChatTopic> GetTopics(RequestContext context, DateTime time) => GetEventsBefore(context, time)
        .Select(news => ChatTopic.FromEvent(news.eventType, news.eventValue, news.eventResult, news.userNo, news.userNickName))
        .OfType<ChatTopic>();

    /// <summary>The events of the ten minutes before a time.</summary>
    internal static IEnumerable<EventInfoClass> GetEventsBefore(RequestContext context, DateTime time)
    {
        const int count = SecondsAsTopic / SecondsPerEvent;
        return Enumerable.Range(GetEventNoAt(time) - count, count).Select(eventNo => CreateEvent(ChooseCitizen(context, eventNo), eventNo));
    }

    static int GetEventNoAt(DateTime time) => (int)((time - firstDay).TotalSeconds / SecondsPerEvent);

    static DateTime GetTime(int eventNo) => firstDay.AddSeconds((double)eventNo * SecondsPerEvent);

    static EventInfoClass CreateEvent(Citizen citizen, int eventNo)
    {
        int highestStage = citizen.GetHighestStageAt(GetTime(eventNo));

        eEventType type = GetRandom(citizen, eventNo, EventDetail.Type).Pick(eventTypes);
        bool canWinMapDungeon = highestStage >= MinStageForMapDungeon;
        if (type == eEventType.WorldMapDungeon && !canWinMapDungeon)
            type = eEventType.Dungeon;

        var newEvent = new EventInfoClass { eventNo = eventNo, eventType = type, userNo = citizen.UserNo, userNickName = citizen.Nickname };
        int roundedStage = highestStage - highestStage % StageStep;
        switch (type)
        {
            case eEventType.StageClear: newEvent.eventValue = roundedStage; break;
            case eEventType.Rebirth: newEvent.eventValue = highestStage; break;
            case eEventType.WorldMapDungeon: SetDetailsOfMapDungeon(newEvent, citizen, highestStage); break;
            case eEventType.Dungeon: SetDetailsOfDungeon(newEvent, citizen, highestStage); break;
            case eEventType.Reinforce: SetDetailsOfReinforcement(newEvent, citizen, highestStage); break;
        }
        return newEvent;
    }

    /// <summary>The random value that decides one detail of an event.</summary>
    static StableRandom GetRandom(Citizen citizen, int eventNo, EventDetail detail)
    {
        const long detailCount = 4;
        return citizen.GetRandom(RandomSubject.CitizenEvent, salt: eventNo * detailCount + (int)detail);
    }

    /// <summary>Sets the level and the number of a dungeon that the simulated player has won.</summary>
    static void SetDetailsOfDungeon(EventInfoClass newEvent, Citizen citizen, int highestStage)
    {
        newEvent.eventValue = GetHighestDungeonLevel(highestStage);
        int dungeonIndex = GetRandom(citizen, newEvent.eventNo, EventDetail.DungeonOrItem).GetInt(DungeonCount);
        newEvent.itemID = (eItemID)dungeonIndex;    // the game reads it as the dungeon's number
    }

    /// <summary>Sets the item that the simulated player has tried to reinforce, its level before, and whether that was a success.</summary>
    static void SetDetailsOfReinforcement(EventInfoClass newEvent, Citizen citizen, int highestStage)
    {
        const int maxLevelsBelowBest = 2;
        int eventNo = newEvent.eventNo;
        var (bestQuality, bestLevel) = GetBestGear(highestStage);
        int levelsBelowBest = GetRandom(citizen, eventNo, EventDetail.ItemLevel).GetInt(maxLevelsBelowBest + 1);
        int levelAfterSuccess = bestLevel - levelsBelowBest;
        int levelBefore = Math.Max(0, levelAfterSuccess - 1);
        bool isSuccess = GetRandom(citizen, eventNo, EventDetail.Success).GetBool(ReinforceSuccessProbability);
        newEvent.itemID = GetRandom(citizen, eventNo, EventDetail.DungeonOrItem).Pick(reinforcedItems);
        newEvent.itemQuality = bestQuality;
        newEvent.eventValue = levelBefore;
        newEvent.eventResult = isSuccess ? eEventResult.ReinforceSuccess : eEventResult.ReinforceFail;
    }

    static int GetHighestDungeonLevel(int highestStage)
    {
        const float squareRootPerLevel = 7.5f;
        return Math.Max(1, (int)(MathF.Sqrt(highestStage) / squareRootPerLevel));
    }

    /// <summary>
    /// Chooses the simulated player to whom an event happens: at random among those who are online and have come far enough for a first rebirth. Beginners do
    /// nothing worth telling.
    /// </summary>
    static Citizen ChooseCitizen(RequestContext context, int eventNo)
    {
        DateTime time = GetTime(eventNo);
        for (int attempt = 0; ; attempt++)
        {
            long saltOfAttempt = ((long)eventNo << 32) + attempt;
            var random = new StableRandom(context.Seed, RandomSubject.CitizenEvent, context.MainServer, saltOfAttempt);
            Citizen candidate = context.Citizens[random.GetInt(Citizens.Count)];
            bool isExperienced = candidate.GetHighestStageAt(time) >= UserData.CAN_REBIRTH_STAGE;
            if (isExperienced && candidate.IsOnlineAt(time))
                return candidate;
        }
    }

    /// <summary>Sets the level of a won dungeon of the world map, and the names of three companions of similar strength who have helped.</summary>
    static void SetDetailsOfMapDungeon(EventInfoClass newEvent, Citizen citizen, int highestStage)
    {
        newEvent.eventValue = GetMapDungeonLevel(highestStage);

        const int companionCount = 3;
        IEnumerable<string> companionNames = Enumerable.Range(1, companionCount).Select(number => FindCompanion(citizen, number).Nickname);
        newEvent.addData = string.Join(',', companionNames);
    }

    /// <summary>The level of the map dungeon that a player with this highest stage can win. It rises by 1 each time the stage is four times as high.</summary>
    static int GetMapDungeonLevel(int highestStage)
    {
        const float stageDoublingsPerLevel = 2f;
        float stageDoublings = MathF.Log2((float)highestStage / MinStageForMapDungeon);
        return 1 + (int)(stageDoublings / stageDoublingsPerLevel);
    }

    /// <summary>
    /// Finds a companion for a simulated player: somebody of similar strength. The weakest simulated players get one of the strongest instead.
    /// </summary>
    static Citizen FindCompanion(Citizen citizen, int companionNumber)
    {
        const int indexDistance = 4;
        int index = citizen.Index - companionNumber * indexDistance;
        bool isBelowWeakest = index < 0;
        return citizen.Citizens[isBelowWeakest ? index + Citizens.Count : index];
    }

    /// <summary>The best gear of somebody who plays well and has come this far.</summary>
    static (eItemQuality Quality, int ReinforceLevel) GetBestGear(int highestStage) => highestStage switch
    {
        < 50 => (eItemQuality.B, 2),
        < 700 => (eItemQuality.B, 4),
        < 5000 => (eItemQuality.A, 5),
        _ => (eItemQuality.S, GetReinforceLevelOfBestQuality(highestStage)),
    };

    static int GetReinforceLevelOfBestQuality(int highestStage)
    {
        const float levelsPerStageDoubling = 4f, stageWithFirstLevel = 6000f;
        float stageDoublings = MathF.Log2(highestStage / stageWithFirstLevel);
        return 1 + (int)MathF.Max(0f, levelsPerStageDoubling * stageDoublings);
    }
}

/// <summary>Which detail of an event a random value decides. The numbers are part of the calculation, so they must never change.</summary>
enum EventDetail { Type = 0, DungeonOrItem = 1, ItemLevel = 2, Success = 3 }
