namespace Vellicor.LocalServer;

/// <summary>
/// What was said. Others talk whenever the player listens: then the lines since the last time are worked out, and stored like the player's own,
/// for members come and go, and what was heard stays said. Numbers count quarter minutes, so that they rise in every channel and in every world.
/// </summary>
static class ChatLog
{
    const int LinesAtFirst = 30, LinesKept = 200, LongestLine = 500;
    const int SecondsPerNumber = 15;

    static readonly DateTime start = new(2025, 1, 1);

    /// <summary>Lines with higher numbers, the last ones when the game knows none yet.</summary>
    public static List<ChatInfo> GetLinesAfter(RequestContext context, ChatChannel channel, int lastNo)
    {
        Listen(context, channel);
        List<ChatInfo> lines = context.Database.Read(
            "SELECT no, user_no, text, sent_at FROM chat WHERE main = $1 AND channel = $2 AND no > $3 ORDER BY no DESC LIMIT $4",
            row => Line(context, row.GetInt32(0), row.GetInt32(1), row.GetString(2), row.GetString(3)), context.MainServer, channel.Name, lastNo, LinesAtFirst);
        lines.Reverse();
        return lines;
    }

    /// <summary>The player says something.</summary>
    public static int AddPlayerLine(RequestContext context, ChatChannel channel, string text)
    {
        if (text.Length is 0 or > LongestLine)
            throw new Refusal("A line has 1 to 500 letters.");
        Listen(context, channel);
        return Keep(context, channel, new SpokenLine(context.Now, context.Account.UserNo, text));
    }

    /// <summary>What the player has said here, the oldest line first.</summary>
    public static List<(string Text, DateTime Time)> GetPlayerLines(RequestContext context, ChatChannel channel) =>
        context.Database.Read("SELECT text, sent_at FROM chat WHERE main = $1 AND channel = $2 AND user_no = $3 ORDER BY no",
            row => (row.GetString(0), row.GetString(1).ToDateTime()), context.MainServer, channel.Name, context.Account.UserNo);

    /// <summary>When somebody has said something last, in whatever channel; empty for never.</summary>
    public static string GetLastTime(RequestContext context, int userNo) =>
        context.Database.Read("SELECT coalesce(max(sent_at), '') FROM chat WHERE main = $1 AND user_no = $2", row => row.GetString(0), context.MainServer, userNo)[0];

    /// <summary>The number under which the same words were said before; 0 for new ones.</summary>
    public static int FindEarlierLine(RequestContext context, ChatChannel channel, SpokenLine line) => context.Database.Read(
        "SELECT coalesce(max(no), 0) FROM chat WHERE main = $1 AND channel = $2 AND text = $3 AND sent_at < $4",
        row => row.GetInt32(0), context.MainServer, channel.Name, line.Text, line.Time.ToStringTime())[0];

    /// <summary>Stores what the others have said since the last line.</summary>
    static void Listen(RequestContext context, ChatChannel channel)
    {
        DateTime now = context.Now;
        DateTime from = new[] { Last(context, channel).Time, channel.OpenSince, now - channel.EveningPause * LinesAtFirst }.Max();
        foreach (SpokenLine line in Conversations.GetLines(context, channel, from, now).Concat(PlayerReactions.GetLines(context, channel, from, now)).OrderBy(line => line.Time))
            Keep(context, channel, line);
    }

    static int Keep(RequestContext context, ChatChannel channel, SpokenLine line)
    {
        int no = Math.Max((int)((line.Time - start).TotalSeconds / SecondsPerNumber) * 2, Last(context, channel).No + 1);
        context.Database.Execute("INSERT INTO chat VALUES ($1, $2, $3, $4, $5, $6)", context.MainServer, channel.Name, no, line.UserNo, line.Text, line.Time.ToStringTime());
        context.Database.Execute("DELETE FROM chat WHERE main = $1 AND channel = $2 AND no <= (SELECT no FROM chat WHERE main = $1 AND channel = $2 ORDER BY no DESC LIMIT 1 OFFSET $3)",
            context.MainServer, channel.Name, LinesKept);
        return no;
    }

    static (int No, DateTime Time) Last(RequestContext context, ChatChannel channel) =>
        context.Database.Read("SELECT no, sent_at FROM chat WHERE main = $1 AND channel = $2 ORDER BY no DESC LIMIT 1",
            row => (row.GetInt32(0), row.GetString(1).ToDateTime()), context.MainServer, channel.Name).FirstOrDefault();

    static ChatInfo Line(RequestContext context, int no, int userNo, string text, string sent)
    {
        (string name, int portrait, int place) = context.Citizens.Find(userNo) is { } citizen
            ? (citizen.Nickname, citizen.Portrait, new CitizenProfile(context, citizen).SeasonRank)
            : Saves.GetPlayer(context, userNo) is var player && userNo == context.Account.UserNo
                ? (player.nickName, player.portraitIndex, context.GetRanking(ePvPType.Season).PlayerRank)
                : (player.nickName, player.portraitIndex, CommonDefinition.NOT_RANKED);    // another account on this machine
        return new()
        {
            mainServer = context.MainServer,
            chatNo = no,
            userNo = userNo,
            userNickname = name,
            portraitIndex = portrait,
            ranking = place == CommonDefinition.NOT_RANKED ? 0 : place,    // beside a name stands the place in the running season, or nothing
            message = text.Replace("<br>", "\r\n"),
            date = sent,
        };
    }
}
