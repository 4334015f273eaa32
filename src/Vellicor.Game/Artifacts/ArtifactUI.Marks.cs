namespace Vellicor.Game;

/// <summary>
/// The marks of the artifact tab, which are red dots that lead the player to something useful. Here, this is the artifact that he should buy first, the Swift
/// Boots, and artifacts that aren't in a slot yet.
/// </summary>
public sealed partial class ArtifactUI
{
    static bool HasEmptySlot => Artifacts.GetAllocatedArtifactList().Count < Player.GetArtifactSlotCount();

    /// <summary>
    /// An owned artifact that the player should put into an empty slot, because it has no effect outside of one. Null if there is no such artifact or no empty slot.
    /// </summary>
    internal static UserArtifactInfo? ArtifactToPlace
    {
        get
        {
            if (!HasEmptySlot)
                return null;
            List<UserArtifactInfo> unplacedArtifacts = Artifacts.GetUnAllocatedArtifactList();
            return unplacedArtifacts.Find(AreSwiftBoots) ?? unplacedArtifacts.FirstOrDefault();
        }
    }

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

    /// <summary>
    /// The price of the Swift Boots while the player should save jewels for them, or 0. During this time, no mark (a red dot that recommends something) leads
    /// him to spend these jewels on anything else.
    /// </summary>
    internal static long JewelsSavedForBoots => MissingBoots?.GetAmountForPurchase() ?? 0;

    /// <summary>
    /// The artifact that the player should buy now, so that a mark (a red dot) leads to it in the shop: the Swift Boots, once he can pay for them. Otherwise
    /// null.
    /// </summary>
    internal static UserArtifactInfo? ArtifactToBuy => DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, JewelsSavedForBoots) ? MissingBoots : null;

    public bool HasMark() => ArtifactToPlace is not null || ArtifactToBuy is not null;

    static bool AreSwiftBoots(UserArtifactInfo artifact) => artifact.artifactType == eArtifactType.StageJump;
}
