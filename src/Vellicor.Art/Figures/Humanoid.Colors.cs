/*
 * Translates a look into the variables that the sketches of a humanoid read by name. Colors makes
 * the set with all colours, using race, torso, hat and isSkeleton, which the constructor must have
 * assigned. SetForms then writes numbers and marks into the finished scheme and also needs the
 * pose, the width and isMounted. Where a look names no colour, one is derived from race, armour or
 * another colour, so a short look still gives a matching figure.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the body's sketches ask for by name.</summary>
sealed partial class Humanoid
{
    /// <summary>
    /// Switches the fallbacks for shoulder, bracers, gloves, trousers and boots to metal or dark
    /// tones, and gives the body a round shoulder piece by default.
    /// </summary>
    bool IsPlated => torso is "plate" or "scales";

    /// <summary>
    /// Works without reading the scheme, because the constructor calls it to create that very
    /// field.
    /// </summary>
    SketchVariables Colors()
    {
        // The race only supplies the fallback. Races such as orc and troll use their own name as a
        // colour name, so renaming that palette colour would break them; a race without a case,
        // such as elf, falls to skin1.
        SKColor skin = look.GetVariedColor("skin", 0, race switch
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
        // Hair reads place 1 because its place 0 holds the shape: in hair=short,umber the colour
        // is umber. Cloth and second have no shape and read place 0.
        SKColor cloth = look.GetVariedColor("cloth", 0, "blue"), second = look.GetVariedColor("second", 0, "brown"), hair = look.GetVariedColor("hair", 1, "brown");
        SKColor metal = look.GetColor("metal", 0, "steel"), trim = look.GetColor("trim", 0, "gold");
        // Divides hats by material for the fallback colour: these follow the cloth, a crown is
        // gold and the others follow the metal.
        bool isClothHat = hat is "hood" or "wizard" or "mitre" or "turban" or "band" or "feather" or "mask"
            or "straw" or "tricorn" or "furhat" or "antlers" or "leaves" or "headscarf";
        bool isFurry = torso == "fur";
        // Gloves, when not named, are darkened metal on a plated body, but a skeleton keeps its
        // bone hands even in plate. Fur forces trousers and boots to the cloth colour, a bull's
        // trousers and a troll's boots are forced to the skin, and in these cases the look's own
        // words for them are not read.
        return new SketchVariables()
            .Set("skin", skin).Set("cloth", cloth).Set("second", second).Set("metal", metal).Set("trim", trim).Set("hair", hair)
            .Set("brow", hair.Darken(0.35f))
            .Set("eyes", look.GetColor("eyes", 0, race switch
            {
                "orc" or "troll" => "amber",
                "goblin" or "skeleton" => "red",
                "demon" or "rotten" => "yellow",
                "shadow" => "cyan",
                _ => "blue",
            }))
            .Set("crest", look.GetColor("crest", 0, "orange")).Set("horn", look.GetColor("horns", 0, "bone")).Set("paint", look.GetColor("paint", 0, "red"))
            .Set("scarf", look.GetColor("scarf", 0, "red"))
            .Set("hat", look.GetColor("hat", 1, hat == "crown" ? Palette.GetColor("gold") : isClothHat ? cloth : metal))
            .Set("gem", look.GetColor("gem", 0, "red")).Set("plume", look.GetColor("plume", 0, "red"))
            .Set("cape", look.GetColor("cape", 0, "red")).Set("collar", look.GetColor("collar", 0, "tan")).Set("wing", look.GetVariedColor("wings", 1, "white"))
            .Set("belt", look.GetColor("belt", 0, IsRobed ? "brown" : "umber"))
            .Set("plate", look.GetColor("shoulder", 1, IsPlated ? metal : second))
            .Set("bracer", look.GetColor("bracer", 0, IsPlated ? metal.Darken(0.1f) : second))
            .Set("hand", look.GetColor("gloves", 0, IsPlated && !isSkeleton ? metal.Darken(0.18f) : skin))
            .Set("trousers", isFurry ? cloth : race == "bull" ? skin : look.GetColor("trousers", 0, IsPlated ? "dark" : "umber"))
            .Set("boot", isFurry ? cloth : race == "troll" ? skin : look.GetColor("boots", 0, IsPlated ? "iron" : "umber"));
    }

    /// <summary>The numbers; those that answer "if" are 1 or 0.</summary>
    void SetForms()
    {
        // Kind and stern exclude each other and are both 0 for a woman, so a sketch can add one
        // face for each mark without overlap.
        bool isWoman = look.Has("woman"), isKind = look.Has("kind");
        // The mounted body gets a shorter foot number, 12 instead of 20. Swing comes from the
        // pose, so this part of the scheme differs from one moment of a clip to the next.
        scheme.Set("wide", wide).Set("swing", pose.Cloth.X).Set("foot", isMounted ? 12f : 20f);
        Mark("mounted", isMounted);
        Mark("woman", isWoman);
        Mark("elf", race == "elf");
        Mark("kind", isKind && !isWoman);
        Mark("stern", !isKind && !isWoman);
        // Only the word bald counts here. A look with no word for hair is not bare, since Head
        // falls back to short hair.
        Mark("bare", look.GetForm("hair") == "bald" && hat.Length == 0);
        Mark("haired", HasHair);
        Mark("hooded", hat is "hood" or "coif" or "helm" or "horned" or "winged" or "legion" or "headscarf");
        Mark("closed", hat is "greathelm" or "chaos" or "skullhelm" or "knight" or "mask");
        Mark("scarred", look.Has("scarred"));
        Mark("plumed", look.Has("plume"));
        Mark("hemmed", look.Has("hemmed"));
        // The mere presence of an eye colour lights the eyes; eyes coloured by race alone stay
        // unlit.
        Mark("glowing", look.Has("eyes"));
        Mark("tabard", look.Has("tabard"));
    }

    /// <summary>
    /// Needs the scheme to exist already, which is why SetForms runs last in the constructor.
    /// </summary>
    void Mark(string name, bool isSet) => scheme.Set(name, isSet ? 1f : 0f);
}
