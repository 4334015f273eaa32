using Vellicor.Testing;
using static Vellicor.Game.Tests.eTriggerPrecondition;
using Api = Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Everything that the server can be asked for is answered badly: the game goes on, says so where somebody waits, and the next try brings it,
/// once.
/// </summary>
public class FaultyServerTests
{
    /// <summary>Before there is a player; and what ends an account here, which has tests of its own.</summary>
    static readonly Api[] atStart = [Api.GetInitServerTime, Api.GetServerList, Api.GetMainServerURL, Api.GetServerAccountList, Api.LoadUserData],
        atEnd = [Api.DeleteAccount, Api.ChangeDevice, Api.ServerTransfer];

    /// <summary>No room asks for these.</summary>
    static readonly Api[] unasked = [Api.GetNewAppURL, Api.GetVersion, Api.QuickMessage,
        Api.RequestSendError, Api.SendGameLog, Api.GetRandomADLastDate, Api.RequestUpdatePriceData];

    /// <summary>Seconds until the last of two tries is given up: a lost report of a victory goes out once more.</summary>
    const float LongestWait = 62f;

    static DataManager Data => DataManager.Instance;
    static UserGuildData Guild => Data.userData.userGuildData;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static IEnumerable<string> Texts => World.Current.Root.GetComponentsInChildren<Label>().Where(label => label.Object.IsActive).Select(label => label.Text);

    [Fact]
    public void Every_mode_is_tried() =>
        Assert.Equal(ServerModes.All.Select(mode => mode.ApiType).Distinct().Order(),
            RequestTrigger.All.Select(prompt => prompt.ApiType).Concat(atStart).Concat(atEnd).Concat(unasked).Order());

    [Fact, Trait("Length", "Long")]
    public void The_next_try_brings_what_a_bad_answer_kept_back()
    {
        List<string> troubles = [];
        Headless play = OwnGuild.StartWithMembers(strength: 1000);
        try
        {
            GameFeature.ClaimHourlyGift(play);
            play.Step(1f);
            foreach (RequestTrigger prompt in RequestTrigger.All)
                foreach (eAnswerFault fault in FaultsOf(prompt.ApiType))
                {
                    play = Prepare(play, prompt.Precondition);
                    if (Try(play, prompt, fault) is { Length: > 0 } trouble)
                        troubles.Add($"{prompt.ApiType}, {fault}: {trouble}");
                }
        }
        finally
        {
            play.Dispose();
        }
        Assert.Empty(troubles);
    }

    /// <summary>The title's own button for another try is all that the player needs.</summary>
    [Theory, Trait("Length", "Long")]
    [InlineData(Api.GetInitServerTime)]
    [InlineData(Api.GetServerList)]
    [InlineData(Api.GetMainServerURL)]
    [InlineData(Api.CheckConnect)]
    [InlineData(Api.GetServerAccountList)]
    [InlineData(Api.LoadUserData)]
    [InlineData(Api.GetServerTime)]
    public void A_start_goes_on_when_the_server_is_well_again(Api mode)
    {
        foreach (eAnswerFault fault in FaultsOf(mode))
        {
            using Headless play = Headless.NewGame(seed: 5);
            var server = new FaultyServer(play.World.GetService<IWeb>());
            play.World.SetService<IWeb>(server);
            server.SetFault(mode, fault);
            for (float waited = 0f; waited < 40f; waited += 0.5f)
            {
                play.Step(0.5f);
                if (waited % 5f == 0f && fault == eAnswerFault.Late)
                    server.DeliverLateAnswers();
                Touch();
            }
            Assert.NotEqual(0, server.RequestCount);
            server.SetFault(null, null);
            play.StepUntil(() =>
            {
                Touch();
                return GameManager.allInited;
            }, seconds: 90f);
        }

        static void Touch()
        {
            if (World.Current.Root.GetComponentsInChildren<StartFailure>().FirstOrDefault() is { } failure)
                failure.OnClick_TryAgain();
            else if (StartManager.Instance.CheckBackToMainServer())
                StartManager.Instance.OnClick_TouchToStart();
        }
    }

    /// <summary>An answer that is no record is read by nobody, as long as it is one.</summary>
    static eAnswerFault[] FaultsOf(Api mode) =>
        ServerModes.All.First(row => row.ApiType == mode) is { IsPacked: false } || mode is Api.JustCheckConnect || IsText(mode)
            ? [eAnswerFault.Late, eAnswerFault.Never, eAnswerFault.WebPage, eAnswerFault.Refused]
            : Enum.GetValues<eAnswerFault>();

    static bool IsText(Api mode)
    {
        try
        {
            return ServerModes.All.First(row => row.ApiType == mode).Read("OK") is "OK";
        }
        catch (Exception unreadable) when (unreadable is FormatException or System.Text.Json.JsonException)
        {
            return false;
        }
    }

    static string Try(Headless play, RequestTrigger prompt, eAnswerFault fault)
    {
        GoHome(play);
        GameFeature.RefillSupplies();
        Data.SaveNow();
        play.Step(0.5f);
        GameFeature? room = prompt.FeatureName.Length > 0 ? GameFeature.Get(prompt.FeatureName) : null;
        string books = room?.GetTotal(play) ?? "";
        for (int i = 0; i < 5 && Texts.Any(IsNews); i++)
        {
            Toast.Instance.Hide(hideAll: true);
            play.Step(0.5f);
        }
        HashSet<string> told = [.. Texts], before = [.. told];
        IWeb web = play.World.GetService<IWeb>();
        var server = new FaultyServer(web);
        play.World.SetService<IWeb>(server);
        server.SetFault(prompt.ApiType, fault);
        play.Step(0.1f);    // the game may have asked by itself just before, and doesn't ask twice at a time
        string trouble = Ask(play, server, prompt);
        if (fault == eAnswerFault.Late)
        {
            play.Step(1f);
            Windows.CloseAll();
            if (Game.GetCurrentGameType() == eGameType.Stage)
                MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
            play.Step(4f);
            server.DeliverLateAnswers();
        }
        for (float waited = 0f; waited < (fault == eAnswerFault.Never ? LongestWait : 2f); waited += 0.5f)
        {
            play.Step(0.5f);
            told.UnionWith(Texts);
        }
        told.ExceptWith(before);
        if (LoadingManager.Instance.Object.ActiveSelf)
            trouble += "The screen is locked. ";
        if (World.Current.Root.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button.IsLocked && button.Object.IsActive) is { } locked)
            trouble += $"{locked.Caption?.Text ?? locked.Kind} is locked. ";
        if (prompt.ShowsResult && fault is not (eAnswerFault.Late or eAnswerFault.WrongTypes or eAnswerFault.EmptyRecord) && !told.Any(IsNews))
            trouble += "Nobody is told. ";

        server.SetFault(prompt.ApiType, fault: null);
        server.DeliverLateAnswers();    // the game may have asked again by itself
        GoHome(play);
        // Nothing more is sold until it is clear whether a payment went through.
        play.StepUntil(() => IAPManager.Instance.Service.OpenReceipts.Count == 0, LongestWait);
        // After all other faults the server may have done already what it was asked.
        if (Ask(play, server, prompt).Length > 0 && prompt.ShowsResult && fault == eAnswerFault.Refused)
            trouble += "There is no next try. ";
        play.Step(1.5f);
        if (LoadingManager.Instance.Object.ActiveSelf)
            trouble += "The screen is locked at the next try. ";
        GoHome(play);
        // What was paid without a verdict comes by itself within half a minute.
        for (int i = 0; i < 10 && room is not null && room.GetTotal(play) != books; i++)
            play.Step(4f);
        if (room is not null && room.GetTotal(play) is var after && after != books)
            trouble += $"{books}, then {after}. ";
        play.World.SetService(web);
        return trouble;
    }

    static string Ask(Headless play, FaultyServer server, RequestTrigger prompt)
    {
        prompt.Trigger(play);
        for (int i = 0; i < 40 && server.RequestCount == 0; i++)
            play.Step(0.1f);
        return server.RequestCount == 0 ? "It wasn't asked. " : "";
    }

    /// <summary>What failed, or that it has come about all the same.</summary>
    static bool IsNews(string text) =>
        ((string[])["에러", "다시 시도", "인터넷 연결", "못했", "없습니다", "없는", "전송됩니다", "다시 보냅니다", "한 번만", "완료했습니다"]).Any(word => text.Contains(word, StringComparison.Ordinal));

    /// <summary>Out of every battle and window.</summary>
    static void GoHome(Headless play)
    {
        for (int i = 0; i < 6 && Game.GetCurrentGameType() != eGameType.Stage; i++)
        {
            // Whether a victory shall be reported again: its battle ends with the answer.
            if (Windows.GetCurrentMessageBoxType() == eMessageBoxType.SimpleConfirm)
                Windows.OnClick_Confirm();
            Windows.CloseAll();
            play.Step(3f);
            if (Game.GetCurrentGameType() != eGameType.Stage && !Game.IsFinishedBattle())
                Game.GiveUp();
            play.Step(7f);
        }
        Windows.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        play.Step(0.5f);
    }

    static Headless Prepare(Headless play, eTriggerPrecondition before)
    {
        if (before == None)
            return play;
        GoHome(play);
        Guild.RequestGuildInfo(needToForceUpdate: true);    // an answer about it may have been lost
        play.Step(1f);
        if (before != NextDay && Guild.IsJoinedGuild())
        {
            WWWManager.Instance.CallServerAPI(Guild, Api.RequestLeaveGuild, new RequestLeaveGuild { guildNo = Guild.guildInfo.guildNo }.ToJson());
            play.Step(1f);
        }
        play = OwnGuild.Restart(play, hoursLater: 24f);
        if (before is GuildMaster or GuildWithApplicants)
        {
            var wish = new RequestCreateGuildClass { guildName = $"Oak{Util.GetNowDateTime().DayOfYear}", joinManual = before == GuildWithApplicants };
            WWWManager.Instance.CallServerAPI(Guild, Api.CreateGuild, wish.ToJson());
            play.Step(1f);
            play = OwnGuild.Restart(play, hoursLater: 30f);
        }
        return play;
    }
}
