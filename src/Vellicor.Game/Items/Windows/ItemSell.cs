using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>Takes all items apart that the player's filter chooses, but those that the player takes off the list.</summary>
public sealed class ItemSell : Component, iShow, iMessageBox
{
    const int MostNames = 4;

    SellList list = null!;    // bound by Build
    KitButton sellButton = null!;

    [Window(Kind.ItemSell, Pauses = true)]
    public static SceneObject Build() => Kit.Window<ItemSell>("아이템 분해", (window, body) =>
    {
        window.list = SellList.Build(body, () => window.sellButton.IsEnabled = window.list.Items.Count > 0);
        body.Button("필터 설정", window.OnClick_SetupFilter);
        body.DangerButton("아이템 분해", window.OnClick_Sell, button => window.sellButton = button);
    }, WindowSize.Tall);

    public void Show()
    {
        list.Show(InventoryManager.Instance.GetSellItemList());
        Delay(0.5f, ShowItemExtractQuestArrow);
    }

    public void OnClick_SetupFilter()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.ItemSellFilter);
    }

    /// <summary>Whoever takes apart what beats a hero's own gear is asked first.</summary>
    public void OnClick_Sell()
    {
        SoundManager.PlayButtonClick();
        List<ItemInfo> better = InventoryManager.Instance.GetBetterThanWorn(list.Items);
        if (better.Count == 0)
        {
            Sell();
            return;
        }
        string names = Phrase.List(better.Take(MostNames).Select(item => item.GetItemNameBBCode(needShort: false))) + (better.Count > MostNames ? " .." : "");
        MessageBoxManager.Instance.Show(this, Kind.SimpleConfirm, $"{names}\r\n\r\n{Locale.Text("영웅이 착용한 장비보다 좋은 아이템입니다.\r\n그래도 분해할까요?")}");
    }

    void Sell()
    {
        var (gold, kept) = InventoryManager.Instance.Dismantle(list.Items.FindAll(Owned.Has));
        MissionManager.Instance.Complete(eMissionID.ItemExtract);
        this.CloseWindow(eMessageBoxResult.Confirm);
        TellResult(gold, kept);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (result != eMessageBoxResult.Confirm)
            return;
        if (messageBoxType == Kind.ItemSellFilter)
            Show();
        else if (messageBoxType == Kind.SimpleConfirm)
            Sell();
    }

    internal static void TellResult(long gold, int kept)
    {
        string text = Locale.Text("아이템을 분해 했습니다.");
        if (kept > 0)
            Toast.Tell(eToastMessage.FullInventory);
        else
            Toast.Say(gold > 0 ? $"{text} {Phrase.Pair(Util.GetAssetString(eAssetType.Gold), gold.ToNumberFormat())}" : text);
    }

    void ShowItemExtractQuestArrow()
    {
        if (Object.IsActive && MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemExtract)
            SelectArrow.Instance.DoShow(sellButton.Object);
    }
}
