using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>How the running game follows the news that the server sends every few seconds.</summary>
public sealed class NewsTests : GuildWindowPlay
{
    static UserData User => DataManager.Instance.userData;

    /// <summary>The bar below the battle, which shows new chat messages to all but beginners.</summary>
    static SceneObject Ticker => TipMessageManager.Instance.Object.FindChild("bar")!;

    public NewsTests()
    {
        LeadGuild(memberCount: 2);
        User.userSaveData.realMaxStageLevel = 1000;
    }

    /// <summary>If there are new messages in both channels, the server sends the text of the guild's one.</summary>
    [Theory]
    //          community  guild  channel
    [InlineData(12,        0,     eChatType.Normal)]
    [InlineData(0,         7,     eChatType.Guild)]
    [InlineData(12,        7,     eChatType.Guild)]
    public void A_touch_on_a_new_chat_message_opens_its_channel(int communityMessage, int guildMessage, eChatType channel)
    {
        Receive(new CheckConnectClass { lastChatNo = communityMessage, lastGuildChatNo = guildMessage, chatNickname = "Mirael", chatMessage = "Hello!" });
        Ticker.GetRequiredComponent<Button>().Click();
        Assert.Equal((true, channel), (ChatManager.Instance.IsShown(), ChatManager.Instance.GetOpenChatType()));
    }

    [Fact]
    public void In_the_guilds_home_a_new_message_only_appears_in_the_list()
    {
        EnterHome(eGuildMenu.Main);
        int requestsBefore = CountRequests(RequestGuildChatList);
        string tickerBefore = GetTickerText();
        Receive(new CheckConnectClass { lastGuildChatNo = 7, chatNickname = "Mirael", chatMessage = "Hello!" });
        Assert.Equal((requestsBefore + 1, tickerBefore), (CountRequests(RequestGuildChatList), GetTickerText()));

        static string GetTickerText() => Ticker.GetComponentsInChildren<Label>().Single().Text;
    }

    [Fact]
    public void The_player_learns_of_a_lost_island_and_leaves_the_season_when_the_next_one_begins()
    {
        User.userSaveData.participateIsland = true;
        User.islandData.OnResult(GetIslandInfo, eServerResult.OK, new IslandAllInfoClass { season = 6, seasonFinishDate = "2026-03-08 00:00:00" });
        Receive(new CheckConnectClass { islandSeason = 6, myIslandLostLogNo = 9 });
        Assert.Equal((true, true), (LostIslandNotice.Instance.IsShown(), User.userSaveData.participateIsland));

        const int noSeason = 0;
        Receive(new CheckConnectClass { islandSeason = noSeason });
        Assert.True(User.userSaveData.participateIsland);
        Receive(new CheckConnectClass { islandSeason = 7 });
        Assert.False(User.userSaveData.participateIsland);
    }

    static void Receive(CheckConnectClass news) => SystemPopupManager.Instance.OnResult(CheckConnect, eServerResult.OK, news);
}
