/*
 * Checks which topics ChatTopic offers, without playing a chat. Single deeds go through FromEvent,
 * which gives null if a deed isn't worth talking about. The topics of the community and of a guild
 * depend on a time and on a random number that selects the kind of topic, so the helpers pass
 * fixed numbers to reach the wanted kind. Many assertions compare whole lists, so a superfluous
 * topic or another order fails them too.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>What citizens, the simulated players, find worth talking about. Each topic is named after an occasion of the phrasebook.</summary>
public class ChatTopicTests
{
    /// <summary>What people talk about when there is nothing special.</summary>
    const string SmallTalk = "any+strangers", SmallTalkInGuild = "any+guild";

    /// <summary>
    /// Guild battles are dated relative to this time, and it also decides which citizens count as
    /// online. The helpers must use the same value, or the ages of the battles would be wrong.
    /// </summary>
    static readonly DateTime evening = new(2026, 3, 5, 20, 30, 0);

    [Fact]
    public void Simulated_players_only_talk_about_cleared_stages_that_are_round_numbers_from_100_on()
    {
        // 90 is too low, and 320 is high enough but not round in this sense, although it is a
        // multiple of 20.
        int[] clearedStages = [90, 100, 320, 20_000];

        // OfType drops the nulls of deeds without a topic, so only accepted stages remain.
        IEnumerable<ChatTopic> topics = clearedStages.Select(stage => GetTopic(eEventType.StageClear, stage)).OfType<ChatTopic>();

        Assert.Equal([100, 20_000], topics.Select(topic => topic.Number));
    }

    [Fact]
    public void Simulated_players_only_talk_about_items_that_somebody_has_enhanced_to_level_10_or_more()
    {
        int[] newLevels = [9, 10, 11];

        IEnumerable<ChatTopic> topics = newLevels.Select(level => GetTopicOfEnhancement(level, eEventResult.ReinforceSuccess)).OfType<ChatTopic>();

        // The topic names the level that was reached, not the one in the event: an event with
        // level 9 gives a topic with 10.
        Assert.Equal([10, 11], topics.Select(topic => topic.Number));
    }

    [Fact]
    public void Whoever_fails_to_enhance_an_item_to_level_10_is_talked_about_for_his_bad_luck()
    {
        ChatTopic? topic = GetTopicOfEnhancement(newLevel: 10, eEventResult.ReinforceFail);

        // If there is no topic at all, null is compared with the text, and the test fails with a
        // clear message instead of an exception.
        Assert.Equal("bad luck", topic?.Occasion);
    }

    /// <summary>From stage 100 on, everybody has a rebirth each day.</summary>
    [Theory]
    [InlineData(99, "rebirth")]
    [InlineData(100, null)]
    public void Simulated_players_only_talk_about_rebirths_below_stage_100(int stage, string? expectedTopic)
    {
        ChatTopic? topic = GetTopic(eEventType.Rebirth, stage);

        Assert.Equal(expectedTopic, topic?.Occasion);
    }

    [Fact]
    public void At_night_the_community_only_talks_about_the_night()
    {
        string[] topics = GetTopicsOfDay("2026-03-09 03:59:00");

        // Compares the whole list, so neither the weekday nor small talk may appear beside the
        // night.
        Assert.Equal(["night"], topics);
    }

    /// <summary>The phrasebook has something to say about some dates, such as this one.</summary>
    [Fact]
    public void The_community_can_talk_about_the_date_the_weekday_and_the_time_of_day()
    {
        string[] topics = GetTopicsOfDay("2026-12-25 18:00:00");

        // The order counts as well: from the special date to small talk. The evening comes without
        // work, although it is a Friday, because Christmas is no workday.
        Assert.Equal(["12-25", "Friday", "evening", SmallTalk], topics);
    }

    [Theory]
    [InlineData("2026-03-09 08:00:00", "morning+before work")]    // a Monday
    [InlineData("2026-03-09 18:00:00", "evening+after work")]
    [InlineData("2026-03-08 08:00:00", "morning")]                // a Sunday
    [InlineData("2026-12-25 18:00:00", "evening")]                // a Friday, but Christmas
    public void Only_on_workdays_the_community_also_talks_about_work(string time, string expectedTopic)
    {
        string[] topics = GetTopicsOfDay(time);

        // Looks for a topic with exactly this text. On a Sunday, "morning+before work" would
        // therefore not pass for "morning".
        Assert.Contains(expectedTopic, topics);
    }

    [Theory]
    [InlineData("2026-03-09 12:00:00")]
    [InlineData("2026-03-09 22:00:00")]
    public void At_noon_and_late_in_the_evening_the_community_doesnt_talk_about_the_time_of_day(string time)
    {
        string[] topics = GetTopicsOfDay(time);

        // Searches within each topic, so that combined ones such as "evening+after work" are found
        // too.
        Assert.DoesNotContain(topics, topic => topic.Contains("morning") || topic.Contains("evening"));
    }

    [Fact]
    public async Task The_community_can_talk_about_what_a_simulated_player_has_just_done()
    {
        // At this low value the topics are about deeds of citizens, while the 0.5 of
        // GetTopicsOfDay leads to the topics of the day.
        const float randomForDeeds = 0.1f;
        await using GameWithServer game = await GameWithServer.StartAsync();

        ChatTopic topic = ChatTopic.GetCommunityTopics(game.CreateContext(), evening, randomForDeeds).First();

        Citizen citizen = game.Citizens.Find(topic.UserNo)!.Value;
        Assert.Equal(citizen.Nickname, topic.Name);
    }

    [Fact]
    public async Task Members_of_a_guild_talk_about_its_battles_of_the_last_hour()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        // The member must be online at that time, because battles of absent members are left out.
        int member = FindCitizen(game, isOnline: true);

        // Seen from 20:30, the battles took place at 20:10, 19:40 and 19:20. The last one is more
        // than an hour old and must be missing from the topics.
        string[] topics = GetTopicsAboutBattles(
            game,
            CreateBattle(member, minutesAgo: 20, eBattleResult.Win),
            CreateBattle(member, minutesAgo: 50, eBattleResult.Lose),
            CreateBattle(member, minutesAgo: 70, eBattleResult.Win));

        Assert.Equal(["guild won", "guild lost", SmallTalkInGuild], topics);
    }

    [Fact]
    public async Task Members_of_a_guild_dont_talk_about_a_battle_if_its_fighter_has_left_the_game()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        int absentMember = FindCitizen(game, isOnline: false);

        string[] topics = GetTopicsAboutBattles(game, CreateBattle(absentMember, minutesAgo: 20, eBattleResult.Win));

        Assert.Equal([SmallTalkInGuild], topics);
    }

    /// <summary>The server calculates what was said in the evening only when the player reads it, maybe hours later.</summary>
    [Fact]
    public async Task Members_of_a_guild_dont_talk_about_a_battle_that_hadnt_happened_at_that_time()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        int member = FindCitizen(game, isOnline: true);

        // A negative age puts the battle at 20:35, five minutes after the time of the talk. The
        // member is online, so only the time can exclude it.
        string[] topics = GetTopicsAboutBattles(game, CreateBattle(member, minutesAgo: -5, eBattleResult.Lose));

        Assert.Equal([SmallTalkInGuild], topics);
    }

    [Fact]
    public async Task At_night_the_members_of_a_guild_dont_begin_to_talk()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        var night = new DateTime(2026, 3, 5, 3, 30, 0);

        IEnumerable<ChatTopic> topics = ChatTopic.GetGuildTopics(game.CreateContext(), new Guild(), night, random: 0.9f);

        // Not even small talk is offered, which the same method adds in the evening.
        Assert.Empty(topics);
    }

    static ChatTopic? GetTopic(eEventType deed, int value, eEventResult result = eEventResult.None) =>
        ChatTopic.FromEvent(deed, value, result, userNo: 5, name: "Mirael");

    /// <summary>The topic when somebody has tried to enhance an item to this level. The game reports the level before.</summary>
    static ChatTopic? GetTopicOfEnhancement(int newLevel, eEventResult result) => GetTopic(eEventType.Reinforce, newLevel - 1, result);

    /// <summary>What the community can talk about at a time when it doesn't talk about people.</summary>
    static string[] GetTopicsOfDay(string time)
    {
        const float randomForDay = 0.5f;
        // Stays null because the topics of the day need no context. Whoever changes the random
        // number so that deeds are selected has to pass a real context, as the test about deeds
        // does.
        RequestContext contextForDeeds = null!;
        return [.. ChatTopic.GetCommunityTopics(contextForDeeds, time.ToDateTime(), randomForDay).Select(topic => topic.Occasion)];
    }

    /// <summary>What the members of a guild with these battles can talk about in the evening.</summary>
    static string[] GetTopicsAboutBattles(GameWithServer game, params List<MemberBattle> battles)
    {
        const float randomForBattles = 0.4f;
        // Keeps the order in which the server offers the topics, which the tests compare.
        return [.. ChatTopic.GetGuildTopics(game.CreateContext(), new Guild { battles = battles }, evening, randomForBattles).Select(topic => topic.Occasion)];
    }

    /// <summary>
    /// Throws if no citizen is in the wanted state, so a test can't go on with a wrong one.
    /// </summary>
    static int FindCitizen(GameWithServer game, bool isOnline) => game.Citizens.All.First(citizen => citizen.IsOnlineAt(evening) == isOnline).UserNo;

    /// <summary>
    /// A positive minutesAgo lies before the evening, a negative one after it.
    /// </summary>
    static MemberBattle CreateBattle(int userNo, int minutesAgo, eBattleResult result) =>
        new() { userNo = userNo, result = result, date = evening.AddMinutes(-minutesAgo).ToStringTime() };
}
