namespace Vellicor.Game.Tests;

/// <summary>The player starts a battle, and closes the game before he sees the fight.</summary>
public class QuittingTests
{
    static UserData Player => DataManager.Instance.userData;

    /// <summary>
    /// The game is closed in each frame of the search for an opponent, right after it has found one, and while it sets up the battle on the dark screen.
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
        const int fadeOutFrames = 28;
        bool needsMembers = battle == "material dungeon";
        Headless game = needsMembers ? OwnGuild.StartWithMembers() : OwnGuild.StartAlone();
        GameFeature.RefillSupplies();
        WaitUntil(() => Player.userSaveData.islandTicket > 0, seconds: 8f);    // The server sends the tickets for islands.
        string ticketsAndDefeats = GetTicketsAndDefeats(game);

        foreach (int framesUntilClosing in (int[])[.. Enumerable.Range(0, searchFrames + 1), searchFrames + fadeOutFrames])
        {
            GameFeature.Get(battle).Use(game);
            WaitForFrames(framesUntilClosing);
            game.CloseWindow();
            game = OwnGuild.Restart(game, hoursLater: 0f);

            Assert.Equal(ticketsAndDefeats, GetTicketsAndDefeats(game));
        }
        game.Dispose();
    }

    /// <summary>The screen fades out for 0.4 seconds. If the game is killed in this time, the last save must still contain what the battle costs.</summary>
    [Theory]
    //          battle                     tickets  potions
    [InlineData(eGameType.Dungeon,         1,       0)]
    [InlineData(eGameType.Raid,            2,       0)]
    [InlineData(eGameType.WorldMapDungeon, 1,       1)]
    [InlineData(eGameType.InfinityDungeon, 0,       1)]
    [InlineData(eGameType.BasementDungeon, 0,       1)]
    public void Tickets_and_potions_are_taken_when_the_battle_begins(eGameType battle, int tickets, int potions)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.PortionAttackStamina)!;
        StorageManager.Instance.AddItem(potion, 5);
        Own(eAssetType.DungeonTicket, 5);
        GameManager.Instance.Potions = new ActivePotions([potion.Copy()]);

        LeftInBattleTests.StartBattle(battle);
        Wait(seconds: 0.3f);
        long ticketsBeforeBattle = CountOwned(eAssetType.DungeonTicket);
        int potionsBeforeBattle = StorageManager.Instance.GetItemCount(potion);
        Wait(seconds: 1f);

        Assert.Equal(5, ticketsBeforeBattle);
        Assert.Equal(5, potionsBeforeBattle);
        Assert.Equal(5 - tickets, CountOwned(eAssetType.DungeonTicket));
        Assert.Equal(5 - potions, StorageManager.Instance.GetItemCount(potion));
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
        WaitUntil(() => !GameManager.Instance.IsPause(), seconds: 3f);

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
        while (GameManager.Instance.IsPause())
        {
            SystemPopupManager.Instance.OnResult(eServerAPIType.CheckConnect, eServerResult.OK, news);
            game.World.Step(game.World.FixedStepTime);
        }

        Assert.Equal(4, Player.userSaveData.islandTicket);
    }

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
