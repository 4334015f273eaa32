namespace Vellicor.Game;

/// <summary>Shows what a box of materials held. It lies in the mail box already.</summary>
public sealed class RandomMaterialBoxOpen : Component, iShow<List<ItemInfo>>
{
    const int Columns = 3, Cells = 6;
    const float CellSize = 88f, Pitch = 112f;

    readonly ItemSlot[] cells = new ItemSlot[Cells];

    [Window(eMessageBoxType.RandomMaterialBoxOpen)]
    public static SceneObject Build() => Kit.Window<RandomMaterialBoxOpen>("랜덤 상자", (window, body) =>
    {
        Rect box = body.TakeHeight(Cells / Columns * Pitch);
        float left = box.X + (box.Width - (Columns - 1) * Pitch - CellSize) / 2f;
        for (int i = 0; i < Cells; i++)
            window.cells[i] = Kit.ItemSlot(body.Object, left + i % Columns * Pitch, box.Y + i / Columns * Pitch, CellSize, hasGradeFrame: true);
        body.MainButton("메일로 받기", MessageBoxManager.Instance.OnClick_Confirm);
    });

    public void Show(List<ItemInfo> items)
    {
        for (int i = 0; i < Cells; i++)
            cells[i].SetItem(items.ElementAtOrDefault(i));
    }
}
