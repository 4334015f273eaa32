namespace Vellicor.Game;

/// <summary>Shows the hour's gift. It lies in the mail box already.</summary>
public sealed class RandomAD : Component, iShow<AssetInfoClass>
{
    const float CellSize = 136f;

    MailBoxAssetItem item = null!;    // bound by Build

    [Window(eMessageBoxType.RandomAD)]
    public static SceneObject Build() => Kit.Window<RandomAD>("선물", (window, body) =>
    {
        Rect box = body.TakeHeight(CellSize);
        window.item = MailBoxAssetItem.Build(body.Object, box.X + (box.Width - CellSize) / 2f, box.Y, CellSize);
        body.MainButton("메일로 받기", MessageBoxManager.Instance.OnClick_Confirm);
    });

    public void Show(AssetInfoClass asset) => item.Init(asset);
}
