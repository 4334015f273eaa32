namespace Vellicor.Game;

public enum eTeamType
{
    Normal = 0,
    Island = 1,
    /// <summary>The one that was shown last.</summary>
    Max = 2,
}
