namespace Vellicor.LocalServer.Tests;

/// <summary>The conversations of citizens on one day, in the community and in a guild.</summary>
public class ConversationTests
{
    static readonly DateTime startOfDay = new(2026, 3, 12, 4, 0, 0);

    [Fact]
    public async Task The_chats_of_a_day_fit_together()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(startOfDay, TimeSpan.Zero);
        await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.GetGuild();
        RequestContext context = game.CreateContext().ForPlayer(1);
        ChatChannel community = ChatChannel.ForCommunity(context, "KR"), guild = ChatChannel.ForGuild(context, context.FindGuild(1)!);
        SpokenLine[] communityLines = GetLines(community), guildLines = GetLines(guild);

        // Most is said in the evening, and hardly anything at night.
        Assert.InRange(communityLines.Count(line => line.Time.Hour >= 18), 40, 100);
        Assert.InRange(communityLines.Count(line => line.Time.Hour is >= 7 and < 18), 30, 90);
        Assert.InRange(communityLines.Count(line => line.Time.Hour < 4), 1, 15);
        Assert.InRange(guildLines.Length, 8, 40);

        // Nobody reads the same twice on a day.
        Assert.Distinct(guildLines.Select(line => line.Text));
        Assert.Empty(guildLines.Select(line => line.Text).Intersect(communityLines.Select(line => line.Text)));

        SpokenLine[] GetLines(ChatChannel channel)
        {
            SpokenLine[] lines = [.. Conversations.GetLines(context, channel, startOfDay, startOfDay.AddDays(1))];
            DateTime readingTime = lines[lines.Length / 2].Time;
            SpokenLine[] linesReadBefore = [.. Conversations.GetLines(context, channel, startOfDay, readingTime)];
            SpokenLine[] linesReadLater = [.. Conversations.GetLines(context, channel, readingTime, startOfDay.AddDays(1))];
            Assert.All(linesReadBefore, line => Assert.True(line.Time <= readingTime));
            Assert.Equal(lines.OrderBy(line => line.Time), linesReadBefore.Concat(linesReadLater).OrderBy(line => line.Time));
            return lines;
        }
    }

    [Fact]
    public async Task Answers_come_within_one_and_a_half_minutes()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        RequestContext context = game.CreateContext();
        ChatChannel channel = ChatChannel.ForCommunity(context, "KR");
        foreach (IReadOnlyList<DialogueLine> dialogue in channel.Book["any"].Where(dialogue => dialogue.Count > 1))
        {
            SpokenLine[] lines = [.. Conversations.CreateSpokenLines(context, channel, startOfDay.AddHours(16), dialogue, new ChatTopic("any"))];
            Assert.Equal(dialogue.Count, lines.Length);
            Assert.All(lines.Zip(lines.Skip(1)), pair => Assert.InRange((pair.Second.Time - pair.First.Time).TotalSeconds, 6.0, 90.0));
        }
    }

    [Fact]
    public async Task The_weak_talk_like_beginners_and_the_strong_like_veterans()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        RequestContext context = game.CreateContext();
        ChatChannel channel = ChatChannel.ForCommunity(context, "KR");
        const int firstHourOfEvening = 14, lastHourOfEvening = 19;    // counted from the start of the day; enough citizens are online then
        for (int hour = firstHourOfEvening; hour <= lastHourOfEvening; hour++)
        {
            Assert.InRange(FindSpeaker("new").Index, 0, Citizens.Count / 2);
            Assert.InRange(FindSpeaker("guest").Index, 0, Citizens.Count / 2);
            Assert.InRange(FindSpeaker("old").Index, Citizens.Count / 2, Citizens.Count);

            Citizen FindSpeaker(string role) => channel.FindSpeaker(role, startOfDay.AddHours(hour), participants: [])!.Value;
        }
    }
}
