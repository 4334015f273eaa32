/*
 * Maps a request, given by its eServerAPIType and by whether the caller passes data, to the
 * ServerMode row that tells how to carry it out: the form fields to post, the page, the reader of
 * the answer and any special handling. Find looks the row up in a dictionary that is built once
 * from the table when the class is initialised, and no method here changes either of them
 * afterwards. The private methods below the table are what the rows point to: two give page
 * addresses, one is a Grant, and the others turn the answer's raw text into the object for the
 * caller, or throw when the text is unusable.
 */
using static Vellicor.Game.RequestData;
using static Vellicor.Game.FormFields;
using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>The table of all requests that the game sends.</summary>
static class ServerModes
{
    /// <summary>
    /// A type may stand here twice, once with NoData and once with WithJson, and the two rows are
    /// independent: RequestResetOtherStageUser is a deed without data, but with data it has a Grant
    /// that takes a price. Both post the same Player fields, so there the data pick the row and
    /// reach the Grant. A Grant matters even if it hands out nothing: IncreaseIslandTicket has
    /// GrantNothing, which makes it a claim, and while that claim is open the heartbeat leaves the
    /// ticket counts alone. Without it, the server's older counts could overwrite tickets that the
    /// player has just bought.
    /// </summary>
    public static readonly ServerMode[] All =
    [
        // Each row describes one kind of request to the server. These are the headings of its columns:
        // mode                                                   data      form fields, in this order                                 answer
        new(eServerAPIType.GetNewAppURL,                          NoData,   [Mode, NewAppData],                                        Text),
        new(eServerAPIType.CheckConnect,                          WithJson, [Mode, Server, Slot, CallerData],                          Record<CheckConnectClass>) { ReadsState = true },
        new(eServerAPIType.GetVersion,                            NoData,   [Mode, VersionData],                                       Record<Version>),
        new(eServerAPIType.GetServerTime,                         NoData,   [Mode],                                                    ServerTime),
        new(eServerAPIType.LoadUserData,                          WithJson, [Mode, Request, Server, Slot, CallerData],                 OwnSave),
        new(eServerAPIType.SaveUserData,                          NoData,   [.. Player, Envelope],                                     Text) { ExclusiveGroup = RequestGroup.Save, Finish = WWWManager.FinishSave },
        new(eServerAPIType.SendEventInfo,                         WithJson, PlayerData,                                                Text),
        new(eServerAPIType.SearchPvP,                             WithJson, PlayerData,                                                Record<SearchPvPResultClass>) { IsDeed = true },
        new(eServerAPIType.SearchGuildBattle,                     WithJson, PlayerData,                                                Record<SearchGuildBattleResultClass>),
        new(eServerAPIType.SendPvPWin,                            WithJson, PlayerData,                                                Text) { Finish = WWWManager.FinishPvPWin },
        new(eServerAPIType.SendGuildBattleWin,                    WithJson, PlayerData,                                                Text) { Finish = WWWManager.FinishGuildBattleWin },
        new(eServerAPIType.RankingList,                           WithJson, PlayerData,                                                Record<RankingDataClass>) { ExclusiveGroup = RequestGroup.Ranking },
        new(eServerAPIType.GuildRankingList,                      WithJson, PlayerData,                                                Record<GuildRankingDataClass>) { ExclusiveGroup = RequestGroup.GuildRanking },
        new(eServerAPIType.GetUserInfo,                           WithJson, PlayerData,                                                Record<SaveDataClass>),
        new(eServerAPIType.GetPvPInfo,                            NoData,   Player,                                                    Record<PvPInfoClass>),
        new(eServerAPIType.GetGuildBattleInfo,                    NoData,   Player,                                                    Record<GuildBattleInfoClass>),
        new(eServerAPIType.GetMyPvPInfo,                          NoData,   Player,                                                    Record<MyPvPInfoClass>),
        new(eServerAPIType.GetRefreshMyPvPInfo,                   NoData,   Player,                                                    Record<MyPvPInfoClass>),
        new(eServerAPIType.BattleLogList,                         WithJson, PlayerData,                                                Record<BattleLogDataClass>),
        new(eServerAPIType.GuildBattleLogList,                    WithJson, PlayerData,                                                Record<GuildBattleLogDataClass>),
        new(eServerAPIType.VertifyBilling,                        WithJson, PlayerData,                                                Record<RequestBillingClass>),
        new(eServerAPIType.GetPvPRewardInfo,                      NoData,   Player,                                                    Record<PvPRewardInfoClass>),
        new(eServerAPIType.GetGuildBattleRewardInfo,              NoData,   Player,                                                    Record<GuildBattleRewardInfoClass>),
        new(eServerAPIType.DeleteMail,                            NoData,   Player,                                                    Text),
        new(eServerAPIType.GetEventList,                          NoData,   Player,                                                    Record<EventDataClass>),
        new(eServerAPIType.SendContact,                           WithJson, PlayerData,                                                Text),
        new(eServerAPIType.SetSendDailyPackage,                   WithJson, PlayerData,                                                Record<SetSendDailyPackageInfo>) { IsDeed = true },
        new(eServerAPIType.GetAccountList,                        WithJson, PlayerData,                                                Record<AccountListClass>),
        new(eServerAPIType.ChangeDevice,                          WithJson, PlayerData,                                                Text),
        new(eServerAPIType.DoRespect,                             WithJson, PlayerData,                                                Text) { Grant = ShowUserInfo.GiveRespectReward },
        new(eServerAPIType.GetRespectLog,                         NoData,   Player,                                                    Record<RespectLogClass>),
        new(eServerAPIType.AdLog,                                 WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestOtherStageUser,                 NoData,   Player,                                                    Record<ArmyUserDataClass>),
        new(eServerAPIType.RequestResetOtherStageUser,            NoData,   Player,                                                    Record<ArmyUserDataClass>) { IsDeed = true },
        new(eServerAPIType.RequestResetOtherStageUser,            WithJson, Player,                                                    Record<ArmyUserDataClass>) { Grant = WorldMap.PayForNewPlayers },
        new(eServerAPIType.RequestOtherStageUserUpdate,           NoData,   Player,                                                    Record<ArmyUserUpdateDataClass>),
        new(eServerAPIType.RequestSeasonBestUser,                 NoData,   Player,                                                    Record<SeasonBestUserClass>),
        new(eServerAPIType.RequestOtherStageUserClearStageUpdate, WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestStageProgress,                  NoData,   [.. Player, StageData],                                    Record<SeasonBestUserClass>),
        new(eServerAPIType.RequestWorldMapBattleFriendList,       WithJson, PlayerData,                                                Record<WorldMapBattleFriendListClass>),
        new(eServerAPIType.RequestCoupon,                         WithJson, PlayerData,                                                Record<CouponResultClass>) { Grant = SettingCoupon.TrySendRewards },
        new(eServerAPIType.GetServerAccountList,                  NoData,   [Mode, UserID],                                            Record<ServerAccountListClass>),
        new(eServerAPIType.GetMainServerURL,                      NoData,   [MainServer, UserID, CafeServerVersion],                   Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.GetServerList,                         NoData,   [ModeName("GetServerListV5"), UserID, CafeServerVersion],  Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.SetGetAttendanceReward,                WithJson, PlayerData,                                                Text) { Grant = AttendanceReward.Give },
        new(eServerAPIType.QuickMessage,                          WithJson, [UserNo, ModeName("QuickMessage"), .. QuickMessageFields], Text) { Page = CommunityPage },
        new(eServerAPIType.RequestGuildList,                      WithJson, [.. Player, UserID, GuildListData],                        Record<GuildListDataClass>) { ExclusiveGroup = RequestGroup.GuildList },
        new(eServerAPIType.CreateGuild,                           WithJson, PlayerData,                                                Text) { Grant = CreateGuild.ChargePrice },
        new(eServerAPIType.ChangeGuild,                           WithJson, PlayerData,                                                Text) { ChangesState = true },
        new(eServerAPIType.RequestChatList,                       WithJson, PlayerData,                                                Record<ChatListClass>),
        new(eServerAPIType.RequestGuildJoin,                      WithJson, PlayerData,                                                Record<RequestGuildJoinResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildRequestJoinDecision,       WithJson, PlayerData,                                                Record<RequestGuildRequestJoinDecisionResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildChatList,                  WithJson, PlayerData,                                                Record<ChatListClass>),
        new(eServerAPIType.RequestGuildChatSend,                  WithJson, PlayerData,                                                Text) { IsDeed = true },
        new(eServerAPIType.RequestGuildInfo,                      WithJson, PlayerData,                                                Record<UserGuildInfo>) { ReadsState = true },
        new(eServerAPIType.RequestLeaveGuild,                     WithJson, PlayerData,                                                Text) { IsDeed = true },
        new(eServerAPIType.RequestSetGuildMaster,                 WithJson, PlayerData,                                                Text) { ChangesState = true },
        new(eServerAPIType.RequestGuildRequestJoinList,           WithJson, PlayerData,                                                Record<GuildRequestJoinListClass>) { ReadsState = true },
        new(eServerAPIType.RequestGuildExperienceLog,             WithJson, PlayerData,                                                Record<GuildExperienceLogDataClass>),
        new(eServerAPIType.RequestChangeRepresentationHero,       WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestGuildResearchInfo,              WithJson, PlayerData,                                                Record<UserGuildResearchInfoClass>) { ReadsState = true },
        new(eServerAPIType.RequestGuildResearchLevelUp,           WithJson, PlayerData,                                                Record<GuildResearchLevelUpResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildResearchAbort,             WithJson, PlayerData,                                                Text) { ChangesState = true },
        new(eServerAPIType.RequestGuildDetailInfo,                WithJson, PlayerData,                                                Record<GuildDetailInfoClass>) { ExclusiveGroup = RequestGroup.GuildDetail },
        new(eServerAPIType.RequestGuildArmy,                      WithJson, PlayerData,                                                Record<GuildArmyInfoClass>) { ReadsState = true },
        new(eServerAPIType.SaveGuildDefaultBattlePosition,        WithJson, [Mode, Server, Slot, GuildNo, CallerData],                 Text) { ChangesState = true },
        new(eServerAPIType.SaveGuildBattlePosition,               WithJson, PlayerData,                                                Text) { ChangesState = true },
        new(eServerAPIType.ConsumeGuildBattleTicket,              NoData,   Player,                                                    Text) { IsDeed = true },
        new(eServerAPIType.RequestGuildMemberFormation,           WithJson, PlayerData,                                                Record<GuildMemberFormationInfoClass>),
        new(eServerAPIType.RequestGuildBattleActivityLog,         WithJson, PlayerData,                                                Record<GuildBattleActivityLogDataClass>),
        new(eServerAPIType.CheckDoGuildBattle,                    NoData,   Player,                                                    Text),
        new(eServerAPIType.RequestSetGuildBattleEliteSquad,       WithJson, PlayerData,                                                Text) { ChangesState = true },
        new(eServerAPIType.RequestGuildCurrentBattleInfo,         WithJson, PlayerData,                                                Record<GuildCurrentBattleInfoClass>),
        new(eServerAPIType.RequestGuildAttendanceInfo,            NoData,   [Mode, Server, Slot, GuildNo],                             Record<GuildAttendanceInfoClass>),
        new(eServerAPIType.JustCheckConnect,                      NoData,   Player,                                                    ExactlyOk),
        new(eServerAPIType.GetIslandInfo,                         NoData,   [Mode, MainServerAsServer, Slot, UserNo],                  Record<IslandAllInfoClass>) { ReadsState = true },
        new(eServerAPIType.GetIslandInfo,                         WithJson, PlayerData,                                                Record<IslandInfoClass>),
        new(eServerAPIType.GetIslandDetailInfo,                   WithJson, PlayerData,                                                Record<IslandDetailInfoClass>),
        new(eServerAPIType.CheckIslandCanFightWithMonster,        WithJson, PlayerData,                                                Record<IslandRequestedBattleInfoClass>) { IsDeed = true },
        new(eServerAPIType.DoIslandParticipant,                   NoData,   Player,                                                    Record<IslandParticipantResult>) { IsDeed = true },
        new(eServerAPIType.RequestIslandDomination,               WithJson, PlayerData,                                                Record<IslandDominationResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestIslandCanFightWithPlayer,       WithJson, PlayerData,                                                Record<IslandRequestedBattleVsPlayerClass>) { IsDeed = true },
        new(eServerAPIType.SendIslandBattleWin,                   WithJson, PlayerData,                                                Record<IslandDominationResultClass>) { IsDeed = true },
        new(eServerAPIType.IncreaseIslandTicket,                  WithJson, PlayerData,                                                Text) { Grant = GrantNothing },
        new(eServerAPIType.RequestRestorePurchase,                NoData,   Player,                                                    Record<RestorePurchaseClass>),
        new(eServerAPIType.RequestBilling,                        WithJson, PlayerData,                                                Record<BillingInfoClass>),
        new(eServerAPIType.IslandBattleLogList,                   NoData,   Player,                                                    Record<IslandBattleLogDataClass>),
        new(eServerAPIType.GetInitServerTime,                     NoData,   [ModeName("GetInitServerTime")],                           Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.RequestNeedToUpdatePriceData,          WithJson, PlayerData,                                                Record<NeedToUpdatePriceDataResult>),
        new(eServerAPIType.RequestUpdatePriceData,                WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestSaleData,                       NoData,   Player,                                                    Record<SaleProductDataClass>),
        new(eServerAPIType.RequestSendError,                      WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestLastGetGiftDate,                NoData,   Player,                                                    Record<LastGetGiftDate>),
        new(eServerAPIType.RequestCheckCanGetGift,                NoData,   Player,                                                    Text) { Grant = EventGift.Give },
        new(eServerAPIType.RequestBasementDungeonEnemy,           WithJson, PlayerData,                                                Record<SearchPvPResultClass>),
        new(eServerAPIType.SendGameLog,                           WithJson, PlayerData,                                                Text),
        new(eServerAPIType.CheckAttendance,                       NoData,   Player,                                                    Record<CheckAttendanceResult>),
        new(eServerAPIType.SendGuildGift,                         WithJson, PlayerData,                                                Text) { Grant = GuildGiftOutbox.RemoveSentGifts },
        new(eServerAPIType.ServerTransfer,                        NoData,   Player,                                                    Text),
        new(eServerAPIType.StageClearRankingList,                 WithJson, PlayerData,                                                Record<RankingDataClass>) { ExclusiveGroup = RequestGroup.Ranking },
        new(eServerAPIType.SendChatMessage,                       WithJson, PlayerData,                                                Record<SendChatMessageResultInfoClass>) { IsDeed = true },
        new(eServerAPIType.DeleteAccount,                         NoData,   Player,                                                    Text),
        new(eServerAPIType.GetRandomADLastDate,                   NoData,   Player,                                                    Record<RandomADInfoClass>),
        new(eServerAPIType.CheckPassableQuest,                    NoData,   Player,                                                    Record<CheckQuestPassableInfoClass>),
        new(eServerAPIType.UpdateADLastRequestDate,               NoData,   Player,                                                    Record<RandomADInfoClass>) { Grant = RandomADManager.Give },
        new(eServerAPIType.GetADLastRequestDate,                  NoData,   Player,                                                    Record<RandomADInfoClass>),
    ];

    /// <summary>
    /// Must stay below the table, because static fields are initialised in the order of the text
    /// and All would still be null here. Each pair of type and data may occur once: ToDictionary
    /// throws on a second one, the class then fails to initialise, and no request can be looked up
    /// at all. For example, GetIslandInfo without data finds the row that posts MainServerAsServer
    /// and UserNo and reads an IslandAllInfoClass, while GetIslandInfo with JSON finds the one that
    /// posts PlayerData and reads an IslandInfoClass. SearchPvP without data finds nothing, since
    /// its only row is WithJson.
    /// </summary>
    static readonly Dictionary<(eServerAPIType, RequestData), ServerMode> byCall = All.ToDictionary(mode => (mode.ApiType, mode.Data));

    /// <summary>Finds the row for a type of request, with or without data. Returns null if there is no such row.</summary>
    public static ServerMode? Find(eServerAPIType apiType, string? data) => byCall.GetValueOrDefault((apiType, data is null ? NoData : WithJson));

    /// <summary>
    /// The rows hold this method itself, not its result, so the address is looked up when Page is
    /// called and not when the table is built; a value stored in the table would stay as it was at
    /// that moment. A row that posts here also needs IsPacked = false, because the load server
    /// reads its fields as they are and rows are packed by default. The three rows that use it,
    /// GetMainServerURL, GetServerList and GetInitServerTime, all set both. Their answers are plain
    /// text too, so they are read with Text and not with Record.
    /// </summary>
    static string LoadPage() => DataManager.GetLoadServerURL();

    /// <summary>
    /// Builds on DEFAULT_SERVER_URL, whereas rows without a Page of their own post to
    /// DataManager.URL, so the two addresses need not belong to the same server. The slash before
    /// the path is added here; a DEFAULT_SERVER_URL that ended in one would give two in a row.
    /// QuickMessage is the one row that uses this page. Unlike the rows for the load server it
    /// keeps the default packing, and its form begins with UserNo, followed by the mode's name, so
    /// the usual Player fields can't simply be put in their place.
    /// </summary>
    static string CommunityPage() => $"{DataManager.DEFAULT_SERVER_URL}/community5/Write2.aspx";

    /// <summary>Accepts any text as a success, except for a web page: that comes from a proxy that couldn't reach the server.</summary>
    static object Text(string answer) => answer.StartsWith('<') ? throw new FormatException("This is a page.") : answer;

    /// <summary>
    /// Unpacks the whole answer first and then reads the JSON inside it as a T, so it only suits
    /// answers that are compressed as a whole; plain ones need Text, and ServerTime handles the
    /// mixed case. Nothing is caught here: an exception from either step goes on to whoever called
    /// the reader. The result travels as a plain object, and the receiver casts it back, as the
    /// heartbeat does with CheckConnectClass. The compiler therefore can't notice when a row's T
    /// and the receiver's cast differ. Whoever changes the type in a row must change the receivers
    /// and the row's Grant as well.
    /// </summary>
    static object Record<T>(string answer) where T : notnull => Json.Read<T>(answer.ToUnZip());

    /// <summary>The player's own save. It fails as a whole when a part can't be read, since the next save would lose this part for good.</summary>
    static object OwnSave(string answer) => SaveDataClass.ReadStrictly(answer.ToUnZip());

    /// <summary>For requests that only tell the server what the player has already received. Their answers give him nothing more.</summary>
    static bool GrantNothing(string? data, object answer) => false;

    /// <summary>
    /// Stricter than Text, which would take an error message for a success as long as it doesn't
    /// begin with '&lt;'. The comparison is exact, including case and white space: "OK" is returned
    /// unchanged, while "ok", "OK" with a line break after it, and an empty answer all end in a
    /// FormatException, the same type that Text throws for a page. JustCheckConnect uses it because
    /// that request brings no data, so the wording of the answer is the only sign that the server
    /// itself has replied.
    /// </summary>
    static object ExactlyOk(string answer) => answer == "OK" ? answer : throw new FormatException("The server doesn't say OK.");

    /// <summary>The server's time. Unlike in other answers, the record isn't compressed, but its only member is.</summary>
    static object ServerTime(string answer) => Json.Read<ServerTimeAnswer>(answer).ServerTime.ToUnZip();

    /// <summary>
    /// Only the shape in which ServerTime reads its answer; callers never see it, as they get the
    /// unpacked string from inside it. It can't be read with Record, because that would try to
    /// unpack the JSON text around the value, which isn't compressed. The steps are the other way
    /// round here: an answer such as {"ServerTime":"..."} is first read as JSON, and then the text
    /// between the inner quotes is unpacked. Being private, the class can change freely together
    /// with ServerTime, as long as it still fits what the server sends.
    /// </summary>
    sealed class ServerTimeAnswer
    {
        /// <summary>
        /// Holds the time still in its compressed form, so it must go through ToUnZip before anyone
        /// can use it; ServerTime does that right after reading. No code in this class assigns it
        /// after the initial value, so the content comes from Json.Read alone. The name belongs to
        /// the format of the answer, and renaming the field like an ordinary one would part it from
        /// the member that the server sends. The initial empty text keeps the field from starting
        /// as null, which its type doesn't allow.
        /// </summary>
        public string ServerTime = "";
    }
}
