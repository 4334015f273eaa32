using System.Numerics;

namespace Vellicor.Game;

/// <summary>Where the unit stands, looks and is hit, and how large it is. In units of the field, y up.</summary>
public abstract partial class Unit
{
    /// <summary>Height of the health bar over a unit of ordinary size.</summary>
    const float BarHeight = 0.5f;

    const float GrowingTime = 0.8f;

    public float orgScale = 1f;

    /// <summary>Its place, and where it was one step earlier: figures are shown between the two.</summary>
    Vector2 curPos, previousPos;
    bool isFlipped;
    float scale = 1f, effectScale = ORG_SCALE, barScale = 1f;

    /// <summary>Of a unit that has grown for a while: how much, how long in all, and since when.</summary>
    float growth, growthTime, grownFor;

    public Vector2 GetCurPos() => curPos;
    public Vector2 GetHitPos() => curPos;
    public Vector2 GetHpBarPosWorldPos() => new(curPos.X, curPos.Y + BarHeight * barScale);
    public Vector2 GetHeadPos() => GetHpBarPosWorldPos();

    /// <summary>Where the unit is seen: between its last two places.</summary>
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

    public SceneObject GetEffectContainer(eEffectContainerType type) =>
        type == eEffectContainerType.Head ? figure.headEffectContainer : figure.bodyEffectContainer;

    public bool IsFlip() => isFlipped;
    public void SetFlip(bool flip) => isFlipped = flip;

    public void SetCurPos(Vector2 pos)
    {
        curPos = pos;
        if (isLeader && IsRaid())
            Raid.Instance.DoCameraMove(pos);
    }

    public Vector3 GetScale() => new(scale);
    public void SetScale(float scale) => this.scale = scale;

    /// <summary>Size of what is attached to the unit; its bar grows with it.</summary>
    public void SetEffectScale(float scale)
    {
        effectScale = scale;
        barScale = scale - ORG_SCALE + 1f;
        hpBar.SetScale(barScale);
    }

    public float GetEffectScale() => effectScale;

    public void SetOrgScale(float scale)
    {
        orgScale = scale;
        SetEffectScale(scale);
        SetScale(scale);
    }

    /// <summary>The unit grows, stays so, and shrinks back.</summary>
    /// <param name="duration">Battle seconds until it starts to shrink.</param>
    public void StartUpScale(float duration, float toScale) => (growth, growthTime, grownFor) = (toScale, duration, 0f);

    /// <summary>At the start of a step.</summary>
    public void RememberPosition() => previousPos = curPos;

    void UpdateGrowth(float delta)
    {
        if (growth == 0f)
            return;
        grownFor += delta;
        float grown = unitManager.curveForScale(Math.Clamp(grownFor / GrowingTime, 0f, 1f));
        float shrunk = unitManager.curveForScale(Math.Clamp((grownFor - growthTime) / GrowingTime, 0f, 1f));
        SetScale(orgScale + growth * (grown - shrunk));
        if (grownFor >= growthTime + GrowingTime)
            growth = 0f;
    }
}
