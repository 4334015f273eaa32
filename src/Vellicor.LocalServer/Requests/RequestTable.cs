using static Vellicor.LocalServer.Sender;
using Api = Roveru77.eServerAPIType;

namespace Vellicor.LocalServer;

/// <summary>All kinds of requests that this server can answer, and the methods that do.</summary>
static class RequestTable
{
    static readonly Dictionary<Api, RequestKind> requestKinds = new RequestKind[]
    {
        // The request,                                who may send it, and how it is answered
        new(Api.GetNewAppURL,                          Anyone, AnswerOk),
        new(Api.CheckConnect,                          Anyone, AnswerWithRecord<RequestCheckConnectClass, CheckConnectClass>(StartRequests.CheckConnect)),
        new(Api.GetVersion,                            Anyone, AnswerWithRecord(_ => Global.CLIENT_VERSION)),
        new(Api.GetServerTime,                         Anyone, StartRequests.GetServerTime),
        new(Api.LoadUserData,                          Anyone, Saves.Load),
        new(Api.SaveUserData,                          Player, Saves.Store),
        new(Api.SendEventInfo,                         Player, AnswerWithText<RequestSendEventInfo>(Feat.RememberEvent)),
        new(Api.GetAccountList,                        Player, AnswerWithRecord(_ => new AccountListClass { accountList = [] })),
        new(Api.RequestCoupon,                         Player, AnswerWithRecord<RequestCouponClass, CouponResultClass>(DailyRequests.RedeemCoupon)),
        new(Api.GetServerAccountList,                  Anyone, AnswerWithRecord(StartRequests.GetServerAccountList)),
        new(Api.JustCheckConnect,                      Player, AnswerOk),
        new(Api.RequestSendError,                      Anyone, AnswerOk),
        new(Api.SendGameLog,                           Anyone, AnswerOk),
        new(Api.DeleteAccount,                         Player, StartRequests.DeleteAccount),

        new(Api.SearchPvP,                             Player, AnswerWithRecord<RequestSearchPvPClass, SearchPvPResultClass>(PvpRequests.FindOpponent)),
        new(Api.SendPvPWin,                            Player, AnswerWithText<RequestSendPvPWinClass>(PvpRequests.CountReportedWin)),
        new(Api.RankingList,                           Player, AnswerWithRecord<RequestRankingClass, RankingDataClass>(PvpRequests.GetRankingPage)),
        new(Api.GetUserInfo,                           Player, AnswerWithRecord<RequestUserInfoClass, SaveDataClass>(PvpRequests.GetUserInfo)),
        new(Api.GetPvPInfo,                            Anyone, AnswerWithRecord(PvpRequests.GetSeasons)),
        new(Api.GetMyPvPInfo,                          Player, AnswerWithRecord(PvpRequests.UpdateAndGetResults)),
        new(Api.GetRefreshMyPvPInfo,                   Player, AnswerWithRecord(PvpRequests.UpdateAndGetResults)),
        new(Api.BattleLogList,                         Player, AnswerWithRecord<RequestBattleLogClass, BattleLogDataClass>(PvpRequests.GetBattleLog)),
        new(Api.GetPvPRewardInfo,                      Anyone, AnswerWithRecord(_ => Rewards.GetMatchRewards())),
        new(Api.DoRespect,                             Player, AnswerWithText<RequestDoRespectClass>(PvpRequests.PayRespect)),
        new(Api.GetRespectLog,                         Player, AnswerWithRecord(PvpRequests.GetRespectLog)),
        new(Api.RequestSeasonBestUser,                 Player, AnswerWithRecord(PvpRequests.GetSeasonLeader)),
        new(Api.RequestBasementDungeonEnemy,           Player, AnswerWithRecord<RequestBasementDungeonEnemy, SearchPvPResultClass>(PvpRequests.FindOpponentInBasement)),
        new(Api.StageClearRankingList,                 Player, AnswerWithRecord<RequestRankingClass, RankingDataClass>(PvpRequests.GetStageRankingPage)),

        new(Api.RequestOtherStageUser,                 Player, AnswerWithRecord(StageMapRequests.GetCitizensOnMap)),
        new(Api.RequestResetOtherStageUser,            Player, AnswerWithRecord(StageMapRequests.ReplaceCitizensOnMap)),
        new(Api.RequestOtherStageUserUpdate,           Player, AnswerWithRecord(StageMapRequests.GetStagesOfCitizensOnMap)),
        new(Api.RequestOtherStageUserClearStageUpdate, Player, AnswerWithText<RequestArmyUserClearedStageDataClass>(StageMapRequests.StoreClearedStages)),
        new(Api.RequestStageProgress,                  Player, AnswerWithRecord(PvpRequests.GetSeasonLeader)),
        new(Api.RequestWorldMapBattleFriendList,       Player, AnswerWithRecord<RequestWorldMapBattleFriendListClass, WorldMapBattleFriendListClass>(StageMapRequests.GetSavesOfCompanions)),

        new(Api.GetIslandInfo,                         Player, AnswerWithRecord(IslandRequests.GetIslandInfo)),
        new(Api.GetIslandDetailInfo,                   Player, AnswerWithRecord<RequestIslandInfo, IslandDetailInfoClass>(IslandRequests.GetIslandDetailInfo)),
        new(Api.CheckIslandCanFightWithMonster,        Player, AnswerWithRecord<RequestIslandInfo, IslandRequestedBattleInfoClass>(IslandRequests.StartBattleAgainstMonsters)),
        new(Api.DoIslandParticipant,                   Player, AnswerWithRecord(IslandRequests.JoinOrLeaveSeason)),
        new(Api.RequestIslandDomination,               Player, AnswerWithRecord<RequestIslandInfo, IslandDominationResultClass>(IslandRequests.OccupyFreePlace)),
        new(Api.RequestIslandCanFightWithPlayer,       Player, AnswerWithRecord<RequestIslandCanFightWithPlayer, IslandRequestedBattleVsPlayerClass>(IslandRequests.StartBattleAgainstHolder)),
        new(Api.SendIslandBattleWin,                   Player, AnswerWithRecord<SendIslandBattleWin, IslandDominationResultClass>(IslandRequests.OccupyPlaceOfDefeatedHolder)),
        new(Api.IncreaseIslandTicket,                  Player, AnswerWithText<RequestIncreaseIslandTicket>(IslandRequests.AddTickets)),
        new(Api.IslandBattleLogList,                   Player, AnswerWithRecord(IslandRequests.GetAttackLog)),

        new(Api.GuildRankingList,                      Player, AnswerWithRecord<RequestGuildRankingClass, GuildRankingDataClass>(GuildRequests.GetRankingPage)),
        new(Api.RequestGuildList,                      Player, AnswerWithRecord<RequestGuildListClass, GuildListDataClass>(GuildRequests.SearchGuilds)),
        new(Api.CreateGuild,                           Player, AnswerWithText<RequestCreateGuildClass>(GuildRequests.CreateGuild)),
        new(Api.ChangeGuild,                           Player, AnswerWithText<RequestChangeGuildClass>(GuildRequests.ChangeGuild)),
        new(Api.RequestGuildJoin,                      Player, AnswerWithRecord<RequestGuildJoinClass, RequestGuildJoinResultClass>(GuildRequests.JoinOrApply)),
        new(Api.RequestGuildRequestJoinDecision,       Player, AnswerWithRecord<RequestGuildRequestJoinDecisionClass, RequestGuildRequestJoinDecisionResultClass>(GuildRequests.AcceptOrRejectApplicant)),
        new(Api.RequestGuildChatList,                  Player, AnswerWithRecord<RequestGuildChatListClass, ChatListClass>(GuildRequests.GetChatLines)),
        new(Api.RequestGuildChatSend,                  Player, AnswerWithText<RequestGuildChatSendClass>(GuildRequests.AddChatMessage)),
        new(Api.RequestGuildInfo,                      Player, AnswerWithRecord(GuildRequests.GetOwnGuild)),
        new(Api.RequestLeaveGuild,                     Player, AnswerWithText<RequestLeaveGuild>(GuildRequests.LeaveGuildOrExpelMember)),
        new(Api.RequestSetGuildMaster,                 Player, AnswerWithText<RequestSetGuildMaster>(GuildRequests.SetMaster)),
        new(Api.RequestGuildRequestJoinList,           Player, AnswerWithRecord(GuildRequests.GetApplicants)),
        new(Api.RequestGuildExperienceLog,             Player, AnswerWithRecord(GuildRequests.GetExperienceLog)),
        new(Api.RequestChangeRepresentationHero,       Player, AnswerWithText<RequestChangeRepresentationHeroClass>(GuildRequests.SetRepresentativeHero)),
        new(Api.RequestGuildResearchInfo,              Player, AnswerWithRecord(GuildResearchRequests.GetResearch)),
        new(Api.RequestGuildResearchLevelUp,           Player, AnswerWithRecord<RequestGuildResearchLevelUpClass, GuildResearchLevelUpResultClass>(GuildResearchRequests.RaiseLevelOrStartResearch)),
        new(Api.RequestGuildResearchAbort,             Player, GuildResearchRequests.AbortResearch),
        new(Api.RequestGuildDetailInfo,                Player, AnswerWithRecord<RequestGuildDetailInfoClass, GuildDetailInfoClass>(GuildRequests.GetGuildDetails)),
        new(Api.SendGuildGift,                         Player, AnswerWithText<RequestSendGuildGiftClass>(GuildRequests.SendGifts)),

        new(Api.SearchGuildBattle,                     Player, AnswerWithRecord<RequestSearchGuildBattleClass, SearchGuildBattleResultClass>(GuildBattleRequests.FindOpponent)),
        new(Api.SendGuildBattleWin,                    Player, AnswerWithText<RequestSendGuildBattleWinClass>(GuildBattleRequests.CountReportedWin)),
        new(Api.GetGuildBattleInfo,                    Anyone, AnswerWithRecord(GuildBattleRequests.GetSeasons)),
        new(Api.GuildBattleLogList,                    Player, AnswerWithRecord<RequestGuildBattleLogClass, GuildBattleLogDataClass>(GuildBattleRequests.GetBattleLog)),
        new(Api.GetGuildBattleRewardInfo,              Anyone, AnswerWithRecord(_ => Rewards.GetGuildBattleRewards())),
        new(Api.RequestGuildArmy,                      Player, AnswerWithRecord(GuildBattleRequests.GetTeamsOfMembers)),
        new(Api.SaveGuildDefaultBattlePosition,        Player, AnswerWithText<GuildArmyPositionInfoClass>(GuildBattleRequests.SaveDefenceFormation)),
        new(Api.SaveGuildBattlePosition,               Player, AnswerWithText<GuildArmyPositionInfoClass>(GuildBattleRequests.SaveAttackFormation)),
        new(Api.ConsumeGuildBattleTicket,              Player, GuildBattleRequests.PayAndStartBattle),
        new(Api.RequestGuildMemberFormation,           Player, AnswerWithRecord<RequestGuildMemberFormationInfoClass, GuildMemberFormationInfoClass>(GuildBattleRequests.GetFormationOfMember)),
        new(Api.RequestGuildBattleActivityLog,         Player, AnswerWithRecord<RequestGuildBattleActivityLogClass, GuildBattleActivityLogDataClass>(GuildBattleRequests.GetTicketsOfMembers)),
        new(Api.CheckDoGuildBattle,                    Player, GuildBattleRequests.ConfirmTicketIsLeft),
        new(Api.RequestSetGuildBattleEliteSquad,       Player, AnswerWithText<RequestSetGuildBattleEliteSquad>(GuildBattleRequests.SetEliteSquad)),
        new(Api.RequestGuildCurrentBattleInfo,         Player, AnswerWithRecord(GuildBattleRequests.UpdateAndGetResults)),
        new(Api.RequestGuildAttendanceInfo,            Player, AnswerWithRecord(GuildBattleRequests.GetAttendance)),

        new(Api.VertifyBilling,                        Player, AnswerWithRecord<RequestBillingClass, RequestBillingClass>(StoreRequests.ConfirmPurchase)),
        new(Api.SetSendDailyPackage,                   Player, AnswerWithRecord<RequestSetSendDailyPackage, SetSendDailyPackageInfo>(StoreRequests.SetSendDailyPackage)),
        new(Api.AdLog,                                 Player, AnswerOk),
        new(Api.RequestRestorePurchase,                Player, AnswerWithRecord(StoreRequests.GetPurchasesWithoutSavedGoods)),
        new(Api.RequestBilling,                        Player, AnswerWithRecord<RequestBillingInfoClass, BillingInfoClass>(StoreRequests.StartPurchase)),
        new(Api.RequestNeedToUpdatePriceData,          Player, AnswerWithRecord(_ => new NeedToUpdatePriceDataResult { prices = [] })),
        new(Api.RequestUpdatePriceData,                Player, AnswerOk),
        new(Api.RequestSaleData,                       Player, AnswerWithRecord(_ => new SaleProductDataClass { saleProductList = [] })),
        new(Api.GetRandomADLastDate,                   Player, AnswerWithRecord(DailyRequests.GetTimeOfLastVideo)),
        new(Api.UpdateADLastRequestDate,               Player, AnswerWithRecord(DailyRequests.ClaimVideoReward)),
        new(Api.GetADLastRequestDate,                  Player, AnswerWithRecord(DailyRequests.GetTimeOfLastVideo)),

        new(Api.DeleteMail,                            Player, AnswerOk),    // the save that contains the mails has told it already
        new(Api.GetEventList,                          Player, AnswerWithRecord(CommunityRequests.GetEventList)),
        new(Api.SetGetAttendanceReward,                Player, DailyRequests.ClaimAttendanceReward),
        new(Api.RequestChatList,                       Player, AnswerWithRecord<RequestChatListClass, ChatListClass>(CommunityRequests.GetChatLines)),
        new(Api.RequestLastGetGiftDate,                Player, AnswerWithRecord(DailyRequests.GetGiftDates)),
        new(Api.RequestCheckCanGetGift,                Player, DailyRequests.ClaimGift),
        new(Api.CheckAttendance,                       Player, AnswerWithRecord(DailyRequests.CheckAttendance)),
        new(Api.SendChatMessage,                       Player, AnswerWithRecord<SendChatMessageInfoClass, SendChatMessageResultInfoClass>(CommunityRequests.AddChatMessage)),
        new(Api.CheckPassableQuest,                    Player, AnswerWithRecord(CommunityRequests.CheckCanSkipMissions)),

        // Requests that are always refused, because they would need a support team, a second device or a second server.
        new(Api.SendContact,                           Player, Refuse),
        new(Api.ChangeDevice,                          Player, Refuse),
        new(Api.ServerTransfer,                        Player, Refuse),
    }.ToDictionary(kind => kind.ApiType);

    /// <exception cref="FormatException">There is no such kind of request.</exception>
    public static RequestKind Find(Api apiType) => requestKinds.GetValueOrDefault(apiType) ?? throw new FormatException($"There is no request {(int)apiType}.");

    static string AnswerOk(RequestContext context) => "OK";

    static string Refuse(RequestContext context) => throw new Refusal("This can't be done at home.");

    /// <summary>Creates a function that reads the data of a request, a packed JSON record, and answers with plain text.</summary>
    static Func<RequestContext, string> AnswerWithText<TRequest>(Func<RequestContext, TRequest, string> answer) =>
        context => answer(context, context.ReadData<TRequest>());

    /// <summary>Creates the answer to a request without data. The answer is a packed JSON record.</summary>
    static Func<RequestContext, string> AnswerWithRecord<TAnswer>(Func<RequestContext, TAnswer> answer) =>
        context => Json.Write(answer(context)).ToZip();

    /// <summary>Creates the answer to a request that contains data. Both the data and the answer are packed JSON records.</summary>
    static Func<RequestContext, string> AnswerWithRecord<TRequest, TAnswer>(Func<RequestContext, TRequest, TAnswer> answer) =>
        context => Json.Write(answer(context, context.ReadData<TRequest>())).ToZip();
}
