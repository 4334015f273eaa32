namespace Vellicor.Gallery;

/// <summary>The mines of the ice kingdom and hellfire, on the map and in their windows.</summary>
static class IceMineScenes
{
    static IceKingdomMineData MineData => DataManager.Instance.userData.iceKingdomMineData;

    [Scene("map ice kingdom, mines")]
    static void IceKingdom(SceneObject canvas) => Open();

    [Scene("map hellfire, mines")]
    static void Hellfire(SceneObject canvas) => Open(eMapRegion.Hellfire);

    [Scene("map hellfire, open mine")]
    static void OpenMineOnMap(SceneObject canvas)
    {
        Open(eMapRegion.Hellfire);
        MapScenes.ScrollToPage(1);
    }

    [Scene("map hellfire, closed mine")]
    static void ClosedMineOnMap(SceneObject canvas)
    {
        Open(eMapRegion.Hellfire);
        MapScenes.ScrollToPage(2);
    }

    [Scene("ice mine")]
    static void Mine(SceneObject canvas) => OpenMine(mineNumber: 2);

    [Scene("ice mine, items")]
    static void MineItems(SceneObject canvas)
    {
        const int itemTab = 1;
        OpenMine(mineNumber: 1);
        TopWindow.ShowTab(itemTab);
    }

    [Scene("ice mine, closed")]
    static void ClosedMine(SceneObject canvas) => OpenMine(mineNumber: 3);

    [Scene("ice mine, second miner")]
    static void SecondMiner(SceneObject canvas)
    {
        OpenMine(mineNumber: 2);
        WindowManager.Instance.Show(null, eWindowType.AddIceKingdomMiner, MineData.GetMine(mineNumber: 2));
    }

    [Scene("ice mine, found")]
    static void CollectedItems(SceneObject canvas)
    {
        Open();
        WindowManager.Instance.Show(null, eWindowType.GetIceKingdomMine, IceKingdomMineData.Collect(MineData.mines));
    }

    /// <summary>Opens the window of a mine.</summary>
    /// <param name="mineNumber">The mine's number, from 1 to 6.</param>
    static void OpenMine(int mineNumber)
    {
        Open();
        WindowManager.Instance.Show(null, eWindowType.IceKingdomMineWindow, MineData.GetMine(mineNumber));
    }

    /// <summary>Shows a region with three different mines: the first one has many items, the second one some, and the third one is closed.</summary>
    static void Open(eMapRegion region = eMapRegion.IceKingdom)
    {
        const int hour = 3600;
        WorldMap map = MapScenes.Open(stage: 7100);
        MineData.OpenReachableMines();

        // Each region has three mines. The first one needs experience before the second one opens.
        foreach (int firstMine in (int[])[1, 4])
        {
            MineData.GetMine(firstMine).SetExp(firstMine * 400);
            MineData.GetMine(firstMine).AddMiner();
        }
        MineData.OpenReachableMines();

        TimeManager.serverTime = TimeManager.serverTime.AddHours(5.7);
        foreach (int secondMine in (int[])[2, 5])
            MineData.GetMine(secondMine).lastGetDate = Util.GetAddTime(-3 * hour);
        MineData.GetMine(mineNumber: 1).lastGetDate = Util.GetAddTime(-100 * hour);    // full
        map.ShowRegion(region);
        WorldMapIceKingdom.Instance.UpdateMines();
    }
}
