using System.Numerics;

namespace Vellicor.Game;

/// <summary>The three sizes that windows have. They are as high as their content.</summary>
public sealed record WindowSize(float Width, float MinHeight, float Inset, float FooterHeight, float Footer)
{
    /// <summary>What a row may take of a list that fills a medium or tall window.</summary>
    public const float RowWidth = 584f;

    public static readonly WindowSize
        /// <summary>Questions and notices.</summary>
        Small = new(560f, 320f, 32f, 100f, 72f),
        /// <summary>Pickers and settings.</summary>
        Medium = new(648f, 0f, 24f, 108f, 84f),
        /// <summary>Lists, items, rankings.</summary>
        Tall = new(648f, 0f, 24f, 112f, 84f);
}

public static partial class Kit
{
    const float TitleHeight = 68f, BodyTop = 88f, CloseSize = 52f;
    static readonly Vector2 windowCentre = new(360f, 666f);

    /// <summary>A window with frame, title and close button around what `fill` puts into it.</summary>
    /// <param name="title">Source text; without one the window has no title band.</param>
    /// <param name="size">Small when not given.</param>
    public static SceneObject Window<T>(string title, Action<T, Body> fill, WindowSize? size = null, bool hasClose = true) where T : Component, new()
    {
        size ??= WindowSize.Small;
        var root = new SceneObject(typeof(T).Name);
        Panel panel = root.AddComponent<Panel>();
        Sprite frame = NineSlice(root, default, "window");
        float top = title.Length > 0 ? BodyTop : size.Inset;
        var content = new SceneObject("content", root);
        var body = new Body(content, new Rect(size.Inset, top, size.Width - 2f * size.Inset, 0f));
        T window = root.AddComponent<T>();
        fill(window, body);

        float footer = body.HasFooter ? size.FooterHeight : size.Inset;
        float height = MathF.Max(size.MinHeight, MathF.Ceiling((body.NextY + footer) / 8f) * 8f);
        body.BuildFooter(root, height - size.FooterHeight, size.Footer);
        if (title.Length == 0)
            content.Y = (height - footer - body.NextY) / 2f;    // a question stands in the middle
        frame.Size = panel.Size = new Vector2(size.Width, height);
        if (title.Length > 0)
            AddTitle(root, title, size.Width);
        body.BuildTitleButton(root);
        if (hasClose && title.Length > 0)
            SquareButton(root, new Rect(size.Width - 64f, 10f, CloseSize, CloseSize), "close", OnClick_Close, "button close");
        root.LocalPosition = new Vector3(windowCentre.X - size.Width / 2f, windowCentre.Y - height / 2f, 0f);
        return root;
    }

    static void AddTitle(SceneObject root, string title, float width)
    {
        const float inset = 6f, free = 72f, lineWidth = 180f;
        NineSlice(root, new Rect(inset, inset, width - 2f * inset, TitleHeight - inset), "window title");
        TranslatedLabel(root, new Rect(free, 10f, width - 2f * free, TitleHeight - 18f), title, Theme.WindowTitle, TextAlign.Centre).Object.Name = "title";
        Picture(root, new Rect((width - lineWidth) / 2f, TitleHeight - 7f, lineWidth, 14f), Atlas, "title line");
    }

    static void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.CloseMessageBox();
    }
}
