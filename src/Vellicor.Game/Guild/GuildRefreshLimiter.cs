namespace Vellicor.Game;

/// <summary>
/// Limits how often a page asks the server for news of the guild when the player opens it. The news also come by themselves every two minutes, so
/// most visits can do without a request.
/// </summary>
/// <param name="visitsPerRequest">The average number of visits for one request, after the first visit.</param>
sealed class GuildRefreshLimiter(int visitsPerRequest)
{
    int visitedGuildNo;

    /// <summary>Whether this visit may send a request. The first visit to each guild always may, later ones by chance.</summary>
    public bool TryAcquire()
    {
        int guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo;
        bool isFirstVisit = visitedGuildNo != guildNo;
        visitedGuildNo = guildNo;
        return isFirstVisit || World.Current.VisualRandom.Range(0, visitsPerRequest) == 0;
    }
}
