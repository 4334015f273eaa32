using System.Collections;
using static Roveru77.eServerAPIType;

namespace Vellicor.LocalServer.Tests;

public class ModeTests
{
    /// <summary>What the game sends with a mode; the others ask without a record.</summary>
    static readonly Dictionary<eServerAPIType, iJsonRecord> requests = new()
    {
        [LoadUserData] = new RequestUserDataClass(),
        [CheckConnect] = new RequestCheckConnectClass { userNo = 1, communityLang = "KR", requestMailList = true },
        [SendEventInfo] = new RequestSendEventInfo(),
        [GetAccountList] = new RequestAccountListClass(),
        [RequestCoupon] = new RequestCouponClass { couponNo = "XXXXXX" },
        [RequestSendError] = new RequestSendErrorClass(),
        [SendGameLog] = new SendGameLogClass(),
        [SearchPvP] = new RequestSearchPvPClass(),
        [GetUserInfo] = new RequestUserInfoClass { mainServer = 20, userNo = 20_001_500 },
        [eServerAPIType.RequestBasementDungeonEnemy] = new RequestBasementDungeonEnemy { myRealMaxClearStage = 300, stage = 2 },
        [RequestWorldMapBattleFriendList] = new RequestWorldMapBattleFriendListClass { userNoList = [20_001_001, 20_002_000, 1] },
        [RequestGuildArmy] = new RequestGuildArmyClass(),
        [SearchGuildBattle] = new RequestSearchGuildBattleClass { battleType = eGuildBattleType.RepresentativeHero },
        [RankingList] = new RequestRankingClass { pvpType = ePvPType.Season },
        [BattleLogList] = new RequestBattleLogClass { logType = eBattleLogType.Defence },
        [DoRespect] = new RequestDoRespectClass { respectTargetUserNo = 20_001_000 },
        [StageClearRankingList] = new RequestRankingClass { page = 2 },
        [RequestOtherStageUserClearStageUpdate] = new RequestArmyUserClearedStageDataClass(),
        [GetIslandDetailInfo] = new RequestIslandInfo { level = 3, page = 1 },
        [CheckIslandCanFightWithMonster] = new RequestIslandInfo { level = 1 },
        [RequestIslandDomination] = new RequestIslandInfo { level = 1 },
        [IncreaseIslandTicket] = new RequestIncreaseIslandTicket { increaseCount = 1, purchased = true },
        [eServerAPIType.CreateGuild] = new RequestCreateGuildClass { guildName = "우리길드", guildMark = 3 },
        [ChangeGuild] = new RequestChangeGuildClass { guildMessage = "안녕", guildMark = 4, joinManual = true },
        [RequestGuildInfo] = new RequestGuildInfoClass(),
        [RequestGuildRequestJoinList] = new RequestGuildRequestJoinListClass(),
        [RequestGuildExperienceLog] = new RequestGuildExperienceLogClass(),
        [RequestChangeRepresentationHero] = new RequestChangeRepresentationHeroClass { heroUnitID = eUnitID.Lord },
        [RequestGuildResearchInfo] = new RequestGuildInfoClass(),
        [RequestGuildResearchLevelUp] = new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 },
        [RequestGuildResearchAbort] = new RequestGuildResearchAbortClass(),
        [RequestGuildDetailInfo] = new RequestGuildDetailInfoClass { guildNo = 20_001 },
        [RequestGuildChatSend] = new RequestGuildChatSendClass { message = "안녕하세요" },
        [RequestGuildChatList] = new RequestGuildChatListClass { guildNo = 20_501 },
        [GuildRankingList] = new RequestGuildRankingClass { battleType = eGuildBattleType.Elite },
        [SendGuildGift] = new RequestSendGuildGiftClass(),
        [GuildBattleLogList] = new RequestGuildBattleLogClass(),
        [SaveGuildDefaultBattlePosition] = new GuildArmyPositionInfoClass { positionList = [1] },
        [SaveGuildBattlePosition] = new GuildArmyPositionInfoClass { positionList = [1] },
        [RequestGuildMemberFormation] = new RequestGuildMemberFormationInfoClass { userNo = 1 },
        [RequestGuildBattleActivityLog] = new RequestGuildBattleActivityLogClass { guildMemberNo = [1] },
        [RequestGuildCurrentBattleInfo] = new RequestGuildInfoClass(),
        [RequestBilling] = new RequestBillingInfoClass { productID = Global.JEWEL1 },
        [VertifyBilling] = new RequestBillingClass { billingNo = 1, productID = Global.JEWEL1, transactionID = "t1", receipt = "r", package = "p", userID = "u", clientVersion = Global.CLIENT_VERSION },
        [SetSendDailyPackage] = new RequestSetSendDailyPackage(),
        [AdLog] = new ADLogInfoClass(),
        [eServerAPIType.RequestNeedToUpdatePriceData] = new RequestNeedToUpdatePriceData(),
        [RequestUpdatePriceData] = new UpdatePriceDataClass(),
        [RequestChatList] = new RequestChatListClass { communityLang = "KR" },
        [SendChatMessage] = new SendChatMessageInfoClass { language = "KR", message = "안녕하세요" },
        [SetGetAttendanceReward] = new CheckAttendanceResult { checkAttendanceDate = "2026-03-06 00:00:00" },
        [RequestGuildRequestJoinDecision] = new RequestGuildRequestJoinDecisionClass { userNo = 1 },
        [eServerAPIType.RequestLeaveGuild] = new RequestLeaveGuild(),
    };

    /// <summary>What it sends by an answer from before: battles have numbers, and an island's place has a holder.</summary>
    static readonly Dictionary<eServerAPIType, Func<Func<eServerAPIType, object>, iJsonRecord>> following = new()
    {
        [SendPvPWin] = last => new RequestSendPvPWinClass { pvpNo = ((SearchPvPResultClass)last(SearchPvP)).pvpNo },
        [SendGuildBattleWin] = last => new RequestSendGuildBattleWinClass { pvpNo = ((SearchGuildBattleResultClass)last(SearchGuildBattle)).pvpNo },
        [eServerAPIType.RequestIslandCanFightWithPlayer] = last => new RequestIslandCanFightWithPlayer
        {
            islandLevel = 3,
            userNo = ((IslandDetailInfoClass)last(GetIslandDetailInfo)).userList!.First(holder => holder.finishedShieldTime.Length == 0).userNo,
        },
        [eServerAPIType.SendIslandBattleWin] = last => new SendIslandBattleWin
        {
            logNo = ((IslandRequestedBattleVsPlayerClass)last(eServerAPIType.RequestIslandCanFightWithPlayer)).battleLogNo,
        },
    };

    /// <summary>The order in which a player would come to them: a guild is founded before it is managed.</summary>
    static readonly eServerAPIType[] asked =
    [
        GetNewAppURL, CheckConnect, GetVersion, GetServerTime, GetServerAccountList, LoadUserData, JustCheckConnect,
        SendEventInfo, GetAccountList, RequestCoupon, RequestSendError, SendGameLog,
        SearchPvP, SendPvPWin, GetUserInfo, eServerAPIType.RequestBasementDungeonEnemy, RequestWorldMapBattleFriendList, GetPvPInfo, GetMyPvPInfo,
        GetRefreshMyPvPInfo, RankingList, StageClearRankingList, BattleLogList, GetPvPRewardInfo, DoRespect, GetRespectLog, RequestSeasonBestUser,
        RequestOtherStageUser, RequestOtherStageUserUpdate, RequestOtherStageUserClearStageUpdate, RequestResetOtherStageUser, RequestStageProgress,
        GetIslandInfo, GetIslandDetailInfo, DoIslandParticipant, CheckIslandCanFightWithMonster,
        RequestIslandDomination, eServerAPIType.RequestIslandCanFightWithPlayer, eServerAPIType.SendIslandBattleWin, IncreaseIslandTicket, IslandBattleLogList,
        RequestGuildInfo, RequestGuildList, eServerAPIType.CreateGuild, ChangeGuild, RequestGuildInfo,
        RequestGuildRequestJoinList, RequestGuildRequestJoinDecision, RequestGuildExperienceLog, RequestChangeRepresentationHero,
        RequestGuildResearchInfo, RequestGuildResearchLevelUp, RequestGuildResearchAbort,
        RequestGuildDetailInfo, RequestGuildChatSend, RequestGuildChatList, GuildRankingList, SendGuildGift,
        RequestGuildArmy, SearchGuildBattle, GetGuildBattleInfo, GetGuildBattleRewardInfo, GuildBattleLogList,
        SaveGuildDefaultBattlePosition, SaveGuildBattlePosition, RequestGuildMemberFormation,
        RequestGuildBattleActivityLog, RequestGuildCurrentBattleInfo, RequestGuildAttendanceInfo, CheckDoGuildBattle,
        ConsumeGuildBattleTicket, SendGuildBattleWin, eServerAPIType.RequestLeaveGuild,
        RequestBilling, VertifyBilling, RequestRestorePurchase, SetSendDailyPackage, AdLog,
        eServerAPIType.RequestNeedToUpdatePriceData, RequestUpdatePriceData, RequestSaleData,
        GetADLastRequestDate, UpdateADLastRequestDate, GetRandomADLastDate, DeleteMail,
        GetEventList, RequestChatList, SendChatMessage, CheckAttendance, SetGetAttendanceReward,
        RequestLastGetGiftDate, RequestCheckCanGetGift, CheckPassableQuest, DeleteAccount,
    ];

    /// <summary>The load server answers the first three; nobody asks for the others.</summary>
    static readonly eServerAPIType[] elsewhere = [GetInitServerTime, GetServerList, GetMainServerURL, LoadAccountData, QuickMessage, Max];

    /// <summary>Known, and not asked below.</summary>
    static readonly Dictionary<eServerAPIType, string> unasked = new()
    {
        [SaveUserData] = "SaveTests upload saves of all kinds.",
        [RequestGuildJoin] = "Whoever has founded a guild can't join one: SecondAccountTests.",
        [eServerAPIType.RequestSetGuildMaster] = "It takes a second member, who comes with time: SecondAccountTests.",
        [eServerAPIType.RequestSetGuildBattleEliteSquad] = "It takes four members: SecondAccountTests.",
        [SendContact] = "Refused at home.",
        [ChangeDevice] = "Refused at home.",
        [eServerAPIType.ServerTransfer] = "Refused at home.",
    };

    [Fact]
    public void Every_mode_is_known_and_asked_or_excused()
    {
        eServerAPIType[] known = [.. Enum.GetValues<eServerAPIType>().Except(elsewhere)];
        Assert.All(known, mode => Assert.NotNull(ModeTable.Find(mode)));
        Assert.Equal(known, asked.Distinct().Concat(unasked.Keys).Order());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5000)]
    public async Task Every_mode_is_answered_whole(int record)
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record);
        home.Time.Now += TimeSpan.FromDays(2);
        Dictionary<eServerAPIType, object> answers = [];
        foreach (eServerAPIType mode in asked)
        {
            iJsonRecord? request = following.TryGetValue(mode, out var follow) ? follow(last => answers[last]) : requests.GetValueOrDefault(mode);
            answers[mode] = await home.Get(mode, mode == RequestGuildList ? "" : request is null ? null : Json.Write<object>(request));
            Assert.Empty(Missing(answers[mode], $"{mode}"));
        }
    }

    /// <summary>Members of an answer that are null: the game's screens would stumble over them.</summary>
    static IEnumerable<string> Missing(object? value, string place)
    {
        if (value is null)
            return mayBeNull.Any(place.EndsWith) ? [] : [place];
        if (value is string || value.GetType().IsPrimitive || value is Enum)
            return [];
        if (value is IEnumerable rows)
            return rows.Cast<object?>().SelectMany((row, i) => Missing(row, $"{place}[{i}]"));
        return value.GetType().GetFields().SelectMany(field => Missing(field.GetValue(value), $"{place}.{field.Name}"));
    }

    /// <summary>A mail's end is set when it arrives; islands carry a date that nobody reads; no sale has no end.</summary>
    static readonly string[] mayBeNull = [".remainTime", ".getDate", ".finishSaleEventDate", ".startResearchTime", ".logList", ".chatNickname", ".chatMessage"];
}
