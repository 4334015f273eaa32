namespace Vellicor.Game;

/// <summary>A notice from the server. Which of its texts and times are filled depends on its kind.</summary>
public sealed record SystemNotice(eSystemPopupType Kind, string Title = "",
    string Content = "", string Button = "", string StartTime = "", string FinishTime = "")
{
    /// <summary>The time that is left until a date, as a text in the player's language.</summary>
    public static string GetTimeUntil(string time) => Util.GetDurationText(Util.GetDiffSec(time, Util.Now()));
}
