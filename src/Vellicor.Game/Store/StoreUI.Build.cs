using System.Numerics;

namespace Vellicor.Game;

/// <summary>The widgets of the store: its tabs and the lists of offers.</summary>
public sealed partial class StoreUI
{
    const float Left = 10f, Width = 700f, TabsTop = 580f;
    const float ListTop = 646f, ListHeight = 522f;

    /// <summary>The height of the text above the offers for money.</summary>
    const float NoteHeight = 34f;

    // The method Build sets these fields when it creates the object.
    TabControl tabs = null!;
    ListPanel assetList = null!, moneyList = null!;
    Label balanceLabel = null!;

    [Menu(eMainMenu.Store)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(StoreUI));
        StoreUI screen = root.AddComponent<StoreUI>();
        // The captions are in the order of eStoreType.
        screen.tabs = Kit.Tabs(root, new Rect(Left, TabsTop, Width, 0f), "무료 상점", "골드 상점", "명예 상점", "보석 상점", "캐쉬 상점");
        screen.tabs.AddIcon((int)eStoreType.GoldShop, eAssetType.Gold);
        screen.tabs.AddIcon((int)eStoreType.HonorShop, eAssetType.HonorPoint);
        screen.tabs.AddIcon((int)eStoreType.JewelShop, eAssetType.Jewel);
        screen.tabs.Init(screen, 0);
        screen.tabs.MarkWhile((int)eStoreType.FreeShop, () => HasMark(eStoreType.FreeShop));
        screen.tabs.MarkWhile((int)eStoreType.CashShop, () => HasMark(eStoreType.CashShop));

        var listBox = new Rect(Left, ListTop, Width, ListHeight);
        screen.assetList = Kit.List(root, listBox, new Vector2(Width, ListRow.Pitch), hasBackground: false);
        screen.balanceLabel = Kit.Label(root, listBox with { Height = NoteHeight }, "", Theme.Hint, TextAlign.Centre);
        Rect cashListBox = listBox with { Y = ListTop + NoteHeight, Height = ListHeight - NoteHeight };
        screen.moneyList = Kit.List(root, cashListBox, new Vector2(Width, MoneyOfferRow.Pitch), hasBackground: false);
        return root;
    }

    /// <summary>Lists the offers of a tab, with the marked ones first.</summary>
    void ListOffers(eStoreType tab)
    {
        assetRows.Clear();
        moneyRows.Clear();
        bool isRealMoneyTab = tab == eStoreType.CashShop;
        ListPanel shownList = isRealMoneyTab ? moneyList : assetList;
        shownList.Clear();
        foreach (StoreInfo offer in Store.GetOffers(tab).Where(offer => offer.IsBelowPurchaseLimit()).OrderByDescending(ShouldMark))
        {
            if (isRealMoneyTab)
                moneyRows.Add(MoneyOfferRow.Build(shownList.Content, Width, this, offer));
            else
                assetRows.Add(AssetOfferRow.Build(shownList.Content, Width, this, offer));
        }
        shownList.Reposition();
        Refresh();
    }

    /// <summary>Updates all rows. Offers that the player can't buy again disappear from the list.</summary>
    void Refresh()
    {
        int previousRowCount = CountVisibleRows();
        foreach (AssetOfferRow row in assetRows)
            row.RefreshOrHide();
        foreach (MoneyOfferRow row in moneyRows)
            row.RefreshOrHide();

        if (CountVisibleRows() != previousRowCount)
        {
            ListPanel shownList = currentTab == eStoreType.CashShop ? moneyList : assetList;
            shownList.Reposition();
        }
        balanceLabel.Text = IAPManager.Instance.Service.BalanceText;
    }

    int CountVisibleRows() => assetRows.Count(row => row.Object.ActiveSelf) + moneyRows.Count(row => row.Object.ActiveSelf);
}
