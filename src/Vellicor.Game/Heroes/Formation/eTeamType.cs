namespace Vellicor.Game;

/// <summary>The two kinds of teams that the team editor offers as tabs.</summary>
public enum eTeamType
{
    /// <summary>The party for all battles but those on islands.</summary>
    Normal = 0,

    Island = 1,

    /// <summary>Opens the team editor with the team that it showed last.</summary>
    Max = 2,
}
