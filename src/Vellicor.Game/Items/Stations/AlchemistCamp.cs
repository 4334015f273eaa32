using System.Numerics;

namespace Vellicor.Game;

/// <summary>The alchemist's window. One tab brews potions out of wood and flowers from the kingdom's storage, the other sells potions.</summary>
public sealed class AlchemistCamp : Component, iShow, iTabControl
{
    const int BrewingTab = 0, ShopTab = 1;

    const int MaxPotionsAtOnce = 20;

    TabControl tabs = null!;    // assigned by Build
    CraftingPanel brewingPanel = null!;
    ListPanel potionList = null!;

    /// <summary>Whether the window has been opened since the game was started.</summary>
    bool wasOpened;

    [Window(eWindowType.AlchemistCamp)]
    public static SceneObject Build() => Kit.Window<AlchemistCamp>("연금술사 캠프", (window, body) => window.Build(body), WindowSize.Tall);

    void Build(Body body)
    {
        tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "포션 제작", "포션 구입");
        Rect box = body.ReserveBox(CraftingPanel.Height);
        brewingPanel = CraftingPanel.Build(body.Object, box, MaxPotionsAtOnce, OnPotionsMade);
        potionList = Kit.List(body.Object, box, new Vector2(box.Width, ListRow.Pitch));
        foreach (ItemInfo potion in ItemInfo.AlchemyProducts)
            AlchemistPotionRow.Build(potionList.Content, potionList.RowWidth, potion);
        potionList.Reposition();
        tabs.Init(this, 0);
    }

    /// <summary>Opens the tab for brewing.</summary>
    public void Show()
    {
        StationRecipe[] recipes = [.. ItemInfo.AlchemyProducts.Select(GetRecipe)];
        brewingPanel.Show(recipes, FindRecipeToChoose(recipes));
        wasOpened = true;
        tabs.OpenTab(BrewingTab);
    }

    /// <summary>
    /// Finds the recipe that is chosen when the window opens. This is the one of the last time, because most players want the same potion again. If the full
    /// storage has no room for it, or if there was no last time, it is the first potion that can be made.
    /// </summary>
    int FindRecipeToChoose(StationRecipe[] recipes)
    {
        int lastRecipe = brewingPanel.ChosenIndex;
        if (wasOpened && recipes[lastRecipe].HasRoom(1))
            return lastRecipe;
        int firstPossibleRecipe = Array.FindIndex(recipes, recipe => recipe.CanMake(1));
        return firstPossibleRecipe >= 0 ? firstPossibleRecipe : lastRecipe;
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        brewingPanel.Object.SetActive(tabIndex == BrewingTab);
        potionList.Object.SetActive(tabIndex == ShopTab);
        potionList.Scroll.ResetView();
    }

    /// <summary>Whether the player has the materials, the jewels and the room for at least one kind of potion.</summary>
    public static bool CanMakeAnyPotion() => ItemInfo.AlchemyProducts.Any(potion => GetRecipe(potion).CanMake(1));

    static void OnPotionsMade(int count)
    {
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.CreatePotion, count);
        Toast.Show("포션을 제작했습니다.");
    }

    static StationRecipe GetRecipe(ItemInfo potion)
    {
        ItemData items = ItemData.Instance;
        return new StationRecipe(potion, potion.GetItemName(needShort: false), potion.tooltip, potion.GetAlchemyNeedJewelAmount(),
            (items.GetItem(potion.GetAlchemyMaterial1())!, potion.GetAlchemyMaterialNeedAmount1()),
            (items.GetItem(potion.GetAlchemyMaterial2())!, potion.GetAlchemyMaterialNeedAmount2()));
    }
}
