namespace Vellicor.Art;

/// <summary>A vowel, given by the two frequencies that a mouth strengthens to form it (formants).</summary>
readonly record struct Vowel(float FirstHz, float SecondHz)
{
    public static readonly Vowel A = new(750f, 1250f);
    public static readonly Vowel E = new(480f, 1850f);
    public static readonly Vowel O = new(460f, 850f);
    public static readonly Vowel U = new(320f, 720f);
}
