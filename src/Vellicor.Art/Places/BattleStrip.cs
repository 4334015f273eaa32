namespace Vellicor.Art;

/// <summary>Pictures that slide past in this order, the last one joining the first.</summary>
sealed record BattleStrip(string Prefix, params Scenery[] Pictures)
{
    public const float Width = 720f, Height = 572f;

    public float Length => Width * Pictures.Length;
    public string GetName(int picture) => Prefix.Contains("{0}") ? string.Format(Prefix, picture + 1) : Prefix;

    /// <summary>The picture that owns a place along the strip.</summary>
    public Scenery GetScenery(float x) => Pictures[(int)((x % Length + Length) % Length / Width) % Pictures.Length];

    /// <summary>A soft line between -1 and 1 that comes back to itself at the end of the strip.</summary>
    public float GetWave(float x, float size, int seed)
    {
        float sum = 0f;
        for (int i = 0; i < 4; i++)
        {
            float turns = MathF.Max(1f, MathF.Round(Length / size * (1f + 0.63f * i)));
            sum += MathF.Sin(MathF.Tau * turns * x / Length + seed * 2.4f + i * 1.7f) / (1f + i);
        }
        return sum / 2.08f;
    }
}
