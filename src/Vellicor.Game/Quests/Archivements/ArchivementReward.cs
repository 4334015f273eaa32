/*
 * Checks the room for a reward and pays it, for the rows of achievements and stages alike. Callers
 * ask CheckRoom first, then record the claim and call Give, which doesn't check again.
 */
namespace Vellicor.Game;

/// <summary>Pays what an achievement or a stage has earned.</summary>
static class ArchivementReward
{
    /// <summary>Says so when the bag is too full.</summary>
    public static bool CheckRoom(AssetInfoClass reward)
    {
        bool hasRoom = InventoryManager.Instance.HasRoom([reward]);
        if (!hasRoom)
            Toast.Show(eToastMessage.FullInventory);
        return hasRoom;
    }

    public static void Give(AssetInfoClass reward)
    {
        string amount = reward.amount.ToNumberFormat(), gained;
        // Items must be created and put into the bag; everything else only changes a balance.
        if (reward.assetType == eAssetType.Item)
        {
            ItemInfo item = reward.ToItem();
            gained = Phrase.ItemCount(item.GetItemNameBBCode(needShort: false), amount);
            InventoryManager.Instance.AddItem(item, (int)reward.amount);
        }
        else
        {
            gained = Phrase.NameAndValue(Util.GetAssetString(reward.assetType), amount);
            DataManager.Instance.UpdateAsset(reward.assetType, reward.amount);
        }
        Toast.ShowTranslated(Phrase.WithNote(Locale.Text("업적 보상을 받았습니다."), gained));
    }
}
