namespace Vellicor.Game;

/// <summary>The window in which the player hires a mine's second miner, who costs jewels and honour points.</summary>
public sealed class AddIceKingdomMiner : Component, iShow<IceKingdomMineInfo>, iWindowListener
{
    AmountRow jewelRow = null!, honorRow = null!;    // assigned by Build
    KitButton addButton = null!;
    IceKingdomMineInfo mine = null!;    // assigned by Show

    [Window(eWindowType.AddIceKingdomMiner)]
    public static SceneObject Build() => Kit.Window<AddIceKingdomMiner>("광부 추가", (window, body) =>
    {
        body.TranslatedLabel("광부를 추가할까요?");
        window.jewelRow = AmountRow.Build(body, koreanCaption: "", onIconTouched: _ => { });
        window.honorRow = AmountRow.Build(body, koreanCaption: "", onIconTouched: _ => { });
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        window.addButton = body.MainButton("추가", window.OnClick_Add);
        // While the player can't pay, the disabled button still takes touches. It then leads to where the player gets the missing currency.
        window.addButton.IsClickableWhenDisabled = true;
    });

    public void Show(IceKingdomMineInfo mine)
    {
        this.mine = mine;
        bool hasJewels = ShowPrice(jewelRow, eAssetType.Jewel, mine.GetMinerPriceInJewels());
        bool hasHonor = ShowPrice(honorRow, eAssetType.HonorPoint, mine.GetMinerPriceInHonor());
        addButton.IsEnabled = hasJewels && hasHonor;
    }

    /// <summary>Updates the prices after a window in which the player may have got the missing currency.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => Show(mine);

    /// <returns>Whether the player can pay the price.</returns>
    static bool ShowPrice(AmountRow row, eAssetType asset, long price)
    {
        bool isEnough = DataManager.Instance.IsEnoughAsset(asset, price);
        row.Caption = Util.GetAssetName(asset);
        row.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), price, isShort: !isEnough);
        return isEnough;
    }

    /// <summary>Takes the price, which consists of jewels and honour, and lets the new miner start to work.</summary>
    void OnClick_Add()
    {
        SoundManager.PlayButtonClick();
        if (!mine.CanAddMiner())
            return;
        long jewelPrice = mine.GetMinerPriceInJewels();
        long honorPrice = mine.GetMinerPriceInHonor();
        bool canPay = Payment.RequireAffordable(this, eAssetType.Jewel, jewelPrice) && Payment.RequireAffordable(this, eAssetType.HonorPoint, honorPrice);
        if (!canPay)
            return;

        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -jewelPrice);
        DataManager.Instance.UpdateAsset(eAssetType.HonorPoint, -honorPrice);
        mine.AddMiner();
        DataManager.Instance.SaveNow();
        WorldMapIceKingdom.Instance.UpdateMines();
        this.CloseContainingWindow(eWindowResult.Confirm);
    }
}
