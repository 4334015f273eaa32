using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The window in which the player excludes items from dismantling. The left list shows items that may be dismantled, the right one those that never are. Tabs
/// choose the kind and the quality.
/// </summary>
public sealed class ExcludeItemSetting : Component, iShow, iTabControl
{
    /// <summary>The numbers by which <see cref="OnChangedTab"/> distinguishes the two rows of tabs.</summary>
    const int KindTabs = 0, QualityTabs = 1;

    const int DismantledList = 0, ExcludedList = 1;

    /// <summary>The captions of the tabs for kinds. The first three are in the order of <see cref="eEquipmentCategoryType"/>.</summary>
    static readonly string[] kindNames = ["무기", "방어구", "장신구@전체", "재료"];

    const int MaterialKind = 3;

    /// <summary>The rows of the left list, whose items may be dismantled.</summary>
    readonly List<ExcludeItemSettingRow> dismantledRows = [];

    /// <summary>The rows of the right list, whose items are never dismantled.</summary>
    readonly List<ExcludeItemSettingRow> excludedRows = [];

    readonly TabControl[] tabs = new TabControl[2];    // assigned by Build
    readonly ListPanel[] lists = new ListPanel[2];

    /// <summary>The index of the kind whose items are shown.</summary>
    int shownKind;

    eItemQuality shownQuality;

    [Window(eWindowType.ExcludeItemSetting)]
    public static SceneObject Build() => Kit.Window<ExcludeItemSetting>("분해 제외 아이템 설정", (window, body) =>
    {
        window.tabs[KindTabs] = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), kindNames);
        window.tabs[QualityTabs] = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), Util.QualityNames);
        window.tabs[KindTabs].Init(window, KindTabs);
        window.tabs[QualityTabs].Init(window, QualityTabs);
        window.BuildLists(body);
    }, WindowSize.Tall);

    /// <summary>Builds the two lists side by side, with a heading above each.</summary>
    void BuildLists(Body body)
    {
        const float gap = 12f;
        Rect headingBox = body.ReserveBox(28f);
        Rect listBox = body.ReserveBox(620f);
        float width = (listBox.Width - gap) / 2f;
        for (int i = 0; i < lists.Length; i++)
        {
            float x = listBox.X + i * (width + gap);
            string heading = i == DismantledList ? "분해 아이템" : "제외 아이템";
            Kit.TranslatedLabel(body.Object, headingBox with { X = x, Width = width }, heading, Theme.ValueName, TextAlign.Centre);
            lists[i] = Kit.List(body.Object, listBox with { X = x, Width = width }, new Vector2(width, ExcludeItemSettingRow.Pitch));
        }
    }

    public void Show()
    {
        shownKind = 0;
        shownQuality = eItemQuality.C;
        foreach (TabControl tab in tabs)
            tab.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
        UpdateItemList(resetView: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        if (tabControlIndex == KindTabs)
            shownKind = tabIndex;
        else
            shownQuality = (eItemQuality)tabIndex;
        UpdateItemList(resetView: true);
    }

    void AddToExcludedItems(ItemInfo item)
    {
        DataManager.Instance.excludeItemList.Add(new ExcludeItemInfo { itemID = item.itemID, itemQuality = item.itemQuality });
        SaveAndUpdateLists();
    }

    void RemoveFromExcludedItems(ItemInfo item)
    {
        List<ExcludeItemInfo> excludedItems = DataManager.Instance.excludeItemList;
        int index = excludedItems.FindIndex(excluded => excluded.itemID == item.itemID && excluded.itemQuality == item.itemQuality);
        excludedItems.RemoveAt(index);
        SaveAndUpdateLists();
    }

    /// <summary>Saves each change at once, because the player may quit the game while this window is open.</summary>
    void SaveAndUpdateLists()
    {
        DataManager.Instance.SaveExcludeItemList();
        UpdateItemList(resetView: false);
    }

    void UpdateItemList(bool resetView)
    {
        UpdateTabCaptions();
        List<ItemInfo> items = GetItemsOfKind(shownKind).FindAll(item => item.itemQuality == shownQuality);
        List<ItemInfo> excludedItems = items.FindAll(IsExcluded);
        List<ItemInfo> itemsToDismantle = items.FindAll(item => !IsExcluded(item));
        ShowItems(lists[DismantledList], rows: dismantledRows, itemsToDismantle, buttonIcon: "plus", onClicked: AddToExcludedItems);
        ShowItems(lists[ExcludedList], rows: excludedRows, excludedItems, buttonIcon: "minus", onClicked: RemoveFromExcludedItems);
        if (!resetView)
            return;

        foreach (ListPanel list in lists)
            list.Scroll.ResetView();
    }

    /// <summary>Shows items in the rows of a list, and builds more rows if there are too few.</summary>
    static void ShowItems(ListPanel list, List<ExcludeItemSettingRow> rows, List<ItemInfo> items, string buttonIcon, Action<ItemInfo> onClicked)
    {
        while (rows.Count < items.Count)
            rows.Add(ExcludeItemSettingRow.Build(list.Content, list.Grid.CellPitch.X, buttonIcon, onClicked));
        for (int i = 0; i < rows.Count; i++)
            rows[i].Init(items.ElementAtOrDefault(i));
        list.Reposition();
    }

    /// <summary>Writes on each tab how many of its items are excluded.</summary>
    void UpdateTabCaptions()
    {
        for (int kind = 0; kind < kindNames.Length; kind++)
            tabs[KindTabs].SetCaption(kind, GetTabCaption(kindNames[kind], GetItemsOfKind(kind)));

        string[] qualityNames = Util.QualityNames;
        for (int i = 0; i < qualityNames.Length; i++)
        {
            List<ItemInfo> itemsOfQuality = GetItemsOfKind(shownKind).FindAll(item => (int)item.itemQuality == i);
            tabs[QualityTabs].SetCaption(i, GetTabCaption(qualityNames[i], itemsOfQuality));
        }
    }

    static string GetTabCaption(string name, List<ItemInfo> items)
    {
        int excludedCount = items.Count(IsExcluded);
        return excludedCount > 0 ? Phrase.WithNote(Locale.Text(name), excludedCount) : Locale.Text(name);
    }

    static bool IsExcluded(ItemInfo item) => Util.IsExcludeItem(item.itemID, item.itemQuality);

    /// <summary>All items that the tab for a kind of item, such as weapons, can list, in all qualities.</summary>
    /// <param name="kind">The index of the tab.</param>
    static List<ItemInfo> GetItemsOfKind(int kind)
    {
        bool areMaterials = kind == MaterialKind;
        eItemType type = areMaterials ? eItemType.Material : eItemType.Equipment;
        var equipmentCategory = (eEquipmentCategoryType)kind;
        return ItemData.Instance.GetItemsExcludableFromSale(type, equipmentCategory);
    }
}
