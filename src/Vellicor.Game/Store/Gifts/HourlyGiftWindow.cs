namespace Vellicor.Game;

/// <summary>The window that shows an hourly gift. When it opens, the gift is in the mail already.</summary>
public sealed class HourlyGiftWindow : Component, iShow<AssetInfoClass>
{
    const float CellSize = 136f;

    // The method Build sets this field when it creates the object.
    RewardCell rewardCell = null!;

    [Window(eWindowType.HourlyGift)]
    public static SceneObject Build() => Kit.Window<HourlyGiftWindow>("선물", (window, body) =>
    {
        Rect cellBox = body.ReserveBox(CellSize).GetCentred(CellSize, CellSize);
        window.rewardCell = RewardCell.Build(body.Object, cellBox.X, cellBox.Y, CellSize);
        body.MainButton("메일로 받기", WindowManager.Instance.OnClick_Confirm);
    });

    public void Show(AssetInfoClass asset) => rewardCell.Init(asset);
}
