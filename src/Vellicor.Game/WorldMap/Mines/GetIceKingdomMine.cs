/*
 * Turns each found asset into an item that carries its amount, and shows the items in the grid
 * that Build has created.
 */
namespace Vellicor.Game;

/// <summary>Shows what the mines gave. It waits in the mail already.</summary>
public sealed class GetIceKingdomMine : Component, iShow<List<AssetInfoClass>>
{
    const int Columns = 5;

    ItemGrid grid = null!;    // bound by Build

    [Window(eMessageBoxType.GetIceKingdomMine)]
    public static SceneObject Build() => Kit.Window<GetIceKingdomMine>("채광 아이템", (window, body) =>
    {
        window.grid = Kit.ItemGrid(body.Object, body.Take(ItemGrid.Pitch), Columns);
        body.MainButton("메일로 받기", MessageBoxManager.Instance.OnClick_Confirm);
    });

    public void Show(List<AssetInfoClass> found) => grid.Show([.. found.Select(asset =>
    {
        // The ID and quality must belong to a known item, because the result is used without a
        // null check.
        ItemInfo item = ItemData.Instance.GetItem(asset.itemID, asset.itemQuility)!;
        item.SetItemCount((int)asset.amount);
        return item;
    })]);
}
