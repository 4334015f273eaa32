using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>What the bag's screen shows while items change, and where its arrows point.</summary>
public sealed class BagScreenTests : ItemWindowPlay
{
    static void OpenBag() => OpenTab(eMainMenu.Inventory);

    static SceneObject FindCell(ItemInfo item) => InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().Single(cell => cell.GetItem() == item).Object;

    [Fact]
    public void The_bag_shows_a_lock_and_the_new_level_of_a_rune_at_once()
    {
        ItemInfo sword = Add(Sword, C);
        ItemInfo rune = GetItem(RareRune0, B);
        RuneInventoryManager.Instance.AddItem(rune);
        OpenBag();
        ItemDetails.Instance.Show(sword);
        play.Step(0.5f);
        rune.reinforceLevel = 1;
        Captions.FindIconButton(ItemDetails.Instance.Object, "unlock").Button.Click();
        play.Step(0.1f);
        Assert.Contains(FindCell(sword).GetComponentsInChildren<Sprite>(), sprite => sprite is { SpriteName: "lock", Object.IsActive: true });
        Assert.Contains("+1", FindCell(rune).GetVisibleTexts());
    }

    /// <summary>What can change an item of the bag or a rune while the item's details are open.</summary>
    static readonly Dictionary<string, Action<ItemInfo, ItemInfo>> changes = new()
    {
        ["the item is reinforced"] = (item, _) => Reinforcing.TryReinforce(item, blessingJewelCount: 0),
        ["the rune is reinforced"] = (_, rune) => Reinforcing.TryReinforce(rune, blessingJewelCount: 0),
        ["the item gets the next grade"] = (item, _) =>
        {
            item.reinforceLevel = 5;
            Upgrading.TryPromote(item);
        },
        ["the item is enchanted"] = (_, _) =>
        {
            Add(MagicScrollSplash, S);
            ItemDetails.Instance.OnClick_Enchant();
            ChooseRow(Window.GetComponentsInChildren<ListRow>().First());
            ShellPlay.Windows.OnClick_Confirm();
        },
        ["a hero exchanges his sword for the item"] = (item, _) =>
        {
            Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
            knight.EquipItem(GetItem(Sword, S));
            ItemDetails.Instance.Close();
            knight.EquipFromBag(item, eEquipSlotType.Weapon);
        },
    };

    public static TheoryData<string> ChangeNames => [.. changes.Keys];

    /// <summary>If everything is shown already, another update finds nothing left to do.</summary>
    [Theory, MemberData(nameof(ChangeNames))]
    public void The_open_screens_show_each_change_at_once(string change)
    {
        ItemInfo sword = Add(Sword, C);
        ItemInfo rune = GetItem(RareRune0, B);
        RuneInventoryManager.Instance.AddItem(rune);
        foreach (eItemID material in (eItemID[])[Essence, Metal, Powder, PromotionStone])
            foreach (eItemQuality quality in (eItemQuality[])[C, B])
                Add(material, quality, 100);
        OpenBag();
        ItemDetails.Instance.Show(sword);
        play.Step(0.5f);
        string[] partsBefore = GetShownParts();

        play.World.Random.QueueValues(0f);    // a success
        changes[change](sword, rune);
        play.Step(1.5f);
        string[] partsAfter = GetShownParts();
        Assert.NotEqual(partsBefore, partsAfter);
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
        play.Step(0.1f);
        Assert.Equal(GetShownParts(), partsAfter);

        static string[] GetShownParts() => [.. ((SceneObject[])[InventoryUI.Instance.Object, ItemDetails.Instance.Object])
            .SelectMany(screen => screen.GetComponentsInChildren<Graphic>()).Where(graphic => graphic.Object.IsActive)
            .Select(graphic => (graphic as Label)?.Text ?? (graphic as Sprite)?.SpriteName ?? "")];
    }

    [Fact]
    public void The_start_of_the_game_sorts_the_bag_and_lets_the_player_swipe_from_hero_to_hero()
    {
        Add(Essence, C);
        Add(Sword, C);
        InventoryUI.Instance.Init();    // as each start of the game does
        Assert.Equal([Sword, Essence], Bag.GetItems().Select(item => item.itemID));

        OpenBag();
        HeroEquipmentUI.Instance.ShowOrHide();
        play.Step(0.5f);
        Hero firstHero = HeroEquipmentUI.Instance.gearPanel.GetHero()!;
        var position = new Vector2(360f, 200f);
        play.World.Pointer.Press(position);
        for (int frame = 0; frame < 4; frame++)
        {
            position.X -= 30f;
            play.World.Pointer.Move(position);
            play.Step(0.03f);
        }
        play.World.Pointer.Release();
        play.Step(0.1f);
        Assert.NotSame(firstHero, HeroEquipmentUI.Instance.gearPanel.GetHero());
    }

    [Fact]
    public void A_bag_with_many_items_is_shown_with_few_cells()
    {
        for (int i = 0; i < 1000; i++)
        {
            ItemInfo item = GetItem(i % 2 == 0 ? Sword : Bow, B);
            item.reinforceLevel = i;
            Bag.GetItems().Add(item);
        }
        Bag.MarkChanged();
        OpenBag();
        play.Step(0.1f);

        ItemGrid grid = InventoryUI.Instance.Object.GetComponentsInChildren<ItemGrid>().Single();
        grid.Scroll.JumpTo(grid.Scroll.MaxOffset);
        play.Step(0.1f);
        Assert.NotNull(grid.Find(Bag.GetItems()[^1]));
        Assert.Null(grid.Find(Bag.GetItems()[0]));
        Assert.InRange(grid.Object.GetComponentsInChildren<ItemSlot>().Count(), 35, 49);
    }

    /// <summary>The arrow leads to a new weapon of grade C, then to armour of this grade, and then to equipment of the lowest grade.</summary>
    [Theory]
    [InlineData("ClothHatC0 SwordC1 BowC0", "BowC0")]
    [InlineData("SwordC1 ClothHatC0", "ClothHatC0")]
    [InlineData("SwordA0 RingMageB0", "RingMageB0")]
    public void During_the_mission_to_reinforce_an_item_an_arrow_points_at_an_easy_one(string equipment, string expectedItem)
    {
        foreach (eItemID material in (eItemID[])[Essence, Metal, Fabric, Powder])
            foreach (eItemQuality quality in (eItemQuality[])[C, B, A])
                Add(material, quality, 100);
        GearSetup.CreateGear(equipment).ForEach(item => Assert.True(Bag.AddNewItem(item)));
        MissionProgress.StartMission(eMissionID.ItemReinforce);
        OpenBag();
        play.Step(1.5f);
        ItemInfo item = Bag.GetItems().Single(item => GearSetup.GetNotation(item) == expectedItem);
        Assert.True(SelectArrow.Instance.IsSentTo(FindCell(item)));

        // The window with the item's details covers the bag. There, the arrow points at the next button.
        ItemDetails.Instance.Show(item);
        play.Step(0.6f);
        Assert.True(SelectArrow.Instance.IsPointingAt(Captions.FindVisibleButton(ItemDetails.Instance.Object, Captions.Reinforce).Object));
    }

    [Fact]
    public void During_the_mission_to_put_on_equipment_an_arrow_points_at_the_heroes_equipment()
    {
        Add(Sword, C);
        MissionProgress.StartMission(eMissionID.AutoEquipItem);
        OpenBag();
        Assert.True(SelectArrow.Instance.IsSentTo(Captions.FindButton(InventoryUI.Instance.Object, Captions.HeroEquipment).Object));
    }

    /// <summary>Each screen shows the currencies that are used there, and none of another screen.</summary>
    [Fact]
    public void The_bag_and_the_storage_have_their_own_currencies()
    {
        WorldMap.Instance.Init();
        OpenBag();
        play.Step(0.1f);
        Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.DungeonTicket));
        StorageUI.Instance.Show(reload: false);
        play.Step(0.1f);
        Assert.Null(AssetUI.Instance.FindCounter(eAssetType.DungeonTicket));
        AssetUI.Instance.AddCounters(eAssetType.ResetTicket);
        play.Step(0.1f);
        OpenTab(eMainMenu.Quest);
        OpenBag();
        play.Step(0.1f);
        Assert.Null(AssetUI.Instance.FindCounter(eAssetType.ResetTicket));
    }

    /// <summary>The bag has at first 4 rows, and at most 25. Of the runes, two can be used at first.</summary>
    [Theory]
    [InlineData(20, 1, true)]
    [InlineData(21, CommonDefinition.MAX_RUNE_COL_COUNT - 2, false)]
    public void The_bag_offers_more_slots_until_all_are_bought(int boughtRows, int boughtRuneSlots, bool areSlotsOffered)
    {
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = boughtRows;
        DataManager.Instance.userData.userSaveData.expandedRuneInventoryCol = boughtRuneSlots;
        OpenBag();
        play.Step(0.1f);
        KitButton[] buttons = [.. InventoryUI.Instance.Object.GetComponentsInChildren<KitButton>()];
        KitButton runeSlotButton = buttons.Single(button => button.Icon is null && button.Caption is null);
        Assert.Equal((areSlotsOffered, areSlotsOffered),
            (buttons.Single(button => button.HasCaption(Captions.Expand)).Object.IsActive, runeSlotButton.Object.IsActive));
    }
}
