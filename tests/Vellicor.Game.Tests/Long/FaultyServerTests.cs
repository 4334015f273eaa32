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
    static readonly Api[] claimsWithoutTotal =
    [
        Api.CreateGuild, Api.RequestCoupon, Api.DoRespect, Api.RequestResetOtherStageUser, Api.IncreaseIslandTicket, Api.SendGuildGift,
    ];

    [Fact]
    public void Whatever_is_paid_or_given_has_a_total_that_is_compared()
    {
        IEnumerable<Api> claims = ServerCallKinds.All.Where(mode => mode.IsClaim).Select(mode => mode.ApiType);
        IEnumerable<Api> comparedRequests = RequestTrigger.All.Where(trigger => trigger.FeatureName.Length > 0).Select(trigger => trigger.ApiType);
        Assert.Empty(claims.Except(comparedRequests).Except(claimsWithoutTotal));
    }

    [Fact]
    public void Every_mode_is_tried()
    {
        IEnumerable<Api> triedRequests = RequestTrigger.All.Select(trigger => trigger.ApiType);
        IEnumerable<Api> expectedRequests = triedRequests.Concat(requestsAtStart).Concat(requestsAtEnd).Concat(unusedRequests).Order();
        Assert.Equal(ServerCallKinds.All.Select(mode => mode.ApiType).Distinct().Order(), expectedRequests);
    }

    [Fact, Trait("Length", "Long")]
    public void The_next_attempt_succeeds_after_a_wrong_answer()
    {
        List<string> problems = [];
        Headless game = OwnGuild.StartWithMembers(strength: 1000);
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
        }
        finally
        {
            game.Dispose();
        }
        Assert.Empty(problems);
    }

    /// <summary>The player must only need the button of the title screen that tries again.</summary>
    [Theory, Trait("Length", "Long")]
    [InlineData(Api.GetInitServerTime)]
    [InlineData(Api.GetServerList)]
    [InlineData(Api.GetMainServerURL)]
    [InlineData(Api.CheckConnect)]
    [InlineData(Api.GetServerAccountList)]
    [InlineData(Api.LoadUserData)]
    [InlineData(Api.GetServerTime)]
    public void The_game_starts_when_the_server_answers_correctly_again(Api mode)
    {
        const float faultyTime = 40f;
        const float lateAnswerInterval = 5f;
        foreach (eAnswerFault fault in GetPossibleFaults(mode))
        {
            using Headless game = Headless.NewGame(seed: 5);
            var server = new FaultyServer(game.World.GetService<IWeb>());
            game.World.SetService<IWeb>(server);
            server.SetFault(mode, fault);
            for (float elapsed = 0f; elapsed < faultyTime; elapsed += 0.5f)
            {
                game.Step(0.5f);
                if (elapsed % lateAnswerInterval == 0f && fault == eAnswerFault.Late)
                    server.DeliverLateAnswers();
                ClickTitleScreen();
            }
            Assert.NotEqual(0, server.RequestCount);

            server.SetFault(mode: null, fault: null);
            game.StepUntil(() =>
            {
                ClickTitleScreen();
                return GameManager.HasFirstBattleBegun;
            }, seconds: 90f);
        }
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
