namespace Vellicor.LocalServer;

/// <summary>Finds out what a player has done and earned since the last time, and writes the mails. Each reason counts once.</summary>
static class RewardMails
{
    const int WelcomeJewels = 300, GiftJewels = 50, DaysOfPackage = 30;

    /// <summary>Shares of the guild's reward: for the first in research, and for those of the elite squad who have fought.</summary>
    const float MostForResearch = 0.5f, MoreForElite = 0.1f;

    public static void SendAllDue(RequestContext context)
    {
        Mails.Send(context, "welcome", "선물", Asset(eAssetType.Jewel, WelcomeJewels));
        PayMatches(context);
        SharePackage(context, eStoreItemID.DailyJewelPackage, Global.DAILY_JEWEL_PACKAGE, context.Player.dailyJewelPackageFinishTime);
        SharePackage(context, eStoreItemID.LiteDailyJewelPackage, Global.LITE_DAILY_JEWEL_PACKAGE, context.Player.liteDailyJewelPackageFinishTime);
        if (GuildModes.FindOwnGuild(context) is { } guild)
            PayGuild(context, guild);
        RememberLeading(context);
    }

    static void PayMatches(RequestContext context)
    {
        var standing = State.Read<Standing>(context);
        foreach (SeasonResult result in standing.results)
        {
            if (result.type == ePvPType.Normal)
                continue;
            Season season = Season.GetCurrent(context.Realm, result.type);
            if (result.season >= season.Number || Mails.IsSent(context, $"{result.type} {result.season}")
                || Match.CanStillBeWon(context, MatchKind.PvP, (int)result.type, result.season))
                continue;
            int place = Ranking.CreateByMatches(context, standing, result.type, season.WithNumber(result.season)).PlayerRank;
            PvPRewardAsset reward = Rewards.GetMatchReward(result.type, place);
            Mails.Send(context, $"{result.type} {result.season}", "PvP 보상", [.. reward.asset.Zip(reward.amount, Asset)]);
        }
    }

    /// <summary>
    /// Thirty shares for each package, one a day from its delivery on. All that aren't for days to come are due: those of days on which the player
    /// was away come in one mail, whatever was bought since.
    /// </summary>
    static void SharePackage(RequestContext context, eStoreItemID package, string product, string finishTime)
    {
        int left = DaysOfPackage * StoreModes.CountDelivered(context, product);
        if (left == 0)
            return;
        (int jewels, int honour) = StoreInfo.GetDailyShare(package, context.MainServer, Enum.TryParse(context.Player.language, out eSupportLanguage language) ? language : default);
        left -= HonourSent(context, product) / honour;
        int today = context.Now.ToDayNumber();
        // The package ends in the course of a day that is no longer its own.
        int toCome = finishTime.Length == 0 ? 0 : Math.Max(0, finishTime.ToDateTime().ToDayNumber() - 1 - today);
        string reason = $"{product} {today}";
        bool hasToday = Mails.IsSent(context, reason);
        int days = Math.Min(left, Math.Max(left - toCome, hasToday ? 0 : 1));
        if (days > 0)
            Mails.Send(context, hasToday ? $"{reason} {left}" : reason, "매일 보석 패키지", Asset(eAssetType.Jewel, days * jewels), Asset(eAssetType.HonorPoint, days * honour));
    }

    /// <summary>Of a package. Its jewels count for nothing here: a player may get more of them in another language.</summary>
    static int HonourSent(RequestContext context, string product) => context.Database.Read(
        "SELECT coalesce(sum(json_extract(assets, '$[1].amount')), 0) FROM mail WHERE user_no = $1 AND reason LIKE $2 || ' %'", row => row.GetInt32(0), context.Account.UserNo, product)[0];

    static void PayGuild(RequestContext context, Guild guild)
    {
        int week = Season.GetCurrent(context.Realm, eGuildBattleType.GuildExperience).Number;
        if (guild.members.Count > 1)
            Mails.Send(context, $"guild gift {week}", "길드 선물", Asset(eAssetType.Jewel, GiftJewels));
        SendGuildSeasonRewards(context, guild, isLast: false);
    }

    /// <param name="isLast">The player is about to be no member any more.</param>
    public static void SendGuildSeasonRewards(RequestContext context, Guild guild, bool isLast)
    {
        bool hasEarned = false;
        DateTime joined = State.Read<GuildPart>(context).changedAt.ToDateTime();
        foreach (GuildResult result in guild.results)
        {
            int running = Season.GetCurrent(context.Realm, result.type).Number;
            Season season = Season.GetCurrent(context.Realm, result.type).WithNumber(result.season);
            string reason = $"guild {guild.no} {result.type} {result.season}";
            if (result.season >= running || season.End <= joined || Mails.IsSent(context, reason)
                || !isLast && Match.CanStillBeWon(context, MatchKind.Guild, (int)result.type, result.season))
                continue;
            var (place, _) = GuildRanking.Create(context, result.type, season).FindGuild(guild.no);
            GuildBattleRewardAsset reward = Rewards.GetGuildBattleReward(place);
            AssetInfoClass item = Asset(reward.asset[0], (int)MathF.Ceiling(reward.amount[0] * OwnShare(context, guild, result)));
            (item.itemID, item.itemQuility) = (eItemID.BlessingJewel, eItemQuality.A);
            Mails.Send(context, reason, "길드전 보상", item);
            // Several players may be members, but the guild earns its points once.
            if (result.isPaid)
                continue;
            guild.points += reward.guildPointAmount;
            result.isPaid = hasEarned = true;
        }
        if (hasEarned)
            Guilds.Store(context, guild);
    }

    /// <summary>Nobody gets less than the rewards promise; whoever has done more for them gets more.</summary>
    static float OwnShare(RequestContext context, Guild guild, GuildResult result) => result.type switch
    {
        eGuildBattleType.GuildExperience => 1f + MostForResearch * GuildModes.GetResearchLead(context, guild),
        eGuildBattleType.Elite when Match.HasFought(context, MatchKind.Guild, (int)result.type, result.season) => 1f + MoreForElite,
        _ => 1f,
    };

    /// <summary>The others only climb: without a match on this day the player has led since it began.</summary>
    static void RememberLeading(RequestContext context)
    {
        var daily = State.Read<Daily>(context);
        DateTime now = context.Now;
        if (daily.ledOn.Exists(day => (int)day == now.ToDayNumber()) || !PvpModes.IsSeasonLeader(context))
            return;
        bool hasFought = Match.GetNewest(context, MatchKind.PvP, count: 1) is [var last] && last.Opened.ToDateTime() >= now.Date;
        daily.ledOn.Add((double)(hasFought ? now : now.Date).Ticks / TimeSpan.TicksPerDay);
        State.Write(context, daily);
    }

    static AssetInfoClass Asset(eAssetType type, int amount) => new() { assetType = type, amount = amount };
}
