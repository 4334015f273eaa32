namespace Vellicor.Game;

/// <summary>The card that says that somebody has taken the player's island.</summary>
public sealed class WorldMapIslandMessage : Notice<WorldMapIslandMessage>, iMessageBox
{
    int logNo;

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    /// <param name="logNo">The battle in which it was lost; 0 for none. Each is told once.</param>
    public void Show(int logNo)
    {
        UserData user = DataManager.Instance.userData;
        if (logNo == 0 || !GameManager.inited || user.islandData.GetCurrentSeason() == 0
            || !user.IsParticipantIslandNow() || IsShow() || World.Settings.GetInt(GetKey()) == logNo)
            return;
        if (user.islandData.HasMyIsland())
        {
            // The server knows more. It tells of the loss again with its next news.
            user.islandData.UpdateIslandInfo();
            return;
        }
        this.logNo = logNo;
        Card.Title = Locale.Text("자원섬을 빼앗겼습니다.");
        Appear();
    }

    static string GetKey() => Util.GetOwnKey($"IslandMessageLog{DataManager.Instance.userData.islandData.GetCurrentSeason()}");

    protected override void OnFixedStep()
    {
        UserData user = DataManager.Instance.userData;
        if (World.EveryFrames(60) && IsShow() && (!user.IsParticipantIslandNow() || user.islandData.HasMyIsland()))
            Hide();
    }

    public override void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        Hide();
        World.Settings.SetInt(GetKey(), logNo);
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Locale.Text("내 자원섬을 다른 유저에게 빼앗겨 자원 획득이 중단 됐습니다."));
    }
}
