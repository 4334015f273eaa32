namespace Vellicor.LocalServer.Tests;

/// <summary>
/// The profiles of the simulated players. The player meets the same simulated player on the map, in rankings, in guilds, in dungeons and in matches, and finds
/// him the same everywhere.
/// </summary>
public class ProfileTests
{
    /// <summary>The ranking by cleared stages, which isn't one of matches.</summary>
    const ePvPType ByStages = ePvPType.Max;

    [Theory]
    [InlineData(20)]
    [InlineData(1)]    // There, gear has other values.
    public async Task After_a_match_the_profile_shows_the_opponent_as_he_was_in_the_match(int mainServer)
    {
        await using GameWithServer game = await GameWithServer.StartAsync(mainServer: mainServer);
        await SavePlayerAfterRebirth(game);

        var opponent = new UserData((await game.SearchMatch(ePvPType.IntermediateDaily)).opponent!);
        UserData profile = await game.GetProfile(opponent.GetUserNo());

        Assert.Equal(Describe(opponent), Describe(profile));
    }

    /// <summary>
    /// By a rebirth, the player loses his levels, so all simulated players who have come as far are too strong. One of them is made weaker for the match.
    /// </summary>
    [Fact]
    public async Task After_a_rebirth_the_player_still_finds_an_opponent_who_is_about_as_strong_as_he()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        long playerStrength = await SavePlayerAfterRebirth(game);

        SearchPvPResultClass match = await game.SearchMatch(ePvPType.IntermediateDaily);

        Assert.InRange((float)GameWithServer.GetStrength(match.opponent!) / playerStrength, 0.8f, 1f);
    }

    /// <summary>The stage map shows some simulated players who have come about as far as the player. Their strength must not change for a match.</summary>
    [Fact]
    public async Task After_a_rebirth_the_opponent_is_nobody_whom_the_player_knows_from_his_stage_map()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await SavePlayerAfterRebirth(game);
        ArmyUserInfoClass[] citizensOnMap = (await game.GetStageMap()).armyUserList!;

        int opponent = new UserData((await game.SearchMatch(ePvPType.IntermediateDaily)).opponent!).GetUserNo();

        Assert.DoesNotContain(citizensOnMap, citizen => citizen.userNo == opponent);
    }

    [Fact]
    public async Task The_profiles_of_the_best_in_the_season_show_the_ranks_that_the_ranking_shows()
    {
        await using GameWithServer game = await StartSomeDaysAfterRebirth();

        foreach (RankingInfoClass row in (await GetSeasonRanking(game))[..3])
        {
            UserSaveData citizen = (await game.GetProfile(row.userNo)).userSaveData;

            Assert.Equal(row.nickName, citizen.nickName);
            Assert.Equal(row.ranking, citizen.GetRanking(ePvPType.Season));
            Assert.Equal(row.rating, citizen.GetRating(ePvPType.Season));
            Assert.Equal(row.rankGrade, citizen.GetRankGrade(ePvPType.Season));
        }
    }

    /// <summary>The badge stands for the best grade that somebody has reached so far.</summary>
    [Fact]
    public async Task The_best_in_the_season_wear_gear_and_a_badge_that_fits_their_grade()
    {
        await using GameWithServer game = await StartSomeDaysAfterRebirth();

        foreach (RankingInfoClass row in (await GetSeasonRanking(game))[..3])
        {
            UserData citizen = await game.GetProfile(row.userNo);

            Assert.True(citizen.userSaveData.badgeLevel >= row.rankGrade);
            Assert.Contains(citizen.heroData.GetAllocatedHeroList(Formation.InUse), hero => hero.GetWornItems().Any(item => item is not null));
        }
    }

    [Fact]
    public async Task The_profiles_of_players_on_the_stage_map_show_the_same_names_and_badges_as_the_map()
    {
        await using GameWithServer game = await StartSomeDaysAfterRebirth();

        foreach (ArmyUserInfoClass citizenOnMap in await GetSomeCitizensOnMap(game))
        {
            UserData profile = await game.GetProfile(citizenOnMap.userNo);

            Assert.Equal(citizenOnMap.nickname, profile.GetNickName());
            Assert.Equal(citizenOnMap.badgeLevel, (int)profile.userSaveData.badgeLevel);
        }
    }

    [Fact]
    public async Task Whoever_accompanies_the_player_into_a_dungeon_is_as_strong_as_his_profile_shows()
    {
        await using GameWithServer game = await StartSomeDaysAfterRebirth();

        foreach (ArmyUserInfoClass citizen in await GetSomeCitizensOnMap(game))
        {
            var request = new RequestWorldMapBattleFriendListClass { userNoList = [citizen.userNo] };
            SaveDataClass companion = (await game.Get<WorldMapBattleFriendListClass>(Api.RequestWorldMapBattleFriendList, request)).userSaveDataList!.Single();

            Assert.Equal(Describe(await game.GetProfile(citizen.userNo)), Describe(new UserData(companion)));
        }
    }

    [Fact]
    public async Task The_ranking_by_stages_shows_the_same_records_as_the_profiles()
    {
        await using GameWithServer game = await StartSomeDaysAfterRebirth();

        foreach (ArmyUserInfoClass citizenOnMap in await GetSomeCitizensOnMap(game))
        {
            UserSaveData profile = (await game.GetProfile(citizenOnMap.userNo)).userSaveData;
            int rank = profile.GetRanking(ByStages);
            RankingInfoClass row = await GetRowOfStageRanking(game, rank);

            Assert.Equal(citizenOnMap.userNo, row.userNo);
            Assert.Equal(profile.realMaxStageLevel, row.rating);
        }
    }

    [Fact]
    public async Task The_list_of_a_guilds_members_shows_the_same_heroes_and_records_as_their_profiles()
    {
        await using GameWithServer game = await StartSomeDaysAfterRebirth();
        GuildListInfoClass guild = (await game.GetGuildList())[0];

        var details = await game.Get<GuildDetailInfoClass>(Api.RequestGuildDetailInfo, new RequestGuildDetailInfoClass { guildNo = guild.no });

        foreach (GuildUserInfo member in details.memberList![..3])
        {
            UserData profile = await game.GetProfile(member.userNo);

            Assert.Equal(guild.guildName, profile.userSaveData.guildName);
            Assert.Equal(member.userNickName, profile.GetNickName());
            Assert.Equal(member.representationHeroID, profile.GetHeadHeroID());
            Assert.Equal(member.realMaxClearStage, profile.userSaveData.realMaxStageLevel);
        }
    }

    /// <summary>The server raises the records of members when the player gets further.</summary>
    [Fact]
    public async Task The_profiles_of_guild_members_show_their_new_records_as_stage_and_as_rating()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 300);
        await game.JoinOpenGuild();
        int fellow = (await game.GetGuildMemberNumbers()).First(userNo => userNo != GameWithServer.PlayerNo);

        await game.SaveWithTeam(highestStage: 3000, battlePower: 30_000);
        await game.GetGuild();
        UserSaveData profile = (await game.GetProfile(fellow)).userSaveData;

        Assert.InRange(profile.realMaxStageLevel, 3000 / 2, 3000 * 2);
        Assert.Equal(profile.realMaxStageLevel, profile.GetRating(ByStages));
    }

    /// <summary>Saves a player who had a strong team, and after a rebirth has a weak one.</summary>
    /// <returns>The strength of the weak team.</returns>
    static async Task<long> SavePlayerAfterRebirth(GameWithServer game)
    {
        await game.SaveWithTeam(highestStage: 3000, battlePower: 300_000);
        return await game.SaveWithTeam(highestStage: 3000, battlePower: 3000);
    }

    static async Task<GameWithServer> StartSomeDaysAfterRebirth()
    {
        GameWithServer game = await GameWithServer.StartAsync();
        await SavePlayerAfterRebirth(game);
        game.Clock.Now += TimeSpan.FromDays(3);
        return game;
    }

    /// <summary>The present ranking of the main season, the best first.</summary>
    static async Task<RankingInfoClass[]> GetSeasonRanking(GameWithServer game) =>
        (await game.Get<RankingDataClass>(Api.RankingList, new RequestRankingClass { pvpType = ePvPType.Season })).rankingList!;

    static async Task<ArmyUserInfoClass[]> GetSomeCitizensOnMap(GameWithServer game) => (await game.GetStageMap()).armyUserList![..4];

    static async Task<RankingInfoClass> GetRowOfStageRanking(GameWithServer game, int rank)
    {
        int page = (rank - 1) / CommonDefinition.RANKING_PAGING;
        var ranking = await game.Get<RankingDataClass>(Api.StageClearRankingList, new RequestRankingClass { page = page });
        return ranking.rankingList!.Single(row => row.ranking == rank);
    }

    /// <summary>What a player sees of somebody else.</summary>
    static string Describe(UserData user)
    {
        UserSaveData record = user.userSaveData;
        float power = user.GetTotalBattlePower(eUserInfoType.Normal, Formation.AllBattles);
        return $"{user.GetNickName()} of {record.guildName} with {user.GetHeadHeroID()}, power {power}, badge {record.badgeLevel}, rank {record.GetRanking(ePvPType.Season)}";
    }
}
