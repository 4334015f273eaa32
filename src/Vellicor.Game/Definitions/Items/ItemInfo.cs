namespace Vellicor.Game;

/// <summary>
/// An item: either an entry of the catalogue in <see cref="ItemData"/>, which tells what all items of this kind have in common,
/// or a copy of such an entry that a player owns.
/// </summary>
public sealed partial class ItemInfo : ItemInfoClass
{
    /// <summary>The size of a full stack, unless the catalogue sets another size.</summary>
    const int DefaultStackSize = 30;

    /// <summary>The jewel in the item's socket, or null if there is none.</summary>
    public ItemInfo? socketItem;
    public eItemID itemID;
    public eLootArea lootArea;
    public eUpgradeRange lowestQuality;
    public eItemQuality itemQuality;
    public int reinforceLevel;
    public int count = 1;

    /// <summary>How many attempts at the next reinforce level have failed so far.</summary>
    public int failedCount;
    public eItemSpecialAbility itemSpecialAbility;
    public eItemAbility itemAbility;

    /// <summary>For a jewel: the seed of the random value in its first stat line. For a raid item: the bonus on attack and stamina in percent.</summary>
    public int randomSeed;

    /// <summary>For a jewel: the seed of the random values in its other stat lines. For a raid item: the strength of its special ability.</summary>
    public int randomSeed2;
    public int socketCount;
    public bool itemLock;

    public string tooltip = "";
    public string productTooltip = "";
    public bool canStack;
    int maxStackCount = DefaultStackSize;
    public eItemType itemType = eItemType.Equipment;

    /// <summary>For a rune: the same rune in the next higher quality. For a potion: the rare one for the common one, and the other way round.</summary>
    public eItemID upperItemID;
    public eEquipmentType equipmentType;
    public eWeaponType weaponType;
    public eArmorType armorType;
    public List<StatLine> statLines = [];

    public bool equipped;
    public Hero? equippedHero;
    public eEquipSlotType equippedSlotType;

    public eConsumeType consumeType = eConsumeType.Potion;

    /// <summary>How long the effect of a consumable lasts, in milliseconds.</summary>
    public float duration;
    public bool canBeConverted;
    public bool canBeCombined;
    public bool canBeEquipped;
    public bool isItemRandomBox;
    public bool canDrop = true;
    public bool canDropIceKingdom;
    public bool canDropHell;

    /// <summary>Copies the item. The copy has its own stat lines, but refers to the same jewel and the same hero.</summary>
    public ItemInfo Copy()
    {
        var copy = (ItemInfo)MemberwiseClone();
        copy.i1 = CopySavedNumbers();
        copy.statLines = CopyStatLines();
        return copy;
    }

    /// <summary>Copies the item as a single piece that nobody wears.</summary>
    public ItemInfo CopyAsSinglePiece()
    {
        ItemInfo copy = Copy();
        copy.BecomeSinglePiece();
        return copy;
    }

    public ItemInfo ShallowCopy(bool needToReset) => needToReset ? CopyAsSinglePiece() : Copy();

    /// <summary>Returns the item as it would be at another reinforce level. The copy is only for reading: both items share their stat lines.</summary>
    public ItemInfo CopyAtLevel(int level)
    {
        var copy = (ItemInfo)MemberwiseClone();
        copy.reinforceLevel = level;
        return copy;
    }

    /// <summary>Turns the item into a single piece that nobody wears.</summary>
    public void BecomeSinglePiece()
    {
        statLines = CopyStatLines();
        equipped = false;
        count = 1;
    }

    /// <summary>Computes the stat lines. It must be called after the item's quality or random values have changed.</summary>
    public void ComputeStatLines()
    {
        if (!HasStatLines())
            return;
        if (IsHeroEquipmentItem())
            CreateGearLines();
        ComputeLineValues();
        if (IsJewel())
            SetJewelTooltip();
    }

    void SetJewelTooltip() => tooltip = $"* {Locale.Text("소켓에 장착할 수 있습니다.")}";

    /// <summary>Replaces the tooltip by the present one of the catalogue. Keeps it if the catalogue doesn't contain the item.</summary>
    public void TakeTooltipFromCatalogue() => tooltip = ItemData.Instance.GetItem(itemID)?.tooltip ?? tooltip;

    public void SetItemCount(int count) => this.count = Math.Max(0, count);
    public void IncreaseItemCount() => count++;
    public bool CanAddToStack() => canStack && count < maxStackCount;
    public void SetMaxStackCount(int count) => maxStackCount = count;
    public int GetMaxStackCount() => maxStackCount;

    public bool IsFullStack() => count == maxStackCount;

    public void SetReinforceLevel(int level) => reinforceLevel = level;
    public void IncreaseReinforceLevel() => reinforceLevel++;
    public void IncreaseFailedCount() => failedCount++;
    public void ResetFailedCount() => failedCount = 0;

    public int GetItemQuality() => (int)itemQuality;

    /// <summary>The sort key when the bag is sorted by kind: runes come first, then equipment by its type, consumables and materials.</summary>
    public int GetKindSortKey() => itemType switch
    {
        eItemType.Rune => 0,
        eItemType.Equipment => 10 + (int)equipmentType,
        eItemType.Consumable => 30,
        _ => 31,
    };

    const float MillisecondsPerMinute = 60_000f;

    public void SetDuration(int minute) => duration = minute * MillisecondsPerMinute;
    public int GetDurationMinute() => (int)MathF.Round(duration / MillisecondsPerMinute);

    I1 CopySavedNumbers() => new() { a = [.. ItemNumbers], b = [.. JewelNumbers] };

    List<StatLine> CopyStatLines() => statLines.ConvertAll(line => line.Copy());
}
