namespace Vellicor.Game;

/// <summary>
/// This part of the class saves the item as two arrays of numbers: <c>i1.a</c> for the item itself and <c>i1.b</c> for the jewel in its socket. The arrays are
/// filled just before the item is written, and cleared once it has been read.
/// </summary>
public sealed partial class ItemInfo
{
    public void SetSaveData()
    {
        ItemNumbers = [.. GetCommonNumbers(), socketCount, (long)itemAbility, (long)itemSpecialAbility, failedCount];
        JewelNumbers = GetSocketNumbers();
    }

    I1 SavedNumbers { get => i1; set => i1 = value; }
    long[] ItemNumbers { get => SavedNumbers.a; set => SavedNumbers.a = value; }
    long[] JewelNumbers { get => SavedNumbers.b; set => SavedNumbers.b = value; }

    /// <summary>The numbers of the jewel in the socket, or only zeros without a jewel. The jewel's failed attempts are saved only when there are any.</summary>
    long[] GetSocketNumbers()
    {
        if (socketItem is null || socketItem.itemID == eItemID.None)
            return new long[CommonNumberCount];
        long[] numbers = socketItem.GetCommonNumbers();
        return socketItem.failedCount == 0 ? numbers : [.. numbers, socketItem.failedCount];
    }

    /// <summary>
    /// Reads the saved numbers into this item. Afterwards this item has the state of the saved one, but none of the fixed values from the catalogue, such as
    /// its type. To get a complete item, pass this one to <see cref="RestoreState"/> of a copy from the catalogue.
    /// </summary>
    public void LoadSaveData()
    {
        ReadCommonNumbers(ItemNumbers);
        socketCount = GetNumber(ItemNumbers, SavedNumber.SocketCount);
        itemAbility = (eItemAbility)GetNumber(ItemNumbers, SavedNumber.Ability);
        itemSpecialAbility = (eItemSpecialAbility)GetNumber(ItemNumbers, SavedNumber.SpecialAbility);
        failedCount = GetNumber(ItemNumbers, SavedNumber.FailedCount);

        bool hasJewel = GetNumber(JewelNumbers, SavedNumber.ItemID) != (int)eItemID.None;
        if (hasJewel)
        {
            socketItem = new ItemInfo();
            socketItem.ReadCommonNumbers(JewelNumbers);
            socketItem.failedCount = GetNumber(JewelNumbers, FailedCountOfJewel);
        }
        ClearSaveData();
    }

    /// <summary>Takes over the state of an item that has just been read with <see cref="LoadSaveData"/>, and the jewel in its socket.</summary>
    public void RestoreState(ItemInfo savedItem)
    {
        CopyCommonState(savedItem);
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
        jewel.CopyCommonState(savedJewel);
        jewel.ComputeStatLines();
        socketItem = jewel;
    }

    /// <summary>Clears the saved numbers. The item itself stays as it is.</summary>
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

        // The positions above hold for the item and also for the jewel in its socket. Those below hold only for the item.
        SocketCount,
        Ability,
        SpecialAbility,
        FailedCount,
    }

    /// <summary>The position of the jewel's failed attempts. They follow directly after the numbers that item and jewel have in common.</summary>
    const SavedNumber FailedCountOfJewel = SavedNumber.RandomSeed2 + 1;

    /// <summary>How many numbers <see cref="GetCommonNumbers"/> returns.</summary>
    const int CommonNumberCount = (int)SavedNumber.RandomSeed2 + 1;

    /// <summary>
    /// The numbers that are saved for an item as well as for the jewel in its socket. Both <see cref="ItemNumbers"/> and <see cref="JewelNumbers"/> begin with
    /// these numbers.
    /// </summary>
    long[] GetCommonNumbers() => [(long)itemID, (long)itemQuality, reinforceLevel, count, itemLock ? 1 : 0, randomSeed, randomSeed2];

    void ReadCommonNumbers(long[] numbers)
    {
        itemID = (eItemID)GetNumber(numbers, SavedNumber.ItemID);
        itemQuality = (eItemQuality)GetNumber(numbers, SavedNumber.Quality);
        reinforceLevel = GetNumber(numbers, SavedNumber.ReinforceLevel);
        SetItemCount(GetNumber(numbers, SavedNumber.Count));
        itemLock = GetNumber(numbers, SavedNumber.IsLocked) != 0;
        randomSeed = GetNumber(numbers, SavedNumber.RandomSeed);
        randomSeed2 = GetNumber(numbers, SavedNumber.RandomSeed2);
    }

    void CopyCommonState(ItemInfo source)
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
