namespace Vellicor.Game;

public sealed partial class SoundManager
{
    /// <summary>All effects, with the share of the player's volume at which they sound.</summary>
    static readonly (float VolumeFactor, string[] Names)[] soundList =
    [
        (1f, ["Button Click", "battle_lose", "battle_win"]),
        (0.5f,
        [
            "gold", "dragonfire", "sword-ring", "frozen", "ShieldHit", "Lazer3", "laser1", "laser", "lightning_impact", "electric-zap",
            "electric shock", "axe", "bite-small", "bite", "bow-miss", "bow-puny-fire-miss", "bow-puny-fire", "bow-puny-miss", "bow-puny", "bow",
            "cave-in", "claws", "club", "crossbow-fire-miss", "crossbow-fire", "crossbow-miss", "crossbow", "dagger-swish", "dart",
            "dragonstick-miss", "dragonstick", "entangle", "explosion", "fanfare-short", "fire", "fist", "flail-miss", "flail", "flame-big-miss",
            "flame-big", "fuse", "groan", "gunshot", "hatchet-miss", "hatchet", "heal", "hiss-big", "hiss-die", "hiss-hit", "hiss", "knife",
            "lightning-miss", "lightning", "mace", "magic-dark-big-miss", "magic-dark-big", "magic-dark-miss", "magic-dark", "magic-faeriefire-miss",
            "magic-faeriefire", "magic-holy-1", "magic-holy-2", "magic-holy-3", "magic-holy-4", "magic-holy-miss-1", "magic-holy-miss-2",
            "magic-holy-miss-3", "magic-holy-miss-4", "magic-missile-1-miss", "magic-missile-1", "magic-missile-2-miss", "magic-missile-2",
            "magic-missile-3-miss", "magic-missile-3", "magic-thorns-1", "magic-thorns-2", "magic-thorns-miss-1", "magic-thorns-miss-2",
            "magicmissile", "melee-fire", "miss-1", "miss-2", "miss-3", "net", "petrified", "pincers", "poison", "potion", "rumble", "sling-big-miss",
            "sling-big", "sling-miss", "sling", "slowed", "spear-skill", "spear", "staff", "sword-1", "tail", "throw-1", "throw-2", "throw-3",
            "throw-4", "throwing-knife-miss", "throwing-knife", "thunderstick-miss", "thunderstick", "torch-miss", "torch", "ugg", "wail-long",
            "wail-sml", "wail", "water-blast",
        ]),
    ];
}
