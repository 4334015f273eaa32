using static Vellicor.LocalServer.Asker;
using Api = Roveru77.eServerAPIType;

namespace Vellicor.LocalServer;

/// <summary>All kinds of requests that this server can answer, and the methods that do.</summary>
static class ModeTable
{
    static readonly Dictionary<Api, Mode> modes = new Mode[]
    {
        // mode                                        asker   answer
        new(Api.GetNewAppURL,                          Anyone, AnswerOk),
        new(Api.CheckConnect,                          Anyone, AnswerWithRecord<RequestCheckConnectClass, CheckConnectClass>(StartModes.CheckConnect)),
        new(Api.GetVersion,                            Anyone, AnswerWithRecord(_ => Global.CLIENT_VERSION)),
        new(Api.GetServerTime,                         Anyone, StartModes.GetServerTime),
        new(Api.LoadUserData,                          Anyone, Saves.Load),
        new(Api.SaveUserData,                          Player, Saves.Store),
        new(Api.SendEventInfo,                         Player, AnswerWithText<RequestSendEventInfo>(Feat.RememberEvent)),
        new(Api.GetAccountList,                        Player, AnswerWithRecord(_ => new AccountListClass { accountList = [] })),
        new(Api.RequestCoupon,                         Player, AnswerWithRecord<RequestCouponClass, CouponResultClass>(DailyModes.RequestCoupon)),
        new(Api.GetServerAccountList,                  Anyone, AnswerWithRecord(StartModes.GetServerAccountList)),
        new(Api.JustCheckConnect,                      Player, AnswerOk),
        new(Api.RequestSendError,                      Anyone, AnswerOk),
        new(Api.SendGameLog,                           Anyone, AnswerOk),
        new(Api.DeleteAccount,                         Player, StartModes.DeleteAccount),

        new(Api.SearchPvP,                             Player, AnswerWithRecord<RequestSearchPvPClass, SearchPvPResultClass>(PvpModes.SearchPvP)),
        new(Api.SendPvPWin,                            Player, AnswerWithText<RequestSendPvPWinClass>(PvpModes.CountReportedWin)),
        new(Api.RankingList,                           Player, AnswerWithRecord<RequestRankingClass, RankingDataClass>(PvpModes.RankingList)),
        new(Api.GetUserInfo,                           Player, AnswerWithRecord<RequestUserInfoClass, SaveDataClass>(PvpModes.GetUserInfo)),
        new(Api.GetPvPInfo,                            Anyone, AnswerWithRecord(PvpModes.GetPvPInfo)),
        new(Api.GetMyPvPInfo,                          Player, AnswerWithRecord(PvpModes.GetMyPvPInfo)),
        new(Api.GetRefreshMyPvPInfo,                   Player, AnswerWithRecord(PvpModes.GetMyPvPInfo)),
        new(Api.BattleLogList,                         Player, AnswerWithRecord<RequestBattleLogClass, BattleLogDataClass>(PvpModes.BattleLogList)),
        new(Api.GetPvPRewardInfo,                      Anyone, AnswerWithRecord(_ => Rewards.GetMatchRewards())),
        new(Api.DoRespect,                             Player, AnswerWithText<RequestDoRespectClass>(PvpModes.PayRespect)),
        new(Api.GetRespectLog,                         Player, AnswerWithRecord(PvpModes.GetRespectLog)),
        new(Api.RequestSeasonBestUser,                 Player, AnswerWithRecord(PvpModes.GetSeasonLeader)),
        new(Api.RequestBasementDungeonEnemy,           Player, AnswerWithRecord<RequestBasementDungeonEnemy, SearchPvPResultClass>(PvpModes.FindOpponentInBasement)),
        new(Api.StageClearRankingList,                 Player, AnswerWithRecord<RequestRankingClass, RankingDataClass>(PvpModes.StageClearRankingList)),

        new(Api.RequestOtherStageUser,                 Player, AnswerWithRecord(StageMapModes.GetCitizensOnMap)),
        new(Api.RequestResetOtherStageUser,            Player, AnswerWithRecord(StageMapModes.ReplaceCitizensOnMap)),
        new(Api.RequestOtherStageUserUpdate,           Player, AnswerWithRecord(StageMapModes.GetStagesOfCitizensOnMap)),
        new(Api.RequestOtherStageUserClearStageUpdate, Player, AnswerWithText<RequestArmyUserClearedStageDataClass>(StageMapModes.StoreClearedStages)),
        new(Api.RequestStageProgress,                  Player, AnswerWithRecord(PvpModes.GetSeasonLeader)),
        new(Api.RequestWorldMapBattleFriendList,       Player, AnswerWithRecord<RequestWorldMapBattleFriendListClass, WorldMapBattleFriendListClass>(StageMapModes.GetTeamsOfFriends)),

        new(Api.GetIslandInfo,                         Player, AnswerWithRecord(IslandModes.GetIslandInfo)),
        new(Api.GetIslandDetailInfo,                   Player, AnswerWithRecord<RequestIslandInfo, IslandDetailInfoClass>(IslandModes.GetIslandDetailInfo)),
        new(Api.CheckIslandCanFightWithMonster,        Player, AnswerWithRecord<RequestIslandInfo, IslandRequestedBattleInfoClass>(IslandModes.StartBattleAgainstMonsters)),
        new(Api.DoIslandParticipant,                   Player, AnswerWithRecord(IslandModes.JoinOrLeaveSeason)),
        new(Api.RequestIslandDomination,               Player, AnswerWithRecord<RequestIslandInfo, IslandDominationResultClass>(IslandModes.OccupyFreePlace)),
        new(Api.RequestIslandCanFightWithPlayer,       Player, AnswerWithRecord<RequestIslandCanFightWithPlayer, IslandRequestedBattleVsPlayerClass>(IslandModes.StartBattleAgainstHolder)),
        new(Api.SendIslandBattleWin,                   Player, AnswerWithRecord<SendIslandBattleWin, IslandDominationResultClass>(IslandModes.OccupyPlaceOfDefeatedHolder)),
        new(Api.IncreaseIslandTicket,                  Player, AnswerAsClaim(AnswerWithText<RequestIncreaseIslandTicket>(IslandModes.AddTickets))),
        new(Api.IslandBattleLogList,                   Player, AnswerWithRecord(IslandModes.GetAttackLog)),

        new(Api.GuildRankingList,                      Player, AnswerWithRecord<RequestGuildRankingClass, GuildRankingDataClass>(GuildModes.GuildRankingList)),
        new(Api.RequestGuildList,                      Player, AnswerWithRecord<RequestGuildListClass, GuildListDataClass>(GuildModes.RequestGuildList)),
        new(Api.CreateGuild,                           Player, AnswerAsClaim(AnswerWithText<RequestCreateGuildClass>(GuildModes.CreateGuild))),
        new(Api.ChangeGuild,                           Player, AnswerWithText<RequestChangeGuildClass>(GuildModes.ChangeGuild)),
        new(Api.RequestGuildJoin,                      Player, AnswerWithRecord<RequestGuildJoinClass, RequestGuildJoinResultClass>(GuildModes.RequestGuildJoin)),
        new(Api.RequestGuildRequestJoinDecision,       Player, AnswerWithRecord<RequestGuildRequestJoinDecisionClass, RequestGuildRequestJoinDecisionResultClass>(GuildModes.RequestGuildRequestJoinDecision)),
        new(Api.RequestGuildChatList,                  Player, AnswerWithRecord<RequestGuildChatListClass, ChatListClass>(GuildModes.RequestGuildChatList)),
        new(Api.RequestGuildChatSend,                  Player, AnswerWithText<RequestGuildChatSendClass>(GuildModes.RequestGuildChatSend)),
        new(Api.RequestGuildInfo,                      Player, AnswerWithRecord(GuildModes.RequestGuildInfo)),
        new(Api.RequestLeaveGuild,                     Player, AnswerWithText<RequestLeaveGuild>(GuildModes.RequestLeaveGuild)),
        new(Api.RequestSetGuildMaster,                 Player, AnswerWithText<RequestSetGuildMaster>(GuildModes.RequestSetGuildMaster)),
        new(Api.RequestGuildRequestJoinList,           Player, AnswerWithRecord(GuildModes.RequestGuildRequestJoinList)),
        new(Api.RequestGuildExperienceLog,             Player, AnswerWithRecord(GuildModes.RequestGuildExperienceLog)),
        new(Api.RequestChangeRepresentationHero,       Player, AnswerWithText<RequestChangeRepresentationHeroClass>(GuildModes.RequestChangeRepresentationHero)),
        new(Api.RequestGuildResearchInfo,              Player, AnswerWithRecord(GuildResearchModes.RequestGuildResearchInfo)),
        new(Api.RequestGuildResearchLevelUp,           Player, AnswerWithRecord<RequestGuildResearchLevelUpClass, GuildResearchLevelUpResultClass>(GuildResearchModes.RequestGuildResearchLevelUp)),
        new(Api.RequestGuildResearchAbort,             Player, GuildResearchModes.RequestGuildResearchAbort),
        new(Api.RequestGuildDetailInfo,                Player, AnswerWithRecord<RequestGuildDetailInfoClass, GuildDetailInfoClass>(GuildModes.RequestGuildDetailInfo)),
        new(Api.SendGuildGift,                         Player, AnswerAsClaim(AnswerWithText<RequestSendGuildGiftClass>(GuildModes.SendGuildGift))),

        new(Api.SearchGuildBattle,                     Player, AnswerWithRecord<RequestSearchGuildBattleClass, SearchGuildBattleResultClass>(GuildBattleModes.SearchGuildBattle)),
        new(Api.SendGuildBattleWin,                    Player, AnswerWithText<RequestSendGuildBattleWinClass>(GuildBattleModes.CountReportedWin)),
        new(Api.GetGuildBattleInfo,                    Anyone, AnswerWithRecord(GuildBattleModes.GetGuildBattleInfo)),
        new(Api.GuildBattleLogList,                    Player, AnswerWithRecord<RequestGuildBattleLogClass, GuildBattleLogDataClass>(GuildBattleModes.GuildBattleLogList)),
        new(Api.GetGuildBattleRewardInfo,              Anyone, AnswerWithRecord(_ => Rewards.GetGuildBattleRewards())),
        new(Api.RequestGuildArmy,                      Player, AnswerWithRecord(GuildBattleModes.GetTeamsOfMembers)),
        new(Api.SaveGuildDefaultBattlePosition,        Player, AnswerWithText<GuildArmyPositionInfoClass>(GuildBattleModes.SaveDefenceFormation)),
        new(Api.SaveGuildBattlePosition,               Player, AnswerWithText<GuildArmyPositionInfoClass>(GuildBattleModes.SaveAttackFormation)),
        new(Api.ConsumeGuildBattleTicket,              Player, GuildBattleModes.PayAndStartBattle),
        new(Api.RequestGuildMemberFormation,           Player, AnswerWithRecord<RequestGuildMemberFormationInfoClass, GuildMemberFormationInfoClass>(GuildBattleModes.RequestGuildMemberFormation)),
        new(Api.RequestGuildBattleActivityLog,         Player, AnswerWithRecord<RequestGuildBattleActivityLogClass, GuildBattleActivityLogDataClass>(GuildBattleModes.RequestGuildBattleActivityLog)),
        new(Api.CheckDoGuildBattle,                    Player, GuildBattleModes.ConfirmTicketIsLeft),
        new(Api.RequestSetGuildBattleEliteSquad,       Player, AnswerWithText<RequestSetGuildBattleEliteSquad>(GuildBattleModes.SetEliteSquad)),
        new(Api.RequestGuildCurrentBattleInfo,         Player, AnswerWithRecord(GuildBattleModes.GetResultsAndRanks)),
        new(Api.RequestGuildAttendanceInfo,            Player, AnswerWithRecord(GuildBattleModes.RequestGuildAttendanceInfo)),

        new(Api.VertifyBilling,                        Player, AnswerWithRecord<RequestBillingClass, RequestBillingClass>(StoreModes.ConfirmPurchase)),
        new(Api.SetSendDailyPackage,                   Player, AnswerWithRecord<RequestSetSendDailyPackage, SetSendDailyPackageInfo>(StoreModes.SetSendDailyPackage)),
        new(Api.AdLog,                                 Player, AnswerOk),
        new(Api.RequestRestorePurchase,                Player, AnswerWithRecord(StoreModes.GetPurchasesWithoutSavedGoods)),
        new(Api.RequestBilling,                        Player, AnswerWithRecord<RequestBillingInfoClass, BillingInfoClass>(StoreModes.StartPurchase)),
        new(Api.RequestNeedToUpdatePriceData,          Player, AnswerWithRecord(_ => new NeedToUpdatePriceDataResult { prices = [] })),
        new(Api.RequestUpdatePriceData,                Player, AnswerOk),
        new(Api.RequestSaleData,                       Player, AnswerWithRecord(_ => new SaleProductDataClass { saleProductList = [] })),
        new(Api.GetRandomADLastDate,                   Player, AnswerWithRecord(DailyModes.GetADLastRequestDate)),
        new(Api.UpdateADLastRequestDate,               Player, AnswerWithRecord(DailyModes.UpdateADLastRequestDate)),
        new(Api.GetADLastRequestDate,                  Player, AnswerWithRecord(DailyModes.GetADLastRequestDate)),

        new(Api.DeleteMail,                            Player, AnswerOk),    // the save that contains the mails has told it already
        new(Api.GetEventList,                          Player, AnswerWithRecord(CommunityModes.GetEventList)),
        new(Api.SetGetAttendanceReward,                Player, DailyModes.ClaimAttendanceReward),
        new(Api.RequestChatList,                       Player, AnswerWithRecord<RequestChatListClass, ChatListClass>(CommunityModes.RequestChatList)),
        new(Api.RequestLastGetGiftDate,                Player, AnswerWithRecord(DailyModes.GetGiftDates)),
        new(Api.RequestCheckCanGetGift,                Player, DailyModes.ClaimGift),
        new(Api.CheckAttendance,                       Player, AnswerWithRecord(DailyModes.CheckAttendance)),
        new(Api.SendChatMessage,                       Player, AnswerWithRecord<SendChatMessageInfoClass, SendChatMessageResultInfoClass>(CommunityModes.SendChatMessage)),
        new(Api.CheckPassableQuest,                    Player, AnswerWithRecord(CommunityModes.CheckPassableQuest)),

        // Refused, because they would need a support team, a second device or a second server.
        new(Api.SendContact,                           Player, Refuse),
        new(Api.ChangeDevice,                          Player, Refuse),
        new(Api.ServerTransfer,                        Player, Refuse),
    }.ToDictionary(mode => mode.ApiType);

    /// <exception cref="FormatException">There is no such mode.</exception>
    public static Mode Find(Api apiType) => modes.GetValueOrDefault(apiType) ?? throw new FormatException($"There is no mode {(int)apiType}.");

    static string AnswerOk(RequestContext context) => "OK";

    static string Refuse(RequestContext context) => throw new Refusal("This can't be done at home.");

    /// <summary>An answer that lets the game give the player something. It is kept until a save contains it.</summary>
    static Func<RequestContext, string> AnswerAsClaim(Func<RequestContext, string> answer) => context =>
    {
        context.IsClaim = true;
        return answer(context);
    };

    /// <summary>Creates the answer to a request that contains data, which are a packed JSON record. The answer is plain text.</summary>
    static Func<RequestContext, string> AnswerWithText<TRequest>(Func<RequestContext, TRequest, string> answer) =>
        context => answer(context, context.ReadData<TRequest>());

    /// <summary>Creates the answer to a request without data. The answer is a packed JSON record.</summary>
    static Func<RequestContext, string> AnswerWithRecord<TAnswer>(Func<RequestContext, TAnswer> answer) =>
        context => Json.Write(answer(context)).ToZip();

    /// <summary>Creates the answer to a request that contains data. Both the data and the answer are packed JSON records.</summary>
    static Func<RequestContext, string> AnswerWithRecord<TRequest, TAnswer>(Func<RequestContext, TRequest, TAnswer> answer) =>
        context => Json.Write(answer(context, context.ReadData<TRequest>())).ToZip();
}
