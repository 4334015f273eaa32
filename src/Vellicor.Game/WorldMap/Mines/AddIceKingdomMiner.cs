namespace Vellicor.Game;

/// <summary>Asks for a mine's second miner, who costs jewels and as many honour points.</summary>
public sealed class AddIceKingdomMiner : Component, iShow<IceKingdomMineInfo>, iMessageBox
{
    AmountRow jewels = null!, honor = null!;    // bound by Build
    KitButton addButton = null!;
    IceKingdomMineInfo mine = null!;    // bound by Show

    [Window(eMessageBoxType.AddIceKingdomMiner)]
    public static SceneObject Build() => Kit.Window<AddIceKingdomMiner>("광부 추가", (window, body) =>
    {
        body.TranslatedLabel("광부를 추가할까요?");
        window.jewels = AmountRow.Build(body, "", _ => { });
        window.honor = AmountRow.Build(body, "", _ => { });
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.MainButton("추가", window.OnClick_Add, button =>
        {
            window.addButton = button;
            button.Button.IsClickableWhenDisabled = true;    // what is short can be bought
        });
    });

    public void Show(IceKingdomMineInfo mine)
    {
        this.mine = mine;
        bool hasJewels = Show(jewels, eAssetType.Jewel, mine.GetNeedForJewelAmountForAddMiner());
        bool hasHonor = Show(honor, eAssetType.HonorPoint, mine.GetNeedForHonorAmountForAddMiner());
        addButton.IsEnabled = hasJewels && hasHonor;
    }

    /// <summary>Back from a shop.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => Show(mine);

    /// <returns>Whether the player has enough of it.</returns>
    static bool Show(AmountRow row, eAssetType asset, long price)
    {
        bool isEnough = DataManager.Instance.IsEnoughAsset(asset, price);
        row.Name = Util.GetAssetString(asset);
        row.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), price, isShort: !isEnough);
        return isEnough;
    }

    /// <summary>Both prices go, and the miner begins.</summary>
    void OnClick_Add()
    {
        SoundManager.PlayButtonClick();
        long jewelPrice = mine.GetNeedForJewelAmountForAddMiner(), honorPrice = mine.GetNeedForHonorAmountForAddMiner();
        if (!mine.CanAddMiner() || !Payment.CheckAffordable(this, eAssetType.Jewel, jewelPrice) || !Payment.CheckAffordable(this, eAssetType.HonorPoint, honorPrice))
            return;
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -jewelPrice);
        DataManager.Instance.UpdateAsset(eAssetType.HonorPoint, -honorPrice);
        mine.AddMiner();
        DataManager.Instance.SaveNow();
        WorldMapIceKingdom.Instance.UpdateMines();
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }
}
