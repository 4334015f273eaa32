namespace Vellicor.LocalServer;

/// <summary>
/// What others say because of the player: answers, thanks, a word about a great deed, some comfort. Newcomers to the guild are greeted as well.
/// </summary>
static class PlayerReactions
{
    const float SoonestSeconds = 30f, LatestSeconds = 100f;

    /// <summary>Minutes in which the same question is answered only once.</summary>
    const int Patience = 30;

    /// <summary>Nothing that was longer ago is still talked about.</summary>
    const int MostMinutes = 5;

    public static IEnumerable<SpokenLine> GetLines(RequestContext context, ChatChannel channel, DateTime after, DateTime until) =>
        from reason in Reasons(context, channel)
        where reason.Time > after.AddMinutes(-MostMinutes) && channel.Book[reason.News.Occasion].Count > 0
        from line in Answer(context, channel, reason.Time, reason.News)
        where line.Time > after && line.Time <= until
        select line;

    static IEnumerable<SpokenLine> Answer(RequestContext context, ChatChannel channel, DateTime time, ChatTopic news)
    {
        time = time.AddSeconds((int)new StableRandom(context.Seed, RandomSubject.Chat, channel.NameHash + news.UserNo, time.Ticks).Between(SoonestSeconds, LatestSeconds));
        IReadOnlyList<IReadOnlyList<SceneLine>> scenes = channel.Book[news.Occasion];
        // For the next number, or at the next time, they find other words.
        if (news.Number > 0)
            return Conversations.PlayScene(context, channel, time, scenes[news.Number % scenes.Count], news);
        if (scenes.Where(channel.GetCastTest(time)).ToArray() is { Length: > 0 } fitting)
            scenes = fitting;
        return scenes.Select(scene => Conversations.PlayScene(context, channel, time, scene, news))
            .MinBy(lines => lines.Select(line => ChatLog.FindEarlierLine(context, channel, line)).FirstOrDefault())!;
    }

    static IEnumerable<(DateTime Time, ChatTopic News)> Reasons(RequestContext context, ChatChannel channel)
    {
        string name = context.Player.nickName;
        var feat = State.Read<Feat>(context);
        if (feat.at.Length > 0 && IsNoticed(feat.at.ToDateTime()))
            yield return (feat.at.ToDateTime(), new($"your {feat.occasion}", 0, name, feat.number));
        if (Match.GetNewestEnded(context, MatchKind.IslandDefence, count: 1) is [{ Result: eBattleResult.Lose } lost] && IsNoticed(lost.Opened.ToDateTime()))
            yield return (lost.Opened.ToDateTime(), new("your island", 0, name));
        if (channel.Guild is { } guild)
            foreach (var reason in Members(context, guild, name))
                yield return reason;
        var answered = new Dictionary<string, DateTime>();
        foreach (var (text, time) in ChatLog.GetPlayerLines(context, channel))
            if (channel.Book.FindOccasion(text) is { } occasion && answered.GetValueOrDefault(occasion).AddMinutes(Patience) < time)
                yield return (answered[occasion] = time, new(occasion, 0, name));

        // Where the player is known best: among the members, but not before they were that.
        bool IsNoticed(DateTime time) => channel.Guild?.HadMemberAt(context.Account.UserNo, time) ?? State.Read<GuildPart>(context).guildNo == 0;
    }

    /// <summary>Whoever is new says hello, whoever got a gift gives thanks, and a master names the squad, as soon as they are here.</summary>
    static IEnumerable<(DateTime Time, ChatTopic News)> Members(RequestContext context, Guild guild, string name)
    {
        foreach (var (i, newcomer) in guild.newcomers.Index())
            if (newcomer.userNo == context.Account.UserNo)
            {
                if (newcomer.at != guild.founded)    // nobody welcomes the founder
                    yield return (newcomer.at.ToDateTime(), new("your guild", 0, name));
            }
            else if (context.Citizens.Find(newcomer.userNo) is { } citizen)
                yield return (citizen.GetNextVisit(newcomer.at.ToDateTime()), new("guild newcomer", citizen.UserNo, name, i + 1));
        var part = State.Read<GuildPart>(context);
        foreach (var (i, no) in part.glad.Index())
            if (context.Citizens.Find(no) is { } citizen)
                yield return (citizen.GetNextVisit(part.gaveAt.ToDateTime()), new("guild gift", no, name, i + 1));
        if (guild.squadAt.Length > 0 && context.Citizens.Find(guild.master) is { } master)
        {
            var others = guild.eliteSquad.Where(no => no != guild.master).Select(no => context.Citizens.Find(no)?.Nickname ?? Saves.GetPlayer(context, no).nickName);
            yield return (master.GetNextVisit(guild.squadAt.ToDateTime()), new("guild squad", guild.master, string.Join(", ", others)));
        }
    }
}
