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

    /// <summary>The knight is the whole party. "SwordB5" is a sword of rank B that has been enhanced five times. Nobody needs what is spare.</summary>
    [Theory]
    //          worn                       in the bag                 in a mail     spare                 advice
    [InlineData("",                        "SwordC0",                 "",           "",                   "put on SwordC0")]
    [InlineData("",                        "SwordC0 SwordB0 StaffS0", "",           "SwordC0 StaffS0",    "put on SwordB0")]
    [InlineData("",                        "",                        "SwordC0",    "",                   "take SwordC0")]
    [InlineData("",                        "SwordB0",                 "SwordC0",    "",                   "put on SwordB0")]
    [InlineData("SwordB5",                 "SwordB5",                 "",           "SwordB5",            "upgrade SwordB5")]    // by synthesis with the other sword
    [InlineData("SwordA5",                 "SwordS0",                 "",           "",                   "upgrade SwordS0")]    // without levels it is the weaker sword
    [InlineData("SwordA5",                 "SwordS5",                 "",           "",                   "put on SwordS5")]
    [InlineData("SwordS0",                 "SwordA5",                 "",           "SwordA5",            "upgrade SwordS0")]
    [InlineData("SwordB0",                 "SwordB5",                 "",           "",                   "put on SwordB5")]
    [InlineData("",                        "SwordB0 SwordB5",         "",           "SwordB0",            "put on SwordB5")]
    [InlineData("",                        "SwordB0",                 "SwordB5",    "",                   "put on SwordB0, take SwordB5")]
    [InlineData("SwordB0",                 "SwordB4",                 "",           "",                   "put on SwordB4")]
    [InlineData("SwordB0",                 "",                        "SwordB5",    "",                   "take SwordB5")]    // no gold goes into the sword that is replaced soon
    [InlineData("TrinketHunterA5",         "TrinketTankerB5",         "",           "TrinketTankerB5",    "")]    // the found trinket has more stamina, but lower rates
    [InlineData("RingMageS5 RingMageB0",   "RingMageS5",              "",           "",                   "put on RingMageS5")]
    public void Red_dots_lead_to_the_best_that_the_player_owns(string worn, string bag, string mailed, string spare, string advice)
    {
        SetParty(Knight);
        Own(eAssetType.Gold, 500_000);
        CreateGear(worn).ForEach(Knight.EquipItem);
        SetBag(CreateGear(bag));
        CreateGear(mailed).ForEach(item => Util.SendMail("", item));

        string[] shownAdvice = [.. GetGearToPutOn(Knight, "put on"), .. GetGearToUpgrade(), .. GetMailsToTake()];

        Assert.Equal(advice, string.Join(", ", shownAdvice));
        Assert.Equal(spare, string.Join(' ', Bag.Where(Advisor.IsSpare).Select(GetNotation)));
    }

    /// <summary>The knight and the lord are the party. The knight has more stars, so each sword makes more of him.</summary>
    [Theory]
    //          knight wears   lord wears  in the bag         gold     advice
    [InlineData("SwordB5",      "",        "SwordA0",          500_000, "upgrade SwordA0")]               // then the lord gets the old one
    [InlineData("SwordB5",      "",        "SwordA0",          0,       "lord puts on SwordA0")]          // better than bare hands
    [InlineData("SwordB5",      "",        "SwordA5",          0,       "knight puts on SwordA5")]
    [InlineData("SwordA5",      "",        "SwordB5 SwordC5",  0,       "lord puts on SwordB5")]
    [InlineData("SwordA5",      "SwordC5", "SwordB5",          0,       "lord puts on SwordB5")]
    [InlineData("PlateArmorC4", "",        "PlateArmorC5",     0,       "knight puts on PlateArmorC5")]   // hardly better, but the lord gets the old one
    public void Nobody_is_unarmed_beside_a_weapon_that_is_promised_to_another(string knightGear, string lordGear, string bag, int gold, string advice)
    {
        DressKnightAndLord(knightGear, lordGear);
        Own(eAssetType.Gold, gold);
        SetBag(CreateGear(bag));

        string[] shownAdvice = [.. GetGearToUpgrade(), .. GetGearToPutOn(Knight, "knight puts on"), .. GetGearToPutOn(Lord, "lord puts on")];

        Assert.Equal(advice, string.Join(", ", shownAdvice));
    }

    /// <summary>The knight and the lord are the party. The knight has more stars, so red dots give the best pieces to him.</summary>
    [Theory]
    //          knight wears  lord wears  in the bag            gold     offered to the lord
    [InlineData("SwordB5",    "SwordC5",  "SwordA0",            500_000, "SwordA0")]    // the knight would wear it after upgrades
    [InlineData("SwordB0",    "SwordC0",  "SwordA5",            0,       "SwordA5")]
    [InlineData("SwordB5",    "SwordB5",  "SwordC5",            0,       "")]
    [InlineData("",           "SwordA0",  "SwordB5 RingMageB0", 0,       "RingMageB0")]    // no lower rank replaces a higher one
    public void Auto_equip_offers_the_shown_hero_the_best_although_red_dots_give_it_to_another(
        string knightGear, string lordGear, string bag, int gold, string offered)
    {
        DressKnightAndLord(knightGear, lordGear);
        Own(eAssetType.Gold, gold);
        SetBag(CreateGear(bag));

        Assert.Equal(offered, string.Join(' ', Advisor.GetBetterGear(Lord).Select(proposal => GetNotation(proposal.item))));
        Assert.False(Advisor.ShouldEquipBetterGear(Lord));
    }

    /// <summary>The bag contains what the first missions give: less than a weapon for each hero of a new player.</summary>
    [Fact]
    public void The_first_gear_is_worn_after_one_touch_for_each_hero()
    {
        SetBag(CreateGear("SwordC0 StaffC0 BowC0 ClothArmorC0 ClothArmorC0 LeatherArmorC0 PlateArmorC0"));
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
    /// its upgrade, the lord needs the simple one.
    /// </summary>
    [Fact]
    public void The_advice_stays_the_same_for_as_long_as_nothing_changes()
    {
        DressKnightAndLord("SwordA5", "");
        Own(eAssetType.Gold, 500_000);
        SetBag(CreateGear("SwordS0 SwordC0"));
        DataManager.SaveDismantledQualities([true, false, false, false]);    // rank C
        Own(eItemID.Essence, eItemQuality.S, count: 1000);
        FillBag(eItemID.Powder, eItemQuality.S);

        HashSet<string> spareWeapons = [];
        for (int minute = 0; minute < 4; minute++)
        {
            spareWeapons.Add(string.Join(' ', Bag.Where(item => item.IsWeapon() && Advisor.IsSpare(item)).Select(GetNotation)));
            Wait(seconds: 61f);    // The game thinks about it anew each minute.
        }

        Assert.Single(spareWeapons);
    }

    [Fact]
    public void A_bow_is_needed_as_soon_as_an_archer_joins_the_party()
    {
        Hero archer = DataManager.Instance.userData.heroData.GetHeroList().First(hero => hero.GetJob() == eUnitJob.Range);
        SetBag(CreateGear("BowC0"));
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

        SetBag(CreateGear("RingMageB0"));

        Assert.True(Advisor.ShouldEquipBetterGear(Knight));
    }

    [Theory]
    //          in the mail  worn       is useful
    [InlineData("SwordC0",   "",        true)]
    [InlineData("SwordC0",   "SwordS5", false)]    // The knight has a better one.
    [InlineData("StaffC0",   "",        false)]    // The knight can't use it.
    public void A_mail_is_useful_if_it_brings_gear_that_somebody_should_wear(string mailed, string worn, bool isUseful)
    {
        SetParty(Knight);
        CreateGear(worn).ForEach(Knight.EquipItem);

        Util.SendMail("", CreateGear(mailed)[0]);

        Assert.Equal(isUseful, IsAnyMailUseful());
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
        CreateGear("SwordA5").ForEach(Knight.EquipItem);
        ItemInfo weakerSword = CreateGear("SwordA0")[0];
        bool wasWanted = Advisor.WouldAnyoneWear(weakerSword);

        Knight.IncreaseGrade();

        Assert.False(wasWanted);
        Assert.False(Advisor.WouldAnyoneWear(weakerSword));
    }

    /// <summary>Each letter is the rank of a rune. The party has two rune slots for all heroes together.</summary>
    [Theory]
    //          worn     in the bag  spare  has red dot
    [InlineData("",      "B",        "",    true)]
    [InlineData("B",     "SBB",      "BB",  true)]
    [InlineData("SB",    "S",        "",    true)]    // the weaker rune makes room
    [InlineData("SS",    "SB",       "SB",  false)]
    public void Runes_are_spare_only_when_there_is_no_slot_for_them(string worn, string bag, string spare, bool hasDot)
    {
        foreach (char rank in worn)
            RuneInventoryManager.Instance.AddItem(CreateRune(rank));

        SetBag(bag.Select(CreateRune));

        Assert.Equal(spare, string.Concat(Bag.Where(Advisor.IsSpare).Select(rune => rune.itemQuality)));
        Assert.Equal(hasDot, RuneInventoryManager.Instance.HasAnythingToDo);
    }

    /// <summary>The worn runes raise stats that don't count as strength. They stay all the same.</summary>
    [Fact]
    public void No_rune_makes_room_for_one_of_the_same_or_a_lower_rank()
    {
        RuneInventoryManager.Instance.AddItem(FindRune(eItemQuality.S, "Critical+Haste+Cooltime"));
        RuneInventoryManager.Instance.AddItem(FindRune(eItemQuality.S, "Hit+Tough+DamageReduce"));

        SetBag([FindRune(eItemQuality.B, "Attack"), FindRune(eItemQuality.S, "Attack+Stamina+Defence")]);

        Assert.All(Bag, rune => Assert.True(Advisor.IsSpare(rune)));
        Assert.False(Advisor.WouldAnyoneWear(FindRune(eItemQuality.A, "Attack+Stamina")));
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
