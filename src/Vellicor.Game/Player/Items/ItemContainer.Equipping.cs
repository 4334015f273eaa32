namespace Vellicor.Game;

/// <summary>What would serve a hero better than what it wears.</summary>
public abstract partial class ItemContainer<T>
{
    readonly Fitting fitting = new();

    public bool ExistAutoEquipItem(UserCharacterInfo character) => fitting.Begin(character).FillAny(GetItemDataList());

    /// <summary>The best item for each slot that can be filled better.</summary>
    public List<SelectItemInfo> GetEquipAbleItemInfoList(UserCharacterInfo character) =>
        [.. fitting.Begin(character).FillAll(GetItemDataList()).Select(item => new SelectItemInfo { item = item })];

    /// <summary>Those that would serve a placed hero better than what it wears.</summary>
    public List<ItemInfo> GetBetterThanWorn(List<ItemInfo> items)
    {
        HashSet<ItemInfo> wanted = [.. from hero in Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse)
                                       from proposal in GetEquipAbleItemInfoList(hero)
                                       select proposal.item];
        return items.FindAll(wanted.Contains);
    }
}
