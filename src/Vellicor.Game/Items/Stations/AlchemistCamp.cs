using System.Numerics;

namespace Vellicor.Game;

/// <summary>The alchemist brews potions out of wood and flowers, and sells them. All of it lies in the kingdom's storage.</summary>
public sealed class AlchemistCamp : Component, iShow, iTabControl
{
    const int MaxAtOnce = 20;

    readonly List<AlchemistCampPotionItem> offers = [];
    TabControl tabs = null!;    // bound by Build
    CraftingPage page = null!;
    ListPanel shop = null!;

    [Window(eMessageBoxType.AlchemistCamp)]
    public static SceneObject Build() => Kit.Window<AlchemistCamp>("연금술사 캠프", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "포션 제작", "포션 구입");
        window.tabs.Init(window, 0);
        Rect box = body.TakeHeight(CraftingPage.Height);
        window.page = CraftingPage.Build(body.Object, box, MaxAtOnce, OnMade);
        window.shop = Kit.List(body.Object, box, new Vector2(box.Width, ListRow.Pitch));
        foreach (ItemInfo potion in ItemInfo.AlchemyProducts)
            window.offers.Add(AlchemistCampPotionItem.Build(window.shop.Content, window.shop.RowWidth, potion));
        window.shop.Reposition();
    }, WindowSize.Tall);

    public void Show()
    {
        page.Show([.. ItemInfo.AlchemyProducts.Select(GetRecipe)], page.ChosenIndex);    // most want the same potion again
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        page.Object.SetActive(tabIndex == 0);
        shop.Object.SetActive(tabIndex == 1);
        shop.Scroll.ResetView();
    }

    /// <summary>Whether the kingdom's storage has the materials for at least one kind of potion.</summary>
    public static bool HasMaterialsForAnyPotion() => ItemInfo.AlchemyProducts.Any(potion => GetRecipe(potion).GetCanProductCount() > 0);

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
