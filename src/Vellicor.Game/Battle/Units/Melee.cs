using System.Numerics;
using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

public abstract partial class Unit
{
    /// <summary>Strikes its target; some strike all round.</summary>
    public sealed class Melee : Unit
    {
        protected override void ProcessAttack()
        {
            if (IsTargetIsNull(searchTargetIsNull: false))
                return;
            Unit struck = target!;
            long attack = GetAttack();
            Hit(struck, eDamageType.PhysicsDamage, attack);
            if (unitID is Ancientdragon or Youngdragon or Golddragon)
                Breathe(struck, attack);
            else if (unitID is Flameheart or Kensai || unitLevelType == eUnitLevelType.WorldMapDungeonBoss)
                HitAround(struck, curPos, SplashRange, eDamageType.PhysicsDamage, attack);
            else if (CanFireSplash())
                HitAround(struck, curPos, SplashRange, eDamageType.PhysicsDamage, Util.ToLong(attack * GetWeaponAbilityValue()));
            SoundManager.Instance.PlayAttackSound(unitID, curPos);
        }

        /// <summary>A dragon breathes at those before it.</summary>
        void Breathe(Unit struck, long attack)
        {
            Vector2 mouth = curPos + new Vector2(isFlipped ? -1f : 1f, -0.5f);
            eDamageType type = World.Random.Range(0, 2) == 0 ? eDamageType.MagicDamage : eDamageType.PhysicsDamage;
            HitAround(struck, mouth, 1.2f, type, attack);
        }

        void HitAround(Unit struck, Vector2 middle, float range, eDamageType type, long damage)
        {
            foreach (Unit near in unitManager.GetInRangeEnemyTeamUnit(this, struck, middle, range))
                Hit(near, type, damage);
        }

        void Hit(Unit unit, eDamageType type, long damage) => unit.SetDamage(this, type, damage);
    }
}
