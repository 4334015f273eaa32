namespace Vellicor.Game.Tests;

/// <summary>The player starts a battle, and closes the game before he sees the fight.</summary>
public class QuittingTests
{
    static UserData Player => DataManager.Instance.userData;

    /// <summary>
    /// The game is closed in each frame of the search for an opponent, right after it has found one, while it sets up the battle on the dark screen, and when
    /// the player already sees the field, on which nobody moves yet.
    /// </summary>
    [Theory]
    //                              frames until the screen begins to fade out
    [InlineData("match",            5)]
    [InlineData("guild battle",     3)]
    [InlineData("map dungeon",      2)]
    [InlineData("island",           1)]
    [InlineData("basement",         1)]
    [InlineData("dungeon",          1)]
    [InlineData("material dungeon", 0)]
    public void Whoever_closes_the_game_before_a_battle_begins_loses_no_ticket_and_no_match(string battle, int searchFrames)
    {
        const int framesUntilSetUp = 28, framesUntilVisible = 36;
        bool needsMembers = battle == "material dungeon";
        Headless game = needsMembers ? OwnGuild.StartWithMembers() : OwnGuild.StartAlone();
        GameFeature.RefillSupplies();
        WaitUntil(() => Player.userSaveData.islandTicket > 0, seconds: 8f);    // The server sends the tickets for islands.
        string ticketsAndDefeats = GetTicketsAndDefeats(game);

        int[] moments = [.. Enumerable.Range(0, searchFrames + 1), searchFrames + framesUntilSetUp, searchFrames + framesUntilVisible];
        foreach (int framesUntilClosing in moments)
        {
            GameFeature.Get(battle).Use(game);
            WaitForFrames(framesUntilClosing);
            game.CloseWindow();
            game = OwnGuild.Restart(game, hoursLater: 0f);

            Assert.Equal(ticketsAndDefeats, GetTicketsAndDefeats(game));
        }
        game.Dispose();
    }

    /// <summary>While both teams still stand motionless on the field, nothing is paid. So a game that is killed then has lost nothing.</summary>
    [Theory]
    //          battle                             price
    [InlineData(eGameType.Dungeon,                 "dungeon tickets: 1")]
    [InlineData(eGameType.Raid,                    "dungeon tickets: 2")]
    [InlineData(eGameType.WorldMapDungeon,         "dungeon tickets: 1, potions: 1")]
    [InlineData(eGameType.InfinityDungeon,         "potions: 1")]
    [InlineData(eGameType.BasementDungeon,         "potions: 1")]
    [InlineData(eGameType.PvP,                     "match tickets: 1")]
    [InlineData(eGameType.TestMatch,               "jewels: 5")]
    [InlineData(eGameType.ResourcesIslandVSCom,    "island tickets: 1")]
    [InlineData(eGameType.ResourcesIslandVsPlayer, "island tickets: 1")]
    public void A_battle_is_paid_when_the_teams_begin_to_fight(eGameType battle, string price)
    {
        using Headless game = StartWithSupplies();

        LeftInBattleTests.StartBattle(battle);
        WaitUntil(IsScreenGettingBright, seconds: 5f);
        Wait(seconds: 0.5f);
        string paidBeforeFight = DescribePaid();
        WaitUntil(IsAnybodyHurt, seconds: 30f);

        Assert.Equal("", paidBeforeFight);
        Assert.Equal(price, DescribePaid());
    }

    [Theory]
    [InlineData(eGameType.Dungeon,                 "dungeon tickets: 1")]
    [InlineData(eGameType.InfinityDungeon,         "potions: 1")]
    [InlineData(eGameType.PvP,                     "match tickets: 1")]
    [InlineData(eGameType.TestMatch,               "jewels: 5")]
    public void Whoever_gives_up_before_anybody_moves_has_lost_and_pays_once(eGameType battle, string price)
    {
        using Headless game = StartWithSupplies();
        LeftInBattleTests.StartBattle(battle);
        WaitUntil(IsScreenGettingBright, seconds: 5f);

        game.World.PressBack();
        Wait(seconds: 0.1f);
        string paidBeforeAnswer = DescribePaid();
        Touch(Captions.OK);
        Wait(seconds: 3f);

        Assert.Equal("", paidBeforeAnswer);
        Assert.Equal(price, DescribePaid());
        Assert.True(BattleResultBanner.Instance.IsShown());
    }

    /// <summary>The game can't save, so it asks whether to end without that. The teams wait for the answer.</summary>
    [Fact]
    public void Whoever_wants_to_close_the_game_before_anybody_moves_but_then_stays_fights_and_pays_once()
    {
        using Headless game = StartWithSupplies();
        LeftInBattleTests.StartBattle(eGameType.Dungeon);
        WaitUntil(IsScreenGettingBright, seconds: 5f);
        SetConnection(eServerState.Unreachable);

        GameManager.Instance.Quit();
        WaitUntil(() => ShownWindow == eWindowType.SimpleConfirm, seconds: 30f);
        string paidBeforeAnswer = DescribePaid();
        Touch(Captions.Cancel);
        WaitUntil(IsAnybodyHurt, seconds: 10f);

        Assert.Equal("", paidBeforeAnswer);
        Assert.Equal("dungeon tickets: 1", DescribePaid());
    }

    /// <summary>The player starts a run in the last moment of a day. Midnight passes while the screen gets dark.</summary>
    [Theory]
    [InlineData(eGameType.MaterialDungeon)]
    [InlineData(eGameType.BasementDungeon)]
    public void A_run_that_is_started_just_before_midnight_doesnt_use_up_the_run_of_the_next_day(eGameType dungeon)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        DateTime midnight = TimeManager.serverTime.Date.AddDays(1);
        TimeManager.serverTime = midnight.AddSeconds(-1);

        StartRun(dungeon);
        TimeManager.serverTime = midnight;
        WaitUntil(() => !GameManager.Instance.IsBattleBeingPrepared, seconds: 10f);

        Assert.True(CanStartRun(dungeon));
    }

    static void StartRun(eGameType dungeon)
    {
        if (dungeon == eGameType.MaterialDungeon)
            GameManager.Instance.StartMaterialDungeon();
        else
            GameManager.Instance.StartBasementDungeon(Player);
    }

    static bool CanStartRun(eGameType dungeon) =>
        dungeon == eGameType.MaterialDungeon ? Player.CanEnterMaterialDungeon() : Player.CanEnterBasementDungeon();

    /// <summary>
    /// The server takes an island's ticket before the screen gets dark, and the game takes it when the battle begins. The server's news can arrive at any time.
    /// </summary>
    [Fact]
    public void An_islands_ticket_is_taken_once_even_if_the_server_reports_the_tickets_before_the_battle_begins()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        Player.userSaveData.islandTicket = 5;
        var news = new CheckConnectClass { islandTicket = 4 };

        LeftInBattleTests.StartBattle(eGameType.ResourcesIslandVSCom);
        while (GameManager.Instance.IsBattleBeingPrepared)
        {
            SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, news);
            game.World.Step(game.World.FixedStepTime);
        }

        Assert.Equal(4, Player.userSaveData.islandTicket);
    }

    static ItemInfo Potion => ItemData.Instance.GetItem(eItemID.PortionAttackStamina)!;

    /// <summary>Starts a game with all that a battle can cost. The player has chosen a potion.</summary>
    static Headless StartWithSupplies()
    {
        Headless game = Veteran.Start(stage: 300, strength: 100);
        Own(eAssetType.DungeonTicket, 10);
        Own(eAssetType.PvPTicket, 10);
        Own(eAssetType.Jewel, 10);
        WaitUntil(() => Player.userSaveData.islandTicket > 0, seconds: 8f);    // The server sends the tickets for islands.
        StorageManager.Instance.AddItem(Potion, 10);
        GameManager.Instance.Potions = new ActivePotions([Potion]);
        return game;
    }

    /// <summary>Describes what the player has paid since <see cref="StartWithSupplies"/>, such as "dungeon tickets: 1, potions: 1".</summary>
    static string DescribePaid()
    {
        (string Name, long Paid)[] supplies =
        [
            ("dungeon tickets", 10 - CountOwned(eAssetType.DungeonTicket)),
            ("match tickets", 10 - CountOwned(eAssetType.PvPTicket)),
            ("jewels", 10 - CountOwned(eAssetType.Jewel)),
            ("island tickets", CommonDefinition.ISLAND_TICKET_COUNT_PER_DAY - Player.userSaveData.islandTicket),
            ("potions", 10 - StorageManager.Instance.GetItemCount(Potion)),
        ];
        return string.Join(", ", supplies.Where(supply => supply.Paid != 0).Select(supply => $"{supply.Name}: {supply.Paid}"));
    }

    /// <summary>Whether a battle is set up, and the screen begins to show it.</summary>
    static bool IsScreenGettingBright() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause();

    static bool IsAnybodyHurt() => UnitManager.Instance.GetUnitList().Any(unit => !unit.IsMaxHp());

    static void WaitForFrames(int count)
    {
        for (int frame = 0; frame < count; frame++)
            World.Current.Step(World.Current.FixedStepTime);
    }

    static string GetTicketsAndDefeats(Headless game)
    {
        Player.userGuildData.RequestGuildInfo(needToForceUpdate: true);
        game.Step(0.3f);
        int defeats = game.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).totalBattleLose;
        return $"""
            {CountOwned(eAssetType.PvPTicket)} tickets for matches
            {CountOwned(eAssetType.DungeonTicket)} tickets for dungeons
            {Player.userGuildData.guildInfo.battleTicketCount} tickets for guild battles
            {Player.userSaveData.islandTicket} tickets for islands
            a run through the basement: {Player.CanEnterBasementDungeon()}
            a run through the material dungeon: {Player.CanEnterMaterialDungeon()}
            {defeats} lost matches
            """;
    }
}
