namespace Vellicor.Game;

/// <summary>The socket of an item with its jewel, or the way to get one.</summary>
public sealed class SocketRow : Component
{
    public const float Height = 84f;
    const float TitleHeight = 30f;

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
        title.Height = inside is null ? Height - 12f : TitleHeight;
        button.Caption!.Text = Locale.Text(!item.HasSocket() ? "소켓 생성" : inside is null ? "보석 장착" : "보석 장착 해제");
        button.Clicked = item.HasSocket() ? DetailItemInfo.Instance.OnClick_EquipSocket : DetailItemInfo.Instance.OnClick_CreateSocket;
    }

    public static SocketRow Build(SceneObject parent, float x, float width)
    {
        Panel panel = Kit.Panel(parent, "socket", new Rect(x, 0f, width, Height));
        SocketRow row = panel.Object.AddComponent<SocketRow>();
        Kit.NineSlice(panel.Object, panel.Box, "row");
        row.jewel = Kit.ItemSlot(panel.Object, 10f, 8f, 68f, hasGradeFrame: true);
        row.title = Kit.Label(panel.Object, new Rect(92f, 6f, 326f, TitleHeight), "", Theme.Value with { Outline = 3f });
        row.stats = Kit.Label(panel.Object, new Rect(92f, 34f, 326f, 44f), "", Theme.Value with { Size = 17f });
        row.button = Kit.Button(panel.Object, new Rect(width - 172f, 12f, 160f, 60f), "소켓 생성", clicked: null);
        row.button.Caption!.Style = row.button.Caption.Style with { Size = 19f };
        return row;
    }
}
