namespace Vellicor.Game;

/// <summary>
/// Limits how often a tab about the guild requests the guild's data when the player opens the tab. The game also requests the data every two minutes, so
/// most visits need no request of their own.
/// </summary>
/// <param name="visitsPerRequest">The average number of visits for one request, after the first visit.</param>
sealed class GuildRefreshLimiter(int visitsPerRequest)
{
    int visitedGuildNo;

    /// <summary>
    /// Called when the player opens the tab. Returns whether the tab requests the guild's data now: true on the first call and when the player's guild has
    /// changed, otherwise by chance.
    /// </summary>
    public bool TryAcquire()
    {
        int guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo;
        bool isFirstVisit = visitedGuildNo != guildNo;
        visitedGuildNo = guildNo;
        return isFirstVisit || World.Current.VisualRandom.Range(0, visitsPerRequest) == 0;
    }
}
