namespace Vellicor.LocalServer;

/// <summary>The gear that people find who have come this far.</summary>
readonly record struct Outfit(eItemQuality Quality)
{
    public static Outfit At(int record) => new(record switch { < 100 => eItemQuality.C, < 1000 => eItemQuality.B, < 10_000 => eItemQuality.A, _ => eItemQuality.S });
}
