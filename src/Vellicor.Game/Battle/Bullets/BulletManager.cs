using System.Numerics;

namespace Vellicor.Game;

/// <summary>Fires, updates and ends all bullets of a battle.</summary>
public sealed class BulletManager : SingletonComponent<BulletManager>
{
    static readonly Predicate<Bullet> isEnded = bullet => bullet.IsEnded;

    /// <summary>All bullets in the order in which they were fired. Bullets that have ended are removed from the list at the end of a step.</summary>
    readonly List<Bullet> bulletList = [];

    /// <summary>The areas of smoke, in which enemies often miss. They are also in <see cref="bulletList"/>.</summary>
    readonly List<Bullet> smokeAreas = [];

    readonly Stack<Bullet> unusedBullets = new();
    GameManager game = null!;

    /// <summary>Whether <see cref="BattleUpdate"/> has been called in this fixed step. If not, the bullets stand still.</summary>
    bool haveBulletsMovedThisStep;

    /// <summary>Seconds of battle time that have elapsed. They also elapse between two battles, so that the pictures of effects go on moving.</summary>
    public float ElapsedTime { get; private set; }

    public IReadOnlyList<Bullet> GetBulletList() => bulletList;

    protected override void OnCreate() => game = GameManager.Instance;

    /// <summary>Moves all bullets by one step of the battle. Called after the units have acted.</summary>
    public void BattleUpdate()
    {
        float battleSeconds = game.GetDeltaTime(applyGameSpeed: true);
        float realSeconds = World.DeltaTime;
        haveBulletsMovedThisStep = true;
        for (int i = 0; i < bulletList.Count; i++)
            bulletList[i].BattleUpdate(battleSeconds, realSeconds);
        RemoveEndedBullets();
    }

    /// <summary>Fires a bullet. The caller may change the description and use it again.</summary>
    public void CreateBullet(BulletInfo info)
    {
        FireBullet(info);
        if (info.alsoFires is not null)
            FireBullet(info.alsoFires);
    }

    /// <summary>Ends all bullets, also those that other bullets fire when they end.</summary>
    public void DestroyAll()
    {
        while (bulletList.Count > 0)
            EndPresentBullets();
    }

    /// <summary>Ends all bullets in the list. Afterwards the list may contain new ones, because some bullets fire another one when they end.</summary>
    void EndPresentBullets()
    {
        for (int i = bulletList.Count - 1; i >= 0; i--)
            bulletList[i].End();
        RemoveEndedBullets();
    }

    /// <summary>
    /// Called before the next wave of enemies. Ends all bullets except for those that the player's heroes have fired. Poison clouds always end.
    /// </summary>
    public void EndEffectsBeforeNextWave()
    {
        // When a bullet ends, it may fire another one, which is added at the end of the list. As the loop runs forwards, it also reaches the new bullets.
        for (int i = 0; i < bulletList.Count; i++)
        {
            BulletInfo info = bulletList[i].Info;
            bool isFromHero = info.attacker is not null && info.attacker.team != eUnitTeam.Enemy;
            bool isPoison = info.skillEffectType == eSkillEffectType.PoisonCloud;
            bool lastsIntoNextWave = isFromHero && !isPoison;
            if (!lastsIntoNextWave)
                bulletList[i].End();
        }
        RemoveEndedBullets();
    }

    /// <summary>
    /// Returns how strongly smoke affects a unit, such as the ratio of hits that miss the unit. It is 0 unless the unit stands in smoke that its own team has
    /// created.
    /// </summary>
    public float GetEffectAreaValue(Unit unit, eSkillEffectType effectType)
    {
        foreach (Bullet smoke in smokeAreas)
        {
            bool isOfOwnTeam = smoke.Info.attacker?.team == unit.team;
            if (smoke.IsEnded || !isOfOwnTeam || smoke.Info.skillEffectType != effectType)
                continue;
            bool isUnitInSmoke = Vector2.Distance(smoke.GetCurPos(), unit.GetCurPos()) <= smoke.Info.affectRange;
            if (isUnitInSmoke)
                return smoke.Info.skillEffectValue;
        }
        return 0f;
    }

    public void EndEffectsOn(Unit unit)
    {
        for (int i = bulletList.Count - 1; i >= 0; i--)
            if (bulletList[i].IsAttachedTo(unit))
                bulletList[i].End();
    }

    public void EndBullet(BulletInfo info) => bulletList.Find(bullet => bullet.Info == info)?.End();

    /// <summary>Ends the oldest bullet with this picture that a unit has fired.</summary>
    public void EndBullet(Unit attacker, eEffectType effectType) =>
        bulletList.Find(bullet => !bullet.IsEnded && bullet.Info.effectType == effectType && bullet.Info.attacker == attacker)?.End();

    protected override void OnFixedStep()
    {
        ElapsedTime += game.GetDeltaTime(applyGameSpeed: true);
        if (!haveBulletsMovedThisStep)
            StandStill();
        haveBulletsMovedThisStep = false;
    }

    /// <summary>
    /// Called in a fixed step in which the bullets haven't moved. Makes their previous positions equal to the present ones, so that they are drawn standing
    /// still.
    /// </summary>
    void StandStill()
    {
        foreach (Bullet bullet in bulletList)
            bullet.StorePreviousPosition();
    }

    void FireBullet(BulletInfo info)
    {
        bool isAttachedToUnit = info.parentObject is not null;
        for (int copyIndex = 0; copyIndex < info.bulletCount; copyIndex++)
        {
            // Each copy also replaces the one before, so that only the last one stays.
            if (info.replacesSameEffect && isAttachedToUnit)
                EndOlderEffectOfSameKind(info);
            if (!unusedBullets.TryPop(out Bullet? bullet))
                bullet = new Bullet(this);
            bullet.Info.CopyFrom(info);
            bullet.Info.startDelay = copyIndex * info.delayPerBullet;
            bullet.Init();
            bulletList.Add(bullet);
            bool makesEnemiesMiss = info.skillEffectType == eSkillEffectType.AllDamageHitRateReduce;
            if (makesEnemiesMiss)
                smokeAreas.Add(bullet);
            info.target?.AddBullet(bullet.Info);
        }
    }

    void EndOlderEffectOfSameKind(BulletInfo nextEffect)
    {
        for (int i = bulletList.Count - 1; i >= 0; i--)
        {
            BulletInfo olderEffect = bulletList[i].Info;
            bool isOnSameUnit = olderEffect.parentObject == nextEffect.parentObject;
            if (isOnSameUnit && olderEffect.effectType == nextEffect.effectType)
                bulletList[i].End();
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
