namespace Vellicor.LocalServer;

/// <summary>
/// Sends the mails that a player has earned since the last time: rewards of seasons and of bought packages, and gifts. Each mail has a key, which is stored
/// with it as its reason, so that no mail is sent twice.
/// </summary>
static class RewardMails
{
    const int WelcomeJewels = 300;

    /// <summary>Jewels that each guild member gets once a week.</summary>
    const int GuildGiftJewels = 50;

    /// <summary>The number of days on which a daily package brings a reward.</summary>
    const int DaysPerPackage = CommonDefinition.DAILY_PACKAGE_DAY;

    /// <summary>The reward of the member with the most research for the guild is increased by this fraction.</summary>
    const float MaxResearchBonus = 0.5f;

    /// <summary>The reward of a player who has fought for the guild's elite squad is increased by this fraction.</summary>
    const float EliteBonus = CommonDefinition.GUILD_ELITE_BATTLE_BONUS_PERCENTAGE / 100f;

    public static void SendAllDue(RequestContext context)
    {
        Mails.SendOnce(context, reason: "welcome", title: "선물", CreateAsset(eAssetType.Jewel, WelcomeJewels));
        SendMatchRewards(context);
        SendPackageRewards(context, eStoreItemID.DailyJewelPackage,
            productID: Global.DAILY_JEWEL_PACKAGE, finishTime: context.Player.dailyJewelPackageFinishTime);
        SendPackageRewards(context, eStoreItemID.LiteDailyJewelPackage,
            productID: Global.LITE_DAILY_JEWEL_PACKAGE, finishTime: context.Player.liteDailyJewelPackageFinishTime);
        Guild? guild = GuildRequests.UpdateOwnGuild(context);
        if (guild is not null)
            SendGuildRewards(context, guild);
    }

    /// <summary>Sends the rewards for the player's ranks in seasons that have ended.</summary>
    static void SendMatchRewards(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        foreach (SeasonResult result in standing.results)
        {
            if (result.type == ePvPType.Normal)
                continue;
            Season currentSeason = Season.GetCurrent(context.Realm, result.type);
            bool isSeasonOver = result.season < currentSeason.Number;
            if (!isSeasonOver)
                continue;
            string mailKey = $"{result.type} {result.season}";
            if (Mails.IsSent(context, mailKey))
                continue;
            if (Match.CanStillBeWon(context, MatchKind.PvP, (int)result.type, result.season))
                continue;

            Season endedSeason = currentSeason.WithNumber(result.season);
            int rank = Ranking.CreateByMatches(context, standing, result.type, endedSeason).PlayerRank;
            PvPRewardAsset reward = Rewards.GetMatchReward(result.type, rank);
            Mails.SendOnce(context, mailKey, Util.GetRewardMailTitle(result.type, rank), [.. reward.asset.Zip(reward.amount, CreateAsset)]);
        }
    }

    /// <summary>
    /// Sends the rewards of a daily package that are due. Each package pays on thirty days from its delivery on. If the player was away, one mail holds the
    /// rewards of all those days.
    /// </summary>
    /// <param name="finishTime">When the latest package of this kind ends, as the save tells it. Empty without one.</param>
    static void SendPackageRewards(RequestContext context, eStoreItemID package, string productID, string finishTime)
    {
        int rewardsInAllPackages = DaysPerPackage * StoreRequests.CountDelivered(context, productID);
        if (rewardsInAllPackages == 0)
            return;

        Enum.TryParse(context.Player.language, out eSupportLanguage language);
        var dailyReward = StoreInfo.GetDailyReward(package, context.MainServer, language);
        int sentRewards = GetSentHonour(context, productID) / dailyReward.Honor;
        int unsentRewards = rewardsInAllPackages - sentRewards;

        int today = context.Now.ToDayNumber();
        string keyOfFirstMailToday = $"{productID} {today}";
        string keyOfSecondMailToday = $"{productID} {today} {unsentRewards}";    // with the same key, it wouldn't be sent
        bool wasMailSentToday = Mails.IsSent(context, keyOfFirstMailToday);
        int rewardsForLaterDays = CountDaysAfterToday(finishTime, today);
        int dueRewards = CountDueRewards(unsentRewards, rewardsForLaterDays, wasMailSentToday);
        if (dueRewards <= 0)
            return;

        string mailKey = wasMailSentToday ? keyOfSecondMailToday : keyOfFirstMailToday;
        AssetInfoClass jewels = CreateAsset(eAssetType.Jewel, dueRewards * dailyReward.Jewels);
        AssetInfoClass honour = CreateAsset(eAssetType.HonorPoint, dueRewards * dailyReward.Honor);
        Mails.SendOnce(context, mailKey, title: "매일 보석 패키지", jewels, honour);
    }

    /// <summary>
    /// How many rewards of a daily package are sent now: all for the days up to today that weren't sent yet. If no mail was sent today, at least one reward is
    /// sent, even if none is due, as long as the package has any left.
    /// </summary>
    static int CountDueRewards(int unsentRewards, int rewardsForLaterDays, bool wasMailSentToday)
    {
        int rewardsUntilToday = unsentRewards - rewardsForLaterDays;
        int minRewards = wasMailSentToday ? 0 : 1;
        return Math.Min(unsentRewards, Math.Max(rewardsUntilToday, minRewards));
    }

    /// <summary>On how many days after today a daily package still pays. The last one is the day before the package ends.</summary>
    static int CountDaysAfterToday(string finishTime, int today)
    {
        if (finishTime.Length == 0)
            return 0;
        int lastPaidDay = finishTime.ToDateTime().ToDayNumber() - 1;
        return Math.Max(0, lastPaidDay - today);
    }

    /// <summary>
    /// The sum of the honour points in all mails that were sent for a daily package. Each daily reward contains the same number of them, so this sum tells how
    /// many rewards were sent.
    /// </summary>
    static int GetSentHonour(RequestContext context, string productID) => context.Database.Read(
        "SELECT coalesce(sum(json_extract(assets, '$[1].amount')), 0) FROM mail WHERE user_no = $1 AND reason LIKE $2 || ' %'",
        row => row.GetInt32(0), context.Account.UserNo, productID)[0];

    static void SendGuildRewards(RequestContext context, Guild guild)
    {
        int week = Season.GetCurrent(context.Realm, eGuildBattleType.GuildExperience).Number;
        if (guild.members.Count > 1)
            Mails.SendOnce(context, $"guild gift {week}", "길드 선물", CreateAsset(eAssetType.Jewel, GuildGiftJewels));
        SendGuildSeasonRewards(context, guild, isLeaving: false);
    }

    /// <summary>Sends the rewards for the guild's ranks in seasons that have ended since the player joined it.</summary>
    /// <param name="isLeaving">Whether the player is about to leave the guild. Then no battle can be won any more.</param>
    public static void SendGuildSeasonRewards(RequestContext context, Guild guild, bool isLeaving)
    {
        bool hasEarnedPoints = false;
        DateTime joiningTime = State.Read<GuildPart>(context).changedAt.ToDateTime();
        foreach (GuildResult result in guild.results)
        {
            Season currentSeason = Season.GetCurrent(context.Realm, result.type);
            Season season = currentSeason.WithNumber(result.season);
            string mailKey = $"guild {guild.no} {result.type} {result.season}";
            bool hasEndedSinceJoining = result.season < currentSeason.Number && season.End > joiningTime;
            if (!hasEndedSinceJoining || Mails.IsSent(context, mailKey))
                continue;
            if (!isLeaving && Match.CanStillBeWon(context, MatchKind.Guild, (int)result.type, result.season))
                continue;

            int rank = GuildRanking.Create(context, result.type, season).FindGuild(guild.no).Rank;
            GuildBattleRewardAsset reward = Rewards.GetGuildBattleReward(rank);
            int amount = (int)MathF.Ceiling(reward.amount[0] * GetRewardFactor(context, guild, result));
            AssetInfoClass item = CreateAsset(reward.asset[0], amount);
            item.itemID = eItemID.BlessingJewel;
            item.itemQuility = eItemQuality.A;
            Mails.SendOnce(context, mailKey, Util.GetRewardMailTitle(result.type, rank), item);

            // The guild gets its points only once, even if several accounts are members.
            if (!result.isPaid)
            {
                guild.points += reward.guildPointAmount;
                result.isPaid = true;
                hasEarnedPoints = true;
            }
        }
        if (hasEarnedPoints)
            Guilds.Store(context, guild);
    }

    /// <summary>
    /// The factor by which the player's reward for the guild's rank in a season is multiplied. It is 1, or higher for a player who has done more research than
    /// others or has fought in the elite squad.
    /// </summary>
    static float GetRewardFactor(RequestContext context, Guild guild, GuildResult result)
    {
        if (result.type == eGuildBattleType.GuildExperience)
            return 1f + MaxResearchBonus * GuildRequests.GetResearchLead(context, guild);
        bool hasFoughtForElite = result.type == eGuildBattleType.Elite && Match.HasFought(context, MatchKind.Guild, (int)result.type, result.season);
        return hasFoughtForElite ? 1f + EliteBonus : 1f;
    }

    static AssetInfoClass CreateAsset(eAssetType type, int amount) => new() { assetType = type, amount = amount };
}
