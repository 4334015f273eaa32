/*
 * Stores text where a number belongs, reads the record back and expects the field's initial value
 * and a single warning.
 */
namespace Vellicor.Game.Tests;

public class LogTests
{
    sealed class Record
    {
        /// <summary>
        /// Not 0, so a kept initial value differs from int's default.
        /// </summary>
        public int level = 1;
    }

    /// <summary>The game goes on with the usual value.</summary>
    [Fact]
    public void The_log_names_a_value_in_the_settings_that_cannot_be_read()
    {
        using var world = new World();
        var log = new LogKeeper();
        world.SetService<ILog>(log);
        world.Settings.SetText("record", """{"level":"not a number"}""");

        Record record = StoredRecord.Read<Record>("record")!;

        Assert.Equal(1, record.level);
        Assert.StartsWith("Warning", Assert.Single(log.Lines));
        Assert.Contains("Record.level", log.Lines[0]);
    }
}
