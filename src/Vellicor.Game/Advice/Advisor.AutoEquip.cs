namespace Vellicor.Game;

/// <summary>
/// This part of the class finds the gear that "Auto Equip" offers: the best for one hero, whoever else could use it. It doesn't use a <see cref="GearPlan"/>,
/// in which no piece replaces one of a higher quality. A hero who has taken everything off would then miss stronger pieces.
/// </summary>
public sealed partial class Advisor
{
    /// <summary>The pieces of the bag that together make the hero as strong as possible, each with its slot. Empty if he wears the best gear already.</summary>
    public List<SelectItemInfo> GetBetterGear(Hero hero)
    {
        var outfit = new Outfit(hero, CombatStats.GetStats);
        List<(ItemInfo Piece, CombatStats Stats)> wearablePieces = Bag.FindAll(hero.CanWear).ConvertAll(piece => (piece, CombatStats.GetStats(piece)));

        // The search takes one piece at a time, because each new piece changes how much the others add.
        while (FindBestChange(outfit, wearablePieces) is var (slot, piece, stats))
            outfit.PutOn(slot, piece, stats);

        List<SelectItemInfo> newPieces = [];
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            if (outfit[slot] is { } piece && piece != hero.GetItem(slot))
                newPieces.Add(new(piece, slot));
        return newPieces;
    }

    /// <summary>The piece that adds most to the outfit, with its slot. Null if no piece makes the hero stronger.</summary>
    static (eEquipSlotType Slot, ItemInfo Piece, CombatStats Stats)? FindBestChange(Outfit outfit, List<(ItemInfo Piece, CombatStats Stats)> wearablePieces)
    {
        (eEquipSlotType, ItemInfo, CombatStats)? bestChange = null;
        float bestGain = 0f;
        foreach (var (piece, stats) in wearablePieces)
        {
            if (outfit.Pieces.Contains(piece))
                continue;
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            {
                if (!piece.CanEquipItemOnSlot(slot) || !CanReplaceWornPiece(outfit.Hero, slot, piece))
                    continue;
                float gain = outfit.GetGain(slot, stats);
                if (gain > bestGain)
                {
                    bestChange = (slot, piece, stats);
                    bestGain = gain;
                }
            }
        }
        return bestChange;
    }

    /// <summary>
    /// Whether "Auto Equip" may put a piece into this slot. What the hero wears now stays there if it is locked, or if it has a higher quality: that also brings
    /// higher rates, such as that of critical hits, and the hero's strength doesn't include them.
    /// </summary>
    static bool CanReplaceWornPiece(Hero hero, eEquipSlotType slot, ItemInfo newPiece)
    {
        ItemInfo? wornPiece = hero.GetItem(slot);
        if (wornPiece is null)
            return true;
        return !wornPiece.itemLock && newPiece.itemQuality >= wornPiece.itemQuality;
    }
}
