using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>
/// A row with which the player converts a well reinforced basic item into one of the dungeon's own items. After a conversion, he has to wait for some weeks
/// until the dungeon converts another item.
/// </summary>
public sealed class WorldMapConversionRow : Component
{
    public const float Height = 112f, Pitch = 120f;

    const float CellSize = 84f;

    /// <summary>The width of the two items, the arrow and the gaps. The button takes the rest of the row.</summary>
    const float WidthBesideButton = 248f;

    /// <summary>The jewels that the player pays for converting a weapon.</summary>
    const int PriceOfWeapon = 10_000;

    /// <summary>The jewels that the player pays for converting a piece of armour.</summary>
    const int PriceOfArmor = 5000;

    // Build sets these fields.
    ItemCell sourceCell = null!;
    Sprite plusIcon = null!;
    PriceButton convertButton = null!;
    WorldMapDungeonInfo dungeon = null!;
    WorldMapDungeonConversion conversion = null!;
    ItemInfo resultItem = null!;
    Action onConverted = null!;

    /// <summary>The basic item that the player has chosen, or null.</summary>
    ItemInfo? sourceItem;

    static InventoryManager bag => InventoryManager.Instance;

    /// <summary>The price of this conversion in jewels.</summary>
    public long GetPrice() => resultItem.IsWeapon() ? PriceOfWeapon : PriceOfArmor;

    public void UpdateButton() =>
        convertButton.ShowPrice(Jewel, GetPrice(), isOffered: dungeon.CanConvert(), isReady: () => sourceItem is not null);

    public void SetSourceItem(ItemInfo? item)
    {
        sourceItem = item;
        sourceCell.Show(item?.GetCellContent());
        plusIcon.Object.SetActive(item is null);
        UpdateButton();
    }

    /// <summary>Lets the player choose one of the items in the bag that can be converted.</summary>
    public void OnClick_Select()
    {
        SoundManager.PlayButtonClick();
        List<ItemInfo> acceptedItems = [conversion.basicItem.ToItem()];
        if (conversion.otherBasicItem is not null)
            acceptedItems.Add(conversion.otherBasicItem.ToItem());

        string commonKind = GetKind(acceptedItems[0]);    // If there are two items, they are of the same kind.
        string requirement = Locale.Text("{1}강 이상 {0}", commonKind, InventoryManager.MinReinforceForConverting);

        string emptyNote = Locale.Text("알맞은 아이템이 인벤토리에 없습니다.");
        var choice = new ItemChoice("아이템 선택", bag.GetConvertItemList([.. acceptedItems]), emptyNote, SetSourceItem)
        {
            Requirement = $"{Locale.Text("변환에 사용할 아이템을 선택해주세요.")}\r\n({requirement})",
        };
        WindowManager.Instance.Show(null, eWindowType.WorldMapItemSelect, choice);
    }

    /// <summary>The kind of a weapon or of a piece of armour as a text.</summary>
    static string GetKind(ItemInfo item)
    {
        string type = item.IsWeapon() ? item.GetWeaponTypeString() : item.GetArmorTypeString();
        return Phrase.KindAndPart(item.GetEquipmentTypeString(), type);
    }

    /// <summary>Converts the chosen item after the player has confirmed that it will be used up with everything that was invested in it.</summary>
    public void OnClick_Convert()
    {
        ItemInfo? chosenItem = sourceItem;
        if (chosenItem is null)
        {
            OnClick_Select();
            return;
        }
        SoundManager.PlayButtonClick();
        if (dungeon.CanConvert() && Payment.RequireAffordable(caller: null, Jewel, GetPrice()))
            Question.Ask(chosenItem.GetUsedUpText(), () => Convert(chosenItem));
    }

    /// <param name="onConverted">Called after each conversion, which changes the state of all rows of the dungeon.</param>
    internal static WorldMapConversionRow Build(SceneObject list, Rect box,
        WorldMapDungeonInfo dungeon, WorldMapDungeonConversion conversion, Action onConverted)
    {
        const float plusSize = 36f, plusPosition = (CellSize - plusSize) / 2f;
        ListRow row = Kit.Row(list, box with { Height = Height });
        WorldMapConversionRow conversionRow = row.Object.AddComponent<WorldMapConversionRow>();
        conversionRow.dungeon = dungeon;
        conversionRow.conversion = conversion;
        conversionRow.onConverted = onConverted;
        conversionRow.resultItem = conversion.resultItem.ToItem();
        conversionRow.sourceCell = row.AddCell();
        conversionRow.sourceCell.SetTouchHandler(conversionRow.OnClick_Select);
        conversionRow.plusIcon = Kit.Icon(conversionRow.sourceCell.Object, new Rect(plusPosition, plusPosition, plusSize, plusSize), "plus");
        row.AddArrow();
        row.AddItemSlot().SetItem(conversionRow.resultItem);
        conversionRow.convertButton = row.AddPriceButton("장비 아이템 변환", Jewel, conversionRow.GetPrice(), conversionRow.OnClick_Convert, box.Width - WidthBesideButton);
        conversionRow.SetSourceItem(null);
        return conversionRow;
    }

    void Convert(ItemInfo chosenItem)
    {
        if (!dungeon.CanConvert() || !Ownership.RequireStillOwned(chosenItem))
            return;
        if (!Payment.TryPay(caller: null, Jewel, GetPrice()))
            return;

        ItemInfo itemBefore = chosenItem.Copy();
        bag.RemoveItem(chosenItem);
        bag.AddItem(resultItem, 1);
        dungeon.StartWaitForNextConversion();
        DataManager.Instance.SaveNow();
        SetSourceItem(null);
        onConverted();

        var madeItem = new ItemProduction("장비 아이템 변환", resultItem, Duration: 2f) { ItemBefore = itemBefore, IsCelebrated = true };
        WindowManager.Instance.Show(null, eWindowType.WorldMapItemConvertProgress, madeItem);
    }
}
