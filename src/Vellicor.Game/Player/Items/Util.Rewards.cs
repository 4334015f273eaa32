namespace Vellicor.Game;

/// <summary>Hands out all rewards, directly or by mail.</summary>
public static partial class Util
{
    /// <summary>The highest number of rewards in a mail that the game sends.</summary>
    const int MaxRewardsPerMail = 3;

    /// <summary>Whether the player's options exclude this item from automatic dismantling.</summary>
    public static bool IsExcludeItem(eItemID itemID, eItemQuality itemQuality) =>
        DataManager.Instance.excludeItemList.Exists(excluded => excluded.itemID == itemID && excluded.itemQuality == itemQuality);

    /// <summary>Gives a reward to the player, as far as there is room. Afterwards asset.amount is the part without room.</summary>
    /// <returns>False when there was no room for a part of it. The caller must keep this part.</returns>
    public static bool TryGiveReward(AssetInfoClass asset)
    {
        Func<AssetInfoClass, bool>? tryGive = FindMethodThatGives(asset.assetType);
        if (tryGive is not null)
            return tryGive(asset);
        Log.Warning($"A reward of the kind {asset.assetType} can't be taken in; it stays where it is.");
        return false;
    }

    /// <summary>
    /// The method that gives this kind of reward to the player, as <see cref="TryGiveReward"/> describes. Null if the kind can't be a reward. To allow a new
    /// kind, add it here.
    /// </summary>
    static Func<AssetInfoClass, bool>? FindMethodThatGives(eAssetType kind) => kind switch
    {
        eAssetType.DungeonTicket or eAssetType.PvPTicket => TryGiveAllTickets,
        >= 0 and < eAssetType.Max => GiveCurrency,
        eAssetType.Item => AddItemReward,
        eAssetType.Speed => reward => GiveBoosterHours(reward, eBuffMenuType.Speed),
        eAssetType.Speed3X => reward => GiveBoosterHours(reward, eBuffMenuType.Speed, is3xSpeed: true),
        eAssetType.GoldBuff => reward => GiveBoosterHours(reward, eBuffMenuType.StageGold2x),
        _ => null,
    };

    /// <summary>Whether there is room for at least a part of a reward.</summary>
    public static bool HasRoom(AssetInfoClass asset)
    {
        if (UserData.IsTicket(asset.assetType))
            return DataManager.Instance.userData.GetRoomForTickets(asset.assetType) > 0;
        if (asset.assetType != eAssetType.Item)
            return true;

        ItemInfo? item = ItemData.Instance.GetItem(asset.itemID, asset.itemQuility);
        return item is not null && iItemContainer.GetContainer(item).HasRoom(item, 1);
    }

    /// <summary>
    /// Sends any number of rewards to the player's mailbox. If they are too many for one mail, further mails with the same title follow. Without rewards, no mail
    /// is sent.
    /// </summary>
    /// <param name="title">A Korean text with its numbers filled in, which the mailbox translates, or a text that needs no translation.</param>
    public static void SendMail(string title, List<AssetInfoClass> rewards)
    {
        AssetInfoClass? impossibleReward = rewards.Find(reward => FindMethodThatGives(reward.assetType) is null);
        if (impossibleReward is not null)
            throw new ArgumentException($"The player could never take a reward of the kind {impossibleReward.assetType} out of a mail.", nameof(rewards));
        foreach (AssetInfoClass[] rewardsOfMail in rewards.Chunk(MaxRewardsPerMail))
            DataManager.Instance.userData.AddMail(new MailInfo { title = title, assetList = [.. rewardsOfMail] });
    }

    public static void SendMail(string title, AssetInfoClass asset) => SendMail(title, [asset]);

    public static void SendMail(string title, ItemInfo item) => SendMail(title, ToReward(item));

    /// <summary>The reward that contains an item. Its socket and enchantment are lost, since rewards can't contain them.</summary>
    internal static AssetInfoClass ToReward(ItemInfo item) => new()
    {
        assetType = eAssetType.Item,
        amount = item.count,
        itemID = item.itemID,
        itemQuility = item.itemQuality,
        reinforce = item.reinforceLevel,
        randomSeed = item.randomSeed,
        randomSeed2 = item.randomSeed2,
        itemSpecialAbility = item.itemSpecialAbility,
    };

    static bool GiveCurrency(AssetInfoClass reward)
    {
        DataManager.Instance.UpdateAsset(reward.assetType, reward.amount);
        return true;
    }

    static bool GiveBoosterHours(AssetInfoClass reward, eBuffMenuType booster, bool is3xSpeed = false)
    {
        int hours = (int)reward.amount;
        BuffManager.Instance.AddBuff(booster, hours * HourSeconds, is3xSpeed);
        return true;
    }

    /// <summary>Gives as many tickets as the player can own. The others stay in the reward.</summary>
    static bool TryGiveAllTickets(AssetInfoClass reward)
    {
        long givenAmount = Math.Min(reward.amount, DataManager.Instance.userData.GetRoomForTickets(reward.assetType));
        if (givenAmount > 0)
            DataManager.Instance.UpdateAsset(reward.assetType, givenAmount);
        reward.amount -= givenAmount;
        if (reward.amount > 0)
            Toast.Show("{0}: {1}", GetAssetName(reward.assetType), Locale.Text("Max"));
        bool isNothingLeft = reward.amount == 0;
        return isNothingLeft;
    }

    static bool AddItemReward(AssetInfoClass asset)
    {
        ItemInfo? item = ItemData.Instance.GetItem(asset.itemID, asset.itemQuility);
        if (item is null)
        {
            Log.Warning($"The catalogue has no item {asset.itemID} of quality {asset.itemQuility}; the reward stays where it is.");
            return false;
        }

        return item.IsStorageItem()
            ? AddUpToCapacity(StorageManager.Instance, item, asset)
            : AddUpToCapacity(InventoryManager.Instance, item, asset);
    }

    /// <summary>Adds as many pieces as there is room for. The others stay in the reward.</summary>
    /// <returns>Whether there was room for all of them.</returns>
    static bool AddUpToCapacity<T>(ItemContainer<T> container, ItemInfo item, AssetInfoClass asset) where T : ItemContainer<T>
    {
        while (asset.amount > 0)
        {
            // Items that don't stack need a slot each, so they are added one by one.
            bool needsOwnSlot = !item.canStack;
            int count = needsOwnSlot ? 1 : (int)Math.Min(asset.amount, int.MaxValue);
            ItemInfo pieces = item.Copy();
            pieces.SetItemCount(count);
            bool willGetOwnSlot = needsOwnSlot && !container.IsFull();
            if (willGetOwnSlot)
                SetRewardedState(pieces, asset);

            int previousCount = container.GetItemCount(item);
            ItemInfo? piecesWithoutRoom = container.AddUpToCapacity(pieces);
            int addedCount = count - (piecesWithoutRoom?.count ?? 0);
            asset.amount -= addedCount;
            AssetUI.Instance.ShowChange(item, previousCount, addedCount);
            if (piecesWithoutRoom is not null)
                return false;
        }
        return true;
    }

    /// <summary>Gives an item the state that the reward describes. A raid item without random values gets new ones.</summary>
    static void SetRewardedState(ItemInfo item, AssetInfoClass asset)
    {
        asset.CopyStateTo(item);
        if (!item.IsRaidItem() || !ItemStats.LacksSomeRaidValue(item))
            return;
        ItemData.Instance.RerollRaidValues(item);
        SaveByChance();
    }

    /// <summary>
    /// Called when a raid item has got new random values. Saves the game at once with a chance of one third. Otherwise, the item waits for the next regular
    /// save.
    /// </summary>
    static void SaveByChance()
    {
        const int itemsPerSave = 3;
        bool isChosen = World.Current.Random.Range(0, itemsPerSave) == 0;
        if (isChosen)
            DataManager.Instance.SaveNow();
    }
}
