/*
 * Kills the game at chosen moments around the start and the end of a dungeon run, and checks what
 * the next start loads. OwnAndSave writes a known state to the save, a start method or
 * WinInDungeonOfMap changes it, and StartAgainAtOnce drops whatever wasn't saved by then. The
 * short delays accept either outcome as long as its parts agree, while the longer ones demand that
 * the change has been saved.
 */
using static Vellicor.Game.Tests.DungeonScenes;

namespace Vellicor.Game.Tests;

/// <summary>The game ends without a chance to save while a run through a dungeon begins or ends. What belongs together must be saved as a whole or not at all.</summary>
public sealed class KilledStartTests : IDisposable
{
    /// <summary>Seconds after which both teams have begun to fight, and the player has paid.</summary>
    const float SecondsUntilTeamsFight = 4f;

    /// <summary>
    /// Replaced by the restarted game, so that Dispose ends the current one.
    /// </summary>
    Headless play = Veteran.Start(stage: 3000, strength: 1000);

    /// <summary>
    /// Looked up at each use: after a restart it has to be the dungeon from the loaded save, not
    /// the object of the killed game.
    /// </summary>
    static WorldMapDungeonInfo FirstDungeon => DataManager.Instance.userData.worldMapDungeonData.dungeonList[0];

    public void Dispose() => play.Dispose();

    /// <summary>At first the screen gets dark, and the battle begins after two seconds.</summary>
    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.08f)]
    [InlineData(0.16f)]
    [InlineData(0.6f)]
    public void If_the_game_is_killed_while_a_dungeon_of_the_map_begins_ticket_and_potion_are_both_used_or_both_still_there(float secondsAfterStart)
    {
        OwnAndSave(tickets: 2, potions: 2);
        StartDungeonOfMapWithPotion();

        Wait(secondsAfterStart);
        play = play.StartAgainAtOnce();

        // Works because both began at 2: they are 2 and 2 if nothing was saved, and 1 and 1 if the
        // start was. A ticket without its potion would give 1 and 2.
        Assert.Equal(CountPotions(), CountOwned(eAssetType.DungeonTicket));
    }

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.08f)]
    [InlineData(0.16f)]
    [InlineData(0.6f)]
    public void If_the_game_is_killed_while_the_basement_dungeon_begins_todays_run_and_potion_are_both_used_or_both_still_there(float secondsAfterStart)
    {
        // The basement dungeon costs the run of the day instead of a ticket, so none is needed.
        OwnAndSave(tickets: 0, potions: 2);
        StartBasementDungeonWithPotion();

        Wait(secondsAfterStart);
        play = play.StartAgainAtOnce();

        bool isRunStillThere = DataManager.Instance.userData.CanEnterBasementDungeon();
        Assert.Equal(isRunStillThere ? 2 : 1, CountPotions());
    }

    [Fact]
    public void Once_a_battle_in_a_dungeon_of_the_map_has_begun_ticket_and_potion_stay_used_even_if_the_game_is_killed()
    {
        OwnAndSave(tickets: 2, potions: 2);
        StartDungeonOfMapWithPotion();

        // The tests with short delays would also pass if a start were never saved. Here it must
        // have been.
        Wait(seconds: SecondsUntilTeamsFight);
        play = play.StartAgainAtOnce();

        Assert.Equal(1, CountOwned(eAssetType.DungeonTicket));
        Assert.Equal(1, CountPotions());
    }

    [Fact]
    public void Once_the_basement_dungeon_has_begun_todays_run_and_the_potion_stay_used_even_if_the_game_is_killed()
    {
        OwnAndSave(tickets: 0, potions: 2);
        StartBasementDungeonWithPotion();

        Wait(seconds: SecondsUntilTeamsFight);
        play = play.StartAgainAtOnce();

        Assert.False(DataManager.Instance.userData.CanEnterBasementDungeon());
        Assert.Equal(1, CountPotions());
    }

    /// <summary>A victory closes the dungeon for a day, and sends its rewards by mail. It counts, or it can be won again.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(0.02f)]
    [InlineData(0.06f)]
    public void If_the_game_is_killed_right_after_a_victory_the_dungeon_is_closed_and_rewarded_or_neither(float secondsAfterVictory)
    {
        OwnAndSave(tickets: 2, potions: 2);
        WinInDungeonOfMap();

        Wait(secondsAfterVictory);
        play = play.StartAgainAtOnce();

        // Read from the loaded save. Victory, mail and closed dungeon must agree: either 1
        // victory, 1 mail and no entry, or no victory, no mail and an open dungeon.
        bool hasVictoryBeenSaved = FirstDungeon.clearedCount == 1;
        Assert.Equal(hasVictoryBeenSaved ? 1 : 0, RewardMails);
        Assert.Equal(!hasVictoryBeenSaved, FirstDungeon.CanEnter());
    }

    [Fact]
    public void Half_a_second_after_a_victory_its_rewards_are_safe_even_if_the_game_is_killed()
    {
        OwnAndSave(tickets: 2, potions: 2);
        WinInDungeonOfMap();

        // Sets the limit for saving: a victory may be lost within the first moments, but no longer
        // after this time.
        Wait(seconds: 0.6f);
        play = play.StartAgainAtOnce();

        Assert.Equal(1, RewardMails);
        Assert.False(FirstDungeon.CanEnter());
    }

    [Fact]
    public void During_a_battle_the_player_sees_which_potion_he_has_used()
    {
        OwnAndSave(tickets: 2, potions: 2);

        StartDungeonOfMapWithPotion();
        WaitForFight(eGameType.WorldMapDungeon);

        Assert.Single(BattleHints.Instance.Object.GetComponentsInChildren<PotionIcon>());
    }

    static void OwnAndSave(int tickets, int potions)
    {
        OwnPotions(potions);
        Own(eAssetType.DungeonTicket, tickets);
        OpenTab(eMainMenu.WorldMap);
        WaitUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        // The state to which a killed game falls back. Without this save, the restart could load a
        // player without these tickets and potions, and the counts would mean nothing. The second
        // afterwards lets the save finish before a test begins its run.
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);
    }

    static void StartBasementDungeonWithPotion()
    {
        OpenWindow(eWindowType.WorldMapBasementDungeon);
        Touch(Captions.SelectAutomatically);
        Window.GetRequiredComponent<WorldMapBasementDungeon>().OnClick_BattleStart();    // A touch would take a moment, which matters here.
    }

    static void StartDungeonOfMapWithPotion()
    {
        DungeonOnMap dungeon = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().Single(dungeon => dungeon.Dungeon == FirstDungeon);
        WindowManager.Instance.Show(dungeon, eWindowType.WorldMapDungeon, dungeon);
        Touch(Captions.SelectAutomatically);
        Window.GetRequiredComponent<WorldMapDungeon>().OnClick_BattleStart();    // A touch would take a moment, which matters here.
    }

    static void WinInDungeonOfMap()
    {
        StartDungeonOfMapWithPotion();
        WaitForFight(eGameType.WorldMapDungeon);
        // Ends the battle at once, so that the victory doesn't depend on the strength of the
        // party. The delays of the tests count from the moment when the result appears.
        DefeatAllEnemies();
        WaitForResult(seconds: 3f);
    }
}
