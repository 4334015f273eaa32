namespace Vellicor.Game;

/// <summary>What would serve a hero better than what it wears.</summary>
public abstract partial class ItemContainer<T>
{
    readonly Fitting fitting = new();

    public bool ExistAutoEquipItem(UserCharacterInfo character)
    {
        fitting.Begin(character);
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            if (fitting.Fill(slot, GetItemDataList()) is not null)
                return true;
        return false;
    }

    /// <summary>The best item for each slot that can be filled better.</summary>
    public List<SelectItemInfo> GetEquipAbleItemInfoList(UserCharacterInfo character)
    {
        List<SelectItemInfo> best = [];
        fitting.Begin(character);
        foreach (eEquipSlotType slot in SlotsToFill(character))
            if (fitting.Fill(slot, GetItemDataList()) is { } pick)
            {
                pick.toEquipSlotType = slot;
                best.Add(new SelectItemInfo { item = pick });
            }
        return best;
    }

    /// <summary>Those that would serve a placed hero better than what it wears.</summary>
    public List<ItemInfo> GetBetterThanWorn(List<ItemInfo> items)
    {
        HashSet<ItemInfo> wanted = [.. from hero in Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
                                       from proposal in GetEquipAbleItemInfoList(hero)
                                       select proposal.item];
        return items.FindAll(wanted.Contains);
    }

    /// <summary>Of the two fingers, the one with the weaker ring comes first: so the two best rings are worn in the end.</summary>
    IEnumerable<eEquipSlotType> SlotsToFill(UserCharacterInfo character) => Enumerable.Range(0, (int)eEquipSlotType.Max)
        .Select(slot => (eEquipSlotType)slot)
        .OrderBy(slot => slot < eEquipSlotType.Ring1 ? -1 : character.GetItem(slot) is { } ring ? fitting.GetGain(ring) : 0);
}
