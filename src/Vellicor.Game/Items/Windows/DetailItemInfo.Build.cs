/*
 * Makes the item window and lays it out. Build creates it hidden under a touch-blocking cover, and
 * Fill creates the parts that stay for the window's whole life. The parts below the facts get
 * their heights on the screen later: UpdateInfo fills them, lets SetOthers rebuild the middle row
 * of buttons and then calls Arrange, which stacks what is active. Arrange measures texts and
 * parts, so it has to come after they are filled.
 */
using System.Numerics;

namespace Vellicor.Game;

public sealed partial class DetailItemInfo
{
    /// <summary>
    /// Left plus Inner is 624, the same right edge as FactRight.
    /// </summary>
    const float Left = 24f, Inner = 600f, Gap = 12f, UpgradeHeight = 92f, OtherHeight = 64f;
    const float FactsTop = 92f, FactHeight = 34f, FactLeft = 184f, FactValueLeft = 326f, FactRight = 624f;

    readonly (Label Name, Label Value)[] facts = new (Label, Label)[4];
    SceneObject root = null!, upgrades = null!, others = null!, footer = null!;    // bound by Build
    ItemSlot icon = null!;
    KitButton lockIcon = null!, removeButton = null!, button2 = null!;
    DetailLines lines = null!;
    SocketRow socket = null!;
    PriceButton reinforceButton = null!, promotionButton = null!, synthesisButton = null!;
    /// <summary>
    /// Set from Hide until the next Show. The root can still be active while the closing animation
    /// plays, and IsShow has to be false by then.
    /// </summary>
    bool isClosing;

    static SceneObject Build()
    {
        var root = new SceneObject("item", CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 2 };
        Panel cover = Kit.Panel(root, "cover", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        Kit.Picture(cover.Object, cover.Box, Kit.Atlas, "white").Color = Theme.BackdropColor;
        SceneObject window = Kit.Window<DetailItemInfo>("확인", (detail, body) => detail.Fill(body.Object), WindowSize.Tall, hasClose: false);
        window.SetParent(root);
        DetailItemInfo made = window.GetRequiredComponent<DetailItemInfo>();
        // Made here and not by Kit.Window, hence hasClose: false; its press goes through Close,
        // which also sees to the quest arrow.
        Kit.SquareButton(window, new Rect(584f, 10f, 52f, 52f), "close", made.OnClick_Close, "button close");
        made.root = root;
        root.SetActive(false);
        return window;
    }

    void Fill(SceneObject content)
    {
        icon = Kit.ItemSlot(content, 28f, FactsTop, 136f, hasGradeFrame: true);
        // Rows start at 92, 126, 160 and 194. A value is 40 high and begins 5 above its name,
        // which is 30 high, so both have their middle 15 below the start of the row.
        for (int i = 0; i < facts.Length; i++)
            facts[i] = (Kit.Label(content, new Rect(FactLeft, FactsTop + i * FactHeight, 190f, 30f), "", Theme.ValueName),
                Kit.Label(content, new Rect(FactValueLeft, FactsTop + i * FactHeight - 5f, FactRight - FactValueLeft, 40f), "", Theme.Value));
        // Beside the last two facts, which are short.
        lockIcon = Kit.SquareButton(content, new Rect(572f, FactsTop + 84f, 52f, 52f), "lock", OnClick_ItemLock, "button close");
        lines = DetailLines.Build(content, Left, Inner);
        socket = SocketRow.Build(content, Left, Inner);
        upgrades = new SceneObject("upgrades", content);
        reinforceButton = AddUpgrade(0, "강화", OnClick_Reinforce);
        promotionButton = AddUpgrade(1, "승급", OnClick_Promote);
        synthesisButton = AddUpgrade(2, "합성", OnClick_Synthesis);
        others = new SceneObject("others", content);
        footer = new SceneObject("footer", content);
        Kit.Picture(footer, new Rect(Left, 0f, Inner, 2f), Kit.Atlas, "divider");
        removeButton = Kit.DangerButton(footer, new Rect(Left, 18f, 196f, 84f), "분해", OnClick_Remove);    // where its question has the no
        button2 = Kit.MainButton(footer, new Rect(Left + 208f, 18f, 392f, 84f), "장착", OnClick_Button2);
        // A disabled button still takes the press, so that its handler can tell the player what is
        // in the way.
        removeButton.Button.IsClickableWhenDisabled = button2.Button.IsClickableWhenDisabled = true;
        // The conditions are passed as functions because item is bound by Show, after this has
        // run; they read whichever item is current when they are called.
        reinforceButton.Button.MarkWhile(() => UpgradePath.IsReinforcingNext(item) || UpgradePath.IsLimitNext(item));
        promotionButton.Button.MarkWhile(() => UpgradePath.IsPromotionNext(item));
        synthesisButton.Button.MarkWhile(() => UpgradePath.IsSynthesisNext(item));
        button2.MarkWhile(() => item.equipped ? RuneInventoryManager.Instance.ShouldBeReplaced(item) : RuneInventoryManager.Instance.ShouldBePlaced(item));
    }

    /// <summary>
    /// Three buttons and two gaps fill Inner: (600 - 24) / 3 = 192 wide, starting at 24, 228 and
    /// 432. Count 0 is a placeholder until Offer sets the price.
    /// </summary>
    PriceButton AddUpgrade(int place, string caption, Action clicked)
    {
        const float width = (Inner - 2f * Gap) / 3f;
        PriceButton button = Kit.PriceButton(upgrades, new Rect(Left + place * (width + Gap), 0f, width, UpgradeHeight), caption, eAssetType.Item, 0, clicked);
        button.Button.Button.IsClickableWhenDisabled = true;
        return button;
    }

    /// <summary>Side by side over the whole width.</summary>
    void SetOthers(List<(string Caption, string Icon, bool IsEnabled, Action Clicked)> buttons)
    {
        const float iconSize = 30f;
        Util.DestroyChild(others);
        others.SetActive(buttons.Count > 0);
        // Two buttons get (600 - 12) / 2 = 294 each, three get 192. Without buttons the float
        // division gives infinity and doesn't throw, and the loops make nothing of it.
        float width = (Inner - (buttons.Count - 1) * Gap) / buttons.Count;
        var built = new KitButton[buttons.Count];
        for (int i = 0; i < buttons.Count; i++)
        {
            KitButton button = built[i] = KitButton.Build(others, new Rect(Left + i * (width + Gap), 0f, width, OtherHeight), "button secondary", buttons[i].Clicked);
            button.Caption = Kit.TranslatedLabel(button.Content, new Rect(iconSize + 24f, 0f, width - iconSize - 36f, OtherHeight - 2f),
                buttons[i].Caption, Theme.Button with { Size = buttons.Count > 2 ? 19f : 22f });
        }
        // Sizes are settled before the second loop, which measures the text to place the icons.
        // That is why the row is built in two passes.
        Kit.EqualizeSizes(built.Select(button => button.Caption!));
        foreach (var (button, (_, picture, isEnabled, _)) in built.Zip(buttons))
        {
            // Icon and words stand together in the middle.
            Label label = button.Caption!;
            // In a button 294 wide the label starts at 54 and is 228 wide. A text of 100 leaves 64
            // free on the left, so the label moves to 118 and the icon stands at 78. A text that
            // fills the label moves nothing.
            float free = MathF.Max(0f, (label.Width - label.TextSize.X) / 2f);
            label.Object.X += free;
            label.Width -= free;
            button.Icon = Kit.Icon(button.Content, new Rect(label.Object.X - iconSize - 10f, (OtherHeight - iconSize) / 2f, iconSize, iconSize), picture);
            button.Button.IsClickableWhenDisabled = true;
            button.IsEnabled = isEnabled;
        }
    }

    /// <summary>Puts what the item has below one another; the window is as high as that.</summary>
    void Arrange()
    {
        // Long names push the values aside.
        float valueLeft = MathF.Max(FactValueLeft, FactLeft + 16f + facts.Max(fact => fact.Name.TextSize.X));
        // The width shrinks by as much as the left edge moves, so values still end at FactRight.
        foreach (var (_, value) in facts)
            (value.Object.X, value.Width) = (valueLeft, FactRight - valueLeft);

        const float footerHeight = 102f, lowerEdge = 30f;
        // The icon ends at 92 + 136 = 228; the parts begin 20 below it, at 248.
        float y = FactsTop + 156f;
        Put(lines.Object, lines.Height, 12f);
        Put(socket.Object, SocketRow.Height, 16f);
        Put(upgrades, UpgradeHeight, Gap);
        Put(others, OtherHeight, 14f);
        Put(footer, footerHeight, lowerEdge);
        Panel window = Object.GetRequiredComponent<Panel>();
        // The first child has to stay the sprite that is resized along with the panel. y already
        // holds the lower edge, which Put added after the footer.
        window.Height = Object.GetChild(0).GetRequiredComponent<Sprite>().Height = y;
        // Keeps the middle of the window at 666 whatever its height: a height of 900 puts it at
        // 216.
        Object.LocalPosition = new Vector3((Canvas.Width - window.Width) / 2f, 666f - y / 2f, 0f);

        // A hidden part is given a place but takes no room, so the next one moves up into it.
        void Put(SceneObject part, float height, float gap)
        {
            part.Y = y;
            if (part.ActiveSelf)
                y += height + gap;
        }
    }
}
