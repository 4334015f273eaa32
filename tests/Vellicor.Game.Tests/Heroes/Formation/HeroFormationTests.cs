namespace Vellicor.Game.Tests;

/// <summary>Which heroes a formation changes, and when.</summary>
public sealed class HeroFormationTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_hero_moves_only_when_the_formation_is_applied()
    {
        var formation = new Formation();
        formation.Load(Formation.AllBattles);
        Hero hero = formation[1]!;
        formation.SetHero(hero, position: 8);
        Assert.Null(formation[1]);
        Assert.Equal(eUnitPosition.B, hero.allPosition);
        formation.Load(Formation.AllBattles);
        Assert.Equal((hero, null), (formation[1], formation[8]));

        int otherPosition = Enumerable.Range(2, 7).First(position => formation[position] is not null);
        Hero removedHero = formation[otherPosition]!;
        formation.SetHero(null, otherPosition);
        formation.SetHero(hero, position: 8);
        Player.userSaveData.representationHeroID = (int)hero.unitID;
        formation.Apply();
        Assert.Equal(eUnitPosition.I, hero.allPosition);
        Assert.Equal((int)eUnitPosition.I, Player.userSaveData.representationHeroIndex);
        Assert.Equal(eUnitPosition.None, removedHero.allPosition);
    }

    [Fact]
    public void A_hero_of_the_islands_team_loses_all_levels_and_leaves_the_formations_that_are_not_in_use()
    {
        Hero hero = Player.heroData.GetHeroList().Find(hero => !hero.purchased)!;
        hero.purchased = true;
        hero.level = 70;
        hero.stagePosition = eUnitPosition.A;
        var formation = new Formation();
        formation.Load(Formation.Island);
        formation.SetHero(hero, position: 0);
        formation.Apply();
        Assert.Equal(eUnitPosition.A, hero.islandPosition);
        Assert.Equal(eUnitPosition.None, hero.stagePosition);
        Assert.Equal(1, hero.level);
        Assert.Equal(Formation.AllBattles, Player.userSaveData.teamFormatinoIndex);

        formation.Load(Formation.AllBattles);
        formation.PlaceStrongestHeroes();
        Assert.False(formation.HasHero(hero));
    }

    [Fact]
    public void Automatic_placement_puts_sturdy_heroes_in_front()
    {
        var formation = new Formation();
        formation.Load(Formation.AllBattles);
        formation.SetHero(formation[1], position: 8);
        formation.PlaceStrongestHeroes();
        Assert.Equal(eUnitJob.Knight, formation[0]!.GetJob());
        Assert.Null(formation[8]);
    }
}
