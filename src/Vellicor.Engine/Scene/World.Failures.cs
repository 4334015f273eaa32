namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>
    /// Hears of an exception that nobody expected: whatever threw it is cut short, and all else lives on. Without it the exception goes
    /// to the caller, as tests want it.
    /// </summary>
    public Action<Exception>? Failed { get; set; }

    /// <summary>Does one thing of many.</summary>
    public void Live<T>(T part, Action<T> live)
    {
        try
        {
            live(part);
        }
        catch (Exception failure) when (Failed is not null)
        {
            Failed(failure);
        }
    }
}
