namespace Vellicor.Game;

/// <summary>
/// Who wears what: of all that some heroes wear and that lies free, each place gets the piece with which they are strongest together, and so do the
/// places for runes.
/// </summary>
sealed class GearPlan
{
    public const int FirstLevels = 5;

    readonly record struct Piece(ItemInfo Item, CombatStats Worth);

    readonly Func<ItemInfo, CombatStats> worthOf;
    readonly List<Outfit> outfits;
    readonly HashSet<ItemInfo> used;

    /// <summary>Only a rune of a higher grade finds a place; any while one stays free. What most of them raise doesn't count as strength.</summary>
    readonly eItemQuality? leastRune;

    /// <param name="free">Of two equal ones the first is taken, as of the runes.</param>
    /// <param name="worthOf">For how strong a piece counts.</param>
    public GearPlan(List<UserCharacterInfo> heroes, List<ItemInfo> free, Func<ItemInfo, CombatStats> worthOf, List<ItemInfo>? wornRunes = null, int runePlaces = 0)
    {
        this.worthOf = worthOf;
        outfits = heroes.ConvertAll(hero => new Outfit(hero, worthOf));
        List<Piece>[] kinds = [.. free.Where(item => item.IsHeroEquipmentItem()).GroupBy(item => item.equipmentType, PieceOf).Select(kind => kind.ToList())];
        while (kinds.Count(Improve) > 0) { }
        ItemInfo[] best = [.. free.FindAll(item => item.IsRune()).Concat(wornRunes ?? [])
            .OrderByDescending(rune => rune.itemQuality).ThenByDescending(rune => rune.equipped).ThenByDescending(GetGain).Take(runePlaces)];
        leastRune = best.Length < runePlaces ? null : best.LastOrDefault()?.itemQuality ?? eItemQuality.S;
        Pieces = [.. outfits.SelectMany(outfit => outfit.Pieces), .. best];
        used = [.. Pieces];
    }

    /// <summary>The pieces that wait in mails.</summary>
    public Dictionary<AssetInfoClass, ItemInfo> Mailed { get; init; } = [];

    /// <summary>All that shall be worn.</summary>
    public ItemInfo[] Pieces { get; }

    public Outfit? this[UserCharacterInfo hero] => outfits.Find(outfit => outfit.Hero == hero);

    /// <summary>Who shall wear it, and where.</summary>
    public (Outfit, eEquipSlotType)? Find(ItemInfo piece)
    {
        foreach (Outfit outfit in outfits)
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
                if (outfit[slot] == piece)
                    return (outfit, slot);
        return null;
    }

    /// <summary>Nobody shall wear it.</summary>
    public bool IsSpare(ItemInfo piece) => !used.Contains(piece);

    /// <summary>It brings what somebody shall wear.</summary>
    public bool NeedsMail(MailInfo mail) => mail.assetList.Exists(goods => Mailed.TryGetValue(goods, out ItemInfo? piece) && !IsSpare(piece));

    /// <summary>If this one were there besides, somebody would wear it.</summary>
    public bool HasUseFor(ItemInfo found)
    {
        found.SetData();
        return found.IsRune() ? leastRune is null || found.itemQuality > leastRune : found.IsHeroEquipmentItem() && FindBest([PieceOf(found)]) is not null;
    }

    float GetGain(ItemInfo rune)
    {
        CombatStats worth = worthOf(rune);
        return outfits.Sum(outfit => outfit.GetGain(worth));
    }

    /// <summary>Gives each of these pieces to whom it helps most, the best first. What that hero has worn is free then.</summary>
    /// <returns>Whether that made anybody stronger.</returns>
    bool Improve(List<Piece> kind)
    {
        bool isBetter = false;
        for (; FindBest(kind) is var (outfit, slot, index); isBetter = true)
        {
            ItemInfo? old = outfit[slot];
            outfit.Put(slot, kind[index].Item, kind[index].Worth);
            if (old is null)
                kind.RemoveAt(index);
            else
                kind[index] = PieceOf(old);
        }
        return isBetter;
    }

    /// <summary>A locked piece is never replaced, nor one of a higher grade: its rates don't count as strength.</summary>
    (Outfit, eEquipSlotType, int)? FindBest(List<Piece> kind)
    {
        (Outfit, eEquipSlotType, int)? best = null;
        float most = 0f;
        foreach (Outfit outfit in outfits)
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            {
                if (kind.Count == 0 || !kind[0].Item.CanEquipItemOnSlot(slot) || outfit.Hero.GetItem(slot) is { itemLock: true })
                    continue;
                eItemQuality least = outfit[slot]?.itemQuality ?? eItemQuality.C;
                for (int i = 0; i < kind.Count; i++)
                    if (kind[i].Item.itemQuality >= least && outfit.GetGain(slot, kind[i].Worth) is var gain && gain > most && outfit.Hero.CanEquipmentItem(kind[i].Item))
                        (best, most) = ((outfit, slot, i), gain);
            }
        return best;
    }

    Piece PieceOf(ItemInfo item) => new(item, worthOf(item));

    /// <summary>Levels that are still to come count a little less than those that are there.</summary>
    public static CombatStats AfterFirstLevels(ItemInfo item) => FirstLevels - item.reinforceLevel is > 0 and var missing
        ? CombatStats.GetStats(item.AtLevel(FirstLevels)) * (1f - 0.002f * missing) : CombatStats.GetStats(item);
}
