namespace Vellicor.Game;

public sealed partial class SystemPopupManager
{
    sealed class Shared
    {
        public bool isShow { get; set; }
    }

    /// <summary>A system popup is open. Nothing else goes on below it.</summary>
    static bool isShow => World.Current.GetSharedState<Shared>().isShow;

    public static bool IsShow() => isShow;

    /// <summary>Tells the player what the server has to say: as a banner or as a popup, by its kind.</summary>
    public void Show(eSystemPopupType popup, string title, string content, string button, string startTime, string finishTime) =>
        Route(new SystemNotice(popup, title, content, button, startTime, finishTime));
}
