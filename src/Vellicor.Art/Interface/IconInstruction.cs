using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>One line of an icon's text, whose notation <see cref="IconTable"/> explains: words, then numbers, a colour and a shape, if it has them.</summary>
sealed partial class IconInstruction
{
    readonly float[] numbers;
    readonly string hexColor;
    readonly string shape;

    public IconInstruction(string line)
    {
        Match match = LinePattern().Match(line);
        if (!match.Success)
            throw new FormatException($"Not a line of an icon: {line}");
        Command = match.Groups["command"].Value;
        numbers = ParseNumbers(match.Groups["numbers"].Value);
        hexColor = match.Groups["color"].Value;
        shape = match.Groups["shape"].Value;
    }

    /// <summary>
    /// The words at the beginning of the line: a command such as "fill" or "icon magic shield", or a colour such as "steel dark", in whose two tones a shape is
    /// drawn.
    /// </summary>
    public string Command { get; }

    /// <summary>The first word of the line, such as "fill", "steel" or "icon".</summary>
    public string FirstWord => Command.Split(' ')[0];

    /// <summary>What follows the first word, such as "magic shield" after "icon".</summary>
    public string WordsAfterFirst => Command[(FirstWord.Length + 1)..];

    public SKColor GetColor() => Color.FromHex(hexColor);

    public float GetNumber(int index, float fallback = 0f) => index < numbers.Length ? numbers[index] : fallback;

    public SKPath GetShape()
    {
        string kind = shape.Split(' ')[0];
        if (kind is not ("disc" or "star" or "box"))
            return Pen.GetSvgPath(shape);

        float[] measures = ParseNumbers(shape[(kind.Length + 1)..]);
        float x = measures[0];
        float y = measures[1];
        return kind switch
        {
            "disc" => Paths.CreateOval(x, y, radiusX: measures[2], radiusY: measures[2]),
            "star" => Paths.CreateStar(radius: measures[2], innerRatio: measures[3]).Translate(x, y),
            _ => Paths.CreateBox(x, y, width: measures[2], height: measures[3], radius: measures[4]),
        };
    }

    static float[] ParseNumbers(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => float.Parse(number, CultureInfo.InvariantCulture))];

    [GeneratedRegex("""^(?<command>icon [a-z ]+?|[a-z][a-z ]*?)(?<numbers>( -?\d{0,3}(\.\d+)?(?= |$))+)?( (?<color>[0-9A-F]{6,8}))?( (?<shape>(M|disc|star|box).*))?$""")]
    private static partial Regex LinePattern();
}
