namespace Vellicor.Game;

/// <summary>Marks the way to the boots, and to a free place for what was bought.</summary>
public sealed partial class ArtifactUI
{
    static bool HasPlace => Artifacts.GetAllocatedArtifactList().Count < Player.GetArtifactSlotCount();

    /// <summary>It works as soon as it stands in a free place; the boots come first.</summary>
    internal static UserArtifactInfo? ToPlace => HasPlace ? Artifacts.GetUnAllocatedArtifactList().MaxBy(IsBoots) : null;

    /// <summary>
    /// The only ones that are worth their price to everybody: without the boots, heroes whom nobody watches earn the gold of the first stage, with
    /// them that of all. What other artifacts add is hardly seen in weeks.
    /// </summary>
    static UserArtifactInfo? MissingBoots => Artifacts.GetArtifact(eArtifactType.StageJump) is { purchased: false } boots && HasPlace ? boots : null;

    /// <summary>What the boots cost: no mark leads to spending it on anything else.</summary>
    internal static long SavedJewels => MissingBoots?.GetAmountForPurchase() ?? 0;

    internal static UserArtifactInfo? ToBuy => DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, SavedJewels) ? MissingBoots : null;

    public bool HasMark() => ToPlace is not null || ToBuy is not null;

    static bool IsBoots(UserArtifactInfo artifact) => artifact.artifactType == eArtifactType.StageJump;
}
