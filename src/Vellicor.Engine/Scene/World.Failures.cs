namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>
    /// Hears of an exception that nobody expected: whatever threw it is cut short, and all else lives on. Without it the exception goes
    /// to the caller, as tests want it.
    /// </summary>
    public Action<Exception>? ExceptionHandler { get; set; }

    /// <summary>Does one thing of many. When it fails, the others still have their turn.</summary>
    public void RunGuarded<T>(T part, Action<T> work)
    {
        try
        {
            work(part);
        }
        catch (Exception failure) when (ExceptionHandler is not null)
        {
            ExceptionHandler(failure);
        }
    }
}
