namespace Vellicor.Protocol;

/// <summary>How a request to the server has ended.</summary>
public enum eServerResult
{
    OK = 0,

    /// <summary>The server has answered a save with the HTTP status 404.</summary>
    NotFound = 1,

    /// <summary>The request was refused, its answer was unreadable, or no answer came.</summary>
    ERROR = 2,

    /// <summary>The request hasn't ended yet.</summary>
    NONE = 3,
}
