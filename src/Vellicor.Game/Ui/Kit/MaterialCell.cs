namespace Vellicor.Game;

/// <summary>
/// A material that the player needs for something. It shows the item cell with the owned amount, and the needed amount beside the cell. If the
/// player can get more of the material, a button opens the shop or the mail.
/// </summary>
public sealed class MaterialCell : Component
{
    public const float Height = 80f;

    const float TextX = Height + 10f, AmountHeight = 30f, NameTop = 34f, ShopButtonSize = 44f;

    /// <summary>Frames between two checks whether the shop or a mail has more of the material.</summary>
    const int CheckInterval = 30;

    ItemSlot materialSlot = null!;    // assigned by Build
    Label neededCountLabel = null!;
    Label? nameLabel;
    KitButton? shopButton;
    ItemInfo? material;

    int neededCount;

    /// <summary>How much of the material the player should get. It is more than <see cref="neededCount"/> when several upgrades are advised.</summary>
    int countToGet;

    /// <summary>The reinforce level up to which <see cref="countToGet"/> suffices on average, or 0 if it is only for a single attempt.</summary>
    int levelToReach;

    /// <summary>Whether the game advises the upgrade that needs the material. The shop button then has a red dot while the player has too little.</summary>
    Func<bool>? isUpgradeAdvised;

    public bool CanBuy { set => shopButton!.IsEnabled = value; }

    public void Hide() => Object.SetActive(false);

    /// <param name="isUpgradeAdvised">Whether the game advises the upgrade that needs the material; null if the material isn't for an upgrade.</param>
    /// <param name="countForAllAdvisedUpgrades">How much of the material all advised upgrades need together; 0 when only one is advised.</param>
    /// <param name="advisedLevel">The reinforce level that the item has after all advised upgrades; 0 when none is advised.</param>
    public void Show((ItemInfo Item, int Count) neededMaterial, Func<bool>? isUpgradeAdvised = null, int countForAllAdvisedUpgrades = 0, int advisedLevel = 0)
    {
        material = neededMaterial.Item;
        neededCount = neededMaterial.Count;
        countToGet = Math.Max(neededCount, countForAllAdvisedUpgrades);
        levelToReach = advisedLevel;
        this.isUpgradeAdvised = isUpgradeAdvised;
        Object.SetActive(true);
        materialSlot.ShowOwnedCount(material);
        if (nameLabel is not null)
            nameLabel.Text = material.GetItemNameBBCode(needShort: false);
        neededCountLabel.Text = $"×{neededCount.ToNumberFormat()}";
        RefreshSupply();
    }

    /// <summary>Builds a row of cells for the materials that one attempt to reinforce an item can take.</summary>
    /// <param name="buyer">The window that is told when the player has closed the shop or the mail.</param>
    public static MaterialCell[] BuildForReinforcing(SceneObject parent, iWindowListener buyer)
    {
        const int maxMaterials = 3;
        const float distance = 200f;
        return [.. Enumerable.Range(0, maxMaterials).Select(i => Build(parent, i * distance, 0f, buyer))];
    }

    /// <summary>Shows the materials for the next attempt to reinforce an item. Cells that aren't needed are hidden.</summary>
    public static void Show(MaterialCell[] cells, ItemInfo item)
    {
        Func<bool> isAdvised = () => UpgradePath.IsReinforcingRecommended(item);
        (ItemInfo Item, int Count)[] materialsForNextLevel = Reinforcing.GetMaterials(item);
        (ItemInfo Item, int Count)[] advisedMaterialsNextLevelFirst = materialsForNextLevel;
        int advisedLevel = 0;
        if (isAdvised())
        {
            advisedMaterialsNextLevelFirst = UpgradePath.GetMaterialsToRecommendedLevel(item);
            advisedLevel = UpgradePath.CopyAtRecommendedLevel(item).reinforceLevel;
        }

        for (int i = 0; i < cells.Length; i++)
        {
            if (i < materialsForNextLevel.Length)
                cells[i].Show(materialsForNextLevel[i], isAdvised, advisedMaterialsNextLevelFirst[i].Count, advisedLevel);
            else
                cells[i].Hide();
        }
    }

    /// <summary>A cell with the shop button below the amount.</summary>
    /// <param name="buyer">The window that is told when the player has closed the shop or the mail.</param>
    public static MaterialCell Build(SceneObject parent, float x, float y, iWindowListener buyer)
    {
        const float width = 190f;
        MaterialCell materialCell = Build(parent, x, y, width);
        materialCell.AddShopButton(TextX, Height - ShopButtonSize, buyer);
        return materialCell;
    }

    /// <summary>A cell with the material's name, and the shop button at the right end.</summary>
    /// <param name="buyer">The window that is told when the player has closed the shop or the mail.</param>
    public static MaterialCell BuildNamed(SceneObject parent, float x, float y, float width, iWindowListener buyer)
    {
        const float gap = 6f;
        MaterialCell materialCell = BuildNamed(parent, x, y, width - ShopButtonSize - gap);
        materialCell.AddShopButton(width - ShopButtonSize, (Height - ShopButtonSize) / 2f, buyer);
        return materialCell;
    }

    /// <summary>A cell with the material's name and no shop button.</summary>
    public static MaterialCell BuildNamed(SceneObject parent, float x, float y, float width)
    {
        MaterialCell materialCell = Build(parent, x, y, width);
        var nameBox = new Rect(TextX, NameTop, width - TextX, Height - NameTop);
        materialCell.nameLabel = Kit.Label(materialCell.Object, nameBox, "", Theme.Value, fit: TextFit.WrapAndShrink);
        return materialCell;
    }

    static MaterialCell Build(SceneObject parent, float x, float y, float width)
    {
        Panel panel = Kit.Panel(parent, "material", new Rect(x, y, width, Height));
        MaterialCell materialCell = panel.Object.AddComponent<MaterialCell>();
        materialCell.materialSlot = Kit.ItemSlot(panel.Object, 0f, 0f, Height, hasQualityFrame: true);
        materialCell.neededCountLabel = Kit.Label(panel.Object, new Rect(TextX, 0f, width - TextX, AmountHeight), "", Theme.Amount);
        return materialCell;
    }

    protected override void OnFrame()
    {
        if (material is not null && World.EveryFrames(CheckInterval))
            RefreshSupply();
    }

    /// <summary>Colours the needed amount red while the player has less, and shows the button if the shop or a mail has more.</summary>
    void RefreshSupply()
    {
        neededCountLabel.Style = Theme.Amount with { Color = HasEnough(neededCount) ? Color.White : Theme.ShortageColor };
        if (shopButton is null)
            return;
        shopButton.Object.SetActive(MaterialSource.IsAvailable(material!));
        shopButton.Icon!.SpriteName = MaterialSource.IsInMail(material!) ? "mail" : "shop";
    }

    bool HasEnough(int count) => iItemContainer.GetContainer(material!).IsEnoughItem(material!, count);

    void AddShopButton(float x, float y, iWindowListener buyer)
    {
        shopButton = Kit.SquareButton(Object, new Rect(x, y, ShopButtonSize, ShopButtonSize), "shop", () => OnClick_MaterialPlus(buyer));
        shopButton.MarkWhile(() => shopButton.IsEnabled && isUpgradeAdvised is not null && isUpgradeAdvised() && !HasEnough(countToGet));
    }

    void OnClick_MaterialPlus(iWindowListener buyer)
    {
        SoundManager.PlayButtonClick();
        MaterialSource.Open(buyer, material!, countToGet, levelToReach);
    }
}
