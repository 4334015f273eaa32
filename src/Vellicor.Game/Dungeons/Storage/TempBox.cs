using System.Numerics;

namespace Vellicor.Game;

/// <summary>The window that shows the contents of a box from a temporary storage.</summary>
public sealed class TempBox : Component, iShow<StoredBox>
{
    const int Columns = 5;
    const float ListHeight = 208f;

    // Build sets this field.
    ListPanel list = null!;

    StoredBox box = null!;

    [Window(eWindowType.IslandTempBox)]
    [Window(eWindowType.MaterialTempBox)]
    public static SceneObject Build() => Kit.Window<TempBox>("보관 아이템", (window, body) =>
    {
        window.list = Kit.List(body.Object, body.ReserveBox(ListHeight), new Vector2(ItemGrid.Pitch), Columns);
        body.MainButton("받기", window.OnClick_Claim);
    });

    public void Show(StoredBox box)
    {
        this.box = box;
        Object.SetTitle(box.Title);
        list.Clear();
        foreach (AssetInfoClass asset in box.Assets)
            RewardCell.Build(list.Content, 0f, 0f, ItemGrid.CellSize).Init(asset);
        list.Reposition();
    }

    /// <summary>Gives the player the contents of the box. If there isn't room for everything, the window stays open and shows the rest.</summary>
    public void OnClick_Claim()
    {
        SoundManager.PlayButtonClick();
        box.ClaimAssets();
        DataManager.Instance.SaveNow();
        bool hadRoomForAll = box.Assets.Count == 0;
        if (hadRoomForAll)
        {
            this.CloseContainingWindow(eWindowResult.Confirm);
            return;
        }
        Show(box);
        iItemContainer.OfferToMakeRoomFor(box.Assets);
    }
}
