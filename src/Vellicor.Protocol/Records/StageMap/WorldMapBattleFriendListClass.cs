namespace Roveru77;

public class RequestWorldMapBattleFriendListClass : iJsonRecord
{
    public int[]? userNoList;
}

public class WorldMapBattleFriendListClass
{
    public SaveDataClass[]? userSaveDataList;
}
