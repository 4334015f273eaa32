namespace Vellicor.Game;

/// <summary>A mail with rewards. It stays in the mail box until the player takes them.</summary>
public sealed class MailInfo : MailInfoClass
{
    /// <summary>The highest number of different rewards in one mail. A row of the mail box has no room for more.</summary>
    public const int MaxRewards = 4;

    /// <summary>The title of mails that the game sends when the bag or the storage has no room for a reward.</summary>
    public const string NoRoomTitle = "보상";

    /// <summary>The title of mails whose title is the name of their first reward, such as a bought item.</summary>
    public const string NamedAfterReward = "";

    /// <summary>The title in the player's present language.</summary>
    public string GetTranslatedTitle()
    {
        if (title != NamedAfterReward || assetList.Count == 0)
            return OptionalTranslation.TranslateIfKnown(title);
        AssetInfoClass reward = assetList[0];
        return reward.assetType == eAssetType.Item ? reward.ToItem().GetItemName(needShort: false) : Util.GetAssetName(reward.assetType);
    }
}
