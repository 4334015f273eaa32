using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>Which client this is.</summary>
public static partial class Global
{
    sealed class Shared
    {
        public Version latest = new(1, 0, 0);
    }

    /// <summary>The application's id. One edition, whose id ends in "kestrine", plays on a main server of its own.</summary>
    public const string PACKAGE = "com.tarrowby.vellicor";

    public static readonly Version CLIENT_VERSION = new(3, 5, 22) { clientOS = Util.GetOS() };

    /// <summary>The newest version that the server has told of.</summary>
    public static Version LATEST_VERSION
    {
        get => World.Current.GetSharedState<Shared>().latest;
        set => World.Current.GetSharedState<Shared>().latest = value;
    }

    public static eVersionCompareResultType CompareVersion() => CLIENT_VERSION.CompareVersion(LATEST_VERSION);
}
