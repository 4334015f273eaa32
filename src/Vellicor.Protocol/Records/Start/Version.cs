namespace Roveru77;

/// <summary>
/// A version of the game, such as 3.5.22. The first number is called the build, the second the major version and the third the minor version.
/// </summary>
public class Version : iJsonRecord
{
    const int PartCount = 3;

    public int buildVersion;
    public int majorVersion;
    public int minorVersion;
    public eSystemOS clientOS;
    public int patchNoteNo;

    public Version() { }

    public Version(int build, int major, int minor)
    {
        buildVersion = build;
        majorVersion = major;
        minorVersion = minor;
    }

    public Version(string build, string major, string minor) : this(int.Parse(build), int.Parse(major), int.Parse(minor)) { }

    public Version(string version) => SetVersion(version);

    /// <summary>Reads a version such as "3.5.22". Further numbers are ignored.</summary>
    /// <exception cref="FormatException">The text has fewer than three numbers. The version is then unchanged.</exception>
    public void SetVersion(string version)
    {
        string[] parts = version.Split('.');
        if (parts.Length < PartCount)
            throw new FormatException($"\"{version}\" is no version of three numbers.");

        // All numbers are read first, so that a wrong one leaves the version as it is.
        const int buildIndex = 0, majorIndex = 1, minorIndex = 2;
        int build = int.Parse(parts[buildIndex]);
        int major = int.Parse(parts[majorIndex]);
        int minor = int.Parse(parts[minorIndex]);
        buildVersion = build;
        majorVersion = major;
        minorVersion = minor;
    }

    public string GetVersion() => $"{buildVersion}.{majorVersion}.{minorVersion}";

    /// <summary>Tells whether this version must or can be updated to the given one.</summary>
    public eVersionCompareResultType CompareVersion(int build, int major, int minor) => CompareVersion(new Version(build, major, minor));

    /// <summary>Tells whether this version must or can be updated.</summary>
    /// <param name="latestVersion">The latest version, or the oldest that can still be played.</param>
    public eVersionCompareResultType CompareVersion(Version latestVersion)
    {
        if (buildVersion != latestVersion.buildVersion)
            return buildVersion < latestVersion.buildVersion ? eVersionCompareResultType.Change : eVersionCompareResultType.Ok;
        if (majorVersion != latestVersion.majorVersion)
            return majorVersion < latestVersion.majorVersion ? eVersionCompareResultType.HaveToDownload : eVersionCompareResultType.Ok;
        return minorVersion < latestVersion.minorVersion ? eVersionCompareResultType.ShallYouDownload : eVersionCompareResultType.Ok;
    }
}
