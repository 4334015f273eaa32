namespace Vellicor.Game;

/// <summary>This part of the class gives the gear that nobody wears to the heroes, piece by piece.</summary>
sealed partial class GearPlan
{
    /// <summary>
    /// Gives the items that nobody wears to the heroes until none of the remaining ones makes anybody stronger. This takes several rounds, because each new
    /// piece changes how much the others add to its wearer's strength. Weapons come last: who makes the most of one depends on the armour that each hero gets.
    /// Otherwise the plan would promise a weapon to another hero as soon as somebody has put on his armour.
    /// </summary>
    void DistributeGear(List<ItemInfo> freeItems)
    {
        IEnumerable<ItemInfo> freeGear = freeItems.Where(item => item.IsHeroEquipmentItem());
        List<FreePiece>[] piecesByType =
        [
            .. freeGear.OrderBy(item => item.IsWeapon())
                .GroupBy(item => item.equipmentType, CreateFreePiece)
                .Select(pieces => pieces.ToList()),
        ];
        bool hasAnyoneImproved;
        do
        {
            hasAnyoneImproved = false;
            foreach (List<FreePiece> piecesOfOneType in piecesByType)
                if (TryImproveOutfits(piecesOfOneType))
                    hasAnyoneImproved = true;
        }
        while (hasAnyoneImproved);
    }

    /// <summary>Gives each piece to the hero whom it helps most, beginning with the largest gain. A piece that is replaced can go to another hero.</summary>
    /// <param name="freePieces">Pieces of one type of equipment that nobody wears.</param>
    /// <returns>Whether anybody has become stronger.</returns>
    bool TryImproveOutfits(List<FreePiece> freePieces)
    {
        bool hasImproved = false;
        while (true)
        {
            GearChange? bestChange = FindBestChange(freePieces);
            if (bestChange is null)
                return hasImproved;

            GearChange change = bestChange.Value;
            ItemInfo? replacedItem = change.Outfit[change.Slot];
            FreePiece newPiece = freePieces[change.PieceIndex];
            change.Outfit.PutOn(change.Slot, newPiece.Item, newPiece.Stats);
            if (replacedItem is null)
                freePieces.RemoveAt(change.PieceIndex);
            else
                freePieces[change.PieceIndex] = CreateFreePiece(replacedItem);
            hasImproved = true;
        }
    }

    /// <summary>The change that brings the largest gain in strength, or null if none of the pieces makes anybody stronger.</summary>
    /// <param name="freePieces">Pieces of one type of equipment that nobody wears.</param>
    GearChange? FindBestChange(List<FreePiece> freePieces)
    {
        if (freePieces.Count == 0)
            return null;

        GearChange? bestChange = null;
        float bestGain = 0f;
        foreach (Outfit outfit in outfits)
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            {
                bool isLocked = outfit.Hero.GetItem(slot) is { itemLock: true };
                if (isLocked || !freePieces[0].Item.CanEquipItemOnSlot(slot))
                    continue;

                // A piece is never replaced by one of a lower quality. A higher quality also brings higher rates, such as that of critical hits, and the hero's
                // strength doesn't include them.
                eItemQuality minQuality = outfit[slot]?.itemQuality ?? eItemQuality.C;
                for (int pieceIndex = 0; pieceIndex < freePieces.Count; pieceIndex++)
                {
                    FreePiece piece = freePieces[pieceIndex];
                    if (piece.Item.itemQuality < minQuality)
                        continue;
                    float gain = outfit.GetGain(slot, piece.Stats);
                    if (gain > bestGain && outfit.Hero.CanWear(piece.Item))
                    {
                        bestChange = new GearChange(outfit, slot, pieceIndex);
                        bestGain = gain;
                    }
                }
            }
        return bestChange;
    }
}
