namespace Vellicor.Engine;

public class LogTests
{
    sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void The_program_goes_on_when_its_log_cannot_be_written()
    {
        TextWriter usual = Console.Error;
        using var full = new FullDisk();
        Console.SetError(full);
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
