namespace Vellicor.Game;

/// <summary>
/// This part of the class saves the item as two arrays of numbers: <c>i1.a</c> for the item itself and <c>i1.b</c> for the jewel in its socket. The arrays are
/// filled just before the item is written, and cleared once it has been read.
/// </summary>
public sealed partial class ItemInfo
{
    public void SetSaveData()
    {
        ItemNumbers = [.. GetNumbersOfItemOrJewel(), socketCount, (long)itemAbility, (long)itemSpecialAbility, failedCount];
        JewelNumbers = GetSocketNumbers();
    }

    long[] ItemNumbers { get => i1.a; set => i1.a = value; }
    long[] JewelNumbers { get => i1.b; set => i1.b = value; }

    /// <summary>
    /// The numbers that save the jewel in the item's socket, in the order of <see cref="SavedNumber"/>. Without a jewel, all are 0. If attempts to reinforce
    /// the jewel have failed, their number follows at the end.
    /// </summary>
    long[] GetSocketNumbers()
    {
        if (socketItem is null || socketItem.itemID == eItemID.None)
            return new long[CommonNumberCount];
        long[] numbers = socketItem.GetNumbersOfItemOrJewel();
        return socketItem.failedCount == 0 ? numbers : [.. numbers, socketItem.failedCount];
    }

    /// <summary>
    /// Reads the saved numbers into this item. Afterwards this item has the state of the saved one, but none of the fixed values from the catalogue, such as
    /// its type. To get a complete item, pass this one to <see cref="RestoreState"/> of a copy from the catalogue.
    /// </summary>
    public void LoadSaveData()
    {
        ReadNumbersOfItemOrJewel(ItemNumbers);
        socketCount = GetNumber(ItemNumbers, SavedNumber.SocketCount);
        itemAbility = (eItemAbility)GetNumber(ItemNumbers, SavedNumber.Ability);
        itemSpecialAbility = (eItemSpecialAbility)GetNumber(ItemNumbers, SavedNumber.SpecialAbility);
        failedCount = GetNumber(ItemNumbers, SavedNumber.FailedCount);

        bool hasJewel = GetNumber(JewelNumbers, SavedNumber.ItemID) != (int)eItemID.None;
        if (hasJewel)
        {
            socketItem = new ItemInfo();
            socketItem.ReadNumbersOfItemOrJewel(JewelNumbers);
            socketItem.failedCount = GetNumber(JewelNumbers, FailedCountAtEndOfJewel);
        }
        ClearSaveData();
    }

    /// <summary>Takes over the state of an item that has just been read with <see cref="LoadSaveData"/>, and the jewel in its socket.</summary>
    public void RestoreState(ItemInfo savedItem)
    {
        CopyStateOfItemOrJewel(savedItem);
        socketCount = savedItem.socketCount;
        itemAbility = savedItem.itemAbility;
        itemSpecialAbility = savedItem.itemSpecialAbility;
        if (savedItem.socketItem is not null)
            RestoreSocketItem(savedItem.socketItem);
        ComputeStatLines();
    }

    /// <summary>Puts a jewel into the socket, with the state of the saved jewel and the fixed values from the catalogue.</summary>
    void RestoreSocketItem(ItemInfo savedJewel)
    {
        ItemInfo? jewel = ItemData.Instance.GetSinglePiece(savedJewel.itemID);
        if (jewel is null)
            return;
        jewel.CopyStateOfItemOrJewel(savedJewel);
        jewel.ComputeStatLines();
        socketItem = jewel;
    }

    /// <summary>
    /// Fills the arrays <see cref="ItemNumbers"/> and <see cref="JewelNumbers"/> with zeros. They are only needed while the item is saved or loaded.
    /// </summary>
    public void ClearSaveData()
    {
        Array.Clear(ItemNumbers);
        Array.Clear(JewelNumbers);
    }

    /// <summary>The positions of the saved numbers in the arrays <see cref="ItemNumbers"/> and <see cref="JewelNumbers"/>.</summary>
    enum SavedNumber
    {
        ItemID,
        Quality,
        ReinforceLevel,
        Count,
        IsLocked,
        RandomSeed,
        RandomSeed2,

        // The members above are positions in both arrays. Those below are positions in ItemNumbers only.
        SocketCount,
        Ability,
        SpecialAbility,
        FailedCount,
    }

    /// <summary>The position in <see cref="JewelNumbers"/> that tells how many attempts to reinforce the jewel have failed.</summary>
    const SavedNumber FailedCountAtEndOfJewel = SavedNumber.RandomSeed2 + 1;

    /// <summary>How many numbers <see cref="GetNumbersOfItemOrJewel"/> returns.</summary>
    const int CommonNumberCount = (int)SavedNumber.RandomSeed2 + 1;

    /// <summary>
    /// The numbers that are saved for an item as well as for the jewel in its socket. Both <see cref="ItemNumbers"/> and <see cref="JewelNumbers"/> begin with
    /// these numbers.
    /// </summary>
    long[] GetNumbersOfItemOrJewel() => [(long)itemID, (long)itemQuality, reinforceLevel, count, itemLock ? 1 : 0, randomSeed, randomSeed2];

    void ReadNumbersOfItemOrJewel(long[] numbers)
    {
        itemID = (eItemID)GetNumber(numbers, SavedNumber.ItemID);
        itemQuality = (eItemQuality)GetNumber(numbers, SavedNumber.Quality);
        reinforceLevel = GetNumber(numbers, SavedNumber.ReinforceLevel);
        SetItemCount(GetNumber(numbers, SavedNumber.Count));
        itemLock = GetNumber(numbers, SavedNumber.IsLocked) != 0;
        randomSeed = GetNumber(numbers, SavedNumber.RandomSeed);
        randomSeed2 = GetNumber(numbers, SavedNumber.RandomSeed2);
    }

    void CopyStateOfItemOrJewel(ItemInfo source)
    {
        itemQuality = source.itemQuality;
        reinforceLevel = source.reinforceLevel;
        SetItemCount(source.count);
        itemLock = source.itemLock;
        randomSeed = source.randomSeed;
        randomSeed2 = source.randomSeed2;
        failedCount = source.failedCount;
    }

    /// <summary>Returns 0 for a number that an older version of the game hasn't saved.</summary>
    static int GetNumber(long[] numbers, SavedNumber position)
    {
        int index = (int)position;
        return index < numbers.Length ? unchecked((int)numbers[index]) : 0;
    }
}
