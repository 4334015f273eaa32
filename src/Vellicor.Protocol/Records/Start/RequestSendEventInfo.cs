namespace Roveru77;

public class RequestSendEventInfo : iJsonRecord
{
    public string userID = "";
    public int eventNo;
    public int slotIndex;
    public string userNickName = "";
    public eEventType eventType;
    public int eventValue;
    public eEventResult eventResult;
    public eItemID itemID;
    public eItemQuality itemQuality;
    public string addData = "";
}
