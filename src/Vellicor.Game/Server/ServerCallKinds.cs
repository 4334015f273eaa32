/*
 * Decides how a request to the server is sent and how its answer is understood, by looking up one
 * row of a fixed table. Find picks the row from the request's type and from whether data came with
 * it. That row then supplies the form fields, the page to post to, and the reader that turns the
 * answer's text into an object. The readers share one contract: they return the object the caller
 * gets, and report an unusable answer by throwing. The table and its index are built once, when
 * the class is first used, and the methods here don't change them afterwards.
 */
using static Vellicor.Game.RequestData;
using static Vellicor.Game.FormFields;
using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>The table of all requests that the game sends.</summary>
public static class ServerCallKinds
{
    /// <summary>
    /// What a row leaves out falls back to the defaults of ServerCallKind: the page of the game
    /// server, packed values, no group, and a Finish that only passes the result on. IsDeed or
    /// Grant alone already makes ChangesState true. CreateGuild therefore needs only its Grant,
    /// while ChangeGuild, which has neither, must set ChangesState itself. No row sets both IsDeed
    /// and Grant, and the rows with OpensBattle also set IsDeed. Rows that name the same group stop
    /// each other: a new StageClearRankingList ends a running RankingList, because both are in
    /// RequestGroup.Ranking.
    /// </summary>
    internal static readonly ServerCallKind[] All =
    [
        // Each row describes one kind of request to the server. These are the headings of its columns:
        // apiType                                                data      form fields, in this order                                 answer
        new(eServerAPIType.GetNewAppURL,                          NoData,   [Mode, NewAppData],                                        ReadText),
        new(eServerAPIType.CheckConnect,                          WithJson, [Mode, Server, Slot, CallerData],                          ReadRecord<CheckConnectClass>) { ReadsState = true },
        new(eServerAPIType.GetVersion,                            NoData,   [Mode, VersionData],                                       ReadRecord<Version>),
        new(eServerAPIType.GetServerTime,                         NoData,   [Mode],                                                    ReadServerTime),
        new(eServerAPIType.LoadUserData,                          WithJson, [Mode, Request, Server, Slot, CallerData],                 ReadOwnSave),
        new(eServerAPIType.SaveUserData,                          NoData,   [.. Player, Envelope],                                     ReadSaveConfirmation) { ExclusiveGroup = RequestGroup.Save, Finish = WWWManager.FinishSave },
        new(eServerAPIType.SendEventInfo,                         WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.SearchPvP,                             WithJson, PlayerData,                                                ReadRecord<SearchPvPResultClass>) { IsDeed = true, OpensBattle = true },
        new(eServerAPIType.SearchGuildBattle,                     WithJson, PlayerData,                                                ReadRecord<SearchGuildBattleResultClass>),
        new(eServerAPIType.SendPvPWin,                            WithJson, PlayerData,                                                ReadText) { Finish = WWWManager.FinishPvPWin },
        new(eServerAPIType.SendGuildBattleWin,                    WithJson, PlayerData,                                                ReadText) { Finish = WWWManager.FinishGuildBattleWin },
        new(eServerAPIType.RankingList,                           WithJson, PlayerData,                                                ReadRecord<RankingDataClass>) { ExclusiveGroup = RequestGroup.Ranking },
        new(eServerAPIType.GuildRankingList,                      WithJson, PlayerData,                                                ReadRecord<GuildRankingDataClass>) { ExclusiveGroup = RequestGroup.GuildRanking },
        new(eServerAPIType.GetUserInfo,                           WithJson, PlayerData,                                                ReadRecord<SaveDataClass>),
        new(eServerAPIType.GetPvPInfo,                            NoData,   Player,                                                    ReadRecord<PvPInfoClass>),
        new(eServerAPIType.GetGuildBattleInfo,                    NoData,   Player,                                                    ReadRecord<GuildBattleInfoClass>),
        new(eServerAPIType.GetMyPvPInfo,                          NoData,   Player,                                                    ReadRecord<MyPvPInfoClass>),
        new(eServerAPIType.GetRefreshMyPvPInfo,                   NoData,   Player,                                                    ReadRecord<MyPvPInfoClass>),
        new(eServerAPIType.BattleLogList,                         WithJson, PlayerData,                                                ReadRecord<BattleLogDataClass>),
        new(eServerAPIType.GuildBattleLogList,                    WithJson, PlayerData,                                                ReadRecord<GuildBattleLogDataClass>),
        new(eServerAPIType.VertifyBilling,                        WithJson, PlayerData,                                                ReadRecord<RequestBillingClass>),
        new(eServerAPIType.GetPvPRewardInfo,                      NoData,   Player,                                                    ReadRecord<PvPRewardInfoClass>),
        new(eServerAPIType.GetGuildBattleRewardInfo,              NoData,   Player,                                                    ReadRecord<GuildBattleRewardInfoClass>),
        new(eServerAPIType.DeleteMail,                            NoData,   Player,                                                    ReadText),
        new(eServerAPIType.GetEventList,                          NoData,   Player,                                                    ReadRecord<EventDataClass>),
        new(eServerAPIType.SendContact,                           WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.SetSendDailyPackage,                   WithJson, PlayerData,                                                ReadRecord<SetSendDailyPackageInfo>) { IsDeed = true },
        new(eServerAPIType.GetAccountList,                        WithJson, PlayerData,                                                ReadRecord<AccountListClass>),
        new(eServerAPIType.ChangeDevice,                          WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.DoRespect,                             WithJson, PlayerData,                                                ReadText) { Grant = PlayerProfile.GiveRespectReward },
        new(eServerAPIType.GetRespectLog,                         NoData,   Player,                                                    ReadRecord<RespectLogClass>),
        new(eServerAPIType.AdLog,                                 WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.RequestOtherStageUser,                 NoData,   Player,                                                    ReadRecord<ArmyUserDataClass>),
        new(eServerAPIType.RequestResetOtherStageUser,            NoData,   Player,                                                    ReadRecord<ArmyUserDataClass>) { IsDeed = true },
        new(eServerAPIType.RequestResetOtherStageUser,            WithJson, Player,                                                    ReadRecord<ArmyUserDataClass>) { Grant = WorldMap.PayForNewPlayers },
        new(eServerAPIType.RequestOtherStageUserUpdate,           NoData,   Player,                                                    ReadRecord<ArmyUserUpdateDataClass>),
        new(eServerAPIType.RequestSeasonBestUser,                 NoData,   Player,                                                    ReadRecord<SeasonBestUserClass>),
        new(eServerAPIType.RequestOtherStageUserClearStageUpdate, WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.RequestStageProgress,                  NoData,   [.. Player, StageData],                                    ReadRecord<SeasonBestUserClass>),
        new(eServerAPIType.RequestWorldMapBattleFriendList,       WithJson, PlayerData,                                                ReadRecord<WorldMapBattleFriendListClass>),
        new(eServerAPIType.RequestCoupon,                         WithJson, PlayerData,                                                ReadRecord<CouponResultClass>) { Grant = SettingCoupon.TrySendRewards },
        new(eServerAPIType.GetServerAccountList,                  NoData,   [Mode, UserID],                                            ReadRecord<ServerAccountListClass>),
        new(eServerAPIType.GetMainServerURL,                      NoData,   [MainServer, UserID, CafeServerVersion],                   ReadText) { Page = GetLoadPage, IsPacked = false },
        new(eServerAPIType.GetServerList,                         NoData,   [ModeName("GetServerListV5"), UserID, CafeServerVersion],  ReadText) { Page = GetLoadPage, IsPacked = false },
        new(eServerAPIType.SetGetAttendanceReward,                WithJson, PlayerData,                                                ReadText) { Grant = AttendanceReward.SendClaimedReward },
        new(eServerAPIType.QuickMessage,                          WithJson, [UserNo, ModeName("QuickMessage"), .. QuickMessageFields], ReadText) { Page = GetCommunityPage },
        new(eServerAPIType.RequestGuildList,                      WithJson, [.. Player, UserID, GuildListData],                        ReadRecord<GuildListDataClass>) { ExclusiveGroup = RequestGroup.GuildList },
        new(eServerAPIType.CreateGuild,                           WithJson, PlayerData,                                                ReadText) { Grant = CreateGuild.ChargePrice },
        new(eServerAPIType.ChangeGuild,                           WithJson, PlayerData,                                                ReadText) { ChangesState = true },
        new(eServerAPIType.RequestChatList,                       WithJson, PlayerData,                                                ReadRecord<ChatListClass>),
        new(eServerAPIType.RequestGuildJoin,                      WithJson, PlayerData,                                                ReadRecord<RequestGuildJoinResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildRequestJoinDecision,       WithJson, PlayerData,                                                ReadRecord<RequestGuildRequestJoinDecisionResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildChatList,                  WithJson, PlayerData,                                                ReadRecord<ChatListClass>),
        new(eServerAPIType.RequestGuildChatSend,                  WithJson, PlayerData,                                                ReadText) { IsDeed = true },
        new(eServerAPIType.RequestGuildInfo,                      WithJson, PlayerData,                                                ReadRecord<UserGuildInfo>) { ReadsState = true },
        new(eServerAPIType.RequestLeaveGuild,                     WithJson, PlayerData,                                                ReadText) { IsDeed = true },
        new(eServerAPIType.RequestSetGuildMaster,                 WithJson, PlayerData,                                                ReadText) { ChangesState = true },
        new(eServerAPIType.RequestGuildRequestJoinList,           WithJson, PlayerData,                                                ReadRecord<GuildRequestJoinListClass>) { ReadsState = true },
        new(eServerAPIType.RequestGuildExperienceLog,             WithJson, PlayerData,                                                ReadRecord<GuildExperienceLogDataClass>),
        new(eServerAPIType.RequestChangeRepresentationHero,       WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.RequestGuildResearchInfo,              WithJson, PlayerData,                                                ReadRecord<UserGuildResearchInfoClass>) { ReadsState = true },
        new(eServerAPIType.RequestGuildResearchLevelUp,           WithJson, PlayerData,                                                ReadRecord<GuildResearchLevelUpResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildResearchAbort,             WithJson, PlayerData,                                                ReadText) { ChangesState = true },
        new(eServerAPIType.RequestGuildDetailInfo,                WithJson, PlayerData,                                                ReadRecord<GuildDetailInfoClass>) { ExclusiveGroup = RequestGroup.GuildDetail },
        new(eServerAPIType.RequestGuildArmy,                      WithJson, PlayerData,                                                ReadRecord<GuildArmyInfoClass>) { ReadsState = true },
        new(eServerAPIType.SaveGuildDefaultBattlePosition,        WithJson, [Mode, Server, Slot, GuildNo, CallerData],                 ReadText) { ChangesState = true },
        new(eServerAPIType.SaveGuildBattlePosition,               WithJson, PlayerData,                                                ReadText) { ChangesState = true },
        new(eServerAPIType.ConsumeGuildBattleTicket,              NoData,   Player,                                                    ReadText) { IsDeed = true, OpensBattle = true },
        new(eServerAPIType.RequestGuildMemberFormation,           WithJson, PlayerData,                                                ReadRecord<GuildMemberFormationInfoClass>),
        new(eServerAPIType.RequestGuildBattleActivityLog,         WithJson, PlayerData,                                                ReadRecord<GuildBattleActivityLogDataClass>),
        new(eServerAPIType.CheckDoGuildBattle,                    NoData,   Player,                                                    ReadText),
        new(eServerAPIType.RequestSetGuildBattleEliteSquad,       WithJson, PlayerData,                                                ReadText) { ChangesState = true },
        new(eServerAPIType.RequestGuildCurrentBattleInfo,         WithJson, PlayerData,                                                ReadRecord<GuildCurrentBattleInfoClass>),
        new(eServerAPIType.RequestGuildAttendanceInfo,            NoData,   [Mode, Server, Slot, GuildNo],                             ReadRecord<GuildAttendanceInfoClass>),
        new(eServerAPIType.JustCheckConnect,                      NoData,   Player,                                                    RequireOk),
        new(eServerAPIType.GetIslandInfo,                         NoData,   [Mode, MainServerAsServer, Slot, UserNo],                  ReadRecord<IslandAllInfoClass>) { ReadsState = true },
        new(eServerAPIType.GetIslandInfo,                         WithJson, PlayerData,                                                ReadRecord<IslandInfoClass>),
        new(eServerAPIType.GetIslandDetailInfo,                   WithJson, PlayerData,                                                ReadRecord<IslandDetailInfoClass>),
        new(eServerAPIType.CheckIslandCanFightWithMonster,        WithJson, PlayerData,                                                ReadRecord<IslandRequestedBattleInfoClass>) { IsDeed = true, OpensBattle = true },
        new(eServerAPIType.DoIslandParticipant,                   NoData,   Player,                                                    ReadRecord<IslandParticipantResult>) { IsDeed = true },
        new(eServerAPIType.RequestIslandDomination,               WithJson, PlayerData,                                                ReadRecord<IslandDominationResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestIslandCanFightWithPlayer,       WithJson, PlayerData,                                                ReadRecord<IslandRequestedBattleVsPlayerClass>) { IsDeed = true, OpensBattle = true },
        new(eServerAPIType.SendIslandBattleWin,                   WithJson, PlayerData,                                                ReadRecord<IslandDominationResultClass>) { IsDeed = true },
        new(eServerAPIType.IncreaseIslandTicket,                  WithJson, PlayerData,                                                ReadText) { Grant = GrantNothing },
        new(eServerAPIType.RequestRestorePurchase,                NoData,   Player,                                                    ReadRecord<RestorePurchaseClass>),
        new(eServerAPIType.RequestBilling,                        WithJson, PlayerData,                                                ReadRecord<BillingInfoClass>),
        new(eServerAPIType.IslandBattleLogList,                   NoData,   Player,                                                    ReadRecord<IslandBattleLogDataClass>),
        new(eServerAPIType.GetInitServerTime,                     NoData,   [ModeName("GetInitServerTime")],                           ReadText) { Page = GetLoadPage, IsPacked = false },
        new(eServerAPIType.RequestNeedToUpdatePriceData,          WithJson, PlayerData,                                                ReadRecord<NeedToUpdatePriceDataResult>),
        new(eServerAPIType.RequestUpdatePriceData,                WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.RequestSaleData,                       NoData,   Player,                                                    ReadRecord<SaleProductDataClass>),
        new(eServerAPIType.RequestSendError,                      WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.RequestLastGetGiftDate,                NoData,   Player,                                                    ReadRecord<LastGetGiftDate>),
        new(eServerAPIType.RequestCheckCanGetGift,                NoData,   Player,                                                    ReadText) { Grant = EventGift.SendRandomGift },
        new(eServerAPIType.RequestBasementDungeonEnemy,           WithJson, PlayerData,                                                ReadRecord<SearchPvPResultClass>),
        new(eServerAPIType.SendGameLog,                           WithJson, PlayerData,                                                ReadText),
        new(eServerAPIType.CheckAttendance,                       NoData,   Player,                                                    ReadRecord<CheckAttendanceResult>),
        new(eServerAPIType.SendGuildGift,                         WithJson, PlayerData,                                                ReadText) { Grant = GuildGiftOutbox.RemoveSentGifts },
        new(eServerAPIType.ServerTransfer,                        NoData,   Player,                                                    ReadText),
        new(eServerAPIType.StageClearRankingList,                 WithJson, PlayerData,                                                ReadRecord<RankingDataClass>) { ExclusiveGroup = RequestGroup.Ranking },
        new(eServerAPIType.SendChatMessage,                       WithJson, PlayerData,                                                ReadRecord<SendChatMessageResultInfoClass>) { IsDeed = true },
        new(eServerAPIType.DeleteAccount,                         NoData,   Player,                                                    ReadText),
        new(eServerAPIType.GetRandomADLastDate,                   NoData,   Player,                                                    ReadRecord<RandomADInfoClass>),
        new(eServerAPIType.CheckPassableQuest,                    NoData,   Player,                                                    ReadRecord<CheckQuestPassableInfoClass>),
        new(eServerAPIType.UpdateADLastRequestDate,               NoData,   Player,                                                    ReadRecord<RandomADInfoClass>) { Grant = HourlyGift.SendGift },
        new(eServerAPIType.GetADLastRequestDate,                  NoData,   Player,                                                    ReadRecord<RandomADInfoClass>),
    ];

    /// <summary>
    /// Must stay below All, because static fields are initialised in the order of the text; above
    /// it, All would still be null and ToDictionary would throw. ToDictionary also throws when two
    /// rows have the same type and the same Data, and then the whole class can't be used. A type
    /// may have two rows if their Data differs: GetIslandInfo without data finds the row that reads
    /// IslandAllInfoClass, and with data the one that reads IslandInfoClass. For a type with a
    /// single row, such as RankingList with WithJson, a call with null data finds nothing, and Find
    /// returns null.
    /// </summary>
    static readonly Dictionary<(eServerAPIType, RequestData), ServerCallKind> byCall = All.ToDictionary(kind => (kind.ApiType, kind.Data));

    /// <summary>Finds the row for a type of request, with or without data. Returns null if there is no such row.</summary>
    internal static ServerCallKind? Find(eServerAPIType apiType, string? data) => byCall.GetValueOrDefault((apiType, data is null ? NoData : WithJson));

    /// <summary>
    /// Whether the game may repeat a request of this type for weeks, until a save contains what the answer has changed. The built-in server keeps its answer for
    /// that long.
    /// </summary>
    public static bool IsRepeatedUntilSaved(eServerAPIType apiType) => Array.Exists(All, kind => kind.ApiType == apiType && kind.IsClaim);

    /// <summary>
    /// The rows hold this method and not its result, so the address is asked for whenever Page is
    /// called, and a change of load server takes effect without rebuilding the table.
    /// GetMainServerURL, GetServerList and GetInitServerTime use it, and all three also set
    /// IsPacked to false. The two settings belong together: a new row with this page but the
    /// default IsPacked would post compressed values to a server that expects them plain.
    /// </summary>
    static string GetLoadPage() => DataManager.GetLoadServerURL();

    /// <summary>
    /// Used by QuickMessage alone, which posts to a page of its own on the game server instead of
    /// DataManager.URL. The address is read anew at each call, as in GetLoadPage. The path brings
    /// its own leading slash, so GameServerAddress has to come without one at the end, or the
    /// result would contain two in a row. Unlike the rows for the load server, QuickMessage leaves
    /// IsPacked at its default, so its values are compressed.
    /// </summary>
    static string GetCommunityPage() => $"{DataManager.GameServerAddress}/community5/Write2.aspx";

    /// <summary>
    /// Accepts any text as a success, also an empty one, because each game server confirms in its own words. Only a web page is a failure: that comes from a proxy
    /// that couldn't reach the server.
    /// </summary>
    static object ReadText(string answer) => answer.StartsWith('<') ? throw new FormatException("This is a page.") : answer;

    /// <summary>Like <see cref="ReadText"/>, but an empty text is a failure: the player would lose what he believes to be saved.</summary>
    static object ReadSaveConfirmation(string answer) =>
        answer.Length == 0 ? throw new FormatException("The server doesn't say that it has the save.") : ReadText(answer);

    /// <summary>
    /// Unpacks the whole answer first and then parses it as JSON, so it fits only answers that are
    /// compressed as a whole; ReadServerTime exists for the one that isn't. What ToUnZip or
    /// Json.Read throws goes on to whoever called the row's Read. T is lost in the return type:
    /// callers and Grant methods get a plain object and must cast it to the type named in the row.
    /// If a row's T is changed, the compiler doesn't find the casts that no longer match, and they
    /// fail only when an answer arrives. RankingList and StageClearRankingList, for example, both
    /// yield a RankingDataClass.
    /// </summary>
    static object ReadRecord<T>(string answer) where T : notnull => Json.Read<T>(answer.ToUnZip());

    /// <summary>The player's own save. It fails as a whole when a part can't be read, since the next save would lose this part for good.</summary>
    static object ReadOwnSave(string answer) => SaveDataClass.ReadStrictly(answer.ToUnZip());

    /// <summary>Gives the player nothing. Used for requests that only tell the server what the player has already received.</summary>
    static bool GrantNothing(string? data, object answer) => false;

    /// <summary>
    /// The strictest of the text readers, used by JustCheckConnect, where the answer itself is the
    /// proof that the server works. The comparison is exact and case-sensitive: "OK" passes and is
    /// returned unchanged, while "ok", "OK" with a line break after it, an empty text or a web page
    /// all end in the FormatException. ReadText would accept the first three of these, so swapping
    /// the two readers would let a connection check succeed on almost any reply.
    /// </summary>
    static object RequireOk(string answer) => answer == "OK" ? answer : throw new FormatException("The server doesn't say OK.");

    /// <summary>Reads the server's time. In this answer, only the time itself is compressed, and not the whole record as usual.</summary>
    static object ReadServerTime(string answer) => Json.Read<ServerTimeAnswer>(answer).ServerTime.ToUnZip();

    /// <summary>
    /// Holds the outer JSON of the GetServerTime answer just long enough for ReadServerTime to take
    /// the one value out of it. The outer text is parsed as it arrives and only ServerTime is
    /// unpacked afterwards, the reverse of ReadRecord, which unpacks before it parses. An instance
    /// never leaves ReadServerTime: the caller of GetServerTime gets the unpacked text, not this
    /// record.
    /// </summary>
    sealed class ServerTimeAnswer
    {
        /// <summary>
        /// Still compressed here; ReadServerTime unpacks it. No code in this class assigns it after
        /// the initialiser, as Json.Read fills it while parsing. No attribute ties it to another
        /// name, so its own name has to agree with the one in the server's JSON, and renaming it
        /// would lose the value. If the answer has no such entry, the initialiser's text stays, and
        /// ToUnZip is called on a text and not on null.
        /// </summary>
        public string ServerTime = "";
    }
}
