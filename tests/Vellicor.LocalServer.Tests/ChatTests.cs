/*
 * Runs games against the local server under a clock that the tests move by hand, and checks the
 * chat lines that come back. The first tests only evaluate one shared day of chat, read when the
 * first of them asks for it, so they must not change its lines. The others start a game of their
 * own and mostly follow one pattern: note the number of the last line, do something as the player,
 * move the clock on, and read the lines after that number. Without the step of the clock there
 * would be no time in which citizens could answer.
 */
using System.Text.RegularExpressions;

namespace Vellicor.LocalServer.Tests;

/// <summary>What citizens, the simulated players, say in the chats, and how they answer the player.</summary>
public class ChatTests
{
    const string Greeting = "Good evening!";
    const string EnglishChat = "EN", KoreanChat = "KR";

    /// <summary>The time within which citizens answer the player.</summary>
    static readonly TimeSpan timeForAnswers = TimeSpan.FromMinutes(5);

    /// <summary>The chats of one day in all languages, by the country that names the channel. All tests share them, because it takes long to read them.</summary>
    static readonly Lazy<Task<Dictionary<string, ChatInfo[]>>> chatsOfDay = new(ReadChatsOfDay);

    [Fact]
    public async Task No_chat_line_is_repeated_within_four_hours()
    {
        foreach (var (language, lines) in await chatsOfDay.Value)
        {
            IEnumerable<string> repeatedLines = FindRepeatedLines(lines, within: TimeSpan.FromHours(4));

            Assert.True(!repeatedLines.Any(), $"{language}: {string.Join('\n', repeatedLines)}");
        }
    }

    [Fact]
    public async Task In_the_evening_somebody_writes_in_every_chat_at_least_once_an_hour()
    {
        foreach (var (language, lines) in await chatsOfDay.Value)
        {
            // Only gaps between two lines count as pauses. Max throws on an empty sequence, so an
            // evening with fewer than two lines fails here and not at the assertion.
            TimeSpan longestPause = GetPauses(GetEvening(lines)).Max();

            Assert.True(longestPause < TimeSpan.FromHours(1), $"{language}: nobody writes for {longestPause}. Do citizens live where this language is spoken?");
        }
    }

    /// <summary>The player can read all lines of an evening within some minutes.</summary>
    [Fact]
    public async Task An_evening_brings_40_to_100_lines_in_every_chat()
    {
        foreach (var (language, lines) in await chatsOfDay.Value)
        {
            int lineCount = GetEvening(lines).Length;

            Assert.True(lineCount is >= 40 and <= 100, $"{language}: {lineCount} lines. Do citizens live where this language is spoken?");
        }
    }

    [Fact]
    public async Task In_an_evening_many_people_talk_to_one_another_in_every_chat()
    {
        const int minWriters = 8, minLinesPerWriter = 2;

        foreach (var (language, lines) in await chatsOfDay.Value)
        {
            ChatInfo[] evening = GetEvening(lines);
            int writerCount = evening.Select(line => line.userNo).Distinct().Count();

            Assert.True(writerCount >= minWriters, $"{language}: only {writerCount} people");
            // This is an average: 20 writers need at least 40 lines, but one of them may write a
            // single line if others write more.
            Assert.True(evening.Length >= minLinesPerWriter * writerCount, $"{language}: {writerCount} people for {evening.Length} lines");
        }
    }

    /// <summary>The server calculates what citizens say only when the player looks. Here, the same evening is played twice.</summary>
    [Fact]
    public async Task The_chat_contains_the_same_lines_however_often_the_player_looks_into_it()
    {
        using TemporaryFolder world = await CreateWorld();
        using TemporaryFolder sameWorld = CopyWorld(world);

        // The frequent reader looks eight times and the other one only once, at 20 o'clock. Each
        // has a copy of the world, so the looks of one can't influence what the other reads.
        string[] linesOfFrequentReader = await ReadChatForAnHour(world, minutesBetweenLooks: 8);
        string[] linesOfRareReader = await ReadChatForAnHour(sameWorld, minutesBetweenLooks: 60);

        // Two empty chats would also be equal, so the comparison proves something only if lines
        // were read.
        Assert.NotEmpty(linesOfFrequentReader);
        Assert.Equal(linesOfFrequentReader, linesOfRareReader);
    }

    [Fact]
    public async Task Somebody_answers_when_the_player_greets_the_community()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        string[] answers = await GreetCommunity(game);

        // Single fails on two answers as well as on none, so citizens must not answer in chorus
        // either.
        Assert.Single(answers);
    }

    [Fact]
    public async Task Nobody_answers_a_second_greeting_right_after_the_first_one()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await GreetCommunity(game);

        // The first call has already moved the clock on by five minutes, so this greeting follows
        // the first one after that time. The first answer doesn't count here, because only lines
        // after a newly noted number are read.
        string[] answers = await GreetCommunity(game);

        Assert.Empty(answers);
    }

    [Fact]
    public async Task A_daily_greeting_gets_another_answer_than_on_the_day_before()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        List<string> answers = [];

        // Each greeting leaves the clock at five past 20, so the loop relies on WaitForHour moving
        // on to the next evening.
        for (int day = 0; day < 8; day++)
        {
            game.Clock.WaitForHour(20);
            answers.Add(Assert.Single(await GreetCommunity(game)));
        }

        // Pairs each answer with the next one, which makes seven pairs from eight days. An answer
        // may return after two days, but not on the following day.
        Assert.DoesNotContain(answers.Zip(answers.Skip(1)), neighbours => neighbours.First == neighbours.Second);
    }

    [Theory]
    [InlineData(600, true)]
    [InlineData(620, false)]
    public async Task The_community_only_talks_about_the_player_when_he_clears_a_round_stage_such_as_600(int stage, bool isTalkedAbout)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        string[] linesAboutPlayer = await ClearStageAndReadAboutPlayer(game, stage);

        // Looks for the number of the stage and not just for the player's name. With 620, a line
        // that names him for another reason doesn't break the test.
        Assert.Equal(isTalkedAbout, linesAboutPlayer.Any(line => line.Contains($"{stage}")));
    }

    /// <summary>After a rebirth, the player clears the same stages again.</summary>
    [Fact]
    public async Task The_community_talks_only_once_about_the_same_stage_of_the_player()
    {
        const int roundStage = 600;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        // These lines are dropped. The call only makes the stage known, so that the second report
        // is a repetition.
        await ClearStageAndReadAboutPlayer(game, roundStage);
        game.Clock.Now += TimeSpan.FromHours(1);

        string[] linesAboutPlayer = await ClearStageAndReadAboutPlayer(game, roundStage);

        // Only lines from the five minutes after the second report are checked, so late remarks on
        // the first one within the hour between them don't matter.
        Assert.Empty(linesAboutPlayer);
    }

    [Fact]
    public async Task The_members_of_a_guild_congratulate_the_player_only_on_what_he_does_after_joining()
    {
        const int stageBeforeJoining = 600, stageAsMember = 700;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        // The order matters: this stage must be reported before the player joins, and the minute
        // that follows keeps the two events apart in time.
        await game.ReportClearedStage(stageBeforeJoining);
        game.Clock.Now += TimeSpan.FromMinutes(1);
        int guild = await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromMinutes(30);
        ChatInfo[] linesAfterJoining = await game.GetGuildChat(guild);
        await game.ReportClearedStage(stageAsMember);
        game.Clock.Now += TimeSpan.FromMinutes(30);
        // No last line number is passed, so lines from before the second stage can be among these.
        // That does no harm, because the assertion looks for 700, which wasn't reported until
        // then.
        ChatInfo[] linesAfterNextStage = await game.GetGuildChat(guild);

        Assert.DoesNotContain(linesAfterJoining, line => line.message!.Contains($"{stageBeforeJoining}"));
        Assert.Contains(linesAfterNextStage, line => line.message!.Contains($"{stageAsMember}"));
    }

    /// <summary>The main screen shows this line while the chat is closed. The game asks for news every few seconds.</summary>
    [Fact]
    public async Task The_news_for_the_main_screen_contain_the_newest_chat_line_but_only_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromDays(1);
        // The clock stands still from here on, so this line is still the newest one when the news
        // are requested. The index from the end relies on lines in ascending order.
        ChatInfo newestLine = (await game.GetChat(KoreanChat))[^1];

        CheckConnectClass news = await GetNews(game, lastKnownLine: 0);
        // Hands back the number from the first news, as a client does that has shown the line. The
        // missing message then shows that the server takes this number into account.
        CheckConnectClass nextNews = await GetNews(game, lastKnownLine: news.lastChatNo);

        Assert.Equal(newestLine.message, news.chatMessage);
        Assert.Equal(newestLine.userNickname, news.chatNickname);
        Assert.Null(nextNews.chatMessage);
    }

    /// <summary>One victory is enough for the first rank as long as the season is young.</summary>
    [Fact]
    public async Task A_chat_line_shows_the_rank_that_its_writer_has_in_the_season()
    {
        const int noRank = 0;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.BeginNextSeason();
        game.Clock.Now += TimeSpan.FromMinutes(30);

        // The rank is read from a line that the player writes himself, so he has to write anew
        // after the victory to show the new rank.
        int rankBeforeVictory = await WriteLineAndReadRank(game);
        await game.WinMatch(ePvPType.Season);
        int rankAfterVictory = await WriteLineAndReadRank(game);

        Assert.Equal(noRank, rankBeforeVictory);
        Assert.Equal(1, rankAfterVictory);
    }

    [Fact]
    public async Task Even_at_night_somebody_welcomes_the_player_to_his_new_guild()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.WaitForHour(3);
        // Taken before joining, so that only a line with a later time can count as a welcome. The
        // player writes nothing himself in this test.
        DateTime timeOfJoining = game.Clock.Now.DateTime;

        int guild = await game.JoinOpenGuild();
        game.Clock.Now += timeForAnswers;

        Assert.Contains(await game.GetGuildChat(guild), line => line.date!.ToDateTime() > timeOfJoining);
    }

    [Fact]
    public async Task Somebody_answers_when_the_player_greets_his_guild_whatever_hour_it_is()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int guild = await game.JoinOpenGuild();
        // Collects the silent hours instead of failing at the first one, so that a failure shows
        // the whole list of them.
        List<int> hoursWithoutAnswer = [];

        for (int hour = 0; hour < 24; hour++)
        {
            game.Clock.WaitForHour(hour);
            ChatInfo[] answers = await GreetGuild(game, guild);
            if (answers.Length == 0)
                hoursWithoutAnswer.Add(hour);
        }

        Assert.Empty(hoursWithoutAnswer);
    }

    /// <summary>The list of members tells when each of them was last online.</summary>
    [Fact]
    public async Task Whoever_writes_in_the_guilds_chat_is_online()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int guild = await game.JoinOpenGuild();

        for (int hour = 0; hour < 24; hour++)
        {
            game.Clock.WaitForHour(hour);
            ChatInfo[] answers = await GreetGuild(game, guild);
            // Must be read after the answers. A list from before the greeting could not contain
            // the times at which the members wrote.
            GuildUserInfo[] members = await game.GetGuildMembers();

            Assert.All(answers, answer => Assert.True(GetLastTimeOnline(members, answer.userNo) >= answer.date!.ToDateTime()));
        }
    }

    /// <summary>Reads all chats every hour, from the afternoon of a day to that of the next.</summary>
    static async Task<Dictionary<string, ChatInfo[]>> ReadChatsOfDay()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        // A day from 16 to 16 o'clock contains exactly one evening in one piece. If it began at 20
        // o'clock, GetEvening would join the ends of two evenings, with a long false pause between
        // them.
        game.Clock.WaitForHour(16);
        DateTime start = game.Clock.Now.DateTime;
        // The game opens one channel for each language.
        Dictionary<string, List<ChatInfo>> linesByChannel = Phrasebook.All.ToDictionary(book => book.Countries[0], _ => new List<ChatInfo>());
        // Each look asks only for lines after the last known number, or after 0 while a channel is
        // still empty, so no line is collected twice.
        for (int hour = 0; hour < 24; hour++)
        {
            game.Clock.Now += TimeSpan.FromHours(1);
            foreach (var (channel, lines) in linesByChannel)
                lines.AddRange(await game.GetChat(channel, lines.LastOrDefault()?.chatNo ?? 0));
        }
        // The first look, at 17 o'clock, can also bring lines from before the start. They are
        // dropped here, so that exactly 24 hours remain.
        return linesByChannel.ToDictionary(chat => chat.Key, chat => chat.Value.Where(line => line.date!.ToDateTime() >= start).ToArray());
    }

    /// <summary>The lines of a day that were written between 18 o'clock and midnight.</summary>
    static ChatInfo[] GetEvening(ChatInfo[] lines) => [.. lines.Where(line => line.date!.ToDateTime().Hour >= 18)];

    /// <summary>
    /// Groups equal texts and measures the pauses within each group, which requires lines in the
    /// order of time. A text at 18:00 and 20:00 is reported for a limit of four hours, but one at
    /// 18:00 and 22:00 is not, because the pause must be shorter than the limit. A text that occurs
    /// once has no pause.
    /// </summary>
    static IEnumerable<string> FindRepeatedLines(ChatInfo[] lines, TimeSpan within) =>
        lines.GroupBy(line => line.message!).Where(sameLines => GetPauses(sameLines).Any(pause => pause < within)).Select(sameLines => sameLines.Key);

    /// <summary>The times between lines that follow each other.</summary>
    static IEnumerable<TimeSpan> GetPauses(IEnumerable<ChatInfo> lines)
    {
        DateTime[] times = [.. lines.Select(line => line.date!.ToDateTime())];
        // Gives one pause fewer than there are lines: 18:00, 18:10 and 18:40 become 10 and 30
        // minutes. No line or a single one gives no pause.
        return times.Zip(times.Skip(1), (earlier, later) => later - earlier);
    }

    static async Task<TemporaryFolder> CreateWorld()
    {
        var folder = new TemporaryFolder();
        // The game ends as soon as it has started. Only its folder is needed, and the server must
        // be closed before the files are copied. The caller owns the folder and disposes of it.
        await using (await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path)) { }
        return folder;
    }

    /// <summary>
    /// Copies only the files directly in the folder, not those in subfolders. The caller has to
    /// dispose of the copy.
    /// </summary>
    static TemporaryFolder CopyWorld(TemporaryFolder world)
    {
        var copy = new TemporaryFolder();
        foreach (string file in Directory.GetFiles(world.Path))
            File.Copy(file, Path.Combine(copy.Path, Path.GetFileName(file)));
        return copy;
    }

    /// <summary>Looks into the chat several times between 19 and 20 o'clock, and starts the game anew each time.</summary>
    /// <returns>The newest ten lines that the player has read, with their times and writers.</returns>
    static async Task<string[]> ReadChatForAnHour(TemporaryFolder world, int minutesBetweenLooks)
    {
        List<ChatInfo> lines = [];
        // With 8 minutes between looks, minutesLeft runs through 52, 44 and so on to 4 and then
        // -4, which gives looks at 19:08, 19:16 up to 19:56 and 20:00. With 60 it is 0 once. Both
        // readers thus end at the same time.
        for (int minutesLeft = 60 - minutesBetweenLooks; minutesLeft > -minutesBetweenLooks; minutesLeft -= minutesBetweenLooks)
        {
            await using GameWithServer game = await GameWithServer.StartAsync(world.Path);
            game.Clock.WaitForHour(20);
            // Max turns the last negative value into 0. Otherwise the frequent reader would look
            // at 20:04 and see lines that the other one can't know.
            game.Clock.Now -= TimeSpan.FromMinutes(Math.Max(0, minutesLeft));
            lines.AddRange(await game.GetChat(KoreanChat, lines.LastOrDefault()?.chatNo ?? 0));
        }
        return [.. lines.Select(Describe).TakeLast(10)];

        // A line can name the leader of the season. That is the one at the time of reading, so the name is left out.
        static string Describe(ChatInfo line) => $"{line.date} {line.userNickname}: {Regex.Replace(line.message!, @"^\w+님이요", "")}";
    }

    /// <summary>Greets the community, and returns the answers of the next five minutes.</summary>
    static async Task<string[]> GreetCommunity(GameWithServer game)
    {
        Phrasebook book = Phrasebook.GetForCountry(EnglishChat);
        // Gathers the lines from the dialogues that the phrasebook offers for this greeting. The
        // player's name is filled in as the chat shows it, because whole lines are compared and
        // one with the placeholder would never match.
        string[] possibleAnswers = [.. book[book.FindOccasion(Greeting)!].SelectMany(dialogue => dialogue).Select(line => line.Text.Replace("{name}", "Hero1"))];
        string[] lines = await ReadChatAfter(game, () => game.WriteInChat(Greeting, EnglishChat));
        // Citizens may also chat about other things in these minutes, so only lines from the
        // phrasebook's dialogues count as answers.
        return [.. lines.Where(possibleAnswers.Contains)];
    }

    /// <summary>Tells the server about a cleared stage, and returns the lines of the next five minutes that name the player.</summary>
    static async Task<string[]> ClearStageAndReadAboutPlayer(GameWithServer game, int stage)
    {
        string[] lines = await ReadChatAfter(game, () => game.ReportClearedStage(stage));
        return [.. lines.Where(line => line.Contains("Hero1"))];
    }

    static async Task<string[]> ReadChatAfter(GameWithServer game, Func<Task> deed)
    {
        // Must be read before the deed, so that the result holds what was written from then on,
        // including a line that the deed itself writes. The chat must not be empty, or the index
        // fails.
        int lastNo = (await game.GetChat(EnglishChat))[^1].chatNo;
        await deed();
        game.Clock.Now += timeForAnswers;
        return [.. (await game.GetChat(EnglishChat, lastNo)).Select(line => line.message!)];
    }

    /// <summary>Greets the guild, and returns what its members say in the next five minutes.</summary>
    static async Task<ChatInfo[]> GreetGuild(GameWithServer game, int guildNo)
    {
        // Unlike the community's chat, this one may still be empty, and then 0 stands for no known
        // line.
        int lastNo = (await game.GetGuildChat(guildNo)).LastOrDefault()?.chatNo ?? 0;
        await game.WriteInGuildChat(guildNo, "안녕하세요, hello");
        game.Clock.Now += timeForAnswers;
        // The player's own greeting comes after lastNo too. Without this filter, there would seem
        // to be an answer even if nobody reacted.
        return [.. (await game.GetGuildChat(guildNo, lastNo)).Where(line => line.userNo != GameWithServer.PlayerNo)];
    }

    /// <summary>
    /// Single also demands that the writer is on the list exactly once, so a line by somebody
    /// outside the guild fails the test.
    /// </summary>
    static DateTime GetLastTimeOnline(GuildUserInfo[] members, int userNo) => members.Single(member => member.userNo == userNo).lastSaveTime!.ToDateTime();

    static Task<CheckConnectClass> GetNews(GameWithServer game, int lastKnownLine) => game.Get<CheckConnectClass>(
        Api.CheckConnect, new RequestCheckConnectClass { userNo = GameWithServer.PlayerNo, communityLang = KoreanChat, lastChatNo = lastKnownLine });

    static async Task<int> WriteLineAndReadRank(GameWithServer game)
    {
        await game.WriteInChat("12", KoreanChat);
        // Takes the player's newest line, even if citizens have written after him. The clock
        // needn't move, because the rank is part of the line.
        return (await game.GetChat(KoreanChat)).Last(line => line.userNo == GameWithServer.PlayerNo).ranking;
    }
}
