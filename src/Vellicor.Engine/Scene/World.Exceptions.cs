namespace Vellicor.Engine;

public sealed partial class World
{
    /// <summary>
    /// Called with each exception that a callback, routine or delayed call throws; the rest of the frame then goes on. While it is null, as in tests,
    /// the exception reaches the caller of <see cref="Step"/>.
    /// </summary>
    public Action<Exception>? ExceptionHandler { get; set; }

    /// <summary>Calls an action. If the action throws an exception, passes it to <see cref="ExceptionHandler"/>.</summary>
    public void RunGuarded<T>(T argument, Action<T> action)
    {
        try
        {
            action(argument);
        }
        catch (Exception exception) when (ExceptionHandler is not null)
        {
            ExceptionHandler(exception);
        }
    }
}
