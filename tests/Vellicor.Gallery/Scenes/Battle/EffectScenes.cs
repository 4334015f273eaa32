using System.Numerics;

namespace Vellicor.Gallery;

/// <summary>The effects of skills on the battlefield, and the buttons that cast skills.</summary>
static class EffectScenes
{
    static readonly eEffectType[] effectsOnUnits =
    [
        eEffectType.StunEffect, eEffectType.SleepyEffect, eEffectType.Blind, eEffectType.FearEffect, eEffectType.StarEffect, eEffectType.HitReduce,
        eEffectType.HolyDefense, eEffectType.GodShield, eEffectType.RedSparkleShield,
        eEffectType.SpikyAuraCharacter, eEffectType.RageOfBlood, eEffectType.DotHeal,
    ];

    static readonly eEffectType[] effectsOnGround =
    [
        eEffectType.PoisonCloud, eEffectType.Smoke, eEffectType.HellGate, eEffectType.BloodArea, eEffectType.Blessing, eEffectType.MagicRing,
        eEffectType.BlackHole, eEffectType.FireRain, eEffectType.GroundRockHit,
        eEffectType.GroundImpact, eEffectType.MeteoExplosion, eEffectType.LightningBolt,
    ];

    /// <summary>Those of the effects on the ground that are drawn behind the figures.</summary>
    static readonly eEffectType[] effectsBehindFigures =
        [eEffectType.PoisonCloud, eEffectType.BlackHole, eEffectType.FireRain, eEffectType.GroundRockHit, eEffectType.GroundImpact];

    static readonly eEffectType[] projectiles =
    [
        eEffectType.FireballFlash, eEffectType.IceBallA, eEffectType.RainbowBall,
        eEffectType.BigFireBall, eEffectType.SkullMissile, eEffectType.DarknessArrow,
        eEffectType.MagicArrow, eEffectType.FireHorseMassive, eEffectType.WaterHorseMassive,
        eEffectType.Meteo, eEffectType.PoisonMissile, eEffectType.LightBallA,
    ];

    [Scene("effects on units")]
    static void EffectsOnUnits(SceneObject canvas) => ShowEffects(effectsOnUnits, AttachToUnit);

    [Scene("effects on the ground")]
    static void EffectsOnGround(SceneObject canvas) => ShowEffects(effectsOnGround, PutOnGround);

    [Scene("effects in flight")]
    static void Projectiles(SceneObject canvas) => ShowEffects(projectiles, LetFlyForward);

    /// <summary>Lets two teams stand still, and gives each unit an effect of its own.</summary>
    /// <param name="place">Decides where the effect of a unit is drawn, and how it moves.</param>
    static void ShowEffects(eEffectType[] effects, Action<BulletInfo, Unit> place)
    {
        const float effectSeconds = 20f;
        Fight.StartOnLadder(stage: 60, heroLevel: 100, seconds: 0.7f, heroCount: 6);
        IReadOnlyList<Unit> units = UnitManager.Instance.GetUnitList();
        foreach (Unit unit in units)
            unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });

        foreach (var (effectType, unit) in effects.Zip(units))
        {
            BulletInfo effect = EffectManager.GetEffect(effectType).GetBulletInfo();
            effect.target = unit;
            effect.hitsNobody = true;
            effect.duration = effectSeconds;
            place(effect, unit);
            BulletManager.Instance.CreateBullet(effect);
        }
    }

    static void AttachToUnit(BulletInfo effect, Unit unit) => effect.parentObject = unit.GetEffectContainer(effect.containerType);

    static void PutOnGround(BulletInfo effect, Unit unit)
    {
        effect.startPos = unit.GetCurPos();
        effect.isInFrontOfFigures = !effectsBehindFigures.Contains(effect.effectType);
    }

    /// <summary>Lets a projectile fly slowly from a unit towards the other team, and far beyond it.</summary>
    static void LetFlyForward(BulletInfo projectile, Unit unit)
    {
        float forward = unit.IsAlly() ? 1f : -1f;
        projectile.startPos = unit.GetCurPos() - new Vector2(0.2f * forward, 0f);
        projectile.goalPos = projectile.startPos + new Vector2(20f * forward, 0f);
        projectile.aimedPos = projectile.goalPos;
        projectile.velocity = 0.5f;
        projectile.isPiercing = true;
        projectile.attacker = unit;
        projectile.target = null;
    }

    /// <summary>A row with all skills of a hero. Each cooldown has progressed further than the one before it, and the last skill waits for the player.</summary>
    [Scene("battle skill buttons")]
    static void SkillButtons(SceneObject canvas)
    {
        const float buttonDistance = 72f;
        const float progressPerButton = 0.2f;
        Fight.StartOnLadder(stage: 60, heroLevel: 100, seconds: 2f);
        Unit hero = UnitManager.Instance.GetAllyList()[0];
        List<SkillData> skills = hero.hero!.GetAllSkills();
        for (int i = 0; i < skills.Count; i++)
        {
            SkillData skill = skills[i];
            skill.SetCaster(hero);
            skill.elapsedCoolTime = skill.GetCoolTime() * i * progressPerButton;
            bool isLast = i == skills.Count - 1;
            if (isLast)
            {
                skill.SetAuto(false);
                skill.BecomeReady();
            }

            PoolingObjectInfo button = PoolingManager.Instance.TakeFromPool(eGamePrefabType.UI, nameof(SkillButton));
            button.SetParent(CanvasLayer.Get(eCanvasLayer.Main));
            button.Object.LocalPosition = new Vector3(Canvas.Width - buttonDistance * (skills.Count - i), 386f, 0f);
            button.Object.GetRequiredComponent<SkillButton>().ShowSkill(skill, hero.hero, isLearned: true);
        }
    }
}
