using System.Numerics;

namespace Vellicor.Game;

/// <summary>Fires, updates and ends all projectiles and effects of a battle.</summary>
public sealed class BulletManager : SingletonComponent<BulletManager>
{
    static readonly Predicate<Bullet> isEnded = bullet => bullet.IsEnded;

    /// <summary>All projectiles and effects in the order in which they were fired. Those that have ended leave the list at the end of a step.</summary>
    readonly List<Bullet> bulletList = [];

    /// <summary>The areas of smoke, in which enemies often miss. They are in bulletList as well.</summary>
    readonly List<Bullet> smokeAreas = [];

    readonly Stack<Bullet> unusedBullets = new();
    GameManager game = null!;

    /// <summary>Whether the battle has been updated in this fixed step.</summary>
    bool hasUpdatedBattle;

    /// <summary>Battle seconds that have elapsed. They also elapse between two battles, so that the pictures of effects go on moving.</summary>
    public float ElapsedTime { get; private set; }

    public IReadOnlyList<Bullet> GetBulletList() => bulletList;

    protected override void OnCreate() => game = GameManager.Instance;

    /// <summary>Moves all projectiles and effects by one step of the battle. Called after the units have acted.</summary>
    public void BattleUpdate()
    {
        float battleSeconds = game.GetDeltaTime(applyGameSpeed: true);
        float realSeconds = World.DeltaTime;
        hasUpdatedBattle = true;
        for (int i = 0; i < bulletList.Count; i++)
            bulletList[i].BattleUpdate(battleSeconds, realSeconds);
        RemoveEndedBullets();
    }

    /// <summary>Fires a projectile or an effect. The caller may change the description and use it again.</summary>
    public void CreateBullet(BulletInfo info)
    {
        FireBullet(info);
        if (info.alsoFires is not null)
            FireBullet(info.alsoFires);
    }

    /// <summary>Ends all projectiles and effects.</summary>
    public void DestroyAll()
    {
        while (bulletList.Count > 0)
            EndBulletsWhichMayFireOthers();
    }

    /// <summary>Ends all present projectiles and effects. Some effects fire another one when they end, which is then in the list.</summary>
    void EndBulletsWhichMayFireOthers()
    {
        for (int i = bulletList.Count - 1; i >= 0; i--)
            bulletList[i].DoDestroy();
        RemoveEndedBullets();
    }

    /// <summary>Prepares the field for the next wave. Only the projectiles and effects of the player's heroes stay, except for poison.</summary>
    public void EndEffectsBeforeNextWave()
    {
        // Some effects add another one to the end of the list when they end. The loop runs forwards, so that it reaches these too.
        for (int i = 0; i < bulletList.Count; i++)
        {
            BulletInfo info = bulletList[i].Info;
            bool isFromHero = info.attacker is not null && info.attacker.team != eUnitTeam.Enemy;
            bool isPoison = info.skillEffectType == eSkillEffectType.PoisonCloud;
            bool stays = isFromHero && !isPoison;
            if (!stays)
                bulletList[i].DoDestroy();
        }
        RemoveEndedBullets();
    }

    /// <summary>
    /// The value of the effect that a smoke area has on a unit, such as the rate at which hits on the unit miss. Only areas that the unit's own team has made
    /// count. 0 if the unit isn't in such an area.
    /// </summary>
    public float GetEffectAreaValue(Unit unit, eSkillEffectType effectType)
    {
        foreach (Bullet area in smokeAreas)
        {
            if (area.IsEnded || area.Info.skillEffectType != effectType || area.Info.attacker?.team != unit.team)
                continue;
            if (Vector2.Distance(area.GetCurPos(), unit.GetCurPos()) <= area.Info.affectRange)
                return area.Info.skillEffectValue;
        }
        return 0f;
    }

    /// <summary>Ends all effects that are attached to a unit.</summary>
    public void RemoveBullet(Unit owner)
    {
        for (int i = bulletList.Count - 1; i >= 0; i--)
            if (bulletList[i].IsAttachedTo(owner))
                bulletList[i].DoDestroy();
    }

    /// <summary>Ends the projectile or effect with this description.</summary>
    public void RemoveBullet(BulletInfo info) => bulletList.Find(bullet => bullet.Info == info)?.DoDestroy();

    /// <summary>Ends the oldest projectile or effect of a type that a unit has fired.</summary>
    public void RemoveBullet(Unit owner, eEffectType effectType) =>
        bulletList.Find(bullet => !bullet.IsEnded && bullet.Info.effectType == effectType && bullet.Info.attacker == owner)?.DoDestroy();

    protected override void OnFixedStep()
    {
        ElapsedTime += game.GetDeltaTime(applyGameSpeed: true);
        if (!hasUpdatedBattle)
            StandStill();
        hasUpdatedBattle = false;
    }

    /// <summary>Makes the previous position of each projectile equal to the present one, because nothing has moved in this step.</summary>
    void StandStill()
    {
        foreach (Bullet bullet in bulletList)
            bullet.RememberPosition();
    }

    void FireBullet(BulletInfo info)
    {
        bool replacesOlderBuff = info.buffType != eBuffType.None && info.parentTransform is not null;
        for (int copyIndex = 0; copyIndex < info.bulletCount; copyIndex++)
        {
            if (replacesOlderBuff)
                EndEqualBuffOnSameUnit(info);
            if (!unusedBullets.TryPop(out Bullet? bullet))
                bullet = new Bullet(this);
            bullet.Info.CopyFrom(info);
            bullet.Info.startDelayTime = copyIndex * info.delayPerBullet;
            bullet.Init();
            bulletList.Add(bullet);
            bool isSmoke = info.skillEffectType == eSkillEffectType.AllDamageHitRateReduce;
            if (isSmoke)
                smokeAreas.Add(bullet);
            info.target?.AddBullet(bullet.Info);
        }
    }

    /// <summary>Ends a buff or debuff of the same kind on the same unit.</summary>
    void EndEqualBuffOnSameUnit(BulletInfo newBuff)
    {
        for (int i = bulletList.Count - 1; i >= 0; i--)
        {
            BulletInfo info = bulletList[i].Info;
            if (info.parentTransform == newBuff.parentTransform && info.effectType == newBuff.effectType)
                bulletList[i].DoDestroy();
        }
    }

    void RemoveEndedBullets()
    {
        for (int i = 0; i < bulletList.Count; i++)
            if (bulletList[i].IsEnded)
                unusedBullets.Push(bulletList[i]);
        bulletList.RemoveAll(isEnded);
        smokeAreas.RemoveAll(isEnded);
    }
}
