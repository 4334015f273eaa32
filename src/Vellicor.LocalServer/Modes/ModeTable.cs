using static Vellicor.LocalServer.Sender;
using Api = Roveru77.eServerAPIType;

namespace Vellicor.LocalServer;

/// <summary>All kinds of requests that this server can answer, and the methods that do.</summary>
static class ModeTable
{
    static readonly Dictionary<Api, Mode> modes = new Mode[]
    {
        // mode                                        sender  answer
        new(Api.GetNewAppURL,                          Anyone, AnswerOk),
        new(Api.CheckConnect,                          Anyone, AnswerWithRecord<RequestCheckConnectClass, CheckConnectClass>(StartModes.CheckConnect)),
        new(Api.GetVersion,                            Anyone, AnswerWithRecord(_ => Global.CLIENT_VERSION)),
        new(Api.GetServerTime,                         Anyone, StartModes.GetServerTime),
        new(Api.LoadUserData,                          Anyone, Saves.Load),
        new(Api.SaveUserData,                          Player, Saves.Store),
        new(Api.SendEventInfo,                         Player, AnswerWithText<RequestSendEventInfo>(Feat.RememberEvent)),
        new(Api.GetAccountList,                        Player, AnswerWithRecord(_ => new AccountListClass { accountList = [] })),
        new(Api.RequestCoupon,                         Player, AnswerWithRecord<RequestCouponClass, CouponResultClass>(DailyModes.RedeemCoupon)),
        new(Api.GetServerAccountList,                  Anyone, AnswerWithRecord(StartModes.GetServerAccountList)),
        new(Api.JustCheckConnect,                      Player, AnswerOk),
        new(Api.RequestSendError,                      Anyone, AnswerOk),
        new(Api.SendGameLog,                           Anyone, AnswerOk),
        new(Api.DeleteAccount,                         Player, StartModes.DeleteAccount),

        new(Api.SearchPvP,                             Player, AnswerWithRecord<RequestSearchPvPClass, SearchPvPResultClass>(PvpModes.FindOpponent)),
        new(Api.SendPvPWin,                            Player, AnswerWithText<RequestSendPvPWinClass>(PvpModes.CountReportedWin)),
        new(Api.RankingList,                           Player, AnswerWithRecord<RequestRankingClass, RankingDataClass>(PvpModes.GetRankingPage)),
        new(Api.GetUserInfo,                           Player, AnswerWithRecord<RequestUserInfoClass, SaveDataClass>(PvpModes.GetUserInfo)),
        new(Api.GetPvPInfo,                            Anyone, AnswerWithRecord(PvpModes.GetSeasons)),
        new(Api.GetMyPvPInfo,                          Player, AnswerWithRecord(PvpModes.GetResultsAndRanks)),
        new(Api.GetRefreshMyPvPInfo,                   Player, AnswerWithRecord(PvpModes.GetResultsAndRanks)),
        new(Api.BattleLogList,                         Player, AnswerWithRecord<RequestBattleLogClass, BattleLogDataClass>(PvpModes.GetBattleLog)),
        new(Api.GetPvPRewardInfo,                      Anyone, AnswerWithRecord(_ => Rewards.GetMatchRewards())),
        new(Api.DoRespect,                             Player, AnswerWithText<RequestDoRespectClass>(PvpModes.PayRespect)),
        new(Api.GetRespectLog,                         Player, AnswerWithRecord(PvpModes.GetRespectLog)),
        new(Api.RequestSeasonBestUser,                 Player, AnswerWithRecord(PvpModes.GetSeasonLeader)),
        new(Api.RequestBasementDungeonEnemy,           Player, AnswerWithRecord<RequestBasementDungeonEnemy, SearchPvPResultClass>(PvpModes.FindOpponentInBasement)),
        new(Api.StageClearRankingList,                 Player, AnswerWithRecord<RequestRankingClass, RankingDataClass>(PvpModes.GetStageRankingPage)),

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

        new(Api.GuildRankingList,                      Player, AnswerWithRecord<RequestGuildRankingClass, GuildRankingDataClass>(GuildModes.GetRankingPage)),
        new(Api.RequestGuildList,                      Player, AnswerWithRecord<RequestGuildListClass, GuildListDataClass>(GuildModes.SearchGuilds)),
        new(Api.CreateGuild,                           Player, AnswerAsClaim(AnswerWithText<RequestCreateGuildClass>(GuildModes.CreateGuild))),
        new(Api.ChangeGuild,                           Player, AnswerWithText<RequestChangeGuildClass>(GuildModes.ChangeGuild)),
        new(Api.RequestGuildJoin,                      Player, AnswerWithRecord<RequestGuildJoinClass, RequestGuildJoinResultClass>(GuildModes.JoinOrApply)),
        new(Api.RequestGuildRequestJoinDecision,       Player, AnswerWithRecord<RequestGuildRequestJoinDecisionClass, RequestGuildRequestJoinDecisionResultClass>(GuildModes.AcceptOrRejectApplicant)),
        new(Api.RequestGuildChatList,                  Player, AnswerWithRecord<RequestGuildChatListClass, ChatListClass>(GuildModes.GetChatLines)),
        new(Api.RequestGuildChatSend,                  Player, AnswerWithText<RequestGuildChatSendClass>(GuildModes.AddChatMessage)),
        new(Api.RequestGuildInfo,                      Player, AnswerWithRecord(GuildModes.GetOwnGuild)),
        new(Api.RequestLeaveGuild,                     Player, AnswerWithText<RequestLeaveGuild>(GuildModes.LeaveGuildOrExpelMember)),
        new(Api.RequestSetGuildMaster,                 Player, AnswerWithText<RequestSetGuildMaster>(GuildModes.SetMaster)),
        new(Api.RequestGuildRequestJoinList,           Player, AnswerWithRecord(GuildModes.GetApplicants)),
        new(Api.RequestGuildExperienceLog,             Player, AnswerWithRecord(GuildModes.GetExperienceLog)),
        new(Api.RequestChangeRepresentationHero,       Player, AnswerWithText<RequestChangeRepresentationHeroClass>(GuildModes.SetRepresentativeHero)),
        new(Api.RequestGuildResearchInfo,              Player, AnswerWithRecord(GuildResearchModes.GetResearch)),
        new(Api.RequestGuildResearchLevelUp,           Player, AnswerWithRecord<RequestGuildResearchLevelUpClass, GuildResearchLevelUpResultClass>(GuildResearchModes.RaiseLevelOrStartResearch)),
        new(Api.RequestGuildResearchAbort,             Player, GuildResearchModes.AbortResearch),
        new(Api.RequestGuildDetailInfo,                Player, AnswerWithRecord<RequestGuildDetailInfoClass, GuildDetailInfoClass>(GuildModes.GetGuildDetails)),
        new(Api.SendGuildGift,                         Player, AnswerAsClaim(AnswerWithText<RequestSendGuildGiftClass>(GuildModes.SendGifts))),

        new(Api.SearchGuildBattle,                     Player, AnswerWithRecord<RequestSearchGuildBattleClass, SearchGuildBattleResultClass>(GuildBattleModes.FindOpponent)),
        new(Api.SendGuildBattleWin,                    Player, AnswerWithText<RequestSendGuildBattleWinClass>(GuildBattleModes.CountReportedWin)),
        new(Api.GetGuildBattleInfo,                    Anyone, AnswerWithRecord(GuildBattleModes.GetSeasons)),
        new(Api.GuildBattleLogList,                    Player, AnswerWithRecord<RequestGuildBattleLogClass, GuildBattleLogDataClass>(GuildBattleModes.GetBattleLog)),
        new(Api.GetGuildBattleRewardInfo,              Anyone, AnswerWithRecord(_ => Rewards.GetGuildBattleRewards())),
        new(Api.RequestGuildArmy,                      Player, AnswerWithRecord(GuildBattleModes.GetTeamsOfMembers)),
        new(Api.SaveGuildDefaultBattlePosition,        Player, AnswerWithText<GuildArmyPositionInfoClass>(GuildBattleModes.SaveDefenceFormation)),
        new(Api.SaveGuildBattlePosition,               Player, AnswerWithText<GuildArmyPositionInfoClass>(GuildBattleModes.SaveAttackFormation)),
        new(Api.ConsumeGuildBattleTicket,              Player, GuildBattleModes.PayAndStartBattle),
        new(Api.RequestGuildMemberFormation,           Player, AnswerWithRecord<RequestGuildMemberFormationInfoClass, GuildMemberFormationInfoClass>(GuildBattleModes.GetFormationOfMember)),
        new(Api.RequestGuildBattleActivityLog,         Player, AnswerWithRecord<RequestGuildBattleActivityLogClass, GuildBattleActivityLogDataClass>(GuildBattleModes.GetTicketsOfMembers)),
        new(Api.CheckDoGuildBattle,                    Player, GuildBattleModes.ConfirmTicketIsLeft),
        new(Api.RequestSetGuildBattleEliteSquad,       Player, AnswerWithText<RequestSetGuildBattleEliteSquad>(GuildBattleModes.SetEliteSquad)),
        new(Api.RequestGuildCurrentBattleInfo,         Player, AnswerWithRecord(GuildBattleModes.GetResultsAndRanks)),
        new(Api.RequestGuildAttendanceInfo,            Player, AnswerWithRecord(GuildBattleModes.GetAttendance)),

        new(Api.VertifyBilling,                        Player, AnswerWithRecord<RequestBillingClass, RequestBillingClass>(StoreModes.ConfirmPurchase)),
        new(Api.SetSendDailyPackage,                   Player, AnswerWithRecord<RequestSetSendDailyPackage, SetSendDailyPackageInfo>(StoreModes.SetSendDailyPackage)),
        new(Api.AdLog,                                 Player, AnswerOk),
        new(Api.RequestRestorePurchase,                Player, AnswerWithRecord(StoreModes.GetPurchasesWithoutSavedGoods)),
        new(Api.RequestBilling,                        Player, AnswerWithRecord<RequestBillingInfoClass, BillingInfoClass>(StoreModes.StartPurchase)),
        new(Api.RequestNeedToUpdatePriceData,          Player, AnswerWithRecord(_ => new NeedToUpdatePriceDataResult { prices = [] })),
        new(Api.RequestUpdatePriceData,                Player, AnswerOk),
        new(Api.RequestSaleData,                       Player, AnswerWithRecord(_ => new SaleProductDataClass { saleProductList = [] })),
        new(Api.GetRandomADLastDate,                   Player, AnswerWithRecord(DailyModes.GetTimeOfLastVideo)),
        new(Api.UpdateADLastRequestDate,               Player, AnswerWithRecord(DailyModes.ClaimVideoReward)),
        new(Api.GetADLastRequestDate,                  Player, AnswerWithRecord(DailyModes.GetTimeOfLastVideo)),

        new(Api.DeleteMail,                            Player, AnswerOk),    // the save that contains the mails has told it already
        new(Api.GetEventList,                          Player, AnswerWithRecord(CommunityModes.GetEventList)),
        new(Api.SetGetAttendanceReward,                Player, DailyModes.ClaimAttendanceReward),
        new(Api.RequestChatList,                       Player, AnswerWithRecord<RequestChatListClass, ChatListClass>(CommunityModes.GetChatLines)),
        new(Api.RequestLastGetGiftDate,                Player, AnswerWithRecord(DailyModes.GetGiftDates)),
        new(Api.RequestCheckCanGetGift,                Player, DailyModes.ClaimGift),
        new(Api.CheckAttendance,                       Player, AnswerWithRecord(DailyModes.CheckAttendance)),
        new(Api.SendChatMessage,                       Player, AnswerWithRecord<SendChatMessageInfoClass, SendChatMessageResultInfoClass>(CommunityModes.AddChatMessage)),
        new(Api.CheckPassableQuest,                    Player, AnswerWithRecord(CommunityModes.CheckCanSkipMissions)),

        // Refused, because they would need a support team, a second device or a second server.
        new(Api.SendContact,                           Player, Refuse),
        new(Api.ChangeDevice,                          Player, Refuse),
        new(Api.ServerTransfer,                        Player, Refuse),
    }.ToDictionary(mode => mode.ApiType);

    /// <exception cref="FormatException">There is no such mode.</exception>
    public static Mode Find(Api apiType) => modes.GetValueOrDefault(apiType) ?? throw new FormatException($"There is no mode {(int)apiType}.");

    static string AnswerOk(RequestContext context) => "OK";

    static string Refuse(RequestContext context) => throw new Refusal("This can't be done at home.");

    /// <summary>Creates an answer with which the game gives the player something. The answer is kept until a save contains the goods.</summary>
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
