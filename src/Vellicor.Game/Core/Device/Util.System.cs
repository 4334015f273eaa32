namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>The operating system as servers know it. They have no value for Linux, so Linux is reported as Android.</summary>
    public static eSystemOS GetOS()
    {
        if (OperatingSystem.IsWindows())
            return eSystemOS.Window;

        return OperatingSystem.IsMacOS() ? eSystemOS.Mac : eSystemOS.Android;
    }
}
