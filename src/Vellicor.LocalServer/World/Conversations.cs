using System.Text.RegularExpressions;

namespace Vellicor.LocalServer;

/// <summary>A line that somebody has said in a chat.</summary>
readonly record struct SpokenLine(DateTime Time, int UserNo, string Text);

/// <summary>
/// What simulated players talk about in the chats. The conversations of a day follow from the seed of the world, the time and what has just happened, so the
/// server can calculate them again at each request.
/// </summary>
static class Conversations
{
    /// <summary>The hour at which a day of conversations begins, because the fewest simulated players are awake then.</summary>
    const int FirstHourOfDay = 4;

    /// <summary>Hours within which a dialogue isn't repeated in a channel of the community.</summary>
    const int HoursBetweenRepetitions = 8;

    /// <summary>Hours within which a dialogue isn't repeated in the chat of a guild.</summary>
    const int HoursBetweenRepetitionsInGuild = 24;

    /// <summary>
    /// The dialogues for an occasion, such as a cleared stage, are divided into at most this many groups. Each day begins with the next group, so that the same
    /// dialogues don't come up every day.
    /// </summary>
    const int MaxRotationDays = 3;
    const int MaxRotationDaysInGuild = 6;

    /// <summary>
    /// Each day, simulated players begin with the next group of dialogues for an occasion. Guilds are this many days ahead of the public chat, so that the
    /// player doesn't read the same in both on one day.
    /// </summary>
    const int RotationLeadOfGuild = 1;

    /// <summary>The dialogues for an occasion, such as a cleared stage, are divided among several days only if each day gets at least this many.</summary>
    const int MinDialoguesPerDay = 2;

    const float MinSecondsToAnswer = 6f;
    const float MaxSecondsToAnswer = 90f;

    /// <summary>The shortest pause between two conversations, as a multiple of the usual one.</summary>
    const float MinPauseFactor = 0.4f;
    const float MaxPauseFactor = 1.6f;

    /// <summary>The longest time from the first line of a conversation to the last one.</summary>
    static readonly TimeSpan maxDuration = TimeSpan.FromMinutes(10);

    /// <summary>The start of a conversation: which dialogue simulated players hold, and about what.</summary>
    readonly record struct Conversation(DateTime Time, Dialogue Dialogue, ChatTopic Topic);

    /// <summary>The lines of a channel's conversations later than <paramref name="after"/>, but not later than <paramref name="until"/>.</summary>
    public static IEnumerable<SpokenLine> GetLines(RequestContext context, ChatChannel channel, DateTime after, DateTime until)
    {
        DateTime earliestStart = after - maxDuration;
        for (DateTime day = GetStartOfDay(earliestStart); day <= until; day = day.AddDays(1))
            foreach (Conversation conversation in GetConversationsOfDay(context, channel, day, until))
            {
                bool isOver = conversation.Time <= earliestStart;
                if (isOver)
                    continue;
                foreach (SpokenLine line in CreateSpokenLines(context, channel, conversation.Time, conversation.Dialogue, conversation.Topic))
                    if (line.Time > after && line.Time <= until)
                        yield return line;
            }
    }

    /// <summary>
    /// The start of the day of conversations that contains the given time. Such a day lasts from <see cref="FirstHourOfDay"/> to the same hour of the next day.
    /// </summary>
    static DateTime GetStartOfDay(DateTime time) => time.AddHours(-FirstHourOfDay).Date.AddHours(FirstHourOfDay);

    /// <summary>
    /// The lines of a dialogue with their speakers and times. Each role is spoken by another simulated player who is online. If there are too few, the dialogue
    /// ends early.
    /// </summary>
    public static IEnumerable<SpokenLine> CreateSpokenLines(RequestContext context, ChatChannel channel, DateTime startTime, Dialogue dialogue, ChatTopic topic)
    {
        DateTime time = startTime;
        var speakers = new Dictionary<string, Citizen>();
        if (context.Citizens.Find(topic.UserNo) is { } subject)
            speakers[DialogueLine.SubjectRole] = subject;

        foreach (DialogueLine line in dialogue)
        {
            if (!speakers.TryGetValue(line.Role, out Citizen speaker))
            {
                Citizen? newSpeaker = channel.FindSpeaker(line.Role, time, speakers.Values);
                if (newSpeaker is null)
                    yield break;
                speaker = newSpeaker.Value;
                speakers[line.Role] = speaker;
            }
            yield return new SpokenLine(time, speaker.UserNo, FillPlaceholders(context, line.Text, speaker.GetStageAt(time), topic));
            time = GetTimeOfNextLine(previousSpeaker: speaker, previousTime: time);
        }
    }

    /// <summary>When the next line of a dialogue follows. Most lines come soon, because the random value is squared.</summary>
    static DateTime GetTimeOfNextLine(Citizen previousSpeaker, DateTime previousTime)
    {
        float random = previousSpeaker.GetRandom(RandomSubject.Chat, previousTime.Ticks).GetFloat();
        float secondsToAnswer = MinSecondsToAnswer + (MaxSecondsToAnswer - MinSecondsToAnswer) * random * random;
        return previousTime.AddSeconds((int)secondsToAnswer);
    }

    /// <summary>The conversations of a day, as far as they begin before a given time.</summary>
    static IEnumerable<Conversation> GetConversationsOfDay(RequestContext context, ChatChannel channel, DateTime startOfDay, DateTime until)
    {
        var lastUses = new Dictionary<Dialogue, DateTime>();
        var newsMentionedToday = new HashSet<ChatTopic>();
        int hoursBetweenRepetitions = channel.Guild is null ? HoursBetweenRepetitions : HoursBetweenRepetitionsInGuild;
        DateTime time = startOfDay;
        while (true)
        {
            time = GetNextStart(time);
            if (time >= startOfDay.AddDays(1) || time > until)
                yield break;
            if (ChooseConversation(time) is { } conversation)
                yield return conversation;
        }

        DateTime GetNextStart(DateTime lastStart)
        {
            float randomFactor = GetRandomForPause(lastStart).GetFloat(MinPauseFactor, MaxPauseFactor);
            double pauseInSeconds = channel.EveningPause.TotalSeconds * GetPauseFactor(lastStart.Hour) * randomFactor;
            return lastStart.AddSeconds((int)pauseInSeconds);
        }

        // Takes the first topic about which somebody can say something new. Null if there is none.
        Conversation? ChooseConversation(DateTime start)
        {
            Func<Dialogue, bool> hasFittingSpeakers = channel.GetSpeakerTest(start);
            foreach (ChatTopic topic in GetTopics(context, channel, start, random: GetRandomForTopic(start).GetFloat()))
            {
                bool isOldNews = newsMentionedToday.Contains(topic);
                if (isOldNews)
                    continue;
                Dialogue[] choices = GetPossibleDialogues(channel, topic.Occasion, startOfDay, IsNew, hasFittingSpeakers);
                if (choices.Length == 0)
                    continue;

                bool isAboutSomebody = topic.UserNo != 0;
                if (isAboutSomebody)
                    newsMentionedToday.Add(topic);

                Dialogue dialogue = GetRandomForDialogue(start).Pick(choices);
                lastUses[dialogue] = start;
                return new Conversation(start, dialogue, topic);
            }
            return null;

            bool IsNew(Dialogue dialogue) => lastUses.GetValueOrDefault(dialogue) < start.AddHours(-hoursBetweenRepetitions);
        }

        // The next three methods turn the time into different salts, so that their random values don't depend on each other.
        StableRandom GetRandomForPause(DateTime lastStart) => GetRandom(salt: lastStart.Ticks);
        StableRandom GetRandomForTopic(DateTime start) => GetRandom(salt: -start.Ticks);
        StableRandom GetRandomForDialogue(DateTime start) => GetRandom(salt: 1 - start.Ticks);
        StableRandom GetRandom(long salt) => new(context.Seed, RandomSubject.Chat, context.MainServer + channel.NameHash * 1000, salt);
    }

    static IEnumerable<ChatTopic> GetTopics(RequestContext context, ChatChannel channel, DateTime time, float random) => channel.Guild is null
        ? ChatTopic.GetCommunityTopics(context, time, random)
        : ChatTopic.GetGuildTopics(context, channel.Guild, time, random);

    /// <summary>The dialogues of an occasion that can be held now.</summary>
    /// <param name="occasion">One occasion of the phrasebook, or several with a plus between them.</param>
    static Dialogue[] GetPossibleDialogues(
        ChatChannel channel, string occasion, DateTime day, Func<Dialogue, bool> isNew, Func<Dialogue, bool> hasFittingSpeakers)
    {
        string[] occasions = occasion.Split('+');
        Dialogue[] allDialogues = [.. occasions.SelectMany(name => channel.Book[name])];
        int today = day.ToDayNumber();
        return channel.Guild is null
            ? GetPossibleDialoguesInCommunity(allDialogues, today, isNew, hasFittingSpeakers)
            : GetPossibleDialoguesInGuild(allDialogues, today, isNew, hasFittingSpeakers);
    }

    /// <summary>Guild members only hold the dialogues of the day. If none is left, they are silent.</summary>
    static Dialogue[] GetPossibleDialoguesInGuild(Dialogue[] allDialogues, int today, Func<Dialogue, bool> isNew, Func<Dialogue, bool> hasFittingSpeakers)
    {
        int dayWithOtherDialoguesThanCommunity = today + RotationLeadOfGuild;
        IEnumerable<Dialogue> dialoguesOfDay = GetDialoguesOfDay(allDialogues, dayWithOtherDialoguesThanCommunity, MaxRotationDaysInGuild);
        return [.. dialoguesOfDay.Where(isNew).Where(hasFittingSpeakers)];
    }

    /// <summary>
    /// If no dialogue of the day is left, the community goes on with those of the next days, and finally with those for which some roles have no speaker.
    /// Then others who are online speak the lines of these roles.
    /// </summary>
    static Dialogue[] GetPossibleDialoguesInCommunity(Dialogue[] allDialogues, int today, Func<Dialogue, bool> isNew, Func<Dialogue, bool> hasFittingSpeakers)
    {
        int daysUntilDialoguesRepeat = GetRotationDays(allDialogues, MaxRotationDays);
        for (int daysAhead = 0; daysAhead < daysUntilDialoguesRepeat; daysAhead++)
        {
            IEnumerable<Dialogue> dialoguesOfDay = GetDialoguesOfDay(allDialogues, today + daysAhead, MaxRotationDays);
            Dialogue[] possibleDialogues = [.. dialoguesOfDay.Where(isNew).Where(hasFittingSpeakers)];
            if (possibleDialogues.Length > 0)
                return possibleDialogues;
        }

        IEnumerable<Dialogue> newDialoguesForSubstitutes = GetDialoguesOfDay(allDialogues, today, MaxRotationDays).Where(isNew);
        return [.. newDialoguesForSubstitutes];
    }

    /// <summary>Into how many groups the dialogues for an occasion are divided. Each day begins with the next group.</summary>
    static int GetRotationDays(Dialogue[] allDialogues, int maxDays) => Math.Clamp(allDialogues.Length / MinDialoguesPerDay, 1, maxDays);

    /// <summary>
    /// The dialogues of an occasion that are used on a day. All of them are divided evenly among some days. After the last of these days, the dialogues of the
    /// first one are used again.
    /// </summary>
    static IEnumerable<Dialogue> GetDialoguesOfDay(Dialogue[] allDialogues, int dayNumber, int maxRotationDays)
    {
        int rotationDays = GetRotationDays(allDialogues, maxRotationDays);
        int dayOfRotation = dayNumber % rotationDays;
        return allDialogues.Where((_, index) => index % rotationDays == dayOfRotation);
    }

    /// <summary>How long the pause between two conversations is at a given hour, as a multiple of the pause in the evening.</summary>
    static float GetPauseFactor(int hour) => hour switch
    {
        < 4 => 5f,
        < 7 => 4f,
        < 18 => 2.2f,
        _ => 1f,
    };

    /// <summary>Replaces the names in braces by what they stand for.</summary>
    /// <param name="stage">The speaker's stage.</param>
    static string FillPlaceholders(RequestContext context, string text, int stage, ChatTopic topic) =>
        Regex.Replace(text, @"\{(\w+)\}", placeholder => placeholder.Groups[1].Value switch
        {
            "name" => topic.Name,
            "number" => $"{topic.Number}",
            "stage" => $"{stage}",
            "first" => PvpRequests.GetSeasonLeader(context).nickname ?? "",
            var rule when RuleNumbers.All.TryGetValue(rule, out long number) => $"{number}",
            _ => throw new FormatException($"Nothing stands for {placeholder.Value}."),
        });
}
