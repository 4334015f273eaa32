namespace Vellicor.Game;

/// <summary>
/// Decides who should wear which piece of gear. The heroes keep what they wear until a piece that nobody wears makes one of them stronger. Such a piece goes to
/// the hero whom it helps most.
/// </summary>
sealed partial class GearPlan
{
    /// <summary>A piece that no hero wears in this plan yet, with the stats by which the plan compares it.</summary>
    readonly record struct FreePiece(ItemInfo Item, CombatStats Stats);

    /// <summary>The step that puts a piece from the list of free pieces into a slot of a hero.</summary>
    /// <param name="PieceIndex">The piece's index in the list of free pieces.</param>
    readonly record struct GearChange(Outfit Outfit, eEquipSlotType Slot, int PieceIndex);

    readonly Func<ItemInfo, CombatStats> getStats;
    readonly List<Outfit> outfits;
    readonly HashSet<ItemInfo> plannedPieces;

    /// <summary>
    /// The lowest quality among the planned runes, or null while a rune slot is empty. Another rune is useful only if its quality is higher: strength can't
    /// compare runes, because it doesn't include most of the stats that they raise.
    /// </summary>
    readonly eItemQuality? lowestRuneQuality;

    /// <summary>Plans what the heroes should wear. They begin with what they wear now.</summary>
    /// <param name="freeItems">Items that nobody wears. Among equal ones, the first is taken.</param>
    /// <param name="getStats">Returns the stats by which the plan compares an item.</param>
    /// <param name="wornRunes">Runes that the party wears. They work for all heroes together.</param>
    /// <param name="runeSlotCount">Rune slots of the whole party. With 0, the plan is made without runes.</param>
    public GearPlan(
        List<Hero> heroes, List<ItemInfo> freeItems, Func<ItemInfo, CombatStats> getStats, List<ItemInfo>? wornRunes = null, int runeSlotCount = 0)
    {
        this.getStats = getStats;
        outfits = heroes.ConvertAll(hero => new Outfit(hero, getStats));
        DistributeGear(freeItems);

        IEnumerable<ItemInfo> allRunes = freeItems.Where(item => item.IsRune()).Concat(wornRunes ?? []);
        ItemInfo[] bestRunes = [.. allRunes
            .OrderByDescending(rune => rune.itemQuality)
            .ThenByDescending(rune => rune.equipped)
            .ThenByDescending(GetGainForAll)
            .Take(runeSlotCount)];
        lowestRuneQuality = GetLowestQuality(bestRunes, runeSlotCount);

        Pieces = [.. outfits.SelectMany(outfit => outfit.Pieces), .. bestRunes];
        plannedPieces = [.. Pieces];
    }

    /// <summary>All gear and runes that somebody should wear.</summary>
    public ItemInfo[] Pieces { get; }

    /// <summary>The items in mails that were considered when this plan was made. The key of an item is the entry of the mail that contains it.</summary>
    public Dictionary<AssetInfoClass, ItemInfo> MailedItems { get; init; } = [];

    /// <summary>The planned gear of a hero, or null if the plan was made without that hero.</summary>
    public Outfit? FindOutfit(Hero hero) => outfits.Find(outfit => outfit.Hero == hero);

    /// <summary>
    /// The hero who should wear a piece, and the slot for it. Null if no hero should wear it. Also null for a rune, because runes belong to the whole party.
    /// </summary>
    public (Hero Hero, eEquipSlotType Slot)? FindWearer(ItemInfo piece)
    {
        foreach (Outfit outfit in outfits)
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
                if (outfit[slot] == piece)
                    return (outfit.Hero, slot);
        return null;
    }

    /// <summary>Whether nobody should wear the item.</summary>
    public bool IsSpare(ItemInfo item) => !plannedPieces.Contains(item);

    /// <summary>Whether a reward in a mail is a piece that somebody should wear.</summary>
    public bool IsMailedPieceUseful(AssetInfoClass reward) => MailedItems.TryGetValue(reward, out ItemInfo? item) && !IsSpare(item);

    /// <summary>Whether a hero would wear a newly found item, in an empty slot or instead of a planned piece.</summary>
    public bool WouldAnyoneWear(ItemInfo foundItem)
    {
        foundItem.ComputeStatLines();
        if (foundItem.IsRune())
            return lowestRuneQuality is null || foundItem.itemQuality > lowestRuneQuality;
        return foundItem.IsHeroEquipmentItem() && FindBestChange([CreateFreePiece(foundItem)]) is not null;
    }

    static eItemQuality? GetLowestQuality(ItemInfo[] bestRunes, int runeSlotCount)
    {
        bool isAnySlotEmpty = bestRunes.Length < runeSlotCount;
        if (isAnySlotEmpty)
            return null;
        const eItemQuality highestQuality = eItemQuality.S;
        return bestRunes.Length > 0 ? bestRunes[^1].itemQuality : highestQuality;    // Without slots, no rune may count as better.
    }

    float GetGainForAll(ItemInfo rune)
    {
        CombatStats stats = getStats(rune);
        return outfits.Sum(outfit => outfit.GetGain(stats));
    }

    FreePiece CreateFreePiece(ItemInfo item) => new(item, getStats(item));
}
