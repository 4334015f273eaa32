namespace Vellicor.Game;

public sealed partial class StoreUI
{
    const float Left = 10f, Width = 700f, Tabs = 580f, Top = 646f, Bottom = 1168f, NoteHeight = 34f;

    TabControl tabs = null!;    // bound by Build
    ListPanel list = null!, cashList = null!;
    Label note = null!;

    [Menu(eMainManu.Store)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(StoreUI));
        StoreUI screen = root.AddComponent<StoreUI>();
        // In the order of eStoreType.
        screen.tabs = Kit.Tabs(root, new Rect(Left, Tabs, Width, 0f), "무료 상점", "골드 상점", "명예 상점", "보석 상점", "캐쉬 상점");
        screen.tabs.SetIcon((int)eStoreType.GoldShop, eAssetType.Gold);
        screen.tabs.SetIcon((int)eStoreType.HonorShop, eAssetType.HonorPoint);
        screen.tabs.SetIcon((int)eStoreType.JewelShop, eAssetType.Jewel);
        screen.tabs.Init(screen, 0);
        foreach (eStoreType tab in (ReadOnlySpan<eStoreType>)[eStoreType.FreeShop, eStoreType.CashShop])
            screen.tabs.MarkWhile((int)tab, () => HasMark(tab));
        screen.list = Kit.List(root, new Rect(Left, Top, Width, Bottom - Top), new(Width, ListRow.Pitch), hasWell: false);
        screen.note = Kit.Label(root, new Rect(Left, Top, Width, NoteHeight), "", Theme.Hint, TextAlign.Centre);
        screen.cashList = Kit.List(root, new Rect(Left, Top + NoteHeight, Width, Bottom - Top - NoteHeight), new(Width, StoreCashItem.Pitch), hasWell: false);
        return root;
    }

    void Fill(eStoreType tab)
    {
        storeItem.Clear();
        storeCashItem.Clear();
        ListPanel shown = tab == eStoreType.CashShop ? cashList : list;
        shown.Clear();
        foreach (StoreInfo offer in Store.GetItemList(tab).Where(offer => offer.CanPurchase()).OrderByDescending(ShouldMark))
            if (tab == eStoreType.CashShop)
                storeCashItem.Add(StoreCashItem.Build(shown.Content, Width, this, offer));
            else
                storeItem.Add(StoreItem.Build(shown.Content, Width, this, offer));
        shown.Reposition();
        Refresh();
    }

    /// <summary>Shows what has changed. What can't be bought any more leaves the list.</summary>
    void Refresh()
    {
        bool isShorter = false;
        foreach (StoreItem row in storeItem)
            isShorter |= row.Refresh();
        foreach (StoreCashItem row in storeCashItem)
            isShorter |= row.Refresh();
        if (isShorter)
            (storeCashItem.Count > 0 ? cashList : list).Reposition();
        note.Text = IAPManager.Instance.Service.InfoText;
    }
}
