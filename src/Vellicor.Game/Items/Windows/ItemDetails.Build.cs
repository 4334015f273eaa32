using System.Numerics;

namespace Vellicor.Game;

/// <summary>Builds the window, and arranges its parts below one another.</summary>
public sealed partial class ItemDetails
{
    const float Left = 24f, ContentWidth = 600f, Gap = 12f;
    const float UpgradeHeight = 92f, ExtraButtonHeight = 64f;
    const float FactsTop = 92f, FactPitch = 34f, FactNameX = 184f, FactValueX = 326f, FactRight = 624f;

    /// <summary>The labels beside the item's picture. Each line names a fact, such as the item's kind or its quality, and its value.</summary>
    readonly (Label Name, Label Value)[] factLabels = new (Label, Label)[4];

    /// <summary>The parent of the window and of the darkened area behind it.</summary>
    SceneObject windowWithBackdrop = null!;    // assigned by Build

    SceneObject upgradeContainer = null!, extraButtonContainer = null!, footerContainer = null!;
    ItemSlot itemSlot = null!;
    KitButton lockButton = null!, dismantleOrDiscardButton = null!;

    /// <summary>The button that puts equipment on or takes it off.</summary>
    KitButton equipButton = null!;

    DetailLines detailLines = null!;
    SocketRow socketRow = null!;
    PriceButton reinforceButton = null!, promotionButton = null!, synthesisButton = null!;

    /// <summary>
    /// A button in the second row, below the three buttons that reinforce, promote and synthesise the item. The item decides which buttons the second row has.
    /// </summary>
    readonly record struct ExtraButton(string Caption, string Icon, bool IsEnabled, Action Clicked);

    static SceneObject Build()
    {
        var windowWithBackdrop = new SceneObject("item", CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 2 };
        BuildBackdrop(windowWithBackdrop);
        SceneObject window = Kit.Window<ItemDetails>("확인", (details, body) => details.BuildContent(body.Object), WindowSize.Tall, hasClose: false);
        window.SetParent(windowWithBackdrop);
        ItemDetails details = window.GetRequiredComponent<ItemDetails>();
        details.BuildCloseButton(window);
        details.windowWithBackdrop = windowWithBackdrop;
        windowWithBackdrop.SetActive(false);
        return window;
    }

    /// <summary>Builds the button with the cross. The usual one can't close this window, because <see cref="WindowManager"/> doesn't manage it.</summary>
    void BuildCloseButton(SceneObject window) =>
        Kit.SquareButton(window, new Rect(584f, 10f, 52f, 52f), "close", OnClick_Close, "button close");

    /// <summary>Darkens everything behind the window, and keeps touches away from it.</summary>
    static void BuildBackdrop(SceneObject root)
    {
        Panel cover = Kit.Panel(root, "cover", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        Kit.Picture(cover.Object, cover.Box, Kit.Atlas, "white").Color = Theme.BackdropColor;
    }

    void BuildContent(SceneObject content)
    {
        const float iconLeft = 28f, iconSize = 136f;
        itemSlot = Kit.ItemSlot(content, iconLeft, FactsTop, iconSize, hasQualityFrame: true);
        BuildFacts(content);
        BuildLockButton(content);

        detailLines = DetailLines.Build(content, Left, ContentWidth);
        socketRow = SocketRow.Build(content, Left, ContentWidth);
        upgradeContainer = new SceneObject("upgrades", content);
        reinforceButton = AddUpgradeButton(0, "강화", OnClick_Reinforce);
        promotionButton = AddUpgradeButton(1, "승급@아이템", OnClick_Promote);
        synthesisButton = AddUpgradeButton(2, "합성", OnClick_Synthesis);
        extraButtonContainer = new SceneObject("others", content);
        footerContainer = new SceneObject("footer", content);
        BuildFooter();
        AddMarks();
    }

    /// <summary>Builds the lines beside the item's picture. The values are larger than their names, so their labels begin a little higher.</summary>
    void BuildFacts(SceneObject content)
    {
        const float nameWidth = 190f, nameHeight = 30f, valueHeight = 40f;
        for (int i = 0; i < factLabels.Length; i++)
        {
            float y = FactsTop + i * FactPitch;
            var nameBox = new Rect(FactNameX, y, nameWidth, nameHeight);
            var valueBox = new Rect(FactValueX, y - 5f, FactRight - FactValueX, valueHeight);
            factLabels[i].Name = Kit.Label(content, nameBox, "", Theme.ValueName);
            factLabels[i].Value = Kit.Label(content, valueBox, "", Theme.Value);
        }
    }

    void BuildLockButton(SceneObject content)
    {
        const float size = 52f;
        var box = new Rect(FactRight - size, FactsTop + 84f, size, size);
        lockButton = Kit.SquareButton(content, box, "lock", OnClick_ItemLock, "button close");
    }

    /// <summary>
    /// Builds the buttons for dismantling and equipping. The button for dismantling is on the left, and the window that it opens has its red button on the
    /// right, so a double touch doesn't dismantle the item.
    /// </summary>
    void BuildFooter()
    {
        const float buttonTop = 18f, buttonHeight = 84f, dismantleWidth = 196f, equipWidth = ContentWidth - dismantleWidth - Gap;
        var dividerBox = new Rect(Left, 0f, ContentWidth, 2f);
        var dismantleBox = new Rect(Left, buttonTop, dismantleWidth, buttonHeight);
        var equipBox = new Rect(Left + dismantleWidth + Gap, buttonTop, equipWidth, buttonHeight);

        Kit.Picture(footerContainer, dividerBox, Kit.Atlas, "divider");
        dismantleOrDiscardButton = Kit.DangerButton(footerContainer, dismantleBox, "분해", OnClick_DismantleOrDiscard);
        equipButton = Kit.MainButton(footerContainer, equipBox, "장착", OnClick_EquipOrUnequip);
        dismantleOrDiscardButton.IsClickableWhenDisabled = true;
        equipButton.IsClickableWhenDisabled = true;
    }

    void AddMarks()
    {
        reinforceButton.KitButton.MarkWhile(() => UpgradePath.IsReinforcingRecommended(item) || UpgradePath.IsRaisingLimitRecommended(item));
        promotionButton.KitButton.MarkWhile(() => UpgradePath.IsPromotionRecommended(item));
        synthesisButton.KitButton.MarkWhile(() => UpgradePath.IsSynthesisRecommended(item));
        equipButton.MarkWhile(ShouldEquipOrUnequipRune);
    }

    /// <summary>
    /// Whether a red dot leads to the button that puts a rune into a slot or takes it out. Other equipment has its red dots in the window with the heroes'
    /// equipment.
    /// </summary>
    bool ShouldEquipOrUnequipRune()
    {
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        return item.equipped ? runes.ShouldBeReplaced(item) : runes.ShouldBePlaced(item);
    }

    /// <summary>Adds one of the three buttons that upgrade the item.</summary>
    PriceButton AddUpgradeButton(int index, string caption, Action onClicked)
    {
        const float width = (ContentWidth - 2f * Gap) / 3f;
        var box = new Rect(Left + index * (width + Gap), 0f, width, UpgradeHeight);
        PriceButton priceButton = Kit.PriceButton(upgradeContainer, box, caption, eAssetType.Item, price: 0, onClicked);
        KitButton button = priceButton.KitButton;
        button.IsClickableWhenDisabled = true;
        return priceButton;
    }

    /// <summary>Replaces the buttons in the second row, below those that upgrade the item. They stand side by side and fill the window's width.</summary>
    void ReplaceExtraButtons(List<ExtraButton> buttons)
    {
        Util.DestroyChildren(extraButtonContainer);
        extraButtonContainer.SetActive(buttons.Count > 0);
        if (buttons.Count == 0)
            return;
        float width = (ContentWidth - (buttons.Count - 1) * Gap) / buttons.Count;
        float captionSize = buttons.Count > 2 ? 19f : 22f;

        var builtButtons = new KitButton[buttons.Count];
        for (int i = 0; i < buttons.Count; i++)
        {
            var box = new Rect(Left + i * (width + Gap), 0f, width, ExtraButtonHeight);
            builtButtons[i] = AddExtraButton(box, buttons[i], captionSize);
        }

        Kit.EqualizeSizes(builtButtons.Select(button => button.Caption!));
        for (int i = 0; i < buttons.Count; i++)
        {
            CentreTextWithIcon(builtButtons[i], buttons[i].Icon);
            builtButtons[i].IsClickableWhenDisabled = true;
            builtButtons[i].IsEnabled = buttons[i].IsEnabled;    // also greys the icon out, so the icon has to be there
        }
    }

    static void CentreTextWithIcon(KitButton button, string icon)
    {
        CentreText(button.Caption!);
        AddIconBeforeText(button, icon);
    }

    KitButton AddExtraButton(Rect box, ExtraButton extraButton, float captionSize)
    {
        const float iconRoom = 54f, rightMargin = 12f;
        KitButton button = KitButton.Build(extraButtonContainer, box, "button secondary", extraButton.Clicked);
        var captionBox = new Rect(iconRoom, 0f, box.Width - iconRoom - rightMargin, ExtraButtonHeight - 2f);
        button.Caption = Kit.TranslatedLabel(button.Face, captionBox, extraButton.Caption, Theme.Button with { Size = captionSize });
        return button;
    }

    /// <summary>
    /// Moves a text that begins at the left edge of its label to the label's middle. A centred text would look the same, but then nothing could be put directly
    /// before its first letter.
    /// </summary>
    static void CentreText(Label label)
    {
        float indent = MathF.Max(0f, (label.Width - label.TextSize.X) / 2f);
        label.Object.X += indent;
        label.Width -= indent;
    }

    static void AddIconBeforeText(KitButton button, string icon)
    {
        const float iconSize = 30f, iconGap = 10f;
        float textLeft = button.Caption!.Object.X;
        var iconBox = new Rect(textLeft - iconSize - iconGap, (ExtraButtonHeight - iconSize) / 2f, iconSize, iconSize);
        button.Icon = Kit.Icon(button.Face, iconBox, icon);
    }

    /// <summary>Puts the visible parts below one another, and makes the window as high as they need.</summary>
    void ArrangeParts()
    {
        const float factsHeight = 156f, footerHeight = 102f, windowMargin = 30f;
        ArrangeFacts();
        float y = FactsTop + factsHeight;
        y = PlacePart(y, detailLines.Object, detailLines.Height, gapBelow: 12f);
        y = PlacePart(y, socketRow.Object, SocketRow.Height, gapBelow: 16f);
        y = PlacePart(y, upgradeContainer, UpgradeHeight, gapBelow: Gap);
        y = PlacePart(y, extraButtonContainer, ExtraButtonHeight, gapBelow: 14f);
        y = PlacePart(y, footerContainer, footerHeight, gapBelow: windowMargin);
        SetWindowHeight(y);
    }

    /// <summary>Moves the values beside the item's picture to the right if one of their names, such as "reinforce level", needs more room.</summary>
    void ArrangeFacts()
    {
        const float minGap = 16f;
        float longestName = factLabels.Max(fact => fact.Name.TextSize.X);
        float valueX = MathF.Max(FactValueX, FactNameX + minGap + longestName);
        foreach (var (_, value) in factLabels)
        {
            value.Object.X = valueX;
            value.Width = FactRight - valueX;
        }
    }

    /// <returns>The upper edge of the next part. A hidden part takes no room.</returns>
    static float PlacePart(float y, SceneObject part, float height, float gapBelow)
    {
        part.Y = y;
        return part.ActiveSelf ? y + (height + gapBelow) : y;
    }

    void SetWindowHeight(float height)
    {
        const float centreY = 666f;
        Panel window = Object.GetRequiredComponent<Panel>();
        GetWindowBackground().Height = height;
        window.Height = height;
        Object.LocalPosition = new Vector3((Canvas.Width - window.Width) / 2f, centreY - height / 2f, 0f);
    }

    /// <summary>The window's background. The kit builds it before everything else, so it is the first child.</summary>
    Sprite GetWindowBackground()
    {
        SceneObject firstChild = Object.GetChild(0);
        return firstChild.GetRequiredComponent<Sprite>();
    }
}
