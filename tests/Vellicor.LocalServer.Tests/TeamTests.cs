namespace Vellicor.LocalServer.Tests;

/// <summary>The teams of citizens, as the game shows them in profiles and battles.</summary>
public class TeamTests
{
    /// <summary>Somebody whom the player also meets elsewhere must not become stronger or weaker for a match.</summary>
    [Fact]
    public async Task Only_citizens_whom_the_player_does_not_know_can_get_another_power()
    {
        const long powerForMatch = 5;
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.GetGuild();
        await game.SaveWithTeam(highestStage: 5000, battlePower: 10_000_000);
        await game.GetGuild();    // the members keep up with the player
        int companion = (await game.GetStageMap()).armyUserList![0].userNo;
        RequestContext context = game.CreateContext().ForPlayer(1);
        int[] strangers = [.. context.GetOpponentsNear(5000).Select(citizen => citizen.UserNo).Except(context.MapCompanions).Take(2)];
        context.Rivals.SetPowerUntil(context, game.Clock.Now.DateTime.AddDays(1), (strangers[0], powerForMatch));
        Assert.Equal(powerForMatch, FindProfile(strangers[0]).Power);

        int member = context.GuildMembers.Find(userNo => userNo != 1);
        int[] knownCitizens = [companion, member, strangers[0]];
        Assert.All(knownCitizens, userNo => Assert.True(FindProfile(userNo).HasFixedPower));
        Assert.False(FindProfile(strangers[1]).HasFixedPower);

        // Everybody is as strong as usual at the own record, times a personal factor.
        CitizenProfile stranger = FindProfile(strangers[1]);
        Assert.InRange(stranger.Power / (context.PlayerStrength.EstimatePower(stranger.Citizen.HighestStage) * stranger.Citizen.StrengthFactor), 0.96f, 1f);
        Assert.All(context.GuildMembers.Where(userNo => userNo != 1).Select(FindProfile), friend =>
            Assert.InRange(friend.Power / (context.PlayerStrength.BestPower * friend.Citizen.StrengthFactor), 0.85f * 0.96f, 1.15f));

        CitizenProfile FindProfile(int userNo) => new(context, context.Citizens.Find(userNo)!.Value);
    }

    /// <param name="index">The place of a citizen among all, from the weakest to the strongest.</param>
    /// <param name="priceGrade">How expensive the best heroes are, from 1 to 5.</param>
    /// <param name="hasRunes">Whether the gear is good enough for runes. There are none of the lowest quality.</param>
    /// <param name="iceKingdomDivisor">The record in the Forest divided by that in the Ice Kingdom, which opens at stage 3000. 0 for somebody who hasn't come there.</param>
    /// <param name="hellfireDivisor">The same for Hellfire, which opens at stage 7000.</param>
    [Theory]
    [InlineData(0,    1, false, 0, 0)]
    [InlineData(1500, 3, false, 0, 0)]
    [InlineData(1800, 3, true,  4, 0)]
    [InlineData(2999, 5, true,  4, 10)]
    public async Task A_citizen_has_the_team_of_a_good_player_with_the_same_record(int index, int priceGrade, bool hasRunes, int iceKingdomDivisor, int hellfireDivisor)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        RequestContext context = game.CreateContext();
        var profile = new CitizenProfile(context, context.Citizens[index]);
        var player = new UserData(TeamBuilder.CreatePublicSave(profile));
        List<Hero> team = player.heroData.GetAllocatedHeroList(Formation.InUse);
        Assert.InRange((float)Strength.GetStrength(team, eUserInfoType.Normal) / profile.Power, 0.95f, 1.03f);
        Assert.Equal(priceGrade, team.Max(hero => hero.GetPriceGrade()));
        Assert.Equal(team.Count, team.DistinctBy(hero => hero.GetJob()).Count());
        Assert.All(team, hero => Assert.True(hero.purchased));

        // Whoever fights at close range stands in front, all others behind.
        ILookup<bool, Hero> heroesByRange = team.ToLookup(hero => Util.GetUnitClass(hero.unitID) == eUnitClass.Melee);
        Assert.Equal(Math.Min(3, heroesByRange[true].Count()), heroesByRange[true].Count(hero => hero.allPosition <= eUnitPosition.C));
        Assert.All(heroesByRange[false], hero => Assert.InRange(hero.allPosition, eUnitPosition.D, eUnitPosition.I));
        Assert.NotEqual(eUnitJob.WarriorTanker, player.GetHeadHero().GetJob());

        // From the middle of the ranking on, everybody wears gear, and the heroes gain levels by rebirths.
        Assert.Equal(index > 0, team.TrueForAll(hero => hero.GetWornItems().OfType<ItemInfo>().Any()));
        Assert.Equal(index > 0, team.Exists(hero => hero.reinforceLevel > 0));
        int[] itemLevels = [.. team.SelectMany(hero => hero.GetWornItems().OfType<ItemInfo>()).Select(item => item.reinforceLevel)];
        Assert.InRange(player.GetReinforceLimitLevel(), itemLevels.DefaultIfEmpty(0).Max(), int.MaxValue);
        Assert.Equal(hasRunes ? player.GetHeadHero().grade : 0, player.userRuneInventoryData.GetItemList().Count);
        Assert.All(team, hero => Assert.Single(hero.GetSkillList().Select(skill => skill.level).Distinct()));
        Assert.Equal(index > 0, team.Max(hero => hero.GetSkillList()[0].level) > 1);

        UserSaveData record = player.userSaveData;
        CheckLadder(iceKingdomDivisor, record.iceRealMaxStageLevel, record.iceMaxStageLevel, record.iceCurrentStageLevel);
        CheckLadder(hellfireDivisor, record.hellRealMaxStageLevel, record.hellMaxStageLevel, record.hellCurrentStageLevel);

        void CheckLadder(int divisor, int highestStageEver, int highestStageSinceRebirth, int currentStage)
        {
            int[] stagesInForest = [record.realMaxStageLevel, record.maxStageLevel, record.maxStageLevel];
            IEnumerable<int> expectedStages = stagesInForest.Select(stage => divisor == 0 ? 1 : stage / divisor);
            Assert.Equal(expectedStages, [highestStageEver, highestStageSinceRebirth, currentStage]);
        }
    }
}
