/*
 * Turns the words of a look into the named colours and numbers that the body's sketches read.
 * Colors builds a new Scheme from the look, race, torso and hat, and SetForms then adds the
 * numbers to the scheme field, so that field must be assigned before SetForms runs. SetForms also
 * reads the pose, the width and HasHair. Colours that a look leaves out are derived from others,
 * such as brows from hair and bracers from metal.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the body's sketches ask for by name.</summary>
sealed partial class Doll
{
    /// <summary>
    /// Decides several fallbacks in Colors at once: shoulder, bracers, gloves, trousers and boots
    /// turn to metal tones.
    /// </summary>
    bool IsPlated => torso is "plate" or "scales";

    /// <summary>
    /// Reads look, race, torso, hat and isSkeleton but not the scheme, so it can run while the
    /// scheme is still being made.
    /// </summary>
    Scheme Colors()
    {
        // Several races share their name with a palette colour and pass it straight on; the others
        // are mapped to one, and an unlisted race gets skin1.
        SKColor skin = look.Cloth("skin", 0, race switch
        {
            "orc" or "troll" or "goblin" or "demon" or "fish" => race,
            "cyclops" => "skin3",
            "skeleton" => "bone",
            "rotten" => "rot",
            "lizard" => "green",
            "shadow" => "pale",
            "yeti" => "sky",
            "bull" => "brown",
            _ => "skin1",
        });
        SKColor cloth = look.Cloth("cloth", 0, "blue"), second = look.Cloth("second", 0, "brown"), hair = look.Cloth("hair", 1, "brown");
        SKColor metal = look.Tint("metal", 0, "steel"), trim = look.Tint("trim", 0, "gold");
        // Cloth hats without a colour of their own follow the cloth, a crown is gold, and the
        // remaining hats follow the metal.
        bool isClothHat = hat is "hood" or "wizard" or "mitre" or "turban" or "band" or "feather" or "mask"
            or "straw" or "tricorn" or "furhat" or "antlers" or "leaves" or "headscarf";
        bool isFurry = torso == "fur";
        // Fur covers the legs, so trousers and boots then take the cloth colour whatever the look
        // says. In the same way a bull's trousers and a troll's boots take the skin, which leaves
        // them bare.
        return new Scheme()
            .With("skin", skin).With("cloth", cloth).With("second", second).With("metal", metal).With("trim", trim).With("hair", hair)
            .With("brow", hair.Darker(0.35f))
            .With("eyes", look.Tint("eyes", 0, race switch
            {
                "orc" or "troll" => "amber",
                "goblin" or "skeleton" => "red",
                "demon" or "rotten" => "yellow",
                "shadow" => "cyan",
                _ => "blue",
            }))
            .With("crest", look.Tint("crest", 0, "orange")).With("horn", look.Tint("horns", 0, "bone")).With("paint", look.Tint("paint", 0, "red"))
            .With("scarf", look.Tint("scarf", 0, "red"))
            .With("hat", look.Tint("hat", 1, hat == "crown" ? Palette.Find("gold") : isClothHat ? cloth : metal))
            .With("gem", look.Tint("gem", 0, "red")).With("plume", look.Tint("plume", 0, "red"))
            .With("cape", look.Tint("cape", 0, "red")).With("collar", look.Tint("collar", 0, "tan")).With("wing", look.Cloth("wings", 1, "white"))
            .With("belt", look.Tint("belt", 0, IsRobed ? "brown" : "umber"))
            .With("plate", look.Tint("shoulder", 1, IsPlated ? metal : second))
            .With("bracer", look.Tint("bracer", 0, IsPlated ? metal.Darker(0.1f) : second))
            .With("hand", look.Tint("gloves", 0, IsPlated && !isSkeleton ? metal.Darker(0.18f) : skin))
            .With("trousers", isFurry ? cloth : race == "bull" ? skin : look.Tint("trousers", 0, IsPlated ? "dark" : "umber"))
            .With("boot", isFurry ? cloth : race == "troll" ? skin : look.Tint("boots", 0, IsPlated ? "iron" : "umber"));
    }

    /// <summary>The numbers; those that answer "if" are 1 or 0.</summary>
    void SetForms()
    {
        // A woman is neither kind nor stern: both marks are 0 for her, and a man has exactly one
        // of them at 1.
        bool isWoman = look.Has("woman"), isKind = look.Has("kind");
        scheme.With("wide", wide).With("swing", pose.Cloth.X).With("foot", isMounted ? 12f : 20f);
        Mark("mounted", isMounted);
        Mark("woman", isWoman);
        Mark("elf", race == "elf");
        Mark("kind", isKind && !isWoman);
        Mark("stern", !isKind && !isWoman);
        Mark("bare", look.Form("hair") == "bald" && hat.Length == 0);
        Mark("haired", HasHair);
        Mark("hooded", hat is "hood" or "coif" or "helm" or "horned" or "winged" or "legion" or "headscarf");
        Mark("closed", hat is "greathelm" or "chaos" or "skullhelm" or "knight" or "mask");
        Mark("scarred", look.Has("scarred"));
        Mark("plumed", look.Has("plume"));
        Mark("hemmed", look.Has("hemmed"));
        // Naming an eye colour in the look is what makes the eyes glow; the fallback colours by
        // race do not.
        Mark("glowing", look.Has("eyes"));
        Mark("tabard", look.Has("tabard"));
    }

    /// <summary>
    /// Writes into the shared scheme, so a name used twice would meet the value set before it.
    /// </summary>
    void Mark(string name, bool isSet) => scheme.With(name, isSet ? 1f : 0f);
}
