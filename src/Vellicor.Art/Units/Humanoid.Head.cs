/*
 * Draws the head of a humanoid and everything worn on it, layer by layer, with later sketches
 * covering earlier ones. AddHeadOnNeck places and turns the whole head, and AddHead fills it from
 * horns to hat by turning the features of the look into sketch names. Hair is split in two:
 * AddFrontHair belongs to the head and gives way to covering hats, while AddBackHair is placed at
 * the neck on its own, outside the head's rotation and scale.
 */
namespace Vellicor.Art;

sealed partial class Humanoid
{
    /// <summary>Hats that hide the hair in front.</summary>
    static readonly string[] coveringHats =
    [
        "greathelm", "chaos", "skullhelm", "knight", "horned", "helm", "winged", "legion", "coif", "kettle", "lamp",
        "hood", "headscarf", "mask", "turban", "wizard", "mitre", "straw", "tricorn", "furhat",
    ];

    /// <summary>
    /// Only the word "bald" rules hair out, so a look that names no hair still counts as haired,
    /// and AddFrontHair then picks "short". Races outside this list, such as fish or skeleton, get
    /// no front hair even if their look names some.
    /// </summary>
    bool HasHair => look.GetForm("hair") != "bald" && race is "human" or "elf" or "orc" or "troll" or "goblin" or "demon" or "rotten";

    void AddHeadOnNeck()
    {
        // The look's headx and heady shift the head from the neck and are 0 if absent; y grows
        // downward, so a negative heady raises the head.
        float x = HipToNeckX + look.GetNumber("headx", 0f);
        float y = HipToNeckY + look.GetNumber("heady", 0f);
        const float leanCompensation = 0.7f;    // a leaning body still looks ahead
        // With a head angle of 0 and a lean of 10 degrees, this gives -7, which takes back most of
        // the lean and leaves 3 degrees of it.
        float rotation = pose.HeadAngle - pose.LeanAngle * leanCompensation;
        float scale = look.GetNumber("head", DefaultHeadScale);
        // AddHead draws around its own origin, so position, rotation and size apply to the face,
        // hair and hat together.
        drawing.AddTransformed(AddHead, x, y, rotation, scale, scale);
    }

    void AddHead()
    {
        // Horns come before the head so that the head covers their roots.
        if (look.HasFeature("horns"))
            AddSketch("face/horns");
        AddSketch("head/" + GetHeadForm());
        if (look.HasFeature("patch"))
            AddSketch("face/patch");
        if (look.HasFeature("paint"))
            AddSketch("face/paint");
        // The beard must precede the scarf, which lies over it.
        if (look.HasFeature("beard"))
            AddBeard();
        if (look.HasFeature("scarf"))
            AddSketch("face/scarf");
        // Covering hats drop the front hair altogether, since it could stick out around them; a
        // circlet or crown is not in that list and leaves it visible.
        bool isFrontHairVisible = HasHair && !coveringHats.Contains(hat);
        if (isFrontHairVisible)
            AddFrontHair();
        // The hat comes last because it lies over both hair and face. Without a hat the name is
        // empty, and there would be no sketch to look up.
        if (hat.Length > 0)
            AddSketch("hat/" + hat);
    }

    /// <summary>
    /// Elves and demons share the human head, and fish that of the lizard. Any other race is used
    /// as the sketch name itself, so a new race needs either a head sketch of its own or a case
    /// here.
    /// </summary>
    string GetHeadForm() => race switch
    {
        "elf" or "demon" => "human",
        "fish" => "lizard",
        _ => race,
    };

    void AddBeard()
    {
        // The beard sketch reads its colour under the name "hair", so the beard gets variables of
        // its own and the hair can differ from it.
        var beardVariables = new SketchVariables(variables);
        // A beard without a colour matches the hair: Highlord with hair=long,white and beard=full
        // gets a white one. This is also why a bald hero may still name a hair colour.
        beardVariables.Set("hair", look.GetColor("beard", variables.GetColor("hair"), UnitLook.ColorIndexAfterForm));
        AddSketch("beard/" + look.GetForm("beard"), beardVariables);
    }

    void AddFrontHair()
    {
        string hair = look.GetForm("hair", "short");
        // Tied hair looks like long hair from the front; what sets a pony or bun apart is drawn by
        // AddBackHair.
        bool isLongBehind = hair is "pony" or "bun";
        AddSketch("hair/" + (isLongBehind ? "long" : hair));
    }

    /// <summary>Adds the hair that hangs down behind the body.</summary>
    void AddBackHair()
    {
        string hair = look.GetForm("hair");
        // Other forms, such as short or bob, have no part behind the body. Hats are not considered
        // here, so long hair can hang out below a hood that hides its front.
        if (hair is not ("long" or "hime" or "pony" or "twin" or "bun"))
            return;
        // The hime form has a front sketch of its own but shares the back of long hair, the
        // reverse of pony and bun, which share the front.
        bool looksLikeLongHairFromBehind = hair == "hime";
        string form = looksLikeLongHairFromBehind ? "long" : hair;
        // The hair follows the swing of the pose at four fifths: a swing of 5 becomes 4.
        SketchVariables hairVariables = new SketchVariables(variables).Set("swing", pose.Swing * 0.8f);
        AddSketchAt(HipToNeckX, HipToNeckY, "hairback/" + form, hairVariables);
    }
}
