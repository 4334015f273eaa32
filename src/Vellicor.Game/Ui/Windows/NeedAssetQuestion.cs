namespace Vellicor.Game;

/// <summary>Asks whether to spend an amount of an asset. When the player agrees, it takes the price and gives the goods in one step.</summary>
public sealed class NeedAssetQuestion : Component, iShow<NeedAssetQuestionInfo>, iMessageBox
{
    MessageText message = null!;    // bound by Build
    AmountRow need = null!, have = null!;
    KitButton cancel = null!;
    PriceButton buttonOK = null!;
    eAssetType asset;
    long amount;
    Action? give;
    bool paysLater;
    int seen;

    [Window(eMessageBoxType.NeedAssetQuestion)]
    public static SceneObject Build() => Kit.Window<NeedAssetQuestion>("확인", (window, body) =>
    {
        window.message = body.Message(72f);
        window.need = AmountRow.Build(body, "필요량:", window.OnClick_Asset);
        window.have = AmountRow.Build(body, "보유량:", window.OnClick_Asset);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel, button => window.cancel = button);
        body.PriceButton("확인", eAssetType.Jewel, 0, window.OnClick_Purchase, button => window.buttonOK = button);
    });

    public void Show(NeedAssetQuestionInfo question)
    {
        (asset, amount, give, paysLater) = (question.assetType, question.amount, question.give, question.paysLater);
        Object.SetTitle(question.title);
        message.Text = question.content;
        cancel.Caption!.Text = question.cancel;
        buttonOK.Button.Caption!.Text = question.ok;
        buttonOK.SetPrice(asset, amount);
        if (MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroPurchase)
            SelectArrow.Instance.DoShow(buttonOK.Object);
        UpdateButton();
    }

    /// <summary>Buys once at most, and only while the price is still there.</summary>
    public void OnClick_Purchase()
    {
        UpdateButton();
        if (!buttonOK.IsPayable || give is not { } goods)
            return;
        give = null;
        if (paysLater)
            goods();
        else
            Payment.TryBuy(caller: null, asset, amount, goods);
        MessageBoxManager.Instance.OnClick_Confirm();
    }

    /// <summary>The battle goes on, and brings more.</summary>
    protected override void OnFrame()
    {
        if (seen != DataManager.Instance.AssetVersion)
            UpdateButton();
    }

    void UpdateButton()
    {
        seen = DataManager.Instance.AssetVersion;
        bool isEnough = DataManager.Instance.IsEnoughAsset(asset, amount);
        need.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), amount);
        have.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), DataManager.Instance.GetAssetAmount(asset), isShort: !isEnough);
        buttonOK.IsPayable = isEnough && give is not null;
    }

    void OnClick_Asset(AmountRow row)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Util.GetAssetToolTipString(asset));
    }
}
