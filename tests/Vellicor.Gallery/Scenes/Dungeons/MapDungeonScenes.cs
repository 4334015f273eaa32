namespace Vellicor.Gallery;

/// <summary>The dungeons that stand on the map.</summary>
static class MapDungeonScenes
{
    static UserData Player => DataManager.Instance.userData;

    [Scene("map dungeon, companions")]
    static void Companions(SceneObject canvas) => Open(level: 3, tab: 0);

    [Scene("map dungeon, monsters")]
    static void Monsters(SceneObject canvas) => Open(level: 11, tab: 1);

    [Scene("map dungeon, rewards, closed")]
    static void Rewards(SceneObject canvas) => Open(level: 9, tab: 2, hoursAgo: 5);

    [Scene("map dungeon, conversion")]
    static void Conversion(SceneObject canvas)
    {
        Open(level: 11, tab: 3, hoursAgo: 15 * 24);
        WorldMapItemConvertItem row = canvas.GetComponentsInChildren<WorldMapItemConvertItem>().First();
        row.SetSourceItem(ExampleBag.CreateItem(eItemID.Sword, eItemQuality.S, level: 34));
    }

    [Scene("map dungeon, choice for a conversion")]
    static void Choice(SceneObject canvas)
    {
        Open(level: 11, tab: 3, hoursAgo: 15 * 24);
        InventoryManager.Instance.AddNewItem(ExampleBag.CreateItem(eItemID.Sword, eItemQuality.S, level: 34));
        canvas.GetComponentsInChildren<WorldMapItemConvertItem>().First().OnClick_Select();
    }

    [Scene("map dungeon, conversion done")]
    static void Converted(SceneObject canvas)
    {
        Conversion(canvas);
        canvas.GetComponentsInChildren<WorldMapItemConvertItem>().First().OnClick_Button();
        Fight.Run(3f);
    }

    [Scene("map dungeon, badges of closed ones")]
    static void Badges(SceneObject canvas)
    {
        WorldMap map = MapScenes.Open(stage: 700);
        foreach (WorldMapDungeonInfo dungeon in Player.worldMapDungeonData.dungeonList.Where(dungeon => dungeon.level % 2 == 0))
            dungeon.lastClearedTime = Util.GetAddTime(-3600 * dungeon.level);
        Player.userSaveData.dailyInfinityDungeonDate = Util.NowOnTime(1);
        map.SetShow(false);
        map.SetShow(true);
    }

    [Scene("map dungeon, the cellar is closed")]
    static void Cellar(SceneObject canvas)
    {
        WorldMap map = MapScenes.Open(stage: 3100);
        Player.userSaveData.dailyBasementDungeonDate = Player.userSaveData.dailyMaterialDungeonDate = Util.NowOnTime(1);
        Player.materialStorageData.AddNewitem(level: 3, factor: 2);
        map.SetWorldMapMode(eWorldMapMode.IceKingdom);
        map.main.GetComponentsInChildren<MapScroll>().Single(land => land.Object.IsActive).MoveTo(1250f);
        Fight.Run(1.5f);
    }

    [Scene("map dungeon, fight")]
    static void Battle(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 30, heroLevel: 400, seconds: 0f, heroCount: 8);
        WorldMapDungeonInfo dungeon = Player.worldMapDungeonData.dungeonList[0];
        WorldMapUnit unit = WorldMapUnit.Build(new SceneObject("land"), dungeon);
        foreach (string name in (string[])["Mina", "늑대왕", "Wanderer"])
        {
            var friend = new UserData();
            friend.userSaveData.nickName = name;
            foreach (UserCharacterInfo hero in friend.userCharacterData.GetCharacterList())
                hero.level = 300;
            unit.GetFriendUserDataList().Add(friend);
        }
        GameManager.Instance.Potions = new ActivePotions([ExampleBag.CreateItem(eItemID.RarePortionAttackStamina, eItemQuality.B), ExampleBag.CreateItem(eItemID.PortionDefence, eItemQuality.C)]);
        GameManager.Instance.StartWorldMapDungeon(unit);
        Fight.Run(6f);
    }

    [Scene("map dungeon, giving up")]
    static void GivingUp(SceneObject canvas)
    {
        Battle(canvas);
        GameManager.Instance.AskToLeave();
    }

    /// <param name="hoursAgo">When it was beaten; 0 for never.</param>
    static void Open(int level, int tab, int hoursAgo = 0)
    {
        MapScenes.Open(stage: 1284);
        WorldMapDungeonInfo dungeon = Player.worldMapDungeonData.dungeonList[level - 1];
        if (hoursAgo > 0)
            (dungeon.clearedCount, dungeon.lastClearedTime, dungeon.canConvertTime) =
                (1, Util.GetAddTime(-3600 * hoursAgo), Util.GetAddTime(3600 * (14 * 24 - hoursAgo)));
        WorldMapUnit unit = WorldMap.Instance.main.GetComponentsInChildren<WorldMapUnit>().First(unit => unit.GetDungeonInfo() == dungeon);
        MessageBoxManager.Instance.Show(unit, eMessageBoxType.WorldMapDungeon, unit);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<TabControl>().First().SetActiveTab(tab, setActive: true, fireChangedTabEvent: true);
    }
}
