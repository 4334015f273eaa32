namespace Vellicor.Game;

/// <summary>Draws the ground of the raid's arena, below all units.</summary>
sealed class RaidGround : Graphic
{
    /// <summary>Half the size of the picture, in units of the battlefield. It covers everything that the camera can show.</summary>
    const float HalfWidth = 12.5f, HalfHeight = 13.6f;

    // Assigned by Build.
    Camera camera = null!;

    Image? picture;

    public static void Build()
    {
        Camera camera = UIManager.Instance.GetMainCamera();
        var ground = new SceneObject("raid ground", camera.Object) { DrawOrder = -1 };
        ground.AddComponent<RaidGround>().camera = camera;
    }

    protected override void Draw(in DrawContext context)
    {
        bool isVisible = GameManager.Instance.GetCurrentGameType() == eGameType.Raid && Raid.Instance.IsRaidRunning();
        if (!isVisible)
            return;
        picture ??= BundleManager.Instance.LoadPicture(eBundle.RaidBG, "r1") ?? World.GetService<IImageSource>().GetPicture("Battle/r1");
        float drawnHalfWidth = HalfWidth / camera.PictureScale;
        float drawnHalfHeight = HalfHeight / camera.PictureScale;
        context.DrawWithMargin(picture, new Rect(-drawnHalfWidth, -drawnHalfHeight, 2f * drawnHalfWidth, 2f * drawnHalfHeight), Color.White);
    }
}
