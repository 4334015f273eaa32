using static Vellicor.Game.Called;
using static Vellicor.Game.FormFields;
using static Vellicor.Game.Kept;
using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>All that the server can be asked for.</summary>
static class ServerModes
{
    public static readonly ServerMode[] All =
    [
        // mode                                                   called    form fields, in this order                                 kept     answer
        new(eServerAPIType.GetNewAppURL,                          Plain,    [Mode, NewAppData],                                        OneForm, Text),
        new(eServerAPIType.CheckConnect,                          WithJson, [Mode, Server, Slot, CallerData],                          ByData,  Record<CheckConnectClass>) { IsNews = true },
        new(eServerAPIType.GetVersion,                            Plain,    [Mode, VersionData],                                       OneForm, Record<Version>),
        new(eServerAPIType.GetServerTime,                         Plain,    [Mode],                                                    OneForm, ServerTime),
        new(eServerAPIType.LoadUserData,                          WithJson, [Mode, Request, Server, Slot, CallerData],                 ByData,  OwnSave),
        new(eServerAPIType.SaveUserData,                          Plain,    [.. Player, Envelope],                                     Never,   Text) { Latest = Latest.Save, End = WWWManager.EndSave },
        new(eServerAPIType.SendEventInfo,                         WithJson, PlayerData,                                                ByData,  Text),
        new(eServerAPIType.SearchPvP,                             WithJson, PlayerData,                                                ByData,  Record<SearchPvPResultClass>) { IsDeed = true },
        new(eServerAPIType.SearchGuildBattle,                     WithJson, PlayerData,                                                ByData,  Record<SearchGuildBattleResultClass>),
        new(eServerAPIType.SendPvPWin,                            WithJson, PlayerData,                                                ByData,  Text) { End = WWWManager.EndPvPWin },
        new(eServerAPIType.SendGuildBattleWin,                    WithJson, PlayerData,                                                ByData,  Text) { End = WWWManager.EndGuildBattleWin },
        new(eServerAPIType.RankingList,                           WithJson, PlayerData,                                                ByData,  Record<RankingDataClass>) { Latest = Latest.Ranking },
        new(eServerAPIType.GuildRankingList,                      WithJson, PlayerData,                                                ByData,  Record<GuildRankingDataClass>) { Latest = Latest.GuildRanking },
        new(eServerAPIType.GetUserInfo,                           WithJson, PlayerData,                                                ByData,  Record<SaveDataClass>),
        new(eServerAPIType.GetPvPInfo,                            Plain,    Player,                                                    OneForm, Record<PvPInfoClass>),
        new(eServerAPIType.GetGuildBattleInfo,                    Plain,    Player,                                                    OneForm, Record<GuildBattleInfoClass>),
        new(eServerAPIType.GetMyPvPInfo,                          Plain,    Player,                                                    OneForm, Record<MyPvPInfoClass>),
        new(eServerAPIType.GetRefreshMyPvPInfo,                   Plain,    Player,                                                    OneForm, Record<MyPvPInfoClass>),
        new(eServerAPIType.BattleLogList,                         WithJson, PlayerData,                                                ByData,  Record<BattleLogDataClass>),
        new(eServerAPIType.GuildBattleLogList,                    WithJson, PlayerData,                                                ByData,  Record<GuildBattleLogDataClass>),
        new(eServerAPIType.VertifyBilling,                        WithJson, PlayerData,                                                ByData,  Record<RequestBillingClass>),
        new(eServerAPIType.GetPvPRewardInfo,                      Plain,    Player,                                                    OneForm, Record<PvPRewardInfoClass>),
        new(eServerAPIType.GetGuildBattleRewardInfo,              Plain,    Player,                                                    Never,   Record<GuildBattleRewardInfoClass>),
        new(eServerAPIType.DeleteMail,                            Plain,    Player,                                                    OneForm, Text),
        new(eServerAPIType.GetEventList,                          Plain,    Player,                                                    OneForm, Record<EventDataClass>),
        new(eServerAPIType.SendContact,                           WithJson, PlayerData,                                                Never,   Text),
        new(eServerAPIType.SetSendDailyPackage,                   WithJson, PlayerData,                                                ByData,  Record<SetSendDailyPackageInfo>) { IsDeed = true },
        new(eServerAPIType.GetAccountList,                        WithJson, PlayerData,                                                ByData,  Record<AccountListClass>),
        new(eServerAPIType.ChangeDevice,                          WithJson, PlayerData,                                                ByData,  Text),
        new(eServerAPIType.DoRespect,                             WithJson, PlayerData,                                                ByData,  Text) { Give = ShowUserInfo.GiveRespectReward },
        new(eServerAPIType.GetRespectLog,                         Plain,    Player,                                                    OneForm, Record<RespectLogClass>),
        new(eServerAPIType.AdLog,                                 WithJson, PlayerData,                                                ByData,  Text),
        new(eServerAPIType.RequestOtherStageUser,                 Plain,    Player,                                                    OneForm, Record<ArmyUserDataClass>),
        new(eServerAPIType.RequestResetOtherStageUser,            Plain,    Player,                                                    OneForm, Record<ArmyUserDataClass>) { IsDeed = true },
        new(eServerAPIType.RequestResetOtherStageUser,            WithJson, Player,                                                    ByData,  Record<ArmyUserDataClass>) { Give = WorldMap.PayForOthers },
        new(eServerAPIType.RequestOtherStageUserUpdate,           Plain,    Player,                                                    OneForm, Record<ArmyUserUpdateDataClass>),
        new(eServerAPIType.RequestSeasonBestUser,                 Plain,    Player,                                                    OneForm, Record<SeasonBestUserClass>),
        new(eServerAPIType.RequestOtherStageUserClearStageUpdate, WithJson, PlayerData,                                                ByData,  Text),
        new(eServerAPIType.RequestStageProgress,                  Plain,    [.. Player, StageData],                                    Never,   Record<SeasonBestUserClass>),
        new(eServerAPIType.RequestWorldMapBattleFriendList,       WithJson, PlayerData,                                                ByData,  Record<WorldMapBattleFriendListClass>),
        new(eServerAPIType.RequestCoupon,                         WithJson, PlayerData,                                                ByData,  Record<CouponResultClass>) { Give = SettingCoupon.Give },
        new(eServerAPIType.GetServerAccountList,                  Plain,    [Mode, UserID],                                            OneForm, Record<ServerAccountListClass>),
        new(eServerAPIType.GetMainServerURL,                      Plain,    [MainServer, UserID, CafeServerVersion],                   Never,   Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.GetServerList,                         Plain,    [ModeName("GetServerListV5"), UserID, CafeServerVersion],  Never,   Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.SetGetAttendanceReward,                WithJson, PlayerData,                                                ByData,  Text) { Give = AttendanceReward.Give },
        new(eServerAPIType.QuickMessage,                          WithJson, [UserNo, ModeName("QuickMessage"), .. QuickMessageFields], Never,   Text) { Page = CommunityPage },
        new(eServerAPIType.RequestGuildList,                      WithJson, [.. Player, UserID, GuildListData],                        Never,   Record<GuildListDataClass>) { Latest = Latest.GuildList },
        new(eServerAPIType.CreateGuild,                           WithJson, PlayerData,                                                ByData,  Text) { Give = CreateGuild.Pay },
        new(eServerAPIType.ChangeGuild,                           WithJson, PlayerData,                                                ByData,  Text) { IsChange = true },
        new(eServerAPIType.RequestChatList,                       WithJson, PlayerData,                                                ByData,  Record<ChatListClass>),
        new(eServerAPIType.RequestGuildJoin,                      WithJson, PlayerData,                                                ByData,  Record<RequestGuildJoinResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildRequestJoinDecision,       WithJson, PlayerData,                                                ByData,  Record<RequestGuildRequestJoinDecisionResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildChatList,                  WithJson, PlayerData,                                                ByData,  Record<ChatListClass>),
        new(eServerAPIType.RequestGuildChatSend,                  WithJson, PlayerData,                                                ByData,  Text) { IsDeed = true },
        new(eServerAPIType.RequestGuildInfo,                      WithJson, PlayerData,                                                ByData,  Record<UserGuildInfo>) { IsNews = true },
        new(eServerAPIType.RequestLeaveGuild,                     WithJson, PlayerData,                                                ByData,  Text) { IsDeed = true },
        new(eServerAPIType.RequestSetGuildMaster,                 WithJson, PlayerData,                                                ByData,  Text) { IsChange = true },
        new(eServerAPIType.RequestGuildRequestJoinList,           WithJson, PlayerData,                                                ByData,  Record<GuildRequestJoinListClass>) { IsNews = true },
        new(eServerAPIType.RequestGuildExperienceLog,             WithJson, PlayerData,                                                ByData,  Record<GuildExperienceLogDataClass>),
        new(eServerAPIType.RequestChangeRepresentationHero,       WithJson, PlayerData,                                                ByData,  Text),
        new(eServerAPIType.RequestGuildResearchInfo,              WithJson, PlayerData,                                                ByData,  Record<UserGuildResearchInfoClass>) { IsNews = true },
        new(eServerAPIType.RequestGuildResearchLevelUp,           WithJson, PlayerData,                                                ByData,  Record<GuildResearchLevelUpResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestGuildResearchAbort,             WithJson, PlayerData,                                                ByData,  Text) { IsChange = true },
        new(eServerAPIType.RequestGuildDetailInfo,                WithJson, PlayerData,                                                ByData,  Record<GuildDetailInfoClass>) { Latest = Latest.GuildDetail },
        new(eServerAPIType.RequestGuildArmy,                      WithJson, PlayerData,                                                ByData,  Record<GuildArmyInfoClass>) { IsNews = true },
        new(eServerAPIType.SaveGuildDefaultBattlePosition,        WithJson, [Mode, Server, Slot, GuildNo, CallerData],                 ByData,  Text) { IsChange = true },
        new(eServerAPIType.SaveGuildBattlePosition,               WithJson, PlayerData,                                                ByData,  Text) { IsChange = true },
        new(eServerAPIType.ConsumeGuildBattleTicket,              Plain,    Player,                                                    OneForm, Text) { IsDeed = true },
        new(eServerAPIType.RequestGuildMemberFormation,           WithJson, PlayerData,                                                ByData,  Record<GuildMemberFormationInfoClass>),
        new(eServerAPIType.RequestGuildBattleActivityLog,         WithJson, PlayerData,                                                ByData,  Record<GuildBattleActivityLogDataClass>),
        new(eServerAPIType.CheckDoGuildBattle,                    Plain,    Player,                                                    OneForm, Text),
        new(eServerAPIType.RequestSetGuildBattleEliteSquad,       WithJson, PlayerData,                                                ByData,  Text) { IsChange = true },
        new(eServerAPIType.RequestGuildCurrentBattleInfo,         WithJson, PlayerData,                                                ByData,  Record<GuildCurrentBattleInfoClass>),
        new(eServerAPIType.RequestGuildAttendanceInfo,            Plain,    [Mode, Server, Slot, GuildNo],                             OneForm, Record<GuildAttendanceInfoClass>),
        new(eServerAPIType.JustCheckConnect,                      Plain,    Player,                                                    OneForm, ExactlyOk),
        new(eServerAPIType.GetIslandInfo,                         Plain,    [Mode, MainServerAsServer, Slot, UserNo],                  OneForm, Record<IslandAllInfoClass>) { IsNews = true },
        new(eServerAPIType.GetIslandInfo,                         WithJson, PlayerData,                                                ByData,  Record<IslandInfoClass>),
        new(eServerAPIType.GetIslandDetailInfo,                   WithJson, PlayerData,                                                ByData,  Record<IslandDetailInfoClass>),
        new(eServerAPIType.CheckIslandCanFightWithMonster,        WithJson, PlayerData,                                                ByData,  Record<IslandRequestedBattleInfoClass>) { IsDeed = true },
        new(eServerAPIType.DoIslandParticipant,                   Plain,    Player,                                                    OneForm, Record<IslandParticipantResult>) { IsDeed = true },
        new(eServerAPIType.RequestIslandDomination,               WithJson, PlayerData,                                                ByData,  Record<IslandDominationResultClass>) { IsDeed = true },
        new(eServerAPIType.RequestIslandCanFightWithPlayer,       WithJson, PlayerData,                                                ByData,  Record<IslandRequestedBattleVsPlayerClass>) { IsDeed = true },
        new(eServerAPIType.SendIslandBattleWin,                   WithJson, PlayerData,                                                ByData,  Record<IslandDominationResultClass>) { IsDeed = true },
        new(eServerAPIType.IncreaseIslandTicket,                  WithJson, PlayerData,                                                ByData,  Text) { Give = GivenBefore },
        new(eServerAPIType.RequestRestorePurchase,                Plain,    Player,                                                    OneForm, Record<RestorePurchaseClass>),
        new(eServerAPIType.RequestBilling,                        WithJson, PlayerData,                                                ByData,  Record<BillingInfoClass>),
        new(eServerAPIType.IslandBattleLogList,                   Plain,    Player,                                                    OneForm, Record<IslandBattleLogDataClass>),
        new(eServerAPIType.GetInitServerTime,                     Plain,    [ModeName("GetInitServerTime")],                           Never,   Text) { Page = LoadPage, IsPacked = false },
        new(eServerAPIType.RequestNeedToUpdatePriceData,          WithJson, PlayerData,                                                ByData,  Record<NeedToUpdatePriceDataResult>),
        new(eServerAPIType.RequestUpdatePriceData,                WithJson, PlayerData,                                                ByData,  Text),
        new(eServerAPIType.RequestSaleData,                       Plain,    Player,                                                    OneForm, Record<SaleProductDataClass>),
        new(eServerAPIType.RequestSendError,                      WithJson, PlayerData,                                                ByData,  Text),
        new(eServerAPIType.RequestLastGetGiftDate,                Plain,    Player,                                                    OneForm, Record<LastGetGiftDate>),
        new(eServerAPIType.RequestCheckCanGetGift,                Plain,    Player,                                                    OneForm, Text) { Give = EventGift.Give },
        new(eServerAPIType.RequestBasementDungeonEnemy,           WithJson, PlayerData,                                                ByData,  Record<SearchPvPResultClass>),
        new(eServerAPIType.SendGameLog,                           WithJson, PlayerData,                                                ByData,  Text),
        new(eServerAPIType.CheckAttendance,                       Plain,    Player,                                                    Never,   Record<CheckAttendanceResult>),
        new(eServerAPIType.SendGuildGift,                         WithJson, PlayerData,                                                ByData,  Text) { Give = GuildGiftPost.TakeOff },
        new(eServerAPIType.ServerTransfer,                        Plain,    Player,                                                    Never,   Text),
        new(eServerAPIType.StageClearRankingList,                 WithJson, PlayerData,                                                ByData,  Record<RankingDataClass>) { Latest = Latest.Ranking },
        new(eServerAPIType.SendChatMessage,                       WithJson, PlayerData,                                                ByData,  Record<SendChatMessageResultInfoClass>) { IsDeed = true },
        new(eServerAPIType.DeleteAccount,                         Plain,    Player,                                                    Never,   Text),
        new(eServerAPIType.GetRandomADLastDate,                   Plain,    Player,                                                    Never,   Record<RandomADInfoClass>),
        new(eServerAPIType.CheckPassableQuest,                    Plain,    Player,                                                    Never,   Record<CheckQuestPassableInfoClass>),
        new(eServerAPIType.UpdateADLastRequestDate,               Plain,    Player,                                                    Never,   Record<RandomADInfoClass>) { Give = RandomADManager.Give },
        new(eServerAPIType.GetADLastRequestDate,                  Plain,    Player,                                                    Never,   Record<RandomADInfoClass>),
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
