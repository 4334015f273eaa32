namespace Vellicor.Game;

/// <summary>Marks the way to the boots, and to a free place for what was bought.</summary>
public sealed partial class ArtifactUI
{
    static bool HasEmptySlot => Artifacts.GetAllocatedArtifactList().Count < Player.GetArtifactSlotCount();

    /// <summary>It works as soon as it stands in a free place; the boots come first.</summary>
    internal static UserArtifactInfo? ArtifactToPlace => HasEmptySlot ? Artifacts.GetUnAllocatedArtifactList().MaxBy(IsBoots) : null;

    /// <summary>
    /// The only ones that are worth their price to everybody: without the boots, heroes whom nobody watches earn the gold of the first stage, with
    /// them that of all. What other artifacts add is hardly seen in weeks.
    /// </summary>
    static UserArtifactInfo? MissingBoots => Artifacts.GetArtifact(eArtifactType.StageJump) is { purchased: false } boots && HasEmptySlot ? boots : null;

    /// <summary>What the boots cost: no mark leads to spending it on anything else.</summary>
    internal static long JewelsSavedForBoots => MissingBoots?.GetAmountForPurchase() ?? 0;

    internal static UserArtifactInfo? ArtifactToBuy => DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, JewelsSavedForBoots) ? MissingBoots : null;

    public bool HasMark() => ArtifactToPlace is not null || ArtifactToBuy is not null;

    static bool IsBoots(UserArtifactInfo artifact) => artifact.artifactType == eArtifactType.StageJump;
}
