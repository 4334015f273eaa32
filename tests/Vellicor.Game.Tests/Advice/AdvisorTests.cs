using System.Text.RegularExpressions;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>A knight who fights alone: what he wears and owns, what is marked, and what may be taken apart.</summary>
public sealed partial class AdvisorTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static UserCharacterInfo Knight => DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!;
    static List<ItemInfo> Bag => InventoryManager.Instance.GetItemDataList();

    public void Dispose() => play.Dispose();

    [Theory]
    //          worn                       in the bag                 in a mail     spare                 marked
    [InlineData("",                        "SwordC0",                 "",           "",                   "put on SwordC0")]
    [InlineData("",                        "SwordC0 SwordB0 StaffS0", "",           "SwordC0 StaffS0",    "put on SwordB0")]
    [InlineData("",                        "",                        "SwordC0",    "",                   "take SwordC0")]
    [InlineData("",                        "SwordB0",                 "SwordC0",    "",                   "put on SwordB0")]
    [InlineData("SwordB5",                 "SwordB5",                 "",           "SwordB5",            "raise SwordB5")]    // with the other one
    [InlineData("SwordA5",                 "SwordS0",                 "",           "",                   "raise SwordS0")]    // weaker at first
    [InlineData("SwordA5",                 "SwordS5",                 "",           "",                   "put on SwordS5")]
    [InlineData("SwordS0",                 "SwordA5",                 "",           "SwordA5",            "raise SwordS0")]
    [InlineData("SwordB0",                 "SwordB5",                 "",           "",                   "put on SwordB5")]
    [InlineData("",                        "SwordB0 SwordB5",         "",           "SwordB0",            "put on SwordB5")]
    [InlineData("",                        "SwordB0",                 "SwordB5",    "",                   "put on SwordB0, take SwordB5")]
    [InlineData("SwordB0",                 "SwordB4",                 "",           "",                   "put on SwordB4")]
    [InlineData("SwordB0",                 "",                        "SwordB5",    "",                   "take SwordB5")]                    // the old one costs no gold any more
    [InlineData("TrinketHunterA5",         "TrinketTankerB5",         "",           "TrinketTankerB5",    "")]                  // has more stamina and lower rates
    [InlineData("RingMageS5 RingMageB0",   "RingMageS5",              "",           "",                   "put on RingMageS5")]
    public void Of_all_that_the_player_owns_the_best_is_worn(string worn, string bag, string mailed, string spare, string marked)
    {
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.allPosition = hero == Knight ? eUnitPosition.B : eUnitPosition.None);
        DataManager.Instance.UpdateAsset(eAssetType.Gold, 500_000);
        Bag.Clear();
        Items(worn).ForEach(Knight.EquipItem);
        Bag.AddRange(Items(bag));
        Items(mailed).ForEach(item => Util.SendMail("", item));
        Assert.Equal(spare, string.Join(' ', Bag.Where(Advisor.Instance.IsSpare).Select(Name)));
        Assert.Equal(marked, string.Join(", ",
        [
            .. Advisor.Instance.ShouldEquipBetterGear(Knight) ? Advisor.Instance.GetBetterGear(Knight).Select(better => $"put on {Name(better.item)}") : [],
            .. Bag.Concat(Items(worn).Count > 0 ? Knight.GetCharacterItemList().OfType<ItemInfo>() : []).Where(Advisor.Instance.ShouldUpgrade).Select(item => $"raise {Name(item)}"),
            .. DataManager.Instance.userData.GetMailList().Where(Advisor.Instance.NeedsMail).Select(mail => $"take {Name(mail.assetList[0].ToItem())}"),
        ]));
    }

    /// <summary>The knight has more stars: a sword makes more of him than of his friend.</summary>
    [Theory]
    //          knight     friend     in the bag          gold     marked
    [InlineData("SwordB5", "",        "SwordA0",          500_000, "raise SwordA0")]               // then the friend gets the old one
    [InlineData("SwordB5", "",        "SwordA0",          0,       "friend puts on SwordA0")]      // better than bare hands
    [InlineData("SwordB5", "",        "SwordA5",          0,       "knight puts on SwordA5")]
    [InlineData("SwordA5", "",        "SwordB5 SwordC5",  0,       "friend puts on SwordB5")]
    [InlineData("SwordA5", "SwordC5", "SwordB5",          0,       "friend puts on SwordB5")]
    [InlineData("PlateArmorC4", "",   "PlateArmorC5",     0,       "knight puts on PlateArmorC5")]    // hardly better, but the friend gets the old one
    public void Nobody_is_unarmed_beside_a_weapon_that_is_promised_to_another(string knight, string friend, string bag, int gold, string marked)
    {
        UserCharacterInfo lord = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.Lord)!;
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero =>
            hero.allPosition = hero == Knight ? eUnitPosition.B : hero == lord ? eUnitPosition.C : eUnitPosition.None);
        (Knight.grade, lord.grade) = (5, 1);
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold - DataManager.Instance.GetAssetAmount(eAssetType.Gold));
        Items(knight).ForEach(Knight.EquipItem);
        Items(friend).ForEach(lord.EquipItem);
        Bag.Clear();
        Bag.AddRange(Items(bag));
        Assert.Equal(marked, string.Join(", ",
        [
            .. Bag.Where(Advisor.Instance.ShouldUpgrade).Select(item => $"raise {Name(item)}"),
            .. Offers(Knight, "knight"), .. Offers(lord, "friend"),
        ]));

        static IEnumerable<string> Offers(UserCharacterInfo hero, string name) =>
            Advisor.Instance.ShouldEquipBetterGear(hero) ? Advisor.Instance.GetBetterGear(hero).Select(better => $"{name} puts on {Name(better.item)}") : [];
    }

    /// <summary>
    /// The bag is full. The new sword can rise only if the simple one makes room for the materials, and as long as it rises, the friend wears the
    /// simple one.
    /// </summary>
    [Fact]
    public void The_plans_stay_the_same_for_as_long_as_nothing_changes()
    {
        UserCharacterInfo friend = DataManager.Instance.userData.userCharacterData.GetHero(eUnitID.Lord)!;
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero =>
            hero.allPosition = hero == Knight ? eUnitPosition.B : hero == friend ? eUnitPosition.C : eUnitPosition.None);
        (Knight.grade, friend.grade) = (5, 1);
        DataManager.Instance.UpdateAsset(eAssetType.Gold, 500_000);
        DataManager.SaveItemSellSimpleQualityOption([true, false, false, false]);
        Items("SwordA5").ForEach(Knight.EquipItem);
        Bag.Clear();
        Bag.AddRange(Items("SwordS0 SwordC0"));
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Essence, eItemQuality.S)!, 1000);
        while (InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.Powder, eItemQuality.S)!)) { }

        List<string> spare = [];
        for (int minute = 0; minute < 4; minute++)
        {
            spare.Add(string.Join(' ', Bag.Where(item => item.IsWeapon() && Advisor.Instance.IsSpare(item)).Select(Name)));
            play.Step(61f);
        }
        Assert.Single(spare.Distinct());
    }

    /// <summary>Both wear nothing.</summary>
    [Fact]
    public void Whoever_takes_anothers_place_is_thought_of_at_once()
    {
        UserCharacterInfo archer = DataManager.Instance.userData.userCharacterData.GetCharacterList().First(hero => hero.GetJob() == eUnitJob.Range);
        Bag.Clear();
        Bag.AddRange(Items("BowC0"));
        foreach (UserCharacterInfo chosen in (UserCharacterInfo[])[Knight, archer])
        {
            DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.allPosition = hero == chosen ? eUnitPosition.B : eUnitPosition.None);
            play.Step(play.World.FixedStepTime);
            Assert.Equal(chosen == Knight, Advisor.Instance.IsSpare(Bag[0]));
        }
    }

    /// <summary>The plans are from before the promotion.</summary>
    [Fact]
    public void A_new_star_makes_nobody_want_a_weaker_piece()
    {
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.allPosition = hero == Knight ? eUnitPosition.B : eUnitPosition.None);
        Items("SwordA5").ForEach(Knight.EquipItem);
        ItemInfo found = Items("SwordA0")[0];
        Assert.False(Advisor.Instance.HasUseFor(found));
        Knight.IncreaseGrade();
        Assert.False(Advisor.Instance.HasUseFor(found));
    }

    /// <summary>There are two places, for all heroes together.</summary>
    [Theory]
    [InlineData("",      "B",   "",    true)]
    [InlineData("B",     "SBB", "BB",  true)]
    [InlineData("SB",    "S",   "",    true)]    // the weaker one makes room
    [InlineData("SS",    "SB",  "SB",  false)]
    public void Runes_stay_as_long_as_there_is_a_place_for_them(string worn, string bag, string spare, bool isMarked)
    {
        Bag.Clear();
        Runes(worn).ForEach(rune => RuneInventoryManager.Instance.AddItem(rune));
        Bag.AddRange(Runes(bag));
        Assert.Equal(spare, string.Concat(Bag.Where(Advisor.Instance.IsSpare).Select(rune => rune.itemQuality)));
        Assert.Equal(isMarked, RuneInventoryManager.Instance.HasAnythingToDo);
    }

    /// <summary>Its rates don't count as strength.</summary>
    [Fact]
    public void No_rune_makes_room_for_one_of_a_lower_grade_nor_for_its_like()
    {
        Bag.Clear();
        foreach (string worn in (string[])["Critical+Haste+Cooltime", "Hit+Tough+DamageReduce"])
            RuneInventoryManager.Instance.AddItem(Rune(eItemQuality.S, worn));
        Bag.AddRange([Rune(eItemQuality.B, "Attack"), Rune(eItemQuality.S, "Attack+Stamina+Defence")]);
        Assert.True(Bag.TrueForAll(Advisor.Instance.IsSpare));
        Assert.False(Advisor.Instance.HasUseFor(Rune(eItemQuality.A, "Attack+Stamina")));
    }

    static ItemInfo Rune(eItemQuality grade, string stats) =>
        ItemData.Instance.itemList.Find(item => item.IsRune() && item.itemQuality == grade && string.Join('+', item.statAddList.Select(line => line.statType)) == stats)!.ShallowCopy(needToReset: false);

    static List<ItemInfo> Runes(string grades) => [.. grades.Select(grade =>
    {
        ItemInfo rune = ItemData.Instance.itemList.Find(item => item.IsRune() && item.itemQuality.ToString() == $"{grade}")!.ShallowCopy(needToReset: false);
        rune.SetData();
        return rune;
    })];

    static string Name(ItemInfo item) => $"{item.itemID}{item.itemQuality}{item.reinforceLevel}";

    static List<ItemInfo> Items(string names) => [.. Notation().Matches(names).Select(found =>
    {
        ItemInfo item = ItemData.Instance.GetItem(Enum.Parse<eItemID>(found.Groups[1].Value), Enum.Parse<eItemQuality>(found.Groups[2].Value))!;
        item.reinforceLevel = int.Parse(found.Groups[3].Value);
        item.SetData();
        return item;
    })];

    [GeneratedRegex(@"(\w+)([CBAS])(\d+)")]
    private static partial Regex Notation();
}
