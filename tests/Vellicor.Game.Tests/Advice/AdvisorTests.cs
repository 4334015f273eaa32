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

    /// <summary>The knight is the whole party.</summary>
    [Theory]
    //          worn                       in the bag                 in a mail     spare                 marked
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
    public void Of_all_that_the_player_owns_the_best_is_worn(string worn, string bag, string mailed, string spare, string marked)
    {
        SetParty(Knight);
        DataManager.Instance.UpdateAsset(eAssetType.Gold, 500_000);
        CreateGear(worn).ForEach(Knight.EquipItem);
        SetBag(CreateGear(bag));
        CreateGear(mailed).ForEach(item => Util.SendMail("", item));

        Assert.Equal(spare, string.Join(' ', Bag.Where(Advisor.IsSpare).Select(GetNotation)));
        Assert.DoesNotContain(InventoryManager.Instance.GetItemsKeptByFilter(), item => !Advisor.IsSpare(item));

        IEnumerable<ItemInfo> wornGear = worn.Length > 0 ? Knight.GetWornItems().OfType<ItemInfo>() : [];
        IEnumerable<ItemInfo> neededMails = DataManager.Instance.userData.GetMailList().Where(Advisor.IsMailUseful).Select(mail => mail.assetList[0].ToItem());
        string[] marks =
        [
            .. GetMarkedGear(Knight).Select(piece => $"put on {piece}"),
            .. Bag.Concat(wornGear).Where(Advisor.ShouldUpgrade).Select(piece => $"upgrade {GetNotation(piece)}"),
            .. neededMails.Select(piece => $"take {GetNotation(piece)}"),
        ];
        Assert.Equal(marked, string.Join(", ", marks));
    }

    /// <summary>The knight and the lord are the party. The knight has more stars, so each sword makes more of him.</summary>
    [Theory]
    //          knight         lord       in the bag          gold     marked
    [InlineData("SwordB5",      "",        "SwordA0",          500_000, "upgrade SwordA0")]               // then the lord gets the old one
    [InlineData("SwordB5",      "",        "SwordA0",          0,       "lord puts on SwordA0")]          // better than bare hands
    [InlineData("SwordB5",      "",        "SwordA5",          0,       "knight puts on SwordA5")]
    [InlineData("SwordA5",      "",        "SwordB5 SwordC5",  0,       "lord puts on SwordB5")]
    [InlineData("SwordA5",      "SwordC5", "SwordB5",          0,       "lord puts on SwordB5")]
    [InlineData("PlateArmorC4", "",        "PlateArmorC5",     0,       "knight puts on PlateArmorC5")]   // hardly better, but the lord gets the old one
    public void Nobody_is_unarmed_beside_a_weapon_that_is_promised_to_another(string knightGear, string lordGear, string bag, int gold, string marked)
    {
        SetKnightAndLord();
        SetAsset(eAssetType.Gold, gold);
        CreateGear(knightGear).ForEach(Knight.EquipItem);
        CreateGear(lordGear).ForEach(Lord.EquipItem);
        SetBag(CreateGear(bag));

        string[] marks =
        [
            .. Bag.Where(Advisor.ShouldUpgrade).Select(piece => $"upgrade {GetNotation(piece)}"),
            .. GetMarkedGear(Knight).Select(piece => $"knight puts on {piece}"),
            .. GetMarkedGear(Lord).Select(piece => $"lord puts on {piece}"),
        ];
        Assert.Equal(marked, string.Join(", ", marks));
    }

    /// <summary>The knight and the lord are the party. The knight has more stars, so each sword makes more of him.</summary>
    [Theory]
    //          knight     lord       in the bag            gold     offered to the lord
    [InlineData("SwordB5", "SwordC5", "SwordA0",            500_000, "SwordA0")]    // the knight would wear it after upgrades
    [InlineData("SwordB0", "SwordC0", "SwordA5",            0,       "SwordA5")]
    [InlineData("SwordB5", "SwordB5", "SwordC5",            0,       "")]
    [InlineData("",        "SwordA0", "SwordB5 RingMageB0", 0,       "RingMageB0")]    // no lower grade replaces a higher one
    public void Auto_equip_offers_the_shown_hero_the_best_although_marks_give_it_to_another(
        string knightGear, string lordGear, string bag, int gold, string offered)
    {
        SetKnightAndLord();
        SetAsset(eAssetType.Gold, gold);
        CreateGear(knightGear).ForEach(Knight.EquipItem);
        CreateGear(lordGear).ForEach(Lord.EquipItem);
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
            foreach (var (item, slot) in Advisor.GetBetterGear(hero))
            {
                hero.EquipItem(item, slot);
                Bag.Remove(item);
            }
            play.Step(0.1f);    // The advisor looks for changes once in a frame.
        }
        Assert.All(party, hero => Assert.Empty(Advisor.GetBetterGear(hero)));
    }

    /// <summary>
    /// In a full bag, the new sword can be upgraded only if the simple sword is dismantled to make room for the materials. But as long as the new sword waits for
    /// its upgrade, the lord needs the simple one.
    /// </summary>
    [Fact]
    public void The_plans_stay_the_same_for_as_long_as_nothing_changes()
    {
        SetKnightAndLord();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, 500_000);
        DataManager.SaveDismantledQualities([true, false, false, false]);
        CreateGear("SwordA5").ForEach(Knight.EquipItem);
        SetBag(CreateGear("SwordS0 SwordC0"));
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Essence, eItemQuality.S)!, 1000);
        while (InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Powder, eItemQuality.S)!)) { }

        HashSet<string> answers = [];
        for (int i = 0; i < 4; i++)
        {
            answers.Add(string.Join(' ', Bag.Where(item => item.IsWeapon() && Advisor.IsSpare(item)).Select(GetNotation)));
            play.Step(61f);    // after a minute, the plans are made anew
        }
        Assert.Single(answers);
    }

    [Fact]
    public void A_hero_who_joins_the_party_is_thought_of_at_once()
    {
        Hero archer = DataManager.Instance.userData.heroData.GetHeroList().First(hero => hero.GetJob() == eUnitJob.Range);
        SetBag(CreateGear("BowC0"));
        foreach (Hero onlyHero in (Hero[])[Knight, archer])
        {
            SetParty(onlyHero);
            play.Step(play.World.FixedStepTime);
            Assert.Equal(onlyHero == Knight, Advisor.IsSpare(Bag[0]));
        }
    }

    /// <summary>Compared with what the knight can do himself, the ring is next to nothing.</summary>
    [Fact]
    public void Even_a_hero_who_has_come_far_fills_an_empty_slot()
    {
        SetParty(Knight);
        Knight.reinforceLevel = 1_000_000;
        SetBag(CreateGear("RingMageB0"));
        Assert.Single(Advisor.GetBetterGear(Knight));
        Assert.True(Advisor.ShouldEquipBetterGear(Knight));
    }

    [Fact]
    public void A_mail_is_useful_as_soon_as_it_arrives_and_as_long_as_its_contents_are_missing()
    {
        SetParty(Knight);
        var (material, count) = Knight.GetPromotionMaterials()[0];
        Util.SendMail("", CreateGear("StaffC0")[0]);    // The knight can't use it.
        Assert.False(IsAnyMailUseful());
        Util.SendMail("", CreateGear("SwordC0")[0]);
        Assert.True(IsAnyMailUseful());
        Knight.EquipItem(CreateGear("SwordS5")[0]);
        Assert.False(IsAnyMailUseful());

        Util.SendMail("", material);
        Assert.True(IsAnyMailUseful());
        InventoryManager.Instance.AddItem(material, count);
        Assert.False(IsAnyMailUseful());

        bool IsAnyMailUseful()
        {
            play.Step(play.World.FixedStepTime);    // The advisor looks for changes once in a frame.
            return DataManager.Instance.userData.GetMailList().Exists(Advisor.IsMailUseful);
        }
    }

    /// <summary>A promotion changes the hero's strength, but the plans stay the same for a while.</summary>
    [Fact]
    public void A_promotion_makes_nobody_want_a_weaker_piece()
    {
        SetParty(Knight);
        CreateGear("SwordA5").ForEach(Knight.EquipItem);
        ItemInfo weakerSword = CreateGear("SwordA0")[0];
        Assert.False(Advisor.WouldAnyoneWear(weakerSword));
        Knight.IncreaseGrade();
        Assert.False(Advisor.WouldAnyoneWear(weakerSword));
    }

    /// <summary>Each letter is the grade of a rune. The party has two rune slots for all heroes together.</summary>
    [Theory]
    //          worn     in the bag  spare  marked
    [InlineData("",      "B",        "",    true)]
    [InlineData("B",     "SBB",      "BB",  true)]
    [InlineData("SB",    "S",        "",    true)]    // the weaker rune makes room
    [InlineData("SS",    "SB",       "SB",  false)]
    public void Runes_stay_as_long_as_there_is_a_slot_for_them(string worn, string bag, string spare, bool isMarked)
    {
        foreach (char grade in worn)
            RuneInventoryManager.Instance.AddItem(CreateRune(grade));
        SetBag(bag.Select(CreateRune));
        Assert.Equal(spare, string.Concat(Bag.Where(Advisor.IsSpare).Select(rune => rune.itemQuality)));
        Assert.Equal(isMarked, RuneInventoryManager.Instance.HasAnythingToDo);
    }

    /// <summary>The worn runes raise stats that don't count as strength. They stay all the same.</summary>
    [Fact]
    public void No_rune_makes_room_for_one_of_the_same_or_a_lower_grade()
    {
        foreach (string stats in (string[])["Critical+Haste+Cooltime", "Hit+Tough+DamageReduce"])
            RuneInventoryManager.Instance.AddItem(FindRune(eItemQuality.S, stats));
        SetBag([FindRune(eItemQuality.B, "Attack"), FindRune(eItemQuality.S, "Attack+Stamina+Defence")]);
        Assert.True(Bag.TrueForAll(Advisor.IsSpare));
        Assert.False(Advisor.WouldAnyoneWear(FindRune(eItemQuality.A, "Attack+Stamina")));
    }

    static void SetKnightAndLord()
    {
        SetParty(Knight, Lord);
        Knight.grade = 5;
        Lord.grade = 1;
    }

    /// <summary>The gear that a mark proposes to a hero.</summary>
    static IEnumerable<string> GetMarkedGear(Hero hero) =>
        Advisor.ShouldEquipBetterGear(hero) ? Advisor.GetBetterGear(hero).Select(proposal => GetNotation(proposal.item)) : [];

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
