using Api = Roveru77.eServerAPIType;

namespace Vellicor.LocalServer.Tests;

/// <summary>Two accounts of one machine live on the same main server: at the same time, or one after the other.</summary>
public class SecondAccountTests
{
    [Fact]
    public async Task What_one_account_says_the_other_reads_under_its_name()
    {
        await using AtHome home = await AtHome.StartAsync();
        int lenka = await home.PlayOn(server: 0, "Lenka");
        await home.Get(Api.SendChatMessage, new SendChatMessageInfoClass { language = "KR", message = "Hello from Lenka" }.ToJson());
        await home.PlayOn(server: 1, "Marek");
        var chat = (ChatListClass)await home.Get(Api.RequestChatList, new RequestChatListClass { communityLang = "KR" }.ToJson());
        Assert.Equal("Lenka", Assert.Single(chat.chatList!, line => line.userNo == lenka).userNickname);
    }
}
