using static Vellicor.Game.eBattleTrait;
using static Vellicor.Game.eGameType;

namespace Vellicor.Game;

/// <summary>Special rules. Each kind of battle has some of them.</summary>
[Flags]
public enum eBattleTrait
{
    None = 0,

    /// <summary>The battle follows the rules of the stage ladder: artifacts strengthen attacks, and monsters get stronger with the region.</summary>
    FollowsLadderRules = 1,

    /// <summary>The game is saved regularly during the battle.</summary>
    Saves = 2,

    /// <summary>The asset bar and the other controls of the usual main screen stay visible. Only raids hide them.</summary>
    UsualScreen = 4,

    /// <summary>The enemies are heroes of other players. All units have more stamina.</summary>
    AgainstPlayers = 8,

    /// <summary>All damage increases after forty seconds.</summary>
    Escalates = 16,

    /// <summary>Heroes of other members of the guild fight beside the player's own heroes. The damage meter counts all of them.</summary>
    WithGuildMembers = 32,

    /// <summary>The battle is about a resource island. The player has a team of its own for such battles, which gets the guild's bonus for islands.</summary>
    Island = 64,

    /// <summary>The enemies are dummies that neither attack nor die.</summary>
    Dummies = 128,

    /// <summary>The damage meter shows only the page for this kind of battle.</summary>
    HasSingleDamagePage = 256,

    /// <summary>The player can pause the battle and switch boosters on and off.</summary>
    Boosters = 512,
}

/// <summary>The kinds of battles in which the guild's research has an effect.</summary>
public enum eResearchUse
{
    None,
    Stage,
    Dungeon,
}

/// <summary>The pages of the damage meter.</summary>
public enum eMeter
{
    None = -1,
    Stage = 0,
    PvP = 1,
    Dungeon = 2,
    Guild = 3,
}

/// <summary>The properties of a kind of battle. <see cref="GameManager.Kind"/> returns the properties of the present battle.</summary>
/// <param name="MaxHeroes">The highest number of heroes on the player's side.</param>
/// <param name="Research">The research of the guild's members that has an effect.</param>
/// <param name="EscalationStart">Seconds of battle time after which the enemies' damage begins to grow, or 0 for never.</param>
/// <param name="EscalationFactor">How fast the enemies' damage grows.</param>
/// <param name="Meter">The page of the damage meter on which the damage is counted.</param>
public sealed record BattleKind(eGameType GameType, int MaxHeroes, eResearchUse Research, float EscalationStart, float EscalationFactor, eMeter Meter, eBattleTrait Traits)
{
    static readonly BattleKind[] kinds =
    [
        // "start" is EscalationStart and "factor" is EscalationFactor: when the enemies' damage begins to grow, and how fast.
        //  game type            heroes  research              start factor meter        traits
        new(Stage,                    9, eResearchUse.Stage,     0f,    0f, eMeter.Stage,    FollowsLadderRules | Saves | UsualScreen | Boosters),
        new(PvP,                      9, eResearchUse.None,      0f,    0f, eMeter.PvP,      AgainstPlayers | Escalates | UsualScreen),
        new(Dungeon,                  9, eResearchUse.Dungeon,  30f,    1f, eMeter.Dungeon,  Saves | UsualScreen | Boosters),
        new(eGameType.WorldMapDungeon, 36, eResearchUse.Dungeon,  30f,    1f, eMeter.Dungeon,  Saves | UsualScreen | Boosters),
        new(TestMatch,                9, eResearchUse.None,      0f,    0f, eMeter.PvP,      AgainstPlayers | Escalates | Saves | UsualScreen),
        new(GuildHeadHeroBattle,      9, eResearchUse.None,      0f,    0f, eMeter.Guild,    AgainstPlayers | Escalates | WithGuildMembers | HasSingleDamagePage | Saves | UsualScreen),
        new(GuildEliteBattle,         9, eResearchUse.None,      0f,    0f, eMeter.PvP,      AgainstPlayers | Escalates | HasSingleDamagePage | Saves | UsualScreen),
        new(InfinityDungeon,          9, eResearchUse.Dungeon,   0f,    0f, eMeter.Dungeon,  Escalates | Saves | UsualScreen | Boosters),
        new(ResourcesIslandVSCom,     9, eResearchUse.Dungeon,  30f,    1f, eMeter.Dungeon,  Escalates | Island | Saves | UsualScreen | Boosters),
        new(ResourcesIslandVsPlayer,  9, eResearchUse.None,      0f,    0f, eMeter.PvP,      AgainstPlayers | Escalates | Island | Saves | UsualScreen),
        new(MaterialDungeon,          9, eResearchUse.Dungeon,  20f,    3f, eMeter.Guild,    Escalates | WithGuildMembers | HasSingleDamagePage | Saves | UsualScreen),
        new(BasementDungeon,          9, eResearchUse.None,      0f,    0f, eMeter.Dungeon,  AgainstPlayers | Escalates | Saves | UsualScreen),
        new(eGameType.Training,       9, eResearchUse.None,      0f,    0f, eMeter.PvP,      FollowsLadderRules | Dummies | Saves | UsualScreen | Boosters),
        new(eGameType.Raid,           9, eResearchUse.None,     30f,    1f, eMeter.None,     Escalates),
    ];

    /// <summary>All kinds of battles. The index is the number of the game type.</summary>
    static readonly BattleKind[] kindByGameType = [.. Enum.GetValues<eGameType>().Select(gameType =>
        Array.Find(kinds, kind => kind.GameType == gameType) ?? throw new InvalidOperationException($"{gameType} has no row in the table of battles."))];

    public static BattleKind Get(eGameType gameType) => kindByGameType[(int)gameType];

    public bool Has(eBattleTrait trait) => (Traits & trait) != 0;
}
