namespace Vellicor.Game;

/// <summary>A bundle as the manifest lists it: a zip file with pictures.</summary>
public sealed class BundleInfo
{
    /// <summary>The file's name beside the manifest.</summary>
    public string name = "";

    /// <summary>SHA-256 of the file, in hexadecimal digits.</summary>
    public string hash = "";

    /// <summary>In bytes.</summary>
    public long fileSize;
}
