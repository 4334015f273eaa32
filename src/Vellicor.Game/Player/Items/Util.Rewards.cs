namespace Vellicor.Game;

/// <summary>The ways in which rewards reach the player.</summary>
public static partial class Util
{
    /// <summary>On the player's list of items that are never sold by themselves.</summary>
    public static bool IsExcludeItem(eItemID itemID, eItemQuality itemQuality) =>
        DataManager.Instance.excludeItemList.Exists(excluded => excluded.itemID == itemID && excluded.itemQuality == itemQuality);

    /// <summary>Takes a reward in, as far as there is room. Its amount then says what is left.</summary>
    /// <returns>False when something is left: the caller keeps it.</returns>
    public static bool AddItem(AssetInfoClass asset)
    {
        switch (asset.assetType)
        {
            case eAssetType.Item:
                return AddItemReward(asset);
            case eAssetType.Speed or eAssetType.Speed3X:
                BuffManager.Instance.AddBuff(eBuffMenuType.Speed, (int)asset.amount * HourSeconds, is3xSpeed: asset.assetType == eAssetType.Speed3X);
                return true;
            case eAssetType.GoldBuff:
                BuffManager.Instance.AddBuff(eBuffMenuType.StageGold2x, (int)asset.amount * HourSeconds, is3xSpeed: false);
                return true;
            case var ticket when UserData.IsTicket(ticket):
                return AddTickets(asset);
            case < eAssetType.Max:
                DataManager.Instance.UpdateAsset(asset.assetType, asset.amount);
                return true;
            default:
                Log.Warning($"A reward of the kind {asset.assetType} can't be taken in; it stays where it is.");
                return false;
        }
    }

    /// <summary>At least some of a reward can be taken in.</summary>
    public static bool HasRoom(AssetInfoClass asset) => asset.assetType switch
    {
        eAssetType.Item => ItemData.Instance.GetItem(asset.itemID, asset.itemQuility) is { } item && iItemContainer.GetContainer(item).HasRoom(item, 1),
        var ticket when UserData.IsTicket(ticket) => DataManager.Instance.userData.GetRoomForTickets(ticket) > 0,
        _ => true,
    };

    /// <summary>Sends rewards to the player's mail box, where they wait for him.</summary>
    /// <param name="title">Best a source text: the mail box translates it, also after the player has changed the language.</param>
    public static void SendMail(string title, List<AssetInfoClass> assetList) =>
        DataManager.Instance.userData.AddMail(new MailInfo { title = title, assetList = assetList });

    public static void SendMail(string title, AssetInfoClass asset) => SendMail(title, [asset]);

    public static void SendMail(string title, ItemInfo item) => SendMail(title, ToReward(item));

    /// <summary>Sockets and enchantments don't travel.</summary>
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

    static bool AddTickets(AssetInfoClass asset)
    {
        long added = Math.Min(asset.amount, DataManager.Instance.userData.GetRoomForTickets(asset.assetType));
        if (added > 0)
            DataManager.Instance.UpdateAsset(asset.assetType, added);
        asset.amount -= added;
        if (asset.amount > 0)
            Toast.Show("{0}: {1}", GetAssetString(asset.assetType), Locale.Text("Max"));
        return asset.amount == 0;
    }

    static bool AddItemReward(AssetInfoClass asset)
    {
        if (ItemData.Instance.GetItem(asset.itemID, asset.itemQuility) is not { } item)
        {
            Log.Warning($"The catalogue has no item {asset.itemID} of quality {asset.itemQuility}; the reward stays where it is.");
            return false;
        }
        return ItemData.Instance.IsWorldMapItem(item)
            ? AddUpToCapacity(StorageManager.Instance, item, asset, eToastMessage.FullStorage)
            : AddUpToCapacity(InventoryManager.Instance, item, asset, eToastMessage.FullInventory);
    }

    static bool AddUpToCapacity<T>(ItemContainer<T> container, ItemInfo item, AssetInfoClass asset, eToastMessage whenFull) where T : ItemContainer<T>
    {
        while (asset.amount > 0)
        {
            // Pieces that don't stack are rolled one by one.
            int count = item.canStack ? (int)Math.Min(asset.amount, int.MaxValue) : 1;
            ItemInfo piece = item.ShallowCopy(needToReset: false);
            piece.SetItemCount(count);
            if (!item.canStack && !container.IsFullInventory())
                SetState(piece, asset);
            int before = container.GetItemCount(item);
            bool isWhole = container.AddUpToCapacity(piece);
            int added = isWhole ? count : count - piece.count;
            asset.amount -= added;
            AssetUI.Instance.UpdateAsset(item, before, added);
            if (isWhole)
                continue;
            Toast.Show(whenFull);
            return false;
        }
        return true;
    }

    static void SetState(ItemInfo item, AssetInfoClass asset)
    {
        asset.CopyStateTo(item);
        bool isUnrolled = item is { randomSeed: 0, randomSeed2: 0 } or { itemSpecialAbility: eItemSpecialAbility.None };
        if (!item.IsRaidItem() || !isUnrolled)
            return;
        ItemData.Instance.SetRaidItemRandomValue(item);
        // Now and then the roll is saved at once.
        if (World.Current.Random.Range(0, 3) == 0)
            DataManager.Instance.SaveNow();
    }
}
