namespace Vellicor.Game;

/// <summary>Opens web pages in the browser. The settings contain their addresses. A page without an address can't be opened.</summary>
public static class WebPages
{
    public static bool Has(eWebPage page) => FindAddress(page) is not null;

    public static void Open(eWebPage page)
    {
        Uri? address = FindAddress(page);
        if (address is not null)
            Open(address);
    }

    internal static void Open(Uri address)
    {
        if (!World.Current.GetService<IBrowser>().Open(address))
            Toast.Show(eToastMessage.OccurError);
    }

    /// <summary>The name of the setting that contains the address of a page.</summary>
    internal static string GetSettingKey(eWebPage page) => $"{page}Page";

    /// <summary>
    /// Finds the address of a page in the settings, or returns null. If the settings don't contain the address of the patch notes, the patch notes
    /// of the game server are used. The built-in server has none.
    /// </summary>
    internal static Uri? FindAddress(eWebPage page)
    {
        Uri? addressInSettings = ReadAddress(World.Current.Settings.GetText(GetSettingKey(page)));
        if (addressInSettings is not null)
            return addressInSettings;
        bool hasServerPage = page == eWebPage.Patches && ServerAddress.IsSetByPlayer;
        return hasServerPage ? ServerAddress.Parse(DataManager.GetPatchInfoURL()) : null;
    }

    /// <summary>Reads the address of a page. Returns null if the text isn't an https address.</summary>
    internal static Uri? ReadAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out Uri? address) && address.Scheme == Uri.UriSchemeHttps ? address : null;
}
