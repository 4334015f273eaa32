namespace Vellicor.Game;

/// <summary>Brings gifts to the members of the guild. What the server hasn't confirmed stays here and is sent again with the next news of the guild.</summary>
public sealed class GuildGiftPost : SingletonMono<GuildGiftPost>, iWWWResult
{
    /// <summary>How many of those that wait are on their way.</summary>
    int sent;

    static string Key => Util.GetOwnKey("GuildGiftPost");

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    static SendGuildGiftInfo[] Waiting
    {
        get => Stored.Read<SendGuildGiftInfo[]>(Key) ?? [];
        set => Stored.Write(Key, value);
    }

    public void Send(SendGuildGiftInfo[] gifts)
    {
        Waiting = [.. Waiting, .. gifts];
        SendWaiting();
    }

    /// <summary>Whoever has left the guild meanwhile gets nothing: the server would refuse the others' gifts as well.</summary>
    public void SendWaiting()
    {
        if (sent > 0 || Waiting.Length == 0 || !Guild.IsJoinedGuild())    // at the start nobody knows the members yet
            return;
        SendGuildGiftInfo[] gifts = Waiting = [.. Waiting.Where(gift => Guild.GetGuildMember(gift.userNo) is not null)];
        sent = gifts.Length;
        if (sent > 0)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendGuildGift, new RequestSendGuildGiftClass { sendGuildGiftList = gifts }.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result == eServerResult.OK)
            Waiting = Waiting[sent..];
        else
            Toast.Tell("선물을 보내지 못했습니다. 곧 다시 보냅니다.");
        sent = 0;
    }
}
