/*
 * Fills the variables through which a look, a pose and an animation reach the sketches of a body.
 * The constructor runs SetColors and then SetMeasuresAndConditions, once race, torso, hat,
 * shoulderScale and pose are set, because both methods and their helpers read those fields. A
 * colour that the look names wins; otherwise a fallback follows from race, torso or hat, or from a
 * colour worked out earlier. The keys set here are the names that sketches look up, so renaming
 * one means changing the sketches too.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Sets the variables that the sketches of bodies, heads, hats and weapons read.</summary>
sealed partial class Humanoid
{
    /// <summary>
    /// Hats that take the cloth colour when the look gives them none. A hat missing from this list
    /// falls back to metal, so a new hat of fabric, straw or leaves needs an entry here.
    /// </summary>
    static readonly string[] clothHats =
        ["hood", "wizard", "mitre", "turban", "band", "feather", "mask", "straw", "tricorn", "furhat", "antlers", "leaves", "headscarf"];

    void SetColors()
    {
        // Skin, cloth, second cloth and metal come first because they are the fallbacks of hat,
        // plate, bracer, hand, trousers and boots below.
        SKColor skin = look.GetColorVariedByUnit("skin", GetUsualSkin());
        SKColor cloth = look.GetColorVariedByUnit("cloth", "blue");
        SKColor secondCloth = look.GetColorVariedByUnit("second", "brown");
        // The word for hair starts with its form, as in "hair=short,orange", so its colour is read
        // from the place after the form. Hat, wings and shoulder are written the same way.
        SKColor hair = look.GetColorVariedByUnit("hair", "brown", UnitLook.ColorIndexAfterForm);
        SKColor metal = look.GetColor("metal", "steel");
        // Some keys differ from the word in the look: "plate" reads shoulder, "hand" reads gloves
        // and "boot" reads boots. With "torso=plate metal=iron" and no further words, the shoulder
        // plate is iron, the bracers are iron darkened by 0.1 and the hands iron darkened by 0.18.
        // A skeleton in the same armour keeps bare hands in its skin colour.
        variables
            .Set("skin", skin)
            .Set("cloth", cloth)
            .Set("second", secondCloth)
            .Set("hair", hair)
            .Set("brow", hair.Darken(0.35f))
            .Set("metal", metal)
            .Set("trim", look.GetColor("trim", "gold"))
            .Set("eyes", look.GetColor("eyes", GetUsualEyeColor()))
            .Set("crest", look.GetColor("crest", "orange"))
            .Set("horn", look.GetColor("horns", "bone"))
            .Set("paint", look.GetColor("paint", "red"))
            .Set("scarf", look.GetColor("scarf", "red"))
            .Set("hat", look.GetColor("hat", GetUsualHatColor(cloth, metal), UnitLook.ColorIndexAfterForm))
            .Set("gem", look.GetColor("gem", "red"))
            .Set("plume", look.GetColor("plume", "red"))
            .Set("cape", look.GetColor("cape", "red"))
            .Set("collar", look.GetColor("collar", "tan"))
            .Set("wing", look.GetColorVariedByUnit("wings", "white", UnitLook.ColorIndexAfterForm))
            .Set("belt", look.GetColor("belt", IsRobed ? "brown" : "umber"))
            .Set("plate", look.GetColor("shoulder", IsArmoured ? metal : secondCloth, UnitLook.ColorIndexAfterForm))
            .Set("bracer", look.GetColor("bracer", IsArmoured ? metal.Darken(0.1f) : secondCloth))
            .Set("hand", look.GetColor("gloves", IsArmoured && !isSkeleton ? metal.Darken(0.18f) : skin))
            .Set("trousers", GetTrouserColor(skin, cloth))
            .Set("boot", GetBootColor(skin, cloth));
    }

    /// <summary>
    /// Used only if the look has no skin of its own: "race=orc" alone gives "orc", but the ogre
    /// preset, "race=orc skin=tan", gives tan. Each result must be a colour name that the palette
    /// knows, so a race may return its own name only if the palette has it.
    /// </summary>
    string GetUsualSkin() => race switch
    {
        "orc" or "troll" or "goblin" or "demon" or "fish" => race,    // the palette has colours of these names
        "cyclops" => "skin3",
        "skeleton" => "bone",
        "rotten" => "rot",
        "lizard" => "green",
        "shadow" => "pale",
        "yeti" => "sky",
        "bull" => "brown",
        _ => "skin1",
    };

    /// <summary>
    /// This fallback does not make eyes glow: the condition "glowing" depends on the word "eyes"
    /// being in the look, even if it names the same colour.
    /// </summary>
    string GetUsualEyeColor() => race switch
    {
        "orc" or "troll" => "amber",
        "goblin" or "skeleton" => "red",
        "demon" or "rotten" => "yellow",
        "shadow" => "cyan",
        _ => "blue",
    };

    SKColor GetUsualHatColor(SKColor cloth, SKColor metal)
    {
        // Crown has to be tested first, since it is not among the cloth hats and would otherwise
        // turn out in the metal colour. "hat=crown,violet" still gives violet, because this method
        // only supplies the fallback.
        if (hat == "crown")
            return Palette.GetColor("gold");
        return clothHats.Contains(hat) ? cloth : metal;
    }

    SKColor GetTrouserColor(SKColor skin, SKColor cloth)
    {
        // Fur covers the legs, so they take the cloth colour and the word "trousers" has no
        // effect. The same holds for a bull's bare legs below.
        if (torso == "fur")
            return cloth;
        if (race == "bull")
            return skin;
        return look.GetColor("trousers", IsArmoured ? "dark" : "umber");
    }

    /// <summary>
    /// Fur and the troll's bare feet come before the look's own boots. A troll with "torso=plate"
    /// therefore has dark trousers but feet in its skin colour, while a bull has legs in its skin
    /// colour but still gets boots.
    /// </summary>
    SKColor GetBootColor(SKColor skin, SKColor cloth)
    {
        if (torso == "fur")
            return cloth;
        if (race == "troll")
            return skin;
        return look.GetColor("boots", IsArmoured ? "iron" : "umber");
    }

    /// <summary>Sets the measures that the sketches use, and the conditions that they test with "if".</summary>
    void SetMeasuresAndConditions()
    {
        bool isWoman = look.HasFeature("woman");
        bool isKind = look.HasFeature("kind");
        // The limits enclose those of IsHitting, 0.42 to 0.6, so the shout begins before the blow
        // lands and outlasts it.
        bool isShoutingAtStrike = clip == AnimationClip.Attack && progress is > 0.36f and < 0.7f;
        bool isBald = look.GetForm("hair") == "bald";
        // Measured down from the hip. On foot the hip stands at y = -23, so 20 ends a robe 3 above
        // the ground; riders get a shorter one.
        float robeEndBelowHip = isMounted ? 12f : 20f;
        // Exactly one of "woman", "kind" and "stern" is true: a look with both "woman" and "kind"
        // counts only as "woman". "hooded" and "closed" share no hat, and a hat in neither list,
        // such as a crown, sets neither. "bare" needs the form "bald" and no hat at all.
        variables
            .Set("wide", shoulderScale)
            .Set("swing", pose.Swing)
            .Set("foot", robeEndBelowHip)
            .Set("shouting", isShoutingAtStrike || clip == AnimationClip.Cheer)
            .Set("blinking", clip == AnimationClip.Blink)
            .Set("mounted", isMounted)
            .Set("woman", isWoman)
            .Set("elf", race == "elf")
            .Set("kind", isKind && !isWoman)
            .Set("stern", !isKind && !isWoman)
            .Set("bare", isBald && hat.Length == 0)
            .Set("haired", HasHair)
            .Set("hooded", hat is "hood" or "coif" or "helm" or "horned" or "winged" or "legion" or "headscarf")
            .Set("closed", hat is "greathelm" or "chaos" or "skullhelm" or "knight" or "mask")
            .Set("scarred", look.HasFeature("scarred"))
            .Set("plumed", look.HasFeature("plume"))
            .Set("hemmed", look.HasFeature("hemmed"))
            .Set("glowing", look.HasFeature("eyes"))
            .Set("tabard", look.HasFeature("tabard"));
    }
}
