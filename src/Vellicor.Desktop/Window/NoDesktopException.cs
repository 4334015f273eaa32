namespace Vellicor.Desktop;

/// <summary>Thrown if the system has no desktop on which a window could open.</summary>
sealed class NoDesktopException : Exception;
