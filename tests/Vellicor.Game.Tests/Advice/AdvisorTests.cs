using static Vellicor.Game.Tests.GearSetup;

namespace Vellicor.Game.Tests;

/// <summary>Who should wear what, which marks lead there, and which pieces nobody needs.</summary>
public sealed class AdvisorTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static Advisor Advisor => Advisor.Instance;
    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
    static Hero Lord => DataManager.Instance.userData.heroData.GetHero(eUnitID.Lord)!;
    static List<ItemInfo> Bag => InventoryManager.Instance.GetItems();

    public void Dispose() => play.Dispose();

    /// <summary>The knight is the whole party. A sword of rank B that has been enhanced five times is a "Sword B+5". The best rank is S.</summary>
    [Theory]
    //          worn                        in the bag                    advice
    [InlineData("",                         "Sword C",                    "put on Sword C")]
    [InlineData("",                         "Sword C, Sword B, Staff S",  "put on Sword B")]          // He can't use a staff.
    [InlineData("",                         "Sword B, Sword B+5",         "put on Sword B+5")]
    [InlineData("Sword B",                  "Sword B+5",                  "put on Sword B+5")]
    [InlineData("Sword B",                  "Sword B+4",                  "put on Sword B+4")]
    [InlineData("Sword A+5",                "Sword S+5",                  "put on Sword S+5")]
    [InlineData("RingMage S+5, RingMage B", "RingMage S+5",               "put on RingMage S+5")]
    [InlineData("TrinketHunter A+5",        "TrinketTanker B+5",          "")]                        // It has more stamina, but lower rates.
    public void A_red_dot_leads_to_the_best_gear_in_the_bag_that_the_knight_can_use(string worn, string bag, string advice)
    {
        DressKnightAndFillBag(worn, bag);

        Assert.Equal(advice, ReadAdvice());
    }

    /// <summary>The knight is the whole party, and has gold for upgrades. A "Sword A+5" has rank A and has been enhanced five times. The best rank is S.</summary>
    [Theory]
    //          worn         in the bag   advice
    [InlineData("Sword B+5", "Sword B+5", "upgrade Sword B+5")]    // Together they make a better one.
    [InlineData("Sword A+5", "Sword S",   "upgrade Sword S")]      // Without enhancements it is still the weaker one.
    [InlineData("Sword S",   "Sword A+5", "upgrade Sword S")]
    public void A_red_dot_leads_to_the_upgrade_of_the_sword_that_will_be_the_best(string worn, string bag, string advice)
    {
        DressKnightAndFillBag(worn, bag);

        Assert.Equal(advice, ReadAdvice());
    }

    /// <summary>The knight is the whole party. A "Sword B+5" has rank B and has been enhanced five times.</summary>
    [Theory]
    //          worn       in the bag  in a mail    advice
    [InlineData("",        "",         "Sword C",   "take Sword C")]
    [InlineData("",        "Sword B",  "Sword C",   "put on Sword B")]
    [InlineData("",        "Sword B",  "Sword B+5", "put on Sword B, take Sword B+5")]
    [InlineData("Sword B", "",         "Sword B+5", "take Sword B+5")]    // No gold goes into the sword that is replaced soon.
    public void A_red_dot_leads_to_a_mail_with_a_better_sword_than_all_others(string worn, string bag, string mailed, string advice)
    {
        DressKnightAndFillBag(worn, bag);

        Util.SendMail("", CreateGear(mailed)[0]);

        Assert.Equal(advice, ReadAdvice());
        Assert.Empty(ReadSpareGear());
    }

    /// <summary>The knight is the whole party. Spare pieces can be dismantled. A "Sword B+5" has rank B and has been enhanced five times.</summary>
    [Theory]
    //          worn                        in the bag                    spare
    [InlineData("",                         "Sword C",                    "")]
    [InlineData("",                         "Sword C, Sword B, Staff S",  "Sword C, Staff S")]    // He can't use a staff.
    [InlineData("",                         "Sword B, Sword B+5",         "Sword B")]
    [InlineData("Sword B",                  "Sword B+5",                  "")]
    [InlineData("Sword B",                  "Sword B+4",                  "")]
    [InlineData("Sword B+5",                "Sword B+5",                  "Sword B+5")]
    [InlineData("Sword A+5",                "Sword S+5",                  "")]
    [InlineData("Sword A+5",                "Sword S",                    "")]                    // He will wear it after some enhancements.
    [InlineData("Sword S",                  "Sword A+5",                  "Sword A+5")]
    [InlineData("TrinketHunter A+5",        "TrinketTanker B+5",          "TrinketTanker B+5")]
    [InlineData("RingMage S+5, RingMage B", "RingMage S+5",               "")]
    public void What_the_knight_neither_needs_now_nor_after_some_enhancements_is_spare(string worn, string bag, string spare)
    {
        DressKnightAndFillBag(worn, bag);

        Assert.Equal(spare, ReadSpareGear());
    }

    /// <summary>
    /// The knight and the lord are the party. The knight has more stars, so each sword makes more of him. A "Sword B+5" has rank B and has been enhanced five times.
    /// </summary>
    [Theory]
    //          knight wears      lord wears   in the bag              gold     advice
    [InlineData("Sword B+5",      "",          "Sword A+5",            0,       "knight puts on Sword A+5")]
    [InlineData("Sword A+5",      "",          "Sword B+5, Sword C+5", 0,       "lord puts on Sword B+5")]
    [InlineData("Sword A+5",      "Sword C+5", "Sword B+5",            0,       "lord puts on Sword B+5")]
    [InlineData("Sword B+5",      "",          "Sword A",              500_000, "upgrade Sword A")]                  // The lord will get the knight's old one.
    [InlineData("Sword B+5",      "",          "Sword A",              0,       "lord puts on Sword A")]             // The upgrade can't be paid.
    [InlineData("PlateArmor C+4", "",          "PlateArmor C+5",       0,       "knight puts on PlateArmor C+5")]    // The lord will get the old one.
    public void The_stronger_hero_gets_the_best_piece_and_the_other_one_is_not_left_without(string knightGear, string lordGear, string bag, int gold, string advice)
    {
        DressKnightAndLord(knightGear, lordGear);
        Own(eAssetType.Gold, gold);
        SetBag(CreateGear(bag));

        string[] shownAdvice = [.. GetGearToUpgrade(), .. GetGearToPutOn(Knight, "knight puts on"), .. GetGearToPutOn(Lord, "lord puts on")];

        Assert.Equal(advice, string.Join(", ", shownAdvice));
    }

    /// <summary>
    /// The knight and the lord are the party. The knight has more stars, so red dots give the best pieces to him. A "Sword B+5" has rank B and has been enhanced five
    /// times.
    /// </summary>
    [Theory]
    //          knight wears  lord wears   in the bag               gold     offered to the lord
    [InlineData("Sword B+5",  "Sword C+5", "Sword A",               500_000, "Sword A")]
    [InlineData("Sword B",    "Sword C",   "Sword A+5",             0,       "Sword A+5")]
    [InlineData("Sword B+5",  "Sword B+5", "Sword C+5",             0,       "")]
    [InlineData("",           "Sword A",   "Sword B+5, RingMage B", 0,       "RingMage B")]    // A lower rank never replaces a higher one.
    public void Auto_equip_offers_the_weaker_hero_the_best_piece_although_no_red_dot_leads_there(
        string knightGear, string lordGear, string bag, int gold, string offered)
    {
        DressKnightAndLord(knightGear, lordGear);
        Own(eAssetType.Gold, gold);
        SetBag(CreateGear(bag));

        Assert.Equal(offered, string.Join(", ", Advisor.GetBetterGear(Lord).Select(proposal => GetNotation(proposal.item))));
        Assert.False(Advisor.ShouldEquipBetterGear(Lord));
    }

    /// <summary>The bag contains what the first missions give: less than a weapon for each hero of a new player.</summary>
    [Fact]
    public void The_first_gear_is_worn_after_one_touch_for_each_hero()
    {
        SetBag(CreateGear("Sword C, Staff C, Bow C, ClothArmor C, ClothArmor C, LeatherArmor C, PlateArmor C"));
        List<Hero> party = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);

        foreach (Hero hero in party)
        {
            Advisor.GetBetterGear(hero).ForEach(proposal => hero.EquipFromBag(proposal.item, proposal.slot));
            WaitForNewAdvice();
        }

        Assert.All(party, hero => Assert.Empty(Advisor.GetBetterGear(hero)));
    }

    /// <summary>
    /// In a full bag, the new sword can be upgraded only if the simple sword is dismantled to make room for the materials. But as long as the new sword waits for
    /// its upgrade, the lord needs the simple one. The advice must not change its mind each time that the game thinks about it, which is once a minute.
    /// </summary>
    [Fact]
    public void The_advice_stays_the_same_for_as_long_as_nothing_changes()
    {
        const string newSword = "Sword S", simpleSword = "Sword C";
        DressKnightAndLord("Sword A+5", "");
        Own(eAssetType.Gold, 500_000);
        SetBag(CreateGear($"{newSword}, {simpleSword}"));
        FillBagWithMaterials();

        List<string> spareSwords = [];
        for (int minute = 0; minute < 4; minute++)
        {
            spareSwords.Add(ReadSpareGear());
            Wait(seconds: 61f);
        }

        Assert.Single(spareSwords.Distinct());
    }

    [Fact]
    public void A_bow_is_needed_as_soon_as_an_archer_joins_the_party()
    {
        Hero archer = DataManager.Instance.userData.heroData.GetHeroList().First(hero => hero.GetJob() == eUnitJob.Range);
        SetBag(CreateGear("Bow C"));
        SetParty(Knight);
        bool wasSpare = Advisor.IsSpare(Bag[0]);

        SetParty(archer);
        WaitForNewAdvice();

        Assert.True(wasSpare);
        Assert.False(Advisor.IsSpare(Bag[0]));
    }

    /// <summary>Compared with what the knight can do himself, the ring is next to nothing.</summary>
    [Fact]
    public void Even_a_hero_who_has_come_far_is_told_to_fill_an_empty_slot()
    {
        SetParty(Knight);
        Knight.reinforceLevel = 1_000_000;

        SetBag(CreateGear("RingMage B"));

        Assert.True(Advisor.ShouldEquipBetterGear(Knight));
    }

    [Theory]
    //          in the mail  worn        is useful
    [InlineData("Sword C",   "",          true)]
    [InlineData("Sword C",   "Sword S+5", false)]    // The knight has a better one.
    [InlineData("Staff C",   "",          false)]    // The knight can't use it.
    public void A_mail_is_useful_if_it_brings_gear_that_somebody_should_wear(string mailed, string worn, bool isUseful)
    {
        SetParty(Knight);
        CreateGear(worn).ForEach(Knight.EquipItem);

        Util.SendMail("", CreateGear(mailed)[0]);

        Assert.Equal(isUseful, IsAnyMailUseful());
    }

    [Fact]
    public void A_mail_with_needed_gear_is_useful_as_soon_as_it_arrives()
    {
        SetParty(Knight);
        Util.SendMail("", CreateGear("Staff C")[0]);    // The knight can't use it.
        bool wasAnyMailUseful = IsAnyMailUseful();

        Util.SendMail("", CreateGear("Sword C")[0]);
        WaitForNewAdvice();

        Assert.False(wasAnyMailUseful);
        Assert.True(IsAnyMailUseful());
    }

    [Fact]
    public void A_mail_with_a_material_is_useful_until_the_player_has_enough_of_it_for_the_next_promotion()
    {
        SetParty(Knight);
        var (material, neededCount) = Knight.GetPromotionMaterials()[0];

        Util.SendMail("", material);
        bool isUsefulAtFirst = IsAnyMailUseful();
        Own(material.itemID, material.itemQuality, neededCount);
        WaitForNewAdvice();

        Assert.True(isUsefulAtFirst);
        Assert.False(IsAnyMailUseful());
    }

    /// <summary>A promotion changes the hero's strength, but the plans stay the same for a while.</summary>
    [Fact]
    public void After_a_promotion_nobody_wants_a_weaker_piece()
    {
        SetParty(Knight);
        CreateGear("Sword A+5").ForEach(Knight.EquipItem);
        ItemInfo weakerSword = CreateGear("Sword A")[0];
        bool wasWanted = Advisor.WouldAnyoneWear(weakerSword);

        Knight.IncreaseGrade();

        Assert.False(wasWanted);
        Assert.False(Advisor.WouldAnyoneWear(weakerSword));
    }

    /// <summary>The party has two slots for runes, for all heroes together. Each letter is the rank of a rune, of which S is the best.</summary>
    [Theory]
    //          worn     in the bag  spare  has red dot
    [InlineData("",      "B",        "",    true)]     // for an empty slot
    [InlineData("B",     "SBB",      "BB",  true)]     // Only the S is better than the worn B.
    [InlineData("SB",    "S",        "",    true)]     // It replaces the B.
    [InlineData("SS",    "SB",       "SB",  false)]    // None is better than the worn ones.
    public void A_rune_is_spare_if_the_party_wears_two_that_are_at_least_as_good(string worn, string bag, string spare, bool hasDot)
    {
        foreach (char rank in worn)
            RuneInventoryManager.Instance.AddItem(CreateRune(rank));

        SetBag(bag.Select(CreateRune));

        Assert.Equal(spare, string.Concat(Bag.Where(Advisor.IsSpare).Select(rune => rune.itemQuality)));
        Assert.Equal(hasDot, RuneInventoryManager.Instance.HasAnythingToDo);
    }

    /// <summary>The worn runes raise rates, which don't count as strength, while the others raise attack and health.</summary>
    [Fact]
    public void No_rune_makes_room_for_a_stronger_one_of_the_same_or_a_lower_rank()
    {
        RuneInventoryManager.Instance.AddItem(FindRune(eItemQuality.S, "Critical+Haste+Cooltime"));
        RuneInventoryManager.Instance.AddItem(FindRune(eItemQuality.S, "Hit+Tough+DamageReduce"));
        ItemInfo runeOfSameRank = FindRune(eItemQuality.S, "Attack+Stamina+Defence");
        ItemInfo runeOfLowestRank = FindRune(eItemQuality.B, "Attack");
        ItemInfo foundRuneOfLowerRank = FindRune(eItemQuality.A, "Attack+Stamina");

        SetBag([runeOfSameRank, runeOfLowestRank]);

        Assert.True(Advisor.IsSpare(runeOfSameRank));
        Assert.True(Advisor.IsSpare(runeOfLowestRank));
        Assert.False(Advisor.WouldAnyoneWear(foundRuneOfLowerRank));
    }

    /// <summary>Makes both heroes the party. The knight has five stars and the lord one.</summary>
    static void DressKnightAndLord(string knightGear, string lordGear)
    {
        SetParty(Knight, Lord);
        Knight.grade = 5;
        Lord.grade = 1;
        CreateGear(knightGear).ForEach(Knight.EquipItem);
        CreateGear(lordGear).ForEach(Lord.EquipItem);
    }

    /// <summary>Makes the knight the whole party.</summary>
    static void DressKnightAndFillBag(string worn, string bag)
    {
        SetParty(Knight);
        Own(eAssetType.Gold, 500_000);
        CreateGear(worn).ForEach(Knight.EquipItem);
        SetBag(CreateGear(bag));
    }

    /// <summary>Leaves no room in the bag. The player's filter for dismantling only chooses rank C.</summary>
    static void FillBagWithMaterials()
    {
        ChooseGradesToDismantle(eItemQuality.C);
        Own(eItemID.Essence, eItemQuality.S, count: 1000);
        FillBag(eItemID.Powder, eItemQuality.S);
    }

    /// <summary>Where red dots lead the player whose party is the knight.</summary>
    static string ReadAdvice() => string.Join(", ", [.. GetGearToPutOn(Knight, "put on"), .. GetGearToUpgrade(), .. GetMailsToTake()]);

    /// <summary>The gear in the bag that nobody needs.</summary>
    static string ReadSpareGear() => string.Join(", ", Bag.Where(item => item.canBeEquipped && Advisor.IsSpare(item)).Select(GetNotation));

    /// <summary>The advisor looks for changes once in a frame.</summary>
    static void WaitForNewAdvice() => Wait(seconds: 0.1f);

    static bool IsAnyMailUseful() => DataManager.Instance.userData.GetMailList().Exists(Advisor.IsMailUseful);

    /// <summary>The gear from the bag that a red dot proposes to a hero.</summary>
    /// <param name="deed">Words that stand before each piece.</param>
    static IEnumerable<string> GetGearToPutOn(Hero hero, string deed) =>
        Advisor.ShouldEquipBetterGear(hero) ? Advisor.GetBetterGear(hero).Select(proposal => $"{deed} {GetNotation(proposal.item)}") : [];

    /// <summary>The gear in the bag or on a hero of the party to whose upgrade a red dot leads.</summary>
    static IEnumerable<string> GetGearToUpgrade()
    {
        List<Hero> party = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
        IEnumerable<ItemInfo> wornGear = party.SelectMany(hero => hero.GetWornItems().OfType<ItemInfo>());
        return Bag.Concat(wornGear).Where(Advisor.ShouldUpgrade).Select(piece => $"upgrade {GetNotation(piece)}");
    }

    static IEnumerable<string> GetMailsToTake() => DataManager.Instance.userData.GetMailList()
        .Where(Advisor.IsMailUseful)
        .Select(mail => $"take {GetNotation(mail.assetList[0].ToItem())}");

    static ItemInfo CreateRune(char grade)
    {
        ItemInfo rune = ItemData.Instance.itemList.Find(item => item.IsRune() && item.itemQuality.ToString() == $"{grade}")!.Copy();
        rune.ComputeStatLines();
        return rune;
    }

    /// <summary>The rune of a grade that raises exactly these stats.</summary>
    static ItemInfo FindRune(eItemQuality grade, string stats)
    {
        ItemInfo rune = ItemData.Instance.itemList.First(item =>
            item.IsRune() && item.itemQuality == grade && string.Join('+', item.statLines.Select(line => line.statType)) == stats);
        return rune.Copy();
    }
}
