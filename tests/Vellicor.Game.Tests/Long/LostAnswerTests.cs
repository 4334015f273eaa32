using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>
/// The server has taken a ticket and opened a battle, and the game never hears of it. The next touch leads into that battle, even if it asks for
/// another kind.
/// </summary>
public sealed class LostAnswerTests : IDisposable
{
    /// <param name="Opens">The request with which the server begins the battle.</param>
    /// <param name="Lost">How many such battles the player has lost; null where nobody counts them.</param>
    /// <param name="AskAgain">The next touch.</param>
    sealed record Battle(eServerAPIType Opens, Func<Headless, int>? Lost, Action<Headless> AskAgain);

    static readonly Dictionary<string, Battle> battles = new()
    {
        ["match"] = new(eServerAPIType.SearchPvP,
            play => play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).totalBattleLose,
            _ => PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().Single().Search(ePvPType.Season)),
        ["guild battle"] = new(eServerAPIType.ConsumeGuildBattleTicket,
            play => play.Request<GuildCurrentBattleInfoClass>(eServerAPIType.RequestGuildCurrentBattleInfo, "{}").totalLose,
            _ => MessageBoxManager.Instance.Show(null, eMessageBoxType.SearchGuildBattleProgress, eGuildBattleType.Elite, eWhereFromBattleData.PvPMenu)),
        ["island"] = new(eServerAPIType.CheckIslandCanFightWithMonster,
            Lost: null,
            GameFeature.Get("island").Use),
    };

    Headless play = OwnGuild.StartWithMembers(strength: 1000);

    static GameManager Game => GameManager.Instance;
    static UserData Player => DataManager.Instance.userData;
    static long Tickets => DataManager.Instance.GetAssetAmount(PvPTicket) + Player.userGuildData.guildInfo.battleTicketCount + Player.userSaveData.islandTicket;

    [Theory]
    [InlineData("match")]
    [InlineData("guild battle")]
    [InlineData("island")]
    public void A_battle_is_paid_once_and_fought_once(string name)
    {
        Battle battle = battles[name];
        BeginDay();
        var (tickets, lost) = (Tickets, battle.Lost?.Invoke(play));
        FaultyServer server = LoseAnswer(name);
        battle.Lost?.Invoke(play);    // by now the server takes it for lost
        MessageBoxManager.Instance.CloseAll();

        server.SetFault(battle.Opens, fault: null);
        battle.AskAgain(play);
        play.StepUntil(() => Game.GetCurrentGameType() != eGameType.Stage && !Game.IsPause(), seconds: 12f);
        play.Step(5f);
        Game.GiveUp();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 20f);
        play.Step(61f);
        Assert.Equal((tickets - 1, lost + 1), (Tickets, battle.Lost?.Invoke(play)));
    }

    /// <summary>The player doesn't ask again, but leaves: the game saves, and yet knows nothing of the battle.</summary>
    [Theory]
    [InlineData("match")]
    [InlineData("guild battle")]
    [InlineData("island")]
    public void A_battle_of_which_nobody_heard_has_never_been(string name)
    {
        Battle battle = battles[name];
        BeginDay();
        var (tickets, lost) = (Tickets, battle.Lost?.Invoke(play));
        LoseAnswer(name);
        MessageBoxManager.Instance.CloseAll();
        play.CloseWindow();
        play = play.StartAgain(hoursLater: 0f);
        play.TouchToStart();
        play.Step(61f);
        Assert.Equal((tickets, lost), (Tickets, battle.Lost?.Invoke(play)));
    }

    /// <summary>The server says how many tickets are left before its slow answer says that the battle may begin.</summary>
    [Fact]
    public void A_ticket_is_not_counted_twice()
    {
        BeginDay();
        GameFeature.Get("island").Use(play);
        play.StepUntil(() => Game.GetCurrentGameType() != eGameType.Stage && !Game.IsPause(), seconds: 12f);
        Game.GiveUp();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 20f);
        long tickets = Tickets;
        var line = new UnreliableServer(play.World, play.World.GetService<IWeb>()) { State = eServerState.Slow };
        play.World.SetService<IWeb>(line);
        GameFeature.Get("island").Use(play);
        play.Step(0.5f);
        line.State = eServerState.Normal;
        SystemPopupManager.Instance.CheckConnect(forceCheck: true);
        play.StepUntil(() => Game.GetCurrentGameType() != eGameType.Stage, seconds: 12f);
        Assert.Equal(tickets - 1, Tickets);
    }

    /// <summary>The player has won, the server is away, and the player doesn't want to tell it again.</summary>
    [Fact]
    public void A_victory_that_is_given_up_gives_its_ticket_back_for_good()
    {
        BeginDay();
        long tickets = Tickets;
        GameFeature.Get("island").Use(play);
        play.StepUntil(() => Game.GetCurrentGameType() != eGameType.Stage && !Game.IsPause(), seconds: 12f);
        var line = new UnreliableServer(play.World, play.World.GetService<IWeb>()) { State = eServerState.Unreachable };
        play.World.SetService<IWeb>(line);
        Game.FinishBattle(eBattleResult.Win);
        play.StepUntil(() => MessageBoxManager.Instance.GetCurrentMessageBoxType() == eMessageBoxType.SimpleConfirm, seconds: 40f);
        MessageBoxManager.Instance.OnClick_Cancel();
        play.Step(1f);
        MessageBoxManager.Instance.CloseAll();    // it says that the ticket came back
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 20f);
        line.State = eServerState.Normal;
        for (int i = 0; i < 12; i++)
        {
            play.Step(10f);
            Assert.Equal(tickets, Tickets);
        }
    }

    /// <summary>The server begins the battle, and the game goes on without it.</summary>
    FaultyServer LoseAnswer(string name)
    {
        var server = new FaultyServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.SetFault(battles[name].Opens, eAnswerFault.WebPage);
        GameFeature.Get(name).Use(play);
        play.Step(5f);
        Assert.Equal((1, eGameType.Stage), (server.RequestCount, Game.GetCurrentGameType()));
        return server;
    }

    void BeginDay()
    {
        GameFeature.RefillSupplies();
        play.Step(61f);    // the server tells the tickets of the day
        MessageBoxManager.Instance.CloseAll();    // and of its gift
    }

    public void Dispose() => play.Dispose();
}
