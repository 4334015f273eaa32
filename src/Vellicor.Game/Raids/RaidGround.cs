namespace Vellicor.Game;

/// <summary>The arena's ground, below the feet of those who fight there.</summary>
sealed class RaidGround : Graphic
{
    /// <summary>Half of what it covers, in units of the field: as far as the view ever reaches.</summary>
    const float HalfWidth = 12.5f, HalfHeight = 13.6f;

    Camera camera = null!;    // bound by Build
    Image? picture;

    public static void Build()
    {
        Camera camera = UIManager.Instance.GetMainCamera();
        new SceneObject("raid ground", camera.Object) { DrawOrder = -1 }.AddComponent<RaidGround>().camera = camera;
    }

    protected override void Draw(in DrawContext context)
    {
        if (GameManager.Instance.GetCurrentGameType() != eGameType.Raid || !Raid.Instance.IsRaidBattleNow())
            return;
        picture ??= LoadAssetBundleManager.Instance.LoadSprite(ABType.RaidBG, "r1") ?? World.GetService<IImageSource>().GetPicture("Battle/r1");
        float width = HalfWidth / camera.PictureScale, height = HalfHeight / camera.PictureScale;
        context.Draw(picture, new Rect(-width, -height, 2f * width, 2f * height), Color.White);
    }
}
