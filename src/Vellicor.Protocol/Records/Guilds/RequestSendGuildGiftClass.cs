namespace Roveru77;

/// <summary>Gives gifts to members of the player's guild.</summary>
public class RequestSendGuildGiftClass : iJsonRecord
{
    public SendGuildGiftInfo[]? sendGuildGiftList;
}

public class SendGuildGiftInfo
{
    public int userNo;
    public eAssetType assetType;
    public int amount;
}
