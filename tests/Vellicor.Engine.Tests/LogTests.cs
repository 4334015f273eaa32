namespace Vellicor.Engine;

public class LogTests
{
    sealed class ClosedFile(bool isDiskFull) : StringWriter
    {
        public override void WriteLine(string? value) => throw (isDiskFull ? new IOException() : new UnauthorizedAccessException());
    }

    [Theory(DisableParallelization = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void The_program_goes_on_when_its_log_cannot_be_written(bool isDiskFull)
    {
        TextWriter usual = Console.Error;
        using var closed = new ClosedFile(isDiskFull);
        Console.SetError(closed);
        try
        {
            Log.Warning("The settings can't be written.");
        }
        finally
        {
            Console.SetError(usual);
        }
    }
}
