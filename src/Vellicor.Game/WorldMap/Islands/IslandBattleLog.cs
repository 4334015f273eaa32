/*
 * Fetches the log of island battles from the server and shows a row for each. Show empties the
 * list and sends the request, ShowLog receives the answer, and AddBattle turns each entry into a
 * row that opens the other player's profile when clicked.
 */
namespace Vellicor.Game;

/// <summary>The window that lists the battles in which other players have attacked the player's island.</summary>
public sealed class IslandBattleLog : Component, iShow
{
    const float ListHeight = 760f;

    LatestRequest logRequest = null!;    // assigned by Build
    ListPanel list = null!;

    [Window(eWindowType.IslandBattleLog)]
    static SceneObject Build() => Kit.Window<IslandBattleLog>("방어 로그", (window, body) =>
    {
        window.logRequest = new LatestRequest(window);
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("전투 로그가 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        list.Clear();
        list.IsLoading = true;
        // Show itself is passed on as the action for a failure, so a new attempt starts again from
        // an empty list.
        logRequest.Request<IslandBattleLogDataClass>(eServerAPIType.IslandBattleLogList, jsonData: null, ShowLog, onFailed: () => list.ShowFailure(Show));
    }

    void ShowLog(IslandBattleLogDataClass answer)
    {
        list.IsLoading = false;
        // An answer without a list is treated like an empty one.
        foreach (IslandBattleLogInfoClass log in answer.battleLogList ?? [])
            AddBattle(log);
        list.Reposition();
    }

    void AddBattle(IslandBattleLogInfoClass log)
    {
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, log.userNo, Util.GetPortrait(log.portraitIndex), location: "", log.nickname);
        string levelAndDate = Phrase.WithNote(log.islandLevel.ToString(), Phrase.DateAndTime(log.date));
        row.Line = Phrase.NameAndValue(Locale.Text("자원섬 레벨"), levelAndDate);
        row.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            WindowManager.Instance.Show(null, eWindowType.PlayerProfile, log.userNo, PlayerProfile.OwnMainServer, eUserInfoType.Island);
        };

        // Every result other than Win is shown as a defeat.
        bool isWon = log.result == eBattleResult.Win;
        Label result = row.Row.AddValue(Locale.Text(isWon ? "승리" : "패배"));
        result.Style = Theme.Value with { Color = isWon ? Theme.Gold : Theme.ShortageColor };
    }
}
