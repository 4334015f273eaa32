namespace Vellicor.Game.Tests;

/// <summary>A game in which the test answers for the server, and so decides about the islands' season and the player's island.</summary>
public abstract class IslandPlay : IDisposable
{
    /// <summary>The number of the season that <see cref="ReceiveSeason"/> describes.</summary>
    private protected const int Season = 6;

    private protected ShellPlay Play { get; } = new();

    private protected static UserData User => DataManager.Instance.userData;
    private protected static UserSaveData Save => User.userSaveData;

    /// <summary>All that the player reads on the main screen and in its windows.</summary>
    private protected static IEnumerable<string> TextsOnScreen => World.Current.Root.GetVisibleTexts();

    /// <summary>The first hero of the party that fights on the stages.</summary>
    private protected static Hero FirstHero => User.heroData.GetAllocatedHeroList(Formation.InUse)[0];

    public void Dispose()
    {
        Play.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected int CountRequests(eServerAPIType request) => Play.Server.CountRequests(request);

    /// <summary>Gives the game the server's answer about the season and the player's island.</summary>
    /// <param name="ownIsland">The level of the island on which the player holds a place, or 0 for none.</param>
    private protected static void ReceiveSeason(int ownIsland = 0, double endsInDays = 7.0, int season = Season) =>
        ReceiveSeason(new MyIslandInfoClass { hasDomination = ownIsland > 0, islandLevel = ownIsland }, endsInDays, season);

    private protected static void ReceiveSeason(MyIslandInfoClass ownIsland, double endsInDays = 7.0, int season = Season)
    {
        string end = Util.GetAddTime((long)(endsInDays * 24 * 3600));
        User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK,
            new IslandAllInfoClass { season = season, seasonFinishDate = end, myIslandInfo = ownIsland });
    }

    /// <summary>Lets the player take part in the season.</summary>
    /// <param name="ownIsland">The level of the island that he has just taken, or 0 for none.</param>
    private protected static void TakePart(int ownIsland = 0)
    {
        Save.participateIsland = true;
        Save.islandLastGetItemTime = ownIsland > 0 ? Util.Now() : "";
        ReceiveSeason(ownIsland);
    }

    /// <summary>The gold that a player gets in an hour who holds a place on the island of this level.</summary>
    private protected static long GetHourlyGold(int island) =>
        User.islandData.GetIslandInfo(island)!.GetHourlyYield().Single(yield => yield.assetType == eAssetType.Gold).amount;

    /// <summary>Shows the region with the islands.</summary>
    private protected static void ShowSea()
    {
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.ShowRegion(eMapRegion.Island);
    }

    /// <summary>Touches a button of the map, even if other parts of the screen have a button with the same caption.</summary>
    private protected static void TouchOnMap(string button) => WorldMap.Instance.TabContent.Touch(button);
}
