using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>One line of an icon's notation: words, numbers, a colour, a shape.</summary>
sealed partial class IconInstruction
{
    readonly float[] numbers;
    readonly string color, shape;

    public IconInstruction(string text)
    {
        Match match = Pattern().Match(text);
        if (!match.Success)
            throw new FormatException($"Not a line of an icon: {text}");
        Words = match.Groups["words"].Value;
        numbers = Numbers(match.Groups["numbers"].Value);
        color = match.Groups["colour"].Value;
        shape = match.Groups["shape"].Value;
    }

    public string Words { get; }
    public SKColor Color => Art.Color.FromHex(color);

    public float Number(int index, float otherwise = 0f) => index < numbers.Length ? numbers[index] : otherwise;

    public SKPath Shape()
    {
        string word = shape.Split(' ')[0];
        if (word is not ("disc" or "star" or "box"))
            return Pen.GetSvgPath(shape);
        float[] size = Numbers(shape[(word.Length + 1)..]);
        return word switch
        {
            "disc" => Paths.CreateOval(size[0], size[1], size[2], size[2]),
            "star" => Paths.CreateStar(size[2], size[3]).Translate(size[0], size[1]),
            _ => Paths.CreateBox(size[0], size[1], size[2], size[3], size[4]),
        };
    }

    static float[] Numbers(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => float.Parse(number, CultureInfo.InvariantCulture))];

    [GeneratedRegex("""^(?<words>icon [a-z ]+?|[a-z][a-z ]*?)(?<numbers>( -?\d{0,3}(\.\d+)?(?= |$))+)?( (?<colour>[0-9A-F]{6,8}))?( (?<shape>(M|disc|star|box).*))?$""")]
    private static partial Regex Pattern();
}
