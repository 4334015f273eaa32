using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Vellicor.Game;

/// <summary>All that one projectile or effect is told when it starts.</summary>
public sealed class BulletInfo
{
    public eBulletType bulletType = eBulletType.FlyToGoal;
    /// <summary>Where it sits on a unit that it is attached to.</summary>
    public eEffectContainerType containerType = eEffectContainerType.Head;
    public eSkillType skillType = eSkillType.Active;
    public int bulletCount = 1;
    /// <summary>Seconds between the starts of several ones.</summary>
    public float delayPerBullet;
    /// <summary>How long a flight in an arc takes.</summary>
    public float timeToGoal = 2f;
    public float curveHeight = 2f;
    /// <summary>Only to be seen: it hits nobody.</summary>
    public bool justEffect;
    /// <summary>Its hit and what follows from it wait until it ends.</summary>
    public bool destroyAfterEffect;
    /// <summary>Bullets are sprites that fly; all others are effects.</summary>
    public eGamePrefabType gpt = eGamePrefabType.Bullet;
    /// <summary>The picture of a sprite in flight.</summary>
    public string ani = "";
    public Unit? attacker;
    public long damage;
    /// <summary>1 means that armour counts whole.</summary>
    public float ignoreArmorRate = 1f;
    public eDamageType damageType;
    /// <summary>The unit aimed at; it carries this record until the projectile or effect ends.</summary>
    public Unit? target;
    public Vector2 initPos;
    /// <summary>Seconds between the hits of an area.</summary>
    public float tickTimeToDamage;
    /// <summary>Where it goes when there is no target.</summary>
    public Vector2 goalPos;
    /// <summary>The picture of a sprite that has hit.</summary>
    public string finishAni = "";
    /// <summary>Field units a second.</summary>
    public float velocity = 1f;
    /// <summary>A sprite that flies straight on hits nobody farther away than this.</summary>
    public float maxFlyDistance = 20f;
    public eEffectType effectType = eEffectType.Bullet;
    /// <summary>Seconds that an attached or area effect lasts.</summary>
    public float finishTime;
    public float affectRange;
    /// <summary>A share of the target's health on top of the damage.</summary>
    public float fixedDamage;
    /// <summary>What it is attached to: one of the target's two containers.</summary>
    public SceneObject? parentTransform;
    /// <summary>Share of the damage for the other units within the range.</summary>
    public float affectRangeDamageFactor;
    /// <summary>A timed sprite ends with its attacker or target.</summary>
    public bool destroyWhenTargetDead;
    public float startDelayTime;
    public Effect? finishEffect;
    /// <summary>Fired together with this one.</summary>
    public BulletInfo? multiBulletInfo;
    /// <summary>Fired at the hit when there is no finish effect.</summary>
    public BulletInfo? finishBulletInfo;
    /// <summary>An effect that flies straight on and hits what it passes.</summary>
    public bool isPiercing;
    /// <summary>What is aimed at when it flies straight on.</summary>
    public Vector2 targetPos;
    /// <summary>Seen before the figures, not behind them.</summary>
    public bool addLayerOrder = true;
    public bool showTrail;
    public float bulletScale = 1f;
    public string hitSound = "";
    public float delayDamageTime;
    /// <summary>On a unit, a new buff or debuff of one kind takes the place of the old one.</summary>
    public eBuffType buffType;
    public eSkillEffectType skillEffectType;
    public float skillEffectValue;
    public eSkillEffectType skillEffectType2;
    public float skillEffectValue2;
    /// <summary>Spreads to the units round the place where it ends.</summary>
    public eSkillEffectType finishSkillEffectType;
    public float finishSkillEffectValue;
    public AfterDamageEffectInfo? afterDamageEffect;

    static readonly Action<BulletInfo, BulletInfo> copyAll = MakeCopyAll();

    public BulletInfo Copy() => (BulletInfo)MemberwiseClone();

    /// <summary>Becomes a copy. Projectiles are used again, and so are their records.</summary>
    public void CopyFrom(BulletInfo other) => copyAll(this, other);

    static Action<BulletInfo, BulletInfo> MakeCopyAll()
    {
        ParameterExpression to = Expression.Parameter(typeof(BulletInfo)), from = Expression.Parameter(typeof(BulletInfo));
        IEnumerable<Expression> copies = typeof(BulletInfo).GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Select(field => Expression.Assign(Expression.Field(to, field), Expression.Field(from, field)));
        return Expression.Lambda<Action<BulletInfo, BulletInfo>>(Expression.Block(copies), to, from).Compile();
    }
}
