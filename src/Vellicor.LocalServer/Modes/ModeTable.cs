using static Vellicor.LocalServer.Asker;
using Ask = Roveru77.eServerAPIType;

namespace Vellicor.LocalServer;

/// <summary>All that this server answers.</summary>
static class ModeTable
{
    static readonly Dictionary<Ask, Mode> modes = new Mode[]
    {
        // mode                                        asker   answer
        new(Ask.GetNewAppURL,                          Anyone, Ok),
        new(Ask.CheckConnect,                          Anyone, Record<RequestCheckConnectClass, CheckConnectClass>(StartModes.CheckConnect)),
        new(Ask.GetVersion,                            Anyone, Record(_ => Global.CLIENT_VERSION)),
        new(Ask.GetServerTime,                         Anyone, StartModes.GetServerTime),
        new(Ask.LoadUserData,                          Anyone, Saves.Load),
        new(Ask.SaveUserData,                          Player, Saves.Store),
        new(Ask.SendEventInfo,                         Player, Text<RequestSendEventInfo>(Feat.RememberEvent)),
        new(Ask.GetAccountList,                        Player, Record(_ => new AccountListClass { accountList = [] })),
        new(Ask.RequestCoupon,                         Player, Record<RequestCouponClass, CouponResultClass>(DailyModes.RequestCoupon)),
        new(Ask.GetServerAccountList,                  Anyone, Record(StartModes.GetServerAccountList)),
        new(Ask.JustCheckConnect,                      Player, Ok),
        new(Ask.RequestSendError,                      Anyone, Ok),
        new(Ask.SendGameLog,                           Anyone, Ok),
        new(Ask.DeleteAccount,                         Player, StartModes.DeleteAccount),

        new(Ask.SearchPvP,                             Player, Record<RequestSearchPvPClass, SearchPvPResultClass>(PvpModes.SearchPvP)),
        new(Ask.SendPvPWin,                            Player, Text<RequestSendPvPWinClass>(PvpModes.SendPvPWin)),
        new(Ask.RankingList,                           Player, Record<RequestRankingClass, RankingDataClass>(PvpModes.RankingList)),
        new(Ask.GetUserInfo,                           Player, Record<RequestUserInfoClass, SaveDataClass>(PvpModes.GetUserInfo)),
        new(Ask.GetPvPInfo,                            Anyone, Record(PvpModes.GetPvPInfo)),
        new(Ask.GetMyPvPInfo,                          Player, Record(PvpModes.GetMyPvPInfo)),
        new(Ask.GetRefreshMyPvPInfo,                   Player, Record(PvpModes.GetMyPvPInfo)),
        new(Ask.BattleLogList,                         Player, Record<RequestBattleLogClass, BattleLogDataClass>(PvpModes.BattleLogList)),
        new(Ask.GetPvPRewardInfo,                      Anyone, Record(_ => Rewards.GetMatchRewards())),
        new(Ask.DoRespect,                             Player, Text<RequestDoRespectClass>(PvpModes.DoRespect)),
        new(Ask.GetRespectLog,                         Player, Record(PvpModes.GetRespectLog)),
        new(Ask.RequestSeasonBestUser,                 Player, Record(PvpModes.RequestSeasonBestUser)),
        new(Ask.RequestBasementDungeonEnemy,           Player, Record<RequestBasementDungeonEnemy, SearchPvPResultClass>(PvpModes.RequestBasementDungeonEnemy)),
        new(Ask.StageClearRankingList,                 Player, Record<RequestRankingClass, RankingDataClass>(PvpModes.StageClearRankingList)),

        new(Ask.RequestOtherStageUser,                 Player, Record(StageMapModes.RequestOtherStageUser)),
        new(Ask.RequestResetOtherStageUser,            Player, Record(StageMapModes.RequestResetOtherStageUser)),
        new(Ask.RequestOtherStageUserUpdate,           Player, Record(StageMapModes.RequestOtherStageUserUpdate)),
        new(Ask.RequestOtherStageUserClearStageUpdate, Player, Text<RequestArmyUserClearedStageDataClass>(StageMapModes.RequestOtherStageUserClearStageUpdate)),
        new(Ask.RequestStageProgress,                  Player, Record(PvpModes.RequestSeasonBestUser)),
        new(Ask.RequestWorldMapBattleFriendList,       Player, Record<RequestWorldMapBattleFriendListClass, WorldMapBattleFriendListClass>(StageMapModes.RequestWorldMapBattleFriendList)),

        new(Ask.GetIslandInfo,                         Player, Record(IslandModes.GetIslandInfo)),
        new(Ask.GetIslandDetailInfo,                   Player, Record<RequestIslandInfo, IslandDetailInfoClass>(IslandModes.GetIslandDetailInfo)),
        new(Ask.CheckIslandCanFightWithMonster,        Player, Record<RequestIslandInfo, IslandRequestedBattleInfoClass>(IslandModes.CheckIslandCanFightWithMonster)),
        new(Ask.DoIslandParticipant,                   Player, Record(IslandModes.DoIslandParticipant)),
        new(Ask.RequestIslandDomination,               Player, Record<RequestIslandInfo, IslandDominationResultClass>(IslandModes.RequestIslandDomination)),
        new(Ask.RequestIslandCanFightWithPlayer,       Player, Record<RequestIslandCanFightWithPlayer, IslandRequestedBattleVsPlayerClass>(IslandModes.RequestIslandCanFightWithPlayer)),
        new(Ask.SendIslandBattleWin,                   Player, Record<SendIslandBattleWin, IslandDominationResultClass>(IslandModes.SendIslandBattleWin)),
        new(Ask.IncreaseIslandTicket,                  Player, Claim(Text<RequestIncreaseIslandTicket>(IslandModes.IncreaseIslandTicket))),
        new(Ask.IslandBattleLogList,                   Player, Record(IslandModes.IslandBattleLogList)),

        new(Ask.GuildRankingList,                      Player, Record<RequestGuildRankingClass, GuildRankingDataClass>(GuildModes.GuildRankingList)),
        new(Ask.RequestGuildList,                      Player, Record<RequestGuildListClass, GuildListDataClass>(GuildModes.RequestGuildList)),
        new(Ask.CreateGuild,                           Player, Claim(Text<RequestCreateGuildClass>(GuildModes.CreateGuild))),
        new(Ask.ChangeGuild,                           Player, Text<RequestChangeGuildClass>(GuildModes.ChangeGuild)),
        new(Ask.RequestGuildJoin,                      Player, Record<RequestGuildJoinClass, RequestGuildJoinResultClass>(GuildModes.RequestGuildJoin)),
        new(Ask.RequestGuildRequestJoinDecision,       Player, Record<RequestGuildRequestJoinDecisionClass, RequestGuildRequestJoinDecisionResultClass>(GuildModes.RequestGuildRequestJoinDecision)),
        new(Ask.RequestGuildChatList,                  Player, Record<RequestGuildChatListClass, ChatListClass>(GuildModes.RequestGuildChatList)),
        new(Ask.RequestGuildChatSend,                  Player, Text<RequestGuildChatSendClass>(GuildModes.RequestGuildChatSend)),
        new(Ask.RequestGuildInfo,                      Player, Record(GuildModes.RequestGuildInfo)),
        new(Ask.RequestLeaveGuild,                     Player, Text<RequestLeaveGuild>(GuildModes.RequestLeaveGuild)),
        new(Ask.RequestSetGuildMaster,                 Player, Text<RequestSetGuildMaster>(GuildModes.RequestSetGuildMaster)),
        new(Ask.RequestGuildRequestJoinList,           Player, Record(GuildModes.RequestGuildRequestJoinList)),
        new(Ask.RequestGuildExperienceLog,             Player, Record(GuildModes.RequestGuildExperienceLog)),
        new(Ask.RequestChangeRepresentationHero,       Player, Text<RequestChangeRepresentationHeroClass>(GuildModes.RequestChangeRepresentationHero)),
        new(Ask.RequestGuildResearchInfo,              Player, Record(GuildResearchModes.RequestGuildResearchInfo)),
        new(Ask.RequestGuildResearchLevelUp,           Player, Record<RequestGuildResearchLevelUpClass, GuildResearchLevelUpResultClass>(GuildResearchModes.RequestGuildResearchLevelUp)),
        new(Ask.RequestGuildResearchAbort,             Player, GuildResearchModes.RequestGuildResearchAbort),
        new(Ask.RequestGuildDetailInfo,                Player, Record<RequestGuildDetailInfoClass, GuildDetailInfoClass>(GuildModes.RequestGuildDetailInfo)),
        new(Ask.SendGuildGift,                         Player, Claim(Text<RequestSendGuildGiftClass>(GuildModes.SendGuildGift))),

        new(Ask.SearchGuildBattle,                     Player, Record<RequestSearchGuildBattleClass, SearchGuildBattleResultClass>(GuildBattleModes.SearchGuildBattle)),
        new(Ask.SendGuildBattleWin,                    Player, Text<RequestSendGuildBattleWinClass>(GuildBattleModes.SendGuildBattleWin)),
        new(Ask.GetGuildBattleInfo,                    Anyone, Record(GuildBattleModes.GetGuildBattleInfo)),
        new(Ask.GuildBattleLogList,                    Player, Record<RequestGuildBattleLogClass, GuildBattleLogDataClass>(GuildBattleModes.GuildBattleLogList)),
        new(Ask.GetGuildBattleRewardInfo,              Anyone, Record(_ => Rewards.GetGuildBattleRewards())),
        new(Ask.RequestGuildArmy,                      Player, Record(GuildBattleModes.RequestGuildArmy)),
        new(Ask.SaveGuildDefaultBattlePosition,        Player, Text<GuildArmyPositionInfoClass>(GuildBattleModes.SaveGuildDefaultBattlePosition)),
        new(Ask.SaveGuildBattlePosition,               Player, Text<GuildArmyPositionInfoClass>(GuildBattleModes.SaveGuildBattlePosition)),
        new(Ask.ConsumeGuildBattleTicket,              Player, GuildBattleModes.ConsumeGuildBattleTicket),
        new(Ask.RequestGuildMemberFormation,           Player, Record<RequestGuildMemberFormationInfoClass, GuildMemberFormationInfoClass>(GuildBattleModes.RequestGuildMemberFormation)),
        new(Ask.RequestGuildBattleActivityLog,         Player, Record<RequestGuildBattleActivityLogClass, GuildBattleActivityLogDataClass>(GuildBattleModes.RequestGuildBattleActivityLog)),
        new(Ask.CheckDoGuildBattle,                    Player, GuildBattleModes.CheckDoGuildBattle),
        new(Ask.RequestSetGuildBattleEliteSquad,       Player, Text<RequestSetGuildBattleEliteSquad>(GuildBattleModes.RequestSetGuildBattleEliteSquad)),
        new(Ask.RequestGuildCurrentBattleInfo,         Player, Record(GuildBattleModes.RequestGuildCurrentBattleInfo)),
        new(Ask.RequestGuildAttendanceInfo,            Player, Record(GuildBattleModes.RequestGuildAttendanceInfo)),

        new(Ask.VertifyBilling,                        Player, Record<RequestBillingClass, RequestBillingClass>(StoreModes.VertifyBilling)),
        new(Ask.SetSendDailyPackage,                   Player, Record<RequestSetSendDailyPackage, SetSendDailyPackageInfo>(StoreModes.SetSendDailyPackage)),
        new(Ask.AdLog,                                 Player, Ok),
        new(Ask.RequestRestorePurchase,                Player, Record(StoreModes.RequestRestorePurchase)),
        new(Ask.RequestBilling,                        Player, Record<RequestBillingInfoClass, BillingInfoClass>(StoreModes.RequestBilling)),
        new(Ask.RequestNeedToUpdatePriceData,          Player, Record(_ => new NeedToUpdatePriceDataResult { prices = [] })),
        new(Ask.RequestUpdatePriceData,                Player, Ok),
        new(Ask.RequestSaleData,                       Player, Record(_ => new SaleProductDataClass { saleProductList = [] })),
        new(Ask.GetRandomADLastDate,                   Player, Record(DailyModes.GetADLastRequestDate)),
        new(Ask.UpdateADLastRequestDate,               Player, Record(DailyModes.UpdateADLastRequestDate)),
        new(Ask.GetADLastRequestDate,                  Player, Record(DailyModes.GetADLastRequestDate)),

        new(Ask.DeleteMail,                            Player, Ok),    // the save has said it already
        new(Ask.GetEventList,                          Player, Record(CommunityModes.GetEventList)),
        new(Ask.SetGetAttendanceReward,                Player, DailyModes.SetGetAttendanceReward),
        new(Ask.RequestChatList,                       Player, Record<RequestChatListClass, ChatListClass>(CommunityModes.RequestChatList)),
        new(Ask.RequestLastGetGiftDate,                Player, Record(DailyModes.RequestLastGetGiftDate)),
        new(Ask.RequestCheckCanGetGift,                Player, DailyModes.RequestCheckCanGetGift),
        new(Ask.CheckAttendance,                       Player, Record(DailyModes.CheckAttendance)),
        new(Ask.SendChatMessage,                       Player, Record<SendChatMessageInfoClass, SendChatMessageResultInfoClass>(CommunityModes.SendChatMessage)),
        new(Ask.CheckPassableQuest,                    Player, Record(CommunityModes.CheckPassableQuest)),

        // Nobody would read the letters, and there is no other device and no other server.
        new(Ask.SendContact,                           Player, Refuse),
        new(Ask.ChangeDevice,                          Player, Refuse),
        new(Ask.ServerTransfer,                        Player, Refuse),
    }.ToDictionary(mode => mode.ApiType);

    public static Mode Find(Ask apiType) => modes.GetValueOrDefault(apiType) ?? throw new FormatException($"There is no mode {(int)apiType}.");

    static string Ok(RequestContext context) => "OK";

    static string Refuse(RequestContext context) => throw new Refusal("This can't be done at home.");

    /// <summary>The game may hear only after its next start that it is done.</summary>
    static Func<RequestContext, string> Claim(Func<RequestContext, string> answer) => context =>
    {
        context.IsClaim = true;
        return answer(context);
    };

    static Func<RequestContext, string> Text<TRequest>(Func<RequestContext, TRequest, string> answer) => context => answer(context, context.ReadData<TRequest>());

    static Func<RequestContext, string> Record<TAnswer>(Func<RequestContext, TAnswer> answer) => context => Json.Write(answer(context)).ToZip();

    static Func<RequestContext, string> Record<TRequest, TAnswer>(Func<RequestContext, TRequest, TAnswer> answer) =>
        context => Json.Write(answer(context, context.ReadData<TRequest>())).ToZip();
}
