using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Turns those goods of the storage into gold that the player's filter chooses, but those that the player takes off the list.</summary>
public sealed class StorageItemSell : Component, iShow, iMessageBox
{
    SellList list = null!;    // bound by Build
    KitButton sellButton = null!;

    [Window(Kind.StorageItemSell, Pauses = true)]
    public static SceneObject Build() => Kit.Window<StorageItemSell>("아이템 분해", (window, body) =>
    {
        window.list = SellList.Build(body, () => window.sellButton.IsEnabled = window.list.Items.Count > 0);
        body.Button("필터 설정", window.OnClick_SetupFilter);
        body.DangerButton("아이템 분해", window.OnClick_Sell, button => window.sellButton = button);
    }, WindowSize.Tall);

    public void Show()
    {
        list.Show(StorageManager.Instance.GetSellItemList());
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == Kind.StorageItemSellFilter && result == eMessageBoxResult.Confirm)
            Show();
    }

    void OnClick_SetupFilter()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.StorageItemSellFilter);
    }

    void OnClick_Sell()
    {
        SoundManager.PlayButtonClick();
        long gold = StorageManager.Instance.Sell(list.Items);
        this.CloseWindow(eMessageBoxResult.Confirm);
        ItemSell.TellResult(gold, kept: 0);
    }
}
