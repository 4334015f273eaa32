namespace Vellicor.Game;

/// <summary>
/// The figure of a unit: reads place, facing, clip, colour and size from <see cref="Unit"/> and shows them.
/// The pool keeps one for each unit on the field.
/// </summary>
[NotYet]
public sealed class UnitView : Component
{
    /// <summary>Effects over the unit's head and on its body hang below these.</summary>
    public SceneObject headEffectContainer = null!, bodyEffectContainer = null!;

    /// <summary>None while the pool keeps the figure.</summary>
    public Unit? unit;

    [Template(eGamePrefabType.Unit, "Unit")]
    static SceneObject Build()
    {
        var figure = new SceneObject("Unit");
        UnitView view = figure.Add<UnitView>();
        view.headEffectContainer = new SceneObject("HeadEffectContainer", figure);
        view.bodyEffectContainer = new SceneObject("BodyEffectContainer", figure);
        return figure;
    }
}
