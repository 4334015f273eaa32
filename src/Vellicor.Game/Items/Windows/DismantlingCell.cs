namespace Vellicor.Game;

/// <summary>An item that is about to be dismantled, and beside it the gold or material that the player gets for it.</summary>
public sealed class DismantlingCell : Component
{
    public const float Width = 144f, Height = 92f;

    ItemSlot itemSlot = null!;    // assigned by Build
    Sprite assetIcon = null!;
    Label assetAmountLabel = null!;
    ItemInfo? dismantledItem;

    /// <summary>Shows an item, or hides the cell if there is none.</summary>
    public void Init(ItemInfo? item)
    {
        dismantledItem = item;
        Object.SetActive(item is not null);
        if (item is null)
            return;

        itemSlot.SetItem(item);
        ShowWhatPlayerGets(item);
    }

    void ShowWhatPlayerGets(ItemInfo item)
    {
        bool becomesMaterial = item.GetAssetFromDismantling() == eAssetType.Item;
        if (becomesMaterial)
        {
            ItemInfo material = item.GetEssenceFromDismantling();
            assetIcon.SetPicture(material.GetAtlas(), material.GetSprite());
        }
        else
        {
            assetIcon.SetPicture(Util.GetAssetAtlas(eAssetType.Gold), Util.GetAssetSprite(eAssetType.Gold));
        }
        assetAmountLabel.Text = item.GetAmountFromDismantling().ToNumberFormat();
    }

    /// <param name="onRemoved">Called when the player touches the item to keep it. If null, a touch shows the item's tooltip instead.</param>
    public static DismantlingCell Build(SceneObject parent, Action<ItemInfo>? onRemoved)
    {
        const float margin = 4f, cellSize = 80f;
        var iconBox = new Rect(98f, 12f, 32f, 32f);
        var amountBox = new Rect(88f, 48f, 54f, 26f);
        Panel panel = Kit.Panel(parent, "sold", new Rect(0f, 0f, Width, Height));
        panel.CanBeCulled = true;
        DismantlingCell cell = panel.Object.AddComponent<DismantlingCell>();
        cell.itemSlot = Kit.ItemSlot(panel.Object, margin, margin, cellSize, onRemoved, hasQualityFrame: true);
        if (onRemoved is not null)
            AddRemoveBadge(panel.Object, cellSize);

        cell.assetIcon = Kit.Icon(panel.Object, iconBox, atlas: null, "");
        cell.assetIcon.AddTooltip(cell.GetAssetTooltip);

        cell.assetAmountLabel = Kit.Label(panel.Object, amountBox, "", Theme.CellAmount, TextAlign.Centre);
        return cell;
    }

    /// <summary>Adds a small cross to the cell's upper right corner, which shows that a touch removes the item.</summary>
    static void AddRemoveBadge(SceneObject parent, float cellSize)
    {
        const float badgeSize = 24f, overlap = 18f, crossSize = 14f, crossMargin = (badgeSize - crossSize) / 2f;
        Sprite badge = Kit.NineSlice(parent, new Rect(cellSize - overlap, 0f, badgeSize, badgeSize), "badge");
        Kit.Icon(badge.Object, new Rect(crossMargin, crossMargin, crossSize, crossSize), "close");
    }

    /// <summary>Says what the player gets for the item, and how much.</summary>
    string GetAssetTooltip()
    {
        int amount = dismantledItem!.GetAmountFromDismantling();
        string asset = dismantledItem.GetAssetFromDismantling() == eAssetType.Item
            ? Phrase.ItemCount(dismantledItem.GetEssenceFromDismantling().GetItemNameBBCode(needShort: false), amount.ToNumberFormat())
            : Phrase.Amount(eAssetType.Gold, amount);
        return Phrase.NameAndValue(Locale.Text("아이템 분해 시"), asset);
    }
}
