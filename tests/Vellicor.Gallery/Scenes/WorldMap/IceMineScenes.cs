using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>The mines of the ice kingdom and hellfire.</summary>
static class IceMineScenes
{
    static IceKingdomMineData Mines => DataManager.Instance.userData.iceKingdomMineData;

    /// <summary>The first mine is full, the second has something, the third is closed.</summary>
    static void Open(eWorldMapMode region = eWorldMapMode.IceKingdom)
    {
        WorldMap map = MapScenes.Open(stage: 7100);
        Mines.CheckOpenMine();
        foreach (int first in (int[])[1, 4])
        {
            Mines.GetMine(first).SetExp(first * 400);
            Mines.GetMine(first).AddMiner();
        }
        Mines.CheckOpenMine();
        TimeManager.serverTime = TimeManager.serverTime.AddHours(5.7);
        foreach (int second in (int[])[2, 5])
            Mines.GetMine(second).lastGetDate = Util.GetAddTime(-3 * 3600);
        Mines.GetMine(1).lastGetDate = Util.GetAddTime(-100 * 3600);
        map.SetWorldMapMode(region);
        WorldMapIceKingdom.Instance.UpdateMines();
    }

    static SceneObject OpenMine(int number)
    {
        Open();
        MessageBoxManager.Instance.Show(null, Kind.IceKingdomMineWindow, Mines.GetMine(number));
        return MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
    }

    [Scene("map ice kingdom, mines")]
    static void Ice(SceneObject canvas) => Open();

    [Scene("map hellfire, mines")]
    static void Hellfire(SceneObject canvas) => Open(eWorldMapMode.Hellfire);

    /// <summary>With the enchantress.</summary>
    [Scene("map hellfire, second page")]
    static void SecondPage(SceneObject canvas) => ShowPage(1);

    [Scene("map hellfire, closed mine")]
    static void LastPage(SceneObject canvas) => ShowPage(2);

    static void ShowPage(int page)
    {
        Open(eWorldMapMode.Hellfire);
        WorldMap.Instance.main.GetComponentsInChildren<MapScroll>().First(scroll => scroll.Object.IsActive).MoveTo(page * MapScroll.Height);
    }

    [Scene("ice mine")]
    static void Mine(SceneObject canvas) => OpenMine(2);

    [Scene("ice mine, items")]
    static void Items(SceneObject canvas) => OpenMine(1).GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);

    [Scene("ice mine, closed")]
    static void Closed(SceneObject canvas) => OpenMine(3);

    [Scene("ice mine, second miner")]
    static void Miner(SceneObject canvas)
    {
        OpenMine(2);
        MessageBoxManager.Instance.Show(null, Kind.AddIceKingdomMiner, Mines.GetMine(2));
    }

    [Scene("ice mine, found")]
    static void Found(SceneObject canvas)
    {
        Open();
        MessageBoxManager.Instance.Show(null, Kind.GetIceKingdomMine, IceKingdomMineData.Collect(Mines.mines));
    }
}
