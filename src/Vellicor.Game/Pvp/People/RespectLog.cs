/*
 * Fills a window with a row for each respect that the server reports. Show empties the list, marks
 * it as loading and sends GetRespectLog. The answer goes to ShowEntries, which builds the rows,
 * while a failure offers Show itself as the retry.
 */
namespace Vellicor.Game;

/// <summary>The window that lists which players have shown respect to the player, and when.</summary>
public sealed class RespectLog : Component, iShow
{
    const float ListHeight = 800f;

    LatestRequest logRequest = null!;    // assigned by Build
    ListPanel list = null!;

    [Window(eWindowType.RespectLog)]
    static SceneObject Build() => Kit.Window<RespectLog>("경외심 표현 로그", (window, body) =>
    {
        window.logRequest = new LatestRequest(window);
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("아직 받은 경외심이 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        list.Clear();
        list.IsLoading = true;
        logRequest.Request<RespectLogClass>(eServerAPIType.GetRespectLog, jsonData: null, ShowEntries, onFailed: () => list.ShowFailure(Show));
    }

    void ShowEntries(RespectLogClass answer)
    {
        list.IsLoading = false;
        // A null logList counts as an empty one, so such an answer adds no rows and still ends the
        // loading state.
        foreach (RespectLogInfoClass entry in answer.logList ?? [])
        {
            string portrait = Util.GetPortrait(entry.portrait);
            PersonRow row = PersonRow.Build(list.Content, list.RowWidth, entry.userNo, portrait, location: "", entry.userNickName);
            row.Line = Phrase.DateAndTime(entry.date);
        }
        list.Reposition();
    }
}
