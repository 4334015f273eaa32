namespace Vellicor.Game;

/// <summary>Special rules of battles. A kind of battle can have several of them.</summary>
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

    /// <summary>
    /// The battle is about a resource island. The player has a separate team for such battles, and the guild's bonus for islands strengthens it.
    /// </summary>
    Island = 64,

    /// <summary>The enemies are dummies that neither attack nor die.</summary>
    Dummies = 128,

    /// <summary>The damage meter shows only the tab for this kind of battle.</summary>
    HasSingleMeterTab = 256,

    /// <summary>The player can pause the battle and switch boosters on and off.</summary>
    Boosters = 512,
}
