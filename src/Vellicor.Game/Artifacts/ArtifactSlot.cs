namespace Vellicor.Game;

/// <summary>
/// A slot for an artifact, shown as a row of the artifact tab. Here the player can raise the artifact's level, replace the artifact, and remove it.
/// </summary>
public sealed class ArtifactSlot : Component
{
    public const float Height = 116f;

    /// <summary>Distance from the top of a row to the top of the next one.</summary>
    public const float Pitch = 124f;

    /// <summary>The highest number of different materials that a level costs.</summary>
    const int MaxMaterials = 3;

    readonly SceneObject[] materialContainers = new SceneObject[MaxMaterials];    // assigned by Build
    readonly ItemCell[] materialCells = new ItemCell[MaxMaterials];
    readonly Label[] materialCountLabels = new Label[MaxMaterials];
    ArtifactUI artifactTab = null!;
    ItemCell artifactCell = null!;

    /// <summary>The plus sign in an empty slot.</summary>
    Sprite plusSign = null!;

    /// <summary>The text in an empty slot, which asks the player to choose an artifact.</summary>
    Label emptyNoteLabel = null!;

    Label titleLabel = null!, descriptionLabel = null!;
    KitButton levelUpButton = null!, removeButton = null!;

    /// <summary>The value of <see cref="InventoryManager.Version"/> when the row was last updated. The bag has changed if it is different now.</summary>
    int shownBagVersion;

    bool canPayNextLevel;

    /// <summary>The artifact in the slot, or null.</summary>
    public UserArtifactInfo? artifact { get; private set; }

    public void SetArtifact(UserArtifactInfo? artifact)
    {
        this.artifact = artifact;
        UpdateRow();
    }

    public static ArtifactSlot Build(SceneObject list, float width, ArtifactUI artifactTab)
    {
        ListRow row = Kit.Row(list, width, Height);
        ArtifactSlot slot = row.Object.AddComponent<ArtifactSlot>();
        slot.artifactTab = artifactTab;
        slot.artifactCell = row.AddCell();
        slot.artifactCell.SetTouchHandler(() => artifactTab.ShowArtifactChoice(slot));
        var plusBox = new Rect(25f, 25f, 36f, 36f);
        slot.plusSign = Kit.Icon(slot.artifactCell.Object, plusBox, "plus");
        slot.titleLabel = row.AddTitle();
        slot.descriptionLabel = row.AddLine("", TextFit.WrapAndShrink);
        slot.descriptionLabel.Style = Theme.Hint with { LineHeight = 1.15f };
        slot.emptyNoteLabel = row.AddLine(Locale.Text("유물 아이템을 배치해주세요."));
        for (int i = 0; i < MaxMaterials; i++)
            slot.AddMaterial(row, i);
        slot.AddButtons(row);
        return slot;
    }

    /// <summary>Updates the row when the bag has changed, because it may contain more or fewer materials now.</summary>
    protected override void OnFrame()
    {
        if (shownBagVersion != InventoryManager.Instance.Version)
            UpdateRow();
    }

    /// <summary>Adds the cell of a material, with the needed count below.</summary>
    void AddMaterial(ListRow row, int index)
    {
        const float cellSize = 56f, countHeight = 26f;
        SceneObject container = row.AddEmptyPart(cellSize, cellSize + countHeight);
        materialContainers[index] = container;
        materialCells[index] = Kit.Cell(container, 0f, 0f, cellSize, () => ShowMaterialTooltip(index), hasQualityFrame: true);
        var countBox = new Rect(0f, cellSize, cellSize, countHeight);
        materialCountLabels[index] = Kit.Label(container, countBox, "", Theme.Amount with { Size = 18f }, TextAlign.Centre);
    }

    /// <summary>Adds the button for the next level, and above it the one that removes the artifact.</summary>
    void AddButtons(ListRow row)
    {
        const float width = 126f, levelUpHeight = 54f, removeSize = 40f, gap = 4f;
        SceneObject container = row.AddEmptyPart(width, removeSize + gap + levelUpHeight);
        levelUpButton = Kit.Button(container, new Rect(0f, removeSize + gap, width, levelUpHeight), "레벨업", onClicked: null);
        HeldRepeat.Add(levelUpButton, tryAction: () =>
        {
            bool hasBought = TryBuyLevel();
            bool canRepeat = hasBought && canPayNextLevel;
            return canRepeat;
        });
        removeButton = Kit.SquareButton(container, new Rect(width - removeSize, 0f, removeSize, removeSize), "close", OnClick_Remove, "button close");
    }

    internal void UpdateRow()
    {
        shownBagVersion = InventoryManager.Instance.Version;
        bool isFilled = artifact is not null;
        titleLabel.Object.SetActive(isFilled);
        descriptionLabel.Object.SetActive(isFilled);
        levelUpButton.Object.SetActive(isFilled);
        removeButton.Object.SetActive(isFilled);
        plusSign.Object.SetActive(!isFilled);
        emptyNoteLabel.Object.SetActive(!isFilled);
        artifactCell.Show(artifact?.ToCellContent());

        bool hasNextLevel = artifact is not null && artifact.CanLevelUp();
        ShowMaterials(hasNextLevel ? artifact!.GetUpgradeMaterials() : []);
        if (artifact is null)
            return;
        titleLabel.Text = $"{artifact.GetName()} {Phrase.ShortLevel(artifact.level)}";
        descriptionLabel.Text = hasNextLevel ? artifact.GetDescriptionWithNextLevel() : artifact.GetDescription();
        canPayNextLevel = hasNextLevel && HasMaterials(artifact);
        levelUpButton.Caption!.Text = Locale.Text(hasNextLevel ? "레벨업" : "최대");
        levelUpButton.IsEnabled = hasNextLevel;
        levelUpButton.BackgroundName = canPayNextLevel ? "button price" : "button secondary";
    }

    /// <summary>Shows the materials for the next level. The count of a material is red when the player doesn't have enough of it.</summary>
    void ShowMaterials(ItemInfo[] materials)
    {
        for (int i = 0; i < MaxMaterials; i++)
        {
            bool isNeeded = i < materials.Length;
            materialContainers[i].SetActive(isNeeded);
            if (!isNeeded)
                continue;

            ItemInfo material = materials[i];
            int count = artifact!.GetMaterialCountForLevel();
            materialCells[i].Show(new CellContent(material.GetAtlas(), material.GetSprite(), material.itemQuality.ToString()[0]));
            materialCountLabels[i].Text = $"×{count.ToAbbFormat()}";
            bool isEnough = InventoryManager.Instance.IsEnoughItem(material, count);
            materialCountLabels[i].Style = materialCountLabels[i].Style with { Color = isEnough ? Color.White : Theme.ShortageColor };
        }
    }

    /// <summary>Whether the bag contains all materials for the artifact's next level.</summary>
    static bool HasMaterials(UserArtifactInfo artifact)
    {
        int count = artifact.GetMaterialCountForLevel();
        return Array.TrueForAll(artifact.GetUpgradeMaterials(), material => InventoryManager.Instance.IsEnoughItem(material, count));
    }

    /// <summary>Buys the artifact's next level. It costs the same count of each material.</summary>
    bool TryBuyLevel()
    {
        if (artifact is null || !artifact.CanLevelUp())
            return false;
        int countOfEach = artifact.GetMaterialCountForLevel();
        (ItemInfo, int)[] price = [.. artifact.GetUpgradeMaterials().Select(material => (material, countOfEach))];
        if (!Payment.TryPay(caller: artifactTab, price))
            return false;
        artifact.IncreaseLevel();
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.UpgradeArtifact, 1);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, artifactCell.Icon);
        artifactTab.UpdateSlots();
        return true;
    }

    /// <summary>Removes the artifact from the slot.</summary>
    void OnClick_Remove()
    {
        SoundManager.PlayButtonClick();
        if (artifact is not null)
            ArtifactUI.RemoveFromSlot(artifact, artifactTab.UpdateSlots);
    }

    /// <param name="index">The index of the touched material in <see cref="UserArtifactInfo.GetUpgradeMaterials"/>.</param>
    void ShowMaterialTooltip(int index)
    {
        if (artifact is null)
            return;
        SoundManager.PlayButtonClick();
        ItemInfo material = artifact.GetUpgradeMaterials()[index];
        string name = Phrase.WithNote(material.GetItemNameBBCode(needShort: false), $"×{artifact.GetMaterialCountForLevel().ToNumberFormat()}");
        ToolTip.Instance.Show(materialCells[index].Object, $"{name}\r\n{material.tooltip}");
    }
}
