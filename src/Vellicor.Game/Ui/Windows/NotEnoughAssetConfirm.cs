using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>Tells that an asset is short, and where more of it comes from.</summary>
public sealed class NotEnoughAssetConfirm : Component, iShow<eAssetType, long, bool>
{
    MessageText message = null!;    // bound by Build
    AmountRow need = null!, have = null!;
    PlusFooter footer = null!;
    eAssetType asset;

    [Window(eMessageBoxType.NotEnoughAssetConfirm)]
    public static SceneObject Build() => Kit.Window<NotEnoughAssetConfirm>("", (window, body) =>
    {
        window.message = body.Message(40f);
        window.need = AmountRow.Build(body, "필요량:", row => ShowName(row, window.asset));
        window.have = AmountRow.Build(body, "보유량:", row => ShowName(row, window.asset));
        window.footer = PlusFooter.Build(body, window.OnClick_PurchaseAsset);
    });

    public void Show(eAssetType asset, long amount, bool showPlusIcon)
    {
        this.asset = asset;
        // A battle that locks the tabs isn't left for a purchase.
        footer.HasPlus = showPlusIcon && ShopOf(asset) is not null && GameManager.Instance.IsOnLadder;
        message.Text = Locale.Text(asset switch
        {
            Jewel => "필요한 보석이 부족합니다.",
            Gold => "필요한 골드가 부족합니다.",
            DungeonTicket => "필요한 던전 티켓이 부족합니다.",
            HonorPoint => "필요한 명예 점수가 부족합니다.",
            Item => "필요한 아이템이 부족합니다.",
            _ => "필요한 재화가 부족합니다.",
        });
        need.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), amount);
        have.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), DataManager.Instance.GetAssetAmount(asset), isShort: true);
    }

    public void OnClick_PurchaseAsset()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.CloseAll();
        StoreUI.Open(ShopOf(asset)!.Value);
    }

    static eStoreType? ShopOf(eAssetType asset) => asset switch
    {
        Jewel => eStoreType.CashShop,
        Gold or ResetTicket => eStoreType.JewelShop,
        Silver => eStoreType.GoldShop,
        _ => null,
    };

    internal static void ShowName(AmountRow row, eAssetType asset)
    {
        SoundManager.PlayButtonClick();
        string use = Util.GetAssetToolTipString(asset);
        ToolTip.Instance.Show(row.IconObject, use.Length > 0 ? use : Util.GetAssetString(asset));
    }
}
