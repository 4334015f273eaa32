namespace Vellicor.Game;

/// <summary>
/// Keeps gifts for other members of the guild until the server has accepted them. All gifts are sent in one request, and the next request waits for its answer.
/// If a gift is for somebody who has left the guild, the server refuses all gifts of the request. The game sends the others again when it has received the
/// current list of members.
/// </summary>
public sealed class GuildGiftOutbox : SingletonComponent<GuildGiftOutbox>, iWWWResult
{
    internal const string StorageKey = "GuildGiftPost";

    bool isRequesting;

    static string Key => Util.GetOwnKey(StorageKey);

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>The gifts that the server hasn't accepted yet, from the oldest to the newest. They are stored in the settings.</summary>
    static SendGuildGiftInfo[] UnsentGifts
    {
        get => StoredRecord.Read<SendGuildGiftInfo[]>(Key) ?? [];
        set => StoredRecord.Write(Key, value);
    }

    /// <summary>Adds gifts that the player has bought for other members to <see cref="UnsentGifts"/>, and sends them in the next frame.</summary>
    public void Send(SendGuildGiftInfo[] gifts)
    {
        UnsentGifts = [.. UnsentGifts, .. gifts];
        SendUnsentGiftsInNextFrame();
    }

    void SendUnsentGiftsInNextFrame() => CallAfter(seconds: 0f, SendUnsentGifts);

    public void SendUnsentGifts()
    {
        if (isRequesting || UnsentGifts.Length == 0 || !Guild.IsJoinedGuild())
            return;

        string? unansweredRequest = FindUnansweredRequest();
        if (unansweredRequest is not null)
        {
            // The server may have accepted these gifts already. It only recognises the request if it is repeated unchanged.
            SendRequest(unansweredRequest);
            return;
        }

        RemoveGiftsForFormerMembers();
        if (UnsentGifts.Length > 0)
            SendRequest(CreateRequest());
    }

    static string? FindUnansweredRequest() => WWWManager.Instance.Claims.FindOpen(eServerAPIType.SendGuildGift)?.data;

    void SendRequest(string request)
    {
        isRequesting = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendGuildGift, request);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        isRequesting = false;
        if (result != eServerResult.OK)
            Toast.Show("선물을 보내지 못했습니다. 곧 다시 보냅니다.");
    }

    /// <summary>
    /// Called when the server has accepted a request. Removes its gifts from the stored list, and sends the gifts that were added since then.
    /// </summary>
    /// <param name="sentRequest">The request that the server has accepted. Its gifts are the first ones in <see cref="UnsentGifts"/>.</param>
    /// <returns>Always false: the player gets nothing and pays nothing for this answer.</returns>
    internal static bool RemoveSentGifts(string? sentRequest, object unusedAnswer)
    {
        int sentCount = Json.Read<RequestSendGuildGiftClass>(sentRequest!).sendGuildGiftList?.Length ?? 0;
        UnsentGifts = [.. UnsentGifts.Skip(sentCount)];
        Instance.SendUnsentGiftsInNextFrame();

        const bool hasChangedPlayer = false;
        return hasChangedPlayer;
    }

    static void RemoveGiftsForFormerMembers() => UnsentGifts = [.. UnsentGifts.Where(gift => Guild.GetGuildMember(gift.userNo) is not null)];

    static string CreateRequest() => new RequestSendGuildGiftClass { sendGuildGiftList = UnsentGifts }.ToJson();
}
