/*
 * Changes items while the bag is open, or prepares them before it opens, and checks the cells, the
 * details, the counters of currencies and the arrow that guides through missions. Most tests fill
 * the inventories, open the tab, wait for the screen to follow, and search its tree of objects for
 * what is shown. The order matters: a test about an update opens the screen before the change, and
 * a test about an arrow starts the mission before it opens the tab. Chance is ruled out by
 * queueing a random value before an item is reinforced.
 */
using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>What the bag's screen shows while items change, and where its arrows point.</summary>
public sealed class BagScreenTests : ItemWindowPlay
{
    static SceneObject BagScreen => InventoryUI.Instance.Object;

    static SceneObject Details => ItemDetails.Instance.Object;

    [Fact]
    public void The_bag_shows_at_once_that_an_item_is_locked()
    {
        ItemInfo sword = Own(Sword, C);
        OpenBagWithDetails(sword);

        // The touch locks the sword, so the button is named after the state before it. No wait
        // follows, as the cell has to show the lock at once.
        Details.Touch("unlock");

        Assert.True(FindCell(sword).ShowsSprite("lock"));
    }

    [Fact]
    public void The_bag_shows_the_new_level_of_a_rune_at_once()
    {
        AddMaterialsOfAllKinds();
        ItemInfo rune = GetItem(RareRune0, B);
        // Runes have an inventory of their own, so Own and Bag aren't used for this one.
        RuneInventoryManager.Instance.AddItem(rune);
        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.5f);

        // Has to be queued before the attempt that draws it. The rune then rises from level 0 to
        // 1, which its cell shows as "+1".
        play.World.Random.QueueValues(0f);    // a success
        Reinforcing.TryReinforce(rune, blessingJewelCount: 0);
        Wait(seconds: 0.1f);

        Assert.Contains("+1", FindCell(rune).GetVisibleTexts());
    }

    /// <summary>What can change a sword of the bag or a rune while the sword's details are open.</summary>
    static readonly Dictionary<string, Action<ItemInfo, ItemInfo>> changes = new()
    {
        ["the sword is reinforced"] = (sword, _) => Reinforcing.TryReinforce(sword, blessingJewelCount: 0),
        ["the rune is reinforced"] = (_, rune) => Reinforcing.TryReinforce(rune, blessingJewelCount: 0),
        ["the sword gets the next grade"] = (sword, _) =>
        {
            // Sets the level at which the sword can be promoted, instead of reinforcing it five
            // times.
            sword.reinforceLevel = 5;
            Upgrading.TryPromote(sword);
        },
        ["the sword is enchanted"] = (_, _) =>
        {
            // This change goes through the screen: the details already show the sword, so neither
            // argument is needed, but a scroll must be there to choose.
            Own(MagicScrollSplash, S);
            ItemDetails.Instance.OnClick_Enchant();
            Touch(Captions.Choose);
            Touch(Captions.OK);
        },
        ["a hero exchanges his own sword for it"] = (sword, _) =>
        {
            // The knight gets another sword first, so that wearing the one from the bag is an
            // exchange and not just the filling of an empty slot.
            Hero knight = DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
            knight.EquipItem(GetItem(Sword, S));
            ItemDetails.Instance.Close();
            knight.Wear(sword);
        },
    };

    /// <summary>
    /// Hands over the names and not the actions, because xUnit can print strings as the names of
    /// the cases. A new entry in the dictionary is tested without further work.
    /// </summary>
    public static TheoryData<string> ChangeNames => [.. changes.Keys];

    [Theory, MemberData(nameof(ChangeNames))]
    public void The_bag_and_the_open_details_show_each_change_at_once(string change)
    {
        AddMaterialsOfAllKinds();
        ItemInfo sword = Own(Sword, C);
        // Each change receives both items, although it may use only one or neither.
        ItemInfo rune = GetItem(RareRune0, B);
        RuneInventoryManager.Instance.AddItem(rune);
        OpenBagWithDetails(sword);
        // Lists texts and names of sprites in the order of the screen's tree. Other graphics count
        // as empty strings, so one that appears or disappears still makes a difference.
        string[] previousContent = GetShownParts();

        play.World.Random.QueueValues(0f);    // a success
        changes[change](sword, rune);
        Wait(seconds: 1.5f);
        // Must be taken before UpdateScreens, which would hide that a part of the screen was out
        // of date.
        string[] shownContent = GetShownParts();
        UpdateScreens();    // shows everything anew

        // Makes sure that the change is visible at all; without this, a change that did nothing
        // would pass the comparison below.
        Assert.NotEqual(previousContent, shownContent);
        // A full update must find nothing left to correct, so a single outdated text or picture
        // fails.
        Assert.Equal(GetShownParts(), shownContent);
    }

    [Fact]
    public void The_start_of_the_game_sorts_the_bag()
    {
        // Adds the essence before the sword, the reverse of the expected order, so only sorting
        // can bring the sword to the front.
        Own(Essence, C);
        Own(Sword, C);

        InventoryUI.Instance.Init();    // as each start of the game does

        Assert.Equal([Sword, Essence], Bag.GetItems().Select(item => item.itemID));
    }

    [Fact]
    public void A_swipe_over_the_equipment_of_a_hero_leads_to_the_next_hero()
    {
        InventoryUI.Instance.Init();    // as each start of the game does
        Hero firstHero = OpenGear();

        SwipeToTheLeft(start: new Vector2(360f, 200f));

        Assert.NotSame(firstHero, HeroEquipmentUI.Instance.gearPanel.GetHero());
    }

    /// <summary>A cell for each item would slow the game down.</summary>
    [Fact]
    public void Of_a_thousand_items_only_those_in_view_have_a_cell()
    {
        FillBagWithDifferentItems(count: 1000);
        // The first and the last item are taken from the list and not from the screen, where most
        // of them have no cell.
        ItemInfo firstItem = Bag.GetItems()[0];
        ItemInfo lastItem = Bag.GetItems()[^1];
        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.1f);

        ItemGrid grid = BagScreen.GetComponentsInChildren<ItemGrid>().Single();
        // Jumps to the end, where the last item needs a cell and the first one must have lost its
        // own.
        grid.Scroll.JumpTo(grid.Scroll.MaxOffset);
        Wait(seconds: 0.1f);

        Assert.NotNull(grid.Find(lastItem));
        Assert.Null(grid.Find(firstItem));
        // With seven cells in a row, that makes 35 to 49 cells for a thousand items.
        Assert.InRange(grid.Object.GetComponentsInChildren<ItemSlot>().Count(), 5 * 7, 7 * 7);    // five to seven rows
    }

    /// <summary>Each piece is written with its name, its grade and its level: "Sword C+1".</summary>
    [Theory]
    //          the bag contains                the arrow points at
    [InlineData("ClothHat C, Sword C+1, Bow C", "Bow C")]         // a new weapon of the lowest grade
    [InlineData("Sword C+1, ClothHat C",        "ClothHat C")]    // or else new armour
    [InlineData("Sword A, RingMage B",          "RingMage B")]    // or else what has the lowest grade
    public void During_the_mission_to_reinforce_an_item_an_arrow_points_at_the_easiest_one(string itemsInBag, string easiestItem)
    {
        AddMaterialsOfAllKinds();
        // Fails here if an item finds no room, instead of later with an arrow that points
        // elsewhere.
        GearSetup.CreateGear(itemsInBag).ForEach(item => Assert.True(Bag.AddNewItem(item)));
        MissionProgress.StartMission(eMissionID.ItemReinforce);

        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 1.5f);

        // Finds the item by its notation. The materials are in the same bag, and Single also
        // demands that no other item has this notation.
        ItemInfo item = Bag.GetItems().Single(item => GearSetup.GetNotation(item) == easiestItem);
        Assert.True(SelectArrow.Instance.IsSentTo(FindCell(item)));
    }

    [Fact]
    public void During_the_mission_to_reinforce_an_item_the_arrow_in_its_details_points_at_the_button_for_that()
    {
        AddMaterialsOfAllKinds();
        ItemInfo sword = Own(Sword, C);
        MissionProgress.StartMission(eMissionID.ItemReinforce);

        // The details must be open, since the arrow is expected on their button and not on the
        // sword's cell.
        OpenBagWithDetails(sword);
        Wait(seconds: 0.6f);

        Assert.True(SelectArrow.Instance.IsPointingAt(Details.FindButton(Captions.Reinforce).Object));
    }

    [Fact]
    public void During_the_mission_to_put_on_equipment_an_arrow_points_at_the_heroes_equipment()
    {
        Own(Sword, C);
        MissionProgress.StartMission(eMissionID.AutoEquipItem);

        OpenTab(eMainMenu.Inventory);

        Assert.True(SelectArrow.Instance.IsSentTo(BagScreen.FindButton(Captions.HeroEquipment).Object));
    }

    [Fact]
    public void The_players_dungeon_tickets_are_shown_above_the_bag_but_not_above_the_storage()
    {
        WorldMap.Instance.Init();

        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.1f);
        // Shows that the counter was there, so that its absence above the storage is a real
        // change.
        Assert.True(IsAmountShown(eAssetType.DungeonTicket));

        StorageUI.Instance.Show(reload: false);
        Wait(seconds: 0.1f);
        Assert.False(IsAmountShown(eAssetType.DungeonTicket));
    }

    [Fact]
    public void A_currency_that_another_screen_has_shown_disappears_when_the_bag_is_opened()
    {
        OpenTab(eMainMenu.Quest);
        // Adds the counter by hand, in place of a screen that needs this currency. The check that
        // follows makes sure that there is something to disappear.
        AssetUI.Instance.AddCounters(eAssetType.ResetTicket);
        Wait(seconds: 0.1f);
        Assert.True(IsAmountShown(eAssetType.ResetTicket));

        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.1f);

        Assert.False(IsAmountShown(eAssetType.ResetTicket));
    }

    [Theory]
    //          rows  more are offered
    [InlineData(24,   true)]
    [InlineData(25,   false)]
    public void The_bag_offers_more_rows_until_it_has_25(int rows, bool areMoreOffered)
    {
        const int firstRows = 4;
        // The saved number counts only the rows beyond the first four: 24 rows are saved as 20,
        // and 25 rows as 21.
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = rows - firstRows;

        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.1f);

        KitButton rowButton = BagScreen.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.Expand));
        // The button stays in the tree when no more rows are offered, and is only inactive. It is
        // therefore found in both cases.
        Assert.Equal(areMoreOffered, rowButton.Object.IsActive);
    }

    [Theory]
    //          slots for runes                      more are offered
    [InlineData(3,                                   true)]
    [InlineData(CommonDefinition.MAX_RUNE_COL_COUNT, false)]
    public void The_bag_offers_more_slots_for_runes_until_the_player_has_all(int runeSlots, bool areMoreOffered)
    {
        const int firstRuneSlots = 2;
        // Only the slots beyond the first two are saved, so 3 slots are saved as 1.
        DataManager.Instance.userData.userSaveData.expandedRuneInventoryCol = runeSlots - firstRuneSlots;

        OpenTab(eMainMenu.Inventory);
        Wait(seconds: 0.1f);

        // This button has neither icon nor caption, which is how it is recognised; a second one
        // like it on the screen would make Single throw.
        KitButton runeSlotButton = BagScreen.GetComponentsInChildren<KitButton>().Single(button => button.Icon is null && button.Caption is null);
        Assert.Equal(areMoreOffered, runeSlotButton.Object.IsActive);
    }

    static void OpenBagWithDetails(ItemInfo item)
    {
        OpenTab(eMainMenu.Inventory);
        ItemDetails.Instance.Show(item);
        Wait(seconds: 0.5f);
    }

    /// <summary>
    /// Only items in view have a cell, so Single throws for an item that is scrolled out of sight.
    /// </summary>
    static SceneObject FindCell(ItemInfo item) => BagScreen.GetComponentsInChildren<ItemSlot>().Single(cell => cell.GetItem() == item).Object;

    static bool IsAmountShown(eAssetType asset) => AssetUI.Instance.FindCounter(asset) is not null;

    /// <summary>Adds what is needed to reinforce and promote items of the lower grades.</summary>
    static void AddMaterialsOfAllKinds()
    {
        // Five materials in three grades, a hundred of each, so no test fails for want of them.
        foreach (eItemID material in (eItemID[])[Essence, Metal, Fabric, Powder, PromotionStone])
            foreach (eItemQuality quality in (eItemQuality[])[C, B, A])
                Own(material, quality, 100);
    }

    static void FillBagWithDifferentItems(int count)
    {
        // Gives each sword another level, from 0 to count - 1, so no two are alike. They go
        // straight into the list, without AddNewItem and its answer whether there was room.
        for (int level = 0; level < count; level++)
            Bag.GetItems().Add(GetItem(Sword, B).CopyAtLevel(level));
        // Needed because the list was changed directly, and the bag has to learn of it.
        Bag.MarkChanged();
    }

    /// <summary>All texts and pictures of the bag and of the open details.</summary>
    static string[] GetShownParts() => [.. ((SceneObject[])[BagScreen, Details])
        .SelectMany(screen => screen.GetComponentsInChildren<Graphic>()).Where(graphic => graphic.Object.IsActive)
        .Select(graphic => (graphic as Label)?.Text ?? (graphic as Sprite)?.SpriteName ?? "")];

    static void UpdateScreens()
    {
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
        Wait(seconds: 0.1f);
    }

    static void SwipeToTheLeft(Vector2 start)
    {
        Pointer pointer = World.Current.Pointer;
        pointer.Press(start);
        // Moves in four steps of 30 with a wait after each, so the game sees a movement and not a
        // jump. From x = 360 the pointer passes 330, 300 and 270 and ends at 240.
        for (int frame = 1; frame <= 4; frame++)
        {
            pointer.Move(start - new Vector2(30f * frame, 0f));
            Wait(seconds: 0.03f);
        }
        pointer.Release();
        Wait(seconds: 0.1f);
    }
}
