namespace Roveru77;

/// <summary>Reports something that other players may hear about, such as a cleared dungeon.</summary>
public class RequestSendEventInfo : iJsonRecord
{
    public string userID = "";
    public int eventNo;
    public int slotIndex;
    public string userNickName = "";
    public eEventType eventType;

    /// <summary>For a reinforcement the item's level before it, otherwise the stage or dungeon level that was reached.</summary>
    public int eventValue;
    public eEventResult eventResult;

    /// <summary>The item that the player has reinforced. If he has cleared a dungeon, this is the number of the dungeon instead.</summary>
    public eItemID itemID;
    public eItemQuality itemQuality;

    /// <summary>For a dungeon of the map, the names of the players who fought there together.</summary>
    public string addData = "";
}
