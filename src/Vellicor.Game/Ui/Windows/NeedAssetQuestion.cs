namespace Vellicor.Game;

/// <summary>
/// The window that asks whether the player wants to spend an amount of an asset. If so, the price is paid and the player gets the goods at once.
/// </summary>
public sealed class NeedAssetQuestion : Component, iShow<NeedAssetQuestionInfo>, iWindowListener
{
    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    MessageText messageText = null!;
    AmountRow neededRow = null!;
    AmountRow ownedRow = null!;
    KitButton cancelButton = null!;
    PriceButton buyButton = null!;

    NeedAssetQuestionInfo question = null!;    // Show sets it.
    bool hasBought;

    /// <summary>The value of <see cref="DataManager.AssetVersion"/> when the window was last updated. If it is different now, an amount has changed.</summary>
    int shownVersion;

    [Window(eWindowType.NeedAssetQuestion, PausesBattle = true)]
    public static SceneObject Build() => Kit.Window<NeedAssetQuestion>("확인", (window, body) =>
    {
        window.messageText = body.Message(72f);
        window.neededRow = AmountRow.Build(body, "필요량:", window.OnClick_Asset);
        window.ownedRow = AmountRow.Build(body, "보유량:", window.OnClick_Asset);
        window.cancelButton = body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        window.buyButton = body.PriceButton("확인", eAssetType.Jewel, 0, window.OnClick_Purchase);
    });

    public void Show(NeedAssetQuestionInfo question)
    {
        this.question = question;
        hasBought = false;

        Object.SetTitle(question.title);
        messageText.Text = question.content;
        cancelButton.Caption!.Text = question.cancel;
        buyButton.KitButton.Caption!.Text = question.ok;
        buyButton.SetPrice(question.assetType, question.amount);
        bool isMissionToBuyHero = MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroPurchase;
        if (isMissionToBuyHero)
            SelectArrow.Instance.PointTo(buyButton.Object);
        UpdateAmounts();
    }

    /// <summary>Buys the goods if the player can still pay for them. Further clicks do nothing.</summary>
    public void OnClick_Purchase()
    {
        UpdateAmounts();
        if (!buyButton.IsPayable || hasBought)
            return;

        hasBought = true;
        bool doesGiveGoodsTakePrice = question.isPaidOnDelivery;
        if (doesGiveGoodsTakePrice)
            question.giveGoods();
        else
            Payment.TryBuy(caller: null, question.assetType, question.amount, question.giveGoods);
        WindowManager.Instance.OnClick_Confirm();
    }

    /// <summary>Updates the amount when it has changed, because miners go on finding gold while the battle is paused.</summary>
    protected override void OnFrame()
    {
        if (shownVersion != DataManager.Instance.AssetVersion)
            UpdateAmounts();
    }

    void UpdateAmounts()
    {
        shownVersion = DataManager.Instance.AssetVersion;
        eAssetType asset = question.assetType;
        bool isEnough = DataManager.Instance.IsEnoughAsset(asset, question.amount);
        neededRow.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), question.amount);
        ownedRow.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), DataManager.Instance.GetAssetAmount(asset), isShort: !isEnough);
        buyButton.IsPayable = isEnough && !hasBought;
    }

    void OnClick_Asset(AmountRow row)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, Util.GetAssetTooltip(question.assetType));
    }
}
