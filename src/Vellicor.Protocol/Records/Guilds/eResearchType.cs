namespace Vellicor.Protocol;

public enum eResearchType
{
    Master = 0,
    User = 1,
}
