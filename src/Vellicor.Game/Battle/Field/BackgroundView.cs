namespace Vellicor.Game;

/// <summary>
/// Draws the background of a battle: three landscapes side by side, and objects such as trees in front of the middle one. The other two are only seen while the
/// background moves between two stages.
/// </summary>
sealed class BackgroundView : Graphic
{
    public const float PictureWidth = 720f, PictureHeight = 572f;

    /// <summary>Seconds in which the objects in front of the landscape, such as trees, fade in after they have been replaced.</summary>
    const float FadeInTime = 0.4f;

    readonly CachedPicture left = new();
    readonly CachedPicture current = new();
    readonly CachedPicture right = new();
    readonly CachedPicture environment = new();

    /// <summary>The opacity of the objects that stand in front of the landscape, such as trees.</summary>
    float environmentOpacity;

    /// <summary>Keeps a picture until another one is needed.</summary>
    sealed class CachedPicture
    {
        /// <summary>The name of the picture, or "" if there is none.</summary>
        public string Name { get; private set; } = "";

        public Image? Image { get; private set; }

        /// <summary>Loads a picture, unless it is the same as before.</summary>
        /// <param name="name">The name of the picture, or "" for none.</param>
        public void Load(string folder, string name)
        {
            if (name == Name)
                return;
            Name = name;
            Image = name.Length > 0 ? World.Current.GetService<IImageSource>().GetPicture($"{folder}/{name}") : null;
        }
    }

    protected override void Draw(in DrawContext context)
    {
        GameManager game = GameManager.Instance;
        float x = game.bgShift * PictureWidth;
        DrawPicture(context, left, game.bgLeft, x - PictureWidth);
        DrawPicture(context, right, game.bgRight, x + PictureWidth);
        DrawPicture(context, current, game.bgCurrent, x);
        LoadEnvironment(game.foregroundPicture);
        if (environment.Image is not null)
            DrawEnvironment(context, environment.Image, x);
    }

    void LoadEnvironment(string name)
    {
        bool isNew = environment.Name != name;
        if (isNew)
            environmentOpacity = 0f;
        environment.Load("Environment", name);
    }

    void DrawEnvironment(in DrawContext context, Image objects, float x)
    {
        environmentOpacity = Math.Min(environmentOpacity + FrameTime / FadeInTime, 1f);
        Rect bounds = objects.Bounds;
        context.DrawPart(objects, bounds, bounds with { X = bounds.X + x }, Color.White.WithOpacity(environmentOpacity));
    }

    /// <summary>
    /// Draws one of the three landscapes, a little wider than its picture, so that no gap is seen between neighbours. Landscapes outside of the screen
    /// are drawn too, so that their pictures are already loaded when they slide in.
    /// </summary>
    static void DrawPicture(in DrawContext context, CachedPicture picture, string name, float x)
    {
        const float overlap = 1f;
        picture.Load("Battle", name);
        if (picture.Image is not null)
            context.DrawWithMargin(picture.Image, new Rect(x - overlap, 0f, PictureWidth + 2f * overlap, PictureHeight), Color.White);
    }
}
