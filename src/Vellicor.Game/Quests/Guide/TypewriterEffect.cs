namespace Vellicor.Game;

/// <summary>
/// Lets a label's text appear letter by letter. The letters still to come are there from the start, but transparent:
/// so the line breaks don't change while the text grows.
/// </summary>
sealed class TypewriterEffect : Component
{
    /// <summary>Markup that makes the following letters transparent.</summary>
    const string TransparentMarkup = "[FFFFFF00]";

    Label label = null!;    // AddTo sets it.
    string text = "";

    float secondsSinceLastLetter;

    /// <summary>How many characters of <see cref="text"/>, markup included, are visible.</summary>
    int visibleLength;

    public float LettersPerSecond { get; set; } = 45f;

    public bool IsFinished => visibleLength >= text.Length;

    public static TypewriterEffect AddTo(Label label)
    {
        TypewriterEffect effect = label.Object.AddComponent<TypewriterEffect>();
        effect.label = label;
        return effect;
    }

    public void Start(string text)
    {
        this.text = text;
        secondsSinceLastLetter = 0f;
        visibleLength = SkipMarkup(0);
        ShowText();
    }

    public void Finish()
    {
        visibleLength = text.Length;
        ShowText();
    }

    protected override void OnFrame()
    {
        if (IsFinished)
            return;

        float secondsPerLetter = 1f / LettersPerSecond;
        secondsSinceLastLetter += FrameTime;
        while (secondsSinceLastLetter >= secondsPerLetter && !IsFinished)
        {
            visibleLength = SkipMarkup(visibleLength + 1);
            secondsSinceLastLetter -= secondsPerLetter;
        }
        ShowText();
    }

    void ShowText()
    {
        if (IsFinished)
        {
            label.Text = text;
            return;
        }
        string visibleText = text[..visibleLength];
        string transparentText = Markup.Strip(text[visibleLength..]);
        label.Text = $"{visibleText}{TransparentMarkup}{transparentText}[-]";
    }

    /// <summary>Returns the index of the first character at or after <paramref name="index"/> that isn't part of markup such as <c>[FF0000FF]</c>.</summary>
    int SkipMarkup(int index)
    {
        while (index < text.Length && text[index] == '[')
            index = text.IndexOf(']', index) + 1;
        return index;
    }
}
