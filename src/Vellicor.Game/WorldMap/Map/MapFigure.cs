using System.Numerics;

namespace Vellicor.Game;

/// <summary>Somebody who stands on the map and goes about some work. The place is that of the feet.</summary>
sealed class MapFigure : Graphic
{
    const float FramesPerSecond = 8f;

    readonly Image?[] frames = new Image?[UnitClip.FrameCount];
    float scale;

    /// <summary>Name of the pictures without the number: "Villager/Smith/attack".</summary>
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

    /// <summary>1 is the usual one. In a crowd each has its own.</summary>
    public float AnimationSpeed { get; set; } = 1f;

    public bool LooksLeft { get; set; }

    /// <summary>Whoever stands further down, stands in front.</summary>
    public static int GetDrawOrder(Vector3 place) => -(int)place.Y;

    /// <param name="scale">1 is as large as in a battle.</param>
    /// <param name="surroundings">What belongs to it in the picture, above its feet: there a touch counts as well.</param>
    public static MapFigure Build(SceneObject parent, Vector3 place, string clip, float scale, bool looksLeft, Action? clicked, Vector2 surroundings = default)
    {
        var root = new SceneObject(clip, parent) { DrawOrder = GetDrawOrder(place) };
        MapScroll.PlaceOnLand(root, place);
        Sprite shadow = Kit.NineSlice(root, new Rect(0f, 0f, 80f * scale, 16f * scale), "ground shadow");
        shadow.Pivot = new Vector2(0.5f);
        MapFigure figure = new SceneObject("figure", root).AddComponent<MapFigure>();
        (figure.ClipName, figure.scale, figure.LooksLeft) = (clip, scale, looksLeft);
        (figure.Size, figure.Pivot) = (Vector2.Max(new Vector2(90f, 120f) * scale, surroundings), new Vector2(0.5f, 1f));
        if (clicked is not null)
            figure.Object.AddComponent<Button>().Clicked = clicked;
        return figure;
    }

    protected override void Draw(in DrawContext context)
    {
        if (!context.IsVisible(Box))
            return;
        int index = (int)(World.ElapsedTime.TotalSeconds * FramesPerSecond * AnimationSpeed % UnitClip.FrameCount);
        Image frame = frames[index] ??= World.GetService<IImageSource>().GetPicture($"{ClipName}/{index}");
        Rect part = frame.Bounds, box = new(part.X * scale, part.Y * scale, part.Width * scale, part.Height * scale);
        if (LooksLeft)
            (part, box) = (new Rect(part.Right, part.Y, -part.Width, part.Height), box with { X = -box.Right });
        context.Draw(frame, part, box, Color.White);
    }
}
