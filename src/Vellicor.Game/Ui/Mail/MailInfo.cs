namespace Vellicor.Game;

/// <summary>A mail with rewards. It stays in the mail box until the player takes them.</summary>
public sealed class MailInfo : MailInfoClass
{
    /// <summary>The highest number of different rewards in one mail. A row of the mail box has no room for more.</summary>
    public const int MaxRewards = 4;

    /// <summary>The title of mails that the game sends when the bag or the storage has no room for a reward.</summary>
    public const string NoRoomTitle = "보상";
}
