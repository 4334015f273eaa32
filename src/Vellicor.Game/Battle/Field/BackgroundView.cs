namespace Vellicor.Game;

/// <summary>The three pictures behind the battle and the object that stands before the middle one.</summary>
sealed class BackgroundView : Graphic
{
    const float PictureWidth = 720f, PictureHeight = 572f, TimeToAppear = 0.4f;

    string environment = "";
    Image? objects;
    float appeared;

    protected override void Draw(in Brush brush)
    {
        GameManager game = GameManager.Instance;
        IImages images = World.Service<IImages>();
        float x = game.bgShift * PictureWidth;
        DrawPicture(brush, images, game.bgLeft, x - PictureWidth);
        DrawPicture(brush, images, game.bgRight, x + PictureWidth);
        DrawPicture(brush, images, game.bgCurrent, x);
        if (game.bgEnvironment != environment)
        {
            (environment, appeared) = (game.bgEnvironment, 0f);
            objects = environment.Length > 0 ? images.Picture($"Environment/{environment}/{game.bgCurrent}") : null;
        }
        if (objects is null)
            return;
        appeared = Math.Min(appeared + FrameTime / TimeToAppear, 1f);
        Rect bounds = objects.Bounds;
        brush.Draw(objects, bounds, bounds with { X = bounds.X + x }, Color.White.Fade(appeared));
    }

    /// <summary>Neighbours overlap by a unit: no gap shows, and the next picture is painted before the way goes on.</summary>
    static void DrawPicture(in Brush brush, IImages images, string name, float x)
    {
        if (name.Length > 0)
            brush.Draw(images.Picture($"Battle/{name}"), new Rect(x - 1f, 0f, PictureWidth + 2f, PictureHeight), Color.White);
    }
}
