namespace Vellicor.LocalServer.Tests;

/// <summary>How strong citizens are, and whether they are the same everywhere.</summary>
public class StrengthTests(ITestOutputHelper output)
{
    enum Deed { None, FoundGuild, LeaveGuild, JoinGuild, JoinIslands, Rebirth }

    /// <summary>A moment of a player's first month.</summary>
    /// <param name="Power">The battle power of the team. A rebirth lowers it.</param>
    sealed record Moment(double Hours, int HighestStage, long Power, Deed Deed = Deed.None);

    /// <summary>The first hour comes from a game that was really played. Then the player grows steadily for a month.</summary>
    static readonly Moment[] moments =
    [
        new(0.1,        9,       190),
        new(0.2,       20,     2_100, Deed.FoundGuild),
        new(0.5,       36,     2_400, Deed.JoinIslands),
        new(5,         36,     1_600, Deed.Rebirth),
        new(24,       150,    12_000),
        new(25,       150,     5_000, Deed.Rebirth),
        new(24 * 7,  1100,   200_000, Deed.JoinIslands),
        new(170,     1100,    40_000, Deed.Rebirth),
        new(180,     1200,   150_000, Deed.LeaveGuild),
        new(200,     1300,   250_000, Deed.JoinGuild),
        new(24 * 30, 6000, 2_000_000),
    ];

    const int StrongestCitizen = 20_003_999;

    /// <summary>Players with a lower record meet the citizens of this one on the stage map.</summary>
    const float MinStageOfStageMap = 200f;

    /// <summary>The power of citizens is rounded by up to this much.</summary>
    const float Rounding = 0.04f;

    GameWithServer game = null!;

    /// <summary>What doesn't fit, in words for the person who reads the result.</summary>
    readonly List<string> faults = [];

    [Fact]
    public async Task Citizens_fit_the_player_at_every_moment()
    {
        await using (game = await GameWithServer.StartAsync())
        {
            DateTimeOffset start = game.Clock.Now;
            long bestStrength = 0, strengthForIslands = 0, strongestBefore = 0;
            int islandSeason = 0;
            foreach (Moment moment in moments)
            {
                game.Clock.Now = start.AddHours(moment.Hours);
                long strength = await game.SaveWithTeam(moment.HighestStage, moment.Power);
                bestStrength = Math.Max(bestStrength, strength);
                await Do(moment.Deed);
                // Holders are chosen when the player takes part in the islands, and when a new season begins.
                int season = (await game.GetIslands()).season;
                if (moment.Deed == Deed.JoinIslands || season != islandSeason)
                    strengthForIslands = bestStrength;
                if (moment.Deed == Deed.JoinIslands)
                    islandSeason = season;

                output.WriteLine($"{moment.Hours:0.0} hours, record {moment.HighestStage}, strength {strength}, {moment.Deed}");
                await CheckOpponents(strength);
                await CheckGuild(strength, bestStrength);
                await CheckCompanions(moment.HighestStage, bestStrength);
                Check("holders of islands", 0.6f, 1.3f, await GetHolders(), strengthForIslands);
                strongestBefore = await CheckStrongestCitizen(strongestBefore);
            }
            Assert.Empty(faults);
        }
    }

    /// <summary>A player who wins every match meets stronger opponents each time.</summary>
    async Task CheckOpponents(long strength)
    {
        long[] opponents = [await Fight(isWin: true), await Fight(isWin: true), await Fight(isWin: true)];
        Check("opponents", 0.9f * 0.9f, MatchDifficulty.MaxPowerRatio * 1.1f, opponents, strength);
    }

    async Task CheckGuild(long strength, long bestStrength)
    {
        if ((await game.GetGuild()).guildNo == 0)
            return;
        long[] members = [.. (await game.GetGuildTeams()).Select(GameWithServer.GetStrength)];
        if (members.Length == 0)
            return;    // the guild was founded a moment ago
        Check("members of the guild", 0.6f, 1.5f, members, bestStrength);
        SearchGuildBattleResultClass battle = await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero);
        long opponentSide = GetStrengthOfSide([.. battle.opponent!.Select(GameWithServer.GetStrength)]);
        Check("opponents of the guild", 0.9f * 0.9f, 0.9f * 1.1f, [opponentSide], GetStrengthOfSide([strength, .. members]));
    }

    /// <summary>
    /// The companions on the stage map have 60 to 130 percent of the player's record, and 75 to 130 percent of the power that is usual there. At most, power
    /// grows with the square of the stage.
    /// </summary>
    async Task CheckCompanions(int highestStage, long bestStrength)
    {
        float stageRatioOfBeginners = MathF.Max(1f, MinStageOfStageMap / highestStage);
        float maxRatio = 1.3f * 1.3f * 1.3f * stageRatioOfBeginners * stageRatioOfBeginners;
        Check("companions", 0.6f * 0.6f * 0.75f, maxRatio, await GetCompanions(), bestStrength);
    }

    /// <summary>The strongest citizen must not change suddenly, whatever the player does.</summary>
    async Task<long> CheckStrongestCitizen(long strengthBefore)
    {
        long strength = GameWithServer.GetStrength(await game.GetProfile(StrongestCitizen));
        bool isLeap = strengthBefore > 0 && (float)strength / strengthBefore is < 0.7f or > 1.5f;
        if (isLeap)
            faults.Add($"The strongest citizen leapt from {strengthBefore} to {strength}.");
        return strength;
    }

    void Check(string who, float minRatio, float maxRatio, long[] strengths, long playerStrength)
    {
        float[] ratios = [.. strengths.Select(strength => (float)strength / playerStrength)];
        string result = $"    {who}: {ratios.Min():0.00} to {ratios.Max():0.00}";
        output.WriteLine(result);
        if (ratios.Min() < minRatio - Rounding || ratios.Max() > maxRatio + Rounding)
            faults.Add(result);
    }

    async Task Do(Deed deed)
    {
        switch (deed)
        {
            case Deed.FoundGuild:
                await game.CreateGuild();
                break;
            case Deed.LeaveGuild:
                await game.LeaveGuild();
                break;
            case Deed.JoinGuild:
                await game.JoinOpenGuild();
                break;
            case Deed.JoinIslands:
                await game.Send(Api.DoIslandParticipant);
                break;
        }
    }

    [Fact]
    public async Task After_defeats_opponents_are_weaker()
    {
        await using (game = await GameWithServer.StartAsync())
        {
            long strength = await game.SaveWithTeam(highestStage: 60, battlePower: 10_000);
            for (int match = 0; match < 4; match++)
                await Fight(isWin: false);
            Assert.InRange(await Fight(isWin: true), strength / 3, strength / 2);
            for (int match = 0; match < 12; match++)
                await Fight(isWin: true);
            Assert.InRange(await Fight(isWin: true), strength * 2 / 3, strength);
        }
    }

    /// <summary>
    /// The team of a citizen shows the player how to become as strong. The rows are the team of a good player after 1, 10, 28 and 90 days, and a team on an
    /// island, where all heroes have level 1.
    /// </summary>
    /// <param name="quality">The average quality of the gear, from 0 for C to 3 for S.</param>
    [Theory]
    [InlineData(eUserInfoType.Normal,    82_000,  90, 1.1f, 1.1f)]
    [InlineData(eUserInfoType.Normal,   607_000, 370, 1.1f, 1.9f)]
    [InlineData(eUserInfoType.Normal, 1_847_000, 494, 2.0f, 2.1f)]
    [InlineData(eUserInfoType.Normal, 6_860_000, 559, 2.2f, 2.3f)]
    [InlineData(eUserInfoType.Island,   607_000,   1, 1.1f, 1.9f)]
    public async Task Teams_develop_as_those_of_a_good_player(eUserInfoType teamKind, long power, int level, float stars, float quality)
    {
        await using (game = await GameWithServer.StartAsync())
        {
            var player = new UserData();
            List<Hero> team = [.. player.heroData.GetHeroList().DistinctBy(hero => hero.GetJob())];
            new TeamProgress(player, team, teamKind).AdvanceTo(power);
            ItemInfo[] items = [.. team.SelectMany(hero => hero.GetWornItems().OfType<ItemInfo>())];
            Assert.InRange((float)Strength.GetStrength(team, teamKind) / power, 0.97f, 1.03f);
            Assert.InRange(team.Average(hero => hero.level), level / 2, level * 2);
            Assert.InRange(team.Average(hero => hero.grade), stars - 0.5f, stars + 0.5f);
            Assert.InRange(items.Average(item => (int)item.itemQuality), quality - 0.6f, quality + 0.6f);
            Assert.InRange(items.Average(item => item.reinforceLevel), 3, 10);
        }
    }

    /// <summary>No hero of a guild member loses levels, stars or gear, whether the player's team grows as fast as the player's record or not.</summary>
    [Theory]
    [InlineData(1.25f)]
    [InlineData(1.05f)]
    public async Task Heroes_of_guild_members_only_grow(float powerGrowthPerDay)
    {
        const int days = 25;
        const double recordGrowthPerDay = 1.2;
        await using (game = await GameWithServer.StartAsync())
        {
            double highestStage = 100, power = 12_000;
            await game.SaveWithTeam((int)highestStage, (long)power);
            // The last guild of the list is the one whose members are least like the player.
            GuildListInfoClass guild = (await game.GetGuildList()).Last(guild => !guild.guildManualJoin);
            await game.JoinGuild(guild.no);
            Dictionary<(int UserNo, eUnitID Hero), int[]> valuesBefore = [];
            for (int day = 0; day < days; day++)
            {
                game.Clock.Now += TimeSpan.FromDays(1);
                highestStage *= recordGrowthPerDay;
                power *= powerGrowthPerDay;
                await game.SaveWithTeam((int)highestStage, (long)power);
                foreach (SaveDataClass save in await game.GetGuildTeams())
                {
                    var member = new UserData(save);
                    foreach (Hero hero in member.heroData.GetAllocatedHeroList(Formation.AllBattles))
                    {
                        int[] values = GetValues(hero);
                        if (valuesBefore.TryGetValue((member.GetUserNo(), hero.unitID), out int[]? before))
                            Assert.All(values.Zip(before), value => Assert.InRange(value.First, value.Second, int.MaxValue));
                        valuesBefore[(member.GetUserNo(), hero.unitID)] = values;
                    }
                }
            }
        }

        // Level, stars and the quality of each item; -1 for an empty slot.
        static int[] GetValues(Hero hero) =>
            [hero.level, hero.reinforceLevel, hero.grade, .. hero.GetWornItems().Select(item => (int?)((ItemInfo?)item)?.itemQuality ?? -1)];
    }

    /// <summary>The records of guild members rise together with the player's.</summary>
    [Fact]
    public async Task Record_and_stage_ranking_of_a_profile_agree()
    {
        await using (game = await GameWithServer.StartAsync())
        {
            await game.SaveWithTeam(highestStage: 300, battlePower: 30_000);
            await game.JoinOpenGuild();
            foreach (int highestStage in (int[])[300, 3000])
            {
                await game.SaveWithTeam(highestStage, battlePower: 30_000);
                int memberNo = (await game.GetGuildMembers()).First(member => member.userNo != 1).userNo;
                UserSaveData member = (await game.GetProfile(memberNo)).userSaveData;
                Assert.Equal(member.realMaxStageLevel, member.GetRating(ePvPType.Max));
            }
        }
    }

    /// <summary>Saves a player who had a strong team and has a weak one after a rebirth.</summary>
    async Task SavePlayerAfterRebirth()
    {
        await game.SaveWithTeam(highestStage: 300, battlePower: 30_000);
        await game.SaveWithTeam(highestStage: 300, battlePower: 3_000);
    }

    /// <summary>After a rebirth, all citizens of the league are too strong, so the opponent gets another power for the match. The profile shows the same power.</summary>
    /// <param name="mainServer">Gear has other values on main server 1.</param>
    [Theory]
    [InlineData(20)]
    [InlineData(1)]
    public async Task An_opponent_is_as_strong_as_the_profile_shows(int mainServer)
    {
        await using (game = await GameWithServer.StartAsync(mainServer: mainServer))
        {
            await game.SaveWithTeam(highestStage: 3000, battlePower: 300_000);
            long strength = await game.SaveWithTeam(highestStage: 3000, battlePower: 3_000);
            ArmyUserInfoClass[] citizensOnMap = (await game.GetStageMap()).armyUserList!;
            var opponent = new UserData((await game.SearchMatch(ePvPType.IntermediateDaily)).opponent!);
            Assert.DoesNotContain(citizensOnMap, citizen => citizen.userNo == opponent.GetUserNo());    // the player knows how strong they are
            Assert.InRange((float)GameWithServer.GetStrength(opponent) / strength, 0.9f * 0.9f, 0.9f * 1.1f);
            Assert.Equal(GetVisibleValues(opponent), GetVisibleValues(await game.GetProfile(opponent.GetUserNo())));
        }
    }

    [Fact]
    public async Task Rankings_agree_with_profiles()
    {
        await using (game = await GameWithServer.StartAsync())
        {
            await SavePlayerAfterRebirth();
            game.Clock.Now += TimeSpan.FromDays(3);
            var ranking = await game.Get<RankingDataClass>(Api.RankingList, new RequestRankingClass { pvpType = ePvPType.Season });
            foreach (RankingInfoClass row in ranking.rankingList!.Take(3))
            {
                UserData profile = await game.GetProfile(row.userNo);
                Assert.Contains(profile.heroData.GetAllocatedHeroList(Formation.InUse), hero => hero.GetWornItems().OfType<ItemInfo>().Any());
                UserSaveData citizen = profile.userSaveData;
                Assert.Equal((row.nickName, row.ranking, row.rating, row.rankGrade),
                    (citizen.nickName, citizen.GetRanking(ePvPType.Season), citizen.GetRating(ePvPType.Season), citizen.GetRankGrade(ePvPType.Season)));
                Assert.InRange(citizen.badgeLevel, row.rankGrade, eRankGrade.Challenger);
            }
        }
    }

    /// <summary>Citizens are the same on the map, as companions in a dungeon, in the ranking by stages and in the list of their guild.</summary>
    [Fact]
    public async Task Citizens_on_the_stage_map_agree_with_their_profiles()
    {
        await using (game = await GameWithServer.StartAsync())
        {
            await SavePlayerAfterRebirth();
            game.Clock.Now += TimeSpan.FromDays(3);
            foreach (ArmyUserInfoClass mapUser in (await game.GetStageMap()).armyUserList!.Take(6))
            {
                UserData citizen = await game.GetProfile(mapUser.userNo);
                Assert.Equal((mapUser.nickname, mapUser.badgeLevel), (citizen.GetNickName(), (int)citizen.userSaveData.badgeLevel));
                SaveDataClass companion = Assert.Single(await GetTeams([mapUser.userNo]));
                Assert.Equal(GetVisibleValues(citizen), GetVisibleValues(new UserData(companion)));
                await CheckStageRanking(citizen);
                if (citizen.userSaveData.guildNo != 0)
                    await CheckGuildList(citizen);
            }
        }
    }

    async Task CheckStageRanking(UserData citizen)
    {
        int rank = citizen.userSaveData.GetRanking(ePvPType.Max);
        int page = (rank - 1) / CommonDefinition.RANKING_PAGING;
        var ranking = await game.Get<RankingDataClass>(Api.StageClearRankingList, new RequestRankingClass { page = page });
        RankingInfoClass row = ranking.rankingList!.First(row => row.userNo == citizen.GetUserNo());
        Assert.Equal((row.nickName, row.ranking, row.rating), (citizen.GetNickName(), rank, citizen.userSaveData.realMaxStageLevel));
    }

    async Task CheckGuildList(UserData citizen)
    {
        var guild = await game.Get<GuildDetailInfoClass>(Api.RequestGuildDetailInfo, new RequestGuildDetailInfoClass { guildNo = citizen.userSaveData.guildNo });
        GuildUserInfo member = guild.memberList!.First(member => member.userNo == citizen.GetUserNo());
        Assert.Equal((member.userNickName, guild.guildName, member.representationHeroID, member.realMaxClearStage),
            (citizen.GetNickName(), citizen.userSaveData.guildName, citizen.GetHeadHeroID(), citizen.userSaveData.realMaxStageLevel));
    }

    /// <summary>What a player sees of somebody else.</summary>
    static object GetVisibleValues(UserData user) => (user.GetTotalBattlePower(eUserInfoType.Normal, Formation.AllBattles), user.GetNickName(),
        user.userSaveData.guildName, user.GetHeadHeroID(), user.userSaveData.badgeLevel, user.userSaveData.GetRanking(ePvPType.Season));

    /// <summary>Fights a match.</summary>
    /// <returns>The strength of the opponent.</returns>
    async Task<long> Fight(bool isWin)
    {
        game.Clock.Now += TimeSpan.FromSeconds(5);    // the match before counts as lost unless its win was reported
        SearchPvPResultClass match = await game.SearchMatch(ePvPType.Normal);
        if (isWin)
            await game.ReportWin(match.pvpNo);
        return GameWithServer.GetStrength(match.opponent!);
    }

    /// <summary>The strength of several teams that fight together. A few strong teams win against many weak ones with the same sum.</summary>
    static long GetStrengthOfSide(long[] teams) => (long)(teams.Sum() / MathF.Sqrt(teams.Length));

    /// <summary>The strength of every fourth citizen on a new stage map.</summary>
    async Task<long[]> GetCompanions()
    {
        ArmyUserInfoClass[] citizens = (await game.Get<ArmyUserDataClass>(Api.RequestResetOtherStageUser)).armyUserList!;
        return [.. (await GetTeams([.. citizens.Where((_, index) => index % 4 == 0).Select(citizen => citizen.userNo)])).Select(GameWithServer.GetStrength)];
    }

    /// <summary>The teams of citizens who accompany the player into a dungeon.</summary>
    async Task<SaveDataClass[]> GetTeams(int[] userNos) =>
        (await game.Get<WorldMapBattleFriendListClass>(Api.RequestWorldMapBattleFriendList, new RequestWorldMapBattleFriendListClass { userNoList = userNos })).userSaveDataList!;

    /// <summary>The strength of one holder from each island.</summary>
    async Task<long[]> GetHolders()
    {
        long[] strengths = new long[Islands.IslandCount];
        for (int i = 0; i < strengths.Length; i++)
        {
            int holderNo = (await game.GetIslandHolders(island: i + 1))[^1].userNo;
            strengths[i] = GameWithServer.GetStrength(await game.GetProfile(holderNo));
        }
        return strengths;
    }
}
