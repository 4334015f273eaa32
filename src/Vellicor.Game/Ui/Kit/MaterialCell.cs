namespace Vellicor.Game;

/// <summary>A material: how much of it the player has, how much is needed, and the way to more of it if there is one. A touch tells what it is.</summary>
public sealed class MaterialCell : Component
{
    public const float Height = 80f;
    const float TextX = Height + 10f, ShopSize = 44f;

    /// <summary>Frames from one look at bag and mails to the next.</summary>
    const int Interval = 30;

    ItemSlot cell = null!;    // bound by Build
    Label amount = null!;
    Label? name;
    KitButton? shop;
    ItemInfo? material;
    int count, supply;
    Func<bool>? isWanted;

    /// <summary>The shop stays closed while a run uses the material up.</summary>
    public bool CanBuy { set => shop!.IsEnabled = value; }

    public void Hide() => Object.SetActive(false);

    /// <param name="isWanted">Marks lead to the deed: while there is too little of it, one stands on the way to more.</param>
    /// <param name="supply">For several such deeds: the shop offers that much.</param>
    public void Show((ItemInfo Item, int Count) need, Func<bool>? isWanted = null, int supply = 0)
    {
        (material, count) = need;
        this.supply = Math.Max(count, supply);
        this.isWanted = isWanted;
        Object.SetActive(true);
        cell.ShowOwnedCount(material);
        if (name is not null)
            name.Text = material.GetItemNameBBCode(needShort: false);
        amount.Text = $"x{count.ToNumberFormat()}";
        ShowSupply(material);
    }

    protected override void OnFrame()
    {
        if (material is not null && World.EveryFrames(Interval))
            ShowSupply(material);
    }

    void ShowSupply(ItemInfo material)
    {
        amount.Style = Theme.Amount with { Color = iItemContainer.GetContainer(material).IsEnoughItem(material, count) ? Color.White : Theme.ShortageColor };
        if (shop is null)
            return;
        shop.Object.SetActive(MaterialSource.IsAvailable(material));
        shop.Icon!.SpriteName = MaterialSource.IsInMail(material) ? "mail" : "shop";
    }

    /// <summary>Shows what an attempt takes, in as many cells as there are.</summary>
    public static void Show(MaterialCell[] cells, ItemInfo item)
    {
        bool isDue = UpgradePath.IsReinforcingNext(item);
        (ItemInfo Item, int Count)[] materials = Reinforcing.GetMaterials(item), all = isDue ? UpgradePath.GetMaterialsToNextGoal(item) : materials;
        for (int i = 0; i < cells.Length; i++)
            if (i < materials.Length)
                cells[i].Show(materials[i], () => UpgradePath.IsReinforcingNext(item), all[i].Count);
            else
                cells[i].Hide();
    }

    /// <param name="buyer">Hears when the player is back from the shop, or from his mails.</param>
    public static MaterialCell Build(SceneObject parent, float x, float y, iMessageBox buyer)
    {
        MaterialCell made = Build(parent, x, y, 190f);
        made.AddShop(TextX, Height - ShopSize, buyer);
        return made;
    }

    /// <summary>With its name, and the way to the shop at the end.</summary>
    public static MaterialCell BuildNamed(SceneObject parent, float x, float y, float width, iMessageBox buyer)
    {
        MaterialCell made = BuildNamed(parent, x, y, width - ShopSize - 6f);
        made.AddShop(width - ShopSize, (Height - ShopSize) / 2f, buyer);
        return made;
    }

    /// <summary>With its name in place of the way to the shop.</summary>
    public static MaterialCell BuildNamed(SceneObject parent, float x, float y, float width)
    {
        MaterialCell made = Build(parent, x, y, width);
        made.name = Kit.Label(made.Object, new Rect(TextX, 34f, width - TextX, Height - 34f), "", Theme.Value, fit: TextFit.WrapAndShrink);
        return made;
    }

    static MaterialCell Build(SceneObject parent, float x, float y, float width)
    {
        Panel panel = Kit.Panel(parent, "material", new Rect(x, y, width, Height));
        MaterialCell made = panel.Object.AddComponent<MaterialCell>();
        made.cell = Kit.ItemSlot(panel.Object, 0f, 0f, Height, hasGradeFrame: true);
        made.amount = Kit.Label(panel.Object, new Rect(TextX, 0f, width - TextX, 30f), "", Theme.Amount);
        return made;
    }

    void AddShop(float x, float y, iMessageBox buyer)
    {
        shop = Kit.SquareButton(Object, new Rect(x, y, ShopSize, ShopSize), "shop", () => OnClick_MaterialPlus(buyer));
        shop.MarkWhile(() => shop.IsEnabled && isWanted?.Invoke() == true && !iItemContainer.GetContainer(material!).IsEnoughItem(material!, supply));
    }

    void OnClick_MaterialPlus(iMessageBox buyer)
    {
        SoundManager.PlayButtonClick();
        MaterialSource.Open(buyer, material!, supply);
    }
}
