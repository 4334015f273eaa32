namespace Vellicor.Game;

/// <summary>The socket of an item with its jewel, or the way to get one.</summary>
public sealed class SocketRow : Component
{
    public const float Height = 84f;

    ItemSlot jewel = null!;    // bound by Build
    Label title = null!, stats = null!;
    KitButton button = null!;

    /// <summary>Hides itself for items that can't have a socket.</summary>
    public void Show(ItemInfo item)
    {
        Object.SetActive(item.CanHasSocket());
        ItemInfo? inside = item.HasSocketItem() ? item.GetSocketItem() : null;
        jewel.SetItem(inside);
        string socket = Locale.Text("소켓");
        title.Text = inside is null ? socket : Phrase.NameAndValue(socket, inside.GetItemNameBBCode(needShort: false));
        stats.Text = inside is null ? ""
            : string.Join("\r\n", ItemStatLine.Of(inside, item.itemID).Select(line => Phrase.NameAndValue(line.Name, $"{line.Value} {line.Rating}")));
        button.Caption!.Text = Locale.Text(!item.HasSocket() ? "소켓 생성" : inside is null ? "보석 장착" : "보석 장착 해제");
        button.Clicked = item.HasSocket() ? DetailItemInfo.Instance.OnClick_EquipSocket : DetailItemInfo.Instance.OnClick_CreateSocket;
    }

    public static SocketRow Build(SceneObject parent, float x, float width)
    {
        const float buttonWidth = 160f;
        ListRow row = Kit.Row(parent, new Rect(x, 0f, width, Height));
        SocketRow socket = row.Object.AddComponent<SocketRow>();
        socket.jewel = row.AddItemSlot();
        socket.title = row.AddTitle();
        socket.title.Style = Theme.Value with { Outline = 3f };
        socket.stats = row.AddLine();
        socket.stats.Style = Theme.Value with { Size = 17f };
        socket.button = row.AddButton("소켓 생성", clicked: null, buttonWidth);
        return socket;
    }
}
