namespace Vellicor.Testing;

/// <summary>Something that must not be, found while the game rested.</summary>
public sealed class Trouble(string what) : Exception(what)
{
    /// <summary>The same fault has the same name, whatever it happened to.</summary>
    public static string Name(Exception trouble) => trouble is Trouble ? string.Concat(trouble.Message.Where(letter => !char.IsDigit(letter)))
        : $"{trouble.GetType().Name} {trouble.StackTrace?.Split('\n').FirstOrDefault(line => line.Contains("Vellicor.Game", StringComparison.Ordinal))?.Trim()}";
}
