using System.Numerics;

namespace Vellicor.Game;

/// <summary>What is in a box of a temporary storage.</summary>
public sealed class TempBox : Component, iShow<StoredBox>
{
    const int Columns = 5;

    ListPanel panel = null!;    // bound by Build
    StoredBox box = null!;

    [Window(eMessageBoxType.IslandTempBox)]
    [Window(eMessageBoxType.MaterialTempBox)]
    public static SceneObject Build() => Kit.Window<TempBox>("보관 아이템", (window, body) =>
    {
        window.panel = Kit.List(body.Object, body.TakeHeight(208f), new Vector2(ItemGrid.Pitch), Columns);
        body.MainButton("받기", window.OnClick_Get);
    });

    public void Show(StoredBox box)
    {
        this.box = box;
        Object.SetTitle(box.Title);
        panel.Clear();
        foreach (AssetInfoClass asset in box.Assets)
            MailBoxAssetItem.Build(panel.Content, 0f, 0f, ItemGrid.CellSize).Init(asset);
        panel.Reposition();
    }

    /// <summary>While something finds no room, the window stays open with it.</summary>
    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        box.ClaimAssets();
        DataManager.Instance.SaveNow();
        if (box.Assets.Count == 0)
            this.CloseContainingWindow(eMessageBoxResult.Confirm);
        else
            Show(box);
    }
}
