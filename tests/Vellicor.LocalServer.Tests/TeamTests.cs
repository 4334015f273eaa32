namespace Vellicor.LocalServer.Tests;

/// <summary>The teams of citizens, as the game shows them in profiles and battles.</summary>
public class TeamTests
{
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

        int[] itemLevels = [.. team.SelectMany(hero => hero.GetWornItems().OfType<ItemInfo>()).Select(item => item.reinforceLevel)];
        Assert.InRange(player.GetReinforceLimitLevel(), itemLevels.DefaultIfEmpty(0).Max(), int.MaxValue);
        Assert.Equal(hasRunes ? player.GetHeadHero().grade : 0, player.userRuneInventoryData.GetItemList().Count);
        Assert.All(team, hero => Assert.Single(hero.GetSkillList().Select(skill => skill.level).Distinct()));
        Assert.Equal(index > 0, team.Max(hero => hero.GetSkillList()[0].level) > 1);

        UserSaveData record = player.userSaveData;
        Assert.Equal(
            (GetStageIn(iceKingdomDivisor, record.realMaxStageLevel), GetStageIn(iceKingdomDivisor, record.maxStageLevel), GetStageIn(iceKingdomDivisor, record.maxStageLevel)),
            (record.iceRealMaxStageLevel, record.iceMaxStageLevel, record.iceCurrentStageLevel));
        Assert.Equal(
            (GetStageIn(hellfireDivisor, record.realMaxStageLevel), GetStageIn(hellfireDivisor, record.maxStageLevel), GetStageIn(hellfireDivisor, record.maxStageLevel)),
            (record.hellRealMaxStageLevel, record.hellMaxStageLevel, record.hellCurrentStageLevel));

        static int GetStageIn(int divisor, int stageInForest) => divisor == 0 ? 1 : stageInForest / divisor;
    }
}
