/*
 * Runs the game headless behind a BadServer, which wraps its web service and spoils the answers to
 * one mode at a time. The table of prompts pairs a mode with the deed that makes the game ask for
 * it. The long test takes each prompt through the faults that suit its mode: Prepare brings about
 * the state it needs, then Try does the deed under the fault and again without it. One play goes
 * through the whole table, so what a prompt leaves behind is there for the next. The start of the
 * game is tested apart, with a new game per fault.
 */
using Roveru77;
using Vellicor.Testing;
using Api = Roveru77.eServerAPIType;
using Kind = Vellicor.Game.eMessageBoxType;
using static Vellicor.Game.Tests.BadServerTests.Before;

namespace Vellicor.Game.Tests;

/// <summary>Everything that the server can be asked for is answered badly: the game goes on, says so where somebody waits, and the next try brings it, once.</summary>
public class BadServerTests
{
    /// <summary>What has to be so before something can be asked.</summary>
    internal enum Before
    {
        /// <summary>
        /// Nothing is arranged: Prepare hands the play back untouched, so the prompt meets the day
        /// and the guild that the tries before it have left.
        /// </summary>
        Now,
        /// <summary>It can be had once a day.</summary>
        NextDay,
        /// <summary>
        /// Prepare leaves the guild, if there is one, and lets a day go by.
        /// </summary>
        WithoutGuild,
        /// <summary>Leads a guild of his own, with members.</summary>
        AsMaster,
        /// <summary>Others wait to be let into it.</summary>
        WithApplicants,
    }

    /// <param name="Ask">What the player does, or the game by itself.</param>
    /// <param name="Room">Its books are compared.</param>
    sealed record Prompt(Api Mode, Action<Headless> Ask, bool IsAwaited = true, Before Before = Now, string Room = "");

    /// <summary>
    /// The order matters. Prompts that need nothing arranged but speak to the guild, such as those
    /// that pick its last member, stand before the first one marked AsMaster, because from there on
    /// Prepare leaves the guild that the play began with. A new prompt for that guild belongs above
    /// that point. A mode may stand here only once, or Every_mode_is_tried fails.
    /// </summary>
    static readonly Prompt[] prompts =
    [
        // The game by itself.
        new(Api.CheckConnect,                          _ => SystemPopupManager.Instance.CheckConnect(forceCheck: true), IsAwaited: false),
        new(Api.GetServerTime,                         _ => TimeManager.Instance.DoPing(needToResume: false), IsAwaited: false),
        new(Api.GetEventList,                          play => play.Step(31f), IsAwaited: false),
        new(Api.DeleteMail,                            _ => WWWManager.Instance.CallServerAPI(SystemPopupManager.Instance, Api.DeleteMail), IsAwaited: false),
        new(Api.GetPvPInfo,                            _ => Data.commonData.pvpInfo.UpdatePvPInfo(), IsAwaited: false),
        new(Api.GetMyPvPInfo,                          _ => Data.userData.userSaveData.UpdateMyPvPInfo(), IsAwaited: false),
        new(Api.GetGuildBattleInfo,                    _ => Data.commonData.guildBattleInfo.UpdateGuildBattleInfo(), IsAwaited: false),
        new(Api.GetPvPRewardInfo,                      _ => Data.commonData.pvpRewardInfo.Load(answered: null), IsAwaited: false),
        new(Api.GetGuildBattleRewardInfo,              _ => Data.commonData.guildBattleRewardInfo.Load(answered: null), IsAwaited: false),
        new(Api.GetIslandInfo,                         _ => Data.userData.islandData.UpdateIslandInfo(), IsAwaited: false),
        new(Api.RequestSeasonBestUser,                 _ => ShowMatches(), IsAwaited: false),
        new(Api.RequestRestorePurchase,                _ => StoreUI.Instance.RequestRestorePurchase(), IsAwaited: false),
        new(Api.RequestNeedToUpdatePriceData,          _ => IAPManager.Instance.Init(), IsAwaited: false),
        new(Api.RequestSaleData,                       _ => IAPManager.Instance.Init(), IsAwaited: false),
        new(Api.GetADLastRequestDate,                  _ => RandomADManager.Instance.Init(), IsAwaited: false),
        new(Api.RequestLastGetGiftDate,                _ => EventGift.Instance.Init(), IsAwaited: false),
        new(Api.CheckAttendance,                       _ => AttendanceReward.Instance.CheckAttendance(), IsAwaited: false),
        new(Api.CheckPassableQuest,                    _ => WWWManager.Instance.CallServerAPI(MissionManager.Instance, Api.CheckPassableQuest), IsAwaited: false),
        new(Api.RequestOtherStageUser,                 _ => WorldMap.Instance.InitOtherStageUserList(), IsAwaited: false),
        new(Api.RequestOtherStageUserUpdate,           LookAtMap, IsAwaited: false),
        new(Api.RequestStageProgress,                  LookAtMap, IsAwaited: false),
        new(Api.RequestOtherStageUserClearStageUpdate, LookAtMap, IsAwaited: false),
        new(Api.RequestGuildInfo,                      _ => Guild.RequestGuildInfo(needToForceUpdate: true), IsAwaited: false),
        new(Api.RequestGuildResearchInfo,              _ => Guild.RequestGuildResearchInfo(), IsAwaited: false),
        new(Api.RequestGuildArmy,                      _ => Guild.army.GetAllyData(), IsAwaited: false),
        new(Api.RequestGuildChatList,                  _ => GuildChatManager.Instance.UpdateChatList(), IsAwaited: false),
        new(Api.RequestChatList,                       _ => NormalChatManager.Instance.UpdateChatList(), IsAwaited: false),
        new(Api.SendEventInfo,                         Use("rebirth"), IsAwaited: false),

        // Somebody waits.
        new(Api.SaveUserData,                          _ => Save()),
        new(Api.JustCheckConnect,                      play => Use("dungeon")(play)),
        new(Api.SearchPvP,                             Use("match")),
        new(Api.SendPvPWin,                            play => Win(play, "match"), Room: "match"),
        new(Api.GetRefreshMyPvPInfo,                   _ => ShowMatches().OnClick_Refresh()),
        new(Api.RankingList,                           play => LookAtRanking(play, entry: 1)),
        new(Api.StageClearRankingList,                 play => LookAtRanking(play, entry: 0)),
        new(Api.GetUserInfo,                           _ => Windows.Show(null, Kind.ShowUserInfo, 20_001_500)),
        new(Api.BattleLogList,                         _ => Open(Kind.BattleLog)),
        new(Api.GetRespectLog,                         _ => Open(Kind.RespectLog)),
        new(Api.DoRespect,                             Respect, Before: NextDay),
        new(Api.RequestBilling,                        Use("coins"), Room: "coins"),
        new(Api.VertifyBilling,                        Use("coins"), Room: "coins"),
        new(Api.SetSendDailyPackage,                   _ => Store(eStoreItemID.DailyJewelPackage).DoPurchase(), IsAwaited: false),
        new(Api.IncreaseIslandTicket,                  _ => Store(eStoreItemID.IslandTicket).DoPurchase(), IsAwaited: false),
        new(Api.UpdateADLastRequestDate,               Use("hour's gift"), Before: NextDay, Room: "hour's gift"),
        new(Api.AdLog,                                 Use("hour's gift"), IsAwaited: false, NextDay, Room: "hour's gift"),
        new(Api.RequestCheckCanGetGift,                Use("three hours' gift"), Before: NextDay, Room: "three hours' gift"),
        new(Api.SetGetAttendanceReward,                Use("attendance"), Before: NextDay, Room: "attendance"),
        new(Api.RequestCoupon,                         _ => Type(Kind.SettingCoupon, ExampleCoupon.Code, "쿠폰 확인")),
        new(Api.SendContact,                           _ => Type(Kind.SettingContact, "somebody@example.org", "문의 전송하기")),
        new(Api.GetAccountList,                        _ => Open(Kind.AccountList)),
        new(Api.RequestResetOtherStageUser,            _ => { ShowMap(); WorldMap.Instance.ChangeOtherUserList(isPaid: true); }),
        new(Api.RequestWorldMapBattleFriendList,       Use("map dungeon"), Before: NextDay),
        new(Api.RequestBasementDungeonEnemy, Use("basement"), Before: NextDay),
        new(Api.SendChatMessage,                       Use("chat")),

        new(Api.GetIslandDetailInfo,                   _ => LookAtHolders(level: 1)),
        new(Api.IslandBattleLogList,                   _ => Open(Kind.IslandBattleLog)),
        new(Api.CheckIslandCanFightWithMonster,        Use("island"), Before: NextDay),
        new(Api.RequestIslandCanFightWithPlayer, FightHolder, Before: NextDay),
        new(Api.RequestIslandDomination,               play => Win(play, "island"), Before: NextDay),
        new(Api.SendIslandBattleWin,    play => { FightHolder(play); Win(play); }, Before: NextDay),
        new(Api.DoIslandParticipant,                   LeaveIslands, Before: NextDay),

        new(Api.GuildRankingList,                      _ => Open(Kind.GuildRanking)),
        new(Api.RequestGuildList,                      _ => Open(Kind.GuildList)),
        new(Api.RequestGuildDetailInfo,                play => Windows.Show(null, Kind.GuildDetailInfo, play.Ask<GuildListDataClass>(Api.RequestGuildList, "").guildList![0].no)),
        new(Api.RequestGuildCurrentBattleInfo,         _ => Open(Kind.Guildlnfo)),
        new(Api.RequestGuildAttendanceInfo,            _ => Open<Guildlnfo>(Kind.Guildlnfo).ShowTab(1)),
        new(Api.RequestGuildExperienceLog,             _ => Open<Guildlnfo>(Kind.Guildlnfo).ShowTab(2)),
        new(Api.GuildBattleLogList,                    _ => Open(Kind.GuildBattleLog)),
        new(Api.RequestGuildBattleActivityLog,         _ => Open(Kind.GuildBattleActivityLog)),
        new(Api.RequestGuildMemberFormation,           _ => Windows.Show(null, Kind.GuildMemberBattleFormation, Guild.GetGuildMemberList()[^1].userNo)),
        new(Api.SaveGuildBattlePosition,               _ => Guild.army.SetPosition(Guild.army.GetAllyPosition())),
        new(Api.SaveGuildDefaultBattlePosition,        _ => Guild.army.SetDefaultDefencePosition(Guild.army.GetDefaultDefencePosition())),
        new(Api.RequestChangeRepresentationHero,       _ => Open<ChangeRepresentationHero>(Kind.ChangeRepresentationHero).Object.GetBelow<KitButton>().First(hero => hero is { IsChosen: false, Kind: "button secondary" }).Button.Click()),
        new(Api.RequestGuildChatSend,                  Talk),
        new(Api.SendGuildGift,                         _ => GuildGiftPost.Instance.Send([new() { userNo = Guild.GetGuildMemberList()[^1].userNo }])),
        new(Api.RequestGuildResearchLevelUp,           play => Research(play, stops: false), Before: NextDay),
        new(Api.RequestGuildResearchAbort,             play => Research(play, stops: true)),
        new(Api.ChangeGuild,                           _ => Open<GuildManage>(Kind.GuildManage).OnClick_Change()),
        new(Api.RequestGuildRequestJoinList,           _ => Open<GuildManage>(Kind.GuildManage).ShowTab(2)),
        new(Api.CheckDoGuildBattle,                    Use("guild battle"), Before: NextDay),
        new(Api.SearchGuildBattle,                     Use("guild battle"), Before: NextDay),
        new(Api.ConsumeGuildBattleTicket,              Use("guild battle"), Before: NextDay, Room: "guild battle"),
        new(Api.SendGuildBattleWin,                    play => Win(play, "guild battle"), Before: NextDay, Room: "guild battle"),
        new(Api.RequestSetGuildBattleEliteSquad,       ChooseSquad, Before: AsMaster),
        new(Api.RequestGuildRequestJoinDecision,       play => { Open<GuildManage>(Kind.GuildManage).ShowTab(2); play.Step(0.5f); Top.GetBelow<GuildMemberJoinItem>().First().OnClick_Accept(); }, Before: WithApplicants),
        new(Api.RequestSetGuildMaster,                 play => Manage(member: ^1, row => row.OnClick_SetGuildMasterButton()), Before: AsMaster),
        new(Api.RequestLeaveGuild,                     play => Manage(member: 0, row => row.OnClick_Button()), Before: AsMaster),
        new(Api.RequestGuildJoin,                      Join, Before: WithoutGuild),
        new(Api.CreateGuild,                           Found, Before: WithoutGuild),
    ];

    /// <summary>Before there is a player; and what ends an account here, which has tests of its own.</summary>
    static readonly Api[] atStart = [Api.GetInitServerTime, Api.GetServerList, Api.GetMainServerURL, Api.GetServerAccountList, Api.LoadUserData],
        atEnd = [Api.DeleteAccount, Api.ChangeDevice, Api.ServerTransfer];

    /// <summary>No room asks for these.</summary>
    static readonly Api[] unasked = [Api.GetNewAppURL, Api.GetVersion, Api.QuickMessage, Api.RequestSendError, Api.SendGameLog, Api.GetRandomADLastDate, Api.RequestUpdatePriceData];

    /// <summary>Seconds until the last of two tries is given up: a lost report of a victory goes out once more.</summary>
    const float LongestWait = 62f;

    /// <summary>
    /// This and the shortcuts below are properties, not fields: they are looked up at each use,
    /// since Prepare may exchange the play between two tries.
    /// </summary>
    static DataManager Data => DataManager.Instance;
    static UserGuildData Guild => Data.userData.userGuildData;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    /// <summary>
    /// The window opened last. The null is waved through, so a caller has to have a window open.
    /// </summary>
    static SceneObject Top => Windows.GetCurrentMessageBoxObject()!;
    /// <summary>
    /// Evaluated anew whenever it is enumerated. Whoever wants to compare two moments has to copy
    /// it into a set, as Try does.
    /// </summary>
    static IEnumerable<string> Texts => World.Current.Root.GetBelow<Label>().Where(label => label.Object.IsActive).Select(label => label.Text);

    /// <summary>
    /// Only the left side is made distinct. So the test fails for a mode that stands in none of the
    /// lists, and as well for one that stands in two of them or twice in one.
    /// </summary>
    [Fact]
    public void Every_mode_is_tried() =>
        Assert.Equal(ServerModes.All.Select(mode => mode.ApiType).Distinct().Order(), prompts.Select(prompt => prompt.Mode).Concat(atStart).Concat(atEnd).Concat(unasked).Order());

    /// <summary>
    /// Goes through prompts times faults with one play and gathers the troubles instead of stopping
    /// at the first, so that a single run names each pair of mode and fault that went wrong.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void The_next_try_brings_what_a_bad_answer_kept_back()
    {
        List<string> troubles = [];
        // Not a using declaration, because such a variable can't be assigned again, and Prepare
        // may return another play.
        Headless play = OwnGuild.Gather(strength: 1000);
        try
        {
            Room.TakeGiftOfHour(play);
            play.Step(1f);
            foreach (Prompt prompt in prompts)
                foreach (Fault fault in FaultsOf(prompt.Mode))
                {
                    // Has to come before each fault, not just once for each prompt: what can be
                    // had once a day may be used up by the try before.
                    play = Prepare(play, prompt.Before);
                    if (Try(play, prompt, fault) is { Length: > 0 } trouble)
                        troubles.Add($"{prompt.Mode}, {fault}: {trouble}");
                }
        }
        finally
        {
            // Disposes the play that is held last, which need not be the one gathered at the top.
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
    public void A_start_goes_on_when_the_server_is_well_again(Api mode)
    {
        // A new game for each fault, as a start can be gone through only once in each.
        foreach (Fault fault in FaultsOf(mode))
        {
            using Headless play = Headless.NewGame(seed: 5);
            // The wrapper has to be in place before the first step, or the start could ask the
            // real service and never meet the fault.
            var server = new BadServer(play.World.Service<IWeb>());
            play.World.Provide<IWeb>(server);
            server.Answer(mode, fault);
            // Forty seconds in eighty steps, with the fault in force all the while and a touch
            // after each step, so that the start may fail and be tried again several times.
            for (float waited = 0f; waited < 40f; waited += 0.5f)
            {
                play.Step(0.5f);
                // Halves are exact in a float, so the remainder is zero at 0, 5, 10 and so on up
                // to 35. Answers that are held back are thus let through eight times, each time
                // well after they were asked for.
                if (waited % 5f == 0f && fault == Fault.Late)
                    server.Deliver();
                Touch();
            }
            // Without this the test would also pass for a mode that the start never asks for.
            Assert.NotEqual(0, server.Asked);
            server.Answer(null, null);
            // Touching goes on while waiting, since the start may still stand at a failure or at
            // its title and would stay there by itself.
            play.StepUntil(() =>
            {
                Touch();
                return GameManager.allInited;
            }, seconds: 90f);
        }

        // Does at most one thing for each step: a failure that is shown comes first, and only
        // without one is the title touched, provided that the start manager is ready for it.
        static void Touch()
        {
            if (World.Current.Root.GetBelow<StartFailure>().FirstOrDefault() is { } failure)
                failure.OnClick_TryAgain();
            else if (StartManager.Instance.CheckBackToMainServer())
                StartManager.Instance.OnClick_TouchToStart();
        }
    }

    /// <summary>An answer that is no record is read by nobody, as long as it is one.</summary>
    static Fault[] FaultsOf(Api mode) =>
        ServerModes.All.First(row => row.ApiType == mode) is { IsPacked: false } || mode is Api.JustCheckConnect || IsText(mode) ? [Fault.Late, Fault.Never, Fault.Page, Fault.Refused] : Enum.GetValues<Fault>();

    /// <summary>
    /// Finds out by trial whether a mode's answer is plain text: its reader is given "OK" and has
    /// to return just that. A reader that wants a number or JSON throws one of the two exceptions
    /// caught here, which means no; other exceptions go through and fail the test. A yes limits
    /// FaultsOf to four faults, as text has no fields that could be missing or of another type.
    /// </summary>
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

    /// <summary>
    /// Plays one prompt under one fault and then once more with the fault gone. Returns the
    /// troubles as sentences in a row, or an empty string if there were none. The caller has to
    /// have run Prepare.
    /// </summary>
    static string Try(Headless play, Prompt prompt, Fault fault)
    {
        // Going home, saving and settling are done while the server still answers well, so that
        // what is left of the last try doesn't run into this fault.
        GoHome(play);
        Room.Provide();
        Data.SaveNow();
        play.Step(0.5f);
        // Null for a prompt that names no room; the comparisons of books are then left out.
        Room? room = Room.All.FirstOrDefault(room => room.Name == prompt.Room);
        string books = room?.Books(play) ?? "";
        // Old news has to be off the screen first. If it were still there, it would count as
        // known, and the same message shown for this fault would be struck out below as if nobody
        // had been told.
        for (int i = 0; i < 5 && Texts.Any(IsNews); i++)
        {
            Toast.Instance.Hide(hideAll: true);
            play.Step(0.5f);
        }
        // Two separate sets: the first grows with what appears during the try, the second stays as
        // it is and is taken away from it at the end.
        HashSet<string> told = [.. Texts], before = [.. told];
        IWeb web = play.World.Service<IWeb>();
        // Wraps the service that is in use and keeps that one in a variable, to be put back at the
        // end.
        var server = new BadServer(web);
        play.World.Provide<IWeb>(server);
        server.Answer(prompt.Mode, fault);
        string trouble = Ask(play, server, prompt);
        // The late answer has to find that the player has moved on: the windows are closed and,
        // outside of a battle, another menu is open by the time it is delivered. Whoever asked may
        // be gone by then.
        if (fault == Fault.Late)
        {
            play.Step(1f);
            Windows.CloseAll();
            if (Game.GetCurrentGameType() == eGameType.Stage)
                MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
            play.Step(4f);
            server.Deliver();
        }
        // Without any answer the game has to give up by itself, so 124 half seconds are played;
        // for the other faults four are enough. Texts are gathered at each step, because a message
        // may vanish before the end.
        for (float waited = 0f; waited < (fault == Fault.Never ? LongestWait : 2f); waited += 0.5f)
        {
            play.Step(0.5f);
            told.UnionWith(Texts);
        }
        // Leaves only what was not on the screen before the deed.
        told.ExceptWith(before);
        // Looked at after the wait: a loading screen is in order while something is under way, but
        // not when the fault is over.
        if (LoadingManager.Instance.Object.ActiveSelf)
            trouble += "The screen is locked. ";
        // The same for buttons. The trouble names the caption, or the kind of button if it has
        // none.
        if (World.Current.Root.GetBelow<KitButton>().FirstOrDefault(button => button.IsLocked && button.Object.IsActive) is { } locked)
            trouble += $"{locked.Caption?.Text ?? locked.Kind} is locked. ";
        // Only where somebody waits is silence a trouble. Three faults are excused: a late answer
        // does arrive in the end, and with the other two the try may pass without any news.
        if (prompt.IsAwaited && fault is not (Fault.Late or Fault.OtherTypes or Fault.Bare) && !told.Any(IsNews))
            trouble += "Nobody is told. ";

        // From here on the mode is answered well. Answers still held back are let go before the
        // next try, so that they can't arrive in the middle of it.
        server.Answer(prompt.Mode, fault: null);
        server.Deliver();    // the game may have asked again by itself
        // Windows or a battle from the first try would stand in the way of the same deed done
        // again.
        GoHome(play);
        // After all other faults the server may have done already what it was asked.
        if (Ask(play, server, prompt).Length > 0 && prompt.IsAwaited && fault == Fault.Refused)
            trouble += "There is no next try. ";
        play.Step(1.5f);
        if (LoadingManager.Instance.Object.ActiveSelf)
            trouble += "The screen is locked at the next try. ";
        GoHome(play);
        // What was paid without a verdict comes by itself within half a minute.
        for (int i = 0; i < 10 && room is not null && room.Books(play) != books; i++)
            play.Step(4f);
        // After two tries the books have to read as they did before the first. The loop above
        // grants up to ten waits of four seconds for that, and leaves off as soon as they agree.
        if (room is not null && room.Books(play) is var after && after != books)
            trouble += $"{books}, then {after}. ";
        // Otherwise the next try would wrap this wrapper, and they would pile up with each fault.
        play.World.Provide(web);
        return trouble;
    }

    /// <summary>
    /// Does the deed, then plays up to forty tenths of a second until the server has counted a
    /// request. A deed may also ask at once or step by itself, and then no waiting is added. The
    /// sentence returned is a trouble; empty means that it was asked.
    /// </summary>
    static string Ask(Headless play, BadServer server, Prompt prompt)
    {
        prompt.Ask(play);
        for (int i = 0; i < 40 && server.Asked == 0; i++)
            play.Step(0.1f);
        return server.Asked == 0 ? "It wasn't asked. " : "";
    }

    /// <summary>What failed, or that it has come about all the same.</summary>
    static bool IsNews(string text) =>
        ((string[])["에러", "다시 시도", "인터넷 연결", "못했", "없습니다", "없는", "전송됩니다", "다시 보냅니다", "한 번만", "완료했습니다"]).Any(word => text.Contains(word, StringComparison.Ordinal));

    /// <summary>Out of every battle and window.</summary>
    static void GoHome(Headless play)
    {
        // Up to six rounds of ten seconds. Three seconds pass before the second look, so that a
        // battle which is ending may end; only one that isn't finished is given up. Seven more
        // leave time for the way back.
        for (int i = 0; i < 6 && Game.GetCurrentGameType() != eGameType.Stage; i++)
        {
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

    /// <summary>
    /// Brings about what a prompt needs and returns the play to go on with, which may be another
    /// one than was passed in; the caller has to use the result.
    /// </summary>
    static Headless Prepare(Headless play, Before before)
    {
        if (before == Now)
            return play;
        GoHome(play);
        Guild.RequestGuildInfo(needToForceUpdate: true);    // an answer about it may have been lost
        play.Step(1f);
        // NextDay keeps the guild. The other states that get this far begin without one, as a
        // founder must not belong to another guild.
        if (before != NextDay && Guild.IsJoinedGuild())
        {
            WWWManager.Instance.CallServerAPI(Guild, Api.RequestLeaveGuild, new RequestLeaveGuild { guildNo = Guild.guildInfo.guildNo }.ToJson());
            play.Step(1f);
        }
        // A day later, what can be had once a day is open again.
        play = OwnGuild.Again(play, hoursLater: 24f);
        if (before is AsMaster or WithApplicants)
        {
            // The day of the year keeps the names apart: founded on day 100 it is Oak100, and the
            // next try is at least a day on. With manual joining, those who apply wait for a
            // decision instead of being let in.
            WWWManager.Instance.CallServerAPI(Guild, Api.CreateGuild, new RequestCreateGuildClass { guildName = $"Oak{Util.GetNowDateTime().DayOfYear}", joinManual = before == WithApplicants }.ToJson());
            play.Step(1f);
            // Time for others to find the new guild and to join it or apply.
            play = OwnGuild.Again(play, hoursLater: 30f);
        }
        return play;
    }

    /// <summary>
    /// Returns the deed without looking for the room yet. The name is looked up when the deed is
    /// done, so a misspelt one fails during the long test and not when the table is built.
    /// </summary>
    static Action<Headless> Use(string room) => play => Room.All.Single(other => other.Name == room).Use(play);

    static StoreInfo Store(eStoreItemID offer) => Data.userData.storeData.GetStoreInfo(offer)!;

    static void Open(Kind window) => Windows.Show(null, window);

    /// <summary>
    /// Takes the window from the top right after showing it, without a step between, so it suits
    /// only windows that open at once.
    /// </summary>
    static T Open<T>(Kind window) where T : Component
    {
        Open(window);
        return Top.Need<T>();
    }

    /// <summary>
    /// The caption is given in Korean, as the code has it, and goes through Locale like the game's
    /// own, so this works in whatever language is set. Throws if the top window has no such button.
    /// </summary>
    static void Click(string caption) => Top.GetBelow<KitButton>().First(button => button.Caption?.Text == Locale.Text(caption)).Button.Click();

    /// <summary>
    /// Writes the same text into all fields of the window, so a form with several of them counts as
    /// filled in.
    /// </summary>
    static void Type(Kind window, string text, string caption)
    {
        Open(window);
        foreach (Input field in Top.GetBelow<Input>())
            field.Text = text;
        Click(caption);
    }

    static void Save() => Data.ForceSaveData(passCheckPause: true, needToShowResult: true, forceSaveToServer: true);

    static void ShowMap()
    {
        Windows.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
    }

    /// <summary>
    /// Nothing is pressed here: the map, left open for a little more than a minute, has to send its
    /// updates by itself. Ask adds up to four seconds if it hasn't by then.
    /// </summary>
    static void LookAtMap(Headless play)
    {
        ShowMap();
        play.Step(62f);
    }

    /// <summary>
    /// Reloads the menu even if it is open already, so that it asks the server again.
    /// </summary>
    static PvPMenu ShowMatches()
    {
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: true);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        return PvPUI.Instance.Object.GetBelow<PvPMenu>().Single();
    }

    /// <summary>
    /// Calls the handler of the list directly, as if the entry had been picked. Entry 0 leads to
    /// the ranking by cleared stages, entry 1 to the other.
    /// </summary>
    static void LookAtRanking(Headless play, int entry)
    {
        Open(Kind.Ranking);
        play.Step(0.5f);
        Top.GetBelow<DropDown>().First().Changed!(entry);
    }

    static void Respect(Headless play)
    {
        SeasonPvPBest best = ShowMatches().Object.GetBelow<SeasonPvPBest>().Single();
        // The number of the best player comes with an answer from the server and is 0 until then;
        // the window needs a real one.
        play.StepUntil(() => best.GetBestUserNo() > 0, seconds: 2f);
        Windows.Show(null, Kind.ShowUserInfo, best.GetBestUserNo());
        play.Step(0.5f);
        Click("경외심 표현하기");
    }

    static void LookAtHolders(int level)
    {
        Windows.CloseAll();
        ShowMap();
        WorldMapIsland.Instance.OnClick_Island(level);
        Top.GetBelow<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
    }

    /// <summary>
    /// Takes part first if need be, then goes up through the levels from 1 and fights the first
    /// holder whose button can be pressed. If no level has one, nothing is pressed, and Ask reports
    /// that it wasn't asked.
    /// </summary>
    static void FightHolder(Headless play)
    {
        if (!Data.userData.IsParticipantIslandNow())
        {
            ShowMap();
            JoinIslands();
            play.Step(1f);
            Windows.CloseAll();
        }
        for (int level = 1; level <= IslandData.MAX_ISLAND_LEVEL; level++)
        {
            LookAtHolders(level);
            play.Step(0.5f);
            if (Top.GetBelow<PersonRow>().SelectMany(row => row.Object.GetBelow<KitButton>()).FirstOrDefault(button => button.IsEnabled && button.Caption?.Text == Locale.Text("전투")) is not { } fight)
                continue;    // all have a shield, or the place is the player's own
            fight.Button.Click();
            return;
        }
    }

    /// <summary>
    /// Changes sides, whichever it is on: leaves when taking part and joins when not. So there is
    /// something to ask at the next try too, whether or not the first one reached the server.
    /// </summary>
    static void LeaveIslands(Headless play)
    {
        ShowMap();
        if (Data.userData.IsParticipantIslandNow())
        {
            WorldMapIsland.Instance.CancelParticipant();
            Top.Need<NeedIslandParticipantTicket>().OnClick_OK();
        }
        else
            JoinIslands();
    }

    static void JoinIslands()
    {
        WorldMapIsland.Instance.OnClick_Participant();
        Top.Need<IslandBattleFormation>().OnClick_Apply();
    }

    static void Win(Headless play, string room)
    {
        Use(room)(play);
        Win(play);
    }

    static void Win(Headless play)
    {
        // A battle may be won only once it is truly on: out of the stage, not paused, with enemies
        // there and all units ready.
        play.StepUntil(() => Game.GetCurrentGameType() != eGameType.Stage && !Game.IsPause() && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.IsAllReadyToBattle(), seconds: 15f);
        Game.FinishBattle(eBattleResult.Win);
    }

    static void Talk(Headless play)
    {
        ShowMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        Input field = WorldMapGuild.Instance.Object.GetBelow<Input>().First();
        field.Text = "안녕하세요";
        field.Press(EditKey.Enter);
    }

    /// <summary>
    /// To stop something, something has to be under way, so it is started first unless it already
    /// is. After a lost answer either may be the case: if the first abort was carried out, the next
    /// try begins the research anew and stops that.
    /// </summary>
    static void Research(Headless play, bool stops)
    {
        if (!Guild.ResearchingNow() || !stops)
            Use("research")(play);
        if (!stops)
            return;
        play.Step(1f);
        ShowMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        WorldMapGuild.Instance.Object.GetBelow<GuildResearchUserItem>().First().OnClick_Button();
        Windows.OnClick_Confirm();
    }

    static void ChooseSquad(Headless play)
    {
        Open(Kind.GuildEliteBattleSelectMember);
        play.Step(0.5f);
        // Sets the toggles rather than flipping them, so a second try chooses the same three
        // members instead of dropping them.
        foreach (Toggle member in Top.GetBelow<Toggle>().Take(3))
            member.IsOn = true;
        Top.Need<GuildEliteBattleSelectMember>().OnClick_Setting();
        Windows.OnClick_Confirm();
    }

    /// <summary>
    /// The index counts from either end of the list: 0 is the first row, ^1 the last. Does nothing
    /// without a guild, since a first try may have left it although its answer was lost; Try takes
    /// that for a trouble only after a refusal.
    /// </summary>
    static void Manage(Index member, Action<GuildMemberItem> act)
    {
        if (!Guild.IsJoinedGuild())
            return;
        Open<GuildManage>(Kind.GuildManage).ShowTab(1);
        act(Top.GetBelow<GuildMemberItem>().ToArray()[member]);
        Windows.OnClick_Confirm();
    }

    /// <summary>Unless an earlier try has done it already. Some guilds would answer only on the next day.</summary>
    static void Join(Headless play)
    {
        Open(Kind.GuildList);
        // The list has to arrive from the server before there is a button to look for.
        play.Step(0.5f);
        Top.GetBelow<KitButton>().FirstOrDefault(button => button.IsEnabled && button.Caption?.Text == Locale.Text("즉시 가입"))?.Button.Click();
    }

    /// <summary>
    /// Fills in all that the form wants. The name changes with the day, so tries on different days
    /// don't ask for one that is taken, and it begins otherwise than those that Prepare gives.
    /// </summary>
    static void Found(Headless play)
    {
        Open(Kind.CreateGuild);
        Top.GetBelow<IconPicker>().Single().SelectedIndex = 12;
        foreach (Input field in Top.GetBelow<Input>())
            field.Text = $"Elm{Util.GetNowDateTime().DayOfYear}";
        Top.Need<CreateGuild>().OnClick_Create();
    }
}
