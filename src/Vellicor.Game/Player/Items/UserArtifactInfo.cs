namespace Vellicor.Game;

/// <summary>An artifact. Its effect is permanent and grows with its level.</summary>
public sealed partial class UserArtifactInfo(eArtifactType artifactType) : UserArtifactInfoClass
{
    /// <summary>The highest bonus on the game's speed that the artifact MagicTimer gives. In an older save, it may have a level that would give more.</summary>
    const float MaxSpeedBonus = 0.3f;

    public readonly eArtifactType artifactType = artifactType;

    ItemInfo[]? upgradeMaterials;

    /// <summary>The artifact's data on the present main server.</summary>
    Definition CurrentDefinition => GetDefinition(artifactType);

    /// <summary>The artifact's effect. What the number means depends on the artifact.</summary>
    public float GetValue() => GetValueAtLevel(level);

    float GetValueAtLevel(int level)
    {
        Definition definition = CurrentDefinition;
        float firstValue = definition.Base * grade;
        float increase = grade * (definition.Increase * (level - 1));
        float value = definition.Factor * (firstValue + increase);
        return artifactType switch
        {
            eArtifactType.AncientScroll or eArtifactType.ReviveBook => Math.Clamp(value, 0f, 1f),
            eArtifactType.MagicTimer => Math.Clamp(value, 0f, MaxSpeedBonus),
            eArtifactType.StageJump => level,
            _ => value,
        };
    }

    public float GetValuePercentage() => GetValue() * 100f;
    public eArtifactAbilityType GetAbility() => (eArtifactAbilityType)(artifactType + 1);
    public string GetName() => Locale.Text(CurrentDefinition.Name);
    public Atlas? GetAtlas() => Util.GetAtlas(CurrentDefinition.Atlas);
    public string GetIcon() => CurrentDefinition.Icon;

    /// <summary>Describes the effect.</summary>
    public string GetDescription() => Describe(GetShownNumbers(level));

    /// <summary>Describes the effect, with its numbers at the present and at the next level, such as "6.3 → 6.4".</summary>
    public string GetDescriptionWithNextLevel()
    {
        string[] presentNumbers = GetShownNumbers(level);
        string[] nextNumbers = GetShownNumbers(level + 1);
        return Describe([.. presentNumbers.Zip(nextNumbers, (present, next) => present == next ? present : Phrase.WithoutLineBreaks($"{present} → {next}"))]);
    }

    string Describe(string[] numbers)
    {
        string description = CurrentDefinition.Description;
        bool hasPlaceholders = artifactType != eArtifactType.WorldMapDungeonTimer;
        return hasPlaceholders ? Locale.Text(description, numbers) : Phrase.NameAndValue(Locale.Text(description), numbers[0]);
    }

    /// <summary>The numbers that the description contains at a level of the artifact.</summary>
    string[] GetShownNumbers(int level)
    {
        float value = GetValueAtLevel(level);
        float hundredfoldValue = value * 100f;    // for most artifacts, the table contains hundredths of what the player reads
        switch (artifactType)
        {
            case eArtifactType.WorldMapDungeonTimer:
                long minutes = Util.ToLong(hundredfoldValue);
                return [Locale.Text("{0}분", minutes.ToNumberFormat())];
            case eArtifactType.StageJump:
                return [value.ToNumberFormat()];
            case eArtifactType.HerosBook:
                float maxLevel = value + CommonDefinition.MAX_BASE_SILVER_LEVEL_UP;
                return [value.ToNumberFormat(), maxLevel.ToNumberFormat()];
            case eArtifactType.MagesHand or eArtifactType.GoldenFishingNeedle:
                long wholeNumber = Util.ToLong(hundredfoldValue);
                return [wholeNumber.ToNumberFormat()];
            default:
                return [hundredfoldValue.ToShortestFormat()];
        }
    }

    /// <summary>The description with a remark on where the effect counts, if there is one.</summary>
    public string GetFullDescription()
    {
        if (CurrentDefinition.Remark.Length == 0)
            return GetDescription();

        string remark = Locale.Text(CurrentDefinition.Remark).Replace("* ", Phrase.WithoutLineBreaks("* "), StringComparison.Ordinal);
        return $"{GetDescription()} ({remark})";
    }

    public int GetLevel() => level;
    public void IncreaseLevel() => level++;

    /// <summary>Whether the artifact can get another level. Some artifacts have no highest level.</summary>
    public bool CanLevelUp() => CurrentDefinition.MaxLevel == 0 || level < CurrentDefinition.MaxLevel;

    public int GetMaterialCountForLevel() => CurrentDefinition.CostFactor * (int)Util.ToLong(MathF.Pow(level, 1.2f));

    /// <summary>The kinds of materials that the artifact's level-ups cost. They are the same for all levels.</summary>
    public ItemInfo[] GetUpgradeMaterials() => upgradeMaterials ??= Array.ConvertAll(CurrentDefinition.Materials, GetMaterial);

    ItemInfo GetMaterial(eItemID id) =>
        ItemData.Instance.GetItem(id) ?? throw new InvalidOperationException($"The artifact {artifactType} needs {id}, which is missing in the catalogue of items.");

    /// <summary>The name of a material, and its description in the next line.</summary>
    public string GetTooltipOfUpgradeMaterial(int index)
    {
        ItemInfo item = GetUpgradeMaterials()[index];
        return $"{item.GetItemNameBBCode(needShort: false)}\r\n{item.tooltip}";
    }

    public Atlas GetAtlasOfUpgradeMaterial(int index) => GetUpgradeMaterials()[index].GetAtlas();
    public string GetIconOfUpgradeMaterial(int index) => GetUpgradeMaterials()[index].GetSprite();

    public void MarkAsPurchased() => purchased = true;
    public void SetAllocated(bool allocated) => this.allocated = allocated;

    /// <summary>The price of the artifact: jewels, or pieces of its first material.</summary>
    public AssetInfoClass GetPurchasePrice()
    {
        if (CurrentDefinition.Jewels > 0)
            return Reward.Asset(eAssetType.Jewel, CurrentDefinition.Jewels);
        ItemInfo material = GetUpgradeMaterials()[0];
        return Reward.Item(material.itemID, material.itemQuality, CurrentDefinition.Pieces);
    }

    public long GetAmountForPurchase() => GetPurchasePrice().amount;
}
