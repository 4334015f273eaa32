using Vellicor.Testing;
using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Twelve days of guild battles: two whole seasons of either kind and more. What the player has done there must be what every screen tells, and
/// each season must pay what its table promises.
/// </summary>
public sealed class GuildSeasonTests : IDisposable
{
    const int Days = 12, TicketsPerDay = 5;

    /// <summary>The last place of each tier; the tenth takes all others.</summary>
    static readonly int[] lastPlaces = [1, 3, 8, 15, 25, 35, 50, 70, 100];

    readonly List<(eGuildBattleType Type, eBattleResult Result, int Opponent)> fought = [];
    readonly HashSet<(eGuildBattleType Type, int Season)> foughtIn = [];
    Headless play = null!;

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;
    static GuildCurrentBattleInfoClass Standing => Guild.army.guildCurrentBattleInfo!;
    static GameManager Game => GameManager.Instance;
    static IEnumerable<GuildBattleItem> Cards => WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildBattleItem>();

    [Theory, Trait("Length", "Long")]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guild_is_led_through_its_seasons(bool isOwn)
    {
        play = isOwn ? OwnGuild.StartWithMembers(strength: 100) : Join();
        int wins = 0, winsOfFew = 0;
        for (int day = 0; day < Days; day++)
        {
            Assert.Equal(TicketsPerDay, Guild.guildInfo.battleTicketCount);
            if (isOwn && Guild.guildInfo.eliteSquad is { Length: 0 })
                ChooseSquad();
            bool isElite = Guild.CanEliteBattle();
            if (!isElite)
                SeeSquad();
            wins += Fight(RepresentativeHero) + Fight(isElite ? Elite : RepresentativeHero) + Fight(isElite ? Elite : RepresentativeHero);
            Assert.Equal(0, Fight(isElite ? Elite : RepresentativeHero, givesUp: true));
            winsOfFew += Fight(RepresentativeHero, members: GuildFormation.MinMembers);
            Assert.Equal(0, Guild.guildInfo.battleTicketCount);
            Cards.First().OnClick_Search();
            Assert.False(MessageBoxManager.Instance.IsActiveMessageBox());
            CompareLog();
            SleepAndTakeRewards();
        }
        // Whom it meets depends on its wins; how it fares, on who lines up.
        Assert.InRange(wins, Days * 3 / 2, Days * 3);
        Assert.InRange(winsOfFew, 0, Days / 4);
        // Another master calls those who have won for the guild, from the next season on.
        Assert.Equal(isOwn ? 4 : 3, foughtIn.Count(season => season.Type == Elite));
    }

    public void Dispose() => play?.Dispose();

    Headless Join()
    {
        Headless start = Veteran.Start(stage: 500, strength: 100);
        DataManager.Instance.SaveNow();
        start.Step(1f);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildList);
        start.Step(1f);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("즉시 가입")).Button.Click();
        start.Step(1f);
        return OwnGuild.Restart(start, hoursLater: 24f);
    }

    void ChooseSquad()
    {
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildEliteBattleSelectMember);
        GuildEliteBattleSelectMember window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<GuildEliteBattleSelectMember>();
        foreach (Toggle toggle in window.Object.GetComponentsInChildren<Toggle>().Take(3))
            toggle.IsOn = true;
        window.OnClick_Setting();
        play.Step(1f);
    }

    /// <summary>Whoever isn't called is shown who is.</summary>
    static void SeeSquad()
    {
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
        Cards.ElementAt((int)Elite - 1).Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        Assert.Equal(CommonDefinition.MAX_ELITE_MEMBER, MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<PersonRow>().Count());
        MessageBoxManager.Instance.CloseAll();
    }

    /// <summary>From the card to the way home.</summary>
    /// <param name="members">No more than these are lined up.</param>
    /// <returns>1 for a win.</returns>
    int Fight(eGuildBattleType type, int members = GuildFormation.PositionCount, bool givesUp = false)
    {
        string start = Util.Now();
        Guild.army.RefreshCurrentBattleInfo();
        play.Step(0.5f);
        var (won, lost, rating, tickets) = (Standing.totalWin, Standing.totalLose, Standing.rankRating[(int)type], Guild.guildInfo.battleTicketCount);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
        Cards.ElementAt((int)type - 1).OnClick_Search();
        if (type == RepresentativeHero)
            LineUp(members);
        play.StepUntil(() => Game.GetCurrentGameType() is eGameType.GuildHeadHeroBattle or eGameType.GuildEliteBattle && !Game.IsPause(), seconds: 10f);
        GuildMatch match = Game.guildMatch!;
        if (givesUp)
            Game.GiveUp();
        play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 400f);
        bool isWon = DungeonInfoUI.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text("승리"));
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        play.Step(2f);
        Assert.True(WorldMapGuild.Instance.IsShow());

        fought.Add((type, isWon ? eBattleResult.Win : eBattleResult.Lose, match.SearchResult.guildNo));
        foughtIn.Add((type, Season(type)));
        Assert.Equal(tickets - 1, Guild.guildInfo.battleTicketCount);
        eBattleResult[] results = [isWon ? eBattleResult.Win : eBattleResult.Lose, .. ResultsOfOthersSince(start)];
        int wins = results.Count(result => result == eBattleResult.Win), defeats = results.Length - wins;
        Assert.Equal((won + wins, lost + defeats), (Standing.totalWin, Standing.totalLose));
        if (type == Elite)
            (wins, defeats) = isWon ? (1, 0) : (0, 1);    // the others send their heroes alone
        Assert.Equal((rating == 0 ? 1000 : rating) + 5 * wins - 3 * defeats, Standing.rankRating[(int)type]);
        GuildRankingInfoClass row = Ranking(type, Season(type));
        Assert.Equal(row.rating, Standing.rankRating[(int)type]);
        Assert.InRange(row.ranking - Standing.rankRanking[(int)type], -1, 1);    // others fight on
        return isWon ? 1 : 0;
    }

    void LineUp(int members)
    {
        GuildBattleSearch window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<GuildBattleSearch>();
        window.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("진형 자동 설정")).Button.Click();
        foreach (PositionItem place in window.Object.GetComponentsInChildren<PositionItem>().Skip(members))
            place.Object.GetRequiredComponent<Button>().Click();
        window.OnClick_Search();
    }

    static int Season(eGuildBattleType type) => DataManager.Instance.commonData.guildBattleInfo.GetCurrentSeasonCount(type);

    GuildRankingInfoClass Ranking(eGuildBattleType type, int season) => play.Ask<GuildRankingDataClass>(eServerAPIType.GuildRankingList,
        new RequestGuildRankingClass { battleType = type, seasonCount = season }.ToJson()).myGuildRanking!;

    IEnumerable<eBattleResult> ResultsOfOthersSince(string time) => Log()
        .Where(battle => battle.attacker!.userNo != DataManager.GetUserNo() && string.CompareOrdinal(battle.date, time) > 0).Select(battle => battle.result);

    GuildBattleLogInfoClass[] Log() =>
        play.Ask<GuildBattleLogDataClass>(eServerAPIType.GuildBattleLogList,
            new RequestGuildBattleLogClass { logType = eBattleLogType.Attack }.ToJson()).battleLogList!;

    /// <summary>The log names this day's battles, the newest first, and the members' list says that all tickets are used.</summary>
    void CompareLog()
    {
        Assert.Equal(fought.AsEnumerable().Reverse().Take(TicketsPerDay),
            Log().Where(battle => battle.attacker!.userNo == DataManager.GetUserNo())
                .Select(battle => (battle.battleType, battle.result, battle.guildNo)).Take(TicketsPerDay));
        var activity = play.Ask<GuildBattleActivityLogDataClass>(eServerAPIType.RequestGuildBattleActivityLog,
            new RequestGuildBattleActivityLogClass { guildMemberNo = [DataManager.GetUserNo()] }.ToJson());
        Assert.Equal(0, activity.logList!.Single().ticket);
    }

    /// <summary>Sleeps until the next morning, and finds in the mail box what the seasons that have ended were worth.</summary>
    void SleepAndTakeRewards()
    {
        eGuildBattleType[] types = [RepresentativeHero, Elite, GuildExperience];
        int[] seasons = [.. types.Select(Season)];
        AskGuild();
        long extraPoints = Guild.guildInfo.guildPoint - Guild.guildInfo.guildExperience;
        int mails = Rewards().Count();
        DateTime morning = Util.GetNowDateTime().Date.AddDays(1).AddHours(10);
        play = OwnGuild.Restart(play, (float)(morning - Util.GetNowDateTime()).TotalHours);
        play.Step(60f);
        AskGuild();

        List<int> expected = [];
        foreach (var (type, season) in types.Zip(seasons))
            if (Season(type) > season && Ranking(type, season) is { ranking: not 9999 } ended)
            {
                int tier = Array.FindIndex([.. lastPlaces, int.MaxValue], last => ended.ranking <= last);
                GuildBattleRewardAsset promised = DataManager.Instance.commonData.guildBattleRewardInfo.GetRankingList(type)!.rewardItem[tier]!;
                extraPoints += promised.guildPointAmount;
                expected.Add(type == Elite && foughtIn.Contains((type, season)) ? (promised.amount[0] * 11 + 9) / 10 : promised.amount[0]);
            }
        Assert.Equal(expected.Order(), Rewards().Skip(mails).Select(mail => (int)mail.assetList[0].amount).Order());
        if (Guild.IsImMaster())    // another one spends them
            Assert.Equal(extraPoints, Guild.guildInfo.guildPoint - Guild.guildInfo.guildExperience);
    }

    void AskGuild()
    {
        Guild.RequestGuildInfo(needToForceUpdate: true);
        play.Step(1f);
    }

    static IEnumerable<MailInfo> Rewards() => Player.mailData.mailList.Where(mail => mail.title == "길드전 보상");
}
