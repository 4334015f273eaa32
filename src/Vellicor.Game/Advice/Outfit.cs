namespace Vellicor.Game;

/// <summary>A copy of a hero's gear in which pieces can be replaced, to compare the hero's strength. The hero's real gear stays as it is.</summary>
sealed class Outfit
{
    /// <summary>
    /// A piece replaces another one only if it raises the hero's strength by more than this ratio. Otherwise, rounding errors could let two equal pieces
    /// replace each other forever.
    /// </summary>
    const float MinGainRatio = 1e-5f;

    /// <summary>The piece in each slot, with <see cref="eEquipSlotType"/> as the index.</summary>
    readonly ItemInfo?[] pieces = new ItemInfo?[(int)eEquipSlotType.Max];

    /// <summary>The stats of the piece in each slot, zero for an empty slot.</summary>
    readonly CombatStats[] pieceStats = new CombatStats[(int)eEquipSlotType.Max];

    /// <summary>The factor by which the hero's grade multiplies all stats.</summary>
    readonly float gradeFactor;

    /// <summary>The stats of the hero and of all pieces together.</summary>
    CombatStats totalStats;

    /// <summary>Creates an outfit from the gear that the hero wears.</summary>
    /// <param name="getStats">Returns the stats that a piece adds to the hero. They may be higher than its present ones, to plan with the piece as if it were
    /// upgraded.</param>
    public Outfit(Hero hero, Func<ItemInfo, CombatStats> getStats)
    {
        Hero = hero;
        gradeFactor = hero.GradeFactor;
        totalStats = CombatStats.GetStatsWithoutGear(hero);
        Strength = GetStrength(totalStats);

        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            if (hero.GetItem(slot) is { } wornPiece)
                PutOn(slot, wornPiece, getStats(wornPiece));
    }

    public Hero Hero { get; }

    /// <summary>The hero's strength with all pieces of the outfit.</summary>
    public float Strength { get; private set; }

    public IEnumerable<ItemInfo> Pieces => pieces.OfType<ItemInfo>();

    public ItemInfo? this[eEquipSlotType slot] => pieces[(int)slot];

    /// <summary>
    /// The strength that the hero gains if a piece with these stats replaces the one in the slot. An equal piece counts as a small loss, so that it isn't
    /// exchanged. For an empty slot, any piece counts as a gain.
    /// </summary>
    public float GetGain(eEquipSlotType slot, CombatStats newPieceStats)
    {
        float gain = GetGain(newPieceStats - pieceStats[(int)slot]);
        float minGain = MinGainRatio * Strength;
        bool isSlotEmpty = pieces[(int)slot] is null;
        return isSlotEmpty ? gain + minGain : gain - minGain;
    }

    public float GetGain(CombatStats addedStats) => GetStrength(totalStats + addedStats) - Strength;

    /// <summary>Puts a piece into a slot, in place of the one that is there.</summary>
    public void PutOn(eEquipSlotType slot, ItemInfo piece, CombatStats stats)
    {
        totalStats += stats - pieceStats[(int)slot];
        pieces[(int)slot] = piece;
        pieceStats[(int)slot] = stats;
        Strength = GetStrength(totalStats);
    }

    float GetStrength(CombatStats stats) => stats.ToStrength() * gradeFactor;
}
