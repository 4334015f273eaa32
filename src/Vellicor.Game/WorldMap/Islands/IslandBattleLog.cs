namespace Vellicor.Game;

/// <summary>Who has attacked the player's island, and how it ended.</summary>
public sealed class IslandBattleLog : Component, iShow, iWWWResult
{
    const float ListHeight = 760f;

    ListPanel list = null!;    // bound by Build

    [Window(eMessageBoxType.IslandBattleLog)]
    static SceneObject Build() => Kit.Window<IslandBattleLog>("방어 로그", (window, body) =>
    {
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("전투 로그가 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        list.Clear();
        list.IsLoading = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.IslandBattleLogList);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        list.Clear();
        list.IsLoading = false;
        if (result != eServerResult.OK)
        {
            list.ShowFailure(Show);
            return;
        }
        foreach (IslandBattleLogInfoClass log in ((IslandBattleLogDataClass)data).battleLogList ?? [])
            AddItem(log);
        list.Reposition();
    }

    void AddItem(IslandBattleLogInfoClass log)
    {
        float width = list.RowWidth;
        PersonRow row = PersonRow.Build(list.Content, width, log.userNo, Util.GetPortrait(log.portraitIndex), location: "", log.nickname);
        row.Line = Phrase.Pair(Locale.Text("자원섬 레벨"), Phrase.WithNote(log.islandLevel.ToString(), Phrase.Moment(log.date)));
        row.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, log.userNo, 0, eUserInfoType.Island);
        };
        bool isWon = log.result == eBattleResult.Win;
        Kit.Text(row.Object, new Rect(width - 130f, 0f, 114f, PersonRow.Height - 4f), isWon ? "승리" : "패배",
            Look.Value with { Color = isWon ? Look.Gold : Look.Short }, TextAlign.Right);
    }
}
