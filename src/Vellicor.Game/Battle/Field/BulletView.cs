using System.Numerics;

namespace Vellicor.Game;

/// <summary>Draws one projectile or another effect on the battlefield.</summary>
sealed class BulletView : Graphic
{
    /// <summary>Seconds of battle time in which an effect shows all its frames once, if it repeats them until it ends.</summary>
    const float LoopTime = 1.2f;

    /// <summary>Seconds of battle time in which an effect shows all its frames, if it shows them only once.</summary>
    const float BurstTime = 0.9f;

    /// <summary>Seconds of battle time in which a lasting effect, such as an aura around a unit, fades in at its start and out at its end.</summary>
    const float FadeTime = 0.25f;

    /// <summary>Multiplies the size of an effect whose frames are repeated.</summary>
    const float LoopScale = 0.85f;

    /// <summary>Multiplies the size of an effect whose frames are shown only once.</summary>
    const float BurstScale = 0.72f;

    const float TrailWidth = 5f, TrailLength = 70f;

    static readonly Color trailColor = Color.White.WithOpacity(0.6f);

    Image frame = null!;
    float scale;
    bool isMirrored;
    bool hasTrail;

    /// <summary>Prepares the drawing of a bullet. Returns false if all its frames have been shown.</summary>
    public bool TryPrepareDrawing(Bullet bullet)
    {
        BulletInfo info = bullet.Info;
        bool isProjectile = info.bulletType is eBulletType.FlyToGoal or eBulletType.FlyToDirection or eBulletType.CurveToGoal;
        bool isFlying = isProjectile && !bullet.ShowsHitPicture;
        EffectLook look = bullet.IsSprite ? default : EffectLook.Get(info.effectType);
        bool isLooping = isFlying || look.IsLooping;
        float progress = GetClipProgress(bullet, isLooping);
        if (progress >= 1f)
            return false;

        int frameIndex = (int)(progress * EffectPictures.FrameCount);
        frame = EffectPictures.Get(bullet.GetPictureName())[frameIndex];
        bool fadesInAndOut = isLooping && !isFlying;
        Color = Color.White.WithOpacity(fadesInAndOut ? GetFadingOpacity(bullet) : 1f);
        scale = bullet.IsSprite ? info.bulletScale : GetEffectScale(isLooping);
        hasTrail = isFlying && info.showTrail;
        SetPosition(bullet, look, isFlying);
        return true;
    }

    /// <summary>The ratio of the picture's frames that have been shown. From 1 on, all frames have been shown and the effect is over.</summary>
    static float GetClipProgress(Bullet bullet, bool isLooping)
    {
        if (bullet.ShowsHitPicture)
            return bullet.GetAge() / Bullet.HitPictureTime;
        return isLooping ? bullet.GetAge() / LoopTime % 1f : bullet.GetAge() / BurstTime;
    }

    /// <summary>The opacity of an effect that fades in after its start, and out before its end.</summary>
    static float GetFadingOpacity(Bullet bullet)
    {
        float secondsFromStartOrEnd = Math.Min(bullet.GetAge(), bullet.GetTimeLeft());
        return Math.Clamp(secondsFromStartOrEnd / FadeTime, 0f, 1f);
    }

    static float GetEffectScale(bool isLooping) => isLooping ? LoopScale : BurstScale;

    void SetPosition(Bullet bullet, EffectLook look, bool isFlying)
    {
        Vector2 fieldPosition = bullet.GetDrawnPosition(out Vector2 heading);
        Vector2 position = FieldPerspective.Project(fieldPosition);
        Vector2 drawnHeading = ProjectHeading(fieldPosition, heading);
        bool isUpright = bullet.Info.effectType is eEffectType.FireHorseMassive or eEffectType.WaterHorseMassive or eEffectType.IceHammer;
        isMirrored = isUpright && drawnHeading.X < 0f;

        float centreHeight = look.CentreHeight * UIManager.Instance.GetMainCamera().PictureScale;
        Object.LocalPosition = new Vector3(position.X, position.Y + centreHeight, 0f);
        bool pointsInFlightDirection = isFlying && !isUpright;
        float rotation = pointsInFlightDirection ? GetRotationTowards(drawnHeading) : 0f;
        Object.LocalRotation = new Vector3(0f, 0f, rotation);
    }

    /// <summary>The rotation with which the picture of a projectile points in a direction.</summary>
    static float GetRotationTowards(Vector2 direction)
    {
        const float angleOfPicture = 90f;    // Without a rotation, the pictures point upwards.
        return Util.GetAngle(default, direction) - angleOfPicture;
    }

    /// <summary>Converts the direction in which a projectile flies in the battle's calculations to the direction in which it flies on the screen.</summary>
    static Vector2 ProjectHeading(Vector2 fieldPosition, Vector2 heading)
    {
        const float shortStep = 0.01f;
        Vector2 nextPosition = fieldPosition + heading * shortStep;
        return FieldPerspective.Project(nextPosition) - FieldPerspective.Project(fieldPosition);
    }

    protected override void Draw(in DrawContext context)
    {
        if (hasTrail)
            context.DrawWithMargin(World.GetService<IImageSource>().GetPicture("Kit/fade up"), new Rect(-TrailWidth / 2f, 0f, TrailWidth, TrailLength), trailColor);
        Rect bounds = frame.Bounds;
        var box = new Rect(bounds.X * scale, bounds.Y * scale, bounds.Width * scale, bounds.Height * scale);
        var mirroredBounds = new Rect(bounds.Right, bounds.Y, -bounds.Width, bounds.Height);
        Rect source = isMirrored ? mirroredBounds : bounds;
        context.DrawPart(frame, source, box, Color);
    }
}
