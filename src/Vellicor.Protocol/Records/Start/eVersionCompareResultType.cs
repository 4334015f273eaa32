namespace Vellicor.Protocol;

public enum eVersionCompareResultType
{
    Error = 0,
    Ok = 1,
    HaveToDownload = 2,
    ShallYouDownload = 3,
    Change = 4,
}
