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

    [Theory]
    [InlineData("match")]
    [InlineData("guild battle")]
    [InlineData("island")]
    public void A_battle_is_paid_once_and_fought_once(string name)
    {
        BattleKind kind = battleKinds[name];
        PrepareTickets();
        long ticketsBefore = Tickets;
        int? defeatsBefore = kind.CountDefeats?.Invoke(game);
        FaultyServer server = StartWithLostAnswer(name);
        // With this request, the server counts the battle as lost.
        kind.CountDefeats?.Invoke(game);
        CloseWindows();

        server.SetFault(kind.StartRequest, fault: null);
        kind.TryAgain(game);
        WaitForBattle();
        game.Step(5f);
        Manager.GiveUp();
        WaitForLadder();
        game.Step(61f);
        Assert.Equal((ticketsBefore - 1, defeatsBefore + 1), (Tickets, kind.CountDefeats?.Invoke(game)));
    }

    /// <summary>The player closes the game in place of a second attempt. It saves without knowing of the battle. Then the ticket must come back.</summary>
    [Theory]
    [InlineData("match")]
    [InlineData("guild battle")]
    [InlineData("island")]
    public void A_battle_that_the_game_never_heard_of_costs_nothing(string name)
    {
        BattleKind kind = battleKinds[name];
        PrepareTickets();
        long ticketsBefore = Tickets;
        int? defeatsBefore = kind.CountDefeats?.Invoke(game);
        StartWithLostAnswer(name);
        CloseWindows();
        game.CloseWindow();
        game = game.StartAgain(hoursLater: 0f);
        game.TouchToStart();
        game.Step(61f);
        Assert.Equal((ticketsBefore, defeatsBefore), (Tickets, kind.CountDefeats?.Invoke(game)));
    }

    /// <summary>The server tells the new number of tickets before its slow answer allows the battle.</summary>
    [Fact]
    public void A_ticket_is_not_counted_twice()
    {
        PrepareTickets();
        GameFeature.Get("island").Use(game);
        WaitForBattle();
        Manager.GiveUp();
        WaitForLadder();
        long ticketsBefore = Tickets;

        UnreliableServer server = SetServerState(eServerState.Slow);
        GameFeature.Get("island").Use(game);
        game.Step(0.5f);
        server.State = eServerState.Normal;
        SystemPopupManager.Instance.SendHeartbeat(forceCheck: true);
        WaitForBattle();
        Assert.Equal(ticketsBefore - 1, Tickets);
    }

    /// <summary>The player wins while the server is unreachable, and chooses not to report the victory again.</summary>
    [Fact]
    public void A_victory_that_is_given_up_gives_its_ticket_back_for_good()
    {
        PrepareTickets();
        long ticketsBefore = Tickets;
        GameFeature.Get("island").Use(game);
        WaitForBattle();
        UnreliableServer server = SetServerState(eServerState.Unreachable);
        Manager.FinishBattle(eBattleResult.Win);
        game.StepUntil(() => ShownWindow == eWindowType.SimpleConfirm, seconds: 40f);
        WindowManager.Instance.OnClick_Cancel();
        game.Step(1f);
        // A message tells that the ticket has come back.
        CloseWindows();
        WaitForLadder();
        server.State = eServerState.Normal;
        for (int i = 0; i < 12; i++)
        {
            game.Step(10f);
            Assert.Equal(ticketsBefore, Tickets);
        }
    }

    /// <summary>Tries to start a battle. The server begins it, but the game gets a web page in place of the answer and stays on the stage ladder.</summary>
    FaultyServer StartWithLostAnswer(string name)
    {
        var server = new FaultyServer(game.World.GetService<IWeb>());
        game.World.SetService<IWeb>(server);
        server.SetFault(battleKinds[name].StartRequest, eAnswerFault.WebPage);
        GameFeature.Get(name).Use(game);
        game.Step(5f);
        Assert.Equal((1, eGameType.Stage), (server.RequestCount, Manager.GetCurrentGameType()));
        return server;
    }

    UnreliableServer SetServerState(eServerState state)
    {
        var server = new UnreliableServer(game.World, game.World.GetService<IWeb>()) { State = state };
        game.World.SetService<IWeb>(server);
        return server;
    }

    /// <summary>Refills the supplies, and waits until the server has told the day's tickets.</summary>
    void PrepareTickets()
    {
        GameFeature.RefillSupplies();
        game.Step(61f);
        // By now the window with the day's gift is open.
        CloseWindows();
    }

    void WaitForBattle() => game.StepUntil(() => !IsOnLadder && !Manager.IsPause(), seconds: 12f);

    void WaitForLadder() => game.StepUntil(() => IsOnLadder, seconds: 20f);

    public void Dispose() => game.Dispose();
}
