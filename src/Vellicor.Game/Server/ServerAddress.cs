namespace Vellicor.Game;

/// <summary>Where this run of the game finds its load server: the one inside the program, or the address in the player's settings.</summary>
/// <param name="Base">Scheme, host, port and path, without a stroke at the end.</param>
public sealed record ServerAddress(string Base)
{
    /// <summary>The player has named another game server than the one inside the program.</summary>
    public static bool IsChosen => World.Current.Settings.GetText("ServerAddress").Length > 0;

    /// <summary>False for whatever a request can't be sent to.</summary>
    public static bool IsWellFormed(string address) => TryRead(address) is not null;

    /// <summary>Null for all that is none. With a second scheme, as in "http://https://", the first would be taken for the server's name.</summary>
    public static Uri? TryRead(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps)
            && address.Split("://").Length == 2 ? page : null;

    /// <summary>A server on this machine answers without any network.</summary>
    public static bool IsReachable(string address) =>
        TryRead(address) is { IsLoopback: true } || World.Current.GetService<IMachine>().IsOnline;
}
