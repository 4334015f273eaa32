namespace Vellicor.Game;

/// <summary>A window with a text that the player only reads.</summary>
public sealed class SimpleOK : SimpleMessage
{
    [Window(eWindowType.SimpleOK, HidesAssets = true)]
    public static SceneObject Build() => Build<SimpleOK>();
}
