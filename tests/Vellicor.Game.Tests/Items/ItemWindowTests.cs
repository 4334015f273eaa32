using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Putting on equipment from the bag, and the two sets that each hero and the runes have.</summary>
public sealed class ItemWindowTests : ItemWindowPlay
{
    /// <summary>The buttons that show the second set of a hero's equipment and of the runes.</summary>
    const string SecondSet = "2", SecondRuneSet = "룬 2";

    const string RunesOfOtherSetAreStronger = "룬 {0}의 룬이 훨씬 강합니다.", GearOfOtherSetIsStronger = "{0}: {1}번 장비 슬롯의 장비가 훨씬 강합니다.";

    static HeroEquipmentUI Equipment => HeroEquipmentUI.Instance;

    static HeroData Heroes => DataManager.Instance.userData.heroData;

    static RuneInventoryManager Runes => RuneInventoryManager.Instance;

    /// <summary>The runes that the bag's screen shows.</summary>
    static IEnumerable<ItemInfo> ShownRunes =>
        InventoryUI.Instance.Object.GetComponentsInChildren<RuneRow>().Single().Object.GetComponentsInChildren<ItemSlot>().Select(cell => cell.GetItem()).OfType<ItemInfo>();

    [Fact]
    public void A_hero_puts_on_a_sword_that_the_player_touches_in_the_bag()
    {
        ItemInfo sword = Own(Sword, S);
        Hero hero = OpenGear();

        Touch(FindCell(InventoryUI.Instance.Object, sword));
        ItemDetails.Instance.Object.Touch(Captions.Equip);

        Assert.Same(sword, hero.GetItem(eEquipSlotType.Weapon));
        Assert.Empty(Bag.GetItems());
        Assert.Equal(ItemTexts.ItemIsEquipped, ShownMessage);
    }

    [Fact]
    public void A_hero_takes_off_the_sword_that_the_player_touches_in_his_equipment()
    {
        Hero hero = OpenEquipmentOfArmedHero();
        ItemInfo sword = hero.GetItem(eEquipSlotType.Weapon)!;

        Touch(FindCell(Equipment.Object, sword));
        ItemDetails.Instance.Object.Touch(Captions.Unequip);

        Assert.Null(hero.GetItem(eEquipSlotType.Weapon));
        Assert.Equal(Sword, Assert.Single(Bag.GetItems()).itemID);
        Assert.Equal(ItemTexts.ItemIsTakenOff, ShownMessage);
    }

    [Fact]
    public void The_sword_that_a_hero_has_worn_so_far_comes_into_the_bag()
    {
        Hero hero = OpenEquipmentOfArmedHero();
        ItemInfo oldSword = hero.GetItem(eEquipSlotType.Weapon)!;
        ItemInfo newSword = Own(Sword, C);
        Wait(seconds: 0.5f);

        Touch(FindCell(InventoryUI.Instance.Object, newSword));
        ItemDetails.Instance.Object.Touch(Captions.Equip);
        Wait(seconds: 0.5f);

        Assert.Same(newSword, hero.GetItem(eEquipSlotType.Weapon));
        Assert.NotNull(FindCell(InventoryUI.Instance.Object, oldSword));
    }

    /// <summary>The ways to end a look at a hero's equipment.</summary>
    static readonly Dictionary<string, Action> endsOfLook = new()
    {
        ["closes the window"] = () => Equipment.Hide(),
        ["presses the back key"] = () => World.Current.PressBack(),
        ["looks at another hero"] = () => Equipment.SetHero(Heroes.GetHeroList().First(other => other != Equipment.gearPanel.GetHero())),
        ["opens another tab"] = () => OpenTab(eMainMenu.Quest),
    };

    public static TheoryData<string> EndsOfLook => [.. endsOfLook.Keys];

    /// <summary>Each hero has two sets of gear, and wears the one that the player sees.</summary>
    [Theory, MemberData(nameof(EndsOfLook))]
    public void After_a_look_at_the_empty_second_set_a_hero_wears_his_sword_again_as_soon_as_the_player(string endOfLook)
    {
        Hero hero = OpenEquipmentOfArmedHero();
        Touch(Equipment.Object.Find<KitButton>(SecondSet));
        Assert.Null(hero.GetItem(eEquipSlotType.Weapon));

        endsOfLook[endOfLook]();
        Wait(seconds: 0.1f);

        Assert.NotNull(hero.GetItem(eEquipSlotType.Weapon));
    }

    /// <summary>Each hero has two sets of gear, and wears the one that the player sees.</summary>
    [Fact]
    public void If_the_game_is_killed_during_a_look_at_the_empty_second_set_a_hero_still_has_his_sword_at_the_next_start()
    {
        Hero hero = OpenEquipmentOfArmedHero();
        Touch(Equipment.Object.Find<KitButton>(SecondSet));
        string save = Heroes.ToJson();

        var loadedHeroes = new UserData().heroData;
        loadedHeroes.LoadSave(save);

        Assert.NotNull(loadedHeroes.GetHero(hero.unitID)!.GetItem(eEquipSlotType.Weapon));
    }

    /// <summary>Each hero has two sets of gear, and wears the one that the player sees.</summary>
    [Fact]
    public void During_a_look_at_the_empty_second_set_no_red_dot_recommends_a_weak_sword_for_it()
    {
        Hero hero = OpenEquipmentOfArmedHero();
        Own(Sword, C);

        Touch(Equipment.Object.Find<KitButton>(SecondSet));

        Assert.False(Advisor.Instance.ShouldEquipBetterGear(hero));
    }

    [Fact]
    public void While_the_player_looks_at_an_empty_set_of_runes_the_party_fights_on_with_the_other_one()
    {
        Runes.AddItem(GetItem(LegendRune0, S));
        long[] statsWithRune = GetStats();
        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.5f);

        Touch(InventoryUI.Instance.Object.Find<KitButton>(SecondRuneSet));
        Wait(seconds: 0.1f);

        Assert.Empty(ShownRunes);
        Assert.Equal(statsWithRune, GetStats());
        Assert.Equal(0, DataManager.Instance.userData.userSaveData.activeRuneSlot);

        static long[] GetStats() => Array.ConvertAll((eStatType[])[eStatType.Attack, eStatType.Stamina, eStatType.Defence],
            stat => Heroes.GetHeroList()[0].GetTotalStatLongValue(stat, eUserInfoType.Normal));
    }

    [Fact]
    public void While_the_player_looks_at_an_empty_set_of_runes_no_weak_rune_is_recommended_for_it()
    {
        Runes.AddItem(GetItem(LegendRune0, S));
        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.5f);
        Own(RareRune0, B);

        Touch(InventoryUI.Instance.Object.Find<KitButton>(SecondRuneSet));

        Assert.False(Runes.HasAnythingToDo);
    }

    [Fact]
    public void When_the_player_comes_back_to_the_bag_he_sees_the_runes_that_the_party_uses()
    {
        ItemInfo usedRune = GetItem(LegendRune0, S);
        Runes.AddItem(usedRune);
        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.5f);
        Touch(InventoryUI.Instance.Object.Find<KitButton>(SecondRuneSet));

        OpenTab(eMainMenu.Quest);
        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.1f);

        Assert.Equal([usedRune], ShownRunes);
    }

    /// <summary>The player has two sets of runes, of which the party uses one.</summary>
    [Fact]
    public void Who_leaves_the_bag_with_an_empty_set_of_runes_is_told_that_the_other_one_is_stronger()
    {
        PutRunesIntoSets(first: GetItem(LegendRune0, S), second: GetItem(LegendRune1, S));
        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.5f);

        OpenDetails(Runes.GetItems()[0]).Touch(Captions.Unequip);
        OpenTab(eMainMenu.Quest);

        Assert.True(WaitForMessage(RunesOfOtherSetAreStronger, 2));
    }

    /// <summary>The player has two sets of runes, of which the party uses one. The other one has a rune of the highest quality.</summary>
    [Theory]
    //          used rune       told about the other set
    [InlineData(LegendRune8, S, false)]    // has the highest quality, too, but adds less battle power
    [InlineData(RareRune1,   B, true)]
    public void Who_leaves_the_bag_is_told_about_the_other_runes_only_if_their_quality_is_better(eItemID usedRune, eItemQuality quality, bool isTold)
    {
        PutRunesIntoSets(first: GetItem(usedRune, quality), second: GetItem(LegendRune1, S));

        OpenTab(eMainMenu.Inventory);
        OpenTab(eMainMenu.Quest);

        Assert.Equal(isTold, WaitForMessage(RunesOfOtherSetAreStronger, 2));
    }

    /// <summary>Each hero has two sets of gear, of which he wears one.</summary>
    [Fact]
    public void Who_undresses_a_hero_is_told_that_there_is_a_ring_in_the_other_set()
    {
        Hero hero = OpenEquipmentOfHeroWithRingInEachSet();

        Equipment.Object.Touch(Captions.Unequip);
        Equipment.Hide();
        Wait(seconds: 0.1f);

        Assert.All(hero.GetWornItems(), Assert.Null);
        Assert.True(WaitForMessage(GearOfOtherSetIsStronger, hero.GetHeroName(), 2));
    }

    /// <summary>Each hero has two sets of gear, of which he wears one. Some players undress a hero on purpose.</summary>
    [Fact]
    public void The_message_about_the_ring_in_the_other_set_comes_only_once()
    {
        Hero hero = OpenEquipmentOfHeroWithRingInEachSet();
        Equipment.Object.Touch(Captions.Unequip);
        Equipment.Hide();
        bool isToldAtFirst = WaitForMessage(GearOfOtherSetIsStronger, hero.GetHeroName(), 2);
        Wait(seconds: 10f);    // until the message has gone

        Bag.GetItems().Clear();    // Otherwise the window would open for this hero, to dress him again.
        OpenGear();

        Assert.True(isToldAtFirst);
        Assert.False(WaitForMessage(GearOfOtherSetIsStronger, hero.GetHeroName(), 2));
    }

    /// <summary>Each hero has two sets of gear, of which he wears one.</summary>
    [Fact]
    public void Who_puts_a_weak_sword_into_the_second_set_is_told_that_the_first_one_is_stronger()
    {
        Hero hero = OpenEquipmentOfArmedHero();
        ItemInfo weakSword = Own(Sword, C);
        Touch(Equipment.Object.Find<KitButton>(SecondSet));

        hero.Wear(weakSword);
        Equipment.Hide();

        Assert.True(WaitForMessage(GearOfOtherSetIsStronger, hero.GetHeroName(), 1));
    }

    /// <summary>A hero can wear two rings.</summary>
    [Fact]
    public void A_proposed_ring_is_put_on_the_free_finger()
    {
        ItemInfo wornRing = Own(RingMage, S);
        ItemInfo foundRing = Own(RingMage, B);
        Hero hero = OpenEquipmentOfOnlyHeroInParty();
        hero.EquipFromBag(wornRing, eEquipSlotType.Ring1);
        Wait(seconds: 1f);

        Equipment.Object.Touch(Captions.EquipAutomatically);
        Wait(seconds: 1f);    // Marks check the ring for all other heroes, which must not change the finger.
        Touch(Captions.Equip);

        Assert.Same(wornRing, hero.GetItem(eEquipSlotType.Ring1));
        Assert.Same(foundRing, hero.GetItem(eEquipSlotType.Ring2));
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(ItemTexts.ItemIsEquipped, ShownMessage);
    }

    [Fact]
    public void A_proposed_sword_that_the_player_rejects_with_a_touch_stays_in_the_bag()
    {
        ItemInfo sword = Own(Sword, B);
        ItemInfo ring = Own(RingMage, B);
        Hero hero = OpenEquipmentOfOnlyHeroInParty();
        Equipment.Object.Touch(Captions.EquipAutomatically);
        Wait(seconds: 1f);

        Touch(FindCell(Window, sword));
        Touch(Captions.Equip);

        Assert.Equal([sword], Bag.GetItems());
        Assert.Contains(ring, hero.GetWornItems());
    }

    static ItemSlot FindCell(SceneObject screen, ItemInfo item) => screen.GetComponentsInChildren<ItemSlot>().Single(cell => cell.GetItem() == item);

    static Hero OpenEquipmentOfArmedHero()
    {
        Hero hero = OpenGear();
        hero.Wear(Own(Sword, S));
        Equipment.UpdateWindow();
        return hero;
    }

    static Hero OpenEquipmentOfHeroWithRingInEachSet()
    {
        OpenEquipmentOfArmedHero();
        Hero hero = Heroes.GetAllocatedHeroList(Formation.InUse)[^1];
        Equipment.SetHero(hero);
        foreach (int set in (int[])[1, 0])
        {
            hero.SetActiveSlotIndex(set);
            hero.EquipFromBag(Own(RingMage, B), eEquipSlotType.Ring1);
        }
        Equipment.UpdateWindow();
        return hero;
    }

    static Hero OpenEquipmentOfOnlyHeroInParty()
    {
        Hero hero = OpenGear();
        GearSetup.SetParty(hero);
        return hero;
    }

    /// <summary>Puts a rune into each of the two sets. The party uses the first one.</summary>
    static void PutRunesIntoSets(ItemInfo first, ItemInfo second)
    {
        UserRuneInventoryData sets = DataManager.Instance.userData.userRuneInventoryData;
        Runes.AddItem(first);
        sets.SwitchTo(1);
        Runes.AddItem(second);
        sets.SwitchTo(0);
    }
}
