namespace Vellicor.Game;

/// <summary>The window that converts several pieces of a material into one piece of the next quality. It has a tab for each quality.</summary>
public sealed class ItemConvert : Component, iShow<ItemInfo?>, iTabControl
{
    static readonly eItemID[] materialIDs =
        [eItemID.Essence, eItemID.Metal, eItemID.Fabric, eItemID.Panel, eItemID.Powder, eItemID.SynthesisMaterial, eItemID.PromotionStone];

    /// <summary>The captions of the tabs: from which quality to which the materials are converted.</summary>
    static readonly string[] qualitySteps = ["C ▶ B", "B ▶ A", "A ▶ S"];

    TabControl tabs = null!;    // assigned by Build
    ListPanel list = null!;

    /// <summary>The material for which the player has opened the window. Its row is highlighted.</summary>
    ItemInfo? requestedItem;

    [Window(eWindowType.ItemConvert, PausesBattle = true)]
    public static SceneObject Build() => Kit.Window<ItemConvert>("아이템 변환", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "", "", "");
        window.list = body.List(640f, ConversionRow.Pitch);
        window.tabs.Init(window, tabControlIndex: 0);
    }, WindowSize.Tall);

    /// <summary>All materials that can be converted into the next quality, beginning with those of quality C.</summary>
    internal static IEnumerable<ItemInfo> GetMaterials() => Enumerable.Range(0, qualitySteps.Length).SelectMany(quality => GetMaterials((eItemQuality)quality));

    /// <summary>The materials of a quality that can be converted into the next one.</summary>
    static IEnumerable<ItemInfo> GetMaterials(eItemQuality quality) => materialIDs
        .Where(id => ItemData.Instance.GetItem(id, quality + 1) is not null)
        .Select(id => ItemData.Instance.GetItem(id, quality))
        .OfType<ItemInfo>();

    /// <param name="item">The material that the player wants to convert. Null if he wants to see all of them.</param>
    public void Show(ItemInfo? item)
    {
        requestedItem = item;
        for (int i = 0; i < qualitySteps.Length; i++)
            tabs.SetCaption(i, Locale.Text("{0} 등급", qualitySteps[i]));
        int quality = (int)(item?.itemQuality ?? eItemQuality.C);
        tabs.OpenTab(Math.Clamp(quality, 0, qualitySteps.Length - 1));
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
