namespace Vellicor.Game;

/// <summary>The portrait of a hero on the raid's screen. A touch makes the hero the leader of the party.</summary>
public sealed class RaidHeroPortrait : Component
{
    const float Top = 12f, DeadOpacity = 0.45f;
    const float MarkerWidth = 40f, MarkerHeight = 8f, MarkerTop = -11f;

    // Assigned by Build.
    HeroIcon heroIcon = null!;
    SceneObject leaderMarker = null!;
    KitButton button = null!;

    public Unit Unit { get; private set; } = null!;

    /// <param name="setLeader">Called with the hero's unit when the player touches the portrait.</param>
    internal static RaidHeroPortrait Build(SceneObject parent, float x, float size, Unit unit, Action<Unit> setLeader)
    {
        Panel panel = Kit.Panel(parent, "hero", new Rect(x, Top, size, size));
        RaidHeroPortrait heroPortrait = panel.Object.AddComponent<RaidHeroPortrait>();
        heroPortrait.Unit = unit;
        heroPortrait.button = KitButton.Build(panel.Object, new Rect(0f, 0f, size, size), "cell C", () => setLeader(unit));
        heroPortrait.heroIcon = Kit.Hero(heroPortrait.button.Face, 0f, 0f, size);
        if (unit.hero is not null)
            heroPortrait.heroIcon.Init(unit.hero);

        var markerBox = new Rect((size - MarkerWidth) / 2f, MarkerTop, MarkerWidth, MarkerHeight);
        heroPortrait.leaderMarker = Kit.NineSlice(panel.Object, markerBox, "slider fill").Object;
        heroPortrait.leaderMarker.SetActive(false);
        return heroPortrait;
    }

    /// <summary>Shows or hides the marker of the party's leader on this portrait.</summary>
    public void ShowLeaderMarker(bool isSelected) => leaderMarker.SetActive(isSelected);

    public void SetDead()
    {
        button.Button.IsTouchable = false;
        heroIcon.Icon.IsGrey = true;
        heroIcon.Icon.Color = Color.White.WithOpacity(DeadOpacity);
    }
}
