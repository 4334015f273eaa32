/*
 * Pairs kinds of server requests with an action that makes the game send them, and with what a
 * caller must know to judge the outcome. The table holds only delegates, so nothing is sent until
 * Trigger is called with a running game. Some triggers call a manager directly, others go through
 * windows or a GameFeature, and several rows share one trigger because one action leads to several
 * requests, as WaitOnMap does for three. Precondition is only data: the caller must bring that
 * state about before calling Trigger. FeatureName is independent of the trigger, so SearchPvP uses
 * "match" without naming it.
 */
using static Vellicor.Game.Tests.eTriggerPrecondition;
using static Vellicor.Game.Tests.WindowActions;
using Api = Roveru77.eServerAPIType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>What must be true before a request can be sent.</summary>
enum eTriggerPrecondition
{
    /// <summary>
    /// The default of the record's parameter, so it holds for each row that names no precondition,
    /// such as SaveUserData. It doesn't mean that any player will do: SendGuildGift and
    /// RequestGuildMemberFormation take the last entry of the guild's member list, which throws if
    /// that list is empty, and OpenFirstGuild needs at least one guild in the server's answer. A
    /// new row whose action works only once a day, or changes the player's guild, needs one of the
    /// other values.
    /// </summary>
    None,
    /// <summary>The request is only possible once a day, so the game is started again on the next day.</summary>
    NextDay,
    /// <summary>
    /// Needed by RequestGuildJoin and CreateGuild. A success ends this state, so it must be
    /// restored before either is triggered again. JoinGuild clicks nothing when it finds no enabled
    /// button for joining at once, so a wrong state there shows as a request that is never sent and
    /// not as an exception. FoundGuild builds the name from the day of the year, for example
    /// "Elm32" on the first of February, so two attempts on the same day of the game use the same
    /// name.
    /// </summary>
    NoGuild,
    /// <summary>The player leads a guild with other members.</summary>
    GuildMaster,
    /// <summary>The player leads a guild that others want to join.</summary>
    GuildWithApplicants,
}

/// <summary>Makes the game send a certain kind of request to the server.</summary>
/// <param name="Trigger">Does what leads to the request: an action of the player, or what the game does by itself.</param>
/// <param name="ShowsResult">Whether the game tells the player that the request has failed.</param>
/// <param name="FeatureName">The name of the <see cref="GameFeature"/> whose total mustn't change. Empty if there is none.</param>
sealed partial record RequestTrigger(
    Api ApiType, Action<Headless> Trigger, bool ShowsResult = true, eTriggerPrecondition Precondition = None, string FeatureName = "")
{
    /// <summary>The number of a player whom the local server simulates.</summary>
    const int UserNoOfCitizen = 20_001_500;

    /// <summary>All requests that the game sends after the player's data were loaded.</summary>
    public static readonly RequestTrigger[] All =
    [
        // Requests that the game sends by itself.
        new(Api.CheckConnect,                          _ => SystemPopupManager.Instance.SendHeartbeat(forceCheck: true), ShowsResult: false),
        new(Api.GetServerTime,                         _ => TimeManager.Instance.RequestTime(pausesGame: false), ShowsResult: false),
        new(Api.GetEventList,                          game => game.Step(31f), ShowsResult: false),
        new(Api.DeleteMail,                            _ => WWWManager.Instance.CallServerAPI(SystemPopupManager.Instance, Api.DeleteMail), ShowsResult: false),
        new(Api.GetPvPInfo,                            _ => Data.commonData.pvpInfo.RequestSeasons(), ShowsResult: false),
        new(Api.GetMyPvPInfo,                          _ => Data.userData.userSaveData.UpdateMyPvPInfo(), ShowsResult: false),
        new(Api.GetGuildBattleInfo,                    _ => Data.commonData.guildBattleInfo.RequestSeasons(), ShowsResult: false),
        new(Api.GetPvPRewardInfo,                      _ => Data.commonData.pvpRewardInfo.Load(onAnswered: null), ShowsResult: false),
        new(Api.GetGuildBattleRewardInfo,              _ => Data.commonData.guildBattleRewardInfo.Load(onFinished: null), ShowsResult: false),
        new(Api.GetIslandInfo,                         _ => Data.userData.islandData.RequestSeasonAndRestartTimer(), ShowsResult: false),
        new(Api.RequestSeasonBestUser,                 _ => OpenMatches(), ShowsResult: false, NextDay),
        new(Api.RequestRestorePurchase,                _ => StoreUI.Instance.RequestRestorePurchase(), ShowsResult: false),
        new(Api.RequestNeedToUpdatePriceData,          _ => IAPManager.Instance.Init(), ShowsResult: false),
        new(Api.RequestSaleData,                       _ => IAPManager.Instance.Init(), ShowsResult: false),
        new(Api.GetADLastRequestDate,                  _ => HourlyGift.Instance.Init(), ShowsResult: false),
        new(Api.RequestLastGetGiftDate,                _ => EventGift.Instance.Init(), ShowsResult: false),
        new(Api.CheckAttendance,                       _ => AttendanceReward.Instance.CheckAttendance(), ShowsResult: false),
        new(Api.CheckPassableQuest,                    _ => WWWManager.Instance.CallServerAPI(MissionManager.Instance, Api.CheckPassableQuest), ShowsResult: false),
        new(Api.RequestOtherStageUser,                 _ => WorldMap.Instance.RequestOtherPlayers(), ShowsResult: false),
        new(Api.RequestOtherStageUserUpdate,           WaitOnMap, ShowsResult: false),
        new(Api.RequestStageProgress,                  WaitOnMap, ShowsResult: false),
        new(Api.RequestOtherStageUserClearStageUpdate, WaitOnMap, ShowsResult: false),
        new(Api.RequestGuildInfo,                      _ => Guild.RequestGuildInfo(needToForceUpdate: true), ShowsResult: false),
        new(Api.RequestGuildResearchInfo,              _ => Guild.RequestGuildResearchInfo(), ShowsResult: false),
        new(Api.RequestGuildChatList,                  _ => GuildChatManager.Instance.RequestNewMessages(), ShowsResult: false),
        new(Api.RequestChatList,                       _ => NormalChatManager.Instance.RequestNewMessages(), ShowsResult: false),
        new(Api.SendEventInfo,                         UseFeature("rebirth"), ShowsResult: false),

        // Requests for which the player waits.
        new(Api.SaveUserData,                          _ => SaveGame()),
        new(Api.RequestGuildArmy,                      _ => Guild.army.RequestTeams()),
        new(Api.JustCheckConnect,                      UseFeature("dungeon")),
        new(Api.SearchPvP,                             UseFeature("match")),
        new(Api.SendPvPWin,                            game => WinBattle(game, "match"), FeatureName: "match"),
        new(Api.GetRefreshMyPvPInfo,                   _ => OpenMatches().OnClick_Refresh()),
        new(Api.RankingList,                           game => OpenRanking(game, entry: 1)),
        new(Api.StageClearRankingList,                 game => OpenRanking(game, entry: 0)),
        new(Api.GetUserInfo,                           _ => Windows.Show(null, Kind.PlayerProfile, UserNoOfCitizen)),
        new(Api.BattleLogList,                         _ => Open(Kind.BattleLog)),
        new(Api.GetRespectLog,                         _ => Open(Kind.RespectLog)),
        new(Api.DoRespect,                             PayRespect, Precondition: NextDay),
        new(Api.RequestBilling,                        UseFeature("coins"), FeatureName: "coins"),
        new(Api.VertifyBilling,                        UseFeature("coins"), FeatureName: "coins"),
        new(Api.SetSendDailyPackage,                   _ => Delivery.Create(GetOffer(eStoreItemID.DailyJewelPackage)).Grant(), ShowsResult: false),
        new(Api.IncreaseIslandTicket,                  _ => Delivery.Create(GetOffer(eStoreItemID.IslandTicket)).Grant(), ShowsResult: false),
        new(Api.UpdateADLastRequestDate,               UseFeature("hour's gift"), Precondition: NextDay, FeatureName: "hour's gift"),
        new(Api.AdLog,                                 UseFeature("hour's gift"), ShowsResult: false, NextDay, FeatureName: "hour's gift"),
        new(Api.RequestCheckCanGetGift,                UseFeature("three hours' gift"), Precondition: NextDay, FeatureName: "three hours' gift"),
        new(Api.SetGetAttendanceReward,                UseFeature("attendance"), Precondition: NextDay, FeatureName: "attendance"),
        new(Api.RequestCoupon,                         _ => RedeemCoupon()),
        new(Api.SendContact,                           _ => SendSupportMessage()),
        new(Api.GetAccountList,                        _ => Open(Kind.AccountList)),
        new(Api.RequestResetOtherStageUser,            _ => ReplaceOtherPlayers()),
        new(Api.RequestWorldMapBattleFriendList,       UseFeature("map dungeon"), Precondition: NextDay),
        new(Api.RequestBasementDungeonEnemy,           UseFeature("basement"), Precondition: NextDay),
        new(Api.SendChatMessage,                       UseFeature("chat")),

        new(Api.GetIslandDetailInfo,                   _ => OpenIslandOwners(level: 1)),
        new(Api.IslandBattleLogList,                   _ => Open(Kind.IslandBattleLog)),
        new(Api.CheckIslandCanFightWithMonster,        UseFeature("island"), Precondition: NextDay),
        new(Api.RequestIslandCanFightWithPlayer,       AttackIslandOwner, Precondition: NextDay),
        new(Api.RequestIslandDomination,               game => WinBattle(game, "island"), Precondition: NextDay),
        new(Api.SendIslandBattleWin,                   WinAgainstIslandOwner, Precondition: NextDay),
        new(Api.DoIslandParticipant,                   JoinOrLeaveSeason, Precondition: NextDay),

        new(Api.GuildRankingList,                      _ => Open(Kind.GuildRanking)),
        new(Api.RequestGuildList,                      _ => Open(Kind.GuildList)),
        new(Api.RequestGuildDetailInfo,                OpenFirstGuild),
        new(Api.RequestGuildCurrentBattleInfo,         _ => Open(Kind.GuildNews)),
        new(Api.RequestGuildAttendanceInfo,            _ => Open<GuildNews>(Kind.GuildNews).ShowTab(1)),
        new(Api.RequestGuildExperienceLog,             _ => Open<GuildNews>(Kind.GuildNews).ShowTab(2)),
        new(Api.GuildBattleLogList,                    _ => Open(Kind.GuildBattleLog)),
        new(Api.RequestGuildBattleActivityLog,         _ => Open(Kind.GuildBattleActivityLog)),
        new(Api.RequestGuildMemberFormation,           _ => Windows.Show(null, Kind.GuildMemberBattleFormation, LastGuildMember)),
        new(Api.SaveGuildBattlePosition,               _ => Guild.army.SaveAttackFormation(Guild.army.GetAttackFormation())),
        new(Api.SaveGuildDefaultBattlePosition,        _ => Guild.army.SaveDefenceFormation(Guild.army.GetDefenceFormation())),
        new(Api.RequestChangeRepresentationHero,       _ => ChangeRepresentativeHero()),
        new(Api.RequestGuildChatSend,                  SendGuildMessage),
        new(Api.SendGuildGift,                         _ => GuildGiftOutbox.Instance.Send([new() { userNo = LastGuildMember }])),
        new(Api.RequestGuildResearchLevelUp,           game => ChangeResearch(game, stops: false), Precondition: NextDay),
        new(Api.RequestGuildResearchAbort,             game => ChangeResearch(game, stops: true)),
        new(Api.ChangeGuild,                           _ => Open<GuildManage>(Kind.GuildManage).OnClick_Change()),
        new(Api.RequestGuildRequestJoinList,           _ => Open<GuildManage>(Kind.GuildManage).ShowTab(2)),
        new(Api.CheckDoGuildBattle,                    UseFeature("guild battle"), Precondition: NextDay),
        new(Api.SearchGuildBattle,                     UseFeature("guild battle"), Precondition: NextDay),
        new(Api.ConsumeGuildBattleTicket,              UseFeature("guild battle"), Precondition: NextDay, FeatureName: "guild battle"),
        new(Api.SendGuildBattleWin,                    game => WinBattle(game, "guild battle"), Precondition: NextDay, FeatureName: "guild battle"),
        new(Api.RequestSetGuildBattleEliteSquad,       ChooseEliteSquad, Precondition: GuildMaster),
        new(Api.RequestGuildRequestJoinDecision,       AcceptApplicant, Precondition: GuildWithApplicants),
        new(Api.RequestSetGuildMaster,                 game => ManageMember(index: ^1, row => row.OnClick_MakeMaster()), Precondition: GuildMaster),
        new(Api.RequestLeaveGuild,                     game => ManageMember(index: 0, row => row.AskToLeaveOrExpel()), Precondition: GuildMaster),
        new(Api.RequestGuildJoin,                      JoinGuild, Precondition: NoGuild),
        new(Api.CreateGuild,                           FoundGuild, Precondition: NoGuild),
    ];
}
