namespace Vellicor.LocalServer;

/// <summary>
/// What simulated players say in the chats because of the player: answers, thanks, praise and comfort. Simulated players who join the guild are welcomed here
/// as well.
/// </summary>
static class PlayerReactions
{
    /// <summary>The seconds until somebody reacts lie between this value and <see cref="MaxSecondsToReact"/>.</summary>
    const float MinSecondsToReact = 30f;
    const float MaxSecondsToReact = 100f;

    /// <summary>Questions about the same thing are answered only once within this time.</summary>
    const int MinutesBetweenAnswers = 30;

    /// <summary>A chat of simulated players about an event, such as a question of the player, ends at most this many minutes after the event.</summary>
    const int MaxReactionMinutes = 5;

    /// <summary>Something to which simulated players react in a chat, such as a question of the player.</summary>
    readonly record struct Trigger(DateTime Time, ChatTopic Topic);

    /// <summary>
    /// All lines that simulated players say in a channel because of the player, later than <paramref name="after"/>, but not later than
    /// <paramref name="until"/>.
    /// </summary>
    public static IEnumerable<SpokenLine> GetLines(RequestContext context, ChatChannel channel, DateTime after, DateTime until)
    {
        foreach (Trigger trigger in GetTriggers(context, channel))
        {
            bool isRecent = trigger.Time > after.AddMinutes(-MaxReactionMinutes);
            if (!isRecent || channel.Book[trigger.Topic.Occasion].Count == 0)
                continue;
            foreach (SpokenLine line in GetReaction(context, channel, trigger))
                if (line.Time > after && line.Time <= until)
                    yield return line;
        }
    }

    /// <summary>The dialogue that a trigger leads to. Simulated players prefer one that was not said before, or not for a long time.</summary>
    static IEnumerable<SpokenLine> GetReaction(RequestContext context, ChatChannel channel, Trigger trigger)
    {
        ChatTopic topic = trigger.Topic;
        long seedOfChannelAndPerson = channel.NameHash + topic.UserNo;
        var random = new StableRandom(context.Seed, RandomSubject.Chat, seedOfChannelAndPerson, trigger.Time.Ticks);
        DateTime time = trigger.Time.AddSeconds((int)random.GetFloat(MinSecondsToReact, MaxSecondsToReact));
        IReadOnlyList<Dialogue> allDialogues = channel.Book[topic.Occasion];

        // Several topics of the same occasion are numbered, such as the new members of a guild. The number selects the dialogue, so that the dialogues differ.
        bool isOneOfSeveral = topic.Number > 0;
        if (isOneOfSeveral)
            return CreateLines(allDialogues[topic.Number % allDialogues.Count]);

        Dialogue[] dialoguesWithSpeakers = [.. allDialogues.Where(channel.GetSpeakerTest(time))];
        IReadOnlyList<Dialogue> choices = dialoguesWithSpeakers.Length > 0 ? dialoguesWithSpeakers : allDialogues;
        Dialogue notUsedForLongest = choices.MinBy(GetLineNoOfLastUse)!;
        return CreateLines(notUsedForLongest);

        IEnumerable<SpokenLine> CreateLines(Dialogue dialogue) => Conversations.CreateSpokenLines(context, channel, time, dialogue, topic);

        // The number of the chat line with which the dialogue was last used. Numbers rise with time, so the lowest one belongs to the oldest use.
        int GetLineNoOfLastUse(Dialogue dialogue)
        {
            const int neverUsed = 0;
            SpokenLine[] firstLineAsInLog = [.. CreateLines(dialogue).Take(1)];
            return firstLineAsInLog.Length == 0 ? neverUsed : ChatLog.GetNumberOfEarlierLine(context, channel, firstLineAsInLog[0]);
        }
    }

    static IEnumerable<Trigger> GetTriggers(RequestContext context, ChatChannel channel)
    {
        string playerName = context.Player.nickName;
        var achievement = State.Read<Feat>(context);
        if (achievement.at.Length > 0 && IsPlayerDiscussedAt(achievement.at.ToDateTime()))
        {
            var topic = new ChatTopic($"your {achievement.occasion}", Name: playerName, Number: achievement.number);
            yield return new Trigger(achievement.at.ToDateTime(), topic);
        }

        Match? attackOnIsland = Match.GetNewestEnded(context, MatchKind.IslandDefence, count: 1).FirstOrDefault();
        bool isIslandLost = attackOnIsland?.Result == eBattleResult.Lose;
        if (isIslandLost && IsPlayerDiscussedAt(attackOnIsland!.StartTime.ToDateTime()))
            yield return new Trigger(attackOnIsland.StartTime.ToDateTime(), new ChatTopic("your island", Name: playerName));

        if (channel.Guild is not null)
            foreach (Trigger trigger in GetTriggersInGuild(context, channel.Guild, playerName))
                yield return trigger;

        foreach (Trigger trigger in GetQuestionTriggers(context, channel, playerName))
            yield return trigger;

        // Whether simulated players talk about what the player did at this time. Guild members do so if the player had joined them by then, and the community
        // does so if the player has no guild.
        bool IsPlayerDiscussedAt(DateTime time)
        {
            if (channel.Guild is not null)
                return channel.Guild.HadMemberAt(context.Account.UserNo, time);
            bool hasPlayerNoGuild = State.Read<GuildPart>(context).guildNo == 0;
            return hasPlayerNoGuild;
        }
    }

    /// <summary>The player's lines to which the phrasebook knows an answer.</summary>
    static IEnumerable<Trigger> GetQuestionTriggers(RequestContext context, ChatChannel channel, string playerName)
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
            yield return new Trigger(time, new ChatTopic(occasion, Name: playerName));
        }
    }

    /// <summary>The occasions on which members of a guild speak about or to the player: somebody has joined, a gift has come, or the master has chosen the elite squad.</summary>
    static IEnumerable<Trigger> GetTriggersInGuild(RequestContext context, Guild guild, string playerName) =>
    [
        .. GetArrivalTriggers(context, guild, playerName),
        .. GetGiftTriggers(context, playerName),
        .. GetSquadTriggers(context, guild),
    ];

    /// <summary>The player is welcomed, and simulated players who have joined the guild introduce themselves.</summary>
    static IEnumerable<Trigger> GetArrivalTriggers(RequestContext context, Guild guild, string playerName)
    {
        for (int i = 0; i < guild.newcomers.Count; i++)
        {
            Newcomer newcomer = guild.newcomers[i];
            DateTime joiningTime = newcomer.at.ToDateTime();
            bool isFounder = newcomer.at == guild.founded;
            bool isPlayer = newcomer.userNo == context.Account.UserNo;
            if (isPlayer && isFounder)
                continue;
            if (isPlayer)
                yield return new Trigger(joiningTime, new ChatTopic("your guild", Name: playerName));
            else if (context.Citizens.Find(newcomer.userNo) is { } citizen)
            {
                DateTime firstVisit = citizen.GetNextVisit(joiningTime);
                yield return new Trigger(firstVisit, new ChatTopic("guild newcomer", citizen.UserNo, playerName, Number: i + 1));
            }
        }
    }

    static IEnumerable<Trigger> GetGiftTriggers(RequestContext context, string playerName)
    {
        var guildPart = State.Read<GuildPart>(context);
        int[] thankingMembers = guildPart.ThankingMembers;
        for (int i = 0; i < thankingMembers.Length; i++)
            if (context.Citizens.Find(thankingMembers[i]) is { } citizen)
            {
                DateTime giftTime = guildPart.LastGiftTime.ToDateTime();
                yield return new Trigger(citizen.GetNextVisit(giftTime), new ChatTopic("guild gift", citizen.UserNo, playerName, Number: i + 1));
            }
    }

    /// <summary>A simulated master praises the elite squad because of its victories.</summary>
    static IEnumerable<Trigger> GetSquadTriggers(RequestContext context, Guild guild)
    {
        string timeOfChoice = guild.squadAt;
        if (timeOfChoice.Length == 0 || context.Citizens.Find(guild.master) is not { } master)
            yield break;
        IEnumerable<string> squadNames = guild.eliteSquad.Where(userNo => userNo != guild.master).Select(GetNickname);
        var topic = new ChatTopic("guild squad", guild.master, Name: string.Join(", ", squadNames));
        yield return new Trigger(master.GetNextVisit(timeOfChoice.ToDateTime()), topic);

        string GetNickname(int userNo) => context.Citizens.Find(userNo)?.Nickname ?? Saves.GetPlayer(context, userNo).nickName;
    }
}
