namespace Vellicor.Game.Tests;

public class LogTests
{
    sealed class Lines : List<string>, ILog
    {
        public void Write(LogLevel level, string text) => Add($"{level} {text}");
    }

    class Record
    {
        public int level = 1;
    }

    [Fact]
    public void The_log_tells_what_a_record_could_not_read()
    {
        using var world = new World();
        var lines = new Lines();
        world.SetService<ILog>(lines);
        world.Settings.SetText("record", """{"level":"x"}""");
        Assert.Equal(1, StoredRecord.Read<Record>("record")!.level);
        Assert.StartsWith("Warning Record.level", Assert.Single(lines));
    }
}
