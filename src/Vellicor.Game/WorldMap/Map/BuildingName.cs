namespace Vellicor.Game;

/// <summary>
/// The name of a building on the map. It stands below the building, and moves up onto the building where buttons or players' markers would cover it.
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

    /// <summary>How far the name has moved up to avoid players' markers.</summary>
    float raisedBy;

    /// <summary>
    /// The name's area on the land, with y going down. It includes how far the name has moved up to avoid markers, but not how far to avoid buttons.
    /// </summary>
    public Rect BoundsOnLand => label.BoundsOnLand with { Y = label.BoundsOnLand.Y - raisedBy };

    /// <summary>How far the name can move up without leaving the building.</summary>
    float MaxRaise => Object.GetRequiredComponent<Panel>().Height - Depth;

    /// <param name="buildingX">The x coordinate of the building's middle on the land. 0 is the middle of the land.</param>
    public static void Build(Panel building, string name, float buildingX)
    {
        BuildingName buildingName = building.Object.AddComponent<BuildingName>();
        buildingName.label = new NameLabel(building.Object, Gap, Height, Padding, Theme.IconCaption) { Text = name };

        // The name stands below the middle of the building, but doesn't cross the left or right edge of the land.
        float maxNameX = (WorldMap.viewArea.Width - buildingName.label.Width) / 2f - Padding;
        float nameX = Math.Clamp(buildingX, -maxNameX, maxNameX);
        float nameXOnBuilding = nameX - buildingX;
        buildingName.label.CentreAt(nameXOnBuilding);
    }

    /// <summary>Moves the name up in steps until it overlaps no obstacle. If all of the building is covered, the name stays below.</summary>
    public void Avoid(List<Rect> obstacles)
    {
        for (raisedBy = 0f; raisedBy <= MaxRaise; raisedBy += Depth)
            if (!obstacles.Exists(BoundsOnLand.Overlaps))
                return;
        raisedBy = 0f;
    }

    protected override void OnFrame() => label.MoveAboveButtons(WorldMapUI.BottomButtonsY, MaxRaise, raisedBy);
}
