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
    //          grade  factor
    [InlineData(2,     2)]
    [InlineData(3,     4)]
    [InlineData(5,     8)]
    public void The_grade_multiplies_the_stats_of_a_hero(int grade, int factor)
    {
        eStatType[] stats = [Attack, Stamina, Defence, MagicDefence];
        Knight.grade = 1;
        long[] statsOfGrade1 = [.. stats.Select(GetStat)];

        Knight.grade = grade;

        Assert.Equal(statsOfGrade1.Select(amount => factor * amount), stats.Select(GetStat));
    }

    [Fact]
    public void The_power_of_a_hero_is_the_sum_of_his_four_stats()
    {
        long sum = GetStat(Attack) + GetStat(Stamina) + GetStat(Defence) + GetStat(MagicDefence);

        Assert.Equal(sum, Knight.GetTotalBattlePower(eUserInfoType.Normal));
    }

    /// <summary>
    /// The knight's base attack is 9. Each level adds a fifth of it, and reinforcements add it as often as their number to the power of 1.2. Training adds the
    /// square of its level and 2 more. The player's power multiplies the part of the levels by its own power of 1.2, and the other part by 2 % of that more.
    /// </summary>
    [Theory]
    //          level  reinforcements  power  training  attack
    [InlineData(10,    0,              1,     0,        27)]
    [InlineData(10,    0,              4,     0,        104)]
    [InlineData(1,     10,             1,     0,        156)]
    [InlineData(1,     10,             4,     0,        176)]
    [InlineData(1,     0,              1,     5,        38)]
    [InlineData(300,   50,             6,     20,       6200)]
    public void Levels_reinforcements_and_training_add_to_the_attack_of_a_knight(int level, int reinforcements, int power, int training, long attack)
    {
        Knight.level = level;
        Knight.reinforceLevel = reinforcements;
        Knight.statLevel[(int)Attack] = training;
        Player.userSaveData.levelUpPower = power;

        Assert.Equal(attack, GetStat(Attack));
    }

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

    /// <summary>A rebirth takes the levels. It is recommended when its points pay for as many reinforcements as replace them.</summary>
    [Fact]
    public void The_reinforcements_that_replace_a_heros_levels_make_the_hero_as_strong_as_before()
    {
        Knight.level = 900;
        Knight.reinforceLevel = 20;
        Player.userSaveData.levelUpPower = 5;
        long attackWithLevels = GetStat(Attack);
        int neededReinforcements = Knight.GetReinforcementsForLevels();

        Knight.level = 0;
        Knight.reinforceLevel += neededReinforcements;

        long attackWithOneLess = Knight.GetDefaultStatLongValue(Attack, addedReinforcements: -1, addedPower: 0);
        Assert.InRange(attackWithLevels, attackWithOneLess + 1, GetStat(Attack));
    }

    [Fact]
    public void The_chance_of_critical_hits_comes_from_gear_from_the_jewels_in_it_and_from_runes()
    {
        float rateWithoutGear = GetCriticalRate(eUserInfoType.Normal);

        (float rateOfGear, float rateOfRune) = WearSwordWithJewelAndRune();

        Assert.Equal(rateWithoutGear + rateOfGear + rateOfRune, GetCriticalRate(eUserInfoType.Normal), tolerance: 0.001f);
    }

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

        long raisedAmount = amount * (100 + percentage) / 100;
        Assert.InRange(percentage, 1, 100);
        Assert.InRange(Knight.GetEquipItemStatLongValue(Attack), raisedAmount, raisedAmount + 1);
    }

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
        const eItemID attackRune = (eItemID)2000;
        ItemInfo rune = ItemData.Instance.GetItem(attackRune)!;
        long attackWithoutRune = GetStat(Attack);

        RuneInventoryManager.Instance.AddItem(rune);
        long attackWithRune = GetStat(Attack);
        Player.SetActiveRuneSlot(1);    // the second row, which is empty

        Assert.Equal(attackWithoutRune + rune.GetStatLongValue(Attack, eStatValueCalcType.Value), attackWithRune);
        Assert.Equal(attackWithoutRune, GetStat(Attack));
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
        allHeroes.ForEach(hero => Own(hero.unitID).level = 1);
        List<Hero> strongestHeroes = [.. allHeroes.OrderByDescending(GetJobIndex).Take(Formation.PositionCount)];
        strongestHeroes.ForEach(hero => hero.level = 500);

        var formation = new Formation();
        formation.Load(Formation.AllBattles);
        formation.PlaceStrongestHeroes();

        Hero[] placedHeroes = [.. Enumerable.Range(0, Formation.PositionCount).Select(position => formation[position]!)];
        Assert.Equal(strongestHeroes.ToHashSet(), placedHeroes.ToHashSet());
        Assert.Equal(placedHeroes.OrderBy(GetJobIndex), placedHeroes);

        static int GetJobIndex(Hero hero) => Array.IndexOf(Formation.JobOrder, hero.GetJob());
    }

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
        long priceOfTen = Knight.GetLevelPrice(10);

        long priceOfSingleLevels = 0;
        for (; Knight.level <= 10; Knight.level++)
            priceOfSingleLevels += Knight.GetLevelPrice(1);

        Assert.Equal(priceOfSingleLevels, priceOfTen);
    }

    [Fact]
    public void A_refund_returns_everything_that_reinforcing_has_cost()
    {
        long price = Knight.GetReinforcePrice(10);

        Knight.IncreaseReinforceLevel(10);

        Assert.Equal(184, price);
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
        Assert.Equal(dust, Knight.GetDustForFurtherStatLevel(stat, level - 1));
    }

    [Fact]
    public void Haste_can_be_trained_up_to_level_200()
    {
        Knight.statLevel[(int)Haste] = 199;
        bool canBeTrainedAtLevel199 = Knight.CanStatLevelUp(Haste);

        Knight.DoStatLevelUp(Haste, 0);

        Assert.True(canBeTrainedAtLevel199);
        Assert.False(Knight.CanStatLevelUp(Haste));
    }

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

    [Fact]
    public void A_new_player_has_a_team_of_four()
    {
        Assert.Equal(firstTeam, Heroes.GetAllocatedHeroList(Formation.AllBattles).Select(hero => hero.unitID));
    }

    /// <summary>The save contains one hero, who isn't in the team, with a short list of stats. Its other entries are damaged.</summary>
    [Fact]
    public void A_save_without_a_team_gets_the_team_of_a_new_player()
    {
        Heroes.LoadSave("""[{"unitID":"Druid","purchased":true,"level":7,"statLevel":[1,2]},null,{"unitID":"NoSuchHero"}]""");

        Hero druid = Heroes.GetHero(eUnitID.Druid)!;
        Assert.Equal(firstTeam, Heroes.GetAllocatedHeroList(Formation.AllBattles).Select(hero => hero.unitID));
        Assert.Equal(7, druid.level);
        Assert.Equal(Knight.statLevel.Length, druid.statLevel.Length);
    }

    [Fact]
    public void A_saved_team_is_loaded_as_it_is()
    {
        Hero druid = Own(eUnitID.Druid);
        druid.allPosition = eUnitPosition.A;

        Heroes.LoadSave(Json.Write<UserCharacterInfoClass[]>([druid]));

        Assert.Equal([druid], Heroes.GetAllocatedHeroList(Formation.AllBattles));
    }

    [Fact]
    public void A_hero_who_was_saved_in_two_teams_leaves_the_one_for_the_islands()
    {
        Knight.islandPosition = eUnitPosition.A;

        Heroes.LoadSave(Heroes.ToJson());

        Assert.Equal(eUnitPosition.None, Knight.islandPosition);
        Assert.NotEqual(eUnitPosition.None, Knight.allPosition);
    }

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

        bool hasSameValues = loadedSword.randomSeed == firstValue && loadedSword.randomSeed2 == secondValue;
        Assert.Equal(getsNewValues, !hasSameValues);
    }

    /// <summary>
    /// The team of a new player has four heroes. It is restored when a save has no team for all battles. But here the player uses another formation, and has
    /// sent heroes of the first team to the islands.
    /// </summary>
    [Theory]
    //          heroes on islands  owns the fourth  heroes who return to the team
    [InlineData(4,                 true,            0)]
    [InlineData(3,                 true,            1)]
    [InlineData(3,                 false,           0)]    // The player has dismissed him.
    public void Heroes_on_the_islands_are_still_there_after_a_restart(int heroesOnIslands, bool ownsFourthHero, int returningHeroes)
    {
        List<Hero> firstTeam = Heroes.GetAllocatedHeroList(Formation.AllBattles);
        SetTeam(Formation.Stages, [Own(eUnitID.Druid)]);
        SetTeam(Formation.Island, firstTeam[..heroesOnIslands]);
        firstTeam[^1].purchased = ownsFourthHero;
        firstTeam[^1].allPosition = eUnitPosition.None;

        HeroData loadedHeroes = SaveAndLoadHeroes();

        Assert.Equal(heroesOnIslands, loadedHeroes.GetAllocatedHeroList(Formation.Island).Count);
        Assert.Equal(returningHeroes, loadedHeroes.GetAllocatedHeroList(Formation.AllBattles).Count);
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
        foreach (Hero hero in Heroes.GetHeroList())
            (hero.purchased, hero.allPosition) = (false, eUnitPosition.None);
        string[] places = ["free", "islands", "matches", "stages", "party"];
        Hero[] heroes = [.. Heroes.GetHeroList().Take(places.Length)];
        foreach (Hero hero in heroes)
            hero.purchased = true;
        heroes[1].islandPosition = eUnitPosition.A;
        heroes[2].pvpPosition = eUnitPosition.A;
        heroes[3].stagePosition = eUnitPosition.A;
        heroes[4].allPosition = eUnitPosition.A;
        Player.userSaveData.participateIsland = list == "of equipment during the season";

        List<Hero> shownHeroes = list switch
        {
            "of all heroes" => Heroes.GetAllPurchasedHeroList(sort: true),
            "on the main screen" => Heroes.GetPurchasedHeroList(),
            "for the islands" => Heroes.GetPurchasedHeroListOrderByGrade(Formation.Island),
            _ => Heroes.GetAllPurchasedHeroListForEquipment(sort: true, excludeIslandHero: false),
        };

        Assert.Equal(expectedOrder, string.Join(", ", shownHeroes.Select(hero => places[Array.IndexOf(heroes, hero)])));
    }

    /// <summary>The head hero is the one whose portrait other players see. The chosen position in the team is empty.</summary>
    [Fact]
    public void Saving_replaces_a_head_hero_who_isnt_in_the_team_also_for_the_guild()
    {
        var guildMember = new GuildUserInfo { userNo = Player.userSaveData.no };
        Player.userGuildData.guildInfo.guildNo = 7;
        Player.userGuildData.guildInfo.guildMemerList = [guildMember];
        Player.userSaveData.representationHeroIndex = (int)eUnitPosition.E;
        eUnitID headHero = Player.GetHeadHero().unitID;

        Player.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);

        Assert.Contains(headHero, firstTeam);
        Assert.Equal((int)headHero, Player.userSaveData.representationHeroID);
        Assert.Equal(headHero, guildMember.representationHeroID);
    }

    [Fact]
    public void Without_a_team_the_last_head_hero_stays()
    {
        Player.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);
        int headHero = Player.userSaveData.representationHeroID;

        Heroes.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        Player.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false);

        Assert.NotEqual(0, headHero);
        Assert.Equal(headHero, Player.userSaveData.representationHeroID);
    }

    /// <summary>The game needs his heroes and what makes them strong.</summary>
    [Fact]
    public void Another_player_is_loaded_with_heroes_and_runes_but_without_the_bag_and_is_never_saved()
    {
        var save = Json.Read<SaveDataClass>(FullSave.Create(play));

        DataManager.Instance.SetOtherUserData(save);

        UserData otherPlayer = DataManager.Instance.otherUserData!;
        Assert.Equal(FullSave.KnightLevel, otherPlayer.heroData.GetHero(eUnitID.GrandKnight)!.level);
        Assert.Single(otherPlayer.userRuneInventoryData.GetItemList());
        Assert.Empty(otherPlayer.userInventoryData.GetItemList());
        Assert.False(otherPlayer.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false));
    }

    [Fact]
    public void Another_player_with_damaged_runes_is_loaded_without_them()
    {
        var save = Json.Read<SaveDataClass>(FullSave.Create(play));
        save._userRuneInventoryData = "damaged";

        DataManager.Instance.SetOtherUserData(save);

        UserData otherPlayer = DataManager.Instance.otherUserData!;
        Assert.Equal(FullSave.KnightLevel, otherPlayer.heroData.GetHero(eUnitID.GrandKnight)!.level);
        Assert.Empty(otherPlayer.userRuneInventoryData.GetItemList());
    }

    static long GetStat(eStatType stat) => Knight.GetTotalStatLongValue(stat, eUserInfoType.Normal);

    static float GetCriticalRate(eUserInfoType battle) => Knight.GetTotalStatFloatValuePercent(Critical, battle);

    /// <summary>Gives the knight a sword with a jewel, and the player a rune.</summary>
    /// <returns>By how much the sword with its jewel and the rune raise the chance of critical hits.</returns>
    static (float RateOfGear, float RateOfRune) WearSwordWithJewelAndRune()
    {
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        ItemInfo jewel = FindItemWithRate(item => item.IsJewel());
        ItemInfo rune = FindItemWithRate(item => item.IsRune());
        float rateOfGear = sword.GetStatFloatValue(Critical) + jewel.GetStatFloatValue(Critical);
        sword.SetSocketItem(jewel);
        Knight.EquipItem(sword);
        Assert.True(RuneInventoryManager.Instance.AddItem(rune));
        return (rateOfGear, rune.GetStatFloatValue(Critical));

        static ItemInfo FindItemWithRate(Func<ItemInfo, bool> isWanted) =>
            ItemData.Instance.itemList.Find(item => isWanted(item) && item.GetStatFloatValue(Critical) > 0f)!.Copy();
    }

    static HeroData SaveAndLoadHeroes()
    {
        var loadedPlayer = new UserData();
        loadedPlayer.userSaveData.no = DataManager.GetUserNo();
        loadedPlayer.heroData.LoadSave(Heroes.ToJson());
        return loadedPlayer.heroData;
    }

    static void SetTeam(int formationIndex, List<Hero> team)
    {
        var formation = new Formation();
        formation.Load(formationIndex);
        for (int position = 0; position < team.Count; position++)
            formation.SetHero(team[position], position);
        formation.Apply();
    }
}
