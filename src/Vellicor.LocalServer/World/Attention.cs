namespace Vellicor.LocalServer;

/// <summary>What others say because of the player: answers, a word about a great deed, some comfort. A newcomer to the guild is greeted as well.</summary>
static class Attention
{
    const float SoonestSeconds = 30f, LatestSeconds = 100f;

    /// <summary>Minutes in which the same question is answered only once.</summary>
    const int Patience = 30;

    /// <summary>Nothing that was longer ago is still talked about.</summary>
    const int MostMinutes = 5;

    public static IEnumerable<Said> Between(Call call, Channel channel, DateTime after, DateTime until) =>
        from reason in Reasons(call, channel)
        where reason.Time > after.AddMinutes(-MostMinutes) && channel.Book[reason.News.Occasion].Count > 0
        from line in Answer(call, channel, reason.Time, reason.News)
        where line.Time > after && line.Time <= until
        select line;

    static IEnumerable<Said> Answer(Call call, Channel channel, DateTime time, News news)
    {
        IReadOnlyList<IReadOnlyList<Cue>> scenes = channel.Book[news.Occasion];
        // For the next number, or at the next time, they find other words.
        long scene = (news.Number > 0 ? news.Number : time.Ticks / (Patience * TimeSpan.TicksPerMinute)) % scenes.Count;
        float seconds = new Draw(call.Realm.Seed, Subject.Chat, channel.Key, time.Ticks).Between(SoonestSeconds, LatestSeconds);
        return Chatter.Play(call, channel, time.AddSeconds((int)seconds), scenes[(int)scene], news);
    }

    static IEnumerable<(DateTime Time, News News)> Reasons(Call call, Channel channel)
    {
        string name = call.Player.nickName;
        // Great deeds are noticed where the player is known best.
        if (channel.Guild is not null || State.Read<GuildPart>(call).guildNo == 0)
        {
            var feat = State.Read<Feat>(call);
            if (feat.at.Length > 0)
                yield return (feat.at.ToDateTime(), new($"your {feat.occasion}", 0, name, feat.number));
            if (Match.NewestEnded(call, MatchKind.IslandDefence, count: 1) is [{ Result: eBattleResult.Lose } lost])
                yield return (lost.Opened.ToDateTime(), new("your island", 0, name));
        }
        if (channel.Guild is { cameAt.Length: > 0 } guild)
            yield return (guild.cameAt.ToDateTime(), new(guild.newcomer == call.Account.No ? "your guild" : "guild newcomer", guild.newcomer, name, guild.members.Count));
        var answered = new Dictionary<string, DateTime>();
        foreach (var (text, time) in Talk.OwnLines(call, channel))
            if (channel.Book.AnswerTo(text) is { } occasion && answered.GetValueOrDefault(occasion).AddMinutes(Patience) < time)
                yield return (answered[occasion] = time, new(occasion, 0, name));
    }
}
