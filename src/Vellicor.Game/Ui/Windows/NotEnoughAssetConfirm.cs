using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>The window that says that the player has too little of an asset. It can lead to the shop that sells the asset.</summary>
public sealed class NotEnoughAssetConfirm : Component, iShow<eAssetType, long, bool>
{
    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    MessageText messageText = null!;
    AmountRow neededRow = null!;
    AmountRow ownedRow = null!;
    PlusFooter footer = null!;

    eAssetType asset;

    [Window(eWindowType.NotEnoughAssetConfirm)]
    public static SceneObject Build() => Kit.Window<NotEnoughAssetConfirm>("", (window, body) =>
    {
        window.messageText = body.Message(40f);
        window.neededRow = AmountRow.Build(body, "필요량:", row => ShowAssetTooltip(row, window.asset));
        window.ownedRow = AmountRow.Build(body, "보유량:", row => ShowAssetTooltip(row, window.asset));
        window.footer = PlusFooter.Build(body, window.OnClick_PurchaseAsset);
    });

    public void Show(eAssetType asset, long amount, bool showPlusIcon)
    {
        this.asset = asset;
        bool canOpenShop = FindShop(asset) is not null && GameManager.Instance.IsOnLadder;    // in other battles, the tabs are locked
        footer.HasPlus = showPlusIcon && canOpenShop;
        messageText.Text = Locale.Text(asset switch
        {
            Jewel => "필요한 보석이 부족합니다.",
            Gold => "필요한 골드가 부족합니다.",
            DungeonTicket => "필요한 던전 티켓이 부족합니다.",
            HonorPoint => "필요한 명예 점수가 부족합니다.",
            Item => "필요한 아이템이 부족합니다.",
            _ => "필요한 재화가 부족합니다.",
        });
        neededRow.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), amount);
        ownedRow.Show(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset), DataManager.Instance.GetAssetAmount(asset), isShort: true);
    }

    public void OnClick_PurchaseAsset()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.CloseAll();
        StoreUI.Open(FindShop(asset)!.Value);
    }

    /// <summary>The part of the store that sells the asset; null when no shop sells it.</summary>
    static eStoreType? FindShop(eAssetType asset) => asset switch
    {
        Jewel => eStoreType.CashShop,
        Gold or ResetTicket => eStoreType.JewelShop,
        Silver => eStoreType.GoldShop,
        _ => null,
    };

    /// <summary>Explains the asset in a tooltip. Assets without an explanation are only named.</summary>
    internal static void ShowAssetTooltip(AmountRow row, eAssetType asset)
    {
        SoundManager.PlayButtonClick();
        string explanation = Util.GetAssetTooltip(asset);
        ToolTip.Instance.Show(row.IconObject, explanation.Length > 0 ? explanation : Util.GetAssetName(asset));
    }
}
