using static Vellicor.Game.eBattleTrait;
using static Vellicor.Game.eGameType;

namespace Vellicor.Game;

/// <summary>What may hold in one kind of battle and not in another.</summary>
[Flags]
public enum eBattleTrait
{
    None = 0,

    /// <summary>The player's artifacts strengthen the attacks, and the region makes monsters stronger.</summary>
    Ladderlike = 1,

    /// <summary>The game is saved now and then meanwhile.</summary>
    Saves = 2,

    /// <summary>The usual screen is there: gained assets and other players' deeds are shown, and messages stand in their usual place.</summary>
    Messages = 4,

    /// <summary>The enemies are other players' heroes: everybody has more stamina.</summary>
    Players = 8,

    /// <summary>After forty seconds all hits get harder.</summary>
    Escalates = 16,

    /// <summary>Each member of the guild sends a hero, and what all of them do counts.</summary>
    Members = 32,

    /// <summary>Fought in the formation of the islands, with the guild's help for them.</summary>
    Island = 64,

    /// <summary>The enemies neither act nor fall.</summary>
    Dummies = 128,

    /// <summary>The damage meter keeps to the page of this battle.</summary>
    OneMeter = 256,

    /// <summary>The player may pause it, and switch the boosters.</summary>
    Boosters = 512,
}

/// <summary>What the guild's research helps with.</summary>
public enum eResearchUse
{
    None,
    Stage,
    Dungeon,
}

/// <summary>The pages of the damage meter, in the order of their tabs.</summary>
public enum eMeter
{
    None = -1,
    Stage = 0,
    PvP = 1,
    Dungeon = 2,
    Guild = 3,
}

/// <summary>What a kind of battle is. Whoever wants to know asks <see cref="GameManager.Kind"/>; formulas stand with what they work out.</summary>
/// <param name="MaxHeroes">On the player's side.</param>
/// <param name="Research">Of the guild's members.</param>
/// <param name="EscalationStart">Battle seconds until the enemies grow angry; the later, the angrier. 0 for never.</param>
/// <param name="EscalationFactor">How strongly.</param>
/// <param name="Meter">Where the damage is counted.</param>
public sealed record BattleKind(eGameType GameType, int MaxHeroes, eResearchUse Research, float EscalationStart, float EscalationFactor, eMeter Meter, eBattleTrait Traits)
{
    static readonly BattleKind[] kinds =
    [
        //  game type            heroes  research              calm  anger meter          traits
        new(Stage,                    9, eResearchUse.Stage,     0f,    0f, eMeter.Stage,    Ladderlike | Saves | Messages | Boosters),
        new(PvP,                      9, eResearchUse.None,      0f,    0f, eMeter.PvP,      Players | Escalates | Messages),
        new(Dungeon,                  9, eResearchUse.Dungeon,  30f,    1f, eMeter.Dungeon,  Saves | Messages | Boosters),
        new(eGameType.WorldMapDungeon, 36, eResearchUse.Dungeon,  30f,    1f, eMeter.Dungeon,  Saves | Messages | Boosters),
        new(TestMatch,                9, eResearchUse.None,      0f,    0f, eMeter.PvP,      Players | Escalates | Saves | Messages),
        new(GuildHeadHeroBattle,      9, eResearchUse.None,      0f,    0f, eMeter.Guild,    Players | Escalates | Members | OneMeter | Saves | Messages),
        new(GuildEliteBattle,         9, eResearchUse.None,      0f,    0f, eMeter.PvP,      Players | Escalates | OneMeter | Saves | Messages),
        new(InfinityDungeon,          9, eResearchUse.Dungeon,   0f,    0f, eMeter.Dungeon,  Escalates | Saves | Messages | Boosters),
        new(ResourcesIslandVSCom,     9, eResearchUse.Dungeon,  30f,    1f, eMeter.Dungeon,  Escalates | Island | Saves | Messages | Boosters),
        new(ResourcesIslandVsPlayer,  9, eResearchUse.None,      0f,    0f, eMeter.PvP,      Players | Escalates | Island | Saves | Messages),
        new(MaterialDungeon,          9, eResearchUse.Dungeon,  20f,    3f, eMeter.Guild,    Escalates | Members | OneMeter | Saves | Messages),
        new(BasementDungeon,          9, eResearchUse.None,      0f,    0f, eMeter.Dungeon,  Players | Escalates | Saves | Messages),
        new(eGameType.Training,       9, eResearchUse.None,      0f,    0f, eMeter.PvP,      Ladderlike | Dummies | Saves | Messages | Boosters),
        new(eGameType.Raid,           9, eResearchUse.None,     30f,    1f, eMeter.None,     Escalates),
    ];

    /// <summary>By game type, since battles ask many times in a step.</summary>
    static readonly BattleKind[] kindOf = [.. Enum.GetValues<eGameType>().Select(gameType =>
        Array.Find(kinds, kind => kind.GameType == gameType) ?? throw new InvalidOperationException($"{gameType} has no row in the table of battles."))];

    public static BattleKind Get(eGameType gameType) => kindOf[(int)gameType];

    public bool Has(eBattleTrait trait) => (Traits & trait) != 0;
}
