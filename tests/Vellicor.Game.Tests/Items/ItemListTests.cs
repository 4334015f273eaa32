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
            OpenWindow(eWindowType.AlchemistCamp);
            Window.GetComponentsInChildren<TabControl>().First().OpenTab(1);
        },
        ["bag"] = () =>
        {
            OpenTab(eMainMenu.Quest);
            OpenTab(eMainMenu.Inventory);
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
        CloseWindows();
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
        CloseWindows();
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
        CloseWindows();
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
}
