namespace Vellicor.Game;

/// <summary>A mail, with rewards that wait for the player as long as he likes.</summary>
public sealed class MailInfo : MailInfoClass
{
    /// <summary>So many kinds of goods have room in a row of the mail box.</summary>
    public const int MaxGoods = 4;

    /// <summary>The title of one with goods for which bag or storage had no room.</summary>
    public const string WithoutRoom = "보상";

    /// <summary>Of which each piece takes a place of its own.</summary>
    public bool HasGear => assetList.Exists(goods => goods.assetType == eAssetType.Item && !goods.ToItem().canStack);
}
