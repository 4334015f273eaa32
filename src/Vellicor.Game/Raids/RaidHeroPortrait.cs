namespace Vellicor.Game;

/// <summary>The portrait of a hero on the raid's screen. A touch makes the hero the leader of the party.</summary>
public sealed class RaidHeroPortrait : Component
{
    const float Top = 12f, DeadOpacity = 0.45f;
    const float MarkerWidth = 40f, MarkerHeight = 8f, MarkerTop = -11f;

    // Build sets these.
    HeroIcon portrait = null!;
    SceneObject leaderMarker = null!;
    KitButton button = null!;

    public Unit Unit { get; private set; } = null!;

    /// <param name="setLeader">Called with the hero when the player touches the portrait.</param>
    internal static RaidHeroPortrait Build(SceneObject parent, float x, float size, Unit unit, Action<Unit> setLeader)
    {
        Panel panel = Kit.Panel(parent, "hero", new Rect(x, Top, size, size));
        RaidHeroPortrait raidHeroPortrait = panel.Object.AddComponent<RaidHeroPortrait>();
        raidHeroPortrait.Unit = unit;
        raidHeroPortrait.button = KitButton.Build(panel.Object, new Rect(0f, 0f, size, size), "cell C", () => setLeader(unit));
        raidHeroPortrait.portrait = Kit.Hero(raidHeroPortrait.button.Face, 0f, 0f, size);
        if (unit.characterInfo is not null)
            raidHeroPortrait.portrait.Init(unit.characterInfo);

        var markerBox = new Rect((size - MarkerWidth) / 2f, MarkerTop, MarkerWidth, MarkerHeight);
        raidHeroPortrait.leaderMarker = Kit.NineSlice(panel.Object, markerBox, "slider fill").Object;
        raidHeroPortrait.leaderMarker.SetActive(false);
        return raidHeroPortrait;
    }

    /// <summary>Sets whether the hero is the party's leader.</summary>
    public void SetSelect(bool isSelected) => leaderMarker.SetActive(isSelected);

    public void SetDead()
    {
        button.Button.IsTouchable = false;
        portrait.Icon.IsGrey = true;
        portrait.Icon.Color = Color.White.WithOpacity(DeadOpacity);
    }
}
