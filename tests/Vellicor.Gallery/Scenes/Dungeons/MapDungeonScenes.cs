namespace Vellicor.Gallery;

/// <summary>The dungeons on the map: their window, a battle in one of them, and badges with the time until closed dungeons open again.</summary>
static class MapDungeonScenes
{
    const int Hour = 3600;

    /// <summary>Hours from the first victory in a dungeon until it can convert an item.</summary>
    const int HoursUntilConversion = 14 * 24;

    // The tabs of the window.
    const int CompanionTab = 0;
    const int MonsterTab = 1;
    const int RewardTab = 2;
    const int ConversionTab = 3;

    static UserData Player => DataManager.Instance.userData;

    [Scene("map dungeon, companions")]
    static void Companions(SceneObject canvas) => OpenDungeon(level: 3, CompanionTab);

    [Scene("map dungeon, monsters")]
    static void Monsters(SceneObject canvas) => OpenDungeon(level: 11, MonsterTab);

    /// <summary>The player has won five hours ago, so the dungeon is still closed.</summary>
    [Scene("map dungeon, rewards, closed")]
    static void RewardsOfClosedDungeon(SceneObject canvas) => OpenDungeon(level: 9, RewardTab, hoursSinceVictory: 5);

    /// <summary>The player has chosen the sword that the dungeon is going to convert into a better one.</summary>
    [Scene("map dungeon, conversion")]
    static void Conversion(SceneObject canvas) => PrepareConversion();

    [Scene("map dungeon, choice for a conversion")]
    static void ChoiceForConversion(SceneObject canvas)
    {
        WorldMapConversionRow weaponRow = OpenConversions();
        InventoryManager.Instance.AddNewItem(CreateSword());
        weaponRow.OnClick_Select();
    }

    /// <summary>The game asks for confirmation, because the conversion uses up the sword.</summary>
    [Scene("map dungeon, question before a conversion")]
    static void QuestionBeforeConversion(SceneObject canvas)
    {
        WorldMapConversionRow weaponRow = PrepareConversion();
        weaponRow.OnClick_Convert();
        Fight.Run(3f);
    }

    /// <summary>Below each closed dungeon, a badge shows the time until it opens again.</summary>
    [Scene("map dungeon, badges of closed ones")]
    static void BadgesOfClosedDungeons(SceneObject canvas)
    {
        WorldMap map = MapScenes.Open(stage: 700);
        foreach (WorldMapDungeonInfo dungeon in Player.worldMapDungeonData.dungeonList.Where(dungeon => dungeon.level % 2 == 0))
            dungeon.lastClearedTime = Util.GetAddTime(-Hour * dungeon.level);
        Player.userSaveData.dailyInfinityDungeonDate = Util.GetStartOfDay(daysFromToday: 1);

        // The badges are updated when the map opens.
        map.SetTabShown(false);
        map.SetTabShown(true);
    }

    /// <summary>The basement and the material dungeon in the ice kingdom are closed until tomorrow.</summary>
    [Scene("map dungeon, the cellar is closed")]
    static void ClosedDungeonsOfIceKingdom(SceneObject canvas)
    {
        const float heightOfDungeons = 1250f;
        WorldMap map = MapScenes.Open(stage: 3100);
        string tomorrow = Util.GetStartOfDay(daysFromToday: 1);
        Player.userSaveData.dailyBasementDungeonDate = tomorrow;
        Player.userSaveData.dailyMaterialDungeonDate = tomorrow;

        map.ShowRegion(eMapRegion.IceKingdom);
        MapScroll iceKingdom = map.TabContent.GetComponentsInChildren<MapScroll>().Single(land => land.Object.IsActive);
        iceKingdom.MoveTo(heightOfDungeons);
        Fight.Run(1.5f);
    }

    [Scene("map dungeon, fight")]
    static void BattleWithCompanions(SceneObject canvas) => StartBattleWithCompanions();

    [Scene("map dungeon, giving up")]
    static void QuestionBeforeGivingUp(SceneObject canvas)
    {
        StartBattleWithCompanions();
        GameManager.Instance.AskToLeave();
    }

    /// <summary>Lets the player fight in the first dungeon for some seconds, together with three other players.</summary>
    static void StartBattleWithCompanions()
    {
        Fight.StartOnLadder(stage: 30, heroLevel: 400, seconds: 0f, heroCount: 8);
        WorldMapDungeonInfo firstDungeon = Player.worldMapDungeonData.dungeonList[0];
        DungeonOnMap dungeonOnMap = DungeonOnMap.Build(new SceneObject("land"), firstDungeon);
        string[] names = ["Mina", "늑대왕", "Wanderer"];
        dungeonOnMap.Companions.AddRange(names.Select(CreateCompanion));

        GameManager.Instance.Potions = ExampleBag.CreateActivePotions();
        GameManager.Instance.StartWorldMapDungeon(dungeonOnMap);
        Fight.Run(6f);
    }

    static UserData CreateCompanion(string name)
    {
        var companion = new UserData();
        companion.userSaveData.nickName = name;
        foreach (Hero hero in companion.heroData.GetHeroList())
            hero.level = 300;
        return companion;
    }

    /// <summary>Chooses a sword for the conversion into the dungeon's own weapon.</summary>
    /// <returns>The row of the window with this conversion.</returns>
    static WorldMapConversionRow PrepareConversion()
    {
        WorldMapConversionRow weaponRow = OpenConversions();
        weaponRow.SetSourceItem(CreateSword());
        return weaponRow;
    }

    /// <summary>Opens a dungeon that can convert an item.</summary>
    /// <returns>The first row of the window, which converts a weapon.</returns>
    static WorldMapConversionRow OpenConversions()
    {
        OpenDungeon(level: 11, ConversionTab, hoursSinceVictory: HoursUntilConversion + 24);
        return TopWindow.Object.GetComponentsInChildren<WorldMapConversionRow>().First();
    }

    static ItemInfo CreateSword() => ExampleBag.CreateItem(eItemID.Sword, eItemQuality.S, level: 34);

    /// <summary>Opens the window of a dungeon on the map.</summary>
    /// <param name="hoursSinceVictory">How long ago the player has cleared the dungeon, or 0 if that has never happened.</param>
    static void OpenDungeon(int level, int tab, int hoursSinceVictory = 0)
    {
        WorldMap map = MapScenes.Open(ExampleGame.UsualStage);
        WorldMapDungeonInfo dungeon = Player.worldMapDungeonData.dungeonList[level - 1];
        if (hoursSinceVictory > 0)
        {
            dungeon.clearedCount = 1;
            dungeon.lastClearedTime = Util.GetAddTime(-hoursSinceVictory * Hour);
            dungeon.canConvertTime = Util.GetAddTime((HoursUntilConversion - hoursSinceVictory) * Hour);
        }

        DungeonOnMap dungeonOnMap = map.TabContent.GetComponentsInChildren<DungeonOnMap>().First(unit => unit.Dungeon == dungeon);
        WindowManager.Instance.Show(dungeonOnMap, eWindowType.WorldMapDungeon, dungeonOnMap);
        TopWindow.ShowTab(tab);
    }
}
