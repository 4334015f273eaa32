using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>The battle menu, and what stands round the battles that are entered from it.</summary>
static class MenuScenes
{
    static DungeonInfo Swamp => DataManager.Instance.userData.dungeonData.GetDungeonList()[0];

    [Scene("battle menu, dungeons")]
    static void Dungeons(SceneObject canvas)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 2f);
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
    }

    [Scene("battle menu, levels of a dungeon")]
    static void Levels(SceneObject canvas)
    {
        Dungeons(canvas);
        Swamp.maxClearLevel = 34;
        PvPUI.Instance.ShowSelectDungeonLevel(Swamp);
    }

    [Scene("battle menu, levels of the raid")]
    static void RaidLevels(SceneObject canvas)
    {
        Dungeons(canvas);
        DungeonInfo raid = DataManager.Instance.userData.dungeonData.GetRaidList()[0];
        raid.maxClearLevel = 12;
        PvPUI.Instance.ShowSelectDungeonLevel(raid);
    }

    [Scene("battle in a dungeon")]
    static void InDungeon(SceneObject canvas) => EnterDungeon(level: 4, seconds: 5f);

    [Scene("battle in a dungeon, won")]
    static void WonInDungeon(SceneObject canvas)
    {
        EnterDungeon(level: 1, seconds: 5f);
        GameManager.Instance.FinishBattle(eBattleResult.Win);
    }

    [Scene("battle in a training")]
    static void InTraining(SceneObject canvas)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 1f, heroes: 6);
        bool[] position = [true, true, true, false, true, false, false, true, false];
        GameManager.Instance.StartTraining(new TrainingInfo { stageLevel = 60 }, new TrainingPositionInfo { position = position });
        Fight.Run(6f);
    }

    static void EnterDungeon(int level, float seconds)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 1f, heroes: 6);
        GameManager.Instance.SetDungeonLevel(Swamp, level);
        GameManager.Instance.StartDungeon();
        Fight.Run(seconds);
    }

    [Scene("battle won")]
    static void Won(SceneObject canvas)
    {
        Levels(canvas);
        GameManager.Instance.SetDungeonLevel(Swamp, 34);
        GameManager.Instance.SetClearDungeon(justShow: true);
    }

    [Scene("battle lost")]
    static void Lost(SceneObject canvas)
    {
        EnterDungeon(level: 4, seconds: 5f);
        GameManager.Instance.FinishBattle(eBattleResult.Lose);
    }

    [Scene("window training")]
    static void Training(SceneObject canvas)
    {
        Play.Start();
        MessageBoxManager.Instance.Show(null, Kind.Training);
    }
}
