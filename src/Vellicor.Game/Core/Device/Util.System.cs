namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>The operating system as servers know it. They have no name for Linux, so it counts as the first one in their list.</summary>
    public static eSystemOS GetOS()
    {
        if (OperatingSystem.IsWindows())
            return eSystemOS.Window;

        return OperatingSystem.IsMacOS() ? eSystemOS.Mac : eSystemOS.Android;
    }
}
