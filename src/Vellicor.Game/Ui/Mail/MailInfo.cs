namespace Vellicor.Game;

/// <summary>A mail, with rewards that wait for the player as long as he likes.</summary>
public sealed class MailInfo : MailInfoClass
{
    /// <summary>So many kinds of goods have room in a row of the mail box.</summary>
    public const int MostGoods = 4;
}
