/*
 * Tests heroes in a running game without a screen: each test changes the player in DataManager,
 * and reads stats, prices, teams or lists back through the game's own methods. xUnit creates the
 * class anew for each test case, so every case begins with a new player of seed 1, and Dispose
 * ends the play. The helpers at the end set up upgrades, gear, teams and the guild. They imitate a
 * restart by writing the heroes as JSON and loading them into a second UserData, while the first
 * one stays in DataManager.
 */
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the player's heroes: their stats, their prices, and their positions in the formations.</summary>
public sealed class HeroTests : IDisposable
{
    /// <summary>
    /// The order counts, because the tests compare this array with the loaded teams as a sequence.
    /// </summary>
    static readonly eUnitID[] firstTeam = [eUnitID.GrandKnight, eUnitID.Necromancer, eUnitID.Windlasher, eUnitID.Marksman];

    /// <summary>The knight's attack without levels, reinforcements and training.</summary>
    const long BaseAttack = 9;

    /// <summary>
    /// Its creation puts the new player into DataManager, on which the static properties and
    /// helpers below depend, even in tests that never mention this field.
    /// </summary>
    readonly Headless play = Headless.NewPlayer(seed: 1);

    static UserData Player => DataManager.Instance.userData;

    static HeroData Heroes => Player.heroData;

    /// <summary>
    /// Is looked up at each access, so after Heroes.LoadSave it is the hero as he was loaded. A
    /// hero who must be compared across a restart has to be kept in a variable.
    /// </summary>
    static Hero Knight => Heroes.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Compares the knight with himself at grade 1, so no absolute stats are needed: an amount of
    /// 10 at grade 1 must become 80 at grade 5.
    /// </summary>
    [Theory]
    //          grade  factor
    [InlineData(2,     2)]
    [InlineData(3,     4)]
    [InlineData(5,     8)]
    public void The_grade_multiplies_the_stats_of_a_hero(int grade, int factor)
    {
        eStatType[] stats = [Attack, Stamina, Defence, MagicDefence];
        Knight.grade = 1;
        // The amounts are stored in an array at once. A lazy query would read them only in the
        // assertion, when the knight already has the new grade.
        long[] statsOfGrade1 = [.. stats.Select(GetStat)];

        Knight.grade = grade;

        Assert.Equal(statsOfGrade1.Select(amount => factor * amount), stats.Select(GetStat));
    }

    /// <summary>
    /// Both sides are read for the same kind of battle, as GetStat asks for eUserInfoType.Normal
    /// too.
    /// </summary>
    [Fact]
    public void The_power_of_a_hero_is_the_sum_of_his_four_stats()
    {
        long sum = GetStat(Attack) + GetStat(Stamina) + GetStat(Defence) + GetStat(MagicDefence);

        Assert.Equal(sum, Knight.GetTotalBattlePower(eUserInfoType.Normal));
    }

    /// <summary>
    /// Ten levels must add 10 * 9 / 5 = 18. The multiplication has to come first, because the
    /// integer division 9 / 5 alone gives 1, and the result would be 10.
    /// </summary>
    [Fact]
    public void Each_level_adds_a_fifth_of_the_base_attack()
    {
        long addedAttack = GetAddedAttack(levels: 10);

        Assert.Equal(10 * BaseAttack / 5, addedAttack);
    }

    /// <summary>The attack grows a little faster than the number of reinforcements.</summary>
    [Theory]
    //          reinforcements  times the base attack
    [InlineData(10,             16)]
    [InlineData(20,             37)]
    public void Reinforcements_add_a_multiple_of_the_base_attack(int reinforcements, int multiple)
    {
        long addedAttack = GetAddedAttack(reinforcements: reinforcements);

        // The integer division drops the remainder: for 10 reinforcements, each added attack from
        // 16 * 9 = 144 to 152 passes.
        Assert.Equal(multiple, addedAttack / BaseAttack);
    }

    /// <summary>
    /// For level 5, this is 5 * 5 + 2 = 27. The helper sets levels and reinforcements to 0, so
    /// nothing else is in the difference.
    /// </summary>
    [Fact]
    public void Training_adds_the_square_of_its_level_and_two_more()
    {
        long addedAttack = GetAddedAttack(training: 5);

        Assert.Equal(5 * 5 + 2, addedAttack);
    }

    /// <summary>
    /// Measures each upgrade alone, and then all three together. If one of them multiplied another,
    /// the common result would leave the narrow range around the sum.
    /// </summary>
    [Fact]
    public void A_hero_has_the_sum_of_what_levels_reinforcements_and_training_add()
    {
        long sum = GetAddedAttack(levels: 300) + GetAddedAttack(reinforcements: 50) + GetAddedAttack(training: 20);

        long addedAttack = GetAddedAttack(levels: 300, reinforcements: 50, training: 20);

        Assert.InRange(addedAttack, sum, sum + 1);    // Each attack is rounded.
    }

    /// <summary>"Power" is an upgrade that the player buys for all heroes. The numbers compare it with a player who hasn't bought it.</summary>
    [Theory]
    //          power  levels add  reinforcements add
    [InlineData(4,     5.28,       1.08)]
    [InlineData(6,     8.59,       1.15)]
    public void Power_multiplies_what_levels_add_and_strengthens_reinforcements_a_little(int power, double factorOfLevels, double factorOfReinforcements)
    {
        // Both values are measured before the power is raised, and stored as double, since
        // dividing one long by another would cut off the decimals. A thousand upgrades make the
        // amounts so large that rounding hardly moves the ratio.
        double usualAttackFromLevels = GetAddedAttack(levels: 1000);
        double usualAttackFromReinforcements = GetAddedAttack(reinforcements: 1000);

        Player.userSaveData.levelUpPower = power;

        Assert.Equal(factorOfLevels, GetAddedAttack(levels: 1000) / usualAttackFromLevels, tolerance: 0.01);
        Assert.Equal(factorOfReinforcements, GetAddedAttack(reinforcements: 1000) / usualAttackFromReinforcements, tolerance: 0.01);
    }

    /// <summary>
    /// Asks for the attack with 10 more reinforcements and 2 more power, then really raises them
    /// from 20 to 30 and from 3 to 5. The promise can be compared with the total attack because the
    /// test gives the knight neither gear nor runes.
    /// </summary>
    [Fact]
    public void The_attack_that_upgrades_promise_is_what_they_bring()
    {
        Knight.level = 50;
        Knight.reinforceLevel = 20;
        Player.userSaveData.levelUpPower = 3;
        long promisedAttack = Knight.GetDefaultStatLongValue(Attack, addedReinforcements: 10, addedPower: 2);

        Knight.reinforceLevel += 10;
        Player.userSaveData.levelUpPower += 2;

        Assert.Equal(promisedAttack, GetStat(Attack));
    }

    /// <summary>A rebirth takes the levels of all heroes, and pays for reinforcements. It is recommended when these make up for the levels.</summary>
    [Fact]
    public void The_game_knows_how_many_reinforcements_make_up_for_the_lost_levels_of_a_hero()
    {
        Knight.level = 900;
        Knight.reinforceLevel = 20;
        Player.userSaveData.levelUpPower = 5;
        long attackBefore = GetStat(Attack);
        // Takes no arguments and so works with the knight's current values. It must be called
        // before the level is set to 0.
        int neededReinforcements = Knight.GetReinforcementsForLevels();

        Knight.level = 0;
        // The number is checked from both sides: with one reinforcement fewer, the attack must
        // still be below the old one, and with the last one it must reach it. A number that is too
        // high would fail the first assertion, one that is too low the second.
        Knight.reinforceLevel += neededReinforcements - 1;
        long attackWithOneTooFew = GetStat(Attack);
        Knight.reinforceLevel++;

        Assert.True(attackWithOneTooFew < attackBefore);
        Assert.True(GetStat(Attack) >= attackBefore);
    }

    /// <summary>
    /// The expected rate is summed up from what the items themselves state, and compared with the
    /// total of the hero. The rate without gear is read first, because the helper changes the
    /// knight for good.
    /// </summary>
    [Fact]
    public void The_chance_of_critical_hits_comes_from_gear_from_the_jewels_in_it_and_from_runes()
    {
        float rateWithoutGear = GetCriticalRate(eUserInfoType.Normal);

        (float rateOfGear, float rateOfRune) = WearSwordWithJewelAndRune();

        Assert.Equal(rateWithoutGear + rateOfGear + rateOfRune, GetCriticalRate(eUserInfoType.Normal), tolerance: 0.001f);
    }

    /// <summary>
    /// Wears the same things as in the test before, but asks for the rate in island battles. The
    /// helper picks a rune whose rate is above 0, and this rate is left out of the expected sum.
    /// </summary>
    [Fact]
    public void In_the_battles_of_the_islands_runes_dont_count()
    {
        float rateWithoutGear = GetCriticalRate(eUserInfoType.Island);

        (float rateOfGear, _) = WearSwordWithJewelAndRune();

        Assert.Equal(rateWithoutGear + rateOfGear, GetCriticalRate(eUserInfoType.Island), tolerance: 0.001f);
    }

    /// <summary>Excalibur has an amount of attack, and raises this amount by a percentage.</summary>
    [Fact]
    public void Some_weapons_raise_their_own_attack_by_a_percentage()
    {
        ItemInfo excalibur = ItemData.Instance.GetItem(eItemID.Excalibur, eItemQuality.S)!;
        long amount = excalibur.GetStatLongValue(Attack, eStatValueCalcType.Value);
        long percentage = excalibur.GetStatLongValue(Attack, eStatValueCalcType.Percentage);

        Knight.EquipItem(excalibur);

        // Multiplies before it divides, so that little is lost in integers: an amount of 200 with
        // 15 percent would give 200 * 115 / 100 = 230.
        long raisedAmount = amount * (100 + percentage) / 100;
        // With a percentage of 0, the plain amount would lie in the range below, and the test
        // would prove nothing.
        Assert.True(percentage > 0);
        Assert.InRange(Knight.GetEquipItemStatLongValue(Attack), raisedAmount, raisedAmount + 1);    // is rounded
    }

    /// <summary>
    /// The unit stands on the field and has lost 7 health before the hero gains levels. The maximum
    /// and the current health must then grow by the same amount, so exactly 7 are still missing
    /// afterwards.
    /// </summary>
    [Fact]
    public void A_fighting_hero_gains_the_health_that_a_level_brings()
    {
        const int lostHealth = 7;
        Unit unit = ShellPlay.PlaceHero(Knight);
        unit.SetHP(unit.GetMaxHP() - lostHealth);

        Knight.DoLevelUp(10);

        Assert.Equal(Knight.MaxHP, unit.GetMaxHP());
        Assert.Equal(Knight.MaxHP - lostHealth, unit.GetCurHP());
    }

    /// <summary>
    /// The difference must be exactly the sword's amount of the type Value, so what the hero has
    /// himself mustn't scale it.
    /// </summary>
    [Fact]
    public void A_weapon_adds_its_attack_to_that_of_the_hero()
    {
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        long attackWithoutSword = GetStat(Attack);

        Knight.EquipItem(sword);

        Assert.Equal(attackWithoutSword + sword.GetStatLongValue(Attack, eStatValueCalcType.Value), GetStat(Attack));
    }

    /// <summary>The player has two rows of runes, of which one is active.</summary>
    [Fact]
    public void Only_the_active_row_of_runes_adds_to_the_stats_of_heroes()
    {
        // The test only shows something if this rune has attack: with none, both rows would lead
        // to the same stat.
        const eItemID attackRune = (eItemID)2000;
        ItemInfo rune = ItemData.Instance.GetItem(attackRune)!;
        long attackWithoutRune = GetStat(Attack);

        // The rune goes into the row that is active now, so switching the row later takes it out
        // of the stats again.
        RuneInventoryManager.Instance.AddItem(rune);
        long attackWithRune = GetStat(Attack);
        Player.SetActiveRuneSlot(1);    // the second row, which is empty

        Assert.Equal(attackWithoutRune + rune.GetStatLongValue(Attack, eStatValueCalcType.Value), attackWithRune);
        Assert.Equal(attackWithoutRune, GetStat(Attack));
    }

    /// <summary>
    /// With these upgrades, the true result lies far beyond the range of a long. The calculation
    /// must stop at the largest value instead of wrapping round to a negative one.
    /// </summary>
    [Fact]
    public void Stats_that_are_too_large_for_a_number_stay_at_the_largest_number()
    {
        Knight.EquipItem(ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!);
        Knight.level = int.MaxValue;
        Knight.reinforceLevel = int.MaxValue;
        Knight.grade = 5;
        Player.userSaveData.levelUpPower = int.MaxValue;

        Assert.Equal(long.MaxValue, GetStat(Attack));
        // The power is a sum of four stats, so it needs the same limit: adding even 1 to
        // long.MaxValue would wrap round.
        Assert.Equal(long.MaxValue, Knight.GetTotalBattlePower(eUserInfoType.Normal));
    }

    [Fact]
    public void Automatic_placement_takes_the_strongest_heroes_and_orders_them_by_their_jobs()
    {
        // Trains exactly as many heroes as the formation has positions, so it is known beforehand
        // who must be chosen.
        HashSet<Hero> strongestHeroes = OwnAllHeroesAndTrainSomeOfThem(Formation.PositionCount);

        var formation = new Formation();
        formation.Load(Formation.AllBattles);
        formation.PlaceStrongestHeroes();

        Hero[] placedHeroes = [.. Enumerable.Range(0, Formation.PositionCount).Select(position => formation[position]!)];
        // Is compared as a set, because strength only decides who is placed. The order is tested
        // separately in the next line.
        Assert.Equal(strongestHeroes, placedHeroes.ToHashSet());
        // OrderBy is stable and keeps heroes with the same job in their order. So the team passes
        // whenever the job index never falls from one position to the next.
        Assert.Equal(placedHeroes.OrderBy(GetJobIndex), placedHeroes);
    }

    /// <summary>
    /// The argument of GetLevelPrice is the number of levels to buy, counted from the current one.
    /// The row of 499 is therefore the price for reaching 500, and the price of the level after
    /// that is more than twice as high.
    /// </summary>
    [Theory]
    //          level  silver for the next one
    [InlineData(1,     13)]
    [InlineData(2,     40)]
    [InlineData(10,    523)]
    [InlineData(499,   272_466)]
    [InlineData(500,   597_721)]    // From here on, levels are much dearer.
    public void The_price_of_a_level_rises_with_the_level(int level, long silver)
    {
        Knight.level = level;

        Assert.Equal(silver, Knight.GetLevelPrice(1));
    }

    [Fact]
    public void Ten_levels_at_once_cost_as_much_as_one_after_the_other()
    {
        Knight.level = 1;
        // Must be read while the knight still has level 1, because the price starts from his
        // current level.
        long priceOfTen = Knight.GetLevelPrice(10);

        long priceOfSingleLevels = 0;
        // Runs for the levels 1 to 10, which makes ten purchases. It raises the level of the
        // knight himself, since each single price depends on it.
        for (; Knight.level <= 10; Knight.level++)
            priceOfSingleLevels += Knight.GetLevelPrice(1);

        Assert.Equal(priceOfSingleLevels, priceOfTen);
    }

    /// <summary>
    /// The knight of a new player has no reinforcements yet, so the 10 stands for the first to the
    /// tenth.
    /// </summary>
    [Fact]
    public void The_first_ten_reinforcements_cost_184_rebirth_points()
    {
        Assert.Equal(184, Knight.GetReinforcePrice(10));
    }

    [Fact]
    public void A_refund_returns_everything_that_reinforcing_has_cost()
    {
        // Is read before the purchase. Afterwards, the same call would give the price of the next
        // ten reinforcements.
        long price = Knight.GetReinforcePrice(10);

        Knight.IncreaseReinforceLevel(10);

        Assert.Equal(price, Knight.GetReinforceRefund());
    }

    [Theory]
    //          stat     level  dust
    [InlineData(Attack,  1,     2)]
    [InlineData(Attack,  10,    32)]
    [InlineData(Defence, 1,     1)]
    [InlineData(Defence, 10,    16)]
    [InlineData(Haste,   1,     5)]
    [InlineData(Haste,   200,   2886)]
    public void What_the_training_of_a_stat_costs_depends_on_the_stat_and_its_level(eStatType stat, int level, int dust)
    {
        Assert.Equal(dust, Hero.GetDustForStatLevel(stat, level));
        // The static method takes the level to be reached, this one how many levels are skipped
        // before it. The knight is untrained, so level 1 is 0 further, and level 10 is 9 further.
        Assert.Equal(dust, Knight.GetDustForFurtherStatLevel(stat, level - 1));
    }

    [Fact]
    public void Haste_can_be_trained_up_to_level_200()
    {
        // Writes the level straight into the array, whose index is the number of the stat, to
        // begin one step below the limit.
        Knight.statLevel[(int)Haste] = 199;
        // The answer is kept in a variable, because the next call changes it.
        bool canBeTrainedAtLevel199 = Knight.CanStatLevelUp(Haste);

        Knight.DoStatLevelUp(Haste, increaseLevel: 0);    // adds one level, and no further ones

        Assert.True(canBeTrainedAtLevel199);
        Assert.False(Knight.CanStatLevelUp(Haste));
    }

    /// <summary>
    /// On server 1, the gold grows with the square of the grade: 15,000 * 4 * 4 = 240,000. On
    /// server 20, it grows with the cube: 20,000 * 3 * 3 * 3 = 540,000. Essences and materials
    /// begin with 5 and 2 on both, and in the rows of the grades 3 and 4 on server 20 they are
    /// twice 5 and 2 per grade: 2 * 5 * 3 = 30 and 2 * 2 * 3 = 12.
    /// </summary>
    [Theory]
    //          main server  grade  gold       essences  materials
    [InlineData(1,           1,     15_000,    5,        2)]
    [InlineData(1,           4,     240_000,   20,       8)]
    [InlineData(20,          1,     20_000,    5,        2)]
    [InlineData(20,          3,     540_000,   30,       12)]
    [InlineData(20,          4,     1_280_000, 40,       16)]
    public void The_price_of_a_promotion_rises_with_the_grade(int mainServer, int grade, long gold, int essences, int materials)
    {
        OnServer.Choose(mainServer);

        Knight.grade = grade;

        Assert.Equal(gold, Knight.GetPromotionPrice());
        Assert.Equal(essences, Knight.GetUpgradeEssenceCount());
        Assert.Equal(materials, Knight.GetUpgradeMaterialCount());
    }

    /// <summary>
    /// Reads the team before any save is loaded. The tests with saves measure what they load by the
    /// same four heroes.
    /// </summary>
    [Fact]
    public void A_new_player_has_a_team_of_four()
    {
        Assert.Equal(firstTeam, Heroes.GetAllocatedHeroList(Formation.AllBattles).Select(hero => hero.unitID));
    }

    /// <summary>
    /// The save contains only a druid, who has no position. Loading must restore the first team
    /// although none of its heroes is in the save.
    /// </summary>
    [Fact]
    public void A_save_without_a_team_gets_the_team_of_a_new_player()
    {
        Heroes.LoadSave("""[{"unitID":"Druid"}]""");

        Assert.Equal(firstTeam, Heroes.GetAllocatedHeroList(Formation.AllBattles).Select(hero => hero.unitID));
    }

    /// <summary>
    /// After the valid druid come a null and an ID that the enum doesn't have. Loading must pass
    /// over both, and neither throw nor lose the druid.
    /// </summary>
    [Fact]
    public void A_hero_is_loaded_though_others_in_the_save_are_damaged()
    {
        Heroes.LoadSave("""[{"unitID":"Druid","level":7},null,{"unitID":"NoSuchHero"}]""");

        Assert.Equal(7, Heroes.GetHero(eUnitID.Druid)!.level);
    }

    /// <summary>
    /// The stats are read by the number of their eStatType, so an array that stayed at two entries
    /// would lead to an index out of range. The knight's array shows how long it has to be.
    /// </summary>
    [Fact]
    public void A_hero_with_too_few_stats_in_the_save_gets_the_missing_ones()
    {
        int allStats = Knight.statLevel.Length;

        Heroes.LoadSave("""[{"unitID":"Druid","statLevel":[1,2]}]""");

        Assert.Equal(allStats, Heroes.GetHero(eUnitID.Druid)!.statLevel.Length);
    }

    /// <summary>
    /// The druid is the only hero in the save, and has a position in the team for all battles. This
    /// is enough to count as a team: the first team must neither replace nor complete it.
    /// </summary>
    [Fact]
    public void A_saved_team_is_loaded_as_it_is()
    {
        Hero druid = Own(eUnitID.Druid);
        druid.allPosition = eUnitPosition.A;

        Heroes.LoadSave(Json.Write<UserCharacterInfoClass[]>([druid]));

        Assert.Equal([druid], Heroes.GetAllocatedHeroList(Formation.AllBattles));
    }

    /// <summary>
    /// The knight of a new player already stands in the team for all battles. With a position on
    /// the islands as well, the save contradicts itself, and loading must clear only the second
    /// one.
    /// </summary>
    [Fact]
    public void A_hero_who_was_saved_in_two_teams_leaves_the_one_for_the_islands()
    {
        Knight.islandPosition = eUnitPosition.A;

        Heroes.LoadSave(Heroes.ToJson());

        Assert.Equal(eUnitPosition.None, Knight.islandPosition);
        Assert.NotEqual(eUnitPosition.None, Knight.allPosition);
    }

    /// <summary>
    /// The second UserData gets nothing but the JSON of the heroes and the user number, so these
    /// must be enough to find the same attack again.
    /// </summary>
    [Fact]
    public void After_a_restart_a_hero_still_has_the_best_base_stats_if_the_player_has_bought_them()
    {
        Knight.SetMaxStat();
        long attack = Knight.GetDefaultStatLongValue(Attack);

        Hero loadedKnight = SaveAndLoadHeroes().GetHero(eUnitID.GrandKnight)!;

        Assert.Equal(attack, loadedKnight.GetDefaultStatLongValue(Attack));
    }

    [Fact]
    public void After_a_restart_worn_items_can_be_taken_off()
    {
        Knight.EquipItem(ItemData.Instance.GetItem(eItemID.PlateHat, eItemQuality.S)!);

        Hero loadedKnight = SaveAndLoadHeroes().GetHero(eUnitID.GrandKnight)!;
        ItemInfo loadedHat = loadedKnight.GetItem(eEquipSlotType.Helmet)!;
        // Is read before the hat is taken off, because the test needs the state right after
        // loading: the hat must lie in its slot and also be marked as worn.
        bool isWorn = loadedHat.equipped;
        loadedKnight.UnequipItem(loadedHat);

        Assert.True(isWorn);
        Assert.Null(loadedKnight.GetItem(eEquipSlotType.Helmet));
    }

    /// <summary>A raid item has two random values. In very old saves, both are missing.</summary>
    [Theory]
    //          first value  second value  gets new ones
    [InlineData(0,           0,            true)]
    [InlineData(7,           0,            false)]
    [InlineData(0,           8,            false)]
    public void A_worn_raid_item_gets_random_values_only_if_it_has_none(int firstValue, int secondValue, bool getsNewValues)
    {
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.DragonSlayer, eItemQuality.S)!;
        sword.randomSeed = firstValue;
        sword.randomSeed2 = secondValue;
        sword.itemSpecialAbility = eItemSpecialAbility.HitRateIncrease;
        Knight.EquipItem(sword, eEquipSlotType.Weapon);

        ItemInfo loadedSword = SaveAndLoadHeroes().GetHero(eUnitID.GrandKnight)!.GetItem(eEquipSlotType.Weapon)!;

        // A difference in one value is enough to count as new. In the rows with 7 or 8, the other
        // value must therefore stay 0 and not be filled in alone.
        bool hasSameValues = loadedSword.randomSeed == firstValue && loadedSword.randomSeed2 == secondValue;
        Assert.Equal(getsNewValues, !hasSameValues);
    }

    /// <summary>
    /// While the first team is on the islands, the save has no team for all battles. Loading must
    /// not fetch the heroes back from there to restore it.
    /// </summary>
    [Fact]
    public void Heroes_on_the_islands_are_still_there_after_a_restart()
    {
        SendFirstTeamToIslands(except: null);

        HeroData loadedHeroes = SaveAndLoadHeroes();

        Assert.Equal(firstTeam, GetTeam(loadedHeroes, Formation.Island));
        Assert.Empty(GetTeam(loadedHeroes, Formation.AllBattles));
    }

    /// <summary>If a save has no team for all battles, the first team is restored.</summary>
    [Fact]
    public void After_a_restart_only_those_of_the_first_team_fight_again_who_arent_on_the_islands()
    {
        SendFirstTeamToIslands(except: Knight);

        HeroData loadedHeroes = SaveAndLoadHeroes();

        // The knight is the only one of the first team who is free, so he returns alone. Except
        // keeps the order of firstTeam, which lets the others be compared as a sequence.
        Assert.Equal([Knight.unitID], GetTeam(loadedHeroes, Formation.AllBattles));
        Assert.Equal(firstTeam.Except([Knight.unitID]), GetTeam(loadedHeroes, Formation.Island));
    }

    [Fact]
    public void A_dismissed_hero_of_the_first_team_doesnt_come_back_after_a_restart()
    {
        SendFirstTeamToIslands(except: Knight);
        // Differs from the test before only in this line: the one hero who could return no longer
        // belongs to the player, so the team stays empty.
        Knight.purchased = false;

        HeroData loadedHeroes = SaveAndLoadHeroes();

        Assert.Empty(GetTeam(loadedHeroes, Formation.AllBattles));
        Assert.Equal(firstTeam.Except([Knight.unitID]), GetTeam(loadedHeroes, Formation.Island));
    }

    /// <summary>The player has five heroes. Each of them has another place: in the party, in the team for stages or matches, on the islands, or none.</summary>
    [Theory]
    //          list                              heroes from the first to the last
    [InlineData("of all heroes",                  "party, free, stages, matches, islands")]
    [InlineData("on the main screen",             "party, islands")]
    [InlineData("for the islands",                "islands, free, matches, stages, party")]
    [InlineData("of equipment",                   "party, islands, stages, matches, free")]
    [InlineData("of equipment during the season", "party, stages, matches, free, islands")]    // Gear can't be changed on the islands.
    public void Each_list_begins_with_the_heroes_for_whom_it_is_made(string list, string expectedOrder)
    {
        Dictionary<Hero, string> places = OwnOneHeroAtEachPlace();
        // Is true only in the last row, where the hero on the islands must move from the second
        // place to the end.
        Player.userSaveData.participateIsland = list == "of equipment during the season";

        // Both rows of equipment take the last arm and differ only in the season set above. A
        // misspelt name would end there too.
        List<Hero> shownHeroes = list switch
        {
            "of all heroes" => Heroes.GetAllPurchasedHeroList(sort: true),
            "on the main screen" => Heroes.GetPurchasedHeroList(),
            "for the islands" => Heroes.GetPurchasedHeroListOrderByGrade(Formation.Island),
            _ => Heroes.GetAllPurchasedHeroListForEquipment(sort: true, excludeIslandHero: false),
        };

        Assert.Equal(expectedOrder, string.Join(", ", shownHeroes.Select(hero => places[hero])));
    }

    /// <summary>The head hero is the one whose portrait other players see.</summary>
    [Fact]
    public void When_the_head_hero_has_left_the_team_the_next_save_names_another_one()
    {
        // The choice points at an empty position, so the save has to find another hero, who must
        // be one of the first team.
        ChooseHeadHeroWhoIsntInTheTeam();

        Save();

        eUnitID headHero = Player.GetHeadHero().unitID;
        Assert.Contains(headHero, firstTeam);
        Assert.Equal((int)headHero, Player.userSaveData.representationHeroID);
    }

    /// <summary>The head hero is the one whose portrait other players see.</summary>
    [Fact]
    public void The_guild_sees_the_new_head_hero_at_the_next_save()
    {
        // This is the same object as in the guild's list of members, so what the save writes there
        // can be read from it. The player must be in the guild before the save begins.
        GuildUserInfo playerInGuild = JoinGuild();
        ChooseHeadHeroWhoIsntInTheTeam();

        Save();

        Assert.Equal(Player.GetHeadHero().unitID, playerInGuild.representationHeroID);
    }

    /// <summary>The head hero is the one whose portrait other players see.</summary>
    [Fact]
    public void Without_a_team_the_last_head_hero_stays()
    {
        // The first save stores a head hero while there is still a team. The second one finds
        // nobody in it, and must leave the number as it is.
        Save();
        int headHero = Player.userSaveData.representationHeroID;

        Heroes.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        Save();

        // If the first save had stored nothing, 0 could be compared with 0 below, and the test
        // would prove nothing.
        Assert.NotEqual(0, headHero);
        Assert.Equal(headHero, Player.userSaveData.representationHeroID);
    }

    /// <summary>Of another player, the game only needs the heroes, and the runes that strengthen them.</summary>
    [Fact]
    public void Another_player_is_loaded_with_heroes_and_runes_but_without_the_bag()
    {
        // The save is made from the game's own player, and then loaded into otherUserData as if it
        // came from somebody else.
        var save = Json.Read<SaveDataClass>(FullSave.Create(play));

        DataManager.Instance.SetOtherUserData(save);

        UserData otherPlayer = DataManager.Instance.otherUserData!;
        Assert.Equal(FullSave.KnightLevel, otherPlayer.heroData.GetHero(eUnitID.GrandKnight)!.level);
        // FullSave puts a rune into each of the two rows, and the list holds a single one. It also
        // puts items into the bag, so the empty list below means that they were left out.
        Assert.Single(otherPlayer.userRuneInventoryData.GetItemList());
        Assert.Empty(otherPlayer.userInventoryData.GetItemList());
    }

    /// <summary>
    /// Passes the same arguments as Save does for the game's own player, so only the player makes
    /// the difference.
    /// </summary>
    [Fact]
    public void Another_player_is_never_saved()
    {
        var save = Json.Read<SaveDataClass>(FullSave.Create(play));
        DataManager.Instance.SetOtherUserData(save);

        bool isSaveStarted = DataManager.Instance.otherUserData!.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);

        Assert.False(isSaveStarted);
    }

    [Fact]
    public void Another_player_with_damaged_runes_is_loaded_without_them()
    {
        var save = Json.Read<SaveDataClass>(FullSave.Create(play));
        // This text isn't JSON, so reading the runes fails, while the part with the heroes stays
        // readable.
        save._userRuneInventoryData = "damaged";

        DataManager.Instance.SetOtherUserData(save);

        UserData otherPlayer = DataManager.Instance.otherUserData!;
        Assert.Equal(FullSave.KnightLevel, otherPlayer.heroData.GetHero(eUnitID.GrandKnight)!.level);
        Assert.Empty(otherPlayer.userRuneInventoryData.GetItemList());
    }

    /// <summary>
    /// The total contains worn gear and the active row of runes, so tests read it before and after
    /// a change to see what the change adds.
    /// </summary>
    static long GetStat(eStatType stat) => Knight.GetTotalStatLongValue(stat, eUserInfoType.Normal);

    /// <summary>Gives the knight these upgrades and no others.</summary>
    /// <returns>What they add to the base attack.</returns>
    static long GetAddedAttack(int levels = 0, int reinforcements = 0, int training = 0)
    {
        // The values are set and not added, so each call replaces what an earlier one gave. The
        // power isn't touched: a test that has raised it finds its effect in the result.
        Knight.level = levels;
        Knight.reinforceLevel = reinforcements;
        Knight.statLevel[(int)Attack] = training;
        return GetStat(Attack) - BaseAttack;
    }

    /// <summary>
    /// The kind of battle is a parameter because runes count in normal battles and not on the
    /// islands.
    /// </summary>
    static float GetCriticalRate(eUserInfoType battle) => Knight.GetTotalStatFloatValuePercent(Critical, battle);

    /// <summary>Gives the knight a sword with a jewel, and the player a rune.</summary>
    /// <returns>By how much the sword with its jewel and the rune raise the chance of critical hits.</returns>
    static (float RateOfGear, float RateOfRune) WearSwordWithJewelAndRune()
    {
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        ItemInfo jewel = FindItemWithRate(item => item.IsJewel());
        ItemInfo rune = FindItemWithRate(item => item.IsRune());
        // Is summed up before the jewel is put into the sword, so the jewel is counted once,
        // whatever the sword states afterwards.
        float rateOfGear = sword.GetStatFloatValue(Critical) + jewel.GetStatFloatValue(Critical);
        sword.SetSocketItem(jewel);
        Knight.EquipItem(sword);
        Assert.True(RuneInventoryManager.Instance.AddItem(rune));
        return (rateOfGear, rune.GetStatFloatValue(Critical));

        // Takes the first match and copies it, so that the hero doesn't wear the entry of the
        // common item list itself. If nothing matches, Find returns null and the call of Copy
        // throws.
        static ItemInfo FindItemWithRate(Func<ItemInfo, bool> isWanted) =>
            ItemData.Instance.itemList.Find(item => isWanted(item) && item.GetStatFloatValue(Critical) > 0f)!.Copy();
    }

    /// <returns>The only heroes that the player owns, and where each of them fights.</returns>
    static Dictionary<Hero, string> OwnOneHeroAtEachPlace()
    {
        // A new player already owns heroes, and four of them stand in the team for all battles.
        // They must be cleared first, or the lists would contain more than the five.
        foreach (Hero hero in Heroes.GetHeroList())
            (hero.purchased, hero.allPosition) = (false, eUnitPosition.None);
        // The places are dealt out so that the stored order (free, islands, matches, stages,
        // party) fits none of the expected lists. A list that wasn't sorted would therefore fail.
        List<Hero> heroes = Heroes.GetHeroList()[..5];
        heroes.ForEach(hero => hero.purchased = true);
        heroes[1].islandPosition = eUnitPosition.A;
        heroes[2].pvpPosition = eUnitPosition.A;
        heroes[3].stagePosition = eUnitPosition.A;
        heroes[4].allPosition = eUnitPosition.A;
        return new()
        {
            [heroes[0]] = "free",
            [heroes[1]] = "islands",
            [heroes[2]] = "matches",
            [heroes[3]] = "stages",
            [heroes[4]] = "party",
        };
    }

    /// <summary>Chooses heroes with the last jobs, who would never be placed if their strength didn't count.</summary>
    /// <returns>The heroes who are much stronger than the others.</returns>
    static HashSet<Hero> OwnAllHeroesAndTrainSomeOfThem(int count)
    {
        List<Hero> allHeroes = Heroes.GetHeroList();
        allHeroes.ForEach(hero => Own(hero.unitID).level = 1);
        List<Hero> trainedHeroes = [.. allHeroes.OrderByDescending(GetJobIndex).Take(count)];
        // Level 500 against level 1 is meant to outweigh the differences between the heroes' base
        // stats.
        trainedHeroes.ForEach(hero => hero.level = 500);
        return [.. trainedHeroes];
    }

    /// <summary>
    /// Is -1 for a job that isn't in JobOrder, which would sort such a hero before all others.
    /// </summary>
    static int GetJobIndex(Hero hero) => Array.IndexOf(Formation.JobOrder, hero.GetJob());

    /// <summary>
    /// Ignores whether the save has begun and doesn't wait for its end. The tests read right
    /// afterwards what StartSave has changed in the player and the guild.
    /// </summary>
    static void Save() => Player.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);

    /// <summary>Chooses a position of the team at which nobody stands.</summary>
    static void ChooseHeadHeroWhoIsntInTheTeam() => Player.userSaveData.representationHeroIndex = (int)eUnitPosition.E;

    /// <returns>What the guild knows about the player.</returns>
    static GuildUserInfo JoinGuild()
    {
        // The entry carries the player's own number, which marks it as his among the members.
        var player = new GuildUserInfo { userNo = Player.userSaveData.no };
        Player.userGuildData.guildInfo.guildNo = 7;
        Player.userGuildData.guildInfo.guildMemerList = [player];
        return player;
    }

    static HeroData SaveAndLoadHeroes()
    {
        // Doesn't replace the player in DataManager. Heroes and Knight still mean the old heroes
        // afterwards, so tests must look at the returned ones.
        var loadedPlayer = new UserData();
        loadedPlayer.userSaveData.no = DataManager.GetUserNo();
        loadedPlayer.heroData.LoadSave(Heroes.ToJson());
        return loadedPlayer.heroData;
    }

    /// <summary>Leaves no team for all battles: another hero fights on the stages, and the first team on the islands.</summary>
    /// <param name="except">A hero of the first team who fights nowhere.</param>
    static void SendFirstTeamToIslands(Hero? except)
    {
        // The list is fetched before any team is changed, because it is chosen by the positions
        // that the next lines overwrite.
        List<Hero> team = Heroes.GetAllocatedHeroList(Formation.AllBattles);
        SetTeam(Formation.Stages, [Own(eUnitID.Druid)]);
        SetTeam(Formation.Island, [.. team.Where(hero => hero != except)]);
        // The hero who was left out still has his position for all battles, since the new teams
        // don't include him.
        if (except is not null)
            except.allPosition = eUnitPosition.None;
    }

    /// <summary>
    /// Returns IDs, because the heroes of a second UserData are other objects than those of the
    /// first.
    /// </summary>
    static IEnumerable<eUnitID> GetTeam(HeroData heroes, int formationIndex) => heroes.GetAllocatedHeroList(formationIndex).Select(hero => hero.unitID);

    static void SetTeam(int formationIndex, List<Hero> team)
    {
        var formation = new Formation();
        formation.Load(formationIndex);
        // The index in the list becomes the position. Positions after the last hero of the list
        // aren't touched, so this doesn't empty them.
        for (int position = 0; position < team.Count; position++)
            formation.SetHero(team[position], position);
        formation.Apply();
    }
}
