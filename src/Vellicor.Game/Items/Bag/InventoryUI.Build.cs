using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

public sealed partial class InventoryUI
{
    const int Columns = 7;

    ItemGrid grid = null!;    // bound by Build
    RuneRow runes = null!;
    KitButton characterInventoryMenu = null!, itemExtractMenu = null!, expandInventoryButton = null!;
    KitButton[] closedWhileDressing = [];
    Label expandPrice = null!;

    [Menu(eMainManu.Inventory)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(InventoryUI));
        InventoryUI bag = root.AddComponent<InventoryUI>();
        bag.runes = RuneRow.Build(root);
        AddButton(root, new Rect(628f, 580f, 72f, 80f), "sort", "정렬", () => bag.Open(Kind.ItemSortOption), captionSize: 18f);
        Kit.NineSlice(root, new Rect(20f, 666f, 680f, 406f), "well");
        bag.grid = Kit.ItemGrid(root, new Rect(22f, 670f, 678f, 398f), Columns, bag.ShowItemInfo, Advisor.Instance.IsMarkedForUpgrade);
        bag.BuildButtons(root);
        return root;
    }

    void BuildButtons(SceneObject root)
    {
        const float pitch = 88f, size = 84f, top = 1082f, left = 10f;
        (string Icon, string Caption, Action Clicked)[] buttons =
        [
            ("armour",       "영웅 장비", OnClick_OpenCharacterInventory),
            ("cube",         "매직 큐브@버튼", () => Open(Kind.MagicCube)),
            ("convert",      "변환",     () => Open<ItemInfo?>(Kind.ItemConvert, null)),
            ("shop",         "재료 상점", () => Open<ItemInfo?>(Kind.ItemShop, null)),
            ("book of gear", "전체 장비", () => Open(Kind.AllEquipment)),
            ("auto sell",    "자동 분해", () => Open(Kind.AutoExtract)),
            ("hammer",       "분해",     () => Open(Kind.ItemSell)),
            ("plus",         "확장",     OnClick_InventoryRowExpand),
        ];
        var built = new KitButton[buttons.Length];
        for (int i = 0; i < buttons.Length; i++)
        {
            var (icon, caption, clicked) = buttons[i];
            built[i] = AddButton(root, new Rect(left + i * pitch, top, size, size), icon, caption, clicked);
        }
        Kit.EqualizeSizes(built.Select(button => button.Caption!));
        (characterInventoryMenu, itemExtractMenu, expandInventoryButton) = (built[0], built[^2], built[^1]);
        closedWhileDressing = built[1..^2];
        expandPrice = ShowPrice(expandInventoryButton);
        expandInventoryButton.Button.IsClickableWhenDisabled = true;
        characterInventoryMenu.MarkWhile(() => !CharacterInventoryUI.Instance.IsShow() && IsGearDue);
        itemExtractMenu.MarkWhile(() => InventoryManager.Instance.IsClearingDue);
        expandInventoryButton.MarkWhile(() => IsExpandingDue);
    }

    /// <summary>With a smaller icon than elsewhere: two lines of words fit below it.</summary>
    static KitButton AddButton(SceneObject root, Rect box, string icon, string caption, Action clicked, float captionSize = 16f)
    {
        const float iconSize = 40f;
        KitButton button = Kit.IconButton(root, box, icon, caption, clicked);
        button.Icon!.Size = new(iconSize);
        button.Icon.Object.LocalPosition = new((box.Width - iconSize) / 2f, 7f, 0f);
        button.Caption!.Object.Y = 46f;
        button.Caption.Height = box.Height - 48f;
        button.Caption.Style = Theme.IconCaption with { Size = captionSize };
        return button;
    }

    /// <summary>The price stands where the others have their icon.</summary>
    static Label ShowPrice(KitButton button)
    {
        button.Kind = "button price";
        button.Icon!.SetPicture(Util.GetAssetAtlas(eAssetType.Jewel), Util.GetAssetSprite(eAssetType.Jewel));
        button.Icon.Size = new(24f);
        button.Icon.Object.LocalPosition = new(8f, 14f, 0f);
        return Kit.Label(button.Content, new Rect(34f, 12f, 44f, 28f), "", Theme.Price);
    }

    void OnClick_OpenCharacterInventory()
    {
        SoundManager.PlayButtonClick();
        CharacterInventoryUI.Instance.ShowOrHide();
    }

    void OnClick_InventoryRowExpand()
    {
        SoundManager.PlayButtonClick();
        InventoryManager.Instance.DoExpand();
    }

    /// <summary>While heroes are dressed, only what has to do with that is open.</summary>
    void Open(eMessageBoxType window)
    {
        if (CharacterInventoryUI.Instance.IsShow() && window is not (Kind.ItemSortOption or Kind.ItemSell))
            return;
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window);
    }

    void Open<T>(eMessageBoxType window, T value)
    {
        if (CharacterInventoryUI.Instance.IsShow())
            return;
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window, value);
    }
}
