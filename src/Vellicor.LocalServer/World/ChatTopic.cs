namespace Vellicor.LocalServer;

/// <summary>Something that simulated players talk about in a chat.</summary>
/// <param name="Occasion">The occasion in the phrasebook whose dialogues fit the topic, or several with a plus between them.</param>
/// <param name="UserNo">The user number of the player whom the topic is about. Only simulated players need it, because they take part in the dialogue.
/// Otherwise it can be 0.</param>
/// <param name="Name">What stands for {name} in the dialogues.</param>
/// <param name="Number">What stands for {number} in the dialogues.</param>
sealed record ChatTopic(string Occasion, int UserNo = 0, string Name = "", int Number = 0)
{
    /// <summary>
    /// Two occasions of the phrasebook, "any" and "strangers". Their dialogues are used in the public chat when there is nothing special to talk about.
    /// </summary>
    const string CommunitySmallTalk = "any+strangers";
    const string GuildSmallTalk = "any+guild";

    /// <summary>From midnight to this hour, the community only talks about the night, and guild members don't start to talk.</summary>
    const int EndOfNight = 4;

    const int EndOfMorning = 10;
    const int StartOfEvening = 17;
    const int EndOfEvening = 21;

    /// <summary>Simulated players talk about a player's rebirth only if it was below this stage. Experienced players have one every day.</summary>
    const int EndOfSpecialRebirths = 100;

    /// <summary>The lowest reinforce level of an item that simulated players talk about.</summary>
    const int MinReinforceLevel = 10;

    /// <summary>The lowest stage that simulated players talk about when somebody has cleared it.</summary>
    const int MinClearedStage = 100;

    /// <summary>The probability of a conversation about something that a simulated player has just done.</summary>
    const float EventProbability = 0.45f;

    /// <summary>The probability of a conversation about the day or the time of day.</summary>
    const float CalendarProbability = 0.35f;

    /// <summary>The probability that guild members talk about their battles.</summary>
    const float BattleProbability = 0.5f;

    /// <summary>The topic that follows from something that a player has done, or null if it is nothing special.</summary>
    public static ChatTopic? FromEvent(eEventType type, int value, eEventResult result, int userNo, string name) => type switch
    {
        eEventType.StageClear when IsRoundStage(value) => new ChatTopic("stage", userNo, name, value),
        eEventType.Reinforce when value + 1 >= MinReinforceLevel =>
            new ChatTopic(result == eEventResult.ReinforceFail ? "bad luck" : "item", userNo, name, value + 1),
        eEventType.Rebirth when value < EndOfSpecialRebirths => new ChatTopic("rebirth", userNo, name),
        eEventType.WorldMapDungeon => new ChatTopic("boss", userNo, name, value),
        _ => null,
    };

    /// <summary>
    /// The topics of the community at a time, the most interesting first. At night, people only talk about the night, so that the small talk of the evening
    /// isn't repeated a few hours later.
    /// </summary>
    /// <param name="random">A random number from 0 to 1 that decides which kind of topic comes first.</param>
    public static IEnumerable<ChatTopic> GetCommunityTopics(RequestContext context, DateTime time, float random)
    {
        if (time.Hour < EndOfNight)
            return [new ChatTopic("night")];

        var topics = new List<ChatTopic>();
        bool wantsEvents = random < EventProbability;
        bool wantsCalendar = !wantsEvents && random < EventProbability + CalendarProbability;
        if (wantsEvents)
            topics.AddRange(CitizenEvents.GetTopics(context, time));
        if (wantsCalendar)
            topics.AddRange(GetCalendarOccasions(time).Select(occasion => new ChatTopic(occasion)));
        topics.Add(new ChatTopic(CommunitySmallTalk));
        return topics;
    }

    /// <summary>The topics of a guild at a time, the most interesting first. At night, members don't start to talk.</summary>
    /// <param name="random">A random number from 0 to 1 that decides which kind of topic comes first.</param>
    public static IEnumerable<ChatTopic> GetGuildTopics(RequestContext context, Guild guild, DateTime time, float random)
    {
        if (time.Hour < EndOfNight)
            return [];

        var topics = new List<ChatTopic>();
        bool wantsBattles = random < BattleProbability;
        if (wantsBattles)
            topics.AddRange(GetBattleTopics(context, guild, time));
        topics.Add(new ChatTopic(GuildSmallTalk));
        return topics;
    }

    /// <summary>The battles of the last hour whose fighters are still online.</summary>
    static IEnumerable<ChatTopic> GetBattleTopics(RequestContext context, Guild guild, DateTime time)
    {
        foreach (MemberBattle battle in guild.battles)
        {
            DateTime battleTime = battle.date.ToDateTime();
            bool isRecent = battleTime <= time && battleTime > time.AddHours(-1);
            bool isFighterOnline = context.Citizens.Find(battle.userNo) is { } fighter && fighter.IsOnlineAt(time);
            if (!isRecent || !isFighterOnline)
                continue;
            string occasion = battle.result == eBattleResult.Win ? "guild won" : "guild lost";
            string opponent = context.Guilds.Find(otherGuild => otherGuild.no == battle.guildNo)?.name ?? "";
            yield return new ChatTopic(occasion, battle.userNo, opponent);
        }
    }

    /// <summary>The names of occasions that depend on the date, the weekday and the time of day. The phrasebook only has dialogues for some of them.</summary>
    static string[] GetCalendarOccasions(DateTime time) => [time.ToString("MM-dd"), $"{time.DayOfWeek}", GetTimeOfDay(time)];

    static string GetTimeOfDay(DateTime time)
    {
        if (time.Hour < EndOfMorning)
            return IsWorkday(time) ? "morning+before work" : "morning";
        if (time.Hour is >= StartOfEvening and < EndOfEvening)
            return IsWorkday(time) ? "evening+after work" : "evening";
        return "";
    }

    /// <summary>Whether most people work on a day. They don't on weekends and from Christmas Eve to New Year's Day.</summary>
    static bool IsWorkday(DateTime time)
    {
        bool isWeekend = time.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday;
        bool isHoliday = (time.Month, time.Day) is (12, >= 24) or (1, 1);
        return !isWeekend && !isHoliday;
    }

    /// <summary>Whether a stage consists of one digit and zeros, such as 300 or 20,000.</summary>
    static bool IsRoundStage(int stage)
    {
        if (stage < MinClearedStage)
            return false;
        int powerOfTen = (int)MathF.Pow(10f, MathF.Floor(MathF.Log10(stage)));
        return stage % powerOfTen == 0;
    }
}
