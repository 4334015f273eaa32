namespace Vellicor.Game;

/// <summary>A place for an artifact. The one in it is raised and taken out here.</summary>
public sealed class ArtifactItem : Component
{
    public const float Height = 116f, Pitch = 124f;

    const int MaxMaterials = 3;
    const float EffectTime = 0.5f;
    const float TextX = 98f, TextWidth = 268f, MaterialX = 376f, MaterialSize = 56f, MaterialPitch = 62f;

    readonly ItemCell[] materials = new ItemCell[MaxMaterials];
    readonly Label[] amounts = new Label[MaxMaterials];
    ArtifactUI screen = null!;    // bound by Build
    ItemCell cell = null!;
    Sprite plus = null!;
    Label title = null!, content = null!, info = null!;
    KitButton levelUpButton = null!, minus = null!;
    int shownVersion;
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
        Panel panel = Kit.Panel(list, "artifact", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        ArtifactItem item = panel.Object.AddComponent<ArtifactItem>();
        item.screen = screen;
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), "row");
        item.cell = Kit.Cell(panel.Object, 12f, 20f, 76f, () => screen.ShowArtifactChoice(item), hasGradeFrame: true);
        item.plus = Kit.Icon(panel.Object, new Rect(32f, 40f, 36f, 36f), "plus");
        item.title = Kit.Label(panel.Object, new Rect(TextX, 10f, TextWidth, 30f), "", Theme.RowTitle);
        item.content = Kit.Label(panel.Object, new Rect(TextX, 42f, TextWidth, 63f), "", Theme.Hint with { LineHeight = 1.15f }, fit: TextFit.WrapAndShrink);
        item.info = Kit.TranslatedLabel(panel.Object, new Rect(TextX, 0f, width - TextX - 20f, Height), "유물 아이템을 배치해주세요.", Theme.Hint);
        for (int i = 0; i < MaxMaterials; i++)
            item.BuildMaterial(i);
        item.levelUpButton = Kit.Button(panel.Object, new Rect(width - 138f, 52f, 126f, 54f), "레벨업", clicked: null);
        HeldRepeat.Add(item.levelUpButton, item.LevelUp);
        item.minus = Kit.SquareButton(panel.Object, new Rect(width - 52f, 8f, 40f, 40f), "close", item.OnClick_Empty, "button close");
        return item;
    }

    /// <summary>Materials are found and bought meanwhile.</summary>
    protected override void OnFrame()
    {
        if (shownVersion != InventoryManager.Instance.Version)
            UpdateInfo();
    }

    void BuildMaterial(int index)
    {
        float x = MaterialX + index * MaterialPitch;
        materials[index] = Kit.Cell(Object, x, 20f, MaterialSize, () => ShowMaterial(index), hasGradeFrame: true);
        amounts[index] = Kit.Label(Object, new Rect(x - 3f, 78f, MaterialSize + 6f, 26f), "", Theme.Amount with { Size = 18f }, TextAlign.Centre);
    }

    void UpdateInfo()
    {
        shownVersion = InventoryManager.Instance.Version;
        bool isPlaced = artifact is not null;
        foreach (Component part in (ReadOnlySpan<Component>)[title, content, levelUpButton, minus])
            part.Object.SetActive(isPlaced);
        plus.Object.SetActive(!isPlaced);
        info.Object.SetActive(!isPlaced);
        cell.Show(artifact?.ToCellContent());
        bool hasNextLevel = artifact?.CanLevelUp() == true;
        ItemInfo[] needed = hasNextLevel ? artifact!.GetItemForUpgrade() : [];
        for (int i = 0; i < MaxMaterials; i++)
        {
            materials[i].Object.SetActive(i < needed.Length);
            amounts[i].Object.SetActive(i < needed.Length);
        }
        if (artifact is null)
            return;
        title.Text = $"{artifact.GetName()} {Phrase.ShortLevel(artifact.level)}";
        content.Text = artifact.GetDescript();
        int count = artifact.GetAmountForLevelUp();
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
        levelUpButton.IsEnabled = hasNextLevel;
        levelUpButton.Kind = isPayable ? "button price" : "button secondary";
    }

    /// <summary>Takes the same number of each material, or nothing when one is short.</summary>
    /// <returns>The next level can be paid, too.</returns>
    bool LevelUp()
    {
        if (artifact is null || !artifact.CanLevelUp()
            || !Payment.TryTakePrice(screen, [.. artifact.GetItemForUpgrade().Select(material => (material, artifact.GetAmountForLevelUp()))]))
            return false;
        artifact.IncreaseLevel();
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.UpgradeArtifact, 1);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, cell.Icon, EffectTime);
        screen.UpdateItem();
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
        ItemInfo item = artifact.GetItemForUpgrade()[index];
        string name = Phrase.WithNote(item.GetItemNameBBCode(needShort: false), $"x{artifact.GetAmountForLevelUp().ToNumberFormat()}");
        ToolTip.Instance.Show(materials[index].Object, $"{name}\r\n{item.tooltip}");
    }
}
