/*
 * Checks where item lists stand when a window opens. A list that was scrolled to its end has to
 * start at the top again, while a window opened for a certain material, or with a remembered
 * recipe, has to show that row. Each test therefore opens a window, closes it and opens it again,
 * then waits before it reads positions. The first test compares scroll offsets, the other two end
 * in AssertIsInView.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>What the player sees first in a long list of items.</summary>
public sealed class ItemListTests : ItemWindowPlay
{
    /// <summary>Opens each list, and returns the window or screen in which it is.</summary>
    static readonly Dictionary<string, Func<SceneObject>> lists = new()
    {
        ["all equipment"] = () => OpenWindow(eWindowType.AllEquipment),
        ["all levels of an item"] = () => OpenWindow(eWindowType.ItemUpgradeInfo, GetItem(Sword, C)),
        ["items to dismantle"] = () => OpenWindow(eWindowType.BagDismantling),
        ["attempts of a test"] = () => OpenWindow(eWindowType.ItemReinforceTest, 50),
        ["potions for sale"] = () =>
        {
            OpenWindow(eWindowType.AlchemistCamp);
            Touch(Window.Find<Button>("포션 구입"));
            return Window;
        },
        ["bag"] = () =>
        {
            OpenTab(eMainMenu.Quest);
            OpenTab(eMainMenu.Inventory);
            return InventoryUI.Instance.Object;
        },
    };

    /// <summary>
    /// Passes on only the names, with which the test looks up the opener. A new entry in the
    /// dictionary thus becomes a test case by itself.
    /// </summary>
    public static TheoryData<string> ListNames => [.. lists.Keys];

    [Theory, MemberData(nameof(ListNames))]
    public void A_list_that_is_opened_again_begins_at_its_top(string list)
    {
        FillLongBagWithUselessSwords();
        // Keeps the panels themselves, because the assertion at the end reads their offsets after
        // the second opening.
        ScrollPanel[] scrolledLists = ScrollToEnd(lists[list]());

        CloseWindows();
        lists[list]();
        Wait(seconds: 0.1f);

        Assert.All(scrolledLists, scrolledList => Assert.Equal(0f, scrolledList.Offset));
    }

    /// <summary>The stones lie below the part of the list that is visible at first.</summary>
    [Theory]
    //          window                    stones
    [InlineData(eWindowType.ItemConvert, B)]
    [InlineData(eWindowType.ItemShop,    C)]
    public void The_material_for_which_a_window_is_opened_is_in_view(eWindowType window, eItemQuality quality)
    {
        // The window is used for another item first, so the second opening must move a list that
        // has already been shown.
        OpenWindow(window, GetItem(Essence, C));
        CloseWindows();

        OpenWindow(window, GetItem(PromotionStone, quality));
        Wait(seconds: 0.5f);

        // Identifies a row by its first slot. Single fails if no row or more than one sells or
        // converts the stone.
        ListRow stoneRow = Window.GetComponentsInChildren<ListRow>()
            .Single(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem()!.itemID == PromotionStone);
        AssertIsInView(stoneRow.Object);
    }

    [Fact]
    public void The_recipe_that_the_alchemist_remembers_is_in_view()
    {
        OpenWindow(eWindowType.AlchemistCamp);
        Wait(seconds: 0.5f);
        KitButton[] recipes = FindRecipes();
        Touch(recipes[^1]);

        CloseWindows();
        OpenWindow(eWindowType.AlchemistCamp);
        Wait(seconds: 0.5f);

        // Searches again instead of reusing the button from before the window was closed.
        KitButton lastRecipe = FindRecipes()[^1];
        Assert.True(lastRecipe.IsChosen);
        AssertIsInView(lastRecipe.Object);

        static KitButton[] FindRecipes() =>
            [.. Window.GetComponentsInChildren<RecipeList>().First().Object.GetComponentsInChildren<KitButton>().Where(row => row.Object.Parent!.Name == "rows")];
    }

    /// <summary>Makes the bag longer than the screen.</summary>
    static void FillLongBagWithUselessSwords()
    {
        DismissParty();
        DataManager.Instance.userData.userSaveData.expandedInventoryRow = 10;
        FillBag(Sword, C);
    }

    /// <summary>Scrolls all lists of a screen to their ends, and returns these lists.</summary>
    static ScrollPanel[] ScrollToEnd(SceneObject screen)
    {
        Wait(seconds: 0.1f);
        ScrollPanel[] lists = [.. screen.GetComponentsInChildren<ScrollPanel>().Where(list => list.Object.IsActive && list.CanScroll)];
        // Without this, a screen with nothing to scroll would pass, as Assert.All accepts an empty
        // array.
        Assert.NotEmpty(lists);
        foreach (ScrollPanel list in lists)
            list.JumpTo(list.MaxOffset);
        return lists;
    }

    /// <summary>Asserts that a row is completely visible in its list, which is longer than its view.</summary>
    static void AssertIsInView(SceneObject row)
    {
        ScrollPanel list = row.GetComponentInParents<ScrollPanel>()!;
        // In a list that fits its view, the row would be visible without any scrolling and the
        // test would prove nothing.
        Assert.True(list.CanScroll);
        Rect view = list.Object.GetCanvasBounds();
        // Both edges are checked, with a tolerance of 1. In a view from 100 to 500, a row from 480
        // to 540 passes here but fails the next check.
        Assert.InRange(row.GetCanvasBounds().Y, view.Y - 1f, view.Bottom);
        Assert.InRange(row.GetCanvasBounds().Bottom, view.Y, view.Bottom + 1f);
    }
}
