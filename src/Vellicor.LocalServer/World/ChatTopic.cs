namespace Vellicor.LocalServer;

/// <summary>Something that people talk about.</summary>
/// <param name="Occasion">Its scenes in the phrasebook; a plus joins those of two.</param>
/// <param name="UserNo">Whom it is about, if it is about somebody.</param>
sealed record ChatTopic(string Occasion, int UserNo = 0, string Name = "", int Number = 0)
{
    /// <summary>What is talked about when nothing happens. Both begin with the same scenes.</summary>
    const string AmongStrangers = "any+strangers", AmongMembers = "any+guild";

    const int NightEnds = 4, MorningEnds = 10, EveningBegins = 17, EveningEnds = 21;
    const int FirstRebirths = 100, LeastItem = 10, LeastStage = 100;

    /// <summary>How often people look at what others do, and at the clock; and members at their battles.</summary>
    const float DeedShare = 0.45f, HourShare = 0.35f, BattleShare = 0.5f;

    /// <summary>A player's deed. What is done every day is none.</summary>
    public static ChatTopic? FromEvent(eEventType deed, int value, eEventResult result, int userNo, string name) => deed switch
    {
        eEventType.StageClear when IsRound(value) => new("stage", userNo, name, value),
        eEventType.Reinforce when value + 1 >= LeastItem => new(result == eEventResult.ReinforceFail ? "bad luck" : "item", userNo, name, value + 1),
        eEventType.Rebirth when value < FirstRebirths => new("rebirth", userNo, name),
        eEventType.WorldMapDungeon => new("boss", userNo, name, value),
        _ => null,
    };

    /// <summary>
    /// What the community may talk about at this time, the best first. At night it is nothing but the night: so hours lie between the evening's
    /// talk and the same on the next morning.
    /// </summary>
    /// <param name="mood">From 0 to 1.</param>
    public static IEnumerable<ChatTopic> GetCommunityTopics(RequestContext context, DateTime time, float mood) => time.Hour < NightEnds ? [new("night")] :
    [
        .. mood < DeedShare ? CitizenEvents.GetTopics(context, time) : mood < DeedShare + HourShare ? Calendar(time).Select(occasion => new ChatTopic(occasion)) : [],
        new(AmongStrangers),
    ];

    /// <summary>Members talk about what they have just fought for the guild, and about all that others talk about.</summary>
    /// <param name="mood">From 0 to 1.</param>
    public static IEnumerable<ChatTopic> GetGuildTopics(RequestContext context, Guild guild, DateTime time, float mood) => time.Hour < NightEnds ? [] :
    [
        .. mood < BattleShare ? Battles(context, guild, time) : [],
        new(AmongMembers),
    ];

    /// <summary>Those of the last hour whose fighters are still here.</summary>
    static IEnumerable<ChatTopic> Battles(RequestContext context, Guild guild, DateTime time) =>
        from battle in guild.battles
        let fought = battle.date.ToDateTime()
        where fought <= time && fought > time.AddHours(-1) && context.Citizens.Find(battle.userNo)?.IsOnlineAt(time) == true
        select new ChatTopic(battle.result == eBattleResult.Win ? "guild won" : "guild lost", battle.userNo, context.Guilds.Find(other => other.no == battle.guildNo)?.name ?? "");

    static string[] Calendar(DateTime time)
    {
        string part = time.Hour switch { < MorningEnds => "morning", >= EveningBegins and < EveningEnds => "evening", _ => "" };
        return [time.ToString("MM-dd"), $"{time.DayOfWeek}", !IsWorkday(time) ? part : part switch { "morning" => "morning+before work", "evening" => "evening+after work", _ => "" }];
    }

    static bool IsWorkday(DateTime time) =>
        time.DayOfWeek is not (DayOfWeek.Saturday or DayOfWeek.Sunday) && (time.Month, time.Day) is not ((12, >= 24) or (1, 1));

    /// <summary>One digit and zeros: 300 or 20,000.</summary>
    static bool IsRound(int stage) => stage >= LeastStage && stage % (int)MathF.Pow(10f, MathF.Floor(MathF.Log10(stage))) == 0;
}
