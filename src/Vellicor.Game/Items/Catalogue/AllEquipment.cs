namespace Vellicor.Game;

/// <summary>The catalogue of all equipment in the game, with tabs for kinds and qualities. A touch on an item shows its stats at every level.</summary>
public sealed class AllEquipment : Component, iShow, iTabControl
{
    /// <summary>The numbers by which <see cref="OnChangedTab"/> distinguishes the two rows of tabs.</summary>
    const int KindTabsIndex = 0, QualityTabsIndex = 1;

    const float ListHeight = 680f, RowHeight = 96f, RowGap = 8f;

    /// <summary>Which items each of the tabs for kinds shows: everything, weapons, armour, accessories.</summary>
    static readonly Func<ItemInfo, bool>[] kindFilters = [_ => true, item => item.IsWeapon(), item => item.IsArmor(), item => item.IsAccessory()];

    TabControl kindTabs = null!, qualityTabs = null!;    // assigned by Build
    LongList list = null!;
    List<ItemInfo> items = [];

    [Window(eWindowType.AllEquipment)]
    public static SceneObject Build() => Kit.Window<AllEquipment>("장비 아이템 도감", (window, body) => window.Build(body), WindowSize.Tall);

    void Build(Body body)
    {
        const string all = "전체@장비", weapons = "무기", armour = "방어구", allAccessories = "장신구@전체";
        kindTabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), all, weapons, armour, allAccessories);
        qualityTabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), Util.QualityNames);
        list = Kit.LongList(body.Object, body.ReserveBox(ListHeight), RowHeight + RowGap, BuildReusableRow);
        kindTabs.Init(this, KindTabsIndex);
        qualityTabs.Init(this, QualityTabsIndex);
        kindTabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
        qualityTabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
    }

    /// <summary>Shows the items of the active tabs. These are still the tabs that were active when the window was last closed.</summary>
    public void Show() => ShowItems(kindTabs.GetActiveIndex(), qualityTabs.GetActiveIndex());

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        if (tabIndex < 0)
            return;

        if (tabControlIndex == KindTabsIndex)
            ShowItems(tabIndex, qualityTabs.GetActiveIndex());
        else
            ShowItems(kindTabs.GetActiveIndex(), tabIndex);
    }

    void ShowItems(int kind, int quality)
    {
        items = [.. ItemData.Instance.GetEquipmentItems((eItemQuality)quality).Where(kindFilters[kind])];
        list.Show(items.Count);
        list.Scroll.ResetView();
    }

    /// <summary>
    /// Builds one of the few rows that the list reuses. When a row leaves the view because the player scrolls, it returns at the other end and shows another
    /// item.
    /// </summary>
    /// <returns>An action that shows the item with a certain index in the row.</returns>
    Action<int> BuildReusableRow(SceneObject parent)
    {
        ItemInfo? shownItem = null;
        ListRow row = Kit.ClickableRow(parent, WindowSize.RowWidth, RowHeight, onClicked: () => OnClick_Item(shownItem!));
        ItemCell cell = row.AddCell();
        Label name = row.AddTitle();
        row.AddArrow();
        Action<int> showItemWithIndex = index =>
        {
            shownItem = items[index].CopyAsSinglePiece();    // a copy, because the list contains the original definitions of all items
            cell.Show(shownItem.GetCellContent());
            name.Text = shownItem.GetItemNameBBCode(needShort: false);
        };
        return showItemWithIndex;
    }

    static void OnClick_Item(ItemInfo item)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller: null, eWindowType.ItemUpgradeInfo, item);
    }
}
