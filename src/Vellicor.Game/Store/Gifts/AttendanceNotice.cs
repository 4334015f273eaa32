namespace Vellicor.Game;

/// <summary>The notice that the player can get today's attendance reward.</summary>
public sealed class AttendanceNotice : Notice<AttendanceNotice>
{
    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    public void Show()
    {
        Card.HasReward = true;
        Card.Title = Locale.Text("출석 보상을 받으세요.");
        Appear();
    }

    public override void OnClick_Notice()
    {
        SoundManager.PlayButtonClick();
        AttendanceReward.Instance.Open();
    }
}
