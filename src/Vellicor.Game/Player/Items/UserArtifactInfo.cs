namespace Vellicor.Game;

/// <summary>A permanent relic. Its level raises what it does.</summary>
public sealed partial class UserArtifactInfo(eArtifactType artifactType) : UserArtifactInfoClass
{
    /// <summary>The game can't go faster. Older saves may hold a watch with more levels than that takes.</summary>
    const float MaxSpeed = 0.3f;

    public readonly eArtifactType artifactType = artifactType;

    ItemInfo[]? itemForUpgrade;

    /// <summary>As it holds on the player's main server.</summary>
    Row row => RowOf(artifactType);

    public float GetValue()
    {
        Row row = this.row;
        float value = row.Factor * (row.Base * grade + grade * (row.Increase * (level - 1)));
        return artifactType switch
        {
            eArtifactType.AncientScroll or eArtifactType.ReviveBook => Math.Clamp(value, 0f, 1f),
            eArtifactType.MagicTimer => Math.Clamp(value, 0f, MaxSpeed),
            eArtifactType.StageJump => level,
            _ => value,
        };
    }

    public float GetValuePercentage() => GetValue() * 100f;
    public eArtifactAbilityType GetAbility() => (eArtifactAbilityType)(artifactType + 1);
    public string GetName() => Locale.Text(row.Name);
    public Atlas? GetAtlas() => Util.GetAtlas(row.Atlas);
    public string GetIcon() => row.Icon;

    public string GetDescript()
    {
        float value = GetValue();
        return artifactType switch
        {
            eArtifactType.WorldMapDungeonTimer => Phrase.NameAndValue(Locale.Text(row.Description), Locale.Text("{0}분", Points(value))),
            eArtifactType.StageJump => Locale.Text(row.Description, value),
            eArtifactType.HerosBook =>
                Locale.Text(row.Description, value.ToNumberFormat(), (value + CommonDefinition.MAX_BASE_SILVER_LEVEL_UP).ToNumberFormat()),
            eArtifactType.MagesHand or eArtifactType.GoldenFishingNeedle => Locale.Text(row.Description, Points(value)),
            _ => Locale.Text(row.Description, (value * 100f).ToDecimalPointFormat(1)),
        };

        static string Points(float value) => Util.ToLong(value * 100f).ToNumberFormat();
    }

    /// <summary>With a remark on where it counts, if there is one.</summary>
    public string GetFullDescript() => row.Remark.Length == 0 ? GetDescript()
        : $"{GetDescript()} ({Locale.Text(row.Remark).Replace("* ", Phrase.WithoutLineBreaks("* "), StringComparison.Ordinal)})";

    public int GetLevel() => level;
    public void IncreaseLevel() => level++;

    /// <summary>Some have no highest level.</summary>
    public bool CanLevelUp() => row.MaxLevel == 0 || level < row.MaxLevel;

    /// <summary>So many of each item for the next level.</summary>
    public int GetAmountForLevelUp() => row.CostFactor * (int)Util.ToLong(MathF.Pow(level, 1.2f));

    public ItemInfo[] GetItemForUpgrade() => itemForUpgrade ??=
        [.. row.Materials.Select(id => ItemData.Instance.GetItem(id, row.Quality)!)];

    /// <summary>The item's name, and below it what it is for.</summary>
    public string GetItemTooltipForUpgrade(int index)
    {
        ItemInfo item = GetItemForUpgrade()[index];
        return $"{item.GetItemNameBBCode(needShort: false)}\r\n{item.tooltip}";
    }

    public Atlas GetItemAtlasForUpgrade(int index) => GetItemForUpgrade()[index].GetAtlas();
    public string GetItemIconForUpgrade(int index) => GetItemForUpgrade()[index].GetSprite();

    public void DoPurchase() => purchased = true;
    public void SetAllocated(bool allocated) => this.allocated = allocated;

    public AssetInfoClass GetPurchaseAsset() =>
        row.Jewels > 0 ? Reward.Asset(eAssetType.Jewel, row.Jewels) : Reward.Item(row.Materials[0], row.Quality, row.Pieces);

    public long GetAmountForPurchase() => GetPurchaseAsset().amount;
}
