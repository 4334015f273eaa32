namespace Vellicor.Game;

/// <summary>
/// The name of a building on the map. It stands below the building, and moves up onto the building where buttons or players' markers would cover it.
/// </summary>
sealed class BuildingName : Component
{
    /// <summary>The distance between the building's lower edge and the name's lower edge.</summary>
    public const float Depth = Gap + Height;

    /// <summary>The gap between the building and its name, and the name's height and horizontal padding.</summary>
    const float Gap = 8f, Height = 30f, Padding = 12f;

    NameLabel label = null!;    // assigned by Build

    /// <summary>How far the name has moved up to avoid players' markers.</summary>
    float raisedBy;

    /// <summary>
    /// The area in which the name stands on the land, with y going down. It doesn't include how far the name is moved up while buttons of the screen would
    /// cover it.
    /// </summary>
    public Rect BoundsOnLand => label.BoundsOnLand with { Y = label.BoundsOnLand.Y - raisedBy };

    /// <summary>How far the name can move up without leaving the building.</summary>
    float MaxRaise => Object.GetRequiredComponent<Panel>().Height - Depth;

    /// <param name="buildingFromMiddle">The distance of the building's middle from the middle of the land. It is negative on the left.</param>
    public static void Build(Panel building, string name, float buildingFromMiddle)
    {
        BuildingName buildingName = building.Object.AddComponent<BuildingName>();
        buildingName.label = new NameLabel(building.Object, Gap, Height, Padding, Theme.IconCaption) { Text = name };

        // The name stands below the middle of the building, but doesn't cross the left or right edge of the land.
        float maxDistanceFromMiddle = (WorldMap.viewArea.Width - buildingName.label.Width) / 2f - Padding;
        float nameFromMiddle = Math.Clamp(buildingFromMiddle, -maxDistanceFromMiddle, maxDistanceFromMiddle);
        float nameFromBuilding = nameFromMiddle - buildingFromMiddle;
        buildingName.label.CentreAt(nameFromBuilding);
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
