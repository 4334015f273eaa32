namespace Vellicor.Game;

/// <summary>Makes one material of ten of the grade below, for some gold.</summary>
public sealed class ItemConvert : Component, iShow<ItemInfo?>, iTabControl
{
    static readonly eItemID[] materials =
        [eItemID.Essence, eItemID.Metal, eItemID.Fabric, eItemID.Panel, eItemID.Powder, eItemID.SynthesisMaterial, eItemID.PromotionStone];
    static readonly string[] steps = ["C ▶ B", "B ▶ A", "A ▶ S"];

    TabControl tabs = null!;    // bound by Build
    ListPanel list = null!;
    ItemInfo? item;

    [Window(eMessageBoxType.ItemConvert, Pauses = true)]
    public static SceneObject Build() => Kit.Window<ItemConvert>("아이템 변환", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "", "", "");
        window.list = body.List(640f, ConvertItem.Pitch);
        window.tabs.Init(window, 0);
    }, WindowSize.Tall);

    public void Show(ItemInfo? item)
    {
        this.item = item;
        for (int i = 0; i < steps.Length; i++)
            tabs.SetLabel(i, Locale.Text("{0} 등급", steps[i]));
        tabs.SetActiveTab(Math.Clamp((int)(item?.itemQuality ?? 0), 0, steps.Length - 1), setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        list.Clear();
        if (tabIndex < 0)
            return;
        ConvertItem? wanted = null;
        var quality = (eItemQuality)tabIndex;
        foreach (eItemID id in materials)
            if (ItemData.Instance.GetItem(id, quality) is { } material && ItemData.Instance.GetItem(id, quality + 1) is not null)
            {
                bool isWanted = item?.itemID == id && item.itemQuality == quality;
                ConvertItem row = ConvertItem.Build(list.Content, list.RowWidth, material, isWanted);
                if (isWanted)
                    wanted = row;
            }
        list.Reposition();
        if (wanted is not null)
            list.ScrollTo(wanted.Object);
    }
}
