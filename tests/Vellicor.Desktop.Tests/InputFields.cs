/*
 * Builds a text field for tests: a background of 400 by 56 at (100, 100) that carries the
 * InputField, and below it the label and the caret, which are assigned to the field here.
 */
using System.Numerics;

namespace Vellicor.Desktop;

static class InputFields
{
    /// <summary>Adds a text field to the scene.</summary>
    public static InputField Add(World world)
    {
        Sprite background = new SceneObject("field", world.Root) { X = 100f, Y = 100f }.AddComponent<Sprite>();
        background.SetPicture(new Atlas("Kit"), "well");
        background.Size = new Vector2(400f, 56f);
        InputField field = background.Object.AddComponent<InputField>();
        field.Label = new SceneObject("text", field.Object).AddComponent<Label>();
        field.Caret = new SceneObject("caret", field.Object).AddComponent<Panel>();
        return field;
    }
}
