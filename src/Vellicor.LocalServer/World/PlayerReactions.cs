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

        // Numbered topics, such as the newcomers of a guild, use the dialogues in turn.
        if (topic.Number > 0)
            return Conversations.Speak(context, channel, time, dialogues[topic.Number % dialogues.Count], topic);

        Dialogue[] dialoguesWithSpeakers = [.. dialogues.Where(channel.GetSpeakerTest(time))];
        if (dialoguesWithSpeakers.Length > 0)
            dialogues = dialoguesWithSpeakers;
        return dialogues.Select(dialogue => Conversations.Speak(context, channel, time, dialogue, topic)).MinBy(GetLastUse)!;

        // The number under which the first line of a dialogue was last said; 0 for never.
        int GetLastUse(IEnumerable<SpokenLine> lines) => lines.Select(line => ChatLog.FindEarlierLine(context, channel, line)).FirstOrDefault();
    }

    static IEnumerable<Cause> GetCauses(RequestContext context, ChatChannel channel)
    {
        string playerName = context.Player.nickName;
        var feat = State.Read<Feat>(context);
        if (feat.at.Length > 0 && IsPlayerKnownAt(feat.at.ToDateTime()))
            yield return new(feat.at.ToDateTime(), new($"your {feat.occasion}", Name: playerName, Number: feat.number));

        Match? attack = Match.GetNewestEnded(context, MatchKind.IslandDefence, count: 1).FirstOrDefault();
        bool isIslandLost = attack?.Result == eBattleResult.Lose;
        if (isIslandLost && IsPlayerKnownAt(attack!.Opened.ToDateTime()))
            yield return new(attack.Opened.ToDateTime(), new("your island", Name: playerName));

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
            if (occasion is null || lastAnswers.GetValueOrDefault(occasion).AddMinutes(MinutesBetweenAnswers) >= time)
                continue;
            lastAnswers[occasion] = time;
            yield return new(time, new(occasion, Name: playerName));
        }
    }

    /// <summary>New members introduce themselves, members thank for gifts, and the master presents the elite squad. All wait until they are online.</summary>
    static IEnumerable<Cause> GetCausesInGuild(RequestContext context, Guild guild, string playerName)
    {
        for (int i = 0; i < guild.newcomers.Count; i++)
        {
            Newcomer newcomer = guild.newcomers[i];
            bool isFounder = newcomer.at == guild.founded;
            if (newcomer.userNo == context.Account.UserNo && !isFounder)
                yield return new(newcomer.at.ToDateTime(), new("your guild", Name: playerName));
            else if (context.Citizens.Find(newcomer.userNo) is { } citizen)
                yield return new(citizen.GetNextVisit(newcomer.at.ToDateTime()), new("guild newcomer", citizen.UserNo, playerName, i + 1));
        }

        var guildPart = State.Read<GuildPart>(context);
        for (int i = 0; i < guildPart.glad.Length; i++)
            if (context.Citizens.Find(guildPart.glad[i]) is { } citizen)
                yield return new(citizen.GetNextVisit(guildPart.gaveAt.ToDateTime()), new("guild gift", citizen.UserNo, playerName, i + 1));

        if (guild.squadAt.Length > 0 && context.Citizens.Find(guild.master) is { } master)
        {
            IEnumerable<string> squadNames = guild.eliteSquad.Where(userNo => userNo != guild.master).Select(GetNickname);
            yield return new(master.GetNextVisit(guild.squadAt.ToDateTime()), new("guild squad", guild.master, string.Join(", ", squadNames)));
        }

        string GetNickname(int userNo) => context.Citizens.Find(userNo)?.Nickname ?? Saves.GetPlayer(context, userNo).nickName;
    }
}
