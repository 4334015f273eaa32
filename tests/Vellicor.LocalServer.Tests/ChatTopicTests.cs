namespace Vellicor.LocalServer.Tests;

/// <summary>What citizens talk about.</summary>
public class ChatTopicTests
{
    /// <summary>Citizens mention round stages, items from level 10 on, and the first rebirths.</summary>
    /// <param name="value">A stage, or the level of an item before it was reinforced.</param>
    [Theory]
    [InlineData(eEventType.StageClear, 90, eEventResult.None, null, 0)]
    [InlineData(eEventType.StageClear, 100, eEventResult.None, "stage", 100)]
    [InlineData(eEventType.StageClear, 320, eEventResult.None, null, 0)]
    [InlineData(eEventType.StageClear, 20_000, eEventResult.None, "stage", 20_000)]
    [InlineData(eEventType.Reinforce, 8, eEventResult.ReinforceSuccess, null, 0)]
    [InlineData(eEventType.Reinforce, 9, eEventResult.ReinforceSuccess, "item", 10)]
    [InlineData(eEventType.Reinforce, 9, eEventResult.ReinforceFail, "bad luck", 10)]
    [InlineData(eEventType.Rebirth, 99, eEventResult.None, "rebirth", 0)]
    [InlineData(eEventType.Rebirth, 100, eEventResult.None, null, 0)]
    public void Only_special_events_are_worth_talking_about(eEventType type, int value, eEventResult result, string? occasion, int number)
    {
        ChatTopic? topic = ChatTopic.FromEvent(type, value, result, userNo: 5, name: "Mirael");
        Assert.Equal(occasion, topic?.Occasion);
        Assert.Equal(number, topic?.Number ?? 0);
    }

    /// <param name="random">Decides whether the day comes first, or nothing special.</param>
    /// <param name="occasions">The occasions of the phrasebook. It has none for most dates, nor for the early afternoon.</param>
    [Theory]
    [InlineData("2026-03-09 03:59:00", 0.5f, new[] { "night" })]
    [InlineData("2026-03-09 08:00:00", 0.9f, new[] { "any+strangers" })]
    [InlineData("2026-03-09 08:00:00", 0.5f, new[] { "03-09", "Monday", "morning+before work", "any+strangers" })]
    [InlineData("2026-03-09 12:00:00", 0.5f, new[] { "03-09", "Monday", "", "any+strangers" })]
    [InlineData("2026-03-09 18:00:00", 0.5f, new[] { "03-09", "Monday", "evening+after work", "any+strangers" })]
    [InlineData("2026-03-08 08:00:00", 0.5f, new[] { "03-08", "Sunday", "morning", "any+strangers" })]
    [InlineData("2026-12-25 18:00:00", 0.5f, new[] { "12-25", "Friday", "evening", "any+strangers" })]
    [InlineData("2027-01-01 22:00:00", 0.5f, new[] { "01-01", "Friday", "", "any+strangers" })]
    public void The_community_talks_about_the_day(string time, float random, string[] occasions)
    {
        RequestContext contextForEvents = null!;
        Assert.Equal(occasions, ChatTopic.GetCommunityTopics(contextForEvents, time.ToDateTime(), random).Select(topic => topic.Occasion));
    }

    [Fact]
    public async Task The_community_talks_about_what_somebody_has_just_done()
    {
        const float randomForEvents = 0.1f;
        await using GameWithServer game = await GameWithServer.StartAsync();
        ChatTopic firstTopic = ChatTopic.GetCommunityTopics(game.CreateContext(), new(2026, 3, 5, 20, 30, 0), randomForEvents).First();
        Assert.Equal(game.Citizens.Find(firstTopic.UserNo)!.Value.Nickname, firstTopic.Name);
    }

    /// <summary>Members talk about the battles of the last hour while their fighters are still online. At night, nobody begins to talk.</summary>
    [Theory]
    [InlineData(20, 0.4f, new[] { "guild won", "guild lost", "any+guild" })]
    [InlineData(20, 0.6f, new[] { "any+guild" })]
    [InlineData(3, 0.4f, new string[0])]
    public async Task Members_of_a_guild_talk_about_their_battles(int hour, float random, string[] occasions)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        var time = new DateTime(2026, 3, 5, hour, 30, 0);
        ILookup<bool, Citizen> citizens = game.Citizens.All.ToLookup(citizen => citizen.IsOnlineAt(time));
        int online = citizens[true].First().UserNo, offline = citizens[false].First().UserNo;
        var guild = new Guild
        {
            battles =
            [
                CreateBattle(online, minutesAgo: -5, eBattleResult.Lose), CreateBattle(online, minutesAgo: 20, eBattleResult.Win),
                CreateBattle(offline, minutesAgo: 30, eBattleResult.Win), CreateBattle(online, minutesAgo: 50, eBattleResult.Lose),
                CreateBattle(online, minutesAgo: 70, eBattleResult.Win),
            ],
        };
        Assert.Equal(occasions, ChatTopic.GetGuildTopics(game.CreateContext(), guild, time, random).Select(topic => topic.Occasion));

        MemberBattle CreateBattle(int userNo, int minutesAgo, eBattleResult result) =>
            new() { userNo = userNo, result = result, date = time.AddMinutes(-minutesAgo).ToStringTime() };
    }
}
