/*
 * Each row holds one conversion and the item chosen for it. A touch on the cell opens the choice,
 * which hands its result to SetSourceItem; the button then asks for confirmation, and Convert
 * makes the exchange. Build must set the dungeon, the result item and the controls before
 * SetSourceItem first runs, since that method uses them. After a conversion the row is emptied and
 * the converted callback tells its owner.
 */
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>Turns a well reinforced basic item into one of the dungeon's own. Afterwards all conversions of the dungeon rest for weeks.</summary>
public sealed class WorldMapItemConvertItem : Component
{
    public const float Height = 112f, Pitch = 120f;

    const float CellSize = 84f;
    const int PriceOfWeapon = 10_000, PriceOfArmor = 5000;

    ItemCell source = null!;    // bound by Build
    Sprite plus = null!;
    PriceButton buttonConvert = null!;
    WorldMapDungeonInfo dungeon = null!;
    WorldMapDungeonItemConvertInfo item = null!;
    ItemInfo resultItem = null!;
    Action converted = null!;
    /// <summary>
    /// Null until the player chooses an item, and again after a conversion. SetSourceItem keeps the
    /// cell, the plus and the button in step with it, so change it there.
    /// </summary>
    ItemInfo? sourceItem;

    static InventoryManager bag => InventoryManager.Instance;

    /// <summary>Jewels.</summary>
    public long GetNeedAssetAmount() => resultItem.IsWeapon() ? PriceOfWeapon : PriceOfArmor;

    /// <summary>
    /// The readiness is passed as a function, so it reads the item chosen at the time of the call.
    /// </summary>
    public void UpdateEnableButton() =>
        buttonConvert.ShowPrice(Jewel, GetNeedAssetAmount(), isOffered: dungeon.CanConvert(), isReady: () => sourceItem is not null);

    public void SetSourceItem(ItemInfo? item)
    {
        sourceItem = item;
        source.Show(item?.ToCell());
        plus.Object.SetActive(item is null);
        UpdateEnableButton();
    }

    public void OnClick_Select()
    {
        SoundManager.PlayButtonClick();
        // Either needed item may be null, and OfType drops nulls. At least one must be left,
        // because the kind in the text is taken from the first.
        ItemInfo[] accepted = [.. new[] { item.needItem, item.needItem2 }.OfType<AssetInfoClass>().Select(asset => asset.ToItem())];
        string kind = Phrase.KindAndPart(accepted[0].GetEquipmentTypeString(),
            accepted[0].IsWeapon() ? accepted[0].GetWeaponTypeString() : accepted[0].GetArmorTypeString());
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapItemSelect, new ItemChoice("아이템 선택", bag.GetConvertItemList(accepted),
            Toast.GetMessage(eToastMessage.NoItemInInventory), SetSourceItem)
        {
            Requirement = $"{Locale.Text("변환에 사용할 아이템을 선택해주세요.")}\r\n({Locale.Text("{1}강 이상 {0}", kind, InventoryManager.MinReinforceForConverting)})",
        });
    }

    /// <summary>What is lost with the item is asked for first: at least its reinforce level.</summary>
    public void OnClick_Button()
    {
        // The item is held in a local variable, so the confirmed conversion uses the one that the
        // question named, even if the choice changes meanwhile.
        if (sourceItem is not { } chosen)
        {
            OnClick_Select();
            return;
        }
        SoundManager.PlayButtonClick();
        if (dungeon.CanConvert() && Payment.CheckAffordable(caller: null, Jewel, GetNeedAssetAmount()))
            Question.Ask(chosen.GetUsedUpText(), () => Convert(chosen));
    }

    internal static WorldMapItemConvertItem Build(SceneObject list, Rect box,
        WorldMapDungeonInfo dungeon, WorldMapDungeonItemConvertInfo item, Action converted)
    {
        // The plus is centred in the cell: (84 - 36) / 2 = 24 from the left and upper edges.
        const float plusSize = 36f, plusPosition = (CellSize - plusSize) / 2f, widthBesideButton = 248f;
        ListRow row = Kit.Row(list, box with { Height = Height });
        WorldMapItemConvertItem conversion = row.Object.AddComponent<WorldMapItemConvertItem>();
        conversion.dungeon = dungeon;
        conversion.item = item;
        conversion.converted = converted;
        // Must be set before the price button is added, as GetNeedAssetAmount reads it to choose
        // between 10,000 for a weapon and 5000 for anything else.
        conversion.resultItem = item.resultItem.ToItem();
        conversion.source = row.AddCell();
        conversion.source.OnTouch(conversion.OnClick_Select);
        conversion.plus = Kit.Icon(conversion.source.Object, new Rect(plusPosition, plusPosition, plusSize, plusSize), "plus");
        row.AddArrow();
        row.AddItemSlot().SetItem(conversion.resultItem);
        conversion.buttonConvert = row.AddPriceButton("장비 아이템 변환", Jewel, conversion.GetNeedAssetAmount(), conversion.OnClick_Button, box.Width - widthBesideButton);
        conversion.SetSourceItem(null);
        return conversion;
    }

    void Convert(ItemInfo chosen)
    {
        // The state may have changed while the question was open, so everything is checked again.
        // The price is taken last, so that a failed check costs nothing.
        if (!dungeon.CanConvert() || !Ownership.CheckStillOwned(chosen) || !Payment.TryTakePrice(caller: null, Jewel, GetNeedAssetAmount()))
            return;
        // Copied before the item leaves the bag, because the progress window still shows it as the
        // item before.
        ItemInfo before = chosen.ShallowCopy(needToReset: false);
        bag.RemoveItem(chosen);
        bag.AddItem(resultItem, 1);
        dungeon.DoConvert();
        // Saved once price, items and the dungeon's state have all changed, so that the save holds
        // the whole exchange.
        DataManager.Instance.SaveNow();
        SetSourceItem(null);
        // Comes after DoConvert, so that a refresh by the owner sees the dungeon's new state.
        converted();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapItemConvertProgress,
            new MadeItem("장비 아이템 변환", resultItem, Duration: 2f) { ItemBefore = before, IsCelebrated = true });
    }
}
