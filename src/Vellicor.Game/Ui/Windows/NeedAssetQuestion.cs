namespace Vellicor.Game;

/// <summary>The window that asks whether the player wants to spend an amount of an asset. If so, the price is paid and the player gets the goods at once.</summary>
public sealed class NeedAssetQuestion : Component, iShow<NeedAssetQuestionInfo>, iMessageBox
{
    // Build sets these.
    MessageText message = null!;
    AmountRow neededRow = null!;
    AmountRow ownedRow = null!;
    KitButton cancel = null!;
    PriceButton buttonOK = null!;

    eAssetType asset;
    long amount;

    /// <summary>Gives the player the goods. Null once it has been called.</summary>
    Action? give;

    /// <summary>Whether <see cref="give"/> itself takes the price.</summary>
    bool paysLater;

    /// <summary>The version of the player's assets that the window shows.</summary>
    int shownVersion;

    [Window(eMessageBoxType.NeedAssetQuestion)]
    public static SceneObject Build() => Kit.Window<NeedAssetQuestion>("확인", (window, body) =>
    {
        window.message = body.Message(72f);
        window.neededRow = AmountRow.Build(body, "필요량:", window.OnClick_Asset);
        window.ownedRow = AmountRow.Build(body, "보유량:", window.OnClick_Asset);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel, button => window.cancel = button);
        body.PriceButton("확인", eAssetType.Jewel, 0, window.OnClick_Purchase, button => window.buttonOK = button);
    });

    public void Show(NeedAssetQuestionInfo question)
    {
        asset = question.assetType;
        amount = question.amount;
        give = question.give;
        paysLater = question.paysLater;

        Object.SetTitle(question.title);
        message.Text = question.content;
        cancel.Caption!.Text = question.cancel;
        buttonOK.Button.Caption!.Text = question.ok;
        buttonOK.SetPrice(asset, amount);
        if (MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroPurchase)
            SelectArrow.Instance.DoShow(buttonOK.Object);
        UpdateButton();
    }

    /// <summary>Buys the goods if the player can still pay for them. Further clicks do nothing.</summary>
    public void OnClick_Purchase()
    {
        UpdateButton();
        if (!buttonOK.IsPayable || give is null)
            return;

        Action giveGoods = give;
        give = null;
        if (paysLater)
            giveGoods();
        else
            Payment.TryBuy(caller: null, asset, amount, giveGoods);
        MessageBoxManager.Instance.OnClick_Confirm();
    }

    /// <summary>Updates the amount when it has changed: the battle goes on behind the window and earns assets.</summary>
    protected override void OnFrame()
    {
        if (shownVersion != DataManager.Instance.AssetVersion)
            UpdateButton();
    }

    void UpdateButton()
    {
        shownVersion = DataManager.Instance.AssetVersion;
        bool isEnough = DataManager.Instance.IsEnoughAsset(asset, amount);
        neededRow.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), amount);
        ownedRow.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), DataManager.Instance.GetAssetAmount(asset), isShort: !isEnough);
        buttonOK.IsPayable = isEnough && give is not null;
    }

    void OnClick_Asset(AmountRow row)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Util.GetAssetToolTipString(asset));
    }
}
