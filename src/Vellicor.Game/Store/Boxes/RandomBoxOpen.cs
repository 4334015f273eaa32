namespace Vellicor.Game;

/// <summary>The window that shows the item from a random box. When it opens, the item is in the mail already.</summary>
public sealed class RandomBoxOpen : Component, iShow<ItemInfo>
{
    const float CellSize = 136f, NameHeight = 64f;

    // The method Build sets these fields when it creates the object.
    ItemSlot itemSlot = null!;
    Label nameLabel = null!;

    [Window(eWindowType.RandomBoxOpen)]
    public static SceneObject Build() => Kit.Window<RandomBoxOpen>("랜덤 상자", (window, body) =>
    {
        Rect cellBox = body.ReserveBox(CellSize).GetCentred(CellSize, CellSize);
        window.itemSlot = Kit.ItemSlot(body.Object, cellBox.X, cellBox.Y, CellSize, hasQualityFrame: true);
        window.nameLabel = Kit.Label(body.Object, body.ReserveBox(NameHeight), "", Theme.RowTitle, TextAlign.Centre, TextFit.Wrap);
        body.MainButton("메일로 받기", WindowManager.Instance.OnClick_Confirm);
    });

    public void Show(ItemInfo item)
    {
        itemSlot.SetItem(item);
        nameLabel.Text = item.GetItemNameBBCode(needShort: false);
    }
}
