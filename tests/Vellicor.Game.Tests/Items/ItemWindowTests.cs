using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The bag's screen, and putting on equipment from there.</summary>
public sealed class ItemWindowTests : ItemWindowPlay
{
    [Fact]
    public void The_player_puts_equipment_on_and_takes_it_off_by_touches()
    {
        ItemInfo sword = Add(Sword, S);
        OpenTab(eMainMenu.Inventory);
        HeroEquipmentUI.Instance.ShowOrHide();
        play.Step(0.5f);
        Assert.True(GameManager.Instance.IsPause());

        Hero hero = HeroEquipmentUI.Instance.gearPanel.GetHero()!;
        TouchSwordAndMainButton(InventoryUI.Instance.Object);
        Assert.Same(sword, hero.GetItem(eEquipSlotType.Weapon));
        Assert.Empty(Bag.GetItems());
        Assert.Equal("아이템을 장착했습니다.", ShownMessage);

        TouchSwordAndMainButton(HeroEquipmentUI.Instance.Object);
        Assert.True(WaitForMessage("아이템을 장착 해제했습니다."));
        Assert.Null(hero.GetItem(eEquipSlotType.Weapon));
        Assert.Single(Bag.GetItems());

        // The sword takes the place of a weaker one, which the bag shows now.
        hero.EquipFromBag(Add(Sword, C), eEquipSlotType.Weapon);
        play.Step(0.5f);
        TouchSwordAndMainButton(InventoryUI.Instance.Object);
        Assert.Contains(InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>(), slot => slot.GetItem() is { itemID: Sword, itemQuality: C });

        void TouchSwordAndMainButton(SceneObject screen)
        {
            var mainButtonPosition = new Vector2(464f, 1044f);
            play.Touch(screen.GetComponentsInChildren<ItemSlot>().First(slot => slot.GetItem()?.itemID == Sword).Object);
            play.Step(0.5f);
            play.Touch(mainButtonPosition);
            play.Step(0.5f);
        }
    }

    /// <summary>The ways to end a look at a hero's equipment, with a description for the test's message. Each returns the hero as he is afterwards.</summary>
    public static TheoryData<string, Func<Hero, Hero>> EndsOfLook => new()
    {
        { "closed", hero => Leave(hero, HeroEquipmentUI.Instance.Hide) },
        { "back key", hero => Leave(hero, World.Current.PressBack) },
        { "another hero", hero => Leave(hero, () => HeroEquipmentUI.Instance.SetHero(Heroes.GetHeroList().First(other => other != hero))) },
        { "another tab", hero => Leave(hero, () => OpenTab(eMainMenu.Quest)) },
        { "killed after a save", LoadFromSave },
    };

    static HeroData Heroes => DataManager.Instance.userData.heroData;

    static Hero Leave(Hero hero, Action leave)
    {
        leave();
        return hero;
    }

    static Hero LoadFromSave(Hero hero)
    {
        var loadedHeroes = new UserData().heroData;
        loadedHeroes.LoadSave(Heroes.ToJson());
        return loadedHeroes.GetHero(hero.unitID)!;
    }

    [Theory, MemberData(nameof(EndsOfLook))]
    public void A_look_at_an_empty_set_of_equipment_undresses_nobody(string description, Func<Hero, Hero> endLook)
    {
        Hero hero = OpenEquipmentOfArmedHero();
        play.Touch(FindVisibleButton(HeroEquipmentUI.Instance.Object, "2").Object);
        Assert.Null(hero.GetItem(eEquipSlotType.Weapon));
        Add(Sword, C);
        Assert.False(Advisor.Instance.ShouldEquipBetterGear(hero));    // The hero would wear only the weak sword.
        Hero heroAfterwards = endLook(hero);
        play.Step(0.1f);
        Assert.True(heroAfterwards.GetItem(eEquipSlotType.Weapon) is not null, description);
    }

    [Fact]
    public void A_look_at_an_empty_set_of_runes_takes_none_from_the_party()
    {
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        runes.AddItem(GetItem(LegendRune0, S));
        long[] statsWithRune = GetStats();
        OpenTab(eMainMenu.Inventory);
        play.Step(0.5f);
        play.Touch(FindVisibleButton(InventoryUI.Instance.Object, Locale.Text("룬 {0}", 2)).Object);
        play.Step(0.1f);
        Assert.Empty(runes.GetItems());
        Assert.Equal(2, InventoryUI.Instance.Object.GetComponentsInChildren<KitButton>().Count(button =>
            button.Object.IsActive && button.Caption?.Text.StartsWith(Locale.Text("룬 {0}", ""), StringComparison.Ordinal) == true));
        ItemSlot[] runeCells = [.. InventoryUI.Instance.Object.GetComponentsInChildren<RuneRow>().Single().Object.GetComponentsInChildren<ItemSlot>()];
        Assert.All(runeCells, cell => Assert.True(cell.IsEmpty()));
        Assert.Equal(0, DataManager.Instance.userData.userSaveData.activeRuneSlot);
        Assert.Equal(statsWithRune, GetStats());    // The party fights on while the bag is open.
        Add(RareRune0, B);
        Assert.False(runes.HasAnythingToDo);    // The party would use only the weak rune.

        OpenTab(eMainMenu.Quest);
        Assert.Single(runes.GetItems());
        OpenTab(eMainMenu.Inventory);
        play.Step(0.1f);
        Assert.Single(runeCells, cell => !cell.IsEmpty());

        static long[] GetStats() =>
            [.. new[] { eStatType.Attack, eStatType.Stamina, eStatType.Defence }.Select(stat => Heroes.GetHeroList()[0].GetTotalStatLongValue(stat, eUserInfoType.Normal))];
    }

    /// <summary>The second set contains another rune. Without a word, the party would fight on with the empty first set.</summary>
    [Fact]
    public void Who_has_taken_out_the_last_rune_is_told_about_the_other_set_when_he_leaves_the_bag()
    {
        UserRuneInventoryData runes = DataManager.Instance.userData.userRuneInventoryData;
        RuneInventoryManager.Instance.AddItem(GetItem(LegendRune0, S));
        runes.SwitchTo(1);
        RuneInventoryManager.Instance.AddItem(GetItem(LegendRune1, S));
        runes.SwitchTo(0);
        OpenTab(eMainMenu.Inventory);
        play.Step(0.5f);

        ItemDetails.Instance.Show(RuneInventoryManager.Instance.GetItems()[0]);
        play.Touch(FindVisibleButton(ItemDetails.Instance.Object, Captions.Unequip).Object);
        play.Step(10f);    // until the message about the rune itself has gone
        OpenTab(eMainMenu.Quest);
        play.Step(0.1f);

        Assert.True(IsToldAboutBetterRunes(set: 2));
    }

    /// <summary>Battle power counts a rune for stamina ten times as much as an equally good one for critical damage.</summary>
    [Theory]
    [InlineData(LegendRune8, S, false)]
    [InlineData(RareRune1, B, true)]
    public void Whoever_prefers_other_runes_is_only_told_about_a_set_of_better_quality(eItemID activeRune, eItemQuality quality, bool isTold)
    {
        UserRuneInventoryData runes = DataManager.Instance.userData.userRuneInventoryData;
        RuneInventoryManager.Instance.AddItem(GetItem(LegendRune1, S));
        runes.SwitchTo(1);
        RuneInventoryManager.Instance.AddItem(GetItem(activeRune, quality));

        OpenTab(eMainMenu.Inventory);
        OpenTab(eMainMenu.Quest);
        play.Step(0.1f);

        Assert.Equal(isTold, IsToldAboutBetterRunes(set: 1));
    }

    static bool IsToldAboutBetterRunes(int set) => Toast.Instance.Object.GetVisibleTexts().Contains(Locale.Text("룬 {0}의 룬이 훨씬 강합니다.", set));

    /// <summary>The hero's second set contains a ring. Whoever takes off all items of the first one on purpose is told about the ring, but only once.</summary>
    [Fact]
    public void Who_undresses_a_hero_on_purpose_is_told_about_the_other_set()
    {
        OpenEquipmentOfArmedHero();
        Hero hero = Heroes.GetAllocatedHeroList(Formation.InUse)[^1];
        HeroEquipmentUI.Instance.SetHero(hero);
        for (int set = 1; set >= 0; set--)
        {
            hero.SetActiveSlotIndex(set);
            hero.EquipFromBag(Add(RingMage, B), eEquipSlotType.Ring1);
        }
        HeroEquipmentUI.Instance.UpdateWindow();
        play.Touch(Captions.FindButton(HeroEquipmentUI.Instance.Object, Captions.Unequip).Object);
        HeroEquipmentUI.Instance.Hide();
        play.Step(0.1f);
        Assert.All(hero.GetWornItems(), Assert.Null);
        Assert.True(IsToldAboutStrongerSet(hero, setNumber: 2));

        play.Step(10f);
        Assert.False(IsToldAboutStrongerSet(hero, setNumber: 2));
        Bag.GetItems().Clear();    // so that the window opens for the first hero
        HeroEquipmentUI.Instance.ShowOrHide();
        play.Step(0.1f);
        Assert.False(IsToldAboutStrongerSet(hero, setNumber: 2));
    }

    [Fact]
    public void Who_fills_an_empty_set_with_weak_gear_is_told_about_the_strong_one()
    {
        Hero hero = OpenEquipmentOfArmedHero();
        Add(Sword, C);
        play.Touch(FindVisibleButton(HeroEquipmentUI.Instance.Object, "2").Object);
        hero.EquipFromBag(Bag.GetItems()[^1], eEquipSlotType.Weapon);
        HeroEquipmentUI.Instance.Hide();
        play.Step(0.1f);
        Assert.True(IsToldAboutStrongerSet(hero, setNumber: 1));
    }

    static bool IsToldAboutStrongerSet(Hero hero, int setNumber)
    {
        string toast = Locale.Text("{0}: {1}번 장비 슬롯의 장비가 훨씬 강합니다.", hero.GetHeroName(), setNumber);
        return Toast.Instance.Object.GetVisibleTexts().Contains(toast);
    }

    /// <param name="caption">The text that the player reads.</param>
    static KitButton FindVisibleButton(SceneObject parent, string caption) =>
        parent.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && button.Caption?.Text == caption);

    Hero OpenEquipmentOfArmedHero()
    {
        OpenTab(eMainMenu.Inventory);
        HeroEquipmentUI.Instance.ShowOrHide();
        play.Step(0.5f);
        Hero hero = HeroEquipmentUI.Instance.gearPanel.GetHero()!;
        hero.EquipFromBag(Add(Sword, S), eEquipSlotType.Weapon);
        HeroEquipmentUI.Instance.UpdateWindow();
        return hero;
    }

    /// <summary>
    /// While the window is open, marks check the ring for all other heroes. This must not change the finger for which it was proposed. The player rejects the
    /// proposed sword with a touch.
    /// </summary>
    [Fact]
    public void A_proposed_ring_is_put_on_the_free_finger()
    {
        ItemInfo foundSword = Add(Sword, B);
        ItemInfo wornRing = Add(RingMage, S);
        ItemInfo foundRing = Add(RingMage, B);
        OpenTab(eMainMenu.Inventory);
        HeroEquipmentUI.Instance.ShowOrHide();
        Hero hero = HeroEquipmentUI.Instance.gearPanel.GetHero()!;
        foreach (Hero anyHero in DataManager.Instance.userData.heroData.GetHeroList())
            anyHero.allPosition = anyHero == hero ? eUnitPosition.B : eUnitPosition.None;
        hero.EquipFromBag(wornRing, eEquipSlotType.Ring1);
        play.Step(1f);

        play.Touch(Captions.FindButton(HeroEquipmentUI.Instance.Object, Captions.EquipAutomatically).Object);
        play.Step(1f);
        play.Touch(Window.GetComponentsInChildren<ItemSlot>().Single(slot => slot.GetItem() == foundSword).Object);
        play.Touch(Captions.FindButton(Window, Captions.Equip).Object);
        play.Step(1f);
        Assert.Null(hero.GetItem(eEquipSlotType.Weapon));
        Assert.Same(wornRing, hero.GetItem(eEquipSlotType.Ring1));
        Assert.Same(foundRing, hero.GetItem(eEquipSlotType.Ring2));
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal("아이템을 장착했습니다.", ShownMessage);
    }
}
