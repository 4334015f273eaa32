namespace Vellicor.Game;

/// <summary>
/// How a bought package of jewels is divided between the player and other members of the guild. It is stored together with the purchase, so that
/// nobody loses a share when the game ends before the delivery.
/// </summary>
public sealed class GuildGiftOrder
{
    /// <summary>How many of the bought jewels the player gets himself.</summary>
    public int ownShare;

    /// <summary>The gifts for the other members. The list is emptied on delivery, so that a second delivery can't send them again.</summary>
    public SendGuildGiftInfo[] others = [];

    /// <summary>The jewels that each person gets. They are rounded up, so that all together may get a few more than the package contains.</summary>
    /// <param name="people">How many people share the package, including the player.</param>
    public static int GetShare(StoreInfo package, int people) => (int)MathF.Ceiling(package.GetSoldAmount() / (float)people);

    /// <param name="members">The user numbers of the other members who get a share.</param>
    public static GuildGiftOrder Create(StoreInfo package, int[] members)
    {
        int peopleWithPlayer = members.Length + 1;
        int share = GetShare(package, peopleWithPlayer);
        eAssetType asset = package.GetSoldAsset();
        return new GuildGiftOrder
        {
            ownShare = share,
            others = [.. members.Select(userNo => new SendGuildGiftInfo { userNo = userNo, assetType = asset, amount = share })],
        };
    }

    /// <summary>Asks the player whether to buy the package, and says how many people share it.</summary>
    public string GetQuestion(StoreInfo package)
    {
        string jewels = Phrase.Amount(eAssetType.Jewel, package.GetSoldAmount());
        if (others.Length == 0)
            return Locale.Text("{0}을 구입할까요?", jewels);

        const string question = "{0}을 구입해서 길드원들과 나눌까요?\r\n받는 사람(나 포함): {1}명\r\n한 사람당: {2}";
        int peopleWithPlayer = others.Length + 1;
        return Locale.Text(question, jewels, peopleWithPlayer, Phrase.Amount(eAssetType.Jewel, ownShare));
    }

    /// <summary>Puts the player's share into the mailbox, and sends the other shares to the server.</summary>
    public void Deliver()
    {
        Util.SendMail("선물", Reward.Asset(eAssetType.Jewel, ownShare));
        GuildGiftOutbox.Instance.Send(others);
        others = [];
    }
}
