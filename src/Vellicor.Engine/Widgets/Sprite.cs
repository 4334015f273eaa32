using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Which way a sprite is filled.</summary>
public enum FillDirection { Right, Up, Left, Down }

/// <summary>Shows a picture by its name, stretched over the sprite's box or kept in shape inside it.</summary>
public sealed class Sprite : Graphic
{
    Atlas? atlas;
    string spriteName = "";
    bool isGrey;
    Image? image;

    public Atlas? Atlas
    {
        get => atlas;
        set => Change(ref atlas, value);
    }

    /// <summary>The picture's name in its atlas; an empty name shows nothing.</summary>
    public string SpriteName
    {
        get => spriteName;
        set => Change(ref spriteName, value);
    }

    /// <summary>Shows the picture without its colours, as disabled icons are.</summary>
    public bool IsGrey
    {
        get => isGrey;
        set => Change(ref isGrey, value);
    }

    /// <summary>How much of the picture is shown, 0 to 1.</summary>
    public float FillAmount { get; set; } = 1f;
    public FillDirection FillDirection { get; set; }

    /// <summary>Keeps the picture's shape: it is as large as fits the box, in its middle.</summary>
    public bool KeepsAspectRatio { get; set; }

    public bool IsMirrored { get; set; }

    /// <summary>The picture that is shown, or null.</summary>
    public Image? Image
    {
        get
        {
            if (image is null && atlas is not null && spriteName.Length > 0)
                image = World.GetService<IImageSource>().GetPicture($"{atlas.Name}/{spriteName}{(isGrey ? IImageSource.GreySuffix : "")}");
            return image;
        }
    }

    public void SetPicture(Atlas? from, string name)
    {
        Atlas = from;
        SpriteName = name;
    }

    /// <summary>Takes the picture's own size and places it by the picture's own origin.</summary>
    public void SetNativeSize()
    {
        if (Image is not { } shown)
            return;
        Rect bounds = shown.Bounds;
        Size = new Vector2(bounds.Width, bounds.Height);
        Pivot = new Vector2(-bounds.X / bounds.Width, -bounds.Y / bounds.Height);
    }

    protected internal override void Draw(in DrawContext context)
    {
        if (Image is not { } shown || FillAmount <= 0f || Size.X <= 0f || Size.Y <= 0f)
            return;
        Rect box = KeepsAspectRatio ? Fitted(shown) : Box;
        if (FillAmount >= 1f && !IsMirrored)
        {
            context.Draw(shown, box, Color);
            return;
        }
        Rect part = shown.Bounds;
        if (IsMirrored)
            part = new Rect(part.Right, part.Y, -part.Width, part.Height);
        context.Draw(shown, Filled(part), Filled(box.Expand(shown.Margin)), Color);
    }

    Rect Fitted(Image shown)
    {
        Rect box = Box, picture = shown.Bounds;
        float scale = MathF.Min(box.Width / picture.Width, box.Height / picture.Height);
        float width = picture.Width * scale, height = picture.Height * scale;
        return new Rect(box.X + (box.Width - width) / 2f, box.Y + (box.Height - height) / 2f, width, height);
    }

    Rect Filled(Rect whole)
    {
        float share = MathF.Min(FillAmount, 1f), width = whole.Width * share, height = whole.Height * share;
        return FillDirection switch
        {
            FillDirection.Right => whole with { Width = width },
            FillDirection.Left => whole with { X = whole.Right - width, Width = width },
            FillDirection.Down => whole with { Height = height },
            _ => whole with { Y = whole.Bottom - height, Height = height },
        };
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        image = null;
    }
}
