namespace Roveru77;

/// <summary>What other players have done lately, for the messages that the game shows about them.</summary>
public class EventDataClass
{
    public EventInfoClass[]? eventInfoList;
}

public class EventInfoClass
{
    public int userNo;
    public string userNickName = "";

    /// <summary>Number by which the game notices that it has already shown the event.</summary>
    public int eventNo;
    public eEventType eventType;

    /// <summary>For a reinforcement the item's level before it, otherwise the stage or dungeon level that was reached.</summary>
    public int eventValue;
    public eEventResult eventResult;

    /// <summary>The item that the player has reinforced or found. If he has cleared a dungeon, this is the number of the dungeon instead.</summary>
    public eItemID itemID;

    /// <summary>For a dungeon of the map, the names of the players who fought there together.</summary>
    public string addData = "";
    public eItemQuality itemQuality;
}
