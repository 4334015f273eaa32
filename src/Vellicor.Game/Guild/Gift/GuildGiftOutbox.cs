namespace Vellicor.Game;

/// <summary>
/// Brings gifts to the members of the guild. They stay here until the server has them; those on their way are a claim, of which there is one at a
/// time. What it refuses, because somebody has left the guild, is sent again with the next news of the guild, without that one.
/// </summary>
public sealed class GuildGiftOutbox : SingletonMono<GuildGiftOutbox>, iWWWResult
{
    internal const string StorageKey = "GuildGiftPost";

    bool isAsking;

    static string Key => Util.GetOwnKey(StorageKey);

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    static SendGuildGiftInfo[] Waiting
    {
        get => StoredRecord.Read<SendGuildGiftInfo[]>(Key) ?? [];
        set => StoredRecord.Write(Key, value);
    }

    /// <summary>In the next frame: by then the purchase has noted that they are here, and doesn't bring them again.</summary>
    public void Send(SendGuildGiftInfo[] gifts)
    {
        Waiting = [.. Waiting, .. gifts];
        CallAfter(0f, SendUnsentGifts);
    }

    public void SendUnsentGifts()
    {
        if (isAsking || Waiting.Length == 0 || !Guild.IsJoinedGuild())    // at the start nobody knows the members yet
            return;
        string? request = WWWManager.Instance.Claims.FindOpen(eServerAPIType.SendGuildGift)?.data;
        if (request is null)
        {
            Waiting = [.. Waiting.Where(gift => Guild.GetGuildMember(gift.userNo) is not null)];
            request = new RequestSendGuildGiftClass { sendGuildGiftList = Waiting }.ToJson();
        }
        isAsking = Waiting.Length > 0;
        if (isAsking)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendGuildGift, request);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        isAsking = false;
        if (result != eServerResult.OK)
            Toast.Show("선물을 보내지 못했습니다. 곧 다시 보냅니다.");
    }

    /// <summary>The server has them. What was given since stands behind them.</summary>
    internal static bool RemoveSentGifts(string? claim, object answer)
    {
        Waiting = [.. Waiting.Skip(Json.Read<RequestSendGuildGiftClass>(claim!).sendGuildGiftList?.Length ?? 0)];
        Instance.CallAfter(0f, Instance.SendUnsentGifts);
        return false;
    }
}
