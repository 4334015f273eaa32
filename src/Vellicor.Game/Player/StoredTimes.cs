namespace Vellicor.Game;

/// <summary>
/// A run with a wrong clock leaves times behind that lie ahead, and all that waits for them would stand still until then. So every
/// stored start that lies in the future counts as now, and no stored wait is longer than its rule.
/// </summary>
static class StoredTimes
{
    const int Day = 1, Month = 30;

    /// <summary>After the record was loaded, and whenever the clock was set. Times that were bought are left alone.</summary>
    public static void ClampToNow(UserData user)
    {
        UserSaveData save = user.userSaveData;
        Start(ref save.dungeonTicketCrateTime);
        Start(ref save.pvpTicketCrateTime);
        Start(ref save.respectTime);
        Start(ref save.lastSaveTime);
        Start(ref save.islandLastGetItemTime);
        LimitWait(ref save.dailyInfinityDungeonDate, Day);
        LimitWait(ref save.dailyMaterialDungeonDate, Day);
        LimitWait(ref save.dailyBasementDungeonDate, Day);
        foreach (WorldMapDungeonInfo dungeon in user.worldMapDungeonData.dungeonList)
        {
            Start(ref dungeon.lastClearedTime);
            LimitWait(ref dungeon.canConvertTime, Month);
        }
        foreach (IceKingdomMineInfo mine in user.iceKingdomMineData.mines)
            Start(ref mine.lastGetDate);
        foreach (StoreInfo offer in user.storeData.itemList)
            Start(ref offer.useTime);
    }

    /// <summary>A start that lies ahead counts as now.</summary>
    public static void Start(ref string time)
    {
        if (time.Length > 0 && Util.GetDiffSec(time, Util.Now()) > 0)
            time = Util.Now();
    }

    /// <summary>The end of a wait that lasts so many days at most.</summary>
    public static void LimitWait(ref string end, int days)
    {
        string latest = Util.GetAddDayTime(days);
        if (end.Length > 0 && Util.GetDiffSec(end, latest) > 0)
            end = latest;
    }
}
