namespace Roveru77;

/// <summary>Asks for the heroes of other players, who fight beside the player in a dungeon of the map.</summary>
public class RequestWorldMapBattleFriendListClass : iJsonRecord
{
    public int[]? userNoList;
}

public class WorldMapBattleFriendListClass
{
    /// <summary>The saves of the players who were asked for.</summary>
    public SaveDataClass[]? userSaveDataList;
}
