namespace Vellicor.Game;

/// <summary>
/// How an item is saved: as two arrays of numbers, <c>i1.a</c> for the item itself and <c>i1.b</c> for the jewel in its socket.
/// The arrays are filled just before the item is written, and cleared once it has been read.
/// </summary>
public sealed partial class ItemInfo
{
    public void SetSaveData()
    {
        i1.a = [.. GetCommonNumbers(), socketCount, (long)itemAbility, (long)itemSpecialAbility, failedCount];
        i1.b = GetSocketNumbers();
    }

    /// <summary>The numbers of the jewel in the socket, or only zeros without a jewel. The jewel's failed attempts are saved only when there are any.</summary>
    long[] GetSocketNumbers()
    {
        if (socketItem is null || socketItem.itemID == eItemID.None)
            return new long[CommonNumberCount];
        long[] numbers = socketItem.GetCommonNumbers();
        return socketItem.failedCount == 0 ? numbers : [.. numbers, socketItem.failedCount];
    }

    /// <summary>
    /// Reads the saved numbers into this item. It then has the state of the saved item, but none of the fixed values from the catalogue,
    /// such as its type: a copy from the catalogue takes over the state with <see cref="InitItemInfo"/>.
    /// </summary>
    public void LoadSaveData()
    {
        ReadCommonNumbers(i1.a);
        socketCount = GetNumber(i1.a, 7);
        itemAbility = (eItemAbility)GetNumber(i1.a, 8);
        itemSpecialAbility = (eItemSpecialAbility)GetNumber(i1.a, 9);
        failedCount = GetNumber(i1.a, 10);

        var socketItemID = (eItemID)GetNumber(i1.b, 0);
        if (socketItemID != eItemID.None)
        {
            socketItem = new ItemInfo();
            socketItem.ReadCommonNumbers(i1.b);
            socketItem.failedCount = GetNumber(i1.b, 7);
        }
        ResetData();
    }

    /// <summary>Takes over the state of an item that has just been read, and the jewel in its socket.</summary>
    public void InitItemInfo(ItemInfo copyItem)
    {
        CopyCommonState(copyItem);
        socketCount = copyItem.socketCount;
        itemAbility = copyItem.itemAbility;
        itemSpecialAbility = copyItem.itemSpecialAbility;
        if (copyItem.socketItem is { } savedJewel && ItemData.Instance.GetItem(savedJewel.itemID, needToReset: true) is { } jewel)
        {
            jewel.CopyCommonState(savedJewel);
            jewel.SetData();
            socketItem = jewel;
        }
        SetData();
    }

    /// <summary>Clears the saved numbers. The item itself stays as it is.</summary>
    public void ResetData()
    {
        Array.Clear(i1.a);
        Array.Clear(i1.b);
    }

    /// <summary>The number of values with which both arrays begin.</summary>
    const int CommonNumberCount = 7;

    /// <summary>The values with which both arrays begin: those of every item, whether it lies in a bag or in a socket.</summary>
    long[] GetCommonNumbers() => [(long)itemID, (long)itemQuality, reinforceLevel, count, itemLock ? 1 : 0, randomSeed, randomSeed2];

    void ReadCommonNumbers(long[] numbers)
    {
        itemID = (eItemID)GetNumber(numbers, 0);
        itemQuality = (eItemQuality)GetNumber(numbers, 1);
        reinforceLevel = GetNumber(numbers, 2);
        SetItemCount(GetNumber(numbers, 3));
        itemLock = numbers.Length > 4 && numbers[4] != 0;
        randomSeed = GetNumber(numbers, 5);
        randomSeed2 = GetNumber(numbers, 6);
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
    static int GetNumber(long[] numbers, int index) => index < numbers.Length ? unchecked((int)numbers[index]) : 0;
}
