using System.Text.RegularExpressions;

namespace Vellicor.LocalServer.Tests;

/// <summary>What citizens say in the chats.</summary>
public class ChatTests
{
    [Fact]
    public async Task No_line_is_repeated_within_hours()
    {
        const int hours = 24, eveningHour = 18;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 12, 16, 0, 0, TimeSpan.Zero);
        // The game opens one channel for each language.
        Dictionary<string, List<ChatInfo>> linesByChannel = Phrasebook.All.ToDictionary(book => book.Countries[0], _ => new List<ChatInfo>());
        for (int hour = 0; hour < hours; hour++)
        {
            game.Clock.Now += TimeSpan.FromHours(1);
            foreach (var (channel, lines) in linesByChannel)
                lines.AddRange(await game.GetChat(channel, lines.LastOrDefault()?.chatNo ?? 0));
        }

        foreach (var (channel, lines) in linesByChannel)
        {
            Assert.All(lines.GroupBy(line => line.message),
                sameLines => Assert.True(GetPauses(sameLines).All(pause => pause > TimeSpan.FromHours(4)), $"{channel}: {sameLines.Key}"));
            ChatInfo[] evening = [.. lines.Where(line => line.date!.ToDateTime().Hour >= eveningHour)];
            Assert.True(evening.Length is >= 40 and <= 100, $"{evening.Length} lines in an evening on {channel}: do citizens live where its language is spoken?");
            Assert.All(GetPauses(evening.Where(line => line.date!.ToDateTime().Day == 12)), pause => Assert.True(pause < TimeSpan.FromHours(1)));
            Assert.InRange(evening.Select(line => line.userNo).Distinct().Count(), 8, evening.Length / 2);
        }
    }

    /// <summary>The times between lines that follow each other.</summary>
    static IEnumerable<TimeSpan> GetPauses(IEnumerable<ChatInfo> lines)
    {
        DateTime[] times = [.. lines.Select(line => line.date!.ToDateTime())];
        return times.Zip(times.Skip(1), (earlier, later) => later - earlier);
    }

    /// <summary>The same world is played twice. Once the player reads the chat after an hour, and once every few minutes, after a new start of the game.</summary>
    [Fact]
    public async Task The_chat_does_not_depend_on_how_often_it_is_read()
    {
        using TemporaryFolder firstWorld = new(), secondWorld = new();
        await using (await GameWithServer.StartWithPlayerAsync(highestStage: 500, firstWorld.Path)) { }
        foreach (string file in Directory.GetFiles(firstWorld.Path))
            File.Copy(file, Path.Combine(secondWorld.Path, Path.GetFileName(file)));
        DateTimeOffset evening = new(2026, 3, 12, 19, 0, 0, TimeSpan.Zero);

        string[] linesReadOnce;
        await using (GameWithServer game = await GameWithServer.StartAsync(firstWorld.Path))
        {
            game.Clock.Now = evening.AddHours(1);
            linesReadOnce = [.. (await game.GetChat("KR")).Select(GetText)];
        }
        List<ChatInfo> linesReadOften = [];
        for (int minutes = 0; minutes <= 60; minutes += 7 + minutes % 4)
        {
            await using GameWithServer game = await GameWithServer.StartAsync(secondWorld.Path);
            game.Clock.Now = evening.AddMinutes(minutes);
            linesReadOften.AddRange(await game.GetChat("KR", linesReadOften.LastOrDefault()?.chatNo ?? 0));
        }

        string[] textsReadOften = [.. linesReadOften.Select(GetText)];
        Assert.InRange(linesReadOnce.Length, 20, 30);
        Assert.Equal(textsReadOften.TakeLast(10), linesReadOnce.Where(textsReadOften.Contains).TakeLast(10));

        // A line can name the leader of the season. That is the one at the time of reading, so the name is left out.
        static string GetText(ChatInfo line) => $"{line.date} {line.userNickname}: {Regex.Replace(line.message!, @"^\w+님이요", "")}";
    }

    /// <summary>Citizens answer a greeting, and talk about a special stage. Neither happens again soon after.</summary>
    [Fact]
    public async Task Citizens_react_to_the_player()
    {
        const string greeting = "Good evening!";
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        Phrasebook book = Phrasebook.GetForCountry("EN");
        string[] answersToGreeting = [.. book[book.FindOccasion(greeting)!].SelectMany(dialogue => dialogue).Select(line => line.Text)];
        var greetingRequest = new SendChatMessageInfoClass { language = "EN", message = greeting };
        var specialStage = new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = 600 };
        var usualStage = new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = 620 };

        Assert.Single(await GetReactions(Api.SendChatMessage, greetingRequest));
        Assert.Empty(await GetReactions(Api.SendChatMessage, greetingRequest));
        Assert.Contains("600", Assert.Single(await GetReactions(Api.SendEventInfo, specialStage)));
        game.Clock.Now += TimeSpan.FromHours(1);
        Assert.Empty(await GetReactions(Api.SendEventInfo, specialStage));
        Assert.Empty(await GetReactions(Api.SendEventInfo, usualStage));

        async Task<string[]> GetReactions(Api mode, iJsonRecord request)
        {
            int lastNo = (await game.GetChat("EN"))[^1].chatNo;
            await game.Send(mode, request);
            game.Clock.Now += TimeSpan.FromMinutes(5);
            IEnumerable<string> messages = (await game.GetChat("EN", lastNo)).Select(line => line.message!);
            return [.. messages.Where(message => message.Contains("Hero1") || answersToGreeting.Contains(message))];
        }
    }

    /// <summary>Members congratulate the player, but only on what happens after the player has joined the guild.</summary>
    [Fact]
    public async Task Members_do_not_know_what_the_player_did_before_joining()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.Send(Api.SendEventInfo, new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = 600 });
        game.Clock.Now += TimeSpan.FromMinutes(1);
        int guildNo = await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromMinutes(30);
        Assert.DoesNotContain(await game.GetGuildChat(guildNo), line => line.message!.Contains("600", StringComparison.Ordinal));

        await game.Send(Api.SendEventInfo, new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = 700 });
        game.Clock.Now += TimeSpan.FromMinutes(30);
        Assert.Contains(await game.GetGuildChat(guildNo), line => line.message!.Contains("700", StringComparison.Ordinal));
    }

    /// <summary>The game shows this line while the chat is closed.</summary>
    [Fact]
    public async Task The_newest_line_comes_with_the_news_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromDays(1);
        ChatInfo newestLine = (await game.GetChat("KR"))[^1];
        CheckConnectClass news = await GetNews(lastChatNo: 0);
        Assert.Equal((newestLine.chatNo, newestLine.userNickname, newestLine.message), (news.lastChatNo, news.chatNickname, news.chatMessage));
        Assert.Null((await GetNews(newestLine.chatNo)).chatMessage);

        Task<CheckConnectClass> GetNews(int lastChatNo) =>
            game.Get<CheckConnectClass>(Api.CheckConnect, new RequestCheckConnectClass { userNo = 1, communityLang = "KR", lastChatNo = lastChatNo });
    }

    /// <summary>Lines show the rank of their writer in the season. Early on a Monday, one victory is enough for the first rank.</summary>
    [Fact]
    public async Task A_line_shows_the_rank_of_its_writer()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 9, 0, 59, 0, TimeSpan.Zero);
        Assert.Equal(0, await WriteAndGetRank());
        await game.WinMatch(ePvPType.Season);
        Assert.Equal(1, await WriteAndGetRank());

        async Task<int> WriteAndGetRank()
        {
            await game.Send(Api.SendChatMessage, new SendChatMessageInfoClass { language = "KR", message = "12" });
            return (await game.GetChat("KR")).Last(line => line.userNo == 1).ranking;
        }
    }

    [Fact]
    public async Task The_answer_to_a_greeting_changes_every_day()
    {
        const string greeting = "Good evening!";
        const int days = 8, minutes = 5;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 12, 20, 0, 0, TimeSpan.Zero);
        Phrasebook book = Phrasebook.GetForCountry("EN");
        string[] possibleAnswers = [.. book[book.FindOccasion(greeting)!].Select(dialogue => dialogue[0].Text.Replace("{name}", "Hero1"))];
        List<string> answers = [];
        for (int day = 0; day < days; day++)
        {
            int lastNo = (await game.GetChat("EN")).LastOrDefault()?.chatNo ?? 0;
            await game.Send(Api.SendChatMessage, new SendChatMessageInfoClass { language = "EN", message = greeting });
            game.Clock.Now += TimeSpan.FromMinutes(minutes);
            answers.Add(Assert.Single((await game.GetChat("EN", lastNo)).Select(line => line.message!), possibleAnswers.Contains));
            game.Clock.Now += TimeSpan.FromDays(1) - TimeSpan.FromMinutes(minutes);
        }
        Assert.All(answers.Zip(answers.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    /// <summary>The player joins a guild at night, and greets its members every hour of a day.</summary>
    [Fact]
    public async Task Somebody_in_a_guild_answers_at_any_hour()
    {
        const int answerMinutes = 5;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 12, 3, 0, 0, TimeSpan.Zero);
        int guildNo = await game.JoinOpenGuild();
        int lastNo = 0;
        for (int hour = 0; hour < 24; hour++)
        {
            game.Clock.Now += TimeSpan.FromMinutes(answerMinutes);
            ChatInfo[] lines = await game.GetGuildChat(guildNo, lastNo);
            DateTime timeOfGreeting = game.Clock.Now.DateTime.AddMinutes(-answerMinutes);
            Assert.Contains(lines, line => line.userNo != 1 && line.date!.ToDateTime() > timeOfGreeting);
            await CheckLastSeen(game, lines);

            game.Clock.Now += TimeSpan.FromMinutes(60 - answerMinutes);
            lastNo = (await game.GetGuildChat(guildNo, lastNo)).LastOrDefault()?.chatNo ?? lastNo;
            await game.Send(Api.RequestGuildChatSend, new RequestGuildChatSendClass { guildNo = guildNo, message = "안녕하세요, hello" });
        }
    }

    /// <summary>Nobody writes in the chat without having been seen at that time.</summary>
    static async Task CheckLastSeen(GameWithServer game, ChatInfo[] lines)
    {
        Dictionary<int, DateTime> lastSeen = (await game.GetGuildMembers()).ToDictionary(member => member.userNo, member => member.lastSaveTime!.ToDateTime());
        Assert.All(lines, line => Assert.True(lastSeen[line.userNo] >= line.date!.ToDateTime()));
    }
}
