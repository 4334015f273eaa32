namespace Roveru77;

public class EventDataClass
{
    public EventInfoClass[]? eventInfoList;
}

public class EventInfoClass
{
    public int userNo;
    public string userNickName = "";
    public int eventNo;
    public eEventType eventType;
    public int eventValue;
    public eEventResult eventResult;
    public eItemID itemID;
    public string addData = "";
    public eItemQuality itemQuality;
}
