namespace Vellicor.LocalServer;

/// <summary>Start, saving and the player's accounts.</summary>
static class StartModes
{
    /// <summary>Number of the notice that the world came from a copy. The game keeps the first number for itself.</summary>
    const int RestoredNotice = 2;

    const int SecondsBetweenPings = 30;

    public static CheckConnectClass CheckConnect(Call call, RequestCheckConnectClass request)
    {
        var news = new CheckConnectClass
        {
            serverTime = call.Now,
            serverMinVersion = Global.CLIENT_VERSION,
            serverVersion = Global.CLIENT_VERSION,
            ServerCheckTime = SecondsBetweenPings,
        };
        if (call.Realm.IsRestored && request.userNo != 0)
            (news.systemPopup, news.systemPopupID, news.systemMessageContent) = (eSystemPopupType.Notice, RestoredNotice, RestoredText(request.lang));
        return news;
    }

    public static ServerAccountListClass GetServerAccountList(Call call) => new()
    {
        list = [.. Account.All(call.Data, call.Main).Select(account => new ServerAccountListInfoClass
        {
            server = account.Server,
            slot = account.Slot,
            nickname = account.Nickname,
            createTime = account.Created,
        })],
    };

    public static string GetServerTime(Call call) => $$"""{"ServerTime":"{{call.Now.ToZip()}}"}""";

    public static string DeleteAccount(Call call)
    {
        call.Account.Delete(call.Data, call.Now);
        return "OK";
    }

    static string RestoredText(eSupportLanguage language) => language == eSupportLanguage.Korean
        ? "게임 데이터가 손상되어 마지막 사본에서 되살렸습니다."
        : "The game's data was damaged. It has been restored from the last copy.";
}
