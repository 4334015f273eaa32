/*
 * Carries out one strike of a unit in close combat. StrikeOrShoot hits the current target with
 * physical damage, then adds at most one area attack: a dragon's breath, a circle around the unit,
 * or a rolled splash. Breath and circle both go through HitEnemiesAround, which leaves out the
 * target because it has already taken its hit.
 */
using System.Numerics;
using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

public abstract partial class Unit
{
    /// <summary>A unit in close combat. Some kinds also hit the enemies around them.</summary>
    public sealed class Melee : Unit
    {
        protected override void StrikeOrShoot()
        {
            ForgetDeadTarget();
            Unit? attackedUnit = target;
            if (attackedUnit is null)
                return;
            long attack = GetAttack();
            attackedUnit.ReceiveHitOrHeal(this, eDamageType.PhysicsDamage, attack);

            bool isDragon = unitID is Ancientdragon or Youngdragon or Golddragon;
            bool alwaysHitsEnemiesAround = unitID is Flameheart or Kensai || rank == eUnitRank.WorldMapDungeonBoss;
            // The order of the cases matters: a dragon of rank WorldMapDungeonBoss only breathes
            // fire, and a splash is rolled only for units without a fixed area attack.
            if (isDragon)
                BreatheFire(attackedUnit, attack);
            else if (alwaysHitsEnemiesAround)
                HitEnemiesAround(curPos, SplashRange, excludedUnit: attackedUnit, eDamageType.PhysicsDamage, attack);
            else if (RollsSplashHit())
                SplashOtherEnemies(attackedUnit, attack);
            SoundManager.Instance.PlayAttackSound(unitID, curPos);
        }

        /// <summary>Lets a dragon hit the enemies in front of it.</summary>
        void BreatheFire(Unit attackedUnit, long damage)
        {
            const float breathRange = 1.2f;
            const float mouthOffsetY = -0.5f;

            float directionX = isFlipped ? -1f : 1f;
            // A flipped dragon at (3, 2) breathes around (2, 1.5).
            Vector2 breathCentre = curPos + new Vector2(directionX, mouthOffsetY);
            // Rolled once per breath, so the enemies in it share one damage type.
            bool isMagic = World.Random.Range(0, 2) == 0;
            eDamageType damageType = isMagic ? eDamageType.MagicDamage : eDamageType.PhysicsDamage;
            HitEnemiesAround(breathCentre, breathRange, excludedUnit: attackedUnit, damageType, damage);
        }

        void HitEnemiesAround(Vector2 centre, float range, Unit excludedUnit, eDamageType damageType, long damage)
        {
            foreach (Unit enemy in unitManager.GetEnemiesInRange(this, excludedUnit, centre, range))
                enemy.ReceiveHitOrHeal(this, damageType, damage);
        }
    }
}
