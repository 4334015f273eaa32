namespace Vellicor.Game;

/// <summary>Starts the whole game in a <see cref="World"/>. The program, the gallery and the tests do this.</summary>
public static class GameScene
{
    /// <param name="host">Provides the game server. If the player's settings contain the address of a server, that server is used instead.</param>
    public static void Start(World world, IServerHost host)
    {
        world.MakeCurrent();
        LogUnusableAddresses(world.Settings);
        string address = world.Settings.GetText("ServerAddress");
        IServerHost usedHost = address.Length > 0 ? new RemoteServer(address) : host;
        world.SetService<IServerHost>(usedHost);

        // Starts the server now, so that it gets ready while the title screen is being built.
        ServerStart runningStart = usedHost.Start(beginAnew: false);
        world.SetService<ServerStart>(runningStart);
        GameManager.Instance.StartGame();
    }

    /// <summary>
    /// Logs which addresses in the settings can't be used, for example because "https://" is missing. The player only sees that the game finds no server, or that
    /// a button is disabled.
    /// </summary>
    internal static void LogUnusableAddresses(Settings settings)
    {
        const string webExample = "https://example.org", mailExample = "name@example.org";
        CheckAddress("ServerAddress", ServerAddress.IsWellFormed, webExample);
        CheckAddress(SupportMail.Key, _ => SupportMail.Exists, mailExample);
        foreach (eWebPage page in Enum.GetValues<eWebPage>())
            CheckAddress(WebPages.GetSettingKey(page), text => WebPages.ReadAddress(text) is not null, webExample);

        void CheckAddress(string key, Func<string, bool> isUsable, string example)
        {
            string text = settings.GetText(key);
            if (text.Length > 0 && !isUsable(text))
                Log.Warning($"The setting {key} is \"{text}\", and not an address such as {example}.");
        }
    }
}
