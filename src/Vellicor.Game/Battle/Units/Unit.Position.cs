using System.Numerics;

namespace Vellicor.Game;

/// <summary>This part of the class stores the unit's position, direction and size. Positions are in field units, and y grows upwards.</summary>
public abstract partial class Unit
{
    /// <summary>The height of the health bar above the position of a unit of ordinary size.</summary>
    const float HPBarHeight = 0.5f;

    /// <summary>Seconds of battle time in which a unit grows, or shrinks back to its own size.</summary>
    const float GrowthTime = 0.8f;

    /// <summary>The unit's scale while no skill makes it larger.</summary>
    public float ownScale = 1f;

    Vector2 curPos;

    /// <summary>The position before the last step. The figure is drawn between this position and the present one.</summary>
    Vector2 previousPos;

    /// <summary>Whether the unit looks to the left.</summary>
    bool isFlipped;

    float scale = 1f;
    float effectScale = OrdinaryScale;
    float hpBarScale = 1f;

    /// <summary>How much a skill adds to the unit's scale, or 0 while no skill does so.</summary>
    float growth;

    /// <summary>Seconds of battle time for which the unit stays large. They count from the start of its growth.</summary>
    float largeTime;

    /// <summary>Seconds of battle time since the unit started to grow.</summary>
    float growthElapsed;

    public Vector2 GetCurPos() => curPos;
    public Vector2 GetHitPos() => curPos;
    public Vector2 GetHeadPos() => new(curPos.X, curPos.Y + HPBarHeight * hpBarScale);

    /// <summary>
    /// The position at which the unit is drawn. It lies between the positions before and after the last step, depending on the time of the frame.
    /// </summary>
    public Vector2 GetDrawnPosition() => Vector2.Lerp(previousPos, curPos, World.InterpolationRatio);

    /// <param name="state">Ignored: projectiles start at the same point in each state.</param>
    public Vector2 GetFirePos(eUnitState state) => GetFirePos();

    /// <summary>The point on the battlefield at which the unit's projectiles start.</summary>
    public Vector2 GetFirePos()
    {
        Vector2 offset = unitID switch
        {
            eUnitID.Gryphonbow => new(0.4f, 0.7f),
            eUnitID.DragonBoss => new(1.5f, 0.2f),
            eUnitID.SeaserpentBoss => new(1.1f, -0.2f),
            _ => new(0.3f, 0f),
        };
        return curPos + (isFlipped ? offset with { X = -offset.X } : offset);
    }

    /// <summary>The object to which effects on the unit's head or body are attached.</summary>
    public SceneObject GetEffectContainer(eEffectContainerType type) =>
        type == eEffectContainerType.Head ? figure.headEffectContainer : figure.bodyEffectContainer;

    public bool IsFlipped() => isFlipped;
    public void SetFlip(bool flip) => isFlipped = flip;

    public void SetCurPos(Vector2 pos)
    {
        curPos = pos;
        if (isRaidLeader && IsInRaid())
            Raid.Instance.MoveCamera(pos);
    }

    public Vector3 GetScale() => new(scale);
    public void SetScale(float scale) => this.scale = scale;

    /// <summary>Sets the scale of the effects on the unit, and with it the size of the unit's health bar.</summary>
    public void SetEffectScale(float scale)
    {
        effectScale = scale;
        hpBarScale = scale - OrdinaryScale + 1f;
        hpBar.SetScale(hpBarScale);
    }

    public float GetEffectScale() => effectScale;

    /// <summary>Sets the scale that the unit has while no skill makes it larger, and with it the size of its effects and its health bar.</summary>
    public void SetPermanentScale(float scale)
    {
        ownScale = scale;
        SetEffectScale(scale);
        SetScale(scale);
    }

    /// <summary>Lets the unit grow, keep its new size for a while, and shrink again.</summary>
    /// <param name="duration">Seconds of battle time until the unit starts to shrink.</param>
    /// <param name="addedScale">What is added to the unit's own scale.</param>
    public void StartGrowth(float duration, float addedScale)
    {
        growth = addedScale;
        largeTime = duration;
        growthElapsed = 0f;
    }

    /// <summary>Stores the present position before the first move of a step.</summary>
    public void StorePreviousPosition() => previousPos = curPos;

    void UpdateGrowth(float battleSeconds)
    {
        if (growth == 0f)
            return;
        growthElapsed += battleSeconds;
        float grownRatio = GetGrowthProgress(growthElapsed);
        float shrunkRatio = GetGrowthProgress(growthElapsed - largeTime);
        SetScale(ownScale + growth * (grownRatio - shrunkRatio));
        if (growthElapsed >= largeTime + GrowthTime)
            growth = 0f;
    }

    /// <summary>The progress of a growth, or of the shrinking after it: 0 before its start, and 1 after its end.</summary>
    float GetGrowthProgress(float elapsed) => Easings.InOut(Math.Clamp(elapsed / GrowthTime, 0f, 1f));
}
