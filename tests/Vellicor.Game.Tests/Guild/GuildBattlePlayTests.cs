/*
 * Plays guild battles from the search to the return home, against the built-in server. The
 * constructor starts the game and lets JoinGuild bring the player into the first guild of the
 * list, so each test begins with loaded teams. Fight takes one battle to victory or defeat and
 * returns only when the stage is running again. The tests compare values from before and after it,
 * or look at the attackers who were sent into the battle.
 */
namespace Vellicor.Game.Tests;

/// <summary>Guild battles of a player who has joined a guild of the built-in server.</summary>
public sealed class GuildBattlePlayTests : IDisposable
{
    /// <summary>
    /// Created before the body of the constructor runs, so JoinGuild already finds a world. The
    /// fixed seed gives each test the same start.
    /// </summary>
    readonly Headless play = Headless.NewGame(seed: 5);

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;
    static GameManager Game => GameManager.Instance;

    public GuildBattlePlayTests() => JoinGuild();

    public void Dispose() => play.Dispose();

    [Theory]
    //          is won  victories  defeats
    [InlineData(true,   1,         0)]
    [InlineData(false,  0,         1)]
    public void A_guild_battle_costs_a_ticket_and_counts_as_a_victory_or_a_defeat(bool isWon, int victories, int defeats)
    {
        // Stays as it was only if the battle brings a new Standing object. If the same object were
        // updated, the sums below couldn't be right.
        GuildCurrentBattleInfoClass before = Guild.army.Standing!;
        int ticketsBefore = Guild.guildInfo.battleTicketCount;

        Fight(isWon);

        Assert.Equal(ticketsBefore - 1, Guild.guildInfo.battleTicketCount);
        Assert.Equal(before.totalWin + victories, Guild.army.Standing!.totalWin);
        Assert.Equal(before.totalLose + defeats, Guild.army.Standing.totalLose);
    }

    [Fact]
    public void After_a_guild_battle_the_player_sees_the_guilds_home()
    {
        Fight(isWon: true);

        Assert.True(WorldMapGuild.Instance.IsShown());
    }

    [Fact]
    public void Members_who_have_become_stronger_fight_with_their_new_strength()
    {
        long powerBefore = GetPowerOfOtherMembers();
        // Changes the player and, through the save, the members on the server. The game itself
        // still has their old heroes until it loads the army again.
        MakeMembersMuchStronger();

        OpenWindow(eWindowType.GuildBattleSearch, eGuildBattleSearchType.MaterialDungeon);
        Wait(seconds: 2f);
        Touch(Captions.StartBattle);
        Wait(seconds: 1f);

        // The members only follow the player's strength roughly, so the test asks for three times
        // the old power and not for an exact value.
        Assert.True(GetPowerOfOtherMembers() >= 3 * powerBefore);
    }

    /// <summary>
    /// OfType skips empty places. The player is left out because his heroes were raised directly,
    /// which would make the sum grow even if the members still had their old strength.
    /// </summary>
    static long GetPowerOfOtherMembers() => Guild.army.GetAttackers().OfType<UserData>()
        .Where(member => member != Player)
        .Sum(member => member.GetTotalBattlePower(eUserInfoType.Normal, Formation.InUse));

    /// <summary>Raises the player's heroes by 500 levels. The members of the built-in server are always about as strong as the player.</summary>
    static void MakeMembersMuchStronger()
    {
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Formation.InUse))
            hero.level += 500;
        // The server sees the new levels only after a save, and derives the members' strength from
        // them.
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);
    }

    /// <summary>Fights a battle from the search to the return to the guild's home.</summary>
    /// <param name="isWon">Whether all enemies die soon. Otherwise the player gives up.</param>
    static void Fight(bool isWon)
    {
        WindowManager.Instance.Show(null, eWindowType.SearchGuildBattleProgress, eGuildBattleType.RepresentativeHero, eGuildBattleScreen.GuildHome);
        // The type of the game may change before the fighting starts, so the pause has to be over
        // too.
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.GuildHeadHeroBattle && !Game.IsPause(), seconds: 10f);
        Wait(seconds: 4f);
        // The enemies are copied into a list of their own, since a death may change the one that
        // is being walked through.
        if (isWon)
            UnitManager.Instance.GetEnemyList().ToList().ForEach(enemy => enemy.DieAtOnce());
        else
            Game.GiveUp();

        WaitUntil(BattleResultBanner.Instance.IsShown, seconds: 10f);
        string result = Locale.Text(isWon ? Messages.Victory : Messages.Defeat);
        // Must be checked now, while the banner is there and before the game returns to the stage.
        Assert.Contains(result, BattleResultBanner.Instance.Object.GetVisibleTexts());
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        Wait(seconds: 2f);
    }

    void JoinGuild()
    {
        play.TouchToStart();
        // Waits for the window that opens after the start, so that it can be closed here and
        // doesn't cover the map later.
        play.PlayUntil(() => WindowManager.Instance.IsAnyWindowOpen(), seconds: 10f);
        CloseWindows();
        MissionManager.Instance.SkipAllMissions();
        Player.SetHighestStageEver(eStageMode.Forest, 150);
        // Saved before the guild list is opened, so that the server knows the new stage by then.
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);

        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        Wait(seconds: 1f);
        Window.GetComponentsInChildren<GuildListRow>().First().Touch(Captions.JoinAtOnce);
        // The teams are null until the server has sent the army. The tests read it at once, so
        // joining isn't finished before that.
        WaitUntil(() => Guild.army.Teams is not null, seconds: 5f);
        CloseWindows();
    }
}
