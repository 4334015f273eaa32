namespace Vellicor.LocalServer.Tests;

/// <summary>The teams of the simulated players. They show the player what a good team looks like.</summary>
public sealed class TeamTests : IAsyncLifetime
{
    /// <summary>Simulated players are numbered from the weakest to the strongest.</summary>
    const int Weakest = 0, Average = 1500, Strong = 1800, Strongest = Citizens.Count - 1;

    GameWithServer game = null!;

    /// <summary>What the server knows while it answers a request of the player.</summary>
    RequestContext context = null!;

    public async ValueTask InitializeAsync()
    {
        game = await GameWithServer.StartAsync();
        context = game.CreateContext();
    }

    public ValueTask DisposeAsync() => game.DisposeAsync();

    [Theory]
    [InlineData(Weakest)]
    [InlineData(Average)]
    [InlineData(Strong)]
    [InlineData(Strongest)]
    public void A_simulated_players_team_has_the_strength_that_the_server_has_chosen_for_him(int citizen)
    {
        List<Hero> team = GetTeam(GetSave(citizen));

        long chosenStrength = new CitizenProfile(context, context.Citizens[citizen]).Power;
        Assert.InRange((float)Strength.GetStrength(team, eUserInfoType.Normal) / chosenStrength, 0.95f, 1.03f);
    }

    [Theory]
    [InlineData(Weakest)]
    [InlineData(Average)]
    [InlineData(Strong)]
    [InlineData(Strongest)]
    public void In_a_simulated_players_team_each_hero_has_another_job(int citizen)
    {
        List<Hero> team = GetTeam(GetSave(citizen));

        Assert.NotEmpty(team);
        Assert.Distinct(team.Select(hero => hero.GetJob()));
        Assert.All(team, hero => Assert.True(hero.purchased));
    }

    [Fact]
    public void Simulated_players_who_have_come_further_have_more_expensive_heroes()
    {
        int gradeOfWeakest = GetHighestPriceGrade(Weakest);
        int gradeOfAverage = GetHighestPriceGrade(Average);
        int gradeOfStrongest = GetHighestPriceGrade(Strongest);

        Assert.True(gradeOfWeakest < gradeOfAverage);
        Assert.True(gradeOfAverage < gradeOfStrongest);

        int GetHighestPriceGrade(int citizen) => GetTeam(GetSave(citizen)).Max(hero => hero.GetPriceGrade());
    }

    /// <summary>The front row has three positions. The others who fight at close range stand behind.</summary>
    [Theory]
    [InlineData(Average)]
    [InlineData(Strong)]
    [InlineData(Strongest)]
    public void In_a_simulated_players_team_those_who_fight_at_close_range_stand_in_front(int citizen)
    {
        List<Hero> team = GetTeam(GetSave(citizen));

        List<Hero> frontRow = team.FindAll(hero => hero.allPosition <= eUnitPosition.C);

        Assert.Equal(3, frontRow.Count);
        Assert.All(frontRow, hero => Assert.Equal(eUnitClass.Melee, Util.GetUnitClass(hero.unitID)));
    }

    /// <summary>The tank is the hero who protects the others. Nearly all teams have the same one.</summary>
    [Theory]
    [InlineData(Weakest)]
    [InlineData(Average)]
    [InlineData(Strongest)]
    public void The_hero_who_represents_a_simulated_player_is_never_the_tank(int citizen)
    {
        Hero representative = GetSave(citizen).GetHeadHero();

        Assert.NotEqual(eUnitJob.WarriorTanker, representative.GetJob());
    }

    [Fact]
    public void The_weakest_simulated_player_has_neither_gear_nor_levels_from_rebirths()
    {
        List<Hero> team = GetTeam(GetSave(Weakest));

        Assert.All(team, hero => Assert.Empty(GetGear(hero)));
        Assert.All(team, hero => Assert.Equal(0, hero.reinforceLevel));
    }

    [Theory]
    [InlineData(Average)]
    [InlineData(Strong)]
    [InlineData(Strongest)]
    public void Average_and_strong_simulated_players_have_gear_rebirths_and_better_skills(int citizen)
    {
        List<Hero> team = GetTeam(GetSave(citizen));

        Assert.All(team, hero => Assert.NotEmpty(GetGear(hero)));
        Assert.Contains(team, hero => hero.reinforceLevel > 0);
        Assert.Contains(team, hero => hero.GetSkillList()[0].level > 1);
    }

    [Theory]
    [InlineData(Average)]
    [InlineData(Strongest)]
    public void All_skills_of_a_simulated_players_hero_have_the_same_level(int citizen)
    {
        List<Hero> team = GetTeam(GetSave(citizen));

        Assert.All(team, hero => Assert.Single(hero.GetSkillList().Select(skill => skill.level).Distinct()));
    }

    /// <summary>Players raise the limit for their items little by little.</summary>
    [Theory]
    [InlineData(Average)]
    [InlineData(Strong)]
    [InlineData(Strongest)]
    public void No_item_of_a_simulated_player_has_been_enhanced_beyond_his_own_limit(int citizen)
    {
        UserData save = GetSave(citizen);

        IEnumerable<ItemInfo> gear = GetTeam(save).SelectMany(GetGear);

        Assert.All(gear, item => Assert.True(item.reinforceLevel <= save.GetReinforceLimitLevel()));
    }

    /// <summary>There are no runes of the lowest quality.</summary>
    [Theory]
    //          citizen    has runes
    [InlineData(Average,   false)]
    [InlineData(Strong,    true)]
    [InlineData(Strongest, true)]
    public void Simulated_players_have_runes_when_their_gear_is_good_enough(int citizen, bool hasRunes)
    {
        UserData save = GetSave(citizen);

        int expectedRunes = hasRunes ? save.GetHeadHero().grade : 0;    // A hero has a slot for each star.
        Assert.Equal(expectedRunes, save.userRuneInventoryData.GetItemList().Count);
    }

    /// <summary>Players begin in the Forest. Stage 3000 there opens the Ice Kingdom, and stage 7000 Hellfire.</summary>
    [Theory]
    //          citizen    Ice Kingdom  Hellfire
    [InlineData(Average,   false,       false)]
    [InlineData(Strong,    true,        false)]
    [InlineData(Strongest, true,        true)]
    public void Strong_simulated_players_also_fight_in_the_ice_kingdom_and_in_hellfire(int citizen, bool isInIceKingdom, bool isInHellfire)
    {
        UserSaveData record = GetSave(citizen).userSaveData;

        Assert.Equal(isInIceKingdom, record.iceRealMaxStageLevel > 1);
        Assert.Equal(isInHellfire, record.hellRealMaxStageLevel > 1);
    }

    /// <summary>The stages of these two regions are much harder than those of the forest.</summary>
    [Fact]
    public void Simulated_players_come_less_far_in_the_ice_kingdom_and_least_far_in_hellfire()
    {
        UserSaveData record = GetSave(Strongest).userSaveData;

        Assert.True(record.iceRealMaxStageLevel < record.realMaxStageLevel / 2);
        Assert.True(record.hellRealMaxStageLevel < record.iceRealMaxStageLevel);
    }

    /// <summary>The teams of simulated players show the player what to do next. The rows are the team of a good player after 1, 10, 28 and 90 days.</summary>
    /// <param name="quality">The average grade of the gear, from 0 for C to 3 for S.</param>
    [Theory]
    //          strength   level  stars  quality
    [InlineData(82_000,    90,    1.1f,  1.1f)]
    [InlineData(607_000,   370,   1.1f,  1.9f)]
    [InlineData(1_847_000, 494,   2.0f,  2.1f)]
    [InlineData(6_860_000, 559,   2.2f,  2.3f)]
    public void Simulated_players_have_the_levels_and_gear_of_good_players_who_are_as_strong(long strength, int level, float stars, float quality)
    {
        List<Hero> team = DevelopTeam(strength, eUserInfoType.Normal);

        ItemInfo[] gear = [.. team.SelectMany(GetGear)];
        Assert.InRange(team.Average(hero => hero.level), level / 2, level * 2);
        Assert.InRange(team.Average(hero => hero.grade), stars - 0.5f, stars + 0.5f);
        Assert.InRange(gear.Average(item => (int)item.itemQuality), quality - 0.6f, quality + 0.6f);
        Assert.InRange(gear.Average(item => item.reinforceLevel), 3, 10);
    }

    /// <summary>On the islands, the levels of heroes don't count.</summary>
    [Fact]
    public void A_simulated_players_team_on_an_island_owes_its_strength_to_its_gear()
    {
        const long strength = 607_000;

        List<Hero> team = DevelopTeam(strength, eUserInfoType.Island);

        Assert.All(team, hero => Assert.Equal(1, hero.level));
        Assert.All(team, hero => Assert.NotEmpty(GetGear(hero)));
        Assert.InRange((float)Strength.GetStrength(team, eUserInfoType.Island) / strength, 0.97f, 1.03f);
    }

    /// <summary>Opponents in matches are made about as strong as the player. He would wonder if somebody whom he knows had changed.</summary>
    [Fact]
    public async Task Nobody_whom_the_player_meets_elsewhere_becomes_stronger_or_weaker_for_a_match()
    {
        await game.SaveWithTeam(highestStage: 5000, battlePower: 1_000_000);
        await game.JoinOpenGuild();
        int fellow = (await game.GetGuildMemberNumbers()).First(userNo => userNo != GameWithServer.PlayerNo);
        int neighbourOnMap = (await game.GetStageMap()).armyUserList![0].userNo;
        context = game.CreateContext().ForPlayer(GameWithServer.PlayerNo);

        Assert.True(KeepsHisStrength(fellow));
        Assert.True(KeepsHisStrength(neighbourOnMap));
        Assert.False(KeepsHisStrength(FindStranger()));
    }

    [Fact]
    public async Task Whoever_has_become_stronger_or_weaker_for_a_match_isnt_changed_again_on_that_day()
    {
        await game.SaveWithTeam(highestStage: 5000, battlePower: 1_000_000);
        context = game.CreateContext().ForPlayer(GameWithServer.PlayerNo);
        int opponent = FindStranger();

        DateTime tomorrow = game.Clock.Now.Date.AddDays(1);
        context.Rivals.SetPowerUntil(context, tomorrow, (opponent, 1000));

        Assert.True(KeepsHisStrength(opponent));
    }

    [Fact]
    public void Simulated_players_who_have_come_equally_far_are_not_equally_strong()
    {
        IEnumerable<int> players = Enumerable.Range(Average, 50);    // They have come about equally far.

        float[] strengths = [.. players.Select(GetStrengthComparedWithOthersAtHisStage)];

        Assert.InRange(strengths.Min(), 0.6f, 0.8f);
        Assert.InRange(strengths.Max(), 1.2f, 1.4f);
    }

    /// <summary>The server measures simulated players by the player, whose record rises by a fifth on each day.</summary>
    [Theory]
    [InlineData("faster than his record")]
    [InlineData("more slowly than his record")]
    public async Task No_hero_of_a_guild_member_loses_levels_stars_or_gear_while_the_player_grows(string powerGrows)
    {
        double powerGrowth = powerGrows == "faster than his record" ? 1.25 : 1.05;
        await SavePlayerOfDay(0);
        await JoinGuildThatFitsPlayerLeast();
        Dictionary<string, int[]> before = await DescribeHeroesOfGuild();

        for (int day = 2; day <= 24; day += 2)
        {
            game.Clock.Now += TimeSpan.FromDays(2);
            await SavePlayerOfDay(day);
            Dictionary<string, int[]> now = await DescribeHeroesOfGuild();

            AssertNothingIsLost(before, now);
            before = now;
        }

        Task SavePlayerOfDay(int day) =>
            game.SaveWithTeam(highestStage: (int)(100 * Math.Pow(1.2, day)), battlePower: (long)(12_000 * Math.Pow(powerGrowth, day)));
    }

    /// <summary>Somebody who has come about as far as the player, and whom he doesn't know.</summary>
    int FindStranger() => context.GetOpponentsNear(5000).First(citizen => !context.MapCompanions.Contains(citizen.UserNo)).UserNo;

    /// <summary>Whether somebody would be as strong as ever if he became the player's opponent in a match now.</summary>
    bool KeepsHisStrength(int userNo) => new CitizenProfile(context, context.Citizens.Find(userNo)!.Value).HasFixedPower;

    /// <summary>The strength of a simulated player, divided by that which is usual at his highest stage.</summary>
    float GetStrengthComparedWithOthersAtHisStage(int citizen)
    {
        game.EnterWorld();
        var profile = new CitizenProfile(context, context.Citizens[citizen]);
        return profile.Power / context.PlayerStrength.EstimatePower(profile.Citizen.HighestStage);
    }

    /// <summary>Compares the values of all heroes who are in both teams.</summary>
    static void AssertNothingIsLost(Dictionary<string, int[]> before, Dictionary<string, int[]> now)
    {
        foreach (string hero in before.Keys.Intersect(now.Keys))
            Assert.All(now[hero].Zip(before[hero]), value => Assert.True(value.First >= value.Second, hero));
    }

    /// <summary>What others see of a simulated player, in the form of a save.</summary>
    UserData GetSave(int citizen)
    {
        game.EnterWorld();
        return new UserData(TeamBuilder.CreatePublicSave(new CitizenProfile(context, context.Citizens[citizen])));
    }

    static List<Hero> GetTeam(UserData save) => save.heroData.GetAllocatedHeroList(Formation.InUse);

    static IEnumerable<ItemInfo> GetGear(Hero hero) => hero.GetWornItems().OfType<ItemInfo>();

    /// <summary>Develops a simulated player's team until it is so strong.</summary>
    List<Hero> DevelopTeam(long strength, eUserInfoType teamKind)
    {
        game.EnterWorld();
        var player = new UserData();
        List<Hero> team = [.. player.heroData.GetHeroList().DistinctBy(hero => hero.GetJob())];
        new TeamProgress(player, team, teamKind).AdvanceTo(strength);
        return team;
    }

    /// <summary>The list of guilds begins with those whose members are most like the player.</summary>
    async Task JoinGuildThatFitsPlayerLeast() => await game.JoinGuild((await game.GetGuildList()).Last(guild => !guild.guildManualJoin).no);

    /// <summary>For each hero in the teams of the guild's members: his level, his stars, and the quality of each item, or -1 for an empty slot.</summary>
    async Task<Dictionary<string, int[]>> DescribeHeroesOfGuild()
    {
        Dictionary<string, int[]> heroes = [];
        foreach (SaveDataClass save in await game.GetGuildTeams())
        {
            var member = new UserData(save);
            foreach (Hero hero in member.heroData.GetAllocatedHeroList(Formation.AllBattles))
                heroes[$"{hero.unitID} of {member.GetUserNo()}"] =
                    [hero.level, hero.reinforceLevel, hero.grade, .. hero.GetWornItems().Select(item => (int?)((ItemInfo?)item)?.itemQuality ?? -1)];
        }
        return heroes;
    }
}
