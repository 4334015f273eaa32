namespace Vellicor.Game;

/// <summary>Lets a text appear letter by letter. Its lines stand where they will be from the start.</summary>
sealed class TypewriterEffect : Component
{
    const string Unseen = "[FFFFFF00]";

    Label label = null!;    // bound by On
    string text = "";
    float sumTime;

    /// <summary>How much of the text, markup included, is shown.</summary>
    int shown;

    public float LettersPerSecond { get; set; } = 45f;

    public bool IsFinished => shown >= text.Length;

    public static TypewriterEffect On(Label label)
    {
        TypewriterEffect effect = label.Object.AddComponent<TypewriterEffect>();
        effect.label = label;
        return effect;
    }

    public void Begin(string text)
    {
        (this.text, sumTime) = (text, 0f);
        shown = SkipMarkup(0);
        ShowText();
    }

    public void Finish()
    {
        shown = text.Length;
        ShowText();
    }

    protected override void OnFrame()
    {
        if (IsFinished)
            return;
        sumTime += FrameTime;
        for (; sumTime >= 1f / LettersPerSecond && !IsFinished; sumTime -= 1f / LettersPerSecond)
            shown = SkipMarkup(shown + 1);
        ShowText();
    }

    void ShowText() => label.Text = IsFinished ? text : $"{text[..shown]}{Unseen}{Markup.Strip(text[shown..])}[-]";

    /// <summary>Markup takes no time.</summary>
    int SkipMarkup(int place)
    {
        while (place < text.Length && text[place] == '[')
            place = text.IndexOf(']', place) + 1;
        return place;
    }
}
