using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>The tickets of the open tab: how many are held, when the next one comes, and a way to buy those that are missing.</summary>
public sealed partial class PvPUI
{
    const int DUNGEON_TICKET_PRICE = 100;

    static UserSaveData Save => DataManager.Instance.userData.userSaveData;

    public void UpdateTicketInfo()
    {
        eAssetType? shown = Current?.Ticket;
        tickets.Object.SetActive(shown is not null);
        plus.Object.SetActive(shown == DungeonTicket && GetCanPurchaseDungeonTicketAmount() > 0);
        if (shown is not { } ticket)
            return;
        tickets.Icon.SetPicture(Util.GetAssetAtlas(ticket), Util.GetAssetSprite(ticket));
        tickets.Show(DataManager.Instance.GetAssetAmount(ticket), Save.GetMaxTicketCount(ticket),
            Save.GetRemainTimeToCreateTicket(ticket), Save.GetProgressToCreateTicket(ticket));
    }

    /// <summary>Tickets that are missing to the most that can be held.</summary>
    public static int GetCanPurchaseDungeonTicketAmount() =>
        (int)Math.Max(Save.GetMaxTicketCount(DungeonTicket) - DataManager.Instance.GetAssetAmount(DungeonTicket), 0);

    /// <summary>The first server group pays with honour points.</summary>
    public static eAssetType GetDungeonAssetType() => DataManager.GetServerGroup() == 1 ? HonorPoint : Jewel;

    /// <summary>What was asked for is delivered, also when a ticket comes back by itself meanwhile.</summary>
    public void OnClick_PurchaseDungeonTicket()
    {
        SoundManager.PlayButtonClick();
        int count = GetCanPurchaseDungeonTicketAmount();
        if (count == 0)
            return;
        string title = Locale.Text("던전 티켓 구입");
        MessageBoxManager.Instance.Show(this, eMessageBoxType.NeedAssetQuestion, GetDungeonAssetType(), (long)count * DUNGEON_TICKET_PRICE,
            title, Locale.Text("던전 티켓 {0}장을 구입할까요?", count), Locale.Text("취소"), title, () =>
            {
                DataManager.Instance.UpdateAsset(DungeonTicket, count);
                UpdateTicketInfo();
            });
    }

    void OnClick_Ticket()
    {
        SoundManager.PlayButtonClick();
        if (Current?.Ticket is { } ticket)
            ToolTip.Instance.Show(tickets.Icon.Object, $"[FFEBABFF]{Util.GetAssetString(ticket)}[-]\r\n{Phrase.NameAndValue(Locale.Text("보유량"), $"{DataManager.Instance.GetAssetAmount(ticket)}/{Save.GetMaxTicketCount(ticket)}")}");
    }
}
