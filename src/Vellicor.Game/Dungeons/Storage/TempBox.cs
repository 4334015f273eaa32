using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window that shows the contents of a box from a temporary storage.</summary>
public sealed class TempBox : Component, iShow<StoredBox>
{
    const int Columns = 5;
    const float ListHeight = 208f;

    // Build sets this.
    ListPanel panel = null!;

    StoredBox box = null!;

    [Window(eWindowType.IslandTempBox)]
    [Window(eWindowType.MaterialTempBox)]
    public static SceneObject Build() => Kit.Window<TempBox>("보관 아이템", (window, body) =>
    {
        window.panel = Kit.List(body.Object, body.ReserveBox(ListHeight), new Vector2(ItemGrid.Pitch), Columns);
        body.MainButton("받기", window.OnClick_Get);
    });

    public void Show(StoredBox box)
    {
        this.box = box;
        Object.SetTitle(box.Title);
        panel.Clear();
        foreach (AssetInfoClass asset in box.Assets)
            RewardCell.Build(panel.Content, 0f, 0f, ItemGrid.CellSize).Init(asset);
        panel.Reposition();
    }

    /// <summary>Gives the player the contents of the box. If there isn't room for everything, the window stays open and shows the rest.</summary>
    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        box.ClaimAssets();
        DataManager.Instance.SaveNow();
        if (box.Assets.Count == 0)
        {
            this.CloseContainingWindow(eWindowResult.Confirm);
            return;
        }
        Show(box);
        iItemContainer.OfferToMakeRoomFor(box.Assets);
    }
}
