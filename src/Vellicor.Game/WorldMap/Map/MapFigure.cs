using System.Numerics;

namespace Vellicor.Game;

/// <summary>An animated person who stands on the map. The figure's position is that of the feet.</summary>
sealed class MapFigure : Graphic
{
    const float FramesPerSecond = 8f;

    /// <summary>The touch area of a figure with the size 1.</summary>
    static readonly Vector2 touchSize = new(90f, 120f);

    readonly Image?[] frames = new Image?[UnitClip.FrameCount];
    float scale;

    /// <summary>The name of the animation's pictures without their number, such as "Villager/Smith/attack".</summary>
    public string ClipName
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Array.Clear(frames);
        }
    } = "";

    /// <summary>The speed of the animation. 1 is the usual speed, and 0 stops the figure. Neighbours with different speeds don't move in step.</summary>
    public float AnimationSpeed { get; set; } = 1f;

    public bool LooksLeft { get; set; }

    /// <summary>Gets the draw order for a position on the land. What stands further down is drawn over what stands behind it.</summary>
    public static int GetDrawOrder(Vector3 position) => -(int)position.Y;

    /// <param name="clipName">The name of the animation, as in <see cref="ClipName"/>.</param>
    /// <param name="scale">The size of the figure. In a battle, figures have the size 1.</param>
    /// <param name="onClicked">Called when the figure is touched. Without it, the figure lets touches through.</param>
    /// <param name="minTouchSize">The min size of the area above the feet that can be touched.</param>
    public static MapFigure Build(SceneObject parent, Vector3 position, string clipName, float scale, bool looksLeft, Action? onClicked, Vector2 minTouchSize = default)
    {
        var root = new SceneObject(clipName, parent) { DrawOrder = GetDrawOrder(position) };
        MapScroll.PlaceOnLand(root, position);
        const float shadowWidth = 80f, shadowHeight = 16f;
        Sprite shadow = Kit.NineSlice(root, new Rect(0f, 0f, shadowWidth * scale, shadowHeight * scale), "ground shadow");
        shadow.Pivot = new Vector2(0.5f);

        MapFigure figure = new SceneObject("figure", root).AddComponent<MapFigure>();
        figure.ClipName = clipName;
        figure.scale = scale;
        figure.LooksLeft = looksLeft;
        figure.Size = Vector2.Max(touchSize * scale, minTouchSize);
        figure.Pivot = new Vector2(0.5f, 1f);
        if (onClicked is not null)
            figure.Object.AddComponent<Button>().Clicked = onClicked;
        return figure;
    }

    protected override void Draw(in DrawContext context)
    {
        if (!context.IsVisible(Box))
            return;
        int index = (int)(World.ElapsedTime.TotalSeconds * FramesPerSecond * AnimationSpeed % UnitClip.FrameCount);
        Image frame = frames[index] ??= World.GetService<IImageSource>().GetPicture($"{ClipName}/{index}");

        Rect source = frame.Bounds;
        var target = new Rect(source.X * scale, source.Y * scale, source.Width * scale, source.Height * scale);
        if (LooksLeft)
        {
            // The pictures show figures that look to the right, so they are mirrored here.
            source = MirrorSource(source);
            target = MirrorAroundFeet(target);
        }
        context.DrawPart(frame, source, target, Color.White);
    }

    /// <summary>Gets the area of a picture with a negative width, with which the picture is drawn mirrored.</summary>
    static Rect MirrorSource(Rect source) => new(source.Right, source.Y, -source.Width, source.Height);

    /// <summary>Mirrors the area in which a picture is drawn. The feet, which have the x coordinate 0, stay where they are.</summary>
    static Rect MirrorAroundFeet(Rect target) => target with { X = -target.Right };
}
