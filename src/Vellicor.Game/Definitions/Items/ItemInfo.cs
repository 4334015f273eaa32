namespace Vellicor.Game;

/// <summary>An item: a row of the catalogue, or a copy of one that somebody owns.</summary>
public sealed partial class ItemInfo : ItemInfoClass
{
    const int MAX_COUNT = 30;

    /// <summary>The jewel in its socket.</summary>
    public ItemInfo? socketItem;
    public eItemID itemID;
    public eLootWhere lootWhere;
    public eUpgradeRange upgradeRange;
    public eItemQuality itemQuality;
    public int reinforceLevel;
    public int count = 1;
    /// <summary>Attempts at the next reinforce level that failed so far.</summary>
    public int failedCount;
    public eItemSpecialAbility itemSpecialAbility;
    public eItemAbility itemAbility;
    /// <summary>Of a jewel, the seed of its first stat line. Of a raid item, the bonus on attack and stamina in percent.</summary>
    public int randomSeed;
    /// <summary>Of a jewel, the seed of its other stat lines. Of a raid item, the value of its special ability.</summary>
    public int randomSeed2;
    public int socketCount;
    public bool itemLock;

    public string tooltip = "";
    public string productTooltip = "";
    public bool canStack;
    int maxStackCount = MAX_COUNT;
    public eItemType itemType = eItemType.Equipment;
    /// <summary>The next higher item of its chain.</summary>
    public eItemID upperItemID;
    public eEquipmentType equipmentType;
    public eWeaponType weaponType;
    public eArmorType armorType;
    public List<StatAddInfo> statAddList = [];

    public bool equipped;
    public UserCharacterInfo? equippedCharacter;
    public eEquipSlotType equippedSlotType;

    public eConsumeType consumeType = eConsumeType.Portion;
    /// <summary>In milliseconds.</summary>
    public float duration;
    public bool canConvert;
    public bool canCombination;
    public bool equipmentable;
    public bool isItemRandomBox;
    public bool canDrop = true;
    public bool canDropIceKingdom;
    public bool canDropHell;

    /// <summary>The copy has stat lines of its own, but the same jewel and hero.</summary>
    public ItemInfo ShallowCopy(bool needToReset)
    {
        var copy = (ItemInfo)MemberwiseClone();
        copy.i1 = new I1 { a = [.. i1.a], b = [.. i1.b] };
        copy.statAddList = CopyOfStats();
        if (needToReset)
            copy.Reset();
        return copy;
    }

    /// <summary>The item as it would be, to look at: both have the same stat lines.</summary>
    public ItemInfo AtLevel(int level)
    {
        var copy = (ItemInfo)MemberwiseClone();
        copy.reinforceLevel = level;
        return copy;
    }

    public void Reset()
    {
        statAddList = CopyOfStats();
        equipped = false;
        count = 1;
    }

    /// <summary>Works out the stat lines. Call it when quality, level or seeds have changed.</summary>
    public void SetData()
    {
        if (!IsEquipmentItem())
            return;
        SetItemStat();
        SetStatPower();
        if (IsJewel())
            tooltip = $"* {Locale.Text("소켓에 장착 할 수 있습니다.")}";
        if (equipmentable)
            maxStackCount = MAX_COUNT;
    }

    public void SetBasicInfo() => tooltip = ItemData.Instance.GetItem(itemID)?.tooltip ?? tooltip;

    public void SetItemCount(int count) => this.count = Math.Max(0, count);
    public void IncreaseItemCount() => count++;
    public bool CanAddToStack() => canStack && count < maxStackCount;
    public void SetMaxStackCount(int count) => maxStackCount = count;
    public int GetMaxStackCount() => maxStackCount;
    public bool IsMaxLevel() => count == maxStackCount;

    public void SetReinforceLevel(int level) => reinforceLevel = level;
    public void IncreaseReinforceLevel() => reinforceLevel++;
    public void IncreaseFailedCount() => failedCount++;
    public void ResetFailedCount() => failedCount = 0;

    public int GetItemQuality() => (int)itemQuality;

    /// <summary>Its place when a bag is sorted by kind.</summary>
    public int GetItemTypeLevel() => itemType switch
    {
        eItemType.Rune => 0,
        eItemType.Equipment => 10 + (int)equipmentType,
        eItemType.Consumeable => 30,
        _ => 31,
    };

    /// <summary>In milliseconds for the effects of consumables.</summary>
    public void SetDuration(int minute) => duration = minute * 60_000f;
    public int GetDurationMinute() => (int)MathF.Round(duration / 60_000f);

    List<StatAddInfo> CopyOfStats() => statAddList.ConvertAll(line => line.Copy());
}
