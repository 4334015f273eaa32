namespace Vellicor.Game;

/// <summary>
/// Corrects stored times that lie in the future because the clock was wrong when they were written. Without this, the player would have to wait too long for
/// tickets, dungeons and mines.
/// </summary>
static class StoredTimes
{
    /// <summary>The longest possible waits in days: until a daily dungeon opens again, and until a dungeon of the world map converts another item.</summary>
    const int Day = 1, Month = 30;

    /// <summary>
    /// Corrects the times in a player's record that could make him wait too long. The ends of bought boosters and packages stay as they are. Called after the
    /// record was loaded, and whenever the clock was set.
    /// </summary>
    public static void ClampToNow(UserData user)
    {
        UserSaveData save = user.userSaveData;
        KeepInPast(ref save.dungeonTicketCrateTime);
        KeepInPast(ref save.pvpTicketCrateTime);
        KeepInPast(ref save.respectTime);
        KeepInPast(ref save.lastSaveTime);
        KeepInPast(ref save.islandLastGetItemTime);
        LimitWaitUntil(ref save.dailyInfinityDungeonDate, Day);
        LimitWaitUntil(ref save.dailyMaterialDungeonDate, Day);
        LimitWaitUntil(ref save.dailyBasementDungeonDate, Day);
        foreach (WorldMapDungeonInfo dungeon in user.worldMapDungeonData.dungeonList)
        {
            KeepInPast(ref dungeon.lastClearedTime);
            LimitWaitUntil(ref dungeon.canConvertTime, Month);
        }
        foreach (IceKingdomMineInfo mine in user.iceKingdomMineData.mines)
            KeepInPast(ref mine.lastGetDate);
        foreach (StoreInfo offer in user.storeData.offers)
            KeepInPast(ref offer.useTime);
    }

    /// <summary>Replaces a start time that lies in the future by the present time.</summary>
    public static void KeepInPast(ref string time)
    {
        if (time.Length > 0 && Util.GetDiffSec(time, Util.Now()) > 0)
            time = Util.Now();
    }

    /// <summary>Moves the end of a wait to an earlier time if it is further away than the longest possible wait.</summary>
    /// <param name="days">The longest possible wait in days.</param>
    public static void LimitWaitUntil(ref string end, int days)
    {
        string latest = Util.GetAddDayTime(days);
        if (end.Length > 0 && Util.GetDiffSec(end, latest) > 0)
            end = latest;
    }
}
