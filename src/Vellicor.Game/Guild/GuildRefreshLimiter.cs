namespace Vellicor.Game;

/// <summary>
/// Whether a look at a page asks the server how the guild does: the first one at each guild does, and of the later ones one in so many. A server
/// has many players, and news come by themselves, too.
/// </summary>
sealed class GuildRefreshLimiter(int looksPerQuestion)
{
    int askedGuildNo;

    public bool TryAcquire()
    {
        int guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo;
        bool isFirst = askedGuildNo != guildNo;
        askedGuildNo = guildNo;
        return isFirst || World.Current.VisualRandom.Range(0, looksPerQuestion) == 0;
    }
}
