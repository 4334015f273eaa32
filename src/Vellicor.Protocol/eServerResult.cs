namespace Vellicor.Protocol;

/// <summary>How a server call ended.</summary>
public enum eServerResult
{
    OK = 0,
    /// <summary>Only a save that the server answered with 404.</summary>
    NotFound = 1,
    /// <summary>Offline, refused, timed out or unreadable.</summary>
    ERROR = 2,
    /// <summary>No outcome yet.</summary>
    NONE = 3,
}
