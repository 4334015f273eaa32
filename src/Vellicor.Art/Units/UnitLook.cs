using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// How one unit looks, as text such as "torso=plate hat=helm,steel near=sword cape". Each word is a feature. After "=" stand its form, which is the
/// name of a sketch, and its colours; features without a form have only colours or a number. Later words replace earlier ones, and "near=-" removes
/// a feature. A word without "=" that is a name in <see cref="LookPresets"/> stands for all words of that preset.
/// <code>
/// body     race skin eyes hair beard horns scarred patch paint kind woman; size wide thick reach head headx heady
/// dress    torso cloth second metal trim tabard trousers boots belt bracer gloves shoulder cape (short, hemmed) collar scarf quiver pack shell wings
/// hats     hat plume gem
/// hands    near (the hand turned to us), far, shield; stance, if the weapon does not decide it
/// mount    mount=horse,coat,mane,blanket; barded
/// beasts   beast main second wings mane horn beak flower eyes, and the conditions that their sketches test
/// </code>
/// </summary>
sealed class UnitLook
{
    public const string NearItemFeature = "near", FarItemFeature = "far";

    /// <summary>
    /// Indexes of the colours among the values of a feature that begin with a form: in "shield=round,red,white", "round" is the form, and the colours "red" and
    /// "white" have the indexes 1 and 2.
    /// </summary>
    public const int ColorIndexAfterForm = 1, SecondColorIndexAfterForm = 2;

    /// <summary>
    /// The values of each feature of this look. In the text "near=sword,steel", the feature is "near", and its values are "sword" and "steel".
    /// </summary>
    readonly Dictionary<string, string[]> features;

    readonly string unitName;
    readonly bool isVaried;

    /// <param name="isVaried">Whether colours such as that of the cloth differ a little from those in the text, in another way for each unit's name.</param>
    public UnitLook(string unitName, string text, bool isVaried)
    {
        this.unitName = unitName;
        this.isVaried = isVaried;
        features = new Dictionary<string, string[]>(StringComparer.Ordinal);
        AddFeatures(text);
    }

    UnitLook(UnitLook original, ReadOnlySpan<string> removedFeatures)
    {
        unitName = original.unitName;
        isVaried = original.isVaried;
        features = new Dictionary<string, string[]>(original.features, StringComparer.Ordinal);
        foreach (string feature in removedFeatures)
            features.Remove(feature);
    }

    public UnitLook RemoveFeatures(params ReadOnlySpan<string> removedFeatures) => new(this, removedFeatures);

    /// <summary>The sketch of the item in the hand turned to us, such as "sword"; empty for none.</summary>
    public string NearItem => GetForm(NearItemFeature);

    /// <summary>The sketch of the item in the hand that is further away from the viewer, such as "bow"; empty for none.</summary>
    public string FarItem => GetForm(FarItemFeature);

    public bool HasFeature(string feature) => features.ContainsKey(feature);

    /// <summary>The form of a feature, such as "plate" for the torso.</summary>
    public string GetForm(string feature, string fallback = "")
    {
        if (!features.TryGetValue(feature, out string[]? values) || values[0].Length == 0)
            return fallback;
        return values[0];
    }

    public float GetNumber(string feature, float fallback) =>
        features.TryGetValue(feature, out string[]? values) ? float.Parse(values[0], CultureInfo.InvariantCulture) : fallback;

    /// <summary>Returns a colour from the text of this look, such as "steel" for the feature "metal" in "metal=steel".</summary>
    /// <param name="index">Index of the colour among the values after "=": 0 in "metal=steel", but 1 in "near=sword,steel".</param>
    public SKColor GetColor(string feature, SKColor fallback, int index = 0)
    {
        if (!features.TryGetValue(feature, out string[]? values) || index >= values.Length || values[index].Length == 0)
            return fallback;
        return Palette.GetColor(values[index]);
    }

    /// <summary>Returns a colour from the text of this look, such as "steel" for the feature "metal" in "metal=steel".</summary>
    /// <param name="fallback">Name of the palette's colour that is returned if the text has none.</param>
    /// <param name="index">Index of the colour among the values after "=".</param>
    public SKColor GetColor(string feature, string fallback, int index = 0) => GetColor(feature, Palette.GetColor(fallback), index);

    /// <summary>
    /// Returns a colour from the text of this look, such as "blue" in "cloth=blue". If this look is varied, the colour differs a little from unit to unit.
    /// </summary>
    /// <param name="index">Index of the colour among the values after "=".</param>
    public SKColor GetColorVariedByUnit(string feature, string fallback, int index = 0)
    {
        SKColor color = GetColor(feature, fallback, index);
        return isVaried ? VaryColor(color, new SeededRandom(unitName + feature)) : color;
    }

    static SKColor VaryColor(SKColor color, SeededRandom random)
    {
        color.ToHsl(out float hue, out float saturation, out float lightness);
        float variedHue = (hue + random.NextFloat(-7f, 7f) + 360f) % 360f;
        float variedSaturation = Math.Clamp(saturation + random.NextFloat(-5f, 5f), 0f, 100f);
        float variedLightness = Math.Clamp(lightness + random.NextFloat(-3f, 3f), 8f, 96f);
        return SKColor.FromHsl(variedHue, variedSaturation, variedLightness);
    }

    void AddFeatures(string text)
    {
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int equalsSign = word.IndexOf('=');
            if (equalsSign < 0)
            {
                AddFeatureOrPreset(word);
                continue;
            }
            string feature = word[..equalsSign];
            string values = word[(equalsSign + 1)..];
            bool isRemoved = values == "-";
            if (isRemoved)
                features.Remove(feature);
            else
                features[feature] = values.Split(',');
        }
    }

    void AddFeatureOrPreset(string word)
    {
        const string valueOfFeatureWithoutForm = "1";
        string? preset = LookPresets.Find(word);
        if (preset is not null)
            AddFeatures(preset);
        else
            features[word] = [valueOfFeatureWithoutForm];
    }
}
