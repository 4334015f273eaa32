using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>How the running game follows the news that the server sends every few seconds.</summary>
public sealed class NewsTests : GuildWindowPlay
{
    const int Season = 6, NextSeason = 7, NoSeason = 0;

    public NewsTests()
    {
        LeadGuild(memberCount: 2);
        User.userSaveData.realMaxStageLevel = 1000;    // Beginners see no chat messages.
    }

    static UserData User => DataManager.Instance.userData;

    /// <summary>The bar below the battle, which shows new chat messages.</summary>
    static SceneObject Ticker => TipMessageManager.Instance.Object.FindChild("bar")!;

    /// <summary>Messages are numbered in each channel. If there are new ones in both, the server sends the text of the guild's one.</summary>
    [Theory]
    //          latest in community  latest in guild  opened channel
    [InlineData(12,                  0,               eChatType.Normal)]
    [InlineData(0,                   7,               eChatType.Guild)]
    [InlineData(12,                  7,               eChatType.Guild)]
    public void A_touch_on_a_new_chat_message_opens_its_channel(int communityMessage, int guildMessage, eChatType channel)
    {
        Receive(new() { lastChatNo = communityMessage, lastGuildChatNo = guildMessage, chatNickname = "Mirael", chatMessage = "Hello!" });

        Touch(Ticker);

        Assert.True(ChatManager.Instance.IsShown());
        Assert.Equal(channel, ChatManager.Instance.GetOpenChatType());
    }

    [Fact]
    public void In_the_guilds_home_a_new_message_appears_in_the_list_and_not_below_the_battle()
    {
        EnterHome(eGuildMenu.Main);
        int listsBefore = CountRequests(RequestGuildChatList);

        Receive(new() { lastGuildChatNo = 7, chatNickname = "Mirael", chatMessage = "Hello!" });

        Assert.Equal(listsBefore + 1, CountRequests(RequestGuildChatList));
        Assert.DoesNotContain("Hello!", Ticker.Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void The_player_learns_that_he_has_lost_an_island()
    {
        JoinIslands(Season);
        bool isToldBefore = LostIslandNotice.Instance.IsShown();

        Receive(new() { islandSeason = Season, myIslandLostLogNo = 9 });

        Assert.False(isToldBefore);
        Assert.True(LostIslandNotice.Instance.IsShown());
    }

    [Theory]
    //          news        still takes part
    [InlineData(Season,     true)]
    [InlineData(NoSeason,   true)]
    [InlineData(NextSeason, false)]
    public void The_player_leaves_the_islands_when_the_next_season_begins(int seasonInNews, bool takesPart)
    {
        JoinIslands(Season);

        Receive(new() { islandSeason = seasonInNews });

        Assert.Equal(takesPart, User.userSaveData.participateIsland);
    }

    static void JoinIslands(int season)
    {
        User.userSaveData.participateIsland = true;
        User.islandData.OnResult(GetIslandInfo, eServerResult.OK, new IslandAllInfoClass { season = season, seasonFinishDate = "2026-03-08 00:00:00" });
    }

    static void Receive(CheckConnectClass news) => SystemPopupManager.Instance.OnResult(CheckConnect, eServerResult.OK, news);
}
