using System.Numerics;

namespace Vellicor.Engine;

/// <summary>The side towards which the visible part of a sprite grows.</summary>
public enum FillDirection { Right, Up, Left, Down }

/// <summary>Shows a picture in the graphic's box.</summary>
public sealed class Sprite : Graphic
{
    Atlas? atlas;
    string spriteName = "";
    bool isGrey;

    /// <summary>The picture with the current atlas and name, or null while it hasn't been looked up.</summary>
    Image? image;

    public Atlas? Atlas
    {
        get => atlas;
        set => SetAndInvalidate(ref atlas, value);
    }

    /// <summary>Name of the picture within its atlas. With an empty name nothing is shown.</summary>
    public string SpriteName
    {
        get => spriteName;
        set => SetAndInvalidate(ref spriteName, value);
    }

    /// <summary>Whether the picture is shown without its colours, as disabled icons are.</summary>
    public bool IsGrey
    {
        get => isGrey;
        set => SetAndInvalidate(ref isGrey, value);
    }

    /// <summary>The part of the picture that is shown, from 0 (nothing) to 1 (all of it). For progress bars and cooldowns.</summary>
    public float FillAmount { get; set; } = 1f;
    public FillDirection FillDirection { get; set; }

    /// <summary>Whether the picture keeps its proportions and is centred in the box. Otherwise it is stretched.</summary>
    public bool KeepsAspectRatio { get; set; }

    /// <summary>Whether left and right are swapped.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>The picture that is shown, or null if the sprite has no atlas or name.</summary>
    public Image? Image
    {
        get
        {
            if (image is null && atlas is not null && spriteName.Length > 0)
            {
                string suffix = isGrey ? IImageSource.GreySuffix : "";
                image = World.GetService<IImageSource>().GetPicture($"{atlas.Name}/{spriteName}{suffix}");
            }
            return image;
        }
    }

    public void SetPicture(Atlas? newAtlas, string newName)
    {
        Atlas = newAtlas;
        SpriteName = newName;
    }

    /// <summary>Gives the box the size of the picture, and places the picture's origin at the object's position.</summary>
    public void SetNativeSize()
    {
        Image? picture = Image;
        if (picture is null)
            return;
        Rect bounds = picture.Bounds;
        Size = new Vector2(bounds.Width, bounds.Height);
        var originInPicture = new Vector2(-bounds.X, -bounds.Y);
        Pivot = originInPicture / Size;
    }

    protected internal override void Draw(in DrawContext context)
    {
        if (Image is not { } picture || FillAmount <= 0f || Size.X <= 0f || Size.Y <= 0f)
            return;

        Rect target = KeepsAspectRatio ? FitIntoBox(picture) : Box;
        bool isWholePicture = FillAmount >= 1f && !IsMirrored;
        if (isWholePicture)
        {
            context.DrawWithMargin(picture, target, Color);
            return;
        }

        Rect targetWithMargin = target.Expand(picture.Margin);
        Rect source = IsMirrored ? SwapLeftAndRight(picture.Bounds) : picture.Bounds;
        context.DrawPart(picture, GetFilledPart(source), GetFilledPart(targetWithMargin), Color);
    }

    static Rect SwapLeftAndRight(Rect source) => new(source.Right, source.Y, -source.Width, source.Height);

    /// <summary>The largest rectangle with the picture's proportions that fits the box, in the middle of the box.</summary>
    Rect FitIntoBox(Image picture)
    {
        Rect bounds = picture.Bounds;
        float scale = MathF.Min(Box.Width / bounds.Width, Box.Height / bounds.Height);
        return Box.GetCentred(bounds.Width * scale, bounds.Height * scale);
    }

    /// <summary>The part of a rectangle that <see cref="FillAmount"/> leaves visible.</summary>
    Rect GetFilledPart(Rect whole)
    {
        float ratio = MathF.Min(FillAmount, 1f);
        float width = whole.Width * ratio;
        float height = whole.Height * ratio;
        return FillDirection switch
        {
            FillDirection.Right => whole with { Width = width },
            FillDirection.Left => whole with { X = whole.Right - width, Width = width },
            FillDirection.Down => whole with { Height = height },
            _ => whole with { Y = whole.Bottom - height, Height = height },
        };
    }

    void SetAndInvalidate<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        image = null;
    }
}
