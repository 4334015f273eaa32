using static Vellicor.Game.eUnitRank;

namespace Vellicor.Game;

public abstract partial class Unit
{
    public sealed class Archer : Unit
    {
        /// <summary>A piercing arrow hits the enemies that are nearer than this to its path, in field units.</summary>
        const float PiercingRange = 0.5f;

        /// <summary>
        /// The value of <see cref="BulletInfo.affectRangeDamageFactor"/> for the arrow of a boss. It has no effect, because a piercing arrow deals its full
        /// damage to all enemies that it hits.
        /// </summary>
        const float RangeDamageFactorOfBoss = 0.5f;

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
                LetArrowPierce(rangeDamageFactor: isBoss ? RangeDamageFactorOfBoss : 1f);
            else
                LetArrowHitOnlyTarget();

            BulletManager.Instance.CreateBullet(arrow);
            SoundManager.Instance.PlayAttackSound(unitID, curPos);
        }

        /// <summary>Lets the arrow fly through its target and hit all enemies on its way.</summary>
        void LetArrowPierce(float rangeDamageFactor)
        {
            arrow.isPiercing = true;
            arrow.bulletType = eBulletType.FlyToDirection;
            arrow.aimedPos = target!.GetHitPos();
            arrow.affectRange = PiercingRange;
            arrow.affectRangeDamageFactor = rangeDamageFactor;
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
