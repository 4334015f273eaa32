using static Vellicor.LocalServer.Asker;
using Api = Roveru77.eServerAPIType;

namespace Vellicor.LocalServer;

/// <summary>All kinds of requests that this server can answer, and the methods that do.</summary>
static class ModeTable
{
    static readonly Dictionary<Api, Mode> modes = new Mode[]
    {
        // mode                                        asker   answer
        new(Api.GetNewAppURL,                          Anyone, Ok),
        new(Api.CheckConnect,                          Anyone, Record<RequestCheckConnectClass, CheckConnectClass>(StartModes.CheckConnect)),
        new(Api.GetVersion,                            Anyone, Record(_ => Global.CLIENT_VERSION)),
        new(Api.GetServerTime,                         Anyone, StartModes.GetServerTime),
        new(Api.LoadUserData,                          Anyone, Saves.Load),
        new(Api.SaveUserData,                          Player, Saves.Store),
        new(Api.SendEventInfo,                         Player, Text<RequestSendEventInfo>(Feat.RememberEvent)),
        new(Api.GetAccountList,                        Player, Record(_ => new AccountListClass { accountList = [] })),
        new(Api.RequestCoupon,                         Player, Record<RequestCouponClass, CouponResultClass>(DailyModes.RequestCoupon)),
        new(Api.GetServerAccountList,                  Anyone, Record(StartModes.GetServerAccountList)),
        new(Api.JustCheckConnect,                      Player, Ok),
        new(Api.RequestSendError,                      Anyone, Ok),
        new(Api.SendGameLog,                           Anyone, Ok),
        new(Api.DeleteAccount,                         Player, StartModes.DeleteAccount),

        new(Api.SearchPvP,                             Player, Record<RequestSearchPvPClass, SearchPvPResultClass>(PvpModes.SearchPvP)),
        new(Api.SendPvPWin,                            Player, Text<RequestSendPvPWinClass>(PvpModes.SendPvPWin)),
        new(Api.RankingList,                           Player, Record<RequestRankingClass, RankingDataClass>(PvpModes.RankingList)),
        new(Api.GetUserInfo,                           Player, Record<RequestUserInfoClass, SaveDataClass>(PvpModes.GetUserInfo)),
        new(Api.GetPvPInfo,                            Anyone, Record(PvpModes.GetPvPInfo)),
        new(Api.GetMyPvPInfo,                          Player, Record(PvpModes.GetMyPvPInfo)),
        new(Api.GetRefreshMyPvPInfo,                   Player, Record(PvpModes.GetMyPvPInfo)),
        new(Api.BattleLogList,                         Player, Record<RequestBattleLogClass, BattleLogDataClass>(PvpModes.BattleLogList)),
        new(Api.GetPvPRewardInfo,                      Anyone, Record(_ => Rewards.GetMatchRewards())),
        new(Api.DoRespect,                             Player, Text<RequestDoRespectClass>(PvpModes.DoRespect)),
        new(Api.GetRespectLog,                         Player, Record(PvpModes.GetRespectLog)),
        new(Api.RequestSeasonBestUser,                 Player, Record(PvpModes.RequestSeasonBestUser)),
        new(Api.RequestBasementDungeonEnemy,           Player, Record<RequestBasementDungeonEnemy, SearchPvPResultClass>(PvpModes.RequestBasementDungeonEnemy)),
        new(Api.StageClearRankingList,                 Player, Record<RequestRankingClass, RankingDataClass>(PvpModes.StageClearRankingList)),

        new(Api.RequestOtherStageUser,                 Player, Record(StageMapModes.RequestOtherStageUser)),
        new(Api.RequestResetOtherStageUser,            Player, Record(StageMapModes.RequestResetOtherStageUser)),
        new(Api.RequestOtherStageUserUpdate,           Player, Record(StageMapModes.RequestOtherStageUserUpdate)),
        new(Api.RequestOtherStageUserClearStageUpdate, Player, Text<RequestArmyUserClearedStageDataClass>(StageMapModes.RequestOtherStageUserClearStageUpdate)),
        new(Api.RequestStageProgress,                  Player, Record(PvpModes.RequestSeasonBestUser)),
        new(Api.RequestWorldMapBattleFriendList,       Player, Record<RequestWorldMapBattleFriendListClass, WorldMapBattleFriendListClass>(StageMapModes.RequestWorldMapBattleFriendList)),

        new(Api.GetIslandInfo,                         Player, Record(IslandModes.GetIslandInfo)),
        new(Api.GetIslandDetailInfo,                   Player, Record<RequestIslandInfo, IslandDetailInfoClass>(IslandModes.GetIslandDetailInfo)),
        new(Api.CheckIslandCanFightWithMonster,        Player, Record<RequestIslandInfo, IslandRequestedBattleInfoClass>(IslandModes.CheckIslandCanFightWithMonster)),
        new(Api.DoIslandParticipant,                   Player, Record(IslandModes.DoIslandParticipant)),
        new(Api.RequestIslandDomination,               Player, Record<RequestIslandInfo, IslandDominationResultClass>(IslandModes.RequestIslandDomination)),
        new(Api.RequestIslandCanFightWithPlayer,       Player, Record<RequestIslandCanFightWithPlayer, IslandRequestedBattleVsPlayerClass>(IslandModes.RequestIslandCanFightWithPlayer)),
        new(Api.SendIslandBattleWin,                   Player, Record<SendIslandBattleWin, IslandDominationResultClass>(IslandModes.SendIslandBattleWin)),
        new(Api.IncreaseIslandTicket,                  Player, Claim(Text<RequestIncreaseIslandTicket>(IslandModes.IncreaseIslandTicket))),
        new(Api.IslandBattleLogList,                   Player, Record(IslandModes.IslandBattleLogList)),

        new(Api.GuildRankingList,                      Player, Record<RequestGuildRankingClass, GuildRankingDataClass>(GuildModes.GuildRankingList)),
        new(Api.RequestGuildList,                      Player, Record<RequestGuildListClass, GuildListDataClass>(GuildModes.RequestGuildList)),
        new(Api.CreateGuild,                           Player, Claim(Text<RequestCreateGuildClass>(GuildModes.CreateGuild))),
        new(Api.ChangeGuild,                           Player, Text<RequestChangeGuildClass>(GuildModes.ChangeGuild)),
        new(Api.RequestGuildJoin,                      Player, Record<RequestGuildJoinClass, RequestGuildJoinResultClass>(GuildModes.RequestGuildJoin)),
        new(Api.RequestGuildRequestJoinDecision,       Player, Record<RequestGuildRequestJoinDecisionClass, RequestGuildRequestJoinDecisionResultClass>(GuildModes.RequestGuildRequestJoinDecision)),
        new(Api.RequestGuildChatList,                  Player, Record<RequestGuildChatListClass, ChatListClass>(GuildModes.RequestGuildChatList)),
        new(Api.RequestGuildChatSend,                  Player, Text<RequestGuildChatSendClass>(GuildModes.RequestGuildChatSend)),
        new(Api.RequestGuildInfo,                      Player, Record(GuildModes.RequestGuildInfo)),
        new(Api.RequestLeaveGuild,                     Player, Text<RequestLeaveGuild>(GuildModes.RequestLeaveGuild)),
        new(Api.RequestSetGuildMaster,                 Player, Text<RequestSetGuildMaster>(GuildModes.RequestSetGuildMaster)),
        new(Api.RequestGuildRequestJoinList,           Player, Record(GuildModes.RequestGuildRequestJoinList)),
        new(Api.RequestGuildExperienceLog,             Player, Record(GuildModes.RequestGuildExperienceLog)),
        new(Api.RequestChangeRepresentationHero,       Player, Text<RequestChangeRepresentationHeroClass>(GuildModes.RequestChangeRepresentationHero)),
        new(Api.RequestGuildResearchInfo,              Player, Record(GuildResearchModes.RequestGuildResearchInfo)),
        new(Api.RequestGuildResearchLevelUp,           Player, Record<RequestGuildResearchLevelUpClass, GuildResearchLevelUpResultClass>(GuildResearchModes.RequestGuildResearchLevelUp)),
        new(Api.RequestGuildResearchAbort,             Player, GuildResearchModes.RequestGuildResearchAbort),
        new(Api.RequestGuildDetailInfo,                Player, Record<RequestGuildDetailInfoClass, GuildDetailInfoClass>(GuildModes.RequestGuildDetailInfo)),
        new(Api.SendGuildGift,                         Player, Claim(Text<RequestSendGuildGiftClass>(GuildModes.SendGuildGift))),

        new(Api.SearchGuildBattle,                     Player, Record<RequestSearchGuildBattleClass, SearchGuildBattleResultClass>(GuildBattleModes.SearchGuildBattle)),
        new(Api.SendGuildBattleWin,                    Player, Text<RequestSendGuildBattleWinClass>(GuildBattleModes.SendGuildBattleWin)),
        new(Api.GetGuildBattleInfo,                    Anyone, Record(GuildBattleModes.GetGuildBattleInfo)),
        new(Api.GuildBattleLogList,                    Player, Record<RequestGuildBattleLogClass, GuildBattleLogDataClass>(GuildBattleModes.GuildBattleLogList)),
        new(Api.GetGuildBattleRewardInfo,              Anyone, Record(_ => Rewards.GetGuildBattleRewards())),
        new(Api.RequestGuildArmy,                      Player, Record(GuildBattleModes.RequestGuildArmy)),
        new(Api.SaveGuildDefaultBattlePosition,        Player, Text<GuildArmyPositionInfoClass>(GuildBattleModes.SaveGuildDefaultBattlePosition)),
        new(Api.SaveGuildBattlePosition,               Player, Text<GuildArmyPositionInfoClass>(GuildBattleModes.SaveGuildBattlePosition)),
        new(Api.ConsumeGuildBattleTicket,              Player, GuildBattleModes.ConsumeGuildBattleTicket),
        new(Api.RequestGuildMemberFormation,           Player, Record<RequestGuildMemberFormationInfoClass, GuildMemberFormationInfoClass>(GuildBattleModes.RequestGuildMemberFormation)),
        new(Api.RequestGuildBattleActivityLog,         Player, Record<RequestGuildBattleActivityLogClass, GuildBattleActivityLogDataClass>(GuildBattleModes.RequestGuildBattleActivityLog)),
        new(Api.CheckDoGuildBattle,                    Player, GuildBattleModes.CheckDoGuildBattle),
        new(Api.RequestSetGuildBattleEliteSquad,       Player, Text<RequestSetGuildBattleEliteSquad>(GuildBattleModes.RequestSetGuildBattleEliteSquad)),
        new(Api.RequestGuildCurrentBattleInfo,         Player, Record(GuildBattleModes.RequestGuildCurrentBattleInfo)),
        new(Api.RequestGuildAttendanceInfo,            Player, Record(GuildBattleModes.RequestGuildAttendanceInfo)),

        new(Api.VertifyBilling,                        Player, Record<RequestBillingClass, RequestBillingClass>(StoreModes.VertifyBilling)),
        new(Api.SetSendDailyPackage,                   Player, Record<RequestSetSendDailyPackage, SetSendDailyPackageInfo>(StoreModes.SetSendDailyPackage)),
        new(Api.AdLog,                                 Player, Ok),
        new(Api.RequestRestorePurchase,                Player, Record(StoreModes.RequestRestorePurchase)),
        new(Api.RequestBilling,                        Player, Record<RequestBillingInfoClass, BillingInfoClass>(StoreModes.RequestBilling)),
        new(Api.RequestNeedToUpdatePriceData,          Player, Record(_ => new NeedToUpdatePriceDataResult { prices = [] })),
        new(Api.RequestUpdatePriceData,                Player, Ok),
        new(Api.RequestSaleData,                       Player, Record(_ => new SaleProductDataClass { saleProductList = [] })),
        new(Api.GetRandomADLastDate,                   Player, Record(DailyModes.GetADLastRequestDate)),
        new(Api.UpdateADLastRequestDate,               Player, Record(DailyModes.UpdateADLastRequestDate)),
        new(Api.GetADLastRequestDate,                  Player, Record(DailyModes.GetADLastRequestDate)),

        new(Api.DeleteMail,                            Player, Ok),    // the save that contains the mails has told it already
        new(Api.GetEventList,                          Player, Record(CommunityModes.GetEventList)),
        new(Api.SetGetAttendanceReward,                Player, DailyModes.SetGetAttendanceReward),
        new(Api.RequestChatList,                       Player, Record<RequestChatListClass, ChatListClass>(CommunityModes.RequestChatList)),
        new(Api.RequestLastGetGiftDate,                Player, Record(DailyModes.RequestLastGetGiftDate)),
        new(Api.RequestCheckCanGetGift,                Player, DailyModes.RequestCheckCanGetGift),
        new(Api.CheckAttendance,                       Player, Record(DailyModes.CheckAttendance)),
        new(Api.SendChatMessage,                       Player, Record<SendChatMessageInfoClass, SendChatMessageResultInfoClass>(CommunityModes.SendChatMessage)),
        new(Api.CheckPassableQuest,                    Player, Record(CommunityModes.CheckPassableQuest)),

        // Refused, because they would need a support team, a second device or a second server.
        new(Api.SendContact,                           Player, Refuse),
        new(Api.ChangeDevice,                          Player, Refuse),
        new(Api.ServerTransfer,                        Player, Refuse),
    }.ToDictionary(mode => mode.ApiType);

    /// <exception cref="FormatException">There is no such mode.</exception>
    public static Mode Find(Api apiType) => modes.GetValueOrDefault(apiType) ?? throw new FormatException($"There is no mode {(int)apiType}.");

    static string Ok(RequestContext context) => "OK";

    static string Refuse(RequestContext context) => throw new Refusal("This can't be done at home.");

    /// <summary>An answer that lets the game give the player something. It is kept until a save contains it.</summary>
    static Func<RequestContext, string> Claim(Func<RequestContext, string> answer) => context =>
    {
        context.IsClaim = true;
        return answer(context);
    };

    /// <summary>An answer in plain text to a request with a record.</summary>
    static Func<RequestContext, string> Text<TRequest>(Func<RequestContext, TRequest, string> answer) =>
        context => answer(context, context.ReadData<TRequest>());

    /// <summary>An answer with a packed record to a request without one.</summary>
    static Func<RequestContext, string> Record<TAnswer>(Func<RequestContext, TAnswer> answer) =>
        context => Json.Write(answer(context)).ToZip();

    /// <summary>An answer with a packed record to a request with a record.</summary>
    static Func<RequestContext, string> Record<TRequest, TAnswer>(Func<RequestContext, TRequest, TAnswer> answer) =>
        context => Json.Write(answer(context, context.ReadData<TRequest>())).ToZip();
}
