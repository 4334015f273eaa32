namespace Vellicor.Game;

/// <summary>A notice on the main screen that another player has taken the player's island.</summary>
public sealed class WorldMapIslandMessage : Notice<WorldMapIslandMessage>, iMessageBox
{
    /// <summary>The server's number of the battle in which the island was lost.</summary>
    int logNo;

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    /// <summary>Shows the notice, unless the player has already read it.</summary>
    /// <param name="logNo">The server's number of the battle in which the island was lost, or 0 for none.</param>
    public void Show(int logNo)
    {
        UserData user = DataManager.Instance.userData;
        bool wasIslandLost = logNo != 0;
        bool isSeasonKnown = user.islandData.GetCurrentSeason() != 0;
        if (!wasIslandLost || !GameManager.inited || !isSeasonKnown || !user.IsParticipantIslandNow())
            return;
        bool wasRead = World.Settings.GetInt(GetKey()) == logNo;
        if (wasRead || IsShow())
            return;

        // The game doesn't know of the loss yet. Once it does, the server's next message shows the notice.
        bool isLossKnown = !user.islandData.HasMyIsland();
        if (!isLossKnown)
        {
            user.islandData.UpdateIslandInfo();
            return;
        }
        this.logNo = logNo;
        Card.Title = Locale.Text("자원섬을 빼앗겼습니다.");
        Appear();
    }

    /// <summary>Gets the key of the setting that remembers the last notice which the player has read in the current season.</summary>
    static string GetKey() => Util.GetOwnKey($"IslandMessageLog{DataManager.Instance.userData.islandData.GetCurrentSeason()}");

    /// <summary>Hides the notice when the player has taken another island or has left the season.</summary>
    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (!World.EveryFrames(framesBetweenUpdates) || !IsShow())
            return;
        UserData user = DataManager.Instance.userData;
        if (!user.IsParticipantIslandNow() || user.islandData.HasMyIsland())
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
