namespace Vellicor.LocalServer;

/// <summary>Finds out what a player has done and earned since the last time, and writes the mails. Each reason counts once.</summary>
static class Postman
{
    const int WelcomeJewels = 300, GiftJewels = 50, DaysOfPackage = 30;

    /// <summary>Shares of the guild's reward: for the first in research, and for those of the elite squad who have fought.</summary>
    const float MostForResearch = 0.5f, MoreForElite = 0.1f;

    public static void Write(Call call)
    {
        Mails.Send(call, "welcome", "선물", Asset(eAssetType.Jewel, WelcomeJewels));
        PayMatches(call);
        SharePackage(call, eStoreItemID.DailyJewelPackage, Global.DAILY_JEWEL_PACKAGE, call.Player.dailyJewelPackageFinishTime);
        SharePackage(call, eStoreItemID.LiteDailyJewelPackage, Global.LITE_DAILY_JEWEL_PACKAGE, call.Player.liteDailyJewelPackageFinishTime);
        if (GuildModes.Own(call) is { } guild)
            PayGuild(call, guild);
        RememberLeading(call);
    }

    static void PayMatches(Call call)
    {
        var standing = State.Read<Standing>(call);
        foreach (SeasonResult result in standing.results)
        {
            if (result.type == ePvPType.Normal)
                continue;
            Season season = Season.Of(call.Realm, result.type);
            if (result.season >= season.Number || Mails.IsSent(call, $"{result.type} {result.season}")
                || Match.MayBeWon(call, MatchKind.PvP, (int)result.type, result.season))
                continue;
            int place = Ladder.OfMatches(call, standing, result.type, season.Numbered(result.season)).OwnPlace;
            PvPRewardAsset reward = Rewards.OfPlace(result.type, place);
            Mails.Send(call, $"{result.type} {result.season}", "PvP 보상", [.. reward.asset.Zip(reward.amount, Asset)]);
        }
    }

    /// <summary>
    /// Thirty shares for each package, one a day from its delivery on. All that aren't for days to come are due: those of days on which the player
    /// was away come in one mail, whatever was bought since.
    /// </summary>
    static void SharePackage(Call call, eStoreItemID package, string product, string finishTime)
    {
        int left = DaysOfPackage * StoreModes.CountDelivered(call, product);
        if (left == 0)
            return;
        (int jewels, int honour) = StoreInfo.GetDailyShare(package, call.MainServer, Enum.TryParse(call.Player.language, out eSupportLanguage language) ? language : default);
        left -= HonourSent(call, product) / honour;
        int today = call.Realm.Clock.Now.DayNumber();
        // The package ends in the course of a day that is no longer its own.
        int toCome = finishTime.Length == 0 ? 0 : Math.Max(0, finishTime.ToDateTime().DayNumber() - 1 - today);
        string reason = $"{product} {today}";
        bool hasToday = Mails.IsSent(call, reason);
        int days = Math.Min(left, Math.Max(left - toCome, hasToday ? 0 : 1));
        if (days > 0)
            Mails.Send(call, hasToday ? $"{reason} {left}" : reason, "매일 보석 패키지", Asset(eAssetType.Jewel, days * jewels), Asset(eAssetType.HonorPoint, days * honour));
    }

    /// <summary>Of a package. Its jewels count for nothing here: a player may get more of them in another language.</summary>
    static int HonourSent(Call call, string product) => call.Database.Read(
        "SELECT coalesce(sum(json_extract(assets, '$[1].amount')), 0) FROM mail WHERE user_no = $1 AND reason LIKE $2 || ' %'", row => row.GetInt32(0), call.Account.UserNo, product)[0];

    static void PayGuild(Call call, Guild guild)
    {
        int week = Season.Of(call.Realm, eGuildBattleType.GuildExperience).Number;
        if (guild.members.Count > 1)
            Mails.Send(call, $"guild gift {week}", "길드 선물", Asset(eAssetType.Jewel, GiftJewels));
        PayGuildSeasons(call, guild, isLast: false);
    }

    /// <param name="isLast">The player is about to be no member any more.</param>
    public static void PayGuildSeasons(Call call, Guild guild, bool isLast)
    {
        bool hasEarned = false;
        DateTime joined = State.Read<GuildPart>(call).changedAt.ToDateTime();
        foreach (GuildResult result in guild.results)
        {
            int running = Season.Of(call.Realm, result.type).Number;
            Season season = Season.Of(call.Realm, result.type).Numbered(result.season);
            string reason = $"guild {guild.no} {result.type} {result.season}";
            if (result.season >= running || season.End <= joined || Mails.IsSent(call, reason)
                || !isLast && Match.MayBeWon(call, MatchKind.Guild, (int)result.type, result.season))
                continue;
            var (place, _) = GuildLadder.Of(call, result.type, season).PlaceOf(guild.no);
            GuildBattleRewardAsset reward = Rewards.OfGuildPlace(place);
            AssetInfoClass item = Asset(reward.asset[0], (int)MathF.Ceiling(reward.amount[0] * OwnShare(call, guild, result)));
            (item.itemID, item.itemQuility) = (eItemID.BlessingJewel, eItemQuality.A);
            Mails.Send(call, reason, "길드전 보상", item);
            // Several players may be members, but the guild earns its points once.
            if (result.isPaid)
                continue;
            guild.points += reward.guildPointAmount;
            result.isPaid = hasEarned = true;
        }
        if (hasEarned)
            Guilds.Keep(call, guild);
    }

    /// <summary>Nobody gets less than the rewards promise; whoever has done more for them gets more.</summary>
    static float OwnShare(Call call, Guild guild, GuildResult result) => result.type switch
    {
        eGuildBattleType.GuildExperience => 1f + MostForResearch * GuildModes.ResearchedLess(call, guild),
        eGuildBattleType.Elite when Match.HasFought(call, MatchKind.Guild, (int)result.type, result.season) => 1f + MoreForElite,
        _ => 1f,
    };

    /// <summary>The others only climb: without a match on this day the player has led since it began.</summary>
    static void RememberLeading(Call call)
    {
        var daily = State.Read<Daily>(call);
        DateTime now = call.Realm.Clock.Now;
        if (daily.ledOn.Exists(day => (int)day == now.DayNumber()) || !PvpModes.LeadsSeason(call))
            return;
        bool hasFought = Match.Newest(call, MatchKind.PvP, count: 1) is [var last] && last.Opened.ToDateTime() >= now.Date;
        daily.ledOn.Add((double)(hasFought ? now : now.Date).Ticks / TimeSpan.TicksPerDay);
        State.Keep(call, daily);
    }

    static AssetInfoClass Asset(eAssetType type, int amount) => new() { assetType = type, amount = amount };
}
