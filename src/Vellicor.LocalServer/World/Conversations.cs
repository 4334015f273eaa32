using System.Text.RegularExpressions;

namespace Vellicor.LocalServer;

readonly record struct SpokenLine(DateTime Time, int UserNo, string Text);

/// <summary>
/// What others talk about. The conversations of a day follow from the world's seed, the hour and what has just happened, so nobody has to
/// remember them.
/// </summary>
static class Conversations
{
    /// <summary>A day begins when the fewest are awake.</summary>
    const int DayBegins = 4;

    /// <summary>Nothing is said twice within this time; among the few members of a guild not even on the same day.</summary>
    const int HoursOfMemory = 8, HoursInGuild = 24;

    /// <summary>
    /// Where there is enough to say, each scene has its turn only every few days; in the guild never on the same day as in the community, for
    /// the player hears both.
    /// </summary>
    const int DaysOfCommunity = 3, DaysOfGuild = 6, GuildAhead = 1;

    /// <summary>So many scenes of an occasion each day has at least.</summary>
    const int LeastScenes = 2;

    const float FastestAnswer = 6f, SlowestAnswer = 90f;

    /// <summary>No conversation takes longer.</summary>
    static readonly TimeSpan longest = TimeSpan.FromMinutes(10);

    public static IEnumerable<SpokenLine> GetLines(RequestContext context, ChatChannel channel, DateTime after, DateTime until)
    {
        DateTime first = (after - longest).AddHours(-DayBegins).Date.AddHours(DayBegins);
        return
            from day in Enumerable.Range(0, (until - first).Days + 1)
            from talk in Day(context, channel, first.AddDays(day), until)
            where talk.Time > after - longest
            from line in PlayScene(context, channel, talk.Time, talk.Scene, talk.News)
            where line.Time > after && line.Time <= until
            select line;
    }

    /// <summary>A conversation, each character spoken by somebody else who is here.</summary>
    public static IEnumerable<SpokenLine> PlayScene(RequestContext context, ChatChannel channel, DateTime time, IReadOnlyList<SceneLine> scene, ChatTopic news)
    {
        var cast = new Dictionary<string, Citizen>();
        if (context.Citizens.Find(news.UserNo) is { } who)
            cast["who"] = who;
        foreach (SceneLine cue in scene)
        {
            if (!cast.TryGetValue(cue.Character, out Citizen speaker))
            {
                if (channel.FindSpeaker(cue.Character, time, cast.Values) is not { } found)
                    yield break;
                cast[cue.Character] = speaker = found;
            }
            yield return new SpokenLine(time, speaker.UserNo, Fill(context, cue.Text, speaker.GetStageAt(time), news));
            float patience = speaker.GetRandom(RandomSubject.Chat, time.Ticks).Ratio;
            time = time.AddSeconds((int)(FastestAnswer + (SlowestAnswer - FastestAnswer) * patience * patience));
        }
    }

    static IEnumerable<(DateTime Time, IReadOnlyList<SceneLine> Scene, ChatTopic News)> Day(RequestContext context, ChatChannel channel, DateTime start, DateTime until)
    {
        var told = new Dictionary<IReadOnlyList<SceneLine>, DateTime>();
        var known = new HashSet<ChatTopic>();
        for (DateTime time = start; ;)
        {
            time = time.AddSeconds((int)(channel.EveningPause.TotalSeconds * Calm(time.Hour) * Drawn(time.Ticks).Between(0.4f, 1.6f)));
            if (time >= start.AddDays(1) || time > until)
                yield break;
            float mood = Drawn(-time.Ticks).Ratio;
            DateTime forgotten = time.AddHours(channel.Guild is null ? -HoursOfMemory : -HoursInGuild);
            foreach (ChatTopic news in channel.Guild is { } guild ? ChatTopic.GetGuildTopics(context, guild, time, mood) : ChatTopic.GetCommunityTopics(context, time, mood))
            {
                IReadOnlyList<SceneLine>[] left = Left(channel, news.Occasion, start, scene => told.GetValueOrDefault(scene) < forgotten, channel.GetCastTest(time));
                if (left.Length == 0 || news.UserNo != 0 && !known.Add(news))
                    continue;
                IReadOnlyList<SceneLine> scene = Drawn(1 - time.Ticks).Pick(left);
                told[scene] = time;
                yield return (time, scene, news);
                break;
            }
        }

        StableRandom Drawn(long when) => new(context.Seed, RandomSubject.Chat, context.MainServer + channel.NameHash * 1000, when);
    }

    /// <summary>
    /// What can still be said to an occasion. Members are silent when that is nothing. Strangers go on with what would have its turn on the next
    /// days, and at last with what others would say.
    /// </summary>
    static IReadOnlyList<SceneLine>[] Left(ChatChannel channel, string occasion, DateTime day,
        Func<IReadOnlyList<SceneLine>, bool> isNew, Func<IReadOnlyList<SceneLine>, bool> hasCast)
    {
        bool isGuild = channel.Guild is not null;
        IReadOnlyList<SceneLine>[] all = [.. occasion.Split('+').SelectMany(part => channel.Book[part])];
        int days = Math.Clamp(all.Length / LeastScenes, 1, isGuild ? DaysOfGuild : DaysOfCommunity);
        int today = day.ToDayNumber() + (isGuild ? GuildAhead : 0);
        if (isGuild)
            return LeftOf(today, hasCast);
        return Enumerable.Range(today, days).Select(turn => LeftOf(turn, hasCast)).FirstOrDefault(left => left.Length > 0) ?? LeftOf(today, _ => true);

        IReadOnlyList<SceneLine>[] LeftOf(int turn, Func<IReadOnlyList<SceneLine>, bool> isPossible) =>
            [.. all.Where((_, i) => i % days == turn % days).Where(isNew).Where(isPossible)];
    }

    /// <summary>How much longer the pauses are than in the evening.</summary>
    static float Calm(int hour) => hour switch { < 4 => 5f, < 7 => 4f, < 18 => 2.2f, _ => 1f };

    static string Fill(RequestContext context, string text, int stage, ChatTopic news) => Regex.Replace(text, @"\{(\w+)\}", place => place.Groups[1].Value switch
    {
        "name" => news.Name,
        "number" => $"{news.Number}",
        "stage" => $"{stage}",
        "first" => PvpModes.RequestSeasonBestUser(context).nickname ?? "",
        _ => throw new FormatException($"Nothing stands for {place.Value}."),
    });
}
