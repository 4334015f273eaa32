/*
 * Adds a reward to the inventory or to the player's assets, then shows a message naming it. Give
 * doesn't check for room or mark anything as claimed; both rows do that before they call it.
 */
namespace Vellicor.Game;

/// <summary>Hands out the rewards of achievements.</summary>
static class AchievementReward
{
    public static void Give(AssetInfoClass reward)
    {
        string amount = reward.amount.ToNumberFormat();
        string rewardText;
        if (reward.assetType == eAssetType.Item)
        {
            ItemInfo item = reward.ToItem();
            rewardText = Phrase.ItemCount(item.GetItemNameBBCode(needShort: false), amount);
            InventoryManager.Instance.AddItem(item, (int)reward.amount);
        }
        else
        {
            rewardText = Phrase.NameAndValue(Util.GetAssetName(reward.assetType), amount);
            DataManager.Instance.UpdateAsset(reward.assetType, reward.amount);
        }
        Toast.ShowTranslated(Phrase.WithNote(Locale.Text("업적 보상을 받았습니다."), rewardText));
    }
}
