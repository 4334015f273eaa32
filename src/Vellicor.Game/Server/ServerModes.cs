using static Vellicor.Game.Called;
using static Vellicor.Game.FormFields;
using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>All that the server can be asked for.</summary>
static class ServerModes
{
    public static readonly ServerMode[] All =
    [
        // mode                                                   called    form fields, in this order                                 answer
        new(eServerAPIType.GetNewAppURL,                          Plain,    [Mode, NewAppData],                                        Text),
        new(eServerAPIType.CheckConnect,                          WithJson, [Mode, Server, Slot, CallerData],                          Record<CheckConnectClass>) { IsNews = true },
        new(eServerAPIType.GetVersion,                            Plain,    [Mode, VersionData],                                       Record<Version>),
        new(eServerAPIType.GetServerTime,                         Plain,    [Mode],                                                    ServerTime),
        new(eServerAPIType.LoadUserData,                          WithJson, [Mode, Request, Server, Slot, CallerData],                 OwnSave),
        new(eServerAPIType.SaveUserData,                          Plain,    [.. Player, Envelope],                                     Text) { Latest = Latest.Save, Finish = WWWManager.EndSave },
        new(eServerAPIType.SendEventInfo,                         WithJson, PlayerData,                                                Text),
        new(eServerAPIType.SearchPvP,                             WithJson, PlayerData,                                                Record<SearchPvPResultClass>) { IsDeed = true },
        new(eServerAPIType.SearchGuildBattle,                     WithJson, PlayerData,                                                Record<SearchGuildBattleResultClass>),
        new(eServerAPIType.SendPvPWin,                            WithJson, PlayerData,                                                Text) { Finish = WWWManager.EndPvPWin },
        new(eServerAPIType.SendGuildBattleWin,                    WithJson, PlayerData,                                                Text) { Finish = WWWManager.EndGuildBattleWin },
        new(eServerAPIType.RankingList,                           WithJson, PlayerData,                                                Record<RankingDataClass>) { Latest = Latest.Ranking },
        new(eServerAPIType.GuildRankingList,                      WithJson, PlayerData,                                                Record<GuildRankingDataClass>) { Latest = Latest.GuildRanking },
        new(eServerAPIType.GetUserInfo,                           WithJson, PlayerData,                                                Record<SaveDataClass>),
        new(eServerAPIType.GetPvPInfo,                            Plain,    Player,                                                    Record<PvPInfoClass>),
        new(eServerAPIType.GetGuildBattleInfo,                    Plain,    Player,                                                    Record<GuildBattleInfoClass>),
        new(eServerAPIType.GetMyPvPInfo,                          Plain,    Player,                                                    Record<MyPvPInfoClass>),
        new(eServerAPIType.GetRefreshMyPvPInfo,                   Plain,    Player,                                                    Record<MyPvPInfoClass>),
        new(eServerAPIType.BattleLogList,                         WithJson, PlayerData,                                                Record<BattleLogDataClass>),
        new(eServerAPIType.GuildBattleLogList,                    WithJson, PlayerData,                                                Record<GuildBattleLogDataClass>),
        new(eServerAPIType.VertifyBilling,                        WithJson, PlayerData,                                                Record<RequestBillingClass>),
        new(eServerAPIType.GetPvPRewardInfo,                      Plain,    Player,                                                    Record<PvPRewardInfoClass>),
        new(eServerAPIType.GetGuildBattleRewardInfo,              Plain,    Player,                                                    Record<GuildBattleRewardInfoClass>),
        new(eServerAPIType.DeleteMail,                            Plain,    Player,                                                    Text),
        new(eServerAPIType.GetEventList,                          Plain,    Player,                                                    Record<EventDataClass>),
        new(eServerAPIType.SendContact,                           WithJson, PlayerData,                                                Text),
        new(eServerAPIType.SetSendDailyPackage,                   WithJson, PlayerData,                                                Record<SetSendDailyPackageInfo>) { IsDeed = true },
        new(eServerAPIType.GetAccountList,                        WithJson, PlayerData,                                                Record<AccountListClass>),
        new(eServerAPIType.ChangeDevice,                          WithJson, PlayerData,                                                Text),
        new(eServerAPIType.DoRespect,                             WithJson, PlayerData,                                                Text) { Grant = ShowUserInfo.GiveRespectReward },
        new(eServerAPIType.GetRespectLog,                         Plain,    Player,                                                    Record<RespectLogClass>),
        new(eServerAPIType.AdLog,                                 WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestOtherStageUser,                 Plain,    Player,                                                    Record<ArmyUserDataClass>),
        new(eServerAPIType.RequestResetOtherStageUser,            Plain,    Player,                                                    Record<ArmyUserDataClass>) { IsDeed = true },
        new(eServerAPIType.RequestResetOtherStageUser,            WithJson, Player,                                                    Record<ArmyUserDataClass>) { Grant = WorldMap.PayForOthers },
        new(eServerAPIType.RequestOtherStageUserUpdate,           Plain,    Player,                                                    Record<ArmyUserUpdateDataClass>),
        new(eServerAPIType.RequestSeasonBestUser,                 Plain,    Player,                                                    Record<SeasonBestUserClass>),
        new(eServerAPIType.RequestOtherStageUserClearStageUpdate, WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestStageProgress,                  Plain,    [.. Player, StageData],                                    Record<SeasonBestUserClass>),
        new(eServerAPIType.RequestWorldMapBattleFriendList,       WithJson, PlayerData,                                                Record<WorldMapBattleFriendListClass>),
        new(eServerAPIType.RequestCoupon,                         WithJson, PlayerData,                                                Record<CouponResultClass>) { Grant = SettingCoupon.Give },
        new(eServerAPIType.GetServerAccountList,                  Plain,    [Mode, UserID],                                            Record<ServerAccountListClass>),
        new(eServerAPIType.GetMainServerURL,                      Plain,    [MainServer, UserID, CafeServerVersion],                   Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.GetServerList,                         Plain,    [ModeName("GetServerListV5"), UserID, CafeServerVersion],  Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.SetGetAttendanceReward,                WithJson, PlayerData,                                                Text) { Grant = AttendanceReward.Give },
        new(eServerAPIType.QuickMessage,                          WithJson, [UserNo, ModeName("QuickMessage"), .. QuickMessageFields], Text) { Page = CommunityPage },
        new(eServerAPIType.RequestGuildList,                      WithJson, [.. Player, UserID, GuildListData],                        Record<GuildListDataClass>) { Latest = Latest.GuildList },
        new(eServerAPIType.CreateGuild,                           WithJson, PlayerData,                                                Text) { Grant = CreateGuild.Pay },
        new(eServerAPIType.ChangeGuild,                           WithJson, PlayerData,                                                Text) { IsChange = true },
        new(eServerAPIType.RequestChatList,                       WithJson, PlayerData,                                                Record<ChatListClass>),
        new(eServerAPIType.RequestGuildJoin,                      WithJson, PlayerData,                                                Record<RequestGuildJoinResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildRequestJoinDecision,       WithJson, PlayerData,                                                Record<RequestGuildRequestJoinDecisionResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildChatList,                  WithJson, PlayerData,                                                Record<ChatListClass>),
        new(eServerAPIType.RequestGuildChatSend,                  WithJson, PlayerData,                                                Text) { IsDeed = true },
        new(eServerAPIType.RequestGuildInfo,                      WithJson, PlayerData,                                                Record<UserGuildInfo>) { IsNews = true },
        new(eServerAPIType.RequestLeaveGuild,                     WithJson, PlayerData,                                                Text) { IsDeed = true },
        new(eServerAPIType.RequestSetGuildMaster,                 WithJson, PlayerData,                                                Text) { IsChange = true },
        new(eServerAPIType.RequestGuildRequestJoinList,           WithJson, PlayerData,                                                Record<GuildRequestJoinListClass>) { IsNews = true },
        new(eServerAPIType.RequestGuildExperienceLog,             WithJson, PlayerData,                                                Record<GuildExperienceLogDataClass>),
        new(eServerAPIType.RequestChangeRepresentationHero,       WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestGuildResearchInfo,              WithJson, PlayerData,                                                Record<UserGuildResearchInfoClass>) { IsNews = true },
        new(eServerAPIType.RequestGuildResearchLevelUp,           WithJson, PlayerData,                                                Record<GuildResearchLevelUpResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildResearchAbort,             WithJson, PlayerData,                                                Text) { IsChange = true },
        new(eServerAPIType.RequestGuildDetailInfo,                WithJson, PlayerData,                                                Record<GuildDetailInfoClass>) { Latest = Latest.GuildDetail },
        new(eServerAPIType.RequestGuildArmy,                      WithJson, PlayerData,                                                Record<GuildArmyInfoClass>) { IsNews = true },
        new(eServerAPIType.SaveGuildDefaultBattlePosition,        WithJson, [Mode, Server, Slot, GuildNo, CallerData],                 Text) { IsChange = true },
        new(eServerAPIType.SaveGuildBattlePosition,               WithJson, PlayerData,                                                Text) { IsChange = true },
        new(eServerAPIType.ConsumeGuildBattleTicket,              Plain,    Player,                                                    Text) { IsDeed = true },
        new(eServerAPIType.RequestGuildMemberFormation,           WithJson, PlayerData,                                                Record<GuildMemberFormationInfoClass>),
        new(eServerAPIType.RequestGuildBattleActivityLog,         WithJson, PlayerData,                                                Record<GuildBattleActivityLogDataClass>),
        new(eServerAPIType.CheckDoGuildBattle,                    Plain,    Player,                                                    Text),
        new(eServerAPIType.RequestSetGuildBattleEliteSquad,       WithJson, PlayerData,                                                Text) { IsChange = true },
        new(eServerAPIType.RequestGuildCurrentBattleInfo,         WithJson, PlayerData,                                                Record<GuildCurrentBattleInfoClass>),
        new(eServerAPIType.RequestGuildAttendanceInfo,            Plain,    [Mode, Server, Slot, GuildNo],                             Record<GuildAttendanceInfoClass>),
        new(eServerAPIType.JustCheckConnect,                      Plain,    Player,                                                    ExactlyOk),
        new(eServerAPIType.GetIslandInfo,                         Plain,    [Mode, MainServerAsServer, Slot, UserNo],                  Record<IslandAllInfoClass>) { IsNews = true },
        new(eServerAPIType.GetIslandInfo,                         WithJson, PlayerData,                                                Record<IslandInfoClass>),
        new(eServerAPIType.GetIslandDetailInfo,                   WithJson, PlayerData,                                                Record<IslandDetailInfoClass>),
        new(eServerAPIType.CheckIslandCanFightWithMonster,        WithJson, PlayerData,                                                Record<IslandRequestedBattleInfoClass>) { IsDeed = true },
        new(eServerAPIType.DoIslandParticipant,                   Plain,    Player,                                                    Record<IslandParticipantResult>) { IsDeed = true },
        new(eServerAPIType.RequestIslandDomination,               WithJson, PlayerData,                                                Record<IslandDominationResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestIslandCanFightWithPlayer,       WithJson, PlayerData,                                                Record<IslandRequestedBattleVsPlayerClass>) { IsDeed = true },
        new(eServerAPIType.SendIslandBattleWin,                   WithJson, PlayerData,                                                Record<IslandDominationResultClass>) { IsDeed = true },
        new(eServerAPIType.IncreaseIslandTicket,                  WithJson, PlayerData,                                                Text) { Grant = GivenBefore },
        new(eServerAPIType.RequestRestorePurchase,                Plain,    Player,                                                    Record<RestorePurchaseClass>),
        new(eServerAPIType.RequestBilling,                        WithJson, PlayerData,                                                Record<BillingInfoClass>),
        new(eServerAPIType.IslandBattleLogList,                   Plain,    Player,                                                    Record<IslandBattleLogDataClass>),
        new(eServerAPIType.GetInitServerTime,                     Plain,    [ModeName("GetInitServerTime")],                           Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.RequestNeedToUpdatePriceData,          WithJson, PlayerData,                                                Record<NeedToUpdatePriceDataResult>),
        new(eServerAPIType.RequestUpdatePriceData,                WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestSaleData,                       Plain,    Player,                                                    Record<SaleProductDataClass>),
        new(eServerAPIType.RequestSendError,                      WithJson, PlayerData,                                                Text),
        new(eServerAPIType.RequestLastGetGiftDate,                Plain,    Player,                                                    Record<LastGetGiftDate>),
        new(eServerAPIType.RequestCheckCanGetGift,                Plain,    Player,                                                    Text) { Grant = EventGift.Give },
        new(eServerAPIType.RequestBasementDungeonEnemy,           WithJson, PlayerData,                                                Record<SearchPvPResultClass>),
        new(eServerAPIType.SendGameLog,                           WithJson, PlayerData,                                                Text),
        new(eServerAPIType.CheckAttendance,                       Plain,    Player,                                                    Record<CheckAttendanceResult>),
        new(eServerAPIType.SendGuildGift,                         WithJson, PlayerData,                                                Text) { Grant = GuildGiftPost.RemoveSent },
        new(eServerAPIType.ServerTransfer,                        Plain,    Player,                                                    Text),
        new(eServerAPIType.StageClearRankingList,                 WithJson, PlayerData,                                                Record<RankingDataClass>) { Latest = Latest.Ranking },
        new(eServerAPIType.SendChatMessage,                       WithJson, PlayerData,                                                Record<SendChatMessageResultInfoClass>) { IsDeed = true },
        new(eServerAPIType.DeleteAccount,                         Plain,    Player,                                                    Text),
        new(eServerAPIType.GetRandomADLastDate,                   Plain,    Player,                                                    Record<RandomADInfoClass>),
        new(eServerAPIType.CheckPassableQuest,                    Plain,    Player,                                                    Record<CheckQuestPassableInfoClass>),
        new(eServerAPIType.UpdateADLastRequestDate,               Plain,    Player,                                                    Record<RandomADInfoClass>) { Grant = RandomADManager.Give },
        new(eServerAPIType.GetADLastRequestDate,                  Plain,    Player,                                                    Record<RandomADInfoClass>),
    ];

    static readonly Dictionary<(eServerAPIType, Called), ServerMode> byCall = All.ToDictionary(mode => (mode.ApiType, mode.Called));

    /// <summary>The mode, or null when it isn't called this way.</summary>
    public static ServerMode? Find(eServerAPIType apiType, string? data) => byCall.GetValueOrDefault((apiType, data is null ? Plain : WithJson));

    static string LoadPage() => DataManager.GetLoadServerURL();

    static string CommunityPage() => $"{DataManager.DEFAULT_SERVER_URL}/community5/Write2.aspx";

    /// <summary>Nobody reads these words; but a page that something on the way has put in their place is no answer.</summary>
    static object Text(string answer) => answer.StartsWith('<') ? throw new FormatException("This is a page.") : answer;

    static object Record<T>(string answer) where T : notnull => Json.Read<T>(answer.ToUnZip());

    /// <summary>The player's own save is whole or an error: a part that is no text would be lost with the next save.</summary>
    static object OwnSave(string answer) => SaveDataClass.ReadWhole(answer.ToUnZip());

    /// <summary>The player has the goods already; only the server hears of them late.</summary>
    static bool GivenBefore(string? data, object answer) => false;

    static object ExactlyOk(string answer) => answer == "OK" ? answer : throw new FormatException("The server doesn't say OK.");

    /// <summary>Here the record is not packed, but its one member is.</summary>
    static object ServerTime(string answer) =>
        Json.Read<ServerTimeAnswer>(answer).ServerTime.ToUnZip();

    sealed class ServerTimeAnswer
    {
        public string ServerTime = "";
    }
}
