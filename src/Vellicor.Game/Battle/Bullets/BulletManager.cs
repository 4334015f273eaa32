using System.Numerics;

namespace Vellicor.Game;

/// <summary>Fires, steps and ends all projectiles and effects of the battle.</summary>
public sealed class BulletManager : SingletonMono_Destroyable<BulletManager>
{
    /// <summary>In the order in which they were fired. Ended ones leave the lists at the end of a step, then they are used again.</summary>
    readonly List<Bullet> bulletList = [], areaBulletList = [];

    readonly Stack<Bullet> spare = new();
    GameManager game = null!;
    bool hasStepped;

    /// <summary>Battle seconds that have passed, those between two battles included: effects go on then.</summary>
    public float ElapsedTime { get; private set; }

    public IReadOnlyList<Bullet> GetBulletList() => bulletList;

    protected override void OnCreate() => game = GameManager.Instance;

    /// <summary>On each step of a battle, after the units.</summary>
    public void BattleUpdate()
    {
        float delta = game.GetDeltaTime(applyGameSpeed: true), seconds = World.DeltaTime;
        hasStepped = true;
        for (int i = 0; i < bulletList.Count; i++)
            bulletList[i].BattleUpdate(delta, seconds);
        Sweep();
    }

    /// <summary>Fires copies; the caller may use the record again.</summary>
    public void CreateBullet(BulletInfo bi)
    {
        FireBullet(bi);
        if (bi.multiBulletInfo is { } second)
            FireBullet(second);
    }

    /// <summary>Ends all, and what some leave behind at their end.</summary>
    public void DestroyAll()
    {
        while (bulletList.Count > 0)
        {
            for (int i = bulletList.Count - 1; i >= 0; i--)
                bulletList[i].DoDestroy();
            Sweep();
        }
    }

    /// <summary>Clears the ground for the next wave: only what the player's heroes made stays, and none of their poison.</summary>
    public void DestroyGroundEffect()
    {
        // Forwards, since what some leave behind at their end is added to the list: it goes as well.
        for (int i = 0; i < bulletList.Count; i++)
            if (bulletList[i].bi is { attacker: null or { unitTeam: eUnitTeam.Enemy } } or { skillEffectType: eSkillEffectType.PoisonCloud })
                bulletList[i].DoDestroy();
        Sweep();
    }

    /// <summary>The value of an area of the unit's own team that covers it, or 0.</summary>
    public float GetEffectAreaValue(Unit unit, eSkillEffectType effectType)
    {
        foreach (Bullet area in areaBulletList)
            if (!area.IsEnded && area.bi.skillEffectType == effectType && area.bi.attacker?.unitTeam == unit.unitTeam
                && Vector2.Distance(area.GetCurPos(), unit.GetCurPos()) <= area.bi.affectRange)
                return area.bi.skillEffectValue;
        return 0f;
    }

    /// <summary>Ends all that is attached to the unit.</summary>
    public void RemoveBullet(Unit owner)
    {
        for (int i = bulletList.Count - 1; i >= 0; i--)
            if (bulletList[i].IsAttachedTo(owner))
                bulletList[i].DoDestroy();
    }

    /// <summary>Ends the one with this record.</summary>
    public void RemoveBullet(BulletInfo bi) => bulletList.Find(bullet => bullet.bi == bi)?.DoDestroy();

    /// <summary>Ends the first one of a kind that a unit fired.</summary>
    public void RemoveBullet(Unit owner, eEffectType effectType) =>
        bulletList.Find(bullet => !bullet.IsEnded && bullet.bi.effectType == effectType && bullet.bi.attacker == owner)?.DoDestroy();

    protected override void OnFixedStep()
    {
        ElapsedTime += game.GetDeltaTime(applyGameSpeed: true);
        if (!hasStepped)
            foreach (Bullet bullet in bulletList)
                bullet.RememberPosition();
        hasStepped = false;
    }

    void FireBullet(BulletInfo bi)
    {
        for (int i = 0; i < bi.bulletCount; i++)
        {
            if (bi is { buffType: not eBuffType.None, parentTransform: not null })
                Replace(bi);
            Bullet bullet = spare.TryPop(out Bullet? used) ? used : new Bullet(this);
            bullet.bi.CopyFrom(bi);
            bullet.bi.startDelayTime = i * bi.delayPerBullet;
            bullet.Init();
            bulletList.Add(bullet);
            if (bi.skillEffectType == eSkillEffectType.AllDamageHitRateReduce)
                areaBulletList.Add(bullet);
            bi.target?.AddBullet(bullet.bi);
        }
    }

    void Replace(BulletInfo newer)
    {
        for (int i = bulletList.Count - 1; i >= 0; i--)
            if (bulletList[i].bi.parentTransform == newer.parentTransform && bulletList[i].bi.effectType == newer.effectType)
                bulletList[i].DoDestroy();
    }

    void Sweep()
    {
        for (int i = 0; i < bulletList.Count; i++)
            if (bulletList[i].IsEnded)
                spare.Push(bulletList[i]);
        bulletList.RemoveAll(ended);
        areaBulletList.RemoveAll(ended);
    }

    static readonly Predicate<Bullet> ended = bullet => bullet.IsEnded;
}
