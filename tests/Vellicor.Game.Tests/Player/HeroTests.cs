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

    /// <summary>
    /// The knight's base attack is 9. Each level adds a fifth of it, and reinforcements add it as often as their number to the power of 1.2. Training adds the
    /// square of its level and 2 more. The player's power multiplies the part of the levels by its own power of 1.2, and the other part by 2 % of that more.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 1, 0, 27)]
    [InlineData(10, 0, 4, 0, 104)]
    [InlineData(1, 10, 1, 0, 156)]
    [InlineData(1, 10, 4, 0, 176)]
    [InlineData(1, 0, 1, 5, 38)]
    [InlineData(300, 50, 6, 20, 6200)]
    public void Levels_reinforcements_and_training_add_to_the_stats(int level, int reinforceLevel, int power, int training, long expectedAttack)
    {
        Knight.level = level;
        Knight.reinforceLevel = reinforceLevel;
        Knight.statLevel[(int)Attack] = training;
        Player.userSaveData.levelUpPower = power;
        Assert.Equal(expectedAttack, GetStat(Attack));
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
        int reinforcements = Knight.GetReinforcementsForLevels();
        Knight.level = 0;
        Knight.reinforceLevel += reinforcements;
        Assert.InRange(attackWithLevels, Knight.GetDefaultStatLongValue(Attack, addedReinforcements: -1, addedPower: 0) + 1, GetStat(Attack));
    }

    /// <summary>In the islands' battles, runes don't count.</summary>
    [Fact]
    public void Rates_come_from_items_from_the_jewels_in_them_and_from_runes()
    {
        float ownRate = Knight.GetTotalStatFloatValuePercent(Critical, eUserInfoType.Normal);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        ItemInfo jewel = FindItemWithRate(item => item.IsJewel());
        ItemInfo rune = FindItemWithRate(item => item.IsRune());
        float swordRate = sword.GetStatFloatValue(Critical), jewelRate = jewel.GetStatFloatValue(Critical), runeRate = rune.GetStatFloatValue(Critical);
        sword.SetSocketItem(jewel);
        Knight.EquipItem(sword);
        Assert.True(RuneInventoryManager.Instance.AddItem(rune));
        Assert.Equal(ownRate + swordRate + jewelRate + runeRate, Knight.GetTotalStatFloatValuePercent(Critical, eUserInfoType.Normal), tolerance: 0.001f);
        Assert.Equal(ownRate + swordRate + jewelRate, Knight.GetTotalStatFloatValuePercent(Critical, eUserInfoType.Island), tolerance: 0.001f);

        static ItemInfo FindItemWithRate(Func<ItemInfo, bool> isWanted) =>
            ItemData.Instance.itemList.Find(item => isWanted(item) && item.GetStatFloatValue(Critical) > 0f)!.Copy();
    }

    /// <summary>Excalibur has an amount of attack, and raises this amount by a percentage.</summary>
    [Fact]
    public void Some_weapons_raise_their_own_attack_by_a_percentage()
    {
        ItemInfo excalibur = ItemData.Instance.GetItem(eItemID.Excalibur, eItemQuality.S)!;
        long amount = excalibur.GetStatLongValue(Attack, eStatValueCalcType.Value);
        long percentage = excalibur.GetStatLongValue(Attack, eStatValueCalcType.Percentage);
        Assert.InRange(percentage, 1, 100);
        Knight.EquipItem(excalibur);
        Assert.InRange(Knight.GetEquipItemStatLongValue(Attack), amount * (100 + percentage) / 100, amount * (100 + percentage) / 100 + 1);
    }

    [Fact]
    public void A_fighting_hero_gains_the_health_that_a_level_brings()
    {
        const int lostHealth = 7;

        Unit unit = ShellPlay.PlaceHero(Knight);
        unit.SetHP(unit.GetMaxHP() - lostHealth);
        Knight.DoLevelUp(10);
        Assert.Equal((Knight.MaxHP, Knight.MaxHP - lostHealth), (unit.GetMaxHP(), unit.GetCurHP()));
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
    public void The_price_of_a_stat_depends_on_the_stat_and_its_level(eStatType stat, int level, int expectedPrice)
    {
        Assert.Equal(expectedPrice, Hero.GetDustForStatLevel(stat, level));
        Assert.Equal(expectedPrice, Knight.GetDustForFurtherStatLevel(stat, level - 1));
    }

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

        druid.allPosition = eUnitPosition.A;
        Heroes.LoadSave(Json.Write<UserCharacterInfoClass[]>([druid]));
        Assert.Equal([druid], Heroes.GetAllocatedHeroList(0));
    }

    [Fact]
    public void A_hero_who_was_saved_in_two_teams_leaves_the_one_for_the_islands()
    {
        Knight.islandPosition = eUnitPosition.A;
        Heroes.LoadSave(Heroes.ToJson());
        Assert.Equal(eUnitPosition.None, Knight.islandPosition);
        Assert.NotEqual(eUnitPosition.None, Knight.allPosition);
    }

    /// <summary>The player has bought the best base stats. Raid items of very old saves lack random values, and get new ones once.</summary>
    [Fact]
    public void After_a_restart_a_hero_has_the_bought_base_stats_and_worn_items_that_can_be_taken_off()
    {
        ItemInfo hat = ItemData.Instance.GetItem(eItemID.PlateHat, eItemQuality.S)!;
        Knight.SetMaxStat();
        Knight.EquipItem(hat);
        Knight.EquipItem(CreateRaidItem(0, 0), eEquipSlotType.Weapon);
        Knight.EquipItem(CreateRaidItem(7, 0), eEquipSlotType.Ring1);
        Knight.EquipItem(CreateRaidItem(0, 8), eEquipSlotType.Ring2);
        long baseAttack = Knight.GetDefaultStatLongValue(Attack);

        var loadedPlayer = new UserData();
        loadedPlayer.heroData.LoadSave(Heroes.ToJson());
        Hero loadedKnight = loadedPlayer.heroData.GetHero(eUnitID.GrandKnight)!;
        Assert.Equal(baseAttack, loadedKnight.GetDefaultStatLongValue(Attack));
        Assert.NotEqual(0, loadedKnight.GetItem(eEquipSlotType.Weapon)!.randomSeed);
        Assert.Equal((7, 0), GetSeeds(eEquipSlotType.Ring1));
        Assert.Equal((0, 8), GetSeeds(eEquipSlotType.Ring2));
        ItemInfo loadedHat = loadedKnight.GetItem(eEquipSlotType.Helmet)!;
        Assert.True(loadedHat.equipped);
        loadedKnight.UnequipItem(loadedHat);
        Assert.Null(loadedKnight.GetItem(eEquipSlotType.Helmet));

        (int, int) GetSeeds(eEquipSlotType slot) => (loadedKnight.GetItem(slot)!.randomSeed, loadedKnight.GetItem(slot)!.randomSeed2);

        static ItemInfo CreateRaidItem(int firstSeed, int secondSeed)
        {
            ItemInfo sword = ItemData.Instance.GetItem(eItemID.DragonSlayer, eItemQuality.S)!;
            (sword.randomSeed, sword.randomSeed2, sword.itemSpecialAbility) = (firstSeed, secondSeed, eItemSpecialAbility.HitRateIncrease);
            return sword;
        }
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

    /// <summary>The head hero is the one whose portrait other players see. Without a team, the last head hero stays.</summary>
    [Fact]
    public void Saving_replaces_a_head_hero_who_isnt_in_the_team()
    {
        UserSaveData save = Player.userSaveData;
        save.representationHeroIndex = (int)eUnitPosition.E;
        var guildMember = new GuildUserInfo { userNo = save.no };
        UserGuildInfo guild = Player.userGuildData.guildInfo;
        (guild.guildNo, guild.guildMemerList) = (7, [guildMember]);
        Assert.Equal(eUnitID.Windlasher, Player.GetHeadHero().unitID);
        Save();
        Assert.Equal((int)eUnitID.Windlasher, save.representationHeroID);
        Assert.Equal(eUnitID.Windlasher, guildMember.representationHeroID);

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
        DataManager.Instance.SetOtherUserData(save);
        Assert.Single(DataManager.Instance.otherUserData!.userRuneInventoryData.GetItemList());
        save._userRuneInventoryData = "damaged";
        DataManager.Instance.SetOtherUserData(save);
        UserData otherPlayer = DataManager.Instance.otherUserData!;
        Assert.Equal(FullSave.KnightLevel, otherPlayer.heroData.GetHero(eUnitID.GrandKnight)!.level);
        Assert.Empty(otherPlayer.userRuneInventoryData.GetItemList());
        Assert.Empty(otherPlayer.userInventoryData.GetItemList());
        Assert.False(otherPlayer.StartSave(evenDuringPause: true, showsResult: false, forceSaveToServer: false));
    }

    static long GetStat(eStatType stat) => Knight.GetTotalStatLongValue(stat, eUserInfoType.Normal);
}
