namespace Vellicor.Game;

/// <summary>A choice of an option: a source text, into which a number may go.</summary>
public readonly record struct Choice(string Text, int Number = 0)
{
    /// <summary>A name that is the same in every language.</summary>
    public bool IsName { get; init; }

    public static implicit operator Choice(string text) => new(text);

    public override string ToString() => IsName ? Text : Locale.Text(Text, Number);
}

/// <summary>An option as a page shows it.</summary>
/// <param name="Choices">The option's value is the place of the chosen one. Without choices the option is a slider or a switch.</param>
public sealed record OptionRow(eOptionType Option, string Title, Choice[] Choices)
{
    /// <summary>Says what "on" means; makes the option a switch.</summary>
    public string Switch { get; init; } = "";

    /// <summary>The running game keeps the value that it has.</summary>
    public bool HoldsFromNextStart { get; init; }

    /// <summary>Another option that turns this one on; the first choice turns it off.</summary>
    public eOptionType? TurnedOnBy { get; init; }
}
