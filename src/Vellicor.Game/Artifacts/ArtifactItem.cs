/*
 * Shows one artifact place as a row, in which the player can raise the artifact or take it out.
 * Build creates the row and wires its controls, so it must run before anything else here. SetItem
 * then puts in an artifact or null, and UpdateInfo redraws the whole row from that and from the
 * inventory. OnFrame repeats UpdateInfo once the inventory's version differs from the drawn one.
 * Level-ups and removals end by handing UpdateItem of the owning screen its turn.
 */
namespace Vellicor.Game;

/// <summary>A place for an artifact. The one in it is raised and taken out here.</summary>
public sealed class ArtifactItem : Component
{
    public const float Height = 116f, Pitch = 124f;

    /// <summary>
    /// Build makes this many places, and UpdateInfo indexes the arrays by the needed materials, so
    /// GetItemForUpgrade must not return more than three.
    /// </summary>
    const int MaxMaterials = 3;
    const float EffectTime = 0.5f;

    readonly SceneObject[] materialPlaces = new SceneObject[MaxMaterials];    // bound by Build
    readonly ItemCell[] materials = new ItemCell[MaxMaterials];
    readonly Label[] amounts = new Label[MaxMaterials];
    ArtifactUI screen = null!;    // bound by Build
    ItemCell cell = null!;
    Sprite plus = null!;
    Label title = null!, content = null!, info = null!;
    KitButton levelUpButton = null!, minus = null!;
    int shownVersion;
    /// <summary>
    /// True while there is a next level and enough of each material for it. LevelUp returns it to
    /// HeldRepeat, to tell whether a held button can go on.
    /// </summary>
    bool isPayable;

    /// <summary>The one in it, if any.</summary>
    public UserArtifactInfo? artifact { get; private set; }

    public void SetItem(UserArtifactInfo? artifact)
    {
        this.artifact = artifact;
        UpdateInfo();
    }

    public static ArtifactItem Build(SceneObject list, float width, ArtifactUI screen)
    {
        ListRow row = Kit.Row(list, width, Height);
        ArtifactItem item = row.Object.AddComponent<ArtifactItem>();
        item.screen = screen;
        item.cell = row.AddCell();
        item.cell.OnTouch(() => screen.ShowArtifactChoice(item));
        item.plus = Kit.Icon(item.cell.Object, new Rect(25f, 25f, 36f, 36f), "plus");
        item.title = row.AddTitle();
        item.content = row.AddLine("", TextFit.WrapAndShrink);
        item.content.Style = Theme.Hint with { LineHeight = 1.15f };
        item.info = row.AddLine(Locale.Text("유물 아이템을 배치해주세요."));
        for (int i = 0; i < MaxMaterials; i++)
            item.AddMaterial(row, i);
        item.AddButtons(row);
        return item;
    }

    /// <summary>Materials are found and bought meanwhile.</summary>
    protected override void OnFrame()
    {
        if (shownVersion != InventoryManager.Instance.Version)
            UpdateInfo();
    }

    /// <summary>A material for the next level, with the needed amount below it.</summary>
    void AddMaterial(ListRow row, int index)
    {
        const float cellSize = 56f, amountHeight = 26f;
        materialPlaces[index] = row.AddPlace(cellSize, cellSize + amountHeight);
        // The index is a parameter, so each cell's handler keeps its own. A lambda written
        // straight into the loop in Build would share one i, which is 3 when the loop is over.
        materials[index] = Kit.Cell(materialPlaces[index], 0f, 0f, cellSize, () => ShowMaterial(index), hasGradeFrame: true);
        var amountBox = new Rect(0f, cellSize, cellSize, amountHeight);
        amounts[index] = Kit.Label(materialPlaces[index], amountBox, "", Theme.Amount with { Size = 18f }, TextAlign.Centre);
    }

    /// <summary>The button for the next level, and above it the one that takes the artifact out.</summary>
    void AddButtons(ListRow row)
    {
        const float width = 126f, levelUpHeight = 54f, minusSize = 40f, gap = 4f;
        SceneObject place = row.AddPlace(width, minusSize + gap + levelUpHeight);
        levelUpButton = Kit.Button(place, new Rect(0f, minusSize + gap, width, levelUpHeight), "레벨업", clicked: null);
        HeldRepeat.Add(levelUpButton, LevelUp);
        minus = Kit.SquareButton(place, new Rect(width - minusSize, 0f, minusSize, minusSize), "close", OnClick_Empty, "button close");
    }

    void UpdateInfo()
    {
        // Stored on each redraw; otherwise OnFrame would redraw in each frame after the first
        // change.
        shownVersion = InventoryManager.Instance.Version;
        bool isPlaced = artifact is not null;
        foreach (Component part in (ReadOnlySpan<Component>)[title, content, levelUpButton, minus])
            part.Object.SetActive(isPlaced);
        plus.Object.SetActive(!isPlaced);
        info.Object.SetActive(!isPlaced);
        cell.Show(artifact?.ToCellContent());
        bool hasNextLevel = artifact?.CanLevelUp() == true;
        // Empty without an artifact and at the highest level, so the next loop hides all material
        // places.
        ItemInfo[] needed = hasNextLevel ? artifact!.GetItemForUpgrade() : [];
        for (int i = 0; i < MaxMaterials; i++)
            materialPlaces[i].SetActive(i < needed.Length);
        if (artifact is null)
            return;
        title.Text = $"{artifact.GetName()} {Phrase.ShortLevel(artifact.level)}";
        content.Text = artifact.GetDescript();
        int count = artifact.GetAmountForLevelUp();
        // Starts false at the highest level, where no material is looped over, and one short
        // material turns it false for good. With 5 needed of each of two materials and 7 and 3 in
        // the inventory, it goes from true to true to false, and only the second amount gets the
        // shortage colour.
        isPayable = hasNextLevel;
        for (int i = 0; i < needed.Length; i++)
        {
            bool isEnough = InventoryManager.Instance.IsEnoughItem(needed[i], count);
            isPayable &= isEnough;
            materials[i].Show(new CellContent(needed[i].GetAtlas(), needed[i].GetSprite(), needed[i].itemQuality.ToString()[0]));
            amounts[i].Text = $"x{count.ToAbbFormat()}";
            amounts[i].Style = amounts[i].Style with { Color = isEnough ? Color.White : Theme.ShortageColor };
        }
        levelUpButton.Caption!.Text = Locale.Text(hasNextLevel ? "레벨업" : "최대");
        // The button stays enabled while materials are short. Only its look changes, and a press
        // still reaches TryTakePrice.
        levelUpButton.IsEnabled = hasNextLevel;
        levelUpButton.Kind = isPayable ? "button price" : "button secondary";
    }

    /// <summary>Takes the same number of each material, or nothing when one is short.</summary>
    /// <returns>The next level can be paid, too.</returns>
    bool LevelUp()
    {
        // All materials go into one call. Taken one by one, the first could be gone before the
        // second proves short.
        if (artifact is null || !artifact.CanLevelUp()
            || !Payment.TryTakePrice(screen, [.. artifact.GetItemForUpgrade().Select(material => (material, artifact.GetAmountForLevelUp()))]))
            return false;
        artifact.IncreaseLevel();
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.UpgradeArtifact, 1);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, cell.Icon, EffectTime);
        screen.UpdateItem();
        // Read only after UpdateItem, so that a redraw of this row there counts with the spent
        // materials.
        return isPayable;
    }

    void OnClick_Empty()
    {
        SoundManager.PlayButtonClick();
        if (artifact is not null)
            ArtifactUI.RemoveFromSlot(artifact, screen.UpdateItem);
    }

    void ShowMaterial(int index)
    {
        if (artifact is null)
            return;
        SoundManager.PlayButtonClick();
        // Places beyond the needed materials are hidden, so a touched index fits this array while
        // it matches what UpdateInfo drew.
        ItemInfo item = artifact.GetItemForUpgrade()[index];
        string name = Phrase.WithNote(item.GetItemNameBBCode(needShort: false), $"x{artifact.GetAmountForLevelUp().ToNumberFormat()}");
        ToolTip.Instance.Show(materials[index].Object, $"{name}\r\n{item.tooltip}");
    }
}
