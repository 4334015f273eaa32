using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>What surrounds the stage ladder: boosters, chests, the time away, the way to another server.</summary>
static class FlowScenes
{
    const int Hour = 3_600, Day = 24 * Hour;

    [Scene("boosters")]
    static void Boosters(SceneObject canvas)
    {
        Play.Start();
        AddBoosters();
    }

    [Scene("booster control")]
    static void BoosterControl(SceneObject canvas)
    {
        Play.Start();
        AddBoosters();
        BuffManager.Instance.GetBuffItem(eBuffMenuType.Speed).OnClick_Item();
    }

    [Scene("chest")]
    static void Chest(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 412, heroLevel: 60, seconds: 3f);
        StageTreasureBox.Build().SetShow();
    }

    [Scene("chest open")]
    static void OpenChest(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 412, heroLevel: 60, seconds: 3f);
        StageTreasureBox chest = StageTreasureBox.Build();
        chest.SetShow();
        World.Current.Random.QueueValues(0.3f);
        chest.DoTouch();
    }

    [Scene("window time away")]
    static void TimeAway(SceneObject canvas)
    {
        Play.Start();
        UserData player = DataManager.Instance.userData;
        UserSaveData record = player.userSaveData;
        record.lastSaveTime = Util.GetAddTime(-3 * Day);
        record.finishSpeedTime = Util.GetAddTime(-Day);
        record.finish3xSpeedTime = Util.GetAddTime(-2 * Day);
        record.finishGoldBuffTime = Util.GetAddTime(Day);
        record.realMaxStageLevel = 1284;
        var save = new SaveData();
        save.ToJson();
        player.OnResult(eServerAPIType.LoadUserData, eServerResult.OK, save);
        while (StorageManager.Instance.GetEmptySlotCount() > 9)    // some of the finds go to the mail box
            StorageManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.PortionDefence)!);
        MessageBoxManager.Instance.Show(null, Kind.AutoBattleResult, 3 * 24 * 60);
    }

    [Scene("window time away, nothing found")]
    static void ShortTimeAway(SceneObject canvas)
    {
        Play.Start();
        MessageBoxManager.Instance.Show(null, Kind.AutoBattleResult, new AwayReward(new TimeAway(12 * 60, 0, 0, 0), [840, 2, 510], []));
    }

    [Scene("window server transfer")]
    static void Transfer(SceneObject canvas)
    {
        ShowClosingServer(canvas);
        MessageBoxManager.Instance.Show(null, Kind.ServerTransfer);
    }

    [Scene("main screen on a closing server")]
    static void ShowClosingServer(SceneObject canvas)
    {
        Play.Start();
        World.Current.Settings.SetInt("MainServer", 7);
        DataManager.SetMainServer();
        StartManager.Instance.OnResult(eServerAPIType.GetServerList, eServerResult.OK, $"7,0,0,1|1,0,0,0#{Util.GetAddTime(9 * Day + 5 * Hour)}");
        StartManager.Instance.Hide();
        ServerTransferManager.Instance.Object.SetActive(true);
    }

    [Scene("battle hints")]
    static void Hints(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 412, heroLevel: 60, seconds: 3f);
        GameManager.Instance.SetCurrentGameType(eGameType.BasementDungeon);
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, 1284);
        UIManager.Instance.ShowTopRightMenu(false);
        BattleHints hints = BattleHints.Instance;
        hints.SetShow(true);
        foreach (eBuffInfo info in Enum.GetValues<eBuffInfo>())
            GameManager.Instance.ShowBuffInfo(info);
        hints.ShowPotions(ItemData.Instance.GetRandomFlower(), ItemData.Instance.GetRandomMine());
    }

    static void AddBoosters()
    {
        BuffManager boosters = BuffManager.Instance;
        boosters.Init();
        boosters.AddBuff(eBuffMenuType.Speed, 5 * Hour, is3xSpeed: true);
        boosters.AddBuff(eBuffMenuType.AutoLevelUp, 40 * 60, is3xSpeed: false);
        boosters.AddBuff(eBuffMenuType.AutoExtract, 9 * Day, is3xSpeed: false);
        boosters.AddBuff(eBuffMenuType.StageGold2x, 30 * Day, is3xSpeed: false);
        boosters.GetBuffItem(eBuffMenuType.AutoLevelUp).SetEnable(enable: false, showMessage: false);
    }
}
