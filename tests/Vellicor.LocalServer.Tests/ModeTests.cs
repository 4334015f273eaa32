/*
 * Checks that the server knows every kind of request to it and leaves nothing out of its answers.
 * One test sends testedRequests from first to last to the same server and keeps each answer, so
 * that dependentRequests can build later records from it. The other records come from the table
 * requests. FindNulls then goes through each answer and lists what is missing. Two more tests
 * compare the tables with the Api enum, so a new value there must get a place in testedRequests or
 * a reason in reasonsForUntestedRequests, and must be known to RequestTable.
 */
using System.Collections;

namespace Vellicor.LocalServer.Tests;

/// <summary>Sends a request of every kind that the game knows.</summary>
public class ModeTests
{
    /// <summary>The records that the game sends with these requests. All others are sent without one.</summary>
    static readonly Dictionary<Api, iJsonRecord> requests = new()
    {
        [Api.LoadUserData] = new RequestUserDataClass(),
        [Api.CheckConnect] = new RequestCheckConnectClass { userNo = 1, communityLang = "KR", requestMailList = true },
        [Api.SendEventInfo] = new RequestSendEventInfo(),
        [Api.GetAccountList] = new RequestAccountListClass(),
        [Api.RequestCoupon] = new RequestCouponClass { couponNo = "XXXXXX" },
        [Api.RequestSendError] = new RequestSendErrorClass(),
        [Api.SendGameLog] = new SendGameLogClass(),
        [Api.SearchPvP] = new RequestSearchPvPClass(),
        [Api.GetUserInfo] = new RequestUserInfoClass { mainServer = 20, userNo = 20_001_500 },
        [Api.RequestBasementDungeonEnemy] = new RequestBasementDungeonEnemy { myRealMaxClearStage = 300, stage = 2 },
        [Api.RequestWorldMapBattleFriendList] = new RequestWorldMapBattleFriendListClass { userNoList = [20_001_001, 20_002_000, 1] },
        [Api.RequestGuildArmy] = new RequestGuildArmyClass(),
        [Api.SearchGuildBattle] = new RequestSearchGuildBattleClass { battleType = eGuildBattleType.RepresentativeHero },
        [Api.RankingList] = new RequestRankingClass { pvpType = ePvPType.Season },
        [Api.BattleLogList] = new RequestBattleLogClass { logType = eBattleLogType.Defence },
        [Api.DoRespect] = new RequestDoRespectClass { respectTargetUserNo = 20_001_000 },
        [Api.StageClearRankingList] = new RequestRankingClass { page = 2 },
        [Api.RequestOtherStageUserClearStageUpdate] = new RequestArmyUserClearedStageDataClass(),
        [Api.GetIslandDetailInfo] = new RequestIslandInfo { level = 3, page = 1 },
        [Api.CheckIslandCanFightWithMonster] = new RequestIslandInfo { level = 1 },
        [Api.RequestIslandDomination] = new RequestIslandInfo { level = 1 },
        [Api.IncreaseIslandTicket] = new RequestIncreaseIslandTicket { increaseCount = 1, purchased = true },
        [Api.CreateGuild] = new RequestCreateGuildClass { guildName = "우리길드", guildMark = 3 },
        [Api.ChangeGuild] = new RequestChangeGuildClass { guildMessage = "안녕", guildMark = 4, joinManual = true },
        [Api.RequestGuildInfo] = new RequestGuildInfoClass(),
        [Api.RequestGuildRequestJoinList] = new RequestGuildRequestJoinListClass(),
        [Api.RequestGuildExperienceLog] = new RequestGuildExperienceLogClass(),
        [Api.RequestChangeRepresentationHero] = new RequestChangeRepresentationHeroClass { heroUnitID = eUnitID.Lord },
        [Api.RequestGuildResearchInfo] = new RequestGuildInfoClass(),
        [Api.RequestGuildResearchLevelUp] = new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 },
        [Api.RequestGuildResearchAbort] = new RequestGuildResearchAbortClass(),
        [Api.RequestGuildDetailInfo] = new RequestGuildDetailInfoClass { guildNo = 20_001 },
        [Api.RequestGuildChatSend] = new RequestGuildChatSendClass { message = "안녕하세요" },
        [Api.RequestGuildChatList] = new RequestGuildChatListClass { guildNo = 20_501 },
        [Api.GuildRankingList] = new RequestGuildRankingClass { battleType = eGuildBattleType.Elite },
        [Api.SendGuildGift] = new RequestSendGuildGiftClass(),
        [Api.GuildBattleLogList] = new RequestGuildBattleLogClass(),
        [Api.SaveGuildDefaultBattlePosition] = new GuildArmyPositionInfoClass { positionList = [1] },
        [Api.SaveGuildBattlePosition] = new GuildArmyPositionInfoClass { positionList = [1] },
        [Api.RequestGuildMemberFormation] = new RequestGuildMemberFormationInfoClass { userNo = 1 },
        [Api.RequestGuildBattleActivityLog] = new RequestGuildBattleActivityLogClass { guildMemberNo = [1] },
        [Api.RequestGuildCurrentBattleInfo] = new RequestGuildInfoClass(),
        [Api.RequestBilling] = new RequestBillingInfoClass { productID = Global.JEWEL1 },
        [Api.VertifyBilling] = new RequestBillingClass { billingNo = 1, productID = Global.JEWEL1, transactionID = "t1", receipt = "r", package = "p", userID = "u", clientVersion = Global.CLIENT_VERSION },
        [Api.SetSendDailyPackage] = new RequestSetSendDailyPackage(),
        [Api.AdLog] = new ADLogInfoClass(),
        [Api.RequestNeedToUpdatePriceData] = new RequestNeedToUpdatePriceData(),
        [Api.RequestUpdatePriceData] = new UpdatePriceDataClass(),
        [Api.RequestChatList] = new RequestChatListClass { communityLang = "KR" },
        [Api.SendChatMessage] = new SendChatMessageInfoClass { language = "KR", message = "안녕하세요" },
        [Api.SetGetAttendanceReward] = new CheckAttendanceResult { checkAttendanceDate = "2026-03-06 00:00:00" },
        [Api.RequestGuildRequestJoinDecision] = new RequestGuildRequestJoinDecisionClass { userNo = 1 },
        [Api.RequestLeaveGuild] = new RequestLeaveGuild(),
    };

    /// <summary>Records that need the answer to an earlier request, such as the number of a match.</summary>
    static readonly Dictionary<Api, Func<Func<Api, object>, iJsonRecord>> dependentRequests = new()
    {
        [Api.SendPvPWin] = getAnswer => new RequestSendPvPWinClass { pvpNo = ((SearchPvPResultClass)getAnswer(Api.SearchPvP)).pvpNo },
        [Api.SendGuildBattleWin] = getAnswer => new RequestSendGuildBattleWinClass { pvpNo = ((SearchGuildBattleResultClass)getAnswer(Api.SearchGuildBattle)).pvpNo },
        [Api.RequestIslandCanFightWithPlayer] = getAnswer => new RequestIslandCanFightWithPlayer
        {
            islandLevel = 3,
            userNo = ((IslandDetailInfoClass)getAnswer(Api.GetIslandDetailInfo)).userList!.First(holder => holder.finishedShieldTime.Length == 0).userNo,
        },
        [Api.SendIslandBattleWin] = getAnswer => new SendIslandBattleWin
        {
            logNo = ((IslandRequestedBattleVsPlayerClass)getAnswer(Api.RequestIslandCanFightWithPlayer)).battleLogNo,
        },
    };

    /// <summary>The requests in the order in which a player causes them. For example, a guild is founded before it is managed.</summary>
    static readonly Api[] testedRequests =
    [
        Api.GetNewAppURL, Api.CheckConnect, Api.GetVersion, Api.GetServerTime, Api.GetServerAccountList, Api.LoadUserData, Api.JustCheckConnect,
        Api.SendEventInfo, Api.GetAccountList, Api.RequestCoupon, Api.RequestSendError, Api.SendGameLog,
        Api.SearchPvP, Api.SendPvPWin, Api.GetUserInfo, Api.RequestBasementDungeonEnemy, Api.RequestWorldMapBattleFriendList, Api.GetPvPInfo, Api.GetMyPvPInfo,
        Api.GetRefreshMyPvPInfo, Api.RankingList, Api.StageClearRankingList, Api.BattleLogList, Api.GetPvPRewardInfo, Api.DoRespect, Api.GetRespectLog, Api.RequestSeasonBestUser,
        Api.RequestOtherStageUser, Api.RequestOtherStageUserUpdate, Api.RequestOtherStageUserClearStageUpdate, Api.RequestResetOtherStageUser, Api.RequestStageProgress,
        Api.GetIslandInfo, Api.GetIslandDetailInfo, Api.DoIslandParticipant, Api.CheckIslandCanFightWithMonster,
        Api.RequestIslandDomination, Api.RequestIslandCanFightWithPlayer, Api.SendIslandBattleWin, Api.IncreaseIslandTicket, Api.IslandBattleLogList,
        Api.RequestGuildInfo, Api.RequestGuildList, Api.CreateGuild, Api.ChangeGuild, Api.RequestGuildInfo,
        Api.RequestGuildRequestJoinList, Api.RequestGuildRequestJoinDecision, Api.RequestGuildExperienceLog, Api.RequestChangeRepresentationHero,
        Api.RequestGuildResearchInfo, Api.RequestGuildResearchLevelUp, Api.RequestGuildResearchAbort,
        Api.RequestGuildDetailInfo, Api.RequestGuildChatSend, Api.RequestGuildChatList, Api.GuildRankingList, Api.SendGuildGift,
        Api.RequestGuildArmy, Api.SearchGuildBattle, Api.GetGuildBattleInfo, Api.GetGuildBattleRewardInfo, Api.GuildBattleLogList,
        Api.SaveGuildDefaultBattlePosition, Api.SaveGuildBattlePosition, Api.RequestGuildMemberFormation,
        Api.RequestGuildBattleActivityLog, Api.RequestGuildCurrentBattleInfo, Api.RequestGuildAttendanceInfo, Api.CheckDoGuildBattle,
        Api.ConsumeGuildBattleTicket, Api.SendGuildBattleWin, Api.RequestLeaveGuild,
        Api.RequestBilling, Api.VertifyBilling, Api.RequestRestorePurchase, Api.SetSendDailyPackage, Api.AdLog,
        Api.RequestNeedToUpdatePriceData, Api.RequestUpdatePriceData, Api.RequestSaleData,
        Api.GetADLastRequestDate, Api.UpdateADLastRequestDate, Api.GetRandomADLastDate, Api.DeleteMail,
        Api.GetEventList, Api.RequestChatList, Api.SendChatMessage, Api.CheckAttendance, Api.SetGetAttendanceReward,
        Api.RequestLastGetGiftDate, Api.RequestCheckCanGetGift, Api.CheckPassableQuest, Api.DeleteAccount,
    ];

    /// <summary>All that the game sends to the game server. Another server answers the first three exceptions, and the others are never sent.</summary>
    static readonly IEnumerable<Api> requestsToGameServer = Enum.GetValues<Api>()
        .Except([Api.GetInitServerTime, Api.GetServerList, Api.GetMainServerURL, Api.LoadAccountData, Api.QuickMessage, Api.Max]);

    /// <summary>
    /// The keys count as known requests in the test of completeness, while the texts are only for
    /// the reader. A request that gets a test in this class must leave this table, because it would
    /// otherwise be counted twice and fail that test.
    /// </summary>
    static readonly Dictionary<Api, string> reasonsForUntestedRequests = new()
    {
        [Api.SaveUserData] = "SaveTests send saves of all kinds.",
        [Api.RequestGuildJoin] = "A player who has founded a guild can't join one. SecondAccountTests do.",
        [Api.RequestSetGuildMaster] = "This needs a second member. SecondAccountTests have one.",
        [Api.RequestSetGuildBattleEliteSquad] = "This needs four members. SecondAccountTests have them.",
        [Api.SendContact] = "The local server refuses this.",
        [Api.ChangeDevice] = "The local server refuses this.",
        [Api.ServerTransfer] = "The local server refuses this.",
    };

    /// <summary>
    /// Nothing is sent here. The test only looks up each kind and needs no running server, so it
    /// finds a missing entry even for requests that this class doesn't send.
    /// </summary>
    [Fact]
    public void The_server_knows_each_kind_of_request_that_the_game_sends() =>
        Assert.All(requestsToGameServer, request => Assert.NotNull(RequestTable.Find(request)));

    /// <summary>
    /// The comparison works in both directions. It fails for a kind that has neither a test nor a
    /// reason, and also for one that is listed although the game never sends it to the game server.
    /// </summary>
    [Fact]
    public void Each_kind_of_request_is_tested_or_there_is_a_reason_why_not()
    {
        // RequestGuildInfo is sent twice, before the player has a guild and after he has founded
        // one, so repetitions are removed first. Distinct covers only the tested requests; one
        // that also has a reason still appears twice.
        IEnumerable<Api> knownRequests = testedRequests.Distinct().Concat(reasonsForUntestedRequests.Keys);

        // Enum.GetValues returns the values in ascending order, and Except keeps it. The known
        // requests stand in the order of play and must be sorted before the two can be compared
        // one by one.
        Assert.Equal(requestsToGameServer, knownRequests.Order());
    }

    /// <summary>The game's screens couldn't show an answer in which something is missing.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5000)]
    public async Task Whatever_the_game_asks_the_answer_of_the_server_is_complete(int highestStageOfPlayer)
    {
        // The two stages stand for a beginner and an advanced player, for whom the server has to
        // find different opponents and neighbours.
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStageOfPlayer);
        // Time must pass so that the logs have entries: with an attack every three hours, two days
        // bring 16. An empty list contains no nulls and would hide incomplete entries. Counted
        // from the first time of ManualClock, two days also lead to the day that the record for
        // SetGetAttendanceReward names, so the two belong together.
        game.Clock.Now += TimeSpan.FromDays(2);

        // Holds the latest answer for each kind. The second answer to RequestGuildInfo replaces
        // the first, after that one has been checked.
        Dictionary<Api, object> answers = [];
        // All requests go to one server, and each changes what the next ones find. Moving an entry
        // of testedRequests can therefore break later ones, for example if RequestLeaveGuild came
        // before the requests about the guild.
        foreach (Api request in testedRequests)
        {
            // GetRequest runs before the new answer is stored and sees only earlier ones. The
            // answer is held as an object but keeps its real class, which the casts in
            // dependentRequests and the search for nulls rely on.
            answers[request] = await game.Get<object>(request, GetRequest(request, answers));

            // Each path starts with the name of the request, so a failure tells where to look, for
            // example BattleLogList.battleLogList[0].date.
            Assert.Empty(FindNulls(answers[request], path: $"{request}"));
        }
    }

    /// <summary>The record for a request, the text that stands for it, or null without one.</summary>
    static object? GetRequest(Api mode, Dictionary<Api, object> answers)
    {
        // This is the only request that is sent with a plain text instead of a record, so it can't
        // stand in either table.
        if (mode == Api.RequestGuildList)
            return "";    // the text to search for
        // The function reads an earlier answer only when the record is built. SendPvPWin, for
        // example, takes pvpNo from the answer to SearchPvP. If that request hadn't been sent yet,
        // the dictionary would throw, so it must come first in testedRequests.
        if (dependentRequests.TryGetValue(mode, out var createRequest))
            return createRequest(earlierMode => answers[earlierMode]);
        // Gives null for a kind without an entry, such as GetServerTime, which is then sent
        // without a record.
        return requests.GetValueOrDefault(mode);
    }

    /// <summary>The paths of all members of an answer that are null and must not be. The game's screens couldn't show such an answer.</summary>
    /// <param name="path">The names that lead to the value.</param>
    static IEnumerable<string> FindNulls(object? value, string path)
    {
        // Null has no type to inspect, so this comes first. Only the end of the path counts:
        // ".logList" excuses a missing list in any answer, but not a null entry within it, whose
        // path ends with "[0]". The dot makes sure that the whole name of the member matches and
        // not just its last letters.
        if (value is null)
            return nullableMembers.Any(path.EndsWith) ? [] : [path];
        // These values have no parts that could be missing, and the search must stop at them. An
        // int, for example, has the public constant MaxValue, which is an int again, so the search
        // through the fields would never end. A string must be caught before the next check, which
        // would take it for a list of characters.
        if (value is string || value.GetType().IsPrimitive || value is Enum)
            return [];
        // An empty list counts as complete. Cast lets arrays of numbers and of objects go the same
        // way, and the index in the path shows which entry has the gap.
        if (value is IEnumerable items)
            return items.Cast<object?>().SelectMany((item, index) => FindNulls(item, $"{path}[{index}]"));
        // Any other value is searched through its public fields, level by level. Properties aren't
        // looked at, so a null in one would go unnoticed. The paths are only calculated when
        // Assert.Empty reads them.
        return value.GetType().GetFields().SelectMany(field => FindNulls(field.GetValue(value), $"{path}.{field.Name}"));
    }

    /// <summary>Members that may be null, because the game sets them itself, never reads them, or knows what null means.</summary>
    static readonly string[] nullableMembers = [".remainTime", ".getDate", ".finishSaleEventDate", ".startResearchTime", ".logList", ".chatNickname", ".chatMessage"];
}
