namespace Vellicor.Game;

/// <summary>The three pictures behind the battle and the object that stands before the middle one.</summary>
sealed class BackgroundView : Graphic
{
    public const float PictureWidth = 720f, PictureHeight = 572f;
    const float TimeToAppear = 0.4f;

    readonly Shown left = new(), current = new(), right = new(), environment = new();
    float appeared;

    /// <summary>Asks for a picture only when its name changes.</summary>
    sealed class Shown
    {
        string name = "";

        public Image? Image { get; private set; }

        /// <returns>It is another one than before.</returns>
        public bool Take(string folder, string wanted)
        {
            if (wanted == name)
                return false;
            name = wanted;
            Image = name.Length > 0 ? World.Current.GetService<IImageSource>().GetPicture($"{folder}/{name}") : null;
            return true;
        }
    }

    protected override void Draw(in DrawContext context)
    {
        GameManager game = GameManager.Instance;
        float x = game.bgShift * PictureWidth;
        DrawPicture(context, left, game.bgLeft, x - PictureWidth);
        DrawPicture(context, right, game.bgRight, x + PictureWidth);
        DrawPicture(context, current, game.bgCurrent, x);
        if (environment.Take("Environment", game.bgEnvironment))
            appeared = 0f;
        if (environment.Image is not { } objects)
            return;
        appeared = Math.Min(appeared + FrameTime / TimeToAppear, 1f);
        Rect bounds = objects.Bounds;
        context.Draw(objects, bounds, bounds with { X = bounds.X + x }, Color.White.WithOpacity(appeared));
    }

    /// <summary>Neighbours overlap by a unit: no gap shows, and the next picture is painted before the way goes on.</summary>
    static void DrawPicture(in DrawContext context, Shown shown, string name, float x)
    {
        shown.Take("Battle", name);
        if (shown.Image is { } picture)
            context.Draw(picture, new Rect(x - 1f, 0f, PictureWidth + 2f, PictureHeight), Color.White);
    }
}
