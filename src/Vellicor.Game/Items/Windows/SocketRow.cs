namespace Vellicor.Game;

/// <summary>The row of an item's details with its socket. The button makes a socket, inserts a jewel or takes it out.</summary>
public sealed class SocketRow : Component
{
    public const float Height = 84f;

    ItemSlot jewelCell = null!;    // assigned by Build
    Label titleLabel = null!, statsLabel = null!;
    KitButton socketButton = null!;

    /// <summary>Shows the socket of an item, or hides the row if the item can't have one.</summary>
    public void Show(ItemInfo item)
    {
        Object.SetActive(item.CanHaveSocket());
        ItemInfo? jewel = item.HasSocketItem() ? item.socketItem : null;
        jewelCell.SetItem(jewel);
        ShowTexts(jewel, item.itemID);
        ShowButton(item, jewel);
    }

    /// <param name="socketOwner">The id of the item in whose socket the jewel is. It decides how the stats are called: attack is "spell power" in a
    /// staff.</param>
    void ShowTexts(ItemInfo? jewel, eItemID socketOwner)
    {
        string socketName = Locale.Text("소켓");
        if (jewel is null)
        {
            titleLabel.Text = socketName;
            statsLabel.Text = "";
            return;
        }

        titleLabel.Text = Phrase.NameAndValue(socketName, jewel.GetItemNameBBCode(needShort: false));
        IEnumerable<ItemStatLine> statLines = ItemStatLine.GetLines(jewel, socketOwner);
        statsLabel.Text = string.Join("\r\n", statLines.Select(GetStatText));
    }

    static string GetStatText(ItemStatLine line) => Phrase.NameAndValue(line.Name, $"{line.Value} {line.Rating}");

    void ShowButton(ItemInfo item, ItemInfo? jewel)
    {
        if (!item.HasSocket())
        {
            socketButton.Caption!.Text = Locale.Text("소켓 생성");
            socketButton.Clicked = ItemDetails.Instance.OnClick_CreateSocket;
            return;
        }

        socketButton.Caption!.Text = Locale.Text(jewel is null ? "보석 장착" : "보석 장착 해제");
        socketButton.Clicked = ItemDetails.Instance.InsertOrRemoveSocketJewel;
    }

    public static SocketRow Build(SceneObject parent, float x, float width)
    {
        const float buttonWidth = 160f;
        ListRow row = Kit.Row(parent, new Rect(x, 0f, width, Height));
        SocketRow socketRow = row.Object.AddComponent<SocketRow>();
        socketRow.jewelCell = row.AddItemSlot();
        socketRow.titleLabel = row.AddTitle();
        socketRow.titleLabel.Style = Theme.Value with { Outline = 3f };
        socketRow.statsLabel = row.AddLine();
        socketRow.statsLabel.Style = Theme.Value with { Size = 17f };
        socketRow.socketButton = row.AddButton("소켓 생성", onClicked: null, buttonWidth);
        return socketRow;
    }
}
