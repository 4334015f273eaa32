namespace Vellicor.Game;

/// <summary>
/// Decides where the artifact tab has marks (red dots). They lead the player to owned artifacts that he hasn't put into a slot yet, and to the Swift Boots,
/// which he should buy before all other artifacts.
/// </summary>
public sealed partial class ArtifactUI
{
    static bool HasEmptySlot => Artifacts.GetAllocatedArtifactList().Count < Player.GetArtifactSlotCount();

    /// <summary>
    /// An owned artifact that the player should put into an empty slot, because an artifact only has an effect in a slot. Null if all owned artifacts are in
    /// slots, or no slot is empty.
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
    /// The Swift Boots, an artifact, if the player doesn't own them and has an empty slot for them. Otherwise null. They are the only artifact that is worth
    /// its price to every player: while the game is closed, a party with the boots earns the gold of all its cleared stages, and a party without them only that
    /// of the first stage.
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
    /// The price of the Swift Boots while the player should save jewels for them, otherwise 0. While he is saving, no mark (a red dot that recommends
    /// something) leads him to spend these jewels on anything else.
    /// </summary>
    internal static long JewelsSavedForBoots => MissingBoots?.GetAmountForPurchase() ?? 0;

    /// <summary>
    /// The artifact that has a mark (a red dot) in the shop, because the player should buy it now: the Swift Boots, if he can pay for them. Otherwise null.
    /// </summary>
    internal static UserArtifactInfo? ArtifactToBuy => DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, JewelsSavedForBoots) ? MissingBoots : null;

    public bool HasMark() => ArtifactToPlace is not null || ArtifactToBuy is not null;

    static bool AreSwiftBoots(UserArtifactInfo artifact) => artifact.artifactType == eArtifactType.StageJump;
}
