using System.Numerics;

namespace Vellicor.Game;

/// <summary>The alchemist's window. One tab brews potions out of wood and flowers from the kingdom's storage, the other sells potions.</summary>
public sealed class AlchemistCamp : Component, iShow, iTabControl
{
    const int BrewingTab = 0, ShopTab = 1;

    /// <summary>The largest number of potions that one touch can brew.</summary>
    const int MaxPotionsAtOnce = 20;

    readonly List<AlchemistPotionRow> offers = [];
    TabControl tabs = null!;    // assigned by Build
    CraftingPage brewingPage = null!;
    ListPanel potionShop = null!;

    [Window(eWindowType.AlchemistCamp)]
    public static SceneObject Build() => Kit.Window<AlchemistCamp>("연금술사 캠프", (window, body) => window.Build(body), WindowSize.Tall);

    void Build(Body body)
    {
        tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "포션 제작", "포션 구입");
        Rect box = body.ReserveBox(CraftingPage.Height);
        brewingPage = CraftingPage.Build(body.Object, box, MaxPotionsAtOnce, OnMade);
        potionShop = Kit.List(body.Object, box, new Vector2(box.Width, ListRow.Pitch));
        foreach (ItemInfo potion in ItemInfo.AlchemyProducts)
            offers.Add(AlchemistPotionRow.Build(potionShop.Content, potionShop.RowWidth, potion));
        potionShop.Reposition();
        tabs.Init(this, 0);
    }

    /// <summary>Opens the tab for brewing. The potion that was chosen last time is still chosen, because most players want the same one again.</summary>
    public void Show()
    {
        brewingPage.Show([.. ItemInfo.AlchemyProducts.Select(GetRecipe)], brewingPage.ChosenIndex);
        tabs.SetActiveTab(BrewingTab, setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        brewingPage.Object.SetActive(tabIndex == BrewingTab);
        potionShop.Object.SetActive(tabIndex == ShopTab);
        potionShop.Scroll.ResetView();
    }

    /// <summary>Whether the player has the materials, the jewels and the room for at least one kind of potion.</summary>
    public static bool CanMakeAnyPotion() => ItemInfo.AlchemyProducts.Any(potion => GetRecipe(potion).CanMake(1));

    static void OnMade(int count)
    {
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.CreatePotion, count);
        Toast.Show("포션을 제작했습니다.");
    }

    static StationRecipe GetRecipe(ItemInfo potion)
    {
        ItemData items = ItemData.Instance;
        return new StationRecipe(potion, potion.GetItemName(needShort: false), potion.productTooltip, potion.GetAlchemyNeedJewelAmount(),
            (items.GetItem(potion.GetAlchemyMaterial1())!, potion.GetAlchemyMaterialNeedAmount1()),
            (items.GetItem(potion.GetAlchemyMaterial2())!, potion.GetAlchemyMaterialNeedAmount2()));
    }
}
