using System.Numerics;

namespace Vellicor.Game;

/// <summary>Windows with frame, title and close button.</summary>
public static partial class Kit
{
    const float TitleHeight = 68f, ContentTopBelowTitle = 88f;

    /// <summary>The height of a window is a multiple of this.</summary>
    const float HeightStep = 8f;

    static readonly Vector2 windowCentre = new(360f, 666f);

    /// <summary>Builds a window that is as high as its content.</summary>
    /// <typeparam name="T">The component that controls the window.</typeparam>
    /// <param name="title">The Korean text; empty for a window without a title.</param>
    /// <param name="fill">Adds the content to the window's body.</param>
    /// <param name="size">Null for a small window.</param>
    /// <param name="hasClose">Whether a window with a title has a close button.</param>
    public static SceneObject Window<T>(string title, Action<T, Body> fill, WindowSize? size = null, bool hasClose = true) where T : Component, new()
    {
        size ??= WindowSize.Small;
        bool hasTitle = title.Length > 0;
        var root = new SceneObject(typeof(T).Name);
        Panel panel = root.AddComponent<Panel>();
        Rect boxSetBelow = default;
        Sprite frame = NineSlice(root, boxSetBelow, "window");
        var content = new SceneObject("content", root);
        float contentTop = hasTitle ? ContentTopBelowTitle : size.Inset;
        var body = new Body(content, new Rect(size.Inset, contentTop, size.Width - 2f * size.Inset, 0f), size.ButtonHeight);
        T window = root.AddComponent<T>();
        fill(window, body);

        // The window's height follows from its content, which has been built by now. Without buttons, there is an empty margin in place of the footer.
        float footerHeight = body.HasFooter ? size.FooterHeight : size.Inset;
        float neededHeight = MathF.Ceiling((body.NextY + footerHeight) / HeightStep) * HeightStep;
        float height = MathF.Max(size.MinHeight, neededHeight);
        panel.Size = new Vector2(size.Width, height);
        frame.Size = panel.Size;
        root.LocalPosition = new Vector3(windowCentre.X - size.Width / 2f, windowCentre.Y - height / 2f, 0f);
        body.ArrangeFooter(height - size.FooterHeight);

        // The title is built before its buttons, because later widgets are drawn over earlier ones.
        if (hasTitle)
            AddTitle(root, title, size.Width);
        else
            CentreVertically(content, contentBottom: body.NextY, footerTop: height - footerHeight);
        body.MoveTitleButtonToFront();
        if (hasTitle && hasClose)
            AddCloseButton(root, size.Width);
        return root;
    }

    static void CentreVertically(SceneObject content, float contentBottom, float footerTop) => content.Y = (footerTop - contentBottom) / 2f;

    static void AddTitle(SceneObject root, string title, float windowWidth)
    {
        const float frameWidth = 6f, sideMargin = 72f, topMargin = 10f, bottomMargin = 8f, lineWidth = 180f, lineHeight = 14f;
        var backgroundBox = new Rect(frameWidth, frameWidth, windowWidth - 2f * frameWidth, TitleHeight - frameWidth);
        NineSlice(root, backgroundBox, "window title");
        var textBox = new Rect(sideMargin, topMargin, windowWidth - 2f * sideMargin, TitleHeight - topMargin - bottomMargin);
        Label label = TranslatedLabel(root, textBox, title, Theme.WindowTitle, TextAlign.Centre);
        label.Object.Name = "title";    // windows find it by this name to change its text
        var lineBox = new Rect((windowWidth - lineWidth) / 2f, TitleHeight - lineHeight / 2f, lineWidth, lineHeight);
        Picture(root, lineBox, Atlas, "title line");
    }

    static void AddCloseButton(SceneObject root, float windowWidth)
    {
        const float size = 52f, top = 10f, distanceFromRight = 64f;
        SquareButton(root, new Rect(windowWidth - distanceFromRight, top, size, size), "close", OnClick_Close, "button close");
    }

    static void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.CloseWindow();
    }
}
