namespace Vellicor.Game;

/// <summary>The catalogue of all equipment in the game, with tabs for kinds and grades. A touch on an item shows its stats at every level.</summary>
public sealed class AllEquipment : Component, iShow, iTabControl
{
    /// <summary>The first argument with which each of the two rows of tabs calls <see cref="OnChangedTab"/>.</summary>
    const int KindTabs = 0, GradeTabs = 1;

    const float ListHeight = 680f, RowHeight = 96f, RowGap = 8f;

    /// <summary>Which items each of the tabs for kinds shows: everything, weapons, armour, accessories.</summary>
    static readonly Func<ItemInfo, bool>[] kindFilters = [_ => true, item => item.IsWeapon(), item => item.IsArmor(), item => item.IsAccessory()];

    TabControl kinds = null!, grades = null!;    // assigned by Build
    LongList list = null!;
    List<ItemInfo> items = [];

    [Window(eMessageBoxType.AllEquipment)]
    public static SceneObject Build() => Kit.Window<AllEquipment>("장비 아이템 도감", (window, body) => window.Build(body), WindowSize.Tall);

    void Build(Body body)
    {
        kinds = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "전체", "무기", "방어구", "장신구@전체");
        grades = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), Util.QualityNames);
        list = Kit.LongList(body.Object, body.ReserveBox(ListHeight), RowHeight + RowGap, BuildRow);
        kinds.Init(this, KindTabs);
        grades.Init(this, GradeTabs);
        kinds.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
        grades.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
    }

    /// <summary>Shows the items of the active tabs. These are still the tabs that were active when the window was last closed.</summary>
    public void Show() => ShowItem(kinds.GetActivedIndex(), grades.GetActivedIndex());

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        if (tabIndex < 0)
            return;

        if (tabControlIndex == KindTabs)
            ShowItem(tabIndex, grades.GetActivedIndex());
        else
            ShowItem(kinds.GetActivedIndex(), tabIndex);
    }

    void ShowItem(int kind, int grade)
    {
        items = [.. ItemData.Instance.GetEquipmentItem((eItemQuality)grade).Where(kindFilters[kind])];
        list.Show(items.Count);
        list.Scroll.ResetView();
    }

    /// <summary>Builds a row of the list.</summary>
    /// <returns>An action that shows the item with a certain index in the row.</returns>
    Action<int> BuildRow(SceneObject parent)
    {
        ItemInfo? item = null;
        ListRow row = Kit.ClickableRow(parent, WindowSize.RowWidth, RowHeight, clicked: () => OnClick_Item(item!));
        ItemCell cell = row.AddCell();
        Label name = row.AddTitle();
        row.AddArrow();
        return ShowItemInRow;

        void ShowItemInRow(int index)
        {
            item = items[index].CopyAsSinglePiece();    // a copy, because the list contains the original definitions of all items
            cell.Show(item.GetCellContent());
            name.Text = item.GetItemNameBBCode(needShort: false);
        }
    }

    static void OnClick_Item(ItemInfo item)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemUpgradeInfo, item);
    }
}
