/*
 * Shows the sea with its islands, and the windows for an island, the team and the battle log,
 * without a server. Open is the base of all scenes: it opens the map, sets the player's tickets
 * and times, and passes in the season's data as if a server had answered. OpenIsland builds on it
 * with the window of one island, and OpenHolders then switches that window to another tab. Answers
 * for the island's details and the battle log are given to OneAnswer before their window is shown.
 * Since Open overwrites the player's island data, scenes make their own changes after it.
 */
namespace Vellicor.Gallery;

/// <summary>The islands during a season, and their windows.</summary>
static class IslandScenes
{
    /// <summary>
    /// The order matters, because other values are computed from a name's index: the first one wins
    /// against the player in the log, and the third one stands on the player's own place. One name
    /// begins with a text tag, to show what the lists make of it.
    /// </summary>
    static readonly string[] playerNames = ["Mina", "Taro77", "하늘바람", "OldOak", "[b]Lysander", "Quince", "늑대왕", "Bertil"];

    static UserData Player => DataManager.Instance.userData;

    [Scene("islands")]
    static void Sea(SceneObject canvas) => Open(hasIsland: true);

    [Scene("islands, full storage")]
    static void FullStorage(SceneObject canvas)
    {
        Open(hasIsland: true);
        // Open has just set this time to now, so it must be moved back after Open and before the
        // yield is added.
        Player.userSaveData.islandLastGetItemTime = Util.GetAddDayTime(-2);
        Player.islandStorageData.AddYieldOfFullHours();
    }

    [Scene("islands, not joined")]
    static void NotJoined(SceneObject canvas) => Open(hasIsland: false);

    [Scene("islands, yield")]
    static void IslandYield(SceneObject canvas) => OpenIsland(level: 5);

    [Scene("islands, holders")]
    static void IslandHolders(SceneObject canvas) => OpenHolders(hasIsland: false);

    [Scene("islands, own one")]
    static void OwnIsland(SceneObject canvas) => OpenHolders(hasIsland: true);

    /// <summary>The player asks for a battle on a worse island than their own, so the game asks first.</summary>
    [Scene("islands, fight for a lesser one")]
    static void BattleForWorseIsland(SceneObject canvas)
    {
        OpenIsland(level: 1);
        // OpenIsland was called without hasIsland, since that would mark the island of level 1 as
        // the player's own. It also left the player outside the season, so both flags are set
        // here. The island held is then the one of level 3, which Open enters in either case.
        Player.userSaveData.participateIsland = true;
        Player.islandData.GetMyIslandInfo().hasDomination = true;
        TopWindow.Get<WorldMapIslandInformation>().OnClick_FightWithMonster();
    }

    [Scene("islands, team")]
    static void Team(SceneObject canvas)
    {
        const int maxHeroes = 5;
        Open(hasIsland: false);
        List<Hero> heroes = Player.heroData.GetAllPurchasedHeroList(false);
        // Gives the heroes every second position: 1, 3, 5, 7 and 9 for five of them. With fewer
        // heroes, the loop ends early and the remaining positions stay as they are.
        for (int i = 0; i < Math.Min(heroes.Count, maxHeroes); i++)
            heroes[i].islandPosition = (eUnitPosition)(1 + 2 * i);
        WindowManager.Instance.Show(null, eWindowType.IslandBattleFormation);
    }

    [Scene("islands, team without heroes")]
    static void EmptyTeam(SceneObject canvas)
    {
        Open(hasIsland: false);
        WindowManager.Instance.Show(null, eWindowType.IslandBattleFormation);
    }

    [Scene("islands, leaving")]
    static void LeavingTheSeason(SceneObject canvas)
    {
        Open(hasIsland: true);
        // Open with hasIsland also makes the player take part, so there is a season to leave.
        WorldMapIsland.Instance.AskToLeaveSeason();
    }

    [Scene("islands, log")]
    static void BattleLog(SceneObject canvas)
    {
        Open(hasIsland: true);
        // Must be in place before the window opens on the next step.
        OneAnswer.Give(eServerAPIType.IslandBattleLogList, new IslandBattleLogDataClass
        {
            battleLogList = [.. playerNames.Select(CreateBattle)],
        });
        WindowManager.Instance.Show(null, eWindowType.IslandBattleLog);

        // The battles run from the newest to the oldest, six hours apart: index 0 was one hour
        // ago, index 7 was 43 hours ago.
        static IslandBattleLogInfoClass CreateBattle(string playerName, int index) => new()
        {
            islandLevel = 3,
            userNo = index + 100,
            nickname = playerName,
            portraitIndex = 3 * index + 2,
            result = index == 0 ? eBattleResult.Lose : eBattleResult.Win,
            date = Util.GetAddHourTime(Util.Now(), -6 * index - 1),
        };
    }

    /// <summary>Opens the window of an island with the tab that lists the players who hold a place there.</summary>
    static void OpenHolders(bool hasIsland)
    {
        const int battleTab = 1;
        // Level 3 is the island that Open gives to the player, so the window agrees with the map
        // when hasIsland is true.
        OpenIsland(level: 3, hasIsland);
        TopWindow.ShowTab(battleTab);
    }

    /// <summary>Opens the window of an island.</summary>
    /// <param name="hasIsland">Whether the player holds a place on this island.</param>
    static void OpenIsland(int level, bool hasIsland = false)
    {
        Open(hasIsland);
        // The counts are independent of the list, which has only the eight names. With 23 of 30
        // places taken, the island isn't full.
        OneAnswer.Give(eServerAPIType.GetIslandDetailInfo, new IslandDetailInfoClass
        {
            maximumUserCount = 30,
            currentUserCount = 23,
            isMine = hasIsland,
            userList = [.. playerNames.Select(CreateHolder)],
        });
        WindowManager.Instance.Show(null, eWindowType.WorldMapIslandInformation, level);

        // Not static, because it reads hasIsland. The places were taken from 2 hours ago for index
        // 0 to 51 hours ago for index 7.
        IslandUserInfo CreateHolder(string playerName, int index)
        {
            // Only the user number marks the place as the player's; nickname and portrait stay
            // those of the list.
            bool isOwnPlace = hasIsland && index == 2;
            // True for the indexes 1, 4 and 7, whose shields last 1, 4 and 7 more hours. The
            // others get an empty text in place of a time.
            bool hasShield = index % 3 == 1;
            return new IslandUserInfo
            {
                userNo = isOwnPlace ? DataManager.GetUserNo() : index + 100,
                nickname = playerName,
                portrait = 5 * index + 1,
                getDate = Util.GetAddHourTime(Util.Now(), -7 * index - 2),
                finishedShieldTime = hasShield ? Util.GetAddHourTime(Util.Now(), index) : "",
            };
        }
    }

    /// <summary>Shows the sea.</summary>
    /// <param name="hasIsland">Whether the player takes part in the season and holds a place on the island of level 3.</param>
    static void Open(bool hasIsland)
    {
        // Comes first because MapScenes.Open starts the game; the values below are set on the
        // player it leaves behind.
        MapScenes.Open(ExampleGame.UsualStage).ShowRegion(eMapRegion.Island);
        UserSaveData save = Player.userSaveData;
        save.islandTicket = 4;
        save.islandTicketPurchase = 3;
        save.islandParticipantTicket = 1;
        save.participateIsland = hasIsland;
        save.islandLastGetItemTime = Util.Now();
        if (hasIsland)
            save.AddShieldTime(9);

        (int Current, int Max)[] playerCounts = [(37, 50), (40, 40), (22, 30), (19, 20), (10, 10), (5, 5)];
        // Some islands have free places and others are full, such as the second one with 40 of 40.
        // The player's island level is 3 even without an island, so hasDomination alone tells
        // whether one is held.
        Player.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, new IslandAllInfoClass
        {
            season = 12,
            seasonFinishDate = Util.GetAddDayTime(3),
            islandList = [.. playerCounts.Select(count => new IslandInfoClass { currentUserCount = count.Current, maximumUserCount = count.Max })],
            myIslandInfo = new() { hasDomination = hasIsland, islandLevel = 3 },
        });

        // When the map is opened again, it scrolls to the player's island.
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        // MapScenes.Open has left the map open, so only the detour over another menu makes this a
        // new opening. It must follow the season's data, which says where the player's island is.
        MainMenu.Instance.ShowMenu(eMainMenu.WorldMap, reload: false);
    }
}
