using System.Text.Json;
using static Vellicor.Game.Tests.eTriggerPrecondition;
using Api = Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>
/// The server answers each kind of request wrongly, in every way. The game must go on and tell the player what has failed. The next attempt must succeed,
/// and the player must get and pay everything exactly once.
/// </summary>
public class FaultyServerTests
{
    /// <summary>Requests that the game sends before the player's data are loaded.</summary>
    static readonly Api[] requestsAtStart = [Api.GetInitServerTime, Api.GetServerList, Api.GetMainServerURL, Api.GetServerAccountList, Api.LoadUserData];

    /// <summary>Requests after which the player has no account on this server any more. They have tests of their own.</summary>
    static readonly Api[] requestsAtEnd = [Api.DeleteAccount, Api.ChangeDevice, Api.ServerTransfer];

    /// <summary>Requests that the game never sends.</summary>
    static readonly Api[] unusedRequests =
    [
        Api.GetNewAppURL, Api.GetVersion, Api.QuickMessage, Api.RequestSendError, Api.SendGameLog, Api.GetRandomADLastDate, Api.RequestUpdatePriceData,
    ];

    /// <summary>Older requests by which the player pays or gets something. They have tests of their own, and no <see cref="GameFeature"/> with a total.</summary>
    static readonly Api[] payingRequestsWithOwnTests =
    [
        Api.CreateGuild, Api.RequestCoupon, Api.DoRespect, Api.RequestResetOtherStageUser, Api.IncreaseIslandTicket, Api.SendGuildGift,
    ];

    static IEnumerable<Api> AllRequests => ServerCallKinds.All.Select(kind => kind.ApiType).Distinct();

    static IEnumerable<Api> PayingRequests => ServerCallKinds.All.Where(kind => kind.IsClaim).Select(kind => kind.ApiType);

    static IEnumerable<Api> RequestsOfLongTest => RequestTrigger.All.Select(trigger => trigger.ApiType);

    /// <summary>Those for which the long test also counts what the player pays and gets.</summary>
    static IEnumerable<Api> RequestsWithCountedGoods => RequestTrigger.All.Where(trigger => trigger.FeatureName.Length > 0).Select(trigger => trigger.ApiType);

    /// <summary>A long test gives wrong answers to requests. If it left one out, players could pay twice for the same, and nobody would notice.</summary>
    [Fact]
    public void The_long_test_counts_the_goods_of_every_request_by_which_the_player_pays_or_gets_something() =>
        Assert.Empty(PayingRequests.Except(RequestsWithCountedGoods).Except(payingRequestsWithOwnTests));

    /// <summary>A long test gives wrong answers to requests. If it left one out, the game could stand still after a wrong answer, and nobody would notice.</summary>
    [Fact]
    public void The_long_test_tries_every_request_that_the_game_sends_while_somebody_plays()
    {
        IEnumerable<Api> otherRequests = [.. requestsAtStart, .. requestsAtEnd, .. unusedRequests];

        Assert.Equal(AllRequests.Order(), RequestsOfLongTest.Concat(otherRequests).Order());
    }

    /// <summary>The player is told that something has failed. At the next attempt, he pays and gets everything exactly once.</summary>
    [Fact, Trait("Length", "Long")]
    public void After_a_wrong_answer_to_any_request_the_players_next_attempt_succeeds()
    {
        List<string> problems = AnswerEachRequestWrongly();

        Assert.Empty(problems);
    }

    [Theory, Trait("Length", "Long")]
    [InlineData(Api.GetInitServerTime)]
    [InlineData(Api.GetServerList)]
    [InlineData(Api.GetMainServerURL)]
    [InlineData(Api.CheckConnect)]
    [InlineData(Api.GetServerAccountList)]
    [InlineData(Api.LoadUserData)]
    [InlineData(Api.GetServerTime)]
    public void After_wrong_answers_during_the_start_the_player_can_start_the_game_with_the_buttons_of_the_title_screen(Api request)
    {
        foreach (eAnswerFault fault in GetPossibleFaults(request))
        {
            using Headless game = Headless.NewGame(seed: 5);
            FaultyServer server = TryToStartWithWrongAnswers(game, request, fault);

            server.Repair();

            WaitUntil(() =>
            {
                ClickTitleScreen();
                return GameManager.HasFirstBattleBegun;
            }, seconds: 90f);
        }
    }

    /// <summary>Makes the player send each kind of request, answers it wrongly in every way that the game can notice, and lets him try again.</summary>
    /// <returns>What has gone wrong.</returns>
    static List<string> AnswerEachRequestWrongly()
    {
        List<string> problems = [];
        Headless game = OwnGuild.StartWithMembers(strength: 1000, days: 10);
        try
        {
            GameFeature.ClaimHourlyGift(game);
            game.Step(1f);
            foreach (RequestTrigger trigger in RequestTrigger.All)
            {
                foreach (eAnswerFault fault in GetPossibleFaults(trigger.ApiType))
                {
                    game = FulfilPrecondition(game, trigger.Precondition);
                    string problem = new FaultyRequestCheck(game, trigger, fault).Run();
                    if (problem.Length > 0)
                        problems.Add($"{trigger.ApiType}, {fault}: {problem}");
                }
            }
            return problems;
        }
        finally
        {
            game.Dispose();
        }
    }

    /// <summary>Answers a kind of request wrongly for 40 seconds, in which the player touches whatever the title screen offers.</summary>
    static FaultyServer TryToStartWithWrongAnswers(Headless game, Api request, eAnswerFault fault)
    {
        const float faultyTime = 40f;
        const float lateAnswerInterval = 5f;
        var server = new FaultyServer(game.World.GetService<IWeb>());
        game.World.SetService<IWeb>(server);
        server.SetFault(request, fault);
        for (float elapsed = 0f; elapsed < faultyTime; elapsed += 0.5f)
        {
            game.Step(0.5f);
            if (elapsed % lateAnswerInterval == 0f && fault == eAnswerFault.Late)
                server.DeliverLateAnswers();
            ClickTitleScreen();
        }
        Assert.NotEqual(0, server.RequestCount);
        return server;
    }

    static void ClickTitleScreen()
    {
        StartFailure? failure = World.Current.Root.GetComponentsInChildren<StartFailure>().FirstOrDefault();
        if (failure is not null)
            failure.OnClick_MainButton();
        else if (StartManager.Instance.CanGoBackToMainServers())
            StartManager.Instance.OnClick_TouchToStart();
    }

    /// <summary>The faults that the game can notice. If it doesn't read a record from the answer, wrong records make no difference.</summary>
    static eAnswerFault[] GetPossibleFaults(Api apiType)
    {
        ServerCallKind mode = ServerCallKinds.All.First(mode => mode.ApiType == apiType);
        bool isRecord = mode.IsPacked && apiType != Api.JustCheckConnect && !IsAnyTextAccepted(mode);
        return isRecord ? Enum.GetValues<eAnswerFault>() : [eAnswerFault.Late, eAnswerFault.Never, eAnswerFault.WebPage, eAnswerFault.Refused];
    }

    static bool IsAnyTextAccepted(ServerCallKind mode)
    {
        try
        {
            return mode.Read("OK") is "OK";
        }
        catch (Exception exception) when (exception is FormatException or JsonException)
        {
            return false;
        }
    }

    static Headless FulfilPrecondition(Headless game, eTriggerPrecondition precondition)
    {
        if (precondition == None)
            return game;
        FaultyRequestCheck.GoHome(game);
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        // The game may not know its guild, because the answer about that was lost before.
        guild.RequestGuildInfo(needToForceUpdate: true);
        game.Step(1f);
        if (precondition != NextDay && guild.IsJoinedGuild())
        {
            WWWManager.Instance.CallServerAPI(guild, Api.RequestLeaveGuild, new RequestLeaveGuild { guildNo = guild.guildInfo.guildNo }.ToJson());
            game.Step(1f);
        }
        game = OwnGuild.Restart(game, hoursLater: 24f);
        return precondition is GuildMaster or GuildWithApplicants ? FoundGuild(game, mustApply: precondition == GuildWithApplicants) : game;
    }

    /// <summary>Founds a guild, and starts the game again when others have joined it.</summary>
    /// <param name="mustApply">Whether the player must accept everybody who wants to join.</param>
    static Headless FoundGuild(Headless game, bool mustApply)
    {
        var request = new RequestCreateGuildClass { guildName = $"Oak{Util.GetNowDateTime().DayOfYear}", joinManual = mustApply };
        WWWManager.Instance.CallServerAPI(DataManager.Instance.userData.userGuildData, Api.CreateGuild, request.ToJson());
        game.Step(1f);
        return OwnGuild.Restart(game, hoursLater: 30f);
    }
}
