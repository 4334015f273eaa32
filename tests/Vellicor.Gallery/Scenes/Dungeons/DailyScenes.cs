using static Vellicor.Protocol.eItemID;

namespace Vellicor.Gallery;

/// <summary>The dungeons of the day, before and during a run.</summary>
static class DailyScenes
{
    static GameManager Game => GameManager.Instance;

    [Scene("dungeon infinity, with potions")]
    static void Infinity(SceneObject canvas)
    {
        StartWithPotions();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapInfinityDungeon);
        canvas.GetComponentsInChildren<PotionSlots>().First().FillSlotsWithBestPotions();
    }

    [Scene("dungeon infinity, closed until tomorrow")]
    static void Closed(SceneObject canvas)
    {
        StartWithPotions();
        DataManager.Instance.userData.userSaveData.dailyInfinityDungeonDate = Util.NowOnTime(1);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapInfinityDungeon);
        canvas.GetComponentsInChildren<TabControl>().Last().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
    }

    [Scene("dungeon basement")]
    static void Basement(SceneObject canvas)
    {
        StartWithPotions();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapBasementDungeon);
    }

    [Scene("dungeon material")]
    static void Material(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        AddPotions();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapMaterialDungeon);
    }

    [Scene("dungeon material, fight")]
    static void Members(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 30, heroLevel: 400, seconds: 0f, heroCount: 8);
        FormationScenes.StartWithArmy(members: 14);
        Game.StartMaterialDungeon();
        Fight.Run(4f);
    }

    [Scene("dungeon material, won")]
    static void Won(SceneObject canvas)
    {
        Members(canvas);
        for (int floor = 1; floor <= 6; floor++)
        {
            Fight.RunUntil(() => Game.GetCurrentStage() == floor && !Game.IsFinishedBattle() && UnitManager.Instance.IsAllReadyToBattle());
            foreach (Unit unit in UnitManager.Instance.GetEnemyList().ToList())
                unit.ProcessDieImmediately();
        }
        Fight.RunUntil(() => Game.GetCurrentStage() == 7);
        Game.GiveUp();
        Fight.Run(1f);
    }

    [Scene("potion choice")]
    static void Choice(SceneObject canvas)
    {
        StartWithPotions();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapInfinityDungeon);
        PotionSlots potions = canvas.GetComponentsInChildren<PotionSlots>().First();
        potions.SetSelected(potions.Object.GetComponentsInChildren<SelectPotionItem>().First());
    }

    [Scene("dungeon infinity, fight")]
    static void ThirdFloor(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 30, heroLevel: 400, seconds: 0f, heroCount: 8);
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
            hero.reinforceLevel = 20_000;
        Game.Potions = new ActivePotions([ExampleBag.CreateItem(RarePortionAttackStamina, eItemQuality.B), ExampleBag.CreateItem(PortionDefence, eItemQuality.C)]);
        Game.StartInfinityDungeon();
        Fight.RunUntil(() => Game.GetCurrentStage() == 3 && !Game.IsFinishedBattle());
        Fight.Run(1.5f);
    }

    [Scene("dungeon basement, an opponent")]
    static void Opponent(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 30, heroLevel: 400, seconds: 0f, heroCount: 8);
        var opponent = new UserData();
        (opponent.userSaveData.nickName, opponent.userSaveData.portraitIndex) = ("Thorvald", 7);
        Game.StartBasementDungeon(opponent);
        Fight.Run(4f);
    }

    internal static void StartWithPotions()
    {
        Play.Start();
        AddPotions();
    }

    static void AddPotions()
    {
        for (eItemID potion = PortionAttackStamina; potion <= RarePortionCriticalTough; potion++)
            StorageManager.Instance.AddItem(ExampleBag.CreateItem(potion, potion >= RarePortionAttackStamina ? eItemQuality.B : eItemQuality.C), 3);
    }
}
