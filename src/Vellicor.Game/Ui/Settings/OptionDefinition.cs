namespace Vellicor.Game;

/// <summary>The name of a value that an option can have.</summary>
/// <param name="Text">The Korean text of the name.</param>
/// <param name="Number">The number for the placeholder <c>{0}</c>, if the name has one.</param>
public readonly record struct Choice(string Text, int Number = 0)
{
    /// <summary>Whether <see cref="Text"/> is a proper name, such as that of a language, which is shown without translation.</summary>
    public bool IsName { get; init; }

    public static implicit operator Choice(string text) => new(text);

    public override string ToString() => IsName ? Text : Locale.Text(Text, Number);
}

/// <summary>How an option is shown in a window.</summary>
/// <param name="Choices">The values from which the player can choose; the index of the selected one is stored. Without choices the option has a slider or a
/// switch.</param>
public sealed record OptionDefinition(eOptionType Option, string Title, Choice[] Choices)
{
    /// <summary>The text beside the switch, which says what "on" means. Empty for an option without a switch.</summary>
    public string SwitchCaption { get; init; } = "";

    /// <summary>Whether a new value only takes effect when the game is started the next time.</summary>
    public bool TakesEffectAtNextStart { get; init; }

    /// <summary>Another option, which stores whether this one is switched on. If it isn't null, the first choice of this option means "off".</summary>
    public eOptionType? TurnedOnBy { get; init; }
}
