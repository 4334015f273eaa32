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
    /// <param name="title">Source text; empty for a window without a title.</param>
    /// <param name="fill">Adds the content to the window's body.</param>
    /// <param name="size">Null for a small window.</param>
    /// <param name="hasClose">Whether a window with a title has a close button.</param>
    public static SceneObject Window<T>(string title, Action<T, Body> fill, WindowSize? size = null, bool hasClose = true) where T : Component, new()
    {
        size ??= WindowSize.Small;
        bool hasTitle = title.Length > 0;
        var root = new SceneObject(typeof(T).Name);
        Panel panel = root.AddComponent<Panel>();
        Sprite frame = NineSlice(root, default, "window");
        var content = new SceneObject("content", root);
        float contentTop = hasTitle ? ContentTopBelowTitle : size.Inset;
        var body = new Body(content, new Rect(size.Inset, contentTop, size.Width - 2f * size.Inset, 0f));
        T window = root.AddComponent<T>();
        fill(window, body);

        // The content decides how high the window is. The footer needs this height, because it is at the lower edge.
        float footerHeight = body.HasFooter ? size.FooterHeight : size.Inset;
        float neededHeight = MathF.Ceiling((body.NextY + footerHeight) / HeightStep) * HeightStep;
        float height = MathF.Max(size.MinHeight, neededHeight);
        frame.Size = panel.Size = new Vector2(size.Width, height);
        root.LocalPosition = new Vector3(windowCentre.X - size.Width / 2f, windowCentre.Y - height / 2f, 0f);
        body.BuildFooter(root, height - size.FooterHeight, size.ButtonHeight);

        if (!hasTitle)
        {
            content.Y = (height - footerHeight - body.NextY) / 2f;    // centres the text of a question vertically
            body.BuildTitleButton(root);
            return root;
        }

        // Later widgets are drawn over earlier ones, so the buttons follow the background of the title.
        AddTitle(root, title, size.Width);
        body.BuildTitleButton(root);
        if (hasClose)
            AddCloseButton(root, size.Width);
        return root;
    }

    static void AddTitle(SceneObject root, string title, float windowWidth)
    {
        const float frameWidth = 6f, sideMargin = 72f, lineWidth = 180f, lineHeight = 14f;
        NineSlice(root, new Rect(frameWidth, frameWidth, windowWidth - 2f * frameWidth, TitleHeight - frameWidth), "window title");
        var titleBox = new Rect(sideMargin, 10f, windowWidth - 2f * sideMargin, TitleHeight - 18f);
        Label label = TranslatedLabel(root, titleBox, title, Theme.WindowTitle, TextAlign.Centre);
        label.Object.Name = "title";    // windows find it by this name to change its text
        Picture(root, new Rect((windowWidth - lineWidth) / 2f, TitleHeight - lineHeight / 2f, lineWidth, lineHeight), Atlas, "title line");
    }

    static void AddCloseButton(SceneObject root, float windowWidth)
    {
        const float size = 52f, top = 10f, distanceFromRight = 64f;
        SquareButton(root, new Rect(windowWidth - distanceFromRight, top, size, size), "close", OnClick_Close, "button close");
    }

    static void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.CloseMessageBox();
    }
}
