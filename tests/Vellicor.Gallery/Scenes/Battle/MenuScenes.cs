namespace Vellicor.Gallery;

/// <summary>The battle menu, and the dungeons and the training that the player enters there.</summary>
static class MenuScenes
{
    /// <summary>The highest level of the swamp that the player can enter in these scenes.</summary>
    const int HighestSwampLevel = 34;

    static DungeonInfo Swamp => DataManager.Instance.userData.dungeonData.GetDungeonList().Find(dungeon => dungeon.dungeonType == eDungeonType.Swamp)!;

    [Scene("battle menu, dungeons")]
    static void DungeonTab(SceneObject canvas) => OpenBattleMenu();

    [Scene("battle menu, levels of a dungeon")]
    static void DungeonLevels(SceneObject canvas) => OpenLevelsOfSwamp();

    [Scene("battle menu, levels of the raid")]
    static void RaidLevels(SceneObject canvas)
    {
        OpenBattleMenu();
        DungeonInfo raid = DataManager.Instance.userData.dungeonData.GetRaidList()[0];
        raid.maxClearLevel = 12;
        PvPUI.Instance.ShowSelectDungeonLevel(raid);
    }

    [Scene("battle in a dungeon")]
    static void DungeonBattle(SceneObject canvas) => StartDungeonBattle(dungeonLevel: 4);

    [Scene("battle in a dungeon, won")]
    static void WonDungeonBattle(SceneObject canvas)
    {
        StartDungeonBattle(dungeonLevel: 1);
        GameManager.Instance.FinishBattle(eBattleResult.Win);
    }

    [Scene("battle lost")]
    static void LostDungeonBattle(SceneObject canvas)
    {
        StartDungeonBattle(dungeonLevel: 4);
        GameManager.Instance.FinishBattle(eBattleResult.Lose);
    }

    /// <summary>The rewards of a dungeon in which the player has won without a battle.</summary>
    [Scene("battle won")]
    static void SweptDungeon(SceneObject canvas)
    {
        OpenLevelsOfSwamp();
        GameManager.Instance.SetDungeonLevel(Swamp, HighestSwampLevel);
        GameManager.Instance.RewardDungeonVictory(wasSwept: true);
    }

    /// <summary>The party fights against five dummies.</summary>
    [Scene("battle in a training")]
    static void TrainingBattle(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 1f, heroCount: 6);
        var dummies = new TrainingInfo { stageLevel = 60 };
        var positions = new TrainingPositionInfo { position = [true, true, true, false, true, false, false, true, false] };
        GameManager.Instance.StartTraining(dummies, positions);
        Fight.Run(6f);
    }

    [Scene("window training")]
    static void TrainingWindow(SceneObject canvas)
    {
        ExampleGame.Start();
        WindowManager.Instance.Show(null, eWindowType.Training);
    }

    static void OpenBattleMenu()
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 2f);
        MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: false);
    }

    static void OpenLevelsOfSwamp()
    {
        OpenBattleMenu();
        Swamp.maxClearLevel = HighestSwampLevel;
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);
    }

    /// <summary>Starts a battle in the swamp, and lets it run for some seconds.</summary>
    static void StartDungeonBattle(int dungeonLevel)
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 1f, heroCount: 6);
        GameManager.Instance.SetDungeonLevel(Swamp, dungeonLevel);
        GameManager.Instance.StartDungeon();
        Fight.Run(5f);
    }
}
