namespace Vellicor.Game;

/// <summary>A material: how much of it the player has, how much is needed, and the way to the shop that sells it.</summary>
public sealed class MaterialCell : Component
{
    public const float Height = 80f;

    ItemSlot cell = null!;    // bound by Build
    Label amount = null!;
    KitButton plus = null!;
    ItemInfo? material;

    /// <summary>The shop stays closed while a run uses the material up.</summary>
    public bool CanBuy { set => plus.IsEnabled = value; }

    /// <summary>Hides the cell when there is no material.</summary>
    /// <param name="text">How much is needed.</param>
    public void Show(ItemInfo? material, string text, bool isShort)
    {
        this.material = material;
        Object.SetActive(material is not null);
        if (material is null)
            return;
        material.SetItemCount(InventoryManager.Instance.GetItemCount(material));
        cell.SetItem(material);
        plus.Object.SetActive(material.IsForSale());
        amount.Text = text;
        amount.Style = Look.Amount with { Color = isShort ? Look.Short : Color.White };
    }

    public void Show((ItemInfo Item, int Count) need) =>
        Show(need.Item, $"x{need.Count.ToNumberFormat()}", !InventoryManager.Instance.IsEnoughItem(need.Item, need.Count));

    /// <summary>Shows what an attempt takes, in as many cells as there are.</summary>
    public static void Show(MaterialCell[] cells, ItemInfo item)
    {
        (ItemInfo, int)[] materials = Reinforcing.Materials(item);
        for (int i = 0; i < cells.Length; i++)
            if (i < materials.Length)
                cells[i].Show(materials[i]);
            else
                cells[i].Show(null, "", isShort: false);
    }

    /// <param name="buyer">Hears when the shop was closed.</param>
    public static MaterialCell Build(SceneObject parent, float x, float y, iMessageBox buyer)
    {
        const float plusSize = 44f;
        Panel panel = Kit.Panel(parent, "material", new Rect(x, y, 190f, Height));
        MaterialCell made = panel.Object.Add<MaterialCell>();
        made.cell = Kit.ItemSlot(panel.Object, 0f, 0f, Height, hasGradeFrame: true);
        made.amount = Kit.Raw(panel.Object, new Rect(Height + 10f, 0f, 96f, 30f), "", Look.Amount);
        made.plus = Kit.SquareButton(panel.Object, new Rect(Height + 10f, Height - plusSize, plusSize, plusSize), "plus", () => made.OnClick_MaterialPlus(buyer));
        return made;
    }

    void OnClick_MaterialPlus(iMessageBox buyer)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(buyer, eMessageBoxType.ItemShop, material!);
    }
}
