using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Vellicor.Game;

/// <summary>
/// Describes a bullet before it is fired: who fires it at whom, how it moves, and what its hit does. Times are in seconds of battle time, distances
/// in field units.
/// </summary>
public sealed class BulletInfo
{
    public eBulletType bulletType = eBulletType.FlyToGoal;
    /// <summary>The part of a unit to which the effect is attached.</summary>
    public eEffectContainerType containerType = eEffectContainerType.Head;
    public eSkillType skillType = eSkillType.Active;
    /// <summary>How many copies are fired, one after the other.</summary>
    public int bulletCount = 1;
    /// <summary>The time between two shots, if the bullet is fired several times.</summary>
    public float delayPerBullet;
    /// <summary>The duration of a flight in an arc.</summary>
    public float timeToGoal = 2f;
    public float arcHeight = 2f;
    /// <summary>
    /// Whether the effect hits nobody when it begins: it is only drawn, works as a buff or debuff, or hurts or heals the units in its area again and again.
    /// </summary>
    public bool hitsNobody;
    /// <summary>Whether the effect hits at its end instead of its beginning.</summary>
    public bool hitsAtEnd;
    /// <summary>
    /// Says whether the bullet is a sprite, such as an arrow, or an effect: <see cref="eGamePrefabType.Bullet"/> stands for a sprite, and all other values for
    /// effects.
    /// </summary>
    public eGamePrefabType prefabType = eGamePrefabType.Bullet;
    /// <summary>The name of the picture that a sprite, such as an arrow, shows while it flies.</summary>
    public string flightPicture = "";
    public Unit? attacker;
    public long damage;
    /// <summary>The ratio of the target's armour that the hit ignores. <see cref="Unit.IgnoresNoArmor"/> means that all of the armour counts.</summary>
    public float ignoredArmorRatio = Unit.IgnoresNoArmor;
    public eDamageType damageType;
    /// <summary>The unit at which the bullet is aimed, or null if the bullet flies to a position.</summary>
    public Unit? target;
    public Vector2 startPos;
    /// <summary>The time after which a poison cloud hurts the units in it again.</summary>
    public float tickInterval;
    /// <summary>The goal of a projectile without a target.</summary>
    public Vector2 goalPos;
    /// <summary>The name of the picture that a sprite, such as a magic ball, shows when it has hit. Empty if it disappears at once.</summary>
    public string hitPicture = "";
    /// <summary>Field units per second of battle time.</summary>
    public float velocity = 1f;
    /// <summary>How far a sprite, such as an arrow, can fly straight and still hit enemies.</summary>
    public float maxFlyDistance = 20f;
    public eEffectType effectType = eEffectType.Bullet;
    /// <summary>The duration of the bullet. If it is 0, the bullet ends after a usual time that depends on how it moves.</summary>
    public float duration;
    /// <summary>The distance from the target up to which other units are hit as well.</summary>
    public float affectRange;
    /// <summary>The ratio of the target's health that is lost in addition to the damage.</summary>
    public float fixedDamageRatio;
    /// <summary>The part of the target to which the effect is attached, or null if it isn't attached.</summary>
    public SceneObject? parentObject;
    /// <summary>Units around the target take this ratio of the target's damage.</summary>
    public float affectRangeDamageFactor;
    /// <summary>Whether a sprite with a duration ends early when its attacker or its target dies.</summary>
    public bool endsWithAttackerOrTarget;
    public float startDelay;
    /// <summary>The effect that is drawn at the hit.</summary>
    public Effect? hitEffect;
    public BulletInfo? alsoFires;
    /// <summary>Another bullet that can be fired at the moment of the hit. A bullet with a <see cref="hitEffect"/> doesn't fire it.</summary>
    public BulletInfo? nextBullet;
    /// <summary>Whether an effect that flies straight hits the enemies on its way.</summary>
    public bool isPiercing;
    /// <summary>The position at which a projectile with a straight flight is aimed.</summary>
    public Vector2 aimedPos;
    /// <summary>Whether the picture is drawn in front of the figures.</summary>
    public bool isInFrontOfFigures = true;
    public bool showTrail;
    public float bulletScale = 1f;
    public string hitSound = "";
    /// <summary>Seconds in real time between the appearance of an effect and its hit, if it doesn't hit at once.</summary>
    public float hitDelay;
    /// <summary>Whether the effect ends an older one of the same kind on the same unit. Most buffs do, and some debuffs.</summary>
    public bool replacesSameEffect;
    public eSkillEffectType skillEffectType;
    public float skillEffectValue;
    public eSkillEffectType secondSkillEffectType;
    public float secondSkillEffectValue;
    public eSkillEffectType debuffAroundHit;
    public float debuffAroundHitSeconds;
    public AfterDamageEffectInfo? afterDamageEffect;

    static readonly Action<BulletInfo, BulletInfo> copyAllFields = CompileCopyAllFields();

    public BulletInfo Copy() => (BulletInfo)MemberwiseClone();

    public void CopyFrom(BulletInfo other) => copyAllFields(this, other);

    /// <summary>Compiles a method that assigns each public field, so that a new field can't be forgotten.</summary>
    static Action<BulletInfo, BulletInfo> CompileCopyAllFields()
    {
        ParameterExpression target = Expression.Parameter(typeof(BulletInfo));
        ParameterExpression source = Expression.Parameter(typeof(BulletInfo));
        IEnumerable<Expression> assignments = typeof(BulletInfo).GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Select(field => Expression.Assign(Expression.Field(target, field), Expression.Field(source, field)));
        return Expression.Lambda<Action<BulletInfo, BulletInfo>>(Expression.Block(assignments), target, source).Compile();
    }
}
