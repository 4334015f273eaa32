namespace Vellicor.Game.Tests;

/// <summary>Guild battles of a player who has joined a guild of the built-in server.</summary>
public sealed class GuildBattlePlayTests : IDisposable
{
    readonly Headless play = Headless.NewGame(seed: 5);

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;
    static GameManager Game => GameManager.Instance;
    static WindowManager Windows => WindowManager.Instance;

    public GuildBattlePlayTests() => JoinGuild();

    public void Dispose() => play.Dispose();

    [Fact]
    public void Game_and_server_count_the_same_tickets_battles_and_victories()
    {
        GuildCurrentBattleInfoClass before = Guild.army.Standing!;
        int ticketsBefore = Guild.guildInfo.battleTicketCount;
        int battlesBefore = before.totalWin + before.totalLose;
        Fight(isWon: true);
        Fight(isWon: false);

        GuildCurrentBattleInfoClass after = Guild.army.Standing!;
        Assert.Equal(ticketsBefore - 2, Guild.guildInfo.battleTicketCount);
        Assert.Equal(battlesBefore + 2, after.totalWin + after.totalLose);
        Assert.Equal(before.totalWin + 1, after.totalWin);
        Assert.True(WorldMapGuild.Instance.IsShown());
    }

    [Fact]
    public void Members_who_have_become_stronger_fight_with_their_new_strength()
    {
        long powerBefore = GetPowerOfOtherMembers();

        // The members of the built-in server are about as strong as the player.
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Formation.InUse))
            hero.level += 500;
        DataManager.Instance.SaveNow();
        play.Step(1f);

        Windows.Show(null, eWindowType.GuildBattleSearch, eGuildBattleSearchType.MaterialDungeon);
        play.Step(2f);
        Window.GetRequiredComponent<GuildBattleSearch>().OnClick_Save();
        play.Step(1f);
        Assert.InRange(GetPowerOfOtherMembers(), 3 * powerBefore, long.MaxValue);

        static long GetPowerOfOtherMembers() => Guild.army.GetAttackers().OfType<UserData>()
            .Where(member => member != Player)
            .Sum(member => member.GetTotalBattlePower(eUserInfoType.Normal, Formation.InUse));
    }

    /// <summary>Fights a battle from the search to the return to the guild's home.</summary>
    /// <param name="isWon">Whether all enemies die soon. Otherwise the player gives up.</param>
    void Fight(bool isWon)
    {
        Windows.Show(null, eWindowType.SearchGuildBattleProgress, eGuildBattleType.RepresentativeHero, eGuildBattleScreen.GuildHome);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.GuildHeadHeroBattle && !Game.IsPause(), seconds: 10f);
        play.Step(4f);
        if (isWon)
            UnitManager.Instance.GetEnemyList().ToList().ForEach(enemy => enemy.DieAtOnce());
        else
            Game.GiveUp();

        play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 10f);
        string result = Locale.Text(isWon ? Messages.Victory : Messages.Defeat);
        Assert.Contains(result, BattleResultBanner.Instance.Object.GetVisibleTexts());
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        play.Step(2f);
    }

    void JoinGuild()
    {
        play.TouchToStart();
        play.PlayUntil(() => Windows.IsAnyWindowOpen(), seconds: 10f);
        CloseWindows();
        MissionManager.Instance.SkipAllMissions();
        Player.SetHighestStageEver(eStageMode.Forest, 150);
        DataManager.Instance.SaveNow();
        play.Step(1f);

        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        play.Step(1f);
        Captions.FindButton(Window, Captions.JoinAtOnce).Button.Click();
        play.StepUntil(() => Guild.army.Teams is not null, seconds: 5f);
        CloseWindows();
    }
}
