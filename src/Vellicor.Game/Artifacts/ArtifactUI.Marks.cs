namespace Vellicor.Game;

/// <summary>
/// The marks of the artifact tab. They lead to the Swift Boots, the artifact that the player should buy first, and to artifacts that aren't in a slot yet.
/// </summary>
public sealed partial class ArtifactUI
{
    static bool HasEmptySlot => Artifacts.GetAllocatedArtifactList().Count < Player.GetArtifactSlotCount();

    /// <summary>
    /// An owned artifact that the player should put into an empty slot, because it has no effect outside of one. Null if there is no such artifact or no empty slot.
    /// </summary>
    internal static UserArtifactInfo? ArtifactToPlace => HasEmptySlot ? Artifacts.GetUnAllocatedArtifactList().MaxBy(AreSwiftBoots) : null;

    /// <summary>
    /// The Swift Boots, as long as the player doesn't own them and has a slot for them. Otherwise null. Only this artifact is worth its price to every player:
    /// with the boots, the gold for the time away comes from all cleared stages; without them, only from the first one. The effect of other artifacts can
    /// hardly be noticed for weeks.
    /// </summary>
    static UserArtifactInfo? MissingBoots
    {
        get
        {
            UserArtifactInfo boots = Artifacts.GetArtifact(eArtifactType.StageJump);
            return !boots.purchased && HasEmptySlot ? boots : null;
        }
    }

    /// <summary>The price of the Swift Boots while the player should save for them, or 0. No mark leads to spending these jewels on anything else.</summary>
    internal static long JewelsSavedForBoots => MissingBoots?.GetAmountForPurchase() ?? 0;

    /// <summary>The artifact to which a mark leads in the shop: the Swift Boots, once the player can pay for them. Otherwise null.</summary>
    internal static UserArtifactInfo? ArtifactToBuy => DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, JewelsSavedForBoots) ? MissingBoots : null;

    public bool HasMark() => ArtifactToPlace is not null || ArtifactToBuy is not null;

    static bool AreSwiftBoots(UserArtifactInfo artifact) => artifact.artifactType == eArtifactType.StageJump;
}
