namespace Vellicor.Game;

/// <summary>All equipment that exists, by kind and grade. A touch tells how a piece grows.</summary>
public sealed class AllEquipment : Component, iShow, iTabControl
{
    const int Kinds = 0, Grades = 1;
    const float RowHeight = 96f, CellSize = 72f;

    static readonly Func<ItemInfo, bool>[] filters = [_ => true, item => item.IsWeapon(), item => item.IsArmor(), item => item.IsAccessory()];

    TabControl kinds = null!, grades = null!;    // bound by Build
    LongList list = null!;
    List<ItemInfo> items = [];

    [Window(eMessageBoxType.AllEquipment)]
    public static SceneObject Build() => Kit.Window<AllEquipment>("장비 아이템 도감", (window, body) =>
    {
        window.kinds = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "전체", "무기", "방어구", "장신구@전체");
        window.grades = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), Util.QualityNames);
        window.list = Kit.LongList(body.Object, body.TakeHeight(680f), RowHeight + 8f, window.BuildRow);
        window.kinds.Init(window, Kinds);
        window.grades.Init(window, Grades);
        window.kinds.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
        window.grades.SetActiveTab(0, setActive: true, fireChangedTabEvent: false);
    }, WindowSize.Tall);

    /// <summary>With the tabs of the last time.</summary>
    public void Show() => ShowItem(kinds.GetActivedIndex(), grades.GetActivedIndex());

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        if (tabIndex >= 0)
            ShowItem(tabControlIndex == Kinds ? tabIndex : kinds.GetActivedIndex(), tabControlIndex == Grades ? tabIndex : grades.GetActivedIndex());
    }

    void ShowItem(int kind, int grade)
    {
        items = [.. ItemData.Instance.GetEquipmentItem((eItemQuality)grade).Where(filters[kind])];
        list.Show(items.Count);
        list.Scroll.ResetView();
    }

    Action<int> BuildRow(SceneObject place)
    {
        ItemInfo? item = null;
        ListRow row = Kit.ClickableRow(place, WindowSize.RowWidth, RowHeight, clicked: () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemUpgradeInfo, item!);
        });
        ItemCell cell = row.AddCell();
        Label name = row.AddTitle();
        row.AddArrow();
        return index =>
        {
            // The list holds the catalogue's own rows.
            item = items[index].ShallowCopy(needToReset: true);
            cell.Show(item.ToCell());
            name.Text = item.GetItemNameBBCode(needShort: false);
        };
    }
}
