namespace Vellicor.Gallery;

/// <summary>The regions of the world map, the forest's mine and the windows of the forest's workers.</summary>
static class MapScenes
{
    static readonly string[] otherPlayerNames =
    [
        "Mina", "Taro77", "하늘바람", "OldOak", "Lysander", "Quince", "늑대왕", "Bertil", "Sofía", "Pepper", "Kaito", "Wanderer",
        "Ivo", "달빛기사", "Hazel", "Grimm", "Nils", "Aurora", "Tomek", "Yuki",
    ];

    [Scene("map forest")]
    static void Forest(SceneObject canvas) => Open(stage: 320);

    [Scene("map forest, question about new players")]
    static void QuestionAboutNewPlayers(SceneObject canvas)
    {
        Open(stage: 320);
        WorldMap.Instance.TabContent.GetComponentsInChildren<WorldMapUI>().First().OnClick_NewPlayers();
    }

    [Scene("map forest, first steps")]
    static void ForestFirstSteps(SceneObject canvas) => Open(stage: 5);

    [Scene("map forest, foot")]
    static void ForestFoot(SceneObject canvas) => Open(stage: 100);

    [Scene("map forest, first page's top")]
    static void ForestFirstPageTop(SceneObject canvas) => Open(stage: 460);

    [Scene("map forest, second page")]
    static void ForestSecondPage(SceneObject canvas) => Open(stage: 1284);

    [Scene("map forest, third page")]
    static void ForestThirdPage(SceneObject canvas) => Open(stage: 2000);

    [Scene("map forest, top")]
    static void ForestTop(SceneObject canvas) => Open(stage: 4720);

    /// <summary>All other players have cleared more stages than the forest has.</summary>
    [Scene("map forest, far beyond its end")]
    static void ForestBeyondEnd(SceneObject canvas) => Open(stage: 9000);

    [Scene("map forest, end")]
    static void ForestEnd(SceneObject canvas) => Open(stage: 4800);

    /// <summary>The boxes fill up, and the worker brings the first flowers home. The scene goes on, so it can be recorded as a film.</summary>
    [Scene("map forest at work")]
    static void ForestAtWork(SceneObject canvas)
    {
        Open(stage: 260);
        DataManager.Instance.userData.worldMapMinerData.minerList[0].Hire();
        ForestWorker worker = WorldMapObjectManager.Instance.worker;
        while (worker.carriedItem?.IsFlower() is not true)
            World.Current.Step(1f / 30f);
        Run(seconds: 6f);
    }

    [Scene("map gardener")]
    static void Gardener(SceneObject canvas) => OpenWorker(eNPCID.Gardener, level: 2);

    [Scene("map logger, highest level")]
    static void LoggerWithMaxLevel(SceneObject canvas) => OpenWorker(eNPCID.Logger, level: 5);

    /// <summary>Two miners have worked for nine hours while the player was away, so the basket contains gold.</summary>
    [Scene("forest mine")]
    static void ForestMine(SceneObject canvas)
    {
        WorldMap map = Open(stage: 1284);
        UserData player = DataManager.Instance.userData;
        HireMiner(eMinerType.ProbationaryMiner, level: 14);
        HireMiner(eMinerType.ExpertMiner, level: 6);
        player.userSaveData.lastSaveTime = Util.GetAddTime(-9 * 3600);
        player.OnResult(eServerAPIType.LoadUserData, eServerResult.OK, Json.Read<SaveDataClass>(new SaveData().ToJson())!);

        // Loading a save sends requests. Without a server, they would fail with a message.
        WWWManager.Instance.StopRoutines();
        player.worldMapMinerData.FillBasketAndStartMining();
        map.OnClick_ForestMine();
        Run(seconds: 200f);

        void HireMiner(eMinerType type, int level)
        {
            WorldMapMinerInfo miner = player.worldMapMinerData.minerList[(int)type];
            miner.Hire();
            miner.level = level;
        }
    }

    [Scene("map islands")]
    static void Islands(SceneObject canvas) => Open(stage: 1284).ShowRegion(eMapRegion.Island);

    [Scene("map ice kingdom")]
    static void IceKingdom(SceneObject canvas) => OpenPage(stage: 3100, eMapRegion.IceKingdom, pageIndex: 0);

    [Scene("map ice kingdom, second page")]
    static void IceKingdomSecondPage(SceneObject canvas) => OpenPage(stage: 3100, eMapRegion.IceKingdom, pageIndex: 1);

    [Scene("map ice kingdom, third page")]
    static void IceKingdomThirdPage(SceneObject canvas) => OpenPage(stage: 3100, eMapRegion.IceKingdom, pageIndex: 2);

    [Scene("map hellfire")]
    static void Hellfire(SceneObject canvas) => OpenPage(stage: 7100, eMapRegion.Hellfire, pageIndex: 0);

    [Scene("map hellfire, second page")]
    static void HellfireSecondPage(SceneObject canvas) => OpenPage(stage: 7100, eMapRegion.Hellfire, pageIndex: 1);

    [Scene("map hellfire, third page")]
    static void HellfireThirdPage(SceneObject canvas) => OpenPage(stage: 7100, eMapRegion.Hellfire, pageIndex: 2);

    [Scene("map list of regions")]
    static void ListOfRegions(SceneObject canvas)
    {
        Open(stage: 1284);
        WindowManager.Instance.Show(null, eWindowType.RegionList);
    }

    /// <summary>Opens a region above the forest, and scrolls to one of its three pages.</summary>
    static void OpenPage(int stage, eMapRegion region, int pageIndex)
    {
        Open(stage).ShowRegion(region);
        if (pageIndex > 0)
            ScrollToPage(pageIndex);
    }

    /// <param name="pageIndex">A page of the region that is shown, from 0 for the lowest.</param>
    internal static void ScrollToPage(int pageIndex)
    {
        MapScroll land = WorldMap.Instance.TabContent.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.ActiveSelf);
        land.MoveToAndStay(pageIndex * MapScroll.Height);
    }

    /// <summary>Opens the map with twenty other players in the forest.</summary>
    /// <param name="stage">The highest stage that the player has cleared, at which the player's marker stands.</param>
    internal static WorldMap Open(int stage)
    {
        ExampleGame.Start();
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageEver(eStageMode.Forest, stage);
        player.SetCurrentStageLevel(eStageMode.Forest, stage);
        player.userSaveData.nickName = "Sandra";
        ExampleGame.ShowStage(stage);

        WorldMap map = WorldMap.Instance;
        map.Init();
        while (!ForestGrid.Instance.IsBuilt)
            World.Current.Step(1f / 60f);
        map.BuildForest();
        WorldMapObjectManager.Instance.Init();
        map.MoveOwnMarkerToStage();
        MainMenu.Instance.ShowMenu(eMainMenu.WorldMap, reload: false);

        int otherPlayersStage = Math.Max(stage, 200);
        map.OnResult(eServerAPIType.RequestOtherStageUser, eServerResult.OK, new ArmyUserDataClass
        {
            loadedStageUserDataTime = Util.GetStartOfDay(daysFromToday: 0),
            armyUserList = [.. otherPlayerNames.Select((name, index) => CreateOtherPlayer(index, name, otherPlayersStage))],
        });
        return map;
    }

    /// <summary>Creates one of the other players. Twelve of them are below the player's stage and eight above, as the server chooses them.</summary>
    static ArmyUserInfoClass CreateOtherPlayer(int index, string name, int playerStage)
    {
        bool isBelowPlayer = index < 12;
        float stageRatio = isBelowPlayer ? 0.62f + 0.031f * index : 0.68f + 0.031f * index;
        bool hasGift = index is 10 or 13;
        return new ArmyUserInfoClass
        {
            userNo = index + 100,
            nickname = name,
            portrait = index + 1,
            stage = (int)(playerStage * stageRatio),
            realMaxStage = playerStage,
            clearedStageCount = hasGift ? playerStage : playerStage * (index * 7 % 10) / 100,
        };
    }

    /// <summary>Opens the window in which the player raises a worker's level.</summary>
    static void OpenWorker(eNPCID worker, int level)
    {
        Open(stage: 320);
        WorldMapNPCInfo info = DataManager.Instance.userData.worldMapNPCData.GetNPC(worker)!;
        info.level = level;
        WindowManager.Instance.Show(null, eWindowType.WorldMapNPCUpgrade, info);
    }

    static void Run(float seconds)
    {
        const float step = 1f / 30f;
        for (float elapsed = 0f; elapsed < seconds; elapsed += step)
            World.Current.Step(step);
    }
}
