namespace Vellicor.LocalServer;

/// <summary>
/// The lines of all chat channels. What simulated players have said is calculated when the player reads a channel, and stored like the player's own lines: the
/// members of a guild change, but old lines should stay as they were.
/// </summary>
static class ChatLog
{
    /// <summary>How many lines the game gets at once. A player who opens a channel for the first time reads this many.</summary>
    const int MaxLinesPerResponse = 30;

    /// <summary>The largest number of lines that are stored for each channel.</summary>
    const int MaxStoredLines = 200;

    const int MaxTextLength = 500;

    /// <summary>The numbers of chat lines grow with the time since this day, so that later lines have higher numbers.</summary>
    static readonly DateTime firstDay = new(2025, 1, 1);

    /// <summary>
    /// Chat lines are numbered. Each time this many seconds have passed, the lowest number that a new line can get rises by <see cref="NumbersPerInterval"/>.
    /// </summary>
    const int SecondsPerInterval = 15;
    const int NumbersPerInterval = 2;

    /// <summary>The newest lines whose numbers are higher than the given one, in the order of time.</summary>
    public static List<ChatInfo> GetLinesAfter(RequestContext context, ChatChannel channel, int lastNo)
    {
        StoreNewLinesOfCitizens(context, channel);
        List<ChatInfo> lines = context.Database.Read(
            "SELECT no, user_no, text, sent_at FROM chat WHERE main = $1 AND channel = $2 AND no > $3 ORDER BY no DESC LIMIT $4",
            row => CreateChatInfo(context, row.GetInt32(0), row.GetInt32(1), row.GetString(2), row.GetString(3)),
            context.MainServer, channel.Name, lastNo, MaxLinesPerResponse);
        lines.Reverse();
        return lines;
    }

    /// <summary>Stores a line that the player has written.</summary>
    /// <returns>The number of the line.</returns>
    /// <exception cref="Refusal">The text is empty or too long.</exception>
    public static int AddPlayerLine(RequestContext context, ChatChannel channel, string text)
    {
        if (text.Length is 0 or > MaxTextLength)
            throw new Refusal("A line has 1 to 500 letters.");
        StoreNewLinesOfCitizens(context, channel);
        return Store(context, channel, new SpokenLine(context.Now, context.Account.UserNo, text));
    }

    /// <summary>All stored lines that the player has written in a channel, the oldest first.</summary>
    public static List<(string Text, DateTime Time)> GetPlayerLines(RequestContext context, ChatChannel channel) => context.Database.Read(
        "SELECT text, sent_at FROM chat WHERE main = $1 AND channel = $2 AND user_no = $3 ORDER BY no",
        row => (row.GetString(0), row.GetString(1).ToDateTime()), context.MainServer, channel.Name, context.Account.UserNo);

    /// <summary>When a player last wrote something in any channel. Empty for never.</summary>
    public static string GetTimeOfLastLine(RequestContext context, int userNo) => context.Database.Read(
        "SELECT coalesce(max(sent_at), '') FROM chat WHERE main = $1 AND user_no = $2", row => row.GetString(0), context.MainServer, userNo)[0];

    /// <summary>The number of the newest earlier line with the same text, or 0 if there is none.</summary>
    public static int GetNumberOfEarlierLine(RequestContext context, ChatChannel channel, SpokenLine line) => context.Database.Read(
        "SELECT coalesce(max(no), 0) FROM chat WHERE main = $1 AND channel = $2 AND text = $3 AND sent_at < $4",
        row => row.GetInt32(0), context.MainServer, channel.Name, line.Text, line.Time.ToStringTime())[0];

    /// <summary>Calculates what simulated players have said since the last stored line, and stores it.</summary>
    static void StoreNewLinesOfCitizens(RequestContext context, ChatChannel channel)
    {
        DateTime now = context.Now;
        // An answer to the game contains at most MaxLinesPerResponse chat lines. Simulated players usually write that many within this time, so earlier lines
        // aren't calculated.
        TimeSpan usualTimeForMaxLines = channel.EveningPause * MaxLinesPerResponse;
        DateTime earliestNeededTime = now - usualTimeForMaxLines;
        DateTime newestStoredTime = GetNewestLine(context, channel).Time;
        DateTime after = new[] { newestStoredTime, channel.OpenSince, earliestNeededTime }.Max();
        IEnumerable<SpokenLine> lines = Conversations.GetLines(context, channel, after, now).Concat(PlayerReactions.GetLines(context, channel, after, now));
        foreach (SpokenLine line in lines.OrderBy(line => line.Time))
            Store(context, channel, line);
    }

    /// <summary>Stores a line, and deletes the oldest one if the channel has too many.</summary>
    /// <returns>The number of the line.</returns>
    static int Store(RequestContext context, ChatChannel channel, SpokenLine line)
    {
        int lineNo = ChooseNoAboveAllEarlierLines(context, channel, line.Time);
        context.Database.Execute("INSERT INTO chat VALUES ($1, $2, $3, $4, $5, $6)",
            context.MainServer, channel.Name, lineNo, line.UserNo, line.Text, line.Time.ToStringTime());
        DeleteSurplusLines(context, channel);
        return lineNo;
    }

    /// <summary>A number for a new line that is higher than those of all earlier lines, in this channel and in all others.</summary>
    static int ChooseNoAboveAllEarlierLines(RequestContext context, ChatChannel channel, DateTime time)
    {
        int noAboveOtherChannels = GetLowestNoAt(time);
        int noAboveThisChannel = GetNewestLine(context, channel).No + 1;
        return Math.Max(noAboveOtherChannels, noAboveThisChannel);
    }

    /// <summary>Each chat line has a number, and later lines have higher ones. Gets the lowest number for a line that is written at the given time.</summary>
    static int GetLowestNoAt(DateTime time)
    {
        int intervalIndex = (int)((time - firstDay).TotalSeconds / SecondsPerInterval);
        return intervalIndex * NumbersPerInterval;
    }

    /// <summary>Deletes all lines of a channel but the newest <see cref="MaxStoredLines"/>.</summary>
    static void DeleteSurplusLines(RequestContext context, ChatChannel channel) => context.Database.Execute(
        "DELETE FROM chat WHERE main = $1 AND channel = $2 AND no <= (SELECT no FROM chat WHERE main = $1 AND channel = $2 ORDER BY no DESC LIMIT 1 OFFSET $3)",
        context.MainServer, channel.Name, MaxStoredLines);

    /// <summary>The number and the time of the newest stored line. Without any, both have their default values.</summary>
    static (int No, DateTime Time) GetNewestLine(RequestContext context, ChatChannel channel) => context.Database.Read(
        "SELECT no, sent_at FROM chat WHERE main = $1 AND channel = $2 ORDER BY no DESC LIMIT 1",
        row => (row.GetInt32(0), row.GetString(1).ToDateTime()), context.MainServer, channel.Name).FirstOrDefault();

    /// <summary>A stored line as the game shows it, with the name, the portrait and the rank of its writer.</summary>
    static ChatInfo CreateChatInfo(RequestContext context, int no, int userNo, string text, string sentAt)
    {
        var chatLine = new ChatInfo
        {
            mainServer = context.MainServer,
            chatNo = no,
            userNo = userNo,
            message = text.Replace("<br>", "\r\n"),
            date = sentAt,
        };
        int rank;
        if (context.Citizens.Find(userNo) is { } citizen)
        {
            chatLine.userNickname = citizen.Nickname;
            chatLine.portraitIndex = citizen.Portrait;
            rank = new CitizenProfile(context, citizen).SeasonRank;
        }
        else
        {
            UserSaveDataOrgClass player = Saves.GetPlayer(context, userNo);
            chatLine.userNickname = player.nickName;
            chatLine.portraitIndex = player.portraitIndex;
            // The ranking only contains the player who sent the request, but no other accounts on this machine.
            bool isRequester = userNo == context.Account.UserNo;
            rank = isRequester ? context.GetRanking(ePvPType.Season).PlayerRank : CommonDefinition.NOT_RANKED;
        }
        // If the number is 0, the game shows no rank.
        chatLine.ranking = rank == CommonDefinition.NOT_RANKED ? 0 : rank;
        return chatLine;
    }
}
