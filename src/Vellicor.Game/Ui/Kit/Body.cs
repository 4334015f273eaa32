using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The content of a window. Each method adds a widget below the widget that was added before. Only the buttons stand side by side in the
/// footer at the window's lower edge: the safe choice on the left, the main choice on the right.
/// </summary>
/// <param name="content">The parent of all widgets above the footer.</param>
/// <param name="area">The position of the first widget, and the width of all widgets. The height isn't used.</param>
public sealed class Body(SceneObject content, Rect area)
{
    const float Gap = 8f, ButtonGap = 12f;

    /// <summary>Builds one button of the footer into the given box.</summary>
    delegate void ButtonBuilder(SceneObject window, Rect box);

    readonly List<ButtonBuilder> footerButtonBuilders = [];
    Action<SceneObject>? buildTitleButton;

    /// <summary>The parent for widgets that the body has no method for. Their boxes come from <see cref="ReserveBox"/>.</summary>
    public SceneObject Object => content;

    /// <summary>Distance from the window's upper edge to the next widget.</summary>
    public float NextY { get; private set; } = area.Y;

    public float Width => area.Width;

    internal bool HasFooter => footerButtonBuilders.Count > 0;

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
    /// <param name="bind">Called with the new button, which exists only after the whole window has been built. The caller can keep it to change it later.</param>
    public void Button(string caption, Action onClicked, Action<KitButton>? bind = null) =>
        footerButtonBuilders.Add((window, box) => Bind(Kit.Button(window, box, caption, onClicked), bind));

    /// <summary>Adds the golden button for the window's main action to the footer. The parameters are those of <see cref="Button"/>.</summary>
    public void MainButton(string caption, Action onClicked, Action<KitButton>? bind = null) =>
        footerButtonBuilders.Add((window, box) => Bind(Kit.MainButton(window, box, caption, onClicked), bind));

    /// <summary>Adds a red button for what can't be undone to the footer. The parameters are those of <see cref="Button"/>.</summary>
    public void DangerButton(string caption, Action onClicked, Action<KitButton>? bind = null) =>
        footerButtonBuilders.Add((window, box) => Bind(Kit.DangerButton(window, box, caption, onClicked), bind));

    /// <summary>Adds a button that shows a price to the footer. The other parameters are those of <see cref="Button"/>.</summary>
    public void PriceButton(string caption, eAssetType asset, long price, Action onClicked, Action<PriceButton>? bind = null) =>
        footerButtonBuilders.Add((window, box) => Bind(Kit.PriceButton(window, box, caption, asset, price, onClicked), bind));

    /// <summary>Adds a small button on the left of the title, for help or another view of the content.</summary>
    public void TitleButton(string icon, Action onClicked, Action<KitButton>? bind = null)
    {
        const float left = 12f, top = 10f, size = 52f;
        var box = new Rect(left, top, size, size);
        buildTitleButton = window => Bind(Kit.SquareButton(window, box, icon, onClicked, "button close"), bind);
    }

    /// <summary>Builds the small button on the left of the title. Called after the title was built, so that the button is drawn over the title.</summary>
    internal void BuildTitleButton(SceneObject window) => buildTitleButton?.Invoke(window);

    internal void BuildFooter(SceneObject window, float y, float height)
    {
        float widthOfAllButtons = area.Width - (footerButtonBuilders.Count - 1) * ButtonGap;
        float x = area.X;
        for (int i = 0; i < footerButtonBuilders.Count; i++)
        {
            float width = widthOfAllButtons * GetWidthRatio(i);
            ButtonBuilder buildButton = footerButtonBuilders[i];
            buildButton(window, new Rect(x, y, width, height));
            x += width + ButtonGap;
        }
    }

    /// <summary>The width of a footer button as a ratio of the width of all footer buttons. Of two buttons the right one is wider. Three are equally wide.</summary>
    float GetWidthRatio(int index)
    {
        const float leftRatio = 0.4f, rightRatio = 0.6f;
        if (footerButtonBuilders.Count != 2)
            return 1f / footerButtonBuilders.Count;
        return index == 0 ? leftRatio : rightRatio;
    }

    /// <summary>Passes a new button to the window, which keeps the button to change it later.</summary>
    static void Bind<T>(T button, Action<T>? bind) => bind?.Invoke(button);
}
