/*
 * Checks that Log.Warning lets no exception out when the error console can't be written, by
 * replacing Console.Error with a writer that throws.
 */
namespace Vellicor.Engine;

public class LogTests
{
    /// <summary>A console whose output goes to a file that can't be written.</summary>
    sealed class UnwritableConsole(bool isDiskFull) : StringWriter
    {
        public override void WriteLine(string? value) => throw (isDiskFull ? new IOException() : new UnauthorizedAccessException());
    }

    /// <summary>
    /// Console.Error belongs to the whole process, so a test running at the same time would get the
    /// throwing console too.
    /// </summary>
    [Theory(DisableParallelization = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void The_program_goes_on_when_the_console_can_not_be_written(bool isDiskFull)
    {
        TextWriter originalConsole = Console.Error;
        using var unwritableConsole = new UnwritableConsole(isDiskFull);
        Console.SetError(unwritableConsole);
        try
        {
            Log.Warning("The settings can't be written.");
        }
        finally
        {
            Console.SetError(originalConsole);
        }
    }
}
