namespace Vellicor.Game;

/// <summary>Asks for a mine's second miner, who costs jewels and as many honour points.</summary>
public sealed class AddIceKingdomMiner : Component, iShow<IceKingdomMineInfo>, iMessageBox
{
    const int MostMiners = 2;

    AmountRow jewels = null!, honor = null!;    // bound by Build
    IceKingdomMineInfo mine = null!;    // bound by Show

    [Window(eMessageBoxType.AddIceKingdomMiner)]
    public static SceneObject Build() => Kit.Window<AddIceKingdomMiner>("광부 추가", (window, body) =>
    {
        body.Text("광부를 추가할까요?");
        window.jewels = AmountRow.Build(body, "", _ => { });
        window.honor = AmountRow.Build(body, "", _ => { });
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.MainButton("추가", window.OnClick_Add);
    });

    public void Show(IceKingdomMineInfo mine)
    {
        this.mine = mine;
        Show(jewels, eAssetType.Jewel, mine.GetNeedForJewelAmountForAddMiner());
        Show(honor, eAssetType.HonorPoint, mine.GetNeedForHonorAmountForAddMiner());
    }

    /// <summary>Back from a shop.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => Show(mine);

    static void Show(AmountRow row, eAssetType asset, long price)
    {
        row.Name = Util.GetAssetString(asset);
        row.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), price, !DataManager.Instance.IsEnoughAsset(asset, price));
    }

    /// <summary>Both prices go, and the miner begins.</summary>
    void OnClick_Add()
    {
        SoundManager.PlayButtonClick();
        long honorPrice = mine.GetNeedForHonorAmountForAddMiner();
        if (mine.GetAllocatedMinerCount() >= MostMiners || !Payment.Test(this, eAssetType.Jewel, mine.GetNeedForJewelAmountForAddMiner()) || !Payment.Test(this, eAssetType.HonorPoint, honorPrice))
            return;
        Payment.Buy(this, eAssetType.Jewel, mine.GetNeedForJewelAmountForAddMiner(), () =>
        {
            DataManager.Instance.UpdateAsset(eAssetType.HonorPoint, -honorPrice);
            mine.AddMiner();
        });
        WorldMapIceKingdom.Instance.UpdateMines();
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Confirm);
    }
}
