namespace Vellicor.Testing;

/// <summary>Collects the lines that a world logs, so that a test can check them.</summary>
public sealed class LogKeeper : ILog
{
    public List<string> Lines { get; } = [];

    public IEnumerable<string> Errors => Lines.Where(line => line.StartsWith(nameof(LogLevel.Error), StringComparison.Ordinal));

    public void Write(LogLevel level, string text) => Lines.Add($"{level}: {text}");
}
