namespace Vellicor.Game;

/// <summary>Something to read.</summary>
public sealed class SimpleOK : SimpleMessage
{
    [Window(eMessageBoxType.SimpleOK, HidesAssets = true)]
    public static SceneObject Build() => Build<SimpleOK>();
}
