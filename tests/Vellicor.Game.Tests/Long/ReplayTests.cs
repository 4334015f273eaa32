/*
 * Plays a list of deeds from a text file in a game that continues a saved career, with the seed
 * named in the same text. Each line that the hand logs goes to the test output together with the
 * state of the game at that moment. It makes no assertion of its own, so it fails only through an
 * exception, from reading the input or from the game.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>
/// The text file must hold both the deeds and the seed, and the career must be chosen to suit them,
/// because the text isn't searched for a career.
/// </summary>
public class ReplayTests
{
    /// <summary>
    /// The environment variable CAREER selects the player: "hour" and "month" have their own
    /// careers, and any other value, or none, gives the year's. Without the text file, the test
    /// fails before a game is started.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void Replay()
    {
        ITestOutputHelper? output = TestContext.Current.TestOutputHelper;
        string text = File.ReadAllText("/tmp/team/player/replay.txt");
        // Each match has the form new(Kind, "name", 0.5f, 2f) and becomes one deed, in the order
        // of the text. The kind must be a bare name: with a type and a dot before it, the pattern
        // doesn't match and the deed is silently left out. A matched kind that eDeed doesn't know
        // throws. The invariant culture keeps the point as decimal separator on every machine.
        Deed[] deeds = [.. Regex.Matches(text, """new\((\w+), "(.*?)", (\S+)f, (\S+)f\)""").Select(m => new Deed(Enum.Parse<eDeed>(m.Groups[1].Value), m.Groups[2].Value, float.Parse(m.Groups[3].Value, CultureInfo.InvariantCulture), float.Parse(m.Groups[4].Value, CultureInfo.InvariantCulture)))];
        using Career career = Environment.GetEnvironmentVariable("CAREER") switch { "hour" => Careers.Hour(), "month" => Careers.Month(), _ => Careers.Year() };
        // The first "Seed " followed by digits counts, so "Seed 17" gives 17. A text without it
        // makes the parsing throw.
        ulong seed = ulong.Parse(Regex.Match(text, @"Seed (\d+)").Groups[1].Value);
        // Declared after the career, so it is disposed before the career that it plays on.
        using var hand = new Hand(career.GoOn(seed), Fights.Ways);
        // Set before the first deed, so that no logged line is lost. The text in brackets is the
        // first active label of the current message box with more than 8 characters, which passes
        // over short captions.
        hand.Log = line => output?.WriteLine($"{hand.World.RunTime.TotalSeconds:0.0} {GameManager.Instance.GetCurrentGameType()} {string.Join('>', MessageBoxManager.Instance.GetCurrentMessageBoxType())} {MainMenu.Instance.GetCurrentMenu()} {(GameManager.Instance.IsPause() ? "paused " : "")}{Toasts()} [{(MessageBoxManager.Instance.GetCurrentMessageBoxObject()?.GetBelow<Label>().FirstOrDefault(l => l.Object.IsActive && l.Text.Length > 8)?.Text)}]| {line}");
        foreach (Deed deed in deeds)
            hand.Do(deed);
    }
    /// <summary>
    /// The last active label with text wins. Its line breaks become spaces so that the toast
    /// doesn't split the log entry, and without such a label the result is empty.
    /// </summary>
    static string Toasts() => Toast.Instance.Object.GetBelow<Label>().Where(l => l.Object.IsActive && l.Text.Length > 0).Select(l => l.Text.ReplaceLineEndings(" ")).LastOrDefault() ?? "";
}
