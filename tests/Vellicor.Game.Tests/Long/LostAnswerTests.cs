using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>
/// The server has taken a ticket and begun a battle, but the game never gets the answer. The player's next attempt must lead into that battle, even if it
/// asks for a battle of another kind.
/// </summary>
public sealed class LostAnswerTests : IDisposable
{
    /// <param name="StartRequest">The request with which the server begins the battle.</param>
    /// <param name="CountDefeats">Returns how many battles of this kind the player has lost. Null if the server doesn't count them.</param>
    /// <param name="TryAgain">What the player does for the next attempt.</param>
    sealed record BattleKind(eServerAPIType StartRequest, Func<Headless, int>? CountDefeats, Action<Headless> TryAgain);

    static readonly Dictionary<string, BattleKind> battleKinds = new()
    {
        ["match"] = new(eServerAPIType.SearchPvP,
            game => game.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).totalBattleLose,
            _ => PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().Single().Search(ePvPType.Season)),
        ["guild battle"] = new(eServerAPIType.ConsumeGuildBattleTicket,
            game => game.Request<GuildCurrentBattleInfoClass>(eServerAPIType.RequestGuildCurrentBattleInfo, "{}").totalLose,
            _ => WindowManager.Instance.Show(null, eWindowType.SearchGuildBattleProgress, eGuildBattleType.Elite, eGuildBattleScreen.BattleMenu)),
        ["island"] = new(eServerAPIType.CheckIslandCanFightWithMonster,
            CountDefeats: null,
            GameFeature.Get("island").Use),
    };

    Headless game = OwnGuild.StartWithMembers(strength: 1000);

    static GameManager Manager => GameManager.Instance;
    static UserData Player => DataManager.Instance.userData;
    static bool IsOnLadder => Manager.GetCurrentGameType() == eGameType.Stage;

    /// <summary>The sum of the tickets for matches, guild battles and islands.</summary>
    static long Tickets =>
        CountOwned(PvPTicket) + Player.userGuildData.guildInfo.battleTicketCount + Player.userSaveData.islandTicket;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("match")]
    [InlineData("guild battle")]
    [InlineData("island")]
    public void If_the_server_has_begun_a_battle_but_its_answer_was_lost_the_next_attempt_leads_into_it_for_the_same_ticket(string battle)
    {
        PrepareTickets();
        long ticketsBefore = Tickets;
        int? defeatsBefore = CountDefeats(battle);

        FaultyServer server = StartWithLostAnswer(battle);
        CountDefeats(battle);    // With this request, the server counts the battle as lost.
        server.Repair();
        battleKinds[battle].TryAgain(game);
        LoseBattle();

        Assert.Equal(ticketsBefore - 1, Tickets);
        Assert.Equal(defeatsBefore + 1, CountDefeats(battle));
    }

    [Theory]
    [InlineData("match")]
    [InlineData("guild battle")]
    [InlineData("island")]
    public void Whoever_closes_the_game_after_the_answer_that_begins_a_battle_was_lost_gets_his_ticket_back(string battle)
    {
        PrepareTickets();
        long ticketsBefore = Tickets;
        int? defeatsBefore = CountDefeats(battle);
        StartWithLostAnswer(battle);

        game.CloseWindow();
        game = game.StartAgain(hoursLater: 0f);
        game.TouchToStart();
        AskServerForTickets();

        Assert.Equal(ticketsBefore, Tickets);
        Assert.Equal(defeatsBefore, CountDefeats(battle));
    }

    /// <summary>Here the player already knows that he has a ticket less when the server's slow answer lets the battle begin.</summary>
    [Fact]
    public void A_ticket_for_an_island_is_taken_once_although_both_the_server_and_the_game_take_it()
    {
        PrepareTickets();
        GameFeature.Get("island").Use(game);
        LoseBattle();
        long ticketsBefore = Tickets;

        SetConnection(eServerState.Slow);
        GameFeature.Get("island").Use(game);
        Wait(seconds: 0.5f);
        SetConnection(eServerState.Normal);
        AskServerForTickets();
        WaitForBattle();

        Assert.Equal(ticketsBefore - 1, Tickets);
    }

    /// <summary>The player wins for an island while the server is unreachable. The game asks whether it shall try to report the victory again.</summary>
    [Fact]
    public void Whoever_gives_up_a_victory_that_cant_be_reported_gets_his_ticket_back()
    {
        PrepareTickets();
        long ticketsBefore = Tickets;
        GameFeature.Get("island").Use(game);
        WaitForBattle();
        SetConnection(eServerState.Unreachable);
        Manager.FinishBattle(eBattleResult.Win);
        WaitUntil(() => ShownWindow == eWindowType.SimpleConfirm, seconds: 40f);

        Touch(Captions.Cancel);
        Wait(seconds: 1f);
        CloseWindows();    // A message says that the ticket has come back.
        WaitForLadder();
        SetConnection(eServerState.Normal);
        long ticketsAtOnce = Tickets;
        AskServerForTickets();

        Assert.Equal(ticketsBefore, ticketsAtOnce);
        Assert.Equal(ticketsBefore, Tickets);
    }

    /// <summary>How many battles of this kind the player has lost, or null if the server doesn't count them.</summary>
    int? CountDefeats(string battle) => battleKinds[battle].CountDefeats?.Invoke(game);

    /// <summary>Tries to start a battle. The server begins it, but the game gets a web page in place of the answer and stays on the stage ladder.</summary>
    FaultyServer StartWithLostAnswer(string name)
    {
        FaultyServer server = FaultyServer.LoseAnswersTo(battleKinds[name].StartRequest);
        GameFeature.Get(name).Use(game);
        game.Step(5f);
        Assert.Equal(1, server.RequestCount);
        Assert.True(IsOnLadder);
        CloseWindows();
        return server;
    }

    /// <summary>Waits for the battle, gives it up and returns to the stages.</summary>
    void LoseBattle()
    {
        WaitForBattle();
        Wait(seconds: 5f);
        Manager.GiveUp();
        WaitForLadder();
        AskServerForTickets();
    }

    /// <summary>The server also tells this by itself, within a minute.</summary>
    static void AskServerForTickets()
    {
        SystemPopupManager.Instance.SendHeartbeat(forceCheck: true);
        Player.userGuildData.RequestGuildInfo(needToForceUpdate: true);
        Wait(seconds: 1f);
    }

    static void PrepareTickets()
    {
        GameFeature.RefillSupplies();
        AskServerForTickets();
    }

    static void WaitForBattle() => WaitUntil(() => !IsOnLadder && !Manager.IsBattleBeingPrepared, seconds: 12f);

    static void WaitForLadder() => WaitUntil(() => IsOnLadder, seconds: 20f);
}
