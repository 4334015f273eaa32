using Vellicor.Testing;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the player's heroes: their stats, their prices, and their positions in the formations.</summary>
public sealed class HeroTests : IDisposable
{
    static readonly eUnitID[] firstTeam = [eUnitID.GrandKnight, eUnitID.Necromancer, eUnitID.Windlasher, eUnitID.Marksman];

    readonly Headless play = Headless.NewPlayer(seed: 1);

    static UserData Player => DataManager.Instance.userData;

    static HeroData Heroes => Player.heroData;

    static Hero Knight => Heroes.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(1, 11, 36, 10, 2)]
    [InlineData(2, 22, 72, 20, 4)]
    [InlineData(3, 44, 144, 40, 8)]
    [InlineData(5, 88, 288, 80, 16)]
    public void The_grade_multiplies_the_stats_of_a_hero(int grade, long attack, long stamina, long defence, long magicDefence)
    {
        Knight.grade = grade;
        Assert.Equal([attack, stamina, defence, magicDefence], [GetStat(Attack), GetStat(Stamina), GetStat(Defence), GetStat(MagicDefence)]);
        Assert.Equal(attack + stamina + defence + magicDefence, Knight.GetTotalBattlePower(eUserInfoType.Normal));
    }

    [Fact]
    public void Weapons_and_the_active_row_of_runes_add_to_the_stats()
    {
        const eItemID attackRune = (eItemID)2000;

        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        long attackWithoutSword = GetStat(Attack);
        Knight.EquipItem(sword);
        long attackWithSword = GetStat(Attack);
        Assert.Equal(attackWithoutSword + sword.GetStatLongValue(Attack, eStatValueCalcType.Value), attackWithSword);

        ItemInfo rune = ItemData.Instance.GetItem(attackRune)!;
        Assert.True(RuneInventoryManager.Instance.AddItem(rune));
        Assert.Equal(attackWithSword + rune.GetStatLongValue(Attack, eStatValueCalcType.Value), GetStat(Attack));

        // The second row has no runes.
        Player.SetActiveRuneSlot(1);
        Assert.Equal(attackWithSword, GetStat(Attack));
    }

    [Fact]
    public void Stats_that_are_too_large_for_a_number_stay_at_the_largest_number()
    {
        Knight.EquipItem(ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!);
        Knight.level = int.MaxValue;
        Knight.reinforceLevel = int.MaxValue;
        Knight.grade = 5;
        Player.userSaveData.levelUpPower = int.MaxValue;
        Assert.Equal(long.MaxValue, GetStat(Attack));
        Assert.Equal(long.MaxValue, Knight.GetTotalBattlePower(eUserInfoType.Normal));
    }

    /// <summary>The strongest heroes are those with the last jobs, who would never be chosen if the level didn't count.</summary>
    [Fact]
    public void Automatic_placement_takes_the_strongest_heroes_and_orders_them_by_their_jobs()
    {
        List<Hero> allHeroes = Heroes.GetHeroList();
        foreach (Hero hero in allHeroes)
        {
            hero.purchased = true;
            hero.level = 1;
        }
        List<Hero> strongestHeroes = [.. allHeroes.OrderByDescending(GetJobIndex).Take(Formation.PositionCount)];
        strongestHeroes.ForEach(hero => hero.level = 500);

        var formation = new Formation();
        formation.Load(Formation.AllBattles);
        formation.PlaceStrongestHeroes();
        Hero[] placedHeroes = [.. Enumerable.Range(0, Formation.PositionCount).Select(position => formation[position]!)];
        Assert.Equivalent(strongestHeroes.Select(hero => hero.unitID), placedHeroes.Select(hero => hero.unitID), strict: true);
        Assert.Equal(placedHeroes.OrderBy(GetJobIndex), placedHeroes);

        static int GetJobIndex(Hero hero) => Array.IndexOf(Formation.JobOrder, hero.GetJob());
    }

    [Theory]
    [InlineData(1, 13)]
    [InlineData(2, 40)]
    [InlineData(3, 76)]
    [InlineData(10, 523)]
    [InlineData(499, 272_466)]
    [InlineData(500, 597_721)]
    public void The_price_of_a_level_rises_with_the_level(int level, long expectedPrice)
    {
        Knight.level = level;
        Assert.Equal(expectedPrice, Knight.GetLevelPrice(1));
    }

    [Fact]
    public void Ten_levels_can_be_bought_at_once()
    {
        Knight.level = 1;
        Assert.Equal(2279, Knight.GetLevelPrice(10));
    }

    [Fact]
    public void A_refund_returns_everything_that_reinforcing_has_cost()
    {
        Assert.Equal([2, 184], [Knight.GetReinforcePrice(1), Knight.GetReinforcePrice(10)]);
        Knight.IncreaseReinforceLevel(10);
        Assert.Equal(184, Knight.GetReinforceRefund());
    }

    [Theory]
    [InlineData(Attack, 1, 2)]
    [InlineData(Attack, 10, 32)]
    [InlineData(Defence, 1, 1)]
    [InlineData(Defence, 10, 16)]
    [InlineData(Haste, 1, 5)]
    [InlineData(Haste, 200, 2886)]
    public void The_price_of_a_stat_depends_on_the_stat_and_its_level(eStatType stat, int level, int expectedPrice) =>
        Assert.Equal(expectedPrice, Hero.GetDustForStatLevel(stat, level));

    [Fact]
    public void Haste_has_200_levels()
    {
        Knight.statLevel[(int)Haste] = 199;
        Assert.True(Knight.CanStatLevelUp(Haste));
        Knight.DoStatLevelUp(Haste, 0);
        Assert.False(Knight.CanStatLevelUp(Haste));
    }

    [Theory]
    [InlineData(1, 1, 15_000, 5, 2)]
    [InlineData(1, 4, 240_000, 20, 8)]
    [InlineData(20, 1, 20_000, 5, 2)]
    [InlineData(20, 3, 540_000, 30, 12)]
    [InlineData(20, 4, 1_280_000, 40, 16)]
    public void The_price_of_a_promotion_rises_with_the_grade(int mainServer, int grade, long gold, int essences, int materials)
    {
        OnServer.Choose(mainServer);
        Knight.grade = grade;
        Assert.Equal((gold, essences, materials), (Knight.GetPromotionPrice(), Knight.GetUpgradeEssenceCount(), Knight.GetUpgradeMaterialCount()));
    }

    /// <summary>The save contains one hero, who isn't in the team, with a short list of stats. Its other entries are damaged.</summary>
    [Fact]
    public void A_save_without_a_team_gets_the_team_of_a_new_player()
    {
        Assert.Equal(74, Heroes.GetHeroList().Count);
        Assert.Equal(firstTeam, Heroes.GetAllocatedHeroList(0).Select(hero => hero.unitID));

        Heroes.LoadSave("""[{"unitID":"Druid","purchased":true,"level":7,"statLevel":[1,2]},null,{"unitID":"NoSuchHero"}]""");
        Assert.Equal(firstTeam, Heroes.GetAllocatedHeroList(0).Select(hero => hero.unitID));
        Hero druid = Heroes.GetHero(eUnitID.Druid)!;
        Assert.Equal((7, 14), (druid.level, druid.statLevel.Length));
    }

    /// <summary>
    /// The team of a new player is restored when a save has no team for all battles. But here the player uses another formation,
    /// and has sent heroes of the first team to the islands. Only those who aren't on the islands may return to the team.
    /// </summary>
    /// <param name="heroesOnIslands">The number of heroes of the first team who are on the islands.</param>
    /// <param name="ownsLastHero">False if the player has dismissed the fourth hero.</param>
    [Theory]
    [InlineData(4, true, 0)]
    [InlineData(3, true, 1)]
    [InlineData(3, false, 0)]
    public void Heroes_on_the_islands_are_still_there_after_a_restart(int heroesOnIslands, bool ownsLastHero, int expectedTeamSize)
    {
        Hero druid = Heroes.GetHero(eUnitID.Druid)!;
        druid.purchased = true;
        List<Hero> team = Heroes.GetAllocatedHeroList(Formation.AllBattles);
        SetTeam(Formation.Stages, [druid]);
        SetTeam(Formation.Island, team[..heroesOnIslands]);
        team[^1].purchased = ownsLastHero;
        team[^1].allPosition = eUnitPosition.None;

        var loadedPlayer = new UserData();
        loadedPlayer.userSaveData.no = DataManager.GetUserNo();
        HeroData loadedHeroes = loadedPlayer.heroData;
        loadedHeroes.LoadSave(Heroes.ToJson());
        Assert.Equal(heroesOnIslands, loadedHeroes.GetAllocatedHeroList(Formation.Island).Count);
        Assert.Equal(expectedTeamSize, loadedHeroes.GetAllocatedHeroList(Formation.AllBattles).Count);

        static void SetTeam(int formationIndex, List<Hero> team)
        {
            var formation = new Formation();
            formation.Load(formationIndex);
            for (int position = 0; position < team.Count; position++)
                formation.SetHero(team[position], position);
            formation.Apply();
        }
    }

    /// <summary>Lists are sorted by this value. Heroes of the team come first. The others follow in an order that depends on their other teams.</summary>
    [Theory]
    [InlineData(eUnitPosition.C, eUnitPosition.None, eUnitPosition.None, eUnitPosition.None, 3)]
    [InlineData(eUnitPosition.None, eUnitPosition.A, eUnitPosition.A, eUnitPosition.None, 999)]
    [InlineData(eUnitPosition.None, eUnitPosition.None, eUnitPosition.A, eUnitPosition.None, 9999)]
    [InlineData(eUnitPosition.None, eUnitPosition.None, eUnitPosition.None, eUnitPosition.A, 99_999)]
    [InlineData(eUnitPosition.None, eUnitPosition.None, eUnitPosition.None, eUnitPosition.None, 99)]
    public void The_teams_of_a_hero_decide_about_the_position_in_lists(
        eUnitPosition allPosition, eUnitPosition stagePosition, eUnitPosition pvpPosition, eUnitPosition islandPosition, int expectedValue)
    {
        Knight.allPosition = allPosition;
        Knight.stagePosition = stagePosition;
        Knight.pvpPosition = pvpPosition;
        Knight.islandPosition = islandPosition;
        Assert.Equal(expectedValue, Knight.GetSortRank(Formation.InUse));
    }

    /// <summary>The head hero is the one whose portrait other players see. Without a team, the last head hero stays.</summary>
    [Fact]
    public void Saving_replaces_a_head_hero_who_isnt_in_the_team()
    {
        UserSaveData save = Player.userSaveData;
        save.representationHeroIndex = (int)eUnitPosition.E;
        Save();
        Assert.Equal((int)eUnitID.Windlasher, save.representationHeroID);

        foreach (Hero hero in Heroes.GetHeroList())
            hero.allPosition = eUnitPosition.None;
        Save();
        Assert.Equal(((int)eUnitID.Windlasher, (int)eUnitPosition.E), (save.representationHeroID, save.representationHeroIndex));

        static void Save() => Player.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);
    }

    /// <summary>Of another player, the game needs the heroes and what makes them strong. The bag isn't loaded, and nothing is ever saved.</summary>
    [Fact]
    public void Another_player_is_loaded_without_the_bag_and_in_spite_of_damaged_runes()
    {
        var save = Json.Read<SaveDataClass>(FullSave.Create(play));
        save._userRuneInventoryData = "damaged";
        DataManager.Instance.SetOtherUserData(save);
        UserData otherPlayer = DataManager.Instance.otherUserData!;
        Assert.Equal(FullSave.KnightLevel, otherPlayer.heroData.GetHero(eUnitID.GrandKnight)!.level);
        Assert.Empty(otherPlayer.userInventoryData.GetItemList());
        Assert.False(otherPlayer.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false));
    }

    static long GetStat(eStatType stat) => Knight.GetTotalStatLongValue(stat, eUserInfoType.Normal);
}
