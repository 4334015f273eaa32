namespace Vellicor.Game;

/// <summary>This part of the class tells the player that there is no room for an item, and what he can do about it.</summary>
public abstract partial class ItemContainer<T>
{
    /// <summary>The message that this container is full.</summary>
    protected abstract eToastMessage FullMessage { get; }

    /// <summary>The advice to buy another row of slots, and the question that leads to the purchase.</summary>
    protected WayToMakeRoom WayToExpand =>
        new(Locale.Text("슬롯 {0}칸 확장: {1}", Columns, Phrase.Amount(eAssetType.Jewel, NextRowPrice)), AskToExpand);

    /// <param name="window">The window that dismantles items of this container.</param>
    protected static WayToMakeRoom CreateWayToDismantle(eWindowType window) =>
        new(Locale.Text("필요 없는 아이템을 분해하세요."), () => WindowManager.Instance.Show(caller: null, window));

    protected abstract WayToMakeRoom FindWayToMakeRoom();

    /// <summary>Whether there is room for <paramref name="count"/> pieces of an item. If not, opens the window in which the player makes room.</summary>
    /// <param name="freedSlots">The number of slots that become empty before the items arrive.</param>
    public bool RequireRoom(ItemInfo item, long count, int freedSlots = 0)
    {
        bool hasRoom = HasRoom(item, count, freedSlots);
        if (!hasRoom)
            OfferToMakeRoom();
        return hasRoom;
    }

    /// <summary>Whether there is room for all items among some rewards. If not, opens the window in which the player makes room.</summary>
    public bool RequireRoom(IEnumerable<AssetInfoClass> rewards)
    {
        bool hasRoom = HasRoom(rewards);
        if (!hasRoom)
            OfferToMakeRoom();
        return hasRoom;
    }

    /// <summary>Says that there is no room, and opens the window in which the player makes some.</summary>
    public void OfferToMakeRoom()
    {
        WayToMakeRoom way = FindWayToMakeRoom();
        ShowWithAdvice(Toast.GetMessage(FullMessage), way);
        way.OpenWindow();
    }

    /// <summary>Says that there is no room, and what the player can do about it. Doesn't open a window.</summary>
    public void ExplainHowToMakeRoom() => ShowWithAdvice(Toast.GetMessage(FullMessage), FindWayToMakeRoom());

    static void ShowWithAdvice(string message, WayToMakeRoom way) => Toast.ShowTranslated($"{message}\r\n{way.Advice}", canBeSkipped: false);
}
