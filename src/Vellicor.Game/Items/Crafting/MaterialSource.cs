namespace Vellicor.Game;

/// <summary>Where the player gets more of a material: from his mails while some waits there, for nobody buys what he only has to take; else from the shop.</summary>
static class MaterialSource
{
    public static bool IsAvailable(ItemInfo material) => IsInMail(material) || ItemShop.Sells(material);

    public static bool IsInMail(ItemInfo material) => DataManager.Instance.userData.mailData.CountInMails(material) > 0;

    /// <param name="buyer">Hears when the player is back.</param>
    /// <param name="count">A deed takes so much of it.</param>
    public static void Open(iMessageBox? buyer, ItemInfo material, int count)
    {
        if (!IsInMail(material))
            MessageBoxManager.Instance.Show(buyer, eMessageBoxType.ItemShop, material, count);
        else if (RequireRoom(material, count: 1))
            MessageBoxManager.Instance.Show(buyer, eMessageBoxType.MailBox);
    }

    /// <summary>For a full bag it opens what clears it.</summary>
    public static bool RequireRoom(ItemInfo material, int count)
    {
        if (iItemContainer.GetContainer(material).HasRoom(material, count))
            return true;
        Toast.Show(eToastMessage.FullInventory);
        InventoryManager bag = InventoryManager.Instance;
        if (bag.GetSellItemList().Count > 0 || bag.GetItemsKeptByFilter().Count > 0)
            MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemSell);
        return false;
    }
}
