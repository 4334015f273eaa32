using System.Numerics;

namespace Vellicor.Gallery;

/// <summary>The effects of the battle, and the buttons that cast them.</summary>
static class EffectScenes
{
    static readonly eEffectType[]
        onUnits =
        [
            eEffectType.StunEffect, eEffectType.SleepyEffect, eEffectType.Blind, eEffectType.FearEffect, eEffectType.StarEffect, eEffectType.HitReduce,
            eEffectType.HolyDefense, eEffectType.GodShield, eEffectType.RedSparkleShield,
            eEffectType.SpikyAuraCharacter, eEffectType.RageOfBlood, eEffectType.DotHeal,
        ],
        onGround =
        [
            eEffectType.PoisonCloud, eEffectType.Smoke, eEffectType.HellGate, eEffectType.BloodArea, eEffectType.Blessing, eEffectType.MagicRing,
            eEffectType.BlackHole, eEffectType.FireRain, eEffectType.GroundRockHit,
            eEffectType.GroundImpact, eEffectType.MeteoExplosion, eEffectType.LightningBolt,
        ],
        inFlight =
        [
            eEffectType.FireballFlash, eEffectType.IceBallA, eEffectType.RainbowBall,
            eEffectType.BigFireBall, eEffectType.SkullMissile, eEffectType.DarknessArrow,
            eEffectType.MagicArrow, eEffectType.FireHorseMassive, eEffectType.WaterHorseMassive,
            eEffectType.Meteo, eEffectType.PoisonMissile, eEffectType.LightBallA,
        ];

    [Scene("effects on units")]
    static void OnUnits(SceneObject canvas) => Show(onUnits, (bi, unit) => bi.parentTransform = unit.GetEffectContainer(bi.containerType));

    [Scene("effects on the ground")]
    static void OnGround(SceneObject canvas) => Show(onGround, (bi, unit) =>
        (bi.initPos, bi.addLayerOrder) = (unit.GetCurPos(), bi.effectType is >= eEffectType.MeteoExplosion or eEffectType.LightningBolt));

    [Scene("effects in flight")]
    static void InFlight(SceneObject canvas) => Show(inFlight, (bi, unit) =>
    {
        bi.initPos = unit.GetCurPos() - new Vector2(unit.IsAlly() ? 0.2f : -0.2f, 0f);
        bi.targetPos = bi.goalPos = bi.initPos + new Vector2(unit.IsAlly() ? 20f : -20f, 0f);
        (bi.target, bi.velocity, bi.isPiercing, bi.attacker) = (null, 0.5f, true, unit);
    });

    /// <summary>Two teams stand still, and every unit has an effect of its own.</summary>
    static void Show(eEffectType[] effects, Action<BulletInfo, Unit> place)
    {
        Fight.OnLadder(stage: 60, level: 100, seconds: 0.7f, heroes: 6);
        int next = 0;
        foreach (Unit unit in UnitManager.Instance.GetUnitList())
        {
            unit.AddBullet(new BulletInfo { skillEffectType = eSkillEffectType.Stun });
            if (next == effects.Length)
                continue;
            BulletInfo bi = EffectManager.GetEffect(effects[next++]).GetBulletInfo();
            (bi.target, bi.justEffect, bi.Duration) = (unit, true, 20f);
            place(bi, unit);
            BulletManager.Instance.CreateBullet(bi);
        }
    }

    [Scene("battle skill buttons")]
    static void Buttons(SceneObject canvas)
    {
        Fight.OnLadder(stage: 60, level: 100, seconds: 2f);
        Unit hero = UnitManager.Instance.GetAllyList()[0];
        SkillData[] skills = [.. hero.characterInfo!.GetAllSkillList()];
        for (int i = 0; i < skills.Length; i++)
        {
            PoolingObjectInfo poi = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.UI, nameof(HeroSkillItem));
            poi.SetParent(CanvasLayer.Get(eCanvasLayer.Main));
            poi.go.LocalPosition = new Vector3(720f - 72f * (skills.Length - i), 386f, 0f);
            skills[i].SetCaster(hero);
            skills[i].sumTime = skills[i].GetCoolTime() * i * 0.2f;
            if (i == 4)
            {
                skills[i].SetAuto(false);
                skills[i].SetReadySkill();
            }
            poi.go.GetRequiredComponent<HeroSkillItem>().Init(skills[i], hero.characterInfo, isHaveSkill: true);
        }
    }
}
