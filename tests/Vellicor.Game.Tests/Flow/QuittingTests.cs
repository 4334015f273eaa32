namespace Vellicor.Game.Tests;

/// <summary>The player starts a battle, and closes the game before he sees the fight.</summary>
public class QuittingTests
{
    static UserData Player => DataManager.Instance.userData;

    /// <summary>The game is closed while it searches, right after it has found an opponent, and while the screen is dark.</summary>
    [Theory]
    [InlineData("match")]
    [InlineData("guild battle")]
    [InlineData("island")]
    [InlineData("basement")]
    [InlineData("dungeon")]
    [InlineData("map dungeon")]
    [InlineData("material dungeon")]
    public void Whoever_closes_the_game_before_a_battle_begins_loses_no_ticket_and_no_match(string battle)
    {
        Headless game = OwnGuild.StartWithMembers(strength: 1000);
        GameFeature.RefillSupplies();
        string ticketsAndDefeats = GetTicketsAndDefeats(game);
        foreach (int framesUntilClosing in (int[])[0, 1, 2, 3, 4, 5, 20, 28])
        {
            GameFeature.Get(battle).Use(game);
            for (int frame = 0; frame < framesUntilClosing; frame++)
                game.World.Step(game.World.FixedStepTime);
            game.CloseWindow();

            game = OwnGuild.Restart(game, hoursLater: 0f);
            Assert.Equal((framesUntilClosing, ticketsAndDefeats), (framesUntilClosing, GetTicketsAndDefeats(game)));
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
        Assert.Equal(5, CountOwned(eAssetType.DungeonTicket));
        Assert.Equal(5, StorageManager.Instance.GetItemCount(potion));
        Wait(seconds: 1f);
        Assert.Equal(5 - tickets, CountOwned(eAssetType.DungeonTicket));
        Assert.Equal(5 - potions, StorageManager.Instance.GetItemCount(potion));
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
