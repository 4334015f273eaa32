namespace Vellicor.Game;

/// <summary>The card that says that a new day's attendance reward waits.</summary>
public sealed class AttendanceUI : Notice<AttendanceUI>
{
    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    /// <summary>Beginners have enough to read.</summary>
    public void Show()
    {
        Card.HasReward = true;
        Card.Title = Locale.Text("출석 보상을 받으세요.");
        if (MissionManager.Instance.CompletedAllMission())
            Appear();
    }

    public override void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        AttendanceReward.Instance.Open();
    }
}
