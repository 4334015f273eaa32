using static Vellicor.Game.eUnitRank;

namespace Vellicor.Game;

public abstract partial class Unit
{
    /// <summary>A unit that shoots arrows.</summary>
    public sealed class Archer : Unit
    {
        /// <summary>The distance in field units at which a piercing arrow hits the enemies that it passes.</summary>
        const float PiercingRange = 0.5f;

        /// <summary>The ratio of a boss's normal damage that its arrow does to each enemy on its way.</summary>
        const float BossPiercingDamageRatio = 0.5f;

        /// <summary>The description of the next arrow. Each shot fills in its own values.</summary>
        readonly BulletInfo arrow = new() { velocity = 13f, flightPicture = "ArrowN", showTrail = true, damageType = eDamageType.PhysicsDamage };

        protected override void StrikeOrShoot()
        {
            if (!TryFindTarget())
                return;
            bool isBoss = rank is WorldMapDungeonBoss or DungeonBoss;
            bool isPiercing = isBoss || RollsPiercingHit();

            arrow.startPos = GetFirePos();
            arrow.attacker = this;
            arrow.target = target;
            arrow.damage = GetAttack();
            arrow.bulletScale = scale;
            if (isPiercing)
                LetArrowPierce(damageRatio: isBoss ? BossPiercingDamageRatio : 1f);
            else
                LetArrowHitOnlyTarget();

            BulletManager.Instance.CreateBullet(arrow);
            SoundManager.Instance.PlayAttackSound(unitID, curPos);
        }

        /// <summary>Lets the arrow fly through its target and hit all enemies on its way.</summary>
        /// <param name="damageRatio">The ratio of the damage that these enemies take.</param>
        void LetArrowPierce(float damageRatio)
        {
            arrow.isPiercing = true;
            arrow.bulletType = eBulletType.FlyToDirection;
            arrow.aimedPos = target!.GetHitPos();
            arrow.affectRange = PiercingRange;
            arrow.affectRangeDamageFactor = damageRatio;
        }

        void LetArrowHitOnlyTarget()
        {
            arrow.isPiercing = false;
            arrow.bulletType = eBulletType.FlyToGoal;
            arrow.aimedPos = default;
            arrow.affectRange = 0f;
            arrow.affectRangeDamageFactor = 0f;
        }
    }
}
