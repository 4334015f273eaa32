namespace Vellicor.LocalServer;

/// <summary>A line of a dialogue.</summary>
/// <param name="Role">What kind of person says the line, such as "wit" or "old". Each role of a dialogue is spoken by another simulated player.</param>
readonly record struct DialogueLine(string Role, string Text)
{
    /// <summary>The role of the simulated player whom the dialogue is about.</summary>
    public const string SubjectRole = "who";
}
