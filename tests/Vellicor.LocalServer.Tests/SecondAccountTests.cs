using Api = Roveru77.eServerAPIType;

namespace Vellicor.LocalServer.Tests;

/// <summary>Two accounts of one machine live on the same main server: at the same time, or one after the other.</summary>
public class SecondAccountTests
{
    [Fact]
    public async Task Whoever_begins_anew_is_not_taken_for_the_account_that_was_deleted()
    {
        await using AtHome home = await AtHome.StartAsync();
        int lenka = await home.PlayOn(server: 0, "Lenka");
        await Found(home, needsApproval: false);
        home.Time.Now += TimeSpan.FromHours(30);
        await home.Get(Api.RequestGuildInfo, "{}");    // others have joined
        await home.Get(Api.DeleteAccount);

        int marek = await home.PlayOn(server: 0, "Marek");
        GuildListInfoClass guild = await Join(home);
        Assert.NotEqual((lenka, "Marek"), (guild.guildMasterUserNo, guild.guildMasterNickName));
        var joined = (UserGuildInfo)await home.Get(Api.RequestGuildInfo, "{}");
        Assert.Equal(marek, Assert.Single(joined.guildMemerList!, member => member.userNickName == "Marek").userNo);
        Assert.Contains(joined.guildMemerList!, member => member.userNo == joined.guildMasterNo);
        var army = (GuildArmyInfoClass)await home.Get(Api.RequestGuildArmy, "{}");
        Assert.Equal(joined.guildMemerList!.Length - 1, army.ally!.Length);
    }

    [Fact]
    public async Task What_one_account_says_the_other_reads_under_its_name()
    {
        await using AtHome home = await AtHome.StartAsync();
        int lenka = await home.PlayOn(server: 0, "Lenka");
        await home.Get(Api.SendChatMessage, new SendChatMessageInfoClass { language = "KR", message = "Hello from Lenka" }.ToJson());
        await home.PlayOn(server: 1, "Marek");
        var chat = (ChatListClass)await home.Get(Api.RequestChatList, new RequestChatListClass { communityLang = "KR" }.ToJson());
        Assert.Equal("Lenka", Assert.Single(chat.chatList!, line => line.userNo == lenka).userNickname);
    }

    /// <summary>One account leads a guild. The other one is sent away from it, or has asked to join and finds it gone.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task An_account_goes_on_without_the_guild_of_the_other(bool isGone)
    {
        await using AtHome home = await AtHome.StartAsync();
        int marek = await home.PlayOn(server: 1, "Marek");
        await home.PlayOn(server: 0, "Lenka");
        await Found(home, needsApproval: isGone);
        await home.PlayOn(server: 1, "Marek");
        await Join(home);
        await home.PlayOn(server: 0, "Lenka");
        await home.Get(Api.RequestLeaveGuild, (isGone
            ? new RequestLeaveGuild { leaveGuildType = eLeaveGuildType.Self }
            : new RequestLeaveGuild { leaveGuildType = eLeaveGuildType.Banishment, userNo = marek }).ToJson());
        home.Time.Now += TimeSpan.FromDays(8);    // the guild's week has ended

        await home.PlayOn(server: 1, "Marek");
        await home.Get(Api.CheckConnect, new RequestCheckConnectClass { userNo = marek, requestMailList = true }.ToJson());
        Assert.Equal(0, ((UserGuildInfo)await home.Get(Api.RequestGuildInfo, "{}")).guildNo);
        await home.Get(Api.CreateGuild, new RequestCreateGuildClass { guildName = "IvyGate" }.ToJson());
    }

    /// <summary>
    /// The jewels of packages that one account shares with the other are paid for. The game asks until it has an answer, over days; and two that have
    /// waited for the line reach the server in the same second.
    /// </summary>
    [Fact]
    public async Task Gifts_for_the_other_account_arrive()
    {
        await using AtHome home = await AtHome.StartAsync();
        int marek = await home.PlayOn(server: 1, "Marek");
        await home.PlayOn(server: 0, "Lenka");
        await Found(home, needsApproval: false);
        await home.PlayOn(server: 1, "Marek");
        await Join(home);
        await home.PlayOn(server: 0, "Lenka");
        SendGuildGiftInfo share = new() { userNo = marek, assetType = eAssetType.Jewel, amount = 750 };
        string gift = new RequestSendGuildGiftClass { sendGuildGiftList = [share, share] }.ToJson();
        for (int day = 0; day < 3; day++)
        {
            foreach (string key in (string[])["first", "second"])
            {
                var (_, answer) = await home.Forms.Repeat(key, ("Mode", $"{(int)Api.SendGuildGift}"), ("Server", "0"), ("Slot", "0"), ("Data", gift));
                Assert.Equal("OK", answer);
            }
            home.Time.Now += TimeSpan.FromDays(1);
        }

        await home.PlayOn(server: 1, "Marek");
        var news = (CheckConnectClass)await home.Get(Api.CheckConnect, new RequestCheckConnectClass { userNo = marek, requestMailList = true }.ToJson());
        Assert.Equal(4, news.mailList!.Count(mail => mail!.assetList is [{ assetType: eAssetType.Jewel, amount: 750 }]));
    }

    /// <summary>The elite squad of the season was named before, without the new master.</summary>
    [Fact]
    public async Task Whoever_is_handed_the_guild_leads_its_elite()
    {
        await using AtHome home = await AtHome.StartAsync();
        int lenka = await home.PlayOn(server: 0, "Lenka");
        await Found(home, needsApproval: false);
        int marek = await home.PlayOn(server: 1, "Marek");
        await Join(home);
        home.Time.Now += TimeSpan.FromHours(30);
        await home.PlayOn(server: 0, "Lenka");
        int[] others = [.. ((UserGuildInfo)await home.Get(Api.RequestGuildInfo, "{}")).guildMemerList!.Select(member => member.userNo).Except([lenka, marek]).Take(3)];
        await home.Get(Api.RequestSetGuildBattleEliteSquad, new RequestSetGuildBattleEliteSquad { squad = [lenka, .. others] }.ToJson());
        await home.Get(Api.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = marek }.ToJson());

        await home.PlayOn(server: 1, "Marek");
        var found = (SearchGuildBattleResultClass)await home.Get(Api.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = eGuildBattleType.Elite }.ToJson());
        Assert.Equal(3, found.ally!.Length);
    }

    /// <summary>Both fight side by side: the strong one alone would beat all whom the other could.</summary>
    [Fact]
    public async Task A_beginner_beside_a_strong_account_meets_strong_guilds()
    {
        await using AtHome home = await AtHome.StartAsync();
        await home.PlayOn(server: 0, "Lenka");
        await home.Grow(record: 500, power: 3_000_000);
        await Found(home, needsApproval: false);
        await home.PlayOn(server: 1, "Marek");
        await Join(home);
        SaveDataClass marek = await home.LoadSave();
        float allies = StrengthOf([marek, .. ((GuildArmyInfoClass)await home.Get(Api.RequestGuildArmy, "{}")).ally!]);
        var found = (SearchGuildBattleResultClass)await home.Get(Api.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = eGuildBattleType.RepresentativeHero }.ToJson());
        Assert.InRange(StrengthOf(found.opponent!) / allies, 0.8f, 1f);

        static float StrengthOf(SaveDataClass[] side) => side.Sum(save => (float)AtHome.StrengthOf(new UserData(save))) / MathF.Sqrt(side.Length);
    }

    [Fact]
    public async Task The_strongest_member_follows_a_master_who_leaves()
    {
        await using AtHome home = await AtHome.StartAsync();
        await home.PlayOn(server: 0, "Lenka");
        await Found(home, needsApproval: false);
        int marek = await home.PlayOn(server: 1, "Marek");
        UserSaveDataOrgClass player = await home.Load();
        player.realMaxStageLevel = 5000;
        await home.Forms.Save(player, server: 1);
        await Join(home);
        await home.PlayOn(server: 0, "Lenka");
        home.Time.Now += TimeSpan.FromHours(30);
        await home.Get(Api.RequestLeaveGuild, new RequestLeaveGuild { leaveGuildType = eLeaveGuildType.Self }.ToJson());
        await home.PlayOn(server: 1, "Marek");
        Assert.Equal(marek, ((UserGuildInfo)await home.Get(Api.RequestGuildInfo, "{}")).guildMasterNo);
    }

    /// <summary>Both the running season and the one before. Nobody has fought for the elite.</summary>
    [Fact]
    public async Task A_guild_has_one_rank_whoever_looks()
    {
        await using AtHome home = await AtHome.StartAsync();
        await home.PlayOn(server: 0, "Lenka");
        await Found(home, needsApproval: false);
        int guild = ((UserGuildInfo)await home.Get(Api.RequestGuildInfo, "{}")).guildNo;
        await home.PlayOn(server: 1, "Marek");
        home.Time.Now += TimeSpan.FromDays(13);
        await Places();    // also while none of its players plays
        await home.PlayOn(server: 0, "Lenka");
        await home.Get(Api.RequestGuildInfo, "{}");
        string founder = await Places();
        await home.PlayOn(server: 1, "Marek");
        Assert.Equal(founder, await Places());
        await home.PlayOn(server: 0, "Lenka");
        await home.Get(Api.RequestLeaveGuild, new RequestLeaveGuild().ToJson());
        Assert.Equal(founder, await Places());

        async Task<string> Places()
        {
            List<string> places = [];
            int[] running = ((GuildBattleInfoClass)await home.Get(Api.GetGuildBattleInfo)).seasonCount;
            for (var type = eGuildBattleType.RepresentativeHero; type <= eGuildBattleType.GuildExperience; type++)
                for (int back = 0; back < 2; back++)
                    for (int page = 0; page < 6; page++)
                        places.AddRange(((GuildRankingDataClass)await home.Get(Api.GuildRankingList,
                            new RequestGuildRankingClass { battleType = type, seasonCount = running[(int)type - 1] - back, page = page }.ToJson())).rankingList!
                            .Where(row => row.guildNo == guild).Select(row => $"{type} {back}: {row.ranking} {row.rating}"));
            Assert.Equal(4, places.Count);
            return string.Join(", ", places);
        }
    }

    /// <summary>Five seasons of three days have ended, and two weeks. The founder plays on for a while.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Whoever_is_no_member_any_more_is_paid_for_the_seasons_before(bool isSentAway)
    {
        await using AtHome home = await AtHome.StartAsync();
        await home.PlayOn(server: 0, "Lenka");
        await Found(home, needsApproval: false);
        int marek = await home.PlayOn(server: 1, "Marek");
        await Join(home);
        home.Time.Now += TimeSpan.FromDays(14);
        if (isSentAway)
            await home.PlayOn(server: 0, "Lenka");
        await home.Get(Api.RequestLeaveGuild, (isSentAway
            ? new RequestLeaveGuild { leaveGuildType = eLeaveGuildType.Banishment, userNo = marek }
            : new RequestLeaveGuild { leaveGuildType = eLeaveGuildType.Self }).ToJson());
        await home.PlayOn(server: 0, "Lenka");
        int earned = (await home.Mails()).Count(IsReward);
        home.Time.Now += TimeSpan.FromDays(8);
        await home.Mails();
        await home.PlayOn(server: 1, "Marek");
        var news = (CheckConnectClass)await home.Get(Api.CheckConnect, new RequestCheckConnectClass { userNo = marek, requestMailList = true }.ToJson());
        Assert.Equal((7, 7), (earned, news.mailList!.Count(IsReward)));

        static bool IsReward(MailInfoClass? mail) => mail!.title == "길드전 보상";
    }

    /// <summary>Time passes for the guild while a member plays whose account is on the same machine.</summary>
    [Fact]
    public async Task Nobody_gets_past_a_master_who_wants_to_be_asked()
    {
        await using AtHome home = await AtHome.StartAsync();
        int lenka = await home.PlayOn(server: 0, "Lenka");
        await Found(home, needsApproval: true);
        int marek = await home.PlayOn(server: 1, "Marek");
        await Join(home);
        home.Time.Now += TimeSpan.FromMinutes(11);
        await home.Get(Api.RequestGuildInfo, "{}");
        home.Time.Now += TimeSpan.FromHours(30);
        var guild = (UserGuildInfo)await home.Get(Api.RequestGuildInfo, "{}");
        Assert.Equal([lenka, marek], guild.guildMemerList!.Select(member => member.userNo));
    }

    static Task<object> Found(AtHome home, bool needsApproval) =>
        home.Get(Api.CreateGuild, new RequestCreateGuildClass { guildName = "LanternOak", joinManual = needsApproval }.ToJson());

    static async Task<GuildListInfoClass> Join(AtHome home)
    {
        GuildListInfoClass guild = ((GuildListDataClass)await home.Get(Api.RequestGuildList, "LanternOak")).guildList!.Single();
        var answer = (RequestGuildJoinResultClass)await home.Get(Api.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guild.no }.ToJson());
        Assert.NotEqual(eRequestGuildJoinResult.Error, answer.result);
        return guild;
    }
}
