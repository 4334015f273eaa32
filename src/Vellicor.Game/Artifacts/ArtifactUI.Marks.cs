namespace Vellicor.Game;

/// <summary>
/// Decides where the artifact tab has marks (red dots). They lead the player to owned artifacts that he hasn't put into a slot yet, to the Swift Boots, and to
/// artifacts that cost only materials.
/// </summary>
public sealed partial class ArtifactUI
{
    /// <summary>The artifacts that are sold for materials, the most useful first. There are slots for about half of them.</summary>
    static readonly eArtifactType[] artifactsForMaterials =
    [
        eArtifactType.MagicTimer, eArtifactType.PiggyBank, eArtifactType.AncientScroll, eArtifactType.AncientSword, eArtifactType.AncientStaff,
        eArtifactType.ReviveBook, eArtifactType.SilverDrop, eArtifactType.AncientBow, eArtifactType.RuneScroll,
    ];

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
    /// its jewels to every player: while the game is closed, a party with the boots earns the gold of all its cleared stages, and a party without them only
    /// that of the first stage.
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
    /// The artifact that has a mark (a red dot) in the shop, because the player should buy it now: the Swift Boots, if he can pay for them, and otherwise one
    /// that costs only materials. Null if there is none.
    /// </summary>
    internal static UserArtifactInfo? ArtifactToBuy
    {
        get
        {
            UserArtifactInfo? payableBoots = DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, JewelsSavedForBoots) ? MissingBoots : null;
            return payableBoots ?? PayableArtifactForMaterials;
        }
    }

    /// <summary>
    /// The most useful artifact for whose price the player has the materials, if it will find an empty slot. Each artifact that he owns needs one, and one is
    /// kept for the Swift Boots until he owns them.
    /// </summary>
    static UserArtifactInfo? PayableArtifactForMaterials
    {
        get
        {
            int ownedCount = Artifacts.GetAllocatedArtifactList().Count + Artifacts.GetUnAllocatedArtifactList().Count;
            int slotsForBoots = Artifacts.GetArtifact(eArtifactType.StageJump).purchased ? 0 : 1;
            if (ownedCount + slotsForBoots >= Player.GetArtifactSlotCount())
                return null;
            return artifactsForMaterials.Select(Artifacts.GetArtifact).FirstOrDefault(artifact => !artifact.purchased && HasMaterialsFor(artifact));
        }
    }

    static bool HasMaterialsFor(UserArtifactInfo artifact)
    {
        ItemInfo material = artifact.GetUpgradeMaterials()[0];
        return InventoryManager.Instance.IsEnoughItem(material, (int)artifact.GetAmountForPurchase());
    }

    public bool HasMark() => ArtifactToPlace is not null || ArtifactToBuy is not null;

    static bool AreSwiftBoots(UserArtifactInfo artifact) => artifact.artifactType == eArtifactType.StageJump;
}
