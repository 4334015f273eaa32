/*
 * Build lays out a fixed grid of item slots, and Show later fills them in list order.
 */
namespace Vellicor.Game;

/// <summary>The window that shows the materials from a box. When it opens, the materials are in the mail already.</summary>
public sealed class RandomMaterialBoxOpen : Component, iShow<List<ItemInfo>>
{
    const int Columns = 3, CellCount = 6;
    const float CellSize = 88f, Pitch = 112f;

    readonly ItemSlot[] cells = new ItemSlot[CellCount];

    [Window(eWindowType.RandomMaterialBoxOpen)]
    public static SceneObject Build() => Kit.Window<RandomMaterialBoxOpen>("랜덤 상자", (window, body) =>
    {
        const int rows = CellCount / Columns;
        // Pitch includes the gap to the next cell, so the last column adds only CellSize: 2 * 112
        // + 88 = 312.
        const float rowWidth = (Columns - 1) * Pitch + CellSize;
        Rect box = body.ReserveBox(rows * Pitch);
        float left = box.X + (box.Width - rowWidth) / 2f;
        for (int i = 0; i < CellCount; i++)
        {
            int column = i % Columns;
            int row = i / Columns;
            float x = left + column * Pitch;
            float y = box.Y + row * Pitch;
            window.cells[i] = Kit.ItemSlot(body.Object, x, y, CellSize, hasQualityFrame: true);
        }
        body.MainButton("메일로 받기", WindowManager.Instance.OnClick_Confirm);
    });

    public void Show(List<ItemInfo> items)
    {
        // Runs over the cells, not the items, so a shorter list passes null to the remaining
        // cells. RandomMaterialBoxC, for example, yields only two materials while new content is
        // closed.
        for (int i = 0; i < CellCount; i++)
            cells[i].SetItem(items.ElementAtOrDefault(i));
    }
}
