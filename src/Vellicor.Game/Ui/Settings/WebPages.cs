namespace Vellicor.Game;

/// <summary>Pages outside the game. Their addresses are settings of the edition; a page without one can't be opened.</summary>
public enum eWebPage
{
    Store,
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
            World.Current.Service<IBrowser>().Open(address);
        else
            Toast.Instance.ShowNotYet();
    }

    static Uri? AddressOf(eWebPage page) =>
        Uri.TryCreate(World.Current.Settings.GetText($"{page}Page"), UriKind.Absolute, out Uri? address) && address.Scheme == Uri.UriSchemeHttps ? address : null;
}
