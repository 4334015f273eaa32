using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window that shows what the player has received from the mines or from a temporary storage.</summary>
public sealed class GainedGoods : Component, iShow<List<AssetInfoClass>>
{
    const int Columns = 5;

    // Build sets this field.
    ListPanel list = null!;

    /// <summary>Builds the window for goods from the mines. When it opens, the goods are in the mail already.</summary>
    [Window(eWindowType.GetIceKingdomMine)]
    public static SceneObject BuildForMines() => Build("채광 아이템", "메일로 받기", rows: 1);

    [Window(eWindowType.GetTempBoxes)]
    public static SceneObject BuildForBoxes() => Build("보상", "확인", rows: 3);

    static SceneObject Build(string title, string buttonCaption, int rows) => Kit.Window<GainedGoods>(title, (window, body) =>
    {
        window.list = Kit.List(body.Object, body.ReserveBox(rows * ItemGrid.Pitch + 16f), new Vector2(ItemGrid.Pitch), Columns);
        body.MainButton(buttonCaption, WindowManager.Instance.OnClick_Confirm);
    });

    public void Show(List<AssetInfoClass> goods)
    {
        list.Clear();
        foreach (AssetInfoClass asset in goods)
            RewardCell.Build(list.Content, 0f, 0f, ItemGrid.CellSize).Init(asset);
        list.Reposition();
    }
}
