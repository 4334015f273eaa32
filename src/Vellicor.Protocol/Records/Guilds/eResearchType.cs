namespace Vellicor.Protocol;

public enum eResearchType
{
    /// <summary>Research that the guild's master pays for with guild points.</summary>
    Master = 0,

    /// <summary>Research on which members spend their time.</summary>
    User = 1,
}
