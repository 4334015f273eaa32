/*
 * Checks what people say in the public channels and in guilds, and how they answer the player. Two
 * tests examine the phrasebooks directly: whether each is complete, and which occasion a sentence
 * is matched with. The others start a game through AtHome, set its clock by hand, send requests as
 * the player and read the chat afterwards. To tell new lines from old ones, they usually note the
 * last chatNo before they act and ask for what follows it. So the order is: look, act, move the
 * clock, look again.
 */
using System.Text.RegularExpressions;

namespace Vellicor.LocalServer.Tests;

/// <summary>Other people's talk, in all languages.</summary>
public class TalkTests
{
    /// <summary>
    /// One channel for each phrasebook, named after the first of its countries. These names become
    /// dictionary keys later, so no two books may begin with the same country.
    /// </summary>
    static readonly string[] busyChannels = [.. Phrasebook.All.Select(book => book.Countries[0])];

    /// <summary>Feasts, which each language has of its own, and words that are answered.</summary>
    static readonly Regex ownOccasion = new(@"^\d\d-\d\d$|^(polite|about|plea|question) ");

    /// <summary>
    /// An occasion that one book has must have words in all the others, unless ownOccasion matches
    /// it. A new common occasion therefore has to be added to all languages together.
    /// </summary>
    [Fact]
    public void Every_language_has_words_for_every_occasion()
    {
        string[] voices = ["new", "old", "fan", "dry", "wit", "kind", "guest", "who"];
        // The common occasions are collected from all books, so no list has to be kept here. An
        // occasion named like "12-24", or one that begins with "plea ", is left out, as a language
        // may have it alone.
        string[] occasions = [.. Phrasebook.All.SelectMany(book => book.Occasions).Distinct().Where(occasion => !ownOccasion.IsMatch(occasion))];
        // One value of the enum has no phrasebook. A further language without a book makes this
        // fail.
        Assert.Equal(Enum.GetNames<eSupportLanguage>().Length - 1, Phrasebook.All.Count);
        foreach (Phrasebook book in Phrasebook.All)
        {
            Assert.All(occasions, occasion => Assert.NotEmpty(book[occasion]));
            // The texts of a whole book are put in one row, so the same sentence under two
            // different occasions is also found.
            string[] texts = [.. book.Occasions.SelectMany(occasion => book[occasion]).SelectMany(scene => scene).Select(cue => cue.Text)];
            // Distinct keeps the first of equal texts and their order, so the two rows differ as
            // soon as one text occurs twice.
            Assert.Equal(texts, texts.Distinct());
            foreach (string occasion in book.Occasions)
                foreach (DialogueLine cue in book[occasion].SelectMany(scene => scene))
                {
                    Assert.Contains(cue.Character, voices);
                    // Takes the places named in braces and removes those allowed for the occasion;
                    // nothing may be left. In "guild", "{stage}" is allowed, but "{name}" would
                    // remain and fail. PlacesOf takes the first case that fits, so the order of
                    // its cases matters.
                    Assert.Empty(Regex.Matches(cue.Text, @"\{\w*\}").Select(place => place.Value).Except(PlacesOf(occasion)));
                }
        }
    }

    /// <summary>"Hi, how's everyone?" wants no answer but a greeting.</summary>
    [Theory]
    [InlineData("CN", "你好！", "公会在哪？", "大家好，最近怎么样？")]
    [InlineData("DE", "Hallo zusammen,", "wie komme ich in eine Gilde?", "Hallo, alles gut bei euch?")]
    [InlineData("DK", "Hej!", "Hvor er mit laug?", "Hej allesammen, hvordan går det?")]
    [InlineData("EN", "Hi,", "how do I join a guild?", "Hi, how's everyone?")]
    [InlineData("ES", "¡Hola!", "¿Dónde está el gremio?", "Hola, ¿qué tal?")]
    [InlineData("FR", "Bonjour,", "où est la guilde ?", "Salut, tout va bien ?")]
    [InlineData("ID", "Halo,", "guild di mana?", "Selamat malam, apa kabar?")]
    [InlineData("IT", "Ciao,", "dov'è la gilda?", "Ciao a tutti, come va?")]
    [InlineData("JP", "こんばんは、", "ギルドはどこですか？", "みなさん、こんにちは。元気ですか？")]
    [InlineData("KR", "안녕하세요,", "길드는 어디 있나요?", "안녕하세요?")]
    [InlineData("NL", "Hoi,", "waar is het gilde?", "Hallo allemaal, hoe gaat het?")]
    [InlineData("NO", "Hei,", "hvor er lauget?", "Hei alle sammen, hvordan går det?")]
    [InlineData("PL", "Cześć,", "gdzie jest gildia?", "Hej, co słychać?")]
    [InlineData("BR", "Oi,", "onde fica a guilda?", "E aí, tudo bem?")]
    [InlineData("RU", "Привет,", "где гильдия?", "Всем привет, как дела?")]
    [InlineData("SE", "Hej,", "var är gillet?", "Tjena, läget?")]
    [InlineData("TH", "สวัสดีครับ", "กิลด์อยู่ที่ไหน?", "สวัสดีค่ะ สบายดีไหม?")]
    [InlineData("TR", "Selam,", "lonca nerede?", "Merhaba, naber?")]
    [InlineData("VN", "Chào mọi người,", "bang hội ở đâu?", "Chào cả nhà, khỏe không?")]
    public void Whoever_says_hello_and_asks_is_answered(string country, string hello, string question, string smallTalk)
    {
        Phrasebook book = Phrasebook.GetForCountry(country);
        string? greeting = book.FindOccasion(hello), answer = book.FindOccasion(question);
        Assert.Equal(("polite", "about", answer, greeting), (greeting!.Split(' ')[0], answer!.Split(' ')[0], book.FindOccasion($"{hello} {question}"), book.FindOccasion(smallTalk)));
    }

    /// <summary>What can be named there.</summary>
    static string[] PlacesOf(string occasion) => occasion switch
    {
        "any" or "strangers" or "Sunday" => ["{stage}", "{first}"],
        "guild" => ["{stage}"],
        _ when Regex.IsMatch(occasion, "^(polite|about|plea|question) ") => ["{name}"],
        _ when Regex.IsMatch(occasion, "stage|item|luck|boss") => ["{name}", "{number}"],
        _ when Regex.IsMatch(occasion, "^(your|rebirth|guild (won|lost|gift|squad))") => ["{name}"],
        _ => [],
    };

    /// <summary>A whole day in the channel that the game opens for each language.</summary>
    [Fact]
    public async Task Nobody_reads_the_same_line_twice_within_hours()
    {
        const int hours = 24;
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        home.Time.Now = new(2026, 3, 12, 16, 0, 0, TimeSpan.Zero);
        // The lines of each channel are gathered over all the hours, because the pauses between
        // equal lines can be longer than the time between two looks.
        var heard = busyChannels.ToDictionary(channel => channel, _ => new List<ChatInfo>());
        for (int hour = 0; hour < hours; hour++)
        {
            home.Time.Now += TimeSpan.FromHours(1);
            // Each channel goes on from its own last number, or from 0 while it has no lines. If
            // lines were fetched twice, they would count as repetitions with no pause between
            // them.
            foreach (var (channel, lines) in heard)
                lines.AddRange(await Listen(home, channel, lines.LastOrDefault()?.chatNo ?? 0));
        }
        foreach (var (channel, lines) in heard)
        {
            // A line heard once has no pauses and passes. One heard at 17:00 and again at 20:00
            // fails.
            Assert.All(lines.GroupBy(line => line.message), same => Assert.True(Pauses(same).All(pause => pause > TimeSpan.FromHours(4)), $"{channel}: {same.Key}"));
            ChatInfo[] evening = [.. lines.Where(line => line.date!.ToDateTime().Hour >= 18)];
            Assert.True(evening.Length is >= 40 and <= 100, $"{evening.Length} lines in an evening on {channel}: do people live where its language is spoken?");
            // Only one date is looked at here, because the gap between the evenings of two days
            // would count as a long silence.
            Assert.All(Pauses(evening.Where(line => line.date!.ToDateTime().Day == 12)), pause => Assert.True(pause < TimeSpan.FromHours(1)));
            // At least eight people talk, and on average each says two lines or more: with 60
            // lines there may be 8 to 30 speakers.
            Assert.InRange(evening.Select(line => line.userNo).Distinct().Count(), 8, evening.Length / 2);
        }
    }

    /// <summary>
    /// The times between neighbouring lines, which must come in order of time. Lines at 18:00,
    /// 18:20 and 19:00 give 20 and 40 minutes; a single line or none gives no pauses.
    /// </summary>
    static IEnumerable<TimeSpan> Pauses(IEnumerable<ChatInfo> lines)
    {
        DateTime[] times = [.. lines.Select(line => line.date!.ToDateTime())];
        return times.Zip(times.Skip(1), (one, next) => next - one);
    }

    /// <summary>Two worlds from one seed: in one the game runs all evening, in the other it is started again and again.</summary>
    [Fact]
    public async Task The_talk_is_the_same_however_often_one_looks()
    {
        string steady = Directory.CreateTempSubdirectory("vellicor").FullName, restless = Directory.CreateTempSubdirectory("vellicor").FullName;
        // The world is created and closed again before its files are copied, so both folders start
        // from the same state.
        await using (await AtHome.StartWithPlayerAsync(record: 500, steady)) { }
        foreach (string file in Directory.GetFiles(steady))
            File.Copy(file, Path.Combine(restless, Path.GetFileName(file)));
        DateTimeOffset evening = new(2026, 3, 12, 19, 0, 0, TimeSpan.Zero);
        string[] once;
        await using (AtHome home = await AtHome.StartAsync(steady))
        {
            home.Time.Now = evening.AddHours(1);
            once = [.. (await Listen(home, "KR")).Select(Text)];
        }
        List<string> often = [];
        int last = 0;
        // The steps are uneven: the looks come after 0, 7, 17, 25, 33, 41, 49 and 57 minutes.
        for (int minutes = 0; minutes <= 60; minutes += 7 + minutes % 4)
        {
            // The game is closed at the end of each pass, so the next look meets one that has just
            // been started from the same folder. Only the number in last is carried over, so chat
            // numbers must stay the same from one start to the next.
            await using AtHome home = await AtHome.StartAsync(restless);
            home.Time.Now = evening.AddMinutes(minutes);
            foreach (ChatInfo line in await Listen(home, "KR", last))
            {
                often.Add(Text(line));
                last = line.chatNo;
            }
        }
        Assert.InRange(once.Length, 20, 30);
        // The steady game is read at minute 60, the other for the last time at minute 57. Lines
        // from between are missing in often and are therefore left out of once. Comparing the last
        // ten makes it unimportant how far back each list reaches.
        Assert.Equal(often.TakeLast(10), once.Where(often.Contains).TakeLast(10));
        Directory.Delete(steady, recursive: true);
        Directory.Delete(restless, recursive: true);

        // Who leads the season is told as it is when one hears it.
        static string Text(ChatInfo line) => $"{line.date} {line.userNickname}: {Regex.Replace(line.message!, @"^\w+님이요", "")}";
    }

    /// <summary>Whoever greets is greeted, once; and what is great is noticed, once.</summary>
    [Fact]
    public async Task People_answer_the_player()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        const string hello = "Good evening!";
        string greeting = new SendChatMessageInfoClass { language = "EN", message = hello }.ToJson();
        // Not everybody says the name.
        Phrasebook book = Phrasebook.GetForCountry("EN");
        // These texts still have their places in braces. A greeting without a name is recognised
        // by its text, and one with the name by "Hero1" in the message.
        string[] greetings = [.. book[book.FindOccasion(hello)!].SelectMany(scene => scene).Select(cue => cue.Text)];
        string deed = new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = 600 }.ToJson();
        // Stage 620 comes so soon after 600 that nobody should remark on it.
        string usual = new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = 620 }.ToJson();
        Assert.Single(await WordsAfter(eServerAPIType.SendChatMessage, greeting));
        Assert.Empty(await WordsAfter(eServerAPIType.SendChatMessage, greeting));
        Assert.Contains("600", Assert.Single(await WordsAfter(eServerAPIType.SendEventInfo, deed)));
        // The same deed is reported again an hour later, and must still go unnoticed the second
        // time.
        home.Time.Now += TimeSpan.FromHours(1);
        Assert.Empty(await WordsAfter(eServerAPIType.SendEventInfo, deed));
        Assert.Empty(await WordsAfter(eServerAPIType.SendEventInfo, usual));

        // Returns what is said to the player within five minutes of a request; other talk is
        // filtered out. Each call moves the clock on, so the second greeting comes five minutes
        // after the first. The channel must already have a line, or Last throws.
        async Task<string[]> WordsAfter(eServerAPIType mode, string data)
        {
            int last = (await Listen(home, "EN")).Last().chatNo;
            await home.Get(mode, data);
            home.Time.Now += TimeSpan.FromMinutes(5);
            return [.. (await Listen(home, "EN", last)).Select(line => line.message!).Where(message => message.Contains("Hero1") || greetings.Contains(message))];
        }
    }

    /// <summary>In a guild they congratulate as soon as the player is a member, and not on what was before.</summary>
    [Fact]
    public async Task Nobody_in_a_new_guild_knows_what_was_before_it()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        await home.Get(eServerAPIType.SendEventInfo, new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = 600 }.ToJson());
        home.Time.Now += TimeSpan.FromMinutes(1);
        int guild = ((GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "")).guildList!.First(guild => !guild.guildManualJoin).no;
        await home.Get(eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guild }.ToJson());
        home.Time.Now += TimeSpan.FromMinutes(30);
        Assert.DoesNotContain("600", await Heard(), StringComparison.Ordinal);
        // The counterpart to the silence before: a deed done as a member is mentioned, so the
        // guild does congratulate.
        await home.Get(eServerAPIType.SendEventInfo, new RequestSendEventInfo { eventType = eEventType.StageClear, eventValue = 700 }.ToJson());
        home.Time.Now += TimeSpan.FromMinutes(30);
        Assert.Contains("700", await Heard(), StringComparison.Ordinal);

        // Reads the chat without a last number, so a mention of the old deed would be found even
        // if it came right after the player joined.
        async Task<string> Heard() => string.Join("\n",
            ((ChatListClass)await home.Get(eServerAPIType.RequestGuildChatList, new RequestGuildChatListClass { guildNo = guild }.ToJson())).chatList!.Select(line => line.message));
    }

    /// <summary>In English there are four greetings, and some of those who say them may be out.</summary>
    [Fact]
    public async Task Whoever_greets_at_the_same_time_every_day_hears_other_words_than_the_day_before()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        home.Time.Now = new(2026, 3, 12, 20, 0, 0, TimeSpan.Zero);
        const string hello = "Good evening!";
        Phrasebook book = Phrasebook.GetForCountry("EN");
        // Here the name is filled in, so whole messages can be compared. Only the first cue of
        // each scene counts as the greeting.
        string[] greetings = [.. book[book.FindOccasion(hello)!].Select(scene => scene[0].Text.Replace("{name}", "Hero1"))];
        List<string> heard = [];
        for (int day = 0; day < 8; day++)
        {
            // Noted before the player greets, so that yesterday's answer isn't counted again.
            int last = (await Listen(home, "EN")).LastOrDefault()?.chatNo ?? 0;
            await home.Get(eServerAPIType.SendChatMessage, new SendChatMessageInfoClass { language = "EN", message = hello }.ToJson());
            home.Time.Now += TimeSpan.FromMinutes(5);
            heard.Add(Assert.Single((await Listen(home, "EN", last)).Select(line => line.message!), greetings.Contains));
            // Together with the five minutes above this makes a full day, so the next greeting
            // comes at the same time of day.
            home.Time.Now += TimeSpan.FromDays(1) - TimeSpan.FromMinutes(5);
        }
        // Only neighbouring days are compared. The words of the first day may return on the third.
        Assert.All(heard.Zip(heard.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    /// <summary>Whoever joins is welcome, too.</summary>
    [Fact]
    public async Task In_a_guild_somebody_is_always_awake()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        home.Time.Now = new(2026, 3, 12, 3, 0, 0, TimeSpan.Zero);
        int guild = ((GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "")).guildList!.First(guild => !guild.guildManualJoin).no;
        await home.Get(eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guild }.ToJson());
        int last = 0;
        // Each pass takes 5 and 55 minutes, so the 24 passes go once around the clock.
        for (int hour = 0; hour < 24; hour++)
        {
            home.Time.Now += TimeSpan.FromMinutes(5);
            ChatInfo[] lines = await Listen();
            // Number 1 is the player, whose own lines don't count. In the first pass the guild
            // reacts to his joining, later to his message at the end of the pass before.
            Assert.Contains(lines, line => line.userNo != 1 && line.date!.ToDateTime() > home.Time.Now.DateTime.AddMinutes(-5));
            GuildUserInfo[] members = ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).guildMemerList!;
            // Whoever writes must be a member and can't have been last seen before his own line.
            // Single throws if the writer isn't in the list.
            Assert.All(lines, line => Assert.True(members.Single(member => member.userNo == line.userNo).lastSaveTime!.ToDateTime() >= line.date!.ToDateTime()));
            home.Time.Now += TimeSpan.FromMinutes(55);
            // The number is moved on before the player writes, so the next look begins with his
            // message. If nothing new was said, the old number stays.
            last = (await Listen()).LastOrDefault()?.chatNo ?? last;
            await home.Get(eServerAPIType.RequestGuildChatSend, new RequestGuildChatSendClass { guildNo = guild, message = "안녕하세요, hello" }.ToJson());
        }

        async Task<ChatInfo[]> Listen() =>
            ((ChatListClass)await home.Get(eServerAPIType.RequestGuildChatList, new RequestGuildChatListClass { guildNo = guild, lastChatNo = last }.ToJson())).chatList ?? [];
    }

    /// <summary>
    /// Reads a channel's lines after the given number. A missing list becomes an empty one, so
    /// callers can go through the result without a check.
    /// </summary>
    static async Task<ChatInfo[]> Listen(AtHome home, string channel, int lastNo = 0) =>
        ((ChatListClass)await home.Get(eServerAPIType.RequestChatList, new RequestChatListClass { communityLang = channel, lastChatNo = lastNo }.ToJson())).chatList ?? [];
}
