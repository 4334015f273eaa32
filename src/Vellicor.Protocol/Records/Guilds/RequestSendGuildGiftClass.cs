/*
 * Sends gifts in one request, each entry giving one player an amount of one asset.
 */
namespace Roveru77;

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
