using System.Reflection;
using System.Text.RegularExpressions;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestFramework(typeof(Vellicor.Game.Tests.EnglishFailures))]

namespace Vellicor.Game.Tests;

/// <summary>
/// Writes the English beside the game's Korean texts in the messages of all failed tests, as in "장착 (Equip)". The tests still compare the Korean texts.
/// </summary>
public sealed partial class EnglishFailures : XunitTestFramework
{
    /// <summary>Adds the English behind each text of the game that a message contains. Values within the text stay placeholders, such as {0}.</summary>
    public static string AddEnglish(string message)
    {
        (string Pattern, string English)[] texts =
        [
            .. from text in LocaleData.SourceTexts
               let row = LocaleData.Find(text)!
               let korean = row[(int)eSupportLanguage.Korean]
               where KoreanLetter.IsMatch(korean) && ValueOrLineBreak.Split(korean).All(message.Contains)
               orderby ValueOrLineBreak.Replace(korean, "").Length descending    // "장착 해제" isn't "장착", and "무료 상점" isn't "{0} {1}점"
               select (GetPattern(korean), row[(int)eSupportLanguage.English]),
        ];
        if (texts.Length == 0)
            return message;

        string anyText = string.Join('|', texts.Select(text => text.Pattern));
        return Regex.Replace(message, $"(?<!{KoreanLetter})({anyText})(?!{KoreanLetter})", match =>
        {
            string english = texts.First(text => Regex.IsMatch(match.Value, $"^({text.Pattern})$")).English;
            return $"{match.Value} ({english.ReplaceLineEndings(" ")})";
        });
    }

    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) => new Executor(base.CreateExecutor(assembly));

    [GeneratedRegex("[가-힣]")]
    private static partial Regex KoreanLetter { get; }

    [GeneratedRegex(@"\{\d[^}]*\}|\n")]
    private static partial Regex ValueOrLineBreak { get; }

    /// <summary>A pattern for a text with any values. Each value is a single word. Messages about failures write a line break as \n.</summary>
    static string GetPattern(string korean)
    {
        const string value = @"[^\s""\\]+", lineBreak = @"(\r?\n|\\r\\n|\\n)";
        IEnumerable<string> literalParts = ValueOrLineBreak.Split(korean).Select(Regex.Escape);
        IEnumerable<string> separators = ValueOrLineBreak.Matches(korean).Select(match => match.Value == "\n" ? lineBreak : value);
        return string.Concat(literalParts.Zip(separators.Append(""), (part, separator) => part + separator));
    }

    sealed class Executor(ITestFrameworkExecutor usualExecutor) : ITestFrameworkExecutor
    {
        public ValueTask RunTestCases(IReadOnlyCollection<ITestCase> testCases, IMessageSink executionMessageSink,
            ITestFrameworkExecutionOptions executionOptions, CancellationToken? cancellationToken) =>
            usualExecutor.RunTestCases(testCases, new Sink(executionMessageSink), executionOptions, cancellationToken);
    }

    sealed class Sink(IMessageSink nextSink) : IMessageSink
    {
        public bool OnMessage(IMessageSinkMessage message)
        {
            if (message is TestFailed failure)
                failure.Messages = Array.ConvertAll(failure.Messages, AddEnglishIfPossible);
            return nextSink.OnMessage(message);
        }

        /// <summary>
        /// Leaves the message as it is if the language table is broken. An exception would hide the failed test, and the run would seem to have passed.
        /// </summary>
        static string AddEnglishIfPossible(string message)
        {
            try
            {
                return AddEnglish(message);
            }
            catch (Exception)
            {
                return message;
            }
        }
    }
}
