namespace Vellicor.Game;

public static partial class Kit
{
    /// <summary>From a caption to the left and right edge of its button; small ones have less to give.</summary>
    public static float CaptionMargin(float width) => MathF.Min(12f, width / 10f);

    /// <summary>The small letters below an icon stand a little nearer to the edges.</summary>
    public static float IconCaptionMargin(float width) => MathF.Min(12f, width / 14f);

    /// <summary>A plain button. Its handler plays the click.</summary>
    public static KitButton Button(SceneObject parent, Rect box, string caption, Action? clicked) =>
        BuildCaptioned(parent, box, "button secondary", caption, Theme.Button, clicked);

    /// <summary>The one thing to do here; a window has only one.</summary>
    public static KitButton MainButton(SceneObject parent, Rect box, string caption, Action? clicked) =>
        BuildCaptioned(parent, box, "button main", caption, Theme.MainButton, clicked);

    /// <summary>For what can't be taken back: dismantle, delete, leave.</summary>
    public static KitButton DangerButton(SceneObject parent, Rect box, string caption, Action? clicked) =>
        BuildCaptioned(parent, box, "button danger", caption, Theme.Button, clicked);

    /// <summary>An icon with its caption below. Long captions take two lines, and the icon makes room.</summary>
    public static KitButton IconButton(SceneObject parent, Rect box, string icon, string caption, Action? clicked, string kind = "button secondary")
    {
        const float oneLine = 24f, twoLines = 35f;
        float margin = IconCaptionMargin(box.Width);
        KitButton button = KitButton.Build(parent, box, kind, clicked);
        button.Icon = Icon(button.Content, default, icon);
        button.Caption = TranslatedLabel(button.Content, default, caption, Theme.IconCaption, TextAlign.Centre);
        button.ArrangeIcon = FitIcon;
        FitIcon();
        return button;

        void FitIcon()
        {
            Arrange(twoLines);
            if (button.Caption.TextSize.Y < oneLine)
                Arrange(oneLine);
        }

        void Arrange(float captionHeight)
        {
            float size = MathF.Min(box.Width, box.Height - captionHeight) - 8f;
            button.Icon.Size = new(size);
            button.Icon.Object.LocalPosition = new((box.Width - size) / 2f, 5f, 0f);
            button.Caption.Size = new(box.Width - 2f * margin, captionHeight);
            button.Caption.Object.LocalPosition = new(margin, box.Height - captionHeight - 4f, 0f);
        }
    }

    /// <summary>A square button with nothing but an icon.</summary>
    public static KitButton SquareButton(SceneObject parent, Rect box, string icon, Action? clicked, string kind = "button HUD")
    {
        KitButton button = KitButton.Build(parent, box, kind, clicked);
        float size = MathF.Min(box.Width, box.Height) * 0.68f;
        button.Icon = Icon(button.Content, new Rect((box.Width - size) / 2f, (box.Height - size) / 2f, size, size), icon);
        return button;
    }

    public static PriceButton PriceButton(SceneObject parent, Rect box, string caption, eAssetType asset, long price, Action? clicked)
    {
        KitButton button = KitButton.Build(parent, box, "button price", clicked);
        PriceButton priced = button.Object.AddComponent<PriceButton>();
        priced.Bind(button, box, caption);
        priced.SetPrice(asset, price);
        return priced;
    }

    static KitButton BuildCaptioned(SceneObject parent, Rect box, string kind, string caption, TextStyle style, Action? clicked)
    {
        float margin = CaptionMargin(box.Width);
        KitButton button = KitButton.Build(parent, box, kind, clicked);
        if (box.Height < 60f)
            style = style with { Size = 20f };
        button.Caption = TranslatedLabel(button.Content, new Rect(margin, 5f, box.Width - 2f * margin, box.Height - 12f), caption, style, TextAlign.Centre);
        return button;
    }
}
