using System.Numerics;

namespace Vellicor.Game;

/// <summary>Items that are never offered for dismantling: on the left what is, on the right what isn't.</summary>
public sealed class ExcludeItemSetting : Component, iShow, iTabControl
{
    const int KindTabs = 0, GradeTabs = 1;

    static readonly string[] kinds = ["무기", "방어구", "장신구@전체", "재료"];

    readonly List<ExcludeItemSettingItem> includeItemList = [], subItemList = [];
    readonly TabControl[] tabs = new TabControl[2];    // bound by Build
    readonly ListPanel[] lists = new ListPanel[2];
    int kind;
    eItemQuality quality;

    static List<ExcludeItemInfo> excludeItemList => DataManager.Instance.excludeItemList;

    [Window(eMessageBoxType.ExcludeItemSetting)]
    public static SceneObject Build() => Kit.Window<ExcludeItemSetting>("판매 제외 아이템 설정", (window, body) =>
    {
        const float gap = 12f, height = 620f;
        window.tabs[KindTabs] = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), kinds);
        window.tabs[GradeTabs] = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), Util.QualityNames);
        for (int i = 0; i < window.tabs.Length; i++)
            window.tabs[i].Init(window, i);
        Rect names = body.TakeHeight(28f), box = body.TakeHeight(height);
        float width = (box.Width - gap) / 2f;
        for (int i = 0; i < 2; i++)
        {
            float x = box.X + i * (width + gap);
            Kit.TranslatedLabel(body.Object, new Rect(x, names.Y, width, names.Height), i == 0 ? "판매 아이템" : "제외 아이템", Theme.ValueName, TextAlign.Centre);
            window.lists[i] = Kit.List(body.Object, new Rect(x, box.Y, width, height), new Vector2(width, ExcludeItemSettingItem.Pitch));
        }
    }, WindowSize.Tall);

    public void Show()
    {
        (kind, quality) = (0, eItemQuality.C);
        foreach (TabControl tab in tabs)
            tab.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
        UpdateItemList(resetView: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        if (tabControlIndex == KindTabs)
            kind = tabIndex;
        else
            quality = (eItemQuality)tabIndex;
        UpdateItemList(resetView: true);
    }

    void AddExcludeItem(ItemInfo item)
    {
        excludeItemList.Add(new ExcludeItemInfo { itemID = item.itemID, itemQuality = item.itemQuality });
        OnChanged();
    }

    void SubExcludeItem(ItemInfo item)
    {
        excludeItemList.RemoveAt(excludeItemList.FindIndex(excluded => excluded.itemID == item.itemID && excluded.itemQuality == item.itemQuality));
        OnChanged();
    }

    /// <summary>It counts at once, and is kept at once: the game may be closed with this window open.</summary>
    void OnChanged()
    {
        DataManager.Instance.SaveExcludeItemList();
        UpdateItemList(resetView: false);
    }

    void UpdateItemList(bool resetView)
    {
        UpdateLabel();
        List<ItemInfo> items = ItemsOf(kind).FindAll(item => item.itemQuality == quality);
        Fill(lists[0], includeItemList, items.FindAll(item => !IsExcluded(item)), "plus", AddExcludeItem);
        Fill(lists[1], subItemList, items.FindAll(IsExcluded), "minus", SubExcludeItem);
        if (!resetView)
            return;
        foreach (ListPanel list in lists)
            list.Scroll.ResetView();
    }

    static void Fill(ListPanel list, List<ExcludeItemSettingItem> rows, List<ItemInfo> items, string icon, Action<ItemInfo> clicked)
    {
        while (rows.Count < items.Count)
            rows.Add(ExcludeItemSettingItem.Build(list.Content, list.Grid.CellPitch.X, icon, clicked));
        for (int i = 0; i < rows.Count; i++)
            rows[i].Init(items.ElementAtOrDefault(i));
        list.Reposition();
    }

    /// <summary>Each tab says how many of its items are excluded.</summary>
    void UpdateLabel()
    {
        for (int i = 0; i < kinds.Length; i++)
            tabs[KindTabs].SetLabel(i, Counted(kinds[i], ItemsOf(i)));
        for (int i = 0; i < Util.QualityNames.Length; i++)
            tabs[GradeTabs].SetLabel(i, Counted(Util.QualityNames[i], ItemsOf(kind).FindAll(item => (int)item.itemQuality == i)));
    }

    static string Counted(string name, List<ItemInfo> items)
    {
        int excluded = items.Count(IsExcluded);
        return excluded > 0 ? Phrase.WithNote(Locale.Text(name), excluded) : Locale.Text(name);
    }

    static bool IsExcluded(ItemInfo item) => Util.IsExcludeItem(item.itemID, item.itemQuality);

    static List<ItemInfo> ItemsOf(int kind) => ItemData.Instance.GetSellExcludeAllItem(
        kind > (int)eEquipmentCategoryType.Accessory ? eItemType.Material : eItemType.Equipment, (eEquipmentCategoryType)kind);
}
