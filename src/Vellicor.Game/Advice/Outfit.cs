namespace Vellicor.Game;

/// <summary>What a hero wears, or shall wear. Pieces are only tried on: the hero keeps what it has.</summary>
sealed class Outfit
{
    /// <summary>Of two equal pieces neither is better by so little: they would be changed without end.</summary>
    const float Rounding = 1e-5f;

    readonly ItemInfo?[] pieces = new ItemInfo?[(int)eEquipSlotType.Max];
    readonly CombatStats[] worths = new CombatStats[(int)eEquipSlotType.Max];
    readonly float factor;
    CombatStats all;

    /// <param name="worthOf">Of what the hero wears now.</param>
    public Outfit(UserCharacterInfo hero, Func<ItemInfo, CombatStats> worthOf)
    {
        (Hero, factor, all) = (hero, hero.GradeFactor, CombatStats.GetStats(hero));
        Strength = all.ToStrength() * factor;
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            if (hero.GetItem(slot) is { } worn)
                Put(slot, worn, worthOf(worn));
    }

    public UserCharacterInfo Hero { get; }

    public ItemInfo? this[eEquipSlotType slot] => pieces[(int)slot];
    public IEnumerable<ItemInfo> Pieces => pieces.OfType<ItemInfo>();

    public float Strength { get; private set; }

    /// <summary>By so much another piece in this place makes the hero stronger. Any piece is more than none.</summary>
    public float GetGain(eEquipSlotType slot, CombatStats worth) =>
        GetGain(worth - worths[(int)slot]) + (pieces[(int)slot] is null ? Rounding : -Rounding) * Strength;

    public float GetGain(CombatStats more) => (all + more).ToStrength() * factor - Strength;

    public void Put(eEquipSlotType slot, ItemInfo piece, CombatStats worth)
    {
        all += worth - worths[(int)slot];
        (pieces[(int)slot], worths[(int)slot]) = (piece, worth);
        Strength = all.ToStrength() * factor;
    }
}
