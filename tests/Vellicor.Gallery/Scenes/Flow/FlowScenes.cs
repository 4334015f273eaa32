namespace Vellicor.Gallery;

/// <summary>What the player sees around the battles: boosters, chests, badges, the reward for the time away, and the move to another server.</summary>
static class FlowScenes
{
    // Durations in seconds.
    const int Minute = 60;
    const int Hour = 60 * Minute;
    const int Day = 24 * Hour;

    static UserData Player => DataManager.Instance.userData;

    [Scene("boosters")]
    static void Boosters(SceneObject canvas) => StartWithBoosters();

    [Scene("booster control")]
    static void BoosterWindow(SceneObject canvas)
    {
        StartWithBoosters();
        BuffManager.Instance.GetBoosterIcon(eBuffMenuType.Speed).OnClick_Icon();
    }

    [Scene("chest")]
    static void ClosedChest(SceneObject canvas) => ShowChestInBattle();

    [Scene("chest open")]
    static void OpenedChest(SceneObject canvas) => OpenChestWithGold();

    /// <summary>The coins of the chest on their way to the counter.</summary>
    [Scene("chest, flying coins")]
    static void FlyingCoins(SceneObject canvas)
    {
        OpenChestWithGold();
        Fight.Run(seconds: 1.3f);
    }

    static void OpenChestWithGold()
    {
        const float randomValueForGold = 0.3f;
        StageTreasureBox chest = ShowChestInBattle();
        World.Current.Random.QueueValues(randomValueForGold);
        chest.OpenByTouch();
    }

    /// <summary>The reward for three days away. Because the storage is nearly full, some of the resources were sent by mail.</summary>
    [Scene("window time away")]
    static void RewardForTimeAway(SceneObject canvas)
    {
        const int daysAway = 3;
        const int freeSlots = 9;
        ExampleGame.Start();
        UserSaveData record = Player.userSaveData;
        record.lastSaveTime = Util.GetAddTime(-daysAway * Day);
        record.finish3xSpeedTime = Util.GetAddTime(-2 * Day);
        record.finishSpeedTime = Util.GetAddTime(-1 * Day);
        record.finishGoldBuffTime = Util.GetAddTime(1 * Day);
        record.realMaxStageLevel = 1284;
        SaveAndLoadPlayer();

        while (StorageManager.Instance.GetEmptySlotCount() > freeSlots)
            StorageManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.PortionDefence)!);
        WindowManager.Instance.Show(null, eWindowType.AutoBattleResult, daysAway * Day / Minute);
    }

    /// <summary>The reward for twelve minutes away, in which the workers on the world map have found nothing.</summary>
    [Scene("window time away, nothing found")]
    static void RewardWithoutResources(SceneObject canvas)
    {
        ExampleGame.Start();
        var away = new TimeAway(Total: 12 * Minute, DoubleSpeed: 0, TripleSpeed: 0, DoubleGold: 0);
        long[] amounts = [840, 2, 510];    // gold, rebirth points and silver
        WindowManager.Instance.Show(null, eWindowType.AutoBattleResult, new AwayReward(away, amounts, Found: []));
    }

    /// <summary>The button with the castle shows when the player's main server closes.</summary>
    [Scene("main screen on a closing server")]
    static void ClosingServer(SceneObject canvas) => StartOnClosingServer();

    [Scene("window server transfer")]
    static void ServerTransfer(SceneObject canvas)
    {
        StartOnClosingServer();
        WindowManager.Instance.Show(null, eWindowType.ServerTransfer);
    }

    /// <summary>The badges beside a battle away from the stage ladder: on the left everything that makes a team stronger or weaker, on the right the potions.</summary>
    [Scene("battle hints")]
    static void BadgesBesideBattle(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 412, heroLevel: 60, seconds: 3f);
        GameManager.Instance.SetCurrentGameType(eGameType.BasementDungeon);
        Player.SetHighestStageEver(eStageMode.Forest, 1284);
        UIManager.Instance.ShowLadderControls(false);

        BattleHints badges = BattleHints.Instance;
        badges.ShowBadges(true);
        foreach (eBuffInfo badge in Enum.GetValues<eBuffInfo>())
            GameManager.Instance.ShowBuffInfo(badge);

        // Other items take the place of potions here.
        badges.ShowPotions(ItemData.Instance.GetRandomFlower(), ItemData.Instance.GetRandomOre());
    }

    /// <summary>Starts the game with four boosters, of which the second is switched off.</summary>
    static void StartWithBoosters()
    {
        ExampleGame.Start();
        BuffManager boosters = BuffManager.Instance;
        boosters.Init();
        boosters.AddBuff(eBuffMenuType.Speed, 5 * Hour, is3xSpeed: true);
        boosters.AddBuff(eBuffMenuType.AutoLevelUp, 40 * Minute, is3xSpeed: false);
        boosters.AddBuff(eBuffMenuType.AutoExtract, 9 * Day, is3xSpeed: false);
        boosters.AddBuff(eBuffMenuType.StageGold2x, 30 * Day, is3xSpeed: false);
        boosters.GetBoosterIcon(eBuffMenuType.AutoLevelUp).SetEnabled(isOn: false, byPlayer: false);
    }

    static StageTreasureBox ShowChestInBattle()
    {
        Fight.StartOnLadder(stage: 412, heroLevel: 60, seconds: 3f);
        StageTreasureBox chest = StageTreasureBox.Build();
        chest.AppearClosed();
        return chest;
    }

    /// <summary>Loads the player's record as at the start of the game. The reward for the time away depends on the times that were loaded.</summary>
    static void SaveAndLoadPlayer()
    {
        var save = new SaveData();
        save.ToJson();    // also writes the record into the save
        Player.OnResult(eServerAPIType.LoadUserData, eServerResult.OK, save);
    }

    /// <summary>Starts the game on a main server that closes in nine days.</summary>
    static void StartOnClosingServer()
    {
        const int closingServer = 7;
        ExampleGame.Start();
        World.Current.Settings.SetInt("MainServer", closingServer);
        DataManager.SetMainServer();

        string closingTime = Util.GetAddTime(9 * Day + 5 * Hour);
        StartManager title = StartManager.Instance;
        title.OnResult(eServerAPIType.GetServerList, eServerResult.OK, $"{closingServer},0,0,1|1,0,0,0#{closingTime}");
        title.Hide();
        ServerTransferManager.Instance.Object.SetActive(true);
    }
}
