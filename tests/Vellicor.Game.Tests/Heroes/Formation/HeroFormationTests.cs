/*
 * Exercises Formation directly, without the team editor. A test loads a formation by its index,
 * changes positions with SetHero or PlaceStrongestHeroes, and then reads the heroes or the party.
 * Changes stay inside the Formation object until Apply writes them to the heroes, so a test that
 * looks at a hero has to apply first. All of this goes through the global DataManager. xUnit
 * creates the class anew for each test, so each test starts a new player from the same seed.
 */
namespace Vellicor.Game.Tests;

/// <summary>Which heroes a formation changes, and when.</summary>
public sealed class HeroFormationTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static UserData Player => DataManager.Instance.userData;
    /// <summary>
    /// Asks the player's data again at each use, so the same expression gives the old party before
    /// Apply and the new one after it.
    /// </summary>
    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);

    /// <summary>One of the back positions, which is empty at first.</summary>
    const int Back = 8;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_hero_moves_only_when_the_formation_is_applied()
    {
        Hero hero = Party[0];
        eUnitPosition previousPosition = hero.allPosition;
        Formation formation = LoadFormation(Formation.AllBattles);

        formation.SetHero(hero, Back);
        // Read between SetHero and Apply. Otherwise the test couldn't tell which of the two moved
        // the hero.
        eUnitPosition positionBefore = hero.allPosition;
        formation.Apply();

        Assert.Equal(previousPosition, positionBefore);
        // SetHero counts positions from 0 while the enum has names, so index 8 becomes A + 8, the
        // ninth position.
        Assert.Equal(eUnitPosition.A + Back, hero.allPosition);
    }

    [Fact]
    public void Changes_that_arent_applied_are_forgotten_when_the_formation_is_loaded_again()
    {
        Formation formation = LoadFormation(Formation.AllBattles);
        formation.SetHero(Party[0], Back);

        formation.Load(Formation.AllBattles);

        Assert.Null(formation[Back]);
        Assert.True(formation.HasHero(Party[0]));
    }

    [Fact]
    public void A_hero_whose_position_is_emptied_leaves_the_party()
    {
        Hero hero = Party[0];
        Formation formation = LoadFormation(Formation.AllBattles);

        formation.SetHero(null, FindPosition(formation, hero));
        formation.Apply();

        Assert.DoesNotContain(hero, Party);
    }

    [Fact]
    public void The_hero_who_represents_the_player_still_does_so_at_his_new_position()
    {
        Hero hero = Party[^1];
        // Only the ID is set here. Apply has to write the index, which is the hero's position as a
        // number and not his place in the list.
        Player.userSaveData.representationHeroID = (int)hero.unitID;
        Formation formation = LoadFormation(Formation.AllBattles);

        formation.SetHero(hero, Back);
        formation.Apply();

        Assert.Equal((int)hero.unitID, Player.userSaveData.representationHeroID);
        Assert.Equal((int)hero.allPosition, Player.userSaveData.representationHeroIndex);
    }

    [Fact]
    public void A_hero_who_joins_the_islands_team_begins_with_level_1_again()
    {
        Hero hero = OwnNewHero();
        // Without a higher level, the test would also pass for a hero who was at level 1 all
        // along.
        hero.level = 70;

        SendToIslands(hero);

        Assert.Equal(1, hero.level);
    }

    [Fact]
    public void A_hero_who_joins_the_islands_team_leaves_the_formations_that_the_player_doesnt_use()
    {
        Hero hero = OwnNewHero();
        // Writes the position into the hero at once, without Load and Apply.
        Formation.SetPosition(hero, Formation.Stages, eUnitPosition.A);

        SendToIslands(hero);

        Assert.Equal(eUnitPosition.None, hero.GetUnitPosition(Formation.Stages));
    }

    [Fact]
    public void The_islands_team_doesnt_take_the_place_of_the_party()
    {
        List<Hero> previousParty = Party;

        SendToIslands(OwnNewHero());

        Assert.Equal(previousParty, Party);
    }

    [Fact]
    public void Automatic_placement_leaves_the_islands_team_alone()
    {
        Hero hero = OwnNewHero();
        SendToIslands(hero);
        Formation formation = LoadFormation(Formation.AllBattles);

        formation.PlaceStrongestHeroes();

        Assert.False(formation.HasHero(hero));
    }

    [Fact]
    public void Automatic_placement_puts_sturdy_heroes_in_front()
    {
        const int front = 0;
        Formation formation = LoadFormation(Formation.AllBattles);
        // This change isn't applied. It shows that automatic placement also clears positions that
        // are already taken, and doesn't only fill empty ones.
        formation.SetHero(Party[0], Back);

        formation.PlaceStrongestHeroes();

        Assert.Equal(eUnitJob.Knight, formation[front]!.GetJob());
        Assert.Null(formation[Back]);
    }

    static Formation LoadFormation(int index)
    {
        var formation = new Formation();
        formation.Load(index);
        return formation;
    }

    /// <summary>
    /// Single throws if the hero stands nowhere or at two positions, so the hero must be in the
    /// loaded formation.
    /// </summary>
    static int FindPosition(Formation formation, Hero hero) =>
        Enumerable.Range(0, Formation.PositionCount).Single(position => formation[position] == hero);

    /// <summary>Gives the player a hero who isn't in the party.</summary>
    static Hero OwnNewHero() => Own(Player.heroData.GetHeroList().First(hero => !hero.purchased).unitID);

    /// <summary>Makes a hero the whole team for the islands.</summary>
    static void SendToIslands(Hero hero)
    {
        Formation formation = LoadFormation(Formation.Island);
        formation.SetHero(hero, position: 0);
        formation.Apply();
        // Makes sure that he really joined. Otherwise a test that expects no change elsewhere
        // would pass although nothing had happened.
        Assert.NotEqual(eUnitPosition.None, hero.islandPosition);
    }
}
