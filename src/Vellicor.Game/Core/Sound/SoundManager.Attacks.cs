using System.Numerics;
using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

/// <summary>The sounds of units' ordinary attacks.</summary>
public sealed partial class SoundManager
{
    static readonly string[] mageAttacks =
        ["magic-missile-1", "magic-missile-1-miss", "magic-missile-2", "magic-missile-2-miss", "magic-missile-3", "magic-missile-3-miss"];

    /// <summary>
    /// The sounds of attacks at close range, and the units that make them. Each pair stands for all units from the first to the last one. Warriors,
    /// tanks and knights that aren't listed have no sound.
    /// </summary>
    static readonly (string Sound, (eUnitID First, eUnitID Last)[] Units)[] meleeAttacks =
    [
        ("sword-1",   [(Champion, Master), (Sergeant, Sergeant), (Dragonguard, Dragonguard), (Thunderer, Elflord), (eUnitID.Hero, Bandit), (Nfighter, Nwarrior), (Peasant, Knight)]),
        ("staff",     [(Celestial, Celestial)]),
        ("spear",     [(Cotinga, Cotinga), (Horseman, Hknight), (Warrior, Warrior), (Guard, Guard)]),
        ("fist",      [(Blackknight, Blackknight), (Armageddon, Sky), (Clasher, Clasher), (Enforcer, Enforcer), (Ghast, Ghost), (Nightgaunt, Wose), (Soullessdrake, Soullesswose)]),
        ("flame-big", [(Ancientdragon, Golddragon), (Glider, Glider)]),
        ("axe",       [(Berserker, Berserker), (Dwarvesfighter, Dwarvesfighter), (Pathfinder, Steelclad), (Highwayman, Highwayman)]),
        ("club",      [(Footpad, Footpad), (Thug, Thug), (Rogueknightdefend, Rogueknightdefend)]),
        ("mace",      [(Fugitive, Fugitive), (Outlaw, Outlaw), (Royalwarrior, Royalwarrior), (Siegetrooper, Siegetrooper)]),
        ("claws",     [(Mfighter, Mwarrior)]),
    ];

    static readonly Dictionary<eUnitID, string> soundOfMeleeUnit = new(
        from attack in meleeAttacks
        from units in attack.Units
        from unit in Enumerable.Range((int)units.First, units.Last - units.First + 1)
        select KeyValuePair.Create((eUnitID)unit, attack.Sound));

    /// <summary>Plays the sound of a unit's attack.</summary>
    /// <param name="position">The unit's position on the battlefield.</param>
    public void PlayAttackSound(eUnitID unitID, Vector2? position = null) => PlaySound(Util.GetUnitJob(unitID) switch
    {
        eUnitJob.Assassin => "throw-1",
        eUnitJob.Buffer => "poison",
        eUnitJob.Mage => mageAttacks[World.VisualRandom.Range(0, mageAttacks.Length)],
        eUnitJob.Healer => "magic-holy-miss-4",
        eUnitJob.DarkMage => "magic-missile-2-miss",
        eUnitJob.Range => "bow",
        _ => soundOfMeleeUnit.GetValueOrDefault(unitID, ""),
    }, position);
}
