namespace Vellicor.LocalServer;

/// <summary>
/// What citizens say in the chats because of the player: answers, thanks, praise and comfort. Citizens who join the guild are welcomed here as well.
/// </summary>
static class PlayerReactions
{
    /// <summary>Seconds until somebody reacts.</summary>
    const float MinSeconds = 30f;
    const float MaxSeconds = 100f;

    /// <summary>Questions about the same thing are answered only once within this time.</summary>
    const int MinutesBetweenAnswers = 30;

    /// <summary>The longest time from a cause to the last line about it.</summary>
    const int MaxMinutes = 5;

    /// <summary>Something to which citizens react.</summary>
    readonly record struct Cause(DateTime Time, ChatTopic Topic);

    /// <summary>All lines that citizens say because of the player after one time and up to another.</summary>
    public static IEnumerable<SpokenLine> GetLines(RequestContext context, ChatChannel channel, DateTime after, DateTime until)
    {
        foreach (Cause cause in GetCauses(context, channel))
        {
            bool isRecent = cause.Time > after.AddMinutes(-MaxMinutes);
            if (!isRecent || channel.Book[cause.Topic.Occasion].Count == 0)
                continue;
            foreach (SpokenLine line in React(context, channel, cause))
                if (line.Time > after && line.Time <= until)
                    yield return line;
        }
    }

    /// <summary>The dialogue that a cause leads to. Citizens prefer one that was not said before, or not for a long time.</summary>
    static IEnumerable<SpokenLine> React(RequestContext context, ChatChannel channel, Cause cause)
    {
        ChatTopic topic = cause.Topic;
        var random = new StableRandom(context.Seed, RandomSubject.Chat, channel.NameHash + topic.UserNo, cause.Time.Ticks);
        DateTime time = cause.Time.AddSeconds((int)random.GetFloat(MinSeconds, MaxSeconds));
        IReadOnlyList<Dialogue> dialogues = channel.Book[topic.Occasion];

        // Topics of one kind that come shortly after each other have numbers, so that each gets another dialogue: for example the newcomers of a guild.
        bool isNumbered = topic.Number > 0;
        if (isNumbered)
        {
            Dialogue dialogueOfNumber = dialogues[topic.Number % dialogues.Count];
            return Conversations.Speak(context, channel, time, dialogueOfNumber, topic);
        }

        Dialogue[] dialoguesWithSpeakers = [.. dialogues.Where(channel.GetSpeakerTest(time))];
        if (dialoguesWithSpeakers.Length > 0)
            dialogues = dialoguesWithSpeakers;
        return dialogues.Select(dialogue => Conversations.Speak(context, channel, time, dialogue, topic)).MinBy(GetNumberOfLastUse)!;

        // The chat numbers its lines in the order of time. A dialogue whose first line was never said has the number 0.
        int GetNumberOfLastUse(IEnumerable<SpokenLine> dialogue)
        {
            SpokenLine[] firstLine = [.. dialogue.Take(1)];
            return firstLine.Length == 0 ? 0 : ChatLog.GetNumberOfEarlierLine(context, channel, firstLine[0]);
        }
    }

    static IEnumerable<Cause> GetCauses(RequestContext context, ChatChannel channel)
    {
        string playerName = context.Player.nickName;
        var achievement = State.Read<Feat>(context);
        if (achievement.at.Length > 0 && IsPlayerKnownAt(achievement.at.ToDateTime()))
        {
            var topic = new ChatTopic($"your {achievement.occasion}", Name: playerName, Number: achievement.number);
            yield return new Cause(achievement.at.ToDateTime(), topic);
        }

        Match? attackOnIsland = Match.GetNewestEnded(context, MatchKind.IslandDefence, count: 1).FirstOrDefault();
        bool isIslandLost = attackOnIsland?.Result == eBattleResult.Lose;
        if (isIslandLost && IsPlayerKnownAt(attackOnIsland!.Opened.ToDateTime()))
            yield return new Cause(attackOnIsland.Opened.ToDateTime(), new ChatTopic("your island", Name: playerName));

        if (channel.Guild is not null)
            foreach (Cause cause in GetCausesInGuild(context, channel.Guild, playerName))
                yield return cause;

        foreach (Cause cause in GetQuestions(context, channel, playerName))
            yield return cause;

        // Citizens talk about the player in the guild, from the time on at which the player has joined it. Without a guild, the community does.
        bool IsPlayerKnownAt(DateTime time) => channel.Guild is null
            ? State.Read<GuildPart>(context).guildNo == 0
            : channel.Guild.HadMemberAt(context.Account.UserNo, time);
    }

    /// <summary>The player's lines to which the phrasebook knows an answer.</summary>
    static IEnumerable<Cause> GetQuestions(RequestContext context, ChatChannel channel, string playerName)
    {
        var lastAnswers = new Dictionary<string, DateTime>();
        foreach (var (text, time) in ChatLog.GetPlayerLines(context, channel))
        {
            string? occasion = channel.Book.FindOccasion(text);
            if (occasion is null)
                continue;
            bool wasJustAnswered = lastAnswers.GetValueOrDefault(occasion).AddMinutes(MinutesBetweenAnswers) >= time;
            if (wasJustAnswered)
                continue;
            lastAnswers[occasion] = time;
            yield return new Cause(time, new ChatTopic(occasion, Name: playerName));
        }
    }

    /// <summary>New members introduce themselves, members thank for gifts, and the master presents the elite squad. All wait until they are online.</summary>
    static IEnumerable<Cause> GetCausesInGuild(RequestContext context, Guild guild, string playerName) =>
    [
        .. GetArrivals(context, guild, playerName),
        .. GetThanksForGifts(context, playerName),
        .. GetPraiseOfSquad(context, guild),
    ];

    /// <summary>The player is welcomed, and citizens who have joined the guild introduce themselves.</summary>
    static IEnumerable<Cause> GetArrivals(RequestContext context, Guild guild, string playerName)
    {
        for (int i = 0; i < guild.newcomers.Count; i++)
        {
            Newcomer newcomer = guild.newcomers[i];
            DateTime joiningTime = newcomer.at.ToDateTime();
            bool isFounder = newcomer.at == guild.founded;
            if (newcomer.userNo == context.Account.UserNo && !isFounder)
                yield return new Cause(joiningTime, new ChatTopic("your guild", Name: playerName));
            else if (context.Citizens.Find(newcomer.userNo) is { } citizen)
                yield return new Cause(citizen.GetNextVisit(joiningTime), new ChatTopic("guild newcomer", citizen.UserNo, playerName, Number: i + 1));
        }
    }

    static IEnumerable<Cause> GetThanksForGifts(RequestContext context, string playerName)
    {
        var guildPart = State.Read<GuildPart>(context);
        int[] thankingMembers = guildPart.glad;
        for (int i = 0; i < thankingMembers.Length; i++)
            if (context.Citizens.Find(thankingMembers[i]) is { } citizen)
            {
                DateTime giftTime = guildPart.gaveAt.ToDateTime();
                yield return new Cause(citizen.GetNextVisit(giftTime), new ChatTopic("guild gift", citizen.UserNo, playerName, Number: i + 1));
            }
    }

    /// <summary>A master who is a citizen praises the elite squad because of its victories.</summary>
    static IEnumerable<Cause> GetPraiseOfSquad(RequestContext context, Guild guild)
    {
        string timeOfChoice = guild.squadAt;
        if (timeOfChoice.Length == 0 || context.Citizens.Find(guild.master) is not { } master)
            yield break;
        IEnumerable<string> squadNames = guild.eliteSquad.Where(userNo => userNo != guild.master).Select(GetNickname);
        var topic = new ChatTopic("guild squad", guild.master, Name: string.Join(", ", squadNames));
        yield return new Cause(master.GetNextVisit(timeOfChoice.ToDateTime()), topic);

        string GetNickname(int userNo) => context.Citizens.Find(userNo)?.Nickname ?? Saves.GetPlayer(context, userNo).nickName;
    }
}
