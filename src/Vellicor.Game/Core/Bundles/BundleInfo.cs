namespace Vellicor.Game;

/// <summary>A bundle as the manifest lists it: a zip file with pictures.</summary>
public sealed class BundleInfo
{
    /// <summary>The file's name, relative to the manifest's folder.</summary>
    public string name = "";

    /// <summary>The file's SHA-256 hash in hexadecimal digits.</summary>
    public string hash = "";

    /// <summary>The file's size in bytes.</summary>
    public long fileSize;
}
