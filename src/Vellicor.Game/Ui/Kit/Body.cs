using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The content of a window. Each method adds a widget below the widget that was added before. Only the buttons stand side by side in the
/// footer at the window's lower edge: the safe choice on the left, the main choice on the right.
/// </summary>
/// <param name="content">The parent of all widgets above the footer.</param>
/// <param name="area">The position of the first widget, and the width of all widgets. The height isn't used.</param>
/// <param name="buttonHeight">Height of the buttons in the footer. 0 for a part of a window, which has no footer.</param>
public sealed class Body(SceneObject content, Rect area, float buttonHeight = 0f)
{
    const float Gap = 8f, ButtonGap = 12f;

    readonly List<KitButton> footerButtons = [];
    KitButton? titleButton;

    /// <summary>The parent for widgets that this class has no method for. <see cref="ReserveBox"/> gives such a widget its area.</summary>
    public SceneObject Object => content;

    /// <summary>The parent of the content and of all buttons.</summary>
    SceneObject Window => content.Parent!;

    /// <summary>A box for a new footer button. <see cref="ArrangeFooter"/> moves the button and gives it its width when all of them are known.</summary>
    Rect TemporaryButtonBox => new(0f, 0f, area.Width, buttonHeight);

    /// <summary>Distance from the window's upper edge to the next widget.</summary>
    public float NextY { get; private set; } = area.Y;

    public float Width => area.Width;

    internal bool HasFooter => footerButtons.Count > 0;

    /// <summary>Reserves a box as wide as the body for the next widget.</summary>
    public Rect ReserveBox(float height)
    {
        var box = new Rect(area.X, NextY, area.Width, height);
        NextY += height + Gap;
        return box;
    }

    public void AddSpace(float height) => NextY += height;

    /// <summary>A paragraph with the translation of a Korean text. The paragraph is as high as its lines.</summary>
    public Label TranslatedLabel(string koreanText, TextAlign align = TextAlign.Centre) =>
        Label(koreanText.Length == 0 ? "" : Locale.Text(koreanText), align);

    /// <summary>A paragraph with a text that is shown as it is.</summary>
    public Label Label(string text, TextAlign align = TextAlign.Centre)
    {
        Label label = Kit.Label(content, new Rect(area.X, NextY, area.Width, 0f), text, Theme.Body, align, TextFit.Wrap);
        label.Height = label.TextSize.Y;
        float roundedHeight = MathF.Ceiling(label.Height / Gap) * Gap;
        ReserveBox(roundedHeight);
        return label;
    }

    /// <param name="name">The Korean text, which the method translates.</param>
    public StatRow Stat(string name, string value = "") => Kit.Stat(content, ReserveBox(StatRow.Height), name, value);

    /// <param name="hint">The Korean text of the hint that is shown while the field is empty.</param>
    public InputField Input(string hint, int maxLetters = 200)
    {
        const float height = 56f;
        return Kit.Input(content, ReserveBox(height), hint, maxLetters);
    }

    /// <param name="pitch">Distance from the top of a row to the top of the next one.</param>
    public ListPanel List(float height, float pitch = ListRow.Pitch) => Kit.List(content, ReserveBox(height), new Vector2(area.Width, pitch));

    /// <summary>Adds an ordinary button to the footer.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public KitButton Button(string caption, Action onClicked) => AddToFooter(Kit.Button(Window, TemporaryButtonBox, caption, onClicked));

    /// <summary>Adds the golden button for the window's main action to the footer.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public KitButton MainButton(string caption, Action onClicked) => AddToFooter(Kit.MainButton(Window, TemporaryButtonBox, caption, onClicked));

    /// <summary>Adds a red button for what can't be undone to the footer.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public KitButton DangerButton(string caption, Action onClicked) => AddToFooter(Kit.DangerButton(Window, TemporaryButtonBox, caption, onClicked));

    /// <summary>Adds a button that shows a price to the footer.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public PriceButton PriceButton(string caption, eAssetType asset, long price, Action onClicked)
    {
        PriceButton button = Kit.PriceButton(Window, TemporaryButtonBox, caption, asset, price, onClicked);
        AddToFooter(button.KitButton);
        return button;
    }

    /// <summary>Adds a small button on the left of the title, for help or another view of the content.</summary>
    public KitButton TitleButton(string icon, Action onClicked)
    {
        const float left = 12f, top = 10f, size = 52f;
        titleButton = Kit.SquareButton(Window, new Rect(left, top, size, size), icon, onClicked, "button close");
        return titleButton;
    }

    /// <summary>Called after the title was built, so that the small button on its left is drawn over it.</summary>
    internal void MoveTitleButtonToFront() => titleButton?.Object.SetAsLastChild();

    /// <summary>Puts the footer's buttons side by side, in front of the content.</summary>
    internal void ArrangeFooter(float y)
    {
        float widthOfAllButtons = area.Width - (footerButtons.Count - 1) * ButtonGap;
        float x = area.X;
        for (int i = 0; i < footerButtons.Count; i++)
        {
            KitButton button = footerButtons[i];
            button.SetWidth(widthOfAllButtons * GetWidthRatio(i));
            button.Object.X = x;
            button.Object.Y = y;
            button.Object.SetAsLastChild();
            x += button.Size.X + ButtonGap;
        }
    }

    KitButton AddToFooter(KitButton button)
    {
        footerButtons.Add(button);
        return button;
    }

    /// <summary>
    /// The width of a footer button as a ratio of the width of all footer buttons. Of two buttons the right one is wider. Three are equally wide.
    /// </summary>
    float GetWidthRatio(int index)
    {
        const float leftRatio = 0.4f, rightRatio = 0.6f;
        if (footerButtons.Count != 2)
            return 1f / footerButtons.Count;
        return index == 0 ? leftRatio : rightRatio;
    }
}
