using static Vellicor.Protocol.eItemID;

namespace Vellicor.Gallery;

/// <summary>
/// The dungeons that the player can enter once a day: the endless dungeon, which is called "infinity" in names, the basement and the material dungeon. The
/// scenes show the window before a run, and the run itself.
/// </summary>
static class DailyScenes
{
    static GameManager Game => GameManager.Instance;

    [Scene("dungeon infinity, with potions")]
    static void EndlessDungeonWithPotions(SceneObject canvas)
    {
        PotionSlots slots = OpenEndlessDungeonWithPotions();
        slots.FillSlotsWithBestPotions();
    }

    [Scene("potion choice")]
    static void PotionChoice(SceneObject canvas)
    {
        PotionSlots slots = OpenEndlessDungeonWithPotions();
        PotionSlot firstSlot = slots.Object.GetComponentsInChildren<PotionSlot>().First();
        slots.ShowPotionChoice(firstSlot);
    }

    /// <summary>The player has already been in the dungeon today. The tab with the rewards is open.</summary>
    [Scene("dungeon infinity, closed until tomorrow")]
    static void ClosedEndlessDungeon(SceneObject canvas)
    {
        const int rewardTab = 1;
        ExampleGame.Start();
        DataManager.Instance.userData.userSaveData.dailyInfinityDungeonDate = Util.GetStartOfDay(daysFromToday: 1);
        WindowManager.Instance.Show(null, eWindowType.WorldMapInfinityDungeon);
        TopWindow.ShowTab(rewardTab);
    }

    [Scene("dungeon infinity, fight")]
    static void ThirdFloorOfEndlessDungeon(SceneObject canvas)
    {
        const int levelForQuickVictories = 20_000;
        StartWithStrongParty();
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse))
            hero.reinforceLevel = levelForQuickVictories;

        Game.Potions = ExampleBag.CreateActivePotions();
        Game.StartInfinityDungeon();
        Fight.RunUntil(() => Game.GetCurrentStage() == 3 && !Game.IsBattleOver());
        Fight.Run(1.5f);
    }

    [Scene("dungeon basement")]
    static void Basement(SceneObject canvas)
    {
        ExampleGame.Start();
        AddPotions();
        WindowManager.Instance.Show(null, eWindowType.WorldMapBasementDungeon);
    }

    /// <summary>On each floor of the basement, the party fights against the heroes of another player.</summary>
    [Scene("dungeon basement, an opponent")]
    static void OpponentInBasement(SceneObject canvas)
    {
        StartWithStrongParty();
        var opponent = new UserData();
        opponent.userSaveData.nickName = "Thorvald";
        opponent.userSaveData.portraitIndex = 7;
        Game.StartBasementDungeon(opponent);
        Fight.Run(4f);
    }

    [Scene("dungeon material")]
    static void MaterialDungeon(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        AddPotions();
        WindowManager.Instance.Show(null, eWindowType.WorldMapMaterialDungeon);
    }

    [Scene("dungeon material, fight")]
    static void FightInMaterialDungeon(SceneObject canvas) => StartMaterialDungeon();

    /// <summary>The player has cleared six floors, and has left the dungeon on the seventh.</summary>
    [Scene("dungeon material, won")]
    static void RewardsOfMaterialDungeon(SceneObject canvas)
    {
        const int lastFloor = 7;
        StartMaterialDungeon();
        for (int floor = 1; floor < lastFloor; floor++)
        {
            Fight.RunUntil(() => Game.GetCurrentStage() == floor && !Game.IsBattleOver() && UnitManager.Instance.HaveAllUnitsAppeared());
            foreach (Unit enemy in UnitManager.Instance.GetEnemyList().ToList())
                enemy.DieAtOnce();
        }
        Fight.RunUntil(() => Game.GetCurrentStage() == lastFloor);
        Game.GiveUp();
        Fight.Run(1f);
    }

    /// <summary>Starts a battle on the stage ladder, from which the player can enter a dungeon.</summary>
    static void StartWithStrongParty() => Fight.StartOnLadder(stage: 30, heroLevel: 400, seconds: 0f, heroCount: 8);

    /// <summary>Lets the members of the player's guild fight in the material dungeon for some seconds.</summary>
    static void StartMaterialDungeon()
    {
        FormationScenes.StartWithArmy(members: 14);
        Game.StartMaterialDungeon();
        Fight.Run(4f);
    }

    /// <returns>The slots into which the player puts potions. They are still empty.</returns>
    static PotionSlots OpenEndlessDungeonWithPotions()
    {
        ExampleGame.Start();
        AddPotions();
        WindowManager.Instance.Show(null, eWindowType.WorldMapInfinityDungeon);
        return TopWindow.Object.GetComponentsInChildren<PotionSlots>().Single();
    }

    /// <summary>Puts potions of both grades into the storage.</summary>
    static void AddPotions()
    {
        for (eItemID potion = PortionAttackStamina; potion <= RarePortionCriticalTough; potion++)
        {
            bool isRare = potion >= RarePortionAttackStamina;
            ItemInfo item = ExampleBag.CreateItem(potion, isRare ? eItemQuality.B : eItemQuality.C);
            StorageManager.Instance.AddItem(item, 3);
        }
    }
}
