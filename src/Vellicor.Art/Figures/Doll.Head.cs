/*
 * Draws the head from back to front, choosing each sketch by a word of the look. Horns come first,
 * then the head, beard, scarf, front hair and hat, so later sketches lie over earlier ones.
 * HasHair and the list of covering hats together decide whether front hair is drawn.
 */
namespace Vellicor.Art;

sealed partial class Doll
{
    /// <summary>Hats that leave no room for the hair in front.</summary>
    static readonly string[] coveringHats =
        ["greathelm", "chaos", "skullhelm", "knight", "hood", "wizard", "horned", "helm", "winged", "coif", "kettle", "turban", "mitre", "mask", "straw", "tricorn", "furhat", "visor"];

    /// <summary>
    /// The race pattern is tested as a whole before the baldness, so bald applies to every race in
    /// the list and not only to the demon.
    /// </summary>
    bool HasHair => race is "human" or "elf" or "orc" or "troll" or "goblin" or "demon" && look.Form("hair") != "bald";

    void Head()
    {
        string hair = look.Form("hair", "short");
        if (look.Has("horns"))
            Use("face/horns");
        Use("head/" + race switch { "elf" or "demon" => "human", "fish" => "lizard", _ => race });
        if (look.Has("beard"))
            Use("beard/" + look.Form("beard"));
        if (look.Has("scarf"))
            Use("face/scarf");
        // Pony and bun share the front of long hair. A hat outside the list, such as a crown, is
        // drawn over the hair.
        if (HasHair && !coveringHats.Contains(hat))
            Use("hair/" + (hair is "pony" or "bun" ? "long" : hair));
        if (hat.Length > 0)
            Use("hat/" + hat);
    }
}
