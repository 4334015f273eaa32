namespace Vellicor.Game;

/// <summary>Pages outside the game. Their addresses are settings of the edition; a page without one can't be opened.</summary>
public enum eWebPage
{
    Store,
    /// <summary>Of the game that follows this one.</summary>
    NewApp,
    Terms,
    Credits,
    Patches,
    FirstVideo,
    SecondVideo,
}

public static class WebPages
{
    public static bool Has(eWebPage page) => AddressOf(page) is not null;

    public static void Open(eWebPage page)
    {
        if (AddressOf(page) is { } address)
            Open(address);
    }

    internal static void Open(Uri address)
    {
        if (!World.Current.GetService<IBrowser>().Open(address))
            Toast.Show(eToastMessage.OccurError);
    }

    /// <summary>Under which the player writes the address.</summary>
    internal static string KeyOf(eWebPage page) => $"{page}Page";

    /// <summary>Another server than the one inside the game has news of its own.</summary>
    internal static Uri? AddressOf(eWebPage page) =>
        Uri.TryCreate(World.Current.Settings.GetText(KeyOf(page)), UriKind.Absolute, out Uri? address) && address.Scheme == Uri.UriSchemeHttps ? address
        : page == eWebPage.Patches && ServerAddress.IsSetByPlayer ? ServerAddress.Parse(DataManager.GetPatchInfoURL()) : null;
}
