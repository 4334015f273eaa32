/*
 * Fills its list from BlockListManager on each Show, and a click on a row's button unblocks that
 * player and hides the row.
 */
namespace Vellicor.Game;

/// <summary>The window with the blocked players. Each row has a button that unblocks the player.</summary>
public sealed class ChatBlockList : Component, iShow
{
    const float ListHeight = 720f;

    ListPanel list = null!;    // assigned by Build

    [Window(eWindowType.ChatBlockList)]
    static SceneObject Build() => Kit.Window<ChatBlockList>("차단 리스트 관리", (window, body) =>
    {
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("차단한 유저가 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        // Removes the rows of an earlier Show, including those that unblocking has only hidden;
        // otherwise players would appear twice.
        list.Clear();
        // This is the manager's own list, not a copy, so unblocking inside this loop would break
        // the enumeration; the buttons do it later.
        foreach (BlockedPlayer blocked in BlockListManager.Instance.GetBlockedPlayers())
        {
            string portrait = Util.GetPortrait(blocked.portrait);
            PersonRow row = PersonRow.Build(list.Content, list.RowWidth, blocked.userNo, portrait, location: "", blocked.nickname);
            row.Line = Phrase.DateAndTime(blocked.date);
            row.AddButton("해제", () => OnClick_Unblock(row, blocked));
        }
        list.Reposition();
    }

    void OnClick_Unblock(PersonRow row, BlockedPlayer blocked)
    {
        SoundManager.PlayButtonClick();
        // Also saves the shortened list and updates the chat.
        BlockListManager.Instance.Unblock(blocked.userNo);
        row.Object.SetActive(false);
        list.Reposition();
    }
}
