namespace Vellicor.Game;

/// <summary>The window that converts several pieces of a material into one piece of the next grade. It has a tab for each grade.</summary>
public sealed class ItemConvert : Component, iShow<ItemInfo?>, iTabControl
{
    static readonly eItemID[] materials =
        [eItemID.Essence, eItemID.Metal, eItemID.Fabric, eItemID.Panel, eItemID.Powder, eItemID.SynthesisMaterial, eItemID.PromotionStone];

    /// <summary>The captions of the tabs: from which grade to which the materials are converted.</summary>
    static readonly string[] gradeSteps = ["C ▶ B", "B ▶ A", "A ▶ S"];

    TabControl tabs = null!;    // assigned by Build
    ListPanel list = null!;

    /// <summary>The material for which the player has opened the window. Its row is highlighted.</summary>
    ItemInfo? requestedItem;

    [Window(eWindowType.ItemConvert, Pauses = true)]
    public static SceneObject Build() => Kit.Window<ItemConvert>("아이템 변환", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "", "", "");
        window.list = body.List(640f, ConversionRow.Pitch);
        window.tabs.Init(window, 0);
    }, WindowSize.Tall);

    /// <summary>The materials that can be converted into the next grade, from grade C on.</summary>
    internal static IEnumerable<ItemInfo> GetMaterials() => Enumerable.Range(0, gradeSteps.Length).SelectMany(grade => GetMaterials((eItemQuality)grade));

    static IEnumerable<ItemInfo> GetMaterials(eItemQuality grade) => materials
        .Where(id => ItemData.Instance.GetItem(id, grade + 1) is not null)
        .Select(id => ItemData.Instance.GetItem(id, grade))
        .OfType<ItemInfo>();

    /// <param name="item">The material that the player wants to convert. Null if he wants to see all of them.</param>
    public void Show(ItemInfo? item)
    {
        requestedItem = item;
        for (int i = 0; i < gradeSteps.Length; i++)
            tabs.SetCaption(i, Locale.Text("{0} 등급", gradeSteps[i]));
        int grade = (int)(item?.itemQuality ?? eItemQuality.C);
        tabs.SetActiveTab(Math.Clamp(grade, 0, gradeSteps.Length - 1), setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        list.Clear();
        if (tabIndex < 0)
            return;

        ConversionRow? requestedRow = null;
        foreach (ItemInfo material in GetMaterials((eItemQuality)tabIndex))
        {
            bool isRequested = requestedItem?.itemID == material.itemID && requestedItem.itemQuality == material.itemQuality;
            ConversionRow row = ConversionRow.Build(list.Content, list.RowWidth, material, isRequested);
            if (isRequested)
                requestedRow = row;
        }

        list.Reposition();
        if (requestedRow is not null)
            list.ScrollTo(requestedRow.Object);
    }
}
