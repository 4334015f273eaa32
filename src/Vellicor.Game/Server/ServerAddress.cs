namespace Vellicor.Game;

/// <summary>
/// The address of the load server, from which the game learns the addresses of the game servers. This is the built-in server, or the one that is
/// named in the player's settings.
/// </summary>
/// <param name="BaseAddress">Scheme, host, port and path, without a slash at the end.</param>
public sealed record ServerAddress(string BaseAddress)
{
    /// <summary>Whether the player has chosen another server than the built-in one in the settings file.</summary>
    public static bool IsSetByPlayer => World.Current.Settings.GetText("ServerAddress").Length > 0;

    /// <summary>Whether the text is a valid http or https address. It isn't tested whether a server answers there.</summary>
    public static bool IsWellFormed(string address) => Parse(address) is not null;

    /// <summary>The address as a URI, or null when it isn't a valid http or https address.</summary>
    public static Uri? Parse(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri))
            return null;

        bool isWeb = uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps;
        // Rejects an address such as "http://https://example.com", which would lead to a host named "https".
        bool hasOneScheme = address.Split("://").Length == 2;
        return isWeb && hasOneScheme ? uri : null;
    }

    /// <summary>Whether the machine is online, or the address belongs to this machine and needs no network.</summary>
    public static bool IsReachable(string address) =>
        Parse(address) is { IsLoopback: true } || World.Current.GetService<IMachine>().IsOnline;
}
