namespace Vellicor.Game;

public static partial class Util
{
    /// <summary>Servers know four systems; all others count as the first.</summary>
    public static eSystemOS GetOS() =>
        OperatingSystem.IsWindows() ? eSystemOS.Window : OperatingSystem.IsMacOS() ? eSystemOS.Mac : eSystemOS.Android;
}
