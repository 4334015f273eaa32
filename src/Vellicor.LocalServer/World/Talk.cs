namespace Vellicor.LocalServer;

/// <summary>A place where people talk, and who may speak there.</summary>
/// <param name="Pace">Time from one worked-out line to the next, on average.</param>
sealed record Channel(string Name, TimeSpan Pace, bool IsKorean, Func<Draw, Citizen?> Speaker)
{
    /// <summary>The player's own language talks all day; elsewhere somebody says a word now and then.</summary>
    public static Channel OfCommunity(Call call, string language)
    {
        bool isOwn = language is "KR" or "EN" || language.Equals(call.Realm.Region, StringComparison.OrdinalIgnoreCase);
        return new(language, isOwn ? TimeSpan.FromMinutes(5) : TimeSpan.FromHours(6), language == "KR", draw => call.People[draw.Below(Citizens.Count)]);
    }

    public static string NameOf(Guild guild) => $"guild {guild.no}";

    public static Channel OfGuild(Call call, Guild guild)
    {
        int[] others = [.. guild.members.Where(no => no != call.Account.No)];
        return new(NameOf(guild), TimeSpan.FromMinutes(25), call.Realm.Region == "kr", draw => others.Length > 0 ? call.People.Find(draw.Of(others)) : null);
    }
}

/// <summary>
/// What was said. Most lines follow from the time; the player's, and the thanks for gifts, are stored. Numbers count quarter minutes, so that
/// they rise in every channel and in every world: worked-out lines take the even ones, stored ones the odd.
/// </summary>
static class Talk
{
    const int LinesAtFirst = 30, LongestLine = 500;
    const int SecondsPerNumber = 15;

    static readonly DateTime start = new(2025, 1, 1);

    /// <summary>Lines with higher numbers, the last ones when the game knows none yet.</summary>
    public static List<ChatInfo> LinesAfter(Call call, Channel channel, int lastNo)
    {
        DateTime now = call.Realm.Clock.Now, from = now - channel.Pace * LinesAtFirst;
        List<ChatInfo> lines = [];
        for (long slot = (from - start).Ticks / channel.Pace.Ticks; ; slot++)
        {
            var draw = new Draw(call.Realm.Seed, Subject.Chat, call.Main + (long)Hash(channel.Name) * 1000, slot);
            DateTime time = start + channel.Pace * (slot + 0.6 * draw.Share);
            if (time > now)
                break;
            if (channel.Speaker(draw) is { } speaker)
                lines.Add(Line(call, speaker, time, draw.Of(ChatLines.At(time.Hour, channel.IsKorean))));
        }
        foreach (ChatInfo said in Stored(call, channel, from))
        {
            lines.Add(said);
            if (AnswerTo(call, channel, said) is { } answer && answer.date!.ToDateTime() <= now)
                lines.Add(answer);
        }
        return [.. lines.Where(line => line.chatNo > lastNo).OrderBy(line => line.chatNo).TakeLast(LinesAtFirst)];
    }

    /// <param name="userNo">Who says it: the player, or someone who answers.</param>
    public static int Say(Call call, string channel, string text, int userNo)
    {
        if (text.Length is 0 or > LongestLine)
            throw new Refusal("A line has 1 to 500 letters.");
        int last = call.Data.Read("SELECT coalesce(max(no), 0) FROM chat WHERE main = $1 AND channel = $2", row => row.GetInt32(0), call.Main, channel)[0];
        int no = Math.Max(NumberAt(call.Realm.Clock.Now) + 1, last + 2);
        call.Data.Execute("INSERT INTO chat VALUES ($1, $2, $3, $4, $5, $6)", call.Main, channel, no, userNo, text, call.Now);
        return no;
    }

    static List<ChatInfo> Stored(Call call, Channel channel, DateTime from) => call.Data.Read(
        "SELECT no, user_no, text, sent_at FROM chat WHERE main = $1 AND channel = $2 AND sent_at >= $3",
        row =>
        {
            Citizen? other = call.People.Find(row.GetInt32(1));
            return new ChatInfo
            {
                mainServer = call.Main,
                chatNo = row.GetInt32(0),
                userNo = row.GetInt32(1),
                userNickname = other?.Nickname ?? call.Player.nickName,
                portraitIndex = other?.Portrait ?? call.Player.portraitIndex,
                ranking = Ranking(other is { } who ? new Person(call, who).Place : call.LadderOf(ePvPType.Season).OwnPlace),
                message = row.GetString(2).Replace("<br>", "\r\n"),
                date = row.GetString(3),
            };
        },
        call.Main, channel.Name, from.ToStringTime());

    /// <summary>A greeting is greeted back.</summary>
    static ChatInfo? AnswerTo(Call call, Channel channel, ChatInfo line)
    {
        var draw = new Draw(call.Realm.Seed, Subject.Chat, line.chatNo);
        if (!ChatLines.IsGreeting(line.message!) || channel.Speaker(draw) is not { } speaker)
            return null;
        return Line(call, speaker, line.date!.ToDateTime().AddSeconds(draw.Between(40f, 120f)), ChatLines.Greet(line.userNickname!, channel.IsKorean));
    }

    static ChatInfo Line(Call call, Citizen speaker, DateTime time, string text) => new()
    {
        mainServer = speaker.People.Main,
        chatNo = NumberAt(time),
        userNo = speaker.No,
        userNickname = speaker.Nickname,
        portraitIndex = speaker.Portrait,
        ranking = Ranking(new Person(call, speaker).Place),
        message = text,
        date = time.ToStringTime(),
    };

    /// <summary>Beside a name stands the place in the running season, or nothing.</summary>
    static int Ranking(int place) => place == Ladder.Unranked ? 0 : place;

    static int NumberAt(DateTime time) => (int)((time - start).TotalSeconds / SecondsPerNumber) * 2;

    /// <summary>The runtime's own hash of a text differs from run to run.</summary>
    static int Hash(string text) => text.Aggregate(17, (hash, letter) => (hash * 31 + letter) & 0xFFFFFF);
}
