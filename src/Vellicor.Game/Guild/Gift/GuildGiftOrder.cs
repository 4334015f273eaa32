namespace Vellicor.Game;

/// <summary>
/// How a package of jewels is shared with members of the guild. It is kept with the purchase, so that no end of the game costs anybody a share.
/// </summary>
public sealed class GuildGiftOrder
{
    public int ownShare;
    /// <summary>Empty once they are on their way.</summary>
    public SendGuildGiftInfo[] others = [];

    /// <summary>Rounded up, so that nobody comes off short.</summary>
    /// <param name="people">Counts the player too.</param>
    public static int GetShare(StoreInfo package, int people) => (int)MathF.Ceiling(package.GetReturnAmount() / (float)people);

    public static GuildGiftOrder Create(StoreInfo package, int[] members)
    {
        int share = GetShare(package, members.Length + 1);
        return new() { ownShare = share, others = [.. members.Select(userNo => new SendGuildGiftInfo { userNo = userNo, assetType = package.GetReturnAsset(), amount = share })] };
    }

    public void Deliver()
    {
        Util.SendMail(Phrase.WithNote(Locale.Text("선물"), DataManager.Instance.userData.GetNickName()), Reward.Asset(eAssetType.Jewel, ownShare));
        GuildGiftOutbox.Instance.Send(others);
        others = [];
    }
}
