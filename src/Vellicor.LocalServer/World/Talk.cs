namespace Vellicor.LocalServer;

/// <summary>A place where people talk, and who may speak there.</summary>
/// <param name="Pace">Time from one line to the next, on average.</param>
/// <param name="Since">Before that nobody was there.</param>
sealed record Channel(string Name, TimeSpan Pace, DateTime Since, bool IsKorean, Func<Draw, Citizen?> Speaker)
{
    /// <summary>The player's own language talks all day; elsewhere somebody says a word now and then.</summary>
    public static Channel OfCommunity(Call call, string language)
    {
        bool isOwn = language is "KR" or "EN" || language.Equals(call.Realm.Region, StringComparison.OrdinalIgnoreCase);
        return new(language, isOwn ? TimeSpan.FromMinutes(5) : TimeSpan.FromHours(6), default, language == "KR", draw => call.People[draw.Below(Citizens.Count)]);
    }

    public static Channel OfGuild(Call call, Guild guild)
    {
        int[] others = [.. guild.members.Where(no => no != call.Account.No)];
        return new($"guild {guild.no}", TimeSpan.FromMinutes(25), guild.founded.ToDateTime(), call.Realm.Region == "kr", draw => others.Length > 0 ? call.People.Find(draw.Of(others)) : null);
    }
}

/// <summary>
/// What was said. Others talk whenever the player listens: then the lines since the last time are worked out, and stored like the player's own,
/// for members come and go, and what was heard stays said. Numbers count quarter minutes, so that they rise in every channel and in every world.
/// </summary>
static class Talk
{
    const int LinesAtFirst = 30, LinesKept = 200, LongestLine = 500;
    const int SecondsPerNumber = 15;

    static readonly DateTime start = new(2025, 1, 1);

    readonly record struct Said(DateTime Time, int UserNo, string Text);

    /// <summary>Lines with higher numbers, the last ones when the game knows none yet.</summary>
    public static List<ChatInfo> LinesAfter(Call call, Channel channel, int lastNo)
    {
        Listen(call, channel);
        List<ChatInfo> lines = call.Data.Read(
            "SELECT no, user_no, text, sent_at FROM chat WHERE main = $1 AND channel = $2 AND no > $3 ORDER BY no DESC LIMIT $4",
            row => Line(call, row.GetInt32(0), row.GetInt32(1), row.GetString(2), row.GetString(3)), call.Main, channel.Name, lastNo, LinesAtFirst);
        lines.Reverse();
        return lines;
    }

    /// <param name="userNo">Who says it: the player, or someone who answers.</param>
    public static int Say(Call call, Channel channel, string text, int userNo)
    {
        if (text.Length is 0 or > LongestLine)
            throw new Refusal("A line has 1 to 500 letters.");
        Listen(call, channel);
        return Keep(call, channel, new Said(call.Realm.Clock.Now, userNo, text));
    }

    /// <summary>Stores what the others have said since the last line.</summary>
    static void Listen(Call call, Channel channel)
    {
        DateTime now = call.Realm.Clock.Now, last = Last(call, channel).Time;
        DateTime from = new[] { last, channel.Since, now - channel.Pace * LinesAtFirst }.Max();
        foreach (Said line in Chatter(call, channel, from, now).Concat(Greetings(call, channel, last, now)).OrderBy(line => line.Time))
            Keep(call, channel, line);
    }

    static IEnumerable<Said> Chatter(Call call, Channel channel, DateTime from, DateTime now)
    {
        for (long slot = (from - start).Ticks / channel.Pace.Ticks; ; slot++)
        {
            var draw = new Draw(call.Realm.Seed, Subject.Chat, call.Main + (long)Hash(channel.Name) * 1000, slot);
            DateTime time = InSeconds(start + channel.Pace * (slot + 0.6 * draw.Share));
            if (time > now)
                yield break;
            if (time > from && channel.Speaker(draw) is { } speaker)
                yield return new Said(time, speaker.No, draw.Of(ChatLines.At(time.Hour, channel.IsKorean)));
        }
    }

    /// <summary>Who greets is greeted back after a while.</summary>
    static IEnumerable<Said> Greetings(Call call, Channel channel, DateTime from, DateTime now)
    {
        foreach (var (no, text, sent) in call.Data.Read("SELECT no, text, sent_at FROM chat WHERE main = $1 AND channel = $2 AND user_no = $3",
            row => (row.GetInt32(0), row.GetString(1), row.GetString(2).ToDateTime()), call.Main, channel.Name, call.Account.No))
        {
            var draw = new Draw(call.Realm.Seed, Subject.Chat, no);
            if (ChatLines.IsGreeting(text) && channel.Speaker(draw) is { } speaker && InSeconds(sent.AddSeconds(draw.Between(40f, 120f))) is var time && time > from && time <= now)
                yield return new Said(time, speaker.No, ChatLines.Greet(call.Player.nickName, channel.IsKorean));
        }
    }

    static int Keep(Call call, Channel channel, Said line)
    {
        int no = Math.Max((int)((line.Time - start).TotalSeconds / SecondsPerNumber) * 2, Last(call, channel).No + 1);
        call.Data.Execute("INSERT INTO chat VALUES ($1, $2, $3, $4, $5, $6)", call.Main, channel.Name, no, line.UserNo, line.Text, line.Time.ToStringTime());
        call.Data.Execute("DELETE FROM chat WHERE main = $1 AND channel = $2 AND no <= (SELECT no FROM chat WHERE main = $1 AND channel = $2 ORDER BY no DESC LIMIT 1 OFFSET $3)",
            call.Main, channel.Name, LinesKept);
        return no;
    }

    static (int No, DateTime Time) Last(Call call, Channel channel) =>
        call.Data.Read("SELECT no, sent_at FROM chat WHERE main = $1 AND channel = $2 ORDER BY no DESC LIMIT 1",
            row => (row.GetInt32(0), row.GetString(1).ToDateTime()), call.Main, channel.Name).FirstOrDefault();

    static ChatInfo Line(Call call, int no, int userNo, string text, string sent)
    {
        Citizen? other = call.People.Find(userNo);
        return new()
        {
            mainServer = call.Main,
            chatNo = no,
            userNo = userNo,
            userNickname = other?.Nickname ?? call.Player.nickName,
            portraitIndex = other?.Portrait ?? call.Player.portraitIndex,
            ranking = Ranking(other is { } who ? new Person(call, who).Place : call.LadderOf(ePvPType.Season).OwnPlace),
            message = text.Replace("<br>", "\r\n"),
            date = sent,
        };
    }

    /// <summary>Beside a name stands the place in the running season, or nothing.</summary>
    static int Ranking(int place) => place == Ladder.Unranked ? 0 : place;

    static DateTime InSeconds(DateTime time) => time.AddTicks(-(time.Ticks % TimeSpan.TicksPerSecond));

    /// <summary>The runtime's own hash of a text differs from run to run.</summary>
    static int Hash(string text) => text.Aggregate(17, (hash, letter) => (hash * 31 + letter) & 0xFFFFFF);
}
