using System.Numerics;

namespace Vellicor.Game;

/// <summary>One projectile or effect as it is at this moment.</summary>
sealed class BulletView : Graphic
{
    const float LoopTime = 1.2f, BurstTime = 0.9f, FadeTime = 0.25f, TrailWidth = 5f, TrailLength = 70f, LoopSize = 0.85f, BurstSize = 0.72f;

    static readonly Color trailColor = Color.White.WithOpacity(0.6f);

    Image frame = null!;
    float size;
    bool isMirrored, hasTrail;

    /// <returns>False when there is nothing to be seen of it any more.</returns>
    public bool Show(Bullet bullet)
    {
        BulletInfo bi = bullet.bi;
        float age = bullet.GetAge();
        bool flies = bi.bulletType is eBulletType.FlyToGoal or eBulletType.FlyToDirection or eBulletType.CurveToGoal && !bullet.IsFinishing;
        EffectLook look = bullet.IsSprite ? default : EffectLook.Get(bi.effectType);
        bool loops = flies || look.IsLooping;
        float share = bullet.IsFinishing ? age / Bullet.FinishClipTime : loops ? age / LoopTime % 1f : age / BurstTime;
        if (share >= 1f)
            return false;
        frame = EffectPictures.Get(bullet.GetPicture())[(int)(share * EffectPictures.FrameCount)];
        Color = Color.White.WithOpacity(loops && !flies ? Math.Clamp(Math.Min(age, bullet.GetTimeLeft()) / FadeTime, 0f, 1f) : 1f);
        size = bullet.IsSprite ? bi.bulletScale : loops ? LoopSize : BurstSize;
        hasTrail = flies && bi.showTrail;

        Vector2 truePlace = bullet.GetDrawnPosition(out Vector2 heading), place = FieldPerspective.Project(truePlace);
        heading = FieldPerspective.Project(truePlace + heading * 0.01f) - place;
        bool stands = bi.effectType is eEffectType.FireHorseMassive or eEffectType.WaterHorseMassive or eEffectType.IceHammer;
        isMirrored = stands && heading.X < 0f;
        Object.LocalPosition = new Vector3(place.X, place.Y + look.CentreHeight * UIManager.Instance.GetMainCamera().PictureScale, 0f);
        // Pictures of what flies point up.
        Object.LocalRotation = new Vector3(0f, 0f, flies && !stands ? Util.GetAngle(default, heading) - 90f : 0f);
        return true;
    }

    protected override void Draw(in DrawContext context)
    {
        if (hasTrail)
            context.Draw(World.GetService<IImageSource>().GetPicture("Kit/fade up"), new Rect(-TrailWidth / 2f, 0f, TrailWidth, TrailLength), trailColor);
        Rect part = frame.Bounds, box = new(part.X * size, part.Y * size, part.Width * size, part.Height * size);
        context.Draw(frame, isMirrored ? new Rect(part.Right, part.Y, -part.Width, part.Height) : part, box, Color);
    }
}
