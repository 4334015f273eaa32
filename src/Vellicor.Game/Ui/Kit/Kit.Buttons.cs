using System.Numerics;

namespace Vellicor.Game;

/// <summary>Buttons. Their handlers play the sound of the click.</summary>
public static partial class Kit
{
    /// <summary>Buttons below this height have smaller captions.</summary>
    const float MinHeightForLargeCaption = 60f;

    const float SmallCaptionSize = 20f;

    /// <summary>Distance from the left and right edge of a button to its caption.</summary>
    public static float GetCaptionMargin(float buttonWidth) => MathF.Min(12f, buttonWidth / 14f);

    /// <summary>An ordinary button: neither the main one of its window nor one for a dangerous action.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public static KitButton Button(SceneObject parent, Rect box, string caption, Action? onClicked) =>
        BuildCaptioned(parent, box, "button secondary", caption, Theme.Button, onClicked);

    /// <summary>An ordinary button whose caption is shown as it is: already translated, or the same in every language.</summary>
    public static KitButton ButtonWithTranslatedText(SceneObject parent, Rect box, string text, Action? onClicked) =>
        ShowText(Button(parent, box, caption: "", onClicked), text);

    /// <summary>A golden button whose caption is shown as it is: already translated, or the same in every language.</summary>
    public static KitButton MainButtonWithTranslatedText(SceneObject parent, Rect box, string text, Action? onClicked) =>
        ShowText(MainButton(parent, box, caption: "", onClicked), text);

    static KitButton ShowText(KitButton button, string text)
    {
        button.Caption!.Text = text;
        return button;
    }

    /// <summary>A golden button for the main action of a window. Each window has only one.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public static KitButton MainButton(SceneObject parent, Rect box, string caption, Action? onClicked) =>
        BuildCaptioned(parent, box, "button main", caption, Theme.MainButton, onClicked);

    /// <summary>A red button for what can't be undone: dismantling, deleting, leaving.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public static KitButton DangerButton(SceneObject parent, Rect box, string caption, Action? onClicked) =>
        BuildCaptioned(parent, box, "button danger", caption, Theme.Button, onClicked);

    /// <summary>A button with an icon above its caption. The icon is smaller when the caption needs two lines.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    /// <param name="background">The look of the button, as in <see cref="KitButton.BackgroundName"/>.</param>
    public static KitButton IconButton(SceneObject parent, Rect box, string icon, string caption, Action? onClicked, string background = "button secondary")
    {
        KitButton button = KitButton.Build(parent, box, background, onClicked);
        Rect boxSetByArrangeIcon = default;
        button.Icon = Icon(button.Face, boxSetByArrangeIcon, icon);
        button.Caption = TranslatedLabel(button.Face, boxSetByArrangeIcon, caption, Theme.IconCaption, TextAlign.Centre);
        button.ArrangeIcon = () => ArrangeIconAboveCaption(button);
        button.ArrangeIcon();
        return button;
    }

    /// <summary>A square button with nothing but an icon.</summary>
    /// <param name="background">The look of the button, as in <see cref="KitButton.BackgroundName"/>.</param>
    public static KitButton SquareButton(SceneObject parent, Rect box, string icon, Action? onClicked, string background = "button HUD")
    {
        const float iconRatio = 0.68f;
        KitButton button = KitButton.Build(parent, box, background, onClicked);
        float iconSize = MathF.Min(box.Width, box.Height) * iconRatio;
        Rect iconBox = new Rect(0f, 0f, box.Width, box.Height).GetCentred(iconSize, iconSize);
        button.Icon = Icon(button.Face, iconBox, icon);
        return button;
    }

    /// <summary>A button that shows what it costs.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public static PriceButton PriceButton(SceneObject parent, Rect box, string caption, eAssetType asset, long price, Action? onClicked)
    {
        PriceButton button = Game.PriceButton.Build(parent, box, caption, onClicked);
        button.SetPrice(asset, price);
        return button;
    }

    static KitButton BuildCaptioned(SceneObject parent, Rect box, string background, string caption, TextStyle style, Action? onClicked)
    {
        const float topMargin = 5f, bottomMargin = 7f;
        float sideMargin = GetCaptionMargin(box.Width);
        var captionBox = new Rect(sideMargin, topMargin, box.Width - 2f * sideMargin, box.Height - topMargin - bottomMargin);
        if (box.Height < MinHeightForLargeCaption)
            style = style with { Size = SmallCaptionSize };
        KitButton button = KitButton.Build(parent, box, background, onClicked);
        button.Caption = TranslatedLabel(button.Face, captionBox, caption, style, TextAlign.Centre);
        return button;
    }

    /// <summary>Reserves room for a caption of two lines. If the caption has only one line, the icon gets the room of the second line.</summary>
    static void ArrangeIconAboveCaption(KitButton button)
    {
        const float heightOfOneLine = 24f, heightOfTwoLines = 36f;
        ArrangeIconAboveCaption(button, captionHeight: heightOfTwoLines);
        bool hasOneLine = button.Caption!.TextSize.Y < heightOfOneLine;
        if (hasOneLine)
            ArrangeIconAboveCaption(button, captionHeight: heightOfOneLine);
    }

    static void ArrangeIconAboveCaption(KitButton button, float captionHeight)
    {
        const float iconTop = 5f, iconMargin = 8f, captionBottom = 4f;
        float width = button.Size.X;
        float height = button.Size.Y;
        float iconSize = MathF.Min(width, height - captionHeight) - iconMargin;
        button.Icon!.Size = new Vector2(iconSize);
        button.Icon.Object.LocalPosition = new Vector3((width - iconSize) / 2f, iconTop, 0f);

        float captionMargin = GetCaptionMargin(width);
        button.Caption!.Size = new Vector2(width - 2f * captionMargin, captionHeight);
        button.Caption.Object.LocalPosition = new Vector3(captionMargin, height - captionHeight - captionBottom, 0f);
    }
}
