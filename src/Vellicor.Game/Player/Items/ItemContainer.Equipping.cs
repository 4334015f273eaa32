namespace Vellicor.Game;

/// <summary>What would serve a hero better than what it wears.</summary>
public abstract partial class ItemContainer<T>
{
    readonly Fitting fitting = new();

    public bool ExistAutoEquipItem(UserCharacterInfo character) => fitting.Begin(character).FillAny(GetItemDataList());

    /// <summary>All that it should put on makes it clearly stronger, at once or when the first piece of the highest grade is reinforced, or a full list shorter.</summary>
    public bool IsDressingDue(UserCharacterInfo character)
    {
        var before = fitting.Begin(character).Strength;
        List<ItemInfo> better = fitting.FillAll(GetItemDataList());
        return better.Count > 0 && (fitting.IsClearlyAbove(before)
            || better.Exists(item => item.itemQuality == eItemQuality.S && character.GetItem(item.toEquipSlotType) is not { itemQuality: eItemQuality.S })
            || IsFullInventory() && better.Exists(item => character.GetItem(item.toEquipSlotType) is null));
    }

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

    /// <summary>It would make a placed hero clearly stronger.</summary>
    public bool IsWorth(ItemInfo item) => Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse).Exists(hero => fitting.Begin(hero).IsWorth(item));

    /// <summary>The same, though what waits here and in the mail box is put on before.</summary>
    public bool IsMissing(ItemInfo found)
    {
        found.SetData();
        if (!IsWorth(found))
            return false;
        IEnumerable<AssetInfoClass> mailed = Player.GetMailList().SelectMany(mail => mail.assetList).Where(goods => goods.assetType == eAssetType.Item);
        List<ItemInfo> free = [.. GetItemDataList(), .. mailed.Select(goods => goods.ToItem())];
        foreach (UserCharacterInfo hero in Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
        {
            free = [.. free.Except(fitting.Begin(hero).FillAll(free))];
            if (fitting.IsWorth(found))
                return true;
        }
        return false;
    }
}
