namespace Vellicor.Game;

/// <summary>
/// The name of a building on the map. It stands below the building, and moves up onto the building or sideways where buttons or players' markers would cover
/// it.
/// </summary>
sealed class BuildingName : Component
{
    /// <summary>The distance between the building's lower edge and the name's lower edge.</summary>
    public const float Depth = Gap + Height;

    /// <summary>The gap between the building's lower edge and the name's upper edge.</summary>
    const float Gap = 8f;

    const float Height = 30f;

    /// <summary>
    /// The space between the name's text and the left or right edge of its background, and the smallest distance from there to the edge of the land.
    /// </summary>
    const float Padding = 12f;

    NameLabel label = null!;    // assigned by Build

    /// <summary>The x coordinate of the building's middle on the land. 0 is the middle of the land.</summary>
    float buildingX;

    /// <summary>How far the name has moved up to avoid players' markers.</summary>
    float raisedBy;

    /// <summary>
    /// The name's area on the land, with y going down. It includes how far the name has moved up to avoid markers, but not how far to avoid buttons.
    /// </summary>
    public Rect BoundsOnLand => BoundsBelowBuilding with { Y = BoundsBelowBuilding.Y - raisedBy };

    /// <summary>The area on the land, with y going down, in which the name stands when it needn't move up.</summary>
    public Rect BoundsBelowBuilding => label.BoundsOnLand;

    /// <summary>How far the name can move up without leaving the building.</summary>
    float MaxRaise => Object.GetRequiredComponent<Panel>().Height - Depth;

    /// <param name="buildingX">The x coordinate of the building's middle on the land. 0 is the middle of the land.</param>
    public static void Build(Panel building, string name, float buildingX)
    {
        BuildingName buildingName = building.Object.AddComponent<BuildingName>();
        buildingName.label = new NameLabel(building.Object, Gap, Height, Padding, Theme.IconCaption) { Text = name };
        buildingName.buildingX = buildingX;
        buildingName.MoveSideways(shift: 0f);
    }

    /// <summary>
    /// Moves the name up in steps until it overlaps no obstacle. If the player's marker covers the whole height of the building, the name moves sideways. If it
    /// overlaps something everywhere, it stays below the building.
    /// </summary>
    public void Avoid(List<Rect> obstacles)
    {
        const float shiftStep = 24f, maxShift = 120f;
        for (float distance = 0f; distance <= maxShift; distance += shiftStep)
            if (TryMoveSideways(distance, obstacles) || TryMoveSideways(-distance, obstacles))
                return;
        raisedBy = 0f;
        MoveSideways(shift: 0f);
    }

    /// <summary>Moves the name sideways, and then up in steps until it overlaps no obstacle. Returns false if it overlaps one everywhere.</summary>
    bool TryMoveSideways(float shift, List<Rect> obstacles)
    {
        MoveSideways(shift);
        for (raisedBy = 0f; raisedBy <= MaxRaise; raisedBy += Depth)
            if (!obstacles.Exists(BoundsOnLand.Overlaps))
                return true;
        return false;
    }

    /// <summary>Moves the name to the left or right of the building's middle, but not across the left or right edge of the land.</summary>
    void MoveSideways(float shift)
    {
        float maxNameX = (WorldMap.viewArea.Width - label.Width) / 2f - Padding;
        float nameX = Math.Clamp(buildingX + shift, -maxNameX, maxNameX);
        float nameXOnBuilding = nameX - buildingX;
        label.CentreAt(nameXOnBuilding);
    }

    protected override void OnFrame() => label.MoveAboveButtons(WorldMapUI.BottomButtonsY, MaxRaise, raisedBy);
}
