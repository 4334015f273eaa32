namespace Vellicor.Gallery;

/// <summary>The sea with a season under way, and its windows.</summary>
static class IslandScenes
{
    static readonly string[] names = ["Mina", "Taro77", "하늘바람", "OldOak", "[b]Lysander", "Quince", "늑대왕", "Bertil"];

    [Scene("islands")]
    static void Sea(SceneObject canvas) => Open(holdsIsland: true);

    [Scene("islands, full storage")]
    static void FullStorage(SceneObject canvas)
    {
        Open(holdsIsland: true);
        DataManager.Instance.userData.userSaveData.islandLastGetItemTime = Util.GetAddDayTime(-2);
        DataManager.Instance.userData.islandStorageData.CheckAddResource();
    }

    [Scene("islands, not joined")]
    static void NotJoined(SceneObject canvas) => Open(holdsIsland: false);

    [Scene("islands, yield")]
    static void Yield(SceneObject canvas) => OpenIsland(level: 5);

    [Scene("islands, holders")]
    static void Holders(SceneObject canvas) => OpenIsland(level: 3).GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);

    /// <summary>The player's shield has run out.</summary>
    [Scene("islands, own one")]
    static void OwnOne(SceneObject canvas) =>
        OpenIsland(level: 3, holdsIsland: true).GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);

    [Scene("islands, fight for a lesser one")]
    static void LesserOne(SceneObject canvas)
    {
        WorldMapIslandInformation island = OpenIsland(level: 1).GetRequiredComponent<WorldMapIslandInformation>();
        DataManager.Instance.userData.userSaveData.participateIsland = DataManager.Instance.userData.islandData.GetMyIslandInfo().hasDomination = true;
        island.OnClick_FightWithMonster();
    }

    [Scene("islands, team")]
    static void Team(SceneObject canvas)
    {
        Open(holdsIsland: false);
        List<UserCharacterInfo> heroes = DataManager.Instance.userData.userCharacterData.GetAllPurchasedCharacterList(false);
        for (int i = 0; i < Math.Min(heroes.Count, 5); i++)
            heroes[i].islandPosition = (eUnitPosition)(1 + 2 * i);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.IslandBattleFormation);
    }

    [Scene("islands, team without heroes")]
    static void EmptyTeam(SceneObject canvas)
    {
        Open(holdsIsland: false);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.IslandBattleFormation);
    }

    [Scene("islands, leaving")]
    static void Leaving(SceneObject canvas)
    {
        Open(holdsIsland: true);
        WorldMapIsland.Instance.CancelParticipant();
    }

    [Scene("islands, log")]
    static void BattleLog(SceneObject canvas)
    {
        Open(holdsIsland: true);
        OneAnswer.Give(eServerAPIType.IslandBattleLogList, new IslandBattleLogDataClass
        {
            battleLogList = [.. names.Select((name, i) => new IslandBattleLogInfoClass
            {
                islandLevel = 3, userNo = i + 100, nickname = name, portraitIndex = 3 * i + 2,
                result = i == 0 ? eBattleResult.Lose : eBattleResult.Win, date = Util.GetAddHourTime(Util.Now(), -6 * i - 1),
            })],
        });
        MessageBoxManager.Instance.Show(null, eMessageBoxType.IslandBattleLog);
    }

    static SceneObject OpenIsland(int level, bool holdsIsland = false)
    {
        Open(holdsIsland);
        OneAnswer.Give(eServerAPIType.GetIslandDetailInfo, new IslandDetailInfoClass
        {
            maximumUserCount = 30,
            currentUserCount = 23,
            isMine = holdsIsland,
            userList = [.. names.Select((name, i) => new IslandUserInfo
            {
                userNo = holdsIsland && i == 2 ? DataManager.GetUserNo() : i + 100, nickname = name,
                portrait = 5 * i + 1, getDate = Util.GetAddHourTime(Util.Now(), -7 * i - 2),
                finishedShieldTime = i % 3 == 1 ? Util.GetAddHourTime(Util.Now(), i) : "",
            })],
        });
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapIslandInformation, level);
        return MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
    }

    static void Open(bool holdsIsland)
    {
        MapScenes.Open(stage: 1284).SetWorldMapMode(eWorldMapMode.Island);
        UserData player = DataManager.Instance.userData;
        (player.userSaveData.islandTicket, player.userSaveData.islandTicketPurchase, player.userSaveData.islandParticipantTicket) = (4, 3, 1);
        (player.userSaveData.participateIsland, player.userSaveData.islandLastGetItemTime) = (holdsIsland, Util.Now());
        if (holdsIsland)
            player.userSaveData.AddShieldTime(9);
        player.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, new IslandAllInfoClass
        {
            season = 12,
            seasonFinishDate = Util.GetAddDayTime(3),
            islandList = [.. new[] { (37, 50), (40, 40), (22, 30), (19, 20), (10, 10), (5, 5) }.Select(places => new IslandInfoClass { currentUserCount = places.Item1, maximumUserCount = places.Item2 })],
            myIslandInfo = new() { hasDomination = holdsIsland, islandLevel = 3 },
        });
        // The map now opens at the player's island.
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
    }
}
