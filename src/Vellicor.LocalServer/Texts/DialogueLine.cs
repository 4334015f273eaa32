namespace Vellicor.LocalServer;

/// <summary>A line of a dialogue.</summary>
/// <param name="Character">The character that says the line, such as "wit" or "old". Each character of a dialogue is another citizen.</param>
readonly record struct DialogueLine(string Character, string Text)
{
    /// <summary>The character that stands for the citizen whom the dialogue is about.</summary>
    public const string SubjectCharacter = "who";
}
