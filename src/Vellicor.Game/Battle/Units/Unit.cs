using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A fighter on the battlefield, hero or monster. Everything here is rules: figures, bars and texts read it and never change it.
/// </summary>
[NotYet]
public abstract partial class Unit : Component
{
    const float ORG_SCALE = 1.2f;

    public eUnitID unitID;
    public eUnitTeam unitTeam;
    public eUnitState unitState = eUnitState.IDLE;
    public eUnitPosition unitPosition;
    public eUnitLevelType unitLevelType;

    /// <summary>The figure; the pool lends it for the unit's life.</summary>
    public PoolingObjectInfo poi = null!;

    /// <summary>Where the unit appears and goes back to.</summary>
    public Vector2 initPos;

    /// <summary>The hero's record; none for monsters.</summary>
    public UserCharacterInfo? characterInfo;

    public float orgScale = ORG_SCALE;
    public HPBar hpBar = null!;
    public List<SkillData> skillList = [];

    /// <summary>Skills that wait to be cast.</summary>
    public Queue<SkillData> skillQueue = new();

    /// <summary>A hero's skills that are ready or being cast, for the buttons.</summary>
    public List<SkillData> readySkillList = [];

    /// <summary>What lies on the unit: buffs, debuffs, shields.</summary>
    public List<BulletInfo> bulletList = [];

    /// <summary>The unit has appeared.</summary>
    public bool readyToBattle;
}
