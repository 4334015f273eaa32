/*
 * Builds a touchable hero portrait whose touch only calls the given action, so the leader's bar
 * changes only when the caller uses SetSelect.
 */
namespace Vellicor.Game;

/// <summary>A hero's face in a raid. A touch makes it the leader.</summary>
public sealed class RaidUnitItem : Component
{
    HeroIcon portrait = null!;    // bound by Build
    SceneObject marker = null!;
    KitButton button = null!;

    public Unit Unit { get; private set; } = null!;

    internal static RaidUnitItem Build(SceneObject parent, float x, float size, Unit unit, Action<Unit> lead)
    {
        Panel panel = Kit.Panel(parent, "hero", new Rect(x, 12f, size, size));
        RaidUnitItem item = panel.Object.AddComponent<RaidUnitItem>();
        item.Unit = unit;
        item.button = KitButton.Build(panel.Object, new Rect(0f, 0f, size, size), "cell C", () => lead(unit));
        item.portrait = Kit.Hero(item.button.Content, 0f, 0f, size);
        if (unit.characterInfo is { } hero)
            item.portrait.Init(hero);
        // For a size of 96, the bar spans 28 to 68, centred over the button. Its top at -11 stays
        // inside the parent because the panel starts at 12.
        item.marker = Kit.NineSlice(panel.Object, new Rect(size / 2f - 20f, -11f, 40f, 8f), "slider fill").Object;
        item.marker.SetActive(false);
        return item;
    }

    public void SetSelect(bool isSelected) => marker.SetActive(isSelected);

    public void SetDead()
    {
        // A dead hero can't be chosen by touch any more. The marker stays as it is until SetSelect
        // is called.
        button.Button.IsTouchable = false;
        portrait.Icon.IsGrey = true;
        portrait.Icon.Color = Color.White.WithOpacity(0.45f);
    }
}
