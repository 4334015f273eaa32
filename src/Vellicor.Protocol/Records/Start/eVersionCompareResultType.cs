namespace Vellicor.Protocol;

/// <summary>What a comparison with a newer version of the game means for the player.</summary>
public enum eVersionCompareResultType
{
    Error = 0,

    /// <summary>The version is new enough.</summary>
    Ok = 1,

    /// <summary>The player must download the newer version.</summary>
    HaveToDownload = 2,

    /// <summary>The player can download the newer version, but needn't.</summary>
    ShallYouDownload = 3,

    /// <summary>The newer version has a higher first number, for example 4.0.0 instead of 3.5.22.</summary>
    Change = 4,
}
