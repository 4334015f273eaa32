namespace Vellicor.Game;

/// <summary>The web pages that the game can open in the browser.</summary>
public enum eWebPage
{
    Store,

    /// <summary>The page of the game that replaces this one.</summary>
    NewApp,
    Terms,
    Credits,
    Patches,
    FirstVideo,
    SecondVideo,
}

/// <summary>Opens web pages. Their addresses stand in the settings; a page without an address can't be opened.</summary>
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
    /// Finds the address of a page; null when it has none. A real server has a page with patch notes of its own, which is used when the settings name none.
    /// </summary>
    internal static Uri? FindAddress(eWebPage page)
    {
        string text = World.Current.Settings.GetText(GetSettingKey(page));
        if (Uri.TryCreate(text, UriKind.Absolute, out Uri? address) && address.Scheme == Uri.UriSchemeHttps)
            return address;
        if (page == eWebPage.Patches && ServerAddress.IsSetByPlayer)
            return ServerAddress.Parse(DataManager.GetPatchInfoURL());
        return null;
    }
}
