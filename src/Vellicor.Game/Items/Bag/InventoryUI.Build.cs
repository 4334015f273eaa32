/*
 * Builds the bag's screen in code and handles its clicks; the other half of the class fills and
 * updates it. Build creates the root object, the rune row, the sort button and the item grid, then
 * BuildButtons adds the row below and stores the controls that OnFrame and the mission arrow use
 * later. Most buttons go through one of the two OpenWindow overloads, which refuse most windows
 * while the heroes' equipment is open.
 */
using System.Numerics;

namespace Vellicor.Game;

public sealed partial class InventoryUI
{
    const int Columns = 7;

    ItemGrid grid = null!;    // assigned by Build
    RuneRow runeRow = null!;
    KitButton heroEquipmentButton = null!, dismantleButton = null!, buyRowButton = null!;
    Label rowPriceLabel = null!;

    /// <summary>
    /// OnFrame enables or disables these together, depending on whether the heroes' equipment is
    /// shown. The empty default lets that loop run without a null check.
    /// </summary>
    KitButton[] buttonsDisabledDuringEquipping = [];

    [Menu(eMainMenu.Inventory)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(InventoryUI));
        InventoryUI bag = root.AddComponent<InventoryUI>();
        bag.runeRow = RuneRow.Build(root);

        var sortBox = new Rect(620f, 580f, 80f, 80f);
        AddButton(root, sortBox, "sort", "정렬", () => bag.OpenWindow(eWindowType.ItemSortOption), captionSize: 18f);

        var gridBackgroundBox = new Rect(20f, 666f, 680f, 406f);
        var gridBox = new Rect(22f, 670f, 678f, 398f);
        Kit.NineSlice(root, gridBackgroundBox, "well");
        // The touch handler looks up ItemDetails.Instance at each touch, but the method group for
        // isMarked binds to the Advisor instance that exists while this line runs.
        bag.grid = Kit.ItemGrid(root, gridBox, Columns, onTouched: item => ItemDetails.Instance.Show(item), isMarked: Advisor.Instance.IsMarkedForUpgrade);

        bag.BuildButtons(root);
        return root;
    }

    /// <summary>Builds the row of buttons below the items.</summary>
    void BuildButtons(SceneObject root)
    {
        const float pitch = 88f, size = 84f, top = 1082f;
        float nextButtonX = 10f;
        KitButton AddToRow(string icon, string caption, Action onClicked)
        {
            var box = new Rect(nextButtonX, top, size, size);
            // The local function advances the captured position, so the order of the calls is the
            // order on screen. The eight buttons start at x = 10, 98, 186 and so on up to 626, and
            // the last one ends at 710.
            nextButtonX += pitch;
            return AddButton(root, box, icon, caption, onClicked);
        }

        // Stays out of the array below, because a second click has to close the window that the
        // first one opened.
        heroEquipmentButton = AddToRow("armour", "영웅 장비", OnClick_OpenHeroEquipment);
        buttonsDisabledDuringEquipping =
        [
            AddToRow("cube", "매직 큐브@버튼", () => OpenWindow(eWindowType.MagicCube)),
            AddToRow("convert", "변환", () => OpenWindow<ItemInfo?>(eWindowType.ItemConvert, null)),
            AddToRow("shop", "재료 상점@버튼", () => OpenWindow<ItemInfo?>(eWindowType.ItemShop, null)),
            AddToRow("book of gear", "전체 장비", () => OpenWindow(eWindowType.AllEquipment)),
            AddToRow("auto sell", "자동 분해", () => OpenWindow(eWindowType.AutoDismantling)),
        ];
        dismantleButton = AddToRow("hammer", "분해", () => OpenWindow(eWindowType.BagDismantling));
        buyRowButton = AddToRow("plus", "확장", OnClick_BuyRow);

        KitButton[] allButtons = [heroEquipmentButton, .. buttonsDisabledDuringEquipping, dismantleButton, buyRowButton];
        Kit.EqualizeSizes(allButtons.Select(button => button.Caption!));

        // Must follow AddToRow, whose icon size and position it overrides. The label stays empty
        // until ShowItems writes the price.
        rowPriceLabel = ReplaceIconWithPrice(buyRowButton);
        // OnFrame disables this button while the player has too few jewels for the row. A click
        // should still reach OnClick_BuyRow then.
        buyRowButton.IsClickableWhenDisabled = true;

        heroEquipmentButton.MarkWhile(() => !HeroEquipmentUI.Instance.IsShown() && ShouldEquipHeroes);
        dismantleButton.MarkWhile(() => InventoryManager.Instance.IsClearingDue);
        // ShouldExpand is false while clearing is due, so this mark and the one on the dismantle
        // button exclude each other.
        buyRowButton.MarkWhile(() => ShouldExpand);

    }

    /// <summary>
    /// Adds a button with an icon above its caption. The icon is smaller than on other screens, so that a caption of two lines fits below it.
    /// </summary>
    static KitButton AddButton(SceneObject root, Rect box, string icon, string caption, Action onClicked, float captionSize = 16f)
    {
        const float iconSize = 40f, iconTop = 5f, captionTop = 44f, lowerMargin = 4f, sideMargin = 4.2f;
        KitButton button = Kit.IconButton(root, box, icon, caption, onClicked);
        button.Icon!.Size = new Vector2(iconSize);
        button.Icon.Object.LocalPosition = new Vector3((box.Width - iconSize) / 2f, iconTop, 0f);
        button.Caption!.Object.LocalPosition = new Vector3(sideMargin, captionTop, 0f);
        // The caption gets what the margins leave: in a box of 84 by 84 that is 75.6 wide and 36
        // high.
        button.Caption.Size = new Vector2(box.Width - 2f * sideMargin, box.Height - captionTop - lowerMargin);
        button.Caption.Style = Theme.IconCaption with { Size = captionSize };
        return button;
    }

    /// <summary>Puts a price in jewels where the button had its icon.</summary>
    /// <returns>The label for the amount.</returns>
    static Label ReplaceIconWithPrice(KitButton button)
    {
        const float iconSize = 24f, iconX = 8f, iconY = 14f;
        // The icon ends at x = 32, just before the amount at 34, and both are centred on y = 26.
        var amountBox = new Rect(34f, 12f, 44f, 28f);

        button.BackgroundName = "button price";
        button.Icon!.SetPicture(Util.GetAssetAtlas(eAssetType.Jewel), Util.GetAssetSprite(eAssetType.Jewel));
        button.Icon.Size = new Vector2(iconSize);
        button.Icon.Object.LocalPosition = new Vector3(iconX, iconY, 0f);
        return Kit.Label(button.Face, amountBox, "", Theme.Price);
    }

    void OnClick_OpenHeroEquipment()
    {
        SoundManager.PlayButtonClick();
        HeroEquipmentUI.Instance.ShowOrHide();
    }

    void OnClick_BuyRow()
    {
        SoundManager.PlayButtonClick();
        InventoryManager.Instance.AskToExpand();
    }

    /// <summary>Opens a window. While the window with the heroes' equipment is open, only sorting and dismantling are available.</summary>
    void OpenWindow(eWindowType window)
    {
        // A new window that must open during equipping has to be added here, and its button kept
        // out of buttonsDisabledDuringEquipping.
        bool isAvailableDuringEquipping = window is eWindowType.ItemSortOption or eWindowType.BagDismantling;
        if (HeroEquipmentUI.Instance.IsShown() && !isAvailableDuringEquipping)
            return;

        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window);
    }

    /// <summary>
    /// Opens a window that expects a value, such as the shop, which can highlight a certain material. Does nothing while the window with the heroes' equipment
    /// is open.
    /// </summary>
    void OpenWindow<T>(eWindowType window, T value)
    {
        // No exceptions here, unlike in the other overload. Returning before the sound keeps a
        // refused click silent. Callers without a value to pass name T explicitly, since it can't
        // be inferred from null.
        if (HeroEquipmentUI.Instance.IsShown())
            return;

        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window, value);
    }
}
