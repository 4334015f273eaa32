using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// What a window holds, from top to bottom: each call puts the next thing below the last one. The footer's buttons stand
/// side by side at the window's lower edge, the safe choice left, the main one right.
/// </summary>
public sealed class Body(SceneObject content, Rect inside)
{
    const float Gap = 8f, ButtonGap = 12f;

    readonly List<Func<SceneObject, Rect, KitButton>> footer = [];
    Action<SceneObject>? titleButton;

    /// <summary>For what the flow doesn't offer.</summary>
    public SceneObject Object => content;

    /// <summary>How far down the next thing stands, in the window's units.</summary>
    public float NextY { get; private set; } = inside.Y;
    public float Width => inside.Width;

    /// <summary>Takes the next so many units, over the whole width.</summary>
    public Rect TakeHeight(float height)
    {
        var box = new Rect(inside.X, NextY, inside.Width, height);
        NextY += height + Gap;
        return box;
    }

    public void AddSpace(float height) => NextY += height;

    /// <summary>A paragraph, as high as it needs to be.</summary>
    public Label TranslatedLabel(string source, TextAlign align = TextAlign.Centre) => Label(source.Length == 0 ? "" : Locale.Text(source), align);

    /// <summary>The same for a text that is shown as it is.</summary>
    public Label Label(string text, TextAlign align = TextAlign.Centre)
    {
        Label label = Kit.Label(content, new Rect(inside.X, NextY, inside.Width, 0f), text, Theme.Body, align, TextFit.Wrap);
        label.Height = label.TextSize.Y;
        TakeHeight(MathF.Ceiling(label.Height / Gap) * Gap);
        return label;
    }

    public StatRow Stat(string name, string value = "") => Kit.Stat(content, TakeHeight(StatRow.Height), name, value);

    public InputField Input(string hint, int mostLetters = 200) => Kit.Input(content, TakeHeight(56f), hint, mostLetters);

    public ListPanel List(float height, float pitch = ListRow.Pitch) => Kit.List(content, TakeHeight(height), new Vector2(inside.Width, pitch));

    public void Button(string caption, Action clicked, Action<KitButton>? bind = null) =>
        AddFooter((window, box) => Kit.Button(window, box, caption, clicked), bind);

    public void MainButton(string caption, Action clicked, Action<KitButton>? bind = null) =>
        AddFooter((window, box) => Kit.MainButton(window, box, caption, clicked), bind);

    public void DangerButton(string caption, Action clicked, Action<KitButton>? bind = null) =>
        AddFooter((window, box) => Kit.DangerButton(window, box, caption, clicked), bind);

    public void PriceButton(string caption, eAssetType asset, long price, Action clicked, Action<PriceButton>? bind = null) => AddFooter((window, box) =>
    {
        PriceButton button = Kit.PriceButton(window, box, caption, asset, price, clicked);
        bind?.Invoke(button);
        return button.Button;
    }, bind: null);

    /// <summary>A small button on the left of the title: help, or another view of the same things.</summary>
    public void TitleButton(string icon, Action clicked, Action<KitButton>? bind = null) => titleButton = window =>
    {
        KitButton button = Kit.SquareButton(window, new Rect(12f, 10f, 52f, 52f), icon, clicked, "button close");
        bind?.Invoke(button);
    };

    internal bool HasFooter => footer.Count > 0;

    /// <summary>Once the title stands.</summary>
    internal void BuildTitleButton(SceneObject window) => titleButton?.Invoke(window);

    /// <summary>Builds the footer's buttons; of two, the right one is wider.</summary>
    internal void BuildFooter(SceneObject window, float y, float height)
    {
        float room = inside.Width - (footer.Count - 1) * ButtonGap, x = inside.X;
        for (int i = 0; i < footer.Count; i++)
        {
            float share = footer.Count == 2 ? i == 0 ? 0.4f : 0.6f : 1f / footer.Count;
            footer[i](window, new Rect(x, y, room * share, height));
            x += room * share + ButtonGap;
        }
    }

    void AddFooter(Func<SceneObject, Rect, KitButton> build, Action<KitButton>? bind) => footer.Add((window, box) =>
    {
        KitButton button = build(window, box);
        bind?.Invoke(button);
        return button;
    });
}
