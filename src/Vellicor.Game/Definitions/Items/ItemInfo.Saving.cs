namespace Vellicor.Game;

/// <summary>
/// The saved form: two rows of numbers, `a` of the item and `b` of the jewel in its socket. Both begin alike.
/// They are filled just before the item is written and emptied once it has been read.
/// The jewel's failed attempts end its row, when there are any.
/// </summary>
public sealed partial class ItemInfo
{
    public void SetSaveData()
    {
        i1.a = [.. Basics(), socketCount, (long)itemAbility, (long)itemSpecialAbility, failedCount];
        i1.b = socketItem is not { itemID: not eItemID.None } jewel ? new long[7]
            : jewel.failedCount == 0 ? jewel.Basics() : [.. jewel.Basics(), jewel.failedCount];
    }

    /// <summary>What is read this way only carries the state: a copy of the catalogue's row takes it with <see cref="InitItemInfo"/>.</summary>
    public void LoadSaveData()
    {
        ReadBasics(i1.a);
        socketCount = Number(i1.a, 7);
        itemAbility = (eItemAbility)Number(i1.a, 8);
        itemSpecialAbility = (eItemSpecialAbility)Number(i1.a, 9);
        failedCount = Number(i1.a, 10);
        if (Number(i1.b, 0) != 0)
        {
            socketItem = new ItemInfo();
            socketItem.ReadBasics(i1.b);
            socketItem.failedCount = Number(i1.b, 7);
        }
        ResetData();
    }

    /// <summary>Takes the state of an item that has just been read.</summary>
    public void InitItemInfo(ItemInfo copyItem)
    {
        CopyBasics(copyItem);
        socketCount = copyItem.socketCount;
        itemAbility = copyItem.itemAbility;
        itemSpecialAbility = copyItem.itemSpecialAbility;
        if (copyItem.socketItem is { } jewel && ItemData.Instance.GetItem(jewel.itemID, needToReset: true) is { } fresh)
        {
            fresh.CopyBasics(jewel);
            fresh.SetData();
            socketItem = fresh;
        }
        SetData();
    }

    public void ResetData()
    {
        Array.Clear(i1.a);
        Array.Clear(i1.b);
    }

    long[] Basics() => [(long)itemID, (long)itemQuality, reinforceLevel, count, itemLock ? 1 : 0, randomSeed, randomSeed2];

    void ReadBasics(long[] numbers)
    {
        itemID = (eItemID)Number(numbers, 0);
        itemQuality = (eItemQuality)Number(numbers, 1);
        reinforceLevel = Number(numbers, 2);
        SetItemCount(Number(numbers, 3));
        itemLock = numbers.Length > 4 && numbers[4] != 0;
        randomSeed = Number(numbers, 5);
        randomSeed2 = Number(numbers, 6);
    }

    void CopyBasics(ItemInfo from)
    {
        itemQuality = from.itemQuality;
        reinforceLevel = from.reinforceLevel;
        SetItemCount(from.count);
        itemLock = from.itemLock;
        randomSeed = from.randomSeed;
        randomSeed2 = from.randomSeed2;
        failedCount = from.failedCount;
    }

    /// <summary>Saves of older versions hold fewer numbers.</summary>
    static int Number(long[] numbers, int index) => index < numbers.Length ? unchecked((int)numbers[index]) : 0;
}
