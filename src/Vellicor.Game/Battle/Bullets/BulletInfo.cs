using System.Numerics;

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
    public float timeToGoal = 2f;
    public float curveHeight = 2f;
    /// <summary>Only to be seen: it hits nobody.</summary>
    public bool justEffect;
    /// <summary>Its hit and what follows from it wait until it ends.</summary>
    public bool destroyAfterEffect;
    /// <summary>Bullets are sprites that fly; all others are effects.</summary>
    public eGamePrefabType gpt = eGamePrefabType.Bullet;
    public string ani = "";
    public Unit? attacker;
    public long damage;
    /// <summary>1 means that armour counts whole.</summary>
    public float ignoreArmorRate = 1f;
    public eDamageType damageType;
    /// <summary>The unit aimed at; it carries this record until the projectile or effect ends.</summary>
    public Unit? target;
    public Vector2 initPos;
    public float tickTimeToDamage;
    public Vector3 initRotate;
    public Vector2 goalPos;
    public Vector3 goalDirection;
    public bool isFissureEffect;
    public string finishAni = "";
    /// <summary>Field units a second.</summary>
    public float velocity = 1f;
    public bool canRotate;
    /// <summary>The direction in which its picture is drawn, in degrees.</summary>
    public float initAngle = 90f;
    public float maxFlyDistance = 20f;
    public Vector2 flyDirection;
    public eEffectType effectType = eEffectType.Bullet;
    /// <summary>Seconds that an attached or area effect lasts.</summary>
    public float finishTime;
    public float affectRange;
    /// <summary>A share of the target's health on top of the damage.</summary>
    public float fixedDamage;
    /// <summary>What it is attached to: one of a unit's two containers.</summary>
    public SceneObject? parentTransform;
    /// <summary>Share of the damage for the other units within the range.</summary>
    public float affectRangeDamageFactor;
    public bool realTimeRotate;
    public bool destroyWhenTargetDead;
    public float startDelayTime;
    public float initAngleY;
    public Vector3 initScale;
    public Effect? finishEffect;
    /// <summary>Fired together with this one.</summary>
    public BulletInfo? multiBulletInfo;
    /// <summary>Fired at the hit when there is no finish effect.</summary>
    public BulletInfo? finishBulletInfo;
    public bool isPiercing;
    public Vector2 targetPos;
    public bool rotationOnFire;
    public bool isSciFiEffect;
    public bool addLayerOrder = true;
    public int orgSortOrder;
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

    public BulletInfo Copy() => (BulletInfo)MemberwiseClone();
}
