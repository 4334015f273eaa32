using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>This part of the class contains the id and the version of this program, and the newest version that the server has reported.</summary>
public static partial class Global
{
    sealed class VersionState
    {
        public Version latestVersion = new(1, 0, 0);
    }

    /// <summary>The id of the application. There is another edition whose id ends in "kestrine". It has a main server of its own.</summary>
    public const string PACKAGE = "com.tarrowby.vellicor";

    public static readonly Version CLIENT_VERSION = new(3, 5, 22) { clientOS = Util.GetOS() };

    /// <summary>The newest version of the game, as the server has reported it.</summary>
    public static Version LATEST_VERSION
    {
        get => World.Current.GetSharedState<VersionState>().latestVersion;
        set => World.Current.GetSharedState<VersionState>().latestVersion = value;
    }

    public static eVersionCompareResultType CompareVersion() => CLIENT_VERSION.CompareVersion(LATEST_VERSION);
}
