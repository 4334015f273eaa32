namespace Vellicor.Gallery;

/// <summary>The world map's regions.</summary>
static class MapScenes
{
    static readonly string[] others =
    [
        "Mina", "Taro77", "하늘바람", "OldOak", "Lysander", "Quince", "늑대왕", "Bertil", "Sofía", "Pepper", "Kaito", "Wanderer",
        "Ivo", "달빛기사", "Hazel", "Grimm", "Nils", "Aurora", "Tomek", "Yuki",
    ];

    [Scene("map forest")]
    static void Forest(SceneObject canvas) => Open(stage: 320);

    [Scene("map forest, first steps")]
    static void FirstSteps(SceneObject canvas) => Open(stage: 5);

    [Scene("map forest, foot")]
    static void Foot(SceneObject canvas) => Open(stage: 100);

    [Scene("map forest, first page's top")]
    static void FirstTop(SceneObject canvas) => Open(stage: 460);

    [Scene("map forest, third page")]
    static void ThirdPage(SceneObject canvas) => Open(stage: 2000);

    [Scene("map forest, end")]
    static void End(SceneObject canvas) => Open(stage: 4800);

    /// <summary>The boxes fill, and the worker brings the first flowers home. Nice as a film.</summary>
    [Scene("map forest at work")]
    static void AtWork(SceneObject canvas)
    {
        Open(stage: 260);
        DataManager.Instance.userData.worldMapMinerData.minerList[0].DoPurchase();
        WorldMapNPC worker = WorldMapObjectManaer.Instance.worker;
        while (worker.carriedItem?.IsFlower() is not true)
            World.Current.Step(1f / 30f);
        for (float time = 0f; time < 6f; time += 1f / 30f)
            World.Current.Step(1f / 30f);
    }

    [Scene("map gardener")]
    static void Gardener(SceneObject canvas) => Visit(eNPCID.Gardener, level: 2);

    [Scene("map logger, highest level")]
    static void Logger(SceneObject canvas) => Visit(eNPCID.Logger, level: 5);

    static void Visit(eNPCID who, int level)
    {
        Open(stage: 320);
        WorldMapNPCInfo npc = DataManager.Instance.userData.worldMapNPCData.GetNPC(who)!;
        npc.level = level;
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapNPCUpgrade, npc);
    }

    /// <summary>Two miners have worked through the night.</summary>
    [Scene("forest mine")]
    static void Mine(SceneObject canvas)
    {
        WorldMap map = Open(stage: 1284);
        UserData player = DataManager.Instance.userData;
        foreach (var (type, level) in new[] { (eMinerType.ProbationaryMiner, 14), (eMinerType.ExpertMinder, 6) })
        {
            player.worldMapMinerData.minerList[(int)type].DoPurchase();
            player.worldMapMinerData.minerList[(int)type].level = level;
        }
        player.userSaveData.lastSaveTime = Util.GetAddTime(-9 * 3600);
        player.OnResult(eServerAPIType.LoadUserData, eServerResult.OK, Json.Read<SaveDataClass>(new SaveData().ToJson())!);
        WWWManager.Instance.StopRoutines();    // what a load asks for would time out here
        player.worldMapMinerData.SetStartMining();
        map.OnClick_EnterMine1();
        for (float time = 0f; time < 200f; time += 1f / 30f)
            World.Current.Step(1f / 30f);
    }

    [Scene("map forest, second page")]
    static void SecondPage(SceneObject canvas) => Open(stage: 1284);

    [Scene("map forest, top")]
    static void Top(SceneObject canvas) => Open(stage: 4720);

    [Scene("map islands")]
    static void Islands(SceneObject canvas) => Open(stage: 1284).SetWorldMapMode(eWorldMapMode.Island);

    [Scene("map ice kingdom")]
    static void IceKingdom(SceneObject canvas) => Open(stage: 3100).SetWorldMapMode(eWorldMapMode.IceKingdom);

    [Scene("map hellfire")]
    static void Hellfire(SceneObject canvas) => Open(stage: 7100).SetWorldMapMode(eWorldMapMode.Hellfire);

    [Scene("map list of regions")]
    static void Regions(SceneObject canvas)
    {
        Open(stage: 1284);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapScroll);
    }

    /// <summary>The map of a player who has climbed so far.</summary>
    internal static WorldMap Open(int stage)
    {
        Play.Start();
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, stage);
        DataManager.Instance.userData.SetClearedCurrentStageLevel(eStageMode.Forest, stage);
        DataManager.Instance.userData.userSaveData.nickName = "Sandra";
        Play.ShowStage(stage);
        WorldMap.Instance.Init();
        while (!NodeManager.Instance.FinishInit())
            World.Current.Step(1f / 60f);
        WorldMap map = WorldMap.Instance;
        map.InitObject();
        WorldMapObjectManaer.Instance.Init();
        map.UpdateMyArmyPos();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        map.OnResult(eServerAPIType.RequestOtherStageUser, eServerResult.OK, new ArmyUserDataClass
        {
            loadedStageUserDataTime = Util.NowOnTime(0),
            armyUserList = [.. others.Select((name, i) => Other(i, name, Math.Max(stage, 200)))],
        });
        return map;
    }

    /// <summary>Twelve below the player, eight above, as the server chooses them. Two of them have left something.</summary>
    static ArmyUserInfoClass Other(int no, string name, int stage) => new()
    {
        userNo = no + 100,
        nickname = name,
        portrait = no + 1,
        stage = (int)(stage * (no < 12 ? 0.62f + 0.031f * no : 0.68f + 0.031f * no)),
        realMaxStage = stage,
        clearedStageCount = no is 10 or 13 ? stage : stage * (no * 7 % 10) / 100,
    };
}
