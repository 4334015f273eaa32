namespace Roveru77;

public class Version : iJsonRecord
{
    public int buildVersion;
    public int majorVersion;
    public int minorVersion;
    public eSystemOS clientOS;
    public int patchNoteNo;

    public Version() { }

    public Version(int build, int major, int minor) => (buildVersion, majorVersion, minorVersion) = (build, major, minor);

    public Version(string build, string major, string minor) : this(int.Parse(build), int.Parse(major), int.Parse(minor)) { }

    public Version(string version) => SetVersion(version);

    /// <summary>Takes three numbers with points between them. What follows a further point is left out.</summary>
    /// <exception cref="FormatException">The text has fewer numbers; the version stays as it was.</exception>
    public void SetVersion(string version)
    {
        string[] numbers = version.Split('.');
        if (numbers.Length < 3)
            throw new FormatException($"\"{version}\" is no version of three numbers.");
        (buildVersion, majorVersion, minorVersion) = (int.Parse(numbers[0]), int.Parse(numbers[1]), int.Parse(numbers[2]));
    }

    public string GetVersion() => $"{buildVersion}.{majorVersion}.{minorVersion}";

    public eVersionCompareResultType CompareVersion(int build, int major, int minor) => CompareVersion(new Version(build, major, minor));

    /// <summary>Judges this version against a newer or required one.</summary>
    public eVersionCompareResultType CompareVersion(Version lastestVersion)
    {
        if (buildVersion != lastestVersion.buildVersion)
            return buildVersion < lastestVersion.buildVersion ? eVersionCompareResultType.Change : eVersionCompareResultType.Ok;
        if (majorVersion != lastestVersion.majorVersion)
            return majorVersion < lastestVersion.majorVersion ? eVersionCompareResultType.HaveToDownload : eVersionCompareResultType.Ok;
        return minorVersion < lastestVersion.minorVersion ? eVersionCompareResultType.ShallYouDownload : eVersionCompareResultType.Ok;
    }
}
