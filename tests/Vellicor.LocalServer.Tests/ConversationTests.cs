namespace Vellicor.LocalServer.Tests;

/// <summary>The conversations of citizens, the simulated players, on one day, in the community and in a guild.</summary>
public class ConversationTests
{
    /// <summary>A day of conversations begins when most citizens sleep.</summary>
    static readonly DateTime startOfDay = new(2026, 3, 12, 4, 0, 0);

    [Fact]
    public async Task The_community_talks_most_in_the_evening_and_least_at_night()
    {
        await using GameWithServer game = await StartWithGuild();

        SpokenLine[] lines = GetLinesOfDay(game, GetCommunity(game));

        float inEvening = CountLinesPerHour(lines, fromHour: 18, toHour: 24);
        float atDay = CountLinesPerHour(lines, fromHour: 7, toHour: 18);
        float atNight = CountLinesPerHour(lines, fromHour: 0, toHour: 4);
        Assert.True(inEvening > 1.5f * atDay);
        Assert.True(atDay > 1.5f * atNight);
        Assert.True(atNight > 0f);
    }

    [Fact]
    public async Task The_members_of_a_guild_write_8_to_40_lines_a_day()
    {
        await using GameWithServer game = await StartWithGuild();

        SpokenLine[] lines = GetLinesOfDay(game, GetGuild(game));

        Assert.InRange(lines.Length, 8, 40);
    }

    [Fact]
    public async Task On_one_day_nobody_reads_the_same_line_twice_in_his_guild_and_the_community()
    {
        await using GameWithServer game = await StartWithGuild();

        IEnumerable<string> linesInGuild = GetLinesOfDay(game, GetGuild(game)).Select(line => line.Text);
        IEnumerable<string> linesInCommunity = GetLinesOfDay(game, GetCommunity(game)).Select(line => line.Text);

        Assert.Distinct(linesInGuild);
        Assert.Empty(linesInGuild.Intersect(linesInCommunity));
    }

    [Fact]
    public async Task Whoever_looks_in_the_middle_of_a_conversation_reads_the_rest_of_it_later()
    {
        await using GameWithServer game = await StartWithGuild();
        SpokenLine[] allLines = GetLinesOfDay(game, GetCommunity(game));
        DateTime middle = allLines[allLines.Length / 2].Time;

        SpokenLine[] linesUntilMiddle = GetLines(game, GetCommunity(game), startOfDay, middle);
        SpokenLine[] linesAfterMiddle = GetLines(game, GetCommunity(game), middle, startOfDay.AddDays(1));

        Assert.Equal(allLines, linesUntilMiddle.Concat(linesAfterMiddle));
    }

    [Fact]
    public async Task Each_line_of_a_conversation_is_answered_within_6_to_90_seconds()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        List<SpokenLine[]> conversations = HoldAllConversationsOfSmallTalk(game);

        IEnumerable<double> secondsUntilAnswer = conversations.SelectMany(GetSecondsBetweenLines);
        Assert.All(secondsUntilAnswer, seconds => Assert.InRange(seconds, 6.0, 90.0));
    }

    /// <summary>The phrasebook tells for each line who could say it: somebody new, for example, or somebody who seldom writes.</summary>
    [Theory]
    [InlineData("new")]
    [InlineData("guest")]
    public async Task In_the_chat_the_lines_of_beginners_are_spoken_by_weak_players(string role)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        Citizen[] speakers = FindSpeakersInEvening(game, role);

        Assert.All(speakers, speaker => Assert.True(IsOfWeakerHalf(speaker)));
    }

    [Fact]
    public async Task In_the_chat_the_lines_of_experienced_players_are_spoken_by_strong_players()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        Citizen[] speakers = FindSpeakersInEvening(game, role: "old");

        Assert.All(speakers, speaker => Assert.False(IsOfWeakerHalf(speaker)));
    }

    /// <summary>Starts a game in which the player has been in a guild for a day.</summary>
    static async Task<GameWithServer> StartWithGuild()
    {
        GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(startOfDay, TimeSpan.Zero);
        await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.GetGuild();
        return game;
    }

    static ChatChannel GetCommunity(GameWithServer game) => ChatChannel.ForCommunity(game.CreateContext(), "KR");

    static ChatChannel GetGuild(GameWithServer game)
    {
        RequestContext context = game.CreateContext().ForPlayer(GameWithServer.PlayerNo);
        return ChatChannel.ForGuild(context, context.FindGuild(GameWithServer.PlayerNo)!);
    }

    static SpokenLine[] GetLinesOfDay(GameWithServer game, ChatChannel channel) => GetLines(game, channel, startOfDay, startOfDay.AddDays(1));

    /// <summary>What is said in a channel later than the first time, and not later than the second one.</summary>
    static SpokenLine[] GetLines(GameWithServer game, ChatChannel channel, DateTime after, DateTime until)
    {
        RequestContext context = game.CreateContext().ForPlayer(GameWithServer.PlayerNo);
        SpokenLine[] lines = [.. Conversations.GetLines(context, channel, after, until).OrderBy(line => line.Time)];
        Assert.NotEmpty(lines);
        return lines;
    }

    static float CountLinesPerHour(SpokenLine[] lines, int fromHour, int toHour) =>
        lines.Count(line => line.Time.Hour >= fromHour && line.Time.Hour < toHour) / (float)(toHour - fromHour);

    static IEnumerable<double> GetSecondsBetweenLines(SpokenLine[] lines) =>
        lines.Zip(lines.Skip(1), (earlier, later) => (later.Time - earlier.Time).TotalSeconds);

    /// <summary>Whether a citizen is weaker than most others. They are numbered from the weakest to the strongest.</summary>
    static bool IsOfWeakerHalf(Citizen citizen) => citizen.Index < Citizens.Count / 2;

    /// <summary>Lets citizens hold each dialogue for which no special occasion is needed, in the evening.</summary>
    static List<SpokenLine[]> HoldAllConversationsOfSmallTalk(GameWithServer game)
    {
        RequestContext context = game.CreateContext();
        ChatChannel channel = GetCommunity(game);
        List<SpokenLine[]> conversations = [];
        foreach (IReadOnlyList<DialogueLine> dialogue in channel.Book["any"].Where(dialogue => dialogue.Count > 1))
        {
            SpokenLine[] lines = [.. Conversations.CreateSpokenLines(context, channel, startOfDay.AddHours(16), dialogue, new ChatTopic("any"))];
            Assert.Equal(dialogue.Count, lines.Length);
            conversations.Add(lines);
        }
        return conversations;
    }

    /// <summary>Those who would say the first line of a conversation at each hour of the evening, when enough citizens are online.</summary>
    static Citizen[] FindSpeakersInEvening(GameWithServer game, string role)
    {
        ChatChannel channel = GetCommunity(game);
        return [.. Enumerable.Range(18, 6).Select(hour => channel.FindSpeaker(role, startOfDay.Date.AddHours(hour), participants: [])!.Value)];
    }
}
