namespace Vellicor.Game;

/// <summary>The notice on the main screen which says that another player has taken the player's island.</summary>
public sealed class LostIslandNotice : Notice<LostIslandNotice>, iWindowListener
{
    /// <summary>The server's number of the battle in which the island was lost.</summary>
    int lostBattleNo;

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    /// <summary>Shows the notice if an island was lost, the player takes part in the season, and hasn't read the notice yet.</summary>
    /// <param name="battleNo">The server's number of the battle in which the island was lost, or 0 if none was lost.</param>
    public void Show(int battleNo)
    {
        bool wasIslandLost = battleNo != 0;
        if (!wasIslandLost || !TakesPartInSeason())
            return;
        bool wasRead = World.Settings.GetInt(GetKey()) == battleNo;
        if (wasRead || IsShown())
            return;

        IslandData islands = DataManager.Instance.userData.islandData;
        bool doesListStillContainIsland = islands.HasMyIsland();
        if (doesListStillContainIsland)
        {
            UpdateListBeforeNextReport(islands);
            return;
        }
        lostBattleNo = battleNo;
        Card.Title = Locale.Text("자원섬을 빼앗겼습니다.");
        Appear();
    }

    /// <summary>
    /// Called when the game's list still says that the player holds the lost island. Requests the current list. The server will soon report the lost battle
    /// again, and then <see cref="Show"/> shows the notice.
    /// </summary>
    static void UpdateListBeforeNextReport(IslandData islands) => islands.RequestSeasonAndRestartTimer();

    /// <summary>Whether the player takes part in the season. While the season isn't known yet, the answer is no.</summary>
    static bool TakesPartInSeason()
    {
        UserData user = DataManager.Instance.userData;
        return GameManager.HasGameBegun && user.islandData.IsSeasonKnown && user.IsParticipantIslandNow();
    }

    /// <summary>Gets the key of the setting that stores the number of the last lost battle about which the player has read.</summary>
    static string GetKey() => Util.GetOwnKey($"IslandMessageLog{DataManager.Instance.userData.islandData.GetCurrentSeason()}");

    /// <summary>Hides the notice when the player has taken another island or has left the season.</summary>
    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (!World.EveryFrames(framesBetweenUpdates) || !IsShown())
            return;
        UserData user = DataManager.Instance.userData;
        bool takesPartInSeason = user.IsParticipantIslandNow();
        bool hasNewIsland = user.islandData.HasMyIsland();
        if (!takesPartInSeason || hasNewIsland)
            Hide();
    }

    public override void OnClick_Notice()
    {
        SoundManager.PlayButtonClick();
        Hide();
        World.Settings.SetInt(GetKey(), lostBattleNo);
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, Locale.Text("내 자원섬을 다른 유저에게 빼앗겨 자원 획득이 중단됐습니다."));
    }
}
