/*
 * Draws the head in its own coordinates, with the place, turn and scale supplied by Body. The
 * sketches follow from back to front: horns behind the head, then patch, paint, beard, scarf,
 * front hair and finally the hat. Hair that hangs behind the body is not part of this; Behind
 * draws it much earlier.
 */
namespace Vellicor.Art;

sealed partial class Humanoid
{
    /// <summary>Hats that leave no room for the hair in front.</summary>
    static readonly string[] coveringHats =
    [
        "greathelm", "chaos", "skullhelm", "knight", "horned", "helm", "winged", "legion", "coif", "kettle", "lamp",
        "hood", "headscarf", "mask", "turban", "wizard", "mitre", "straw", "tricorn", "furhat",
    ];

    /// <summary>
    /// Also feeds the haired mark in SetForms, so the head sketch and the choice of front hair
    /// agree.
    /// </summary>
    bool HasHair => look.GetForm("hair") != "bald" && race is "human" or "elf" or "orc" or "troll" or "goblin" or "demon" or "rotten";

    void Head()
    {
        string hair = look.GetForm("hair", "short");
        if (look.Has("horns"))
            Use("face/horns");
        // Elves and demons share the human head, and fish the lizard's; the elf mark in the scheme
        // lets the shared sketch tell an elf apart. A race without a case needs a head sketch of
        // its own name.
        Use("head/" + race switch { "elf" or "demon" => "human", "fish" => "lizard", _ => race });
        if (look.Has("patch"))
            Use("face/patch");
        if (look.Has("paint"))
            Use("face/paint");
        // The beard sketch reads its colour under the name hair, so that name is overridden for
        // this one call. Without a second word the beard matches the hair.
        if (look.Has("beard"))
            Use("beard/" + look.GetForm("beard"), new SketchVariables(scheme).Set("hair", look.GetColor("beard", 1, scheme.GetColor("hair"))));
        if (look.Has("scarf"))
            Use("face/scarf");
        // A covering hat drops only the front hair. With hat=legion,gold and long hair, the length
        // behind the back is still drawn.
        if (HasHair && !coveringHats.Contains(hat))
            Use("hair/" + (hair is "pony" or "bun" ? "long" : hair));
        if (hat.Length > 0)
            Use("hat/" + hat);
    }
}
