using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>What the player sees first in a long list of items.</summary>
public sealed class ItemListTests : ItemWindowPlay
{
    static readonly Dictionary<string, Action> lists = new()
    {
        ["all equipment"] = () => ShellPlay.Windows.Show(caller: null, eWindowType.AllEquipment),
        ["all levels of an item"] = () => ShellPlay.Windows.Show(caller: null, eWindowType.ItemUpgradeInfo, GetItem(Sword, C)),
        ["items to dismantle"] = () => ShellPlay.Windows.Show(caller: null, eWindowType.BagDismantling),
        ["attempts of a test"] = () => ShellPlay.Windows.Show(caller: null, eWindowType.ItemReinforceTest, 50),
        ["potions for sale"] = () =>
        {
            ShellPlay.Windows.Show(caller: null, eWindowType.AlchemistCamp);
            Window.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        },
        ["bag"] = () =>
        {
            MainMenu.Instance.ShowMenu(eMainMenu.Quest, reload: false);
            MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        },
    };

    public static TheoryData<string> ListNames => [.. lists.Keys];

    [Theory, MemberData(nameof(ListNames))]
    public void A_list_that_is_opened_again_begins_at_its_top(string list)
    {
        DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => hero.allPosition = eUnitPosition.None);
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = 10;
        FillBag(Sword, C);
        lists[list]();
        play.Step(0.1f);
        ScrollPanel[] panels = [.. FindPanels()];
        Assert.NotEmpty(panels);
        foreach (ScrollPanel panel in panels)
            panel.JumpTo(panel.MaxOffset);
        ShellPlay.Windows.CloseAll();
        lists[list]();
        play.Step(0.1f);
        Assert.All(panels, panel => Assert.Equal(0f, panel.Offset));

        IEnumerable<ScrollPanel> FindPanels() =>
            (list == "bag" ? InventoryUI.Instance.Object : Window).GetComponentsInChildren<ScrollPanel>().Where(panel => panel.Object.IsActive && panel.CanScroll);
    }

    /// <summary>The rows lie below the visible part of their lists.</summary>
    [Theory]
    [InlineData(eWindowType.ItemConvert, PromotionStone, B)]
    [InlineData(eWindowType.ItemShop, PromotionStone, C)]
    public void The_material_for_which_a_window_was_opened_is_in_view(eWindowType window, eItemID id, eItemQuality quality)
    {
        ShellPlay.Windows.Show(play, window, GetItem(Essence, C));
        ShellPlay.Windows.CloseAll();
        ShellPlay.Windows.Show(play, window, GetItem(id, quality));
        play.Step(0.5f);
        ListRow row = Window.GetComponentsInChildren<ListRow>().Single(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID == id);
        AssertIsInView(row.Object, Window.GetComponentsInChildren<ScrollPanel>().Single());
    }

    [Fact]
    public void The_recipe_that_the_alchemist_remembers_is_in_view()
    {
        const int lastRecipe = 9;
        ShellPlay.Windows.Show(play, eWindowType.AlchemistCamp);
        Window.GetComponentsInChildren<RecipeList>().First().ChooseRow(lastRecipe);
        ShellPlay.Windows.CloseAll();
        ShellPlay.Windows.Show(play, eWindowType.AlchemistCamp);
        play.Step(0.5f);
        RecipeList recipes = Window.GetComponentsInChildren<RecipeList>().First();
        AssertIsInView(recipes.Object.GetComponentsInChildren<KitButton>().ElementAt(lastRecipe).Object, recipes.Object.GetComponentsInChildren<ScrollPanel>().Single());
    }

    static void AssertIsInView(SceneObject row, ScrollPanel list)
    {
        Assert.True(list.CanScroll);
        Rect visibleBox = list.Object.GetCanvasBounds();
        Assert.InRange(row.GetCanvasBounds().Y, visibleBox.Y - 1f, visibleBox.Bottom);
        Assert.InRange(row.GetCanvasBounds().Bottom, visibleBox.Y, visibleBox.Bottom + 1f);
    }

    /// <summary>The arrow leads to a new weapon of grade C, then to armour of this grade, and then to equipment of the lowest grade.</summary>
    [Theory]
    [InlineData(2, "ClothHat C", "Sword C+1", "Bow C")]
    [InlineData(1, "Sword C+1", "ClothHat C")]
    [InlineData(1, "Sword A", "RingMage B")]
    public void During_the_mission_to_reinforce_an_item_an_arrow_points_at_an_easy_one(int expectedItem, params string[] items)
    {
        foreach (eItemID material in (eItemID[])[Essence, Metal, Fabric, Powder])
            foreach (eItemQuality quality in (eItemQuality[])[C, B, A])
                Add(material, quality, 100);
        ItemInfo[] equipment = [.. items.Select(Parse)];
        MissionProgress.StartMission(eMissionID.ItemReinforce);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        play.Step(1.5f);
        ItemGrid grid = InventoryUI.Instance.Object.GetComponentsInChildren<ItemGrid>().Single();
        Assert.True(SelectArrow.Instance.IsSentTo(grid.Find(equipment[expectedItem])!.Object));

        static ItemInfo Parse(string item)
        {
            string[] parts = item.Split(' ', '+');
            return Add(Enum.Parse<eItemID>(parts[0]), Enum.Parse<eItemQuality>(parts[1]), level: parts.Length > 2 ? int.Parse(parts[2]) : 0);
        }
    }

    [Fact]
    public void During_the_mission_to_put_on_equipment_an_arrow_points_at_the_heroes_equipment()
    {
        Add(Sword, C);
        MissionProgress.StartMission(eMissionID.AutoEquipItem);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        Assert.True(SelectArrow.Instance.IsSentTo(Captions.FindButton(InventoryUI.Instance.Object, Captions.HeroEquipment).Object));
    }

    /// <summary>Each screen shows the currencies that are used there, and none of another screen.</summary>
    [Fact]
    public void The_bag_and_the_storage_have_their_own_currencies()
    {
        WorldMap.Instance.Init();
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        play.Step(0.1f);
        Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.DungeonTicket));
        StorageUI.Instance.Show(reload: false);
        play.Step(0.1f);
        Assert.Null(AssetUI.Instance.FindCounter(eAssetType.DungeonTicket));
        AssetUI.Instance.AddCounters(eAssetType.ResetTicket);
        play.Step(0.1f);
        MainMenu.Instance.ShowMenu(eMainMenu.Quest, reload: false);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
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
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        play.Step(0.1f);
        KitButton[] buttons = [.. InventoryUI.Instance.Object.GetComponentsInChildren<KitButton>()];
        KitButton runeSlotButton = buttons.Single(button => button.Icon is null && button.Caption is null);
        Assert.Equal((areSlotsOffered, areSlotsOffered),
            (buttons.Single(button => button.HasCaption("확장")).Object.IsActive, runeSlotButton.Object.IsActive));
    }
}
