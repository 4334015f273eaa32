using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>
/// This part of the class shows the tickets that a battle from the open tab costs: how many the player has, and when the next one comes. It also sells dungeon
/// tickets.
/// </summary>
public sealed partial class PvPUI
{
    /// <summary>The price of one dungeon ticket: 100 honour points on main servers 1 to 5, and 100 jewels on all others.</summary>
    const int DUNGEON_TICKET_PRICE = 100;

    static UserSaveData Save => DataManager.Instance.userData.userSaveData;

    public void UpdateTicketCounter()
    {
        eAssetType? ticketOfTab = CurrentMenu?.Ticket;
        ticketCounter.Object.SetActive(ticketOfTab is not null);
        buyTicketsButton.Object.SetActive(ticketOfTab == DungeonTicket && GetMissingDungeonTicketCount() > 0);
        if (ticketOfTab is null)
            return;

        eAssetType ticket = ticketOfTab.Value;
        ticketCounter.Icon.SetPicture(Util.GetAssetAtlas(ticket), Util.GetAssetSprite(ticket));
        ticketCounter.Show(
            DataManager.Instance.GetAssetAmount(ticket),
            Save.GetMaxTicketCount(ticket),
            Save.GetRemainTimeToCreateTicket(ticket),
            Save.GetProgressToCreateTicket(ticket));
    }

    /// <summary>How many dungeon tickets the player can buy: as many as are missing to the highest number that he can have.</summary>
    public static int GetMissingDungeonTicketCount()
    {
        long missingTickets = Save.GetMaxTicketCount(DungeonTicket) - DataManager.Instance.GetAssetAmount(DungeonTicket);
        return (int)Math.Max(missingTickets, 0);
    }

    /// <summary>The asset that dungeon tickets cost: honour points on main servers 1 to 5, jewels on all others.</summary>
    public static eAssetType GetAssetForDungeonTickets() => DataManager.IsMainServer1To5 ? HonorPoint : Jewel;

    /// <summary>
    /// Asks whether the player wants to buy all missing dungeon tickets. The player gets as many as the question names, even if a new ticket comes while it is
    /// open.
    /// </summary>
    public void OnClick_PurchaseDungeonTicket()
    {
        SoundManager.PlayButtonClick();
        int missingTickets = GetMissingDungeonTicketCount();
        if (missingTickets == 0)
            return;

        long price = (long)missingTickets * DUNGEON_TICKET_PRICE;
        const string title = "던전 티켓 구입";
        Action addTickets = () =>
        {
            DataManager.Instance.UpdateAsset(DungeonTicket, missingTickets);
            UpdateTicketCounter();
        };
        Payment.AskToBuy(this, GetAssetForDungeonTickets(), price, title, "던전 티켓 {0}장을 구입할까요?", ok: title, addTickets, valueInMessage: missingTickets);
    }

    /// <summary>Shows a tooltip with the name of the ticket and how many of them the player has.</summary>
    void OnClick_Ticket()
    {
        SoundManager.PlayButtonClick();
        eAssetType? ticketOfTab = CurrentMenu?.Ticket;
        if (ticketOfTab is null)
            return;

        eAssetType ticket = ticketOfTab.Value;
        string yellowName = $"[FFEBABFF]{Util.GetAssetName(ticket)}[-]";
        string count = $"{DataManager.Instance.GetAssetAmount(ticket)}/{Save.GetMaxTicketCount(ticket)}";
        string countText = Phrase.NameAndValue(Locale.Text("보유량"), count);
        ToolTip.Instance.Show(ticketCounter.Icon.Object, $"{yellowName}\r\n{countText}");
    }
}
