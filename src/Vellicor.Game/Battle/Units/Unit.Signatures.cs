/*
 * Gives other code short methods to ask for a unit's stats, health, state, team, position and
 * look, and to act on the unit. Several answers rest on others: the head, hit, fire, HP bar and
 * shown positions all come from GetCurPos, and IsAlive negates IsDead. A change to one of these
 * base methods therefore reaches its dependents too. The state methods share unitState, and the
 * bullet methods share bulletList.
 */
using System.Numerics;

namespace Vellicor.Game;

public abstract partial class Unit
{
    public long GetStatLongValue(eStatType stat) => 0;
    public float GetStatFloatValue(eStatType stat) => 0f;
    /// <summary>
    /// Turns a fraction into a percentage: a stat value of 0.25 gives 25.
    /// </summary>
    public float GetStatFloatValuePercent(eStatType stat) => GetStatFloatValue(stat) * 100f;
    public long GetAttack() => 0;
    public float GetWeaponAbilityValue() => 0f;
    public long GetMaxHP() => 0;
    public long GetCurHP() => 0;
    public float GetHPRatio() => 1f;
    public bool IsMaxHp() => true;
    public bool IsAlive() => !IsDead();
    public bool IsDead() => true;
    public void SetHP(long hp) { }
    public void UpdateHp(long increaseHp) { }

    public void SetDamage(Unit? attacker, eDamageType damageType, long damage, eSkillEffectType skillEffectType, float skillEffectValue, float ignoreArmorRate, float fixedDamageRate) { }
    public void SetPureDamage(Unit? attacker, eDamageType damageType, long damage) { }
    public void SetPureDamage2(Unit? attacker, eDamageType damageType, long damage) { }

    public static float GetStaminaBuffFactor() => 5f;
    public static int GetAliveCountPenaltyPercentage() => 0;
    public static int GetEnemyHeroStatBuffPercentage() => 0;

    /// <summary>
    /// The bullet stays in bulletList after this call, so RemoveBullet must get the same one when
    /// it is done.
    /// </summary>
    public void AddBullet(BulletInfo bi) => bulletList.Add(bi);
    public void RemoveBullet(BulletInfo bi) => bulletList.Remove(bi);
    public bool IsExistEffect(eSkillEffectType effect) => false;
    public float GetEffectValue(eSkillEffectType effect) => 0f;
    public void RemoveDebuff() { }
    public bool CanStun() => true;
    public float GetDebuffDuration(float time, bool isStun) => time;
    public void StartDotHeal(Unit caster, float healPercent, int duration) { }
    public void StartUpScale(float duration, float toScale) { }

    public void AddNewSkill() { }
    public void CastSkill(SkillData skill) { }
    public void SetUseSkill() { }
    public bool CanFirePiercing() => false;
    public bool CanFireFrozen() => false;
    public bool CanFireSplash() => false;

    /// <summary>
    /// Chooses no clip, so callers start it themselves. WalkTo sets MOVE and plays its clip, while
    /// PlayWalkingClip plays that clip but leaves the unit IDLE.
    /// </summary>
    public void SetCurState(eUnitState state) => unitState = state;
    public eUnitState GetCurState() => unitState;
    public Unit? GetTarget() => null;
    public void SetTarget(Unit? target, bool force) { }
    public Unit? GetRandomTarget() => null;
    public bool IsTargetIsNull(bool searchTargetIsNull) => true;

    /// <summary>In field units, y up.</summary>
    public Vector2 GetCurPos() => default;
    /// <summary>Where the unit is seen: between its last two places.</summary>
    public Vector2 GetShownPos() => GetCurPos();
    public void SetCurPos(Vector2 pos) { }
    public Vector2 GetHeadPos() => GetCurPos();
    public Vector2 GetHpBarPosWorldPos() => GetCurPos();
    public Vector2 GetHitPos() => GetCurPos();
    public Vector2 GetFirePos(eUnitState state) => GetCurPos();
    /// <summary>
    /// Every type except Head gets the body's container, including types that are added later. The
    /// view is looked up through poi.go at each call, so poi must be set before.
    /// </summary>
    public SceneObject GetEffectContainer(eEffectContainerType type) =>
        type == eEffectContainerType.Head ? poi.go.Need<UnitView>().headEffectContainer : poi.go.Need<UnitView>().bodyEffectContainer;
    public Vector3 GetScale() => new(orgScale);

    public eUnitTeam GetTeam() => unitTeam;
    /// <summary>
    /// Only Ally is compared, so any other team value gets Ally as its enemy.
    /// </summary>
    public eUnitTeam GetEnemyTeam() => unitTeam == eUnitTeam.Ally ? eUnitTeam.Enemy : eUnitTeam.Ally;
    public bool IsAlly() => unitTeam == eUnitTeam.Ally;
    public bool IsEnemy() => unitTeam == eUnitTeam.Enemy;
    /// <summary>
    /// Independent of the team: a hero on the enemy side counts too. Use IsAlly to tell the sides
    /// apart.
    /// </summary>
    public bool IsHero() => unitLevelType == eUnitLevelType.Hero;
    /// <summary>
    /// Goes by the unit's ID, whereas GetMonsterSkills and IsGiant go by its rank.
    /// </summary>
    public bool IsRaidBoss() => unitID == eUnitID.Kensai;
    public bool IsMine() => false;
    /// <summary>
    /// GetSkillsOfJob uses the result as a row index into forestSkills, so the order of eUnitJob
    /// must match those rows.
    /// </summary>
    public eUnitJob GetJob() => Util.GetUnitJob(unitID);
    public int GetUnitHashCode() => 0;
    public bool IsFlip() => false;
    public void ShowSelected(bool show) { }
    /// <summary>
    /// Passes the name straight to the HP bar, so hpBar must exist by then.
    /// </summary>
    public void SetUserNickname(string nickname) => hpBar.SetUserNickName(nickname);
    public void Picking() { }

    // What a figure shows.
    /// <summary>idle, walk or attack.</summary>
    public string GetClipName() => "idle";
    /// <summary>Frame of the clip, 0 to 7.</summary>
    public int GetClipFrame() => 0;
    public Color GetColor() => Color.White;
    /// <summary>Invisible until the unit appears.</summary>
    public bool IsShown() => readyToBattle;
    /// <summary>What is higher is drawn later.</summary>
    public int GetDepth() => 0;
    /// <summary>The ring under the unit's feet; fully transparent when there is none.</summary>
    public Color GetSelectRingColor() => Color.Clear;
}
