using static Vellicor.Game.eBattleTrait;
using static Vellicor.Game.eGameType;

namespace Vellicor.Game;

/// <summary>The properties of a kind of battle. <see cref="GameManager.Kind"/> returns the properties of the present battle.</summary>
/// <param name="FullTeamSize">The number of heroes that counts as a full team. In battles with an <paramref name="EscalationStart"/>, each missing hero adds a
/// tenth to the damage of the enemies. This number is no limit: up to 28 heroes fight in a raid.</param>
/// <param name="Research">Which research of the guild's members strengthens the heroes.</param>
/// <param name="EscalationStart">Seconds of battle time after which the enemies' damage begins to grow, or 0 in battles without this rule.</param>
/// <param name="EscalationFactor">After <paramref name="EscalationStart"/>, the enemies' damage is multiplied by this number, and by the elapsed battle time
/// divided by <paramref name="EscalationStart"/>.</param>
/// <param name="Meter">The tab of the damage meter on which the damage is counted.</param>
public sealed record BattleKind(eGameType GameType, int FullTeamSize, eResearchUse Research, float EscalationStart, float EscalationFactor, eMeter Meter, eBattleTrait Traits)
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
        new(GuildHeadHeroBattle,      9, eResearchUse.None,      0f,    0f, eMeter.Guild,    AgainstPlayers | Escalates | WithGuildMembers | HasSingleMeterTab | Saves | UsualScreen),
        new(GuildEliteBattle,         9, eResearchUse.None,      0f,    0f, eMeter.PvP,      AgainstPlayers | Escalates | HasSingleMeterTab | Saves | UsualScreen),
        new(InfinityDungeon,          9, eResearchUse.Dungeon,   0f,    0f, eMeter.Dungeon,  Escalates | Saves | UsualScreen | Boosters),
        new(ResourcesIslandVSCom,     9, eResearchUse.Dungeon,  30f,    1f, eMeter.Dungeon,  Escalates | Island | Saves | UsualScreen | Boosters),
        new(ResourcesIslandVsPlayer,  9, eResearchUse.None,      0f,    0f, eMeter.PvP,      AgainstPlayers | Escalates | Island | Saves | UsualScreen),
        new(MaterialDungeon,          9, eResearchUse.Dungeon,  20f,    3f, eMeter.Guild,    Escalates | WithGuildMembers | HasSingleMeterTab | Saves | UsualScreen),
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
