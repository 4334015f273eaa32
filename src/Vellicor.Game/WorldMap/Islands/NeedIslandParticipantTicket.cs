/*
 * Compares the one ticket needed with those owned, and passes the wish to leave to
 * IslandParticipation, which sends the request. The answer returns through OnResult, and the
 * window closes only once the change has succeeded.
 */
namespace Vellicor.Game;

/// <summary>The window in which the player pays a ticket to leave the islands' season. By leaving, the player also loses the island.</summary>
public sealed class NeedIslandParticipantTicket : Component, iShow, iWWWResult
{
    const eAssetType Ticket = eAssetType.IslandParticipantCancelTicket;

    AmountRow neededRow = null!, ownedRow = null!;    // assigned by Build
    KitButton leaveButton = null!;

    [Window(eWindowType.NeedIslandParticipantTicket)]
    static SceneObject Build() => Kit.Window<NeedIslandParticipantTicket>("점령전", (window, body) =>
    {
        body.TranslatedLabel("자원섬 점령전 참여를 취소할까요?\r\n취소 시 자원섬 점령 상태도 해제됩니다.");
        window.neededRow = AmountRow.Build(body, "필요량:", ShowName);
        window.ownedRow = AmountRow.Build(body, "보유량:", ShowName);
        body.Button("구매", window.OnClick_Purchase);
        window.leaveButton = body.DangerButton("자원섬 점령전 참여 취소", window.OnClick_Leave);
    }, WindowSize.Medium);

    /// <summary>
    /// The count is read only here, so tickets gained later don't enable the button until this runs
    /// again. With 0 tickets the owned row is marked short and leaving is disabled; with 1 neither
    /// applies.
    /// </summary>
    public void Show()
    {
        int ticketCount = DataManager.Instance.userData.GetTotalIslandTicketCount(eIslandTicketType.Participant);
        neededRow.Show(Util.GetAssetAtlas(Ticket), Util.GetAssetSprite(Ticket), 1);
        ownedRow.Show(Util.GetAssetAtlas(Ticket), Util.GetAssetSprite(Ticket), ticketCount, isShort: ticketCount < 1);
        leaveButton.IsEnabled = ticketCount > 0;
    }

    public void OnClick_Leave()
    {
        SoundManager.PlayButtonClick();
        // Sends nothing if the player has already left or the season is over.
        IslandParticipation.RequestChange(this, joins: false);
    }

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        Toast.Show("상점을 통해 구매할 수 있습니다.");
    }

    static void ShowName(AmountRow row) => NotEnoughAssetConfirm.ShowAssetTooltip(row, Ticket);

    /// <summary>
    /// After a failed request the window stays open, so the player can try again.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data) => IslandParticipation.HandleAnswer(this, result, data);
}
