namespace Vellicor.Game;

/// <summary>A mail, with rewards that wait for the player until it expires.</summary>
public sealed class MailInfo : MailInfoClass
{
    /// <summary>So many kinds of goods have room in a row of the mail box.</summary>
    public const int MostGoods = 4;

    internal bool IsExpired => Util.GetDiffSec(remainTime, Util.Now()) <= 0;

    /// <summary>"6d 23h", "2h 5m", "3m", in Korean too.</summary>
    public string GetRemainTime()
    {
        long seconds = Util.GetDiffSec(remainTime, Util.Now());
        return seconds < 0 ? "-" : Util.GetRemainTimeInfo(seconds) switch
        {
            { day: > 0, hour: > 0 } left => $"{Locale.Text("{0}d", left.day)} {Locale.Text("{0}h", left.hour)}",
            { day: > 0 } left => Locale.Text("{0}d", left.day),
            { hour: > 0, min: > 0 } left => $"{Locale.Text("{0}h", left.hour)} {Locale.Text("{0}m", left.min)}",
            { hour: > 0 } left => Locale.Text("{0}h", left.hour),
            { min: > 0 } left => Locale.Text("{0}m", left.min),
            var left => Locale.Text("{0}s", left.sec),
        };
    }
}
