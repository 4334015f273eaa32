namespace Vellicor.Game;

/// <summary>A notice as the server sends it. Which texts and times it has depends on its kind.</summary>
public sealed record SystemNotice(eSystemPopupType Kind, string Title = "",
    string Content = "", string Button = "", string StartTime = "", string FinishTime = "")
{
    /// <summary>What is left until a time, in words.</summary>
    public static string TimeUntil(string time) => Util.GetRemainTimeInfoText(Util.GetDiffSec(time, Util.Now()));
}
